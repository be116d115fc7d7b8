/*
 * Lays out one event in a popover frame: title, type, detail, then first and last day. The caller
 * brings the event and the text keys for its labels, so that different popovers can word them in
 * their own way.
 */
import { Component, input } from '@angular/core';
import { Detail, Details } from '../../components/details';
import { PopoverFrame } from '../../components/popover-frame';
import { type TextKey, TextPipe } from '../../core/texts';
import type { EventEntry } from '../../services/event-provider';

/** An event in full, in a popover. What is placed inside stands below it. */
@Component({
  selector: 'app-event-view',
  imports: [Detail, Details, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame quiet [title]="labels().heading | text">
      <h3>{{ event().event_title }}</h3>
      <app-details small [rows]="[[labels().type | text, event().event_type]]" />
      <app-details>
        <div plain [appDetail]="labels().detail | text">{{ event().event_detail }}</div>
      </app-details>
      <app-details
        small
        [rows]="[
          [labels().start | text, event().event_start_date],
          [labels().end | text, event().event_end_date],
        ]"
      />
      <ng-content />
    </app-popover-frame>
  `,
})
export class EventView {
  readonly labels =
    input.required<Record<'heading' | 'type' | 'detail' | 'start' | 'end', TextKey>>();
  /**
   * Partial, as EventPopoverPage builds it from optional inputs; a field may be undefined.
   */
  readonly event = input.required<Partial<EventEntry>>();
}
