/*
 * Drives the administrator's memo list in a browser: writing, changing, selecting and deleting
 * memos, also when the answer is refused, late or lost. The tests look at both sides, the cards on
 * the screen and the array that `institute.records(makeMemos)` gives, from which the pages are
 * served. A test that changes this array itself plays somebody else at work. Cards and array share
 * one order, so card 3 is `memos[3]`, and the counts build on the three memos there at the start.
 */
import type { Page } from '@playwright/test';
import { makeMemos } from '../institute/areas/memos.ts';
import type { Employee } from '../institute/model/people.ts';
import { expect, test } from './app.ts';
import {
  act,
  alert,
  back,
  button,
  closeAlert,
  closePopover,
  hold,
  leaveUnsent,
  popover,
  screen,
  screens,
} from './page.ts';

const cards = (page: Page) => screen(page).locator('app-record-card');
/**
 * Holding the button down for 700 ms selects the card or takes it out of the selection. A plain
 * click opens a memo as long as nothing is selected.
 */
const press = (page: Page, place: number) => cards(page).nth(place).click({ delay: 700 });
const field = (page: Page, label: string) => screen(page).getByLabel(label);

/** Several for a new memo, one for a changed one. */
async function chooseEmployees(page: Page, by: 'checkbox' | 'radio', ...employees: Employee[]) {
  const sheet = page.locator('ion-modal');
  await button(page, 'Employee').click();
  for (const { fullName } of employees) {
    await sheet.getByRole(by, { name: fullName, exact: true }).check();
  }
  await sheet.getByRole('button', { name: 'OK' }).click();
  // Waits until the sheet is gone, or the next step could still meet it lying over the form.
  await expect(sheet).toHaveCount(0);
}

test('a memo about several employees is written, changed and deleted', async ({
  institute,
  openAs,
  page,
}) => {
  const memos = institute.records(makeMemos);
  const [one, other] = institute.employees;
  await openAs('admin');
  await button(page, 'MEMOS').click();
  await expect(cards(page)).toHaveCount(3);

  // Refused, it stays as it was filled in.
  await button(page, 'New memo').click();
  await field(page, 'Reason').fill('Was late.');
  await button(page, 'Submit').click();
  await closeAlert(page, 'Choose an employee and a date.');
  await expect(field(page, 'Reason')).toHaveValue('Was late.');
  await field(page, 'Date').fill('2026-02-03');
  await chooseEmployees(page, 'checkbox', other, one);
  await button(page, 'Submit').click();
  await closeAlert(page, 'Saved.');
  await expect(cards(page)).toHaveCount(5);
  // Ticked as other, one but stored as one, other: a form for two employees makes two memos, and
  // their order does not follow the ticks.
  expect(memos.slice(3).map(({ employee }) => employee)).toEqual([one, other]);

  // The pencil opens what is selected, not what was pressed last.
  await press(page, 3);
  await press(page, 0);
  await expect(screen(page).getByText('Delete or change: 2')).toBeVisible();
  await expect(button(page, 'Change')).toHaveCount(0);
  await press(page, 0);
  // Pressed were 3, 0 and 0 again, so card 3 alone is left, the first of the two new memos. Its
  // values fill the form below.
  await button(page, 'Change').click();
  await expect(field(page, 'Reason')).toHaveValue('Was late.');
  await expect(field(page, 'Date')).toHaveValue('2026-02-03');
  await expect(button(page, 'Save')).toBeDisabled();
  await chooseEmployees(page, 'radio', other);
  await field(page, 'Amount').fill('70');
  await button(page, 'Save').click();
  await closeAlert(page, 'Saved.');
  expect(memos[3]).toMatchObject({ employee: other, amount: '70', reason: 'Was late.' });

  await expect(button(page, 'Delete')).toHaveCount(0);
  await press(page, 4);
  await press(page, 3);
  // Deleting uses the same address as saving. While its answer is held back, the menu of a memo on
  // its way out still offers Change, but not Delete.
  const release = await hold(page, '**/memo/create');
  await button(page, 'Delete').click();
  await cards(page).nth(3).getByRole('button', { name: 'More' }).click();
  const actions = page.locator('ion-action-sheet');
  await expect(actions.getByRole('button', { name: 'Change' })).toBeVisible();
  await expect(actions.getByRole('button', { name: 'Delete' })).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(actions).toHaveCount(0);
  release();
  await closeAlert(page, 'Deleted.');
  await expect(screens(page)).toHaveCount(1);
  expect(memos).toHaveLength(3);
});

test('a tap opens a memo, or takes it out of the selection', async ({ openAs, page }) => {
  await openAs('admin');
  await button(page, 'MEMOS').click();
  await cards(page).first().click();
  await expect(popover(page)).toContainText('Amount500');
  await closePopover(page);
  await press(page, 0);
  await expect(screen(page).getByText('Delete or change: 1')).toBeVisible();
  await cards(page).first().click();
  await expect(screen(page).getByText('Delete or change')).toHaveCount(0);
  await expect(popover(page)).toHaveCount(0);
});

test('the menu of a memo changes it, or deletes it alone, unless somebody else was quicker', async ({
  institute,
  openAs,
  page,
}) => {
  const memos = institute.records(makeMemos);
  const [{ employee }, , last] = memos;
  await openAs('admin');
  await button(page, 'MEMOS').click();
  await act(cards(page).first(), 'Change');
  await chooseEmployees(page, 'radio', employee);
  // The memo leaves the records while its form is open, so saving finds nothing to change.
  // Choosing the employee it already has was enough to make Save usable.
  memos.shift();
  await button(page, 'Save').click();
  await closeAlert(page, 'This memo is not there any more.');
  await leaveUnsent(page);
  await expect(cards(page)).toHaveCount(2);

  // Without an answer the list tells what came of it.
  await page.route('**/memo/create', (route) => {
    // The memo goes before the connection breaks, as if only the answer were lost. Of three memos,
    // one went above and one goes here, which leaves `last`.
    memos.shift();
    return route.abort();
  });
  await act(cards(page).first(), 'Delete');
  await closeAlert(page, 'it may have arrived');
  await expect(cards(page)).toHaveCount(1);
  expect(memos).toEqual([last]);
});

test('without memos the old ones are gone, and one can still be added', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('admin');
  await button(page, 'MEMOS').click();
  await expect(cards(page)).toHaveCount(3);
  await button(page, 'New memo').click();
  await expect(field(page, 'Reason')).toBeVisible();
  // Empties the very array that serves the pages; the list shows it after the way back.
  institute.records(makeMemos).length = 0;
  await back(page);
  await expect(screen(page).getByText('There are no memos.')).toBeVisible();
  await expect(cards(page)).toHaveCount(0);
  await expect(button(page, 'New memo')).toBeVisible();
  await expect(alert(page)).toHaveCount(0);
});
