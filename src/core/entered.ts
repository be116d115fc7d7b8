import { ElementRef, type WritableSignal, inject } from '@angular/core';
import { Entries, type Entry } from './entries';
import { Navigation } from './navigation';

/**
 * For a field that is just being created: returns what takes in the user's entry. Whoever leaves
 * before it was sent is asked; what the screen itself puts into the field does not count, nor does a
 * filter above a list.
 */
export function entered<Value>(value: WritableSignal<Value>) {
  const { nativeElement: field } = inject<ElementRef<HTMLElement>>(ElementRef);
  const entries = inject(Entries);
  const navigation = inject(Navigation);
  let entry: { before: Value; after: Value } | undefined;
  const stands = () => !!entry && isSame(value(), entry.after);
  const self: Entry = {
    isUnsent: () => stands() && !isSame(entry!.before, entry!.after),
    settle: () => (entry = undefined),
  };

  return (after: Value) => {
    entry = { before: stands() ? entry!.before : value(), after };
    // Only what lies before the user can be filled in.
    if (!field.closest('.app-filters')) entries.add(navigation.here(), self);
    // This may send it at once.
    value.set(after);
  };
}

/**
 * The same for a screen that is just being created, and knows itself what it has not sent yet. What does
 * not go with its form has a `fate` of its own.
 */
export function askBeforeLosing(isUnsent: () => boolean, fate?: Entry['fate']) {
  const entries = inject(Entries);
  const screen = inject(Navigation).here();
  entries.expect(screen);
  entries.add(screen, { isUnsent, fate });
}

function isSame(one: unknown, other: unknown) {
  if (!Array.isArray(one) || !Array.isArray(other)) return one === other;
  return one.length === other.length && one.every((entry, place) => entry === other[place]);
}
