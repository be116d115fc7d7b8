/*
 * Lists the assignments of a signed-in student or parent and opens the details of the one tapped.
 * The role decides whether there is anything to ask for; the reply becomes a list of assignments,
 * which the list end unrolls into the rows shown. An undefined list means that nothing is known
 * yet, an empty one that there are none, and the note about no assignments relies on that
 * difference.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { signedIn } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { type Assignment, AssignmentProvider } from '../../../services/assignment-provider';
import { AssignmentCard } from '../assignment-card';

/** What a student has to do, or a parent's child. Others have nothing here. */
@Component({
  selector: 'app-assignment',
  imports: [AssignmentCard, EmptyNote, IonContent, ListEnd, PageHeader, TextPipe, TryAgain],
  template: `
    <app-page-header ofChild [title]="'assignment.assignments' | text" />

    <ion-content>
      @for (assignment of rows.shown(); track assignment.id) {
        <app-assignment-card [assignment]="assignment" (opened)="assignmentDetails(assignment)" />
      } @empty {
        @if (assignments()) {
          <app-empty-note [text]="'assignment.no_assignment' | text" icon="md-list-box" />
        }
      }
      <app-list-end [list]="rows" />
      <app-try-again [list]="reply" />
    </ion-content>
  `,
})
export class AssignmentPage {
  private readonly dassignment = inject(AssignmentProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  private readonly user = signedIn();
  /**
   * Has three outcomes: undefined without a user, false for other roles, true for the two listed.
   */
  private readonly hasAssignments = computed(() => {
    const user = this.user();
    return user && ['Student', 'Parent'].includes(user.user_type);
  });

  protected readonly reply = loaded({
    // Turns false into undefined, so other roles and a missing user look alike to the loader. The
    // list below tells them apart itself.
    params: () => this.hasAssignments() || undefined,
    ask: (user) => this.dassignment.getAssignmentData(user),
    onEnter: true,
    failure: 'stay',
    crash: ['error in assignments', 'getAssignmentData'],
  });
  /** Undefined until the server has answered. */
  protected readonly assignments = computed(() => {
    // Compared with false strictly, so that a user not yet known leaves the list undefined instead
    // of empty.
    if (this.hasAssignments() === false) return [];
    const reply = this.reply.value();
    // A '400' is read as having no assignments: it gives an empty list and thereby the note.
    return reply && (reply.status === '400' ? [] : entriesOf(reply.stu_assignments));
  });

  protected readonly rows = unroll(() => this.assignments());

  /**
   * Passes the whole entry along, so the details page has something to show before its own request
   * is answered.
   */
  protected assignmentDetails(assignment: Assignment) {
    return this.server.whenOnline(() =>
      this.navigation.push('AssignmentDetailsPage', { assignment }),
    );
  }
}
