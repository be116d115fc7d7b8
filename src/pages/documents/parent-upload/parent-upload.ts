/*
 * Collects a category, a text and files, and sends them to the server as one document. The three
 * values live in signals that the template fields write to and `onSubmit` reads. The files go to
 * the store first, because the request carries the name that comes back from there and not the
 * file itself. Once the server accepts, the form is emptied and the way leads on to the profile.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { FileField } from '../../../components/file-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { DocumentProvider } from '../../../services/document-provider';

/** A parent sends the institute a document of the child. */
@Component({
  selector: 'app-parent-upload',
  imports: [ChoiceField, FileField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header ofChild [title]="'ParentUpload.DocumentUpload' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="onSubmit(); $event.preventDefault()">
        <app-choice-field
          required
          [label]="'ParentUpload.option' | text"
          [placeholder]="'emp_fileupload_form.option2' | text"
          [choice]="category"
        />
        <app-text-field
          required
          lines="3"
          [placeholder]="'general.your_message' | text"
          [label]="'ParentUpload.Details' | text"
          [(value)]="details"
        />
        <app-file-field [label]="'general.attach_file' | text" required [(value)]="files" />
        <ion-button type="submit" expand="block">{{ 'ParentUpload.submit' | text }}</ion-button>
      </form>
    </ion-content>
  `,
})
export class ParentUploadPage {
  private readonly ddocument = inject(DocumentProvider);
  private readonly navigation = inject(Navigation);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);

  /**
   * Ties the select field to the server's list: `ask` fetches it for the signed-in user, `list`
   * picks the records out of the reply, and `option` turns each into a value and a label.
   */
  protected readonly category = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.ddocument.getParentDocumentCategory(uniqueid, access_token),
    }),
    list: ({ document_category }) => document_category,
    // The id becomes the value, so `category.id()` yields what the server expects as
    // `category_id`, while the user sees the name.
    option: ({ category_id, category_name }) => ({ value: category_id, label: category_name }),
  });
  protected readonly details = signal('');
  protected readonly files = signal<readonly File[]>([]);

  protected readonly onSubmit = submission({
    // Read anew through a function at each attempt, since the signals change after this object is
    // built. A new compulsory field belongs in this list as well as in the template.
    required: () => [this.category.id(), this.details(), this.files()],
    missing: [
      this.texts.get('alerterror.hi_user'),
      this.texts.get('alerterror.fill_all'),
      this.texts.get('alerterror.ok'),
    ],
    files: () => this.store.sending(this.files(), 'stu_docs_folder'),
    // `files` holds here what `store.sending` came to, not the File objects of the signal. The
    // first entry is taken as the name, and it fills both `documents` and `documents_name`.
    ask: ({ uniqueid, active_studentuid, access_token, files: [name] }) => {
      const document = {
        category_id: this.category.id(),
        document_details: this.details(),
        documents: name,
        documents_name: name,
      };
      return this.ddocument.parentUpload(document, uniqueid, active_studentuid, access_token);
    },
    title: this.texts.get('document.upload_status'),
    // The way back from the profile leads here: the same must not be sent twice.
    accepted: () => {
      // These are the three values that `required` lists, so the emptied form counts as not filled
      // in until the user enters them again.
      this.category.id.set('');
      this.details.set('');
      this.files.set([]);
    },
    leadsTo: () => this.navigation.push('ProfilePage'),
  });
}
