import { Component, inject, input, model, output } from '@angular/core';
import { CommentField } from '../../components/comment-field';
import type { Source } from '../../core/standings';
import { submission } from '../../core/submission';
import { TextPipe, Texts } from '../../core/texts';
import { AssignmentProvider } from '../../services/assignment-provider';

/** The field for another comment on an assignment. */
@Component({
  selector: 'app-comment-writer',
  imports: [CommentField, TextPipe],
  template: `
    <app-comment-field
      [placeholder]="'admin_activity.comment' | text"
      [(text)]="comment"
      (sent)="sendComment(comment())"
    />
  `,
  styles: `
    /* The footer belongs to the screen's own layout. */
    :host {
      display: contents;
    }
  `,
})
export class CommentWriter {
  private readonly dassignment = inject(AssignmentProvider);
  private readonly texts = inject(Texts);

  /** Id of the assignment, or of one student's work. */
  readonly about = input.required<string | number>();
  /** What brings the comments. */
  readonly source = input.required<Source>();

  readonly comment = model.required<string>();
  /** The user has read that it is posted. */
  readonly posted = output();

  protected readonly sendComment = submission({
    // Those that stand there go by their ids.
    about: (comment: string) => `new ${comment}`,
    inTurn: true,
    source: this.source,
    ask: ({ uniqueid: user_id, access_token }, comment: string) =>
      this.dassignment.assignmentPostComment(
        { user_id, stu_assignment_id: this.about(), comment },
        access_token,
      ),
    offline: 'ask',
    title: this.texts.get('assignment Details.title'),
    // What was written meanwhile stays.
    accepted: (_, sent) => this.comment.update((comment) => (comment === sent ? '' : comment)),
    leadsTo: () => this.posted.emit(),
  });
}
