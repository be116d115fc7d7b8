import { Component, inject, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { entered } from '../core/entered';
import { Entries } from '../core/entries';
import { Navigation } from '../core/navigation';
import { TextPipe } from '../core/texts';

/**
 * Below a screen's content, the field for another comment. It keeps its text until the screen takes
 * it away, once the server has accepted it:
 *
 *     <app-comment-field
 *       [placeholder]="'admin_activity.comment' | text"
 *       [(text)]="comment"
 *       (sent)="send()"
 *     />
 */
@Component({
  selector: 'app-comment-field',
  imports: [IonButton, IonFooter, IonIcon, IonInput, TextPipe],
  template: `
    <ion-footer>
      <form (submit)="sent.emit(); $event.preventDefault()">
        <ion-input
          [placeholder]="placeholder()"
          [attr.aria-label]="placeholder()"
          enterkeyhint="send"
          [value]="text()"
          (ionInput)="enter($event.detail.value ?? '')"
        />
        <ion-button type="submit" fill="clear" [attr.aria-label]="'app.send' | text">
          <ion-icon slot="icon-only" name="send" flipRtl aria-hidden="true" />
        </ion-button>
      </form>
    </ion-footer>
  `,
  styles: `
    /* The footer belongs to the screen's own layout. */
    :host {
      display: contents;
    }

    form {
      display: flex;
      gap: 4px;
      align-items: center;
      padding-block: 8px calc(8px + env(safe-area-inset-bottom));
      padding-inline: 12px 4px;
      background: var(--velo-paper);
    }
  `,
})
export class CommentField {
  readonly placeholder = input.required<string>();
  readonly text = model.required<string>();
  readonly sent = output();

  protected readonly enter = entered(this.text, true);

  constructor() {
    inject(Entries).expect(inject(Navigation).here());
  }
}
