import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { classWords } from '../../../core/class-words';
import { today } from '../../../core/dates';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type PlannerEntry, PlannerProvider } from '../../../services/planner-provider';
import { ActionLine } from '../action-line';

/** One plan. Employees change and delete it. */
@Component({
  selector: 'app-plan-detail',
  imports: [ActionLine, Details, IonContent, PageHeader, TextPipe],
  templateUrl: './plan-detail.html',
})
export class PlanDetailPage {
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  readonly plan = input.required<PlannerEntry>();

  protected readonly words = classWords();
  protected readonly user = signedIn();

  /** Only in the year in which it starts, and until that month is over. */
  protected readonly mayChange = computed(() => {
    const [year, month] = this.plan().start_date.split('-');
    const [thisYear, thisMonth] = today().split('-');
    return year === thisYear && month >= thisMonth;
  });

  protected readonly remove = submission({
    kind: 'plan',
    about: ({ id }: PlannerEntry) => id,
    question: ({ subject, course_name, batch_name }: PlannerEntry) => [
      this.texts.get('lesson_planner_details.title1'),
      `${this.texts.get('plan_detail.message')}\n${subject}, ${course_name} - ${batch_name}`,
    ],
    ask: ({ uniqueid, access_token }, { id }: PlannerEntry) =>
      this.dplanner.deletePlanner(uniqueid, id, access_token),
    told: 'silent',
    refused: 'back',
    leadsTo: 'back',
  });

  protected cancel() {
    return this.server.whenOnline(() => this.remove(this.plan()));
  }

  protected edit() {
    return this.navigation.push('EmpPlannerFormPage', { firstPassed: this.plan() });
  }
}
