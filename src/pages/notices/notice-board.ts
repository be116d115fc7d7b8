/*
 * Lays out two lists of notices in two tabs and reports taps through its outputs; it neither loads
 * nor opens anything itself. The page around it passes each list with the request that brings it,
 * so that a failed one can be tried again under its own tab. `lists` prepares both for the
 * template, and `newest` tells the tabs where the latest notice stands once both requests have
 * ended.
 */
import { Component, computed, input, output } from '@angular/core';
import { EmptyNote } from '../../components/empty-note';
import { FormattedText } from '../../components/formatted-text/formatted-text';
import { ListEnd, unroll } from '../../components/list-end';
import { RecordCard } from '../../components/record-card/record-card';
import { placeOfNewest } from '../../components/tabs/place-of-newest';
import { Tabs } from '../../components/tabs/tabs';
import { TryAgain } from '../../components/try-again';
import type { Loaded } from '../../core/loaded';
import type { NoticeEntry } from '../../services/notice-provider';

/**
 * The notices stand apart from their request because a page may reshape the entries first, or take
 * both lists from one reply. `isEmpty` is left to the page too, as some go by a status and others
 * by the length.
 */
interface List {
  notices: readonly NoticeEntry[] | null | undefined;
  /** The server has answered that there are none. */
  isEmpty: boolean;
  /** The reply that brings them. */
  from: Loaded<unknown>;
}

/** Notices to the user's own role, and beside them those to everybody. A tap opens one. */
@Component({
  selector: 'app-notice-board',
  imports: [EmptyNote, FormattedText, ListEnd, RecordCard, Tabs, TryAgain],
  template: `
    <app-tabs
      [labels]="labels()"
      [newest]="newest()"
      (opened)="$event === 1 && generalShown.emit()"
    >
      @for (list of lists; track $index; let isGeneral = $last) {
        <section>
          @for (notice of list.rows.shown(); track $index) {
            <app-record-card
              [title]="notice.notice_title"
              [aside]="notice.notice_date"
              (opened)="isGeneral ? generalOpened.emit(notice) : ownOpened.emit(notice)"
            >
              <app-formatted-text preview [html]="notice.notice_description" />
            </app-record-card>
          }
          <app-list-end [list]="list.rows" />
          @if (list.all().isEmpty) {
            <app-empty-note [text]="emptyText()" icon="md-desktop" />
          }
          <app-try-again [list]="list.all().from" />
        </section>
      }
    </app-tabs>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class NoticeBoard {
  /** Of the two lists. */
  readonly labels = input.required<readonly [own: string, general: string]>();
  readonly emptyText = input.required<string>();
  readonly own = input.required<List>();
  readonly general = input.required<List>();
  readonly ownOpened = output<NoticeEntry>();
  readonly generalOpened = output<NoticeEntry>();
  /** The user turns to the general list, or taps its tab once more. */
  readonly generalShown = output();

  /**
   * The order is fixed: the template takes index 1, the last, for the general list. The inputs are
   * stored as signals and read later, since reading a required input while the class is being
   * built would throw.
   */
  protected readonly lists = [this.own, this.general].map((all) => ({
    all,
    rows: unroll(() => all().notices ?? []),
  }));
  /**
   * Stays undefined until both requests have answered or failed; otherwise the list that came
   * first would win just for being early. A failed request no longer holds the other back. The
   * notices go in as own, then general, so that a place in the array is the place of a tab.
   */
  protected readonly newest = computed(() => {
    const lists = [this.own(), this.general()];
    const areKnown = lists.every(({ from }) => ['answered', 'failed'].includes(from.state()));
    const notices = lists.map(({ notices }) =>
      (notices ?? []).map(({ notice_id: id, notice_date: date }) => ({ id, date })),
    );
    return areKnown ? placeOfNewest(notices) : undefined;
  });
}
