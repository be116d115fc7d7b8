/*
 * Passes a sent message on to the shared message screen, with the receiver as its recipients, and
 * makes no request itself.
 */
import { Component, input } from '@angular/core';
import { TextPipe } from '../../../core/texts';
import type { MessageAttachment } from '../../../services/message-provider';
import { Message } from '../message';

/** A message that a parent or an applicant has sent. */
@Component({
  selector: 'app-parent-messagesent',
  imports: [Message, TextPipe],
  template: `
    <app-message
      [title]="'parent_messagesent.title' | text"
      [subject]="subject()"
      [recipients]="receiver()"
      [content]="content()"
      [files]="filelink()"
    />
  `,
})
export class ParentMessagesentPage {
  readonly subject = input<string>();
  /**
   * The line of recipients shows only if this holds something; null, as well as an empty string,
   * leaves it out.
   */
  readonly receiver = input<string | null>();
  readonly content = input<string>();
  readonly filelink = input<readonly MessageAttachment[] | null>();
}
