import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { loaded } from '../../../core/loaded';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdminMessageProvider } from '../../../services/admin-message-provider';
import { spanOf } from '../moments';
import { recordOpener } from '../record-opener';

/** The employees' leave and permissions, by day, for an administrator to answer. */
@Component({
  selector: 'app-admin-leave-request',
  imports: [
    DateField,
    EmptyNote,
    IonContent,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  templateUrl: './admin-leave-request.html',
  styleUrl: '../leave.css',
})
export class AdminLeaveRequestPage {
  private readonly adminsum = inject(AdminDashboardProvider);
  private readonly dmessage = inject(AdminMessageProvider);

  /** Empty for every day. */
  protected readonly leaveDate = signal('');
  protected readonly empRequestList = loaded({
    params: this.leaveDate,
    ask: ({ uniqueid, access_token }, date) =>
      this.adminsum.adminleavareq({ user_id: uniqueid, date }, access_token),
    onEnter: true,
    crash: ['error in empleaves', 'getleavedata'],
  });
  protected readonly openLeave = recordOpener(this.empRequestList);

  protected readonly permissionDate = signal('');
  protected readonly getpermissionlist = loaded({
    params: this.permissionDate,
    ask: ({ uniqueid, access_token }, date) =>
      this.adminsum.permissionreqlist({ user_id: uniqueid, employee_name: '', date }, access_token),
    onEnter: true,
  });
  protected readonly openPermission = recordOpener(this.getpermissionlist);

  protected readonly spanOf = spanOf;

  constructor() {
    void inject(Session).write({ leavecount: 0 });
    // Whoever sees the requests has read what was told of them.
    loaded({
      ask: ({ uniqueid, access_token }) =>
        this.dmessage.Getreadnotify({ user_id: uniqueid, type: '24' }, access_token),
      waiting: false,
      failure: 'stay',
    });
  }
}
