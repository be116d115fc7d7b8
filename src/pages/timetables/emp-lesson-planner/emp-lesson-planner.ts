import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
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
  private readonly session = inject(Session);

  private readonly subjects = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getEmployeeLessonPlannerData(uniqueid, access_token),
    onEnter: true,
    crash: ['error in emplessonplanner ', 'getEmployeeLESSONplannerdata'],
  });
  private readonly wantsElectives = signal(false);
  private readonly electives = loaded({
    params: () => this.wantsElectives() || undefined,
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getEmployeeElectivePlannerData(uniqueid, access_token),
    onEnter: true,
  });
  /** Their entries are undefined until the server has answered. */
  protected readonly lists = computed(() =>
    [this.subjects, this.electives].map((from) => {
      const reply = from.value();
      return { from, entries: reply && entriesOf(reply.lesson_planner) };
    }),
  );
  protected readonly tones = { plan: 'waiting', complete: 'good' } as const;

  protected open(place: number) {
    if (place !== 1) return;
    if (this.wantsElectives()) this.electives.reload();
    this.wantsElectives.set(true);
  }

  protected details(planList: LessonPlannerEntry) {
    return this.navigation.push('LessonPlannerDetailsPage', { planList });
  }

  protected readonly create = once(async () => {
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
