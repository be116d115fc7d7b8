/*
 * Shows one entry of the lesson planner and lets the user mark it as taught, delete it or open it
 * in the form. What is shown is the listed entry overlaid with the server's answer, so there is
 * something to show before that answer comes. Rows, deletion and editing all read this merged
 * entry. Marking and deleting are two submissions that go by the entry's id, which lets the page
 * ask both whether one is out.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { stateWords } from '../../../core/states';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type LessonPlannerEntry, PlannerProvider } from '../../../services/planner-provider';
import { ActionLine } from '../action-line';
import { textOf } from '../extra-values';

/** An entry of the lesson planner, to be changed, deleted, or marked as taught. */
@Component({
  selector: 'app-lesson-planner-details',
  imports: [ActionLine, Details, IonButton, IonContent, IonFooter, IonIcon, PageHeader, TextPipe],
  templateUrl: './lesson-planner-details.html',
})
export class LessonPlannerDetailsPage {
  private readonly alerts = inject(Alerts);
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);
  /**
   * Noted while the page is built, so that it stands for this page; here() may give another one
   * later.
   */
  private readonly screen = this.navigation.here();

  readonly planList = input.required<LessonPlannerEntry>();

  private readonly view = loaded({
    params: () => this.planList().id,
    ask: ({ uniqueid, access_token }, id) =>
      this.dplanner.getEmployeeViewLessonPlanner(uniqueid, id, access_token),
    // It may have been changed although the answer was lost.
    onEnter: true,
    refused: 'back',
    crash: ['error in lessonplanner ', 'getEmployeePlanviewDetails'],
  });

  /** As it is now: it may have changed since it was listed. */
  protected readonly entry = computed(() => ({
    ...this.planList(),
    ...this.view.value()?.lesson_planner,
  }));
  private readonly statusOf = stateWords();

  /**
   * The number of rows varies: three topics and two extra fields make 6 + 3 + 2 = 11, and the
   * topics all carry the same label. The extra fields come only from the view's answer, so they
   * join once it is there.
   */
  protected readonly rows = computed(() => {
    const { course, batch, subject, date, lesson, topics, plan_status } = this.entry();
    return [
      [this.texts.get('lesson_planner_details.Course'), course],
      [this.texts.get('lesson_planner_details.batch'), batch],
      [this.texts.get('lesson_planner_details.Subject'), subject],
      [this.texts.get('emp_Lesson_Planner_Form.Class_Taken_Date'), date],
      [this.texts.get('lesson_planner_details.Plan_Status'), this.statusOf(plan_status)],
      [this.texts.get('lesson_planner_details.lesson'), lesson],
      ...entriesOf(topics).map(({ topic }) => [
        this.texts.get('lesson_planner_details.Topics'),
        topic,
      ]),
      ...entriesOf(this.view.value()?.dynamic_field).map((field) => [
        this.texts.lookUp(field.title),
        textOf(field),
      ]),
    ] as [label: string, value: string | undefined][];
  });

  /**
   * isStill looks for the status 'plan'. Where the answer brings no status, the one on the entry
   * that the user acted on counts instead, so an entry read as 'complete' does not pass.
   */
  protected readonly mark = submission({
    kind: 'lesson plan',
    about: ({ id }: LessonPlannerEntry) => id,
    source: this.view,
    ask: ({ uniqueid, access_token }, { id }: LessonPlannerEntry) =>
      this.dplanner.MarkLessonPlanner(uniqueid, id, access_token),
    // The request only changes the status, whatever it is.
    isStill: ({ lesson_planner }, seen) =>
      (lesson_planner?.plan_status ?? seen.plan_status) === 'plan',
    title: this.texts.get('lesson_planner_details.success'),
    // The alert is awaited first, so the page is left only after show has finished. What is left
    // is the screen noted at the start, not whichever is current by then.
    refused: async ({ message }) => {
      await this.alerts.show(this.texts.get('lesson_planner_details.failed'), message);
      await this.navigation.leave(this.screen);
    },
    leadsTo: 'back',
  });

  private readonly remove = submission({
    kind: 'lesson plan',
    about: ({ id }: LessonPlannerEntry) => id,
    // The first text is the title, the second the message with a line break before the details,
    // such as "Maths, 5 - B, 2026-03-02".
    question: ({ subject, course, batch, date }: LessonPlannerEntry) => [
      this.texts.get('lesson_planner_details.title1'),
      `${this.texts.get('lesson_planner_details.message')}\n${subject}, ${course} - ${batch}, ${date}`,
    ],
    ask: ({ uniqueid, access_token }, { id }: LessonPlannerEntry) =>
      this.dplanner.deleteLessonPlanner(uniqueid, id, access_token),
    told: 'silent',
    refused: 'back',
    leadsTo: 'back',
  });

  /**
   * Marking and deleting are looked at together, so that either of them being out counts for the
   * whole entry.
   */
  protected readonly isOut = computed(() =>
    [this.mark, this.remove].some((sending) => sending.isOut(this.planList().id)),
  );

  protected cancel() {
    // The entry is read inside the callback, so the question and the request use what is known
    // when it runs, not what was known at the tap.
    return this.server.whenOnline(() => this.remove(this.entry()));
  }

  protected readonly edit = changing({
    source: () => this.view,
    id: ({ id }: LessonPlannerEntry) => id,
    // The answer holds a single record, so the merged entry is wrapped as a list of one. With any
    // status but '200' the list is empty and there is nothing to open.
    list: ({ status }) => (status === '200' ? [this.entry()] : []),
    open: (firstPassed) => this.navigation.push('EmpLessonplannerFormPage', { firstPassed }),
  });
}
