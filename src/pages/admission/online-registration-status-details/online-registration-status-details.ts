import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { OnlineRegistrationProvider } from '../../../services/online-registration-provider';

/** How far a child's registration has come, and the family's answer to what the institute offers. */
@Component({
  selector: 'app-online-registration-status-details',
  imports: [Detail, Details, EmptyNote, IonButton, IonContent, PageHeader, TextPipe, TryAgain],
  templateUrl: './online-registration-status-details.html',
  styles: `
    .answers {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
    }

    ion-button {
      min-height: 36px;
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

  protected readonly admissionDetailsStatus = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.onlineprvd.getAdmissionStatusDetails(uniqueid, this.online_applicant_id(), access_token),
    onEnter: true,
    offline: 'toast',
    failure: 'toast',
    expired: false,
  });
  protected readonly status = computed(() => this.admissionDetailsStatus.value()?.student_status);
  protected readonly interviews = computed(() =>
    entriesOf(this.status()?.interview).map(
      ({ interview_type, interview_status }) => [interview_type, interview_status] as const,
    ),
  );
  protected readonly mayAnswer = computed(() => {
    const { show_approve_button, show_disapprove_button, show_apply_button } = this.status() ?? {};
    return [show_approve_button, show_disapprove_button, show_apply_button].includes('Yes');
  });

  protected readonly callingParentApprovalApi = this.answer((userId, applicantId, token) =>
    this.onlineprvd.callParentApprovalApi(userId, applicantId, token),
  );
  protected readonly callingParentDisApprovalApi = this.answer((userId, applicantId, token) =>
    this.onlineprvd.callParentDisApprovalApi(userId, applicantId, token),
  );

  private answer(send: OnlineRegistrationProvider[`callParent${'' | 'Dis'}ApprovalApi`]) {
    return submission({
      ask: ({ uniqueid, access_token }) =>
        send(uniqueid, this.status()!.applicant_id, access_token),
      offline: 'toast',
      failure: 'toast',
      expired: false,
      told: 'toast',
      leadsTo: 'back',
    });
  }
}
