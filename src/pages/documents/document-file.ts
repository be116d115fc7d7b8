import { Component, input } from '@angular/core';
import { FileRow } from '../../components/file-row';
import type { DocumentRecord } from '../../services/document-provider';

/** Title and file of a document, in its card. Without a link only the file's name shows. */
@Component({
  selector: 'app-document-file',
  imports: [FileRow],
  template: `
    <p>{{ document().title }}</p>
    @if (document().file_link; as link) {
      <app-file-row [address]="link" [name]="document().file" />
    } @else {
      <p class="app-line">{{ document().file }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 8px;
      min-width: 0;
    }

    p:first-child {
      color: var(--velo-ink);
    }
  `,
})
export class DocumentFile {
  readonly document = input.required<DocumentRecord>();
}
