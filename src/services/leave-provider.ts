import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { IncomingLeaveRequests } from './admin-dashboard/leave';

type Id = string | number;

/** "1" approves, "2" rejects. */
export type AnswerStatus = '1' | '2';

/** A leave type of the advance mode, and what the employee has left of it, in days. */
export interface LeaveTypeBalance {
  leave_type_id: Id;
  leave_type: string;
  max_leave_count: Id;
  max_leave_per_month: Id;
  continuous_leave: Id;
  leave_balance: Id;
  previous_year_leave_balance: Id;
  /** Taken beyond the balance: they cost pay. */
  lop_days: Id;
  leaves_taken: Id;
}

export interface OwnLeaveRequest {
  leave_request_id: Id;
  leave_type: string;
  reason: string;
  applied_date: string;
  start_date: string;
  end_date: string;
  /** "approved" once it is; what waits has "Pend" in it. */
  status: string;
}

/** To be away for some hours of a day. */
export interface OwnPermissionRequest {
  permission_request_id: Id;
  date: string;
  out_time: string;
  in_time: string;
  reason: string;
  /** As of a leave request. */
  status: string;
}

export interface AdvanceLeaveData extends ApiResponse {
  leave_type_list?: LeaveTypeBalance[];
  leave_request_list?: OwnLeaveRequest[];
  permissions_request_list?: OwnPermissionRequest[];
}

/** A leave of the simple mode. */
export interface AppliedLeave {
  leave_id: Id;
  type: string;
  reason: string;
  /** With the time. */
  applied_date: string;
  end_date: string;
  /** "approved", "rejected" or "pending" */
  status: string;
}

export interface SimpleLeaveType {
  id: Id;
  leave_type: string;
  total: Id;
  continuous_leave: Id;
  maximum_leave_per_month: Id;
  taken: Id;
  carry_forward: Id;
}

export interface SimpleLeaveData extends ApiResponse {
  applied_leaves?: AppliedLeave[];
  leave_types?: SimpleLeaveType[];
}

export interface SimpleLeaveApplication {
  employee_leave_types_id: string;
  reason: string;
  is_half_day: '0' | '1';
  /** "1" morning, "2" afternoon, "" */
  half: string;
  start_date: string;
  end_date: string;
}

/** A colleague on leave asks the user to take a lesson. */
export interface SubstituteRequestItem {
  substitute_request_id: Id;
  leave_requested_emp_name: string;
  substitute_emp_name: string;
  course_name: string;
  batch_name: string;
  subject: string;
  date_leave: string;
  class_timings: string;
  /** "Pending", "Approved" or "Rejected" */
  status: string;
}

export interface SubstituteRequests extends ApiResponse {
  substitute_list?: SubstituteRequestItem[];
}

/** Who takes one lesson of the leave. */
export interface SubstitutionSelection {
  /** As the server wrote it, which may be another way than the one it was asked in. */
  date: string;
  time_table_entry_id: Id;
  substitute_id: string;
}

export interface AdvanceLeaveApplication {
  user_id: string;
  /** "1" morning, "2" afternoon; the number 0 as long as none is chosen. */
  type: string | 0;
  is_half_day: 0 | 1;
  emergency_leave: 0 | 1;
  compensatory_leave: 0 | 1;
  leave_type_id: Id;
  reason: string;
  start_date: string;
  end_date: string;
  data?: readonly (SubstitutionSelection | Record<string, never>)[];
}

/** A lesson that the applicant misses, and the colleagues who are free to take it. */
export interface ClassTimingSlot {
  class_timings: string;
  timetable_entry_id: Id;
  employee_substitute_list?: { substitute_id: Id; substitute_name: string }[];
}

export interface SubstitutionBatch {
  course_name: string;
  batch_name: string;
  class_timings_list?: ClassTimingSlot[];
  /** Empty where nobody may be named. */
  employee_substitute_list?: unknown[];
}

export interface SubstitutionDays extends ApiResponse {
  substitution_list?: { date: string; batches?: SubstitutionBatch[] }[];
}

export interface PermissionApplication {
  user_id: string;
  /** The capital letter is the server's. */
  Date: string;
  start_time: string;
  end_time: string;
  reason: string;
}

export interface CompensatoryLeaveTypes extends ApiResponse {
  compensatory_leave_list?: { leave_type_id: Id; leave_type: string }[];
}

/** The token alone tells who asks. */
export interface CompensationApplication {
  leave_type_id: string;
  reason: string;
  is_half_day: '0' | '1';
  /** "1" morning, "2" afternoon, "" */
  type: string;
  start_date: string;
  end_date: string;
}

export interface StudentLeaveTypes extends ApiResponse {
  stu_leave_types?: { id: Id; leave_type_name: string }[];
}

export interface StudentLeaveApplication {
  data: {
    user_id: string;
    leave_type_id: string;
    reason: string;
    start_date: string;
    end_date: string;
  };
}

/** A leave of the student who is signed in. */
export interface OwnStudentLeave {
  leave_id: Id;
  leave_type: string;
  reason: string;
  start_date: string;
  end_date: string;
  no_days: Id;
  /** "Approved", "Pending" or "recjected", as the server spells it. */
  approval_order: string;
  approved_by?: { employee_name: string }[];
}

export interface OwnStudentLeaves extends ApiResponse {
  stu_leave_list?: OwnStudentLeave[];
}

/** A student's leave, for a teacher to answer. */
export interface StudentLeaveItem {
  id: Id;
  student_name: string;
  leave_type: string;
  reason: string;
  start_date: string;
  end_date: string;
  total_days: Id;
  approved_by?: { employee_name: string }[];
}

export interface StudentLeaveRequests extends ApiResponse {
  /** Those that wait for an answer. */
  manage_leave_approval?: StudentLeaveItem[];
  /** Those that have one. */
  manage_student_leave_status?: StudentLeaveItem[];
}

interface ByUser {
  user_id: string;
}

/** Requests about leave, permissions and substitutions. */
@Service()
export class LeaveProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  // Simple mode

  getLeaveData(userId: string, token: string) {
    return this.requests.get(this.url.getEmployeeLeaveUrl<SimpleLeaveData>(userId), { token });
  }

  leaveRequest(leave: SimpleLeaveApplication, userId: string, token: string) {
    return this.requests.post(this.url.getEmployeeApplyLeaveUrl(userId), leave, { token });
  }

  getCancelLeaveData(userId: string, leaveId: Id, token: string) {
    return this.requests.get(this.url.getCancelLeaveUrl(userId, leaveId), { token });
  }

  // Advance mode

  getEmpNewLeaveData(userId: string, token: string) {
    return this.requests.get(this.url.getEmpNewLeave<AdvanceLeaveData>(userId), { token });
  }

  ApplyLeave(leave: AdvanceLeaveApplication, token: string) {
    return this.requests.post(this.url.PostSubstitute(), leave, { token });
  }

  /** The lessons of one day. It is written without leading zeros: "2026-7-1". */
  SubstitutionLeave(day: ByUser & { start_date: string; end_date: string }, token: string) {
    return this.requests.post(this.url.getPostSubstitution<SubstitutionDays>(), day, { token });
  }

  PermissionLeave(permission: PermissionApplication, token: string) {
    return this.requests.post(this.url.PostApplyPermission(), permission, { token });
  }

  getCompensationLeaveData(userId: string, token: string) {
    const address = this.url.getLeaveCompensationtypeUrl<CompensatoryLeaveTypes>(userId);
    return this.requests.get(address, { token });
  }

  applyCompensation(leave: CompensationApplication, token: string) {
    return this.requests.post(this.url.getApplyCompensationLeaveUrl(), leave, { token });
  }

  CancelLeave(leave: ByUser & { leave_id: Id }, token: string) {
    return this.requests.post(this.url.PostCancelLeave(), leave, { token });
  }

  CancelPermission(permission: ByUser & { permission_request_id: Id }, token: string) {
    return this.requests.post(this.url.PostCancelPermission(), permission, { token });
  }

  // Requests of colleagues

  EmpLeaveRequest(userId: string, token: string) {
    return this.requests.get(this.url.getLeaveRequest<IncomingLeaveRequests>(userId), { token });
  }

  EmpSubstituteRequest(userId: string, token: string) {
    return this.requests.get(this.url.getSubstituteRequest<SubstituteRequests>(userId), { token });
  }

  RequestLeave(answer: ByUser & { leave_request_id: Id; status: AnswerStatus }, token: string) {
    return this.requests.post(this.url.PostLeaveRequest(), answer, { token });
  }

  SubstituteLeave(
    answer: ByUser & { substitute_request_id: Id; status: AnswerStatus },
    token: string,
  ) {
    return this.requests.post(this.url.PostSubstitueequest(), answer, { token });
  }

  // Students

  stuLeaveTypes(user: ByUser, token: string) {
    return this.requests.post(this.url.getStuLeaveTypeUrl<StudentLeaveTypes>(), user, { token });
  }

  stuApplyLeave(leave: StudentLeaveApplication, token: string) {
    return this.requests.post(this.url.getStuPostLeaveUrl(), leave, { token });
  }

  stuLeaveList(user: ByUser, token: string) {
    return this.requests.post(this.url.getStudentLeaveUrl<OwnStudentLeaves>(), user, { token });
  }

  stuCancelLeave(leave: ByUser & { leave_id: Id }, token: string) {
    return this.requests.post(this.url.getLeaveCancelUrl(), leave, { token });
  }

  stuEmpLeaveList(user: ByUser, token: string) {
    return this.requests.post(this.url.getStuLeaveApprovalUrl<StudentLeaveRequests>(), user, {
      token,
    });
  }

  stuEmpLeaveApprove(answer: ByUser & { leave_id: Id; status: AnswerStatus }, token: string) {
    return this.requests.post(this.url.getLeaveApprovalUrl(), answer, { token });
  }
}
