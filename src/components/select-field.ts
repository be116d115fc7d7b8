/*
 * Lets the user choose one option and keeps its value as text. Up to 30 options appear in an
 * ion-select, more of them in the several-field set to a single choice. Both draw on the same
 * converted options and report through the same function, which the Field host directive makes for
 * the value.
 */
import { Component, computed, inject, input, model } from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TextPipe } from '../core/texts';
import { Field } from './field';
import { SeveralField } from './several-field/several-field';

export interface Option {
  /**
   * May be a number here, but is compared and handed out as text.
   */
  value: string | number;
  label: string;
  disabled?: boolean;
  /** A person's picture, shown in long lists and where several are chosen. */
  photo?: string | null;
}

/** With more options than these, the list opens with a field to search it. */
const easyToSurvey = 30;

/**
 * A choice of one:
 * `<app-select-field label="Class" [options]="classes()" [(value)]="classId" />`.
 * The value is always text, "" as long as nothing is chosen.
 */
@Component({
  selector: 'app-select-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonSelect, IonSelectOption, SeveralField, TextPipe],
  template: `
    @if (texts().length > easyToSurvey) {
      <app-several-field
        one
        [label]="field.label()"
        [placeholder]="placeholder()"
        [required]="field.required()"
        [options]="texts()"
        [disabled]="field.disabled()"
        [value]="value() ? [value()] : []"
        (valueChange)="enter($event[0] ?? '')"
      />
    } @else {
      <ion-select
        [label]="field.title()"
        labelPlacement="stacked"
        [placeholder]="placeholder()"
        [interfaceOptions]="{ header: placeholder() || field.label() }"
        [cancelText]="'app.cancel' | text"
        [okText]="'app.ok' | text"
        [disabled]="field.disabled()"
        [attr.aria-disabled]="field.disabled()"
        [value]="value()"
        (ionChange)="enter($event.detail.value ?? '')"
      >
        @for (option of texts(); track option.value) {
          <ion-select-option [value]="option.value" [disabled]="option.disabled">
            {{ option.label }}
          </ion-select-option>
        }
      </ion-select>
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class SelectField {
  protected readonly field = inject(Field);

  readonly placeholder = input('');
  readonly options = input.required<readonly Option[]>();
  readonly value = model('');

  /**
   * Must stand below `value`, as fields are initialised in order. Both lists call it with '' when
   * nothing comes back.
   */
  protected readonly enter = this.field.takesInto(this.value);
  /**
   * Repeated as a member because a template cannot see constants of the module.
   */
  protected readonly easyToSurvey = easyToSurvey;
  /**
   * An option with the value 7 becomes '7', so that it matches the text in `value`. The other
   * properties are copied unchanged.
   */
  protected readonly texts = computed(() =>
    this.options().map((option) => ({ ...option, value: String(option.value) })),
  );
}
