import { Component, computed, inject, resource } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Tabs } from '../../../components/tabs/tabs';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { type FeeDetail, type FeePayment, FeeProvider } from '../../../services/fee-provider';

/** A student's fees, and what was paid. Notifications bring other roles too, who have none. */
@Component({
  selector: 'app-fees',
  imports: [EmptyNote, IonContent, PageHeader, RecordCard, Tabs, TextPipe],
  templateUrl: './fees.html',
})
export class FeesPage {
  private readonly dfee = inject(FeeProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  private readonly user = resource({ loader: () => this.session.user() });
  private readonly hasFees = computed(() =>
    ['Student', 'Parent'].includes(this.user.value()?.user_type ?? ''),
  );
  protected readonly feeList = loaded({
    params: () => this.hasFees() || undefined,
    ask: ({ uniqueid, user_type, active_studentuid, access_token }) =>
      user_type === 'Parent'
        ? this.dfee.getParentFeeData(uniqueid, active_studentuid, access_token)
        : this.dfee.getFeeData(uniqueid, access_token),
    // A parent may have paid meanwhile.
    onEnter: true,
    crash: ['error in fees', 'getfeedata'],
  });

  protected feeDetail(fee: FeeDetail) {
    return this.server.whenOnline(() => this.navigation.push('FeeDetailPage', { fee }));
  }

  protected feepay(pay: FeePayment) {
    return this.server.whenOnline(() => this.navigation.push('FeePayHistoryPage', { pay }));
  }
}
