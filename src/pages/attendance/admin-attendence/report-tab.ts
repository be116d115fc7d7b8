import { Component, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';

/** A slide of the reports. It scrolls by itself; pulled down at its top, it asks for a new load. */
@Component({
  selector: 'app-report-tab',
  imports: [IonContent, IonRefresher, IonRefresherContent],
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
          pullingText="Pull to refresh"
          refreshingSpinner="circles"
          refreshingText="Refreshing..."
        />
      </ion-refresher>
      <ng-content />
    </ion-content>
  `,
})
export class ReportTab {
  readonly refreshed = output();
}
