import { Service, inject } from '@angular/core';
import { Requests } from '../core/requests';
import { Session } from '../core/session';
import { UrlProvider } from '../core/url-provider';

/** Changes the password of whoever is signed in. The current one alone proves who asks. */
@Service()
export class ChangePasswordProvider {
  private readonly requests = inject(Requests);
  private readonly session = inject(Session);
  private readonly url = inject(UrlProvider);

  async changePassword(body: { user_password: string; new_pass: string }) {
    const { uniqueid } = await this.session.read('uniqueid');
    return this.requests.post(this.url.getChangePwd(uniqueid), body);
  }
}
