/*
 * Describes the rows that inventory replies carry and the bodies that create or change categories,
 * locations and vendors. Replies share one generic wrapper, so a caller picks the row type and
 * reads `data`. Quantities and budgets are all text, so they need converting before any sum or
 * comparison: as text, "9" counts as more than "10". These are types only, and nothing here checks
 * a reply at run time.
 */
import type { ApiResponse } from '../../core/requests';

/**
 * `data` may be absent even in a well-typed reply, so readers need a fallback such as an empty
 * list.
 */
export interface InventoryList<Entry> extends ApiResponse {
  data?: Entry[];
}

export interface InventoryItem {
  item_name: string;
  item_description: string;
  item_code: string;
  vendor_name: string;
  category_name: string;
  location_name: string;
  location_start_date: string;
  location_end_date: string;
  quantity: string;
  minimum_quantity: string;
  available_quantity: string;
  initial_quantity: string;
  unit: string;
  available_budget: string;
  initial_budget: string;
  bill_or_invoice_number: string;
  cost_per_unit: string;
  total_cost: string;
  date_of_purchase: string;
  date_of_expiry: string;
  date_of_service: string;
  date_of_maintenance: string;
  date_of_renewal: string;
}

export interface InventoryCategory {
  category_id: string;
  category_name: string;
  description: string;
  initial_budget: string;
  minimum_budget: string;
  /** "allow" where budget may be requested. */
  request_budget: string;
}

/**
 * Holds names without ids, so a row alone can't fill the `location_id` and `department_id` of a
 * `CreateLocationRequest`.
 */
export interface ItemLocation {
  department_name: string;
  location_name: string;
}

export interface Vendor {
  vendor_name: string;
  primary_contact_number: string;
  secondary_contact_number: string;
  official_address: string;
  personal_address: string;
}

/** "Pending", "Approved" or "Rejected"; a server may have others. */
type DecisionState = string;

export interface BudgetRequest {
  category: string;
  requested_budget: string;
  minimum_budget: string;
  available_budget: string;
  requested_by: string;
  comment: string;
  /**
   * Typed as plain text, so the compiler can't tell whether a branch on the state covers each
   * case; keep a default branch.
   */
  approval_status: DecisionState;
}

export interface NewItemRequest {
  item_name: string;
  category_name: string;
  created_by: string;
  requestee: string;
}

export interface InventoryRequest {
  category_name: string;
  item_name: string;
  vendor: string;
  unit: string;
  quantity: string;
  issued_quantity: string;
  requestee: string;
  requested_by: string;
  created_at: string;
  status: DecisionState;
}

/**
 * The budget fields are named differently from those of `InventoryCategory`, so a category that is
 * being changed must be mapped field by field, not spread into the request.
 */
export interface CreateCategoryRequest {
  user_id: string;
  category_name: string;
  category_budget: string;
  minimu_budget: string;
  description: string;
  /** Empty for a new one. */
  category_id: string;
}

export interface CreateLocationRequest {
  user_id: string;
  location_name: string;
  /** Empty for a new one. */
  location_id: string;
  department_id: string;
}

/**
 * Inherits each field of `Vendor`, so a required field added there becomes required here as well.
 */
export interface CreateVendorRequest extends Vendor {
  user_id: string;
  /** Empty for a new one. */
  vendor_id: string;
}
