import type { ApiResponse } from '../../core/requests';

type Count = string | number;

export interface Store {
  store_id: string;
  store_name: string;
  store_code: string;
  store_type: string;
  store_category: string;
  /** Empty without one. */
  store_manager: string;
}

export interface StoreList extends ApiResponse {
  store_list?: Store[];
}

export interface StoreStockItem {
  store_name: string;
  item_name: string;
  item_code: string;
  available_qty: string;
  minimum_qty: string;
  unit_price: string;
  item_category_name: string;
  /** "Yes" or "No", like `recurring`. */
  sellable: string;
  recurring: string;
}

/** Each field of an item filters by it; empty ones don't. */
export interface StoreItemsRequest extends Omit<StoreStockItem, 'store_name'> {
  user_id: string;
  store_id: string;
}

export interface StoreItems extends ApiResponse {
  store_item_list?: StoreStockItem[];
}

/** A state by which indents and purchase orders are filtered. */
export interface StoreStatusOption {
  status_id: string;
  status_name: string;
}

export interface StoreStatuses extends ApiResponse {
  status_list?: StoreStatusOption[];
}

/** The first and the last day, each of which may be empty. */
interface Period {
  from_date: string;
  to_date: string;
}

export interface StoreReceiptsRequest extends Period {
  user_id: string;
  store_id: string;
}

export interface StoreOrdersRequest extends StoreReceiptsRequest {
  /** A `status_id`, or empty for all. */
  status: string;
}

export interface StoreSalesRequest extends Period {
  user_id: string;
}

export type ApprovalStatus = 'Pending' | 'Approve' | 'Reject' | 'Issued' | 'Rejected';

/** How far an approval has come, and how the user may decide. */
export interface Approval {
  /** One for each step. */
  approval_status: ApprovalStatus[];
  /** "Yes" where the user may decide. */
  approval_column_visible: string;
  /** In which form a pending step offers the decision. */
  approval_button_type: 'text' | 'dropdown';
}

/** A request for items from a store. */
export interface StoreIndent extends Approval {
  indent_id: string;
  /** The number of the indent, as shown. */
  indents: string;
  store_name: string;
  description: string;
  expected_date: string;
  status: string;
  created_at: string;
  created_by: string;
  items_list?: StoreIndentLine[];
}

export interface StoreIndentLine {
  item_name: string;
  required: Count;
  pending: Count;
  available_qty: Count;
  issued_qty: Count;
}

export interface StoreIndents extends ApiResponse {
  indents_list?: StoreIndent[];
}

export interface StorePurchaseOrder extends Approval {
  purchase_order_id: string;
  /** The number of the order, as shown. */
  purchase_order: string;
  indent_no: string;
  store_name: string;
  supplier_type: string;
  supplier: string;
  reference: string;
  total: string;
  status: string;
  created_at: string;
  created_by: string;
  items_list?: StorePurchaseOrderLine[];
}

interface PricedLine {
  item_name: string;
  quantity_requested: Count;
  unit_price: string;
  discount: string;
  tax: string;
  total_itemwise: string;
}

export interface StorePurchaseOrderLine extends PricedLine {
  available_qty: Count;
}

export interface StorePurchaseOrders extends ApiResponse {
  purchase_order_list?: StorePurchaseOrder[];
}

/** A note of goods that a store received. */
export interface StoreGoodsReceipt {
  grn_no: string;
  purchase_order: string;
  invoice_no: string;
  invoice_date: string;
  store_name: string;
  total_amount: string;
  expiry_date: string;
  grn_status: string;
  purchase_return: string;
  created_at: string;
  created_by: string;
  items_list?: StoreGoodsReceiptLine[];
}

export type StoreGoodsReceiptLine = PricedLine;

export interface StoreGoodsReceipts extends ApiResponse {
  total_grm_amount?: Count;
  grn_list?: StoreGoodsReceipt[];
}

export interface StoreSale {
  counter: string;
  date: string;
  /** "Yes" when given for nothing; `compliment` then says more. */
  free: string;
  compliment: string;
  total_amount: string;
  item_array?: { name: string; quantity: Count; amount: string }[];
}

export interface StoreSales extends ApiResponse {
  total_amount?: string;
  trans_item_list?: StoreSale[];
}

/** "2" approves, "0" rejects. */
export type StoreDecision = '2' | '0';
