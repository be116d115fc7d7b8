import { Component, inject, input } from '@angular/core';
import { RecordCard } from '../../components/record-card/record-card';
import { Status } from '../../components/status';
import { Navigation } from '../../core/navigation';
import type { OutPass } from '../../services/hostel/records';

/** An out pass in a list. */
@Component({
  selector: 'app-out-pass-card',
  imports: [RecordCard, Status],
  template: `
    <app-record-card [title]="pass().student_name" (opened)="detail()">
      <app-status
        [text]="pass().status"
        [tone]="pass().status === 'Approved' ? 'good' : 'neutral'"
      />
      <p class="app-line">{{ pass().reason }}</p>
    </app-record-card>
  `,
})
export class OutPassCard {
  private readonly navigation = inject(Navigation);

  readonly pass = input.required<OutPass>();

  protected detail() {
    return this.navigation.push('HostelOutPassDetailPage', { data: this.pass() });
  }
}
