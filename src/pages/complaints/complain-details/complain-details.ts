import { Component, computed, inject, input, linkedSignal, resource } from '@angular/core';
import { PageHeader } from '../../../components/page-header';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { ComplaintProvider, type ComplaintRecord } from '../../../services/complaint-provider';
import { complaintTalk } from '../complaint-talk';
import { type Change, ComplaintView } from '../complaint-view';

/** A complaint for the student or employee who filed it. */
@Component({
  selector: 'app-complain-details',
  imports: [ComplaintView, PageHeader, TextPipe],
  templateUrl: './complain-details.html',
})
export class ComplainDetailsPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  readonly self = input.required<ComplaintRecord>();

  private readonly user = resource({ loader: () => this.session.user() });
  protected readonly isEmployee = computed(() => this.user.value()?.user_type === 'Employee');
  protected readonly isOwn = computed(
    () => this.isEmployee() || this.user.value()?.user_type === 'Student',
  );
  protected readonly status = linkedSignal(() => this.self().status);
  protected readonly change = computed(() => {
    const status = this.status();
    if (!this.isOwn()) return undefined;
    if (status === 'open') return 'close';
    return status === 'closed' ? 'reopen' : undefined;
  });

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
    about: () => this.self().id,
    ask: ({ uniqueid, user_type, access_token }, change: Change) => {
      const given = [uniqueid, this.self().id, access_token] as const;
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
    accepted: (_, change) => this.status.set(change === 'reopen' ? 'open' : 'closed'),
    leadsTo: this.talk.leave,
  });
}
