/*
 * Gathers the data behind one store's lists: items, order statuses, receipts and sales. Each
 * filtered source asks the server with its current filters, and unroll takes the rows out of the
 * latest reply for display. The category choices grow out of the item replies themselves, while
 * the statuses come from a request of their own. Rows are opened through the shared StoreRecords
 * service.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { filtered } from '../../../core/filtered';
import { loaded } from '../../../core/loaded';
import { stateWords } from '../../../core/states';
import { TextPipe } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { StoreOrders } from './store-orders';
import { StoreRecords } from './store-records';

/**
 * The name is both value and label, so the text that the user picks is exactly what a filter
 * sends.
 */
const namesOf = (names: readonly string[]) => names.map((name) => ({ value: name, label: name }));

/**
 * Start values of the item filters, and what clearFilters puts back. The keys are spread straight
 * into the request, so they must keep the server's field names.
 */
const anyItem = { item_category_name: '', sellable: '', recurring: '' };
const anyDay = { from_date: '', to_date: '' };

/** What a store has, wants, orders, receives and sells. The sales are those of all stores. */
@Component({
  selector: 'app-admin-expenses-list',
  imports: [
    DateField,
    EmptyNote,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    SelectField,
    StoreOrders,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-expenses-list.html',
})
export class AdminExpensesListPage {
  private readonly attend = inject(AdminDashboardProvider);
  protected readonly records = inject(StoreRecords);

  /**
   * AdminExpensesPage passes it under this same name when a store is opened.
   */
  readonly storeid = input.required<string>();

  protected readonly yesOrNo = namesOf(['Yes', 'No']);

  protected readonly items = filtered({
    filters: anyItem,
    // The request names every item field, also those without a filter here. The filters are spread
    // last, so a filter added under one of the unused names would win over its fixed value.
    ask: ({ uniqueid, access_token }, filters) => {
      const unused = { item_code: '', available_qty: '', minimum_qty: '', unit_price: '' };
      const store_id = this.storeid();
      const request = { user_id: uniqueid, store_id, item_name: '', ...unused, ...filters };
      return this.attend.Storeitem(request, access_token);
    },
  });
  protected readonly stock = unroll(() => this.items.value()?.store_item_list);
  /** A filtered list names only some of them, so those seen before stay. */
  private readonly catename = linkedSignal<readonly string[], readonly string[]>({
    source: () =>
      (this.items.value()?.store_item_list ?? []).map((item) => item.item_category_name),
    // The old names come first and the Set drops repeats: after A, B, A the list is A, B, and a
    // reply filtered to B leaves it at A, B. While there is no reply, nothing is added and nothing
    // is lost.
    computation: (names, previous) => [...new Set([...(previous?.value ?? []), ...names])],
  });
  protected readonly categories = computed(() => namesOf(this.catename()));

  private readonly getstatusdata = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.attend.StorestatusList({ user_id: uniqueid }, access_token),
    waiting: false,
  });
  private readonly wordFor = stateWords();
  /**
   * The id is what a filter sends; only the label goes through wordFor. Without a reply the list
   * is empty.
   */
  protected readonly statuses = computed(() =>
    (this.getstatusdata.value()?.status_list ?? []).map(({ status_id, status_name }) => ({
      value: status_id,
      label: this.wordFor(status_name),
    })),
  );

  protected readonly receipts = filtered({
    filters: anyDay,
    ask: ({ uniqueid, access_token }, period) =>
      this.attend.GRNlist({ user_id: uniqueid, ...period, store_id: this.storeid() }, access_token),
    waiting: false,
  });
  protected readonly received = unroll(() => this.receipts.value()?.grn_list);

  protected readonly sales = filtered({
    filters: anyDay,
    // A last day goes out only together with a first day: if from_date is empty, the && passes
    // that empty value on as to_date too.
    ask: ({ uniqueid, access_token }, { from_date, to_date }) =>
      this.attend.SalesReport(
        { user_id: uniqueid, from_date, to_date: from_date && to_date },
        access_token,
      ),
    waiting: false,
  });
  protected readonly sold = unroll(() => this.sales.value()?.trans_item_list);
  /**
   * Follows the filter but can be set by itself, so a last day can be held here before it becomes
   * part of a request.
   */
  protected readonly soldUntil = linkedSignal(() => this.sales.filters().to_date);

  /** The last day waits for the first. */
  protected sellUntil(to_date: string) {
    this.soldUntil.set(to_date);
    // Without a first day the choice stays in soldUntil and the filters are left as they are.
    if (this.sales.filters().from_date) this.sales.filter({ to_date });
  }

  /** The filters of the items end when the user turns to another list. */
  protected clearFilters() {
    // The check avoids filtering again when no item filter is set. The filters of receipts and
    // sales are not touched.
    if (Object.values(this.items.filters()).some(Boolean)) this.items.filter(anyItem);
  }
}
