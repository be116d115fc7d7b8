/*
 * Shows a draft from the values it is opened with, loading nothing itself, and offers two ways to
 * send it. `onSubmit` goes by `id` and `onDraftSubmit` by `groupid`, for the administration. Both
 * ids are optional inputs, so whichever way is offered needs its own id to be set.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { PageHeader } from '../../../components/page-header';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import {
  AdminMessageProvider,
  type MessageRecipient,
} from '../../../services/admin-message-provider';
import type { MessageAttachment } from '../../../services/message-provider';
import { toItsFolder } from '../latest-message';
import { Message } from '../message';
import { Recipients } from '../recipients';
import { refusal } from '../refusal';
import { sendDraft } from '../send-draft';

/**
 * A draft of a student or an employee, or with `admin` of the administration, to be sent. What the
 * administration has deleted shows here too, without a button.
 */
@Component({
  selector: 'app-message-draft-detail',
  imports: [IonButton, IonContent, IonFooter, Message, PageHeader, Recipients, TextPipe],
  templateUrl: './message-draft-detail.html',
  styles: `
    app-message ion-button {
      margin: var(--velo-space);
    }
  `,
})
export class MessageDraftDetailPage {
  private readonly dmessage1 = inject(AdminMessageProvider);

  readonly id = input<string | number>();
  readonly subject = input<string>();
  readonly receiver = input<string | null>();
  readonly content = input<string>();
  readonly filelink = input<readonly MessageAttachment[] | null>();

  readonly admin = input<boolean>();
  readonly details = input<readonly MessageRecipient[]>();
  readonly groupid = input<string | number>();
  /** False for what was deleted. */
  readonly isShow = input<boolean>();

  /**
   * The signal itself is passed, not its value: inputs are not yet set while fields are being
   * initialised, and `this.id()` would give undefined here.
   */
  protected readonly onSubmit = sendDraft(this.id);

  /**
   * If no status comes with the submission, the function from `toItsFolder` takes "1", and the
   * mailbox opens on the sent messages.
   */
  protected readonly onDraftSubmit = submission({
    kind: 'draft',
    about: () => this.groupid() ?? '',
    covers: true,
    // `groupid` is asserted, not checked: this must run only for a draft that was opened with one.
    ask: ({ uniqueid: user_id, access_token }) =>
      this.dmessage1.sendDraft({ user_id, mailbox_group_id: this.groupid()! }, access_token),
    told: 'toast',
    refused: refusal(),
    leadsTo: toItsFolder(),
  });
}
