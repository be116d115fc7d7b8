/*
 * Puts the recipients of a sent message on a page of their own; the list itself is drawn by the
 * shared recipients component.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';
import type { MessageRecipient } from '../../../services/admin-message-provider';
import { Recipients } from '../recipients';

/** Who got a message that the administration has sent. */
@Component({
  selector: 'app-admin-sent-msg-receivers',
  imports: [IonContent, PageHeader, Recipients, TextPipe],
  template: `
    <app-page-header [title]="'message_create.recipients' | text" />

    <ion-content>
      <app-recipients [details]="details()" />
    </ion-content>
  `,
})
export class AdminSentMsgReceiversPage {
  /**
   * Not required, so it may be undefined, and it is handed on as it is.
   */
  readonly details = input<readonly MessageRecipient[]>();
}
