/*
 * Emits when its element comes within 200 pixels above or below the visible part of the scrolled
 * area.
 */
import { DestroyRef, Directive, ElementRef, afterNextRender, inject, output } from '@angular/core';

/** `<span (appWhenSeen)="loadMore()"></span>` at the end of a list tells when the user comes near. */
@Directive({ selector: '[appWhenSeen]', host: { style: 'display: block; min-height: 1px' } })
export class WhenSeen {
  readonly appWhenSeen = output();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const observer = new IntersectionObserver(
      (entries) => {
        // The observer also calls back when the element leaves, and once at the start, so only
        // entries in view count.
        if (entries.some((entry) => entry.isIntersecting)) this.appWhenSeen.emit();
      },
      { scrollMargin: '200px 0px' },
    );
    afterNextRender(() => observer.observe(element));
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
