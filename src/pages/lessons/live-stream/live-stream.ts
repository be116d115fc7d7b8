/*
 * Lets a student choose a day and lists the subjects taught on it. The date is the only thing
 * entered: it triggers the request in day, from whose reply the class and then its subjects are
 * derived. Opening a subject passes it on with the class's stream and the day. Before a reply the
 * page invites the student to choose a day, and afterwards it says if there is nothing to show.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import type { VideoLessonSubject } from '../../../services/planner/video-lessons';
import { PlannerProvider } from '../../../services/planner-provider';

/** What a student's class is taught on a chosen day, by subject. */
@Component({
  selector: 'app-live-stream',
  imports: [DateField, EmptyNote, IonContent, PageHeader, RecordCard, TextPipe, TryAgain],
  template: `
    <app-page-header
      [title]="'newLessonPlan.video_lessons' | text"
      [about]="'newLessonPlan.videos_purpose' | text"
    />
    <ion-content>
      <div class="app-filters">
        <app-date-field required [label]="'newLessonPlan.start' | text" [(value)]="date" />
      </div>
      @for (subject of subjects(); track subject.id) {
        <app-record-card [title]="subject.subject_name" (opened)="open(subject)" />
      } @empty {
        @if (subjects()) {
          <app-empty-note icon="book" [text]="'emp_course_Details.No_Details_Available' | text" />
        } @else if (!date()) {
          <app-empty-note icon="md-calendar" [text]="'newLessonPlan.choose_day' | text" />
        }
      }
      <app-try-again [list]="day" />
    </ion-content>
  `,
})
export class LiveStreamPage {
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);

  /**
   * Empty until a day is picked, which the template uses to show its invitation.
   */
  protected readonly date = signal('');
  protected readonly day = loaded({
    // Without a date this gives undefined, so an empty date is not sent to the server.
    params: () => this.date() || undefined,
    ask: ({ uniqueid, access_token }, date) =>
      this.dplanner.getLiveStream({ user_id: uniqueid, date, subject_id: '' }, access_token),
  });
  /**
   * The reply has a list of classes, of which the first one counts. With an empty list this is
   * undefined, so those who read it use "?.".
   */
  private readonly class = computed(() => entriesOf(this.day.value()?.student_details_list).at(0));
  /**
   * Undefined before the reply, a list after it. The template relies on the difference: an empty
   * list is truthy and brings the note about missing details, while undefined does not.
   */
  protected readonly subjects = computed(
    () => this.day.value() && entriesOf(this.class()?.subject_list),
  );

  /**
   * The keys are the inputs of LiveStreamCommentsPage, which are all required.
   */
  protected open(subject: VideoLessonSubject) {
    return this.navigation.push('LiveStreamCommentsPage', {
      params: subject,
      channelLink: this.class()?.channel_link ?? null,
      date: this.day.value()?.date ?? this.date(),
    });
  }
}
