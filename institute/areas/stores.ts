/*
 * Answers the requests about stores from the lists that institute.records hands out for a maker
 * such as makeStock. The reading requests filter a list by the request's fields, pass it through
 * found and turn the records into the names and texts of the answer. The two approvals form a
 * chain: an approved indent adds an order, and an approved order adds a receipt and raises the
 * quantity of its items, so later lists show the result. Both approvals go through decide, which
 * settles a pending record once.
 */
import type { Approval } from '../../src/services/admin-dashboard/stores.ts';
import { Refused, answers } from '../answers.ts';
import { some } from '../model/records.ts';
import {
  type Indent,
  makeIndents,
  makeOrders,
  makeReceipts,
  makeSales,
  makeStock,
  makeStores,
  orderOf,
  receiptOf,
  statuses,
  totalOf,
} from '../model/stores.ts';

type Fields = Record<string, string>;

/** The institute's stores: what they hold, want, order, receive and sell. */
export default answers({
  Storelist: ({ institute }) => ({
    store_list: found(institute.records(makeStores)).map((store) => ({
      store_id: store.id,
      store_name: store.name,
      store_code: store.code,
      store_type: store.type,
      store_category: store.category,
      store_manager: store.manager,
    })),
  }),

  // The filters run on the finished entries, after the mapping, because sellable and recurring are
  // compared as the words Yes and No and not as booleans.
  Storeitem({ institute, fields }) {
    const yesOrNo = (value: boolean) => (value ? 'Yes' : 'No');
    const items = institute
      .records(makeStock)
      .filter(({ store }) => store.id === fields.store_id)
      .map((item) => ({
        store_name: item.store.name,
        item_name: item.name,
        item_code: item.code,
        available_qty: String(item.quantity),
        minimum_qty: String(item.minimum),
        unit_price: item.price.toFixed(2),
        item_category_name: item.category,
        sellable: yesOrNo(item.isSold),
        recurring: yesOrNo(item.isRecurring),
      }));
    const filters = ['item_category_name', 'sellable', 'recurring'] as const;
    // An empty filter lets every item through, and those filled in must all match exactly. With
    // sellable "Yes" and the other two empty, the category and recurring play no part.
    const fits = (item: (typeof items)[number]) =>
      filters.every((name) => !fields[name] || item[name] === fields[name]);
    return { store_item_list: found(items.filter(fits)) };
  },

  // Ids count from 1 in the order of statuses, and isWanted takes that 1 off again, so reordering
  // statuses changes what an id selects.
  StorestatusList: () => ({
    status_list: statuses.map((name, index) => ({
      status_id: String(index + 1),
      status_name: name,
    })),
  }),

  // An indent is fulfilled whole or not at all: for a quantity of 5, an issued one shows 0 pending
  // and 5 issued, one in another state 5 pending and 0 issued.
  Indentlist({ institute, fields }) {
    const indents = institute.records(makeIndents).filter((indent) => isWanted(indent, fields));
    return {
      indents_list: found(indents).map((indent) => ({
        indent_id: indent.id,
        indents: `IND${indent.id}`,
        description: indent.description,
        expected_date: indent.expectedOn,
        ...common(indent),
        items_list: indent.lines.map(({ item, quantity }) => ({
          item_name: item.name,
          required: quantity,
          pending: indent.state === 'Issued' ? 0 : quantity,
          available_qty: item.quantity,
          issued_qty: indent.state === 'Issued' ? quantity : 0,
        })),
      })),
    };
  },

  // Orders can use isWanted and common because they have the fields of an indent. Each line reads
  // the price and the available quantity from its item when the list is asked for, so stock that
  // arrived later is counted in.
  PurchaseOrder({ institute, fields }) {
    const orders = institute.records(makeOrders).filter((order) => isWanted(order, fields));
    return {
      purchase_order_list: found(orders).map((order) => ({
        purchase_order_id: order.id,
        purchase_order: `PO${order.id}`,
        indent_no: `IND${order.indent.id}`,
        supplier_type: 'Wholesaler',
        supplier: order.supplier,
        reference: `Quotation ${order.id}`,
        total: totalOf(order.lines).toFixed(2),
        ...common(order),
        items_list: order.lines.map(({ item, quantity }) => ({
          ...priced(item.name, item.price, quantity),
          available_qty: item.quantity,
        })),
      })),
    };
  },

  // The store is that of the order behind the receipt, and the range is held against receivedOn,
  // where indents and orders use createdOn.
  GRNlist({ institute, fields }) {
    const receipts = institute.records(makeReceipts).filter(({ order, receivedOn }) => {
      return order.store.id === fields.store_id && isWithin(receivedOn, fields);
    });
    // The sum covers just the receipts that passed the filter. It stays a number, while the amount
    // of each receipt is text with two decimals.
    return {
      total_grm_amount: receipts.reduce((sum, { order }) => sum + totalOf(order.lines), 0),
      grn_list: found(receipts).map(({ number, order, receivedOn }) => ({
        grn_no: number,
        purchase_order: `PO${order.id}`,
        invoice_no: `INV${order.id}`,
        invoice_date: receivedOn,
        store_name: order.store.name,
        total_amount: totalOf(order.lines).toFixed(2),
        expiry_date: '',
        grn_status: 'Received',
        purchase_return: 'None',
        created_at: receivedOn,
        created_by: order.createdBy,
        items_list: order.lines.map(({ item, quantity }) =>
          priced(item.name, item.price, quantity),
        ),
      })),
    };
  },

  // Sales are narrowed by date alone. One with givenTo filled in is shown as free, yet its lines
  // enter total_amount like the others.
  SalesReport({ institute, fields }) {
    const sales = institute.records(makeSales).filter(({ date }) => isWithin(date, fields));
    return {
      total_amount: sales.reduce((sum, { lines }) => sum + totalOf(lines), 0).toFixed(2),
      trans_item_list: found(sales).map(({ counter, date, givenTo, lines }) => ({
        counter,
        date,
        free: givenTo ? 'Yes' : 'No',
        compliment: givenTo,
        total_amount: totalOf(lines).toFixed(2),
        item_array: lines.map(({ item, quantity }) => ({
          name: item.name,
          quantity,
          amount: (item.price * quantity).toFixed(2),
        })),
      })),
    };
  },

  // The orders are fetched before decide changes the indent, so that call to records still meets
  // the indent in its old state. A rejection adds no order.
  IndentApprove({ institute, fields }) {
    const orders = institute.records(makeOrders);
    const indent = decide(institute.records(makeIndents), fields.indent_id, fields.status);
    if (indent.state === 'Issued') orders.push(orderOf(indent));
    return told(indent);
  },

  // An order that is no longer pending is refused by decide before anything is added, so a
  // repeated approval can neither make a second receipt nor raise the stock twice.
  Approvepurchase({ institute, fields }) {
    const receipts = institute.records(makeReceipts);
    const order = decide(institute.records(makeOrders), fields.purchase_order_id, fields.status);
    if (order.state === 'Issued') {
      receipts.push(receiptOf(order));
      // The item objects themselves are changed, so whatever holds the same item shows the new
      // quantity: 20 available and 5 ordered become 25.
      for (const { item, quantity } of order.lines) item.quantity += quantity;
    }
    return told(order);
  },
});

const found = <T>(records: T[]) => some(records, 'Nothing was found.');

/**
 * Both ends belong to the range, and an empty one leaves it open on that side. Dates are compared
 * as text, which follows the calendar as long as they are written year first, with padded months
 * and days.
 */
const isWithin = (date: string, { from_date, to_date }: Fields) =>
  (!from_date || date >= from_date) && (!to_date || date <= to_date);

/**
 * Without a status, the record's own state stands in for the wanted one, so the comparison holds
 * for each record. Status "2" asks for statuses[1]; a number beyond the list gives undefined and
 * matches nothing.
 */
function isWanted({ store, state, createdOn }: Indent, fields: Fields) {
  const wanted = fields.status ? statuses[Number(fields.status) - 1] : state;
  return store.id === fields.store_id && state === wanted && isWithin(createdOn, fields);
}

/**
 * A choice is offered just while the record is pending and offers is "buttons". Otherwise
 * approval_status holds the state alone, for instance ["Issued"], and the column is hidden.
 */
function common({ store, state, offers, createdOn, createdBy }: Indent) {
  const isOpen = state === 'Pending' && offers === 'buttons';
  const approval: Approval = {
    approval_status: isOpen ? ['Approve', 'Reject'] : [state],
    approval_column_visible: isOpen ? 'Yes' : 'No',
    approval_button_type: offers === 'text' ? 'text' : 'dropdown',
  };
  return {
    ...approval,
    store_name: store.name,
    status: state,
    created_at: createdOn,
    created_by: createdBy,
  };
}

/**
 * The total is multiplied from the unrounded price and turned into text last: 4 pieces at 12.5
 * give "12.50" and "50.00".
 */
const priced = (name: string, price: number, quantity: number) => ({
  item_name: name,
  quantity_requested: quantity,
  unit_price: price.toFixed(2),
  discount: '0',
  tax: '0',
  total_itemwise: (price * quantity).toFixed(2),
});

/**
 * An unknown id is refused like a settled record, since its state is undefined and so not
 * "Pending". Decision "2" issues, every other one rejects. The record is changed in place and
 * returned in its own type, which lets Approvepurchase hand an order on to receiptOf.
 */
function decide<Decided extends Indent>(records: Decided[], id: string, decision: string) {
  const record = records.find((record) => record.id === id);
  if (record?.state !== 'Pending') throw new Refused('This was decided before.');
  record.state = decision === '2' ? 'Issued' : 'Rejected';
  return record;
}

const told = ({ state }: Indent) => ({
  message: state === 'Issued' ? 'It is approved.' : 'It is rejected.',
});
