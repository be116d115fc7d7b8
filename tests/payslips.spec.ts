/*
 * Checks the list of an employee's payslips and the screen of a single one. The first test adds up
 * the figures that the app shows; the others put their own answers in place of the server's, with
 * gaps, empty lists, refusals or none at all, and look at what is left on the screen.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';
import { closeAlert, button, screen, screens } from './page.ts';

const cards = (page: Page) => screen(page).locator('.app-card');
const months = (page: Page) => screen(page).locator('ion-item');

test('an employee reads the payslips of a year, one with loss of pay', async ({ openAs, page }) => {
  await openAs('employee');
  await button(page, 'PAYSLIPS').click();
  await expect(months(page)).toHaveCount(12);
  const month = await months(page).nth(1).innerText();
  await months(page).nth(1).click();
  await expect(cards(page).first()).toContainText('Kavitha Reddy');
  await expect(cards(page).getByRole('heading')).toHaveText([
    month.replace('Month : ', ''),
    'Earnings',
    'Deductions',
    'Loss of pay',
  ]);
  // Whole texts with two decimals match: 1200.50 does, 1200 does not. The unpacking below relies
  // on their order on the screen: three earnings, two deductions, the loss of pay and the total.
  const amounts = await screen(page)
    .getByText(/^\d+\.\d\d$/)
    .allInnerTexts();
  const [basic, rent, travel, fund, tax, lost, total] = amounts.map(Number);
  expect(total).toBeCloseTo(basic + rent + travel - fund - tax - lost, 2);
});

// A total of 0 still gets its line, while an empty text gets none, so the two must not be treated
// alike.
for (const { when, reply, headings, total } of [
  { when: 'lists are missing', reply: { total: 0 }, headings: [], total: 1 },
  {
    when: 'lists are empty and there is no total',
    reply: { earnings: [{ name: 'Pay', amount: 5 }], deductions: [], lop_details: [], total: '' },
    headings: ['Earnings'],
    total: 0,
  },
]) {
  test(`a payslip shows what there is when ${when}`, async ({ openAs, openScreen, page }) => {
    await openAs('employee');
    const employee = { name: 'Kavitha' };
    await page.route('**/payslip/**', (route) =>
      route.fulfill({ json: { status: '200', emp_details: [employee], ...reply } }),
    );
    await openScreen('PayslipdetailsPage', { id: 7 });
    // An empty list of headings is also true of a screen that is still blank, so the name has to
    // be there first.
    await expect(cards(page).first()).toContainText('Kavitha');
    await expect(cards(page).getByRole('heading')).toHaveText(headings);
    await expect(screen(page).getByText('Total')).toHaveCount(total);
  });
}

test('a list that comes with gaps, as a record, shows what it has', async ({ openAs, page }) => {
  // A record with number keys lists them in ascending order, so May under 2 comes before July
  // under 4.
  const payroll_list = { 2: { id: 7, month: 'May' }, 4: { id: 9, month: 'July' } };
  await page.route('**/payslip*/**', (route) =>
    route.fulfill({ json: { status: '200', payroll_list } }),
  );
  await openAs('employee');
  await button(page, 'PAYSLIPS').click();
  await expect(months(page)).toHaveText(['Month : May', 'Month : July']);
});

test('without payslips the screens say so; without an answer they go back', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await page.route('**/payslip/**', (route) =>
    route.fulfill({ json: { status: 400, message: 'It is not ready.' } }),
  );
  await openScreen('PayslipdetailsPage', { id: 7 });
  await expect(screen(page).getByText('It is not ready.')).toBeVisible();
  await button(page, 'Back').click();
  await expect(screens(page)).toHaveCount(1);
  await page.route('**/payslips/*', (route) => route.fulfill({ json: { status: 400 } }));
  await button(page, 'PAYSLIPS').click();
  await expect(screen(page).getByText('There are no payslips yet.')).toBeVisible();
  await button(page, 'Back').click();
  await expect(screens(page)).toHaveCount(1);
  // The route added last is tried first, so this one wins over the refusal above.
  await page.route('**/payslips/*', (route) => route.abort());
  await button(page, 'PAYSLIPS').click();
  await closeAlert(page, 'Something went wrong');
  await expect(screens(page)).toHaveCount(1);
});
