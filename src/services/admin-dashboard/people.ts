/*
 * Describes the replies behind notification counts, the people search, and the figures on students
 * and employees. The lists and the overall figures are optional, so a reader must cope with their
 * absence. In the reports and dashboards a count may be a number or text and has to pass through
 * `Number` before adding, since "12" + "8" gives "128". The ids in the class totals tell classes
 * apart where names might repeat.
 */
import type { ApiResponse } from '../../core/requests';

export interface NotificationCounts extends ApiResponse {
  /** The unread items of each kind. Only the first entry counts. */
  notification_count?: {
    total: number;
    message: number;
    activity: number;
    approve_visitor: number;
    chat: number;
    leave_request: number;
    log: number;
    online_admission: number;
  }[];
}

/** Somebody found by the search; students and employees each have their own part of it. */
export interface FoundPerson {
  /** Exactly "student" for a student. */
  user_type: string;
  user_id: string;
  name: string;
  /**
   * `user_type` is plain text, so checking it doesn't narrow these optional fields; each still
   * needs its own check for undefined.
   */
  admission_number?: string;
  course_name?: string;
  batch_name?: string;
  department_name?: string;
}

export interface GlobalSearchResult extends ApiResponse {
  data?: FoundPerson[];
}

/** Servers send counts as numbers or as text. */
type Count = number | string;

export interface ReportCentreData extends ApiResponse {
  /**
   * A single object, whereas `student_data` of the student dashboard is a list.
   */
  overall_status?: {
    active_students: Count;
    inactive_students: Count;
    active_Staff: Count;
    inactive_Staff: Count;
  };
  /**
   * The total sits one level deeper than in `ClassTotal`: it is read from an entry of `data`,
   * which may be an empty list.
   */
  classwise_total_student?: { course_name: string; data: { total_students: Count }[] }[];
  genderwise_student?: { gender_name: string; student_count: Count }[];
  genderwise_employee?: { gender_name: string; employee_count: Count }[];
  /**
   * Elements are `unknown`, so they must be narrowed before a field is read; the length is usable
   * as it is.
   */
  employee_yearwise_joinees?: unknown[];
  category_details?: unknown[];
}

export interface StudentTotals {
  total_students: Count;
  total_boys: Count;
  total_girls: Count;
  total_hostel_boys: Count;
  total_hostel_girls: Count;
}

export interface ClassTotal {
  course_id: string;
  course_name: string;
  student_count: Count;
}

export interface StudentDashboard extends ApiResponse {
  student_data?: StudentTotals[];
  classwise_total_student?: ClassTotal[];
}

export interface ListedStudent {
  student_id: string;
  student_admission_no: string;
  student_name: string;
  mobile_no: string;
  /** Address of the photo. */
  student_proifle_image: string;
}

export interface ClassStudents extends ApiResponse {
  /**
   * Students are grouped by section, so the size of a class is the sum over the groups: sections
   * of 30 and 28 make 58.
   */
  batch_details?: { batch_name: string; student_details: ListedStudent[] }[];
}

export interface DepartmentTotal {
  department_id: string;
  department_name: string;
  employee_count: Count;
}

export interface DesignationTotal {
  designation_id: string;
  designation_name: string;
  employee_count: Count;
}

export interface EmployeeDashboard extends ApiResponse {
  departmentwise_staff?: DepartmentTotal[];
  designationwise_staff?: DesignationTotal[];
}
