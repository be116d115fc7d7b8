import { type WritableSignal, computed, signal } from '@angular/core';

/** What shows the records, as `loaded` does. */
export interface Source {
  fresh(isQuiet?: boolean): Promise<unknown>;
}

export type Id = string | number;

/** What the buttons of a record ask. */
export interface Outgoing {
  /** Something was sent about this record, and nothing else can be: they are disabled. */
  isOut(record?: Id): boolean;
  /** The server has accepted it: they go, while the list still shows the record as it was. */
  isDone(record?: Id): boolean;
}

type Standing = 'sending' | 'accepted' | 'unknown';
interface Shared {
  standings: WritableSignal<ReadonlyMap<string, Standing>>;
  /** Ends when the user taps on a record of which nothing is known. */
  tapped: PromiseWithResolvers<void>;
}

/**
 * What one source shows may be decided on with several buttons, and in a popover that is closed and
 * opened again, but only once.
 */
const shared = new WeakMap<Source, Shared>();

function sharedIn(source: Source | undefined) {
  const fresh = () => ({ standings: signal(new Map()), tapped: Promise.withResolvers<void>() });
  const found: Shared = (source && shared.get(source)) ?? fresh();
  if (source) shared.set(source, found);
  return found;
}

/** How the records stand that something was sent about. While one stands here, nothing else can be. */
export function standingsOf(source: () => Source | undefined, isOpen: () => boolean) {
  const current = computed(() => sharedIn(source()));
  const standings = () => current().standings;

  function note(records: readonly string[], standing?: Standing) {
    standings().update((standings) => {
      const others = [...standings].filter(([other]) => !records.includes(other));
      const noted = standing ? records.map((record) => [record, standing] as const) : [];
      return new Map([...others, ...noted]);
    });
  }

  /** Frees the records once the source knows the truth: it asks, again and again if need be. */
  async function settle(records: readonly string[], standing: Standing) {
    const latest = source();
    if (latest) {
      note(records, standing);
      // Of a lost answer the user has been told already.
      let isQuiet = standing === 'unknown';
      for (let pause = 5000; !(await latest.fresh(isQuiet)) && isOpen(); pause *= 2) {
        const pauseIsOver = new Promise((done) => setTimeout(done, Math.min(pause, 60_000)));
        await Promise.race([pauseIsOver, current().tapped.promise]);
        isQuiet = true;
      }
    }
    note(records);
  }

  /** The user waits for the truth: asks for it at once. */
  function hurry() {
    current().tapped.resolve();
    current().tapped = Promise.withResolvers();
  }

  return {
    note,
    settle,
    hurry,
    isUnknown: (record: string) => standings()().get(record) === 'unknown',
    isSending: (record: string) => standings()().get(record) === 'sending',
    isOut: (record: Id = '') => standings()().has(String(record)),
    isDone: (record: Id = '') => standings()().get(String(record)) === 'accepted',
  };
}
