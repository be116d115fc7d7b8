import { type Signal, inject, signal } from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { Alerts } from '../../core/alerts';
import { loaded } from '../../core/loaded';
import { Navigation } from '../../core/navigation';
import type { ApiResponse } from '../../core/requests';
import { Server } from '../../core/server';
import type { User } from '../../core/session';
import { submission } from '../../core/submission';
import { Texts } from '../../core/texts';
import type { ComplaintThread } from '../../services/admin-dashboard/complaints';

interface Talk {
  load: (user: User) => ObservableInput<ComplaintThread>;
  post: (user: User, feedback: string) => ObservableInput<ApiResponse>;
  /** Told when the comment is empty. */
  missing: readonly [title: string, message: string];
  /** Title of the message once it is sent. */
  title: string;
  /** What to report when loading breaks. */
  crash: [screen: string, work: string];
}

/** What was said about a complaint, and the user's own comment. After it the list shows again. */
export function complaintTalk({ load, post, missing, title, crash }: Talk) {
  const alerts = inject(Alerts);
  const texts = inject(Texts);
  const comment = signal('');
  const thread = complaintThread({ ask: load, comment, crash });
  const send = submission({
    required: () => [comment()],
    missing,
    ask: (user) => post(user, comment()),
    title,
    refused: ({ message }) => alerts.show(texts.get('alerterror.refused'), message),
    leadsTo: 'back',
  });
  return {
    comment,
    thread: thread.value,
    /** Blanks say nothing. */
    send: () => (comment() && !comment().trim() ? undefined : send()),
  };
}

interface Thread {
  ask: Talk['load'];
  /** What the user is writing meanwhile. */
  comment: Signal<string>;
  waiting?: false;
  crash?: Talk['crash'];
}

/** What was said about a complaint. When it does not load, the screen ends, but no comment is lost. */
export function complaintThread({ comment, ...question }: Thread) {
  const navigation = inject(Navigation);
  const server = inject(Server);
  const screen = navigation.here();
  return loaded({
    ...question,
    failure: async () => {
      await server.whenOnline(() => server.showFailure());
      if (!comment()) await navigation.leave(screen);
    },
  });
}
