import type { ApiResponse } from '../../core/requests';

/** Narrows the collection report down. An empty field does not. */
export interface CollectionRequest {
  user_id: string;
  transaction_id: string;
  admission_no: string;
  batch_id: string;
  student_name: string;
  /** A fee category. */
  category: string;
  /** One of its particulars. The odd spelling is the server's. */
  fee_datails: string;
  from_date: string;
  to_date: string;
  payment_type: string;
  /** The `dynamic_label` of a group in the summary of online admission. */
  category_type: string;
}

/** What a student has paid for one fee. */
export interface FeeTransaction {
  transaction_id: string;
  total_amount: string;
  admission_no: string;
  student_name: string;
  course_name_and_batch_name: string;
  category?: { fee_particular_name: string; fee_particular_amount: string }[];
  payment_history?: {
    transaction_id: string;
    date: string;
    category_name_list?: { category_name: string }[];
    fees_details?: { particular_name: string; particular_amount: string }[];
    payment_type: string;
    amount: string;
    charges: string;
    total_amount: string;
  }[];
}

export interface CollectionReport extends ApiResponse {
  total_amount?: string;
  total_paid_amount?: string;
  total_unpaid_amount?: string;
  fee_transactions_list?: FeeTransaction[];
}

export interface OverdueRequest {
  user_id: string;
  /** Several sections, or the only one. */
  batch_id: readonly string[] | string;
  /** "" for all. */
  fees_category_id: readonly string[] | '';
}

export interface OverdueReport extends ApiResponse {
  /** By section. */
  overdue_transactions_list?: {
    course_and_batch_name: string;
    data?: {
      admission_no: string;
      student_name: string;
      guardian_name: string;
      category_name: string;
      amount: string;
    }[];
  }[];
}

/** What a section can be charged for. */
export interface SectionFeeCategories extends ApiResponse {
  fee_category_list?: { fee_category_id: string; fee_category_name: string }[];
}

export interface CategoryRequest {
  user_id: string;
  batch_id: string;
  fees_category_id: string;
}

export interface CategoryReport extends ApiResponse {
  total_collected_amount?: string;
  total_paid_amount?: string;
  total_unpaid_amount?: string;
  collection_details?: {
    student_name: string;
    student_no: string;
    total_collection: string;
    paid_amount: string;
    unpaid_amount: string;
  }[];
}

export interface CancelledReceipt {
  id: string;
  date: string;
  particulars: string;
  total_amount: string;
  /** "-" when none was given. */
  reason: string;
  cancelled_by: string;
  /** "Receipt cancelled", or "pending_cancel_receipt" while it waits for approval. */
  status: string;
}

export interface CancelledReceipts extends ApiResponse {
  cancel_list?: CancelledReceipt[];
}

/** The slips of what was paid into the institute's bank account. */
export interface UploadedChallans extends ApiResponse {
  challan_list?: {
    /** Spelled as the server spells it. */
    from_data: string;
    to_date: string;
    deposited_date: string;
    payment_mode: string;
    amount: string;
    /** Address of the slip's photo or video. */
    challan_document: string;
  }[];
}

export interface FeeCategory {
  id: string;
  category_name: string;
  fee_particulars?: { fee_particular_id: string; fee_particular_name: string }[];
}

export interface FeeCategories extends ApiResponse {
  category_list?: FeeCategory[];
}

export interface PaymentTypes extends ApiResponse {
  payment_list?: { id: string; payment_type_name: string }[];
}
