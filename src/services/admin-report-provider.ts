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
import type {
  CancelledReceipts,
  CategoryReport,
  CategoryRequest,
  CollectionReport,
  CollectionRequest,
  FeeCategories,
  OverdueReport,
  OverdueRequest,
  PaymentTypes,
  SectionFeeCategories,
  UploadedChallans,
} from './admin-report/fees';
import type {
  TaskCategories,
  TaskCommentRequest,
  TaskComments,
  TaskDevelopers,
  TaskDevelopersRequest,
  TaskInstitutes,
  TaskModules,
  TaskModulesRequest,
  TaskPlatforms,
  TaskPriorities,
  TaskSaveRequest,
} from './admin-report/support';
import type { PublishRequest, WebsiteContent } from './admin-report/website';

export interface TaskStatuses extends ApiResponse {
  status_list?: { status_id: string; status_name: string }[];
}

/** The institute's sections; the name has the class too. */
export interface BatchList extends ApiResponse {
  batches_list?: { batch_id: string; batch_name: string }[];
}

/** Requests behind an administrator's reports, about the website, and about the support desk. */
@Service()
export class AdminReportProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** The institute's sections. Some screens send the bare user id. */
  getBatch(request: { user_id: string } | string, token: string) {
    return this.requests.post<BatchList>(this.url.getbatch(), request, { token });
  }

  // Fees

  /** What was paid. */
  getcollectionreport(request: CollectionRequest, bearer: string) {
    return this.requests.post<CollectionReport>(this.url.getcollection(), request, { bearer });
  }

  /** Who owes what. */
  getoverduereport(request: OverdueRequest, bearer: string) {
    return this.requests.post<OverdueReport>(this.url.getoverdue(), request, { bearer });
  }

  getbatchparticular(request: { batch_id: string }, bearer: string) {
    const address = this.url.getfeeparticulerbatch();
    return this.requests.post<SectionFeeCategories>(address, request, { bearer });
  }

  /** What the students of a section have paid and owe for one fee category. */
  getcategorywisereport(request: CategoryRequest, bearer: string) {
    const address = this.url.getcategorywisereport();
    return this.requests.post<CategoryReport>(address, request, { bearer });
  }

  CancelRecipt(request: { user_id: string; from_date: string; to_date: string }, bearer: string) {
    return this.requests.post<CancelledReceipts>(this.url.cancelrecipt(), request, { bearer });
  }

  /** Approves the cancellation of a receipt. */
  CancelReciptAPP(request: { user_id: string; id: string }, bearer: string) {
    return this.requests.post<ApiResponse>(this.url.cancelreciptapp(), request, { bearer });
  }

  Uploadedchallan(request: { date: string }, token: string) {
    return this.requests.post<UploadedChallans>(this.url.uploadedchallan(), request, { token });
  }

  /** The fee categories with their particulars. */
  getfeecate(userId: string, bearer: string) {
    return this.requests.get<FeeCategories>(this.url.getfeecategory(userId), { bearer });
  }

  getfeepaymenttypes(userId: string, bearer: string) {
    return this.requests.get<PaymentTypes>(this.url.getfeepayment(userId), { bearer });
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

  // Website

  Website(request: { user_id: string; course_id: string }, token: string) {
    return this.requests.post<WebsiteContent>(this.url.websitemanagement(), request, { token });
  }

  PublishWebsite(request: PublishRequest, token: string) {
    return this.requests.post<ApiResponse>(this.url.publishwebsite(), request, { token });
  }

  // Support desk

  Categorylist(request: { user_id: string }, token: string) {
    return this.requests.post<TaskCategories>(this.url.categorylist(), request, { token });
  }

  Prioritylist(request: { user_id: string }, token: string) {
    return this.requests.post<TaskPriorities>(this.url.prioritylist(), request, { token });
  }

  Platformlist(request: { user_id: string }, token: string) {
    return this.requests.post<TaskPlatforms>(this.url.platformlist(), request, { token });
  }

  Modulelist(request: TaskModulesRequest, token: string) {
    return this.requests.post<TaskModules>(this.url.modulelist(), request, { token });
  }

  /** The institutes for which there can be tasks. */
  schoollist(request: { user_id: string }, token: string) {
    return this.requests.post<TaskInstitutes>(this.url.schoollist(), request, { token });
  }

  Developerlist(request: TaskDevelopersRequest, token: string) {
    return this.requests.post<TaskDevelopers>(this.url.developerlist(), request, { token });
  }

  /** Creates a task, or changes one. */
  Createtask(request: TaskSaveRequest, token: string) {
    return this.requests.post<ApiResponse>(this.url.createtask(), request, { token });
  }

  Commenttask(request: TaskCommentRequest, token: string) {
    return this.requests.post<ApiResponse>(this.url.commenttask(), request, { token });
  }

  TaskCommentlist(request: { task_id: string }, token: string) {
    return this.requests.post<TaskComments>(this.url.taskcommentlist(), request, { token });
  }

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
