import { Service, inject, untracked } from '@angular/core';
import { Session, type User } from './session';
import { UrlProvider } from './url-provider';

/** Whether whoever has asked is still there. */
export interface Presence {
  /** False once somebody else is signed in, or nobody, or at another institute: no answer concerns them. */
  readonly isHere: () => boolean;
  /**
   * Once they have gone on to another institute, the name of the one that they asked: of what they have
   * sent there they still hear what failed.
   */
  readonly left: () => string | undefined;
  /** They are there again by now. */
  readonly isBack: () => boolean;
}

/** Who asks, and at which institute. What waits for its turn still goes out in their name, and there. */
export interface Asker extends Presence {
  readonly user: Promise<User>;
  /** Lets a service build its address at that institute. */
  readonly at: <Result>(ask: () => Result) => Result;
}

@Service()
export class Askers {
  private readonly session = inject(Session);
  private readonly url = inject(UrlProvider);

  /** Whoever is signed in now. */
  now(): Asker {
    const { base } = this.url;
    return {
      ...this.presence(),
      user: this.session.user(),
      at: (ask) => this.url.at(base, ask),
    };
  }

  /** The same for what is asked at once. */
  presence(): Presence {
    const { base } = this.url;
    const holder = untracked(this.session.holder);
    const isHere = () => untracked(this.session.holder) === holder;
    const isSamePerson = () => untracked(this.session.holder).person === holder.person;
    const left = () => (isSamePerson() ? holder.left : undefined);
    return { isHere, left, isBack: () => !!left() && this.url.base === base };
  }
}
