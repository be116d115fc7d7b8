import type { ApiResponse } from '../../core/requests';

type Count = string | number;

export interface TransportVehicle {
  id: string | number;
  vehicle_no: string;
  vehicle_code: string;
  maximum_capacity: Count;
  route_details?: { route?: VehicleRoute[] };
}

export interface VehicleRoute {
  route_name: string;
  area: string;
  /** Kind of bus. */
  student_type: string;
  no_of_stops: Count;
  emp_count: Count;
  student_count: Count;
  stops: RouteStopTime[];
}

export interface RouteStopTime {
  stop_name: string;
  arrival_mrng: string;
  arrival_evng: string;
}

export interface TransportVehicles extends ApiResponse {
  details?: TransportVehicle[];
}

export interface VehicleReportType {
  /** Reports of type 6 have rows of their own shape. */
  id: number | string;
  name: string;
}

export interface VehicleReportTypes extends ApiResponse {
  reports?: VehicleReportType[];
}

export interface CancelledBusQuery {
  user_id: string;
  start_date: string;
  end_date: string;
}

export interface TransportReportQuery extends CancelledBusQuery {
  /** The `id` of a report type. */
  report_type: number | string;
}

/** Type 6 tells a reason and photos; all others an amount, a rate and a quantity. */
export interface VehicleReportRow {
  vehicle: string;
  amount?: string;
  rate?: string;
  qty?: Count;
  reason?: string;
  stu_photo?: string;
  photo?: string;
}

export interface VehicleReport extends ApiResponse {
  reports?: { data: VehicleReportRow[]; total: Count };
}

export interface CancelledBus {
  vehicle: string;
  route: string;
  reason: string;
  comments: string;
}

export interface CancelledBuses extends ApiResponse {
  reports?: CancelledBus[];
}

export interface SeatedEmployee {
  seat_no: Count;
  emp_name: string;
  /** "/data/stu_images/no-photo.png" stands for none, as for students. */
  emp_photo: string;
  gender: string;
  emp_department_name: string;
  institute: string;
  stop_name: string;
}

export interface SeatedStudent {
  seat_no: Count;
  student_name: string;
  stu_photo: string;
  gender: string;
  guardian_mobile_no: string | number;
  dep_course: string;
  course_batch: string;
  institute: string;
  stop_name: string;
}

/** Who has a seat in a vehicle. */
export interface VehicleAllotment extends ApiResponse {
  staffs?: SeatedEmployee[];
  students?: SeatedStudent[];
}
