/*
 * Shows the visits of one day and works out, for each, what the signed-in user may decide about
 * it. The chosen day feeds the loading, the reply and the session together feed a computed list,
 * and the template's rows are drawn from that list. A decision goes out through a submission that
 * has the same loaded list as its source, so it can be compared with what the server says now.
 * Entering the page also triggers a read mark for the visitor count.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { Decision } from '../../../components/decision';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { readMark } from '../../../services/read-mark';
import { type VisitorEntry, VisitorProvider } from '../../../services/visitor-provider';
import { approvalStates } from '../approval-states';
import { visitorForms } from '../visitor-forms';

/** The visitors of a day, for those who decide whether they may come in. */
@Component({
  selector: 'app-visitor',
  imports: [
    DateField,
    Decision,
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './visitor.html',
})
export class VisitorPage {
  private readonly navigation = inject(Navigation);
  private readonly visitor = inject(VisitorProvider);

  /** Until the user chooses a day, the server does. */
  protected readonly date = signal('');
  /**
   * Reads `this.date` while the fields are being initialised, so `date` has to stay above it;
   * `ApproveOrDisapprove` needs this field in the same way and has to stay below.
   */
  protected readonly visitorDetails = loaded({
    params: this.date,
    ask: ({ uniqueid, access_token }, date) =>
      this.visitor.getVisitorDateWise({ user_id: uniqueid, date }, access_token),
    onEnter: true,
    offline: 'ask',
    waiting: false,
  });
  private readonly user = signedIn();

  /**
   * The status is compared as text. While there is no reply the value is undefined and this is
   * false, so a list that has not arrived does not count as empty.
   */
  protected readonly isEmpty = computed(() => this.visitorDetails.value()?.status === '400');
  private readonly visits = computed(() => {
    const user = this.user();
    // Without a session there are no rows, whatever was loaded before.
    if (!user) return [];
    const { user_type, uniqueid, dynamic_menu_details } = user;
    // Anybody else still gets the rows, but without a state and without either decision.
    const isStaff = user_type === 'Admin' || user_type === 'Employee';
    // Missing menu details or visitor settings count as not enabled.
    const isOpen = dynamic_menu_details?.visitor_settings?.employee_create === 'enabled';
    return (this.visitorDetails.value()?.data ?? []).map((visit) => {
      // Compared as text, so that 17 and "17" are the same user.
      const isOwn = String(visit.created_by_user_id) === String(uniqueid);
      // An employee does not decide about a visit that he or she created; an administrator may.
      // For somebody else's visit at "No", an employee without the setting gets both decisions;
      // for an own visit, neither, even with the setting.
      const decides = isStaff && (user_type === 'Admin' || !isOwn);
      // Lifts the limits by state for employees only; administrators stay bound to the states
      // tested below.
      const canChange = isOpen && user_type === 'Employee';
      const { is_approved } = visit;
      return {
        visit,
        state: isStaff ? approvalStates[is_approved] : undefined,
        mayApprove: decides && (canChange || is_approved === 'No'),
        mayDisapprove: decides && (canChange || ['No', 'Disapproved'].includes(is_approved)),
      };
    });
  });

  protected readonly rows = unroll(() => this.visits());

  /**
   * `isStill` looks for the same visit in the same state as the user saw it. Seen as "No" and
   * meanwhile "Disapproved", it yields false, and so it does when the visit has left the list.
   */
  protected readonly ApproveOrDisapprove = submission({
    kind: 'visit',
    about: ({ entry_visitor_id }: VisitorEntry) => entry_visitor_id,
    source: this.visitorDetails,
    ask: ({ uniqueid, access_token }, { entry_visitor_id }: VisitorEntry, approve: 1 | 2) =>
      this.visitor.approveOrDisapproveVisitor(
        { entry_visitor_id, approve, user_id: uniqueid },
        access_token,
      ),
    // It would overrule what somebody else has decided meanwhile.
    isStill: ({ data }, seen) =>
      entriesOf(data).some(
        ({ entry_visitor_id, is_approved }) =>
          entry_visitor_id === seen.entry_visitor_id && is_approved === seen.is_approved,
      ),
    told: 'silent',
  });

  protected readonly create = visitorForms();

  constructor() {
    const readNotify = readMark('visitorcount', '30');
    // Registered once for the page and run on entering; `void` drops the result, so nothing here
    // waits for it.
    this.navigation.onEnter(() => void readNotify());
  }

  protected toggleDetails(details: VisitorEntry) {
    return this.navigation.push('IndividualVisitorPage', { details });
  }
}
