/*
 * Collects a category, a subject, a text, a note and perhaps a file, and posts them as a student's
 * complaint. The categories come from the server, and the rest is typed or ticked into signals.
 * `upload` reads them on submitting: it checks what is required, sends the file to the store and
 * then posts the complaint with the name of the stored file.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CheckField } from '../../../components/check-field';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { ComplaintProvider } from '../../../services/complaint-provider';
import { ComplaintFields } from '../complaint-fields';

/** A student complains, also without a name. */
@Component({
  selector: 'app-stucomplaint-form',
  imports: [CheckField, ChoiceField, ComplaintFields, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './stucomplaint-form.html',
})
export class StucomplaintFormPage {
  private readonly complaint = inject(ComplaintProvider);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);

  protected readonly category = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.complaint.complaintCategory(uniqueid, access_token),
    }),
    // The categories arrive under the name `subjects`. They have nothing to do with the `subject`
    // signal, which holds what the student types.
    list: ({ subjects }) => subjects,
    option: ({ id, category }) => ({ value: id, label: category }),
  });
  protected readonly subject = signal('');
  protected readonly text = signal('');
  protected readonly note = signal('');
  protected readonly isAnonymous = signal(false);
  protected readonly files = signal<readonly File[]>([]);

  protected readonly upload = submission({
    // The note is required along with the rest. The tick for anonymity is not listed, because
    // leaving it off is an answer too, and neither is the file, which may be missing.
    required: () => [this.category.id(), this.subject(), this.text(), this.note()],
    missing: [this.texts.get('alerterror.hi_user'), this.texts.get('alerterror.all_required')],
    files: () => this.store.sending(this.files(), 'complaints_folder'),
    ask: ({ uniqueid, access_token, files: [attachment_name] }) => {
      // The tick travels as the text '1' or '0', not as a boolean, and `as const` keeps these
      // exact types. The `uniqueid` goes with the request in both cases, so the flag alone marks a
      // complaint as anonymous.
      const complaint = {
        attachment_name,
        category_id: this.category.id(),
        subject: this.subject(),
        complaint: this.text(),
        is_anonymous: this.isAnonymous() ? ('1' as const) : ('0' as const),
        note: this.note(),
      };
      return this.complaint.studentComplaint(uniqueid, complaint, access_token);
    },
    waiting: 'showloder.Wait',
    title: this.texts.get('parent_admin_complaint.title1'),
    leadsTo: 'back',
  });
}
