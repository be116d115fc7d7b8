/*
 * Fetches all the lists of complaints with one request and keeps them apart by who filed them:
 * students, guardians, employees. From then on a list is known by its place in that order, 0 to 2,
 * which `complaints`, `lists` and `newest` share. The records get common field names for display,
 * and the original goes on to the details page.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { placeOfNewest } from '../../../components/tabs/place-of-newest';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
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
    ListEnd,
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-complaints.html',
})
export class AdminComplaintsPage {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly stuDash = inject(AdminDashboardProvider);

  /** The complaint that led here. It stands in the list. */
  readonly admin = input<ComplaintRecord>();

  /**
   * Loaded again on entering, since a complaint may have been closed or reopened on the details
   * page in the meantime.
   */
  protected readonly complaintdata = loaded({
    ask: ({ access_token }) => this.stuDash.getcomplaintlist(access_token),
    onEnter: true,
    waiting: 'showloder.Wait',
    locked: true,
  });
  private readonly complaints = computed(() => {
    // Before the reply, the empty object leaves all three undefined. The result still has three
    // lists, so the places below exist from the start.
    const { student_complaints, guardian_complaints, employee_complaints } =
      this.complaintdata.value() ?? {};
    // The added fields come after the spread, so they win over fields of the same name in the
    // record. `record` keeps the untouched original, for handing on without the additions.
    return [student_complaints, guardian_complaints, employee_complaints].map((complaints) =>
      entriesOf(complaints).map((record) => ({
        ...record,
        id: record.complaint_id,
        date: record.date_created,
        status: record.complaint_status,
        record,
      })),
    );
  });
  /**
   * Made once for the three fixed places. Each gets a function rather than a list, so it reads the
   * current complaints after a reload. Changing the order above would shift what each place shows.
   */
  protected readonly lists = [0, 1, 2].map((place) => unroll(() => this.complaints()[place]));
  protected readonly newest = computed(() => placeOfNewest(this.complaints()));

  /**
   * `flag` is "par" for a complaint filed by a guardian and is left out otherwise; the details
   * page takes it as an input of the same name.
   */
  protected Complaint(data: AdminComplaintRecord, flag?: 'par') {
    return this.server.whenOnline(() =>
      this.navigation.push('AdminComplaintDetailsPage', { data, flag }),
    );
  }
}
