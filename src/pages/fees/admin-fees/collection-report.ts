import { Component, computed, inject, linkedSignal, model } from '@angular/core';
import { DateField } from '../../../components/date-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { RecordCard } from '../../../components/record-card/record-card';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import type { FeeTransaction } from '../../../services/admin-report/fees';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import { FeeTotals } from '../fee-totals';
import { ListEnd } from '../list-end';
import type { FeeFilter } from './fee-filter';

/** So many cards are drawn at once: a year has thousands of payments. */
const portion = 40;

/** What was paid, by whom. */
@Component({
  selector: 'app-collection-report',
  imports: [DateField, Details, EmptyNote, FeeTotals, ListEnd, RecordCard, TextPipe],
  templateUrl: './collection-report.html',
})
export class CollectionReport {
  private readonly attend = inject(AdminReportProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  protected readonly texts = inject(Texts);

  readonly filter = model.required<FeeFilter>();

  readonly report = loaded({
    params: () => this.filter().query,
    ask: ({ uniqueid, access_token }, query) =>
      this.attend.getcollectionreport({ user_id: uniqueid, ...query }, access_token),
    offline: 'ask',
    waiting: 'showloder.Wait',
    locked: true,
  });
  protected readonly transactions = computed(
    () => this.report.value()?.fee_transactions_list ?? [],
  );
  protected readonly drawn = linkedSignal({
    source: this.transactions,
    computation: () => portion,
  });

  /** The dates of the filter are the same. */
  protected CallAPI(dates: { from_date: string } | { to_date: string }) {
    this.filter.update((filter) => ({
      ...filter,
      period: 'custom',
      query: { ...filter.query, ...dates },
    }));
  }

  protected drawMore() {
    this.drawn.update((drawn) => drawn + portion);
  }

  protected feedetails(data: FeeTransaction) {
    return this.server.whenOnline(() => this.navigation.push('AdminFeesCollectionPage', { data }));
  }
}
