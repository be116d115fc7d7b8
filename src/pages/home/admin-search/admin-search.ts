/*
 * Searches for people by a typed term and turns each one found into a card with a title, a name,
 * facts and a way to open the profile. Typing changes `searchTerm` alone; the button copies it to
 * `wanted`, and that starts the request. From the reply come the `people`, the `rows` unrolled
 * from them and the note for a search without a result.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { loaded } from '../../../core/loaded';
import type { CallOptions } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import type { FoundPerson } from '../../../services/admin-dashboard/people';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { ProfileView } from '../profile-view';

/**
 * Shared by the search and the opening of a profile, so that both make the user wait in the same
 * way.
 */
const pleaseWait: CallOptions = { waiting: 'showloder.Wait', locked: true };

/** Finds students and employees of the whole institute. */
@Component({
  selector: 'app-admin-search',
  imports: [EmptyNote, IonButton, IonContent, IonInput, ListEnd, PageHeader, TextPipe],
  templateUrl: './admin-search.html',
  styleUrl: './admin-search.css',
})
export class AdminSearchPage {
  private readonly adminsum = inject(AdminDashboardProvider);
  private readonly profiles = inject(ProfileView);
  private readonly texts = inject(Texts);

  /** Undefined until something has been typed. */
  protected readonly searchTerm = signal<string | undefined>(undefined);
  /** What the button was pressed for. */
  private readonly wanted = signal<{ data?: string } | undefined>(undefined);
  private readonly result = loaded({
    // Depends on `wanted`, not on `searchTerm`, or every letter typed would ask the server.
    params: () => this.wanted(),
    ask: ({ uniqueid, access_token }, { data }) =>
      this.adminsum.Globalsearch({ user_id: uniqueid, data }, access_token),
    ...pleaseWait,
    offline: 'ask',
  });
  /**
   * Whoever is not exactly 'student' is treated as an employee. Both helpers return the same four
   * fields, so the template need not tell them apart.
   */
  protected readonly people = computed(() =>
    (this.result.value()?.data ?? []).map((person) =>
      person.user_type === 'student' ? this.student(person) : this.employee(person),
    ),
  );
  protected readonly rows = unroll(() => this.people());
  protected readonly emptyNote = computed(() => {
    const result = this.result.value();
    // No note before the first reply, nor when people were found. Status '400' brings the note
    // even if the reply has data; so does an empty list with any other status. The server's own
    // message goes before the general text.
    if (!result || (result.status !== '400' && this.people().length)) return undefined;
    return result.message || this.texts.get('general.nobody_found');
  });

  protected GlobalAPI() {
    // A new object at each press, since signals compare objects by identity. The same term pressed
    // twice therefore counts as a change and is searched again, which a plain string would not do.
    this.wanted.set({ data: this.searchTerm() });
  }

  /**
   * `user_id` is kept by the function in `open`, and is not among the facts as it is for
   * employees.
   */
  private student({ user_id, name, ...student }: FoundPerson) {
    const { texts } = this;
    return {
      open: () => this.profiles.open(user_id, 'stu', pleaseWait),
      title: texts.get('hostelOutPass.student_name'),
      name,
      facts: [
        [texts.get('Exam_Score_details.Admission_No'), student.admission_number],
        [texts.get('plan_detail.Course'), student.course_name],
        [texts.get('admin_student_dashboard.batch_name'), student.batch_name],
      ],
    };
  }

  private employee({ user_id, name, department_name }: FoundPerson) {
    const { texts } = this;
    return {
      // Spread into a new object, so that `failure` is added for employees without changing the
      // options the others share.
      open: () => this.profiles.open(user_id, 'emp', { ...pleaseWait, failure: 'back' }),
      title: texts.get('admin_attandence.employee'),
      name,
      facts: [
        [texts.get('general.id'), user_id],
        [texts.get('admin_employee_dashboard.deapartment'), department_name],
      ],
    };
  }
}
