import { type Signal, linkedSignal } from '@angular/core';
import { entriesOf } from './lists';
import { type Question, loaded } from './loaded';
import type { Answer } from './server';

interface Handed<Reply extends Answer, Entry> extends Pick<
  Question<Reply, true>,
  'params' | 'ask' | 'offline' | 'failure'
> {
  /** As the screen was handed it. */
  handed: Signal<Entry>;
  id: (entry: Entry) => string | number;
  /** Where it stands in the answer. */
  list: (reply: Reply) => readonly Entry[] | undefined;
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
  const findIn = (reply: Reply | undefined) =>
    entriesOf(reply && list(reply)).find((entry) => String(id(entry)) === String(id(handed())));
  const record = linkedSignal<Reply | undefined, Entry>({
    source: source.value,
    computation: (reply, shown) => findIn(reply) ?? shown?.value ?? handed(),
  });
  /** Of one that is gone the server tells why nothing can be decided about it. */
  const isStill = (reply: Reply, seen: Entry) => state?.(findIn(reply) ?? seen) === state?.(seen);
  return { ...source, record, isStill };
}
