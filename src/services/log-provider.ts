import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** A note about a student, as the student and the guardians see it. */
export interface StudentLogEntry {
  date: string;
  created_by: string;
  category: string;
  /** Its text, which may be formatted. */
  complaint: string;
}

/** The same, as an employee sees it. Without a student it is about the employee. */
export interface EmployeeLogEntry {
  date: string;
  student_name?: string | null;
  course_and_batch?: string;
  category_name: string;
  complaint: string;
  created_by: string;
}

export interface StudentLogs extends ApiResponse {
  log_list?: StudentLogEntry[];
}

export interface ChildLogs extends ApiResponse {
  student_logs?: StudentLogEntry[];
}

export interface EmployeeLogs extends ApiResponse {
  log_details?: { logs_for_students?: EmployeeLogEntry[]; logs_for_me?: EmployeeLogEntry[] };
}

/** Requests for the logs that somebody may read. */
@Service()
export class LogProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getLogData(userId: string, token: string) {
    return this.requests.get(this.url.getStuLogUrl<StudentLogs>(userId), { token });
  }

  getEmployeeLogData(userId: string, token: string) {
    return this.requests.get(this.url.getEmpLogUrl<EmployeeLogs>(userId), { token });
  }

  getParentLogData(studentId: string, userId: string, token: string) {
    return this.requests.get(this.url.getParentLogUrl<ChildLogs>(userId, studentId), { token });
  }
}
