/*
 * Answers with the institute's assets, categories, places, vendors and staff requests, and adds
 * categories, places and vendors. The readers pass stored records to listOf, which writes each one
 * under the field names of the answer. The create handlers push onto the same record lists, so
 * what they add shows in the next answer. Assets and wishes are only read here; a wish leads to
 * its asset, and through that to the category and the seller.
 */
import { Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import { departmentsOf } from '../model/departments.ts';
import {
  makeAssets,
  makeCategories,
  makePlaces,
  makeSellers,
  makeWishes,
} from '../model/inventory.ts';
import { some } from '../model/records.ts';

/** What the institute owns, and what its staff ask for. */
export default answers({
  // Amounts go out as text: a price of 12.5 and a quantity of 4 give '12.50' and '50.00'. The item
  // code is the start of the name, so assets whose names begin alike share one. The available and
  // initial quantities both repeat the one stored number.
  Itemlist: ({ institute }) =>
    listOf(institute.records(makeAssets), ({ name, category, place, seller, ...asset }) => ({
      item_name: name,
      item_description: category.description,
      item_code: name.slice(0, 3).toUpperCase(),
      vendor_name: seller.name,
      category_name: category.name,
      location_name: place.name,
      location_start_date: day(-200),
      location_end_date: '',
      quantity: String(asset.quantity),
      minimum_quantity: '2',
      available_quantity: String(asset.quantity),
      initial_quantity: String(asset.quantity),
      unit: 'piece',
      available_budget: category.budget,
      initial_budget: category.budget,
      bill_or_invoice_number: 'B-1042',
      cost_per_unit: asset.price.toFixed(2),
      total_cost: (asset.price * asset.quantity).toFixed(2),
      date_of_purchase: day(-210),
      date_of_expiry: '',
      date_of_service: day(150),
      date_of_maintenance: '',
      date_of_renewal: '',
    })),

  invencatlist: ({ institute }) =>
    listOf(institute.records(makeCategories), (category) => ({
      category_id: category.id,
      category_name: category.name,
      description: category.description,
      initial_budget: category.budget,
      minimum_budget: category.minimum,
      request_budget: category.mayRequest ? 'allow' : 'not allowed',
    })),

  Itemlocationlist: ({ institute }) =>
    listOf(institute.records(makePlaces), ({ department, name }) => ({
      department_name: department,
      location_name: name,
    })),

  vendorlist: ({ institute }) =>
    listOf(institute.records(makeSellers), (seller) => ({
      vendor_name: seller.name,
      primary_contact_number: seller.phone,
      secondary_contact_number: seller.secondPhone,
      official_address: seller.office,
      personal_address: seller.home,
    })),

  Budgetrequestlist({ institute, fields }) {
    // A wish has no category of its own here; it is matched through its asset.
    const wishes = institute
      .records(makeWishes)
      .filter(({ asset }) => asset.category.id === fields.category_id);
    return listOf(wishes, ({ asset, quantity, state, requestedBy }) => ({
      category: asset.category.name,
      requested_budget: (asset.price * quantity).toFixed(2),
      minimum_budget: asset.category.minimum,
      available_budget: asset.category.budget,
      requested_by: requestedBy,
      comment: `For ${quantity} more: ${asset.name}`,
      approval_status: state,
    }));
  },

  // Shows the first two wishes at most. The slice is a copy, so the stored list stays whole.
  invenNewItem: ({ institute }) =>
    listOf(institute.records(makeWishes).slice(0, 2), ({ asset, requestee, requestedBy }) => ({
      item_name: `${asset.name}, larger`,
      category_name: asset.category.name,
      created_by: requestedBy,
      requestee,
    })),

  // The issued quantity is the full one once the state is 'Approved' and '0' in any other state;
  // there is no partial issue.
  InvenReqList: ({ institute }) =>
    listOf(institute.records(makeWishes), ({ asset, quantity, state, ...wish }) => ({
      category_name: asset.category.name,
      item_name: asset.name,
      vendor: asset.seller.name,
      unit: 'piece',
      quantity: String(quantity),
      issued_quantity: state === 'Approved' ? String(quantity) : '0',
      requestee: wish.requestee,
      requested_by: wish.requestedBy,
      created_at: wish.createdOn,
      status: state,
    })),

  CategoryCreate({ institute, fields }) {
    const categories = institute.records(makeCategories);
    // The comparison is exact, so 'Books' and 'books' count as two names.
    if (categories.some(({ name }) => name === fields.category_name)) {
      throw new Refused('There is a category of this name already.');
    }
    // The id follows from the length: after four categories comes '5'. That stays unique only
    // while no category is removed. It is text because Budgetrequestlist compares it with a form
    // field by ===.
    categories.push({
      id: String(categories.length + 1),
      name: fields.category_name,
      description: fields.description,
      budget: fields.category_budget,
      minimum: fields.minimu_budget,
      mayRequest: true,
    });
    return { message: 'The category is added.' };
  },

  ItemlocationCreate({ institute, fields }) {
    // An unknown department does not stop the request: the place is then filed under 'Institute'.
    const department = departmentsOf(institute).find(({ id }) => id === fields.department_id);
    institute
      .records(makePlaces)
      .push({ department: department?.name ?? 'Institute', name: fields.location_name });
    return { message: 'The location is added.' };
  },

  VandorsCreate({ institute, fields }) {
    institute.records(makeSellers).push({
      name: fields.vendor_name,
      phone: fields.primary_contact_number,
      secondPhone: fields.secondary_contact_number,
      office: fields.official_address,
      home: fields.personal_address,
    });
    return { message: 'The vendor is added.' };
  },
});

/**
 * Defined below its users, which works because the handlers read it only when they are called,
 * after the module has loaded.
 */
const listOf = <T, Entry>(records: T[], write: (record: T) => Entry) => ({
  data: some(records).map(write),
});
