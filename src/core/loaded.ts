import {
  DestroyRef,
  type Signal,
  computed,
  effect,
  inject,
  signal,
  untracked,
} from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { Alerts } from './alerts';
import { type Asker, Askers } from './asker';
import { crashGuard } from './crash-guard';
import { Navigation } from './navigation';
import { NetworkCheckProvider } from './network-check-provider';
import { type Answer, type CallOptions, Server, answerTo, statusOf } from './server';
import type { User } from './session';
import { Texts } from './texts';

export interface Question<Reply extends Answer, Params> extends Omit<
  CallOptions,
  'isWanted' | 'screen' | 'asker'
> {
  /** What is asked for: each change asks again. While it is undefined there is nothing to ask. */
  params?: () => Params | undefined;
  ask: (user: User, params: Params) => ObservableInput<Reply>;
  /** Asks again on each return to the screen, since another screen may have changed it. */
  onEnter?: boolean;
  /** What a refusal ("400") leads to besides its value: the server's message, and the way back. */
  refused?: 'silent' | 'tell' | 'back';
  /** Title of that message. */
  title?: string;
  /** What follows from an answer besides what the screen shows of it. */
  answered?: (reply: Reply) => unknown;
  /** What to report when asking breaks. */
  crash?: [screen: string, work: string];
}

export interface Loaded<Reply> {
  /** Undefined until the server has answered, and again once something else is asked for. */
  readonly value: Signal<Reply | undefined>;
  /** What it is asked for, as `params` told. */
  readonly asked: Signal<unknown>;
  /** "idle" while there is nothing to ask, "failed" when no answer came. */
  readonly state: Signal<'idle' | 'waiting' | 'failed' | 'answered'>;
  /** Asks again. Until the answer comes, and if none does, the value stays. */
  reload(): void;
}

/** What was asked of the server, rather than chosen from its answer. */
export interface Asked<Reply> extends Loaded<Reply> {
  /** The same, and ends with the answer, or with undefined when none came. */
  fresh(isQuiet?: boolean): Promise<Reply | undefined>;
  /**
   * What the server knows now of what is shown at this moment. The answer comes also when the user has
   * left the screen by then, or chosen something else. Fails when none comes.
   */
  look(asker: Asker): Promise<Reply>;
  /**
   * The user asks for something else that stands in no `params`, such as a filter whose old list stays
   * meanwhile: waits and fails as for the first time.
   */
  askAnew(): void;
}

/**
 * What a screen shows of what the server knows:
 *
 *     protected readonly students = loaded({
 *       params: () => this.lesson(),
 *       ask: ({ uniqueid, access_token }, lesson) =>
 *         this.datten.getStudentList(lesson, uniqueid, access_token),
 *     });
 *
 * Only the answer to the latest question counts. `Server` tells of failures, as `load` does. What
 * stands there already stays while it is asked for again, and if that fails. What did not come for
 * want of a network comes once there is one.
 */
export function loaded<Reply extends Answer, Params = true>({
  params = () => true as Params,
  ask,
  onEnter = false,
  refused = 'silent',
  title,
  answered,
  crash,
  ...options
}: Question<Reply, Params>): Asked<Reply> {
  const alerts = inject(Alerts);
  const askers = inject(Askers);
  const navigation = inject(Navigation);
  const network = inject(NetworkCheckProvider);
  const server = inject(Server);
  const texts = inject(Texts);
  const screen = navigation.here();

  // Boxed, so that the same choice made again is another question: what stands above it may differ.
  const chosen = computed(() => ({ params: params() }), {
    equal: (one, other) => one.params === other.params,
  });
  const round = signal<{ by: 'screen' | 'user' | 'silence' }>({ by: 'screen' });
  const question = computed(() => ({ chosen: chosen(), round: round() }));
  const answer = signal<{ chosen: object; reply: Reply } | undefined>(undefined);
  const unanswered = signal<object | undefined>(undefined);
  const value = computed(() => {
    const latest = answer();
    return latest?.chosen === chosen() ? latest.reply : undefined;
  });

  let isOpen = true;
  /** Ends with the latest question, whatever came of it. */
  let ended = Promise.withResolvers<void>();
  function end() {
    ended.resolve();
    ended = Promise.withResolvers();
  }
  inject(DestroyRef).onDestroy(() => {
    isOpen = false;
    end();
  });

  async function load(asked: ReturnType<typeof question>) {
    const asker = askers.now();
    const isWanted = () => isOpen && asker.isHere() && untracked(question) === asked;
    const user = await asker.user;
    if (!isWanted()) return;
    const reply = await server.load(() => asker.at(() => ask(user, asked.chosen.params!)), {
      ...options,
      ...(asked.round.by !== 'user' && untracked(value) && again(options)),
      ...(asked.round.by === 'silence' && { waiting: false, offline: 'silent', failure: 'silent' }),
      screen,
      asker,
      isWanted,
    });
    if (!isWanted()) return;
    if (reply) answer.set({ chosen: asked.chosen, reply });
    else unanswered.set(asked);
    end();
    if (!reply) return;
    await answered?.(reply);
    if (statusOf(reply) !== '400' || refused === 'silent') return;
    await alerts.show(title ?? texts.get('attendence.Status'), server.reasonOf(reply));
    if (refused === 'back') await navigation.leave(screen);
  }

  effect(() => {
    const asked = question();
    if (asked.chosen.params === undefined) return end();
    untracked(() => void (crash ? crashGuard(crash, () => load(asked)) : load(asked)));
  });
  const reload = () => round.set({ by: 'screen' });
  if (onEnter) {
    let isFirst = true;
    navigation.onNews(() => {
      if (!isFirst) reload();
      isFirst = false;
    });
  }

  async function fresh(isQuiet = false) {
    round.set({ by: isQuiet ? 'silence' : 'screen' });
    await ended.promise;
    return isOpen && untracked(unanswered) !== untracked(question) ? untracked(value) : undefined;
  }

  async function look(asker: Asker) {
    const asked = untracked(question);
    const user = await asker.user;
    const reply = await answerTo(
      asker.at(() => ask(user, asked.chosen.params!)),
      options.knows,
    );
    if (isOpen && untracked(question) === asked) answer.set({ chosen: asked.chosen, reply });
    return reply;
  }

  const hasFailed = computed(() => unanswered() === question());
  const state = computed(() => {
    if (value()) return 'answered';
    if (chosen().params === undefined) return 'idle';
    return hasFailed() ? 'failed' : 'waiting';
  });
  let wasOffline = false;
  effect(() => {
    if (!network.online()) wasOffline = true;
    // It fails only once the user has read that there was no network.
    else if (wasOffline && hasFailed()) {
      wasOffline = false;
      round.set({ by: 'silence' });
    }
  });
  return {
    value,
    asked: computed(() => chosen().params),
    state,
    reload,
    fresh,
    look,
    askAnew: () => round.set({ by: 'user' }),
  };
}

/** What stands there already need not be waited for, nor given up when no answer comes. */
function again({ offline, failure }: CallOptions): CallOptions {
  return {
    waiting: false,
    offline: offline === 'silent' || offline === 'ask' ? offline : 'toast',
    failure: failure === 'silent' ? failure : 'toast',
  };
}
