/*
 * Shows one store record that was handed over at navigation, without loading anything itself. The
 * flag picks a layout, which names the title, the fields to show and, for some kinds, a field that
 * holds an array of lines. The record's own fields come first, then one card for each line, then
 * the closing fields if the layout has them. Both the record and its lines become rows through the
 * same rowsOf function.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import { type RecordFields, recordRows } from '../record-fields';

/**
 * Each entry of rows pairs the key of a label text with the name of the field in the record. A new
 * kind of record needs only a layout here and its flag in StoreRecords.open.
 */
interface Layout {
  title: TextKey;
  rows: RecordFields;
  /** The record's lines, such as the items of an order. */
  lines?: { field: string; rows: RecordFields };
  /** What stands below the lines. */
  end?: RecordFields;
}

/**
 * Shared by the lines of purchase orders and of receipts, so a change here shows in both.
 */
const price: RecordFields = [
  ['expenses.discount', 'discount'],
  ['expenses.tax', 'tax'],
  ['expenses.total_itemwise', 'total_itemwise'],
];

/**
 * The keys are the flags that StoreRecords.open accepts, and the Record type makes the compiler
 * demand a layout for each. The field names must match the server's records exactly, as data is
 * typed only as object and the compiler cannot check them. The lines are under items_list in three
 * of the kinds but under item_array for sales, where the total stands in end and so comes after
 * the lines.
 */
const layouts: Record<'storeitem' | 'indent' | 'purchase' | 'grn' | 'sales', Layout> = {
  storeitem: {
    title: 'expenses.item_list_det',
    rows: [
      ['expenses.store_name', 'store_name'],
      ['expenses.item_name', 'item_name'],
      ['expenses.Item_Code', 'item_code'],
      ['expenses.Available_Qty', 'available_qty'],
      ['expenses.Minimum_Qty', 'minimum_qty'],
      ['expenses.Unit_Price', 'unit_price'],
      ['expenses.Item_Category', 'item_category_name'],
      ['expenses.Sellable?', 'sellable'],
      ['expenses.Recurring?', 'recurring'],
    ],
  },
  indent: {
    title: 'expenses.indent_det',
    rows: [
      ['expenses.indent', 'indents'],
      ['expenses.store_name', 'store_name'],
      ['expenses.Expected_Date', 'expected_date'],
      ['popoverall.Description', 'description'],
      ['emp_leave_form.Status', 'status'],
      ['document.cre_at', 'created_at'],
      ['complain-details.created_by', 'created_by'],
    ],
    lines: {
      field: 'items_list',
      rows: [
        ['expenses.Required', 'required'],
        ['visitor.Pending', 'pending'],
        ['expenses.Available_Qty', 'available_qty'],
        ['expenses.issue_qty', 'issued_qty'],
      ],
    },
  },
  purchase: {
    title: 'expenses.purchase_det',
    rows: [
      ['expenses.indent', 'indent_no'],
      ['expenses.purchase', 'purchase_order'],
      ['expenses.store_name', 'store_name'],
      ['expenses.Supplier_Type', 'supplier_type'],
      ['expenses.Supplier', 'supplier'],
      ['expenses.reference', 'reference'],
      ['admin_attandence.title1', 'total'],
      ['emp_leave_form.Status', 'status'],
      ['document.cre_at', 'created_at'],
      ['complain-details.created_by', 'created_by'],
    ],
    lines: {
      field: 'items_list',
      rows: [
        ['expenses.Unit_Price', 'unit_price'],
        ['expenses.quantity_req', 'quantity_requested'],
        ['expenses.Available_Qty', 'available_qty'],
        ...price,
      ],
    },
  },
  grn: {
    title: 'expenses.grn_det',
    rows: [
      ['expenses.Grn_No', 'grn_no'],
      ['expenses.purchase', 'purchase_order'],
      ['expenses.Invoice_No', 'invoice_no'],
      ['expenses.invoice_date', 'invoice_date'],
      ['expenses.store_name', 'store_name'],
      ['admin_fees_dashboard.total', 'total_amount'],
      ['expenses.expiry_date', 'expiry_date'],
      ['expenses.grn_status', 'grn_status'],
      ['expenses.purchase_return', 'purchase_return'],
      ['document.cre_at', 'created_at'],
      ['document.cre_by', 'created_by'],
    ],
    lines: {
      field: 'items_list',
      rows: [
        ['expenses.quantity_req', 'quantity_requested'],
        ['expenses.Unit_Price', 'unit_price'],
        ...price,
      ],
    },
  },
  sales: {
    title: 'expenses.sales_rep',
    rows: [
      ['expenses.counter', 'counter'],
      ['Leave-apply.Date', 'date'],
      ['expenses.free', 'free'],
      ['expenses.compliment', 'compliment'],
    ],
    lines: {
      field: 'item_array',
      rows: [
        ['expenses.item_name', 'name'],
        ['admin_transport.Quantity', 'quantity'],
        ['fee-pay-history.Amount', 'amount'],
      ],
    },
    end: [['fee-pay-history.Total_Amount', 'total_amount']],
  },
};

/** One record of a store in full, with its lines. */
@Component({
  selector: 'app-admin-expenses-popover',
  imports: [Details, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="layout().title | text" />

    <ion-content>
      <app-details class="app-card" [rows]="rowsOf(data(), layout().rows)" />
      @for (line of lines(); track $index) {
        <app-details class="app-card" [heading]="line.heading" [rows]="line.rows" />
      }
      @if (layout().end; as end) {
        <app-details class="app-card" [rows]="rowsOf(data(), end)" />
      }
    </ion-content>
  `,
})
export class AdminExpensesPopoverPage {
  private readonly texts = inject(Texts);
  /**
   * Made once as a field and visible to the template, which calls it for the fields above and
   * below the lines; the lines signal calls it for the rest.
   */
  protected readonly rowsOf = recordRows();

  /**
   * The record as the list had it. Fields that the list's reply did not contain cannot appear
   * here.
   */
  readonly data = input.required<object>();
  readonly flag = input.required<keyof typeof layouts>();

  /**
   * The title, the lines and the closing fields are all read from this one signal, so they change
   * together with the flag.
   */
  protected readonly layout = computed(() => layouts[this.flag()]);
  /**
   * A layout without lines, such as that of a store item, gives an empty list, and so does a
   * record whose array is missing.
   */
  protected readonly lines = computed(() => {
    const { lines } = this.layout();
    if (!lines) return [];
    // The cast is needed because the name of the field is known only from the layout. It checks
    // nothing at run time: the field must hold an array or be null or undefined, or map would
    // fail.
    const all = (this.data() as Record<string, { item_name?: string }[] | undefined>)[lines.field];
    // A line with an item_name gets that name, passed through lookUp, as its heading. Any other
    // line is numbered from its place: the first, at place 0, gets '1 . ' and the general word for
    // items.
    return (all ?? []).map((line, place) => ({
      heading: line.item_name
        ? this.texts.lookUp(line.item_name)
        : `${place + 1} . ${this.texts.get('admin_inventory.items')}`,
      rows: this.rowsOf(line, lines.rows),
    }));
  });
}
