import { DestroyRef, ElementRef, type WritableSignal, inject } from '@angular/core';
import { Entries, type Entry } from './entries';
import { Navigation } from './navigation';
import type { TextKey } from './texts';

/**
 * For a field that is just being created: returns what takes in the user's entry. Whoever leaves
 * before it was sent is asked; what the screen itself puts into the field does not count, nor does a
 * filter above a list. What is sent by itself, and not with the screen's form, `isApart`.
 */
export function entered<Value>(value: WritableSignal<Value>, isApart = false) {
  const { nativeElement: field } = inject<ElementRef<HTMLElement>>(ElementRef);
  const entries = inject(Entries);
  const navigation = inject(Navigation);
  let entry: { before: Value; after: Value } | undefined;
  const stands = () => !!entry && isSame(value(), entry.after);
  const self: Entry = {
    isUnsent: () => stands() && !isSame(entry!.before, entry!.after),
    settle: () => (entry = undefined),
    isApart,
  };
  inject(DestroyRef).onDestroy(() => {
    if (self.mayBeSent) entry = undefined;
  });

  return (after: Value) => {
    entry = { before: stands() ? entry!.before : value(), after };
    self.mayBeSent = false;
    // What is written after the last went out has yet to be sent.
    if (isApart || self.fate === 'out') self.fate = self.sending = undefined;
    // Only what lies before the user can be filled in.
    if (!field.closest('.app-filters')) entries.add(navigation.here(), self);
    // This may send it at once.
    value.set(after);
  };
}

/**
 * The same for a screen that is just being created, and knows itself what it has not sent yet, or what
 * else leaving would `cost`.
 */
export function askBeforeLosing(isUnsent: () => boolean, cost?: TextKey) {
  const entries = inject(Entries);
  const screen = inject(Navigation).here();
  entries.expect(screen);
  entries.add(screen, { isUnsent, cost });
}

function isSame(one: unknown, other: unknown) {
  if (!Array.isArray(one) || !Array.isArray(other)) return one === other;
  return one.length === other.length && one.every((entry, place) => entry === other[place]);
}
