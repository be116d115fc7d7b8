/*
 * Shows one payment with the particulars it covered, and opens its printable receipt as a web
 * page. The payment comes in as an input; its two ids are used to ask for the particulars, through
 * a different call for parents than for other users. The date is derived from the payment itself
 * and does not wait for that reply.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Detail, Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { dayIn } from '../../../core/dates';
import { Links } from '../../../core/links';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { UrlProvider } from '../../../core/url-provider';
import { type FeePayment, FeeProvider } from '../../../services/fee-provider';

/** A payment: what it was for, and its receipt. */
@Component({
  selector: 'app-fee-pay-history',
  imports: [Detail, Details, IonButton, IonContent, IonFooter, PageHeader, TextPipe],
  templateUrl: './fee-pay-history.html',
})
export class FeePayHistoryPage {
  private readonly dfee = inject(FeeProvider);
  private readonly links = inject(Links);
  private readonly url = inject(UrlProvider);

  readonly pay = input.required<FeePayment>();

  /** "07-05-2019". Rearranged as text, since a date would shift with the time zone. */
  protected readonly date = computed(() => {
    const date = this.pay().date ?? '';
    // A day of "2019-05-07" is split, reversed and joined to "07-05-2019". If `dayIn` finds no day
    // and returns an empty text, the date is shown as it came.
    return dayIn(date).split('-').reverse().join('-') || date;
  });
  protected readonly fee = loaded({
    ask: ({ uniqueid, user_type, access_token }) => {
      // The ids are read from the input inside `ask`, not while the field is initialised, when the
      // required input has no value yet.
      const { invoice_id, transaction_id } = this.pay();
      const request = { invoice_id, transaction_id };
      return user_type === 'Parent'
        ? this.dfee.getParentFeeParticularsData(uniqueid, request, access_token)
        : this.dfee.getFeeParticularsData(uniqueid, request, access_token);
    },
    crash: ['error in feeDetail ', 'getfeeparticulars'],
  });
  /**
   * Undefined until a reply has arrived, so the template has to allow for that.
   */
  protected readonly paid = computed(() => this.fee.value()?.paid_particulars);

  protected openWithSystemBrowser(transactionId: string | number) {
    return this.links.openPage(this.url.printreciptUrl(transactionId));
  }
}
