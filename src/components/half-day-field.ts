import { Component, inject, model } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { TextPipe } from '../core/texts';
import { Field } from './field';

/**
 * Whether somebody is away for half a day, and for which:
 * `<app-half-day-field [label]="..." [(value)]="half" />`. The value is as attendance and leave send
 * it: "0" the whole day, "1" the morning, "2" the afternoon. It is "" until a half is chosen: name it
 * among what is `required`.
 */
@Component({
  selector: 'app-half-day-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonCheckbox, IonRadio, IonRadioGroup, TextPipe],
  template: `
    <ion-checkbox
      labelPlacement="end"
      [disabled]="field.disabled()"
      [checked]="value() !== '0'"
      (ionChange)="enter($event.detail.checked ? '' : '0')"
    >
      {{ field.label() }}
    </ion-checkbox>
    @if (value() !== '0') {
      <ion-radio-group
        [attr.aria-label]="field.label()"
        [value]="value()"
        (ionChange)="enter($event.detail.value)"
      >
        <ion-radio value="1" labelPlacement="end">
          {{ 'emp_create_attendance_popover.Morning' | text }}
        </ion-radio>
        <ion-radio value="2" labelPlacement="end">
          {{ 'emp_create_attendance_popover.Afternoon' | text }}
        </ion-radio>
      </ion-radio-group>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }

    ion-radio-group {
      display: flex;
      flex-wrap: wrap;
      gap: 8px 20px;
    }
  `,
})
export class HalfDayField {
  protected readonly field = inject(Field);

  readonly value = model('0');

  protected readonly enter = this.field.takesInto(this.value);
}
