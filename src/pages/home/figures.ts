/*
 * Draws a row of label and value pairs as a description list with one grid column per pair. The
 * columns share the width equally and never wrap, so each further figure makes all of them
 * narrower.
 */
import { Component, input } from '@angular/core';
import { type TextKey, TextPipe } from '../../core/texts';

/** The institute in a few figures, side by side, each under its label. */
@Component({
  selector: 'app-figures',
  imports: [TextPipe],
  template: `
    <dl>
      @for (figure of figures(); track $index) {
        <div>
          <dt>{{ figure[0] | text }}</dt>
          <dd>{{ figure[1] }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    :host {
      display: block;
      margin: 10px var(--velo-space);
    }

    :host(:first-child) {
      margin-top: var(--velo-space);
    }

    dl {
      display: grid;
      grid-auto-columns: 1fr;
      grid-auto-flow: column;
      gap: 10px;
      margin: 0;
    }

    div {
      display: grid;
      gap: 4px;
      align-content: space-between;
      padding: 14px 10px;
      border-radius: var(--velo-radius);
      background: var(--velo-paper);
      box-shadow: var(--velo-shadow);
      text-align: center;
    }

    dt {
      color: var(--velo-ink-soft);
      font-size: 0.85rem;
      font-weight: 550;
    }

    dd {
      margin: 0;
      color: var(--ion-color-primary);
      font-size: 1.6rem;
      font-weight: 700;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class Figures {
  /**
   * The label is a text key that the template translates, while the count is shown as it is given,
   * so a string must be ready for display. An empty list leaves an empty row.
   */
  readonly figures = input.required<readonly [label: TextKey, count: number | string][]>();
}
