import { Service, inject } from '@angular/core';
import { Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** The one-time code with which a newcomer signs up. */
@Service()
export class SignupOtpProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** Has a code sent to the number. */
  otpGenearator(body: { country_code: string; mobile: number; email: string }) {
    return this.requests.post(this.url.getSignupOtpGenerateUrl(), body);
  }

  validateotpGenearator(body: { mobile: number; otp: number }) {
    return this.requests.post(this.url.validateCorrectOtpUrl(), body);
  }
}
