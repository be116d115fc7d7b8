import { inject } from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { Alerts } from './alerts';
import { Navigation } from './navigation';
import { Notes } from './notes';
import { once } from './once';
import { type Answer, type CallOptions, Server } from './server';
import { Session, type User } from './session';
import { Texts } from './texts';

/** What it takes besides the user, and what it brings, the other callbacks are given too. */
type Ask = (user: User, ...given: never[]) => ObservableInput<Answer>;
type GivenTo<Asks> = Asks extends (user: User, ...given: infer Given) => unknown ? Given : never;
type ReplyTo<Asks> = Asks extends (...all: never[]) => ObservableInput<infer Reply> ? Reply : never;

/** The button reads "OK" unless it says otherwise. */
type Question = readonly [title: string, message?: string, button?: string];

interface Submission<Asks extends Ask> extends CallOptions {
  /** What must be filled in: as long as some of it is empty, the user is told, and nothing is sent. */
  required?: (...given: GivenTo<Asks>) => readonly unknown[];
  /** How the user is told of it: in an alert, or in passing. */
  missing?: readonly [title: string, message: string, button?: string] | string;
  /** Asked first, where a slip of the finger would cost something. */
  question?: Question | ((...given: GivenTo<Asks>) => Question);
  /** Files go first: `ask` may upload them and then post the record that names them. */
  ask: Asks;
  /** How the server's message is shown: in an alert with this title, or in passing. */
  title?: string;
  told?: 'alert' | 'toast' | 'silent';
  /**
   * Tells why the server refuses it, where its message alone does not do. "back" leads back once that
   * was read: what the screen shows is old.
   */
  refused?: 'back' | ((reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown);
  /** The server has accepted it: what changes at once, such as a list that loads again. */
  accepted?: (reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown;
  /** Where the user goes on from this screen, once the message was read. */
  leadsTo?: 'back' | ((reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown);
}

/**
 * What the user sends, with a form or with a tap:
 *
 *     protected readonly send = submission({
 *       required: () => [this.complaint().subject, this.complaint().note],
 *       ask: ({ uniqueid, access_token }) =>
 *         this.dcomplaint.studentComplaint(uniqueid, this.complaint(), access_token),
 *       leadsTo: 'back',
 *     });
 *
 * It goes out once, however often its button is tapped. When the server refuses it or does not
 * answer, the user is told why and stays, with all that was entered.
 */
export function submission<Asks extends Ask>({
  required,
  missing,
  question,
  ask,
  title,
  told = 'alert',
  refused,
  accepted,
  leadsTo,
  ...options
}: Submission<Asks>) {
  const alerts = inject(Alerts);
  const navigation = inject(Navigation);
  const notes = inject(Notes);
  const server = inject(Server);
  const session = inject(Session);
  const texts = inject(Texts);
  const screen = navigation.here();

  function tellMissing() {
    if (typeof missing === 'string') return notes.toast(missing);
    const [title, message, button] = missing ?? [
      texts.get('general.incomplete'),
      texts.get('general.fill_in'),
    ];
    return alerts.show(title, message, button);
  }

  function tell(message = '') {
    if (told === 'silent') return undefined;
    if (told === 'toast') return notes.toast(message);
    return alerts.show(title ?? texts.get('attendence.Status'), message);
  }

  /** A refusal must not pass in silence. */
  function tellRefusal(message = '') {
    if (!message) return server.showFailure();
    if (told === 'toast') return notes.toast(message);
    return alerts.show(title ?? texts.get('attendence.Status'), message);
  }

  return once(async (...given: GivenTo<Asks>) => {
    if (required?.(...given).some(isEmpty)) return tellMissing();
    const asked = typeof question === 'function' ? question(...given) : question;
    if (asked && !(await alerts.confirm(...asked))) return;
    const user = await session.user();
    const request = () => ask(user, ...(given as never[])) as ObservableInput<ReplyTo<Asks>>;
    const reply = await server.call(request, { screen, sends: true, ...options });
    if (!reply) return;
    if (reply.status !== '200') {
      if (typeof refused === 'function') await refused(reply, ...given);
      else await tellRefusal(reply.message);
      if (refused === 'back') await navigation.leave(screen);
      return;
    }
    navigation.tellChange(screen);
    void accepted?.(reply, ...given);
    await tell(reply.message);
    if (leadsTo === 'back') await navigation.leave(screen);
    // Whoever has gone back meanwhile is led nowhere.
    else if (!screen || navigation.isOpen(screen)) await leadsTo?.(reply, ...given);
  });
}

/** Blanks are an entry: the server judges them. */
function isEmpty(value: unknown) {
  return value === undefined || value === null || value === '' || isEmptyList(value);
}

function isEmptyList(value: unknown) {
  return Array.isArray(value) && !value.length;
}
