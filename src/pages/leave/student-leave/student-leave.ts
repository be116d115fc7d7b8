/*
 * Shows a student's leave requests, newest state as the server sends it, and leads on to a record
 * or to the form for a new request. The reply held in leaves feeds the template, which turns it
 * into a list and draws one card for each entry. A tap on a card hands the entry to stuLeave
 * together with a flag, and the floating button goes to the apply page. The empty note appears for
 * status '400' as well as for a list without entries.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { LeaveProvider } from '../../../services/leave-provider';
import { spanOf } from '../moments';
import { recordOpener } from '../record-opener';
import { tones } from '../tones';

/** What leave a student has asked for. */
@Component({
  selector: 'app-student-leave',
  imports: [EmptyNote, FloatingButton, IonContent, PageHeader, RecordCard, Status, TextPipe],
  template: `
    <app-page-header [title]="'emp_leaves.title' | text" />

    <ion-content>
      @if (leaves.value(); as reply) {
        @let list = entriesOf(reply.stu_leave_list);
        @for (leave of list; track $index) {
          <app-record-card
            [title]="leave.leave_type"
            (opened)="stuLeave({ leavereq: leave, flag: 'stuappleave' })"
          >
            <app-status [text]="leave.approval_order" [tones]="tones" />
            <span class="app-line">{{ leave.reason }}</span>
            <span>{{ spanOf(leave) }}</span>
          </app-record-card>
        }
        @if (reply.status === '400' || !list.length) {
          <app-empty-note [text]="'Leave Request.No Leave Request' | text" />
        }
      }
      <app-floating-button
        icon="create"
        [label]="'emp_leaves.apply' | text"
        (click)="applyLeave()"
      />
    </ion-content>
  `,
  styleUrl: '../leave.css',
})
export class StudentLeavePage {
  private readonly empLeave = inject(LeaveProvider);
  private readonly navigation = inject(Navigation);

  /**
   * Takes no params, so nothing chosen on this page changes what is asked. onEnter matters because
   * applyLeave leaves for the form, and the student may come back to a list that has changed.
   */
  protected readonly leaves = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.empLeave.stuLeaveList({ user_id: uniqueid }, access_token),
    onEnter: true,
  });
  /**
   * Is built from leaves, so it has to stand below that field: class fields get their values from
   * top to bottom.
   */
  protected readonly stuLeave = recordOpener(this.leaves);
  /**
   * A template reaches only members of its class, so the imported table and the two functions
   * below are repeated as fields.
   */
  protected readonly tones = tones;
  protected readonly entriesOf = entriesOf;
  protected readonly spanOf = spanOf;

  protected applyLeave() {
    return this.navigation.push('StudentLeaveApplyPage');
  }
}
