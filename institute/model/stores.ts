/*
 * Makes up the stores of an institute and what passes through them. The makers build on one
 * another by way of `institute.records`: stores, then stock, then indents, orders and receipts,
 * with sales straight from the stock. Lines, orders and receipts hold the objects themselves, not
 * their ids, so a changed price shows in totals worked out later. `orderOf` and `receiptOf` serve
 * the samples, and have defaults for a single new order or receipt.
 */
import { day } from './dates.ts';
import type { Institute } from './institute.ts';

/** A thing that a store keeps. */
export interface StoreItem {
  store: Store;
  name: string;
  code: string;
  category: string;
  quantity: number;
  minimum: number;
  /** Rupees. */
  price: number;
  isSold: boolean;
  isRecurring: boolean;
}

export interface Store {
  id: string;
  name: string;
  code: string;
  type: string;
  category: string;
  manager: string;
}

/** How an indent or an order stands: each is a step of `statuses`. */
export type OrderState = 'Pending' | 'Issued' | 'Rejected';
export const statuses: OrderState[] = ['Pending', 'Issued', 'Rejected'];

interface Line {
  item: StoreItem;
  quantity: number;
}

/** What somebody asks of a store; an order follows from it, and a receipt from the order. */
export interface Indent {
  id: string;
  store: Store;
  description: string;
  createdOn: string;
  expectedOn: string;
  createdBy: string;
  state: OrderState;
  /** In which form the app offers the decision. */
  offers: 'buttons' | 'text' | 'dropdown';
  lines: Line[];
}

export interface Order extends Indent {
  indent: Indent;
  supplier: string;
}

export interface Receipt {
  number: string;
  order: Order;
  receivedOn: string;
}

export interface Sale {
  counter: string;
  date: string;
  /** Who got it for nothing; "" for a sale. */
  givenTo: string;
  lines: Line[];
}

/**
 * The managers are the employees at places 3 to 5, so at least six must exist by then; the canteen
 * has none.
 */
export const makeStores = ({ employees }: Institute): Store[] =>
  [
    ['Stationery', 'STA', 'Main store', 'Paper and writing'],
    ['Laboratory', 'LAB', 'Department store', 'Science'],
    ['Sports room', 'SPO', 'Department store', 'Games and sports'],
    ['Canteen', 'CAN', 'Sales counter', 'Food'],
  ].map(([name, code, type, category], index) => ({
    id: String(index + 1),
    name,
    code,
    type,
    category,
    manager: index === 3 ? '' : employees[index + 3].fullName,
  }));

// prettier-ignore
const stock: [store: number, name: string, category: string, quantity: number, price: number, isSold?: 1][] = [
  [0, 'Exercise book, 100 pages', 'Paper', 840, 35, 1], [0, 'Drawing sheets', 'Paper', 260, 4, 1],
  [0, 'Whiteboard marker', 'Writing', 75, 28], [0, 'Pencil', 'Writing', 400, 6, 1],
  [1, 'Test tube', 'Glass', 180, 12], [1, 'Litmus paper', 'Chemicals', 40, 55], [1, 'Magnifier', 'Tools', 26, 90],
  [2, 'Football', 'Balls', 14, 650], [2, 'Kabaddi mat', 'Mats', 6, 4200], [2, 'Skipping rope', 'Training', 48, 80],
  [3, 'Idli plate', 'Meals', 120, 25, 1], [3, 'Lemon water', 'Drinks', 200, 15, 1],
];

/**
 * Numbers in the codes run on through all stores: the test tube, fifth in the table, is `LAB-005`.
 * The minimum is a fifth of the quantity, rounded: 26 magnifiers give 5.
 */
export function makeStock(institute: Institute): StoreItem[] {
  const stores = institute.records(makeStores);
  return stock.map(([store, name, category, quantity, price, isSold], index) => ({
    store: stores[store],
    name,
    code: `${stores[store].code}-${String(index + 1).padStart(3, '0')}`,
    category,
    quantity,
    minimum: Math.round(quantity / 5),
    price,
    isSold: !!isSold,
    isRecurring: index % 2 === 0,
  }));
}

/** One that waits in each form, and one of each decision. */
const stages: Pick<Indent, 'state' | 'offers'>[] = [
  { state: 'Pending', offers: 'buttons' },
  { state: 'Pending', offers: 'text' },
  { state: 'Pending', offers: 'dropdown' },
  { state: 'Issued', offers: 'buttons' },
  { state: 'Rejected', offers: 'buttons' },
];

/**
 * Five indents for each store, with ids 1 to 5, 11 to 15 and so on. The creators are taken from
 * the first twenty employees, so with fewer this throws.
 */
export function makeIndents(institute: Institute): Indent[] {
  const stock = institute.records(makeStock);
  const stores = institute.records(makeStores);
  return stores.flatMap((store, place) => {
    // Compares objects: it finds items only if the stock holds the very stores fetched above. With
    // none found, the description below would throw.
    const items = stock.filter((item) => item.store === store);
    return stages.map((stage, index) => ({
      id: String(place * 10 + index + 1),
      store,
      description: `${items[index % items.length].name} for the next month`,
      createdOn: day(-index * 9 - 1),
      expectedOn: day(-index * 9 + 13),
      createdBy: institute.employees[place * 5 + index].fullName,
      ...stage,
      lines: items.slice(0, 2).map((item, line) => ({ item, quantity: 10 * (line + index + 1) })),
    }));
  });
}

const suppliers = ['Sri Traders', 'Deccan Supplies', 'Metro Wholesale'];

/** What was issued is ordered; at first, from several suppliers. */
export const makeOrders = (institute: Institute): Order[] =>
  institute
    .records(makeIndents)
    .filter(({ state }) => state === 'Issued')
    .flatMap((indent) => stages.map((stage, index) => ({ ...orderOf(indent, index), ...stage })));

/**
 * The overrides must follow the spread, or the order would keep the indent's id and state. Ids are
 * joined as text: indent 4 with index 3 gives `43`. Two orders of one indent need different
 * indexes to have different ids.
 */
export const orderOf = (indent: Indent, index = 0): Order => ({
  ...indent,
  id: `${indent.id}${index}`,
  indent,
  state: 'Pending',
  supplier: suppliers[index % suppliers.length],
});

export const makeReceipts = (institute: Institute): Receipt[] =>
  institute
    .records(makeOrders)
    .filter(({ state }) => state === 'Issued')
    .map((order) => receiptOf(order, day(-5)));

export const receiptOf = (order: Order, receivedOn = day()): Receipt => ({
  number: `GRN${order.id}`,
  order,
  receivedOn,
});

/**
 * Five items are sold, and each sale pairs one with the item two further on, going round at the
 * end. The third sale is the free one: 3 pencils and 4 lemon waters.
 */
export function makeSales(institute: Institute): Sale[] {
  const items = institute.records(makeStock).filter(({ isSold }) => isSold);
  return items.map((item, index) => ({
    counter: String(index + 101),
    date: day(-index * 3),
    givenTo: index === 2 ? 'Winners of the quiz' : '',
    lines: [item, items[(index + 2) % items.length]].map((item, line) => ({
      item,
      quantity: line + index + 1,
    })),
  }));
}

/**
 * In rupees; no lines give 0. The first sample sale is one exercise book at 35 and two pencils at
 * 6, so 47.
 */
export const totalOf = (lines: Line[]) =>
  lines.reduce((sum, { item, quantity }) => sum + item.price * quantity, 0);
