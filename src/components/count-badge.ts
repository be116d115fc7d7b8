import { Component, input } from '@angular/core';
import { IonBadge } from '@ionic/angular/ion-badge';

/** How much is unread, in the corner of what it belongs to: `<app-count-badge [count]="3" />`. */
@Component({
  selector: 'app-count-badge',
  imports: [IonBadge],
  template: `
    @if (count(); as count) {
      @if (count > 0) {
        <ion-badge color="danger">{{ count > 99 ? '99+' : count }}</ion-badge>
      }
    }
  `,
  styles: `
    :host {
      position: absolute;
      inset-block-start: 8px;
      inset-inline-end: 8px;
      line-height: 0;
    }

    ion-badge {
      border-radius: var(--velo-radius-small);
      font-size: var(--velo-text-tiny);
    }
  `,
})
export class CountBadge {
  readonly count = input.required<number | undefined>();
}
