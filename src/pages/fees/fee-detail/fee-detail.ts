import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Detail, Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { Status } from '../../../components/status';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { signedIn } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { UrlProvider } from '../../../core/url-provider';
import type { FeeDetail } from '../../../services/fee-provider';
import { FeePayments } from '../fee-payments';
import { isPaid, stateOf } from '../fee-state';

/** One fee with its particulars. A parent pays what is open on the institute's web page. */
@Component({
  selector: 'app-fee-detail',
  imports: [Detail, Details, IonButton, IonContent, IonFooter, PageHeader, Status, TextPipe],
  templateUrl: './fee-detail.html',
  styles: `
    h2 {
      margin: 0 0 8px;
      font-size: var(--velo-text-large);
      font-weight: 650;
      overflow-wrap: anywhere;
    }

    app-status {
      margin-bottom: var(--velo-space);
    }
  `,
})
export class FeeDetailPage {
  private readonly navigation = inject(Navigation);
  private readonly payments = inject(FeePayments);
  private readonly url = inject(UrlProvider);
  protected readonly texts = inject(Texts);

  readonly fee = input.required<FeeDetail>();

  private readonly screen = this.navigation.here();
  private readonly user = signedIn();
  protected readonly isParent = computed(() => this.user()?.user_type === 'Parent');
  protected readonly isPaid = isPaid;
  protected readonly stateOf = stateOf;

  constructor() {
    const before = this.payments.closed();
    effect(() => {
      // What this screen shows is old then: the list has the new state.
      const isHere = this.navigation.stack().at(-1) === this.screen;
      if (this.payments.closed() !== before && isHere) {
        untracked(() => void this.navigation.leave(this.screen));
      }
    });
  }

  protected readonly openWithSystemBrowser = once(async () => {
    const uid = this.user()!.active_studentuid;
    const fee = new URLSearchParams({ uid, fcid: String(this.fee().cat_id) });
    const visit = this.payments.pay(`${this.url.payFeeUrl()}${fee}`);
    // In a browser the page may get lost among the tabs. Another tap shows it again, a double tap does not.
    await Promise.race([visit, new Promise((done) => setTimeout(done, 1000))]);
  });
}
