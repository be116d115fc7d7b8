/*
 * Shows the payments that a filter leaves, with a line of words that says how it narrows them. The
 * filter is a model shared with the parent: its query is the parameter of the request, while its
 * names and period serve the wording. Changing a date here writes to that same filter, so the
 * words and the request follow together.
 */
import { Component, computed, inject, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DateField } from '../../../components/date-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { RecordCard } from '../../../components/record-card/record-card';
import { TryAgain } from '../../../components/try-again';
import { classWords } from '../../../core/class-words';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import type { FeeTransaction } from '../../../services/admin-report/fees';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import { FeeTotals } from '../fee-totals';
import { type FeeFilter, labels, narrowedBy, noFilter, periods } from './fee-filter';

/** What was paid, by whom. */
@Component({
  selector: 'app-collection-report',
  imports: [
    DateField,
    Details,
    EmptyNote,
    FeeTotals,
    IonIcon,
    ListEnd,
    RecordCard,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './collection-report.html',
  styles: `
    .narrowing {
      display: flex;
      align-items: center;
      width: fit-content;
      margin: 0 var(--velo-space);
      padding-inline-start: var(--velo-space);
      border-radius: var(--velo-radius-round);
      background: var(--velo-waiting-ground);
      color: var(--velo-waiting);
      font-weight: 600;
      overflow-wrap: anywhere;
    }

    .narrowing button {
      display: grid;
      flex: none;
      place-content: center;
      width: 44px;
      height: 44px;
      background: none;
      color: inherit;
      font-size: var(--velo-icon-small);
    }
  `,
})
export class CollectionReport {
  private readonly attend = inject(AdminReportProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  protected readonly texts = inject(Texts);

  readonly filter = model.required<FeeFilter>();

  private readonly words = classWords();
  protected readonly noFilter = noFilter;
  /** What the filter leaves of the payments: "Payment type: Cheque". */
  protected readonly narrowing = computed(() => {
    // A filter without a period counts as a custom one, and its dates are then described by their
    // labels alone.
    const { names, period = 'custom' } = this.filter();
    const parts = narrowedBy(this.filter()).map((field) => {
      const label = field === 'batch_id' ? this.words().batch : this.texts.get(labels[field]);
      // The stored name is shown, because the query may hold only an id: "3" with the name
      // "Cheque" reads "Payment type: Cheque".
      if (field !== 'from_date' && field !== 'to_date') return `${label}: ${names[field]}`;
      return period === 'custom' ? label : this.texts.get(periods[period]);
    });
    // A preset period gives the same text for from_date and to_date. The set drops the second, so
    // "This month", "This month" and "Batch: 5 A" become "This month, Batch: 5 A".
    return [...new Set(parts)].join(', ');
  });

  readonly report = loaded({
    // Only the query is watched. The parent makes a new one whenever a filter is applied, and that
    // is what makes an unchanged filter ask again.
    params: () => this.filter().query,
    ask: ({ uniqueid, access_token }, query) =>
      this.attend.getcollectionreport({ user_id: uniqueid, ...query }, access_token),
    offline: 'ask',
    waiting: 'showloder.Wait',
    locked: true,
  });
  protected readonly rows = unroll(() => this.report.value()?.fee_transactions_list);

  /** The dates of the filter are the same. */
  protected CallAPI(dates: { from_date: string } | { to_date: string }) {
    // The argument has one of the two dates, so the spread replaces that one and keeps the other.
    // The period must become custom with it, or the line of words would still name a preset that
    // the days no longer match.
    this.filter.update((filter) => ({
      ...filter,
      period: 'custom',
      query: { ...filter.query, ...dates },
    }));
  }

  protected feedetails(data: FeeTransaction) {
    // The whole payment goes along under the name of that page's data input, so the page needs no
    // request for it.
    return this.server.whenOnline(() => this.navigation.push('AdminFeesCollectionPage', { data }));
  }
}
