/*
 * Shows a photo above a name, with a button that appears only when an action is given. A click
 * merely emits `chosen`; the parent decides what happens.
 */
import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { LazyImage } from '../../components/lazy-image';
import { type TextKey, TextPipe } from '../../core/texts';

/** Whose profile it is. At the photo stands a button for what can be done there. */
@Component({
  selector: 'app-profile-head',
  imports: [IonIcon, LazyImage, TextPipe],
  template: `
    <div>
      <img [appLazyImage]="photo()" alt="" />
      @if (action(); as action) {
        <button type="button" [attr.aria-label]="action.label | text" (click)="chosen.emit()">
          <ion-icon [name]="action.icon" aria-hidden="true" />
        </button>
      }
    </div>
    <h2>{{ name() }}</h2>
  `,
  styleUrl: './profile-head.css',
})
export class ProfileHead {
  /**
   * Has to be bound, yet may be null or undefined while the photo is not known.
   */
  readonly photo = input.required<string | null | undefined>();
  readonly name = input.required<string | null | undefined>();
  /**
   * The label serves as the button's accessible name, as the icon is hidden from screen readers.
   */
  readonly action = input<{ icon: string; label: TextKey }>();
  readonly chosen = output();
}
