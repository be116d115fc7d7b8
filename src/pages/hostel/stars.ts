/*
 * Draws five icons, filled up to the rounded rating, and gives the host one label for the whole
 * row.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** A rating: `<app-stars [value]="feedback.ratings" />`. */
@Component({
  selector: 'app-stars',
  imports: [IonIcon],
  template: `
    @for (star of [1, 2, 3, 4, 5]; track star) {
      <ion-icon [name]="star > rating() ? 'star-outline' : 'star'" aria-hidden="true" />
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      gap: 2px;
      color: var(--velo-accent);
      font-size: var(--velo-text-heading);
    }
  `,
  host: { role: 'img', '[attr.aria-label]': `rating() + ' / 5'` },
})
export class Stars {
  /** The server sends it as a number or as text. */
  readonly value = input.required<number | string | null | undefined>();
  /**
   * Text '3.6' becomes 4; null, undefined and text that is no number all end as 0, since NaN || 0
   * is 0.
   */
  protected readonly rating = computed(() => Math.round(Number(this.value())) || 0);
}
