import { Component, booleanAttribute, computed, input, model, signal } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';

/**
 * Text or a number: `<app-text-field label="Reason" required lines="3" [(value)]="reason" />`. With
 * `lines` it has room for several, and grows with what is written.
 */
@Component({
  selector: 'app-text-field',
  imports: [IonInput, IonTextarea],
  template: `
    @if (lines()) {
      <ion-textarea
        autoGrow
        labelPlacement="stacked"
        [label]="title()"
        [placeholder]="placeholder()"
        [rows]="lines()"
        [disabled]="disabled()"
        [value]="value()"
        (ionInput)="enter($event.detail.value)"
      />
    } @else {
      <ion-input
        labelPlacement="stacked"
        [type]="type()"
        [label]="title()"
        [placeholder]="placeholder()"
        [disabled]="disabled()"
        [value]="value()"
        (ionInput)="enter($event.detail.value)"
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
  readonly label = input.required<string>();
  readonly type = input<'text' | 'number' | 'email' | 'tel' | 'url'>('text');
  readonly placeholder = input('');
  readonly lines = input<number | string>();
  readonly disabled = input(false);
  /** Marks the label. */
  readonly required = input(false, { transform: booleanAttribute });
  /** What is wrong with the value, if anything. It shows once the user has changed it. */
  readonly error = input<string | false>();
  readonly value = model('');

  protected readonly title = computed(() => (this.required() ? `${this.label()} *` : this.label()));
  protected readonly isEdited = signal(false);

  protected enter(value: string | null | undefined) {
    this.isEdited.set(true);
    this.value.set(value ?? '');
  }
}
