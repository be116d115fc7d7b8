import { Service, computed, inject, linkedSignal, signal } from '@angular/core';
import { Alerts } from '../../core/alerts';
import { Askers } from '../../core/asker';
import { entriesOf } from '../../core/lists';
import { doubleTapOver } from '../../core/once';
import { NotSent, Server, answerTo, notSent } from '../../core/server';
import type { User } from '../../core/session';
import { Texts } from '../../core/texts';
import { TransportProvider, type TripStudent } from '../transport-provider';
import { BusTrip, nowhere } from './bus-trip';

/** A student's box since it was tapped. */
export interface Mark {
  isOn: boolean;
  /**
   * "out" until the institute has answered. "unknown" when its answer was lost, or it refused: only a
   * list tells then who is on board.
   */
  state: 'out' | 'accepted' | 'unknown';
}

/**
 * Who gets on and off during a trip. A mark only turns over what the institute has, so while that is
 * not known, a second one must not go out: a child on the bus would be recorded as off it. The answer
 * may find the attendant gone from the screen, or back again.
 */
@Service()
export class Boarding {
  private readonly alerts = inject(Alerts);
  private readonly askers = inject(Askers);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);
  private readonly transport = inject(TransportProvider);
  private readonly trip = inject(BusTrip);

  /** By the student's id, whatever route is shown. */
  private readonly marks = linkedSignal<unknown, ReadonlyMap<string, Mark>>({
    source: this.trip.current,
    computation: () => new Map(),
  });
  /** As long as it is, lists are asked for. */
  readonly isUnsure = computed(() =>
    [...this.marks().values()].some(({ state }) => state === 'unknown'),
  );

  /** The latest trip that a list has told of. */
  private readonly listed = signal<unknown>(undefined);
  /** Until the institute knows of a trip, lists still tell who was on board in the one before. */
  readonly isListed = computed(() => this.listed() === this.trip.current());

  /** The students of a route; where there are no routes, those whom the attendant may meet. */
  getStudents({ uniqueid, access_token }: User, route_id: string) {
    return route_id
      ? this.transport.getStudent({ route_id }, uniqueid, access_token)
      : this.transport.getTreskStudent({}, uniqueid, access_token);
  }

  /** It counts more than a list that was asked for before its answer. */
  markOf({ student_id }: TripStudent) {
    return this.marks().get(String(student_id));
  }

  /** A list is being asked for. Once it has come, it knows all marks that were answered until now. */
  lookUp() {
    const trip = this.trip.current();
    const isOfTrip = trip?.isKnown;
    const known = new Set([...this.marks().values()].filter(({ state }) => state !== 'out'));
    return () => {
      if (isOfTrip) this.listed.set(trip);
      this.marks.update((marks) => new Map([...marks].filter(([, mark]) => !known.has(mark))));
    };
  }

  async mark({ student_id, student_name }: TripStudent, isOn: boolean) {
    const id = String(student_id);
    const before = this.marks().get(id);
    const sent: Mark = { isOn, state: 'out' };
    const set = (mark: Mark | undefined) =>
      this.marks.update((marks) => {
        const others = [...marks].filter(([other]) => other !== id);
        return new Map(mark ? [...others, [id, mark]] : others);
      });
    /** False once its trip is over. */
    const isCurrent = () => this.marks().get(id) === sent;

    const asker = this.askers.now();
    const [isListed, routeId] = [this.isListed(), this.trip.routeId()];
    const secondTap = doubleTapOver();
    set(sent);
    // The beginning of a trip takes back all marks before it.
    await this.trip.current()?.begun;
    if (!asker.isHere()) return;
    if (!isCurrent()) {
      return this.alerts.show(student_name, this.texts.get('alerterror.//subTitle'));
    }
    const position = (await this.trip.position()) ?? nowhere;
    const user = await asker.user;
    const mark = { user_id: user.uniqueid, ...position, student_id, db_id: 0 };
    const isSo = ({ student_id, attendance }: TripStudent) =>
      String(student_id) === id && (attendance === 'Yes') === isOn;
    const send = async () => {
      if (!isListed) {
        // The student may be on board already, as after a trip that the app was closed in.
        const list = await answerTo(asker.at(() => this.getStudents(user, routeId))).catch(notSent);
        if (entriesOf(list.data).some(isSo)) return list;
      }
      return asker.at(() => this.transport.markAttendance(mark, user.access_token));
    };
    const reply = await this.server.call(send, {
      asker,
      sends: true,
      offline: () => {
        // It has not left the phone. An earlier mark still counts more than the list.
        if (isCurrent()) set(before);
        return this.alerts.show(student_name, this.texts.get('network.note'));
      },
      waiting: false,
      failure: (failure) => {
        const mayHaveArrived = !(failure instanceof NotSent);
        if (isCurrent()) {
          set(mayHaveArrived ? { isOn, state: 'unknown' } : before);
          return this.server.showFailure(mayHaveArrived);
        }
        // Without its box, nothing else tells whose mark it was.
        const told = mayHaveArrived ? 'general.maybe_sent' : 'alerterror.//subTitle';
        return this.alerts.show(student_name, this.texts.get(told));
      },
    });
    if (!reply) return;
    const isAccepted = reply.status === '200';
    // It would let off again who has just got on.
    if (isAccepted) await secondTap;
    if (isCurrent()) set({ isOn, state: isAccepted ? 'accepted' : 'unknown' });
    if (!isAccepted) await this.alerts.show(student_name, this.server.reasonOf(reply));
  }
}
