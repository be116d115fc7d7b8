import { Component, computed, inject, input, model, signal } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { TextPipe } from '../core/texts';
import { Field } from './field';

/** With fewer characters left than these, the user is told how many. */
const few = 50;

/**
 * Text or a number: `<app-text-field label="Reason" required lines="3" [(value)]="reason" />`. With
 * `lines` it has room for several, and grows with what is written. With `limit="500"` it takes no more
 * characters than these.
 */
@Component({
  selector: 'app-text-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonInput, IonTextarea, TextPipe],
  template: `
    @if (lines()) {
      <ion-textarea
        autoGrow
        labelPlacement="stacked"
        [label]="field.title()"
        [placeholder]="placeholder()"
        [rows]="lines()"
        [disabled]="field.disabled()"
        [maxlength]="limit()"
        [value]="value()"
        (ionInput)="change($event.detail.value)"
      />
    } @else {
      <ion-input
        labelPlacement="stacked"
        [type]="isNumber() ? 'text' : type()"
        [label]="field.title()"
        [placeholder]="placeholder()"
        [autocomplete]="autocomplete()"
        [inputmode]="inputmode() ?? (isNumber() ? 'decimal' : undefined)"
        [disabled]="field.disabled()"
        [maxlength]="limit()"
        [value]="value()"
        (ionInput)="changeLine(line)"
        #line
      />
    }
    @if (isEdited() && error()) {
      <p class="app-field-note wrong" role="alert">{{ error() }}</p>
    }
    @if (left() <= few) {
      <p class="app-field-note" role="status">
        {{ 'general.characters_left' | text: left().toString() }}
      </p>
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
  readonly limit = input<number | string>();
  /** What is wrong with the value, if anything. It shows once the user has changed it. */
  readonly error = input<string | false>();
  readonly value = model('');

  private readonly enter = this.field.takesInto(this.value);
  /** A field of the browser's own kind for numbers would swallow the digits of other scripts. */
  protected readonly isNumber = computed(() => this.type() === 'number');
  protected readonly isEdited = signal(false);
  protected readonly few = few;
  protected readonly left = computed(() => {
    const limit = this.limit();
    return limit ? Number(limit) - this.value().length : Infinity;
  });

  protected change(value: string | null | undefined) {
    this.isEdited.set(true);
    this.enter(value ?? '');
  }

  protected changeLine(line: IonInput) {
    const text = String(line.value ?? '');
    if (!this.isNumber()) return this.change(text);
    const number = numberIn(text);
    line.value = number;
    // A sign alone is no number yet.
    return this.change(/\d/.test(number) ? number : '');
  }
}

/** What devices write before a fraction: a point, or a comma. */
const point = (1.5).toLocaleString().charAt(1);

/** What a text has of a number, with the point that servers know. */
function numberIn(text: string) {
  const signs = text.replace(point, '.').replace(/[^\d.-]/g, '');
  return /^-?\d*\.?\d*/.exec(signs)![0];
}
