/*
 * Shows an employee the students' leave in two lists that come from one reply. Each entry of
 * `lists` has the `flag` that the popover takes as the record's kind: `stuleave` can be answered
 * there, `approve` can only be read. Both read `leaves` through functions, so a reload renews them
 * together.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { LeaveProvider } from '../../../services/leave-provider';
import { spanOf } from '../moments';
import { recordOpener } from '../record-opener';

/** The students' leave that an employee answers. */
@Component({
  selector: 'app-student-leave-approval',
  imports: [
    EmptyNote,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './student-leave-approval.html',
})
export class StudentLeaveApprovalPage {
  private readonly empLeave = inject(LeaveProvider);

  /**
   * Before the first reply `value()` may be undefined, which is why both lists read it with `?.`.
   */
  protected readonly leaves = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.empLeave.stuEmpLeaveList({ user_id: uniqueid }, access_token),
    onEnter: true,
    waiting: 'showloder.loading_list',
    crash: ['error in empstuleave approval', 'getleavedata'],
  });
  /** Those that wait for an answer, and those that have one. */
  protected readonly lists = [
    {
      flag: 'stuleave',
      rows: unroll(() => this.leaves.value()?.manage_leave_approval),
      none: 'Leave Request.none_waits',
      icon: 'checkbox-outline',
    },
    {
      flag: 'approve',
      rows: unroll(() => this.leaves.value()?.manage_student_leave_status),
      none: 'Leave Request.No Leave Request',
      icon: 'file-tray',
    },
  ] as const;
  /**
   * The popover gets the whole reply, not just one list, so it still finds a leave that has moved
   * from `manage_leave_approval` to `manage_student_leave_status`. Closing it asks for `leaves`
   * again.
   */
  protected readonly stuLeave = recordOpener(this.leaves);
  protected readonly spanOf = spanOf;
}
