/*
 * Founds an institute's sample inventory: categories, places and sellers first, then assets that
 * join them, then wishes that refer to the assets. Each later maker fetches the earlier lists
 * through `institute.records`, so an asset points at the very category, place and seller objects
 * kept there, and a change to one shows through each asset that uses it.
 */
import { day } from './dates.ts';
import { departmentsOf } from './departments.ts';
import type { Institute } from './institute.ts';

export interface InventoryCategory {
  id: string;
  name: string;
  description: string;
  /**
   * Amounts here are text with two decimals, such as "250000.00", whereas an asset's price is a
   * number.
   */
  budget: string;
  minimum: string;
  mayRequest: boolean;
}

export interface Place {
  department: string;
  name: string;
}

export interface Seller {
  name: string;
  phone: string;
  secondPhone: string;
  office: string;
  home: string;
}

export interface Asset {
  name: string;
  category: InventoryCategory;
  place: Place;
  seller: Seller;
  quantity: number;
  price: number;
}

/**
 * Ids follow the order of the rows, from "1" to "3". The index also decides `mayRequest`: true for
 * the first two, false for Laboratory, so a new row belongs at the end.
 */
export const makeCategories = (): InventoryCategory[] =>
  [
    ['Furniture', 'Desks, chairs and cupboards', '250000.00', '50000.00'],
    ['Computers', 'Computers, printers and projectors', '600000.00', '100000.00'],
    ['Laboratory', '', '120000.00', '20000.00'],
  ].map(([name, description, budget, minimum], index) => ({
    id: String(index + 1),
    name,
    description,
    budget,
    minimum,
    mayRequest: index < 2,
  }));

/**
 * Two places for each of at most four departments, side by side in the list. The department is
 * copied as text, not linked.
 */
export const makePlaces = (institute: Institute): Place[] =>
  departmentsOf(institute)
    .slice(0, 4)
    .flatMap(({ name }) => [
      { department: name, name: `${name}, cupboard` },
      { department: name, name: `${name}, staff room` },
    ]);

export const makeSellers = (): Seller[] => [
  {
    name: 'Bharat Furniture',
    phone: '9845012345',
    secondPhone: '',
    office: '12 Market Road',
    home: '',
  },
  {
    name: 'Nandi Computers',
    phone: '9900112233',
    secondPhone: '0821 2420000',
    office: '4 Station Square',
    home: '',
  },
];

/**
 * Categories and sellers are unpacked by position, so reordering their makers would mislabel the
 * assets. Places go by index too: the desks get the first department's cupboard, the cupboards its
 * staff room, and the microscopes the third department's cupboard. Five assets thus need at least
 * three departments.
 */
export function makeAssets(institute: Institute): Asset[] {
  const [furniture, computers, laboratory] = institute.records(makeCategories);
  const places = institute.records(makePlaces);
  const [bharat, nandi] = institute.records(makeSellers);
  return [
    { name: 'Desk for two', category: furniture, seller: bharat, quantity: 156, price: 3200 },
    { name: 'Cupboard', category: furniture, seller: bharat, quantity: 24, price: 7800 },
    { name: 'Computer', category: computers, seller: nandi, quantity: 40, price: 38000 },
    { name: 'Projector', category: computers, seller: nandi, quantity: 9, price: 42000 },
    { name: 'Microscope', category: laboratory, seller: nandi, quantity: 12, price: 8600 },
  ].map((asset, index) => ({ ...asset, place: places[index] }));
}

/** Wishes for more of what there is, in every state. */
export const makeWishes = (institute: Institute) =>
  institute.records(makeAssets).map((asset, index) => ({
    asset,
    quantity: index + 2,
    state: ['Pending', 'Approved', 'Rejected'][index % 3],
    requestee: institute.employees[index + 4].fullName,
    requestedBy: institute.employees[index + 9].fullName,
    createdOn: day(-index * 4 - 1),
  }));
