import {
  Directive,
  ElementRef,
  type Signal,
  type WritableSignal,
  afterNextRender,
  booleanAttribute,
  computed,
  inject,
  input,
} from '@angular/core';
import { entered } from '../core/entered';

/**
 * What all fields share: a label, which tells whether something must be filled in, and a value that is
 * neither forgotten unasked nor left out unseen. A field is made like this:
 *
 *     hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
 *     ...
 *     protected readonly field = inject(Field);
 *     readonly value = model('');
 *     protected readonly enter = this.field.takesInto(this.value);
 *
 * Its template shows `field.title()` and gives `enter` what the user has entered.
 */
@Directive({ host: { '[attr.data-missing]': 'missing()' } })
export class Field {
  readonly label = input.required<string>();
  readonly required = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });

  readonly title = computed(() => (this.required() ? `${this.label()} *` : this.label()));

  private value?: Signal<unknown>;
  /** Its name while it must be filled in and is not. */
  protected readonly missing = computed(() => {
    if (!this.required() || !this.value) return undefined;
    return isBlank(this.value()) ? this.label() : undefined;
  });

  constructor() {
    const { nativeElement: field } = inject<ElementRef<HTMLElement>>(ElementRef);
    // A browser would hold back "www.school.org" or "2.5" by itself, on phones without a word.
    afterNextRender(() => field.closest('form')?.setAttribute('novalidate', ''));
  }

  takesInto<Value>(value: WritableSignal<Value>) {
    this.shows(value);
    return entered(value);
  }

  /** The same for a field that has the entry taken in by another one inside. */
  shows(value: Signal<unknown>) {
    this.value = value;
  }
}

function isBlank(value: unknown) {
  if (typeof value === 'string') return !value.trim();
  return Array.isArray(value) ? !value.length : value === undefined;
}
