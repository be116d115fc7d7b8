import type { ApiResponse } from '../../core/requests';

export interface EmployeeMemo {
  memo_id: string;
  employee_name: string;
  no_of_memo_days: string;
  /** A whole date, despite its name. */
  month_year: string;
  amount: string;
  reason: string;
}

/** Empty fields ask for every memo. */
export type MemoListRequest = Pick<
  EmployeeMemo,
  'employee_name' | 'no_of_memo_days' | 'month_year' | 'reason'
>;

export interface MemoList extends ApiResponse {
  memo_list?: EmployeeMemo[];
}

export interface SaveMemoRequest {
  /** 1 creates, 2 changes. */
  status: 1 | 2;
  /** The changed memo; none for a new one. */
  memo_id: string[];
  employee_id: readonly string[];
  month_year: string;
  amount: string;
  no_of_memo_days: string;
  reason: string;
}

/** The ids say what is deleted; the rest is the memo selected last. */
export interface DeleteMemosRequest extends Omit<EmployeeMemo, 'memo_id'> {
  status: 3;
  memo_id: string[];
  /** The mark of a selected memo. */
  color: boolean;
}

export interface MemoEmployees extends ApiResponse {
  employee_ist?: { employee_id: string; employee_name: string }[];
}
