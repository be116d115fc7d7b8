import { Component, input } from '@angular/core';
import { Detail, Details } from '../../components/details';
import { FileRow } from '../../components/file-row';
import { FormattedText } from '../../components/formatted-text/formatted-text';
import { PopoverFrame } from '../../components/popover-frame';
import { type TextKey, TextPipe } from '../../core/texts';

/** A notice in full, in a popover. What is placed inside stands below it. */
@Component({
  selector: 'app-notice-view',
  imports: [Detail, Details, FileRow, FormattedText, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="labels().heading | text">
      <app-details [rows]="[[labels().title | text, title()]]">
        <div class="whole" [appDetail]="labels().description | text">
          <app-formatted-text [html]="description()" />
        </div>
        @if (labels().date; as label) {
          <div [appDetail]="label | text">{{ date() }}</div>
        }
      </app-details>
      <app-file-row [address]="file()" />
      <ng-content />
    </app-popover-frame>
  `,
  styles: `
    /* A long text has the whole width. */
    .whole ::ng-deep dd {
      flex-basis: 100%;
      font-weight: inherit;
      white-space: normal;
    }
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
