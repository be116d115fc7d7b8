import {
  Component,
  DestroyRef,
  type EffectRef,
  ElementRef,
  afterNextRender,
  afterRenderEffect,
  debounced,
  effect,
  inject,
  input,
  model,
  output,
  viewChild,
} from '@angular/core';
import { Navigation } from '../../core/navigation';
import { Server } from '../../core/server';

/**
 * A strip of tabs over slides that can be swiped. Each element placed inside is the slide of the tab
 * at its place:
 *
 *     <ion-content [scrollY]="false">
 *       <app-tabs [labels]="['Students', 'Employees']">
 *         <section>...</section>
 *         <section>...</section>
 *       </app-tabs>
 *     </ion-content>
 *
 * A slide whose list did not come offers `app-try-again`: the screen stays for its other tabs.
 *
 * An element marked `bar` takes the place of the strip, such as one that tells what can be done with
 * the rows that are selected.
 */
@Component({
  selector: 'app-tabs',
  templateUrl: './tabs.html',
  styleUrl: './tabs.css',
})
export class Tabs {
  readonly labels = input.required<readonly string[]>();
  /** Place of the slide that is shown. */
  readonly active = model(0);
  /**
   * Place of the tab with the newest entry, or where something waits for the user, once that is known.
   * A notification leads there, unless the user has turned to a tab before.
   */
  readonly newest = input<number>();
  /** Place of today's tab, which is marked wherever it stands. */
  readonly today = input<number>();
  /** Place of the tab that was tapped. */
  readonly selected = output<number>();
  /** Place of the tab that the user has turned to, by a tap or a swipe, or has tapped once more. */
  readonly opened = output<number>();

  /** The slide that can be seen, while `active` may already name another. */
  private seen = 0;
  /** Waits for the newest entry. */
  private turning?: EffectRef;

  private readonly slides = viewChild.required<ElementRef<HTMLElement>>('slides');
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  /** Some people ask their device for less motion. */
  private readonly motion = matchMedia('(prefers-reduced-motion: reduce)').matches
    ? 'instant'
    : 'smooth';

  /** On the way to a tab, others pass by. */
  private readonly settled = debounced(this.active, 150);

  constructor() {
    const screen = inject(Navigation).here();
    inject(Server).keepOpen(screen);
    if (screen?.hasNews) this.turnToNewest();
    let last = this.active();
    effect(() => {
      const place = this.settled.value();
      if (place !== last) this.opened.emit(place);
      last = place;
    });
    // Beneath another screen nothing can be scrolled: the slide follows as soon as there is room.
    const resized = new ResizeObserver(() => {
      if (this.active() !== this.seen) this.show(this.active(), 'instant');
    });
    afterNextRender(() => resized.observe(this.slides().nativeElement));
    inject(DestroyRef).onDestroy(() => resized.disconnect());
    let isNew = true;
    afterRenderEffect(() => {
      const active = this.active();
      // Other tabs come with other slides.
      this.labels();
      if (active !== this.seen) this.show(active, 'instant');
      // A strip begins at its first tab. To measure it would only hold up the screen as it opens.
      if (active || !isNew) this.centre(active);
      isNew = false;
      // What stands beside the visible slide can't be reached by the keyboard.
      [...this.slides().nativeElement.children].forEach((slide, place) => {
        (slide as HTMLElement).inert = place !== active;
      });
    });
  }

  private turnToNewest() {
    this.turning = effect(() => {
      const newest = this.newest();
      if (newest === undefined) return;
      this.turning?.destroy();
      this.active.set(newest);
    });
  }

  protected tap(place: number) {
    this.turning?.destroy();
    if (place === this.active()) this.opened.emit(place);
    this.show(place);
    this.selected.emit(place);
  }

  /** Moves to the slide at this place. */
  show(place: number, behavior: ScrollBehavior = this.motion) {
    const slides = this.slides().nativeElement;
    slides.children.item(place)?.scrollIntoView({ behavior, block: 'nearest' });
    // The browser tells of it a frame late, which would undo what `active` becomes until then.
    if (behavior === 'instant') this.look();
  }

  /** Moves the strip alone: where it stands in a slide of other tabs, these must stay. */
  private centre(place: number) {
    const strip = this.strip().nativeElement;
    const tab = strip.children.item(place)?.getBoundingClientRect();
    if (!tab) return;
    const { left, width } = strip.getBoundingClientRect();
    const distance = tab.left + tab.width / 2 - (left + width / 2);
    strip.scrollBy({ behavior: this.motion, left: distance });
  }

  /** The user has moved the slides: what `show` did in an instant is known already. */
  protected follow() {
    if (this.look()) this.turning?.destroy();
  }

  /** Looks which slide can be seen now; its tab is the open one. Tells whether it is another. */
  private look() {
    const { scrollLeft, clientWidth } = this.slides().nativeElement;
    // Scrolled to the left means a negative distance where texts run from right to left.
    const place = clientWidth ? Math.round(Math.abs(scrollLeft) / clientWidth) : this.seen;
    if (place === this.seen) return false;
    this.seen = place;
    this.active.set(place);
    return true;
  }
}
