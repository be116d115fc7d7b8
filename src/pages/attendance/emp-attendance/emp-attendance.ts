import { Component, computed, inject, resource, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { type Month, MonthChoice, thisMonth } from '../../../components/month-table/month-choice';
import { MonthTable } from '../../../components/month-table/month-table';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstitute } from '../../../components/switch-institute/switch-institute';
import { crashGuard } from '../../../core/crash-guard';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { AttendanceProvider } from '../../../services/attendance-provider';

const [tick, cross] = ['checkmark-circle', 'close-circle'];
/** By the type of a day, from 1 on. Some types mean something else than for students. */
// prettier-ignore
const icons = [undefined, tick, cross, cross, cross, tick, cross, cross, cross, cross, cross, 'time', 'lock'];

/** A month of the employee's own attendance. */
@Component({
  selector: 'app-emp-attendance',
  imports: [IonContent, MonthChoice, MonthTable, PageHeader, SwitchInstitute, TextPipe],
  templateUrl: './emp-attendance.html',
})
export class EmpAttendancePage {
  private readonly dattendance = inject(AttendanceProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  protected readonly month = signal(thisMonth());

  protected readonly attendance = resource({
    params: () => this.month(),
    loader: ({ params: month, abortSignal }) =>
      crashGuard(['error in emp attendance', 'getAttendanceData'], () =>
        this.getAttendanceData(month, abortSignal),
      ),
  });
  protected readonly days = computed(() =>
    (this.attendance.value()?.attendance ?? []).map(({ date, day, type_name, type_id }) => ({
      date,
      day,
      marks: [{ type: type_id, icon: icons[type_id], name: type_name }],
    })),
  );

  /** After a switch, the new institute tells of the current month. */
  protected refreshPage() {
    this.month.set(thisMonth());
  }

  private async getAttendanceData(month: Month, abortSignal: AbortSignal) {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    return this.server.load(
      () => this.dattendance.getAttendanceData('Employee', '', uniqueid, month, access_token),
      { expiredButton: 'ok', isWanted: () => !abortSignal.aborted },
    );
  }
}
