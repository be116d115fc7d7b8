import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../components/page-header';
import type { MessageAttachment } from '../../services/message-provider';
import { Attachments } from './attachments';

/** A screen with one message to read. What can be done with it is placed inside. */
@Component({
  selector: 'app-message',
  imports: [Attachments, IonContent, PageHeader],
  template: `
    <app-page-header [title]="title()" />

    <ion-content>
      <article class="app-card">
        <h2>{{ subject() }}</h2>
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
  `,
})
export class Message {
  readonly title = input.required<string>();
  readonly subject = input.required<string | undefined>();
  readonly content = input.required<string | undefined>();
  readonly files = input.required<readonly MessageAttachment[] | null | undefined>();
}
