/*
 * Turns the single values a popover is opened with into one event for EventView, and hands it the
 * text keys for the labels.
 */
import { Component, computed, input } from '@angular/core';
import { EventView } from '../event-view';

/** An event in full. */
@Component({
  selector: 'app-event-popover',
  imports: [EventView],
  template: `<app-event-view [labels]="labels" [event]="event()" />`,
})
export class EventPopoverPage {
  /**
   * These names have to match the keys that openPopoverEvent() in EventList sends.
   */
  readonly title = input<string>();
  readonly event_type = input<string>();
  readonly event_detail = input<string>();
  readonly event_start_date = input<string>();
  readonly event_end_date = input<string>();

  protected readonly event = computed(() => ({
    event_title: this.title(),
    event_type: this.event_type(),
    event_detail: this.event_detail(),
    event_start_date: this.event_start_date(),
    event_end_date: this.event_end_date(),
  }));
  /**
   * The literal types kept by "as const" let the keys pass as TextKey.
   */
  protected readonly labels = {
    heading: 'emp_event_popover.title',
    type: 'emp_event_popover.Event_Type',
    detail: 'emp_event_popover.Event_Detail',
    start: 'emp_event_popover.Start_Date',
    end: 'emp_event_popover.End_Date',
  } as const;
}
