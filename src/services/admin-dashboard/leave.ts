import type { ApiResponse } from '../../core/requests';

export type LeaveStatus = 'Pending' | 'Approved' | 'Rejected';
/** An answer that is offered to the user. */
export type LeaveAnswer = 'Approve' | 'Reject';

/** An employee's application for leave, for somebody else to answer. */
export interface IncomingLeaveRequest {
  leave_request_id: string;
  leave_requested_emp_name: string;
  department_name: string;
  designation_name: string;
  applied_date: string;
  emp_leave_type: string;
  reason: string;
  start_date: string;
  end_date: string;
  max_leave: string;
  status: LeaveStatus;
  show_button: LeaveAnswer[];
}

export interface IncomingLeaveRequests extends ApiResponse {
  leave_request_list?: IncomingLeaveRequest[];
}

/** An employee's request to be away for some hours. */
export interface PermissionListEntry {
  permission_request_id: string;
  employee_name: string;
  department_name: string;
  designation_name: string;
  type: string;
  date: string;
  out_time: string;
  in_time: string;
  reason: string;
  status: LeaveStatus;
  approved_by: string;
  show_dropdown_action: LeaveAnswer[];
}

export interface PermissionRequests extends ApiResponse {
  permissions_request_list?: PermissionListEntry[];
}
