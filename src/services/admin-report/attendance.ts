import type { ApiResponse } from '../../core/requests';

/** Servers send figures as numbers or as text. */
export type Count = number | string;

export interface AdminAttendanceClassList extends ApiResponse {
  course_list?: {
    course_id: string;
    course_name: string;
    batches_list: { batch_id: string; batch_name: string }[];
  }[];
}

export interface StudentReportRequest {
  date: string;
  /** "" for all; the server knows an empty list as well. */
  course_id: string | [];
  user_id: string;
  /** "" for all. */
  batch_id: string;
}

export interface ReportedStudent {
  name: string;
  /** "Male" or "Female" */
  gender: string;
  /** "Present" or "Absent" */
  status: string;
}

/** Students of a section. */
export interface StudentGroup<Student = ReportedStudent> {
  course_name: string;
  batch_name: string;
  reason?: string;
  student_details: Student[];
}

export interface AdminStudentAttendanceReport extends ApiResponse {
  total_students_count?: Count;
  /** On duty: away for the institute. */
  total_OD?: Count;
  total_students_present?: Count;
  total_students_absent?: Count;
  total_boys_absent?: Count;
  total_girls_absent?: Count;
  total_hostel_students_count?: Count;
  hostel_boys_absent?: Count;
  hostel_girls_absent?: Count;
  data?: StudentGroup[];
  hostel_student_details?: ReportedStudent[];
  OD_students_list?: StudentGroup<{ name: string }>[];
}

export interface EmployeeGroup {
  department_name: string;
  /** `staus`, as the server spells it: "Present" or "Absent". */
  employee_details: { name: string; staus: string }[];
}

export interface EmployeesOnDuty {
  department_name: string;
  OD_employee_details: { name: string }[];
}

export interface AdminEmployeeAttendanceReport extends ApiResponse {
  total_employees?: Count;
  total_present?: Count;
  total_absent?: Count;
  total_od?: Count;
  employee_list?: EmployeeGroup[];
  OD_employees_list?: EmployeesOnDuty[];
}

export interface AdminAttendanceSummary extends ApiResponse {
  course_list?: {
    course_name: string;
    /** Head of the department. */
    hod_name: string;
    sections: {
      batch_id: string;
      batch_name: string;
      employee_name: string;
      /** Both 0 as long as nobody has taken the attendance. */
      present_students: Count;
      absent_students: Count;
    }[];
  }[];
}

/** A lesson of a section on a day. */
export interface SectionLesson {
  subject_id: string;
  class_timing_id: string;
  timetable_entry_id: string;
  /** Names subject and time. */
  subjectandclass_timings: string;
}

export interface SectionLessons extends ApiResponse {
  subjectsandclasstimings_list?: SectionLesson[];
}

export interface LessonAttendanceRequest {
  user_id: string;
  date: string;
  subject_id: string;
  batch_id: string;
  class_timing_id: string;
}

export interface LessonAttendance extends ApiResponse {
  /** With the status "Present", "AB" for absent, or "NA" where it was not taken. */
  attendance_list?: { registration_no: string; student_name: string; status: string }[];
}
