/*
 * Asks for the fees of one section and shows a card for each student with the total, paid and
 * unpaid amounts. The section comes in through data, which supplies both the names in the header
 * and the two ids that the request needs.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import type { SectionOfClass } from '../../../services/admin-dashboard/fees';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';

/** What each student of a section has paid and owes. */
@Component({
  selector: 'app-admin-fees-details',
  imports: [Details, IonContent, PageHeader, RecordCard, TextPipe],
  template: `
    <app-page-header
      [title]="'admin_fees_dashboard.header1' | text"
      [about]="data().course_name + ' - ' + data().batch_name"
    />

    <ion-content>
      @for (student of fees.value()?.fees_details; track $index) {
        <app-record-card [title]="student.student_name">
          <app-details
            [rows]="[
              ['admin_fees_dashboard.total' | text, student.total_amount],
              ['admin_fees_dashboard.paid' | text, student.amount_paid],
              ['admin_fees_dashboard.unpaid' | text, student.amount_unpaid],
            ]"
          />
        </app-record-card>
      }
    </ion-content>
  `,
})
export class AdminFeesDetailsPage {
  private readonly stuDash = inject(AdminDashboardProvider);

  /** The section, as the report has it. */
  readonly data = input.required<SectionOfClass>();

  protected readonly fees = loaded({
    ask: ({ uniqueid, access_token }) => {
      // The input is read inside the request and not while the field is set up: a required input
      // has no value during construction, and reading it then throws. The ids come from the
      // section, the user's id and the token from what loaded passes in.
      const { course_id, batch_id } = this.data();
      return this.stuDash.getFeesDetails({ user_id: uniqueid, course_id, batch_id }, access_token);
    },
    offline: 'silent',
    refused: 'back',
  });
}
