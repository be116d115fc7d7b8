import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { DynamicFormDescriptor } from './dynamic-field-provider';

export interface SubmittedScreen extends ApiResponse {
  /** Names the registration in what follows. */
  online_applicant_id?: string | number;
}

export interface CountryCodes extends ApiResponse {
  /** With dialling codes, such as "+91". */
  data?: { country_code: string; country_name: string }[];
}

/** A child who was registered. */
export interface Registration {
  applicant_id: string | number;
  applicant_name: string;
  guardian_name: string;
}

export interface Registrations extends ApiResponse {
  /** Some servers write the reason for a refusal here. */
  messsage?: string;
  admission_status?: Registration[];
}

/** How far an application has come. */
export interface AdmissionStatus {
  applicant_id: string | number;
  application_number?: string | null;
  application?: string;
  entrance_exam_fee?: string;
  interview?: { interview_type: string; interview_status: string }[];
  /** "Yes" where the family may answer. */
  show_approve_button?: string;
  show_disapprove_button?: string;
  show_apply_button?: string;
  reservation_fee?: string;
  applicant?: string;
  file_uploaded?: string;
}

export interface AdmissionStatusDetails extends ApiResponse {
  student_status?: AdmissionStatus;
}

/** Registration from outside the institute. */
@Service()
export class OnlineRegistrationProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** The form with which a child is registered. */
  getRegBasicInfo(userId: string, token: string) {
    const address = this.url.getregistrationBasicInfoUrl<DynamicFormDescriptor>(userId);
    return this.requests.get(address, { token });
  }

  /** Sends one screen of that form. */
  submitBasicInfoRequest(userId: string, form: FormData, token: string) {
    const address = this.url.getregSubmitBasicInfoUrl<SubmittedScreen>(userId);
    return this.requests.post(address, form, { token });
  }

  getParentOnlineAdmissionDetailsStatus(
    userId: string,
    request: { user_id: string },
    token: string,
  ) {
    const address = this.url.getOnlineAdmissionStatusUrl<Registrations>(userId);
    return this.requests.post(address, request, { token });
  }

  getAdmissionStatusDetails(userId: string, applicantId: string | number, token: string) {
    const address = this.url.getOnlineAdmissionStatusDetailsUrl<AdmissionStatusDetails>(
      userId,
      String(applicantId),
    );
    return this.requests.get(address, { token });
  }

  /** The family takes up what the institute offers: it applies, or accepts the place. */
  callParentApprovalApi(userId: string, applicantId: string | number, token: string) {
    const address = this.url.getParentApprovalApiUrl(userId, String(applicantId));
    return this.requests.get(address, { token });
  }

  callParentDisApprovalApi(userId: string, applicantId: string | number, token: string) {
    const address = this.url.getParentDisApprovalApiUrl(userId, String(applicantId));
    return this.requests.get(address, { token });
  }

  getCountryCode1(userId: string, token: string) {
    return this.requests.get(this.url.getCountryCodeUrl<CountryCodes>(userId), { token });
  }

  /** Whether the code is the one that was sent to the number. */
  checkCorrectOtp(body: { mobile: number; otp: number }) {
    return this.requests.post(this.url.validateCorrectOtpUrl(), body);
  }
}
