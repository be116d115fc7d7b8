/*
 * Passes its inputs on to the shared message screen, the receiver as its recipients. It makes no
 * request itself.
 */
import { Component, input } from '@angular/core';
import { TextPipe } from '../../../core/texts';
import type { MessageAttachment } from '../../../services/message-provider';
import { Message } from '../message';

/** A message that a student or an employee has sent. */
@Component({
  selector: 'app-messagedetail',
  imports: [Message, TextPipe],
  template: `
    <app-message
      [title]="'messagedetail.sent_messages' | text"
      [subject]="subject()"
      [recipients]="receiver()"
      [content]="content()"
      [files]="filelink()"
    />
  `,
})
export class MessagedetailPage {
  readonly subject = input<string>();
  /**
   * Null, undefined and an empty string all leave out the line of recipients, since Message tests
   * only whether there is something.
   */
  readonly receiver = input<string | null>();
  readonly content = input<string>();
  readonly filelink = input<readonly MessageAttachment[] | null>();
}
