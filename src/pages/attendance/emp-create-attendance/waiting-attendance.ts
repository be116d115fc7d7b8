import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { RowMenu } from '../../../components/row-menu';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { TextPipe, Texts } from '../../../core/texts';
import {
  AttendanceQueue,
  type WaitingAttendance,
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
    <ion-button expand="block" (click)="queue.sendAll()">
      {{ 'emp_create_attendance.offline' | text }}
    </ion-button>
  `,
  styleUrl: './waiting-attendance.css',
})
export class WaitingAttendanceList {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  protected readonly queue = inject(AttendanceQueue);
  protected readonly texts = inject(Texts);
  protected readonly absenceLine = absenceLine;

  protected change({ batch_id, date, subject_id, class_timing_id, label = '' }: WaitingAttendance) {
    const day = { date, working_day: 'yes', attendance_taken: '' };
    const lesson = {
      sub_id: String(subject_id),
      class_timings_id: class_timing_id,
      data: day,
      label,
    };
    return this.navigation.push('EmpAttendanceStuListPage', {
      firstPassed: batch_id,
      secondPassed: class_timing_id ? lesson : day,
    });
  }

  protected async drop(lesson: WaitingAttendance) {
    const isMeant = await this.alerts.confirm(
      this.texts.get('emp_create_attendance.drop_question'),
      this.texts.get('emp_create_attendance.drop_warning'),
      this.texts.get('emp_create_attendance.drop'),
    );
    if (isMeant) await this.queue.drop(lesson);
  }
}
