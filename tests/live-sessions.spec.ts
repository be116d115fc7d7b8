import type { Page, Route } from '@playwright/test';
import { day, weekday } from '../institute/model/dates.ts';
import type { LiveSessionListRequest } from '../src/services/live-session-provider.ts';
import { expect, test } from './app.ts';
import { alert, button, choose, closeAlert, movedIn, screen, screens, toast } from './page.ts';

const field = (page: Page, label: string) =>
  screen(page)
    .locator('app-choice-field')
    .filter({ has: page.locator('.label-text', { hasText: new RegExp(`^${label}( \\*)?$`) }) });
const session = (page: Page, title: string) =>
  screen(page).locator('app-record-card').filter({ hasText: title });
const refusal = (route: Route) => route.fulfill({ json: { status: 400, message: 'Not today.' } });

/** The next day on which there are lessons. */
const schoolDay = day(weekday(day(1)) === 0 ? 2 : 1);

test('a teacher schedules a live session, and its class joins it', async ({
  institute,
  openAs,
  page,
}) => {
  test.setTimeout(90_000);
  await openAs('employee');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Create Session').click();
  await movedIn(page, 3);
  await choose(field(page, 'Class'), 'Class 8-A');
  await expect(toast(page)).toHaveText('Please Fill Schedule Date !');
  await screen(page).getByLabel('Date').fill(schoolDay);
  await choose(field(page, 'Subject'), 'Mathematics');
  await field(page, 'Period').locator('ion-select').click();
  await alert(page).getByRole('radio').first().click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(alert(page)).toHaveCount(0);
  await choose(field(page, 'Lesson plan'), 'Linear equations');
  await screen(page).getByLabel('Title').fill('Scales');
  await screen(page).getByLabel('Description').fill('null');
  await screen(page).getByLabel('Starts').fill('12:05');
  await screen(page).getByLabel('Ends').fill('11:59');
  await button(page, 'Schedule').click();
  await expect(toast(page).last()).toHaveText('Please Fill Required Fields !');
  await screen(page).getByLabel('Description').fill('Bring a ruler.');
  await button(page, 'Schedule').click();
  await expect(toast(page).last()).toHaveText('Please Check Your End Time!');
  await screen(page).getByLabel('Ends').fill('13:30');

  await page.route('**/live-session/create', refusal);
  await button(page, 'Schedule').click();
  await expect(toast(page).last()).toHaveText('Not today.');
  await page.unroute('**/live-session/create');
  const created = page.waitForRequest('**/live-session/create');
  await button(page, 'Schedule').click();
  const { user_id, subject_id, class_timing_id, lesson_plan_id, ...sent } = (
    await created
  ).postDataJSON() as Record<string, string>;
  expect(user_id).toBe(institute.person('employee').uniqueId);
  expect([subject_id, class_timing_id, lesson_plan_id]).not.toContain('');
  expect(sent).toEqual({
    schedule_date: schoolDay,
    batch_id: '101',
    title: 'Scales',
    description: 'Bring a ruler.',
    start_time: '12:05 PM',
    end_time: '1:30 PM',
  });
  await expect(toast(page).last()).toHaveText('"Scales" is scheduled.');
  await expect(screens(page)).toHaveCount(2);

  await openAs('student');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Join Sessions').click();
  await expect(session(page, 'Scales')).toContainText('12:05 PM to 1:30 PM');
  const room = page.context().waitForEvent('page');
  await session(page, 'Scales').getByRole('button', { name: 'Join Session' }).click();
  await expect((await room).getByRole('heading', { name: 'Scales' })).toBeVisible();
});

test('another day or class clears what was chosen for the lesson', async ({ openAs, page }) => {
  await openAs('employee');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Create Session').click();
  await movedIn(page, 3);
  await screen(page).getByLabel('Date').fill(schoolDay);
  await choose(field(page, 'Class'), 'Class 8-A');
  await choose(field(page, 'Subject'), 'Mathematics');
  await choose(field(page, 'Lesson plan'), 'Linear equations');
  await choose(field(page, 'Class'), 'Class 8-B');
  for (const label of ['Subject', 'Lesson plan']) {
    await expect(field(page, label).locator('ion-select')).toHaveJSProperty('value', '');
  }
});

test('an employee narrows the sessions down to a class; a refused join says why', async ({
  openAs,
  page,
}) => {
  const asked: string[] = [];
  page.on('request', (request) => {
    if (!request.url().endsWith('/live-session/list')) return;
    asked.push((request.postDataJSON() as LiveSessionListRequest).batch_id);
  });
  await page.route('**/employee/courses/*', refusal, { times: 1 });
  await openAs('employee');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Join Session').click();
  await movedIn(page, 3);
  // Without a class list the chooser still offers all of them.
  await narrowTo(page, 'All');
  await expect(session(page, 'Class 9 - A').first()).toBeVisible();
  await screen(page).getByRole('button', { name: 'Back' }).click();
  await movedIn(page, 2);
  await button(page, 'Join Session').click();
  await movedIn(page, 3);
  await narrowTo(page, 'Class 8-A');
  await expect(session(page, 'Class 9 - A')).toHaveCount(0);
  expect(asked).toEqual(['', '', '101']);

  await page.route('**/live-session/join', refusal);
  await session(page, 'Class 8 - A').first().getByRole('button', { name: 'Join Session' }).click();
  await closeAlert(page, 'Not today.');
});

async function narrowTo(page: Page, name: string) {
  await screen(page).locator('.filter').click();
  await alert(page).getByRole('radio', { name, exact: true }).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(alert(page)).toHaveCount(0);
}
