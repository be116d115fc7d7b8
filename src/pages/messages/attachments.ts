/*
 * Draws a card with one row for each attached file, and nothing at all when there are none.
 */
import { Component, input } from '@angular/core';
import { FileRow } from '../../components/file-row';
import type { MessageAttachment } from '../../services/message-provider';

/** The files that came with a message, on a card. */
@Component({
  selector: 'app-attachments',
  imports: [FileRow],
  template: `
    @if (files()?.length) {
      <div class="app-card">
        @for (file of files(); track $index) {
          <app-file-row [address]="file.file" [name]="file.file_name" />
        }
      </div>
    }
  `,
  styles: `
    div {
      display: grid;
      gap: 8px;
    }
  `,
})
export class Attachments {
  /**
   * Null, undefined and an empty list all lead to no card, so callers can pass the server's field
   * unchecked.
   */
  readonly files = input.required<readonly MessageAttachment[] | null | undefined>();
}
