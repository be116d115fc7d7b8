/*
 * Tests of the notice boards, from the admin who writes, changes and switches off notices to the
 * users who read them. Notices appear in two places, as cards in a list and in a popover, and the
 * tests check that both follow the server when an answer is refused, lost or late. Some replace
 * the server's answer with one of unusual shape, others change the institute's records behind the
 * back of the page. Checks that something is missing wait for another sign that the list has
 * loaded.
 */
import type { Page } from '@playwright/test';
import { makeNotices } from '../institute/areas/notices.ts';
import { day } from '../institute/model/dates.ts';
import { notify, unreadBy } from '../institute/model/notifications.ts';
import { expect, test } from './app.ts';
import {
  alert,
  button,
  cards,
  closeAlert,
  closePopover,
  hold,
  openTab,
  popover,
  screen,
  screens,
  slide,
  textFile,
  toast,
  turn,
} from './page.ts';

/**
 * Finds the cards on the present screen at the moment of use, so it also serves after a change of
 * user or screen.
 */
const notices = (page: Page) => screen(page).locator('app-record-card');

test('a notice that is written stands on its boards until it is switched off', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminNoticePage');
  await expect(notices(page).first()).toBeVisible();
  const before = await notices(page).count();
  await button(page, 'Write a notice').click();
  await expect(screens(page)).toHaveCount(3);
  await screen(page).getByLabel('Date').fill('2026-03-05');
  await screen(page).getByLabel('Title').fill('No water today');
  await screen(page).getByLabel('Description').fill('Bring <b>two</b> bottles.');
  await screen(page).locator('input[type=file]').setInputFiles(textFile('plan.txt', 'every floor'));
  await button(page, 'Create').click();
  // Everything but the audience is filled in, so this refusal can only be about the missing
  // choice.
  await closeAlert(page, 'Please fill in all fields');
  await screen(page).getByText('Everybody').click();

  // What the server refuses stays as it was entered.
  const refusal = { status: '400', message: 'The day is full.' };
  // Refuses a single request. The second Create goes to the server without anything being typed
  // again, which shows that the form kept its contents.
  await page.route('**/notice/create', (route) => route.fulfill({ json: refusal }), { times: 1 });
  await button(page, 'Create').click();
  await closeAlert(page, 'The day is full.');
  await button(page, 'Create').click();
  await closeAlert(page, 'The notice is written.');
  await expect(notices(page)).toHaveCount(before + 1);
  const file = page.waitForEvent('popup');
  await notices(page).first().getByRole('button', { name: 'plan.txt' }).click();
  await file;
  // The file button lies on the card, and tapping it must not open the notice as well.
  await expect(popover(page)).toHaveCount(0);
  expect(unreadBy(institute, institute.person('parent'))[0].message).toBe('No water today');

  for (const [role, name] of [
    ['student', 'NoticeboardPage'],
    ['parent', 'PnoticeboardPage'],
    ['employee', 'EmpNoticeboardPage'],
  ] as const) {
    await openAs(role);
    await openScreen(name);
    await expect(cards(page).first()).toBeVisible();
    // The employee's page holds both lists at once, so the text is already found there before the
    // tab is turned. For the student and the parent it is absent until then.
    await expect(screen(page).getByText('No water today')).toHaveCount(role === 'employee' ? 1 : 0);
    await openTab(page, 'For everybody');
    await cards(page).getByRole('button', { name: 'No water today' }).click();
    await expect(popover(page).locator('b')).toHaveText('two');
    await expect(popover(page).getByRole('button', { name: 'plan.txt' })).toBeVisible();
  }

  await openAs('admin');
  await openScreen('AdminNoticePage');
  await notices(page).first().click();
  // The delete route switches a notice off and does not remove it: the admin still sees it
  // afterwards, marked Off, while readers no longer do.
  const answer = await hold(page, '**/notice/delete');
  await popover(page).getByRole('button', { name: 'Switch off' }).click();
  // The form would bring back how the notice was.
  await expect(popover(page).getByRole('button', { name: 'Change' })).toBeDisabled();
  answer();
  await expect(popover(page)).toHaveCount(0);
  await expect(notices(page).first().locator('app-status')).toHaveText('Off');
  await openAs('student');
  await openScreen('NoticeboardPage');
  await openTab(page, 'For everybody');
  // Waits for another notice first. On a list that has not loaded yet, the absence checked below
  // would mean nothing.
  await expect(cards(page).first()).toBeVisible();
  await expect(screen(page).getByText('No water today')).toHaveCount(0);
});

test('a changed notice keeps its file, and its date as the server wrote it', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const notice = institute.records(makeNotices).find(({ fileName }) => fileName)!;
  // The date is stored with the day first, but a date field works with the year first. The form
  // therefore has to turn 31-12-2026 into 2026-12-31, and saving has to turn it back.
  Object.assign(notice, { date: '31-12-2026', isActive: false });
  const { fileName } = notice;
  await openAs('admin');
  await openScreen('AdminNoticePage');
  await notices(page).filter({ hasText: notice.title }).click();
  await page.route('**/notice/delete', (route) =>
    route.fulfill({ json: { status: '400', message: 'Not before Monday.' } }),
  );
  await popover(page).getByRole('button', { name: 'Switch on' }).click();
  await closeAlert(page, 'Not before Monday.');
  // The answer is lost: the popover shows what has come of it.
  await page.route(
    '**/notice/delete',
    (route) => {
      // The notice is switched on here although the request is aborted, so the page has to ask for
      // the real state. Of two routes that match, Playwright tries the later one first, so this
      // one comes before the refusal above.
      notice.isActive = true;
      return route.abort();
    },
    { times: 1 },
  );
  await popover(page).getByRole('button', { name: 'Switch on' }).click();
  await closeAlert(page, 'No answer came');
  await popover(page).getByRole('button', { name: 'Switch off' }).waitFor();
  await popover(page).getByRole('button', { name: 'Change' }).click();
  await expect(screen(page).getByLabel('Date')).toHaveValue('2026-12-31');
  await expect(screen(page).getByRole('radio', { name: 'Students' })).toBeChecked();
  // Clears the ticked box, which ends in the notice being inactive again.
  await screen(page).getByRole('checkbox', { checked: true }).click();
  await screen(page).getByLabel('Title').fill('New rules');
  await button(page, 'Save').click();
  await closeAlert(page, 'The notice is changed.');
  await expect(notices(page).filter({ hasText: 'New rules' })).toBeVisible();
  // The same record is checked, so the notice was changed and not written a second time. Its file
  // is still there although none was chosen in the form.
  expect(notice).toMatchObject({
    title: 'New rules',
    date: '31-12-2026',
    isActive: false,
    fileName,
  });
});

test('general notices come anew with each turn to them, and only an answer says that there are none', async ({
  openAs,
  openScreen,
  page,
}) => {
  const none = screen(page).getByText('There are no notices.');
  const { promise: answered, resolve: answer } = Promise.withResolvers<void>();
  let asked = 0;
  // Counts the requests and holds them until answer() runs. The body then has a status of 400 and
  // an empty message, which the page has to read as an empty list and not as a failure.
  await page.route('**/notice-all/**', async (route) => {
    asked++;
    await answered;
    await route.fulfill({ json: { status: 400, message: '' } });
  });
  await openAs('student');
  await openScreen('NoticeboardPage');
  await cards(page).first().waitFor();
  expect(asked).toBe(0);
  await openTab(page, 'For everybody');
  await expect.poll(() => asked).toBe(1);
  // The request is out but unanswered, so the page must not claim yet that there is nothing.
  await expect(none).toHaveCount(0);
  answer();
  await expect(none).toBeVisible();
  // Tapping the tab that is already open counts as a turn to it, so the count goes from 1 to 2.
  await openTab(page, 'For everybody');
  await expect.poll(() => asked).toBe(2);
});

test('a notification leads to the newest notice, whomever it is for', async ({
  institute,
  openAs,
  page,
}) => {
  const notices = institute.records(makeNotices);
  // Adds a general notice as a copy of the first one under an id and title of its own. The
  // notification below carries no id, only a type and texts, so the app has to find the right list
  // itself.
  notices.push({ ...notices[0], id: 99, audience: 'G', title: 'No water today' });
  for (const role of ['student', 'employee'] as const) {
    const message = { type: 10, title: 'Notice', message: 'No water today' };
    notify(institute, [institute.person(role)], message);
    await openAs(role);
    await button(page, 'NOTIFICATION').click();
    await screen(page).getByText('No water today').click();
    await expect(slide(page).getByRole('button', { name: 'No water today' })).toBeVisible();
  }
});

test('a wide table scrolls by itself, in a notice and in a note', async ({
  openAs,
  openPopover,
  openScreen,
  page,
}) => {
  // Nine cells make a table wider than the screen. The text around it must still fit, so only the
  // table itself may scroll; 0.99 in place of 1 leaves room for rounding.
  const wide = `<p>The exams begin.</p><table><tr>${'<td>Mathematics</td>'.repeat(9)}</tr></table>`;
  await openAs('student');
  const note = { date: day(), created_by: 'Kavitha', category: 'Learning', complaint: wide };
  await openScreen('LogDEtailsPage', { log: note });
  await expect(screen(page).locator('app-formatted-text')).toBeInViewport({ ratio: 0.99 });
  const notice = { notice_title: 'Exams', notice_date: day(), notice_desc: wide };
  await openPopover('PopoverstuPage', notice);
  await expect(popover(page).locator('app-formatted-text')).toBeInViewport({ ratio: 0.99 });
  await closePopover(page);
});

test('notices that did not come without a network come with it', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('student');
  await openScreen('NoticeboardPage');
  await cards(page).first().waitFor();
  // The network goes before the tab is turned, because the general list is asked for only then.
  await turn(page, 'offline');
  await openTab(page, 'For everybody');
  // It may come before the user has read that there is none.
  await turn(page, 'online');
  await closeAlert(page, 'Check your network');
  // Nobody has tapped for the list again: the return of the network was enough to load it.
  await expect(cards(page).first()).toBeVisible();
});

test('an employee has both lists from one answer, also where one is missing', async ({
  openAs,
  openScreen,
  page,
}) => {
  // A list with a gap comes as a record.
  const employee_notice = {
    1: {
      notice_title: 'Tea',
      notice_date: 'today',
      notice_description: 'At four',
      notice_file_path: '',
    },
  };
  // One list comes as a record with the key 1, the other as null. The first has to give one card,
  // the second the text for an empty list.
  await page.route('**/employee/notice/**', (route) =>
    route.fulfill({
      json: {
        status: '200',
        notice: { employee_notice, general_notice: null },
      },
    }),
  );
  await openAs('employee');
  await openScreen('EmpNoticeboardPage');
  // The click fails if there is more than one card, so it also checks that the record gave exactly
  // one.
  await cards(page).click();
  await expect(popover(page)).toContainText('At four');
  await expect(popover(page).locator('app-file-row button')).toHaveCount(0);
  await closePopover(page);
  await openTab(page, 'For everybody');
  await expect(screen(page).getByText('There are no notices.')).toBeVisible();
});

test('a notice to parents is found by its id, whatever its fields are called', async ({
  institute,
  openAs,
  openPopover,
  page,
}) => {
  const { id, title } = institute.records(makeNotices).find(({ audience }) => audience === 'P')!;
  await openAs('parent');
  // The id is handed over as text. In the second half the server sends the number 5 while the page
  // is given '5', so the two have to match across types.
  await openPopover('PopoveremployeePage', { notice_id: String(id) });
  await expect(popover(page).getByRole('definition').first()).toHaveText(title);
  await closePopover(page);

  const long = { notice_id: 5, notice_title: 'Hats', notice_description: 'Blue', notice_date: '1' };
  await page.route('**/student-guardian/notice/**', (route) =>
    route.fulfill({ json: { status: '200', parent_notice: [long] } }),
  );
  await openPopover('PopoveremployeePage', { notice_id: '5' });
  // This answer calls the text notice_description. The fourth row has no value in it and stays
  // empty, without an alert.
  await expect(popover(page).getByRole('definition')).toHaveText(['Hats', 'Blue', '1', '']);
  await expect(alert(page)).toHaveCount(0);
});

test('whoever opens a notice again before its list knows of the change can not repeat it', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminNoticePage');
  await notices(page).first().click();
  const toggle = popover(page).getByRole('button', { name: 'Switch off' });
  await toggle.waitFor();
  // The list cannot be loaded after the switch, so the page keeps the old state of the notice, and
  // the reopened popover still says Switch off.
  await page.route(/notice\/list/, (route) => route.abort());
  await toggle.click();
  await expect(popover(page)).toHaveCount(0);
  await notices(page).first().click();
  // The name is out of date, and a tap would send the same change again, so the button is locked
  // until the list is known.
  await expect(toggle).toBeDisabled();
  await page.unroute(/notice\/list/);
  // With the route free again the list loads without a tap, and the button turns into Switch on.
  await expect(popover(page).getByRole('button', { name: 'Switch on' })).toBeEnabled();
});

test('a notice that is gone closes once somebody wants to change it', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminNoticePage');
  await notices(page).first().click();
  const change = popover(page).getByRole('button', { name: 'Change' });
  await change.waitFor();
  // Removes the notice from the records while its popover is still open, so the page finds out
  // only when Change is tapped.
  institute.records(makeNotices).shift();
  await change.click();
  await expect(toast(page)).toContainText('This has changed meanwhile.');
  await expect(popover(page)).toHaveCount(0);
  // Two screens are left, the home and the list. A third would mean that the form had opened for a
  // notice that no longer exists.
  await expect(screens(page)).toHaveCount(2);
});
