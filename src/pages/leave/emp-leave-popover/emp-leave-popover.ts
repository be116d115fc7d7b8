import {
  Component,
  Injector,
  type OnInit,
  computed,
  inject,
  input,
  runInInjectionContext,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { ObservableInput } from 'rxjs';
import { Decision } from '../../../components/decision';
import { Detail, Details } from '../../../components/details';
import { PopoverFrame } from '../../../components/popover-frame';
import { Status } from '../../../components/status';
import { Alerts } from '../../../core/alerts';
import type { Asked } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import type { ApiResponse } from '../../../core/requests';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { type AnswerStatus, LeaveProvider } from '../../../services/leave-provider';
import { isAhead } from '../moments';
import { latestOf, marksOf } from './latest-record';
import { type LeaveRecord, type Records, rowsOf } from './record-rows';

type Id = string | number;
type Request = (user_id: string, token: string) => ObservableInput<ApiResponse>;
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
  imports: [Decision, Detail, Details, IonButton, PopoverFrame, Status, TextPipe],
  templateUrl: './emp-leave-popover.html',
  styleUrls: ['../leave.css', './emp-leave-popover.css'],
})
export class EmpLeavePopoverPage implements OnInit {
  private readonly adminsum = inject(AdminDashboardProvider);
  private readonly alerts = inject(Alerts);
  private readonly empLeave = inject(LeaveProvider);
  private readonly injector = inject(Injector);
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
  /** The list that it was opened from. */
  readonly list = input<Asked<object>>();

  private readonly seen = computed(
    () =>
      ({
        kind: this.RequestList() ?? this.SubstitueList() ?? this.flag(),
        data: this.empleave() ?? this.leavereq() ?? this.subrequest() ?? this.perreqdata(),
      }) as LeaveRecord,
  );
  /** Somebody else may have changed it since it was opened. */
  private readonly latest = computed(() => latestOf(this.seen(), this.list()?.value()));
  /** One that was taken back stays as it was. */
  private readonly record = computed(() => this.latest() ?? this.seen());
  /** Then nothing can be done with it: its taking back may have arrived without an answer. */
  protected readonly isGone = computed(() => !!this.list()?.value() && !this.latest());
  protected readonly key = computed(() => marksOf(this.record()).key);
  protected readonly rows = computed(() => rowsOf(this.record(), this.texts.locale()));
  /** Who asks the user to take over a lesson, and when it is. */
  protected readonly wish = computed(() => {
    const { kind, data } = this.record();
    if (kind !== 'SubstitueList') return undefined;
    const { leave_requested_emp_name: name, date_leave, class_timings } = data;
    return { name, time: `${date_leave} ${class_timings}` };
  });

  /** Takes back what is the user's own, as long as the institute lets them. */
  protected readonly cancelling = computed(() => {
    const { kind, data } = this.record();
    switch (kind) {
      case 'Leave':
        // The last day counts, too.
        if (data.status !== 'pending' || !isAhead(data.end_date, 1)) return undefined;
        return () => this.cancel(data);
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

  protected sending!: ReturnType<EmpLeavePopoverPage['makeSending']>;

  ngOnInit() {
    // Only now is the kind of the record known.
    this.sending = runInInjectionContext(this.injector, () => this.makeSending());
  }

  /** Once accepted or refused, the popover closes when that was read. After a failure it stays. */
  private makeSending() {
    const { kind } = this.record();
    return submission({
      kind,
      about: (seen: LeaveRecord) => marksOf(seen).key,
      source: this.list,
      ask: ({ uniqueid, access_token }, _seen: LeaveRecord, request: Request) =>
        request(uniqueid, access_token),
      // It would overrule what somebody else has decided meanwhile.
      isStill: (list, seen) => this.shownOf(seen) === this.shownOf(latestOf(seen, list) ?? seen),
      failure: kind === 'stuappleave' ? 'back' : 'stay',
      told: 'silent',
      accepted: async ({ message }, seen) => {
        if (kind === 'SubstitueList') void this.close();
        if (kind !== 'Leave') await this.tell(seen, message);
        await this.close();
      },
      refused: async ({ status, message }, seen) => {
        await this.tell(seen, message);
        if (status === '400') await this.close();
      },
    });
  }

  /** What the user is told and offered. Other fields may change by themselves, such as a signed address. */
  private shownOf(record: LeaveRecord) {
    const { show_button, show_dropdown_action } = record.data as Partial<
      Records['RequestList'] & Records['permissionList']
    >;
    const rows = rowsOf(record, this.texts.locale());
    return JSON.stringify([record.kind, rows, show_button, show_dropdown_action]);
  }

  /** The answer may come when the user looks at another record already. */
  private tell(about: LeaveRecord, message = '') {
    const title = this.texts.get('message_create.aler');
    return this.alerts.show(title, `${marksOf(about).name}\n${message}`);
  }

  close() {
    return this.navigation.leave(this.screen);
  }

  private send(request: Request) {
    return this.sending(this.record(), request);
  }

  private cancel({ leave_id, type, reason }: Records['Leave']) {
    return this.server.whenOnline(async () => {
      const answer = await this.alerts.ask(
        this.texts.get('emp_leaves.confirm'),
        `${this.texts.get('emp_leaves.ask_cancel')}\n${type}: ${reason}`,
        [
          { text: this.texts.get('emp_leaves.keep'), role: 'cancel' },
          { text: this.texts.get('emp_leaves.cancel'), role: 'confirm' },
        ],
      );
      if (answer !== 'confirm') return this.close();
      await this.send((user_id, token) =>
        this.empLeave.getCancelLeaveData(user_id, leave_id, token),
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
    return this.send((user_id, token) =>
      this.empLeave.stuCancelLeave({ user_id, leave_id }, token),
    );
  }

  private PostLeaveRequest(leave_request_id: Id, status: AnswerStatus) {
    return this.send((user_id, token) =>
      this.empLeave.RequestLeave({ user_id, leave_request_id, status }, token),
    );
  }

  private PostSubsituteRequest(substitute_request_id: Id, status: AnswerStatus) {
    return this.send((user_id, token) =>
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
}
