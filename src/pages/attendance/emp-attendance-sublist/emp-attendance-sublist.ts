import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { PopoverController } from '@ionic/angular/popover-controller';
import type { ObservableInput } from 'rxjs';
import { DateField } from '../../../components/date-field';
import { PopoverFrame } from '../../../components/popover-frame';
import { SelectField } from '../../../components/select-field';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { NetworkCheckProvider } from '../../../core/network-check-provider';
import { once } from '../../../core/once';
import type { ApiResponse } from '../../../core/requests';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import type { SupportTask, TaskApprovalRequest } from '../../../services/admin-dashboard/support';
import { AdminReportProvider, type TaskStatuses } from '../../../services/admin-report-provider';
import { KeptAttendance } from '../../../services/attendance/kept-attendance';
import type { ClassTimingChoice } from '../../../services/attendance/lesson';
import {
  AttendanceProvider,
  type ClassTiming,
  type ClassTimings,
  type WorkingDay,
} from '../../../services/attendance-provider';

/**
 * Three short questions: which lesson of a day a teacher takes ("sublist") and, on the support desk,
 * when a task ends and how it stands ("enddate"), and whether a request is approved ("approval").
 */
@Component({
  selector: 'app-emp-attendance-sublist',
  imports: [
    DateField,
    IonButton,
    IonInput,
    IonRadio,
    IonRadioGroup,
    PopoverFrame,
    SelectField,
    TextPipe,
  ],
  templateUrl: './emp-attendance-sublist.html',
  styleUrl: './emp-attendance-sublist.css',
})
export class EmpAttendanceSublistPage implements OnInit {
  private readonly alerts = inject(Alerts);
  private readonly attsum = inject(AdminReportProvider);
  private readonly datten = inject(AttendanceProvider);
  private readonly kept = inject(KeptAttendance);
  private readonly network = inject(NetworkCheckProvider);
  private readonly popovers = inject(PopoverController);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  readonly flag = input.required<'sublist' | 'enddate' | 'approval'>();
  /** The day, or what the support desk's list holds. */
  readonly data = input.required<WorkingDay | SupportTask | TaskApprovalRequest>();
  /** The class whose lessons are offered. */
  readonly batch_id = input<string>();

  private readonly day = computed(() => this.data() as WorkingDay);
  private readonly task = computed(() => this.data() as TaskApprovalRequest);

  protected readonly getsublist = signal<ClassTimings | undefined>(undefined);
  private readonly getstatuslist = signal<TaskStatuses | undefined>(undefined);
  protected readonly statuses = computed(() =>
    (this.getstatuslist()?.status_list ?? []).map(({ status_id, status_name }) => ({
      value: status_id,
      label: status_name,
    })),
  );
  /** The support desk writes DD-MM-YYYY. */
  protected readonly endDate = computed(() =>
    this.task().task_end_date.split('-').reverse().join('-'),
  );
  protected readonly remarks = signal('');

  constructor() {
    inject(Navigation).closeWithScreen(() => this.close());
  }

  ngOnInit() {
    if (this.flag() === 'sublist') void this.getreportsublist();
    void this.getStatuslist();
  }

  close(choice?: ClassTimingChoice) {
    return this.popovers.dismiss(choice);
  }

  protected getclasstimingid(lesson: ClassTiming) {
    return this.close({
      sub_id: lesson.subject_id,
      class_timings_id: lesson.class_timing_id,
      data: this.day(),
      label: lesson.subjectandclass_timings,
    });
  }

  protected Updatedate(date: string) {
    const { task_id } = this.task();
    return this.send((token) => this.attsum.Updatedate({ task_id, date }, token));
  }

  protected Updatestatus(status: string) {
    const { task_id } = this.task();
    return this.send((token) => this.attsum.Updatestatus({ task_id, status }, token));
  }

  protected readonly Approveandreject = once((status: 'approve' | 'close') => {
    const { id } = this.task();
    const remarks = this.remarks();
    return this.send((token, user_id) =>
      this.attsum.TaskApproval({ user_id, id, status, remarks }, token),
    );
  });

  private async getreportsublist() {
    const { date } = this.day();
    const batch_id = this.batch_id()!;
    const kept = this.network.online() ? [] : await this.kept.lists(batch_id);
    const lessons = kept.filter((list) => list.date === date && list.label);
    if (lessons.length) {
      const subjectsandclasstimings_list = lessons.map((lesson) => ({
        subject_id: String(lesson.subject_id),
        class_timing_id: lesson.class_timing_id,
        subjectandclass_timings: lesson.label,
      }));
      this.getsublist.set({ status: '200', message: '', subjectsandclasstimings_list });
      return;
    }
    const { uniqueid: user_id, access_token } = await this.session.read('uniqueid', 'access_token');
    const request = { user_id, batch_id, date };
    this.getsublist.set(
      await this.server.call(() => this.datten.sublistreport(request, access_token)),
    );
  }

  private async getStatuslist() {
    const { uniqueid: user_id, access_token } = await this.session.read('uniqueid', 'access_token');
    this.getstatuslist.set(
      await this.server.call(() => this.attsum.StatusList({ user_id }, access_token), {
        waiting: false,
        // The lessons may be there all the same; if not, their request tells.
        offline: this.flag() === 'sublist' ? 'silent' : 'alert',
      }),
    );
  }

  /** Tells what the server says. An approval that it accepts ends the question. */
  private async send(request: (token: string, userId: string) => ObservableInput<ApiResponse>) {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const reply = await this.server.call(() => request(access_token, uniqueid), { waiting: false });
    if (!reply) return;
    if (this.flag() === 'approval' && reply.status === '200') void this.close();
    await this.alerts.show(this.texts.get('message_create.aler'), reply.message);
  }
}
