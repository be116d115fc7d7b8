/*
 * Shows one memo in a popover, as labelled rows of employee, number of days, date, amount and
 * reason, taken straight from the memo it is given.
 */
import { Component, input } from '@angular/core';
import { Details } from '../../../components/details';
import { PopoverFrame } from '../../../components/popover-frame';
import { TextPipe } from '../../../core/texts';
import type { EmployeeMemo } from '../../../services/admin-dashboard/memos';

/** A memo in full. */
@Component({
  selector: 'app-admin-memo-details',
  imports: [Details, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'general.memo_det' | text">
      <app-details
        [rows]="[
          ['Leave Request.Employee Name' | text, data().employee_name],
          ['hostel.noDays' | text, data().no_of_memo_days],
          ['attendence.date' | text, data().month_year],
          ['general.amount' | text, data().amount],
          ['emp_create_attendance_popover.reason' | text, data().reason],
        ]"
      />
    </app-popover-frame>
  `,
})
export class AdminMemoDetailsPage {
  /**
   * Whoever opens the popover has to pass the memo under this name. Nothing is loaded here, so
   * what is shown is as old as the list that the memo came from.
   */
  readonly data = input.required<EmployeeMemo>();
}
