import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { CountryCodes } from './online-registration-provider';

type Id = string | number;

/** Asks for a one-time code. */
export interface MobileRegistration {
  /** The guardian. */
  p_id: string | null;
  email: string;
  mobile: string;
  country_code: string;
}

export interface AdmissionRequest {
  p_id: string | null;
  otp: string;
  guardian_name: string;
  applicant_name: string;
  class: string;
}

export interface AcceptedCode extends ApiResponse {
  online_applicant_id?: Id;
}

export interface SubmittedApplication extends ApiResponse {
  online_application_number?: Id;
}

interface Named {
  id: Id;
  name: string;
}

export interface StudentClasses extends ApiResponse {
  class?: Named[];
}

export interface StudentCategories extends ApiResponse {
  student_category?: { stu_category_id: Id; stu_category_name: string }[];
}

export interface StudentTitles extends ApiResponse {
  data?: Named[];
}

export interface StudentGenders extends ApiResponse {
  gender?: Named[];
}

export interface StudentReligions extends ApiResponse {
  religion?: Named[];
}

export interface StudentPlaces extends ApiResponse {
  country?: {
    country_id: Id;
    country_name: string;
    state?: {
      state_id: Id;
      state_name: string;
      city?: { city_id: Id; city_name: string }[];
    }[];
  }[];
}

/** Requests about an admission that begins with a mobile number. */
@Service()
export class NewAdmissionProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** Sends a one-time code to the number. */
  onlineregistration(registration: MobileRegistration, userId: string, token: string) {
    const address = this.url.getOtpGenerateUrl(userId);
    return this.requests.post(address, registration, { token });
  }

  checkCorrectOtp(code: { p_id: string | null; otp: string }, token: string) {
    return this.requests.post(this.url.getCorrectOtpUrl<AcceptedCode>(), code, { token });
  }

  getRegistrationSubmitData(request: AdmissionRequest, token: string) {
    return this.requests.post(this.url.getRegistrationSubmitUrl(), request, { token });
  }

  /** Whether the fee has been paid. */
  getOnlineAdmissionPaymentStatus(userId: string, code: string, token: string) {
    return this.requests.get(this.url.getPaymentStatusUrl(userId, code), { token });
  }

  submitOnlineAdmissionRequest(userId: string, form: FormData, token: string) {
    const address = this.url.getOnlineAdmissionFormSubmitUrl<SubmittedApplication>(userId);
    return this.requests.post(address, form, { token });
  }

  getCountryCode1(userId: string, token: string) {
    return this.requests.get(this.url.getCountryCodeUrl<CountryCodes>(userId), { token });
  }

  getStudentClassName(userId: string, token: string) {
    const address = this.url.onlineAdmissionGetClassUrl<StudentClasses>(userId);
    return this.requests.get(address, { token });
  }

  getStudCategory(userId: string, token: string) {
    return this.requests.get(this.url.getStudCategoryUrl<StudentCategories>(userId), { token });
  }

  getStudTitle(userId: string, token: string) {
    return this.requests.get(this.url.getStudTitleUrl<StudentTitles>(userId), { token });
  }

  getStudGender(userId: string, token: string) {
    return this.requests.get(this.url.getStudGenderUrl<StudentGenders>(userId), { token });
  }

  getStudReligion(userId: string, token: string) {
    return this.requests.get(this.url.getReligionUrl<StudentReligions>(userId), { token });
  }

  getStudPlace(userId: string, token: string) {
    return this.requests.get(this.url.getPlaceUrl<StudentPlaces>(userId), { token });
  }
}
