import type { ApiResponse } from '../../core/requests';

/** A book that somebody borrowed. */
export interface BorrowRecord {
  id: string;
  book_name: string;
  borrowed_user_name: string;
  user_type: string;
  subject: string;
  issue_date: string;
  due_date: string;
  /** Exactly "yes" once it is back. */
  returned: string;
}

export interface BorrowedBooks extends ApiResponse {
  book_borrowed_details?: BorrowRecord[];
}
