import { Component, inject, input, resource } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Decision } from '../../../components/decision';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { Session } from '../../../core/session';
import { StatePipe } from '../../../core/states';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import type { OutPass } from '../../../services/hostel/records';
import { HostelProvider } from '../../../services/hostel-provider';

/** An out pass in full. Employees decide about it, also once more. */
@Component({
  selector: 'app-hostel-out-pass-detail',
  imports: [Decision, Details, IonContent, PageHeader, StatePipe, TextPipe],
  template: `
    <app-page-header [title]="'hostelOutPass.title' | text" />

    <ion-content>
      <app-details
        class="app-card"
        [rows]="[
          ['hostelOutPass.student_name' | text, data().student_name],
          ['hostelOutPass.from_date' | text, data().from_date],
          ['hostelOutPass.to_date' | text, data().to_date],
          ['hostelOutPass.reason' | text, data().reason],
          ['complaint.status' | text, data().status | state],
          ['hostelOutPass.return_date' | text, data().return_date],
        ]"
      />
      @if (role.value() === 'Employee') {
        <app-decision
          [sending]="upload"
          class="app-card"
          [reject]="'hostelOutPass.cancel' | text"
          [approve]="'hostelOutPass.approve' | text"
          (rejected)="upload(3)"
          (approved)="upload(2)"
        />
      }
    </ion-content>
  `,
})
export class HostelOutPassDetailPage {
  private readonly dhostel = inject(HostelProvider);
  private readonly session = inject(Session);

  readonly data = input.required<OutPass>();

  protected readonly role = resource({
    loader: async () => (await this.session.user()).user_type,
  });

  protected readonly upload = submission({
    ask: ({ uniqueid: user_id, access_token }, status: 2 | 3) => {
      const { outpass_id } = this.data();
      return this.dhostel.approveOp({ user_id, outpass_id, status }, access_token);
    },
    refused: 'back',
    leadsTo: 'back',
  });
}
