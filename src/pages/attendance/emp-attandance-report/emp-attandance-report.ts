import { Component, computed, inject, resource, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { crashGuard } from '../../../core/crash-guard';
import { today } from '../../../core/dates';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { AttendanceProvider } from '../../../services/attendance-provider';

/** How many students of each of the employee's classes were there on a day. */
@Component({
  selector: 'app-emp-attandance-report',
  imports: [DateField, IonContent, PageHeader, TextPipe],
  templateUrl: './emp-attandance-report.html',
  styleUrl: './emp-attandance-report.css',
})
export class EmpAttandanceReportPage {
  private readonly dattendance = inject(AttendanceProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  protected readonly date = signal(today());

  private readonly report = resource({
    // The field can be emptied.
    params: () => this.date() || undefined,
    loader: ({ params: date, abortSignal }) =>
      crashGuard(['error in emp attendance', 'getAttendanceData'], () =>
        this.getEmpReport(date, abortSignal),
      ),
  });
  protected readonly classes = computed(() => this.report.value()?.course_details ?? []);

  private async getEmpReport(date: string, abortSignal: AbortSignal) {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    return this.server.load(
      () => this.dattendance.getAttendanceReport({ user_id: uniqueid, date }, access_token),
      { isWanted: () => !abortSignal.aborted },
    );
  }
}
