import { Component, computed, inject, resource, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { MonthChoice, thisMonth } from '../../../components/month-table/month-choice';
import { MonthTable } from '../../../components/month-table/month-table';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { AttendanceProvider } from '../../../services/attendance-provider';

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
  imports: [EmptyNote, IonContent, MonthChoice, MonthTable, PageHeader, SelectField, TextPipe],
  templateUrl: './student-attendance.html',
  styleUrl: './student-attendance.css',
})
export class StudentAttendancePage {
  private readonly alerts = inject(Alerts);
  private readonly dattendance = inject(AttendanceProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  private readonly screen = this.navigation.stack().at(-1);
  private readonly firstMonth = thisMonth();
  protected readonly month = signal(this.firstMonth);
  protected readonly subjectId = signal('');

  /** Null for a role without attendance of its own. */
  protected readonly user = resource({
    loader: async () => {
      const { user_type: role, ...stored } = await this.session.read(
        'uniqueid',
        'active_studentuid',
        'user_type',
        'access_token',
        'dynamic_menu_details',
      );
      return role === 'Student' || role === 'Parent' ? { role, ...stored } : null;
    },
  });
  protected readonly showSubject = computed(() => {
    const configuration = this.user.value()?.dynamic_menu_details?.attendance_configuration;
    return configuration?.subjectwise_attendance === 'enabled';
  });

  protected readonly courses = resource({
    params: () => (this.showSubject() ? this.user.value()! : undefined),
    loader: async ({ params: user, abortSignal }) => {
      const { uniqueid, active_studentuid, access_token, role } = user;
      const reply = await this.server.load(
        () => this.dattendance.getSubject(uniqueid, active_studentuid, access_token, role),
        { isWanted: () => !abortSignal.aborted },
      );
      if (reply?.status === '400') void this.leave(reply.message);
      return reply;
    },
  });
  protected readonly subjects = computed(() =>
    (this.courses.value()?.subject_list ?? []).map(({ id, name, class_time }) => ({
      value: id,
      label: `${name} (${class_time})`,
    })),
  );

  protected readonly attendance = resource({
    params: () => {
      const user = this.user.value();
      const [month, subject_id] = [this.month(), this.subjectId()];
      const isChosen = month !== this.firstMonth || subject_id !== '';
      if (!user || (this.showSubject() && !isChosen)) return undefined;
      return { user, formData: { ...month, subject_id } };
    },
    loader: ({ params: { user, formData }, abortSignal }) => {
      const { role, active_studentuid, uniqueid, access_token } = user;
      return this.server.load(
        () =>
          this.dattendance.getAttendanceData(
            role,
            active_studentuid,
            uniqueid,
            formData,
            access_token,
          ),
        { expiredButton: 'ok', isWanted: () => !abortSignal.aborted },
      );
    },
  });
  protected readonly days = computed(() =>
    (this.attendance.value()?.attendance ?? []).map(({ date, day, type_name }) => ({
      date,
      day,
      marks: type_name.map(({ type_id, category_name, remark, color_code }) => ({
        type: type_id,
        icon: icons[type_id],
        name: category_name,
        remark,
        color: color_code,
      })),
    })),
  );

  /** Without subjects there is nothing to see here. */
  private async leave(message: string) {
    await this.alerts.show(this.texts.get('attendence.Status'), message);
    await this.navigation.leave(this.screen);
  }
}
