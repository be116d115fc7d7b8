import { Component, booleanAttribute, computed, input, model } from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TextPipe } from '../core/texts';
import { SeveralField } from './several-field/several-field';

export interface Option {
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
  imports: [IonSelect, IonSelectOption, SeveralField, TextPipe],
  template: `
    @if (texts().length > easyToSurvey) {
      <app-several-field
        one
        [label]="label()"
        [placeholder]="placeholder()"
        [required]="required()"
        [options]="texts()"
        [disabled]="disabled()"
        [value]="value() ? [value()] : []"
        (valueChange)="value.set($event[0] ?? '')"
      />
    } @else {
      <ion-select
        [label]="required() ? label() + ' *' : label()"
        labelPlacement="stacked"
        [placeholder]="placeholder()"
        [interfaceOptions]="{ header: placeholder() || label() }"
        [cancelText]="'app.cancel' | text"
        [okText]="'app.ok' | text"
        [disabled]="disabled()"
        [attr.aria-disabled]="disabled()"
        [value]="value()"
        (ionChange)="value.set($event.detail.value ?? '')"
      >
        @for (option of texts(); track option.value) {
          <ion-select-option [value]="option.value" [disabled]="option.disabled">
            {{ option.label }}
          </ion-select-option>
        }
      </ion-select>
    }
  `,
})
export class SelectField {
  readonly label = input.required<string>();
  readonly placeholder = input('');
  readonly options = input.required<readonly Option[]>();
  readonly disabled = input(false);
  /** Marks the label. */
  readonly required = input(false, { transform: booleanAttribute });
  readonly value = model('');

  protected readonly easyToSurvey = easyToSurvey;
  protected readonly texts = computed(() =>
    this.options().map((option) => ({ ...option, value: String(option.value) })),
  );
}
