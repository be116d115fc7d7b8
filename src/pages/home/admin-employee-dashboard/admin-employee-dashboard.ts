import { Component, type OnInit, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstitute } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import type { EmployeeDashboard } from '../../../services/admin-dashboard/people';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { GroupCard } from '../group-card';

interface Slide {
  key: 'dept' | 'des';
  label: TextKey;
  groups: { id: string; name: string; count: number | string }[];
  /** Empty while the figures load, and when the server refused them. */
  total: number | '';
}

/** How many employees each department and each designation has. */
@Component({
  selector: 'app-admin-employee-dashboard',
  imports: [EmptyNote, GroupCard, IonContent, PageHeader, SwitchInstitute, Tabs, TextPipe],
  templateUrl: './admin-employee-dashboard.html',
  styleUrl: './admin-employee-dashboard.css',
})
export class AdminEmployeeDashboardPage implements OnInit {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly stuDash = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);

  private readonly empoyeeData = signal<EmployeeDashboard | undefined>(undefined);
  private readonly loading = signal(true);

  protected readonly tabs = computed(() => [
    this.texts.get('admin_employee_dashboard.Department-wise'),
    this.texts.get('admin_employee_dashboard.Designation-wise'),
  ]);
  protected readonly slides = computed(() => {
    const { departmentwise_staff, designationwise_staff } = this.empoyeeData() ?? {};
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

  ngOnInit() {
    void this.reloadPage();
  }

  protected async reloadPage() {
    this.loading.set(true);
    const stored = await this.session.read('uniqueid', 'access_token');
    const request = { user_id: stored.uniqueid };
    const reply = await this.server.load(
      () => this.stuDash.getEmployeeDetails(request, stored.access_token),
      { offline: 'ask', waiting: 'Please wait...', locked: true },
    );
    if (!reply) return;
    this.empoyeeData.set(reply);
    this.loading.set(false);
  }

  protected getEmployee(id: string, key: Slide['key']) {
    return this.navigation.push('AdminEmployeeDetailsPage', { id, key });
  }

  private slide(key: Slide['key'], label: TextKey, groups: Slide['groups']): Slide {
    const isKnown = !this.loading() && this.empoyeeData()?.status === '200';
    // Counts may come as text.
    const sum = groups.reduce((sum, { count }) => sum + Number(count), 0);
    return { key, label, groups, total: isKnown ? sum : '' };
  }
}
