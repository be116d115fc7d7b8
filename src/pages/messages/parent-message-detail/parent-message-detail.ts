/*
 * Loads the parent's whole inbox and picks the message by id on the device, then shows its subject
 * and text in disabled fields. The request doesn't carry the id; only the computed filter does the
 * choosing.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { MessageProvider } from '../../../services/message-provider';

/** A message of a parent's inbox, found there by its id. */
@Component({
  selector: 'app-parent-message-detail',
  imports: [IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'app.message' | text" />

    <ion-content>
      @for (message of messages(); track $index) {
        <div class="app-card app-form">
          <app-text-field
            [disabled]="true"
            [label]="'parent_message_detail.subject' | text"
            [value]="message.subject"
          />
          <app-text-field
            [disabled]="true"
            lines="4"
            [label]="'parent_message_detail.text' | text"
            [value]="message.content"
          />
        </div>
      }
    </ion-content>
  `,
})
export class ParentMessageDetailPage {
  private readonly dmessage = inject(MessageProvider);

  /**
   * May be text or a number, so it is compared as text below.
   */
  readonly id = input.required<string | number>();

  private readonly inbox = loaded({
    ask: ({ uniqueid, access_token }) => this.dmessage.getParentMessageData(uniqueid, access_token),
    crash: ['error in parentmessage details ', 'get message data'],
  });
  /**
   * Both sides become strings first: an id of 17 in the inbox matches '17' from the caller, which
   * === alone would miss. Without a reply, or without an inbox in it, the result is empty and no
   * card shows.
   */
  protected readonly messages = computed(() =>
    (this.inbox.value()?.inbox ?? []).filter(({ id }) => String(id) === String(this.id())),
  );
}
