/*
 * Collects a parent's complaint to the administration and sends it. The category comes from the
 * server, while subject, text and files are plain signals. `upload` reads them when its callbacks
 * run, and returns the user to the previous screen by `leadsTo`. No addressee or student is sent,
 * in contrast to the employee's form.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { ComplaintProvider } from '../../../services/complaint-provider';
import { ComplaintFields } from '../complaint-fields';

/** A parent complains to the administration. */
@Component({
  selector: 'app-parent-admin-complaint',
  imports: [ChoiceField, ComplaintFields, IonContent, PageHeader, TextPipe],
  templateUrl: './parent-admin-complaint.html',
})
export class ParentAdminComplaintPage {
  /**
   * The service, not a complaint. Inside `ask` a local `complaint` holds the data to send, so
   * `this.` decides which of the two is meant.
   */
  private readonly complaint = inject(ComplaintProvider);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);

  /**
   * The label is for the user only; what is kept and sent as `category_id` is the id.
   */
  protected readonly category = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.complaint.complaintCategory(uniqueid, access_token),
    }),
    list: ({ subjects }) => subjects,
    option: ({ id, category }) => ({ value: id, label: category }),
  });
  protected readonly subject = signal('');
  /**
   * Sent under the name `complaint`.
   */
  protected readonly text = signal('');
  protected readonly files = signal<readonly File[]>([]);

  protected readonly upload = submission({
    // All three must be given. A file is not among them, so a complaint may go without one.
    required: () => [this.category.id(), this.subject(), this.text()],
    missing: [this.texts.get('message_create.titile1'), this.texts.get('alerterror.all_required')],
    files: () => this.store.sending(this.files(), 'complaints_folder'),
    // Takes the first of the sent files as the attachment; from an empty array it would be
    // undefined.
    ask: ({ uniqueid, access_token, files: [attachment_name] }) => {
      const complaint = {
        attachment_name,
        category_id: this.category.id(),
        subject: this.subject(),
        complaint: this.text(),
      };
      return this.complaint.parentAdminComplaint(uniqueid, complaint, access_token);
    },
    title: this.texts.get('parent_admin_complaint.title1'),
    leadsTo: 'back',
  });
}
