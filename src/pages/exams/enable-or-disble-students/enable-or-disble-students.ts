import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { ExamProvider } from '../../../services/exam-provider';
import type { ExamGroupCard } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';
import { StudentTicks } from '../student-ticks';

/** An employee chooses who can be marked in an exam. */
@Component({
  selector: 'app-enable-or-disble-students',
  imports: [
    EmptyNote,
    ExamHeading,
    IonButton,
    IonContent,
    PageHeader,
    StudentTicks,
    Tabs,
    TextPipe,
  ],
  template: `
    <app-page-header [title]="'Exam_Score_details.title1' | text">
      <app-exam-heading below [about]="[exam()?.cardHeaderName, exam()?.section]" />
    </app-page-header>

    <ion-content [scrollY]="false">
      <app-tabs
        [labels]="[
          'Exam_Score_details.Enabled_Students' | text,
          'Exam_Score_details.Disabled_Students' | text,
        ]"
        [(active)]="id"
      >
        @for (list of lists(); track $index) {
          <section>
            @if (list.students.length) {
              <div class="app-card app-form">
                <app-student-ticks [students]="list.students" [(value)]="selection" />
                <ion-button expand="block" (click)="onSubmit(list.status)">
                  {{ list.button | text }}
                </ion-button>
              </div>
            } @else if (studentList.value()) {
              <app-empty-note [text]="list.none | text" icon="people" />
            }
          </section>
        }
      </app-tabs>
    </ion-content>
  `,
})
export class EnableOrDisbleStudentsPage {
  private readonly dexam = inject(ExamProvider);

  /** Id of the exam. */
  readonly groupId = input.required<string | number>();
  /** Its card, for people to read. */
  readonly exam = input<ExamGroupCard>();

  protected readonly studentList = loaded({
    params: () => this.groupId(),
    ask: ({ uniqueid, access_token }, examId) =>
      this.dexam.getMarkEnableOrDisableStudentList(uniqueid, examId, access_token),
    crash: ['error in enable or disable students ', 'getstudentListData'],
  });
  /** Each with the status that its button sends: "1" disables. */
  protected readonly lists = computed(() => {
    const reply = this.studentList.value();
    return [
      {
        students: entriesOf(reply?.enabled_marks_entry_student_list),
        none: 'Exam_Score_details.no_student_enabled' as const,
        button: 'Exam_Score_details.disable' as const,
        status: '1' as const,
      },
      {
        students: entriesOf(reply?.disabled_marks_entry_student_list),
        none: 'Exam_Score_details.no_student_disabled' as const,
        button: 'Exam_Score_details.enable' as const,
        status: '0' as const,
      },
    ];
  });

  /** Place of the tab. */
  protected readonly id = signal(0);
  /** Another tab, or a fresh list, begins without ticks. */
  protected readonly selection = linkedSignal<unknown, readonly (string | number)[]>({
    source: () => [this.id(), this.studentList.value()],
    computation: () => [],
  });

  protected readonly onSubmit = submission({
    ask: ({ uniqueid: user_id, access_token }, status: '0' | '1') =>
      this.dexam.enableOrDisableStudens(
        {
          user_id,
          exam_group_id: this.groupId(),
          student_id: this.selection().join(','),
          status,
        },
        access_token,
      ),
    told: 'toast',
    accepted: () => {
      this.selection.set([]);
      this.studentList.reload();
    },
  });
}
