/*
 * Shows a placeholder until the picture has been fetched out of sight. An observer tells whether
 * the element is near the screen; the effect then loads the address in a detached image, and that
 * image's load event releases it to the visible one.
 */
import {
  DestroyRef,
  Directive,
  ElementRef,
  afterNextRender,
  effect,
  inject,
  input,
  signal,
} from '@angular/core';

/**
 * `<img [appLazyImage]="photo" placeholder="assets/imgs/default.png" alt="" />` loads a picture when
 * it comes near the visible part of the screen. Until then, or without one, the placeholder shows.
 */
@Directive({
  selector: 'img[appLazyImage]',
  host: { '[src]': 'shown()' },
})
export class LazyImage {
  readonly appLazyImage = input.required<string | null | undefined>();
  readonly placeholder = input('assets/imgs/default.png');

  private readonly near = signal(false);
  private readonly loaded = signal<string | undefined>(undefined);
  /**
   * Compared with the current address, so that a reused element drops its former picture: with
   * "a.jpg" loaded and "b.jpg" wanted, the placeholder shows.
   */
  protected readonly shown = () =>
    this.loaded() && this.loaded() === this.appLazyImage() ? this.loaded() : this.placeholder();

  constructor() {
    const image = inject<ElementRef<HTMLImageElement>>(ElementRef).nativeElement;
    const observer = new IntersectionObserver(
      (entries) => this.near.set(entries.some((entry) => entry.isIntersecting)),
      { rootMargin: '100px' },
    );
    afterNextRender(() => observer.observe(image));
    inject(DestroyRef).onDestroy(() => observer.disconnect());

    effect(() => {
      const address = this.appLazyImage();
      if (!address || !this.near()) return;
      const picture = new Image();
      // A failed load never sets this, so the placeholder stays.
      picture.onload = () => this.loaded.set(address);
      picture.src = address;
    });
  }
}
