import type { ApiResponse } from '../../core/requests';

type Id = string | number;

/** A piece of work allotted for a maintenance request. */
export interface WorkAllocation {
  work_details: string;
  /** Who does it. */
  user: string;
  /** "Completed" once done. */
  status: string;
  feedback: string;
}

export interface MaintenanceIssue {
  maintenance_id: Id;
  subject: string;
  issue: string;
  status: 'Open' | 'Approved' | 'Closed' | 'Disapproved';
  created_by: string;
  date: string;
  approved_by: string[];
  approved_at: string[];
  work_allocation: WorkAllocation[];
}

export interface MaintenanceIssues extends ApiResponse {
  maintenance_issue_list?: MaintenanceIssue[];
}

/** The lists are of equal length: each row of work has its element in all three. */
export interface AllotWorkRequest {
  user_id: string;
  /** The `maintenance_id` of the issue. */
  maintenance_request_id: Id;
  work_details: string[];
  user: string[];
  feedback: string[];
}
