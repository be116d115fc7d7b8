/*
 * Lets a teacher enter a mark for one student's work and exchange comments on it. The work comes
 * in as an input, and its stu_assignment_id is the key to everything here: loading the comments,
 * posting another and sending the mark. Comment and mark are separate submissions with their own
 * texts, but both name the loaded details as their source. The mark's button is disabled while a
 * mark for this work is out.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { CommentField } from '../../../components/comment-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  AssignmentProvider,
  type AssignmentSubmission,
} from '../../../services/assignment-provider';
import { assignmentComment } from '../assignment-comment';
import { CommentList } from '../comment-list';

/** A teacher marks what one student has handed in, and talks about it. */
@Component({
  selector: 'app-emp-assignment-details',
  imports: [CommentField, CommentList, IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'assignment Details.assignment Details' | text" />

    <ion-content>
      <div class="app-card app-form">
        <div>
          <strong>{{ val().student_name }}</strong>
          <p>{{ assignment() }}</p>
        </div>
        <app-text-field
          required
          inputmode="text"
          [label]="'Exam_Score_details.Marks' | text"
          [(value)]="mark"
        />
        <ion-button
          expand="block"
          [disabled]="onSubmit.isOut(val().stu_assignment_id)"
          (click)="onSubmit()"
        >
          {{ 'emp_leave_form.Submit' | text }}
        </ion-button>
      </div>
      <app-comment-list
        [about]="'assignment Details.about_work' | text: val().student_name"
        [comments]="assignmentList.value()?.comments_list"
        [source]="assignmentList"
      />
    </ion-content>

    <app-comment-field
      [placeholder]="'admin_activity.comment' | text"
      [(text)]="comment.text"
      (sent)="comment.send()"
    />
  `,
  styles: `
    p {
      margin: 0;
      color: var(--velo-ink-soft);
    }
  `,
})
export class EmpAssignmentDetailsPage {
  private readonly dassignment = inject(AssignmentProvider);
  private readonly texts = inject(Texts);

  readonly val = input.required<AssignmentSubmission>();
  /** Its name, for people to read. */
  readonly assignment = input<string>();

  protected readonly assignmentList = loaded({
    // The id returned here reaches the request below as its second argument.
    params: () => this.val().stu_assignment_id,
    // The server's user_id is the user's uniqueid, which is renamed while it is taken apart.
    ask: ({ uniqueid: user_id, access_token }, stu_assignment_id) =>
      this.dassignment.employeeAssignmentDetailsUrl({ user_id, stu_assignment_id }, access_token),
    failure: 'stay',
  });
  /**
   * Holds the text as typed and sends it without turning it into a number. It starts empty,
   * whatever the work was given before.
   */
  protected readonly mark = signal('');
  protected readonly comment = assignmentComment({
    // A function, because the required input has no value yet when this field is set up. It is
    // read when the id is needed.
    about: () => this.val().stu_assignment_id,
    source: this.assignmentList,
  });

  protected readonly onSubmit = submission({
    covers: true,
    // Whoever goes on and corrects it must not be overtaken by the first one.
    kind: 'assignment mark',
    // The button asks isOut with this same id; with another key it would not notice that a mark is
    // on its way.
    about: () => this.val().stu_assignment_id,
    source: this.assignmentList,
    // The mark is the only value that has to be filled in; the comment field has no part in this.
    required: () => [this.mark()],
    // In this request assignment_id carries the id of the student's work, not that of the
    // assignment as a whole.
    ask: ({ uniqueid: user_id, access_token }) =>
      this.dassignment.employeeEnterAssignmentMark(
        { user_id, assignment_id: this.val().stu_assignment_id, mark: this.mark() },
        access_token,
      ),
    title: this.texts.get('assignment Details.title'),
    // Empties the field only on acceptance, so after a refusal the typed mark is still there to be
    // sent again.
    accepted: () => this.mark.set(''),
    leadsTo: 'back',
  });
}
