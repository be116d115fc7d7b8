/*
 * Walks through the store and inventory screens as an admin, checking lists, filters, decisions
 * and forms. Two sources confirm what the cards show: the request bodies that `posts` gathers from
 * the moment it is called, and the records of the institute, which a test can read or change
 * behind the back of the page. `choose` sets a filter on the slide now shown, so the right tab
 * must be open before it is called.
 */
import type { Page } from '@playwright/test';
import { makeCategories } from '../institute/model/inventory.ts';
import { makeIndents, makeOrders } from '../institute/model/stores.ts';
import { expect, test } from './app.ts';
import {
  back,
  button,
  cards,
  closeAlert,
  openTab,
  pickOption,
  posts,
  screen,
  screens,
  settled,
  slide,
} from './page.ts';

const choose = async (page: Page, field: string, option: string) => {
  // Searches the shown slide only, as other tabs may have a select with the same label.
  await slide(page).locator('ion-select', { hasText: field }).click();
  await pickOption(page, option);
};

test('a store shows its items, also by category, until the user turns to another list', async ({
  openAs,
  openScreen,
  page,
}) => {
  // Gathering has to begin before the screen opens, or the first request would be missed.
  const asked = posts<Record<string, string>>(page, '/store/items');
  await openAs('admin');
  await openScreen('AdminExpensesPage');
  await cards(page).or(screen(page).locator('app-record-card')).first().click();
  await expect(cards(page)).toHaveCount(4);
  await choose(page, 'Category', 'Writing');
  await expect(cards(page)).toHaveCount(2);
  await openTab(page, 'Sales');
  await openTab(page, 'Items');
  await expect(cards(page)).toHaveCount(4);
  // One request for each time the list was shown or filtered. The empty name at the end proves
  // that the category was dropped on leaving the tab, not merely hidden.
  expect(asked.map((request) => request.item_category_name)).toEqual(['', 'Writing', '']);
  await cards(page).first().click();
  await expect(screen(page).getByText('STA-001')).toBeVisible();
});

// Indents and orders follow the same rules, so one body makes two tests. Of the five cards in each
// list, two can still be decided.
for (const { tab, make, buttons, marks } of [
  { tab: 'Indents', make: makeIndents, buttons: 2, marks: ['Pending'] },
  { tab: 'Orders', make: makeOrders, buttons: 2, marks: ['Pending'] },
] as const) {
  test(`${tab} are decided where the institute asks for it`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    // Holds the record itself, not a copy, so its state can be read again after the click.
    const [first] = institute.records<{ state: string }[]>(make);
    await openAs('admin');
    await openScreen('AdminExpensesListPage', { storeid: '1' });
    await openTab(page, tab);
    await expect(cards(page)).toHaveCount(5);
    await expect(cards(page).getByRole('button', { name: 'Approve' })).toHaveCount(buttons);
    await expect(cards(page).nth(1).locator('app-status')).toHaveText([...marks]);

    await cards(page).first().getByRole('button', { name: 'Approve' }).click();
    await closeAlert(page, 'It is approved.');
    expect(first.state).toBe('Issued');
    await expect(cards(page).first().locator('app-status')).toHaveText(['Issued']);

    // Somebody else has decided meanwhile.
    const third = institute.records<{ state: string }[]>(make)[2];
    // Changed in the institute only: the page still shows its old card with the buttons. The click
    // must then be answered with a refusal instead of overwriting the decision.
    third.state = 'Rejected';
    await cards(page).nth(2).getByRole('button', { name: 'Reject' }).click();
    await closeAlert(page, 'This was decided before.');
    await choose(page, 'Status', 'Rejected');
    // The record rejected just now and one more.
    await expect(cards(page)).toHaveCount(2);
  });
}

test('the last day of the sales waits for the first', async ({ openAs, openScreen, page }) => {
  const asked = posts(page, '/store/sales');
  await openAs('admin');
  await openScreen('AdminExpensesListPage', { storeid: '1' });
  await openTab(page, 'Sales');
  const dates = slide(page).locator('input[type=date]');
  await dates.last().fill('2020-01-31');
  // Gives a request for half a period the time to go out, so that the comparison at the end would
  // notice it.
  await settled(page);
  await dates.first().fill('2020-01-01');
  await expect(screen(page).getByText('Nothing was found.')).toBeVisible();
  const period = (from_date: string, to_date: string) => ({ user_id: 'A4001', from_date, to_date });
  // Exactly two requests: the open period on entering, then the complete one. Filling in the last
  // day alone sent nothing.
  expect(asked).toEqual([period('', ''), period('2020-01-01', '2020-01-31')]);
});

test('what is added to the inventory stands in its list, and a refused form stays', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminInventoryPage');
  await expect(button(page, 'New')).toHaveCount(0);
  await openTab(page, 'Category');
  await button(page, 'New category').click();
  // The form lies as a third screen on top of the others.
  await expect(screens(page)).toHaveCount(3);
  await screen(page).getByLabel('Category').fill('Furniture');
  await button(page, 'Create').click();
  await closeAlert(page, 'Please fill in the required fields.');
  // The label Minimum budget contains the word as well, so the first match is taken.
  await screen(page).getByLabel('Budget', { exact: false }).first().fill('9000');
  await screen(page).getByLabel('Minimum budget').fill('100');
  await button(page, 'Create').click();
  await closeAlert(page, 'There is a category of this name already.');
  // Only the name is typed again. The budget found in the record below shows that the form kept
  // its other fields through both refusals.
  await screen(page).getByLabel('Category').fill('Garden');
  await button(page, 'Create').click();
  await closeAlert(page, 'The category is added.');
  await expect(cards(page).last()).toContainText('Garden');
  expect(institute.records(makeCategories).at(-1)).toMatchObject({ budget: '9000' });

  await openTab(page, 'Budget requests');
  await expect(cards(page)).toHaveCount(2);
  await choose(page, 'Category', 'Laboratory');
  await expect(cards(page)).toHaveCount(1);
  // Clicking without picking a card works because the filter has left exactly one.
  await cards(page).click();
  await expect(screen(page).getByText('For 6 more: Microscope')).toBeVisible();
  await back(page);
  // Both requests are back, so the category does not outlast the visit to the detail.
  await expect(cards(page)).toHaveCount(2);
});

test('locations stand by department', async ({ openAs, openScreen, page }) => {
  await openAs('admin');
  await openScreen('AdminInventoryPage');
  await openTab(page, 'Item Location');
  const location = screen(page).getByText('Mathematics, cupboard');
  await expect(location).toHaveCount(0);
  await button(page, 'Mathematics').click();
  await expect(location).toBeVisible();
  // Opening one department closes the one opened before.
  await button(page, 'Administration').click();
  await expect(location).toHaveCount(0);
});
