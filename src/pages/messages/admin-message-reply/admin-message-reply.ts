import { Component, computed, inject, input, signal } from '@angular/core';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import {
  type AdminInboxMessage,
  AdminMessageProvider,
} from '../../../services/admin-message-provider';
import { refusal } from '../refusal';
import { Thread } from '../thread';

/** What was written to the administration, and the answer to it. */
@Component({
  selector: 'app-admin-message-reply',
  imports: [TextPipe, Thread],
  template: `
    <app-thread
      [title]="'message_create.reply' | text"
      [replies]="replies()"
      [files]="detail().file_link"
      [canAnswer]="!!replies()"
      [label]="'message_create.reply' | text"
      [button]="'message_create.reply' | text"
      [limit]="500"
      [(text)]="text"
      (sent)="createAdminMsg()"
    />
  `,
})
export class AdminMessageReplyPage {
  private readonly dmessage = inject(AdminMessageProvider);

  readonly detail = input.required<AdminInboxMessage>();

  private readonly thread = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dmessage.getReplies(uniqueid, this.detail().mailbox_id, access_token),
  });
  /** Undefined also for a message that the server knows nothing of: nobody can answer it. */
  protected readonly replies = computed(() => {
    const reply = this.thread.value();
    return reply?.status === '200' ? (reply.sent_replies ?? []) : undefined;
  });

  protected readonly text = signal('');
  /** An empty answer is one too. */
  protected readonly createAdminMsg = submission({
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
