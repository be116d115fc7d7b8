import { DestroyRef, computed, inject, untracked } from '@angular/core';
import { type ObservableInput, firstValueFrom, from } from 'rxjs';
import { Alerts } from './alerts';
import { type Asker, Askers } from './asker';
import { Entries, type Fate, together } from './entries';
import { Leaving } from './leaving';
import {
  aboutMissing,
  forgetMissingFields,
  nameMissingFields,
  showMissingFields,
} from './missing-fields';
import { Navigation } from './navigation';
import { NetworkCheckProvider } from './network-check-provider';
import { Notes } from './notes';
import { doubleTapOver } from './once';
import {
  type Answer,
  type CallOptions,
  GivenUp,
  NotSent,
  Server,
  notSent,
  statusOf,
} from './server';
import type { User } from './session';
import { AllStandings, type Id, type Outgoing, type Settled, type Source } from './standings';
import { type TextKey, Texts } from './texts';
import { turns } from './turns';

/**
 * Whoever has tapped. They may be at another institute once something was waited for: what is sent after
 * that goes `at` their own.
 */
export interface Sender extends User, Pick<Asker, 'at'> {
  /** The names that the uploaded files got. */
  files: readonly string[];
}

/** Sends files, and ends with their names. Given up, it stops. */
export type Upload = (givenUp: AbortSignal) => Promise<readonly string[]>;

/** What it takes besides the sender, and what it brings, the other callbacks are given too. */
type Ask = (sender: Sender, ...given: never[]) => ObservableInput<Answer>;
type GivenTo<Asks> = Asks extends (sender: Sender, ...given: infer Given) => unknown
  ? Given
  : never;
type ReplyTo<Asks> = Asks extends (...all: never[]) => ObservableInput<infer Reply> ? Reply : never;

/** The button reads "OK" unless it says otherwise. */
type Question = readonly [title: string, message?: string, button?: string];

/** An alert, or a note in passing. */
type Hint = readonly [title: string, message: string, button?: string] | string;

/** How a submission is sent, where several are alike. */
export interface SendOptions extends Omit<
  CallOptions,
  'waiting' | 'locked' | 'screen' | 'isWanted' | 'asker'
> {
  /** What covers the form until the answer. */
  waiting?: TextKey;
}

/** What shows the record, and can tell how it stands now. */
interface Watched<Now extends Answer> extends Source {
  look?(asker: Asker): Promise<Now>;
}

interface Submission<Asks extends Ask, Now extends Answer> extends SendOptions {
  /** What must be filled in: as long as some of it is empty, the user is told, and nothing is sent. */
  required?: (...given: GivenTo<Asks>) => readonly unknown[];
  /** How the user is told of it; what it says may depend on what is missing. */
  missing?: Hint | ((...given: GivenTo<Asks>) => Hint);
  /** Asked first, where a slip of the finger would cost something. */
  question?: Question | ((...given: GivenTo<Asks>) => Question);
  /**
   * What it names goes first, and is never out alone: whoever leaves before it has arrived calls all of
   * it off.
   */
  files?: (...given: GivenTo<Asks>) => Upload;
  /** Where it waits for anything before it posts, it does so with `at(() => provider.send(...))`. */
  ask: Asks;
  /** Only a step on the way: nothing counts before the last one, and whoever leaves calls it off. */
  isStep?: (...given: GivenTo<Asks>) => boolean;
  /**
   * The id of the record that a tap is about, or of several: only these wait for their answer, and the
   * user works on meanwhile.
   */
  about?: (...given: GivenTo<Asks>) => Id | readonly Id[];
  /**
   * What these records are, such as "visit": that something is out about one is then known wherever it
   * shows, also when this screen is closed and opened again.
   */
  kind?: string;
  /** Whether the screen is covered until the answer, as by a form: by itself, if it is `about` no record. */
  covers?: boolean;
  /**
   * One after the other, in the order of the taps, as with comments. Several submissions, or those of a
   * screen that was left and opened again, share the `turns()` that they are given.
   */
  inTurn?: boolean | ReturnType<typeof turns>;
  /**
   * What shows the record, or the records: it loads again after an answer. Without one it goes on
   * asking, and until it knows, nothing else is sent about the record. Where the screen is handed it,
   * this is the input.
   */
  source?: Watched<Now> | (() => Watched<Now> | undefined);
  /**
   * For what only turns something over, such as "published", or would overrule somebody: whether what
   * the `source` is answered right before still agrees with what the button told.
   */
  isStill?: (now: Now, ...given: GivenTo<Asks>) => boolean;
  /** How the server's message is shown: in an alert with this title, in passing, or in its own way. */
  title?: string;
  told?:
    'alert' | 'toast' | 'silent' | ((reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown);
  /**
   * Tells why the server refuses it, where its message alone does not do. "back" leads back once that
   * was read: what the screen shows is old.
   */
  refused?: 'back' | ((reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown);
  /** The server has accepted it: what else changes at once. */
  accepted?: (reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown;
  /**
   * Where the user goes on from this screen, once the message was read. Whoever has left it does not, nor
   * does "back" while something else that was entered there is not sent.
   */
  leadsTo?: 'back' | ((reply: ReplyTo<Asks>, ...given: GivenTo<Asks>) => unknown);
}

interface Sending<Given extends unknown[]> extends Outgoing {
  (...given: Given): Promise<void>;
  /** What has become of the latest try, until the server has accepted one. */
  fateOf(record?: Id): Fate;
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
 * A form stays covered until the server has answered. When it is refused or gets no answer, the user
 * is told why and stays, with all that was entered. Of records in a list, only the one that is tapped
 * waits:
 *
 *     protected readonly decide = submission({
 *       kind: 'order',
 *       about: ({ id }: Order) => id,
 *       source: this.orders,
 *       ask: ({ access_token }, { id }: Order, status: '0' | '2') => ...
 *     });
 *     // <app-decision [sending]="decide" [record]="order.id" ... />
 *
 * Whoever taps and goes on has acted: it is sent for them, and they are told what came of it, wherever
 * they are by then. Nobody else is.
 */
export function submission<Asks extends Ask, Now extends Answer = Answer>({
  required,
  missing,
  question,
  files,
  ask,
  isStep,
  waiting = 'showloder.loding',
  about,
  kind,
  covers = !about,
  inTurn = false,
  source: shownBy,
  isStill,
  title,
  told = 'alert',
  refused,
  accepted,
  leadsTo,
  ...options
}: Submission<Asks, Now>): Sending<GivenTo<Asks>> {
  const alerts = inject(Alerts);
  const all = inject(AllStandings);
  const askers = inject(Askers);
  const entries = inject(Entries);
  const leaving = inject(Leaving);
  const navigation = inject(Navigation);
  const network = inject(NetworkCheckProvider);
  const notes = inject(Notes);
  const server = inject(Server);
  const texts = inject(Texts);
  const screen = navigation.here();

  /** The records of which something is on its way, and those of which something may have arrived. */
  const [out, lost] = [new Set<string>(), new Set<string>()];
  const fateOf = (record: Id) => {
    if (out.has(String(record))) return 'out';
    return lost.has(String(record)) ? 'unanswered' : undefined;
  };
  if (covers) entries.expect(screen, () => together([...out, ...lost].map(fateOf)));
  const givenUp = new AbortController();
  if (files) inject(DestroyRef).onDestroy(() => givenUp.abort(new GivenUp()));
  const source = typeof shownBy === 'function' ? shownBy : () => shownBy;
  // A popover closes after an answer, while the screen beneath goes on showing the records.
  const beneath = navigation.stack().at(-1);
  const showing = { source, isOpen: () => !!beneath && navigation.isOpen(beneath) };
  const standings = computed(() => all.of(kind));
  if (kind && shownBy) untracked(() => all.of(kind).show(showing));
  const oneByOne = typeof inTurn === 'function' ? inTurn : turns();
  /** Stands for an answer when the record is not any more what the button told. */
  const outdated: Answer = { message: texts.get('general.changed_meanwhile') };

  function tellMissing(given: GivenTo<Asks>) {
    const withNames = (text: string) => nameMissingFields(navigation.elementOf(screen), text);
    const hint = typeof missing === 'function' ? missing(...given) : missing;
    if (typeof hint === 'string') return notes.toast(withNames(hint), aboutMissing);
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

  /** Goes back, but not from what was entered and goes with nothing that was sent. */
  async function goBack() {
    const isLost = ({ isApart }: { isApart: boolean }) => isApart || !covers;
    if (screen && !entries.unsent(screen).some(isLost)) await navigation.leave(screen);
  }

  async function send(
    given: GivenTo<Asks>,
    asker: Asker,
    records: readonly string[],
    settle: (standing: Settled) => void,
  ) {
    const upload = files?.(...given);
    const goingAlong = isStep?.(...given) ? [] : records;
    const noteOut = () => {
      goingAlong.forEach((record) => out.add(record));
      leaving.lookAgain(screen);
    };
    let mayHaveArrived = false;
    const request = async () => {
      const names = (await upload?.(givenUp.signal)) ?? [];
      if (upload && screen && !navigation.isOpen(screen)) throw new GivenUp();
      // There may be no network any more.
      if ((upload || inTurn) && !network.online()) throw new NotSent('There is no network.');
      noteOut();
      const sender = { ...(await asker.user), at: asker.at, files: names };
      const now = isStill && (await source()?.look?.(asker).catch(notSent));
      if (now) {
        if (statusOf(now) === '401') return now as ReplyTo<Asks>;
        if (!isStill(now, ...given)) return outdated as ReplyTo<Asks>;
      }
      mayHaveArrived = true;
      const reply = asker.at(() => ask(sender, ...(given as never[])));
      return firstValueFrom(from(reply as ObservableInput<ReplyTo<Asks>>));
    };
    const answer = async () => {
      if (!upload) noteOut();
      try {
        return await (inTurn ? oneByOne(request) : request());
      } catch (failure) {
        mayHaveArrived &&= !(failure instanceof NotSent);
        if (mayHaveArrived) goingAlong.forEach((record) => lost.add(record));
        throw failure;
      } finally {
        goingAlong.forEach((record) => out.delete(record));
        leaving.lookAgain(screen);
      }
    };
    const cover = covers ? { waiting, locked: true } : { waiting: false as const };
    const reply = await server.call(answer, { screen, asker, sends: true, ...cover, ...options });
    if (!asker.isHere()) {
      // They may look at what changed.
      if (!asker.isBack()) return undefined;
      navigation.tellChange(screen);
      return settle('unknown');
    }
    if (!reply) {
      if (!mayHaveArrived) return undefined;
      navigation.tellChange(screen);
      return settle('unknown');
    }
    if (reply === outdated) return notes.toast(outdated.message!);

    if (reply.status !== '200') {
      // Somebody else may have been quicker.
      settle('unknown');
      const refusal = { ...reply, message: server.reasonOf(reply) };
      await (typeof refused === 'function' ? refused(refusal, ...given) : tell(refusal.message));
      if (refused === 'back') await goBack();
      else if (covers) showMissingFields(navigation.elementOf(screen));
      return undefined;
    }
    goingAlong.forEach((record) => lost.delete(record));
    if (covers) {
      entries.settle(screen);
      forgetMissingFields(navigation.elementOf(screen));
    }
    navigation.tellChange(screen);
    void accepted?.(reply, ...given);
    settle('accepted');
    if (typeof told === 'function') await told(reply, ...given);
    else if (told !== 'silent') await tell(reply.message);
    if (leadsTo === 'back') await goBack();
    // Whoever has gone back meanwhile is led nowhere.
    else if (!screen || navigation.isOpen(screen)) await leadsTo?.(reply, ...given);
    return undefined;
  }

  async function start(...given: GivenTo<Asks>) {
    const records = [about?.(...given) ?? ''].flat().map(String);
    const known = standings();
    if (records.some((record) => known.of(record) === 'unknown')) {
      all.hurry();
      server.toastFailure(true);
    }
    if (records.some((record) => known.of(record))) return;

    const asker = askers.now();
    const secondTap = doubleTapOver();
    let isSettled = false;
    const settle = (standing: Settled) => {
      isSettled = true;
      // Of a refusal, or of no answer, the user has read before tapping again.
      void known.settle(records, standing, showing, standing === 'accepted' && secondTap);
    };
    known.note(records, 'sending');
    try {
      if (required?.(...given).some(isEmpty)) return void (await tellMissing(given));
      const asked = typeof question === 'function' ? question(...given) : question;
      if (asked && !(await alerts.confirm(...asked))) return;
      await send(given, asker, records, settle);
    } finally {
      if (!isSettled) known.note(records);
    }
  }
  const standingOf = (record: Id = '') => standings().of(String(record));
  return Object.assign(start, {
    fateOf: (record: Id = '') => fateOf(record),
    isOut: (record?: Id) => !!standingOf(record),
    isDone: (record?: Id) => standingOf(record) === 'accepted',
  });
}

/** Blanks are an entry: the server judges them. */
function isEmpty(value: unknown) {
  return value === undefined || value === null || value === '' || isEmptyList(value);
}

function isEmptyList(value: unknown) {
  return Array.isArray(value) && !value.length;
}
