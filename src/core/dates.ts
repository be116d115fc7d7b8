import { signal } from '@angular/core';

/** A day as the server writes it: "2026-07-01". */
export function dayText(date: Date) {
  const two = (part: number) => String(part).padStart(2, '0');
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
}

/** The day on which the app was last opened, or looked at again: a phone may sleep overnight. */
const lastSeen = signal(dayText(new Date()));
// Tests count days without a page.
globalThis.document?.addEventListener('visibilitychange', () => lastSeen.set(dayText(new Date())));

/** Today on this device. What follows from it does so anew on the next day. */
export function today() {
  lastSeen();
  return dayText(new Date());
}

/** A day as date fields know it, "2019-07-04"; "" where the server's text is no day. */
export function dayIn(text: string) {
  const [, year, month, day] = /^(\d{4})-(\d\d?)-(\d\d?)/.exec(text) ?? [];
  return year ? `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}` : '';
}

/** A record's day as date fields know it; servers also write "31-12-2026". */
export function dayOf(date?: string | null) {
  return (date ?? '').replace(/^(\d\d)[-/](\d\d)[-/](\d{4})$/, '$3-$2-$1');
}
