import { Component, input, output } from '@angular/core';
import { RecordCard } from '../../components/record-card/record-card';
import { Status } from '../../components/status';
import { TextPipe } from '../../core/texts';

/** A book that somebody borrowed, and whether it is back. */
@Component({
  selector: 'app-loan-card',
  imports: [RecordCard, Status, TextPipe],
  template: `
    <app-record-card [title]="loan().book_name" (opened)="opened.emit()">
      <p>
        {{ 'library.returned' | text }}
        <app-status [text]="loan().returned" [tone]="loan().returned === 'yes' ? 'good' : 'bad'" />
      </p>
    </app-record-card>
  `,
})
export class LoanCard {
  readonly loan = input.required<{ book_name: string; returned: string }>();
  readonly opened = output();
}
