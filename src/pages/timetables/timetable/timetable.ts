import { Component, computed, inject, resource, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { Session } from '../../../core/session';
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
  private readonly session = inject(Session);

  private readonly user = resource({ loader: () => this.session.user() });
  /** A notification may bring other roles here. */
  protected readonly hasTimetable = computed(
    () => !this.user.hasValue() || ['Student', 'Parent'].includes(this.user.value().user_type),
  );

  protected readonly span = signal(thisWeek());
  protected readonly timetable = shownTimetable({
    params: () => (this.user.hasValue() && this.hasTimetable() ? this.span() : undefined),
    ask: ({ user_type, uniqueid, active_studentuid, access_token }, span) =>
      this.dtime.getJsonData(
        uniqueid,
        { student_id: uniqueid, ...span },
        access_token,
        user_type === 'Parent' ? active_studentuid : uniqueid,
      ),
  });
}
