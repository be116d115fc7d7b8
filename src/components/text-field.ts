import { Component, inject, input, model, signal } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { Field } from './field';

/**
 * Text or a number: `<app-text-field label="Reason" required lines="3" [(value)]="reason" />`. With
 * `lines` it has room for several, and grows with what is written.
 */
@Component({
  selector: 'app-text-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonInput, IonTextarea],
  template: `
    @if (lines()) {
      <ion-textarea
        autoGrow
        labelPlacement="stacked"
        [label]="field.title()"
        [placeholder]="placeholder()"
        [rows]="lines()"
        [disabled]="field.disabled()"
        [value]="value()"
        (ionInput)="change($event.detail.value)"
      />
    } @else {
      <ion-input
        labelPlacement="stacked"
        [type]="type()"
        [label]="field.title()"
        [placeholder]="placeholder()"
        [autocomplete]="autocomplete()"
        [inputmode]="inputmode()"
        [disabled]="field.disabled()"
        [value]="value()"
        (ionInput)="change($event.detail.value)"
      />
    }
    @if (isEdited() && error()) {
      <p class="app-field-note wrong" role="alert">{{ error() }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class TextField {
  protected readonly field = inject(Field);

  readonly type = input<'text' | 'number' | 'email' | 'tel' | 'url'>('text');
  readonly placeholder = input('');
  /** What the device may fill in, such as "email", and which keys it shows. */
  readonly autocomplete = input<IonInput['autocomplete']>('off');
  readonly inputmode = input<IonInput['inputmode']>();
  readonly lines = input<number | string>();
  /** What is wrong with the value, if anything. It shows once the user has changed it. */
  readonly error = input<string | false>();
  readonly value = model('');

  private readonly enter = this.field.takesInto(this.value);
  protected readonly isEdited = signal(false);

  protected change(value: string | null | undefined) {
    this.isEdited.set(true);
    this.enter(value ?? '');
  }
}
