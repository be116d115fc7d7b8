import { Component, booleanAttribute, computed, input, model } from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TextPipe } from '../core/texts';

export interface Option {
  value: string | number;
  label: string;
  disabled?: boolean;
}

/**
 * A choice of one:
 * `<app-select-field label="Class" [options]="classes()" [(value)]="classId" />`.
 * The value is always text, "" as long as nothing is chosen.
 */
@Component({
  selector: 'app-select-field',
  imports: [IonSelect, IonSelectOption, TextPipe],
  template: `
    <ion-select
      [label]="required() ? label() + ' *' : label()"
      labelPlacement="stacked"
      [placeholder]="placeholder()"
      [interfaceOptions]="{ header: label() }"
      [cancelText]="'app.cancel' | text"
      [okText]="'app.ok' | text"
      [disabled]="disabled()"
      [value]="value()"
      (ionChange)="value.set($event.detail.value ?? '')"
    >
      @for (option of texts(); track option.value) {
        <ion-select-option [value]="option.value" [disabled]="option.disabled">
          {{ option.label }}
        </ion-select-option>
      }
    </ion-select>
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

  protected readonly texts = computed(() =>
    this.options().map((option) => ({ ...option, value: String(option.value) })),
  );
}
