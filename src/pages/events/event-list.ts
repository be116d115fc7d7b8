/*
 * Shows events as cards, as unroll gives them out, and opens the tapped one in a popover. The list
 * input carries both the events and the reply they came with: the events fill the rows, while the
 * reply decides on the note for status "400" and is what app-try-again works on.
 */
import { Component, inject, input } from '@angular/core';
import { EmptyNote } from '../../components/empty-note';
import { ListEnd, unroll } from '../../components/list-end';
import { RecordCard } from '../../components/record-card/record-card';
import { TryAgain } from '../../components/try-again';
import type { Loaded } from '../../core/loaded';
import { Navigation } from '../../core/navigation';
import type { Answer } from '../../core/server';
import { TextPipe } from '../../core/texts';
import type { EventEntry } from '../../services/event-provider';

/** Events with their first day. A tap opens one. */
@Component({
  selector: 'app-event-list',
  imports: [EmptyNote, ListEnd, RecordCard, TextPipe, TryAgain],
  template: `
    @for (event of rows.shown(); track $index) {
      <app-record-card
        [title]="event.event_title"
        [aside]="event.event_start_date"
        (opened)="openPopoverEvent(event)"
      >
        <p class="app-line">{{ event.event_detail }}</p>
      </app-record-card>
    }
    <app-list-end [list]="rows" />
    @if (list().from.value()?.status === '400') {
      <app-empty-note [text]="'events.no_events' | text" icon="md-calendar" />
    }
    <app-try-again [list]="list().from" />
  `,
})
export class EventList {
  private readonly navigation = inject(Navigation);

  readonly list = input.required<{
    /** The reply that brings them. */
    from: Loaded<Answer>;
    events: readonly EventEntry[] | undefined;
  }>();
  /**
   * Handed over as a function, so that the rows can follow when the input changes.
   */
  protected readonly rows = unroll(() => this.list().events);

  /**
   * The title is taken out because the popover's input is called title; the other fields keep
   * their names.
   */
  protected openPopoverEvent({ event_title, ...event }: EventEntry) {
    const { event_detail, event_start_date, event_end_date, event_type } = event;
    return this.navigation.openPopover(
      'EventPopoverPage',
      { title: event_title, event_detail, event_start_date, event_end_date, event_type },
      { cssClass: 'custom-popover' },
    );
  }
}
