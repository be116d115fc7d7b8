import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { TextPipe } from '../../../core/texts';
import type { VehicleAllotment, VehicleRoute } from '../../../services/admin-dashboard/transport';
import { PhotoRow } from '../photo-row';
import { StopLine } from '../stop-line';

/** The stops of a route, and who has a seat in its vehicle. */
@Component({
  selector: 'app-admin-stop-summary',
  imports: [EmptyNote, IonContent, PageHeader, PhotoRow, StopLine, Tabs, TextPipe],
  templateUrl: './admin-stop-summary.html',
  styles: `
    h2 {
      margin: var(--velo-space) var(--velo-space) 0;
      font-size: var(--velo-text-heading);
      font-weight: 650;
    }
  `,
})
export class AdminStopSummaryPage {
  readonly data = input.required<VehicleRoute>();
  readonly data1 = input.required<VehicleAllotment>();
  /** What people call the vehicle: seats are told of all its routes. */
  readonly bus = input<string>();

  /** With a single "+" before the country code. */
  protected readonly dial = (number: string | number) =>
    `tel:+${String(number).replace(/^\+/, '')}`;
}
