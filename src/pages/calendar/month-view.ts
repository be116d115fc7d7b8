import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  afterRenderEffect,
  computed,
  inject,
  input,
  model,
  signal,
  viewChild,
} from '@angular/core';
import { dayText, today } from '../../core/dates';
import { Texts } from '../../core/texts';

/**
 * A month by weeks; a swipe turns to its neighbours. One day is always chosen, and its month shows:
 * `<app-month-view [(day)]="day" [colourOf]="colourOf" />`, with the colour of each day that has one.
 */
@Component({
  selector: 'app-month-view',
  templateUrl: './month-view.html',
  styleUrl: './month-view.css',
})
export class MonthView {
  private readonly texts = inject(Texts);

  /** "2026-07-01" */
  readonly day = model.required<string>();
  readonly colourOf = input.required<(day: string) => string | undefined>();

  protected readonly today = today;
  private readonly shown = computed(() => this.day().slice(0, 7));
  /** The screen opens sooner when its neighbours are filled in after the month itself. */
  private readonly hasNeighbours = signal(false);
  /** The one before, the one that shows, and the one after. */
  protected readonly months = computed(() =>
    [-1, 0, 1].map((step) => {
      const first = monthsFrom(`${this.shown()}-01`, step);
      const isFilled = !step || this.hasNeighbours();
      return { name: first.slice(0, 7), days: isFilled ? this.weeksOf(first) : [] };
    }),
  );
  /** Each `toLocaleDateString` would make a format of its own, which takes long. */
  private readonly dayNames = computed(
    () => new Intl.DateTimeFormat(this.texts.locale(), { dateStyle: 'full' }),
  );
  protected readonly weekdays = computed(() => {
    // In Arabic, short names are whole words, which a small phone has no room for.
    const weekday = this.texts.language() === 'ar' ? 'narrow' : 'short';
    const names = new Intl.DateTimeFormat(this.texts.locale(), { weekday });
    // A week that begins on a Sunday.
    return Array.from({ length: 7 }, (_, place) => names.format(new Date(2023, 0, 1 + place)));
  });

  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private readonly hasMotion = !matchMedia('(prefers-reduced-motion: reduce)').matches;
  private isSwiped = false;
  private rest?: ReturnType<typeof setTimeout>;

  constructor() {
    let last = '';
    afterRenderEffect(() => {
      const shown = this.shown();
      this.center();
      // After a swipe the new month is in its place already.
      if (last && shown !== last && !this.isSwiped) this.slideIn(shown > last ? 1 : -1);
      this.isSwiped = false;
      last = shown;
    });
    // Without a width there is nothing to scroll, as beneath another screen.
    const resized = new ResizeObserver(() => this.center());
    afterNextRender(() => {
      resized.observe(this.strip().nativeElement);
      setTimeout(() => this.hasNeighbours.set(true));
    });
    inject(DestroyRef).onDestroy(() => {
      resized.disconnect();
      clearTimeout(this.rest);
    });
  }

  /** Where the browser does not tell that the strip has come to rest. */
  protected follow() {
    if ('onscrollend' in window) return;
    clearTimeout(this.rest);
    this.rest = setTimeout(() => this.settle(), 120);
  }

  /** The strip has come to rest, or is touched again: the month in view is the one that shows. */
  protected settle() {
    clearTimeout(this.rest);
    const { scrollLeft, clientWidth } = this.strip().nativeElement;
    // Scrolled to the left means a negative distance where texts run from right to left.
    const step = clientWidth && Math.round(Math.abs(scrollLeft) / clientWidth) - 1;
    if (!step) return;
    this.isSwiped = true;
    this.day.set(monthsFrom(this.day(), step));
  }

  private center() {
    const strip = this.strip().nativeElement;
    strip.scrollTo({ left: (strip.children[1] as HTMLElement).offsetLeft, behavior: 'instant' });
  }

  /** A smooth scroll would end half-way when the next month is asked for meanwhile. */
  private slideIn(step: 1 | -1) {
    if (!this.hasMotion) return;
    const strip = this.strip().nativeElement;
    const from = getComputedStyle(strip).direction === 'rtl' ? -step : step;
    const begin = { transform: `translateX(${from * 100}%)` };
    strip.animate([begin, {}], { duration: 250, easing: 'ease-out' });
  }

  /** Always six, so that all months are equally high. */
  private weeksOf(first: string) {
    const [year, month] = first.split('-').map(Number);
    const before = new Date(year, month - 1, 1).getDay();
    return Array.from({ length: 42 }, (_, place) => {
      const date = new Date(year, month - 1, 1 - before + place);
      const day = dayText(date);
      const number = date.getDate();
      if (date.getMonth() !== month - 1) return { day, number };
      return { day, number, name: this.dayNames().format(date), colour: this.colourOf()(day) };
    });
  }
}

/** The same day so many months later, or the last one of a shorter month. */
export function monthsFrom(day: string, count: number) {
  const [year, month, date] = day.split('-').map(Number);
  const last = new Date(year, month + count, 0).getDate();
  return dayText(new Date(year, month - 1 + count, Math.min(date, last)));
}
