/*
 * Runs the requests around the school's buses: attendants report trips, parents follow them,
 * administrators look at seats and reports. The vehicle records from makeFleet carry the shared
 * state, namely the trip, the position and the riders aboard; what an attendant's report writes
 * there is what a parent's request reads. A bus is found from the user by ownVehicle, from a child
 * by childsSeat, or by its id. Seats tie riders to vehicles, routes and stops, and seatsIn picks
 * those of the students.
 */
import { type Call, Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import { rupees } from '../model/fees.ts';
import type { Institute } from '../model/institute.ts';
import { notify } from '../model/notifications.ts';
import type { Person } from '../model/people.ts';
import { byId, some } from '../model/records.ts';
import {
  type Seat,
  type Vehicle,
  isStudent,
  makeCancelledTrips,
  makeFleet,
  makeRemarks,
  makeSeats,
  remarkTypes,
  seatOf,
} from '../model/transport.ts';

type Asked = Pick<Call, 'institute'> & { user: Person };

/**
 * The ids are matched as text in getVechileReport: "6" and "1" have branches of their own, and
 * every other value is reckoned as Washing.
 */
const reportTypes = [
  { id: 1, name: 'Diesel' },
  { id: 2, name: 'Washing' },
  { id: 6, name: 'Remarks' },
];

const none = 'There is nothing in this time.';

/** The buses: who attends them, who rides along, and where they are. */
export default answers({
  // Attendants

  getVehicleDetailsUrl(call) {
    const { id, routes } = ownVehicle(call);
    return {
      data: {
        vehicle_id: id,
        route: routes.map(({ id, name, stops }) => ({
          rute_id: id,
          route_name: name,
          stops: stops.map(({ name }) => ({ stop_name: name })),
        })),
      },
    };
  },

  // The seats are first those of the attendant's own bus and then those of the route, so a route
  // that no student in this bus takes leads to the message.
  getStuListBus(call) {
    const seats = seatsIn(call.institute, ownVehicle(call)).filter(
      ({ route }) => String(route.id) === call.fields.route_id,
    );
    return { data: some(seats, 'Nobody takes this route.').map(tripStudent) };
  },

  // Covers all routes of the bus at once and, unlike getStuListBus, passes an empty list on as it
  // is.
  getTreskStuList: (call) => ({
    data: seatsIn(call.institute, ownVehicle(call)).map((seat) => ({
      ...tripStudent(seat),
      stuPhoto: seat.rider.photo,
      batch_name: seat.rider.section.name,
      course_name: seat.rider.section.course.name,
      institute: call.institute.name,
      stop_name: seat.stop.name,
    })),
  }),

  /** The first report of a trip tells its kind; it may come again when its answer was lost. */
  getLocationSentUrl(call) {
    const vehicle = ownVehicle(call);
    const { trip, latitude, longitude } = call.body as Record<string, string | number | undefined>;
    // The day is part of the stored trip, so the same trip on the next day counts as new and
    // starts with an empty bus. A repeated report finds the same text and leaves those aboard
    // alone; one without a trip just moves the bus.
    if (trip !== undefined && vehicle.trip !== `${day()} ${trip}`) {
      vehicle.trip = `${day()} ${trip}`;
      vehicle.aboard.clear();
    }
    // The body may bring the position as text or as numbers; it is stored as numbers for
    // getCurrentLocationUrl.
    vehicle.latitude = Number(latitude);
    vehicle.longitude = Number(longitude);
  },

  /** Whoever is marked a second time gets off. */
  getTransportAttendamceUrl(call) {
    const { aboard, code } = ownVehicle(call);
    const student = call.institute.student(call.fields.student_id);
    // The result of delete tells whether the student was aboard, so one call takes the student off
    // and decides the direction. It has to come before add, or everybody would seem to get off.
    const getsOff = aboard.delete(student);
    if (!getsOff) aboard.add(student);
    const message = `${student.firstName} has got ${getsOff ? 'off' : 'on'} ${code}.`;
    notify(call.institute, student.guardians, { type: 26, title: 'Bus', message });
    return { message };
  },

  getTransportRemarkTypesUrl: () => ({ RemarkTypes: remarkTypes }),

  getPostTransportRemarkUrl(call) {
    const { student_id, remarks } = call.fields;
    const { id_remark } = call.body as { id_remark: string | string[] };
    const types = remarkTypes.filter(({ id }) => id_remark.includes(String(id)));
    // Empty parts are dropped before joining, so no stray colon appears. Types named Late and
    // Noise with the remark "again" give "Late, Noise: again"; without types the text is "again".
    const text = [types.map(({ name }) => name).join(', '), remarks].filter(Boolean).join(': ');
    if (!text) throw new Refused('Choose a remark, or write one.');
    const student = call.institute.student(student_id);
    // The student and the bus are looked up before the remark is added, so a request refused there
    // leaves the list unchanged. New remarks go to the front.
    const remark = { date: day(), vehicle: ownVehicle(call), student, text };
    call.institute.records(makeRemarks).unshift(remark);
    return { message: 'The remark is saved.' };
  },

  getVehiclesDetails: ({ institute }) => ({
    details: institute.records(makeFleet).map(({ id, code }) => ({ id, vehicle_code: code })),
  }),

  getTreskAllotmentdetails: ({ institute, ids }) => ({
    students: seatsIn(institute, vehicle(institute, ids.vehicle)).map(({ rider, stop }) => ({
      stu_info_stu_master_id: rider.recordId,
      student_name: rider.fullName,
      stuPhoto: rider.photo,
      institute: institute.name,
      dep_course: rider.section.fullName,
      stop_name: stop.name,
      db_id: rider.recordId,
    })),
  }),

  // Parents

  /** Refused for a child who takes no bus. */
  getBusDetailsUrl({ institute, ids }) {
    childsSeat(institute, ids.student);
  },

  // This id names the attendant, not the bus, and getCurrentLocationUrl finds the bus by it, as
  // ids.driver.
  getDriverDetailsUrl: ({ institute, ids }) => ({
    data: { id: childsSeat(institute, ids.student).vehicle.attendant.uniqueId },
  }),

  // Gives the position last stored by getLocationSentUrl or, before a first report, the one the
  // record began with.
  getCurrentLocationUrl({ institute, ids }) {
    const bus = institute
      .records(makeFleet)
      .find(({ attendant }) => attendant.uniqueId === ids.driver);
    if (!bus) throw new Refused('Nobody knows where the bus is.');
    const { latitude, longitude } = bus;
    return { data: { latitude, longitude } };
  },

  // Administrators

  getVehicles: ({ institute }) => ({
    details: institute.records(makeFleet).map((vehicle) => {
      const seats = institute.records(makeSeats);
      return {
        id: vehicle.id,
        vehicle_no: vehicle.number,
        vehicle_code: vehicle.code,
        maximum_capacity: vehicle.capacity,
        route_details: {
          route: vehicle.routes.map((route) => {
            const taken = seats.filter((seat) => seat.route === route);
            // Seats are counted by route, and those not held by students count as employees: 30
            // taken with 27 students leave an emp_count of 3.
            const students = taken.filter(isStudent).length;
            return {
              route_name: route.name,
              area: route.area,
              student_type: 'Students and employees',
              no_of_stops: route.stops.length,
              emp_count: taken.length - students,
              student_count: students,
              stops: route.stops.map(({ name, morning, evening }) => ({
                stop_name: name,
                arrival_mrng: morning,
                arrival_evng: evening,
              })),
            };
          }),
        },
      };
    }),
  }),

  getAllotmentDetails({ institute, ids }) {
    const bus = vehicle(institute, ids.vehicle);
    const describe = ({ number, rider, stop }: Seat) => ({
      seat_no: number,
      gender: rider.gender,
      institute: institute.name,
      stop_name: stop.name,
    });
    return {
      staffs: institute.records(makeSeats).flatMap((seat) => {
        const { rider } = seat;
        // An empty list makes flatMap drop the seat. The check of the role also narrows the type
        // of the rider, which is what makes the department readable in the next line.
        if (seat.vehicle !== bus || rider.role !== 'Employee') return [];
        const { fullName: emp_name, photo: emp_photo, department: emp_department_name } = rider;
        return { ...describe(seat), emp_name, emp_photo, emp_department_name };
      }),
      students: seatsIn(institute, bus).map((seat) => ({
        ...describe(seat),
        student_name: seat.rider.fullName,
        stu_photo: seat.rider.photo,
        // With the country code, for the app to dial.
        guardian_mobile_no: `91${seat.rider.guardians[0].mobile}`,
        dep_course: seat.rider.section.course.name,
        course_batch: seat.rider.section.name,
      })),
    };
  },

  getReportTypes: () => ({ reports: reportTypes }),

  // Remarks are looked up one by one, while the other reports are reckoned from the fleet and the
  // number of days.
  getVechileReport({ institute, fields }) {
    if (fields.report_type === '6') {
      const remarks = institute.records(makeRemarks).filter(isWithin(fields));
      const data = remarks.map(({ vehicle, student, text }) => ({
        vehicle: vehicle.code,
        reason: `${student.fullName}: ${text}`,
        stu_photo: student.photo,
        photo: student.photo,
      }));
      return { reports: { data: some(data, none), total: data.length } };
    }
    const [rate, quantity] = fields.report_type === '1' ? [92, 30] : [250, 1];
    const days = daysWithin(fields);
    const data = institute.records(makeFleet).map(({ code, id }) => {
      // A quantity above 1 grows with the id of the bus, a quantity of 1 does not. For Diesel, 2
      // days and bus 3 give 2 * (30 + 3) = 66, which costs 66 * 92 = 6072; for Washing they give
      // 2, which costs 500.
      const qty = days * (quantity + (quantity > 1 ? id : 0));
      return { vehicle: code, amount: rupees(qty * rate), rate: rupees(rate), qty };
    });
    // Summed from the quantities, because the amounts in the rows have already gone through
    // rupees.
    const total = rupees(data.reduce((sum, { qty }) => sum + qty * rate, 0));
    // Without a day in the range there is still a row for each bus, with a quantity of 0, so some
    // gets an empty list in their place and treats this like the other empty reports.
    return { reports: { data: days ? data : some([], none), total } };
  },

  // Lists trips that were cancelled in the time asked for and changes nothing. The filter comes
  // before some, so the message also covers cancellations that all lie outside that time.
  Postcancelbus: ({ institute, fields }) => ({
    reports: some(institute.records(makeCancelledTrips).filter(isWithin(fields)), none).map(
      ({ vehicle, route, reason, comments }) => ({
        vehicle: vehicle.code,
        route: route.name,
        reason,
        comments,
      }),
    ),
  }),
});

/**
 * The attendant is compared as an object, and the first match wins, so this counts on one bus for
 * each attendant.
 */
function ownVehicle({ institute, user }: Asked): Vehicle {
  const own = institute.records(makeFleet).find(({ attendant }) => attendant === user);
  if (!own) throw new Refused('No bus is assigned to you.');
  return own;
}

const vehicle = (institute: Institute, id: string) =>
  byId(institute.records(makeFleet), id, 'There is no such bus.');

/** Those of the students. */
const seatsIn = (institute: Institute, bus: Vehicle) =>
  institute
    .records(makeSeats)
    .filter(isStudent)
    .filter(({ vehicle }) => vehicle === bus);

/**
 * The parameter is a seat from seatsIn, where the rider is known to be a student. The attendance
 * tells who is aboard now, so it turns back to "No" when the student gets off.
 */
function tripStudent({ rider, vehicle }: ReturnType<typeof seatsIn>[number]) {
  return {
    student_id: rider.uniqueId,
    student_name: rider.fullName,
    attendance: vehicle.aboard.has(rider) ? 'Yes' : 'No',
  };
}

/**
 * Serves getBusDetailsUrl by its refusal alone, and getDriverDetailsUrl by the seat, which leads
 * on to the vehicle and its attendant.
 */
function childsSeat(institute: Institute, id: string) {
  const seat = seatOf(institute, institute.student(id));
  if (!seat) throw new Refused('Your child has no seat in a bus.');
  return seat;
}

/**
 * Takes the range first and returns the test for filter, which fits every record with a date. Both
 * ends are included. An empty end_date lets no date through, since text sorts after nothing at
 * all.
 */
const isWithin =
  ({ start_date, end_date }: Record<string, string>) =>
  ({ date }: { date: string }) =>
    start_date <= date && date <= end_date;

/** Up to today. */
function daysWithin({ start_date, end_date }: Record<string, string>) {
  // The range ends today at the latest, so days to come are not reckoned. Both ends count: the 1st
  // to the 3rd are 2 days apart, plus 1 makes 3. A start after the end is held at 0. Dates without
  // a time are read in UTC, where each day has 86,400,000 milliseconds, so the division leaves no
  // fraction.
  const last = end_date < day() ? end_date : day();
  return Math.max(0, (Date.parse(last) - Date.parse(start_date)) / 86_400_000 + 1);
}
