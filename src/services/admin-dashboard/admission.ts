import type { ApiResponse } from '../../core/requests';

export interface AdmissionSummaryRequest {
  user_id: string;
  /** A day, or empty. */
  date: string;
  /** Kind of application: "EF", "WF", or empty for both. */
  type: string;
  /** A class, or empty. */
  course_id: string;
  /** "1" for the first year, "2" for lateral entry. */
  course_type: string;
}

/** An enquiry, or an applicant. */
export interface OnlineApplicantEntry {
  online_applicant_id: string;
  applicant_name: string;
  online_application_number: string;
  online_application_type: string;
  course: string;
  status: string;
}

export interface DynamicReportGroup {
  dynamic_label: string;
  dynamic_data: { key: string; value: string }[];
}

/** The lists of enquiries and applicants, by what has become of them. */
export type ApplicantList =
  | 'pending_enquiries'
  | 'approved_enquiries'
  | 'application'
  | 'rejected_enquiries'
  | 'pending_applicants'
  | 'approved_applicants'
  | 'admission'
  | 'final_admission'
  | 'rejected_applicants'
  | 'course_changed_applicants'
  | 'cancel_request_applicants';

export interface OnlineAdmissionSummary extends ApiResponse {
  data?: Partial<Record<ApplicantList, OnlineApplicantEntry[]>> & {
    /** 2, as a number or as text, where there is lateral entry too. */
    course_type_count?: number | string;
    dynamic_report?: DynamicReportGroup[];
  };
}

export interface AdmissionPaymentsRequest {
  user_id: string;
  /** A day, or empty. */
  date: string;
  payment_type: string;
  /** "EF", "WF", or empty for both. */
  online_application_type: string;
  /** The `dynamic_label` of a report group, or empty. */
  category_type: string;
}

/** A payment of an applicant. */
export interface OnlineReportEntry {
  admission_number: string;
  student_name: string;
  course_name: string;
  online_application_number: string;
  online_application_type: string;
  payment_type: string;
  amount: string;
  date: string;
  created_by: string;
  categories: { fee_particular_name: string }[];
}

export interface OnlinePaymentReport extends ApiResponse {
  total_amount?: string;
  payment_report?: OnlineReportEntry[];
}

/** What the institute does with an applicant's own request. */
export interface ApplicantRequestDecision {
  user_id: string;
  online_applicant_id: string;
  /** 2 approves, 3 rejects. */
  status: 2 | 3;
}

/** The status of this reply is in `mstatus`; `status` tells how far the applicant has come. */
export interface ApplicantProfileReply {
  mstatus: string;
  message: string;
  profile?: { heading: string; data?: { title: string; value: string }[] | null }[];
  status?: { title: string; value: string }[];
}
