/*
 * Checks who sees which loans and books, and when the page asks for them. Expected lists are taken
 * from the records that the server itself answers from, so they follow any change to the sample
 * data. The last test empties those records and looks at the page again.
 */
import type { Page } from '@playwright/test';
import { day } from '../institute/model/dates.ts';
import { makeBooks, makeLoans } from '../institute/model/library.ts';
import { expect, test } from './app.ts';
import { back, button, closePopover, openTab, popover, screen } from './page.ts';

const loans = (page: Page) => screen(page).locator('app-loan-card');
const books = (page: Page) => screen(page).locator('app-book-list ion-item');

// A parent signs in under the parent's own role but sees the loans of the student. The fine per
// day is shown to the student alone.
for (const { role, reader, fines } of [
  { role: 'student', reader: 'student', fines: true },
  { role: 'parent', reader: 'student', fines: false },
  { role: 'employee', reader: 'employee', fines: false },
] as const) {
  test(`${role} finds what ${reader} has borrowed`, async ({ institute, openAs, page }) => {
    const own = institute
      .records(makeLoans)
      .filter(({ borrower }) => borrower === institute.person(reader));
    await openAs(role);
    await button(page, 'LIBRARY').click();
    // An array asks for the same number of cards in the same order, so a loan of somebody else
    // would fail here.
    await expect(loans(page).getByRole('button')).toHaveText(own.map(({ book }) => book.title));
    await loans(page).nth(1).click();
    await expect(screen(page).getByText(own[1].book.isbn)).toBeVisible();
    await expect(screen(page).getByText('Fine per day')).toHaveCount(fines ? 1 : 0);
  });
}

test('only a book that is late is marked in red', async ({ openAs, page }) => {
  await openAs('student');
  await button(page, 'LIBRARY').click();
  // Due tomorrow and therefore not late: this card must not be among the red ones below.
  await expect(loans(page).first()).toContainText(`Due on ${day(1)}`);
  // The array has one entry, so exactly one card may be marked.
  await expect(loans(page).filter({ has: page.locator('.bad') })).toHaveText([/3 days late/]);
});

test('the catalogue comes with its tab, and is searched by title, author and more', async ({
  institute,
  openAs,
  page,
}) => {
  let asked = 0;
  // Adds 1 for a request to the catalogue and 0 for any other, since Number turns true and false
  // into these.
  page.on('request', (request) => (asked += Number(request.url().includes('/books/'))));
  await openAs('student');
  await button(page, 'LIBRARY').click();
  await loans(page).first().waitFor();
  expect(asked).toBe(0);
  await openTab(page, 'All books');
  await expect(books(page)).toHaveCount(institute.records(makeBooks).length);
  await openTab(page, 'All books');
  // One request for each tap on the tab. The second may leave a little later, so the count is
  // polled.
  await expect.poll(() => asked).toBe(2);

  // Neither capitals nor the blank at the end matter, and the word is found in the author, not in
  // the title.
  await screen(page).getByPlaceholder('Search books').fill('KIPLING ');
  await expect(books(page)).toHaveText(['The Jungle Book']);
  await books(page).click();
  await expect(screen(page).getByText('Rudyard Kipling')).toBeVisible();
  await back(page);
  await screen(page).getByPlaceholder('Search books').fill('nothing like it');
  await expect(screen(page).getByText('No books were found.')).toBeVisible();
});

test('the office sees who has which book, and the list says when there is none', async ({
  institute,
  openAs,
  page,
}) => {
  const [first] = institute.records(makeLoans);
  await openAs('admin');
  await button(page, 'LIBRARY').click();
  await expect(books(page)).toHaveCount(institute.records(makeBooks).length);
  await screen(page).getByPlaceholder('Search books').fill('Kipling');
  await expect(books(page)).toHaveCount(0);
  await openTab(page, 'Borrowed');
  await expect(loans(page).first()).toContainText(first.borrower.fullName);
  await loans(page).first().click();
  await expect(popover(page)).toContainText(first.borrower.fullName);
  await closePopover(page);

  // Empties the very array that the server reads. A new array would leave the old loans in place.
  institute.records(makeLoans).length = 0;
  // A change of tab asks for the loans again, and the test waits for that answer before it looks
  // for the message.
  const fresh = page.waitForResponse('**/borrowed-books');
  await openTab(page, 'All books');
  await fresh;
  await openTab(page, 'Borrowed');
  await expect(screen(page).getByText('No books are borrowed.')).toBeVisible();
});
