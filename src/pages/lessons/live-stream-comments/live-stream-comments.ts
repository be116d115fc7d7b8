/*
 * Shows the periods of one subject on one day and leads to the video of a lesson. It asks the
 * server for nothing: the subject, the stream's address and the date come in as inputs from the
 * page before. The chosen lesson is passed on with the same address and date, plus the teacher's
 * name.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import type { VideoLesson, VideoLessonSubject } from '../../../services/planner/video-lessons';

/** The periods that a student has in a subject on a day, with the lessons planned for each. */
@Component({
  selector: 'app-live-stream-comments',
  imports: [IonButton, IonContent, PageHeader, RecordCard, TextPipe],
  templateUrl: './live-stream-comments.html',
  styleUrl: './live-stream-comments.css',
})
export class LiveStreamCommentsPage {
  private readonly navigation = inject(Navigation);

  readonly params = input.required<VideoLessonSubject>();
  /** Address of the class's stream. */
  readonly channelLink = input.required<string | null>();
  readonly date = input.required<string>();

  /**
   * Puts each period's lessons through entriesOf too, so the template can loop over them directly.
   * The periods are copied for this, which leaves the input object unchanged.
   */
  protected readonly periods = computed(() =>
    entriesOf(this.params().timetable_list).map((period) => ({
      ...period,
      lessons: entriesOf(period.lessons),
    })),
  );

  /**
   * The keys must match the inputs of LiveStreamVideoPage, all of which are required. The
   * teacher's name belongs to the period, not to the lesson, so it has to be given separately.
   */
  protected watch(lesson: VideoLesson, employee: string) {
    return this.navigation.push('LiveStreamVideoPage', {
      params: lesson,
      channelLink: this.channelLink(),
      date: this.date(),
      employee,
    });
  }
}
