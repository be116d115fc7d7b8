import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type {
  AdminAttendanceClassList,
  AdminAttendanceSummary,
  AdminEmployeeAttendanceReport,
  AdminStudentAttendanceReport,
  LessonAttendance,
  LessonAttendanceRequest,
  SectionLessons,
  StudentReportRequest,
} from './admin-report/attendance';

export interface TaskStatuses extends ApiResponse {
  status_list?: { status_id: string; status_name: string }[];
}

/** Requests behind an administrator's reports, and about the tasks of the support desk. */
@Service()
export class AdminReportProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** The institute's sections. Some screens send the bare user id. */
  getBatch(request: { user_id: string } | string, token: string) {
    return this.requests.post<ApiResponse>(this.url.getbatch(), request, { token });
  }

  // Attendance

  /** The classes with their sections. */
  GetClasslist(request: { user_id: string }, token: string) {
    const address = this.url.PostClassList();
    return this.requests.post<AdminAttendanceClassList>(address, request, { token });
  }

  /** The students' attendance of a day. */
  PostClasslist(request: StudentReportRequest, token: string) {
    const address = this.url.PostAttendanceReport();
    return this.requests.post<AdminStudentAttendanceReport>(address, request, { token });
  }

  getEmpAttenReport(request: { user_id: string; date: string }, token: string) {
    const address = this.url.getEmployeeAttendanceReport();
    return this.requests.post<AdminEmployeeAttendanceReport>(address, request, { token });
  }

  /** Its status alone counts: "400" when there is nothing to show. */
  getManageReport(request: { date: string; user_id: string; batch_id: string }, token: string) {
    return this.requests.post<ApiResponse>(this.url.getreportdata(), request, { token });
  }

  /** The attendance of a day, section by section. */
  getsummaryreport(request: StudentReportRequest, token: string) {
    return this.requests.post<AdminAttendanceSummary>(this.url.getsummary(), request, { token });
  }

  /** The lessons of a section on a day. */
  getsubjectlist(request: { user_id: string; batch_id: string; date: string }, bearer: string) {
    return this.requests.post<SectionLessons>(this.url.getsubject(), request, { bearer });
  }

  /** Who was there in a lesson. */
  getsummarydetails(request: LessonAttendanceRequest, bearer: string) {
    return this.requests.post<LessonAttendance>(this.url.getsummarydetails(), request, { bearer });
  }

  // Support desk

  StatusList(request: { user_id: string }, token: string) {
    return this.requests.post<TaskStatuses>(this.url.statuslist(), request, { token });
  }

  Updatestatus(request: { task_id: string; status: string }, token: string) {
    return this.requests.post<ApiResponse>(this.url.updatestatus(), request, { token });
  }

  /** Changes the day on which a task ends. */
  Updatedate(request: { task_id: string; date: string }, token: string) {
    return this.requests.post<ApiResponse>(this.url.updateendate(), request, { token });
  }

  TaskApproval(
    request: { user_id: string; id: string; status: 'approve' | 'close'; remarks: string },
    token: string,
  ) {
    return this.requests.post<ApiResponse>(this.url.taskapprove(), request, { token });
  }
}
