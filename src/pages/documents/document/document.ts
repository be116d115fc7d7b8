/*
 * Asks once for the documents of the student behind the session and lists them as cards. The
 * answer feeds `rows`, which hands the template the part to show, while the list end at the bottom
 * works on the same `rows`. A status of '400' in the answer brings up the note that there are no
 * documents.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { loaded } from '../../../core/loaded';
import { studentOf } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { DocumentProvider } from '../../../services/document-provider';
import { DocumentFile } from '../document-file';

/** What the institute has published for the student, or for a parent's child. */
@Component({
  selector: 'app-document',
  imports: [DocumentFile, EmptyNote, IonContent, ListEnd, PageHeader, RecordCard, TextPipe],
  template: `
    <app-page-header ofChild [title]="'document.documents' | text" />

    <ion-content>
      @for (document of rows.shown(); track $index) {
        <app-record-card [title]="document.title" [aside]="document.date">
          <p>{{ document.postedby }}</p>
          <app-document-file [document]="document" />
        </app-record-card>
      }
      <app-list-end [list]="rows" />
      @if (documents.value()?.status === '400') {
        <app-empty-note [text]="'document.no_documents' | text" icon="document" />
      }
    </ion-content>
  `,
})
export class DocumentPage {
  private readonly ddocument = inject(DocumentProvider);

  protected readonly documents = loaded({
    ask: (user) => this.ddocument.getDocumentData(studentOf(user), user.access_token),
    crash: ['error in documents', 'getDocumentData'],
  });
  /**
   * Takes a function, so the rows follow the answer when it arrives; until then it gives
   * undefined. The spelling of `documnetList` is that of the answer's field and has to stay.
   */
  protected readonly rows = unroll(() => this.documents.value()?.documnetList);
}
