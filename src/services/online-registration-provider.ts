import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** Registration from outside the institute. */
@Service()
export class OnlineRegistrationProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** Whether the code is the one that was sent to the number. */
  checkCorrectOtp(body: { mobile: number; otp: number }) {
    return this.requests.post<ApiResponse>(this.url.validateCorrectOtpUrl(), body);
  }
}
