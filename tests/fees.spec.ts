import type { Page } from '@playwright/test';
import {
  type Invoice,
  balanceOf,
  makeInvoices,
  openParticulars,
  payOnline,
  rupees,
} from '../institute/model/fees.ts';
import type { Institute } from '../institute/model/institute.ts';
import { type Period, daysOf } from '../src/pages/fees/admin-fees/fee-filter.ts';
import { sectionFees } from '../src/pages/fees/admin-fees/section-fees.ts';
import type { FeeDetail } from '../src/services/fee-provider.ts';
import { expect, test } from './app.ts';
import {
  alert,
  back,
  button,
  cards,
  choose,
  chooseInSheet,
  closeAlert,
  hold,
  list,
  openTab,
  posts,
  screen,
  screens,
  slide,
} from './page.ts';

const details = (page: Page) => screen(page).locator('app-details');

const feesOf = (institute: Institute, student: string) =>
  institute.records(makeInvoices).filter((fee) => fee.student === institute.person(student));

test('a parent pays a fee on the web page, and finds it paid, with a receipt', async ({
  context,
  institute,
  openAs,
  page,
}) => {
  const transport = feesOf(institute, 'student')[2];
  await openAs('parent');
  await button(page, 'FEES').click();
  await cards(page).filter({ hasText: 'Transport fee' }).click();
  await expect(details(page).last()).toContainText('Unpaid6000.00');

  const opens = context.waitForEvent('page');
  await button(page, 'Pay now').click();
  const web = await opens;
  expect(web.url()).toBe(
    `${institute.address}/v1/fees/pay?uid=${transport.student.uniqueId}&fcid=3`,
  );
  await web.getByRole('button', { name: 'Pay now' }).click();
  await expect(web.getByRole('heading')).toHaveText('Paid. Thank you!');
  await web.reload();
  await web.close();

  await expect(screens(page)).toHaveCount(2);
  await cards(page).filter({ hasText: 'Transport fee' }).click();
  await expect(details(page).last()).toContainText(`Invoice no.${transport.id}`);
  await expect(button(page, 'Pay now')).toHaveCount(0);
  await back(page);

  await openTab(page, 'Payments');
  await cards(page).filter({ hasText: 'Transport fee' }).click();
  await expect(details(page).last()).toHaveText(/Morning bus3000.00.*Paid6000.00/);
  const receipt = context.waitForEvent('page');
  await button(page, 'Open the receipt').click();
  await expect((await receipt).getByText('Ananya Hegde')).toBeVisible();
  expect(transport.payments).toHaveLength(1);
});

test('what was paid meanwhile is not offered again, wherever the user is', async ({
  context,
  openAs,
  page,
}) => {
  const pay = async () => {
    const opens = context.waitForEvent('page');
    await button(page, 'Pay now').click();
    return opens;
  };
  await openAs('parent');
  await button(page, 'FEES').click();
  const transport = cards(page).filter({ hasText: 'Transport fee' });
  await expect(transport).toContainText('6000.00 due');
  await transport.click();
  const web = await pay();
  // It got lost among the tabs.
  await page.waitForTimeout(1000);
  const again = await pay();
  expect(again.url()).toBe(web.url());
  await back(page);
  await expect(screens(page)).toHaveCount(2);

  await web.getByRole('button', { name: 'Pay now' }).click();
  await expect(web.getByRole('heading')).toHaveText('Paid. Thank you!');
  const release = await hold(page, '**/student-fees/**');
  const asks = page.waitForRequest('**/student-fees/**');
  await web.close();
  await asks;
  await transport.click();
  release();
  await expect(details(page).last()).toContainText('Invoice no.');
  await expect(button(page, 'Pay now')).toHaveCount(0);
  await back(page);
  await expect(transport).toContainText('Paid');
});

const fee: FeeDetail = {
  ...{ cat_id: 1, invoice_id: 7, category_name: 'Tuition', total: '9', paid: '9' },
  ...{ start_date: '', end_date: '', due_date: '' },
};

for (const { role, unpaid, shows } of [
  { role: 'parent', unpaid: 0, shows: 'receipt' },
  { role: 'parent', unpaid: '0.00', shows: 'receipt' },
  { role: 'parent', unpaid: '0.50', shows: 'button' },
  { role: 'parent', unpaid: undefined, shows: 'button' },
  { role: 'student', unpaid: '', shows: 'receipt' },
  { role: 'student', unpaid: '9', shows: 'neither' },
] as const) {
  test(`with "${unpaid}" unpaid, a ${role} sees the ${shows}`, async ({
    openAs,
    openScreen,
    page,
  }) => {
    await openAs(role);
    await openScreen('FeeDetailPage', { fee: { ...fee, unpaid } });
    await expect(details(page).getByText('Total')).toBeVisible();
    // Nobody has set a day for it.
    await expect(screen(page).locator('app-status')).not.toContainText('due');
    await expect(details(page).getByText('Invoice no.')).toHaveCount(shows === 'receipt' ? 1 : 0);
    await expect(button(page, 'Pay now')).toHaveCount(shows === 'button' ? 1 : 0);
  });
}

test('whoever has no fees is told so, and who can have none is asked nothing', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('student');
  await page.route('**/student-fees/*', (route) => route.fulfill({ json: { status: 400 } }));
  await button(page, 'FEES').click();
  await expect(slide(page)).toHaveText('There are no fees.');
  await openTab(page, 'Payments');
  await expect(slide(page)).toHaveText('There are no payments yet.');

  await openAs('employee');
  page.on('request', (request) => expect(request.url()).not.toContain('fees/'));
  await openScreen('FeesPage');
  await expect(screen(page).getByRole('tab')).toHaveCount(2);
  await expect(slide(page)).toHaveText('');
});

for (const [date, text] of [
  ['2019-05-07', '07-05-2019'],
  ['2019-5-7 23:30', '07-05-2019'],
  ['last week', 'last week'],
  [null, ''],
]) {
  test(`a payment of "${date}" shows "${text}", also without its particulars`, async ({
    openAs,
    openScreen,
    page,
  }) => {
    await page.route('**/fee-particulars/*', (route) => route.fulfill({ json: { status: '400' } }));
    await openAs('student');
    const pay = { invoice_id: 1, transaction_id: 77, category_name: '', payment_type: 'Cash' };
    await openScreen('FeePayHistoryPage', { pay: { ...pay, date } });
    await expect(details(page).first()).toHaveText(`Paid byCashReceipt no.77Date${text}`);
    await expect(screen(page).getByText('There are no payments yet.')).toBeVisible();
    await expect(button(page, 'Open the receipt')).toBeVisible();
  });
}

test('the payment page stands in the app, and leads back to the fees', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('parent');
  await button(page, 'FEES').click();
  await openScreen('FeeDetailPage', { fee });
  await openScreen('FeePaymentPage', {
    feeurl: `${institute.address}/v1/fees/pay?uid=S1001&fcid=1`,
  });
  await expect(page.frameLocator('iframe').getByText('Ananya Hegde')).toBeVisible();
  const address = page.url();
  await page
    .frames()
    .at(-1)!
    .evaluate(() => {
      try {
        top!.location.href = '/assets/imgs/icon.svg';
      } catch {
        // It has no right to.
      }
    });
  await page.waitForTimeout(300);
  expect(page.url()).toBe(address);
  await back(page);
  await expect(screens(page)).toHaveCount(2);
  await openScreen('FeePaymentPage', { feeurl: 'javascript:alert(1)' });
  await expect(screen(page).getByText('This link can’t be opened.')).toBeVisible();

  // A frame on a phone could reach its plugins.
  await openAs('parent', { playPhone: { platform: 'android', version: '1', packageName: 'velo' } });
  await openScreen('FeePaymentPage', { feeurl: `${institute.address}/v1/fees/pay` });
  await expect(screen(page).locator('ion-title')).toHaveText('Payment');
  await expect(page.locator('iframe')).toHaveCount(0);
});

// What administrators read of it.

const openReports = async (page: Page) => {
  await button(page, 'FEES REPORT').click();
  await cards(page).first().waitFor();
};

test('a payment is in every report', async ({ institute, openAs, page }) => {
  const [admission, tuition] = feesOf(institute, 'student');
  const { section, admissionNumber } = tuition.student;
  admission.payments = [];
  payOnline(institute, tuition);
  await openAs('admin');
  await openReports(page);
  await button(page, 'Filter').click();
  await button(page, 'Admission no.').click();
  await screen(page).getByLabel('Admission no.').fill(admissionNumber);
  await button(page, 'Apply').click();
  await expect(cards(page)).toHaveCount(1);
  await cards(page).filter({ hasText: '24000.00' }).click();
  await expect(details(page).getByText(/^\d\. Receipt no/)).toHaveCount(2);
  await expect(screen(page)).toContainText('Online payment');
  await back(page);

  await openTab(page, 'Overall');
  await cards(page).filter({ hasText: section.fullName }).click();
  await expect(
    page.locator('app-admin-fees-details app-record-card').filter({ hasText: 'Ananya Hegde' }),
  ).toContainText('Paid24000.00Unpaid8000.00');
  await back(page);

  await openTab(page, 'Overdue');
  await choose(slide(page), section.fullName);
  // The transport fee is not due yet.
  await expect(cards(page).filter({ hasText: 'Ananya Hegde' })).toContainText('Admission fee');

  await openTab(page, 'By fee');
  await choose(slide(page).locator('app-select-field').first(), section.fullName);
  await choose(slide(page).locator('app-choice-field'), 'Tuition fee');
  await expect(cards(page).filter({ hasText: 'Ananya Hegde' })).toContainText('Unpaid0.00');
});

test('only "Apply" makes a filter count, and it opens as it was applied', async ({
  openAs,
  page,
}) => {
  const asked = posts<Record<string, unknown>>(page, '/fees/collection');
  const filled = () =>
    Object.fromEntries(
      Object.entries(asked.at(-1)!).filter(([name, value]) => value && name !== 'user_id'),
    );
  await openAs('admin');
  await openReports(page);
  expect(filled()).toEqual({});

  await button(page, 'Filter').click();
  await button(page, 'Student').click();
  await screen(page).getByLabel('Student').fill('Nobody');
  await back(page);
  await screen(page).getByLabel('Last day').fill('2099-01-01');
  await expect.poll(filled).toEqual({ to_date: '2099-01-01' });

  // A particular stays along with dates; what other kinds have asked for does not.
  await button(page, 'Filter').click();
  await button(page, 'Receipt no.').click();
  await screen(page).getByLabel('Receipt no.').fill('1');
  await button(page, 'Part of a fee').click();
  await button(page, 'Tuition fee').click();
  await screen(page).getByRole('radio', { name: 'First term' }).check();
  await button(page, 'Date').click();
  await button(page, 'Last 30 days').click();
  await button(page, 'Apply').click();
  const { from_date, to_date } = daysOf('last30');
  await expect.poll(filled).toEqual({ fee_datails: '21', from_date, to_date });
  // Of a receipt for both terms only the first counts.
  await expect(cards(page).first()).toContainText('12000.00');
  await expect(cards(page).filter({ hasText: '24000.00' })).toHaveCount(0);

  await button(page, 'Filter').click();
  await expect(page.locator('app-fee-filter-panel').getByLabel('From')).toHaveValue(from_date);
  await button(page, 'Part of a fee').click();
  await expect(screen(page).getByRole('radio', { name: 'First term' })).toBeChecked();
  await button(page, 'Transport fee').click();
  await button(page, 'Apply').click();
  await expect.poll(filled).toEqual({});

  await button(page, 'Filter').click();
  await button(page, 'Payment type').click();
  await screen(page).getByRole('radio', { name: 'Cheque' }).check();
  await button(page, 'Apply').click();
  await expect.poll(filled).toEqual({ payment_type: '2' });
  await expect(slide(page)).toContainText('Payment type: Cheque');
  await button(page, 'Show all payments').click();
  await expect.poll(filled).toEqual({});
  await expect(slide(page)).not.toContainText('Cheque');
});

test('a report that fails leaves the others, and comes when it is asked for again', async ({
  openAs,
  page,
}) => {
  await page.route('**/fees/overdue', (route) => route.abort(), { times: 1 });
  await openAs('admin');
  await button(page, 'FEES REPORT').click();
  await closeAlert(page, 'Something went wrong');
  await expect(cards(page).first()).toBeVisible();
  await openTab(page, 'Overdue');
  await button(page, 'Try again').click();
  await expect(cards(page).first()).toBeVisible();
  await expect(button(page, 'Try again')).toHaveCount(0);
});

for (const [now, period, from_date, to_date] of [
  ['2026-03-01', 'yesterday', '2026-02-28', '2026-02-28'],
  ['2026-03-01', 'last30', '2026-01-30', '2026-02-28'],
  ['2026-03-31', 'lastmonth', '2026-02-01', '2026-02-28'],
  ['2024-03-01', 'thismonth', '2024-03-01', '2024-03-31'],
  ['2027-01-05', 'lastseven', '2026-12-29', '2027-01-04'],
  ['2027-01-05', 'lastmonth', '2026-12-01', '2026-12-31'],
  ['2027-01-05', 'custom', '', ''],
] as [string, Period, string, string][]) {
  test(`on ${now}, "${period}" begins on "${from_date}"`, () => {
    expect(daysOf(period, new Date(`${now}T12:00`))).toEqual({ from_date, to_date });
  });
}

test('the filter belongs to the first report, however the user gets there', async ({
  openAs,
  page,
}) => {
  await openAs('admin');
  await openReports(page);
  const swipeTo = (place: number) =>
    screen(page)
      .locator('.slides')
      .evaluate((slides, place) => slides.scrollTo(slides.clientWidth * place, 0), place);
  await swipeTo(1);
  await expect(button(page, 'Filter')).toHaveCount(0);
  await swipeTo(0);
  await expect(button(page, 'Filter')).toBeVisible();
});

test('the overall report names every section that has paid or owes', () => {
  const section = (batch_name: string) => ({
    ...{ course_id: '1', course_name: 'One', batch_id: batch_name, batch_name },
  });
  const paid = (name: string) => ({ ...section(name), paid_amount: '5' });
  const unpaid = (name: string) => ({ ...section(name), unpaid_amount: '7' });
  const rows = (fees_paid_details: object[], fees_unpaid_details: object[]) =>
    sectionFees({ fees_paid_details, fees_unpaid_details } as never).map(
      ({ batch_name, paid_amount, unpaid_amount }) => [batch_name, paid_amount, unpaid_amount],
    );
  expect(rows([paid('A'), paid('B'), paid('C')], [unpaid('D'), unpaid('B')])).toEqual([
    ['A', '5', '0'],
    ['B', '5', '7'],
    ['C', '5', '0'],
    ['D', '0', '7'],
  ]);
  expect(rows([paid('A')], [unpaid('B')])).toEqual([
    ['B', '0', '7'],
    ['A', '5', '0'],
  ]);
  expect(sectionFees({ status: '200', message: '' })).toEqual([]);
});

test('other classes clear the sections', async ({ openAs, page }) => {
  const asked = posts<Record<string, unknown>>(page, '/fees/report');
  const pick = (field: string, option: string) =>
    chooseInSheet(slide(page).locator('app-choice-field').filter({ hasText: field }), option);
  await openAs('admin');
  await openReports(page);
  await openTab(page, 'Overall');
  await pick('Class', 'LKG');
  await pick('Section', 'B');
  await expect(cards(page)).toHaveCount(1);
  await pick('Class', 'UKG');
  await expect(cards(page)).toHaveCount(4);
  await expect(slide(page).getByText('Section')).toHaveCount(0);
  expect(asked.at(-1)).toMatchObject({ course_id: ['1', '2'], batch_id: [] });
});

const payAll = (fees: Invoice[]) => {
  for (const fee of fees) {
    fee.payments = [
      { id: 1, invoice: fee, particulars: fee.category.particulars, date: '', type: '' },
    ];
  }
};

test('debts follow section by section until the screen is full, and a choice stays', async ({
  institute,
  openAs,
  page,
}) => {
  const { sections } = institute;
  const fees = institute.records(makeInvoices);
  payAll(fees.filter(({ student }) => sections.indexOf(student.section) < 4));
  const asked = posts<Record<string, unknown>>(page, '/fees/overdue');
  await openAs('admin');
  await openReports(page);
  await expect
    .poll(() => asked.map(({ batch_id }) => batch_id))
    .toEqual([[String(sections[0].id)]]);
  await openTab(page, 'Overdue');
  await expect(cards(page).first()).toBeVisible();
  await expect(slide(page).getByRole('heading').first()).toHaveText(sections[4].fullName);
  const after = asked.length;
  expect(after).toBeLessThan(sections.length);

  await cards(page).last().scrollIntoViewIfNeeded();
  await slide(page).evaluate((slide) => slide.scrollTo(0, slide.scrollHeight));
  await expect.poll(() => asked.length).toBeGreaterThan(after);

  await choose(slide(page), sections[1].fullName);
  await expect(slide(page).getByText('Nothing was found.')).toBeVisible();
  expect(asked.at(-1)!.batch_id).toBe(String(sections[1].id));
  await choose(slide(page), 'All');
  await expect(cards(page).first()).toBeVisible();
});

test('"nothing" shows only once nobody owes anything', async ({ institute, openAs, page }) => {
  payAll(institute.records(makeInvoices));
  const asked = posts<Record<string, unknown>>(page, '/fees/overdue');
  await openAs('admin');
  await openReports(page);
  await openTab(page, 'Overdue');
  await expect(slide(page).getByText('Nothing was found.')).toBeVisible();
  expect(asked.at(-1)!.batch_id).toHaveLength(institute.sections.length);
});

test('the report by category is always about the section on show', async ({
  institute,
  openAs,
  page,
}) => {
  const [first, second] = institute.sections;
  // Some servers write ids as numbers.
  const batches_list = institute.sections.map(({ id, fullName }) => ({
    batch_id: id,
    batch_name: fullName,
  }));
  await page.route('**/fees/batches', (route) =>
    route.fulfill({ json: { status: '200', batches_list } }),
  );
  await openAs('admin');
  await openReports(page);
  await openTab(page, 'By fee');
  await expect(cards(page).first()).toContainText(first.students[0].fullName);
  await expect(list(page, 'Section').last().locator('ion-select')).toHaveJSProperty(
    'value',
    String(first.id),
  );
  await choose(slide(page).locator('app-select-field').first(), second.fullName);
  await expect(cards(page)).toHaveCount(0);
  await choose(slide(page).locator('app-choice-field'), 'Tuition fee');
  await expect(cards(page).first()).toContainText(second.students[0].fullName);
});

test('what a colleague has cancelled counts in the other reports, too', async ({
  institute,
  openAs,
  page,
}) => {
  const [{ payments }] = feesOf(institute, 'student');
  const cancellation = { reason: 'Paid twice', by: 'Office', isApproved: false };
  Object.assign(payments[0], { cancellation, date: '2020-01-01' });
  await openAs('admin');
  await openReports(page);
  await openTab(page, 'Cancelled receipts');
  await slide(page).getByLabel('To').fill('2020-01-01');
  await expect(cards(page)).toHaveCount(1);
  cancellation.isApproved = true;
  await button(page, 'Approve').click();
  await closeAlert(page, 'This receipt is cancelled already.');
  await openTab(page, 'Overall');
  const { unpaid } = balanceOf(institute.records(makeInvoices));
  await expect(slide(page).locator('app-fee-totals')).toContainText(rupees(unpaid));
});

test('an approved cancellation makes the fee due again', async ({ institute, openAs, page }) => {
  const [admission] = feesOf(institute, 'student');
  const [payment] = admission.payments;
  payment.cancellation = { reason: 'Paid twice', by: 'Office', isApproved: false };
  payment.date = '2020-01-01';
  expect(openParticulars(admission)).toHaveLength(0);
  await openAs('admin');
  await openReports(page);
  await openTab(page, 'Cancelled receipts');
  await slide(page).getByLabel('To').fill('2020-01-01');
  await expect(cards(page)).toHaveCount(1);

  await page.route('**/approve-cancellation', (route) => route.abort(), { times: 1 });
  await button(page, 'Approve').click();
  await closeAlert(page, 'Something went wrong');
  // It opens once the list tells that nothing has changed.
  await expect(button(page, 'Approve')).toBeEnabled();
  await button(page, 'Approve').click();
  await closeAlert(page, `Receipt ${payment.id} is cancelled.`);
  await expect(cards(page)).toContainText('Receipt cancelled');
  await expect(button(page, 'Approve')).toHaveCount(0);
  expect(openParticulars(admission)).toHaveLength(3);

  await openTab(page, 'Overall');
  const { unpaid } = balanceOf(institute.records(makeInvoices));
  await expect(slide(page).locator('app-fee-totals')).toContainText(rupees(unpaid));

  await openTab(page, 'Challans');
  await expect(cards(page)).toHaveCount(3);
  await expect(cards(page).first().getByRole('img')).toBeVisible();
  await slide(page).getByLabel('Date').fill('2020-01-01');
  await expect(slide(page).getByText('Nothing was found.')).toBeVisible();
  await expect(alert(page)).toHaveCount(0);
});
