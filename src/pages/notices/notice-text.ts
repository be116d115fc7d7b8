/*
 * Sets out a notice's title and description, each under its label, with a smaller block of rows
 * beneath. It shows what its inputs give and loads nothing, so popovers with different sources can
 * share it.
 */
import { Component, input } from '@angular/core';
import { type Absent, Detail, Details } from '../../components/details';
import { FormattedText } from '../../components/formatted-text/formatted-text';
import { type TextKey, TextPipe } from '../../core/texts';

/** What a notice says under its title, and what else is known of it. */
@Component({
  selector: 'app-notice-text',
  imports: [Detail, Details, FormattedText, TextPipe],
  template: `
    <app-details>
      <div plain [appDetail]="labels().title | text">
        <h3>{{ title() }}</h3>
      </div>
      <div plain [appDetail]="labels().description | text">
        <app-formatted-text [html]="description()" />
      </div>
    </app-details>
    <app-details small [rows]="rows()" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
    }

    /* It knows by itself where its lines end. */
    app-formatted-text {
      white-space: normal;
    }
  `,
})
export class NoticeText {
  /**
   * These are keys, translated in the template. The labels inside `rows` are shown as given and
   * must come translated.
   */
  readonly labels = input.required<{ title: TextKey; description: TextKey }>();
  readonly title = input.required<string>();
  readonly description = input.required<string>();
  /**
   * An entry may be `Absent` instead of a pair, so a caller can write `date && [label, date]` and
   * need not build the array conditionally.
   */
  readonly rows = input.required<readonly (readonly [label: string, value: unknown] | Absent)[]>();
}
