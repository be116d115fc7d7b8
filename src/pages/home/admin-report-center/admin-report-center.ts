/*
 * Shows how many students and staff are active or not, and three charts: students by class,
 * students by gender and employees by gender. One reply of the server feeds both `status` and
 * `charts`, which are worked out anew when it changes. The field above chooses between the cards
 * by year and by gender, and `setAdmin` scrolls to the chosen one. Apart from that, `canSwitch`
 * finds out from the stored session whether the button for other institutes is offered.
 */
import {
  Component,
  ElementRef,
  computed,
  inject,
  resource,
  signal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { ChartFigures } from '../../../components/chart/chart';
import { Figures } from '../../../components/figures';
import { PageHeader } from '../../../components/page-header';
import { type Option, SelectField } from '../../../components/select-field';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { maySwitchInstitute } from '../../../core/dynamic-menu-details';
import { loaded } from '../../../core/loaded';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import type { ReportCentreData } from '../../../services/admin-dashboard/people';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { ReportCard } from './report-card';

type Card = ElementRef<HTMLElement>;

/** The people of the institute in figures and charts. */
@Component({
  selector: 'app-admin-report-center',
  imports: [
    Figures,
    IonButton,
    IonContent,
    IonIcon,
    PageHeader,
    ReportCard,
    SelectField,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  templateUrl: './admin-report-center.html',
  styleUrl: './admin-report-center.css',
})
export class AdminReportCenterPage {
  private readonly adminsum = inject(AdminDashboardProvider);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  protected readonly types = computed((): Option[] => [
    { value: 'year', label: this.texts.get('admin_report_center.joining') },
    { value: 'gender', label: this.texts.get('admin_report_center.gender') },
  ]);
  /**
   * Empty until a choice is made; afterwards one of the values in `types`.
   */
  protected readonly type = signal('');
  /** No server tells these figures yet. */
  protected readonly none: ChartFigures = { labels: [], series: [] };

  /** The institutes of the group can be had by a button. */
  protected readonly canSwitch = resource({
    // Two things have to hold: a school was selected before, and the stored menu details allow a
    // switch. The loader reads no signals, so a later change in the session does not run it again
    // by itself.
    loader: async () => {
      const stored = await this.session.read('selectedSchoolName', 'dynamic_menu_details');
      return !!stored.selectedSchoolName && maySwitchInstitute(stored.dynamic_menu_details);
    },
  });
  protected readonly switching = signal(false);
  private readonly reply = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.adminsum.getReportCenterDashboardDetails({ user_id: uniqueid }, access_token),
    offline: 'ask',
    waiting: 'showloder.Wait',
    locked: true,
  });
  protected readonly status = computed(() => {
    const reply = this.reply.value();
    // The order of the spreads matters: the dashes come first and the server's figures replace
    // them. If it sends just `active_students`, that figure is shown and the other three stay '–'.
    // Before any reply all four are '0'.
    return reply ? { ...everywhere('–'), ...reply.overall_status } : everywhere('0');
  });
  /** Undefined until the server has answered. */
  protected readonly charts = computed(() => {
    const reply = this.reply.value();
    return reply && prepareChart(reply);
  });

  /**
   * `read: ElementRef` asks for the element instead of the component on it, since `setAdmin` needs
   * something to scroll to. Being required, both cards must stand in the template whatever the
   * server has said.
   */
  private readonly yearwise = viewChild.required<unknown, Card>('yearwise', { read: ElementRef });
  private readonly genderwise = viewChild.required<unknown, Card>('genderwise', {
    read: ElementRef,
  });

  /** Shows the card that was chosen. */
  protected setAdmin() {
    // Nothing has been chosen yet, so there is no card to go to.
    if (!this.type()) return;
    const card = this.type() === 'year' ? this.yearwise() : this.genderwise();
    // The closed list of choices gives the focus back to the field first, which would end the scrolling.
    setTimeout(() => card.nativeElement.scrollIntoView({ behavior: 'smooth' }));
  }
}

/**
 * Builds the same text for all four figures. The names are those of the reply's `overall_status`,
 * capital letters included; with another spelling the reply would add a field instead of replacing
 * the placeholder.
 */
const everywhere = (text: string) => ({
  active_students: text,
  inactive_students: text,
  active_Staff: text,
  inactive_Staff: text,
});

/**
 * Gives labels and one series for each chart. A refused reply gives charts with empty lists, not
 * undefined, so ReportCard shows its note in place of a chart.
 */
function prepareChart(reply: ReportCentreData) {
  const told = reply.status === '200' ? reply : undefined;
  const classes = told?.classwise_total_student ?? [];
  const students = told?.genderwise_student ?? [];
  const employees = told?.genderwise_employee ?? [];
  // In each chart both lists come from the same source in the same order: the third figure belongs
  // to the third label. Whoever filters or sorts has to do so before the two are split.
  return {
    classes: {
      labels: classes.map(({ course_name }) => course_name),
      // A class has several figures, without a name to tell them apart.
      series: [classes.map(({ data }) => sum(data.map(({ total_students }) => total_students)))],
    },
    students: {
      labels: students.map(({ gender_name }) => gender_name),
      series: [students.map(({ student_count }) => Number(student_count))],
    },
    employees: {
      labels: employees.map(({ gender_name }) => gender_name),
      series: [employees.map(({ employee_count }) => Number(employee_count))],
    },
  };
}

/**
 * Each count is made a number first, as `+` would join texts. A class with "12" and 10 comes to
 * 22, one without figures to 0.
 */
function sum(counts: readonly (number | string)[]) {
  return counts.reduce<number>((sum, count) => sum + Number(count), 0);
}
