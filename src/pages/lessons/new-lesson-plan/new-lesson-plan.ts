import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { today } from '../../../core/dates';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { TextPipe } from '../../../core/texts';
import type { LessonPlanRow, SubjectAssignment } from '../../../services/planner/lesson-plan';
import { PlannerProvider } from '../../../services/planner-provider';
import { LessonVideoField } from './lesson-video-field';

/** The periods of a subject within some days: what is planned for each, and what was taught. */
@Component({
  selector: 'app-new-lesson-plan',
  imports: [
    DateField,
    EmptyNote,
    IonButton,
    IonContent,
    LessonVideoField,
    PageHeader,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './new-lesson-plan.html',
  styleUrl: './new-lesson-plan.css',
})
export class NewLessonPlanPage {
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);

  readonly passData = input.required<SubjectAssignment>();

  protected readonly myDate = today();
  protected readonly start = signal(this.myDate);
  protected readonly end = signal(this.myDate);

  protected readonly reply = loaded({
    params: () => {
      const [start, end] = [this.start(), this.end()];
      return start && end ? { start, end } : undefined;
    },
    ask: ({ uniqueid, access_token }, days) => {
      const { class_id, batch_id, subject_id } = this.passData();
      const query = { user_id: uniqueid, course_id: class_id, batch_id, subject_id, ...days };
      return this.dplanner.getLessonPlan(query, access_token);
    },
    refused: 'tell',
    crash: ['error in newlessonplan', 'getLessonPlan'],
  });
  protected readonly rows = computed(() => {
    const reply = this.reply.value();
    return reply && entriesOf(reply.data);
  });

  protected readonly lessonCreate = once(async (row: LessonPlanRow, kind: 'plan' | 'actual') => {
    await this.navigation.openPopover(
      'CreateLessonPopoverPage',
      { details: row, key: kind },
      // A tap beside it would lose what was entered.
      { cssClass: 'custom-popover', backdropDismiss: false },
    );
    this.reply.reload();
  });
}
