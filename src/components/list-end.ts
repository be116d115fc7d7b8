import {
  Component,
  DestroyRef,
  ElementRef,
  type Signal,
  afterRenderEffect,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { entriesOf } from '../core/lists';
import { TextPipe } from '../core/texts';

/** A list of which only the beginning is laid out, or has come. */
export interface Unrolled<Entry> {
  /** What is laid out by now. */
  readonly shown: Signal<readonly Entry[]>;
  readonly hasMore: Signal<boolean>;
  more(): unknown;
}

/** So many records fill some five screens. */
const portion = 40;

/**
 * Lays out a long list as the user scrolls, so that 2,000 records open as quickly as 20:
 *
 *     protected readonly rows = unroll(() => this.books());
 *
 *     @for (book of rows.shown(); track book.id) { ... }
 *     <app-list-end [list]="rows" />
 *
 * Searches and "select all" go through the whole list, before it is unrolled.
 */
export function unroll<Entry>(list: () => readonly Entry[] | undefined): Unrolled<Entry> {
  const length = signal(portion);
  const entries = computed(() => entriesOf(list()));
  return {
    shown: computed(() => entries().slice(0, length())),
    hasMore: computed(() => entries().length > length()),
    more: () => length.update((length) => length + portion),
  };
}

/**
 * Stands below a list that is unrolled, and asks for more when the user comes near: until the screen
 * is full, and again after each change.
 */
@Component({
  selector: 'app-list-end',
  imports: [TextPipe],
  template: `
    @if (list().hasMore()) {
      {{ 'showloder.loding' | text }}
    }
    <span #reach></span>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      color: var(--velo-ink-soft);
      text-align: center;
    }

    /* Reaches up into the list, so that what follows is there before the user is. */
    span {
      position: absolute;
      inset: auto 0 0;
      height: 100vh;
      pointer-events: none;
    }
  `,
})
export class ListEnd {
  readonly list = input.required<Unrolled<unknown>>();

  private readonly reach = viewChild.required<ElementRef<HTMLElement>>('reach');

  constructor() {
    const observer = new IntersectionObserver((entries) => {
      if (entries.at(-1)!.isIntersecting && this.list().hasMore()) this.list().more();
    });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
    afterRenderEffect(() => {
      // Each change of the list is looked at anew.
      this.list().shown();
      observer.unobserve(this.reach().nativeElement);
      observer.observe(this.reach().nativeElement);
    });
  }
}
