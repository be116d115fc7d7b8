/*
 * Draws label and value pairs as tiles that share a row equally where their contents allow and
 * wrap once they no longer fit, in the order the parent gives them and with no state of its own.
 */
import { Component, input } from '@angular/core';

/** A few figures side by side, each under its label. */
@Component({
  selector: 'app-figures',
  template: `
    <dl>
      @for (figure of figures(); track $index) {
        <div>
          <dt>{{ figure[0] }}</dt>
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
      display: flex;
      flex-wrap: wrap;
      gap: 10px;
      margin: 0;
    }

    div {
      display: grid;
      flex: 1 0 0;
      min-width: min-content;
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
      font-size: var(--velo-text-small);
      font-weight: 550;
    }

    dd {
      margin: 0;
      color: var(--ion-color-primary);
      font-size: var(--velo-text-huge);
      font-weight: 700;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class Figures {
  /**
   * Values show as they come, without number formatting: `[['Present', 1200], ['Absent',
   * undefined]]` gives a tile with "1200" and one with its label above an empty value, while 0
   * still shows as "0". Rows are tracked by position, so two may have the same label.
   */
  readonly figures =
    input.required<readonly [label: string, count: number | string | undefined][]>();
}
