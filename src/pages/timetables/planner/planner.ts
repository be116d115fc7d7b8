/*
 * Lists plans in two tabs, the monthly ones first and the weekly ones second. The stored user
 * decides whether anything is asked: `reader` passes on only certain roles and serves as the
 * params of the request. The answer is split into `plans`, from which the lists, the tab to open
 * and the place of the newest plan are worked out.
 */
import { Component, computed, inject, resource } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { placeOfNewest } from '../../../components/tabs/place-of-newest';
import { tabOfCreated } from '../../../components/tabs/tab-of-created';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { type PlannerEntry, PlannerProvider } from '../../../services/planner-provider';

/** What classes will do in a week or a month. Employees add plans. */
@Component({
  selector: 'app-planner',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './planner.html',
})
export class PlannerPage {
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  protected readonly user = resource({ loader: () => this.session.read('user_type', 'gid') });
  /** A notification may bring other roles here. */
  private readonly reader = computed(() => {
    // Undefined has two meanings here: the session is still being read, or the role is none of
    // these three. isKnown tells them apart.
    const user = this.user.value();
    return user && ['Student', 'Parent', 'Employee'].includes(user.user_type) ? user : undefined;
  });
  protected readonly plannerDetail = loaded({
    params: () => this.reader(),
    ask: ({ uniqueid, access_token }, { user_type, gid }) =>
      this.dplanner.getPlannerData(user_type, gid, uniqueid, access_token),
    onEnter: true,
    waiting: false,
    crash: ['error in planner', ''],
  });
  /**
   * True once there is an answer, or once the user is known and has a role for which nothing is
   * asked. Without the second case such a user would wait for an answer that never comes; without
   * hasValue the page would count as known while the session is still being read.
   */
  protected readonly isKnown = computed(
    () => !!this.plannerDetail.value() || (this.user.hasValue() && !this.reader()),
  );
  private readonly plans = computed(() => {
    const planner = this.plannerDetail.value()?.planner;
    // The lists, the tab and the newest place all count on this order, 0 for monthly and 1 for
    // weekly. The tab also builds its keys from it: plan 7 is '1-7' among the weekly plans and
    // becomes '0-7' when it moves to the monthly ones, so it looks like a new one there.
    return [planner?.monthly_planner, planner?.weekly_planner].map(entriesOf);
  });
  /**
   * unroll gets a function rather than the list itself, so that it can read the plans anew when
   * they change.
   */
  protected readonly lists = [0, 1].map((place) => unroll(() => this.plans()[place]));

  /** A plan may also move, from a week to a month. */
  protected readonly tab = tabOfCreated(1, () =>
    this.plannerDetail.value() && this.user.value()?.user_type === 'Employee'
      ? this.plans().map((plans, place) => plans.map(({ id }) => `${place}-${id}`))
      : undefined,
  );
  protected readonly newest = computed(() => placeOfNewest(this.plans()));

  protected planview(plan: PlannerEntry) {
    // The whole plan goes along, because PlanDetailPage requires it as an input and starts from
    // it.
    return this.server.whenOnline(() => this.navigation.push('PlanDetailPage', { plan }));
  }

  protected create() {
    // No firstPassed is given, unlike when PlanDetailPage opens the same form to change a plan.
    return this.navigation.push('EmpPlannerFormPage');
  }
}
