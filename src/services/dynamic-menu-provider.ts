import { Service, inject } from '@angular/core';
import type { DynamicMenuDetails } from '../core/dynamic-menu-details';
import { Requests } from '../core/requests';
import type { UserType } from '../core/session';
import { UrlProvider } from '../core/url-provider';

/** Fetches what the institute's server sets for a role. */
@Service()
export class DynamicMenuProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** An institute switch sends the bare word "Admin", whatever the user's role. */
  createDynamicMenu(userId: string, body: { user_type: UserType } | 'Admin') {
    return this.requests.post(this.url.getDynamicMenuUrl<DynamicMenuDetails>(userId), body, {
      first: body !== 'Admin',
    });
  }

  getAppVersionCode(code: string) {
    return this.requests.get(this.url.getVersionCode(code));
  }
}
