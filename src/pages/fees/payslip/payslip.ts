import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { type PayslipMonth, PayslipProvider } from '../../../services/payslip-provider';

/** The months for which an employee has a payslip. */
@Component({
  selector: 'app-payslip',
  imports: [EmptyNote, IonContent, PageHeader, RecordCard, SwitchInstituteComponent, TextPipe],
  template: `
    <app-page-header [title]="'payslip.title' | text" />

    <ion-content>
      @if (payslip.value(); as reply) {
        @for (month of reply.payroll_list; track month.id) {
          <app-record-card
            [title]="('payslip.month' | text) + ' : ' + month.month"
            (opened)="payslipdetails(month)"
          />
        }
        @if (reply.status === '400') {
          <app-empty-note [text]="'payslip.none' | text" icon="cash" />
        }
      }
    </ion-content>

    <app-switch-institute />
  `,
})
export class PayslipPage {
  private readonly dslip = inject(PayslipProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  protected readonly payslip = loaded({
    ask: ({ uniqueid, access_token }) => this.dslip.getPayslipData(uniqueid, access_token),
    crash: ['error in  payslip', 'getpayslipdata'],
  });

  protected payslipdetails({ id, month }: PayslipMonth) {
    return this.server.whenOnline(() => this.navigation.push('PayslipdetailsPage', { id, month }));
  }
}
