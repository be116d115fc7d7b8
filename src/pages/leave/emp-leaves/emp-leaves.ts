/*
 * Loads an employee's leave data and hands it to the template, along with what the page needs to
 * open a record or start a new application. The reply in `empLeaveList` is the shared state: the
 * opener reloads it once the popover is closed, and `tab` reads the ids of the applied leaves from
 * it.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { tabOfCreated } from '../../../components/tabs/tab-of-created';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { LeaveProvider } from '../../../services/leave-provider';
import { recordOpener } from '../record-opener';
import { lowerCaseTones } from '../tones';

/** What leave an employee has, and what he or she has asked for, in the simple mode. */
@Component({
  selector: 'app-emp-leaves',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './emp-leaves.html',
  styleUrls: ['../leave.css', './emp-leaves.css'],
})
export class EmpLeavesPage {
  private readonly empLeave = inject(LeaveProvider);
  private readonly navigation = inject(Navigation);

  protected readonly empLeaveList = loaded({
    ask: ({ uniqueid, access_token }) => this.empLeave.getLeaveData(uniqueid, access_token),
    onEnter: true,
    crash: ['error in empleaves', 'getleavedata'],
  });
  /**
   * Must come after `empLeaveList`, which it takes at once, and must stay a field initializer,
   * since `recordOpener` calls `inject`.
   */
  protected readonly open = recordOpener(this.empLeaveList);
  protected readonly tones = lowerCaseTones;
  protected readonly entriesOf = entriesOf;

  /**
   * The ids stand at index 1, and index 0 has none: applied leaves 7 and 9 give `[[], [7, 9]]`.
   * Until there is a reply the result is undefined, which keeps "not loaded" apart from "nothing
   * applied for".
   */
  protected readonly tab = tabOfCreated(0, () => {
    const reply = this.empLeaveList.value();
    return reply && [[], entriesOf(reply.applied_leaves).map(({ leave_id }) => leave_id)];
  });

  protected leave() {
    return this.navigation.push('EmpLeaveFormPage');
  }
}
