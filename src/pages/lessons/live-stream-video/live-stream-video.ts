import {
  Component,
  Injector,
  afterNextRender,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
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
  private readonly injector = inject(Injector);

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

  private readonly content = viewChild.required(IonContent);
  /** Whoever has sent a comment sees whether it has arrived. */
  private hasWritten = false;
  private readonly reply = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getComments({ user_id: uniqueid }, access_token),
    answered: () => {
      if (this.hasWritten) this.showLatest();
      this.hasWritten = false;
    },
  });
  protected readonly comments = computed(() => entriesOf(this.reply.value()?.comments));
  protected readonly comment = signal('');

  private readonly send = submission({
    about: (comment: string) => comment,
    inTurn: true,
    source: this.reply,
    ask: ({ uniqueid, access_token }, comment: string) => {
      this.hasWritten = true;
      const { lesson_id } = this.params();
      return this.dplanner.postComment({ user_id: uniqueid, lesson_id, comment }, access_token);
    },
    // What was written meanwhile stays.
    accepted: (_, sent) => this.comment.update((comment) => (comment === sent ? '' : comment)),
  });

  protected async sendComment() {
    const comment = this.comment();
    if (comment.trim()) await this.send(comment);
  }

  private showLatest() {
    afterNextRender(() => void this.content().scrollToBottom(300), { injector: this.injector });
  }
}
