/*
 * Turns one reply of the server into two slides, one for departments and one for designations,
 * each with its groups and their total. Both lists are brought to the same shape first, so that
 * one template can show either. A tap on a group opens its employees, and the `key` of the slide
 * tells the next page which kind of `id` it gets.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { type TextKey, TextPipe } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { GroupCard } from '../group-card';

/**
 * The common shape of both slides. `key` is more than a name for the tab: AdminEmployeeDetailsPage
 * receives it and chooses by it which field of its request the group's `id` goes into.
 */
interface Slide {
  key: 'dept' | 'des';
  label: TextKey;
  groups: { id: string; name: string; count: number | string }[];
  /** Empty when the server refused the figures. */
  total: number | '';
}

/** How many employees each department and each designation has. */
@Component({
  selector: 'app-admin-employee-dashboard',
  imports: [
    EmptyNote,
    GroupCard,
    IonContent,
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-employee-dashboard.html',
  styleUrl: './admin-employee-dashboard.css',
})
export class AdminEmployeeDashboardPage {
  private readonly navigation = inject(Navigation);
  private readonly stuDash = inject(AdminDashboardProvider);

  protected readonly empoyeeData = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.stuDash.getEmployeeDetails({ user_id: uniqueid }, access_token),
    offline: 'ask',
    waiting: 'showloder.Wait',
    locked: true,
  });

  /**
   * There are two slides from the start. Before the reply, or when it lacks a list, the groups are
   * empty and the slides still stand with their labels.
   */
  protected readonly slides = computed(() => {
    const { departmentwise_staff, designationwise_staff } = this.empoyeeData.value() ?? {};
    const departments = (departmentwise_staff ?? []).map((department) => ({
      id: department.department_id,
      name: department.department_name,
      count: department.employee_count,
    }));
    const designations = (designationwise_staff ?? []).map((designation) => ({
      id: designation.designation_id,
      name: designation.designation_name,
      count: designation.employee_count,
    }));
    return [
      this.slide('dept', 'admin_employee_dashboard.deapartment', departments),
      this.slide('des', 'admin_employee_dashboard.designation', designations),
    ];
  });

  /**
   * `key` has to be that of the slide the group stands on, since a department and a designation
   * could have the same `id`.
   */
  protected getEmployee({ id, name }: Slide['groups'][number], key: Slide['key']) {
    return this.navigation.push('AdminEmployeeDetailsPage', { id, name, key });
  }

  private slide(key: Slide['key'], label: TextKey, groups: Slide['groups']): Slide {
    // Counts may come as text.
    const sum = groups.reduce((sum, { count }) => sum + Number(count), 0);
    // The status is compared as text. Counts of "12" and 5 give 17 with status '200'; with any
    // other status, or before the reply, the total is empty, so that no 0 passes for a real
    // figure.
    return { key, label, groups, total: this.empoyeeData.value()?.status === '200' ? sum : '' };
  }
}
