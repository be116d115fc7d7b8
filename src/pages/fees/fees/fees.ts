/*
 * Loads the fees of a student, or of the child a parent has chosen, and opens the detail of a fee
 * or of a payment made. When `FeePayments` counts another closed payment page, an effect asks for
 * the list again and keeps the promise of that renewal in `isCurrent`. A tap on a fee waits for
 * this promise before it looks the fee up, so the detail is not opened with figures from before
 * the payment.
 */
import { Component, computed, effect, inject, untracked } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { signedIn } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { type FeeDetail, type FeePayment, FeeProvider } from '../../../services/fee-provider';
import { FeePayments } from '../fee-payments';
import { isPaid, stateOf } from '../fee-state';

/** A student's fees, and what was paid. Notifications bring other roles too, who have none. */
@Component({
  selector: 'app-fees',
  imports: [EmptyNote, IonContent, PageHeader, RecordCard, Status, Tabs, TextPipe, TryAgain],
  templateUrl: './fees.html',
})
export class FeesPage {
  private readonly dfee = inject(FeeProvider);
  private readonly navigation = inject(Navigation);
  private readonly payments = inject(FeePayments);
  private readonly server = inject(Server);
  protected readonly texts = inject(Texts);

  private readonly screen = this.navigation.here();
  private readonly user = signedIn();
  private readonly hasFees = computed(() =>
    ['Student', 'Parent'].includes(this.user()?.user_type ?? ''),
  );
  protected readonly feeList = loaded({
    // Gives true or undefined, never false: roles without fees have no parameters to ask with.
    params: () => this.hasFees() || undefined,
    ask: ({ uniqueid, user_type, active_studentuid, access_token }) =>
      user_type === 'Parent'
        ? this.dfee.getParentFeeData(uniqueid, active_studentuid, access_token)
        : this.dfee.getFeeData(uniqueid, access_token),
    onEnter: true,
    crash: ['error in fees', 'getfeedata'],
  });
  /** Ends once the list tells of the latest payment: with false when it did not come. */
  private isCurrent = Promise.resolve(true);
  /** As long as something has to be paid, news are about that. */
  protected readonly newest = computed(() => {
    const reply = this.feeList.value();
    // Turns a yes or no into 1 or 0. One unpaid fee among three gives 0; all paid, or no fees at
    // all, gives 1, since `every` holds for an empty list.
    return reply && Number((reply.fee_details ?? []).every(isPaid));
  });

  protected readonly stateOf = stateOf;

  constructor() {
    // An effect runs once in any case, without a change. If the count is 2 when the page is
    // created, that first run finds 2 and does nothing; the next closing makes it 3 and renews the
    // list.
    const before = this.payments.closed();
    effect(() => {
      if (this.payments.closed() === before) return;
      // Keeps signals that are read while renewing from becoming triggers of this effect, which
      // would then ask again without a payment.
      untracked(() => {
        this.isCurrent = this.renew();
      });
    });
  }

  private async renew() {
    return !!(await this.feeList.fresh());
  }

  protected async feeDetail(tapped: FeeDetail) {
    // An old list still offers to pay what is paid: the tap waits for the new one.
    if (!(await this.isCurrent) && !(await (this.isCurrent = this.renew()))) return;
    // Read after the wait, for the list may have been replaced. Its entries can then be new
    // objects, so a tapped fee that is not among them is looked up by its `cat_id`.
    const fees = this.feeList.value()?.fee_details ?? [];
    const fee = fees.includes(tapped)
      ? tapped
      : fees.find(({ cat_id }) => cat_id === tapped.cat_id);
    // The fee may be gone from the new list, or the user may have left during the wait. Either way
    // the tap comes to nothing.
    if (!fee || this.navigation.here() !== this.screen) return;
    await this.server.whenOnline(() => this.navigation.push('FeeDetailPage', { fee }));
  }

  protected feepay(pay: FeePayment) {
    return this.server.whenOnline(() => this.navigation.push('FeePayHistoryPage', { pay }));
  }
}
