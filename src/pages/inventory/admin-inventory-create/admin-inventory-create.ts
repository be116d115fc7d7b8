/*
 * Holds three small forms in one page and saves the one that fits the list the user came from. The
 * tab's title decides the kind, and the kind decides the page title and whether departments are
 * asked for. The fields are signals that are read only when a save runs, so a request carries what
 * the form holds at that moment. All three saves go through saving, which adds the shared checks,
 * messages and the way back.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import type { ApiResponse } from '../../../core/requests';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';

/**
 * Spread into the load of departments as well as into the saves, so a change here alters both. The
 * const assertion keeps the literal types.
 */
const pleaseWait = { offline: 'ask', waiting: 'showloder.Wait', locked: true } as const;

/**
 * The keys are the results of kind; a new kind needs its title here.
 */
const titles = {
  category: 'admin_inventory.new_category',
  location: 'admin_inventory.new_location',
  vendor: 'admin_inventory.new_vendor',
} as const;

/** Adds a category, a location or a vendor to the inventory: whichever list it was opened from. */
@Component({
  selector: 'app-admin-inventory-create',
  imports: [ChoiceField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './admin-inventory-create.html',
})
export class AdminInventoryCreatePage {
  private readonly stuDash = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);

  /** Title of that list, in the user's language. */
  readonly tabname = input.required<string>();

  /**
   * The title is compared as translated text, not as a key. AdminInventoryPage must therefore
   * build its tabs from the same two text keys, or a category or vendor would be taken for a
   * location. Any title that matches neither counts as a location.
   */
  protected readonly kind = computed(() => {
    if (this.tabname() === this.texts.get('complain-details.category')) return 'category';
    return this.tabname() === this.texts.get('admin_inventory.vendors') ? 'vendor' : 'location';
  });

  protected readonly title = computed(() => titles[this.kind()]);

  protected readonly category_name = signal('');
  protected readonly category_budget = signal('');
  protected readonly minimu_budget = signal('');
  protected readonly description = signal('');
  /**
   * The name and both budgets are required; the description may stay empty. The keys of the
   * request are the server's, so minimu_budget must keep its spelling.
   */
  protected readonly CreateCategory = this.saving(
    () => [this.category_name(), this.category_budget(), this.minimu_budget()],
    (user_id, token) => {
      const category = {
        category_name: this.category_name(),
        category_budget: this.category_budget(),
        minimu_budget: this.minimu_budget(),
        description: this.description(),
        category_id: '',
      };
      return this.stuDash.CategoryCreate({ user_id, ...category }, token);
    },
  );

  protected readonly department = choice({
    from: offered({
      // True only for a location, the one form whose request includes a department.
      params: () => this.kind() === 'location',
      ask: ({ uniqueid, access_token }) =>
        this.stuDash.getEmployeeDetails({ user_id: uniqueid }, access_token),
      ...pleaseWait,
    }),
    // The staff reply is grouped by department, and only each group's id and name are used for the
    // choice.
    list: ({ departmentwise_staff }) => departmentwise_staff,
    option: ({ department_id, department_name }) => ({
      value: department_id,
      label: department_name,
    }),
  });
  protected readonly location_name = signal('');
  /**
   * Only the name is checked as required. The chosen department is read inside the function, at
   * the time of saving.
   */
  protected readonly CreateItemLocation = this.saving(
    () => [this.location_name()],
    (user_id, token) => {
      const [location_name, department_id] = [this.location_name(), this.department.id()];
      return this.stuDash.ItemlocationCreate(
        { user_id, location_name, location_id: '', department_id },
        token,
      );
    },
  );

  protected readonly vendor_name = signal('');
  protected readonly primary_contact_number = signal('');
  protected readonly secondary_contact_number = signal('');
  protected readonly official_address = signal('');
  protected readonly personal_address = signal('');
  /**
   * The name, the first contact number and the official address are required; the second number
   * and the personal address are sent as they are.
   */
  protected readonly CreateVendors = this.saving(
    () => [this.vendor_name(), this.primary_contact_number(), this.official_address()],
    (user_id, token) => {
      const vendor = {
        vendor_name: this.vendor_name(),
        primary_contact_number: this.primary_contact_number(),
        secondary_contact_number: this.secondary_contact_number(),
        official_address: this.official_address(),
        personal_address: this.personal_address(),
        vendor_id: '',
      };
      return this.stuDash.VandorsCreate({ user_id, ...vendor }, token);
    },
  );

  /**
   * Called while the fields are being set up, so texts must stay declared above the first call.
   * The required function lists the values to check, and create receives the user's id and token
   * once the submission asks.
   */
  private saving(
    required: () => string[],
    create: (userId: string, token: string) => Promise<ApiResponse>,
  ) {
    // The two message texts are looked up here once, when the page is created, whereas required
    // and create read the signals anew each time they are called.
    return submission({
      required,
      missing: [this.texts.get('attendence.Status'), this.texts.get('Leave-apply.Warning')],
      ask: ({ uniqueid, access_token }) => create(uniqueid, access_token),
      leadsTo: 'back',
      ...pleaseWait,
    });
  }
}
