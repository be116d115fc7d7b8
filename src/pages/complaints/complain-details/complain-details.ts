/*
 * Shows one complaint to the student or employee who filed it and lets them comment on it, close
 * it or reopen it. The record handed in as `self` feeds `latest`, which looks for the same id in
 * the user's own list from the server. The status found there decides which change is offered, and
 * `turn` sends that change. Comments take a separate path through `talk`, which uses the id of the
 * handed record. Each request branches on the user type, because students and employees have their
 * own calls in the provider.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Observable } from 'rxjs';
import { PageHeader } from '../../../components/page-header';
import { recordNow } from '../../../core/record-now';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  ComplaintProvider,
  type ComplaintRecord,
  type EmployeeComplaints,
  type StudentComplaints,
} from '../../../services/complaint-provider';
import { complaintTalk } from '../complaint-talk';
import { type Change, ComplaintView } from '../complaint-view';

/**
 * Typed as both answers at once, so that `list` can read either field from one value. Only one of
 * the two calls is made for a user, so neither field can be counted on alone.
 */
type Complaints = StudentComplaints & EmployeeComplaints;

/** A complaint for the student or employee who filed it. */
@Component({
  selector: 'app-complain-details',
  imports: [ComplaintView, PageHeader, TextPipe],
  templateUrl: './complain-details.html',
})
export class ComplainDetailsPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly texts = inject(Texts);

  readonly self = input.required<ComplaintRecord>();

  private readonly user = signedIn();
  protected readonly isEmployee = computed(() => this.user()?.user_type === 'Employee');
  /**
   * False while nobody is signed in, since `undefined` equals neither type, and false for a parent
   * too.
   */
  protected readonly isOwn = computed(
    () => this.isEmployee() || this.user()?.user_type === 'Student',
  );
  protected readonly latest = recordNow({
    handed: this.self,
    id: ({ id }) => id,
    ask: ({ uniqueid, user_type, access_token }): Observable<Complaints> =>
      user_type === 'Employee'
        ? this.dcomplaint.getEmployeeComplaintData(uniqueid, access_token)
        : this.dcomplaint.getComplaintData(uniqueid, access_token),
    // `??` moves on only at null or undefined, so an empty `self_complaints` stays the answer.
    list: ({ self_complaints, complaint_details }) =>
      self_complaints ?? complaint_details?.my_complaints,
    state: ({ status }) => status,
    // Its comments, which load with it, tell what fails.
    offline: 'silent',
    failure: 'silent',
  });
  /**
   * The comparison is exact: 'open' gives 'close', 'closed' gives 'reopen', while 'Open' or
   * 'pending' gives undefined and no button is drawn.
   */
  protected readonly change = computed(() => {
    const { status } = this.latest.record();
    if (!this.isOwn()) return undefined;
    if (status === 'open') return 'close';
    return status === 'closed' ? 'reopen' : undefined;
  });

  /**
   * `self()` is read inside the callbacks because a required input has no value yet while the
   * fields are being set; reading it here directly would throw.
   */
  protected readonly talk = complaintTalk({
    load: ({ uniqueid, user_type, access_token }) =>
      user_type === 'Employee'
        ? this.dcomplaint.getEmpcomplaintFeedbackList(uniqueid, this.self().id, access_token)
        : this.dcomplaint.getcomplaintFeedbackList(uniqueid, this.self().id, access_token),
    post: ({ uniqueid, user_type, access_token }, feedback) => {
      const entry = { complaint_id: this.self().id, feedback };
      return user_type === 'Employee'
        ? this.dcomplaint.EmployeeFeedback(entry, uniqueid, access_token)
        : this.dcomplaint.studentfFeedback(entry, uniqueid, access_token);
    },
    empty: [this.texts.get('alerterror.status'), this.texts.get('complain-details.//subTitle')],
    title: this.texts.get('complain-details.title'),
    crash: ['error in ', ''],
  });

  protected readonly turn = submission({
    kind: 'complaint',
    about: ({ id }: ComplaintRecord) => id,
    source: this.latest,
    isStill: this.latest.isStill,
    ask: ({ uniqueid, user_type, access_token }, { id }: ComplaintRecord, change: Change) => {
      // All four calls take user, complaint id and token in this order. `as const` keeps a tuple
      // of fixed length, without which the spread would not compile.
      const given = [uniqueid, id, access_token] as const;
      if (user_type === 'Employee') {
        return change === 'reopen'
          ? this.dcomplaint.getEmpcomplaintReOpenData(...given)
          : this.dcomplaint.getEmpcomplaintCloseData(...given);
      }
      return change === 'reopen'
        ? this.dcomplaint.getcomplaintReOpenData(...given)
        : this.dcomplaint.getcomplaintCloseData(...given);
    },
    title: this.texts.get('emp_complaint.Status'),
    leadsTo: 'back',
  });
}
