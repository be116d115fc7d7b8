import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { CourseProvider, type PendingApplication } from '../../../services/course-provider';

/** A guardian's applications that began with a mobile number. */
@Component({
  selector: 'app-admission',
  imports: [EmptyNote, FloatingButton, IonContent, PageHeader, RecordCard, TextPipe, TryAgain],
  template: `
    <app-page-header [title]="'admission.title' | text" />
    <ion-content>
      @for (row of applications(); track row.online_applicant_id) {
        <app-record-card
          title="{{ $index + 1 }}. {{ row.student_name }}"
          [aside]="row.class"
          (opened)="status(row)"
        />
      } @empty {
        @if (applications()) {
          <app-empty-note [text]="'admission.no_information_available' | text" icon="document" />
        }
      }
      <app-try-again [list]="admissionData" />
      <app-floating-button
        icon="create"
        [label]="'admission_details.new_reg' | text"
        (click)="form()"
      />
    </ion-content>
  `,
})
export class AdmissionPage {
  private readonly dcourse = inject(CourseProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  protected readonly admissionData = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dcourse.getParentOnlineAdmissionDetailsStatus(uniqueid, access_token),
    onEnter: true,
    failure: 'stay',
  });
  /** Undefined until the server has answered. */
  protected readonly applications = computed(() => {
    const reply = this.admissionData.value();
    return reply && entriesOf(reply.pending_applications);
  });

  protected status({ online_applicant_id, student_name }: PendingApplication) {
    return this.server.whenOnline(() =>
      this.navigation.push('AdmissionDetailsPage', {
        student_id: online_applicant_id,
        student_name,
      }),
    );
  }

  protected form() {
    return this.server.whenOnline(() => this.navigation.push('NewregistrationPage'));
  }
}
