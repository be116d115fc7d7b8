import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** A fee that a student is charged. */
export interface FeeDetail {
  cat_id: string | number;
  /** Once all is paid, the number of the receipt. */
  invoice_id: string | number;
  category_name: string;
  total: string | number;
  paid: string | number;
  unpaid?: string | number;
  start_date: string;
  end_date: string;
  due_date: string;
  fee_details_categories?: { fee_particular: string; particular_amount: string | number }[];
}

export interface FeePayment {
  invoice_id: string | number;
  /** Names the payment, and its receipt. */
  transaction_id: string | number;
  category_name: string;
  payment_type: string;
  date?: string | null;
}

export interface FeeSummary extends ApiResponse {
  fee_details?: FeeDetail[];
  payment_history?: FeePayment[];
}

type ParticularsRequest = Pick<FeePayment, 'invoice_id' | 'transaction_id'>;

/** What a payment was for. */
export interface PaidParticulars extends ApiResponse {
  paid_particulars?: {
    particulars?: { particular: string; amount: string | number }[];
    total_paidfees?: string | number;
  };
}

/** Requests about a student's own fees. */
@Service()
export class FeeProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getFeeData(userId: string, token: string) {
    return this.requests.get(this.url.getFeeUrl<FeeSummary>(userId), { token });
  }

  getParentFeeData(userId: string, studentId: string, token: string) {
    return this.requests.get(this.url.getParentFeeUrl<FeeSummary>(userId, studentId), { token });
  }

  getFeeParticularsData(userId: string, request: ParticularsRequest, token: string) {
    const address = this.url.getFeeParticularsUrl<PaidParticulars>(userId);
    return this.requests.post(address, request, { token });
  }

  getParentFeeParticularsData(userId: string, request: ParticularsRequest, token: string) {
    const address = this.url.getParentFeeParticularsUrl<PaidParticulars>(userId);
    return this.requests.post(address, request, { token });
  }
}
