import { Component, input, model, numberAttribute, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { PageHeader } from '../../components/page-header';
import { RecordCard } from '../../components/record-card/record-card';
import type { MessageAttachment, MessageReply } from '../../services/message-provider';
import { Attachments } from './attachments';

/**
 * A screen with what was written about a message, its files, and a box for an answer. Placed inside:
 * what stands there as long as there is nothing to read.
 */
@Component({
  selector: 'app-thread',
  imports: [Attachments, IonButton, IonContent, IonTextarea, PageHeader, RecordCard],
  templateUrl: './thread.html',
  styles: `
    :host {
      display: contents;
    }

    h2 {
      margin: 20px var(--velo-space) var(--velo-space);
      font-size: var(--velo-text-large);
      font-weight: 650;
      overflow-wrap: anywhere;
    }

    p {
      white-space: pre-line;
    }
  `,
})
export class Thread {
  readonly title = input.required<string>();
  readonly subject = input<string>();
  readonly replies = input.required<readonly MessageReply[] | null | undefined>();
  readonly files = input.required<readonly MessageAttachment[] | null | undefined>();
  readonly canAnswer = input(true);

  /** Of the box, and of the button below it. */
  readonly label = input.required<string>();
  readonly button = input.required<string>();
  readonly lines = input(4, { transform: numberAttribute });
  /** The answer can't have more characters than these. */
  readonly limit = input<number>();
  readonly text = model.required<string>();
  readonly sent = output();
}
