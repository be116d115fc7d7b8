import { Component, EventEmitter, Output, input } from '@angular/core';
import { LazyImage } from '../lazy-image';

/**
 * A record in a list: its title, what stands at the end of that line, and whatever is placed inside.
 * With `(opened)` a tap opens it, except on what inside it has a tap of its own:
 *
 *     <app-record-card [title]="memo.employee_name" [aside]="memo.month_year" (opened)="open(memo)">
 *       <app-status [text]="memo.status" />
 *       <p class="app-line">{{ memo.reason }}</p>
 *       <app-row-menu [actions]="[...]" />
 *     </app-record-card>
 */
@Component({
  selector: 'app-record-card',
  imports: [LazyImage],
  templateUrl: './record-card.html',
  styleUrl: './record-card.css',
})
export class RecordCard {
  readonly title = input.required<string | null | undefined>();
  readonly aside = input<string | null>();
  /** Of the person it comes from. Only where it is given is there room for it. */
  readonly photo = input<string | null | undefined | false>(false);
  /** False for a record that has no more to show than the others. */
  readonly opens = input(true);
  /** Without anybody who listens, nothing can be tapped. An `output` does not tell that. */
  @Output() readonly opened = new EventEmitter<void>();
}
