/*
 * Draws one out pass as a card with its status, its two dates, and the student's name and the
 * reason. `ofMany` decides which of these two is the title, and the other goes in the line below,
 * so neither is lost. A tap opens the detail page.
 */
import { Component, booleanAttribute, inject, input } from '@angular/core';
import { Details } from '../../components/details';
import { RecordCard } from '../../components/record-card/record-card';
import { Status } from '../../components/status';
import { Navigation } from '../../core/navigation';
import { TextPipe } from '../../core/texts';
import type { OutPass } from '../../services/hostel/records';

/** An out pass in a list. */
@Component({
  selector: 'app-out-pass-card',
  imports: [Details, RecordCard, Status, TextPipe],
  template: `
    <app-record-card [title]="ofMany() ? pass().student_name : pass().reason" (opened)="detail()">
      <app-status
        [text]="pass().status"
        [tone]="pass().status === 'Approved' ? 'good' : 'neutral'"
      />
      <p class="app-line">{{ ofMany() ? pass().reason : pass().student_name }}</p>
      <app-details
        [rows]="[
          ['hostelOutPass.from_date' | text, pass().from_date],
          ['hostelOutPass.to_date' | text, pass().to_date],
        ]"
      />
    </app-record-card>
  `,
})
export class OutPassCard {
  private readonly navigation = inject(Navigation);

  readonly pass = input.required<OutPass>();
  /** Among passes of several students the name leads, else the reason. */
  readonly ofMany = input(false, { transform: booleanAttribute });

  protected detail() {
    // The whole pass goes along, because the detail page requires it as `data` and starts from it.
    // It is read at the tap, so it is the one on display.
    return this.navigation.push('HostelOutPassDetailPage', { data: this.pass() });
  }
}
