import { ElementRef, afterRenderEffect, inject } from '@angular/core';

/**
 * For a list that is just being created and grows at the end of its screen, as comments do: brings what
 * is new into view, so that nobody wonders whether it has arrived. `count` is undefined until the list
 * has come; one that tells 0 until then begins at its end.
 */
export function keepLatestInView(count: () => number | undefined) {
  const { nativeElement: list } = inject<ElementRef<HTMLElement>>(ElementRef);
  let before: number | undefined;
  afterRenderEffect(() => {
    const now = count();
    if (now && before !== undefined && now > before) {
      const content = list.closest('ion-content') ?? list.querySelector('ion-content');
      void content?.scrollToBottom(300);
    }
    before = now;
  });
}
