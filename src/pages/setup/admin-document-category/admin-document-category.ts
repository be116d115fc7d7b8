/*
 * Lists the institute's document categories as numbered cards and starts what can be done with
 * them: viewing, changing, deleting and adding. The loaded list is the shared state: the template
 * draws the cards from its reply, and both the change and the delete action take it as their
 * source. Pages are opened through the server's online check, with a short alert named for the
 * offline case. Changing and adding end in the same method, told apart by whether a category is
 * passed.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type DocumentCategory,
  InstituteSetupProvider,
} from '../../../services/institute-setup-provider';

/** What kinds of documents there are, and whose. */
@Component({
  selector: 'app-admin-document-category',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    PageHeader,
    RecordCard,
    RowMenu,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header [title]="'document.doccat' | text" />

    <ion-content>
      @if (documentList.value(); as reply) {
        @for (category of reply.document_category_list; track category.doc_category_id) {
          <app-record-card
            title="{{ $index + 1 }}. {{ category.doc_category_name }}"
            [aside]="category.doc_category_user_type_name"
            (opened)="documentDetails(category)"
          >
            <app-row-menu
              [actions]="[
                { label: 'general.change' | text, run: () => change(category) },
                !documentDelete.isOut(category.doc_category_id) && {
                  label: 'general.delete' | text,
                  run: () => documentDelete(category),
                  danger: true,
                },
              ]"
            />
          </app-record-card>
        }
        @if (reply.status === '400') {
          <app-empty-note
            [text]="reply.message || ('Exam_Score_details.No_Data_Found' | text)"
            icon="document"
          />
        }
      }
      <app-try-again [list]="documentList" />
      <app-floating-button [label]="'document.new' | text" (click)="createorUpdate()" />
    </ion-content>
  `,
})
export class AdminDocumentCategoryPage {
  private readonly admprofile = inject(InstituteSetupProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  /**
   * Cards and empty note are drawn from this one reply: status '400' adds the note, with the
   * reply's own message or, if that is empty, a general text. The number on a card is its position
   * plus one and not the id, so it can shift when the list is loaded again.
   */
  protected readonly documentList = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.admprofile.documentListGetApiCall(uniqueid, access_token),
    onEnter: true,
    failure: 'stay',
  });

  /**
   * The key `detail` must match the input of the page that is opened. That page asks nothing of
   * the server, so it shows the category as this list had it.
   */
  protected documentDetails(detail: DocumentCategory) {
    return this.server.whenOnline(
      () => this.navigation.push('AdminDocumentUpdateDetailsPage', { detail }),
      'short alert',
    );
  }

  /**
   * `id` and `list` say how a category is recognised and where the reply keeps them. `open` passes
   * a category on to createorUpdate, so the form opens with type 'true'.
   */
  protected readonly change = changing({
    source: () => this.documentList,
    id: ({ doc_category_id }: DocumentCategory) => doc_category_id,
    list: ({ document_category_list }) => document_category_list,
    open: (detail) => this.createorUpdate(detail),
  });

  /** Without a category, a new one. */
  protected createorUpdate(detail?: DocumentCategory) {
    // The form fills itself only if the type is 'true'. From the floating button no category
    // comes, so it gets 'false' and starts empty.
    const type = detail ? 'true' : 'false';
    return this.server.whenOnline(
      () => this.navigation.push('AdminDocumentUpdatePage', { detail, type }),
      'short alert',
    );
  }

  protected readonly documentDelete = submission({
    question: ({ doc_category_name }: DocumentCategory) => [
      this.texts.get('alerterror.ask_delete'),
      doc_category_name,
    ],
    kind: 'document category',
    // The template hands the same id to isOut. While that answers true, the row menu gets false in
    // place of the delete entry, so both places must go by doc_category_id.
    about: ({ doc_category_id }: DocumentCategory) => doc_category_id,
    source: this.documentList,
    ask: ({ uniqueid, access_token }, { doc_category_id }: DocumentCategory) =>
      this.admprofile.documentDeleteApiCall(uniqueid, doc_category_id, access_token),
    offline: 'short alert',
    told: 'toast',
    leadsTo: 'back',
  });
}
