/*
 * Shows the timetable of a student, or of the child a parent has active, for a span that starts as
 * this week. The span signal feeds the params of shownTimetable, and its ask joins them with the
 * user's id and token into one request to the provider. Users of other types give no params.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { signedIn, studentOf } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { TimetableProvider } from '../../../services/timetable-provider';
import { shownTimetable, thisWeek } from '../shown-timetable';
import { SpanChoice } from '../span-choice';
import { TimetableDays } from '../timetable-days';

/** What a student is taught, or a parent's active child. */
@Component({
  selector: 'app-timetable',
  imports: [EmptyNote, IonContent, PageHeader, SpanChoice, TextPipe, TimetableDays, TryAgain],
  templateUrl: './timetable.html',
})
export class TimetablePage {
  private readonly dtime = inject(TimetableProvider);

  private readonly user = signedIn();
  /** A notification may bring other roles here. */
  protected readonly hasTimetable = computed(() => {
    // A missing user counts as having a timetable, so only a known user of another type turns this
    // false.
    const user = this.user();
    return !user || ['Student', 'Parent'].includes(user.user_type);
  });

  protected readonly span = signal(thisWeek());
  protected readonly timetable = shownTimetable({
    // Both conditions are needed: hasTimetable alone is also true while there is no user.
    params: () => (this.user() && this.hasTimetable() ? this.span() : undefined),
    ask: (user, span) => {
      const { uniqueid, access_token } = user;
      // The span is spread last, so its fields go into the request beside student_id.
      const request = { student_id: uniqueid, ...span };
      return this.dtime.getJsonData(uniqueid, request, access_token, studentOf(user));
    },
  });
}
