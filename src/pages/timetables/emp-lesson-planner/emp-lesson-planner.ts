/*
 * Lists an employee's planner entries in two tabs, ordinary subjects first and electives second.
 * Subjects are requested on entering, whereas electives wait until a signal asks for them: their
 * tab is opened, a notification led here, or a new entry is about to be made. Both replies pass
 * through the same steps into entries and rows. The ids from both lists together serve to find the
 * tab of a created entry and the place of the newest one, so neither is worked out from one list
 * alone.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { placeOfNewest } from '../../../components/tabs/place-of-newest';
import { tabOfCreated } from '../../../components/tabs/tab-of-created';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { type LessonPlannerEntry, PlannerProvider } from '../../../services/planner-provider';

/** What an employee has taught and is going to teach, in ordinary subjects and in electives. */
@Component({
  selector: 'app-emp-lesson-planner',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    Status,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './emp-lesson-planner.html',
})
export class EmpLessonPlannerPage {
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  private readonly subjects = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getEmployeeLessonPlannerData(uniqueid, access_token),
    onEnter: true,
    crash: ['error in emplessonplanner ', 'getEmployeeLESSONplannerdata'],
  });
  /** A notification does not tell where its lesson stands: both lists are looked through. */
  private readonly wantsElectives = signal(!!this.navigation.here()?.hasNews);
  /**
   * The conversion of false to undefined leaves the request without parameters until electives are
   * wanted; setting the signal then starts it.
   */
  private readonly electives = loaded({
    params: () => this.wantsElectives() || undefined,
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getEmployeeElectivePlannerData(uniqueid, access_token),
    onEnter: true,
    // This has to remain a function: tab is assigned further down and itself depends on this
    // loader through lists and entries. The loading text applies while the electives tab is in
    // front; behind the other tab they load quietly.
    waiting: () => (this.tab() === 1 ? 'showloder.loding' : false),
  });
  /**
   * The order is fixed: index 0 is subjects and index 1 electives, and both open and the waiting
   * function above count on 1 being electives.
   */
  protected readonly lists = [this.subjects, this.electives].map((from) => {
    const entries = computed(() => entriesOf(from.value()?.lesson_planner));
    return { from, entries, rows: unroll(entries) };
  });
  /**
   * Undefined until both loaders have a value. When subjects have arrived but electives were not
   * requested, there is still no result, not half of one.
   */
  private readonly entries = computed(() =>
    this.lists.every(({ from }) => from.value())
      ? this.lists.map(({ entries }) => entries())
      : undefined,
  );

  /**
   * Passes the ids grouped by tab, for example [[3, 5], [9]] for two subject entries and one
   * elective, so a position in the outer list is a tab number.
   */
  protected readonly tab = tabOfCreated(0, () =>
    this.entries()?.map((entries) => entries.map(({ id }) => id)),
  );
  protected readonly newest = computed(() => placeOfNewest(this.entries() ?? []));

  protected readonly tones = { plan: 'waiting', complete: 'good' } as const;

  /**
   * On the first visit to tab 1 the signal is still false, so setting it starts the request. On
   * later visits setting it changes nothing and reload fetches afresh. Setting it before the check
   * would cause a reload on the first visit too.
   */
  protected open(place: number) {
    if (place !== 1) return;
    if (this.wantsElectives()) this.electives.reload();
    this.wantsElectives.set(true);
  }

  protected details(planList: LessonPlannerEntry) {
    return this.navigation.push('LessonPlannerDetailsPage', { planList });
  }

  /**
   * Picks the page for a new entry. Users whose setting is 'disabled' have just one possibility,
   * so they skip the popover and go on with '1'; other values, a missing one included, open it. A
   * popover closed without a choice matches none of the comparisons, and the user stays here.
   */
  protected readonly create = once(async () => {
    // Whoever comes back from there finds the entry in its tab.
    void this.server.whenOnline(() => this.wantsElectives.set(true), 'silent');
    const { dynamic_menu_details } = await this.session.user();
    const kind =
      dynamic_menu_details?.menus?.AddLessontopic === 'disabled'
        ? '1'
        : await this.navigation.openPopover('CreateLessonPage', {});
    if (kind === '1') await this.navigation.push('EmpLessonplannerFormPage');
    if (kind === '2') await this.navigation.push('CreateAddLessonPage');
    if (kind === '3') await this.navigation.push('CreateAddTopicPage');
  });
}
