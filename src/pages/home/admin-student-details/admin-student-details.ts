/*
 * Asks the server for the sections of the class passed in as `data` and turns the reply into two
 * lists: the sections themselves and the tab names taken from them. Both are computed from the
 * same reply, so a tab and its section share one index, and `selected` holds that index. A tapped
 * student is handed to `ProfileView`, which loads the profile and opens it.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import type { ClassTotal } from '../../../services/admin-dashboard/people';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { ProfileView } from '../profile-view';
import { SectionStudents } from './section-students';

/** The students of a class, with a tab for each section. */
@Component({
  selector: 'app-admin-student-details',
  imports: [EmptyNote, IonContent, PageHeader, SectionStudents, Tabs, TextPipe],
  templateUrl: './admin-student-details.html',
})
export class AdminStudentDetailsPage {
  private readonly profiles = inject(ProfileView);
  private readonly stuDash = inject(AdminDashboardProvider);

  /** The class. */
  readonly data = input.required<ClassTotal>();

  private readonly reply = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.stuDash.getStuDetails(
        { user_id: uniqueid, course_id: this.data().course_id },
        access_token,
      ),
    offline: 'silent',
  });
  /** Undefined until the server has answered. */
  protected readonly sections = computed(() => {
    const reply = this.reply.value();
    // A reply without `batch_details` becomes an empty list, so "no sections" stays distinct from
    // "no answer yet".
    return reply && (reply.batch_details ?? []);
  });
  protected readonly tabs = computed(
    () => this.sections()?.map((section) => section.batch_name) ?? [],
  );
  /**
   * Starts at the first tab, before it is known whether there is one.
   */
  protected readonly selected = signal(0);

  protected studentdetails(studentId: string) {
    return this.profiles.open(studentId, 'stu');
  }
}
