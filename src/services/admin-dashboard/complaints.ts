import type { ApiResponse } from '../../core/requests';

/** A complaint as an administrator sees it. */
export interface AdminComplaintRecord {
  complaint_id: string;
  subject: string;
  complaint: string;
  complaint_category: string;
  complaint_by: string;
  /** The student concerned, where a guardian complains. */
  student_name: string;
  date_created: string;
  /** Capitalised, unlike in the complaints that other roles see. */
  complaint_status: 'Open' | 'Close';
  /** Address of the attached file; empty without one. */
  file_link: string;
  file_name: string;
}

export interface AdminComplaints extends ApiResponse {
  student_complaints?: AdminComplaintRecord[];
  guardian_complaints?: AdminComplaintRecord[];
  employee_complaints?: AdminComplaintRecord[];
}

/** One entry of the talk about a complaint. */
export interface ComplaintFeedback {
  user_name: string;
  feedback: string;
  date: string;
}

export interface ComplaintThread extends ApiResponse {
  replies?: ComplaintFeedback[];
}
