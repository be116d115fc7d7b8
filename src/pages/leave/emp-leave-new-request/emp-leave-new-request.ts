/*
 * Loads two lists for an employee: the leave that colleagues ask for, and the lessons they want
 * taken over. Each has its own request, its own rows and its own opener, so one can be shown while
 * the other is still loading. The statuses of the lessons alone decide which list is put in front.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { LeaveProvider } from '../../../services/leave-provider';
import { LeaveRequestCard } from '../leave-request-card';
import { recordOpener } from '../record-opener';

/** What colleagues ask of an employee: leave to be answered, and lessons to be taken over. */
@Component({
  selector: 'app-emp-leave-new-request',
  imports: [
    EmptyNote,
    IonContent,
    LeaveRequestCard,
    ListEnd,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './emp-leave-new-request.html',
  styleUrl: '../leave.css',
})
export class EmpLeaveNewRequestPage {
  private readonly empLeave = inject(LeaveProvider);

  /**
   * Asked for separately from the lessons below, with the same user and token, so a failure of one
   * request leaves the other's value alone.
   */
  protected readonly empRequestList = loaded({
    ask: ({ uniqueid, access_token }) => this.empLeave.EmpLeaveRequest(uniqueid, access_token),
    onEnter: true,
    waiting: false,
    crash: ['error in empleaves', 'getleavedata'],
  });
  protected readonly empSubstitueList = loaded({
    ask: ({ uniqueid, access_token }) => this.empLeave.EmpSubstituteRequest(uniqueid, access_token),
    onEnter: true,
    waiting: false,
  });

  protected readonly leaves = unroll(() => this.empRequestList.value()?.leave_request_list);
  protected readonly lessons = unroll(() => this.empSubstitueList.value()?.substitute_list);
  /** A lesson that nobody gives yet must not be overlooked behind the first tab. */
  protected readonly newest = computed(() => {
    // Only the lessons are looked at. The result does not wait for the leave requests and does not
    // change with them.
    const reply = this.empSubstitueList.value();
    const lessons = entriesOf(reply?.substitute_list);
    // Before the reply this is undefined, so nothing is chosen yet. After it, one pending lesson
    // gives 1, and none, or an empty list, gives 0.
    return reply && Number(lessons.some(({ status }) => status === 'Pending'));
  });

  /**
   * The list that the record comes from stands first and the other second. The next line has them
   * the other way round, and the order must be kept for each.
   */
  protected readonly openLeave = recordOpener(this.empRequestList, this.empSubstitueList);
  protected readonly openLesson = recordOpener(this.empSubstitueList, this.empRequestList);
}
