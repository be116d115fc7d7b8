/*
 * Fetches a single payslip, picked by the `id` that the list of months hands over, for the
 * template to lay out. The `month` that comes with it takes no part in the request.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Detail, Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { PayslipProvider } from '../../../services/payslip-provider';

/** What an employee has earned in a month. */
@Component({
  selector: 'app-payslipdetails',
  imports: [Detail, Details, EmptyNote, IonContent, IonFooter, PageHeader, TextPipe],
  templateUrl: './payslipdetails.html',
  styles: `
    /* What one came for stays in view. */
    ion-footer {
      padding: 14px calc(2 * var(--velo-space)) calc(14px + env(safe-area-inset-bottom));
      background: var(--velo-paper);
      font-size: var(--velo-text-large);
      box-shadow: var(--velo-shadow);
    }
  `,
})
export class PayslipdetailsPage {
  private readonly dslip = inject(PayslipProvider);

  readonly id = input.required<string | number>();
  /** As the list names it: the payslip itself does not tell. */
  readonly month = input<string>();

  /**
   * `id` is read within `ask`, not while this field is set up. A required input has no value yet
   * during construction, and reading it there would throw.
   */
  protected readonly payslip = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dslip.getPayslipDetail(uniqueid, this.id(), access_token),
    crash: ['error in  paslipdetails', 'getpayslipdetail'],
  });
}
