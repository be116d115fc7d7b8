/*
 * Lays out one maintenance request as rows of translated label and value, and passes its work
 * allocation on separately. It sends no request of its own: everything shown comes from the record
 * given to the page. Only the status is converted for display; the other values go through
 * unchanged.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { StatePipe } from '../../../core/states';
import { TextPipe } from '../../../core/texts';
import type { MaintenanceIssue } from '../../../services/admin-dashboard/hostel';
import { RepairView } from '../repair-view';

/** A maintenance request, for an administrator to read. */
@Component({
  selector: 'app-admin-hostel-details',
  imports: [IonContent, PageHeader, RepairView, StatePipe, TextPipe],
  template: `
    <app-page-header [title]="'hostel.main_det' | text" />

    <ion-content [scrollY]="false">
      <app-repair-view
        [rows]="[
          ['hostel.subject' | text, data().subject],
          ['hostel.Issue' | text, data().issue],
          ['hostel.created_by' | text, data().created_by],
          ['hostel.date' | text, data().date],
          ['admin_activity.status' | text, data().status | state],
          ['hostel.approved_at' | text, data().approved_at],
          ['hostel.approved_by' | text, data().approved_by],
        ]"
        [work]="data().work_allocation"
      />
    </ion-content>
  `,
})
export class AdminHostelDetailsPage {
  /**
   * Required, since the template reads its fields without checking for a missing record.
   */
  readonly data = input.required<MaintenanceIssue>();
}
