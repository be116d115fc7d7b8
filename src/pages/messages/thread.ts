import {
  Component,
  ElementRef,
  afterRenderEffect,
  booleanAttribute,
  input,
  model,
  numberAttribute,
  viewChildren,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../components/page-header';
import { RecordCard } from '../../components/record-card/record-card';
import { TextField } from '../../components/text-field';
import { TryAgain } from '../../components/try-again';
import type { Loaded } from '../../core/loaded';
import type { Outgoing } from '../../core/standings';
import type { MessageAttachment, MessageReply } from '../../services/message-provider';
import { Attachments } from './attachments';

/**
 * A screen with what was written about a message, its files, and a box for an answer. It opens at the
 * latest. Placed inside: what stands there as long as there is nothing to read.
 */
@Component({
  selector: 'app-thread',
  imports: [Attachments, IonButton, IonContent, PageHeader, RecordCard, TextField, TryAgain],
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

    app-record-card {
      scroll-margin-top: 10px;
    }

    p {
      white-space: pre-line;
    }
  `,
})
export class Thread {
  readonly title = input.required<string>();
  readonly subject = input<string>();
  /** What brings the replies. Before there is an answer, the box would only jump away. */
  readonly source = input.required<Loaded<unknown>>();
  readonly replies = input.required<readonly MessageReply[] | null | undefined>();
  readonly files = input.required<readonly MessageAttachment[] | null | undefined>();
  readonly canAnswer = input(true);

  /** Of the box, and of the button below it. */
  readonly label = input.required<string>();
  readonly button = input.required<string>();
  readonly required = input(false, { transform: booleanAttribute });
  readonly lines = input(4, { transform: numberAttribute });
  /** The answer can't have more characters than these. */
  readonly limit = input<number>();
  readonly text = model.required<string>();
  /** Sends the answer. */
  readonly send = input.required<(() => unknown) & Outgoing>();

  private readonly cards = viewChildren<RecordCard, ElementRef<HTMLElement>>(RecordCard, {
    read: ElementRef,
  });

  constructor() {
    afterRenderEffect(() => this.cards().at(-1)?.nativeElement.scrollIntoView({ block: 'start' }));
  }
}
