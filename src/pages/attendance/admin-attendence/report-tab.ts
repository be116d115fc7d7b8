/*
 * Wraps projected content in its own scroll area with a refresher on top. A pull closes the
 * refresher at once and then emits refreshed, so the spinner does not wait for the reports, and a
 * failed load cannot leave it open.
 */
import { Component, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { TextPipe } from '../../../core/texts';

/** A slide of the reports. It scrolls by itself; pulled down at its top, it asks for a new load. */
@Component({
  selector: 'app-report-tab',
  imports: [IonContent, IonRefresher, IonRefresherContent, TextPipe],
  template: `
    <ion-content>
      <ion-refresher
        slot="fixed"
        [pullFactor]="0.5"
        [pullMin]="100"
        [pullMax]="200"
        (ionRefresh)="refresher.complete(); refreshed.emit()"
        #refresher
      >
        <ion-refresher-content
          pullingIcon="arrow-dropdown"
          [pullingText]="'admin_attandence.pull' | text"
          refreshingSpinner="circles"
          [refreshingText]="'admin_attandence.refreshing' | text"
        />
      </ion-refresher>
      <ng-content />
    </ion-content>
  `,
})
export class ReportTab {
  /**
   * Carries no value; the parent decides what to load again.
   */
  readonly refreshed = output();
}
