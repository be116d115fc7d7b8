import { Component, DestroyRef, ElementRef, effect, inject, input, output } from '@angular/core';
import { TextPipe } from '../../core/texts';

/**
 * Stands below a list that has more to show, and tells when the user gets there:
 * `<app-list-end [after]="rows().length" (reached)="showMore()" />`. It tells again after each change
 * of the list, until the screen is full.
 */
@Component({
  selector: 'app-list-end',
  imports: [TextPipe],
  template: `{{ 'showloder.loding' | text }}`,
  styles: `
    :host {
      display: block;
      padding: 20px;
      color: var(--velo-ink-soft);
      text-align: center;
    }
  `,
})
export class ListEnd {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** How much stands above it. */
  readonly after = input.required<number>();
  readonly reached = output();

  constructor() {
    const observer = new IntersectionObserver((entries) => {
      if (entries.at(-1)!.isIntersecting) this.reached.emit();
    });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
    effect(() => {
      this.after();
      observer.unobserve(this.element);
      observer.observe(this.element);
    });
  }
}
