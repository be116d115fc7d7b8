import { Component, computed, inject, input, output } from '@angular/core';
import { RecordCard } from '../../components/record-card/record-card';
import { TextPipe, Texts } from '../../core/texts';
import { ReturnedMark, daysLate } from './returned-mark';

/** A book that somebody borrowed: whether it is back, else when it should be. */
@Component({
  selector: 'app-loan-card',
  imports: [RecordCard, ReturnedMark, TextPipe],
  template: `
    <app-record-card [title]="loan().book_name" (opened)="opened.emit()">
      <span>{{ loan().borrowed_user_name }}</span>
      <p>
        <span>{{ 'library.returned' | text }}</span>
        <app-returned-mark [loan]="loan()" />
        @if (late(); as late) {
          <strong>{{ 'library.late' | text: late }}</strong>
        } @else if (loan().returned !== 'yes' && loan().due_date) {
          <span>
            {{ 'issue_detail.due_date' | text }} <bdi>{{ loan().due_date }}</bdi>
          </span>
        }
      </p>
    </app-record-card>
  `,
  styles: `
    p {
      display: flex;
      flex-wrap: wrap;
      gap: 4px 8px;
      align-items: center;
    }

    strong {
      color: var(--velo-bad);
      font-weight: 600;
    }

    span:empty {
      display: none;
    }
  `,
})
export class LoanCard {
  private readonly texts = inject(Texts);

  readonly loan = input.required<{
    book_name: string;
    returned: string;
    due_date?: string | null;
    /** Known where the loans are those of everybody. */
    borrowed_user_name?: string;
  }>();
  readonly opened = output();

  /** "3 days" */
  protected readonly late = computed(() => {
    const days = daysLate(this.loan());
    const options = { style: 'unit', unit: 'day', unitDisplay: 'long' } as const;
    return days ? days.toLocaleString(this.texts.locale(), options) : '';
  });
}
