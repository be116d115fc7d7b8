/*
 * Loads either the indents or the purchase orders of a store and turns both into rows of one
 * shape, so that the rest of the component need not tell them apart. The kind input picks the
 * service call and the row function when loading, and picks the approval call again when a
 * decision is sent. Each row carries the marks to show and whether approving or rejecting is
 * offered, both worked out by approvalOf from the record's approval steps.
 */
import { Component, computed, inject, input } from '@angular/core';
import { DateField } from '../../../components/date-field';
import { Decision } from '../../../components/decision';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { RecordCard } from '../../../components/record-card/record-card';
import { type Option, SelectField } from '../../../components/select-field';
import { Status, type Tone } from '../../../components/status';
import { TryAgain } from '../../../components/try-again';
import { filtered } from '../../../core/filtered';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import type {
  StoreDecision,
  StoreIndent,
  StorePurchaseOrder,
} from '../../../services/admin-dashboard/stores';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { StoreRecords } from './store-records';

/**
 * A word that is not listed here, such as Pending, gets the tone 'waiting' in approvalOf.
 */
const tones: Record<string, Tone> = { Issued: 'good', Rejected: 'bad' };

/** A store's indents or its purchase orders. Where the server lets them, administrators decide. */
@Component({
  selector: 'app-store-orders',
  imports: [
    DateField,
    Decision,
    EmptyNote,
    ListEnd,
    RecordCard,
    SelectField,
    Status,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './store-orders.html',
  styleUrl: './store-orders.css',
})
export class StoreOrders {
  private readonly attend = inject(AdminDashboardProvider);
  protected readonly records = inject(StoreRecords);

  readonly kind = input.required<'indent' | 'purchase'>();
  readonly storeId = input.required<string>();
  readonly statuses = input.required<readonly Option[]>();

  protected readonly reply = filtered({
    filters: { status: '', from_date: '', to_date: '' },
    // The two replies name their lists differently. Each list is taken out and put back as orders,
    // while the other fields of the reply, such as the status that isEmpty reads, pass through
    // unchanged.
    ask: async ({ uniqueid, access_token }, filters) => {
      const request = { user_id: uniqueid, ...filters, store_id: this.storeId() };
      if (this.kind() === 'indent') {
        const { indents_list, ...reply } = await this.attend.Indentlist(request, access_token);
        return { ...reply, orders: (indents_list ?? []).map(indentRow) };
      }
      const { purchase_order_list, ...reply } = await this.attend.PurchaseOrder(
        request,
        access_token,
      );
      return { ...reply, orders: (purchase_order_list ?? []).map(purchaseRow) };
    },
    waiting: false,
  });
  /**
   * The type is spelled out because a row may come from either function; both must keep returning
   * the same keys.
   */
  protected readonly orders = unroll<ReturnType<typeof indentRow | typeof purchaseRow>>(
    () => this.reply.value()?.orders,
  );
  /**
   * Stays false until a reply has arrived, so a list still loading does not count as empty.
   */
  protected readonly isEmpty = computed(() => this.reply.value()?.status === '400');

  /** Indents and purchase orders are counted apart. */
  protected nameOf(id: string) {
    // Indent 7 gives 'indent 7' and purchase order 7 gives 'purchase 7', so equal ids do not
    // collide.
    return `${this.kind()} ${id}`;
  }

  protected readonly decide = submission({
    kind: 'store order',
    about: (id: string) => this.nameOf(id),
    source: this.reply,
    // The services expect the id under different keys: indent_id for an indent, purchase_order_id
    // for a purchase order. The kind must therefore match the list from which the id was taken.
    ask: ({ uniqueid: user_id, access_token }, id: string, status: StoreDecision) =>
      this.kind() === 'indent'
        ? this.attend.IndentApprove({ user_id, indent_id: id, status }, access_token)
        : this.attend.Approvepurchase({ user_id, status, purchase_order_id: id }, access_token),
  });
}

/**
 * The description is the title and the store name moves to the line below; without a description
 * the store name becomes the title and is left out of the line, so it never stands twice. Pending
 * is shown as a mark only when the button type is 'text', as a dropdown offers the decision
 * instead.
 */
function indentRow(record: StoreIndent) {
  const isText = record.approval_button_type === 'text';
  return {
    id: record.indent_id,
    number: record.indents,
    title: record.description || record.store_name,
    line: joined(record.description && record.store_name, record.created_by),
    total: '',
    record,
    ...approvalOf(record, (step) => (isText && step === 'Pending' ? step : undefined)),
  };
}

/**
 * The supplier takes the place that the description has for an indent. The mark shows the order's
 * own status rather than the step: for every step when the button type is 'text', otherwise only
 * for a Pending one.
 */
function purchaseRow(record: StorePurchaseOrder) {
  const isText = record.approval_button_type === 'text';
  return {
    id: record.purchase_order_id,
    number: record.purchase_order,
    title: record.supplier || record.store_name,
    line: joined(record.supplier && record.store_name, record.supplier_type),
    total: record.total,
    record,
    ...approvalOf(record, (step) => (isText || step === 'Pending' ? record.status : undefined)),
  };
}

/**
 * Empty parts are dropped first, so no separator is left at either end.
 */
const joined = (...parts: string[]) => parts.filter(Boolean).join(' · ');

/** What the user may decide, and how far each step has come; the same word stands once. */
function approvalOf(
  record: StoreIndent | StorePurchaseOrder,
  stateOf: (step: string) => string | undefined,
) {
  const steps = record.approval_status ?? [];
  const mayDecide = record.approval_column_visible === 'Yes';
  // A pending dropdown offers both decisions by itself, whatever mayDecide says. Otherwise the
  // column must be visible and the step Approve or Reject must be present, each checked on its
  // own.
  const offersBoth = steps.includes('Pending') && record.approval_button_type === 'dropdown';
  // Each step gives up to two words: the caller's and its own if it is final. A purchase order of
  // type 'text' with step Issued and status Issued gives the word twice, and the Set below keeps
  // one. Undefined entries fall out when the marks are built.
  const words = steps.flatMap((step) => [
    stateOf(step),
    step === 'Issued' || step === 'Rejected' ? step : undefined,
  ]);
  return {
    mayReject: offersBoth || (mayDecide && steps.includes('Reject')),
    mayApprove: offersBoth || (mayDecide && steps.includes('Approve')),
    marks: [...new Set(words)].flatMap((text) =>
      text ? [{ text, tone: tones[text] ?? ('waiting' as const) }] : [],
    ),
  };
}
