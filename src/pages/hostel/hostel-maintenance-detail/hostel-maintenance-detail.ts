/*
 * Shows one maintenance request, handed over by the page before it, and lets the user act on it.
 * `latest` starts from the handed request and can ask the server for the list that holds it, and
 * the template reads the record through `repair`. While the status is 'Open' there are two
 * decision buttons, which both run `Sumbit`. Once it is 'Approved', the second tab gets a footer
 * button that leads to the page for allotting work.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Decision } from '../../../components/decision';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { recordNow } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { StatePipe } from '../../../core/states';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import type { MaintenanceIssue } from '../../../services/admin-dashboard/hostel';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { HostelProvider } from '../../../services/hostel-provider';
import { RepairView } from '../repair-view';

/** A maintenance request: an open one waits for a decision, an approved one for the work. */
@Component({
  selector: 'app-hostel-maintenance-detail',
  imports: [
    Decision,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    PageHeader,
    RepairView,
    StatePipe,
    TextPipe,
  ],
  template: `
    <app-page-header [title]="'hostel.HostelMaintenanceDetail' | text" />

    <ion-content [scrollY]="false">
      <app-repair-view
        [(active)]="tab"
        [rows]="[
          ['hostel.created_by' | text, repair().created_by],
          ['hostel.date' | text, repair().date],
          ['hostel.subject' | text, repair().subject],
          ['hostel.Issue' | text, repair().issue],
          repair().approved_by?.length && ['hostel.approved_by' | text, repair().approved_by],
          repair().approved_at?.length && ['hostel.approved_at' | text, repair().approved_at],
          ['hostel.status' | text, repair().status | state],
        ]"
        [work]="repair().work_allocation"
      >
        @if (repair().status === 'Open') {
          <app-decision
            [sending]="Sumbit"
            [record]="repair().maintenance_id"
            class="app-card"
            [reject]="'admin_activity.button1' | text"
            [approve]="'admin_activity.button' | text"
            (rejected)="Sumbit(repair(), 3)"
            (approved)="Sumbit(repair(), 2)"
          />
        }
      </app-repair-view>
    </ion-content>

    @if (repair().status === 'Approved' && tab() === 1) {
      <ion-footer>
        <ion-button expand="block" (click)="worksspace()">
          <ion-icon slot="start" name="send" flipRtl aria-hidden="true" />
          {{ 'general.PMR' | text }}
        </ion-button>
      </ion-footer>
    }
  `,
})
export class HostelMaintenanceDetailPage {
  private readonly adminsum = inject(AdminDashboardProvider);
  private readonly dhostel = inject(HostelProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  readonly data = input.required<MaintenanceIssue>();
  /**
   * 0 is the request itself and 1 its work, in the order of the labels in the repair view. It is
   * bound both ways, so a change of tab arrives here, and the footer button waits for the 1.
   */
  protected readonly tab = signal(0);

  private readonly latest = recordNow({
    handed: this.data,
    // The call below names no single request and brings a list, so this id is what ties an entry
    // of that list to the handed one.
    id: ({ maintenance_id }) => maintenance_id,
    ask: ({ uniqueid, access_token }) => this.dhostel.getHostelMaintenance(uniqueid, access_token),
    list: ({ maintenance_issue_list }) => maintenance_issue_list,
    // The status is what a decision changes and what the template chooses its buttons by.
    state: ({ status }) => status,
  });
  protected readonly repair = this.latest.record;

  /**
   * The template calls this with the record and a number: `Sumbit(repair(), 2)` approves,
   * `Sumbit(repair(), 3)` rejects. The decision component also gets it as `sending`.
   */
  protected readonly Sumbit = submission({
    kind: 'repair',
    // This has to be the same field that the template binds to `[record]`, since both tell which
    // request a decision belongs to.
    about: ({ maintenance_id }: MaintenanceIssue) => maintenance_id,
    covers: true,
    source: this.latest,
    // The session comes first, then the arguments of the call in their order. Approving request 7
    // sends `maintenance_id` 7 and `status` 2 with the sender's own id as `user_id`; the type `2 |
    // 3` keeps other numbers from compiling.
    ask: (
      { uniqueid: user_id, access_token },
      { maintenance_id }: MaintenanceIssue,
      status: 2 | 3,
    ) => this.adminsum.approvemaintenencereq({ user_id, maintenance_id, status }, access_token),
    // It would overrule what somebody else has decided meanwhile.
    isStill: this.latest.isStill,
    refused: 'back',
    leadsTo: 'back',
  });

  protected worksspace() {
    // Read before the online check, so the next page gets the request as it stood at the tap, even
    // if the record changes while the check runs.
    const data = this.repair();
    return this.server.whenOnline(() => this.navigation.push('HostelAllotWorkPage', { data }));
  }
}
