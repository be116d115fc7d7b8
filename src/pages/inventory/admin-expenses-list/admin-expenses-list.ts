import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { Tabs } from '../../../components/tabs/tabs';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { StoreOrders } from './store-orders';
import { StoreRecords } from './store-records';

const namesOf = (names: readonly string[]) => names.map((name) => ({ value: name, label: name }));

/** What a store has, wants, orders, receives and sells. The sales are those of all stores. */
@Component({
  selector: 'app-admin-expenses-list',
  imports: [
    DateField,
    EmptyNote,
    IonContent,
    PageHeader,
    RecordCard,
    SelectField,
    StoreOrders,
    Tabs,
    TextPipe,
  ],
  templateUrl: './admin-expenses-list.html',
})
export class AdminExpensesListPage {
  private readonly attend = inject(AdminDashboardProvider);
  protected readonly records = inject(StoreRecords);

  readonly storeid = input.required<string>();

  protected readonly item_category_name = signal('');
  protected readonly sellable = signal('');
  protected readonly recurring = signal('');
  protected readonly yesOrNo = namesOf(['Yes', 'No']);

  protected readonly items = loaded({
    params: () => ({
      store_id: this.storeid(),
      item_category_name: this.item_category_name(),
      sellable: this.sellable(),
      recurring: this.recurring(),
    }),
    ask: ({ uniqueid, access_token }, filter) => {
      const unused = { item_code: '', available_qty: '', minimum_qty: '', unit_price: '' };
      const request = { user_id: uniqueid, item_name: '', ...unused, ...filter };
      return this.attend.Storeitem(request, access_token);
    },
  });
  /** A filtered list names only some of them, so those seen before stay. */
  private readonly catename = linkedSignal<readonly string[], readonly string[]>({
    source: () =>
      (this.items.value()?.store_item_list ?? []).map((item) => item.item_category_name),
    computation: (names, previous) => [...new Set([...(previous?.value ?? []), ...names])],
  });
  protected readonly categories = computed(() => namesOf(this.catename()));

  private readonly getstatusdata = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.attend.StorestatusList({ user_id: uniqueid }, access_token),
    waiting: false,
  });
  protected readonly statuses = computed(() =>
    (this.getstatusdata.value()?.status_list ?? []).map(({ status_id, status_name }) => ({
      value: status_id,
      label: status_name,
    })),
  );

  protected readonly receivedFrom = signal('');
  protected readonly receivedTo = signal('');
  protected readonly receipts = loaded({
    params: () => ({
      from_date: this.receivedFrom(),
      to_date: this.receivedTo(),
      store_id: this.storeid(),
    }),
    ask: ({ uniqueid, access_token }, filter) =>
      this.attend.GRNlist({ user_id: uniqueid, ...filter }, access_token),
    waiting: false,
  });

  protected readonly soldFrom = signal('');
  protected readonly soldTo = signal('');
  /** The last day waits for the first. */
  private readonly soldUntil = computed(() => this.soldFrom() && this.soldTo());
  protected readonly sales = loaded({
    params: () => ({ from_date: this.soldFrom(), to_date: this.soldUntil() }),
    ask: ({ uniqueid, access_token }, period) =>
      this.attend.SalesReport({ user_id: uniqueid, ...period }, access_token),
    waiting: false,
  });

  /** The filters of the items end when the user turns to another list. */
  protected clearFilters() {
    this.item_category_name.set('');
    this.sellable.set('');
    this.recurring.set('');
  }
}
