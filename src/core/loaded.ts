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
import { crashGuard } from './crash-guard';
import { Navigation } from './navigation';
import { type Answer, type CallOptions, Server, statusOf } from './server';
import { Session, type User } from './session';
import { Texts } from './texts';

export interface Question<Reply extends Answer, Params> extends Omit<
  CallOptions,
  'isWanted' | 'screen'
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

/**
 * What a screen shows of what the server knows:
 *
 *     protected readonly students = loaded({
 *       params: () => this.lesson(),
 *       ask: ({ uniqueid, access_token }, lesson) =>
 *         this.datten.getStudentList(lesson, uniqueid, access_token),
 *     });
 *
 * Only the answer to the latest question counts. `Server` tells of failures, as `load` does.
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
}: Question<Reply, Params>): Loaded<Reply> {
  const alerts = inject(Alerts);
  const navigation = inject(Navigation);
  const server = inject(Server);
  const session = inject(Session);
  const texts = inject(Texts);
  const screen = navigation.here();

  // Boxed, so that the same choice made again is another question: what stands above it may differ.
  const chosen = computed(() => ({ params: params() }), {
    equal: (one, other) => one.params === other.params,
  });
  const round = signal(0);
  const question = computed(() => ({ chosen: chosen(), round: round() }));
  const answer = signal<{ chosen: object; reply: Reply } | undefined>(undefined);
  const unanswered = signal<object | undefined>(undefined);

  let isOpen = true;
  inject(DestroyRef).onDestroy(() => (isOpen = false));

  async function load(asked: { chosen: { params: Params | undefined } }) {
    const isWanted = () => isOpen && untracked(question) === asked;
    const user = await session.user();
    if (!isWanted()) return;
    const reply = await server.load(() => ask(user, asked.chosen.params!), {
      ...options,
      screen,
      isWanted,
    });
    if (!reply) {
      if (isWanted()) unanswered.set(asked);
      return;
    }
    answer.set({ chosen: asked.chosen, reply });
    await answered?.(reply);
    if (statusOf(reply) !== '400' || refused === 'silent') return;
    await alerts.show(title ?? texts.get('attendence.Status'), reply.message);
    if (refused === 'back') await navigation.leave(screen);
  }

  effect(() => {
    const asked = question();
    if (asked.chosen.params === undefined) return;
    untracked(() => void (crash ? crashGuard(crash, () => load(asked)) : load(asked)));
  });
  const reload = () => round.update((round) => round + 1);
  if (onEnter) {
    let isFirst = true;
    navigation.onEnter(() => {
      if (!isFirst) reload();
      isFirst = false;
    });
  }

  const value = computed(() => {
    const latest = answer();
    return latest?.chosen === chosen() ? latest.reply : undefined;
  });
  const state = computed(() => {
    if (value()) return 'answered';
    if (chosen().params === undefined) return 'idle';
    return unanswered() === question() ? 'failed' : 'waiting';
  });
  return { value, asked: computed(() => chosen().params), state, reload };
}
