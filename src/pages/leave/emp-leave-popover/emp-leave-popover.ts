import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { ObservableInput } from 'rxjs';
import { Detail, Details } from '../../../components/details';
import { PopoverFrame } from '../../../components/popover-frame';
import { Status } from '../../../components/status';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import type { ApiResponse } from '../../../core/requests';
import { Server } from '../../../core/server';
import { type SendOptions, submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { type AnswerStatus, LeaveProvider } from '../../../services/leave-provider';
import { isAhead } from '../moments';
import { type LeaveRecord, type Records, rowsOf } from './record-rows';

type Id = string | number;
interface Answering {
  offered: readonly string[] | undefined;
  send: (status: AnswerStatus) => unknown;
}

const both = ['Approve', 'Reject'];

/**
 * One record in full, whichever it is: one's own, which may be taken back, or somebody else's, which
 * waits for an answer. Whoever opens it gives the record and the word for its kind.
 */
@Component({
  selector: 'app-emp-leave-popover',
  imports: [Detail, Details, IonButton, PopoverFrame, Status, TextPipe],
  templateUrl: './emp-leave-popover.html',
  styleUrls: ['../leave.css', './emp-leave-popover.css'],
})
export class EmpLeavePopoverPage {
  private readonly adminsum = inject(AdminDashboardProvider);
  private readonly alerts = inject(Alerts);
  private readonly empLeave = inject(LeaveProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);
  private readonly screen = this.navigation.here();

  readonly empleave =
    input<Records['Leave' | 'leaveType' | 'leave_request' | 'permissions_request']>();
  readonly leavereq = input<Records['RequestList' | 'stuleave' | 'approve' | 'stuappleave']>();
  readonly subrequest = input<Records['SubstitueList']>();
  readonly perreqdata = input<Records['permissionList']>();
  readonly flag = input<Exclude<keyof Records, 'RequestList' | 'SubstitueList'>>();
  readonly RequestList = input<'RequestList'>();
  readonly SubstitueList = input<'SubstitueList'>();

  private readonly record = computed(
    () =>
      ({
        kind: this.RequestList() ?? this.SubstitueList() ?? this.flag(),
        data: this.empleave() ?? this.leavereq() ?? this.subrequest() ?? this.perreqdata(),
      }) as LeaveRecord,
  );
  protected readonly rows = computed(() => rowsOf(this.record(), this.texts.locale()));

  /** Takes back what is the user's own, as long as the institute lets them. */
  protected readonly cancelling = computed(() => {
    const { kind, data } = this.record();
    switch (kind) {
      case 'Leave':
        // The last day counts, too.
        if (data.status !== 'pending' || !isAhead(data.end_date, 1)) return undefined;
        return () => this.cancel(data.leave_id);
      case 'leave_request':
        return isAhead(data.end_date) && (() => this.cancelNewLeave(data.leave_request_id));
      case 'permissions_request':
        if (!data.status?.includes('Pend')) return undefined;
        return () => this.cancelPermission(data.permission_request_id);
      case 'stuappleave':
        return isAhead(data.end_date) && (() => this.cancelStuLeave(data.leave_id));
      default:
        return undefined;
    }
  });

  /** What the user may answer to somebody else. */
  protected readonly answering = computed((): Answering | undefined => {
    const { kind, data } = this.record();
    switch (kind) {
      case 'RequestList':
        return {
          offered: data.show_button,
          send: (status) => this.PostLeaveRequest(data.leave_request_id, status),
        };
      case 'SubstitueList':
        return {
          offered: data.status === 'Pending' ? both : [],
          send: (status) => this.PostSubsituteRequest(data.substitute_request_id, status),
        };
      case 'stuleave':
        return { offered: both, send: (status) => this.approveStuLeave(data.id, status) };
      case 'permissionList':
        return {
          offered: data.show_dropdown_action,
          send: (status) => this.approvepermissionLeave(data.permission_request_id, status),
        };
      default:
        return undefined;
    }
  });

  private readonly send = this.sending();
  private readonly sendInSilence = this.sending({ told: 'silent' });
  private readonly sendOrClose = this.sending({ failure: 'back' });
  /** The list behind it is fresh before the message is read. */
  private readonly sendAndClose = this.sending({ accepted: () => this.close() });

  close() {
    return this.navigation.leave(this.screen);
  }

  private cancel(leaveId: Id) {
    return this.server.whenOnline(async () => {
      const question = [
        this.texts.get('emp_leaves.confirm'),
        this.texts.get('emp_leaves.ask_cancel'),
      ] as const;
      if (!(await this.alerts.confirm(...question))) return this.close();
      await this.sendInSilence((user_id, token) =>
        this.empLeave.getCancelLeaveData(user_id, leaveId, token),
      );
    }, 'short alert');
  }

  private cancelNewLeave(leave_id: Id) {
    return this.send((user_id, token) => this.empLeave.CancelLeave({ user_id, leave_id }, token));
  }

  private cancelPermission(permission_request_id: Id) {
    return this.send((user_id, token) =>
      this.empLeave.CancelPermission({ user_id, permission_request_id }, token),
    );
  }

  private cancelStuLeave(leave_id: Id) {
    return this.sendOrClose((user_id, token) =>
      this.empLeave.stuCancelLeave({ user_id, leave_id }, token),
    );
  }

  private PostLeaveRequest(leave_request_id: Id, status: AnswerStatus) {
    return this.send((user_id, token) =>
      this.empLeave.RequestLeave({ user_id, leave_request_id, status }, token),
    );
  }

  private PostSubsituteRequest(substitute_request_id: Id, status: AnswerStatus) {
    return this.sendAndClose((user_id, token) =>
      this.empLeave.SubstituteLeave({ user_id, substitute_request_id, status }, token),
    );
  }

  private approveStuLeave(leave_id: Id, status: AnswerStatus) {
    return this.send((user_id, token) =>
      this.empLeave.stuEmpLeaveApprove({ user_id, leave_id, status }, token),
    );
  }

  private approvepermissionLeave(permission_request_id: string, status: AnswerStatus) {
    return this.send((user_id, token) =>
      this.adminsum.approvepermission({ user_id, permission_request_id, status }, token),
    );
  }

  /** Once accepted or refused, the popover closes when that was read. After a failure it stays. */
  private sending(ways: SendOptions & { told?: 'silent'; accepted?: () => unknown } = {}) {
    const title = this.texts.get('message_create.aler');
    return submission({
      ask: (
        { uniqueid, access_token },
        request: (user_id: string, token: string) => ObservableInput<ApiResponse>,
      ) => request(uniqueid, access_token),
      title,
      refused: async ({ status, message }) => {
        if (!message) return this.server.showFailure();
        await this.alerts.show(title, message);
        if (status === '400') await this.close();
      },
      leadsTo: 'back',
      ...ways,
    });
  }
}
