/*
 * Lists the employees of the one group that `key` and `id` name together, and opens the profile of
 * the one tapped. The reply goes through `unroll`, which feeds the rows to the template. If a
 * profile is answered with status '400', the server's message is shown and the page is left.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { Person } from '../../../components/person';
import { Alerts } from '../../../core/alerts';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe, Texts } from '../../../core/texts';
import { AdminMessageProvider } from '../../../services/admin-message-provider';
import { ProfileView } from '../profile-view';

/** The employees of a department or of a designation. */
@Component({
  selector: 'app-admin-employee-details',
  imports: [EmptyNote, IonContent, IonItem, IonList, ListEnd, PageHeader, Person, TextPipe],
  templateUrl: './admin-employee-details.html',
})
export class AdminEmployeeDetailsPage {
  private readonly alerts = inject(Alerts);
  private readonly dmessage = inject(AdminMessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly profiles = inject(ProfileView);
  private readonly texts = inject(Texts);

  /** Whether `id` is that of a department or of a designation. */
  readonly key = input.required<'dept' | 'des'>();
  readonly id = input.required<string>();
  readonly name = input<string>();

  /**
   * Noted at creation and used after two waits in `studentdetails`, so that `leave` is told which
   * screen is meant, whatever is in front by then.
   */
  private readonly screen = this.navigation.here();

  protected readonly employees = loaded({
    // Both fields are sent, but one alone is filled. With `key` 'des' and `id` '7' the designation
    // is '7' and the department stays empty; with 'dept' it is the other way round.
    ask: ({ uniqueid, access_token }) =>
      this.dmessage.getemployeelist(
        {
          user_id: uniqueid,
          emp_designation_id: this.key() === 'des' ? this.id() : '',
          emp_department_id: this.key() === 'dept' ? this.id() : '',
        },
        access_token,
      ),
    offline: 'ask',
    refused: 'back',
  });
  protected readonly rows = unroll(() => this.employees.value()?.data);

  /**
   * Gets the `id` of an employee, as 'emp' tells `ProfileView`.
   */
  protected async studentdetails(id: string) {
    const reply = await this.profiles.open(id, 'emp', { failure: 'back' });
    // Every other outcome ends here, also when `open` gives back no reply.
    if (reply?.mstatus !== '400') return;
    await this.alerts.show(this.texts.get('attendence.Status'), reply.message);
    await this.navigation.leave(this.screen);
  }
}
