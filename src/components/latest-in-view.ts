import { ElementRef, afterRenderEffect, inject } from '@angular/core';

/**
 * For a list that is just being created and grows at its end, as comments do: brings what is new into
 * view, so that nobody wonders whether it has arrived. `count` is undefined until the list has come.
 */
export function keepLatestInView(count: () => number | undefined) {
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  let before: number | undefined;
  afterRenderEffect(() => {
    const now = count();
    if (now && before !== undefined && now > before) {
      nativeElement.lastElementChild?.scrollIntoView({ block: 'nearest' });
    }
    before = now;
  });
}
