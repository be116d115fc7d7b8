import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { Loaded } from '../core/loaded';
import { TextPipe } from '../core/texts';

/** Where a list did not come, a button that asks for it again: `<app-try-again [list]="reply" />`. */
@Component({
  selector: 'app-try-again',
  imports: [IonButton, TextPipe],
  template: `
    @if (list().state() === 'failed') {
      <div class="app-empty">
        <ion-button fill="clear" (click)="list().reload()">
          {{ 'general.try_again' | text }}
        </ion-button>
      </div>
    }
  `,
})
export class TryAgain {
  readonly list = input.required<Loaded<unknown>>();
}
