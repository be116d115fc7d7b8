import { Component, input } from '@angular/core';
import { FileRow } from '../../components/file-row';
import type { DocumentRecord } from '../../services/document-provider';

/** The file of a document, in its card. Without a link only its name shows. */
@Component({
  selector: 'app-document-file',
  imports: [FileRow],
  template: `
    @if (document().file_link; as link) {
      <app-file-row [address]="link" [name]="document().file" />
    } @else {
      <p class="app-line">{{ document().file }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
      margin-top: 4px;
    }
  `,
})
export class DocumentFile {
  readonly document = input.required<DocumentRecord>();
}
