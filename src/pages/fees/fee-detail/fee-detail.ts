import { Component, computed, inject, input, resource } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { Links } from '../../../core/links';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { UrlProvider } from '../../../core/url-provider';
import type { FeeDetail } from '../../../services/fee-provider';

/** One fee with its particulars. A parent pays what is open on the institute's web page. */
@Component({
  selector: 'app-fee-detail',
  imports: [Detail, Details, IonButton, IonContent, PageHeader, TextPipe],
  templateUrl: './fee-detail.html',
})
export class FeeDetailPage {
  private readonly links = inject(Links);
  private readonly navigation = inject(Navigation);
  private readonly session = inject(Session);
  private readonly url = inject(UrlProvider);

  readonly fee = input.required<FeeDetail>();

  private readonly screen = this.navigation.here();
  private readonly user = resource({ loader: () => this.session.user() });
  protected readonly isParent = computed(() => this.user.value()?.user_type === 'Parent');
  /** Servers write it as 0, "0", "0.00" or "". */
  protected readonly isPaid = computed(() => Number(this.fee().unpaid ?? NaN) === 0);

  protected readonly openWithSystemBrowser = once(async () => {
    const uid = this.user.value()!.active_studentuid;
    const fee = new URLSearchParams({ uid, fcid: String(this.fee().cat_id) });
    // The page tells nothing of the payment: the list asks again.
    if (await this.links.visitPage(`${this.url.payFeeUrl()}${fee}`)) {
      await this.navigation.leave(this.screen);
    }
  });
}
