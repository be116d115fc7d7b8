/*
 * Lists the comments of a thread as cards, titled by the `writer` function that the parent
 * supplies, and hands their number to `keepLatestInView`.
 */
import { Component, computed, input } from '@angular/core';
import { keepLatestInView } from '../../components/latest-in-view';
import { RecordCard } from '../../components/record-card/record-card';
import { entriesOf } from '../../core/lists';
import type { ComplaintFeedback, ComplaintThread } from '../../services/admin-dashboard/complaints';

/** What was said about a complaint. */
@Component({
  selector: 'app-complaint-replies',
  imports: [RecordCard],
  template: `
    @for (reply of replies(); track $index) {
      <app-record-card [title]="writer()(reply)" [aside]="reply.date">
        <span>{{ reply.feedback }}</span>
      </app-record-card>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    span {
      color: var(--velo-ink);
      white-space: pre-line;
    }
  `,
})
export class ComplaintReplies {
  readonly thread = input.required<ComplaintThread | undefined>();
  /** How it is told who has written a comment. */
  readonly writer = input.required<(reply: ComplaintFeedback) => string>();

  /**
   * The status is the string '200', not a number. A thread that has not come and one with another
   * status both give an empty list, so neither shows a card.
   */
  protected readonly replies = computed(() => {
    const thread = this.thread();
    return thread?.status === '200' ? entriesOf(thread.replies) : [];
  });

  constructor() {
    // Undefined until a thread is there, then the number of replies, so 0 means an answer without
    // comments.
    keepLatestInView(() => this.thread() && this.replies().length);
  }
}
