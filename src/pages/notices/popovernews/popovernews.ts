/*
 * Shows a news item that is handed in field by field, framed as a popover around the shared
 * article. It loads nothing itself.
 */
import { Component, input } from '@angular/core';
import { PopoverFrame } from '../../../components/popover-frame';
import { TextPipe } from '../../../core/texts';
import { NewsArticle } from '../news-article';

/** A news item in a popover. */
@Component({
  selector: 'app-popovernews',
  imports: [NewsArticle, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame quiet [title]="'popovernews.title' | text">
      <app-news-article
        [title]="title()"
        [rows]="[
          ['newsdetails.created' | text, created_at()],
          updated_at() && ['newsdetails.updated' | text, updated_at()],
          created_by() && ['newsdetails.by' | text, created_by()],
        ]"
        [file]="file_link()"
        [text]="content()"
      />
    </app-popover-frame>
  `,
})
export class PopovernewsPage {
  readonly title = input<string>();
  readonly content = input<string>();
  readonly file_link = input<string | null>();
  /**
   * Its row is passed even when there is no value, unlike the two below.
   */
  readonly created_at = input<string>();
  /**
   * When this is null, undefined or empty, the `&&` in the template yields that value in place of
   * a row, so no label stands there without a value. `created_by` works the same way.
   */
  readonly updated_at = input<string | null>();
  readonly created_by = input<string | null>();
}
