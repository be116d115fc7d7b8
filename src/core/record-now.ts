import { type Signal, inject, linkedSignal } from '@angular/core';
import { entriesOf } from './lists';
import { type Asked, type Question, loaded } from './loaded';
import { Navigation } from './navigation';
import { Notes } from './notes';
import { type Answer, Server } from './server';
import { Texts } from './texts';

/** Where a record stands in an answer. */
interface Place<Reply, Entry> {
  id: (entry: Entry) => string | number;
  list: (reply: Reply) => readonly Entry[] | undefined;
}

interface Handed<Reply extends Answer, Entry>
  extends
    Place<Reply, Entry>,
    Pick<Question<Reply, true>, 'params' | 'ask' | 'offline' | 'failure'> {
  /** As the screen was handed it. */
  handed: Signal<Entry>;
  /** How it stands: `isStill` compares it. */
  state?: (entry: Entry) => unknown;
}

/**
 * A record that another screen has handed over, as it is now, which a list of the server tells:
 *
 *     private readonly latest = recordNow({
 *       handed: this.data,
 *       id: ({ outpass_id }) => outpass_id,
 *       ask: ({ uniqueid: user_id, access_token }) => this.dhostel.outPass(..., access_token),
 *       list: ({ outpass_list }) => outpass_list,
 *       state: ({ status }) => status,
 *     });
 *     protected readonly pass = this.latest.record;
 *     // In a submission: source: this.latest, isStill: this.latest.isStill
 */
export function recordNow<Reply extends Answer, Entry>({
  handed,
  id,
  list,
  state,
  ...question
}: Handed<Reply, Entry>) {
  const source = loaded({
    offline: 'toast',
    failure: 'toast',
    ...question,
    // What was sent from the screen above may have changed it, also when its answer was lost.
    onEnter: true,
    waiting: false,
  });
  const findIn = (reply: Reply | undefined) => reply && find(handed(), reply, { id, list });
  const record = linkedSignal<Reply | undefined, Entry>({
    source: source.value,
    computation: (reply, shown) => findIn(reply) ?? shown?.value ?? handed(),
  });
  /** Of one that is gone the server tells why nothing can be decided about it. */
  const isStill = (reply: Reply, seen: Entry) => state?.(findIn(reply) ?? seen) === state?.(seen);
  return { ...source, record, isStill };
}

interface Changing<Reply extends Answer, Entry> extends Place<Reply, Entry> {
  /** The list that shows it. */
  source: () => Asked<Reply> | undefined;
  /** Opens the form. */
  open: (now: Entry) => unknown;
}

/**
 * For a list that offers to change its records: a form sends back all of a record, also what a colleague
 * has changed since the list came, or the user, whose change is still on its way. So it opens with the
 * record as it is now:
 *
 *     protected readonly change = changing({
 *       source: () => this.holidays,
 *       id: ({ id }) => id,
 *       list: ({ holiday_list }) => holiday_list,
 *       open: (holiday) => this.navigation.push('HolidayPage', { holiday }),
 *     });
 */
export function changing<Reply extends Answer, Entry>({
  source,
  open,
  ...place
}: Changing<Reply, Entry>) {
  const navigation = inject(Navigation);
  const notes = inject(Notes);
  const server = inject(Server);
  const texts = inject(Texts);
  const screen = navigation.here();

  return async (seen: Entry) => {
    const arrived = notes.wait(texts.get('showloder.loding'), { closable: false, screen });
    await server.allAnswered();
    const isGivenUp = () => navigation.here() !== screen;
    const reply = isGivenUp() ? undefined : await source()?.fresh(true);
    arrived();
    if (isGivenUp()) return;
    // Without an answer, what stands there must do.
    const now = reply ? find(seen, reply, place) : seen;
    if (now) await open(now);
    else {
      const refusal = reply?.status === '400' && reply.message;
      notes.toast(refusal || texts.get('general.changed_meanwhile'));
      // A popover would go on showing what is gone.
      if (navigation.stack().at(-1) !== screen) await navigation.leave(screen);
    }
  };
}

function find<Reply, Entry>(seen: Entry, reply: Reply, { id, list }: Place<Reply, Entry>) {
  return entriesOf(list(reply)).find((entry) => String(id(entry)) === String(id(seen)));
}
