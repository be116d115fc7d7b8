/*
 * Puts an existing comment into a text field and sends the changed text under the same comment id.
 * The field writes to a local signal, so the comment passed in stays as it was until the server is
 * asked.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { type ActivityComment, ActivityProvider } from '../../../services/activity-provider';

/** Changes what the user has said about a post. */
@Component({
  selector: 'app-edit-comment',
  imports: [IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'admin_activity.edit' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="onSubmit(); $event.preventDefault()">
        <app-text-field lines="4" [label]="'admin_activity.comment' | text" [(value)]="comment" />
        <ion-button type="submit" expand="block" [disabled]="!comment().trim()">
          {{ 'admin_activity.save' | text }}
        </ion-button>
      </form>
    </ion-content>
  `,
})
export class EditCommentPage {
  private readonly activityProvider = inject(ActivityProvider);

  readonly comments = input.required<ActivityComment>();

  /**
   * Starts with the given comment, or with '' for null or undefined, and starts over if another
   * comment is passed in.
   */
  protected readonly comment = linkedSignal(() => String(this.comments().comment ?? ''));

  protected readonly onSubmit = submission({
    // Reads id and text at the moment of sending. The button is disabled for blank text, but the
    // text goes out as typed, with spaces at its ends.
    ask: ({ uniqueid: user_id, access_token }) => {
      const { comment_id } = this.comments();
      const comment = this.comment();
      return this.activityProvider.editComments({ comment_id, user_id, comment }, access_token);
    },
    offline: 'short alert',
    told: 'silent',
    leadsTo: 'back',
  });
}
