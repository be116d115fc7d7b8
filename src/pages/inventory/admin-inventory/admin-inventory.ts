/*
 * Loads the lists behind the seven tabs of the inventory and opens the pages for details and for
 * new entries. Six lists are loaded alike through list, while the budget requests depend on a
 * chosen category: the categories arrive, category_id takes the first, and budgets asks for that
 * one. The locations are regrouped by department, of which one at a time is unfolded. The open
 * tab's place decides whether something can be added and which title the create page receives.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import type { Tone } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import type { InventoryList as Reply } from '../../../services/admin-dashboard/inventory';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { InventoryList } from './inventory-list';

/** By the place of the tab. */
const newEntries: Partial<Record<number, TextKey>> = {
  1: 'admin_inventory.new_category',
  2: 'admin_inventory.new_location',
  3: 'admin_inventory.new_vendor',
};

/** What the institute owns, where it is, who sells it, and what is asked for. */
@Component({
  selector: 'app-admin-inventory',
  imports: [
    EmptyNote,
    FloatingButton,
    InventoryList,
    IonContent,
    PageHeader,
    RecordCard,
    SelectField,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-inventory.html',
})
export class AdminInventoryPage {
  private readonly attend = inject(AdminDashboardProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  /**
   * The order matters: the places 1 to 3 must match newEntries. The texts of these tabs also tell
   * AdminInventoryCreatePage what to create, so the keys for categories and vendors must be the
   * ones it compares with.
   */
  protected readonly tabs = computed(() => [
    this.texts.get('admin_inventory.items'),
    this.texts.get('complain-details.category'),
    this.texts.get('admin_inventory.item_loc'),
    this.texts.get('admin_inventory.vendors'),
    this.texts.get('admin_inventory.bud_req'),
    this.texts.get('admin_inventory.newitem'),
    this.texts.get('admin_inventory.request'),
  ]);
  /**
   * Counted from 0, so the page opens on the items.
   */
  protected readonly tabindex = signal(0);
  /** What can be added to the list that is open, if anything. */
  protected readonly newEntry = computed(() => newEntries[this.tabindex()]);

  /**
   * The only list that sets waiting to true; the others take the default of list.
   */
  protected readonly items = this.list((request, token) => this.attend.Itemlist(request, token), {
    waiting: true,
  });
  protected readonly categories = this.list((request, token) =>
    this.attend.invencatlist(request, token),
  );
  protected readonly locations = this.list((request, token) =>
    this.attend.Itemlocationlist(request, token),
  );
  protected readonly vendors = this.list((request, token) =>
    this.attend.vendorlist(request, token),
  );
  protected readonly newItems = this.list((request, token) =>
    this.attend.invenNewItem(request, token),
  );
  protected readonly wishes = this.list((request, token) =>
    this.attend.InvenReqList(request, token),
  );

  protected readonly categoryOptions = computed(() =>
    (this.categories.value()?.data ?? []).map(({ category_id, category_name }) => ({
      value: category_id,
      label: category_name,
    })),
  );
  /** Each time the categories arrive, it is the first. */
  protected readonly category_id = linkedSignal(() =>
    String(this.categories.value()?.data?.[0]?.category_id ?? ''),
  );
  protected readonly budgets = loaded({
    // An empty id becomes undefined, so ask is given a real category. As the signal is read here,
    // choosing another category changes the parameter of the load.
    params: () => this.category_id() || undefined,
    ask: ({ uniqueid: user_id, access_token }, category_id) =>
      this.attend.Budgetrequestlist({ user_id, category_id }, access_token),
    onEnter: true,
    offline: 'ask',
    waiting: false,
  });

  /**
   * Undefined means that no reply has come yet, while an empty array means that there is nothing
   * to show, which includes any status other than '200'.
   */
  protected readonly departments = computed(() => {
    const reply = this.locations.value();
    if (!reply) return undefined;
    const places = reply.status === '200' ? (reply.data ?? []) : [];
    // The Set keeps each department once, in order of first appearance. Locations x in A, y in B
    // and z in A give A with x and z, then B with y.
    return [...new Set(places.map(({ department_name }) => department_name))].map((name) => ({
      name,
      locations: places.filter(({ department_name }) => department_name === name),
    }));
  });
  /** Name of the one department whose locations show. */
  protected readonly showLevel1 = signal<string | undefined>(undefined);

  protected toggleLevel1(name: string) {
    // A second tap on the open department closes it; a tap on another opens that one and thereby
    // closes the first. The name serves as the key, which works because departments lists each
    // name once.
    this.showLevel1.update((open) => (open === name ? undefined : name));
  }

  /**
   * Only the exact word 'allow' is good; every other setting counts as bad.
   */
  protected readonly budgetTone = (setting: string): Tone => (setting === 'allow' ? 'good' : 'bad');

  /**
   * The flag must fit the record, since the details page picks its fields by the flag alone.
   */
  protected Inventorydet(data: object, flag: 'item' | 'bud' | 'req') {
    return this.server.whenOnline(() =>
      this.navigation.push('AdminInventoryDetailsPage', { data, flag }),
    );
  }

  protected create() {
    // The title is read before whenOnline, so it belongs to the tab that was open at the tap. It
    // suits only tabs that have a newEntry: the create page would take the title of any other tab
    // for a location.
    const tabname = this.tabs()[this.tabindex()];
    return this.server.whenOnline(() =>
      this.navigation.push('AdminInventoryCreatePage', { tabname }),
    );
  }

  /** Another screen may have added to it meanwhile. */
  private list<Entry>(
    ask: (request: { user_id: string }, token: string) => Promise<Reply<Entry>>,
    options: { waiting: boolean } = { waiting: false },
  ) {
    // The options are spread last, so they override the settings above. Each ask is an arrow
    // function that reads attend only when it runs.
    return loaded({
      ask: ({ uniqueid, access_token }) => ask({ user_id: uniqueid }, access_token),
      onEnter: true,
      offline: 'ask',
      ...options,
    });
  }
}
