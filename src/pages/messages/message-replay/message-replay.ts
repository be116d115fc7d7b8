/*
 * Loads the replies to one message and sends the user's answer to it. The template hands the
 * loaded thread, the typed text and the submission to `Thread`, which shows them. After an answer
 * the page goes back.
 */
import { Component, inject, input, signal } from '@angular/core';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type MessageAttachment, MessageProvider } from '../../../services/message-provider';
import { Thread } from '../thread';

/** What a student or an employee was written, and the answer to it. */
@Component({
  selector: 'app-message-replay',
  imports: [TextPipe, Thread],
  template: `
    <app-thread
      required
      lines="2"
      [title]="'app.message' | text"
      [subject]="subject()"
      [source]="thread"
      [replies]="thread.value()?.replies"
      [files]="filelink()"
      [label]="'message-reply.reply' | text"
      [button]="'message-reply.submit' | text"
      [(text)]="text"
      [send]="onSubmit"
    />
  `,
})
export class MessageReplayPage {
  private readonly message = inject(MessageProvider);
  private readonly texts = inject(Texts);

  readonly id = input.required<string | number>();
  readonly subject = input<string>();
  readonly filelink = input<readonly MessageAttachment[] | null>();

  /**
   * `id` is read within the callback. A required input throws when it is read before it is bound,
   * as it would be directly in a field.
   */
  protected readonly thread = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.message.getReplyMessage(uniqueid, this.id(), access_token),
    crash: ['error in  messagereply', 'getmessagedata'],
  });

  protected readonly text = signal('');
  /**
   * Must stay below `thread`: fields are initialised from top to bottom, and `source` takes
   * `this.thread` at once. The text is read only when the callbacks run.
   */
  protected readonly onSubmit = submission({
    source: this.thread,
    required: () => [this.text()],
    missing: [this.texts.get('app.message'), this.texts.get('message-reply.//subTitle')],
    // The answer is filed under the same id the thread was loaded with.
    ask: ({ uniqueid, access_token }) =>
      this.message.replayMessage(
        { mailbox_id: this.id(), text: this.text() },
        uniqueid,
        access_token,
      ),
    title: this.texts.get('message_create.aler'),
    leadsTo: 'back',
  });
}
