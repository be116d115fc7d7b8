import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import type { SubjectAssignment } from '../../../services/planner/lesson-plan';
import { PlannerProvider } from '../../../services/planner-provider';

/** What an employee teaches, and where: each leads to its lesson plan. */
@Component({
  selector: 'app-new-lesson-planner',
  imports: [
    EmptyNote,
    IonContent,
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header
      [title]="'newLessonPlan.LessonPlanner' | text"
      [about]="'newLessonPlan.purpose' | text"
    />
    <ion-content>
      @for (subject of subjects(); track $index) {
        <app-record-card
          [title]="subject.subject"
          aside="{{ subject.class }} - {{ subject.batch }}"
          (opened)="lesson(subject)"
        />
      } @empty {
        @if (subjects()) {
          <app-empty-note icon="book" [text]="'emp_course_Details.No_Details_Available' | text" />
        }
      }
      <app-try-again [list]="reply" />
    </ion-content>
    <app-switch-institute />
  `,
})
export class NewLessonPlannerPage {
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);

  protected readonly reply = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getSubjectAssn({ user_id: uniqueid }, access_token),
    crash: ['error in newlessonplanner', 'getSubjectAssn'],
  });
  protected readonly subjects = computed(() => {
    const reply = this.reply.value();
    return reply && entriesOf(reply.data);
  });

  protected lesson(subject: SubjectAssignment) {
    return this.navigation.push('NewLessonPlanPage', { passData: subject });
  }
}
