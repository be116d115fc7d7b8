/*
 * Shows an employee's leave, leave requests and permission requests, all from a single reply, and
 * starts new requests. `createLeave` opens the chooser and uses its answer as the key to the form
 * to push. `tab` is given the ids of both kinds of request from each reply, in the order of the
 * tabs. The helpers for entries, hours and spans are held as members.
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
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { LeaveProvider } from '../../../services/leave-provider';
import { hoursOf, spanOf } from '../moments';
import { recordOpener } from '../record-opener';
import { lowerCaseTones } from '../tones';

/** By the answers of the chooser. */
const forms = {
  1: 'EmpLeaveNewCreatePage',
  2: 'EmpLeaveNewPermissionPage',
  3: 'EmpLeaveCompensationPage',
} as const;

/** What leave an employee has, and what he or she has asked for, in the advance mode. */
@Component({
  selector: 'app-emp-leave-new',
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
  templateUrl: './emp-leave-new.html',
  styleUrl: '../leave.css',
})
export class EmpLeaveNewPage {
  private readonly empLeave = inject(LeaveProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * One reply carries both kinds of request, so a single load on entering renews them together.
   */
  protected readonly empLeaveList = loaded({
    ask: ({ uniqueid, access_token }) => this.empLeave.getEmpNewLeaveData(uniqueid, access_token),
    onEnter: true,
    crash: ['error in empleaves', 'getleavedata'],
  });
  protected readonly open = recordOpener(this.empLeaveList);
  /**
   * A template reaches only members of its class, so the imported functions are held in fields.
   */
  protected readonly entriesOf = entriesOf;
  protected readonly hoursOf = hoursOf;
  protected readonly spanOf = spanOf;

  /**
   * One list of ids for each tab; the first has none, so it stays empty. The prefix keeps leave 7
   * and permission 7 from being taken for the same entry. Without a reply the result is undefined,
   * which differs from a reply with empty lists.
   */
  protected readonly tab = tabOfCreated(0, () => {
    const reply = this.empLeaveList.value();
    const leaves = entriesOf(reply?.leave_request_list);
    const permissions = entriesOf(reply?.permissions_request_list);
    // They are counted apart.
    return (
      reply && [
        [],
        leaves.map(({ leave_request_id }) => `leave ${leave_request_id}`),
        permissions.map(({ permission_request_id }) => `permission ${permission_request_id}`),
      ]
    );
  });

  /** Only "approved" is settled for the good. */
  protected toneOf(status: string) {
    // The status is looked up as it comes, with no change of case. One that the table lacks counts
    // as waiting.
    return lowerCaseTones[status] ?? 'waiting';
  }

  protected createLeave() {
    // Both the chooser and the form are opened inside the function handed to `whenOnline`, so
    // neither appears unless that runs it.
    return this.server.whenOnline(async () => {
      const chosen = await this.navigation.openPopover(
        'EmpLeaveCreatePopoverPage',
        {},
        { cssClass: 'custom-popover' },
      );
      // Closing the chooser without a choice gives undefined, and the page stays. The answer '2'
      // finds the key 2, since object keys are text, and leads to the form for a permission.
      if (chosen) await this.navigation.push(forms[chosen]);
    });
  }
}
