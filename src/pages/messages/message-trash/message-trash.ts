/*
 * Passes three optional inputs on to the shared message screen under a translated title. It makes
 * no request itself and binds no recipients, so the line that would name them stays out.
 */
import { Component, input } from '@angular/core';
import { TextPipe } from '../../../core/texts';
import type { MessageAttachment } from '../../../services/message-provider';
import { Message } from '../message';

/** A message that a student or an employee has deleted. */
@Component({
  selector: 'app-message-trash',
  imports: [Message, TextPipe],
  template: `
    <app-message
      [title]="'message-trash.title' | text"
      [subject]="subject()"
      [content]="content()"
      [files]="filelink()"
    />
  `,
})
export class MessageTrashPage {
  readonly subject = input<string>();
  readonly content = input<string>();
  readonly filelink = input<readonly MessageAttachment[] | null>();
}
