/*
 * Shows one complaint with its comments and lets an administrator close or reopen it. The record
 * handed in may be out of date, so `latest` looks it up anew in the complaint lists, and `change`
 * derives the possible step from that newer state. `talk` loads and posts comments, while `turn`
 * sends the step and then leads back.
 */
import { Component, computed, inject, input } from '@angular/core';
import { PageHeader } from '../../../components/page-header';
import { entriesOf } from '../../../core/lists';
import { recordNow } from '../../../core/record-now';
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

  protected readonly latest = recordNow({
    handed: this.data,
    id: ({ complaint_id }) => complaint_id,
    ask: ({ access_token }) => this.stuDash.getcomplaintlist(access_token),
    // The complaint may be in any of the three lists, so they are joined into one. As it is then
    // looked up by `complaint_id` alone, that id must not occur in two of them.
    list: ({ student_complaints, guardian_complaints, employee_complaints }) =>
      [student_complaints, guardian_complaints, employee_complaints].flatMap((complaints) =>
        entriesOf(complaints),
      ),
    state: ({ complaint_status }) => complaint_status,
    // Its comments, which load with it, tell what fails.
    offline: 'silent',
    failure: 'silent',
  });
  protected readonly change = computed(() => {
    // "Open" offers closing and "Close" offers reopening. Any other status, also one in different
    // case, offers neither.
    const { complaint_status: status } = this.latest.record();
    if (status === 'Open') return 'close';
    return status === 'Close' ? 'reopen' : undefined;
  });

  /**
   * Loading and posting both take the id from `data`, the record handed in; the id is the same in
   * the newer record, so they need not wait for `latest`.
   */
  protected readonly talk = complaintTalk({
    load: ({ uniqueid, access_token }) =>
      this.stuDash.getfeedbackdetails(uniqueid, this.data().complaint_id, access_token),
    post: ({ uniqueid, access_token }, feedback) =>
      this.stuDash.Postfeedbackdetails(
        uniqueid,
        { complaint_id: this.data().complaint_id, feedback },
        access_token,
      ),
    goesOn: true,
    waiting: false,
  });
  /** Whoever complains may do so without a name. */
  protected readonly writer = ({ user_name }: ComplaintFeedback) =>
    `${this.texts.get('general.repliedby')} : ${user_name || this.data().complaint_by}`;

  protected readonly turn = submission({
    kind: 'complaint',
    about: ({ complaint_id }: AdminComplaintRecord) => complaint_id,
    source: this.latest,
    isStill: this.latest.isStill,
    // Picks the request by the step that was asked for. Whatever is not "reopen" closes the
    // complaint, so a further kind of `Change` would need a branch of its own here.
    ask: (
      { uniqueid, access_token },
      { complaint_id: id }: AdminComplaintRecord,
      change: Change,
    ) =>
      change === 'reopen'
        ? this.dcomplaint.getcomplaintReOpenData(uniqueid, id, access_token)
        : this.dcomplaint.getcomplaintCloseData(uniqueid, id, access_token),
    leadsTo: 'back',
  });
}
