/*
 * Shows the attendance of a class as it was taken, each student with states, marks and fines, and
 * lets a fine be removed. The two inputs give the lesson, the lesson decides which list is loaded,
 * and the rows are computed from that list. A fine that deleteFine has removed is filtered out of
 * the rows, while the loaded list itself stays untouched. For changes, edit hands the same two
 * inputs to the screen where marks are set.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageHeader } from '../../../components/page-header';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { KeptAttendance } from '../../../services/attendance/kept-attendance';
import { type ClassTimingChoice, lessonOf } from '../../../services/attendance/lesson';
import {
  AttendanceProvider,
  type AttendanceStudent,
  type StudentFine,
  type WorkingDay,
} from '../../../services/attendance-provider';
import { LessonHeading } from '../lesson-heading';
import { marksOf, statesOf } from './marks';

/** The attendance that was taken of a class on a day, or in one lesson of it, with the fines. */
@Component({
  selector: 'app-emp-attendance-view',
  imports: [IonButton, IonContent, IonIcon, LessonHeading, PageHeader, TextPipe],
  templateUrl: './emp-attendance-view.html',
  styleUrl: './emp-attendance-view.css',
})
export class EmpAttendanceViewPage {
  private readonly datten = inject(AttendanceProvider);
  private readonly kept = inject(KeptAttendance);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  /** The class, and the day or the subject that was chosen of it. */
  readonly firstPassed = input.required<string>();
  readonly secondPassed = input.required<WorkingDay | ClassTimingChoice>();

  protected readonly lesson = computed(() => lessonOf(this.firstPassed(), this.secondPassed()));
  /**
   * Only the choice of a lesson has a label; a whole day gives "".
   */
  protected readonly subject = computed(() => {
    const chosen = this.secondPassed();
    return 'label' in chosen ? chosen.label : '';
  });

  private readonly list = loaded({
    params: () => this.lesson(),
    ask: (user, lesson) => this.kept.getList(lesson, user),
    offline: 'ask',
    // Whoever comes back may have changed it.
    onEnter: true,
    refused: 'back',
    title: this.texts.get('attendence.attendance_status'),
    crash: ['error in emp attendance stu list', 'getStuList/getLeaveData'],
  });
  /**
   * Reads deleteFine, which is declared further down. That works because a computed runs only when
   * it is first read, after the fields are set.
   */
  protected readonly rows = computed(() =>
    (this.list.value()?.student_list ?? []).map((student) => {
      // Filtered once for both the list of fines and the marks: when a student's last fine is
      // removed, marksOf gets an empty list and the cross of an absence shows again.
      const fines = entriesOf(student.fine_category).filter(
        ({ fine_id }) => !this.deleteFine.isDone(fine_id),
      );
      return { student, fines, states: statesOf(student), marks: marksOf(student, fines) };
    }),
  );

  /**
   * Has to stand below list, which it takes as its source at once and not through a function.
   */
  protected readonly deleteFine = submission({
    kind: 'fine',
    // The same id that rows passes to isDone; with another one, a removed fine would stay in
    // sight.
    about: ({ fine_id }: StudentFine) => fine_id,
    source: this.list,
    // On a fine, fine_category is its name, whereas on a student it holds the fines themselves.
    question: ({ fine_category }: StudentFine, { first_name }: AttendanceStudent) => [
      this.texts.get('confirmDelete.title'),
      `${first_name}: ${fine_category}\n${this.texts.get('confirmDelete.subTitle')}`,
    ],
    ask: (
      { uniqueid, access_token },
      { fine_id }: StudentFine,
      { student_id }: AttendanceStudent,
    ) => {
      // Class and day come from the lesson, as the fine and the student are all that the caller
      // passes.
      const { batch_id, date } = this.lesson();
      const fine = { user_id: uniqueid, batch_id, student_id, fine_id, date };
      return this.datten.removeFine(fine, access_token);
    },
    told: 'silent',
    title: this.texts.get('attendence.attendance_status'),
  });

  protected edit() {
    return this.navigation.push('EmpAttendanceStuListPage', {
      firstPassed: this.firstPassed(),
      secondPassed: this.secondPassed(),
    });
  }
}
