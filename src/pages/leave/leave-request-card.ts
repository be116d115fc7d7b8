/*
 * Draws one incoming leave request as a card with its status, leave type, reason and days. It
 * opens nothing itself but passes the card's `opened` on, so the parent decides what follows.
 */
import { Component, input, output } from '@angular/core';
import { RecordCard } from '../../components/record-card/record-card';
import { Status } from '../../components/status';
import type { IncomingLeaveRequest } from '../../services/admin-dashboard/leave';
import { spanOf } from './moments';

/** A colleague's leave in a list, for the user to answer. */
@Component({
  selector: 'app-leave-request-card',
  imports: [RecordCard, Status],
  template: `
    <app-record-card [title]="title()" (opened)="opened.emit()">
      <app-status [text]="request().status" />
      <span>{{ request().emp_leave_type }}</span>
      <span class="app-line">{{ request().reason }}</span>
      <span>{{ spanOf(request()) }}</span>
    </app-record-card>
  `,
})
export class LeaveRequestCard {
  readonly request = input.required<IncomingLeaveRequest>();
  readonly title = input.required<string>();
  readonly opened = output();

  /**
   * Templates reach only members of their class, hence the field. A leave that starts and ends on
   * 2026-07-01 shows that date once.
   */
  protected readonly spanOf = spanOf;
}
