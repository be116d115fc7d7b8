import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Decision } from '../../../components/decision';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { StatePipe } from '../../../core/states';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import type { MaintenanceIssue } from '../../../services/admin-dashboard/hostel';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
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
          ['hostel.created_by' | text, data().created_by],
          ['hostel.date' | text, data().date],
          ['hostel.subject' | text, data().subject],
          ['hostel.Issue' | text, data().issue],
          data().approved_by?.length && ['hostel.approved_by' | text, data().approved_by],
          data().approved_at?.length && ['hostel.approved_at' | text, data().approved_at],
          ['hostel.status' | text, data().status | state],
        ]"
        [work]="data().work_allocation"
      >
        @if (data().status === 'Open') {
          <app-decision
            [sending]="Sumbit"
            class="app-card"
            [reject]="'admin_activity.button1' | text"
            [approve]="'admin_activity.button' | text"
            (rejected)="Sumbit(3)"
            (approved)="Sumbit(2)"
          />
        }
      </app-repair-view>
    </ion-content>

    @if (data().status === 'Approved' && tab() === 1) {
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
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  readonly data = input.required<MaintenanceIssue>();
  protected readonly tab = signal(0);

  protected readonly Sumbit = submission({
    ask: ({ uniqueid: user_id, access_token }, status: 2 | 3) => {
      const { maintenance_id } = this.data();
      return this.adminsum.approvemaintenencereq({ user_id, maintenance_id, status }, access_token);
    },
    refused: 'back',
    leadsTo: 'back',
  });

  protected worksspace() {
    const data = this.data();
    return this.server.whenOnline(() => this.navigation.push('HostelAllotWorkPage', { data }));
  }
}
