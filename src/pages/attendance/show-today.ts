import { ElementRef, afterRenderEffect, inject } from '@angular/core';

/**
 * Of a list of days, today stands in the middle when it first shows, and again for each new `list`. Its
 * row, or that of the latest day before it, is marked `data-latest`.
 */
export function showToday(list: () => unknown) {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let shown: unknown;
  afterRenderEffect(() => {
    const asked = list();
    if (asked === shown) return;
    const row = host.querySelector('[data-latest]');
    if (!row) return;
    shown = asked;
    row.scrollIntoView({ block: 'center' });
  });
}
