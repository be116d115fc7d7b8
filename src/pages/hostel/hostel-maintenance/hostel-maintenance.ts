/*
 * Lists the maintenance requests of the hostel and leads on to one of them or to a new report.
 * `maintenance` holds the server's reply, and `issues` takes the list out of it and gives the
 * template the part to show. A tap on a card passes the whole entry on to the detail page. Status
 * '400' brings up the empty note instead of relying on an empty list.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import type { MaintenanceIssue } from '../../../services/admin-dashboard/hostel';
import { HostelProvider } from '../../../services/hostel-provider';

/** What is broken in the hostel, and what becomes of it. */
@Component({
  selector: 'app-hostel-maintenance',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    Status,
    TextPipe,
  ],
  template: `
    <app-page-header [title]="'hostel.Maintenance' | text" />

    <ion-content>
      @for (issue of issues.shown(); track $index) {
        <app-record-card [title]="issue.subject" (opened)="detail(issue)">
          <app-status
            [text]="issue.status"
            [tone]="issue.status === 'Open' ? 'waiting' : 'neutral'"
          />
          <p>{{ issue.created_by }}</p>
        </app-record-card>
      }
      <app-list-end [list]="issues" />
      @if (maintenance.value()?.status === '400') {
        <app-empty-note [text]="'hostel.noreportsfound' | text" icon="construct" />
      }
      <app-floating-button
        icon="create"
        [label]="'hostel.Create Report' | text"
        (click)="createMaintenanceReport()"
      />
    </ion-content>
  `,
})
export class HostelMaintenancePage {
  private readonly dhostel = inject(HostelProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * The whole reply is kept, not just its list, because the template needs the status too. A
   * request can be decided on the detail page and a new one written on another, so a list that was
   * asked for just once would be out of date on the way back; hence `onEnter`.
   */
  protected readonly maintenance = loaded({
    ask: ({ uniqueid, access_token }) => this.dhostel.getHostelMaintenance(uniqueid, access_token),
    onEnter: true,
    crash: ['error in hostel', 'gethostelmaintenace'],
  });
  /**
   * Given as a function so that it follows each new reply. Before the first one `value()` may be
   * empty, and `?.` then yields undefined rather than an error.
   */
  protected readonly issues = unroll(() => this.maintenance.value()?.maintenance_issue_list);

  protected createMaintenanceReport() {
    return this.server.whenOnline(() => this.navigation.push('HostelCreateMaintenanceReportPage'));
  }

  /**
   * Needs no online check, unlike the new report: the entry is already at hand and travels along
   * as `data`.
   */
  protected detail(data: MaintenanceIssue) {
    return this.navigation.push('HostelMaintenanceDetailPage', { data });
  }
}
