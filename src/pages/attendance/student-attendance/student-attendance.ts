/*
 * Turns the signed-in user's role, a month and, where needed, a subject into one question to the
 * server, and its reply into days with marks. The role comes first: without a fitting one nothing
 * is asked, and it also tells whether subjects have to be fetched. All three are signals read
 * together in `params`, so the question follows from whatever they hold at the time.
 */
import { Component, computed, inject, resource, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { AttendanceProvider } from '../../../services/attendance-provider';
import { MonthChoice, thisMonth } from '../month-choice';
import { MonthTable } from '../month-table';

/**
 * The list below is indexed directly by type, hence its empty first place: type 1 gives the tick,
 * 2 the cross, 6 'time' and 12 'lock'. A type beyond 12 has no icon.
 */
const [tick, cross] = ['checkmark-circle', 'close-circle'];
/** By the type of a mark, from 1 on. */
// prettier-ignore
const icons = [undefined, tick, cross, cross, cross, tick, 'time', cross, tick, tick, tick, tick, 'lock'];

/**
 * A month of a student's attendance, for the student and for a parent of the active child. Where
 * attendance is taken by subject, it waits for the choice of one.
 */
@Component({
  selector: 'app-student-attendance',
  imports: [
    ChoiceField,
    EmptyNote,
    IonContent,
    MonthChoice,
    MonthTable,
    PageHeader,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './student-attendance.html',
  styleUrl: './student-attendance.css',
})
export class StudentAttendancePage {
  private readonly dattendance = inject(AttendanceProvider);
  private readonly session = inject(Session);

  /**
   * Kept as an object of its own, because `attendance` compares by identity: a month set later as
   * a new object counts as chosen, even with the same values.
   */
  private readonly firstMonth = thisMonth();
  protected readonly month = signal(this.firstMonth);

  /** Null for a role without attendance of its own. */
  protected readonly role = resource({
    loader: async () => {
      const { user_type: role, dynamic_menu_details } = await this.session.user();
      // A user without menu details or without this configuration ends up with `bySubject` false.
      const { subjectwise_attendance } = dynamic_menu_details?.attendance_configuration ?? {};
      return role === 'Student' || role === 'Parent'
        ? { role, bySubject: subjectwise_attendance === 'enabled' }
        : null;
    },
  }).value;

  protected readonly subject = choice({
    from: loaded({
      // Undefined while the role is still loading, for other roles, and where attendance is not
      // taken by subject.
      params: () => (this.role()?.bySubject ? this.role()!.role : undefined),
      ask: ({ uniqueid, active_studentuid, access_token }, role) =>
        this.dattendance.getSubject(uniqueid, active_studentuid, access_token, role),
      // Without subjects there is nothing to see here.
      refused: 'back',
    }),
    list: ({ subject_list }) => subject_list,
    option: ({ id, name, class_time }) => ({ value: id, label: `${name} (${class_time})` }),
  });

  protected readonly attendance = loaded({
    // With `bySubject`, the first month and no subject (an empty id) give no question yet. Either
    // choice is enough to ask: another month with `subject_id` still empty does so too.
    params: () => {
      const of = this.role();
      const [month, subject_id] = [this.month(), this.subject.id()];
      const isChosen = month !== this.firstMonth || subject_id !== '';
      if (!of || (of.bySubject && !isChosen)) return undefined;
      return { role: of.role, formData: { ...month, subject_id } };
    },
    ask: ({ active_studentuid, uniqueid, access_token }, { role, formData }) =>
      this.dattendance.getAttendanceData(role, active_studentuid, uniqueid, formData, access_token),
  });
  /**
   * An empty list until there is a reply. One day can carry several marks, each with the icon of
   * its type.
   */
  protected readonly days = computed(() =>
    (this.attendance.value()?.attendance ?? []).map(({ date, day, type_name }) => ({
      date,
      day,
      marks: entriesOf(type_name).map(({ type_id, category_name, remark, color_code }) => ({
        type: type_id,
        icon: icons[type_id],
        name: category_name,
        remark,
        color: color_code,
      })),
    })),
  );
}
