/*
 * Lists uploaded bank slips, each card with its document, the dates it covers, the way of payment
 * and the amount. The date field writes to `date`, which makes up the request's parameters; `rows`
 * unrolls the list in the reply for the template. The empty note and the retry element read the
 * same loaded state as the cards.
 */
import { Component, inject, signal } from '@angular/core';
import { DateField } from '../../../components/date-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PostMedia } from '../../../components/post-media';
import { RecordCard } from '../../../components/record-card/record-card';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { AdminReportProvider } from '../../../services/admin-report-provider';

/** What was paid into the institute's bank account, with the bank's slips. */
@Component({
  selector: 'app-uploaded-challans',
  imports: [DateField, Details, EmptyNote, ListEnd, PostMedia, RecordCard, TextPipe, TryAgain],
  template: `
    <div class="app-filters">
      <app-date-field [label]="'hostelfeedback.date' | text" [(value)]="date" />
    </div>

    @for (challan of rows.shown(); track $index) {
      <app-record-card [title]="challan.deposited_date">
        <app-post-media [address]="challan.challan_document" />
        <app-details
          [rows]="[
            ['hostelOutPass.from_date' | text, challan.from_data],
            ['hostelOutPass.to_date' | text, challan.to_date],
            ['general.payment_type' | text, challan.payment_mode],
            ['general.amount' | text, challan.amount],
          ]"
        />
      </app-record-card>
    }
    <app-list-end [list]="rows" />
    @if (challans.value()?.status === '400') {
      <app-empty-note [text]="'Exam_Score_details.No_Data_Found' | text" icon="cash" />
    }
    <app-try-again [list]="challans" />
  `,
})
export class UploadedChallans {
  private readonly attend = inject(AdminReportProvider);

  protected readonly date = signal('');
  /**
   * `date` is read inside `params`, so picking a day changes the request. The empty note in the
   * template depends on the reply's status being '400', not on the length of the list.
   */
  protected readonly challans = loaded({
    params: () => ({ date: this.date() }),
    ask: ({ access_token }, request) => this.attend.Uploadedchallan(request, access_token),
    offline: 'ask',
    waiting: false,
  });
  /**
   * Passed as a function, so the list is read afresh from the current reply. It yields undefined
   * while there is no reply or when the reply has no list.
   */
  protected readonly rows = unroll(() => this.challans.value()?.challan_list);
}
