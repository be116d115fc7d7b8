import { Component, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Absent } from '../../components/details';

interface Action {
  icon: string;
  label: string;
  run: () => unknown;
}

/** What can be done with the record below. A condition before an action leaves it out. */
@Component({
  selector: 'app-action-line',
  imports: [IonButton, IonIcon],
  template: `
    <strong>{{ label() }}</strong>
    @for (action of present(); track action.icon) {
      <ion-button fill="clear" [attr.aria-label]="action.label" (click)="action.run()">
        <ion-icon slot="icon-only" [name]="action.icon" aria-hidden="true" />
      </ion-button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      padding-block: 4px;
    }

    strong {
      flex: 1;
      font-weight: 650;
    }
  `,
  host: { class: 'app-card' },
})
export class ActionLine {
  readonly label = input.required<string>();
  readonly actions = input.required<readonly (Action | Absent)[]>();
  protected readonly present = computed(() => this.actions().filter((action) => !!action));
}
