/*
 * Loads events page by page and gathers them in `datavalue`, which the template shows through
 * `rows`. A request depends on two signals, the filter and the limits: a new filter starts again
 * at the first page, while scrolling moves the limits on. Each answer goes through `take()`, which
 * joins it to the rows, notes where the next page begins and decides whether the end is reached.
 * Popovers open from here and can ask for a reload through `source`.
 */
import { Component, computed, inject, linkedSignal, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, type Unrolled } from '../../../components/list-end';
import { RecordCard } from '../../../components/record-card/record-card';
import { TryAgain } from '../../../components/try-again';
import { classWords } from '../../../core/class-words';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe, Texts } from '../../../core/texts';
import { type AdminEventEntry, EventProvider } from '../../../services/event-provider';
import { type EventFilterSelection, isNarrowed, noSelection } from '../event-filter';

const pageSize = 10;

/** All events of the institute, or those that a filter leaves. More come as the user scrolls. */
@Component({
  selector: 'app-all-events',
  imports: [Details, EmptyNote, IonButton, ListEnd, RecordCard, TextPipe, TryAgain],
  templateUrl: './all-events.html',
  styleUrl: './all-events.css',
})
export class AllEvents {
  private readonly eventProvider = inject(EventProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  /**
   * The state below is linked to this signal by identity. A new object with the same content
   * therefore also empties the list and starts over.
   */
  readonly filter = model.required<EventFilterSelection>();
  /** An event was deleted, or may have been. */
  readonly changed = output();

  protected readonly isNarrowed = isNarrowed;
  protected readonly noSelection = noSelection;
  private readonly course_batch = classWords();

  /**
   * Writable, yet emptied whenever the filter changes, so rows of the old filter do not stand
   * among those of the new one.
   */
  private readonly datavalue = linkedSignal<EventFilterSelection, readonly AdminEventEntry[]>({
    source: this.filter,
    computation: () => [],
  });
  /** What is asked for: the first row and the last, counted from 0. */
  private readonly limits = linkedSignal({
    source: this.filter,
    computation: () => ({ from: 0, to: pageSize - 1 }),
  });
  /** Where the next page begins. */
  private next = 0;
  /**
   * True once an answer has added no row; a new filter sets it back.
   */
  protected readonly isWhole = linkedSignal({ source: this.filter, computation: () => false });

  protected readonly eventList = loaded({
    params: () => ({ filter: this.filter(), limits: this.limits() }),
    ask: ({ uniqueid: user_id, access_token }, { filter, limits }) => {
      const data = {
        user_id,
        user_type: filter.getUsertype,
        from_date: filter.getfromdate,
        to_date: filter.getenddate,
        course_id: filter.getCousrename,
        batch_id: filter.getSectionname,
        designation_id: filter.Getdesignation,
        from_limit: limits.from,
        to_limit: limits.to,
      };
      // Both limits count as part of the page: 0 to 9 is the first ten rows, 10 to 19 the next.
      return this.eventProvider.getEventsData({ data }, access_token);
    },
    waiting: false,
    expired: this.texts.get('network.title'),
    // Any status but '200' is taken as an empty answer. On the first page that clears the list, on
    // a later one it keeps the rows and ends the scrolling.
    answered: ({ status, data }) => this.take(status === '200' ? entriesOf(data) : []),
  });
  /**
   * After a failure `hasMore` is false as well, so reaching the end of the list does not send one
   * failing request after another.
   */
  protected readonly rows: Unrolled<AdminEventEntry> = {
    shown: this.datavalue,
    hasMore: computed(() => !this.isWhole() && this.eventList.state() !== 'failed'),
    more: () => this.doInfinite(),
  };
  /** Asks once more for all that stands there. */
  private readonly source = {
    fresh: (isQuiet?: boolean) => {
      this.changed.emit();
      // Keeps the end and moves the start back to 0: limits of 20 to 29 become 0 to 29. This comes
      // before the reload, and since the start is 0, `take()` replaces the rows instead of adding
      // to them.
      this.limits.update(({ to }) => ({ from: 0, to }));
      return this.eventList.fresh(isQuiet);
    },
  };

  protected doInfinite() {
    // While a page is on its way or has failed, `next` does not yet reflect it. Going on here
    // would ask for the wrong range.
    if (this.eventList.state() !== 'answered') return;
    this.limits.set({ from: this.next, to: this.next + pageSize - 1 });
  }

  protected async openPopoverNotice(data: AdminEventEntry) {
    const answer = await this.navigation.openPopover(
      'AdminEventsViewPage',
      { data, zero: 0, list: this.source },
      { cssClass: 'custom-popover' },
    );
    // Closing the popover in any other way leaves the rows as they are.
    if (answer !== 'deleted') return;
    this.datavalue.update((events) => events.filter(({ event_id }) => event_id !== data.event_id));
  }

  protected openPopoverNotice1(event: AdminEventEntry) {
    const { names, word } = this.audienceOf(event);
    return this.navigation.openPopover(
      'AdminEventsViewPage',
      { wholedata: names, one: 1, word },
      { cssClass: 'custom-popover' },
    );
  }

  /** Sections, or else what the employees are that it is for. */
  protected audienceOf({ stu_batch_id, emp_batch_id }: AdminEventEntry) {
    // Sections take precedence: an event with both sections and designations shows the sections
    // alone. With neither, `names` is empty.
    const sections = entriesOf(stu_batch_id).map(({ name }) => name);
    if (sections.length) return { names: sections, word: this.course_batch().batch };
    const designations = entriesOf(emp_batch_id).map(({ name }) => name);
    return { names: designations, word: this.texts.get('admin_events.designation') };
  }

  /** The list may have moved since the last page: what is there already does not come twice. */
  private take(events: readonly AdminEventEntry[]) {
    const { from } = this.limits();
    // A start of 0 means a first page or a reload, and the old rows are dropped. Otherwise the
    // answer is added behind them.
    const before = from ? this.datavalue() : [];
    const known = new Set(before.map(({ event_id }) => event_id));
    const added = events.filter(({ event_id }) => !known.has(event_id));
    this.datavalue.set([...before, ...added]);
    // A short page does not end the list; an answer without a new row does, be it empty or made up
    // of known ones.
    this.isWhole.set(!added.length);
    // Rounded up to a full page and counted from all rows received, known ones included. From 10
    // with 4 events gives 14, hence 20; a reload from 0 that brings 18 gives 20 too.
    this.next = Math.ceil((from + events.length) / pageSize) * pageSize;
  }
}
