/*
 * Shows an employee's assignments in two tabs, from which they can be opened, deleted or added to.
 * One reply is split by type into a list for each tab, and the position in kinds is what links a
 * tab to its assignments and its rows. From the same split come the tab of the user's own
 * assignments and the place of the newest work. Creating first asks in a popover which type is
 * wanted and then opens the form with the answer.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RowMenu } from '../../../components/row-menu';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { placeOfNewest } from '../../../components/tabs/place-of-newest';
import { tabOfCreated } from '../../../components/tabs/tab-of-created';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type Assignment, AssignmentProvider } from '../../../services/assignment-provider';
import { AssignmentCard } from '../assignment-card';

/** As the server calls them, in the order of the tabs. */
const kinds = ['Lessonwise', 'Subjectwise'];

/** The assignments that an employee has to do with, by lesson and by subject. */
@Component({
  selector: 'app-emp-assignment',
  imports: [
    AssignmentCard,
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    PageHeader,
    RowMenu,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './emp-assignment.html',
})
export class EmpAssignmentPage {
  private readonly dassignment = inject(AssignmentProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);
  /**
   * Remembered at construction, so that create can tell whether this screen is still the one in
   * front.
   */
  private readonly screen = this.navigation.here();

  protected readonly assignmentList = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dassignment.getEmpAssignmentData(uniqueid, access_token),
    onEnter: true,
    failure: 'stay',
    crash: ['error in ', ''],
  });
  /** By tab, undefined until the server has answered. */
  private readonly assignments = computed(() => {
    // A reply other than '200' still counts as answered and gives two empty lists; only a missing
    // reply gives undefined.
    const reply = this.assignmentList.value();
    const all = reply?.status === '200' ? entriesOf(reply.assignment_details) : [];
    // Keeps the server's order within each tab. One Lessonwise and two Subjectwise entries give
    // lists of one and two; an entry of another type appears in neither.
    return reply && kinds.map((kind) => all.filter(({ type }) => type === kind));
  });
  /**
   * Made once for each tab and not per answer. The inner function reads the current list each
   * time, and the optional access covers the time before the first answer.
   */
  protected readonly lists = kinds.map((_, tab) => unroll(() => this.assignments()?.[tab]));

  /**
   * Passes on the ids of the user's own assignments, grouped by tab: [[3], [8, 9]] means one by
   * lesson and two by subject. Before an answer it is undefined, not two empty groups.
   */
  protected readonly tab = tabOfCreated(0, () =>
    this.assignments()?.map((assignments) =>
      assignments.filter(({ created_by }) => created_by === 'self').map(({ id }) => id),
    ),
  );
  /** Where work was handed in last; before anybody has, where there are assignments at all. */
  protected readonly newest = computed(() =>
    placeOfNewest(
      this.assignments()?.map((assignments) =>
        assignments.flatMap(({ submitted_student_details }) => [
          { date: '' },
          ...entriesOf(submitted_student_details).map(({ submitted_date: date }) => ({ date })),
        ]),
      ) ?? [],
    ),
  );

  /**
   * The entry goes along whole, and the details page starts from it until its own request is
   * answered.
   */
  protected assignmentDetails(assignment: Assignment) {
    return this.server.whenOnline(() =>
      this.navigation.push('AssignmentDetailsPage', { assignment }),
    );
  }

  /** Only one's own can be deleted, as long as nobody has handed in anything. */
  protected isFree({ id, created_by, submitted_student_details }: Assignment) {
    // An assignment without any list of submissions counts as untouched, like one whose list is
    // empty.
    const isUntouched = !entriesOf(submitted_student_details).length;
    // The last condition takes the assignment out again while its deletion is under way, so it
    // does not count as free a second time.
    return created_by === 'self' && isUntouched && !this.cancel.isOut(id);
  }

  protected readonly cancel = submission({
    kind: 'assignment',
    // isFree asks isOut with this id, so both have to use the same key.
    about: ({ id }: Assignment) => id,
    source: this.assignmentList,
    // Gives the title and then the message, with the assignment's name on a line of its own so the
    // user sees which one is meant.
    question: ({ name }: Assignment) => [
      this.texts.get('lesson_planner_details.title1'),
      `${this.texts.get('emp_assignment.message')}\n${name}`,
    ],
    ask: ({ uniqueid, access_token }, { id }: Assignment) =>
      this.dassignment.deleteAssignment(uniqueid, id, access_token),
    told: 'silent',
  });

  protected readonly create = once(() =>
    this.server.whenOnline(async () => {
      // What the popover closes with is handed to the form as its data input, where "lesson" turns
      // on the choice of a lesson.
      const data = await this.navigation.openPopover('EmpAssignmentcreatetypePage', {});
      // The popover also closes when another screen comes, as at the end of the session.
      if (this.navigation.here() !== this.screen) return;
      // Reached only if this screen is still in front, so the form does not open on top of another
      // one.
      await this.navigation.push('EmpAssignmentFormPage', { data });
    }),
  );
}
