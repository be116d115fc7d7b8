/*
 * Passes a notice's title, description and optional attachment path to the shared notice view,
 * along with the text keys that caption them.
 */
import { Component, input } from '@angular/core';
import { NoticeView } from '../notice-view';

/** A notice to parents. Its date stands in their list. */
@Component({
  selector: 'app-popoverparent',
  imports: [NoticeView],
  template: `
    <app-notice-view
      [labels]="labels"
      [title]="title()"
      [description]="description()"
      [file]="notice_file_path()"
    />
  `,
})
export class PopoverparentPage {
  readonly title = input.required<string>();
  readonly description = input.required<string>();
  readonly date = input<string>();
  readonly notice_file_path = input<string | null>();

  /**
   * Has no date key because the template binds no date; a caption and its binding go together.
   */
  protected readonly labels = {
    heading: 'popoverparent.title',
    title: 'popoverparent.Title',
    description: 'popoverparent.Description',
  } as const;
}
