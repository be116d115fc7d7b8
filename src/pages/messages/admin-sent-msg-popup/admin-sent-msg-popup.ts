/*
 * Lists the names of a message's recipients in a popover, one below the other, and lets long names
 * break so that they fit.
 */
import { Component, input } from '@angular/core';
import { PopoverFrame } from '../../../components/popover-frame';
import { TextPipe } from '../../../core/texts';
import type { MessageRecipient } from '../../../services/admin-message-provider';

/** A popover with the names of those who got a message. */
@Component({
  selector: 'app-admin-sent-msg-popup',
  imports: [PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'message_create.recipients' | text">
      @for (recipient of details(); track $index) {
        <b>{{ recipient.receiver }}</b>
      }
    </app-popover-frame>
  `,
  styles: `
    b {
      font-weight: 600;
      overflow-wrap: anywhere;
    }
  `,
})
export class AdminSentMsgPopupPage {
  /**
   * Asks for no more than `receiver`, so full recipient records and bare names in that shape both
   * fit.
   */
  readonly details = input.required<readonly Pick<MessageRecipient, 'receiver'>[]>();
}
