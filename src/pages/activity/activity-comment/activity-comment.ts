/*
 * Shows the comments on one activity and lets the user write, change and delete. The list on
 * screen joins the server's reply with comments just posted from here; a new reply empties that
 * local part, so the server's version takes over. Posting and deleting are requests with the
 * loaded list as their source, while changing a comment happens on a page of its own.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CommentField, newComment } from '../../../components/comment-field';
import { EmptyNote } from '../../../components/empty-note';
import { keepLatestInView } from '../../../components/latest-in-view';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session, signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type ActivityComment, ActivityProvider } from '../../../services/activity-provider';

/** What was said about a post. Users can change and delete what they have written themselves. */
@Component({
  selector: 'app-activity-comment',
  imports: [CommentField, EmptyNote, IonContent, PageHeader, RecordCard, RowMenu, TextPipe],
  template: `
    <app-page-header [title]="'admin_activity.Comments' | text" />

    <ion-content>
      @for (comment of shown(); track comment.comment_id ?? comment) {
        <app-record-card
          [photo]="comment.user_photo"
          [title]="
            (comment.user_name ?? '') + (comment.user_type ? ' (' + comment.user_type + ')' : '')
          "
        >
          <span>{{ comment.date }}</span>
          <p>{{ comment.comment }}</p>
          @let isOwn = mayChange(comment);
          <app-row-menu
            [actions]="[
              isOwn && { label: 'general.change' | text, run: () => editComment(comment) },
              isOwn && {
                label: 'app.delete' | text,
                run: () => deleteComment(comment.comment_id),
                danger: true,
              },
            ]"
          />
        </app-record-card>
      } @empty {
        @if (comments.value()) {
          <app-empty-note [text]="'admin_activity.nocom' | text" icon="chatbubbles" />
        }
      }
    </ion-content>

    <app-comment-field
      [placeholder]="'admin_activity.comment' | text"
      [(text)]="comment.text"
      (sent)="comment.send()"
    />
  `,
  styles: `
    p {
      color: var(--velo-ink);
      white-space: pre-line;
    }
  `,
})
export class ActivityCommentPage {
  private readonly activitiesProvider = inject(ActivityProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /**
   * Has no value yet while the page is constructed, and reading it then would throw. That is why
   * it is read inside the request functions and not in a field initializer.
   */
  readonly activity_id = input.required<string | number>();

  private readonly user = signedIn();

  protected readonly comments = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.activitiesProvider.getActivityComments(this.activity_id(), uniqueid, access_token),
    crash: ['error in getActivityComments', 'getActivityComments'],
  });
  /** What was just written stands there at once, until the list has come again. */
  private readonly written = linkedSignal<unknown, Partial<ActivityComment>[]>({
    source: this.comments.value,
    // Runs again when the reply changes. Without this reset, a comment just written would stand
    // there twice: once from the server and once from here.
    computation: () => [],
  });
  /**
   * Local comments come last, as the newest. They carry no `comment_id` or `user_id` in spite of
   * the cast, so the template tracks them by object and `mayChange` refuses them until the
   * server's reply brings the ids.
   */
  protected readonly shown = computed(() => [
    ...entriesOf(this.comments.value()?.student_details),
    ...(this.written() as ActivityComment[]),
  ]);

  protected readonly comment = newComment({
    source: this.comments,
    post: ({ uniqueid: user_id, access_token }, comment) =>
      this.activitiesProvider.postComments(
        { user_id, activity_id: this.activity_id(), reply_id: '', comment },
        access_token,
      ),
    empty: 'ignored',
    offline: 'short alert',
    told: 'silent',
    // Builds the local copy from the session, as it is shown before the list has come again. Its
    // date is the device's clock, written in the language of the app, and gives way to the
    // server's with the next reply.
    accepted: async (comment) => {
      const own = await this.session.read('user_type', 'name', 'photo', 'pname', 'pphoto');
      // A parent appears under `pname` and `pphoto`, anyone else under `name` and `photo`.
      const [user_name, user_photo] =
        own.user_type === 'Parent' ? [own.pname, own.pphoto] : [own.name, own.photo];
      const date = new Date().toLocaleString(this.texts.locale());
      // A new array is needed: a signal compares by identity, so pushing into the old one would
      // not update the page.
      this.written.update((written) => [
        ...written,
        { comment, user_name: user_name ?? '', user_photo, date },
      ]);
    },
  });

  protected readonly deleteComment = submission({
    kind: 'activity comment',
    // The same id is what `mayChange` asks `isOut` about, so a deletion under way affects that one
    // comment and not the others.
    about: (id: string | number) => id,
    source: this.comments,
    ask: ({ uniqueid, access_token }, id: string | number) =>
      this.activitiesProvider.getDeleteActivityComments(id, uniqueid, access_token),
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * Counts what is shown, so a comment just written counts before the server has listed it.
   */
  constructor() {
    // One begins at the latest, too.
    keepLatestInView(() => this.shown().length);
  }

  /** Only what is one's own. */
  protected mayChange({ comment_id, user_id }: ActivityComment) {
    // Ids may come as number or text, so 12 and '12' must match. The check for a `user_id` comes
    // first because two missing ids would both turn into 'undefined' and seem equal.
    const isOwn = user_id && String(user_id) === String(this.user()?.uniqueid);
    // While the deletion of this comment is out, neither changing nor deleting is offered, since
    // the row menu uses this one answer for both.
    return isOwn && !this.deleteComment.isOut(comment_id);
  }

  /**
   * Hands over a single comment, although the input of the next page is called `comments`.
   */
  protected editComment(comments: ActivityComment) {
    return this.server.whenOnline(
      () => this.navigation.push('EditCommentPage', { comments }),
      'short alert',
    );
  }
}
