import { Service, inject, signal } from '@angular/core';
import { Links } from '../../core/links';

/**
 * Payments on the institute's web page. In browsers that is a tab of its own: the user may go on in the
 * app while it is open.
 */
@Service()
export class FeePayments {
  private readonly links = inject(Links);

  /** So many pages were closed. What was known of fees before is old by then. */
  readonly closed = signal(0);

  /** Ends once the user has closed the page, which does not tell what came of the payment. */
  async pay(address: string) {
    if (await this.links.visitPage(address)) this.closed.update((count) => count + 1);
  }
}
