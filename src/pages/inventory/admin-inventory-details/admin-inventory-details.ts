/*
 * Shows a single inventory record, handed over at navigation, as a list of labelled fields. The
 * flag selects a layout, the layout gives the title and the fields, and recordRows supplies the
 * function that turns record and fields into rows. Nothing is loaded here, so the page can show
 * only what the list already held.
 */
import { Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { type TextKey, TextPipe } from '../../../core/texts';
import { type RecordFields, recordRows } from '../record-fields';

/**
 * Each pair is the key of a label text and the name of a field in the record. The keys item, req
 * and bud are the flags that AdminInventoryPage.Inventorydet passes. The same fact can have
 * another field name in each kind: the vendor is vendor_name for an item but vendor for a request,
 * and the status is approval_status for a budget request. The fields are plain strings that the
 * compiler cannot check against the record.
 */
const layouts: Record<'item' | 'req' | 'bud', { title: TextKey; rows: RecordFields }> = {
  item: {
    title: 'admin_inventory.item_det',
    rows: [
      ['expenses.item_name', 'item_name'],
      ['admin_inventory.item_des', 'item_description'],
      ['expenses.Item_Code', 'item_code'],
      ['admin_inventory.vendors_name', 'vendor_name'],
      ['log.cat_name', 'category_name'],
      ['admin_inventory.loc_name', 'location_name'],
      ['admin_inventory.loc_start_date', 'location_start_date'],
      ['admin_inventory.loc_end_date', 'location_end_date'],
      ['admin_transport.Quantity', 'quantity'],
      ['admin_inventory.mini_quan', 'minimum_quantity'],
      ['admin_inventory.aval_quan', 'available_quantity'],
      ['admin_inventory.avali_bud', 'available_budget'],
      ['admin_inventory.ini_bud', 'initial_budget'],
      ['admin_inventory.ini_quan', 'initial_quantity'],
      ['admin_inventory.unit', 'unit'],
      ['admin_inventory.bill_invoice', 'bill_or_invoice_number'],
      ['admin_inventory.cost_per_unit', 'cost_per_unit'],
      ['admin_inventory.date_expiry', 'date_of_expiry'],
      ['admin_inventory.date_main', 'date_of_maintenance'],
      ['admin_inventory.date_purchase', 'date_of_purchase'],
      ['admin_inventory.date_renewal', 'date_of_renewal'],
      ['admin_inventory.date_ser', 'date_of_service'],
      ['admin_inventory.tot_cost', 'total_cost'],
    ],
  },
  req: {
    title: 'admin_inventory.req_det',
    rows: [
      ['log.cat_name', 'category_name'],
      ['expenses.item_name', 'item_name'],
      ['admin_inventory.vendors', 'vendor'],
      ['admin_inventory.unit', 'unit'],
      ['admin_transport.Quantity', 'quantity'],
      ['admin_inventory.issued_quan', 'issued_quantity'],
      ['admin_inventory.req', 'requestee'],
      ['admin_inventory.req_by', 'requested_by'],
      ['document.cre_at', 'created_at'],
      ['Exam_Score_details.Status', 'status'],
    ],
  },
  bud: {
    title: 'admin_inventory.bud_req',
    rows: [
      ['complain-details.category', 'category'],
      ['admin_inventory.req_budget', 'requested_budget'],
      ['admin_inventory.req_by', 'requested_by'],
      ['admin_inventory.max_bud', 'minimum_budget'],
      ['emp_course_create_log.Comment', 'comment'],
      ['admin_inventory.avali_bud', 'available_budget'],
      ['Exam_Score_details.Status', 'approval_status'],
    ],
  },
};

/** An item, a request or a request for budget, with all its fields. */
@Component({
  selector: 'app-admin-inventory-details',
  imports: [Details, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="layout().title | text" />
    <ion-content>
      <app-details class="app-card" [rows]="rows()" />
    </ion-content>
  `,
})
export class AdminInventoryDetailsPage {
  /**
   * Made once during construction; rows then calls it again whenever the record or the layout
   * changes.
   */
  private readonly rowsOf = recordRows();

  /**
   * Typed as a bare object because three different kinds of record arrive here. It must be of the
   * kind that the flag names, or the layout looks for fields the record lacks.
   */
  readonly data = input.required<object>();
  /**
   * The type follows the keys of layouts, so a new layout is accepted here without another change.
   */
  readonly flag = input.required<keyof typeof layouts>();

  protected readonly layout = computed(() => layouts[this.flag()]);
  protected readonly rows = computed(() => this.rowsOf(this.data(), this.layout().rows));
}
