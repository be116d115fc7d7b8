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
    return this.requests.post(this.url.getbatch<BatchList>(), request, { token });
  }

  // Fees

  /** What was paid. */
  getcollectionreport(request: CollectionRequest, bearer: string) {
    return this.requests.post(this.url.getcollection<CollectionReport>(), request, { bearer });
  }

  /** Who owes what. */
  getoverduereport(request: OverdueRequest, bearer: string) {
    return this.requests.post(this.url.getoverdue<OverdueReport>(), request, { bearer });
  }

  getbatchparticular(request: { batch_id: string }, bearer: string) {
    const address = this.url.getfeeparticulerbatch<SectionFeeCategories>();
    return this.requests.post(address, request, { bearer });
  }

  /** What the students of a section have paid and owe for one fee category. */
  getcategorywisereport(request: CategoryRequest, bearer: string) {
    const address = this.url.getcategorywisereport<CategoryReport>();
    return this.requests.post(address, request, { bearer });
  }

  CancelRecipt(request: { user_id: string; from_date: string; to_date: string }, bearer: string) {
    return this.requests.post(this.url.cancelrecipt<CancelledReceipts>(), request, { bearer });
  }

  /** Approves the cancellation of a receipt. */
  CancelReciptAPP(request: { user_id: string; id: string }, bearer: string) {
    return this.requests.post(this.url.cancelreciptapp(), request, { bearer });
  }

  Uploadedchallan(request: { date: string }, token: string) {
    return this.requests.post(this.url.uploadedchallan<UploadedChallans>(), request, { token });
  }

  /** The fee categories with their particulars. */
  getfeecate(userId: string, bearer: string) {
    return this.requests.get(this.url.getfeecategory<FeeCategories>(userId), { bearer });
  }

  getfeepaymenttypes(userId: string, bearer: string) {
    return this.requests.get(this.url.getfeepayment<PaymentTypes>(userId), { bearer });
  }

  // Attendance

  /** The classes with their sections. */
  GetClasslist(request: { user_id: string }, token: string) {
    const address = this.url.PostClassList<AdminAttendanceClassList>();
    return this.requests.post(address, request, { token });
  }

  /** The students' attendance of a day. */
  PostClasslist(request: StudentReportRequest, token: string) {
    const address = this.url.PostAttendanceReport<AdminStudentAttendanceReport>();
    return this.requests.post(address, request, { token });
  }

  getEmpAttenReport(request: { user_id: string; date: string }, token: string) {
    const address = this.url.getEmployeeAttendanceReport<AdminEmployeeAttendanceReport>();
    return this.requests.post(address, request, { token });
  }

  /** Its status alone counts: "400" when there is nothing to show. */
  getManageReport(request: { date: string; user_id: string; batch_id: string }, token: string) {
    return this.requests.post(this.url.getreportdata(), request, { token });
  }

  /** The attendance of a day, section by section. */
  getsummaryreport(request: StudentReportRequest, token: string) {
    return this.requests.post(this.url.getsummary<AdminAttendanceSummary>(), request, { token });
  }

  /** The lessons of a section on a day. */
  getsubjectlist(request: { user_id: string; batch_id: string; date: string }, bearer: string) {
    return this.requests.post(this.url.getsubject<SectionLessons>(), request, { bearer });
  }

  /** Who was there in a lesson. */
  getsummarydetails(request: LessonAttendanceRequest, bearer: string) {
    return this.requests.post(this.url.getsummarydetails<LessonAttendance>(), request, { bearer });
  }

  // Website

  Website(request: { user_id: string; course_id: string }, token: string) {
    return this.requests.post(this.url.websitemanagement<WebsiteContent>(), request, { token });
  }

  PublishWebsite(request: PublishRequest, token: string) {
    return this.requests.post(this.url.publishwebsite(), request, { token });
  }

  // Support desk

  Categorylist(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.categorylist<TaskCategories>(), request, { token });
  }

  Prioritylist(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.prioritylist<TaskPriorities>(), request, { token });
  }

  Platformlist(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.platformlist<TaskPlatforms>(), request, { token });
  }

  Modulelist(request: TaskModulesRequest, token: string) {
    return this.requests.post(this.url.modulelist<TaskModules>(), request, { token });
  }

  /** The institutes for which there can be tasks. */
  schoollist(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.schoollist<TaskInstitutes>(), request, { token });
  }

  Developerlist(request: TaskDevelopersRequest, token: string) {
    return this.requests.post(this.url.developerlist<TaskDevelopers>(), request, { token });
  }

  /** Creates a task, or changes one. */
  Createtask(request: TaskSaveRequest, token: string) {
    return this.requests.post(this.url.createtask(), request, { token });
  }

  Commenttask(request: TaskCommentRequest, token: string) {
    return this.requests.post(this.url.commenttask(), request, { token });
  }

  TaskCommentlist(request: { task_id: string }, token: string) {
    return this.requests.post(this.url.taskcommentlist<TaskComments>(), request, { token });
  }

  StatusList(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.statuslist<TaskStatuses>(), request, { token });
  }

  Updatestatus(request: { task_id: string; status: string }, token: string) {
    return this.requests.post(this.url.updatestatus(), request, { token });
  }

  /** Changes the day on which a task ends. */
  Updatedate(request: { task_id: string; date: string }, token: string) {
    return this.requests.post(this.url.updateendate(), request, { token });
  }

  TaskApproval(
    request: { user_id: string; id: string; status: 'approve' | 'close'; remarks: string },
    token: string,
  ) {
    return this.requests.post(this.url.taskapprove(), request, { token });
  }
}
