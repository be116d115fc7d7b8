import { Service, computed, effect, inject, linkedSignal, signal, untracked } from '@angular/core';
import { Alerts } from '../../core/alerts';
import { Navigation } from '../../core/navigation';
import { Server } from '../../core/server';
import { Session } from '../../core/session';
import { Texts } from '../../core/texts';
import { type Position, findPosition, watchPosition } from '../../device/position';
import { TransportProvider, type TripType } from '../transport-provider';

/** In milliseconds: so often the institute learns where the bus is. */
const pause = 20_000;
/** So long the first report waits for a position. */
const patience = 10_000;

/** What is sent where the phone does not tell. */
export const nowhere: Position = { latitude: 0, longitude: 0 };

/** A student's box since it was tapped. */
export interface Tick {
  isOn: boolean;
  /** The institute has not answered yet. */
  isOut: boolean;
}

/**
 * The trip of the bus that an employee rides. While it runs, the institute learns where the bus is,
 * also when the attendant has left the screen or put the phone away. It ends with `end`, with the
 * session, and with a switch to another institute. No screen is sure to be there when an answer comes,
 * so it shows a refusal itself.
 */
@Service()
export class BusTrip {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly transport = inject(TransportProvider);

  /** What the attendant has chosen. */
  readonly routeId = signal('');
  readonly type = signal<TripType | ''>('');

  /** By the student's id. A slow answer may find the attendant gone from the screen, and back again. */
  readonly ticks = linkedSignal<string, ReadonlyMap<string, Tick>>({
    source: this.routeId,
    computation: () => new Map(),
  });

  /** Undefined while none runs. */
  private readonly current = signal<Running | undefined>(undefined);
  readonly isRunning = computed(() => !!this.current());
  /** What keeps parents from seeing the bus, if anything does. */
  readonly trouble = signal<'unsent' | 'nowhere' | undefined>(undefined);

  constructor() {
    // A sign-out and a switch of the institute both begin with a new first screen.
    const root = computed(() => this.navigation.stack().at(0));
    effect(() => {
      root();
      untracked(() => this.end());
    });
  }

  start() {
    if (this.isRunning()) return;
    const trip: Running = new Running(this.texts.get('transport.running'), () => this.report(trip));
    this.current.set(trip);
    void this.report(trip);
  }

  end() {
    this.current()?.stop();
    this.current.set(undefined);
    this.trouble.set(undefined);
    this.routeId.set('');
    this.type.set('');
    this.ticks.set(new Map());
  }

  setTick(studentId: string, tick: Tick | undefined) {
    // The last answer may come after the end.
    if (!this.isRunning()) return;
    this.ticks.update((ticks) => {
      const others = [...ticks].filter(([other]) => other !== studentId);
      return new Map(tick ? [...others, [studentId, tick]] : others);
    });
  }

  /** The newest position; undefined where the phone has not told any for ten seconds. */
  async position() {
    const trip = this.current();
    if (!trip) return findPosition();
    await trip.found;
    return trip.position;
  }

  private async report(trip: Running) {
    trip.plan();
    await trip.found;
    const { uniqueid, access_token } = await this.session.user();
    const isWanted = () => this.current() === trip;
    if (!isWanted()) return;
    // While the user moves to another institute, its token is there before its first screen.
    trip.token ??= access_token;
    if (trip.token !== access_token) return this.end();
    const position = trip.position ?? nowhere;
    // Only the first report tells the kind of trip: it is sent until it is answered.
    const report = trip.isKnown ? position : { trip: this.type(), ...position };
    const reply = await this.server.call(
      () => this.transport.sentLocation(report, uniqueid, access_token),
      {
        offline: 'ask',
        waiting: false,
        failure: () => this.trouble.set('unsent'),
        expired: false,
        isWanted,
      },
    );
    if (!reply) return;
    if (reply.status === '401') {
      this.end();
      return this.server.endSession(reply.message);
    }
    this.trouble.set(trip.position ? undefined : 'nowhere');
    if (trip.isKnown) return;
    trip.isKnown = true;
    // The marks of the trip before are over: the list of students loads again.
    this.navigation.tellChange(undefined);
    if (reply.status !== '200') {
      await this.alerts.show(this.texts.get('attendence.Status'), reply.message);
    }
  }
}

/** Follows the phone, and says when the next report is due. */
class Running {
  position?: Position;
  /** Of the session that it belongs to. */
  token?: string;
  /** The institute has answered the first report. */
  isKnown = false;

  private readonly firstPosition = Promise.withResolvers<void>();
  /** Ends with the first position, or when the wait for it has lasted too long. */
  readonly found = this.firstPosition.promise;

  private due = Infinity;
  private timer?: ReturnType<typeof setTimeout>;
  private readonly stopWatching: () => void;
  private readonly report: () => unknown;

  constructor(notice: string, report: () => unknown) {
    this.report = report;
    setTimeout(this.firstPosition.resolve, patience);
    this.stopWatching = watchPosition((position) => {
      this.position = position;
      this.firstPosition.resolve();
      // Phones slow the timers of a hidden app down, but go on to tell positions.
      if (Date.now() >= this.due) this.report();
    }, notice);
  }

  plan() {
    clearTimeout(this.timer);
    this.due = Date.now() + pause;
    this.timer = setTimeout(this.report, pause);
  }

  stop() {
    clearTimeout(this.timer);
    this.due = Infinity;
    this.stopWatching();
    this.firstPosition.resolve();
  }
}
