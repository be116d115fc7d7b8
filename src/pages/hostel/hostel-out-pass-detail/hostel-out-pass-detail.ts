/*
 * Shows one out pass, handed over by the card that was tapped, and lets employees approve or
 * cancel it. `latest` starts from the handed pass and can ask for the list it belongs to, and the
 * template reads the record through `pass`. Both decision buttons run `upload`, which sends the id
 * of the pass with the new status and then leads back.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Decision } from '../../../components/decision';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { recordNow } from '../../../core/record-now';
import { signedIn } from '../../../core/session';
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
          ['hostelOutPass.student_name' | text, pass().student_name],
          ['hostelOutPass.from_date' | text, pass().from_date],
          ['hostelOutPass.to_date' | text, pass().to_date],
          ['hostelOutPass.reason' | text, pass().reason],
          ['complaint.status' | text, pass().status | state],
          ['hostelOutPass.return_date' | text, pass().return_date],
        ]"
      />
      @if (isEmployee()) {
        <app-decision
          [sending]="upload"
          [record]="pass().outpass_id"
          class="app-card"
          [reject]="'hostelOutPass.cancel' | text"
          [approve]="'hostelOutPass.approve' | text"
          (rejected)="upload(pass(), 3)"
          (approved)="upload(pass(), 2)"
        />
      }
    </ion-content>
  `,
})
export class HostelOutPassDetailPage {
  private readonly dhostel = inject(HostelProvider);

  readonly data = input.required<OutPass>();

  private readonly user = signedIn();
  /**
   * False as long as no user is known, so the decision buttons don't appear before the session
   * tells of an employee.
   */
  protected readonly isEmployee = computed(() => this.user()?.user_type === 'Employee');

  private readonly latest = recordNow({
    handed: this.data,
    // Neither call below asks for a single pass; each brings a list, in which this id finds the
    // right one.
    id: ({ outpass_id }) => outpass_id,
    // These are the calls that fill the lists leading here: a parent's goes by the child in
    // `active_studentuid`, the other by the user's own id. A parent's pass has to be looked for in
    // the parent's list, so a change to the call there belongs here too.
    ask: ({ uniqueid, user_type, active_studentuid, access_token }) =>
      user_type === 'Parent'
        ? this.dhostel.getHostelParentOutpass(uniqueid, active_studentuid, access_token)
        : this.dhostel.outPass({ user_id: uniqueid, date: '' }, access_token),
    list: ({ outpass_list }) => outpass_list,
    state: ({ status }) => status,
  });
  protected readonly pass = this.latest.record;

  protected readonly upload = submission({
    kind: 'out pass',
    // The same field as `[record]` in the template, so that the decision component and this
    // submission speak of the same pass.
    about: ({ outpass_id }: OutPass) => outpass_id,
    covers: true,
    source: this.latest,
    // The buttons hand over the pass on display and a number, 2 to approve and 3 to cancel.
    // Cancelling pass 12 sends `outpass_id` 12 and `status` 3, with the employee's own id as
    // `user_id`.
    ask: ({ uniqueid: user_id, access_token }, { outpass_id }: OutPass, status: 2 | 3) =>
      this.dhostel.approveOp({ user_id, outpass_id, status }, access_token),
    // It would overrule what somebody else has decided meanwhile.
    isStill: this.latest.isStill,
    refused: 'back',
    leadsTo: 'back',
  });
}
