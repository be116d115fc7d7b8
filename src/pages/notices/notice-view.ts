import { Component, input } from '@angular/core';
import { FileRow } from '../../components/file-row';
import { PopoverFrame } from '../../components/popover-frame';
import { type TextKey, TextPipe } from '../../core/texts';
import { NoticeText } from './notice-text';

/** A notice in full, in a popover. What is placed inside stands below it. */
@Component({
  selector: 'app-notice-view',
  imports: [FileRow, NoticeText, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame quiet [title]="labels().heading | text">
      <app-notice-text
        [labels]="labels()"
        [title]="title()"
        [description]="description()"
        [rows]="[labels().date && [labels().date! | text, date()]]"
      />
      <app-file-row [address]="file()" />
      <ng-content />
    </app-popover-frame>
  `,
})
export class NoticeView {
  /** Without a label for it, the date does not show. */
  readonly labels = input.required<{
    heading: TextKey;
    title: TextKey;
    description: TextKey;
    date?: TextKey;
  }>();
  readonly title = input.required<string>();
  readonly description = input.required<string>();
  readonly date = input<string>();
  /** Address of the attached file, if there is one. */
  readonly file = input<string | null>();
}
