import { Service, computed, effect, inject, signal } from '@angular/core';
import { NetworkCheckProvider } from './network-check-provider';
import { Session } from './session';
import { UrlProvider } from './url-provider';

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

/** How a record stands once there was an answer, or is none. */
export type Settled = 'accepted' | 'unknown';
type Standing = 'sending' | Settled;

/** A screen that shows the records. */
export interface Showing {
  source: () => Source | undefined;
  isOpen: () => boolean;
}

/** How the records stand that something was sent about. While one stands here, nothing else can be. */
class Standings {
  private readonly standings = signal<ReadonlyMap<string, Standing>>(new Map());
  private showings: readonly Showing[] = [];
  /** Ends when somebody should not be kept waiting any longer. */
  private readonly hurried: () => Promise<void>;

  constructor(hurried: () => Promise<void>) {
    this.hurried = hurried;
  }

  of(record: string) {
    return this.standings().get(record);
  }

  show(showing: Showing) {
    this.showings = [...this.showings.filter(({ isOpen }) => isOpen()), showing];
  }

  note(records: readonly string[], standing?: Standing) {
    this.standings.update((standings) => {
      const others = [...standings].filter(([other]) => !records.includes(other));
      const noted = standing ? records.map((record) => [record, standing] as const) : [];
      return new Map([...others, ...noted]);
    });
  }

  /**
   * Frees the records once a screen knows the truth, which asks again and again if need be, but not
   * before the user's `secondTap` has passed.
   */
  async settle(
    records: readonly string[],
    standing: Settled,
    own: Showing,
    secondTap: Promise<unknown> | false,
  ) {
    this.note(records, this.openFor(own).length ? standing : 'sending');
    // Of a lost answer the user has been told already.
    let isQuiet = standing === 'unknown';
    for (let pause = 5000; ; pause *= 2) {
      const showings = this.openFor(own);
      const sources = new Set(showings.flatMap(({ source }) => source() ?? []));
      const answers = await Promise.all([...sources].map((source) => source.fresh(isQuiet)));
      if (!showings.length || answers.some(Boolean)) break;
      // Whoever has left them meanwhile may have opened them again.
      if (!showings.some(({ isOpen }) => isOpen())) continue;
      const pauseIsOver = new Promise((done) => setTimeout(done, Math.min(pause, 60_000)));
      await Promise.race([pauseIsOver, this.hurried()]);
      isQuiet = true;
    }
    await secondTap;
    this.note(records);
  }

  /** Whoever has gone on may see the records on another screen, or on the same one opened again. */
  private openFor(own: Showing) {
    return [...this.showings, own].filter(({ isOpen, source }) => isOpen() && source());
  }
}

/**
 * The standings of all records. What was sent about one is known wherever it shows, also when its screen
 * is closed and opened again.
 */
@Service()
export class AllStandings {
  private readonly session = inject(Session);
  private readonly url = inject(UrlProvider);
  private readonly person = computed(() => this.session.holder().person);
  /** Those of one person, by institute and kind: elsewhere, the same ids are other records. */
  private readonly known = computed(() => {
    this.person();
    return new Map<string, Standings>();
  });
  private hurried = Promise.withResolvers<void>();

  constructor() {
    const network = inject(NetworkCheckProvider);
    effect(() => network.online() && this.hurry());
  }

  /** The user waits for the truth, or it can be had again: asks for it at once. */
  hurry() {
    this.hurried.resolve();
    this.hurried = Promise.withResolvers();
  }

  /** Those of a kind of records; without a `kind`, of those that one submission is about. */
  of(kind?: string): Standings {
    const key = `${this.url.base} ${kind}`;
    const known = kind && this.known().get(key);
    if (known) return known;
    const standings = new Standings(() => this.hurried.promise);
    if (kind) this.known().set(key, standings);
    return standings;
  }
}
