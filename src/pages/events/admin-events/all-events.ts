import { Component, inject, input, linkedSignal, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { EmptyNote } from '../../../components/empty-note';
import { RecordCard } from '../../../components/record-card/record-card';
import { classWords } from '../../../core/class-words';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe, Texts } from '../../../core/texts';
import { type AdminEventEntry, EventProvider } from '../../../services/event-provider';
import type { EventFilterSelection } from '../event-filter';
import { WhenSeen } from '../when-seen';

const pageSize = 10;

/** All events of the institute, or those that a filter leaves. More come as the user scrolls. */
@Component({
  selector: 'app-all-events',
  imports: [EmptyNote, IonButton, IonSpinner, RecordCard, TextPipe, WhenSeen],
  templateUrl: './all-events.html',
  styleUrl: './all-events.css',
})
export class AllEvents {
  private readonly eventProvider = inject(EventProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  readonly filter = input.required<EventFilterSelection>();
  readonly deleted = output();

  protected readonly course_batch = classWords();
  protected readonly datavalue = linkedSignal<EventFilterSelection, readonly AdminEventEntry[]>({
    source: this.filter,
    computation: () => [],
  });
  /** The page asked for last. */
  private readonly page = linkedSignal({
    source: this.filter,
    computation: () => ({ currIndex: 0 }),
  });
  protected readonly isWhole = linkedSignal({ source: this.filter, computation: () => false });

  protected readonly eventList = loaded({
    params: () => ({ filter: this.filter(), page: this.page() }),
    ask: ({ uniqueid: user_id, access_token }, { filter, page }) => {
      const from_limit = page.currIndex * pageSize;
      const data = {
        user_id,
        user_type: filter.getUsertype,
        from_date: filter.getfromdate,
        to_date: filter.getenddate,
        course_id: filter.getCousrename,
        batch_id: filter.getSectionname,
        designation_id: filter.Getdesignation,
        from_limit,
        to_limit: from_limit + pageSize - 1,
      };
      return this.eventProvider.getEventsData({ data }, access_token);
    },
    waiting: false,
    expired: this.texts.get('network.title'),
    answered: ({ status, data }) => this.add(status === '200' ? entriesOf(data) : []),
  });

  protected doInfinite() {
    this.page.update(({ currIndex }) => ({ currIndex: currIndex + 1 }));
  }

  protected async openPopoverNotice(data: AdminEventEntry) {
    const answer = await this.navigation.openPopover(
      'AdminEventsViewPage',
      { data, zero: 0 },
      { cssClass: 'custom-popover' },
    );
    if (answer !== 'deleted') return;
    this.datavalue.update((events) => events.filter((event) => event !== data));
    // One that was on the next page has moved up to this one, which comes again before the next.
    this.page.update((page) => ({ ...page }));
    this.deleted.emit();
  }

  protected openPopoverNotice1({ stu_batch_id, emp_batch_id }: AdminEventEntry) {
    const sections = entriesOf(stu_batch_id);
    const whom = sections.length ? sections : entriesOf(emp_batch_id);
    return this.navigation.openPopover(
      'AdminEventsViewPage',
      { wholedata: whom.map(({ name }) => name), one: 1 },
      { cssClass: 'custom-popover' },
    );
  }

  /** The list may have moved since the last page: what is there already does not come twice. */
  private add(events: readonly AdminEventEntry[]) {
    const known = new Set(this.datavalue().map(({ event_id }) => event_id));
    const added = events.filter(({ event_id }) => !known.has(event_id));
    this.datavalue.update((all) => [...all, ...added]);
    this.isWhole.set(!added.length);
  }
}
