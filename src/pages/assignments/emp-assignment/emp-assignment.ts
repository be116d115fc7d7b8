import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RowMenu } from '../../../components/row-menu';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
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

/** The assignments that an employee has to do with, by lesson and by subject. */
@Component({
  selector: 'app-emp-assignment',
  imports: [
    AssignmentCard,
    EmptyNote,
    FloatingButton,
    IonContent,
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
  private readonly screen = this.navigation.here();

  protected readonly assignmentList = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dassignment.getEmpAssignmentData(uniqueid, access_token),
    onEnter: true,
    failure: 'stay',
    crash: ['error in ', ''],
  });
  protected readonly lists = computed(() => {
    const reply = this.assignmentList.value();
    const assignments = reply?.status === '200' ? entriesOf(reply.assignment_details) : [];
    return ['Lessonwise', 'Subjectwise'].map((kind) =>
      assignments.filter(({ type }) => type === kind),
    );
  });

  protected assignmentDetails(assignment: Assignment) {
    return this.server.whenOnline(() =>
      this.navigation.push('AssignmentDetailsPage', { assignment }),
    );
  }

  /** Only one's own can be deleted, as long as nobody has handed in anything. */
  protected isFree({ created_by, submitted_student_details }: Assignment) {
    return created_by === 'self' && !entriesOf(submitted_student_details).length;
  }

  protected readonly cancel = submission({
    question: [
      this.texts.get('lesson_planner_details.title1'),
      this.texts.get('emp_assignment.message'),
    ],
    ask: ({ uniqueid, access_token }, id: string | number) =>
      this.dassignment.deleteAssignment(uniqueid, id, access_token),
    told: 'silent',
    accepted: () => this.assignmentList.reload(),
  });

  protected readonly create = once(() =>
    this.server.whenOnline(async () => {
      const data = await this.navigation.openPopover('EmpAssignmentcreatetypePage', {});
      // The popover also closes when another screen comes, as at the end of the session.
      if (this.navigation.here() !== this.screen) return;
      await this.navigation.push('EmpAssignmentFormPage', { data });
    }),
  );
}
