import {
  Component,
  type OnInit,
  type Signal,
  type WritableSignal,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { SwitchInstitute } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { today } from '../../../core/dates';
import type { DynamicMenuDetails } from '../../../core/dynamic-menu-details';
import { Navigation } from '../../../core/navigation';
import { NetworkCheckProvider } from '../../../core/network-check-provider';
import type { ApiResponse } from '../../../core/requests';
import { type CallOptions, Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import type {
  AdminAttendanceClassList,
  AdminAttendanceSummary,
  AdminEmployeeAttendanceReport,
  AdminStudentAttendanceReport,
  StudentReportRequest,
} from '../../../services/admin-report/attendance';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import { ClassSummary } from './class-summary';
import { FigureCard, type Flag } from './figure-card';
import { ReportTab } from './report-tab';

/** Place of the tab with the summary. */
const summaryTab = 2;

/** The attendance of a day in figures: of students, of employees, and section by section. */
@Component({
  selector: 'app-admin-attendence',
  imports: [
    ClassSummary,
    DateField,
    EmptyNote,
    FigureCard,
    PageHeader,
    ReportTab,
    SelectField,
    SwitchInstitute,
    Tabs,
    TextPipe,
  ],
  templateUrl: './admin-attendence.html',
  styleUrl: './admin-attendence.css',
})
export class AdminAttendencePage implements OnInit {
  private readonly attend = inject(AdminReportProvider);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  private readonly slides = viewChild.required(Tabs);
  protected readonly tabs = computed(() => [
    this.texts.get('admin_attandence.Student'),
    this.texts.get('admin_attandence.employee'),
    this.texts.get('general.summary'),
  ]);
  protected readonly details = signal<DynamicMenuDetails | null>(null);
  /** The institute's own words for a class and a section. */
  protected readonly labels = computed(() => this.details()?.course_batch);

  private token = '';
  private readonly user = signal({ user_id: '' });
  /** What is asked of the students, the employees and the summary. */
  protected readonly GetValue = signal<StudentReportRequest>({
    date: today(),
    course_id: '',
    user_id: '',
    batch_id: '',
  });
  protected readonly getEmpReportParams = signal({ user_id: '', date: today() });
  protected readonly summarydata = signal<StudentReportRequest>({
    user_id: '',
    date: today(),
    course_id: '',
    batch_id: '',
  });

  protected readonly Classlist = signal<AdminAttendanceClassList | undefined>(undefined);
  protected readonly reportdata = signal<AdminStudentAttendanceReport | undefined>(undefined);
  protected readonly empReportRespone = signal<AdminEmployeeAttendanceReport | undefined>(
    undefined,
  );
  protected readonly summaryreport = signal<AdminAttendanceSummary | undefined>(undefined);
  /** Whether there are figures to show; undefined until the server has told. */
  protected readonly isShow = signal<boolean | undefined>(undefined);

  protected readonly classes = computed(() =>
    (this.Classlist()?.course_list ?? []).map(({ course_id, course_name }) => ({
      value: course_id,
      label: course_name,
    })),
  );
  /** "" as long as no class is chosen. */
  protected readonly courseId = computed(() => String(this.GetValue().course_id));
  protected readonly batchList = computed(() => {
    const course = this.Classlist()?.course_list?.find(
      ({ course_id }) => String(course_id) === this.courseId(),
    );
    return (course?.batches_list ?? []).map(({ batch_id, batch_name }) => ({
      value: batch_id,
      label: batch_name,
    }));
  });
  protected readonly showBatch = signal(false);

  /** The summary follows the students' tab once a figure there has led to it. */
  private summaryAPIcallFlag = false;
  private firsttimeloader = false;

  ngOnInit() {
    void this.reloadPage();
  }

  protected async reloadPage() {
    const stored = await this.session.read('uniqueid', 'access_token', 'dynamic_menu_details');
    this.details.set(stored.dynamic_menu_details);
    this.token = stored.access_token;
    const user = { user_id: stored.uniqueid };
    const request = { ...user, date: today() };
    this.user.set(user);
    this.getEmpReportParams.set(request);
    this.GetValue.update((value) => ({ ...value, ...request }));
    this.summarydata.update((value) => ({ ...value, ...request }));

    void this.getEmpReport({ waiting: false });
    void this.GetmanageReport();
    void this.getGroupsList();
    void this.GetClass();
    void this.GetAttReport();
    void this.getsummarydata();
  }

  /** Classes and sections of the former institute mean nothing to the new one. */
  protected refreshPage() {
    this.Classlist.set(undefined);
    this.GetValue.update((value) => ({ ...value, course_id: [], batch_id: '' }));
    this.summarydata.update((value) => ({ ...value, course_id: '', batch_id: '' }));
    return this.reloadPage();
  }

  protected SelectclassIndex(course_id: string) {
    this.showBatch.set(true);
    return this.callmethod({ course_id });
  }

  protected callmethod(choice: Partial<StudentReportRequest>) {
    this.GetValue.update((value) => ({ ...value, ...choice }));
    return this.GetAttReport();
  }

  protected employeereport(date: string) {
    this.getEmpReportParams.update((value) => ({ ...value, date }));
    return this.getEmpReport();
  }

  protected datemethod(date: string) {
    this.firsttimeloader = true;
    this.summarydata.update((value) => ({ ...value, date }));
    return this.getsummarydata();
  }

  protected selectTab(place: number) {
    if (place === summaryTab && this.summaryAPIcallFlag) void this.getsummarydata();
  }

  protected async attendancedetails(flag: Flag, batch_id?: string) {
    if (flag === 'summary') return this.summarytab();
    if (!this.network.online()) return this.server.showOffline();
    if (flag === 'T') return this.navigation.push('AdminStudentDashboardPage');
    if (flag === 'E') return this.navigation.push('AdminEmployeeDashboardPage');
    return this.navigation.push('AdminAttendanceDetailsPage', {
      flag,
      batch_id,
      data: this.reportdata()?.data,
      data1: this.empReportRespone()?.employee_list,
      hosteldata: this.reportdata()?.hostel_student_details,
      OD: this.reportdata()?.OD_students_list,
      EmpOD: this.empReportRespone()?.OD_employees_list,
      selecteddate: this.summarydata().date,
    });
  }

  /** Shows the students' figures section by section. */
  private summarytab() {
    this.slides().show(summaryTab);
    this.summarydata.update((value) => ({ ...value, ...this.GetValue() }));
    this.summaryAPIcallFlag = true;
    return this.getsummarydata();
  }

  private async getEmpReport(options?: CallOptions) {
    const reply = await this.load(
      this.getEmpReportParams,
      (request) => this.attend.getEmpAttenReport(request, this.token),
      { offline: 'silent', ...options },
      this.empReportRespone,
    );
    if (reply?.status === '200') this.isShow.set(true);
  }

  private async GetmanageReport() {
    const reply = await this.load(
      this.user,
      ({ user_id }) => this.attend.getManageReport({ date: '', user_id, batch_id: '' }, this.token),
      { waiting: false },
    );
    if (reply?.status === '200') this.isShow.set(true);
    if (reply?.status === '400') this.isShow.set(false);
  }

  /** Shows nothing, but tells when the session is over. */
  private getGroupsList() {
    return this.load(this.user, (request) => this.attend.getBatch(request, this.token), {
      waiting: false,
    });
  }

  private async GetClass() {
    const reply = await this.load(
      this.user,
      (request) => this.attend.GetClasslist(request, this.token),
      { offline: 'silent', waiting: false },
    );
    if (reply) this.Classlist.set(reply);
  }

  private async GetAttReport() {
    const reply = await this.load(
      this.GetValue,
      (request) => this.attend.PostClasslist(request, this.token),
      { offline: 'silent' },
      this.reportdata,
    );
    if (reply?.status === '200') this.isShow.set(true);
  }

  private getsummarydata() {
    return this.load(
      this.summarydata,
      (request) => this.attend.getsummaryreport(request, this.token),
      this.firsttimeloader ? {} : { waiting: false },
      this.summaryreport,
    );
  }

  /**
   * Once the choice is another, what came of the older one goes, and what is still asked for it
   * counts for nothing.
   */
  private async load<Choice extends { user_id: string; date?: string }, Reply extends ApiResponse>(
    choice: Signal<Choice>,
    ask: (choice: Choice) => ObservableInput<Reply>,
    options: CallOptions,
    shown?: WritableSignal<Reply | undefined>,
  ) {
    shown?.set(undefined);
    const asked = choice();
    // The field can be emptied.
    if (asked.date === '') return undefined;
    const reply = await this.server.load(() => ask(asked), {
      offline: 'ask',
      isWanted: () => asked === choice(),
      ...options,
    });
    if (reply) shown?.set(reply);
    return reply;
  }
}
