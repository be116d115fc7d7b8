import { Component, type OnInit, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { PageHeader } from '../../../components/page-header';
import { Person } from '../../../components/person';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { AdminMessageProvider, type EmployeeList } from '../../../services/admin-message-provider';
import { ProfileView } from '../profile-view';

/** The employees of a department or of a designation. */
@Component({
  selector: 'app-admin-employee-details',
  imports: [IonContent, IonItem, IonList, PageHeader, Person, TextPipe],
  templateUrl: './admin-employee-details.html',
})
export class AdminEmployeeDetailsPage implements OnInit {
  private readonly alerts = inject(Alerts);
  private readonly dmessage = inject(AdminMessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly profiles = inject(ProfileView);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** Whether `id` is that of a department or of a designation. */
  readonly key = input.required<'dept' | 'des'>();
  readonly id = input.required<string>();

  protected readonly employees = signal<NonNullable<EmployeeList['data']>>([]);

  ngOnInit() {
    void this.getEmpDetails();
  }

  protected async studentdetails(id: string) {
    const reply = await this.profiles.open(id, 'emp', { failure: 'back' });
    if (reply?.mstatus === '400') await this.alert(reply.message);
  }

  private async getEmpDetails() {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const request = {
      user_id: uniqueid,
      emp_designation_id: this.key() === 'des' ? this.id() : '',
      emp_department_id: this.key() === 'dept' ? this.id() : '',
    };
    const reply = await this.server.load(
      () => this.dmessage.getemployeelist(request, access_token),
      { offline: 'ask' },
    );
    if (reply?.status === '400') await this.alert(reply.message);
    else this.employees.set(reply?.data ?? []);
  }

  /** The server refuses: there is nothing to do here. */
  private async alert(message: string) {
    const screen = this.navigation.stack().at(-1);
    await this.alerts.show(this.texts.get('attendence.Status'), message);
    await this.navigation.leave(screen);
  }
}
