/*
 * Lists the receipts of a period and sends the approval to cancel one of them. The two dates form
 * the parameters of the list's request. The submission gets a wrapper around the list as its
 * source, so a refresh through it also tells the parent that amounts elsewhere may have changed.
 */
import { Component, inject, output, signal } from '@angular/core';
import { DateField } from '../../../components/date-field';
import { Decision } from '../../../components/decision';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import type { Source } from '../../../core/standings';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { AdminReportProvider } from '../../../services/admin-report-provider';

/** Receipts that were cancelled, or that somebody wants cancelled: administrators approve it. */
@Component({
  selector: 'app-cancelled-receipts',
  imports: [
    DateField,
    Decision,
    Details,
    EmptyNote,
    ListEnd,
    RecordCard,
    Status,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './cancelled-receipts.html',
})
export class CancelledReceipts {
  private readonly attend = inject(AdminReportProvider);

  /** A receipt was cancelled, or may have been: by a colleague, too. */
  readonly changed = output();

  protected readonly from_date = signal('');
  protected readonly to_date = signal('');
  protected readonly receipts = loaded({
    params: () => ({ from_date: this.from_date(), to_date: this.to_date() }),
    ask: ({ uniqueid, access_token }, period) =>
      this.attend.CancelRecipt({ user_id: uniqueid, ...period }, access_token),
    offline: 'ask',
    waiting: false,
  });
  private readonly source: Source = {
    fresh: (isQuiet) => {
      // This goes out before the list is asked for, so the parent need not wait for the answer. It
      // is sent at each refresh through this source, whether or not the new list turns out to
      // differ.
      this.changed.emit();
      return this.receipts.fresh(isQuiet);
    },
  };
  protected readonly rows = unroll(() => this.receipts.value()?.cancel_list);
  /**
   * Looked up by the exact text, so another status finds no tone here.
   */
  protected readonly tones = { 'Receipt cancelled': 'good' } as const;

  protected readonly CancelreciptApporve = submission({
    kind: 'receipt',
    // The receipt's id identifies the submission, which tells the approval of one receipt from
    // that of another.
    about: (id: string) => id,
    source: this.source,
    ask: ({ uniqueid, access_token }, id: string) =>
      this.attend.CancelReciptAPP({ user_id: uniqueid, id }, access_token),
  });
}
