/*
 * Shows the comments on an assignment or on one student's work, each with a menu for deleting it.
 * The comments come from the parent, and this component keeps no copy: it only hides those whose
 * deletion is done. The delete submission is keyed by comment id, and both the filter and the menu
 * ask it by that id. The menu offers deletion only if the server said 'Yes' and no deletion of
 * that comment is out.
 */
import { Component, computed, inject, input } from '@angular/core';
import { keepLatestInView } from '../../components/latest-in-view';
import { RecordCard } from '../../components/record-card/record-card';
import { RowMenu } from '../../components/row-menu';
import { entriesOf } from '../../core/lists';
import type { Source } from '../../core/standings';
import { submission } from '../../core/submission';
import { TextPipe, Texts } from '../../core/texts';
import { type AssignmentComment, AssignmentProvider } from '../../services/assignment-provider';

/** What teacher and student said. The user deletes what the server lets them. */
@Component({
  selector: 'app-comment-list',
  imports: [RecordCard, RowMenu, TextPipe],
  template: `
    @if (about()) {
      <h2>{{ about() }}</h2>
    }
    @for (comment of shown(); track comment.comment_id) {
      <app-record-card [title]="comment.commented_by + ':'">
        <p>{{ comment.comment }}</p>
        <app-row-menu
          [actions]="[
            comment.show_delete_comment_button === 'Yes' &&
              !delete.isOut(comment.comment_id) && {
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
    /* Its heading sticks to the screen, not to the list. */
    :host {
      display: contents;
    }

    /* Stands above the comments, or, as long as these are out of sight, above the field for another. */
    h2 {
      position: sticky;
      z-index: 2;
      inset-block-end: 0;
      margin: 10px 0 0;
      padding: 8px var(--velo-space);
      border-top: 1px solid var(--velo-line);
      background: var(--velo-ground);
      font-size: var(--velo-text);
      font-weight: 650;
    }

    p {
      white-space: pre-line;
    }
  `,
})
export class CommentList {
  private readonly dassignment = inject(AssignmentProvider);
  private readonly texts = inject(Texts);

  /**
   * The parent has to bind this but may pass undefined, as it does before its list has been
   * answered. That shows no comments.
   */
  readonly comments = input.required<readonly AssignmentComment[] | undefined>();
  /** What brings the comments. */
  readonly source = input.required<Source>();
  /** False as long as they are those of an older list. */
  readonly isKnown = input(true);
  /** What they are about, where the screen does not tell who reads them. */
  readonly about = input<string>();

  /**
   * Hides a deleted comment without waiting for a new list: of 4, 5 and 6, with 5 done, 4 and 6
   * remain. The submission is declared further down, which works because a computed first runs
   * when it is read, after the fields are set up.
   */
  protected readonly shown = computed(() =>
    entriesOf(this.comments()).filter(({ comment_id }) => !this.delete.isDone(comment_id)),
  );

  /**
   * The source input is handed over itself, not its value, since a required input cannot be read
   * while the fields are being set up.
   */
  protected readonly delete = submission({
    kind: 'assignment comment',
    // Has to stay the plain comment id, as isDone and isOut are asked with it.
    about: ({ comment_id }: AssignmentComment) => comment_id,
    source: this.source,
    ask: ({ uniqueid: user_id, access_token }, { comment_id }: AssignmentComment) =>
      this.dassignment.assignmentDeleteComment({ user_id, comment_id }, access_token),
    title: this.texts.get('assignment Details.title'),
    // It may be long gone.
    refused: 'back',
    leadsTo: 'back',
  });

  constructor() {
    // Counts the comments received, not those shown, so hiding a deleted one does not change the
    // number. It is undefined while the list is an older one.
    keepLatestInView(() => (this.isKnown() ? this.comments()?.length : undefined));
  }
}
