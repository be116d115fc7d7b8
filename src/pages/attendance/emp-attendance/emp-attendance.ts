/*
 * Shows one month of the employee's own attendance. Setting the month signal asks the server
 * again, and the reply becomes one table entry a day, its icon looked up by the type of the day.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { AttendanceProvider } from '../../../services/attendance-provider';
import { MonthChoice, thisMonth } from '../month-choice';
import { MonthTable } from '../month-table';

/**
 * Short names that keep the table of icons below on one line.
 */
const [tick, cross] = ['checkmark-circle', 'close-circle'];
/** By the type of a day, from 1 on. Some types mean something else than for students. */
// prettier-ignore
const icons = [undefined, tick, cross, cross, cross, tick, cross, cross, cross, cross, cross, 'time', 'lock'];

/** A month of the employee's own attendance. */
@Component({
  selector: 'app-emp-attendance',
  imports: [IonContent, MonthChoice, MonthTable, PageHeader, SwitchInstituteComponent, TextPipe],
  templateUrl: './emp-attendance.html',
})
export class EmpAttendancePage {
  private readonly dattendance = inject(AttendanceProvider);

  protected readonly month = signal(thisMonth());

  protected readonly attendance = loaded({
    // Reading the signal here is what ties the request to the month.
    params: () => this.month(),
    ask: ({ uniqueid, access_token }, month) =>
      this.dattendance.getAttendanceData('Employee', '', uniqueid, month, access_token),
    crash: ['error in emp attendance', 'getAttendanceData'],
  });
  /**
   * Empty until a reply has come. Type 5 finds a tick, 11 "time" and 12 "lock"; a type beyond the
   * table gets no icon but keeps its name.
   */
  protected readonly days = computed(() =>
    (this.attendance.value()?.attendance ?? []).map(({ date, day, type_name, type_id }) => ({
      date,
      day,
      marks: [{ type: type_id, icon: icons[type_id], name: type_name }],
    })),
  );
}
