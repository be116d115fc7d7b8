/*
 * Gives each post its buttons for liking, commenting and sharing. The like button shows a local
 * copy of the post's count, which changes once the server has accepted a tap, while comments are
 * counted straight from the post. Like and comment buttons appear only where the post says 'Yes'
 * or 'No'. Sharing first prepares the content and then hands it over, in two steps, because the
 * second may have to be repeated on a fresh tap.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Alerts } from '../../core/alerts';
import { Navigation } from '../../core/navigation';
import { Notes } from '../../core/notes';
import { once } from '../../core/once';
import { Server } from '../../core/server';
import type { Source } from '../../core/standings';
import { submission } from '../../core/submission';
import { TextPipe, Texts } from '../../core/texts';
import { canShare, prepareToShare } from '../../device/sharing';
import { type ActivityFeedItem, ActivityProvider } from '../../services/activity-provider';

/** Below a post: likes it, opens its comments, and hands it over to another app. */
@Component({
  selector: 'app-post-actions',
  imports: [IonIcon, TextPipe],
  template: `
    @if (['Yes', 'No'].includes(like().liked)) {
      <button
        type="button"
        [attr.aria-label]="('admin_activity.like' | text) + ' ' + like().likes"
        [attr.aria-pressed]="like().liked === 'Yes'"
        [disabled]="sendLike.isOut(post().activity_id)"
        (click)="sendLike(like().liked === 'Yes' ? -1 : 1)"
      >
        <ion-icon name="thumbs-up" aria-hidden="true" />
        {{ like().likes }}
      </button>
    }
    @if (['Yes', 'No'].includes(post().commented)) {
      <button
        type="button"
        [class.own]="post().commented === 'Yes'"
        [attr.aria-label]="('admin_activity.Comments' | text) + ' ' + post().comments"
        (click)="openComments()"
      >
        <ion-icon name="chatbubbles" aria-hidden="true" />
        {{ post().comments }}
      </button>
    }
    <button type="button" [attr.aria-label]="'admin_activity.share' | text" (click)="share()">
      <ion-icon name="share" aria-hidden="true" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      justify-content: space-between;
      margin: -4px -8px -8px;
    }

    button {
      display: flex;
      gap: 8px;
      align-items: center;
      min-width: 64px;
      min-height: 44px;
      padding: 0 8px;
      background: none;
      color: var(--velo-ink-soft);
      font: inherit;
      font-weight: 600;
    }

    button:last-child {
      justify-content: end;
    }

    .own,
    [aria-pressed='true'] {
      color: var(--ion-color-primary);
    }

    ion-icon {
      font-size: var(--velo-icon);
    }
  `,
})
export class PostActions {
  private readonly activitiesProvider = inject(ActivityProvider);
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  readonly post = input.required<ActivityFeedItem>();
  /** What brings the post. */
  readonly feed = input.required<Source>();

  /** Follows the user's own taps until the feed loads again. */
  protected readonly like = linkedSignal(() => {
    const { liked, likes } = this.post();
    // As a string, '4' plus 1 would make '41' instead of 5.
    return { liked, likes: Number(likes) };
  });

  protected readonly sendLike = submission({
    kind: 'like',
    // Names the same id that the template passes to isOut, which disables the button of this post
    // alone.
    about: () => this.post().activity_id,
    source: this.feed,
    // The change is sent, not the new total: 1 for a like, -1 for taking it back.
    ask: ({ uniqueid: user_id, access_token }, likes: 1 | -1) => {
      const { activity_id } = this.post();
      return this.activitiesProvider.postLikes({ user_id, activity_id, likes }, access_token);
    },
    offline: 'short alert',
    failure: 'toast',
    told: 'silent',
    refused: () => this.notes.toast(this.texts.get('admin_activity.no_like')),
    // The count moves only here, so a refused or failed tap has nothing to undo.
    accepted: (_, change) => {
      // From 'No' with 4 likes, a change of 1 gives 'Yes' with 5. If a reloaded feed already says
      // 'Yes' with 5, it stays at 5 and isn't raised to 6.
      const liked = change === 1 ? 'Yes' : 'No';
      // The feed may have loaded again meanwhile, and have counted it.
      this.like.update((like) =>
        like.liked === liked ? like : { liked, likes: like.likes + change },
      );
    },
  });

  protected openComments() {
    // Read before the connection is checked, so the page opens for the post that was tapped.
    const { activity_id } = this.post();
    return this.server.whenOnline(
      () => this.navigation.push('ActivityCommentPage', { activity_id }),
      'short alert',
    );
  }

  protected readonly share = once(async () => {
    // Asked before anything is loaded, so that a device without sharing doesn't make the user wait
    // in vain.
    if (!canShare()) return this.notes.toast(this.texts.get('admin_activity.cannot_share'));
    const { message, photo } = this.post();
    // Calling the returned function takes the waiting note away again.
    const arrived = this.notes.wait(this.texts.get('showloder.loding'));
    // Declared outside the try block because it is needed after it. It is set by then, since a
    // failure returns early.
    let handOver: () => Promise<unknown>;
    try {
      // Only preparing is covered by this try. What goes wrong during the handover itself is dealt
      // with further down.
      handOver = await prepareToShare(message, photo);
    } catch (failure) {
      console.warn('There is nothing to share:', failure);
      return this.server.toastFailure();
    } finally {
      // Runs after success and also before the return in the catch block, so the note doesn't stay
      // on the screen.
      arrived();
    }
    // The prepared function can be called a second time, which spares the user another wait for
    // the file. A cancelled share also rejects, and it ends quietly.
    await handOver().catch(async (reason: Error) => {
      // The file took so long that the browser wants another tap. Anything else is the user's choice.
      if (reason.name !== 'NotAllowedError') return;
      // Browsers allow sharing only shortly after a tap; the button in this alert supplies a new
      // one.
      await this.alerts.ask(this.texts.get('admin_activity.ready'), '', [
        { text: this.texts.get('app.cancel'), role: 'cancel' },
        {
          text: this.texts.get('admin_activity.share'),
          // Must start the handover directly, while the tap still counts. The alert doesn't wait
          // for it, and a second failure is dropped, so the question isn't asked again.
          handler: () => void handOver().catch(() => undefined),
        },
      ]);
    });
  });
}
