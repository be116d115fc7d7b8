/*
 * Lays out one message below a page header: subject, recipients if there are any, text,
 * attachments, and last whatever the surrounding page places inside. It loads nothing and keeps no
 * state, so what it shows is what that page binds.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../components/page-header';
import { TextPipe } from '../../core/texts';
import type { MessageAttachment } from '../../services/message-provider';
import { Attachments } from './attachments';

/** A screen with one message to read. What can be done with it is placed inside. */
@Component({
  selector: 'app-message',
  imports: [Attachments, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="title()" />

    <ion-content>
      <article class="app-card">
        <h2>{{ subject() }}</h2>
        @if (recipients()) {
          <p class="recipients">
            {{ 'message_create.recipients' | text }}:
            <bdi>{{ recipients() }}</bdi>
          </p>
        }
        <p>{{ content() }}</p>
      </article>
      <app-attachments [files]="files()" />
      <ng-content />
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }

    h2 {
      margin: 0 0 12px;
      font-size: var(--velo-text-large);
      font-weight: 650;
    }

    h2,
    p {
      overflow-wrap: anywhere;
    }

    p {
      margin: 0;
      line-height: 1.5;
      white-space: pre-line;
    }

    .recipients {
      margin-bottom: 12px;
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-detail);
      white-space: normal;
    }
  `,
})
export class Message {
  readonly title = input.required<string>();
  /**
   * Has to be bound, though undefined may be its value: a page whose own subject is optional can
   * pass it on, but can't forget to.
   */
  readonly subject = input.required<string | undefined>();
  /** Of what the user has written. */
  readonly recipients = input<string | null>();
  /**
   * Shown as plain text with pre-line, so its line breaks stay while runs of spaces shrink to one.
   */
  readonly content = input.required<string | undefined>();
  readonly files = input.required<readonly MessageAttachment[] | null | undefined>();
}
