import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type LessonPlannerEntry, PlannerProvider } from '../../../services/planner-provider';
import { ActionLine } from '../action-line';
import { textOf } from '../extra-values';

/** An entry of the lesson planner, to be changed, deleted, or marked as taught. */
@Component({
  selector: 'app-lesson-planner-details',
  imports: [ActionLine, Details, IonContent, PageHeader, TextPipe],
  templateUrl: './lesson-planner-details.html',
})
export class LessonPlannerDetailsPage {
  private readonly alerts = inject(Alerts);
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);
  private readonly screen = this.navigation.here();

  readonly planList = input.required<LessonPlannerEntry>();

  private readonly view = loaded({
    params: () => this.planList().id,
    ask: ({ uniqueid, access_token }, id) =>
      this.dplanner.getEmployeeViewLessonPlanner(uniqueid, id, access_token),
    answered: async ({ status }) => {
      if (status !== '400') return;
      await this.server.showFailure();
      await this.navigation.leave(this.screen);
    },
    crash: ['error in lessonplanner ', 'getEmployeePlanviewDetails'],
  });

  protected readonly rows = computed(() => {
    const { course, batch, subject, date, plan_status, lesson, topics } = this.planList();
    return [
      [this.texts.get('lesson_planner_details.Course'), course],
      [this.texts.get('lesson_planner_details.batch'), batch],
      [this.texts.get('lesson_planner_details.Subject'), subject],
      [this.texts.get('emp_Lesson_Planner_Form.Class_Taken_Date'), date],
      [this.texts.get('lesson_planner_details.Plan_Status'), plan_status],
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

  protected readonly mark = submission({
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.MarkLessonPlanner(uniqueid, this.planList().id, access_token),
    title: this.texts.get('lesson_planner_details.success'),
    refused: async ({ message }) => {
      await this.alerts.show(this.texts.get('lesson_planner_details.failed'), message);
      await this.navigation.leave(this.screen);
    },
    leadsTo: 'back',
  });

  private readonly remove = submission({
    question: [
      this.texts.get('lesson_planner_details.title1'),
      this.texts.get('lesson_planner_details.message'),
    ],
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.deleteLessonPlanner(uniqueid, this.planList().id, access_token),
    told: 'silent',
    refused: 'back',
    leadsTo: 'back',
  });

  protected cancel() {
    return this.server.whenOnline(this.remove);
  }

  protected edit() {
    return this.navigation.push('EmpLessonplannerFormPage', { firstPassed: this.planList() });
  }
}
