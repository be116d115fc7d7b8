import { Service, inject, untracked } from '@angular/core';
import { Session, type User } from './session';
import { UrlProvider } from './url-provider';

/** Who asks, and at which institute. What waits for its turn still goes out in their name, and there. */
export interface Asker {
  readonly user: Promise<User>;
  /** Lets a service build its address at that institute. */
  readonly at: <Result>(ask: () => Result) => Result;
  /** False once somebody else is signed in, or nobody, or at another institute: no answer concerns them. */
  readonly isHere: () => boolean;
}

@Service()
export class Askers {
  private readonly session = inject(Session);
  private readonly url = inject(UrlProvider);

  /** Whoever is signed in now. */
  now(): Asker {
    const { base } = this.url;
    return {
      user: this.session.user(),
      at: (ask) => this.url.at(base, ask),
      isHere: this.presence(),
    };
  }

  /** Returns what tells whether whoever is signed in now still is, at the same institute. */
  presence() {
    const holder = untracked(this.session.holder);
    return () => untracked(this.session.holder) === holder;
  }
}
