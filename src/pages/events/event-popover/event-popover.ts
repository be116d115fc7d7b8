import { Component, input } from '@angular/core';
import { Details } from '../../../components/details';
import { PopoverFrame } from '../../../components/popover-frame';
import { TextPipe } from '../../../core/texts';

/** An event in full. */
@Component({
  selector: 'app-event-popover',
  imports: [Details, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'emp_event_popover.title' | text">
      <strong>{{ title() }}</strong>
      <app-details
        [rows]="[
          ['emp_event_popover.Event_Type' | text, event_type()],
          ['emp_event_popover.Event_Detail' | text, event_detail()],
          ['emp_event_popover.Start_Date' | text, event_start_date()],
          ['emp_event_popover.End_Date' | text, event_end_date()],
        ]"
      />
    </app-popover-frame>
  `,
})
export class EventPopoverPage {
  readonly title = input<string>();
  readonly event_type = input<string>();
  readonly event_detail = input<string>();
  readonly event_start_date = input<string>();
  readonly event_end_date = input<string>();
}
