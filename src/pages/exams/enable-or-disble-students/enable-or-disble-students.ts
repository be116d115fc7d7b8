/*
 * Lists the students of an exam in two tabs, enabled and disabled, and lets ticked ones be sent
 * from one to the other. One reply fills both lists; id tells the tab that is open, and with it
 * the list, the button and the status to send. The ticks live in selection, which both tabs share
 * and which is emptied when the tab changes. onSubmit sends them with the status of the open list.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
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
    IonFooter,
    PageHeader,
    StudentTicks,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header [title]="'manage_exam.managema' | text">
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
              <app-student-ticks
                class="app-card"
                [students]="list.students"
                [(value)]="selection"
              />
            } @else if (studentList.value()) {
              <app-empty-note [text]="list.none | text" icon="people" />
            }
            <app-try-again [list]="studentList" />
          </section>
        }
      </app-tabs>
    </ion-content>

    @if (lists()[id()]; as list) {
      @if (list.students.length) {
        <ion-footer>
          <ion-button expand="block" [disabled]="onSubmit.isOut()" (click)="onSubmit(list.status)">
            {{ list.button | text }}
          </ion-button>
        </ion-footer>
      }
    }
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
    // The order must match the labels of the tabs, as id() is the index into it. Without a reply
    // both entries still stand here, with no students, so lists()[id()] is there from the start.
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
  /** Another tab begins without ticks. */
  protected readonly selection = linkedSignal<
    { tab: number; students: readonly { id: string | number }[] },
    readonly (string | number)[]
  >({
    // The list is part of the source too, so that a reload looks over the ticks again.
    source: () => ({ tab: this.id(), students: this.lists()[this.id()].students }),
    // On the same tab, ticks stay as long as their student is still listed: with 3 and 5 ticked
    // and 5 gone from the new list, 3 is left. Ids are compared strictly, so a tick has to be of
    // the same type as the id, number or string. On another tab, or at first, it starts empty.
    computation: ({ tab, students }, before) =>
      before?.source.tab === tab
        ? before.value.filter((ticked) => students.some(({ id }) => id === ticked))
        : [],
  });

  protected readonly onSubmit = submission({
    source: this.studentList,
    // The status comes from the button of the open list. Ticks 3 and 5 go out as "3,5".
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
    // Empties the ticks at once, without waiting for a new list to drop them.
    accepted: () => this.selection.set([]),
  });
}
