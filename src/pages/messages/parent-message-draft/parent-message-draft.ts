/*
 * Shows a draft on the shared message screen and places a button in it that sends the draft. The
 * button is disabled while the submission reports this id as out.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TextPipe } from '../../../core/texts';
import type { MessageAttachment } from '../../../services/message-provider';
import { Message } from '../message';
import { sendDraft } from '../send-draft';

/** A draft of a parent or an applicant, to be sent. */
@Component({
  selector: 'app-parent-message-draft',
  imports: [IonButton, Message, TextPipe],
  template: `
    <app-message
      [title]="'parent_message_draft.title' | text"
      [subject]="subject()"
      [recipients]="receiver()"
      [content]="content()"
      [files]="filelink()"
    >
      <ion-button expand="block" [disabled]="onSubmit.isOut(id())" (click)="onSubmit()">
        {{ 'parent_message_draft.submit' | text }}
      </ion-button>
    </app-message>
  `,
  styles: `
    ion-button {
      margin: var(--velo-space);
    }
  `,
})
export class ParentMessageDraftPage {
  readonly id = input.required<string | number>();
  readonly subject = input<string>();
  readonly receiver = input<string | null>();
  readonly content = input<string>();
  readonly filelink = input<readonly MessageAttachment[] | null>();

  /**
   * The signal itself is passed, not its value: a required input can't be read yet while fields
   * are initialised. sendDraft calls inject, so it has to run here, in an injection context.
   */
  protected readonly onSubmit = sendDraft(this.id);
}
