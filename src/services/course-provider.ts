import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { DynamicFormDescriptor } from './dynamic-field-provider';
import type { AdmissionStatusDetails } from './online-registration-provider';

/** A section that the employee teaches. */
export interface EmployeeClass {
  batch_id: string;
  /** Name of the class. */
  course: string;
  /** Name of the section. */
  batch: string;
  start_date: string;
  end_date: string;
  class_teacher: string;
}

export interface EmployeeClasses extends ApiResponse {
  active_class_details?: EmployeeClass[];
}

/** A section whose attendance the employee may take. */
export interface ActiveClass {
  batch_id: string;
  /** Name of the class. */
  course: string;
  /** Name of the section. */
  batch: string;
  /** "Yes" when the section has lessons today. */
  working_day: string;
  /** `period` is "Yes" for a subject that has a lesson today. */
  subjects_list: { subject_id: string; period: string }[];
}

export interface ActiveClasses extends ApiResponse {
  active_class_details?: ActiveClass[];
}

/** A section with its class. */
export interface ClassSectionItem {
  course_id: string;
  course_name: string;
  batch_id: string;
  batch_name: string;
}

export interface ClassSectionList extends ApiResponse {
  data?: ClassSectionItem[];
}

/** Who is taught what in a section. */
export interface ClassDetails extends ApiResponse {
  stu_list?: ClassStudent[];
  subject_list?: { subject_name: string; subject_type_name: string }[];
  elective_subject_list?: {
    student_name: string;
    admission_no: string | number;
    elective_name: string;
    elective_group_name: string;
  }[];
}

export interface ClassStudent {
  /** Names the student in the logs. */
  student_id: string | number;
  student_unique_id: string;
  student_name: string;
  student_gender?: string | number;
}

/** A note about a student, from somebody who teaches the class. */
export interface CourseLogEntry {
  log_id: string | number;
  date: string;
  category_id: string | number | null;
  category_name: string;
  comment: string | null;
  /** "1": the guardians may read it. */
  visible_p: string;
  /** "1": the student may read it. */
  visible_s: string;
  /** "Pending", "Approved" or "Disapproved" */
  approved: string;
  /** Whom it is about. */
  log_against: string;
}

export interface CourseLogs extends ApiResponse {
  log_list?: CourseLogEntry[];
}

export interface LogCategories extends ApiResponse {
  log_categories?: { categories?: { id: string | number; name: string }[] };
}

export interface CourseLogRequest {
  category_id: string;
  comment: string;
  visible_p: '0' | '1';
  visible_s: '0' | '1';
  /** 0 for a new one. */
  log_id: string | number;
}

/** An application that began with a mobile number. */
export interface PendingApplication {
  online_applicant_id: string | number;
  student_name: string;
  class: string;
}

export interface PendingApplications extends ApiResponse {
  pending_applications?: PendingApplication[];
}

/** Requests about classes and their sections, and the logs about their students. */
@Service()
export class CourseProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getCourseData(userId: string, token: string) {
    return this.requests.get(this.url.getCourseUrl<EmployeeClasses>(userId), { token });
  }

  getClassAttendance(userId: string, token: string) {
    return this.requests.get(this.url.getAttendanceClassUrl<ActiveClasses>(userId), { token });
  }

  /** Every section of the institute. */
  getClassesData(userId: string, token: string) {
    return this.requests.get(this.url.getClassesUrl<ClassSectionList>(userId), { token });
  }

  getCourseDetail(userId: string, batchId: string | number, token: string) {
    const address = this.url.getCourseDetailsUrl<ClassDetails>(userId, batchId);
    return this.requests.get(address, { token });
  }

  /** The logs about a student; with "0", about all. */
  getLogDetail(userId: string, studentId: string, token: string) {
    return this.requests.get(this.url.getCourseLogListUrl<CourseLogs>(userId, studentId), {
      token,
    });
  }

  deleteLog(log: { user_id: string; log_id: string | number }, token: string) {
    return this.requests.post(this.url.getCourseEditLog(), log, { token });
  }

  getLogCategory(userId: string, token: string) {
    return this.requests.get(this.url.getCourseLogListCategoryUrl<LogCategories>(userId), {
      token,
    });
  }

  /** Writes a new log, or changes one. */
  createLog(log: CourseLogRequest, userId: string, studentId: string, token: string) {
    const address = this.url.getCourseCreateLog(userId, studentId);
    return this.requests.post(address, log, { token });
  }

  // Applications that began with a mobile number

  getParentOnlineAdmissionDetailsStatus(userId: string, token: string) {
    const address = this.url.getParentOnlineAdmissionUrl<PendingApplications>(userId);
    return this.requests.get(address, { token });
  }

  getAdmissionStatusDetails(userId: string, applicantId: string | number, token: string) {
    const address = this.url.getAdmissionStatusUrl<AdmissionStatusDetails>(
      userId,
      String(applicantId),
    );
    return this.requests.get(address, { token });
  }

  getDynamicAdmissionFormFields(userId: string, token: string) {
    const address = this.url.getDynamicAdmissionFormFieldsUrl<DynamicFormDescriptor>(userId);
    return this.requests.get(address, { token });
  }
}
