/*
 * Plays a class's video and keeps the comments beside it. The player gets an address only if the
 * link passed in is a web address. Comments are loaded into reply, which both the list and the
 * field for a new comment depend on, and the view follows the latest of them.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { CommentField, newComment } from '../../../components/comment-field';
import { keepLatestInView } from '../../../components/latest-in-view';
import { PageHeader } from '../../../components/page-header';
import { isWebAddress } from '../../../core/links';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import type { VideoLesson } from '../../../services/planner/video-lessons';
import { PlannerProvider } from '../../../services/planner-provider';
import { StreamPlayer } from './stream-player';

/** A student watches the class's video and comments on the lesson. */
@Component({
  selector: 'app-live-stream-video',
  imports: [CommentField, IonButton, IonContent, IonIcon, PageHeader, StreamPlayer, TextPipe],
  templateUrl: './live-stream-video.html',
  styleUrl: './live-stream-video.css',
})
export class LiveStreamVideoPage {
  private readonly dplanner = inject(PlannerProvider);

  readonly params = input.required<VideoLesson>();
  /** Address of the class's stream: one for all lessons of a day. */
  readonly channelLink = input.required<string | null>();
  readonly date = input.required<string>();
  /** Name of the teacher. */
  readonly employee = input.required<string>();

  /**
   * Links come from the server and may be null or other text; those become undefined, so the
   * template can tell that there is nothing to play.
   */
  protected readonly address = computed(() => {
    const link = this.channelLink();
    return isWebAddress(link) ? link : undefined;
  });
  /**
   * Starts as false, so opening the page does not count as playing.
   */
  protected readonly isPlaying = signal(false);

  private readonly reply = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getComments({ user_id: uniqueid }, access_token),
  });
  /**
   * Reads as a list even while the reply is still missing, so use reply to find out whether an
   * answer has come.
   */
  protected readonly comments = computed(() => entriesOf(this.reply.value()?.comments));

  /**
   * Has reply as its source because a posted comment belongs in the list that reply holds.
   */
  protected readonly comment = newComment({
    source: this.reply,
    // The lesson's id is taken from the input at the time of posting; the text is the second
    // argument.
    post: ({ uniqueid, access_token }, comment) => {
      const { lesson_id } = this.params();
      return this.dplanner.postComment({ user_id: uniqueid, lesson_id, comment }, access_token);
    },
    empty: 'ignored',
  });

  constructor() {
    // Before the reply the function gives undefined, afterwards the number of comments. An
    // answered but empty list therefore gives 0, which differs from "not answered yet".
    keepLatestInView(() => this.reply.value() && this.comments().length);
  }
}
