/*
 * Lays out the form that the screens for writing a message share: the receiver fields passed in,
 * then subject, content, files if wanted, and two buttons. The class sends nothing and keeps no
 * state of its own beyond its bindings. The values belong to the parent through two-way binding,
 * and the parent learns from `submitted` which button was pressed and acts on it.
 */
import { Component, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { FileField } from '../../components/file-field';
import { PageHeader } from '../../components/page-header';
import { TextField } from '../../components/text-field';
import { TextPipe } from '../../core/texts';
import type { SendStatus } from '../../services/message-provider';

/** A screen to write a message. The fields that say who gets it are placed inside. */
@Component({
  selector: 'app-composer',
  imports: [FileField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'message_create.title' | text" />

    <ion-content>
      <div class="app-card app-form"><ng-content /></div>
      <div class="app-card app-form">
        <app-text-field required [label]="'message_create.subject' | text" [(value)]="subject" />
        <app-text-field
          required
          lines="3"
          [placeholder]="'general.your_message' | text"
          [label]="'message_create.content' | text"
          [(value)]="content"
        />
        @if (takesFiles()) {
          <app-file-field [label]="'general.attach_file' | text" limit="2" [(value)]="files" />
        }
        <div class="buttons">
          <ion-button fill="outline" (click)="submitted.emit('0')">
            {{ 'message_create.draft' | text }}
          </ion-button>
          <ion-button (click)="submitted.emit('1')">
            {{ 'message_create.send' | text }}
          </ion-button>
        </div>
      </div>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }

    .buttons {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: 12px;
    }

    ion-button {
      margin-inline: 0;
    }
  `,
})
export class Composer {
  /**
   * Required, so each parent has to bind all three models, even one that takes no files. There are
   * no defaults to fall back on.
   */
  readonly subject = model.required<string>();
  readonly content = model.required<string>();
  /**
   * The array is readonly: a change has to arrive as a new array, which is also what makes the
   * signal notify its readers.
   */
  readonly files = model.required<readonly File[]>();
  /**
   * Affects only whether the file field is rendered. `files` remains bound and keeps whatever the
   * parent has put there.
   */
  readonly takesFiles = input(true);
  /** With "1" to be sent, with "0" to be kept as a draft. */
  readonly submitted = output<SendStatus>();
}
