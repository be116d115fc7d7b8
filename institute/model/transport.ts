/*
 * Builds an institute's buses with their routes and stops, seats employees and families in them,
 * and makes sample remarks and cancelled trips. The places of the town are dealt out in order to
 * the routes, and the routes in turn to the riders. Seats, remarks and cancelled trips get the
 * fleet through institute.records and refer to its vehicles as objects, not by id.
 */
import { day } from './dates.ts';
import type { Institute } from './institute.ts';
import type { Employee, Student } from './people.ts';
import { places } from './town.ts';

export interface Vehicle {
  id: number;
  number: string;
  code: string;
  capacity: number;
  /** Rides along, and tells where the bus is. */
  attendant: Employee;
  routes: Route[];
  latitude: number;
  longitude: number;
  /** The latest trip: its day and kind. */
  trip: string;
  aboard: Set<Student>;
}

interface Route {
  id: number;
  name: string;
  area: string;
  stops: Stop[];
}

interface Stop {
  name: string;
  morning: string;
  evening: string;
}

export interface Seat<Rider = Student | Employee> {
  number: number;
  rider: Rider;
  vehicle: Vehicle;
  route: Route;
  stop: Stop;
}

/**
 * Three vehicles of two routes of two stops use the first twelve places, so a larger number here
 * needs a longer list of places.
 */
const stopsOfRoute = 2;
const routesOfVehicle = 2;

/** Each route has two stops, and each vehicle two routes. */
export function makeFleet(institute: Institute): Vehicle[] {
  // The institute must employ somebody of the designation, as the exclamation mark checks nothing
  // at run time.
  const byWork = (work: string) =>
    institute.employees.find(({ designation }) => designation === work)!;
  const attendants = [institute.employee('employee'), byWork('Driver'), byWork('Security Guard')];
  return attendants.map((attendant, index) => {
    const from = index * routesOfVehicle;
    const routes = [from, from + 1].map((place) => makeRoute(place));
    const { latitude, longitude } = places[from * stopsOfRoute];
    return {
      id: index + 1,
      number: `KA 09 F ${4101 + index * 12}`,
      code: `Bus ${index + 1}`,
      capacity: 40,
      attendant,
      routes,
      latitude,
      longitude,
      trip: '',
      aboard: new Set(),
    };
  });
}

function makeRoute(index: number): Route {
  const corners = places.slice(index * stopsOfRoute, (index + 1) * stopsOfRoute);
  // The evening run goes the other way round: the first stop has 07:20 and 16:40, the second 07:32
  // and 16:28. Two stops in one suburb name it once in the area.
  return {
    id: index + 1,
    name: `${corners[0].suburb} route`,
    area: [...new Set(corners.map(({ suburb }) => suburb))].join(', '),
    stops: corners.map(({ street }, place) => ({
      name: street,
      morning: `07:${20 + place * 12}`,
      evening: `16:${40 - place * 12}`,
    })),
  };
}

/** One family in four takes the bus, brothers and sisters the same, and a few employees. */
export function makeSeats(institute: Institute): Seat[] {
  const fleet = institute.records(makeFleet);
  const routes = fleet.flatMap((vehicle) => vehicle.routes.map((route) => ({ vehicle, route })));
  const counts = new Map<Vehicle, number>();
  // Turns go through the routes first and then move on to the next stop. With six routes, turn 7
  // gets the second route (7 % 6 = 1) and its second stop (floor(7 / 6) = 1), and turn 12 starts
  // over. Seat numbers count up from 1 within a vehicle, across both its routes.
  const seatFor = <Rider>(rider: Rider, turn: number): Seat<Rider> => {
    const { vehicle, route } = routes[turn % routes.length];
    const number = (counts.get(vehicle) ?? 0) + 1;
    counts.set(vehicle, number);
    const stop = route.stops[Math.floor(turn / routes.length) % route.stops.length];
    return { number, rider, vehicle, route, stop };
  };
  const guardians = institute.people.of('Parent');
  // Two guardians may share children, so only the first guardian of the first child stands for a
  // family. Otherwise its children could be seated twice.
  const families = guardians.filter(
    (guardian, index) => index % 4 === 0 && guardian.children[0].guardians[0] === guardian,
  );
  // Attendants come first and so get seat 1 of their own bus: index 2 gives turn 4, the first
  // route of the third vehicle. Children of a family share a turn, and with it route and stop.
  return [
    ...fleet.map(({ attendant }, index) => seatFor(attendant, index * routesOfVehicle)),
    ...families.flatMap(({ children }, turn) => children.map((child) => seatFor(child, turn))),
  ];
}

export const isStudent = (seat: Seat): seat is Seat<Student> => seat.rider.role === 'Student';

export function seatOf(institute: Institute, student: Student) {
  return institute.records(makeSeats).find(({ rider }) => rider === student);
}

/** A remark of an attendant about a student. */
interface Remark {
  date: string;
  vehicle: Vehicle;
  student: Student;
  text: string;
}

export const remarkTypes = ['Came late', 'Did not sit down', 'Was sick', 'Forgot something'].map(
  (name, index) => ({ id: index + 1, name }),
);

export function makeRemarks(institute: Institute): Remark[] {
  const [vehicle] = institute.records(makeFleet);
  const student = institute.student('student');
  return [{ date: day(), vehicle, student, text: 'Forgot something: a blue bottle' }];
}

export function makeCancelledTrips(institute: Institute) {
  // The second number of a row is an index into the fleet, so 2 means Bus 3.
  const fleet = institute.records(makeFleet);
  // prettier-ignore
  return ([
    [0, 2, 'Flat tyre', 'Bus 1 takes the children along.'],
    [4, 1, 'Heavy rain', 'The road is closed.'],
  ] as const).map(([daysAgo, place, reason, comments]) => ({
    date: day(-daysAgo),
    vehicle: fleet[place],
    route: fleet[place].routes[0],
    reason,
    comments,
  }));
}
