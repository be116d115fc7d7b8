import { inject } from '@angular/core';
import { newComment } from '../../components/comment-field';
import type { Source } from '../../core/standings';
import { Texts } from '../../core/texts';
import { AssignmentProvider } from '../../services/assignment-provider';

interface Place {
  /** Id of the assignment, or of one student's work. */
  about: () => string | number;
  /** What brings the comments. */
  source: Source;
}

/** The user's next comment on an assignment. */
export function assignmentComment({ about, ...place }: Place) {
  const dassignment = inject(AssignmentProvider);

  return newComment({
    ...place,
    post: ({ uniqueid: user_id, access_token }, comment) =>
      dassignment.assignmentPostComment(
        { user_id, stu_assignment_id: about(), comment },
        access_token,
      ),
    title: inject(Texts).get('assignment Details.title'),
    leadsTo: 'back',
  });
}
