import { Component, booleanAttribute, input, model } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';

/**
 * A choice between a few things that all stand there:
 * `<app-radio-field [label]="..." [options]="[['1', 'Yes'], ['0', 'No']]" [(value)]="answer" />`.
 * The value is "" until one is chosen.
 */
@Component({
  selector: 'app-radio-field',
  imports: [IonRadio, IonRadioGroup],
  template: `
    <p>{{ required() ? label() + ' *' : label() }}</p>
    <ion-radio-group
      [attr.aria-label]="label()"
      [value]="value()"
      (ionChange)="value.set($event.detail.value)"
    >
      @for (option of options(); track option[0]) {
        <ion-radio [value]="option[0]" labelPlacement="end">{{ option[1] }}</ion-radio>
      }
    </ion-radio-group>
  `,
  styles: `
    :host {
      display: block;
    }

    p {
      margin: 0 0 10px;
      font-weight: 600;
    }

    ion-radio-group {
      display: flex;
      flex-wrap: wrap;
      gap: 12px 24px;
    }
  `,
})
export class RadioField {
  readonly label = input.required<string>();
  readonly options = input.required<readonly (readonly [value: string, label: string])[]>();
  /** Marks the label. */
  readonly required = input(false, { transform: booleanAttribute });
  readonly value = model('');
}
