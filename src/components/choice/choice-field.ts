/*
 * Turns a `choice` or `choices` object into the matching select field and binds that field
 * straight to the object's own `id` or `ids`, so no copy of the selection is held here. What shows
 * depends on the list's source: a retry button once it has failed, otherwise the select, with a
 * note below it if the source has answered without any options. Label, required and disabled come
 * in through the `Field` directive and are handed on to the inner field.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Answer } from '../../core/server';
import { TextPipe, Texts } from '../../core/texts';
import { Field } from '../field';
import { SelectField } from '../select-field';
import { SeveralField } from '../several-field/several-field';
import type { Choice, Choices } from './choice';

/**
 * The field of a `choice`, or of `choices`: `<app-choice-field label="Class" [choice]="course" />`.
 * It can be used once there is something to choose from. When its list did not come, a tap asks again.
 */
@Component({
  selector: 'app-choice-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonIcon, SelectField, SeveralField, TextPipe],
  template: `
    @if (state() === 'failed') {
      <button type="button" class="app-field" (click)="choice().from.reload()">
        <span>{{ field.title() }}</span>
        <span class="again">
          <ion-icon name="refresh" aria-hidden="true" />
          {{ 'general.try_again' | text }}
        </span>
      </button>
    } @else if (one(); as one) {
      <app-select-field
        [label]="field.label()"
        [placeholder]="prompt()"
        [required]="field.required()"
        [options]="one.options()"
        [disabled]="isDisabled()"
        [(value)]="one.id"
      />
    } @else if (several(); as several) {
      <app-several-field
        [label]="field.label()"
        [placeholder]="prompt()"
        [required]="field.required()"
        [options]="several.options()"
        [disabled]="isDisabled()"
        [(value)]="several.ids"
      />
    }
    @if (state() === 'answered' && !choice().options().length) {
      <p class="app-field-note">{{ reason() || ('general.nothing_to_choose' | text) }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .again {
      display: flex;
      gap: 8px;
      align-items: center;
      color: var(--ion-color-primary);
      font-weight: 600;
    }
  `,
})
export class ChoiceField {
  protected readonly field = inject(Field);
  private readonly texts = inject(Texts);

  readonly placeholder = input('');
  readonly choice = input.required<Choice<unknown> | Choices<unknown>>();

  /**
   * The two kinds are told apart by their property: only a choice of one has `id`, only a choice
   * of several has `ids`. So exactly one of `one` and `several` is defined.
   */
  protected readonly one = computed(() => {
    const choice = this.choice();
    return 'id' in choice ? choice : undefined;
  });
  protected readonly several = computed(() => {
    const choice = this.choice();
    return 'ids' in choice ? choice : undefined;
  });
  /**
   * The state of the source, not of the choice itself: with a list loaded and nothing chosen yet,
   * the choice is 'idle' while its source is 'answered'.
   */
  protected readonly state = computed(() => this.choice().from.state());
  protected readonly isDisabled = computed(
    () => this.field.disabled() || !this.choice().options().length,
  );
  protected readonly prompt = computed(() =>
    this.state() === 'waiting' ? this.texts.get('showloder.loding') : this.placeholder(),
  );
  /** Why the server refused the list. */
  protected readonly reason = computed(() => {
    // Needs a value to take apart, so the template reads it only in the 'answered' state. Any
    // status but '400' gives false, and the note falls back to the general text, as it does for an
    // empty message.
    const { status, message } = this.choice().from.value() as Answer;
    return status === '400' && message;
  });

  constructor() {
    // Its name and its outline, when it is missing, can't wait for a list that did not come.
    this.field.shows(computed(() => this.one()?.id() ?? this.several()?.ids()));
  }
}
