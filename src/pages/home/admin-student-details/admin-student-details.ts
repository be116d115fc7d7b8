import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import type { ClassStudents, ClassTotal } from '../../../services/admin-dashboard/people';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { ProfileView } from '../profile-view';
import { SectionStudents } from './section-students';

/** The students of a class, with a tab for each section. */
@Component({
  selector: 'app-admin-student-details',
  imports: [IonContent, PageHeader, SectionStudents, Tabs, TextPipe],
  templateUrl: './admin-student-details.html',
})
export class AdminStudentDetailsPage implements OnInit {
  private readonly profiles = inject(ProfileView);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly stuDash = inject(AdminDashboardProvider);

  /** The class. */
  readonly data = input.required<ClassTotal>();

  protected readonly sections = signal<NonNullable<ClassStudents['batch_details']>>([]);
  protected readonly tabs = computed(() => this.sections().map(({ batch_name }) => batch_name));
  protected readonly selected = signal(0);

  ngOnInit() {
    void this.getStudetails();
  }

  protected studentdetails(studentId: string) {
    return this.profiles.open(studentId, 'stu');
  }

  private async getStudetails() {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const request = { user_id: uniqueid, course_id: this.data().course_id };
    const reply = await this.server.load(() => this.stuDash.getStuDetails(request, access_token), {
      offline: 'silent',
    });
    this.sections.set(reply?.batch_details ?? []);
  }
}
