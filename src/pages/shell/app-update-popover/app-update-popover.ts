import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { openStore } from '../../../device/store';

/** Asks the user to update. Nothing closes it: the only way on is the store. */
@Component({
  selector: 'app-update-popover',
  imports: [IonButton, TextPipe],
  template: `
    <h2>{{ 'update.header' | text }}</h2>
    <hr />
    <p>{{ 'update.content' | text }}</p>
    <ion-button expand="block" (click)="gotoStore()">
      <b>{{ 'update.update' | text }}</b>
    </ion-button>
  `,
  styles: `
    :host {
      display: block;
      padding: 20px;
    }

    h2 {
      margin: 0;
      font-size: var(--velo-text-large);
    }
  `,
})
export class AppUpdatePopoverPage {
  private readonly session = inject(Session);

  protected async gotoStore() {
    const { ourAppPackageName } = await this.session.read('ourAppPackageName');
    if (ourAppPackageName) openStore(ourAppPackageName);
  }
}
