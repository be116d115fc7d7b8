/*
 * Joins a checkbox to the `Field` directive on its own host, which supplies the title and the
 * disabled state, while the yes or no is kept in a two-way `value`.
 */
import { Component, inject, model } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { Field } from './field';

/** Yes or no: `<app-check-field [label]="..." [(value)]="isAnonymous" />`. */
@Component({
  selector: 'app-check-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonCheckbox],
  template: `
    <ion-checkbox
      labelPlacement="end"
      [disabled]="field.disabled()"
      [checked]="value()"
      (ionChange)="enter($event.detail.checked)"
    >
      {{ field.title() }}
    </ion-checkbox>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class CheckField {
  protected readonly field = inject(Field);

  readonly value = model(false);

  /**
   * Has to stand below `field` and `value`: initializers run from top to bottom, and this one uses
   * both.
   */
  protected readonly enter = this.field.takesInto(this.value);
}
