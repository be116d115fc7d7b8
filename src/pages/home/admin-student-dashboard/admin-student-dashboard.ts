/*
 * Shows the institute's student figures and a card for each class, all from one reply. The heading
 * for classes follows the word the institute uses, which comes from the session and not from this
 * reply. A tap on a class hands its whole entry to the next page.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { Figures } from '../../../components/figures';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { signedIn } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import type { ClassTotal } from '../../../services/admin-dashboard/people';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { GroupCard } from '../group-card';

/** How many students the institute has, and each class. */
@Component({
  selector: 'app-admin-student-dashboard',
  imports: [
    EmptyNote,
    Figures,
    GroupCard,
    IonContent,
    PageHeader,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './admin-student-dashboard.html',
})
export class AdminStudentDashboardPage {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly stuDash = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);

  protected readonly StudentData = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.stuDash.getStudentDashboardDetails({ user_id: uniqueid }, access_token),
    offline: 'ask',
    waiting: 'showloder.Wait',
    locked: true,
    refused: 'tell',
  });
  private readonly user = signedIn();
  /** The institute has its own word for a class. */
  protected readonly caption = computed(() => {
    // Any step on the way may be missing, such as the user or the menu details. The empty object
    // at the end keeps the destructuring from throwing, and `course` is then an empty text.
    const { course = '' } = this.user()?.dynamic_menu_details?.course_batch ?? {};
    return this.texts.get('general.name_of', course);
  });

  /**
   * The entry is passed on as it came, not just an id, so the next page has the class's figures at
   * hand.
   */
  protected studetails(data: ClassTotal) {
    // Takes two functions: the first opens the page, the second tells the user that there is no
    // connection. Neither is called here; `whenOnline` chooses between them.
    return this.server.whenOnline(
      () => this.navigation.push('AdminStudentDetailsPage', { data }),
      () => this.server.showShortOffline(this.texts.get('attendence.Status')),
    );
  }
}
