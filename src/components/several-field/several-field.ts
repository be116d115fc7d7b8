/*
 * Shows the chosen options as a line of names on a button and opens a modal list to change them.
 * The value goes into the modal as ids, and the ids that come back replace it through the function
 * made by the Field host directive. The select field uses this same component for its long lists,
 * with `one` set.
 */
import { Component, booleanAttribute, computed, inject, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Navigation } from '../../core/navigation';
import { once } from '../../core/once';
import { Field } from '../field';
import type { Option } from '../select-field';

/**
 * A choice of several, with "Select all" and, in long lists, a search:
 * `<app-several-field label="Students" [options]="students()" [(value)]="studentIds" />`.
 * The value is the list of ids, as text.
 */
@Component({
  selector: 'app-several-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonIcon],
  template: `
    <button
      type="button"
      class="app-field"
      aria-haspopup="dialog"
      [disabled]="field.disabled()"
      (click)="choose()"
    >
      <span>{{ field.title() }}</span>
      <span class="chosen" [class.none]="!names()">{{ names() || placeholder() }}</span>
      <ion-icon name="arrow-dropdown" aria-hidden="true" />
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    button {
      grid-template-columns: 1fr auto;
    }

    .chosen {
      display: -webkit-box;
      overflow: hidden;
      min-height: 1.5em;
      unicode-bidi: plaintext;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }

    .none {
      opacity: var(--ion-placeholder-opacity);
    }

    ion-icon {
      grid-area: 1 / 2 / span 2;
      align-self: center;
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-small);
    }
  `,
})
export class SeveralField {
  private readonly navigation = inject(Navigation);

  protected readonly field = inject(Field);

  /** Shown while nothing is chosen, and above the list. */
  readonly placeholder = input('');
  readonly options = input.required<readonly Option[]>();
  /** Only one can be chosen. */
  readonly one = input(false, { transform: booleanAttribute });
  readonly value = model<readonly string[]>([]);

  private readonly enter = this.field.takesInto(this.value);

  /**
   * Names follow the order of the options, not that of the ids: with the value ['3', '1'] the
   * label of option 1 comes first. Option values are turned into text to match. An id without an
   * option shows no name, yet stays in the value.
   */
  protected readonly names = computed(() => {
    const chosen = new Set(this.value());
    const options = this.options().filter(({ value }) => chosen.has(String(value)));
    return options.map(({ label }) => label).join(', ');
  });

  protected readonly choose = once(async () => {
    const title = this.placeholder() || this.field.label();
    const chosen = await this.navigation.openModal(
      'MessageModalPage',
      {
        title,
        options: this.options(),
        selected_options: this.value(),
        one: this.one(),
      },
      { cssClass: 'app-sheet', htmlAttributes: { 'aria-label': title } },
    );
    // Closing without an answer gives undefined and leaves the value alone. An empty list is
    // truthy, so taking away every choice does get through and clears the value.
    if (chosen) this.enter(chosen);
  });
}
