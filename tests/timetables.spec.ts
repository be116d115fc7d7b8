/*
 * Opens the timetable screens as one role after another and checks the days, periods and classes
 * that show, along with what the app asks the server for. The short locators at the top take the
 * page and are looked up afresh at every use, so they follow a change of day or week. Where a test
 * fixes the clock, changes the institute or answers a request itself, it does so before the
 * sign-in, so that the app meets it from the start.
 */
import type { Page } from '@playwright/test';
import { day } from '../institute/model/dates.ts';
import { expect, test } from './app.ts';
import { alert, button, closeAlert, movedIn, screen, slide, turn } from './page.ts';

const periods = (page: Page) => slide(page).locator('article');
/**
 * The day of today is told by `aria-current`, apart from the selected tab, which may be another
 * day.
 */
const today = (page: Page) => screen(page).locator('[role="tab"][aria-current="date"]');
const heading = (page: Page) => slide(page).getByRole('heading');

/** Takes an entry of the open list. Another alert may follow at once. */
async function pick(page: Page, entry: string) {
  const option = page.getByRole('radio', { name: entry, exact: true });
  // Picks out the alert that holds this very option, so that "OK" is pressed in the right one even
  // where two are open for a moment.
  const list = alert(page).filter({ has: option });
  await option.click();
  await list.getByRole('button', { name: 'OK' }).click();
  // Waits for the option to go and not for the alerts, because an alert that follows would keep
  // their number above zero.
  await expect(option).toHaveCount(0);
}

/**
 * A date without a time is read as midnight in UTC. Written in a zone to the west it would be the
 * day before, so the same zone is used for both: "2026-08-01" gives "1 August 2026".
 */
const dayOf = (date: string) =>
  new Date(date).toLocaleDateString('en-GB', { dateStyle: 'long', timeZone: 'UTC' });

// The weeks asked for agree with the day of the month divided by seven, rounded down, plus one: 6
// gives 1, 7 gives 2 and 28 gives 5. The weeks on offer agree with calendar rows from Sunday on:
// February 2026 fills four, August six. So 28 February asks for a week that the list does not
// have.
for (const { date, week, weeks } of [
  { date: '2026-08-06', week: '1', weeks: 6 },
  { date: '2026-08-07', week: '2', weeks: 6 },
  { date: '2026-02-28', week: '5', weeks: 4 },
]) {
  test(`on ${date} a timetable opens with week ${week} of ${weeks}`, async ({ openAs, page }) => {
    await page.clock.setFixedTime(new Date(`${date}T12:00`));
    await openAs('student');
    // The wait begins before the tap, or a quick request would pass unseen.
    const asked = page.waitForRequest('**/stu-timetable/**');
    await button(page, 'TIMETABLE').click();
    expect((await asked).postDataJSON()).toMatchObject({ type: 'W', time: week });
    await movedIn(page, 2);
    await button(page, 'Week').click();
    await expect(alert(page).getByRole('radio')).toHaveCount(weeks);
    const checked = alert(page).getByRole('radio', { checked: true });
    // Week 5 of 4 has no entry, so none is checked.
    await expect(checked).toHaveCount(Number(week) <= weeks ? 1 : 0);
  });
}

test('a parent reads the timetable of the active child', async ({ institute, openAs, page }) => {
  const parent = institute.person('parent');
  const child = institute.student('student');
  await openAs('parent');
  const asked = page.waitForRequest('**/stu-timetable/**');
  await button(page, 'TIMETABLE').click();
  const request = await asked;
  // The address names the parent and then the child, while `student_id` in the body is the id of
  // the parent.
  expect(request.url()).toContain(`/${parent.uniqueId}/${child.uniqueId}`);
  expect(request.postDataJSON()).toMatchObject({ student_id: parent.uniqueId });
  await movedIn(page, 2);
  await expect(screen(page).getByRole('tab').first()).toHaveAttribute('aria-selected', 'true');
  // Only today's is marked.
  await today(page).click();
  await expect(heading(page)).toHaveText(dayOf(day()));
  // One language of three.
  await expect(periods(page)).toHaveCount(7);
});

test('labels and headings belong to the days that show', async ({ openAs, page }) => {
  await openAs('student');
  await button(page, 'TIMETABLE').click();
  await movedIn(page, 2);
  // Keeps year and month with the hyphen behind them: "2026-08-06" becomes "2026-08-" and then
  // "2026-08-01".
  const first = dayOf(`${day().slice(0, 8)}01`);
  await button(page, 'Week').click();
  await pick(page, 'First Week');
  await expect(heading(page)).toHaveText(first);

  // A month that can't be loaded must leave the former days whole: the heading stays, and below
  // the third tab still leads to another of them.
  await turn(page, 'offline');
  await button(page, 'Month').click();
  await pick(page, 'July');
  await closeAlert(page, 'network');
  await expect(heading(page)).toHaveText(first);
  await turn(page, 'online');
  await screen(page).getByRole('tab').nth(2).click();
  await expect(heading(page)).not.toHaveText(first);
  await button(page, 'Month').click();
  await pick(page, 'July');
  // In a month the heading ends in a weekday and the tabs carry the dates, while the week had its
  // date in the heading.
  await expect(heading(page)).toHaveText(/day$/);
  await expect(screen(page).getByRole('tab')).toHaveCount(31);
  await expect(screen(page).getByRole('tab', { selected: true })).toHaveText('1 Jul');
});

// The clock stands at 12 December 2026, a Saturday. Still "Saturday" marks nothing, for a weekday
// alone is no date. A day without a date must not keep the next one from being marked.
for (const { written, marked } of [
  { written: ['11 December 2026', '12 December 2026'], marked: 1 },
  { written: ['2026-12-11', '2026-12-12'], marked: 1 },
  { written: ['12/11/2026', '12/12/2026'], marked: 1 },
  { written: ['Friday', 'Saturday'], marked: -1 },
  { written: [null, '12 December 2026'], marked: 1 },
]) {
  test(`of "${written.join('", "')}" the tab ${marked} is today's`, async ({ openAs, page }) => {
    await page.clock.setFixedTime(new Date('2026-12-12T12:00'));
    const timetable = written.map((date) => ({ date, weekday: '', data: [] }));
    await page.route('**/stu-timetable/**', (route) =>
      route.fulfill({ json: { status: 200, day_list: ['0', '1'], timetable } }),
    );
    await openAs('student');
    await button(page, 'TIMETABLE').click();
    await expect(screen(page).getByRole('tab')).toHaveCount(2);
    // The tabs are named "0" and "1", so the text of the marked one is its place. An empty list
    // demands that no tab is marked.
    await expect(today(page)).toHaveText(marked < 0 ? [] : [String(marked)]);
  });
}

test('an employee reads the periods by the clock', async ({ openAs, page }) => {
  // Sorted as text, "02:00PM" would come before "09:30AM". By the clock it is the last of the
  // four, 12:10 PM lies after 11:00 am, and a period without a start goes to the end.
  const data = ['02:00PM', '', '12:10 PM', '09:30AM', '11:00 am'].map((start_time) => ({
    start_time,
    end_time: 'later',
    // The server may not know all of it.
    ...(start_time && { class: '10', batch: 'A' }),
    name: 'Period',
    subject: 'Mathematics',
  }));
  const json = { status: 200, day_list: ['Mon'], timetable: [{ date: '1 June', data }] };
  await page.route('**/employee/time-table/**', (route) => route.fulfill({ json }));
  await openAs('employee');
  await button(page, 'MY TIMETABLE').click();
  await expect(periods(page).locator('time')).toHaveText([
    '09:30AM - later',
    '11:00 am - later',
    '12:10 PM - later',
    '02:00PM - later',
    'later',
  ]);
  await expect(periods(page).first().locator('p')).toHaveText(['10-A', 'Period', 'Mathematics']);
  // Without class and batch the whole line is left out, not filled with a lone hyphen.
  await expect(periods(page).last().locator('p')).toHaveText(['Period', 'Mathematics']);
});

test('who has several classes chooses one for each timetable', async ({ openAs, page }) => {
  const asked: object[] = [];
  await page.route('**/class-timetable/**', async (route) => {
    const request = route.request().postDataJSON() as { batch_id: string };
    asked.push(request);
    if (request.batch_id === '122') await route.fulfill({ json: { status: '400' } });
    else await route.continue();
  });
  await openAs('employee');
  await button(page, 'CLASS TIMETABLE').click();
  await pick(page, 'Class 9(A)');
  await expect(periods(page).first()).toBeVisible();
  const before = await heading(page).textContent();

  await button(page, 'Month').click();
  await pick(page, 'July');
  // The new month asks for the class again. Cancelling leaves the days on the screen, yet the
  // month stays chosen, and both later requests carry it.
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(heading(page)).toHaveText(before!);

  await button(page, 'Choose a class').click();
  await pick(page, 'Class 10(B)');
  await expect(periods(page)).toHaveCount(0);
  await expect(screen(page).getByText('The class has no lessons.')).toBeVisible();
  await button(page, 'Choose a class').click();
  await pick(page, 'Class 8(A)');
  await expect(heading(page)).toHaveText(/day$/);
  const july = { type: 'M', time: '7' };
  // The first request belongs to the class chosen at the start. That just two follow shows that
  // the cancelled choice sent none.
  expect(asked.slice(1)).toEqual([
    { batch_id: '122', ...july },
    { batch_id: '101', ...july },
  ]);
});

test('an only class shows at once, and another institute has classes of its own', async ({
  domain,
  institute,
  openInGroup,
  page,
}) => {
  const [north, south] = ['north', 'south'].map((name) =>
    institute.world.institute(`${domain}-${name}`),
  );
  // In the south all lessons outside Class 8 go to its last employee, and Class 8 loses a section
  // below. One class is left to whoever signs in, so there is nothing to choose.
  for (const subject of south.subjects) {
    if (subject.course.name !== 'Class 8') subject.teacher = south.employees.at(-1)!;
  }
  south.courses.find(({ name }) => name === 'Class 8')!.sections.pop();
  north.courses.at(-1)!.name = 'Final class';
  await openInGroup('employee');
  await button(page, 'CLASS TIMETABLE').click();
  await expect(periods(page).first()).toBeVisible();
  await expect(button(page, 'Choose a class')).toHaveCount(0);

  // Only the north has a course of this name, so finding it in the list shows that the classes
  // have changed with the institute.
  await button(page, 'Velo School North').click();
  await pick(page, 'Final class(A)');
  await expect(periods(page).first()).toBeVisible();
});

test('a role without a timetable or plans reads so', async ({ openAs, openScreen, page }) => {
  const asked: string[] = [];
  // Listens before the sign-in, so that requests sent ahead of the screens count too.
  page.on('request', (request) => asked.push(request.url()));
  await openAs('admin');
  for (const [name, says] of [
    ['TimetablePage', 'There are no lessons.'],
    ['MyClassTimeTablePage', 'There is no class timetable for you.'],
    ['PlannerPage', 'There are no plans.'],
  ] as const) {
    await openScreen(name);
    await expect(slide(page).or(screen(page)).getByText(says).first()).toBeVisible();
  }
  expect(asked.filter((address) => /timetable|planner\//.test(address))).toEqual([]);
});
