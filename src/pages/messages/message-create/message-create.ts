/*
 * Writes a message to the administration, the only receiver on offer. The template ties four
 * signals to the select field and the composer, and passes the status of the pressed button to
 * `onSubmit`. That reads the signals, builds the message and leads back to the mailbox, to the
 * sent messages or the drafts.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { SelectField } from '../../../components/select-field';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { MessageProvider, type SendStatus } from '../../../services/message-provider';
import { Composer } from '../composer';
import { toItsFolder } from '../latest-message';

/** A student, a parent or an applicant writes to the administration. */
@Component({
  selector: 'app-message-create',
  imports: [Composer, SelectField, TextPipe],
  template: `
    <app-composer
      [takesFiles]="hasStore()"
      [(subject)]="subject"
      [(content)]="content"
      [(files)]="files"
      (submitted)="onSubmit($event)"
    >
      <app-select-field
        required
        [label]="'message_create.way' | text"
        [placeholder]="'emp_Lesson_Planner_Form.placeholder6' | text"
        [options]="[{ value: '1', label: 'message_create.admin' | text }]"
        [(value)]="receiver"
      />
    </app-composer>
  `,
})
export class MessageCreatePage {
  private readonly message = inject(MessageProvider);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);

  private readonly user = signedIn();
  /** Applicants have no place for files. */
  protected readonly hasStore = computed(() => {
    // Without a user this is false, so the file field stays hidden until it is known who writes.
    // "Student" gives true, "Online Admission" false.
    const user = this.user();
    return !!user && user.user_type !== 'Online Admission';
  });

  /**
   * Empty until the user picks the one option, "1". It is sent as a plain string, whereas the page
   * for employees sends a list of ids.
   */
  protected readonly receiver = signal('');
  protected readonly subject = signal('');
  protected readonly content = signal('');
  protected readonly files = signal<readonly File[]>([]);

  protected readonly onSubmit = submission({
    required: () => [this.receiver(), this.subject(), this.content()],
    missing: [
      this.texts.get('message_create.titile1'),
      this.texts.get('message_create.//subTitle'),
    ],
    // Where the file field is hidden nothing can add to `files`, and an empty list is passed on.
    files: () => this.store.sending(this.files(), 'mail_folder'),
    // The user's id goes out twice, as `sender` within the message and as an argument beside it.
    // `files` is here the outcome of the step above, not the signal of that name.
    ask: ({ uniqueid, access_token, files: file }, status: SendStatus) => {
      const message = {
        receiver: this.receiver(),
        subject: this.subject(),
        content: this.content(),
        sender: uniqueid,
        status,
        file,
      };
      return this.message.createMessage(message, uniqueid, access_token);
    },
    title: this.texts.get('message_create.aler'),
    leadsTo: toItsFolder(),
  });
}
