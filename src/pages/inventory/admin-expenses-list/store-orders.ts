import { Component, computed, inject, input, signal } from '@angular/core';
import { DateField } from '../../../components/date-field';
import { Decision } from '../../../components/decision';
import { EmptyNote } from '../../../components/empty-note';
import { RecordCard } from '../../../components/record-card/record-card';
import { type Option, SelectField } from '../../../components/select-field';
import { Status, type Tone } from '../../../components/status';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import type {
  StoreDecision,
  StoreIndent,
  StorePurchaseOrder,
} from '../../../services/admin-dashboard/stores';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { StoreRecords } from './store-records';

const tones: Record<string, Tone> = { Issued: 'good', Rejected: 'bad' };

/** A store's indents or its purchase orders. Where the server lets them, administrators decide. */
@Component({
  selector: 'app-store-orders',
  imports: [DateField, Decision, EmptyNote, RecordCard, SelectField, Status, TextPipe],
  templateUrl: './store-orders.html',
  styleUrl: './store-orders.css',
})
export class StoreOrders {
  private readonly attend = inject(AdminDashboardProvider);
  protected readonly records = inject(StoreRecords);

  readonly kind = input.required<'indent' | 'purchase'>();
  readonly storeId = input.required<string>();
  readonly statuses = input.required<readonly Option[]>();

  protected readonly status = signal('');
  protected readonly from_date = signal('');
  protected readonly to_date = signal('');

  private readonly reply = loaded({
    params: () => ({
      status: this.status(),
      from_date: this.from_date(),
      to_date: this.to_date(),
      store_id: this.storeId(),
    }),
    ask: async ({ uniqueid, access_token }, filter) => {
      const request = { user_id: uniqueid, ...filter };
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
  protected readonly orders = computed(() => this.reply.value()?.orders);
  protected readonly isEmpty = computed(() => this.reply.value()?.status === '400');

  protected readonly decide = submission({
    about: (id: string) => id,
    source: this.reply,
    ask: ({ uniqueid: user_id, access_token }, id: string, status: StoreDecision) =>
      this.kind() === 'indent'
        ? this.attend.IndentApprove({ user_id, indent_id: id, status }, access_token)
        : this.attend.Approvepurchase({ user_id, status, purchase_order_id: id }, access_token),
  });
}

function indentRow(record: StoreIndent) {
  const isText = record.approval_button_type === 'text';
  return {
    id: record.indent_id,
    number: record.indents,
    store: record.store_name,
    line: record.description,
    record,
    ...approvalOf(record, (step) => (isText && step === 'Pending' ? step : undefined)),
  };
}

function purchaseRow(record: StorePurchaseOrder) {
  const isText = record.approval_button_type === 'text';
  return {
    id: record.purchase_order_id,
    number: record.purchase_order,
    store: record.store_name,
    line: record.supplier_type,
    record,
    ...approvalOf(record, (step) => (isText || step === 'Pending' ? record.status : undefined)),
  };
}

/** What the user may decide, and how far each step has come; the same word stands once. */
function approvalOf(
  record: StoreIndent | StorePurchaseOrder,
  stateOf: (step: string) => string | undefined,
) {
  const steps = record.approval_status ?? [];
  const mayDecide = record.approval_column_visible === 'Yes';
  const offersBoth = steps.includes('Pending') && record.approval_button_type === 'dropdown';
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
