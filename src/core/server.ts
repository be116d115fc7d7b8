import { Service, inject } from '@angular/core';
import { type ObservableInput, defer, firstValueFrom, from } from 'rxjs';
import { Alerts } from './alerts';
import { Askers, type Presence } from './asker';
import { Navigation, type Opened } from './navigation';
import { NetworkCheckProvider } from './network-check-provider';
import { Notes } from './notes';
import { once } from './once';
import { type TextKey, Texts } from './texts';

/** Profiles have their status in `mstatus`. */
export interface Answer {
  status?: unknown;
  mstatus?: string;
  message?: string;
}

export const statusOf = ({ mstatus, status }: Answer) => mstatus ?? status;

/** How the user is told that there is no network. A function does it in its own way. */
type OfflineNotice = 'alert' | 'short alert' | 'toast' | 'silent' | (() => unknown);

/** Where a screen's call differs from the usual one. A function tells the user in its own way. */
export interface CallOptions {
  /**
   * Without a network: an alert, the older alert with its own text, nothing, or ask all the same. What
   * the user sends is never tried then: nobody should think that it may have arrived.
   */
  offline?: OfflineNotice | 'ask';
  /**
   * While waiting: the text that covers the screen, `true` for the usual one. With `false` only a line
   * moves, and the user works on.
   */
  waiting?: TextKey | boolean | (() => TextKey | boolean);
  /** A tap beside the text does not close it. */
  locked?: boolean;
  /** It carries what the user entered or decided: without an answer nobody knows whether it arrived. */
  sends?: boolean;
  /** After the alert for a request without an answer: stay on the screen, or go back. Or a toast. */
  failure?: 'stay' | 'back' | 'toast' | 'silent' | ((failure: Error) => unknown);
  /**
   * False once the user has chosen something else: what comes of this call then counts for nothing.
   * `{ isWanted: () => day === this.day() }`
   */
  isWanted?: () => boolean;
  /** Who asks, where it is not whoever is signed in now: what comes of it is told to nobody else. */
  asker?: Presence;
  /** The screen or popover that asks, where it may not be the one before the user any more. */
  screen?: Opened;
  /** Title of the alert for an expired session; `false` hands such a reply to the screen. */
  expired?: string | false;
  /** A further status that the screen itself knows how to take. */
  knows?: string;
}

/** What was to be sent first did not arrive, so that nothing has changed at the institute. */
export class NotSent extends Error {}

/** For what must be known, or stored, before it can be sent: `await look().catch(notSent)`. */
export function notSent(failure: Error): never {
  throw failure instanceof NotSent ? failure : new NotSent(failure.message);
}

/** The user has left without sending, before it went out. */
export class GivenUp extends NotSent {}

/** The server answered with neither success nor a refusal. */
export class ServerFault extends Error {
  constructor({ status, message }: Answer) {
    super(`The server answered ${JSON.stringify(status)}: ${message}`);
  }
}

/** What tells whether something is there: "nothing here" may follow from no other reply. */
function isAnswer(reply: Answer, known = '200') {
  const status = statusOf(reply);
  const isKnown = typeof status !== 'string' || ['200', '400', '401', known].includes(status);
  // Whatever the server thinks of it, a list that came can be shown.
  return isKnown || Object.values(reply).some((part) => Array.isArray(part) && part.length);
}

/** What the server knows. Fails where its reply tells nothing of that. */
export async function answerTo<Reply extends Answer>(
  request: ObservableInput<Reply>,
  known?: string,
) {
  const reply = await firstValueFrom(from(request));
  if (!isAnswer(reply, known)) throw new ServerFault(reply);
  return reply;
}

/** Asks the institute's server in the way that all screens share. */
@Service()
export class Server {
  private readonly alerts = inject(Alerts);
  private readonly askers = inject(Askers);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);
  private readonly kept = new WeakSet<Opened>();
  /** What was sent, and by whom, until there is an answer. */
  private readonly out = new Map<Promise<unknown>, Presence>();

  /**
   * Sends what the user entered. Returns the reply, or undefined when there was none to act on: the
   * user has then been told, and stays on the screen with all input.
   */
  async call<Reply extends Answer>(
    request: () => ObservableInput<Reply>,
    options: CallOptions = {},
  ): Promise<Reply | undefined> {
    const { offline = 'alert', waiting = true } = options;
    const { screen = this.navigation.here(), asker = this.askers.presence() } = options;
    const isWanted = () => asker.isHere() && (options.isWanted?.() ?? true);
    /** Whoever has sent something, and is at another institute by now, hears from which one this comes. */
    const tellLeft = async (message: string) => {
      const institute = options.sends && asker.left();
      if (institute) await this.alerts.show(institute, message);
      return undefined;
    };
    if (!this.network.online() && (offline !== 'ask' || options.sends)) {
      if (!isWanted()) return tellLeft(this.texts.get('network.//subTitle'));
      await this.tellOffline(offline === 'ask' ? 'alert' : offline);
      return undefined;
    }

    const notice = typeof waiting === 'function' ? waiting() : waiting;
    const text = notice === true ? 'showloder.loding' : notice;
    const arrived = this.notes.wait(text ? this.texts.get(text) : '', {
      closable: !!text && !options.locked,
      screen,
    });
    let reply: Reply;
    const asked = firstValueFrom(defer(request));
    if (options.sends) this.out.set(asked, asker);
    try {
      reply = await asked;
    } catch (failure) {
      arrived();
      this.out.delete(asked);
      console.warn('The server gave no answer:', failure);
      if (failure instanceof GivenUp) return undefined;
      if (!isWanted()) return tellLeft(this.failureText(!(failure instanceof NotSent)));
      const { failure: tell = 'stay' } = options;
      if (typeof tell === 'function') await tell(failure as Error);
      else await this.tellFailure(tell, screen, options.sends, failure instanceof NotSent);
      return undefined;
    }
    arrived();
    this.out.delete(asked);
    if (!isWanted()) return statusOf(reply) === '200' ? undefined : tellLeft(this.reasonOf(reply));
    if (statusOf(reply) !== '401' || options.expired === false) return reply;
    await this.endSession(reply.message, options.expired);
    return undefined;
  }

  /**
   * Loads what a screen shows. Without an answer there is nothing to show: it goes back, unless the
   * other tabs of the screen have something.
   */
  load<Reply extends Answer>(request: () => ObservableInput<Reply>, options: CallOptions = {}) {
    return this.call(() => answerTo(request(), options.knows), { failure: 'back', ...options });
  }

  /** Ends once all that the user has sent is answered, also what waits for its turn. */
  async allAnswered(): Promise<void> {
    const own = [...this.out].filter(([, asker]) => asker.isHere() || asker.left());
    if (!own.length) return;
    await Promise.allSettled(own.map(([asked]) => asked));
    // The next one goes out.
    await new Promise((done) => setTimeout(done));
    await this.allAnswered();
  }

  /** What fails to load does not close this screen: what else it shows is of use. */
  keepOpen(screen: Opened | undefined) {
    if (screen) this.kept.add(screen);
  }

  /** For what is of no use without a network, such as another screen: runs it, or says so. */
  async whenOnline(act: () => unknown, offline: OfflineNotice = 'alert') {
    if (this.network.online()) await act();
    else await this.tellOffline(offline);
  }

  private async tellOffline(offline: OfflineNotice) {
    if (typeof offline === 'function') await offline();
    else if (offline === 'toast') this.notes.toast(this.texts.get('network.note'));
    else if (offline !== 'silent') await this.showOffline(offline);
  }

  async showOffline(form: 'alert' | 'short alert' = 'alert', button?: string) {
    const title = this.texts.get('network.title');
    if (form === 'short alert') return this.showShortOffline(title);
    return this.alerts.show(title, this.texts.get('network.//subTitle'), button);
  }

  /** The older alert with its own text; some screens have a title of their own for it. */
  showShortOffline(title: string) {
    return this.alerts.show(title, this.texts.get('network.short'));
  }

  toastFailure(mayHaveArrived = false) {
    this.notes.toast(
      this.texts.get(mayHaveArrived ? 'general.maybe_sent' : 'alerterror.no_answer'),
    );
  }

  /** Tells that no answer came. */
  showFailure(mayHaveArrived = false) {
    return this.alerts.show(this.texts.get('alerterror.title'), this.failureText(mayHaveArrived));
  }

  private failureText(mayHaveArrived: boolean) {
    return this.texts.get(mayHaveArrived ? 'general.maybe_sent' : 'alerterror.//subTitle');
  }

  /** Why the server refuses something, or at least that it does. */
  reasonOf(reply: Answer) {
    const isOver = statusOf(reply) === '401';
    return (
      reply.message || this.texts.get(`alerterror.${isOver ? 'session_expired' : 'no_answer'}`)
    );
  }

  /**
   * Tells that the session is over and opens the sign-in screen, which clears what it left.
   * Requests that are refused together end it once.
   */
  readonly endSession = once(async (message?: string, title?: string) => {
    await this.alerts.show(
      title ?? this.texts.get('attendence.Status'),
      this.reasonOf({ status: '401', message }),
    );
    await this.alerts.closeAll();
    await this.navigation.setRoot('LoginPage');
  });

  private async tellFailure(
    then: 'stay' | 'back' | 'toast' | 'silent',
    screen: Opened | undefined,
    sends = false,
    isNotSent = false,
  ) {
    const mayHaveArrived = sends && !isNotSent;
    if (then === 'toast') return this.toastFailure(mayHaveArrived);
    // Who has left a screen need not hear that it could not be loaded.
    const isPast = !sends && this.navigation.here() !== screen;
    if (then === 'silent' || (then === 'back' && isPast)) return;
    // The network may have been lost meanwhile.
    if (mayHaveArrived || this.network.online()) await this.showFailure(mayHaveArrived);
    else await this.showOffline();
    // What was not sent can be sent once more.
    const stays = isNotSent || (screen && this.kept.has(screen));
    if (then === 'back' && !stays) await this.navigation.leave(screen);
  }
}
