import { DatePipe } from '@angular/common';
import { Component, ElementRef, afterRenderEffect, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { LessonHeading } from '../../../components/lesson-heading';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { SwitchInstitute } from '../../../components/switch-institute/switch-institute';
import { Alerts } from '../../../core/alerts';
import { crashGuard } from '../../../core/crash-guard';
import { today } from '../../../core/dates';
import type { DynamicMenuDetails } from '../../../core/dynamic-menu-details';
import { Navigation } from '../../../core/navigation';
import { NetworkCheckProvider } from '../../../core/network-check-provider';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { AttendanceQueue } from '../../../services/attendance/attendance-queue';
import { KeptAttendance } from '../../../services/attendance/kept-attendance';
import { classLabel } from '../../../services/attendance/lesson';
import {
  AttendanceProvider,
  type WorkingDay,
  type WorkingDaysRequest,
} from '../../../services/attendance-provider';
import { type ActiveClass, CourseProvider } from '../../../services/course-provider';

/** A line of the list: a day of the month or, without a network, what can be taken today. */
interface Row {
  date: string;
  text: string;
  isWorkingDay: boolean;
  open?: () => Promise<void>;
}

/** The way into the attendance of a class: its days, month by month. */
@Component({
  selector: 'app-emp-create-attendance',
  imports: [
    DatePipe,
    EmptyNote,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    LessonHeading,
    PageHeader,
    SelectField,
    SwitchInstitute,
    TextPipe,
  ],
  templateUrl: './emp-create-attendance.html',
  styleUrl: './emp-create-attendance.css',
})
export class EmpCreateAttendancePage {
  private readonly alerts = inject(Alerts);
  private readonly course = inject(CourseProvider);
  private readonly datten = inject(AttendanceProvider);
  private readonly kept = inject(KeptAttendance);
  protected readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  protected readonly queue = inject(AttendanceQueue);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  private readonly screen = this.navigation.stack().at(-1);
  protected readonly menu = signal<DynamicMenuDetails | null>(null);
  protected readonly configuration = computed(() => this.menu()?.attendance_configuration);

  private readonly courses = signal<readonly ActiveClass[]>([]);
  protected readonly classes = computed(() =>
    this.courses().map((taught) => ({ value: taught.batch_id, label: classLabel(taught) })),
  );
  protected readonly showMonth = signal(false);
  /** Named alike in every language. */
  protected readonly months = Array.from({ length: 12 }, (_, month) => ({
    value: month + 1,
    label: new Date(2000, month).toLocaleDateString('en', { month: 'long' }),
    disabled: month > new Date().getMonth(),
  }));

  protected readonly attenData = signal(noClass());
  protected readonly rows = signal<readonly Row[]>([]);
  protected readonly today = today;

  /** A class that was taken twice on a day stands there once. */
  protected readonly waiting = computed(() => {
    const waiting = this.queue
      .waiting()
      .map((one) => [`${one.batch_id} ${one.date}`, one] as const);
    return [...new Map(waiting).values()];
  });

  constructor() {
    void this.reloadPage();
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      if (!this.rows().length) return;
      host.querySelector('[aria-current]')?.scrollIntoView({ block: 'center' });
    });
  }

  protected reloadPage() {
    this.attenData.set(noClass());
    this.rows.set([]);
    // Another institute has a queue of its own.
    void this.queue.sendAll();
    return crashGuard(['error in createattendance', 'getcoursedata'], () => this.getCourseData());
  }

  /** Shows the days of what was chosen. */
  protected async getDays(change: Partial<WorkingDaysRequest>) {
    const attenData = { ...this.attenData(), ...change };
    this.attenData.set(attenData);
    this.rows.set([]);
    const isWanted = () => attenData === this.attenData();
    const rows = this.network.online()
      ? await this.getWorkingDays(attenData, isWanted)
      : await this.getKeptLists(attenData.batch_id);
    if (isWanted()) this.rows.set(rows);
  }

  private async getCourseData() {
    const stored = await this.session.read('uniqueid', 'access_token', 'dynamic_menu_details');
    const { uniqueid, access_token, dynamic_menu_details: menu } = stored;
    this.menu.set(menu);
    const { getClass } = await this.kept.read('getClass');
    this.courses.set(getClass ?? []);
    this.showMonth.set(this.network.online());
    // Each institute has a menu of its own: what a former one answers late must not be kept.
    const isWanted = () => menu === this.menu();
    const reply = await this.server.load(
      () => this.course.getClassAttendance(uniqueid, access_token),
      { isWanted },
    );
    if (!reply) return;
    const classes = reply.active_class_details ?? [];
    this.courses.set(classes);
    if (reply.status === '400') {
      await this.alerts.show(this.texts.get('attendence.Status'), reply.message);
      await this.navigation.leave(this.screen);
    }
    if (reply.status !== '200') return;
    await this.kept.write({ getcourse: reply, getClass: classes });
    await this.getLeaveData(uniqueid, access_token, isWanted);
    await this.kept.fetchLists(classes, menu?.attendance_configuration);
  }

  /** Keeps what the taking of attendance needs besides the lists. */
  private async getLeaveData(userId: string, token: string, isWanted: () => boolean) {
    const quiet = { waiting: false, isWanted } as const;
    const leaves = await this.server.load(() => this.datten.getLeaves(userId, token), quiet);
    if (!leaves) return;
    await this.kept.write({ offlineLeave: leaves });
    if (leaves.status !== '200') return;
    const fines = await this.server.load(() => this.datten.getFineCategory(userId, token), quiet);
    if (fines) await this.kept.write({ offlineFine: fines });
  }

  private async getWorkingDays(request: WorkingDaysRequest, isWanted: () => boolean) {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const reply = await this.server.load(
      () => this.datten.getWorkingDays(request, uniqueid, access_token),
      { isWanted },
    );
    if (reply?.status !== '200') return [];
    return (reply.dates ?? []).map((day): Row => {
      const { date } = day;
      const isWorkingDay = day.working_day === 'yes';
      // A day begins at midnight UTC.
      const canOpen = isWorkingDay && Date.parse(date) < Date.now();
      const open = () => this.sublist(request.batch_id, day);
      return { date, text: date, isWorkingDay, open: canOpen ? open : undefined };
    });
  }

  private async getKeptLists(batchId: string): Promise<Row[]> {
    const lists = await this.kept.lists(batchId);
    if (!lists.length) {
      const text = this.texts.get('emp_create_attendance.not_kept');
      return [{ date: today(), text, isWorkingDay: false }];
    }
    return lists.map((offlineStuList) => ({
      date: offlineStuList.date,
      text: offlineStuList.label || offlineStuList.date,
      isWorkingDay: true,
      open: () => this.navigation.push('EmpAttendanceStuListPage', { offlineStuList }),
    }));
  }

  /** Opens a day, by subject once one is chosen. */
  private readonly sublist = once(async (batch_id: string, day: WorkingDay) => {
    const chosen =
      this.configuration()?.subjectwise_attendance === 'enabled'
        ? await this.navigation.openPopover(
            'EmpAttendanceSublistPage',
            { data: day, batch_id, flag: 'sublist' },
            { cssClass: 'custom-popover1' },
          )
        : day;
    if (!chosen) return;
    const isTaken = ['Yes', 'yes'].includes(day.attendance_taken);
    await this.navigation.push(isTaken ? 'EmpAttendanceViewPage' : 'EmpAttendanceStuListPage', {
      firstPassed: batch_id,
      secondPassed: chosen,
    });
  });
}

function noClass(): WorkingDaysRequest {
  return { batch_id: '', month: String(new Date().getMonth() + 1), subject_id: 0 };
}
