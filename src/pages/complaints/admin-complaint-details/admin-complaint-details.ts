import { Component, computed, inject, input, signal } from '@angular/core';
import { PageHeader } from '../../../components/page-header';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import type {
  AdminComplaintRecord,
  ComplaintFeedback,
} from '../../../services/admin-dashboard/complaints';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { ComplaintProvider } from '../../../services/complaint-provider';
import { complaintThread } from '../complaint-talk';
import { ComplaintView } from '../complaint-view';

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

  protected readonly change = computed(() => {
    const { complaint_status } = this.data();
    if (complaint_status === 'Open') return 'close';
    return complaint_status === 'Close' ? 'reopen' : undefined;
  });

  /** It keeps its text, also once it was sent: the server judges what it is sent. */
  protected readonly feedback = signal('');
  protected readonly thread = complaintThread({
    ask: ({ uniqueid, access_token }) =>
      this.stuDash.getfeedbackdetails(uniqueid, this.data().complaint_id, access_token),
    comment: this.feedback,
    waiting: false,
  });
  /** Whoever complains may do so without a name. */
  protected readonly writer = ({ user_name }: ComplaintFeedback) =>
    `${this.texts.get('general.repliedby')} : ${user_name || this.data().complaint_by}`;

  protected readonly FeedbackDetails = submission({
    offline: 'ask',
    ask: ({ uniqueid, access_token }) =>
      this.stuDash.Postfeedbackdetails(
        uniqueid,
        { complaint_id: this.data().complaint_id, feedback: this.feedback() },
        access_token,
      ),
    waiting: 'showloder.Wait',
    accepted: () => this.thread.reload(),
  });

  protected readonly close = submission({
    ask: ({ uniqueid, access_token }) =>
      this.dcomplaint.getcomplaintCloseData(uniqueid, this.data().complaint_id, access_token),
    leadsTo: 'back',
  });
  protected readonly reopen = submission({
    ask: ({ uniqueid, access_token }) =>
      this.dcomplaint.getcomplaintReOpenData(uniqueid, this.data().complaint_id, access_token),
    leadsTo: 'back',
  });
}
