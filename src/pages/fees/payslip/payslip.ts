/*
 * Asks for the payslips of whoever is signed in and shows one row for each month in the reply. A
 * tap on a row opens the payslip itself on a page of its own, which gets the `id` and the name of
 * the month.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { type PayslipMonth, PayslipProvider } from '../../../services/payslip-provider';

/** The months for which an employee has a payslip. */
@Component({
  selector: 'app-payslip',
  imports: [
    EmptyNote,
    IonContent,
    IonItem,
    IonLabel,
    IonList,
    PageHeader,
    SwitchInstituteComponent,
    TextPipe,
  ],
  template: `
    <app-page-header [title]="'payslip.title' | text" />

    <ion-content>
      @if (payslip.value(); as reply) {
        <ion-list lines="full">
          @for (month of reply.payroll_list; track month.id) {
            <ion-item button [detail]="true" (click)="payslipdetails(month)">
              <ion-label>
                <small>{{ 'payslip.month' | text }} : </small>{{ month.month }}
              </ion-label>
            </ion-item>
          }
        </ion-list>
        @if (!reply.payroll_list?.length) {
          <app-empty-note [text]="'payslip.none' | text" icon="cash" />
        }
      }
    </ion-content>

    <app-switch-institute />
  `,
  styles: `
    ion-list {
      padding: 0;
    }

    ion-item {
      --min-height: 56px;
      font-weight: 600;
    }

    small {
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-small);
      font-weight: 400;
    }
  `,
})
export class PayslipPage {
  private readonly dslip = inject(PayslipProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * The content stays blank until this has a value. After that a reply with an empty
   * `payroll_list`, or with none, draws no rows and brings up the note instead; the template
   * allows for a missing list in both places.
   */
  protected readonly payslip = loaded({
    ask: ({ uniqueid, access_token }) => this.dslip.getPayslipData(uniqueid, access_token),
    crash: ['error in  payslip', 'getpayslipdata'],
  });

  /**
   * Takes two fields out of the row, not the whole entry: `id` is what the next page asks the
   * server with, and `month` goes along because the reply there does not name it.
   */
  protected payslipdetails({ id, month }: PayslipMonth) {
    // The step to the next page is handed over as a function, not carried out here, so that
    // `whenOnline` can decide whether it is taken.
    return this.server.whenOnline(() => this.navigation.push('PayslipdetailsPage', { id, month }));
  }
}
