import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import type { AdminComplaintRecord } from '../../../services/admin-dashboard/complaints';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import type { ComplaintRecord } from '../../../services/complaint-provider';
import { ComplaintCard } from '../complaint-card';

/**
 * The institute's complaints, by who filed them. Others than administrators come here from what the
 * administration wrote to them: the server decides what they see.
 */
@Component({
  selector: 'app-admin-complaints',
  imports: [
    ComplaintCard,
    EmptyNote,
    IonContent,
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  templateUrl: './admin-complaints.html',
})
export class AdminComplaintsPage {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly stuDash = inject(AdminDashboardProvider);

  /** The complaint that led here. It stands in the list. */
  readonly admin = input<ComplaintRecord>();

  private readonly complaintdata = loaded({
    ask: ({ access_token }) => this.stuDash.getcomplaintlist(access_token),
    onEnter: true,
    waiting: 'showloder.Wait',
    locked: true,
  });
  protected readonly lists = computed(() => {
    const reply = this.complaintdata.value();
    if (!reply) return [];
    const { student_complaints, guardian_complaints, employee_complaints } = reply;
    return [student_complaints, guardian_complaints, employee_complaints].map((complaints) =>
      entriesOf(complaints).map((record) => ({
        ...record,
        date: record.date_created,
        status: record.complaint_status,
        record,
      })),
    );
  });

  protected Complaint(data: AdminComplaintRecord, flag?: 'par') {
    return this.server.whenOnline(() =>
      this.navigation.push('AdminComplaintDetailsPage', { data, flag }),
    );
  }
}
