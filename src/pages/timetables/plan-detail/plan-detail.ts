/*
 * Shows one plan that was handed over, and gives employees the means to change or delete it. For
 * them recordNow also asks for the whole planner, in which the plan is found again by its id. The
 * resulting record feeds the display, the check of dates and the deletion, and editing starts from
 * the same source.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { classWords } from '../../../core/class-words';
import { today } from '../../../core/dates';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { changing, recordNow } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type Planner,
  type PlannerEntry,
  PlannerProvider,
} from '../../../services/planner-provider';
import { ActionLine } from '../action-line';

/**
 * Shared by `latest` and `edit`, so that both look for the plan by the same id in the same lists,
 * weekly plans before monthly ones.
 */
const place = {
  id: ({ id }: PlannerEntry) => id,
  // A change may have made a month's plan of a week's.
  list: ({ planner }: Planner) =>
    [planner?.weekly_planner, planner?.monthly_planner].flatMap((plans) => entriesOf(plans)),
};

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
  private readonly user = signedIn();
  /**
   * False as long as the user is not known, so the planner is not asked for until then.
   */
  protected readonly isEmployee = computed(() => this.user()?.user_type === 'Employee');

  private readonly latest = recordNow({
    handed: this.plan,
    ...place,
    // Only employees change plans.
    params: () => this.isEmployee() || undefined,
    ask: ({ user_type, uniqueid, access_token }) =>
      this.dplanner.getPlannerData(user_type, '', uniqueid, access_token),
  });
  protected readonly entry = this.latest.record;

  /** Only in the year in which it starts, and until that month is over. */
  protected readonly mayChange = computed(() => {
    // Dates are split as year, month and day, and the parts are compared as text. That puts months
    // in order only because they have two digits: '09' comes before '10', but '9' would not. A
    // plan that starts on 2026-03-30 can be changed until the end of March 2026, one for May 2026
    // already in March, and one for January 2027 not before that year begins.
    const [year, month] = this.entry().start_date.split('-');
    const [thisYear, thisMonth] = today().split('-');
    return year === thisYear && month >= thisMonth;
  });

  protected readonly remove = submission({
    kind: 'plan',
    about: ({ id }: PlannerEntry) => id,
    source: this.latest,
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
    // Reads the record when the callback runs, so a newer state of the plan that has come by then
    // is the one asked about.
    return this.server.whenOnline(() => this.remove(this.entry()));
  }

  protected readonly edit = changing({
    source: () => this.latest,
    ...place,
    open: (firstPassed) => this.navigation.push('EmpPlannerFormPage', { firstPassed }),
  });
}
