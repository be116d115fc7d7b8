/*
 * Draws rows of texts as a table and marks one cell in each row as its header. Heads and cells are
 * matched by position alone, so callers must fill every row in the order of the heads.
 */
import { Component, input } from '@angular/core';

/** Rows of texts under their heads. The place of what matters most is that of `main`. */
@Component({
  selector: 'app-profile-table',
  template: `
    <table class="app-table">
      <thead>
        <tr>
          @for (head of heads(); track $index) {
            <th>{{ head }}</th>
          }
        </tr>
      </thead>
      <tbody>
        @for (row of rows(); track $index) {
          <tr>
            @for (text of row; track $index) {
              @if ($index === main()) {
                <th scope="row">{{ text }}</th>
              } @else {
                <td>{{ text }}</td>
              }
            }
          </tr>
        }
      </tbody>
    </table>
  `,
  styles: `
    :host {
      display: block;
      margin: var(--velo-space);
    }

    table {
      table-layout: fixed;
    }

    th,
    td {
      overflow-wrap: anywhere;
    }

    :last-child:is(th, td) {
      padding-inline-end: var(--velo-space);
    }
  `,
})
export class ProfileTable {
  readonly heads = input.required<readonly string[]>();
  readonly rows = input.required<readonly (readonly string[])[]>();
  /**
   * Counts from zero: 0 makes the first cell the row header, 1 the second. An index past the end
   * of a row leaves it with plain cells.
   */
  readonly main = input(0);
}
