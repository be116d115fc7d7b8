import { Service, inject } from '@angular/core';
import { type ObservableInput, firstValueFrom, from } from 'rxjs';
import { Alerts } from './alerts';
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
  /** Without a network: an alert, the older alert with its own text, nothing, or ask all the same. */
  offline?: OfflineNotice | 'ask';
  /** While waiting: the text over the screen, or `false`. `locked`: a tap beside it does not close it. */
  waiting?: TextKey | false | (() => TextKey | false);
  locked?: boolean;
  /** It carries what the user entered. */
  sends?: boolean;
  /** After the alert for a request without an answer: stay on the screen, or go back. Or a toast. */
  failure?: 'stay' | 'back' | 'toast' | 'silent' | ((failure: Error) => unknown);
  /**
   * False once the user has chosen something else: what comes of this call then counts for nothing.
   * `{ isWanted: () => day === this.day() }`
   */
  isWanted?: () => boolean;
  /** The screen or popover that asks, where it may not be the one before the user any more. */
  screen?: Opened;
  /** Title of the alert for an expired session; `false` hands such a reply to the screen. */
  expired?: string | false;
  /** Its button, if it does not read the translated "OK". */
  expiredButton?: string;
}

/** Asks the institute's server in the way that all screens share. */
@Service()
export class Server {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);

  /**
   * Sends what the user entered. Returns the reply, or undefined when there was none to act on: the
   * user has then been told, and stays on the screen with all input.
   */
  async call<Reply extends Answer>(
    request: () => ObservableInput<Reply>,
    options: CallOptions = {},
  ): Promise<Reply | undefined> {
    const { offline = 'alert', isWanted = () => true } = options;
    const { waiting = 'showloder.loding' } = options;
    const { screen = this.navigation.here() } = options;
    if (offline !== 'ask' && !this.network.online()) {
      await this.tellOffline(offline);
      return undefined;
    }

    const notice = typeof waiting === 'function' ? waiting() : waiting;
    const arrived = this.notes.wait(notice ? this.texts.get(notice) : '', {
      closable: !!notice && !options.locked,
      screen,
      sends: options.sends,
    });
    let reply: Reply;
    try {
      reply = await firstValueFrom(from(request()));
    } catch (failure) {
      arrived();
      console.warn('The server gave no answer:', failure);
      if (!isWanted()) return undefined;
      const { failure: tell = 'stay' } = options;
      if (typeof tell === 'function') await tell(failure as Error);
      else await this.tellFailure(tell, screen);
      return undefined;
    }
    arrived();
    if (!isWanted()) return undefined;
    if (statusOf(reply) !== '401' || options.expired === false) return reply;
    await this.endSession(reply.message, options.expired, options.expiredButton);
    return undefined;
  }

  /** Loads what a screen shows. Without an answer there is nothing to show: it goes back. */
  load<Reply extends Answer>(request: () => ObservableInput<Reply>, options: CallOptions = {}) {
    return this.call(request, { failure: 'back', ...options });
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

  toastFailure() {
    this.notes.toast(this.texts.get('alerterror.no_answer'));
  }

  /** Tells that no answer came. */
  showFailure() {
    return this.alerts.show(
      this.texts.get('alerterror.title'),
      this.texts.get('alerterror.//subTitle'),
    );
  }

  /**
   * Tells that the session is over and opens the sign-in screen, which clears what it left.
   * Requests that are refused together end it once.
   */
  readonly endSession = once(async (message?: string, title?: string, button?: string) => {
    await this.alerts.show(title ?? this.texts.get('attendence.Status'), message, button);
    await this.alerts.closeAll();
    await this.navigation.setRoot('LoginPage');
  });

  private async tellFailure(
    then: 'stay' | 'back' | 'toast' | 'silent',
    screen: Opened | undefined,
  ) {
    if (then === 'toast') return this.toastFailure();
    // Who has left a screen need not hear that it could not be loaded.
    const left = this.navigation.here() !== screen;
    if (then === 'silent' || (then === 'back' && left)) return;
    // It may have been lost meanwhile.
    await (this.network.online() ? this.showFailure() : this.showOffline());
    if (then === 'back') await this.navigation.leave(screen);
  }
}
