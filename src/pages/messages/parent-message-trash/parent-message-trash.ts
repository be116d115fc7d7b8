/*
 * Passes a deleted message on to the shared message screen: subject, text and files, each of which
 * may be absent. Recipients are not bound, so no line for them appears, and no request is made.
 */
import { Component, input } from '@angular/core';
import { TextPipe } from '../../../core/texts';
import type { MessageAttachment } from '../../../services/message-provider';
import { Message } from '../message';

/** A message that a parent or an applicant has deleted. */
@Component({
  selector: 'app-parent-message-trash',
  imports: [Message, TextPipe],
  template: `
    <app-message
      [title]="'parent_message_trash.title' | text"
      [subject]="subject()"
      [content]="content()"
      [files]="filelink()"
    />
  `,
})
export class ParentMessageTrashPage {
  readonly subject = input<string>();
  readonly content = input<string>();
  readonly filelink = input<readonly MessageAttachment[] | null>();
}
