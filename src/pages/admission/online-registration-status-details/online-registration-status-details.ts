/*
 * Loads the state of one registration and sends the family's answer to it. The status, the
 * interviews and the question whether an answer is possible are all derived from the one loaded
 * reply, so they change together when it is loaded again. The buttons lead into a single
 * submission, which is told by the button's name which request to make. That submission also takes
 * the loaded reply as its source, and judges by the same button flag whether the answer is still
 * open.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { StatePipe } from '../../../core/states';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { OnlineRegistrationProvider } from '../../../services/online-registration-provider';

/**
 * These are also the field names in the server's status. The value that says which button was
 * pressed is used to look up whether that button is still offered, so the names must match the
 * reply.
 */
type AnswerButton = 'show_approve_button' | 'show_disapprove_button' | 'show_apply_button';

/** How far a child's registration has come, and the family's answer to what the institute offers. */
@Component({
  selector: 'app-online-registration-status-details',
  imports: [
    Detail,
    Details,
    EmptyNote,
    IonButton,
    IonContent,
    PageHeader,
    StatePipe,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './online-registration-status-details.html',
  styles: `
    /* The news of the screen: over its full width, on ground of its own. */
    .offer {
      display: block;
      margin: 0 -8px;
      padding: 12px;
      border-top: 0;
      border-radius: var(--velo-radius-small);
      background: var(--velo-good-ground);
    }

    .offer + div {
      border-top: 0;
    }

    strong {
      font-size: var(--velo-text-heading);
    }

    p {
      display: flex;
      flex-wrap: wrap;
      gap: 10px;
      margin: 10px 0 0;
    }

    ion-button {
      flex: 1 1 7em;
      margin: 0;
    }
  `,
})
export class OnlineRegistrationStatusDetailsPage {
  private readonly onlineprvd = inject(OnlineRegistrationProvider);

  readonly online_applicant_id = input.required<string | number>();
  /** The child's; unknown right after the form was sent. */
  readonly applicant_name = input<string>();
  /** "true" right after the form was sent. */
  readonly isPageNewRegistration = input<string>();

  /**
   * The id is read inside the function because a required input has no value while the fields are
   * being initialised, and reading it then would throw.
   */
  protected readonly admissionDetailsStatus = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.onlineprvd.getAdmissionStatusDetails(uniqueid, this.online_applicant_id(), access_token),
    onEnter: true,
    offline: 'toast',
    failure: 'toast',
    expired: false,
  });
  protected readonly status = computed(() => this.admissionDetailsStatus.value()?.student_status);
  /**
   * Each interview becomes a pair of type and status, in the order of the reply.
   */
  protected readonly interviews = computed(() =>
    entriesOf(this.status()?.interview).map(
      ({ interview_type, interview_status }) => [interview_type, interview_status] as const,
    ),
  );
  /**
   * One flag of "Yes" is enough, in exactly that spelling. Before the status has loaded all three
   * are undefined, so the result is false.
   */
  protected readonly mayAnswer = computed(() => {
    const { show_approve_button, show_disapprove_button, show_apply_button } = this.status() ?? {};
    return [show_approve_button, show_disapprove_button, show_apply_button].includes('Yes');
  });

  /** The family answers once, whatever the button. */
  protected readonly answer = submission({
    kind: 'admission',
    about: () => this.online_applicant_id(),
    source: this.admissionDetailsStatus,
    ask: ({ uniqueid, access_token }, button: AnswerButton) => {
      // Needs a loaded status: without one, taking applicant_id from undefined would throw.
      // mayAnswer is false in that case. The id sent is the one in the status, not the page's
      // input.
      const { applicant_id } = this.status()!;
      // Only the disapprove button leads to the disapproval request. Both other buttons fall
      // through to approval, and so would a new member of AnswerButton unless it gets a case here.
      return button === 'show_disapprove_button'
        ? this.onlineprvd.callParentDisApprovalApi(uniqueid, applicant_id, access_token)
        : this.onlineprvd.callParentApprovalApi(uniqueid, applicant_id, access_token);
    },
    // To apply and to accept a place is the same request.
    isStill: ({ student_status }, button) => student_status?.[button] === 'Yes',
    offline: 'toast',
    failure: 'toast',
    expired: false,
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * The parameter type leaves out the disapprove button, which has its own method, so a refusal
   * cannot be passed in here by mistake.
   */
  protected callingParentApprovalApi(button: 'show_approve_button' | 'show_apply_button') {
    return this.answer(button);
  }

  protected callingParentDisApprovalApi() {
    return this.answer('show_disapprove_button');
  }
}
