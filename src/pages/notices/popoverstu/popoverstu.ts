/*
 * Binds a notice's title, description, date and attachment path to the shared notice view, with a
 * text key for the heading and each text.
 */
import { Component, input } from '@angular/core';
import { NoticeView } from '../notice-view';

/** A notice, as students and employees read it. */
@Component({
  selector: 'app-popoverstu',
  imports: [NoticeView],
  template: `
    <app-notice-view
      [labels]="labels"
      [title]="notice_title()"
      [description]="notice_desc()"
      [date]="notice_date()"
      [file]="notice_file_path()"
    />
  `,
})
export class PopoverstuPage {
  readonly notice_title = input.required<string>();
  readonly notice_desc = input.required<string>();
  readonly notice_date = input.required<string>();
  /**
   * May be left out or null, unlike the three texts, which whoever opens the page must supply.
   */
  readonly notice_file_path = input<string | null>();

  protected readonly labels = {
    heading: 'popoverstu.title',
    title: 'popoverstu.Title',
    description: 'popoverstu.Description',
    date: 'popoverstu.Notice_Date',
  } as const;
}
