/*
 * Collects a teacher, a subject, a text and perhaps a file, and posts them as one complaint. The
 * fields of the page write into the signals, and `upload` reads them when the parent submits. It
 * checks what is required, sends the file to the store and puts the resulting name into the
 * request, so the file has to be stored first.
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

/** A parent complains to the teacher of one of the child's subjects. */
@Component({
  selector: 'app-pt-complaint-form',
  imports: [ChoiceField, ComplaintFields, IonContent, PageHeader, TextPipe],
  templateUrl: './pt-complaint-form.html',
})
export class PtComplaintFormPage {
  private readonly complaint = inject(ComplaintProvider);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);

  protected readonly teacher = choice({
    from: offered({
      ask: ({ uniqueid, uid, access_token }) =>
        this.complaint.getSubjectComplaintData(uniqueid, uid, access_token),
    }),
    list: ({ subjects }) => subjects,
    // The chosen value is the id of an entry in `subjects`, which is why it is sent as `sub_id`
    // further down.
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  protected readonly subject = signal('');
  protected readonly text = signal('');
  protected readonly files = signal<readonly File[]>([]);

  protected readonly upload = submission({
    // The file is not listed, so a complaint can go without one.
    required: () => [this.teacher.id(), this.subject(), this.text()],
    missing: [this.texts.get('alerterror.all_required'), ''],
    files: () => this.store.sending(this.files(), 'complaints_folder'),
    // The request has room for a single attachment, so only the first of the sent files is named
    // in it.
    ask: ({ uniqueid, access_token, files: [attachment_name] }) => {
      const complaint = {
        attachment_name,
        sub_id: this.teacher.id(),
        subject: this.subject(),
        complaint: this.text(),
      };
      return this.complaint.parentComplaint(uniqueid, complaint, access_token);
    },
    waiting: 'showloder.Wait',
    title: this.texts.get('pt_complaint_form.title1'),
    leadsTo: 'back',
  });
}
