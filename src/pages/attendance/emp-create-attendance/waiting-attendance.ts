/*
 * Shows the lessons that still sit in `AttendanceQueue`, with a menu on each row to edit or drop
 * it and one button that sends them all. The rows are read from `queue.waiting()` and no copy is
 * kept here, so sending, dropping and choosing a version are all done by the queue itself. Editing
 * leaves this list: the lesson is turned into the parameters of the student list page, which is
 * pushed on top.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { RowMenu } from '../../../components/row-menu';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import {
  AttendanceQueue,
  type WaitingAttendance,
  goesByItself,
} from '../../../services/attendance/attendance-queue';
import { absenceLine } from '../../../services/attendance/marks';
import { LessonHeading } from '../lesson-heading';

/** What was submitted and has not reached the institute: each can be changed, or dropped. */
@Component({
  selector: 'app-waiting-attendance',
  imports: [IonButton, LessonHeading, RowMenu, TextPipe],
  template: `
    <h2>{{ 'emp_create_attendance.waiting' | text }}</h2>
    <ul>
      @for (lesson of queue.waiting(); track lesson.place) {
        <li>
          <app-lesson-heading [lesson]="lesson" [subject]="lesson.label" />
          <app-row-menu
            [actions]="[
              { label: 'emp_create_attendance.edit' | text, run: () => change(lesson) },
              { label: 'emp_create_attendance.drop' | text, run: () => drop(lesson), danger: true },
            ]"
          />
          <p>{{ absenceLine(lesson, texts) }}</p>
          @if (lesson.other; as other) {
            <p class="refusal" role="status">
              {{ 'emp_create_attendance.taken_meanwhile' | text }}:
              {{ absenceLine(other, texts) }}
            </p>
            <ion-button fill="outline" (click)="queue.choose(lesson)">
              {{ 'emp_create_attendance.choose_version' | text }}
            </ion-button>
          }
          @if (lesson.refusal) {
            <p class="refusal" role="status">
              <bdi>{{ lesson.refusal }}</bdi>
            </p>
          }
        </li>
      }
    </ul>
    <ion-button expand="block" (click)="send()">
      {{ 'emp_create_attendance.offline' | text }}
    </ion-button>
  `,
  styleUrl: './waiting-attendance.css',
})
export class WaitingAttendanceList {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);
  protected readonly queue = inject(AttendanceQueue);
  protected readonly texts = inject(Texts);
  protected readonly absenceLine = absenceLine;

  /** What was refused tells so in the list; what did not get through looks as before. */
  protected readonly send = once(() =>
    this.server.whenOnline(async () => {
      // The notice opens inside the callback, so it is not up before `whenOnline` has let the work
      // start. `tried` closes it, ahead of a toast about what is left.
      const tried = this.notes.wait('');
      await this.queue.sendAll();
      tried();
      // Asked after `sendAll`, of what is in the queue then. One toast stands for however many
      // lessons are left.
      if (this.queue.waiting().some(goesByItself)) this.server.toastFailure();
    }, 'toast'),
  );

  protected change({ batch_id, date, subject_id, class_timing_id, label = '' }: WaitingAttendance) {
    const day = { date, working_day: 'yes', attendance_taken: '' };
    // The form for a lesson with a class timing: the day is nested under `data`, and the subject
    // becomes text. A `subject_id` of 12 gives `sub_id` "12".
    const lesson = {
      sub_id: String(subject_id),
      class_timings_id: class_timing_id,
      data: day,
      label,
    };
    // A lesson without a class timing passes the bare day, so its subject and label do not go
    // along. `secondPassed` thus has two shapes, told apart by whether the date is at the top or
    // under `data`.
    return this.navigation.push('EmpAttendanceStuListPage', {
      firstPassed: batch_id,
      secondPassed: class_timing_id ? lesson : day,
    });
  }

  /**
   * Asks first, and leaves the queue as it is unless the answer is yes.
   */
  protected async drop(lesson: WaitingAttendance) {
    const isMeant = await this.alerts.confirm(
      this.texts.get('emp_create_attendance.drop_question'),
      this.texts.get('emp_create_attendance.drop_warning'),
      this.texts.get('emp_create_attendance.drop'),
    );
    if (isMeant) await this.queue.drop(lesson);
  }
}
