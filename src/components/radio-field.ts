/*
 * Draws one radio for each option and keeps the chosen value in a two-way model. Label, required
 * and disabled are inputs of the Field directive on the same host; the template reads them back
 * from there. A choice goes from the group's change event to the handler that Field makes for the
 * model.
 */
import { Component, inject, input, model } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { Field } from './field';

/**
 * A choice between a few things that all stand there:
 * `<app-radio-field [label]="..." [options]="[['1', 'Yes'], ['0', 'No']]" [(value)]="answer" />`.
 * The value is "" until one is chosen.
 */
@Component({
  selector: 'app-radio-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonRadio, IonRadioGroup],
  template: `
    <p>{{ field.title() }}</p>
    <ion-radio-group
      [attr.aria-label]="field.label()"
      [value]="value()"
      (ionChange)="enter($event.detail.value)"
    >
      @for (option of options(); track option[0]) {
        <ion-radio [value]="option[0]" [disabled]="field.disabled()" labelPlacement="end">
          {{ option[1] }}
        </ion-radio>
      }
    </ion-radio-group>
  `,
  styles: `
    /* Room for the outline that marks it as missing. */
    :host {
      display: block;
      margin: -8px;
      padding: 8px;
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
  protected readonly field = inject(Field);

  /**
   * The first of each pair identifies its radio and must be unique: ['1', 'Yes'] shows "Yes" and
   * gives "1".
   */
  readonly options = input.required<readonly (readonly [value: string, label: string])[]>();
  readonly value = model('');

  /**
   * Initializers run from top to bottom: the field and the value must stand above this line.
   */
  protected readonly enter = this.field.takesInto(this.value);
}
