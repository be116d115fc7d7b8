import { Component, inject, input } from '@angular/core';
import { EmptyNote } from '../../components/empty-note';
import { RecordCard } from '../../components/record-card/record-card';
import { entriesOf } from '../../core/lists';
import { Navigation } from '../../core/navigation';
import { TextPipe } from '../../core/texts';
import type { EventEntry } from '../../services/event-provider';

/** Events with their first day. A tap opens one. */
@Component({
  selector: 'app-event-list',
  imports: [EmptyNote, RecordCard, TextPipe],
  template: `
    @for (event of entriesOf(events()); track $index) {
      <app-record-card
        [title]="event.event_title"
        [aside]="event.event_start_date"
        (opened)="openPopoverEvent(event)"
      >
        <p class="app-line">{{ event.event_detail }}</p>
      </app-record-card>
    }
    @if (isEmpty()) {
      <app-empty-note [text]="'events.no_events' | text" icon="md-calendar" />
    }
  `,
})
export class EventList {
  private readonly navigation = inject(Navigation);
  protected readonly entriesOf = entriesOf;

  readonly events = input.required<readonly EventEntry[] | undefined>();
  /** The server has answered that there are none. */
  readonly isEmpty = input.required<boolean>();

  protected openPopoverEvent({ event_title, ...event }: EventEntry) {
    const { event_detail, event_start_date, event_end_date, event_type } = event;
    return this.navigation.openPopover(
      'EventPopoverPage',
      { title: event_title, event_detail, event_start_date, event_end_date, event_type },
      { cssClass: 'custom-popover' },
    );
  }
}
