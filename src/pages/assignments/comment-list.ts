import { Component, computed, inject, input, output, signal } from '@angular/core';
import { RecordCard } from '../../components/record-card/record-card';
import { RowMenu } from '../../components/row-menu';
import { entriesOf } from '../../core/lists';
import { submission } from '../../core/submission';
import { TextPipe, Texts } from '../../core/texts';
import { type AssignmentComment, AssignmentProvider } from '../../services/assignment-provider';

/** What teacher and student said. The user deletes what the server lets them. */
@Component({
  selector: 'app-comment-list',
  imports: [RecordCard, RowMenu, TextPipe],
  template: `
    @for (comment of shown(); track comment.comment_id) {
      <app-record-card [title]="comment.commented_by + ':'">
        <p>{{ comment.comment }}</p>
        <app-row-menu
          [actions]="[
            comment.show_delete_comment_button === 'Yes' && {
              label: 'app.delete' | text,
              run: () => delete(comment),
              danger: true,
            },
          ]"
        />
      </app-record-card>
    }
  `,
  styles: `
    p {
      white-space: pre-line;
    }
  `,
})
export class CommentList {
  private readonly dassignment = inject(AssignmentProvider);
  private readonly texts = inject(Texts);

  readonly comments = input.required<readonly AssignmentComment[] | undefined>();
  /** The user has read that one is deleted. */
  readonly deleted = output();

  /** The list itself may not be loaded again. */
  private readonly gone = signal<readonly AssignmentComment[]>([]);
  protected readonly shown = computed(() =>
    entriesOf(this.comments()).filter((comment) => !this.gone().includes(comment)),
  );

  protected readonly delete = submission({
    ask: ({ uniqueid: user_id, access_token }, { comment_id }: AssignmentComment) =>
      this.dassignment.assignmentDeleteComment({ user_id, comment_id }, access_token),
    offline: 'ask',
    title: this.texts.get('assignment Details.title'),
    accepted: (_, comment) => this.gone.update((gone) => [...gone, comment]),
    leadsTo: () => this.deleted.emit(),
  });
}
