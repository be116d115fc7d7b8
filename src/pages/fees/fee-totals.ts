/*
 * Lays out two or three sums side by side in a card, each in a colour of its own. The sums arrive
 * as text and are shown as they are: nothing is added up, rounded or formatted here.
 */
import { Component, input } from '@angular/core';
import { TextPipe } from '../../core/texts';

/** What a report comes to: the whole of it where it is known, what was paid, and what is open. */
@Component({
  selector: 'app-fee-totals',
  imports: [TextPipe],
  template: `
    <dl>
      @if (total() !== undefined) {
        <div class="all">
          <dt>{{ 'admin_fees_dashboard.total' | text }}</dt>
          <dd>{{ total() }}</dd>
        </div>
      }
      <div class="paid">
        <dt>{{ 'admin_fees_dashboard.paid' | text }}</dt>
        <dd>{{ paid() }}</dd>
      </div>
      <div class="unpaid">
        <dt>{{ 'admin_fees_dashboard.unpaid' | text }}</dt>
        <dd>{{ unpaid() }}</dd>
      </div>
    </dl>
  `,
  styles: `
    :host {
      display: block;
    }

    dl {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(6rem, 1fr));
      gap: 8px;
      margin: 0;
    }

    div {
      padding: 10px 8px;
      border-radius: var(--velo-radius-small);
      text-align: center;
    }

    dt {
      font-size: var(--velo-text-small);
    }

    dd {
      margin: 0;
      font-weight: 650;
      font-variant-numeric: tabular-nums;
      overflow-wrap: anywhere;
    }

    .all {
      background: var(--velo-waiting-ground);
      color: var(--velo-waiting);
    }

    .paid {
      background: var(--velo-good-ground);
      color: var(--velo-good);
    }

    .unpaid {
      background: var(--velo-bad-ground);
      color: var(--velo-bad);
    }
  `,
  host: { class: 'app-card' },
})
export class FeeTotals {
  /**
   * Left out, its box is not drawn at all. The template tests for undefined alone, so an empty
   * text still gets a box, with nothing under the label.
   */
  readonly total = input<string>();
  /**
   * Has to be bound, though undefined may be bound to it: the box then stays, with its label and
   * no figure.
   */
  readonly paid = input.required<string | undefined>();
  readonly unpaid = input.required<string | undefined>();
}
