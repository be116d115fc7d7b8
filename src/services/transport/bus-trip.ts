import { Service, computed, effect, inject, signal, untracked } from '@angular/core';
import { Alerts } from '../../core/alerts';
import { today } from '../../core/dates';
import { Navigation } from '../../core/navigation';
import { Ongoing } from '../../core/ongoing';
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

/**
 * The trip of the bus that an employee rides. While it runs, the institute learns where the bus is,
 * also when the attendant has left the screen or put the phone away. It ends with `end`, with the
 * session, with a switch to another institute, and when the app is closed, which it then tells. No
 * screen is sure to be there when an answer comes, so it shows a refusal itself.
 */
@Service()
export class BusTrip {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly ongoing = inject(Ongoing);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly transport = inject(TransportProvider);

  /** What the attendant has chosen. */
  readonly routeId = signal('');
  readonly type = signal<TripType | ''>('');

  private readonly running = signal<Running | undefined>(undefined);
  /** Undefined while none runs. */
  readonly current = this.running.asReadonly();
  readonly isRunning = computed(() => !!this.current());
  /** What keeps parents from seeing the bus, if anything does. */
  readonly trouble = signal<'unsent' | 'nowhere' | undefined>(undefined);
  /** The app was closed during a trip, which can be started again. */
  readonly isInterrupted = signal(false);
  /** The user knows of it. Until then the next start of the app has to tell. */
  private readonly isTold = signal(false);

  constructor() {
    void this.recall();
    // A sign-out and a switch of the institute both begin with a new first screen.
    let root = this.navigation.stack().at(0);
    effect(() => {
      const first = this.navigation.stack().at(0);
      if (first !== root) untracked(() => this.end());
      root = first;
    });
    // What `recall` finds. The route may be another by then.
    effect(() => {
      const [routeId, type] = [this.routeId(), this.type()];
      const busTrip = this.isRunning() ? { day: today(), routeId, type } : undefined;
      if (busTrip || this.isTold()) void this.session.write({ busTrip });
    });
  }

  start() {
    if (this.isRunning()) return;
    const trip: Running = new Running(this.texts.get('transport.running'), () => this.report(trip));
    this.running.set(trip);
    this.isInterrupted.set(false);
    this.ongoing.module.set('Transport');
    this.ongoing.cost = ['transport.running', 'transport.ends', 'transport.end_trip'];
    this.ongoing.end = () => this.end();
    void this.report(trip);
  }

  end() {
    this.current()?.stop();
    this.running.set(undefined);
    this.trouble.set(undefined);
    this.isInterrupted.set(false);
    this.routeId.set('');
    this.type.set('');
    this.ongoing.module.set(undefined);
  }

  /** Nobody has ended the trip that ran when the app was closed: parents still wait for the bus. */
  private async recall() {
    const { busTrip } = await this.session.read('busTrip');
    if (busTrip?.day === today() && !this.isRunning()) {
      this.routeId.set(busTrip.routeId);
      this.type.set(busTrip.type);
      this.isInterrupted.set(true);
      await this.alerts.show(
        this.texts.get('app.transport'),
        this.texts.get('transport.interrupted'),
      );
    }
    this.isTold.set(true);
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
    trip.begin();
    // The marks of the trip before are over: the list of students loads again.
    this.navigation.tellChange(undefined);
    if (reply.status !== '200') {
      await this.alerts.show(this.texts.get('attendence.Status'), this.server.reasonOf(reply));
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
  private readonly beginning = Promise.withResolvers<void>();
  /** Ends then, or with the trip. */
  readonly begun = this.beginning.promise;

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

  begin() {
    this.isKnown = true;
    this.beginning.resolve();
  }

  stop() {
    clearTimeout(this.timer);
    this.due = Infinity;
    this.stopWatching();
    this.firstPosition.resolve();
    this.beginning.resolve();
  }
}
