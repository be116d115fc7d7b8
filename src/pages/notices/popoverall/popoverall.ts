/*
 * Passes a notice on to the shared view under labels of its own; the notice comes in whole, so
 * nothing is loaded.
 */
import { Component, input } from '@angular/core';
import { NoticeView } from '../notice-view';

/** A notice to everybody, as parents read it. */
@Component({
  selector: 'app-popoverall',
  imports: [NoticeView],
  template: `
    <app-notice-view
      [labels]="labels"
      [title]="notice_title()"
      [description]="notice_description()"
      [date]="notice_date()"
      [file]="notice_file_path()"
    />
  `,
})
export class PopoverallPage {
  readonly notice_title = input.required<string>();
  readonly notice_description = input.required<string>();
  readonly notice_date = input.required<string>();
  /**
   * The one input that may be left out or null, for a notice without a file.
   */
  readonly notice_file_path = input<string | null>();

  /**
   * `date` has a label here, so the view shows the day. `as const` keeps the exact texts, which
   * the view's type for text keys needs.
   */
  protected readonly labels = {
    heading: 'popoverall.title',
    title: 'popoverall.Title',
    description: 'popoverall.Description',
    date: 'popoverall.notice_date',
  } as const;
}
