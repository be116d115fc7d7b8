/*
 * Lists the stores of the institute and opens one of them on a tap. The store list is loaded
 * through loaded, and the template reads the same reply for the cards, for the retry element and
 * for the note about an empty list. That note waits for a reply, then appears if the status is
 * '400' or the list is missing or has no entries. Tapping a card passes only the store's id on,
 * and the next page loads its own data with it.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';

/** The institute's stores. */
@Component({
  selector: 'app-admin-expenses',
  imports: [
    EmptyNote,
    IonContent,
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header [title]="'expenses.expenses' | text" />

    <ion-content>
      @for (store of getstoredata.value()?.store_list; track $index) {
        <app-record-card
          title="{{ $index + 1 }}. {{ store.store_name }}"
          [aside]="'#' + store.store_code"
          (opened)="storedetails(store.store_id)"
        >
          <strong>{{ store.store_type }}</strong>
          @if (store.store_manager !== '') {
            <span>{{ 'expenses.manager' | text }}: {{ store.store_manager }}</span>
          }
          <span>{{ store.store_category }}</span>
        </app-record-card>
      }
      <app-try-again [list]="getstoredata" />
      @if (getstoredata.value(); as reply) {
        @if (reply.status === '400' || !reply.store_list?.length) {
          <app-empty-note [text]="'expenses.none' | text" />
        }
      }
    </ion-content>

    <app-switch-institute />
  `,
})
export class AdminExpensesPage {
  private readonly attend = inject(AdminDashboardProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * The request has no store or filter, only the user's id; the token travels as a separate
   * argument.
   */
  protected readonly getstoredata = loaded({
    ask: ({ uniqueid, access_token }) => this.attend.Storelist({ user_id: uniqueid }, access_token),
  });

  /**
   * The key storeid must stay spelled like the required input of AdminExpensesListPage.
   */
  protected storedetails(storeid: string) {
    return this.server.whenOnline(() => this.navigation.push('AdminExpensesListPage', { storeid }));
  }
}
