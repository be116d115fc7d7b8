import { Component, type OnInit, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstitute } from '../../../components/switch-institute/switch-institute';
import { Alerts } from '../../../core/alerts';
import type { DynamicMenuDetails } from '../../../core/dynamic-menu-details';
import { Navigation } from '../../../core/navigation';
import { NetworkCheckProvider } from '../../../core/network-check-provider';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import type { ClassTotal, StudentDashboard } from '../../../services/admin-dashboard/people';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { Figures } from '../figures';
import { GroupCard } from '../group-card';

/** How many students the institute has, and each class. */
@Component({
  selector: 'app-admin-student-dashboard',
  imports: [EmptyNote, Figures, GroupCard, IonContent, PageHeader, SwitchInstitute, TextPipe],
  templateUrl: './admin-student-dashboard.html',
})
export class AdminStudentDashboardPage implements OnInit {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly stuDash = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);

  protected readonly details = signal<DynamicMenuDetails | null>(null);
  protected readonly StudentData = signal<StudentDashboard | undefined>(undefined);
  /** The institute has its own word for a class. */
  protected readonly caption = computed(
    () => `${this.details()?.course_batch?.course ?? ''} ${this.texts.get('admin_library.name')}`,
  );

  ngOnInit() {
    void this.reloadPage();
  }

  protected async reloadPage() {
    const stored = await this.session.read('dynamic_menu_details', 'uniqueid', 'access_token');
    this.details.set(stored.dynamic_menu_details);
    const request = { user_id: stored.uniqueid };
    const reply = await this.server.load(
      () => this.stuDash.getStudentDashboardDetails(request, stored.access_token),
      { offline: 'ask', waiting: 'Please wait...', locked: true },
    );
    if (!reply) return;
    this.StudentData.set(reply);
    if (reply.status === '400') {
      await this.alerts.show(this.texts.get('attendence.Status'), reply.message);
    }
  }

  protected async studetails(data: ClassTotal) {
    if (this.network.online()) return this.navigation.push('AdminStudentDetailsPage', { data });
    await this.server.showShortOffline(this.texts.get('attendence.Status'));
  }
}
