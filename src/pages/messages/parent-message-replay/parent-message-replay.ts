/*
 * Loads the replies to one message and sends an answer under the same id. The text goes both ways
 * between the box in the thread and a signal, which the submission reads when it asks. The loaded
 * thread is also handed to the submission as its source.
 */
import { Component, inject, input, signal } from '@angular/core';
import { EmptyNote } from '../../../components/empty-note';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type MessageAttachment, MessageProvider } from '../../../services/message-provider';
import { refusal } from '../refusal';
import { Thread } from '../thread';

/** What a parent or an applicant was written, and the answer to it. */
@Component({
  selector: 'app-parent-message-replay',
  imports: [EmptyNote, TextPipe, Thread],
  template: `
    <app-thread
      [title]="'app.message' | text"
      [subject]="subject()"
      [source]="thread"
      [replies]="thread.value()?.replies"
      [files]="filelink()"
      [label]="'parent_message_reply.Replay' | text"
      [button]="'parent_message_reply.submit' | text"
      [limit]="500"
      [(text)]="text"
      [send]="onSubmit"
    >
      @if (thread.value()?.status === '400') {
        <app-empty-note [text]="'messages.no_messages' | text" icon="md-mail" />
      }
    </app-thread>
  `,
})
export class ParentMessageReplayPage {
  private readonly message = inject(MessageProvider);
  private readonly texts = inject(Texts);

  readonly id = input.required<string | number>();
  readonly subject = input<string>();
  readonly filelink = input<readonly MessageAttachment[] | null>();

  /**
   * The id is read inside `ask`, not while the field is initialised, when a required input has no
   * value yet. A reply with status '400' makes the template place the empty note in the thread.
   */
  protected readonly thread = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.message.getparentReplyMessage(uniqueid, this.id(), access_token),
    failure: 'stay',
  });

  /**
   * The box that fills it is given a limit of 500 characters; nothing here checks the length
   * again.
   */
  protected readonly text = signal('');
  /** An empty answer is one too. */
  protected readonly onSubmit = submission({
    source: this.thread,
    // Reads id and text at the time of the request, so what is sent is what the box holds then.
    ask: ({ uniqueid, access_token }) =>
      this.message.replayMessage(
        { mailbox_id: this.id(), text: this.text() },
        uniqueid,
        access_token,
      ),
    title: this.texts.get('emp_document.alert'),
    refused: refusal(),
    leadsTo: 'back',
  });
}
