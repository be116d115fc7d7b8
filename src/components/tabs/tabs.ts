import {
  Component,
  ElementRef,
  afterRenderEffect,
  input,
  model,
  output,
  viewChild,
} from '@angular/core';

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
  /** Place of the tab that was tapped. */
  readonly selected = output<number>();

  private readonly slides = viewChild.required<ElementRef<HTMLElement>>('slides');
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  constructor() {
    afterRenderEffect(() => {
      const active = this.active();
      const tab = this.strip().nativeElement.children.item(active);
      tab?.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'center' });
      // What stands beside the visible slide can't be reached by the keyboard.
      [...this.slides().nativeElement.children].forEach((slide, place) => {
        (slide as HTMLElement).inert = place !== active;
      });
    });
  }

  /** Moves to the slide at this place. */
  show(place: number) {
    const slides = this.slides().nativeElement;
    slides.children.item(place)?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
  }

  protected follow() {
    const { scrollLeft, clientWidth } = this.slides().nativeElement;
    // Scrolled to the left means a negative distance where texts run from right to left.
    if (clientWidth) this.active.set(Math.round(Math.abs(scrollLeft) / clientWidth));
  }
}
