import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { ObservableInput } from 'rxjs';
import { TextField } from '../../components/text-field';
import { Alerts } from '../../core/alerts';
import type { ApiResponse } from '../../core/requests';
import type { User } from '../../core/session';
import type { Source } from '../../core/standings';
import { submission } from '../../core/submission';
import { TextPipe } from '../../core/texts';

export interface Named {
  /** 0 for one that is yet to be added. */
  id: string | number;
  name: string;
}

const nothing: Named = { id: 0, name: '' };

/** Lessons of a subject, or topics of a lesson: a field adds one or renames it, others go. */
@Component({
  selector: 'app-name-list',
  imports: [IonButton, IonIcon, TextField, TextPipe],
  templateUrl: './name-list.html',
  styleUrl: './name-list.css',
})
export class NameList {
  private readonly alerts = inject(Alerts);

  /** What they belong to: with another one, a begun renaming ends. */
  readonly of = input.required<string>();
  readonly heading = input.required<string>();
  /** Asks for a name. */
  readonly prompt = input.required<string>();
  /** Asked before one is deleted. */
  readonly question = input.required<string>();
  /** Title of the server's messages. */
  readonly title = input.required<string>();
  /** Undefined until the server has answered. */
  readonly entries = input.required<readonly Named[] | undefined>();
  readonly saving = input.required<(user: User, entry: Named) => ObservableInput<ApiResponse>>();
  readonly removing = input.required<(user: User, entry: Named) => ObservableInput<ApiResponse>>();
  /** What brings the entries. */
  readonly source = input.required<Source>();

  /** What the field holds. */
  protected readonly draft = linkedSignal<string, Named>({
    source: this.of,
    computation: (_, previous) => (previous?.value.id === 0 ? previous.value : nothing),
  });

  protected readonly save = submission({
    source: this.source,
    ask: (user, entry: Named) => this.saving()(user, entry),
    told: 'silent',
    refused: ({ message }) => this.alerts.show(this.title(), message),
    accepted: (_, entry) => {
      if (this.draft() === entry) this.draft.set(nothing);
    },
  });

  protected readonly remove = submission({
    about: ({ id }: Named) => id,
    source: this.source,
    question: ({ name }: Named) => [this.question(), name],
    ask: (user, entry: Named) => this.removing()(user, entry),
    told: 'silent',
    refused: ({ message }) => this.alerts.show(this.title(), message),
    accepted: (_, { id }) => {
      if (this.draft().id === id) this.draft.set(nothing);
    },
  });
  protected readonly shown = computed(() =>
    this.entries()?.filter(({ id }) => !this.remove.isDone(id)),
  );
}
