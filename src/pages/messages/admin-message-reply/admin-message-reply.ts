/*
 * Loads the thread that belongs to an inbox message and lets the administrator answer it. The
 * loaded reply is narrowed to `replies`, which also decides whether answering is possible: while
 * it is undefined, the thread takes no answer and the server's message is shown instead. After a
 * successful answer the page leads back.
 */
import { Component, inject, input, linkedSignal, signal } from '@angular/core';
import { EmptyNote } from '../../../components/empty-note';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import {
  type AdminInboxMessage,
  AdminMessageProvider,
  type AdminThread,
} from '../../../services/admin-message-provider';
import type { MessageReply } from '../../../services/message-provider';
import { refusal } from '../refusal';
import { Thread } from '../thread';

/** What was written to the administration, and the answer to it. */
@Component({
  selector: 'app-admin-message-reply',
  imports: [EmptyNote, TextPipe, Thread],
  template: `
    <app-thread
      [title]="'message_create.reply' | text"
      [source]="thread"
      [replies]="replies()"
      [files]="detail().file_link"
      [canAnswer]="!!replies()"
      [label]="'message_create.reply' | text"
      [button]="'message_create.reply' | text"
      [limit]="500"
      [(text)]="text"
      [send]="createAdminMsg"
    >
      @if (!replies() && thread.value(); as refusal) {
        <app-empty-note [text]="refusal.message" icon="md-mail" />
      }
    </app-thread>
  `,
})
export class AdminMessageReplyPage {
  private readonly dmessage = inject(AdminMessageProvider);

  readonly detail = input.required<AdminInboxMessage>();

  protected readonly thread = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dmessage.getReplies(uniqueid, this.detail().mailbox_id, access_token),
  });
  /** Nobody can answer a message that a colleague has deleted, unless the answer is being written. */
  protected readonly replies = linkedSignal<AdminThread | undefined, MessageReply[] | undefined>({
    source: this.thread.value,
    // Status "200" without `sent_replies` gives an empty array, which is truthy, so a message with
    // no answers yet can be answered. With another status the earlier value stays: undefined on a
    // first load, but the known replies if the thread had loaded before. A plain computed could
    // not remember them.
    computation: (reply, before) =>
      reply?.status === '200' ? (reply.sent_replies ?? []) : before?.value,
  });

  protected readonly text = signal('');
  /** An empty answer is one too. */
  protected readonly createAdminMsg = submission({
    source: this.thread,
    // The answer is attached to the thread by the same `mailbox_id` that was used to load it.
    ask: ({ uniqueid: user_id, access_token }) =>
      this.dmessage.sendReply(
        { text: this.text(), user_id, mailbox_id: this.detail().mailbox_id },
        access_token,
      ),
    told: 'toast',
    refused: refusal(),
    leadsTo: 'back',
  });
}
