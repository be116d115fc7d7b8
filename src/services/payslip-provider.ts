import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

export interface PayslipMonth {
  /** Of the payslip. */
  id: string | number;
  /** Its name, such as "May 2026". */
  month: string;
}

export interface PayslipList extends ApiResponse {
  payroll_list?: PayslipMonth[];
}

interface PayslipLine {
  name: string;
  amount: string | number;
}

export interface PayslipDetail extends ApiResponse {
  emp_details?: {
    name: string;
    department: string;
    designation: string;
    joining_date: string;
    effective_days: string | number;
    payable_days: string | number;
    total_days: string | number;
    leave_count: string | number;
  }[];
  earnings?: PayslipLine[];
  deductions?: PayslipLine[];
  /** Loss of pay. */
  lop_details?: { lop_name: string; amount: string | number }[];
  total?: string | number;
}

/** Requests about an employee's payslips. */
@Service()
export class PayslipProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getPayslipData(userId: string, token: string) {
    return this.requests.get(this.url.getPayslipList<PayslipList>(userId), { token });
  }

  getPayslipDetail(userId: string, payslipId: string | number, token: string) {
    const address = this.url.getPayslipDetails<PayslipDetail>(userId, payslipId);
    return this.requests.get(address, { token });
  }
}
