/*
 * Shows one complaint handed over by the list and lets the parent comment on it, close it or
 * reopen it. `latest` is the shared state: whether the complaint is open, which change is on offer
 * and what `turn` acts on all derive from it. The comments take their own way through `talk`,
 * which needs only the id of the handed record.
 */
import { Component, computed, inject, input } from '@angular/core';
import { PageHeader } from '../../../components/page-header';
import { recordNow } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { ComplaintProvider, type ComplaintRecord } from '../../../services/complaint-provider';
import { complaintTalk } from '../complaint-talk';
import { type Change, ComplaintView } from '../complaint-view';

/** A complaint about a parent's child, or of the parent. */
@Component({
  selector: 'app-parentcomplaintdetail',
  imports: [ComplaintView, PageHeader, TextPipe],
  templateUrl: './parentcomplaintdetail.html',
})
export class ParentcomplaintdetailPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  readonly comp = input.required<ComplaintRecord>();

  /**
   * The request answers with the parent's whole list of complaints, so `list` unpacks it, `id`
   * finds the one shown and `state` names the field that tells whether it has changed.
   */
  protected readonly latest = recordNow({
    handed: this.comp,
    id: ({ id }) => id,
    ask: ({ uniqueid, active_studentuid, access_token }) =>
      this.dcomplaint.getParentComplaintData(active_studentuid, uniqueid, access_token),
    list: ({ complaints }) => complaints,
    state: ({ status }) => status,
    // Its comments, which load with it, tell what fails.
    offline: 'silent',
    failure: 'silent',
  });
  protected readonly isOpen = computed(() =>
    ['open', 'Open'].includes(this.latest.record().status),
  );
  /** What is addressed to the parent is for others to close. */
  protected readonly change = computed(() => {
    // The order decides: the addressee comes before the status, so an open complaint to 'Me'
    // offers nothing. One to somebody else offers 'close' when 'Open' and 'reopen' when 'closed'.
    // With an unknown status neither is offered.
    const { complaint_to, status } = this.latest.record();
    if (complaint_to === 'Me') return undefined;
    if (this.isOpen()) return 'close';
    return ['closed', 'Closed'].includes(status) ? 'reopen' : undefined;
  });

  protected readonly talk = complaintTalk({
    // `comp` is read inside the functions, when they run. A required input has no value yet while
    // the fields are being set up, and reading it there would throw.
    load: ({ uniqueid, access_token }) =>
      this.dcomplaint.getParentcomplaintFeedbackList(uniqueid, this.comp().id, access_token),
    post: ({ uniqueid, access_token }, feedback) =>
      this.dcomplaint.parentFeedbackPost(
        { complaint_id: this.comp().id, feedback },
        uniqueid,
        access_token,
      ),
    empty: [
      this.texts.get('parentcomplaintdetail.hi_user'),
      this.texts.get('message_create.titile1'),
    ],
    title: this.texts.get('parentcomplaintdetail.feedback_status'),
    crash: ['error in  parent complaint details', 'feedback'],
  });

  protected readonly turn = submission({
    kind: 'complaint',
    about: ({ id }: ComplaintRecord) => id,
    source: this.latest,
    isStill: this.latest.isStill,
    // The change comes as an argument with the record, and only 'reopen' takes the first request.
    // Another kind of change would need a branch of its own, or it would close the complaint.
    ask: ({ uniqueid, access_token }, { id }: ComplaintRecord, change: Change) =>
      change === 'reopen'
        ? this.dcomplaint.getcomplaintReOpenData(uniqueid, id, access_token)
        : this.dcomplaint.getcomplaintCloseData(uniqueid, id, access_token),
    offline: () => this.server.showOffline(this.isOpen() ? 'short alert' : 'alert'),
    title: this.texts.get('class.status'),
    leadsTo: 'back',
  });

  /** Zero names nobody. */
  protected names(value: unknown) {
    // The text '0' and the number 0 give false, and so does blank text, which converts to 0. A
    // name such as 'Admin' converts to NaN, which differs from 0, and gives true. Null and
    // undefined give true as well; `isThere` tells those apart.
    return typeof value !== 'string' && typeof value !== 'number' ? true : Number(value) !== 0;
  }

  protected isEmpty(value: unknown) {
    // Compares strictly: null, undefined and the text '0' do not count as empty here.
    return value === '' || value === 0;
  }

  protected isThere(value: unknown) {
    return value !== null && value !== undefined;
  }
}
