import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { once } from '../../../core/once';
import { type CallOptions, Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import type { FoundPerson, GlobalSearchResult } from '../../../services/admin-dashboard/people';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { ProfileView } from '../profile-view';

const pleaseWait: CallOptions = { waiting: 'Please wait...', locked: true };

/** Finds students and employees of the whole institute. */
@Component({
  selector: 'app-admin-search',
  imports: [EmptyNote, IonButton, IonContent, IonInput, PageHeader, TextPipe],
  templateUrl: './admin-search.html',
  styleUrl: './admin-search.css',
})
export class AdminSearchPage {
  private readonly adminsum = inject(AdminDashboardProvider);
  private readonly profiles = inject(ProfileView);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** Undefined until something has been typed. */
  protected readonly searchTerm = signal<string | undefined>(undefined);
  private readonly result = signal<GlobalSearchResult | undefined>(undefined);
  protected readonly people = computed(() =>
    (this.result()?.data ?? []).map((person) =>
      person.user_type === 'student' ? this.student(person) : this.employee(person),
    ),
  );
  protected readonly emptyNote = computed(() => {
    const result = this.result();
    if (!result || (result.status !== '400' && this.people().length)) return undefined;
    return result.message || this.texts.get('general.nobody_found');
  });

  protected readonly GlobalAPI = once(() => this.Gloabalres());

  private async Gloabalres() {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const request = { user_id: uniqueid, data: this.searchTerm() };
    const result = await this.server.load(() => this.adminsum.Globalsearch(request, access_token), {
      ...pleaseWait,
      offline: 'ask',
    });
    if (result) this.result.set(result);
  }

  private Studashboard(userId: string) {
    return this.profiles.open(userId, 'stu', pleaseWait);
  }

  private Empdashboard(userId: string) {
    return this.profiles.open(userId, 'emp', { ...pleaseWait, failure: 'back' });
  }

  private student(person: FoundPerson) {
    const { texts } = this;
    return {
      open: () => this.Studashboard(person.user_id),
      lines: [
        { label: texts.get('Exam_Score_details.Admission_No'), value: person.admission_number },
        { label: texts.get('hostelOutPass.student_name'), value: person.name },
        { label: texts.get('plan_detail.Course'), value: person.course_name },
        { label: texts.get('admin_student_dashboard.batch_name'), value: person.batch_name },
      ],
    };
  }

  private employee(person: FoundPerson) {
    const { texts } = this;
    const id = `${texts.get('admin_attandence.employee')} ${texts.get('general.id')}`;
    return {
      open: () => this.Empdashboard(person.user_id),
      lines: [
        { label: id, value: person.user_id },
        { label: texts.get('emp_leaves.emp_name'), value: person.name },
        {
          label: texts.get('admin_employee_dashboard.deapartment'),
          value: person.department_name,
        },
      ],
    };
  }
}
