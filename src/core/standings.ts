import { type WritableSignal, signal } from '@angular/core';

/** What shows the records, as `loaded` does. */
export interface Source {
  fresh(isQuiet?: boolean): Promise<unknown>;
}

/** One that is handed to a component is known only later. Where none is, there is nothing to learn. */
export type LaterSource = () => Source | undefined;

/** What the buttons of a record ask. */
export interface Outgoing {
  /** Something was sent about this record, and nothing else can be: they are disabled. */
  isOut(record?: string | number): boolean;
  /** The server has accepted it: they go, while the list still shows the record as it was. */
  isDone(record?: string | number): boolean;
}

type Standing = 'sending' | 'accepted' | 'unknown';
type Standings = WritableSignal<ReadonlyMap<string, Standing>>;

/** What one source shows may be decided on with several buttons, but only once. */
const shared = new WeakMap<Source, Standings>();

/** How the records stand that something was sent about. While one stands here, nothing else can be. */
export function standingsOf(source: Source | LaterSource | undefined, isOpen: () => boolean) {
  const isLater = typeof source === 'function';
  const standings: Standings = (!isLater && source && shared.get(source)) || signal(new Map());
  if (source && !isLater) shared.set(source, standings);
  let tapped = Promise.withResolvers<void>();

  function note(record: string, standing?: Standing) {
    standings.update((standings) => {
      const others = [...standings].filter(([other]) => other !== record);
      return new Map(standing ? [...others, [record, standing]] : others);
    });
  }

  /** Asks the source for the truth. False when no answer came. */
  async function learn(isQuiet: boolean) {
    const latest = isLater ? source() : source;
    return !latest || !!(await latest.fresh(isQuiet));
  }

  /** Frees the record once its source knows the truth: it asks, again and again if need be. */
  async function settle(record: string, standing: Standing) {
    if (source) {
      note(record, standing);
      // Of a lost answer the user has been told already.
      let isQuiet = standing === 'unknown';
      for (let pause = 5000; !(await learn(isQuiet)) && isOpen(); pause *= 2) {
        const pauseIsOver = new Promise((done) => setTimeout(done, Math.min(pause, 60_000)));
        await Promise.race([pauseIsOver, tapped.promise]);
        isQuiet = true;
      }
    }
    note(record);
  }

  /** The user waits for the truth: asks for it at once. */
  function hurry() {
    tapped.resolve();
    tapped = Promise.withResolvers();
  }

  return {
    note,
    learn,
    settle,
    hurry,
    isUnknown: (record: string) => standings().get(record) === 'unknown',
    isSending: (record: string) => standings().get(record) === 'sending',
    isOut: (record: string | number = '') => standings().has(String(record)),
    isDone: (record: string | number = '') => standings().get(String(record)) === 'accepted',
  };
}
