import { Component, input } from '@angular/core';

/**
 * A row of `app-details` whose value is more than a text. One that speaks for itself, as a title does,
 * is `plain`: it has the whole width, and its label is only read aloud.
 */
@Component({
  selector: 'div[appDetail]',
  template: `
    <dt>{{ appDetail() }}</dt>
    <dd><ng-content /></dd>
  `,
  styles: `
    /* Label and value stand side by side as long as both have room, else one above the other. */
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 2px 12px;
      padding: 12px 0;
      border-top: 1px solid var(--velo-line);
    }

    :host(:first-child) {
      padding-top: 0;
      border-top: 0;
    }

    :host(:last-child) {
      padding-bottom: 0;
    }

    :host-context(app-record-card) {
      padding: 0;
      border: 0;
    }

    :host-context(app-details[small]) {
      flex-wrap: nowrap;
      gap: 0.35em;
      padding: 0;
      border: 0;
    }

    dt {
      flex: 1 1 6.5em;
      color: var(--velo-ink-soft);
    }

    :host-context(app-details[small]) :is(dt, dd) {
      flex: none;
    }

    :host-context(app-details[small]) dd {
      flex-shrink: 1;
      font-weight: inherit;
    }

    :host([plain]) {
      /* Among small rows it has a line of its own. */
      flex: 1 0 100%;
      min-width: 0;
      padding-top: 0;
      border: 0;
      font-size: var(--velo-text);
    }

    :host([plain]) dt {
      position: absolute;
      clip-path: inset(50%);
    }

    dd {
      flex: 1.6 1 9em;
      min-width: 0;
      margin: 0;
      font-weight: 550;
      overflow-wrap: anywhere;
      white-space: pre-line;
    }

    :host([plain]) dd {
      flex-basis: 100%;
      font-weight: inherit;
    }

    dd ::ng-deep > div {
      unicode-bidi: plaintext;
    }
  `,
})
export class Detail {
  readonly appDetail = input.required<string>();
}

/** What a condition leaves of a row or an entry that is not there. */
export type Absent = false | '' | 0 | null | undefined;

/**
 * Rows of a label and a value, or a list of values, one below the other. A condition before a row
 * leaves it out; one whose value is more than a text stands inside:
 *
 *     <app-details
 *       class="app-card"
 *       [rows]="[
 *         ['complain-details.subject' | text, complaint.subject],
 *         complaint.note && ['complain-details.note' | text, complaint.note],
 *       ]"
 *     >
 *       <div [appDetail]="'complaint.status' | text"><app-status [text]="complaint.status" /></div>
 *     </app-details>
 *
 * What is only told beside a text, such as its day, is `small`: the rows follow each other on one line.
 * The text may stand among them, as a `plain` row.
 */
@Component({
  selector: 'app-details',
  imports: [Detail],
  template: `
    @if (heading()) {
      <h2>{{ heading() }}</h2>
    }
    <dl>
      @for (row of rows(); track $index) {
        @if (row) {
          <div [appDetail]="row[0]">{{ linesOf(row[1]) }}</div>
        }
      }
      <ng-content />
    </dl>
  `,
  styles: `
    :host {
      display: block;
    }

    h2 {
      margin: 0 0 12px;
      font-size: var(--velo-text-heading);
      font-weight: 650;
    }

    dl {
      margin: 0;
    }

    :host([small]) dl {
      display: flex;
      flex-wrap: wrap;
      gap: 2px 10px;
      font-size: var(--velo-text-small);
    }

    :host([small]:not(:has(dt))) {
      display: none;
    }
  `,
})
export class Details {
  readonly heading = input<string>();
  readonly rows = input<readonly (readonly [label: string, value: unknown] | Absent)[]>([]);

  protected readonly linesOf = (value: unknown) =>
    Array.isArray(value) ? value.join('\n') : value;
}
