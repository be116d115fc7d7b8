import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { CommentField } from '../../../components/comment-field';
import { PageHeader } from '../../../components/page-header';
import { isWebAddress } from '../../../core/links';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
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

  protected readonly address = computed(() => {
    const link = this.channelLink();
    return isWebAddress(link) ? link : undefined;
  });
  protected readonly isPlaying = signal(false);

  private readonly reply = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getComments({ user_id: uniqueid }, access_token),
  });
  protected readonly comments = computed(() => entriesOf(this.reply.value()?.comments));
  protected readonly comment = signal('');

  private readonly send = submission({
    ask: ({ uniqueid, access_token }) => {
      const { lesson_id } = this.params();
      const comment = { user_id: uniqueid, lesson_id, comment: this.comment() };
      return this.dplanner.postComment(comment, access_token);
    },
    accepted: () => this.reply.reload(),
  });

  protected async sendComment() {
    if (this.comment().trim()) await this.send();
  }
}
