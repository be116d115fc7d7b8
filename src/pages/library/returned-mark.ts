import { Component, computed, input } from '@angular/core';
import { Status, type Tone } from '../../components/status';
import { dayIn, today } from '../../core/dates';

interface Loan {
  /** Exactly "yes" once it is back. */
  returned: string;
  due_date?: string | null;
}

/** By how many days a book that somebody has is late. */
export function daysLate({ returned, due_date }: Loan) {
  const due = dayIn(due_date ?? '');
  if (returned === 'yes' || !due) return 0;
  return Math.max(0, (Date.parse(today()) - Date.parse(due)) / 86_400_000);
}

/** Whether a borrowed book is back; red once it should be: `<app-returned-mark [loan]="loan" />`. */
@Component({
  selector: 'app-returned-mark',
  imports: [Status],
  template: '<app-status [text]="loan().returned" [tone]="tone()" />',
})
export class ReturnedMark {
  readonly loan = input.required<Loan>();

  protected readonly tone = computed((): Tone => {
    if (this.loan().returned === 'yes') return 'good';
    return daysLate(this.loan()) ? 'bad' : 'neutral';
  });
}
