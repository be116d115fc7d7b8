/*
 * Fetches the sections of the signed-in employee and the students of one section. Both go through
 * `load`, which reads user id and token from the session, makes the call and deals with a refusal.
 */
import { Service, inject } from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { Alerts } from '../../core/alerts';
import { Navigation } from '../../core/navigation';
import type { ApiResponse } from '../../core/requests';
import { type CallOptions, Server } from '../../core/server';
import { Session } from '../../core/session';
import { CourseProvider } from '../../services/course-provider';
import { MessageProvider } from '../../services/message-provider';

/**
 * The employee's sections and their students, for the screens that enrol faces. A refused list is
 * told, and ends the screen.
 */
@Service()
export class SectionLists {
  private readonly alerts = inject(Alerts);
  private readonly courses = inject(CourseProvider);
  private readonly messages = inject(MessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  getClass() {
    return this.load((userId, token) => this.courses.getClassesData(userId, token));
  }

  getEmpStudentList(batch_id: string, options?: CallOptions) {
    return this.load(
      (userId, token) => this.messages.EmpStudentList(userId, { batch_id, user: '1' }, token),
      options,
    );
  }

  private async load<Reply extends ApiResponse>(
    ask: (userId: string, token: string) => ObservableInput<Reply>,
    options?: CallOptions,
  ) {
    // Noted before anything is awaited, as another screen may be on top when the reply comes. It
    // is this one that a refusal ends.
    const screen = this.navigation.stack().at(-1);
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const reply = await this.server.load(() => ask(uniqueid, access_token), options);
    if (reply?.status === '400') {
      // Not awaited, so the caller has its reply while the message is still up.
      void this.alerts.show(' Error! ', reply.message).then(() => this.navigation.leave(screen));
    }
    // A refused reply is handed on too, and it may be undefined, so callers have to check before
    // they use the list.
    return reply;
  }
}
