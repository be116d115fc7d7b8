/*
 * Follows a live session from the teacher's form to the room that a student enters, and checks how
 * sessions are narrowed down to a class. The form is first sent with faults, then refused by the
 * server, and at last accepted, with the same entries carried through. The tests listen to the
 * requests as well as the screen, because the times and the class are sent in another form than
 * the one in which they were entered.
 */
import type { Page } from '@playwright/test';
import type { LiveSessionListRequest } from '../src/services/live-session-provider.ts';
import { nextSchoolDay } from '../institute/model/holidays.ts';
import { expect, test } from './app.ts';
import {
  alert,
  button,
  card,
  choose,
  closeAlert,
  list,
  movedIn,
  refusal,
  screen,
  screens,
  toast,
} from './page.ts';

const schoolDay = nextSchoolDay();

test('a teacher schedules a live session, and its class joins it', async ({
  institute,
  openAs,
  page,
}) => {
  test.setTimeout(90_000);
  await openAs('employee');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Create session').click();
  await movedIn(page, 3);
  // The class is chosen while there is no date yet, and the form answers by asking for one.
  await choose(list(page, 'Class'), 'Class 8-A');
  await expect(toast(page)).toHaveText('Please fill in the schedule date.');
  await screen(page).getByLabel('Date').fill(schoolDay);
  await choose(list(page, 'Subject'), 'Mathematics');
  await list(page, 'Period').locator('ion-select').click();
  // Takes whichever period comes first, so the test does not depend on how the periods of that day
  // are named.
  await alert(page).getByRole('radio').first().click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(alert(page)).toHaveCount(0);
  await choose(list(page, 'Lesson plan'), 'Linear equations');
  await screen(page).getByLabel('Title').fill('Scales');
  // The word null counts as a field that was not filled in. The end time is wrong as well, but the
  // missing field is reported first.
  await screen(page).getByLabel('Description').fill('null');
  await screen(page).getByLabel('Starts').fill('12:05');
  await screen(page).getByLabel('Ends').fill('11:59');
  await button(page, 'Schedule').click();
  // An earlier toast may still be on the screen, so the newest one is read.
  await expect(toast(page).last()).toHaveText('Please fill in the required fields.');
  await screen(page).getByLabel('Description').fill('Bring a ruler.');
  await button(page, 'Schedule').click();
  await expect(toast(page).last()).toHaveText('Please check your end time.');
  await screen(page).getByLabel('Ends').fill('13:30');

  // A refusal must leave the form as it was: the next tap sends the same entries without filling
  // them in again.
  await page.route('**/live-session/create', refusal);
  await button(page, 'Schedule').click();
  await expect(toast(page).last()).toHaveText('Not today.');
  await page.unroute('**/live-session/create');
  const created = page.waitForRequest('**/live-session/create');
  await button(page, 'Schedule').click();
  // Takes out the ids, which are checked on their own above the rest. What remains is compared in
  // full, so an additional field would fail the test.
  const { user_id, subject_id, class_timing_id, lesson_plan_id, ...sent } = (
    await created
  ).postDataJSON() as Record<string, string>;
  expect(user_id).toBe(institute.person('employee').uniqueId);
  expect([subject_id, class_timing_id, lesson_plan_id]).not.toContain('');
  // Times are sent on the twelve-hour clock: 13:30 becomes 1:30 PM, while 12:05 stays 12:05 and
  // gets PM.
  expect(sent).toEqual({
    schedule_date: schoolDay,
    batch_id: '101',
    title: 'Scales',
    description: 'Bring a ruler.',
    start_time: '12:05 PM',
    end_time: '1:30 PM',
  });
  await expect(toast(page).last()).toHaveText('"Scales" is scheduled.');
  // The form has closed by itself, which leaves the screen from which it was opened.
  await expect(screens(page)).toHaveCount(2);

  await openAs('student');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Join sessions').click();
  await expect(card(page, 'Scales')).toContainText('12:05 PM to 1:30 PM');
  // The room opens in a page of its own, so the wait for it begins before the tap.
  const room = page.context().waitForEvent('page');
  await card(page, 'Scales').getByRole('button', { name: 'Join session' }).click();
  await expect((await room).getByRole('heading', { name: 'Scales' })).toBeVisible();
});

test('another day or class clears what was chosen for the lesson', async ({ openAs, page }) => {
  await openAs('employee');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Create session').click();
  await movedIn(page, 3);
  await screen(page).getByLabel('Date').fill(schoolDay);
  await choose(list(page, 'Class'), 'Class 8-A');
  await choose(list(page, 'Subject'), 'Mathematics');
  await choose(list(page, 'Lesson plan'), 'Linear equations');
  // Subject and lesson plan belong to the class before, so neither may stay chosen for 8-B.
  await choose(list(page, 'Class'), 'Class 8-B');
  for (const label of ['Subject', 'Lesson plan']) {
    await expect(list(page, label).locator('ion-select')).toHaveJSProperty('value', '');
  }
});

test('an employee narrows the sessions down to a class; a refused join says why', async ({
  openAs,
  page,
}) => {
  // Gathers the class that each request for the list names, in the order in which they leave.
  const asked: string[] = [];
  page.on('request', (request) => {
    if (!request.url().endsWith('/live-session/list')) return;
    asked.push((request.postDataJSON() as LiveSessionListRequest).batch_id);
  });
  // Refuses the list of classes once: the first visit has to do without it, and the second one
  // gets it.
  await page.route('**/employee/courses/*', refusal, { times: 1 });
  await openAs('employee');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Join session').click();
  await movedIn(page, 3);
  // Without a class list the chooser still offers all of them.
  await narrowTo(page, 'All');
  await expect(card(page, 'Class 9 - A').first()).toBeVisible();
  await screen(page).getByRole('button', { name: 'Back' }).click();
  await movedIn(page, 2);
  await button(page, 'Join session').click();
  await movedIn(page, 3);
  await narrowTo(page, 'Class 8-A');
  await expect(card(page, 'Class 9 - A')).toHaveCount(0);
  // Two requests before a class was picked, and a third with 101, the id of Class 8-A.
  expect(asked).toEqual(['', '', '101']);

  await page.route('**/live-session/join', refusal);
  await card(page, 'Class 8 - A').first().getByRole('button', { name: 'Join session' }).click();
  await closeAlert(page, 'Not today.');
});

async function narrowTo(page: Page, name: string) {
  await choose(list(page, 'Class'), name);
}
