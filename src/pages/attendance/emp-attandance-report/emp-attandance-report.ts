/*
 * Loads the attendance of the employee's classes for one day and offers the classes to the
 * template. The date drives it: a new day leads to a new request, and classes is recomputed from
 * the reply, so neither needs a call by hand.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { today } from '../../../core/dates';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { AttendanceProvider } from '../../../services/attendance-provider';
import { isAny } from '../is-any';

/** How many students of each of the employee's classes were there on a day. */
@Component({
  selector: 'app-emp-attandance-report',
  imports: [
    DateField,
    EmptyNote,
    IonContent,
    PageHeader,
    Status,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './emp-attandance-report.html',
  styleUrl: './emp-attandance-report.css',
})
export class EmpAttandanceReportPage {
  private readonly dattendance = inject(AttendanceProvider);

  protected readonly date = signal(today());
  /**
   * Held as a field because the template can call only what the class offers.
   */
  protected readonly isAny = isAny;

  /**
   * Kept private, as the template should read classes, where a missing list is already settled.
   */
  private readonly report = loaded({
    // The field can be emptied.
    params: () => this.date() || undefined,
    ask: ({ uniqueid, access_token }, date) =>
      this.dattendance.getAttendanceReport({ user_id: uniqueid, date }, access_token),
    crash: ['error in emp attendance', 'getAttendanceData'],
  });
  /** Undefined until the server has answered. */
  protected readonly classes = computed(() => {
    const reply = this.report.value();
    // Tells waiting from emptiness: no reply gives undefined, a reply without course_details gives
    // an empty list. Falling back to an empty list in both cases would make a pending request look
    // like a day without classes.
    return reply && (reply.course_details ?? []);
  });
}
