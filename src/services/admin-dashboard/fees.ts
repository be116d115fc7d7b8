import type { ApiResponse } from '../../core/requests';

export interface FeesReportRequest {
  user_id: string;
  /** The chosen classes. */
  course_id: readonly string[];
  /** The chosen sections, which only a single class can have. */
  batch_id: readonly string[];
  /** A day, or empty. */
  date: string;
}

export interface SectionOfClass {
  course_id: string;
  course_name: string;
  batch_id: string;
  batch_name: string;
}

export interface FeesReport extends ApiResponse {
  fees_paid_details?: (SectionOfClass & { paid_amount: string })[];
  fees_unpaid_details?: (SectionOfClass & { unpaid_amount: string })[];
  total_paid_amount?: string;
  total_unpaid_amount?: string;
}

export interface StudentFees {
  student_name: string;
  total_amount: string;
  amount_paid: string;
  amount_unpaid: string;
}

export interface SectionFees extends ApiResponse {
  fees_details?: StudentFees[];
}
