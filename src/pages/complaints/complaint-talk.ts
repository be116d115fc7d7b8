import { inject } from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { type Posting, newComment } from '../../components/comment-field';
import { Alerts } from '../../core/alerts';
import { loaded } from '../../core/loaded';
import { Navigation } from '../../core/navigation';
import { Server } from '../../core/server';
import type { User } from '../../core/session';
import { Texts } from '../../core/texts';
import type { ComplaintThread } from '../../services/admin-dashboard/complaints';

interface Talk extends Pick<Posting, 'post' | 'empty' | 'title'> {
  load: (user: User) => ObservableInput<ComplaintThread>;
  /** The user goes on here, and the comment keeps its text. Others come back to the list. */
  goesOn?: boolean;
  /** Whether the complaint is covered until its comments have come. */
  waiting?: boolean;
  /** What to report when loading breaks. */
  crash?: [screen: string, work: string];
}

/** What was said about a complaint, and the user's own comment. */
export function complaintTalk({ load, goesOn = false, waiting, crash, ...posting }: Talk) {
  const alerts = inject(Alerts);
  const navigation = inject(Navigation);
  const server = inject(Server);
  const texts = inject(Texts);
  const screen = navigation.here();

  const thread = loaded({
    ask: load,
    waiting,
    crash,
    // The screen ends, but no comment is lost.
    failure: async () => {
      await server.whenOnline(() => server.showFailure());
      if (!comment.text()) await navigation.leave(screen);
    },
  });

  const comment = newComment({
    ...posting,
    source: thread,
    refused: ({ message }) => alerts.show(texts.get('alerterror.refused'), message),
    keepsText: goesOn,
    leadsTo: goesOn ? undefined : 'back',
  });
  return { comment, thread: thread.value };
}
