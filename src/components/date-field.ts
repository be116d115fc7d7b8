import { Component, input, model } from '@angular/core';

/**
 * A day, picked with the device's own calendar: `<app-date-field label="From" [(value)]="from" />`.
 * The value is "YYYY-MM-DD", "" as long as none is chosen.
 */
@Component({
  selector: 'app-date-field',
  template: `
    <label>
      <span>{{ label() }}</span>
      <input
        type="date"
        [min]="min()"
        [max]="max()"
        [value]="value()"
        [disabled]="disabled()"
        (change)="value.set(field.value)"
        #field
      />
    </label>
  `,
  styles: `
    label {
      display: grid;
      gap: 2px;
      box-sizing: border-box;
      min-height: 56px;
      padding: 6px 16px;
      border: 1px solid var(--velo-line-strong);
      border-radius: var(--velo-radius);
      background: var(--velo-paper);
    }

    label:focus-within {
      border-color: var(--ion-color-primary);
      outline: 1px solid var(--ion-color-primary);
    }

    span {
      color: var(--velo-ink-soft);
      font-size: 0.75rem;
    }

    input {
      width: 100%;
      padding: 0;
      border: 0;
      outline: 0;
      background: none;
      color: inherit;
      font: inherit;
    }
  `,
})
export class DateField {
  readonly label = input.required<string>();
  readonly min = input('');
  readonly max = input('');
  readonly disabled = input(false);
  readonly value = model('');
}
