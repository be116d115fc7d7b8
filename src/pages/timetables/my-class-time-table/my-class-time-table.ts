/*
 * Finds out which classes the user teaches as soon as the page is built, then shows the timetable
 * of one of them for a week or a month. A timetable is asked for by setting `query`, which joins a
 * class with the current span. Opening the page and choosing a span both end in getSelectTimeData,
 * which needs the classes to be known first.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { Alerts } from '../../../core/alerts';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session, type TaughtBatch } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { CourseProvider } from '../../../services/course-provider';
import { TimetableProvider, type TimetableSpan } from '../../../services/timetable-provider';
import { shownTimetable, thisWeek } from '../shown-timetable';
import { SpanChoice } from '../span-choice';
import { TimetableDays } from '../timetable-days';

/** What one of an employee's classes is taught. Who has several chooses one for each timetable. */
@Component({
  selector: 'app-my-class-time-table',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    PageHeader,
    SpanChoice,
    SwitchInstituteComponent,
    TextPipe,
    TimetableDays,
    TryAgain,
  ],
  templateUrl: './my-class-time-table.html',
  styleUrl: './my-class-time-table.css',
})
export class MyClassTimeTablePage {
  private readonly alerts = inject(Alerts);
  private readonly dcourse = inject(CourseProvider);
  private readonly dtime = inject(TimetableProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** Undefined until they are known. */
  protected readonly classes = signal<readonly { value: string; label: string }[] | undefined>(
    undefined,
  );
  protected readonly hasSeveral = computed(() => (this.classes()?.length ?? 0) > 1);
  /**
   * Undefined until a class is settled. A new object is set each time, so the same class and span
   * chosen again still count as a change.
   */
  private readonly query = signal<(TimetableSpan & { batch_id: string }) | undefined>(undefined);
  protected readonly timetable = shownTimetable({
    params: () => this.query(),
    ask: ({ uniqueid, access_token }, query) =>
      this.dtime.getEmpClassTimetable(uniqueid, query, access_token),
    crash: ['error in time table', 'get select timetable'],
  });
  /**
   * Goes by the class that the shown timetable was asked for. A later choice that is still
   * loading, or fails, does not put its name above the old timetable.
   */
  protected readonly className = computed(() => {
    const id = this.timetable.value()?.asked.batch_id;
    return this.classes()?.find(({ value }) => value === id)?.label;
  });

  /**
   * Starts with the present week: on the 15th that is { type: 'W', time: '3' }, as 15 / 7 rounds
   * down to 2. It outlasts each query, so choosing another class keeps the week or month chosen
   * last.
   */
  private span = thisWeek();
  private readonly screen = this.navigation.here();

  constructor() {
    void this.reloadpage();
  }

  /**
   * The span is stored before a class is asked for, so it stays in force for the next time even if
   * no class is picked now.
   */
  protected choose(span: TimetableSpan) {
    this.span = span;
    return this.getSelectTimeData();
  }

  /** Who has several classes chooses one each time. */
  protected readonly getSelectTimeData = once(() =>
    this.server.whenOnline(async () => {
      // Two or more classes bring up the choice and a single one is taken without asking. With
      // none, or when nothing is picked, batch_id is empty and the query stays as it was, and so
      // does the timetable.
      const classes = this.classes() ?? [];
      const batch_id =
        classes.length > 1
          ? await this.alerts.pickOne(this.texts.get('general.select_class'), classes)
          : classes.at(0)?.value;
      if (batch_id) this.query.set({ batch_id, ...this.span });
    }),
  );

  private async reloadpage() {
    const taught = await this.taughtClasses();
    // Nothing came, which is not the same as no classes. The user has been told.
    if (!taught) return this.navigation.leave(this.screen);
    // The id becomes text, because className compares it with === to the batch_id of the query,
    // which is text. Batch 12, 'A' of 'Grade 5', turns into the value '12' and the label 'Grade
    // 5(A)'.
    this.classes.set(
      taught.map(({ batch_id, course_name, batch_name }) => ({
        value: String(batch_id),
        label: `${course_name}(${batch_name})`,
      })),
    );
    // The user may have gone on meanwhile.
    if (taught.length && this.navigation.here() === this.screen) await this.getSelectTimeData();
  }

  /** Sign-in brings them; who has moved on to another institute since then teaches others there. */
  private async taughtClasses(): Promise<TaughtBatch[] | undefined> {
    const { batch_details } = await this.session.read('batch_details');
    const { user_type, uniqueid, access_token } = await this.session.user();
    // What is stored wins whenever it is there. Only an employee without stored classes leads to a
    // request; other users get what the session has.
    if (batch_details || user_type !== 'Employee') return entriesOf(batch_details);
    const reply = await this.server.load(() => this.dcourse.getCourseData(uniqueid, access_token));
    // Undefined and an empty list mean different things to reloadpage: the first makes it leave
    // the page, the second is kept as having no classes.
    if (!reply) return undefined;
    // The reply names course and batch differently from the session, so both sources are brought
    // to the same shape here.
    return entriesOf(reply.active_class_details).map(({ batch_id, course, batch }) => ({
      batch_id,
      course_name: course,
      batch_name: batch,
    }));
  }
}
