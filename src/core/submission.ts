import { inject } from '@angular/core';
import { type ObservableInput, firstValueFrom, from } from 'rxjs';
import { Alerts } from './alerts';
import { Entries } from './entries';
import { forgetMissingFields, showMissingFields } from './missing-fields';
import { Navigation } from './navigation';
import { Notes } from './notes';
import { type Answer, type CallOptions, GivenUp, NotSent, Server } from './server';
import { Session, type User } from './session';
import { type Id, type Outgoing, type Source, standingsOf } from './standings';
import { type TextKey, Texts } from './texts';
import { turns } from './turns';

/** What it takes besides the user, and what it brings, the other callbacks are given too. */
type Ask = (user: User, ...given: never[]) => ObservableInput<Answer>;
type GivenTo<Asks> = Asks extends (user: User, ...given: infer Given) => unknown ? Given : never;
type ReplyTo<Asks> = Asks extends (...all: never[]) => ObservableInput<infer Reply> ? Reply : never;

/** The button reads "OK" unless it says otherwise. */
type Question = readonly [title: string, message?: string, button?: string];

/** An alert, or a note in passing. */
type Hint = readonly [title: string, message: string, button?: string] | string;

/** How a submission is sent, where several are alike. */
export interface SendOptions extends Omit<
  CallOptions,
  'waiting' | 'locked' | 'screen' | 'isWanted'
> {
  /** What covers the form until the answer. */
  waiting?: TextKey;
}

interface Submission<Asks extends Ask> extends SendOptions {
  /** What must be filled in: as long as some of it is empty, the user is told, and nothing is sent. */
  required?: (...given: GivenTo<Asks>) => readonly unknown[];
  /** How the user is told of it; what it says may depend on what is missing. */
  missing?: Hint | ((...given: GivenTo<Asks>) => Hint);
  /** Asked first, where a slip of the finger would cost something. */
  question?: Question | ((...given: GivenTo<Asks>) => Question);
  /** Files go first: `ask` may upload them and then post the record that names them. */
  ask: Asks;
  /**
   * Where the user works on meanwhile: the id of the record that a tap is about, or of several.
   * Nothing covers the screen then, and only these records wait for their answer.
   */
  about?: (...given: GivenTo<Asks>) => Id | readonly Id[];
  /** One after the other, in the order of the taps, as with comments. */
  inTurn?: boolean;
  /**
   * What shows the record, or the records: it loads again after an answer. Without one it goes on
   * asking, and until it knows, nothing else is sent about the record. Where the screen is handed it,
   * this is the input.
   */
  source?: Source | (() => Source | undefined);
  /**
   * For what only turns something over, such as "published": whether the `source`, loaded right
   * before, still shows what the button tells.
   */
  isStill?: (...given: GivenTo<Asks>) => boolean;
  /** How the server's message is shown: in an alert with this title, or in passing. */
  title?: string;
  told?: 'alert' | 'toast' | 'silent';
  /**
   * Tells why the server refuses it, where its message alone does not do. "back" leads back once that
   * was read: what the screen shows is old.
   */
  refused?: 'back' | ((reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown);
  /** The server has accepted it: what else changes at once. */
  accepted?: (reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown;
  /** Where the user goes on from this screen, once the message was read. */
  leadsTo?: 'back' | ((reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown);
}

type Sending<Given extends unknown[]> = ((...given: Given) => Promise<void>) & Outgoing;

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
 * A form stays covered until the server has answered. When it is refused or gets no answer, the user
 * is told why and stays, with all that was entered. Of records in a list, only the one that is tapped
 * waits:
 *
 *     protected readonly decide = submission({
 *       about: ({ id }: Order) => id,
 *       source: this.orders,
 *       ask: ({ access_token }, { id }: Order, status: '0' | '2') => ...
 *     });
 *     // <app-decision [sending]="decide" [record]="order.id" ... />
 */
export function submission<Asks extends Ask>({
  required,
  missing,
  question,
  ask,
  waiting = 'showloder.loding',
  about,
  inTurn = false,
  source: shownBy,
  isStill,
  title,
  told = 'alert',
  refused,
  accepted,
  leadsTo,
  ...options
}: Submission<Asks>): Sending<GivenTo<Asks>> {
  const alerts = inject(Alerts);
  const entries = inject(Entries);
  const navigation = inject(Navigation);
  const notes = inject(Notes);
  const server = inject(Server);
  const session = inject(Session);
  const texts = inject(Texts);
  const screen = navigation.here();

  const isForm = !about;
  if (isForm) entries.expect(screen);
  const source = typeof shownBy === 'function' ? shownBy : () => shownBy;
  // A popover closes after an answer, while the screen beneath goes on showing the records.
  const beneath = navigation.stack().at(-1);
  const standings = standingsOf(source, () => !!beneath && navigation.isOpen(beneath));
  const oneByOne = turns();

  function tellMissing(given: GivenTo<Asks>) {
    const fields = showMissingFields(navigation.elementOf(screen));
    const withNames = (text: string) => [text, fields.join(', ')].filter(Boolean).join('\n');
    const hint = typeof missing === 'function' ? missing(...given) : missing;
    if (typeof hint === 'string') return notes.toast(withNames(hint), 'missing');
    const [title, message, button] = hint ?? [
      texts.get('general.incomplete'),
      texts.get('general.fill_in'),
    ];
    return alerts.show(title, withNames(message), button);
  }

  function tell(message = '') {
    if (told === 'toast') return notes.toast(message);
    return alerts.show(title ?? texts.get('attendence.Status'), message);
  }

  async function send(records: readonly string[], given: GivenTo<Asks>) {
    if (required?.(...given).some(isEmpty)) return tellMissing(given);
    const asked = typeof question === 'function' ? question(...given) : question;
    if (asked && !(await alerts.confirm(...asked))) return undefined;

    const user = await session.user();
    let mayHaveArrived = false;
    const request = async () => {
      const latest = source();
      if (isStill && latest) {
        if (!(await latest.fresh(true))) throw new NotSent('The present state is unknown.');
        if (!isStill(...given)) return outdated as ReplyTo<Asks>;
      }
      // It has waited for its turn.
      if (navigation.isGivenUp(screen)) throw new GivenUp();
      mayHaveArrived = true;
      try {
        const reply = ask(user, ...(given as never[])) as ObservableInput<ReplyTo<Asks>>;
        return await firstValueFrom(from(reply));
      } catch (failure) {
        mayHaveArrived = !(failure instanceof NotSent);
        throw failure;
      }
    };
    const cover = isForm ? { waiting, locked: true } : { waiting: false as const };
    const reply = await server.call(request, { screen, sends: true, ...cover, ...options });
    if (!reply) {
      if (mayHaveArrived) navigation.tellChange(screen);
      if (mayHaveArrived && source()) void standings.settle(records, 'unknown');
      return undefined;
    }
    if (reply === outdated) return notes.toast(texts.get('general.changed_meanwhile'));

    if (isForm) navigation.takeBackQuestion();
    if (reply.status !== '200') {
      // Somebody else may have been quicker.
      if (source()) void standings.settle(records, 'unknown');
      if (typeof refused === 'function') await refused(reply, ...given);
      // A refusal must not pass in silence.
      else await (reply.message ? tell(reply.message) : server.showFailure());
      if (refused === 'back') await navigation.leave(screen);
      else if (isForm) showMissingFields(navigation.elementOf(screen));
      return undefined;
    }
    entries.settle(screen, isForm ? 'form' : 'beside');
    if (isForm) forgetMissingFields(navigation.elementOf(screen));
    navigation.tellChange(screen);
    void accepted?.(reply, ...given);
    if (source()) void standings.settle(records, 'accepted');
    else if (!isForm) standings.note(records);
    if (told !== 'silent') await tell(reply.message);
    if (leadsTo === 'back') await navigation.leave(screen);
    // Whoever has gone back meanwhile is led nowhere.
    else if (!screen || navigation.isOpen(screen)) await leadsTo?.(reply, ...given);
    return undefined;
  }

  async function start(...given: GivenTo<Asks>) {
    const records = [about?.(...given) ?? ''].flat().map(String);
    if (records.some(standings.isUnknown)) {
      standings.hurry();
      server.toastFailure(true);
    }
    if (records.some((record) => standings.isOut(record))) return;
    standings.note(records, 'sending');
    try {
      await (inTurn ? oneByOne(() => send(records, given)) : send(records, given));
    } finally {
      standings.note(records.filter(standings.isSending));
    }
  }
  return Object.assign(start, { isOut: standings.isOut, isDone: standings.isDone });
}

/** Stands for an answer when the record is not any more what the button told. */
const outdated: Answer = {};

/** Blanks are an entry: the server judges them. */
function isEmpty(value: unknown) {
  return value === undefined || value === null || value === '' || isEmptyList(value);
}

function isEmptyList(value: unknown) {
  return Array.isArray(value) && !value.length;
}
