import { tasksOf } from '../institute/model/support.ts';
import type { SupportTask } from '../src/services/admin-dashboard/support.ts';
import { expect, test } from './app.ts';
import {
  back,
  button,
  card,
  choose,
  closeAlert,
  closePopover,
  hold,
  list,
  popover,
  posts,
  refusal,
  screen,
  screens,
} from './page.ts';

test('a task is raised, and talked about with screenshots', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const tasks = tasksOf(institute);
  await openAs('employee');
  await openScreen('HelpSupportPage');
  await expect(card(page, 'Yesterday')).toBeVisible();
  await button(page, 'New task').click();
  await expect(screens(page)).toHaveCount(3);
  await expect(list(page, 'Assigned to')).toHaveCount(0);
  await choose(list(page, 'Priority'), 'High');
  await button(page, 'Create').click();
  await closeAlert(page, 'Describe what it is about.');
  await screen(page).getByLabel('Description').fill('The bus is not on the map.');
  await button(page, 'Create').click();
  await closeAlert(page, 'The task is created.');
  expect(tasks[0]).toMatchObject({ priority: { name: 'High' } });

  await page.route('**/support/comments', (route) => route.abort(), { times: 1 });
  await card(page, 'The bus').getByRole('button').click();
  await closeAlert(page, 'Something went wrong');
  await expect(screens(page)).toHaveCount(3);
  await expect(button(page, 'Change')).toHaveCount(0);
  await screen(page).locator('ion-footer input').fill('Look at this.');
  // What is missing in the store is in no comment.
  await page.route('**/files/**', (route) => route.abort(), { times: 1 });
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Send a screenshot').click();
  await (await chooser).setFiles('institute/samples/water-cycle.jpg');
  await closeAlert(page, 'Something went wrong');
  expect(tasks[0].comments).toEqual([]);
  await button(page, 'Send').last().click();
  await closeAlert(page, 'Your comment is added.');
  const [comment] = tasks[0].comments;
  expect(comment.text).toBe('Look at this.');
  await expect(screens(page)).toHaveCount(2);
  expect((await page.request.get(comment.screenshot)).ok()).toBe(true);
});

test('what a task lacks stays empty when it is changed', async ({ openAs, openScreen, page }) => {
  await openAs('admin');
  await openScreen('HelpSupportCreatePage', {
    flag: 1,
    domain: true,
    data: { task_id: '1', task_start_date: '05-03-2024', developer_id: null } as SupportTask,
  });
  const request = page.waitForRequest('**/support/create');
  await button(page, 'Save').click();
  expect((await request).postDataJSON()).toMatchObject({
    task_id: '1',
    task_start_date: '2024-03-05',
    task_end_date: '',
    assign_to: '',
    task_link: '',
  });
});

test('the support organisation plans tasks and decides on wishes', async ({
  domain,
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const tasks = tasksOf(institute);
  await openAs('admin', { supportDomain: domain });
  await openScreen('HelpSupportPage');
  await choose(screen(page).locator('app-select-field'), 'All tasks');
  await card(page, 'Yesterday').getByRole('button', { name: 'Yesterday' }).click();
  await expect(screens(page)).toHaveCount(3);
  await button(page, 'Change').click();
  await expect(screens(page)).toHaveCount(4);
  await expect(list(page, 'Platform')).toContainText('Android');
  await choose(list(page, 'Assigned to'), 'Deepa');
  await screen(page).getByLabel('Description').fill('The list of class 8 was empty.');
  await button(page, 'Save').click();
  await closeAlert(page, 'The task is changed.');
  await expect(screen(page)).toContainText('The list of class 8 was empty.');
  expect(tasks.find(({ developer }) => developer)?.developer?.name).toBe('Deepa');
  await back(page);

  await card(page, 'The list of class 8').getByRole('button', { name: 'status' }).click();
  const status = popover(page).locator('app-select-field');
  await page.route('**/support/status', refusal);
  await choose(status, 'Done', 'Not today.');
  await expect(status.locator('ion-select')).toHaveJSProperty('value', '');
  const end = popover(page).getByLabel('End date');
  const before = await end.inputValue();
  await page.route('**/support/end-date', (route) => route.abort(), { times: 1 });
  await end.fill('2090-01-01');
  await closeAlert(page, 'may have arrived');
  await expect(end).toHaveValue(before);
  await end.fill('2090-01-01');
  await closeAlert(page, 'The task ends on another day now.');
  await closePopover(page);

  await screen(page).getByRole('tab', { name: 'Requests' }).click();
  await card(page, 'fee report').getByRole('button', { name: 'status' }).click();
  await popover(page).getByRole('button', { name: 'Approve' }).click();
  await closeAlert(page, 'Your answer is noted.');
  await expect(screen(page).getByText('Nothing is waiting for approval.')).toBeVisible();
});

test('a wish that somebody else has decided on is closed', async ({
  domain,
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const wish = tasksOf(institute).find(({ approval }) => approval === 'waiting')!;
  await openAs('admin', { supportDomain: domain });
  await openScreen('HelpSupportPage');
  await screen(page).getByRole('tab', { name: 'Requests' }).click();
  await card(page, 'fee report').getByRole('button', { name: 'status' }).click();
  const remarks = popover(page).getByLabel('Remarks');
  await remarks.fill('Good idea');
  const approve = popover(page).getByRole('button', { name: 'Approve' });
  await page.route('**/support/approve', refusal, { times: 1 });
  await approve.click();
  await closeAlert(page, 'Not today.');
  await expect(remarks).toHaveValue('Good idea');
  wish.approval = 'close';
  await approve.click();
  await closeAlert(page, 'This was decided before.');
  await expect(popover(page)).toHaveCount(0);
});

test('a wish is decided once, also by who opens it again before the answer', async ({
  domain,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin', { supportDomain: domain });
  await openScreen('HelpSupportPage');
  await screen(page).getByRole('tab', { name: 'Requests' }).click();
  const open = card(page, 'fee report').getByRole('button', { name: 'status' });
  await open.click();
  const answer = await hold(page, '**/support/approve');
  const decided = posts(page, '/support/approve');
  await popover(page).getByRole('button', { name: 'Approve' }).click();
  await expect.poll(() => decided.length).toBe(1);
  await closePopover(page);
  await open.click();
  await expect(popover(page).getByRole('button', { name: 'Approve' })).toBeDisabled();
  answer();
  await closeAlert(page, 'Your answer is noted.');
  await expect(popover(page)).toHaveCount(0);
  await expect(screen(page).getByText('Nothing is waiting for approval.')).toBeVisible();
  expect(decided).toHaveLength(1);
});
