import {
  Component,
  type Signal,
  computed,
  inject,
  input,
  linkedSignal,
  model,
} from '@angular/core';
import { type TextKey, Texts } from '../core/texts';
import { Field } from './field';

/** How a limit is told, by the type of the field. */
const formats = {
  date: { dateStyle: 'medium' },
  time: { timeStyle: 'short' },
  'datetime-local': { dateStyle: 'medium', timeStyle: 'short' },
} as const satisfies Record<string, Intl.DateTimeFormatOptions>;

/**
 * A day, a time or both, picked with the device's own calendar and clock:
 * `<app-date-field label="From" [(value)]="from" />`, `<app-date-field type="time" ... />`.
 * The value is "" as long as none is chosen. What lies outside the limits is not taken.
 */
@Component({
  selector: 'app-date-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  template: `
    <label class="app-field">
      <span>{{ field.title() }}</span>
      <input
        [type]="type()"
        [min]="min() ?? ''"
        [max]="max() ?? ''"
        [value]="value()"
        [disabled]="field.disabled()"
        [attr.aria-required]="field.required()"
        (change)="change(picker.value)"
        (blur)="picker.value = value()"
        #picker
      />
    </label>
    @if (limit(); as limit) {
      <p class="app-field-note wrong" role="alert">{{ limit }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    input {
      position: relative;
      width: 100%;
      min-height: 1.5em;
      padding: 0;
      border: 0;
      outline: 0;
      background: none;
      color: inherit;
      font: inherit;
      text-align: inherit;
    }

    /* Beside the text it would stand outside the field where two share a line. */
    input::-webkit-calendar-picker-indicator {
      position: absolute;
      right: 0;
      margin: 0;
    }

    /* Within the field all runs from left to right. */
    input:dir(rtl)::-webkit-calendar-picker-indicator {
      right: auto;
      left: 0;
    }

    /* Browsers and phones each have their own part for what is chosen. */
    input::-webkit-datetime-edit,
    input::-webkit-date-and-time-value {
      text-align: inherit;
    }
  `,
})
export class DateField {
  protected readonly field = inject(Field);
  private readonly texts = inject(Texts);

  readonly type = input<keyof typeof formats>('date');
  readonly min = input<string>();
  readonly max = input<string>();
  /** "2026-07-01", "13:30" or "2026-07-01T13:30" */
  readonly value = model('');

  private readonly enter = this.field.takesInto(this.value);
  /** Also what is not taken. */
  private readonly typed = linkedSignal(() => this.value());
  /** What the entry goes beyond. */
  protected readonly limit = computed(() => {
    const [typed, min, max] = [this.typed(), this.min(), this.max()];
    if (typed && min && typed < min) return this.tell('general.earliest', min);
    if (typed && max && typed > max) return this.tell('general.latest', max);
    return undefined;
  });

  protected change(value: string) {
    // Of a year that is still being typed, browsers tell every digit: "0002", "0020".
    if (value.startsWith('0') && this.type() !== 'time') return;
    this.typed.set(value);
    if (!this.limit()) this.enter(value);
  }

  private tell(key: TextKey, limit: string) {
    const type = this.type();
    const date = new Date(type === 'time' ? `2000-01-01T${limit}` : `${limit}T00:00`.slice(0, 16));
    return `${this.texts.get(key)} ${date.toLocaleString(this.texts.locale(), formats[type])}`;
  }
}

/**
 * The end of what begins at `start`; a start after it clears it:
 *
 *     protected readonly start = signal('');
 *     protected readonly end = endOf(this.start);
 *
 *     <app-date-field label="To" [min]="start()" [disabled]="!start()" [(value)]="end" />
 */
export function endOf(start: Signal<string>) {
  return linkedSignal<string, string>({
    source: start,
    computation: (start, end) => (end && end.value >= start ? end.value : ''),
  });
}
