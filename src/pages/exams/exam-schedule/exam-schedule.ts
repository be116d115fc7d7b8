/*
 * Loads the timetable of one exam and hands its entries to the template. The shape of the exam
 * input steers both the heading and the request: a card goes the employee's way, a plain exam the
 * way of a student or parent. Both requests end in the same schedulelist, from which the entries
 * are derived. A user of another type leaves the params undefined.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { signedIn } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { type ExamGroup, ExamProvider } from '../../../services/exam-provider';
import type { ExamGroupCard } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';
import { timeOf } from '../exam-time';

/** When each subject of an exam is written, and what there is to reach. */
@Component({
  selector: 'app-exam-schedule',
  imports: [EmptyNote, ExamHeading, IonContent, PageHeader, RecordCard, TextPipe],
  templateUrl: './exam-schedule.html',
})
export class ExamSchedulePage {
  private readonly dexam = inject(ExamProvider);

  /** Employees bring a card, students and parents the exam itself. */
  readonly exam = input.required<ExamGroup | ExamGroupCard>();
  /** Of the subjects: 1 for "Academic", 2 for "Non-academic", else their name. */
  readonly type = input<string | number>();

  /**
   * Checking for examgroup_Id narrows the union, so a card is headed by its name and section and a
   * plain exam by its name alone.
   */
  protected readonly about = computed(() => {
    const exam = this.exam();
    return 'examgroup_Id' in exam ? [exam.cardHeaderName, exam.section] : [exam.name];
  });

  private readonly user = signedIn();
  /**
   * Before a user is known, the type falls back to '', which is not in the list, so the answer is
   * false.
   */
  private readonly isReader = computed(() =>
    ['Student', 'Parent', 'Employee'].includes(this.user()?.user_type ?? ''),
  );

  protected readonly schedulelist = loaded({
    params: () => (this.isReader() ? this.exam() : undefined),
    ask: ({ uniqueid, user_type, access_token }, exam) => {
      // The shape of the exam picks the employee's request; user_type only separates parents from
      // students further down.
      if ('examgroup_Id' in exam) {
        const { batch_Id, examgroup_Id } = exam;
        return this.dexam.getEmpExamScheduleDetails(uniqueid, batch_Id, examgroup_Id, access_token);
      }
      const query = { user_id: uniqueid, exam_group_id: exam.id, type: this.type() ?? '' };
      return user_type === 'Parent'
        ? this.dexam.getParentExamSchedule(query, access_token)
        : this.dexam.getExamSchedule(query, access_token);
    },
    refused: 'back',
    crash: ['error in exam schedule', 'getExamSchedule'],
  });
  protected readonly entries = computed(() => entriesOf(this.schedulelist.value()?.schedule));

  protected readonly timeOf = timeOf;
}
