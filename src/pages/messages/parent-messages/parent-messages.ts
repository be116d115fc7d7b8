/*
 * Shows the same mailbox component as students and employees have, with four folders filled by the
 * requests for parents. A tapped message opens on a screen that depends on its folder and gets its
 * fields as parameters. The button for writing stands there without a check of rights.
 */
import { Component, inject } from '@angular/core';
import { FloatingButton } from '../../../components/floating-button';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { MessageProvider } from '../../../services/message-provider';
import { mailFolders } from '../folders';
import { type Deletion, Mailbox } from '../mailbox';
import { userFolder } from '../user-folder';

/** The mailbox of a parent, or of somebody who applies for a place. */
@Component({
  selector: 'app-parent-messages',
  imports: [FloatingButton, Mailbox, TextPipe],
  template: `
    <app-mailbox [folders]="folders" [deletion]="deletion">
      <app-floating-button
        icon="create"
        [label]="'message_create.to_office' | text"
        (click)="create()"
      />
    </app-mailbox>
  `,
})
export class ParentMessagesPage {
  private readonly dmessage = inject(MessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * The second folder reads 'sent_mail', where the mailbox of students and employees reads 'sent';
   * the name has to fit the reply. The trash reads 'inbox', so its rows name the sender. Drafts
   * are passed on whole, as their screen needs the id to send them; sent and deleted messages go
   * without it, being only for reading.
   */
  protected readonly folders = mailFolders([
    userFolder(
      ({ uniqueid, access_token }) => this.dmessage.getParentMessageData(uniqueid, access_token),
      'inbox',
      ({ id, subject, filelink }) =>
        this.navigation.push('ParentMessageReplayPage', { id, subject, filelink }),
    ),
    userFolder(
      ({ uniqueid, access_token }) => this.dmessage.getParentSentData(uniqueid, access_token),
      'sent_mail',
      ({ subject, content, receiver, filelink }) =>
        this.navigation.push('ParentMessagesentPage', { subject, content, receiver, filelink }),
    ),
    userFolder(
      ({ uniqueid, access_token }) => this.dmessage.getParentDraftData(uniqueid, access_token),
      'draft_mail',
      (draft) => this.navigation.push('ParentMessageDraftPage', draft),
    ),
    userFolder(
      ({ uniqueid, access_token }) => this.dmessage.getParentTrashData(uniqueid, access_token),
      'inbox',
      ({ subject, content, filelink }) =>
        this.navigation.push('ParentMessageTrashPage', { subject, content, filelink }),
    ),
  ]);

  /**
   * The token goes beside the data, not in it. Fields of `place` come last and would replace equal
   * names.
   */
  protected readonly deletion: Deletion = ({ uniqueid, access_token }, mailbox_id, place) =>
    this.dmessage.deleteMessage({ user_id: uniqueid, mailbox_id, ...place }, access_token);

  protected create() {
    return this.server.whenOnline(() => this.navigation.push('MessageCreatePage'));
  }
}
