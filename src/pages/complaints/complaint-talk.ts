import { inject, signal } from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { Alerts } from '../../core/alerts';
import { Entries } from '../../core/entries';
import { loaded } from '../../core/loaded';
import { Navigation } from '../../core/navigation';
import type { ApiResponse } from '../../core/requests';
import { Server } from '../../core/server';
import type { User } from '../../core/session';
import { type SendOptions, submission } from '../../core/submission';
import { Texts } from '../../core/texts';
import type { ComplaintThread } from '../../services/admin-dashboard/complaints';

interface Talk extends Pick<SendOptions, 'offline'> {
  load: (user: User) => ObservableInput<ComplaintThread>;
  post: (user: User, feedback: string) => ObservableInput<ApiResponse>;
  /** Told when the comment is empty. Without it the server judges that. */
  missing?: readonly [title: string, message: string];
  /** Title of the message once it is sent. */
  title?: string;
  /** The user goes on here, and the comment keeps its text. Others come back to the list. */
  goesOn?: boolean;
  /** Whether the complaint is covered until its comments have come. */
  waiting?: boolean;
  /** What to report when loading breaks. */
  crash?: [screen: string, work: string];
}

/** What was said about a complaint, and the user's own comment. */
export function complaintTalk({
  load,
  post,
  missing,
  title,
  goesOn = false,
  offline,
  ...question
}: Talk) {
  const alerts = inject(Alerts);
  const entries = inject(Entries);
  const navigation = inject(Navigation);
  const server = inject(Server);
  const texts = inject(Texts);
  const screen = navigation.here();

  const comment = signal('');
  const thread = loaded({
    ...question,
    ask: load,
    // The screen ends, but no comment is lost.
    failure: async () => {
      await server.whenOnline(() => server.showFailure());
      if (!comment()) await navigation.leave(screen);
    },
  });

  /** Goes back to the list, but not before all that was entered is sent. */
  async function leave() {
    if (screen && !entries.unsent(screen).length) await navigation.leave(screen);
  }

  const sendComment = submission({
    about: (comment: string) => comment,
    inTurn: true,
    source: thread,
    required: missing && ((comment) => [comment]),
    missing,
    ask: post,
    offline,
    title,
    refused: ({ message }) => alerts.show(texts.get('alerterror.refused'), message),
    accepted: (_, sent) => {
      // The user may be writing the next one already.
      if (comment() !== sent) return;
      if (goesOn) entries.settle(screen, 'all');
      else comment.set('');
    },
    leadsTo: goesOn ? undefined : leave,
  });
  /** Blanks say nothing. */
  const isBlank = () => !!missing && !!comment() && !comment().trim();
  return {
    comment,
    thread: thread.value,
    send: () => (isBlank() ? undefined : sendComment(comment())),
    leave,
  };
}
