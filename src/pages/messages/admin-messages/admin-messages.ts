/*
 * Describes the administration's mailbox to the shared mailbox component: four folders and a way
 * to delete. Each folder asks the server for its own reply and maps it to rows of one common
 * shape, keeping the reply's other fields beside them. A row carries its own `open` function,
 * which pushes the page suited to its folder. Inbox rows stand for single messages, while the
 * other three folders use `groups`, since their rows stand for a message with all its recipients.
 */
import { Component, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { FloatingButton } from '../../../components/floating-button';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import type { User } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import {
  type AdminFolderReply,
  type AdminMessageGroup,
  AdminMessageProvider,
} from '../../../services/admin-message-provider';
import { readMark } from '../../../services/read-mark';
import { type MailFolder, inShort, mailFolders } from '../folders';
import { type Deletion, Mailbox } from '../mailbox';

/** The mailbox of the institute's administration. */
@Component({
  selector: 'app-admin-messages',
  imports: [FloatingButton, Mailbox, SwitchInstituteComponent, TextPipe],
  template: `
    <app-mailbox [folders]="folders" [deletion]="deletion">
      <app-floating-button icon="create" [label]="'message_create.new' | text" (click)="create()" />
    </app-mailbox>

    <app-switch-institute />
  `,
})
export class AdminMessagesPage {
  private readonly dmessage = inject(AdminMessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * Sent messages open the list of receivers. Drafts and trash share one page, told apart by what
   * is passed: a draft brings its `groupid`, trash brings `isShow: false`.
   */
  protected readonly folders = mailFolders([
    {
      ask: ({ uniqueid, access_token }) =>
        this.dmessage.getInbox(uniqueid, access_token).pipe(
          map((reply) => ({
            ...reply,
            rows: entriesOf(reply.inbox_messages).map((detail) => ({
              id: detail.mailbox_id,
              name: detail.sender_name,
              subject: detail.subject,
              content: detail.content,
              time: detail.created_at,
              // The complete inbox record goes along, because the reply page takes `mailbox_id`
              // and the attached files from it.
              open: () => this.navigation.push('AdminMessageReplyPage', { detail }),
            })),
          })),
        ),
    },
    groups(
      ({ uniqueid, access_token }) => this.dmessage.getSentMsg(uniqueid, access_token),
      'sent_messages',
      ({ sent_messages_list: details }) =>
        this.navigation.push('AdminSentMsgReceiversPage', { details }),
    ),
    groups(
      ({ uniqueid, access_token }) => this.dmessage.getDraft(uniqueid, access_token),
      'draft_messages',
      ({ draft_messages_list: details, mailbox_group_id: groupid }) =>
        this.navigation.push('MessageDraftDetailPage', { admin: true, details, groupid }),
    ),
    groups(
      ({ uniqueid, access_token }) => this.dmessage.getTrash(uniqueid, access_token),
      'trash_messages',
      ({ trash_messages_list: details }) =>
        this.navigation.push('MessageDraftDetailPage', { admin: true, details, isShow: false }),
    ),
  ]);

  /**
   * `place` is spread last, so its fields complete the request and would replace a field of the
   * same name.
   */
  protected readonly deletion: Deletion = ({ uniqueid, access_token }, mailbox_group_id, place) =>
    this.dmessage.deleteMessage({ user_id: uniqueid, mailbox_group_id, ...place }, access_token);

  /**
   * `readMark` is called once, while the page is constructed, and the function it returns runs on
   * every entering of the page. Its result is dropped on purpose with `void`, so entering does not
   * wait for it.
   */
  constructor() {
    const read = readMark('messagecount', '2');
    this.navigation.onEnter(() => void read());
  }

  protected create() {
    return this.server.whenOnline(() => this.navigation.push('AdminMessageCreatePage'));
  }
}

/** A folder of messages that stand there once for all their recipients. */
function groups(
  ask: (user: User) => Observable<AdminFolderReply>,
  list: 'sent_messages' | 'draft_messages' | 'trash_messages',
  open: (group: AdminMessageGroup) => unknown,
): MailFolder {
  // `list` names the field of the reply that holds this folder's messages, so one function can
  // serve three replies of the same type. Anything that differs between the folders has to come in
  // through the parameters.
  return {
    ask: (user) =>
      ask(user).pipe(
        map((reply) => ({
          ...reply,
          rows: entriesOf(reply[list]).map((group) => ({
            id: group.mailbox_group_id,
            name: inShort(group.type),
            subject: group.subject,
            content: group.content,
            time: group.created_at,
            // Keeps hold of the whole group, from which the caller takes the list of recipients
            // that its page needs.
            open: () => open(group),
          })),
        })),
      ),
  };
}
