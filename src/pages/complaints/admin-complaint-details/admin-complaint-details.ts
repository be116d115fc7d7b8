import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { PageHeader } from '../../../components/page-header';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import type {
  AdminComplaintRecord,
  ComplaintFeedback,
} from '../../../services/admin-dashboard/complaints';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { ComplaintProvider } from '../../../services/complaint-provider';
import { complaintTalk } from '../complaint-talk';
import { type Change, ComplaintView } from '../complaint-view';

/** A complaint for an administrator. */
@Component({
  selector: 'app-admin-complaint-details',
  imports: [ComplaintView, PageHeader, TextPipe],
  templateUrl: './admin-complaint-details.html',
})
export class AdminComplaintDetailsPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly stuDash = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);

  readonly data = input.required<AdminComplaintRecord>();
  /** "par": a guardian filed it, about a student. */
  readonly flag = input<'par'>();

  protected readonly status = linkedSignal(() => this.data().complaint_status);
  protected readonly change = computed(() => {
    if (this.status() === 'Open') return 'close';
    return this.status() === 'Close' ? 'reopen' : undefined;
  });

  protected readonly talk = complaintTalk({
    load: ({ uniqueid, access_token }) =>
      this.stuDash.getfeedbackdetails(uniqueid, this.data().complaint_id, access_token),
    post: ({ uniqueid, access_token }, feedback) =>
      this.stuDash.Postfeedbackdetails(
        uniqueid,
        { complaint_id: this.data().complaint_id, feedback },
        access_token,
      ),
    offline: 'ask',
    goesOn: true,
    waiting: false,
  });
  /** Whoever complains may do so without a name. */
  protected readonly writer = ({ user_name }: ComplaintFeedback) =>
    `${this.texts.get('general.repliedby')} : ${user_name || this.data().complaint_by}`;

  protected readonly turn = submission({
    kind: 'complaint',
    about: () => this.data().complaint_id,
    ask: ({ uniqueid, access_token }, change: Change) =>
      change === 'reopen'
        ? this.dcomplaint.getcomplaintReOpenData(uniqueid, this.data().complaint_id, access_token)
        : this.dcomplaint.getcomplaintCloseData(uniqueid, this.data().complaint_id, access_token),
    accepted: (_, change) => this.status.set(change === 'reopen' ? 'Open' : 'Close'),
    leadsTo: this.talk.leave,
  });
}
