import { Component, input } from '@angular/core';
import { type Absent, Details } from '../../components/details';
import { FileRow } from '../../components/file-row';
import { FormattedText } from '../../components/formatted-text/formatted-text';

/** A text with its title, what is known of it, and its file. */
@Component({
  selector: 'app-news-article',
  imports: [Details, FileRow, FormattedText],
  template: `
    <h2>{{ title() }}</h2>
    <app-details small [rows]="rows()" />
    <app-file-row [address]="file()" [name]="fileName()" />
    <app-formatted-text [html]="text()" />
  `,
  styles: `
    :host {
      display: block;
    }

    h2 {
      margin: 0 0 4px;
      font-size: var(--velo-text-large);
      font-weight: 650;
      overflow-wrap: anywhere;
    }

    app-file-row,
    app-formatted-text {
      margin-top: var(--velo-space);
    }
  `,
})
export class NewsArticle {
  readonly title = input.required<string | undefined>();
  readonly rows = input.required<readonly (readonly [label: string, value: unknown] | Absent)[]>();
  /** Address of the attached file, if there is one. */
  readonly file = input<string | null>();
  readonly fileName = input<string>();
  /** With markup. */
  readonly text = input.required<string | undefined>();
}
