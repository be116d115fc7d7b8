import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** A month of one's own attendance; only students and parents name a subject, "" for all of them. */
export interface MonthRequest {
  year: string;
  /** "1" to "12" */
  month: string;
  subject_id?: string;
}

/** What is noted of a student's day. */
export interface AttendanceMark {
  type_id: number;
  category_name: string;
  remark: string;
  color_code: string;
}

export interface StudentMonth extends ApiResponse {
  /** Of some days nothing is noted. */
  attendance?: { date: string; day: string; type_name?: AttendanceMark[] | null }[];
}

export interface EmployeeMonth extends ApiResponse {
  attendance?: { date: string; day: string; type_name: string; type_id: number }[];
}

/** The roles that have attendance of their own, each with its month. */
export interface MonthsByRole {
  Student: StudentMonth;
  Parent: StudentMonth;
  Employee: EmployeeMonth;
}

export interface AttendanceSubjects extends ApiResponse {
  subject_list?: { id: string; name: string; class_time: string }[];
}

export interface WorkingDaysRequest {
  batch_id: string;
  /** "1" to "12", of the current year. */
  month: string;
  subject_id: number;
}

export interface WorkingDay {
  /** "YYYY-MM-DD" */
  date: string;
  /** Exactly "yes" on a working day. */
  working_day: string;
  /** "Yes" or "yes" once somebody has taken the attendance. */
  attendance_taken: string;
}

export interface WorkingDays extends ApiResponse {
  dates?: WorkingDay[];
}

export interface StudentListRequest {
  batch_id: string;
  date: string;
  /** 0 for the whole day. */
  subject_id: string | number;
}

/** 0 absent the whole day, 1 in the morning, 2 in the afternoon, 3 present. Servers send text. */
export type AttendanceSession = string | number;

/** A fine as it stands beside a student. */
export interface StudentFine {
  fine_id: string;
  /** Its name. */
  fine_category: string;
}

/** A student with the attendance of one day. */
export interface AttendanceStudent {
  student_id: string;
  user_id: string;
  first_name: string;
  /** "Yes", "yes", "No" or "no". */
  present: string;
  session: AttendanceSession;
  /** "1" on a half day. */
  half_day: string;
  late_comer: string;
  reason: string;
  leave_type_id: string;
  /** Missing or null where there are none. */
  fine_category?: StudentFine[] | null;
  fine_end_date: string;
  /** The profile photo: its name in the cloud store, and its address. */
  file_name?: string;
  file_link?: string;
}

export interface AttendanceStudentList extends ApiResponse {
  student_list?: AttendanceStudent[];
  /**
   * The first tells whether the user may take the day ("yes"), and with `default_attendance` "no"
   * that everybody counts as absent until marked present.
   */
  attendance_taking?: { take_attendance: string; default_attendance: string }[];
}

export interface LeaveTypes extends ApiResponse {
  leave_types?: { id: string; type: string }[];
}

export interface FineCategories extends ApiResponse {
  data?: { id: string; name: string }[];
}

/** An absent student, as submitted. */
export interface AbsenteeEntry {
  student_id: string;
  batch_id: string;
  reason: string;
  leave_type: string;
  session: AttendanceSession;
  is_half_day: string;
  tardy: string;
  fine_category: StudentFine[];
  fine_end_date: string;
}

/** The attendance of a class on a day. Submitted again, it replaces what was there. */
export interface AttendanceSubmission {
  date: string;
  /** The absentees; everybody else is present. */
  array: AbsenteeEntry[];
  /** 0 for the whole day. */
  subject_id: string | number;
  batch_id: string;
  /** "" for the whole day. */
  class_timing_id: string;
  attendance_value: '';
}

/** Fines a student on every day of a period. */
export interface FineRequest {
  data: {
    user_id: string;
    fine_category_id: string[];
    batch_id: string;
    student_id: string;
    start_date: string;
    end_date: string;
    remark: string;
    not_approved: 0;
  };
}

export interface FineRemoval {
  user_id: string;
  batch_id: string;
  student_id: string;
  fine_id: string;
  date: string;
}

/** The classes of an employee on a day, in figures. */
export interface AttendanceReport extends ApiResponse {
  course_details?: {
    course_name: string;
    batch_name: string;
    total_students: string | number;
    total_students_present: string | number;
    total_students_absent: string | number;
  }[];
}

/** A subject that a class has on a day, with its time. */
export interface ClassTiming {
  subject_id: string;
  class_timing_id: string;
  /** Names both. */
  subjectandclass_timings: string;
}

export interface ClassTimings extends ApiResponse {
  employee_name?: string;
  subjectsandclasstimings_list?: ClassTiming[];
}

/** The latest picture of the institute's camera: where it is, and its key in the cloud store. */
export interface CameraCapture extends ApiResponse {
  key: string;
  Location: string;
}

/** A network can be there and dead: what is taken then must not wait for it for long. */
const inTime = () => AbortSignal.timeout(20_000);

/** Requests about attendance: taking that of a class, and reading one's own. */
@Service()
export class AttendanceProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** Somebody's own month; a parent's is that of the child. */
  getAttendanceData<Role extends keyof MonthsByRole>(
    role: Role,
    childId: string,
    userId: string,
    request: MonthRequest,
    token: string,
  ) {
    const addresses = {
      Student: () => this.url.getStudentAttendanceUrl<MonthsByRole[Role]>(userId),
      Parent: () => this.url.getParentAttendanceUrl<MonthsByRole[Role]>(userId, childId),
      Employee: () => this.url.getEmployeeAttendanceUrl<MonthsByRole[Role]>(userId),
    };
    return this.requests.post(addresses[role](), request, { token });
  }

  /** Weekends and days of leave. */
  getWeekendData(role: 'Student' | 'Parent', userId: string, token: string, childId: string) {
    const address =
      role === 'Parent' ? this.url.getLeavesUrl(userId, childId) : this.url.getStuleavesUrl(userId);
    return this.requests.get(address, { token });
  }

  getEmployeeAttendanceData(userId: string, token: string) {
    return this.requests.get(this.url.getEmployeeAttendanceUrl(userId), { token });
  }

  /** The days of a month, and which of them a class has taken. */
  getWorkingDays(request: WorkingDaysRequest, userId: string, token: string) {
    const address = this.url.getWorkingDays<WorkingDays>(userId);
    return this.requests.post(address, request, { token, signal: inTime() });
  }

  /** The students of a class with their attendance on a day. */
  getStudentList(request: StudentListRequest, userId: string, token: string) {
    const address = this.url.getFaceStuList<AttendanceStudentList>(userId);
    return this.requests.post(address, request, {
      token,
      signal: inTime(),
    });
  }

  getLeaves(userId: string, token: string) {
    return this.requests.get(this.url.getLeaveTypes<LeaveTypes>(userId), { token });
  }

  getFineCategory(userId: string, token: string) {
    return this.requests.get(this.url.getFineCategoryUrl<FineCategories>(userId), { token });
  }

  createAttendance(submission: AttendanceSubmission, userId: string, token: string) {
    const address = this.url.getCreateAttendanceUrl(userId);
    return this.requests.post(address, submission, { token, signal: inTime() });
  }

  /** The subjects of a student, or of a parent's child. */
  getSubject(userId: string, childId: string, token: string, role: 'Student' | 'Parent') {
    const address = this.url.getSubjectForAttendanceUrl<AttendanceSubjects>(
      userId,
      role === 'Parent' ? childId : 0,
    );
    return this.requests.get(address, { token });
  }

  getAttendanceReport(request: { user_id: string; date: string }, token: string) {
    const address = this.url.getEmpAttendanceReporturl<AttendanceReport>();
    return this.requests.post(address, request, { token });
  }

  postFine(request: FineRequest, token: string) {
    return this.requests.post(this.url.getAttendanceFinrUrl(), request, { token });
  }

  removeFine(request: FineRemoval, token: string) {
    return this.requests.post(this.url.getRemoveFineUrl(), request, { token });
  }

  getCCTVCameraImage() {
    return this.requests.get(this.url.getCCTVCameraUrl<CameraCapture>());
  }

  /** The subjects that a class has on a day, with their times. */
  sublistreport(request: { user_id: string; batch_id: string; date: string }, bearer: string) {
    return this.requests.post(this.url.getreportsublist<ClassTimings>(), request, { bearer });
  }
}
