/*
 * Loads leave requests and permission requests for an administrator, each list with a date signal
 * of its own, so that choosing a day for one leaves the other as it is. The replies feed the rows
 * on screen, the openers for a tapped record, and the choice of which list to show first. Creating
 * the page also sets the session's leave count to zero and reports the notifications of one type
 * as read.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdminMessageProvider } from '../../../services/admin-message-provider';
import { LeaveRequestCard } from '../leave-request-card';
import { hoursOf } from '../moments';
import { recordOpener } from '../record-opener';
import { NoneOnDay } from './none-on-day';

/** The employees' leave and permissions, by day, for an administrator to answer. */
@Component({
  selector: 'app-admin-leave-request',
  imports: [
    DateField,
    IonContent,
    LeaveRequestCard,
    ListEnd,
    NoneOnDay,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-leave-request.html',
  styleUrl: '../leave.css',
})
export class AdminLeaveRequestPage {
  private readonly adminsum = inject(AdminDashboardProvider);
  private readonly dmessage = inject(AdminMessageProvider);

  /** Empty for every day. */
  protected readonly leaveDate = signal('');
  /**
   * `params` hands the chosen date to `ask` as its second argument, so the request is built from
   * the value passed in and not from a read of the signal.
   */
  protected readonly empRequestList = loaded({
    params: this.leaveDate,
    ask: ({ uniqueid, access_token }, date) =>
      this.adminsum.adminleavareq({ user_id: uniqueid, date }, access_token),
    onEnter: true,
    crash: ['error in empleaves', 'getleavedata'],
  });
  protected readonly leaves = unroll(() => this.empRequestList.value()?.leave_request_list);
  protected readonly openLeave = recordOpener(this.empRequestList);

  protected readonly permissionDate = signal('');
  /**
   * The call wants a name beside the date. It is a constant here, so for one user only the date
   * changes the request.
   */
  protected readonly getpermissionlist = loaded({
    params: this.permissionDate,
    ask: ({ uniqueid, access_token }, date) =>
      this.adminsum.permissionreqlist({ user_id: uniqueid, employee_name: '', date }, access_token),
    onEnter: true,
  });
  protected readonly permissions = unroll(
    () => this.getpermissionlist.value()?.permissions_request_list,
  );
  protected readonly openPermission = recordOpener(this.getpermissionlist);

  protected readonly hoursOf = hoursOf;

  /** Where something waits; where both do, leave comes first. */
  protected readonly newest = computed(() => {
    // Both values are read before the check, so the result depends on both lists from its first
    // run. Until both replies are there, it stays undefined.
    const [leaves, permissions] = [this.empRequestList.value(), this.getpermissionlist.value()];
    if (!leaves || !permissions) return undefined;
    // The comparison is exact, capital letter included.
    const waits = ({ status }: { status: string }) => status === 'Pending';
    const isLeave = entriesOf(leaves.leave_request_list).some(waits);
    // With no leave pending and one permission pending this gives 1. Pending leave gives 0
    // whatever the permissions hold, and so does nothing pending at all.
    return !isLeave && entriesOf(permissions.permissions_request_list).some(waits) ? 1 : 0;
  });

  constructor() {
    // The result is dropped on purpose: the constructor cannot wait for the write.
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
