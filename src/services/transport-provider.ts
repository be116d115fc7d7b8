import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

type Id = string | number;

/** "S": the bus brings them to school; "E": it takes them home. */
export type TripType = 'S' | 'E';

/** Where a bus is, in degrees. */
export interface PositionReport {
  latitude: number;
  longitude: number;
}

/** Begins a trip. Without a choice of trips the kind is "". */
export interface TripStartReport extends PositionReport {
  trip: TripType | '';
}

export interface BusStop {
  stop_name: string;
}

export interface BusRoute {
  rute_id: Id;
  route_name: string;
  stops?: BusStop[];
}

export interface AssignedVehicle extends ApiResponse {
  data?: { vehicle_id: Id; route?: BusRoute[] };
}

/** A student on an attendant's list. What follows the mark only some lists tell. */
export interface TripStudent {
  student_id: Id;
  student_name: string;
  /** "Yes" once marked. */
  attendance?: string;
  stuPhoto?: string;
  batch_name?: string;
  course_name?: string;
  institute?: string;
  stop_name?: string;
}

export interface TripStudents extends ApiResponse {
  data?: TripStudent[];
}

/** Getting on and getting off look alike: the institute knows which it is. */
export interface BusAttendanceMark extends PositionReport {
  user_id: string;
  student_id: Id;
  /** Tells a student of another vehicle; 0 for those on the list. */
  db_id: Id;
}

export interface BusRemark {
  student_id: Id;
  user_id: string;
  /** Left out where the attendant has no vehicle of their own. */
  vehicle_id?: Id;
  /** Ids of remark types; "" for none. */
  id_remark: readonly string[] | '';
  remarks: string;
}

export interface RemarkTypes extends ApiResponse {
  RemarkTypes?: { id: Id; name: string }[];
}

export interface VehicleEntries extends ApiResponse {
  details?: { id: Id; vehicle_code: string }[];
}

/** A student with a seat in some vehicle. */
export interface AllottedStudent {
  stu_info_stu_master_id: Id;
  student_name: string;
  stuPhoto?: string;
  institute: string;
  dep_course: string;
  stop_name: string;
  db_id: Id;
}

export interface AllottedStudents extends ApiResponse {
  students?: AllottedStudent[];
}

/** Both 0 as long as the bus has not told where it is. */
export interface VehicleLocation extends ApiResponse {
  data?: { latitude: Id; longitude: Id };
}

export interface BusDriver extends ApiResponse {
  data?: { id: Id };
}

/** Requests of those who ride a school bus, and of the parents who wait for it. */
@Service()
export class TransportProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** The vehicle that an employee attends, with its routes. */
  getVehicleDetails(userId: string, token: string) {
    return this.requests.get(this.url.getVehicleDetailsUrl<AssignedVehicle>(userId), { token });
  }

  getStudentListvehicle(userId: string, token: string) {
    return this.requests.get(this.url.getStudentListvehicleUrl<TripStudents>(userId), { token });
  }

  /** Goes out also while the phone hides the app. The next one is soon due: it need not wait long. */
  sentLocation(report: TripStartReport | PositionReport, userId: string, token: string) {
    return this.requests.post(this.url.getLocationSentUrl(userId), report, {
      token,
      hidden: true,
      signal: AbortSignal.timeout(20_000),
    });
  }

  /** Whether a parent's child has a bus. */
  getBusDetails(userId: string, studentId: string, token: string) {
    return this.requests.get(this.url.getBusDetailsUrl(userId, studentId), { token });
  }

  getDriverDetails(userId: string, studentId: string, token: string) {
    return this.requests.get(this.url.getDriverDetailsUrl<BusDriver>(userId, studentId), { token });
  }

  getCurrentLocation(userId: string, driverId: Id, token: string) {
    const address = this.url.getCurrentLocationUrl<VehicleLocation>(userId, driverId);
    return this.requests.get(address, { token });
  }

  markAttendance(mark: BusAttendanceMark, token: string) {
    return this.requests.post(this.url.getTransportAttendamceUrl(), mark, { token });
  }

  /** The students of a route. */
  getStudent(request: { route_id: string }, userId: string, token: string) {
    return this.requests.post(this.url.getStuListBus<TripStudents>(userId), request, { token });
  }

  getRemarkType(token: string) {
    return this.requests.get(this.url.getTransportRemarkTypesUrl<RemarkTypes>(), { token });
  }

  postRemark(remark: BusRemark, token: string) {
    return this.requests.post(this.url.getPostTransportRemarkUrl(), remark, { token });
  }

  // Where trips have no routes: everybody whom the attendant may meet

  getTreskStudent(request: Record<string, never>, userId: string, token: string) {
    return this.requests.post(this.url.getTreskStuList<TripStudents>(userId), request, { token });
  }

  getVehicles() {
    return this.requests.get(this.url.getVehiclesDetails<VehicleEntries>());
  }

  getStudents(vehicleId: Id) {
    return this.requests.get(this.url.getTreskAllotmentdetails<AllottedStudents>(vehicleId));
  }
}
