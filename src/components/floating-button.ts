import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/**
 * What a list screen offers at the end of its lower edge, above all to add something:
 *
 *     <ion-content>
 *       ...
 *       <app-floating-button [label]="'complaint.new' | text" (click)="create()" />
 *     </ion-content>
 *
 * The content leaves room for it below its last row. A second one stands beside the first.
 */
@Component({
  selector: 'app-floating-button',
  imports: [IonIcon],
  template: `
    <button type="button" [attr.aria-label]="label()">
      <ion-icon [name]="icon()" aria-hidden="true" />
    </button>
  `,
  styles: `
    :host {
      inset-block-end: calc(16px + env(safe-area-inset-bottom));
      inset-inline-end: 16px;
    }

    button {
      display: grid;
      place-content: center;
      width: 56px;
      height: 56px;
      border-radius: var(--velo-radius-large);
      background: var(--ion-color-primary);
      color: #fff;
      font-size: var(--velo-icon);
      box-shadow: var(--velo-shadow-high);
    }
  `,
  // The content keeps what has this slot in its place while it scrolls.
  host: { slot: 'fixed' },
})
export class FloatingButton {
  readonly label = input.required<string>();
  readonly icon = input('add');
}
