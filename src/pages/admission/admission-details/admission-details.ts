/*
 * Loads the state of one application and shows it as a single card. The card appears when the
 * reply holds a student_status; a reply without one shows its message, or a general note if the
 * message is empty. Until a reply has come, neither is shown. The row for the applicant has a text
 * just for 'pending' and is otherwise empty.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { CourseProvider } from '../../../services/course-provider';

/** How far an application has come that began with a mobile number. */
@Component({
  selector: 'app-admission-details',
  imports: [Details, EmptyNote, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'admission_details.title' | text" />
    <ion-content>
      @if (status(); as status) {
        <app-details
          class="app-card"
          [heading]="student_name()"
          [rows]="[
            ['admission_details.application_Number' | text, status.application_number],
            ['admission_details.form_Uploaded' | text, status.file_uploaded],
            ...interviews(),
            [
              'online-registration-details.applicant' | text,
              status.applicant === 'pending' ? ('visitor.Pending' | text) : '',
            ],
          ]"
        />
      } @else if (admissionDetailsStatus.value(); as reply) {
        <app-empty-note
          [text]="reply.message || ('admission.no_information_available' | text)"
          icon="document"
        />
      }
    </ion-content>
  `,
})
export class AdmissionDetailsPage {
  private readonly dcourse = inject(CourseProvider);

  /**
   * Required, and read inside ask, after Angular has set it. The list of applications hands over
   * its online_applicant_id here.
   */
  readonly student_id = input.required<string | number>();
  readonly student_name = input<string>();

  protected readonly admissionDetailsStatus = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dcourse.getAdmissionStatusDetails(uniqueid, this.student_id(), access_token),
  });
  /**
   * Undefined both before the reply and when the reply has no status. The template tells the two
   * apart by looking at the reply itself.
   */
  protected readonly status = computed(() => this.admissionDetailsStatus.value()?.student_status);
  /**
   * One row for each interview, in the order of the reply, set between the uploaded form and the
   * applicant. Without interviews these rows are simply missing.
   */
  protected readonly interviews = computed(() =>
    entriesOf(this.status()?.interview).map(
      ({ interview_type, interview_status }) => [interview_type, interview_status] as const,
    ),
  );
}
