/*
 * Shows a day's attendance as figures on tabs and opens the details behind them. Each tab has its
 * own date and report, so changing one day leaves the others alone, while isShow is shared by the
 * replies. A tap on a figure goes through attendancedetails, which opens a dashboard, opens the
 * list of people with the data already loaded, or moves on to the summary tab. The summary keeps
 * its own copy of the students' choice, and openSection leads from there to one section.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { classWords } from '../../../core/class-words';
import { today } from '../../../core/dates';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import type { Count } from '../../../services/admin-report/attendance';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import { ClassSummary, type Course } from './class-summary';
import { FigureCard, type Flag } from './figure-card';
import { ReportTab } from './report-tab';

/** Place of the tab with the summary. */
const summaryTab = 2;

/** The attendance of a day in figures: of students, of employees, and section by section. */
@Component({
  selector: 'app-admin-attendence',
  imports: [
    ChoiceField,
    ClassSummary,
    DateField,
    EmptyNote,
    FigureCard,
    PageHeader,
    ReportTab,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-attendence.html',
  styleUrl: './admin-attendence.css',
})
export class AdminAttendencePage {
  private readonly attend = inject(AdminReportProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  private readonly slides = viewChild.required(Tabs);
  protected readonly words = classWords();

  /** Whether there are figures to show, as the server told last; undefined until it has. */
  protected readonly isShow = signal<boolean | undefined>(undefined);
  /**
   * Only ever turns the figures on. A report without data for one day must not hide them for the
   * whole institute, which is left to the management report.
   */
  private readonly showFigures = ({ status }: { status: string }) => {
    if (status === '200') this.isShow.set(true);
  };

  protected readonly course = choice({
    from: loaded({
      ask: ({ uniqueid, access_token }) =>
        this.attend.GetClasslist({ user_id: uniqueid }, access_token),
      offline: 'silent',
      waiting: false,
    }),
    list: ({ course_list }) => course_list,
    option: ({ course_id, course_name }) => ({ value: course_id, label: course_name }),
  });
  /**
   * Built on the chosen course, whose own batches_list supplies the options, so no further request
   * is needed.
   */
  protected readonly section = choice({
    from: this.course,
    list: ({ batches_list }) => batches_list,
    option: ({ batch_id, batch_name }) => ({ value: batch_id, label: batch_name }),
  });
  protected readonly date = signal(today());
  /**
   * Shared by the students' report and by summarytab, so the summary starts with the very day,
   * course and section of the figures tapped.
   */
  private readonly chosen = computed(() => ({
    date: this.date(),
    course_id: this.course.id(),
    batch_id: this.section.id(),
  }));
  protected readonly students = loaded({
    // The field can be emptied.
    params: () => (this.date() ? this.chosen() : undefined),
    ask: ({ uniqueid, access_token }, chosen) =>
      this.attend.PostClasslist({ ...chosen, user_id: uniqueid }, access_token),
    offline: 'silent',
    answered: this.showFigures,
  });

  protected readonly employeesDate = signal(today());
  protected readonly employees = loaded({
    params: () => this.employeesDate() || undefined,
    ask: ({ uniqueid, access_token }, date) =>
      this.attend.getEmpAttenReport({ user_id: uniqueid, date }, access_token),
    offline: 'silent',
    waiting: false,
    answered: this.showFigures,
  });

  /** Tells whether the institute has figures at all. */
  private readonly management = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.attend.getManageReport({ date: '', user_id: uniqueid, batch_id: '' }, access_token),
    offline: 'ask',
    waiting: false,
    // Of the answers here, 200 shows the figures and 400 hides them; any other status leaves
    // isShow as it was.
    answered: ({ status }) => {
      if (['200', '400'].includes(status)) this.isShow.set(status === '200');
    },
  });

  /** Follows the students' tab once a figure there has led to it. */
  protected readonly summaryOf = signal({ date: today(), course_id: '', batch_id: '' });
  protected readonly summary = loaded({
    // An emptied date stops the request, while an empty course or section is passed on as it is.
    params: () => (this.summaryOf().date ? this.summaryOf() : undefined),
    ask: ({ uniqueid, access_token }, chosen) =>
      this.attend.getsummaryreport({ ...chosen, user_id: uniqueid }, access_token),
    offline: 'ask',
    waiting: false,
  });
  /**
   * Keeps selectTab from reloading the summary until a figure has opened it once.
   */
  private hasLedToSummary = false;

  /** Of whom nobody has told yet whether they were there. */
  protected restNote(total: Count | undefined, ...told: (Count | undefined)[]) {
    // Takes each count told from the total, a missing one as 0: a total of 40 with 30, 4 and
    // undefined leaves 6. Without a total, Number gives NaN, the comparison fails and there is no
    // note.
    const rest = told.reduce((rest: number, count) => rest - Number(count ?? 0), Number(total));
    return rest > 0 ? this.texts.get('admin_attandence.without', rest) : undefined;
  }

  /** Returns to today. */
  protected reloadPage() {
    // Set before the reloads, so that the reports are asked for today and not for the day shown so
    // far.
    this.date.set(today());
    this.employeesDate.set(today());
    this.setSummaryDate(today());
    // Setting a date to the value it already has changes nothing, hence the explicit reloads. The
    // summary is not among them: setSummaryDate gives it a new object even for the same day.
    for (const report of [this.course.from, this.students, this.employees, this.management]) {
      report.reload();
    }
  }

  /**
   * Replaces the day alone; course and section stay as the students' tab handed them over.
   */
  protected setSummaryDate(date: string) {
    this.summaryOf.update((chosen) => ({ ...chosen, date }));
  }

  protected selectTab(place: number) {
    if (place === summaryTab && this.hasLedToSummary) this.summary.reload();
  }

  /**
   * The summary is a tab of this page, so it opens without the check for a connection that the
   * other screens get. T and E lead to dashboards, and the remaining flags are those the details
   * page accepts.
   */
  protected attendancedetails(flag: Flag, selecteddate: string) {
    if (flag === 'summary') return this.summarytab();
    return this.server.whenOnline(() => {
      if (flag === 'T') return this.navigation.push('AdminStudentDashboardPage');
      if (flag === 'E') return this.navigation.push('AdminEmployeeDashboardPage');
      // Read when the page is opened, so it gets the latest replies. All lists go along whatever
      // the flag, and the details page picks the one it needs; a report not yet loaded gives
      // undefined.
      const [students, employees] = [this.students.value(), this.employees.value()];
      return this.navigation.push('AdminAttendanceDetailsPage', {
        flag,
        data: students?.data,
        data1: employees?.employee_list,
        hosteldata: students?.hostel_student_details,
        OD: students?.OD_students_list,
        EmpOD: employees?.OD_employees_list,
        selecteddate,
      });
    });
  }

  /**
   * Passes no lists, since the flag summarydata makes the details page load the section by itself.
   * Class 'Five' with section 'A' is titled 'Five - A', and the day is that of the summary, not of
   * the students' tab.
   */
  protected openSection({ course_name }: Course, section: Course['sections'][number]) {
    return this.server.whenOnline(() =>
      this.navigation.push('AdminAttendanceDetailsPage', {
        flag: 'summarydata',
        batch_id: section.batch_id,
        section: `${course_name} - ${section.batch_name}`,
        selecteddate: this.summaryOf().date,
      }),
    );
  }

  /** Shows the students' figures section by section. */
  private summarytab() {
    this.slides().show(summaryTab);
    // A copy, so later changes on the students' tab do not reach the summary until a figure is
    // tapped again.
    this.summaryOf.set({ ...this.chosen() });
    this.hasLedToSummary = true;
  }
}
