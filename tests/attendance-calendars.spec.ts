/*
 * Drives the attendance calendar and the attendance report in a browser, with a model institute
 * behind them. Tests write marks and fines straight into the model's attendance book, and the page
 * shows them with its next answer; where a special answer or a refusal is needed, page.route
 * replaces the model's. Such routes, and the watching of requests, have to be set up before the
 * step that makes the page ask. Refusals carry their status in the JSON body, while the HTTP
 * answer itself stays 200.
 */
import type { Page } from '@playwright/test';
import { type Mark, attendanceBook } from '../institute/model/attendance.ts';
import { day } from '../institute/model/dates.ts';
import { makeMenus } from '../institute/model/menus.ts';
import { markRead, notify, unreadBy } from '../institute/model/notifications.ts';
import { expect, test } from './app.ts';
import { alert, answered, pickOption, screen, settled } from './page.ts';

const table = (page: Page) => page.locator('app-month-table');
const row = (page: Page, date: string) => table(page).getByRole('row').filter({ hasText: date });
/**
 * Reads the name property of the elements as they are at this moment. evaluateAll does not wait
 * for anything, so a caller first has to wait until the rows are there.
 */
const icons = (page: Page) =>
  table(page)
    .locator('ion-icon')
    .evaluateAll((all) => all.map((icon) => (icon as HTMLElement & { name: string }).name));

const openTile = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).click();
const openCalendar = (page: Page) => openTile(page, 'ATTENDANCE');

/**
 * Month and year are opened by their buttons, a subject by the ion-select. The value becomes the
 * start of a pattern, so it has to be free of characters with a meaning in regular expressions.
 */
async function choose(page: Page, what: 'month' | 'year' | 'subject', value: string) {
  const button = screen(page).getByRole('button', { name: `Select ${what}` });
  await (what === 'subject' ? screen(page).locator('ion-select') : button).click();
  // A subject stands there with its time.
  await pickOption(page, new RegExp(`^${value}`));
}

/** Gathers what is asked about attendance: the path's own word, and what was sent. */
function watchRequests(page: Page) {
  // The caller gets this very array, which goes on filling while the test runs. Compare it only
  // after waiting for something on the page, as a plain expect does not try again.
  const asked: [path: string, body: unknown][] = [];
  page.on('request', (request) => {
    // Takes the first run of word characters and hyphens around the word, so a path with
    // /attendance-subjects/ gives 'attendance-subjects' and one with /attendance/report gives
    // 'attendance'.
    const path = /[\w-]*attendance[\w-]*/.exec(new URL(request.url()).pathname)?.[0];
    // Only fetches count, since a script of the app may have the word in its path as well. A
    // request without a body is noted with null.
    if (path && request.resourceType() === 'fetch') asked.push([path, request.postDataJSON()]);
  });
  return asked;
}

const absent: Mark = { absent: 'all day', isLate: false, reason: '' };

test('a parent sees what is marked of the child', async ({ institute, openAs, page }) => {
  const child = institute.student('student');
  const book = attendanceBook(institute);
  const mark: Mark = { ...absent, absent: 'afternoon', reason: 'Dentist' };
  book.take(child.section, day(), new Map([[child.uniqueId, mark]]));
  const fine = { category: 'Without ID Card', start: day(), end: day(), remark: 'Left at home' };
  book.fine(child, fine);

  await openAs('parent');
  await openCalendar(page);
  const today = row(page, day());
  // The fine was stored as 'Without ID Card' but is expected with a small c, and the pattern minds
  // case: the page has its own wording for it.
  await expect(today).toContainText(/Absent in the afternoon\s*Dentist\s*Without ID card\s*Left/);
  await expect(today.getByText('Absent in the afternoon')).toHaveCSS('color', 'rgb(176, 36, 122)');

  // A student who is not in the map counts as present, so an empty map clears the mark. The fine
  // is kept apart from the marks and stays. Picking the year again makes the page fetch the
  // change.
  book.take(child.section, day(), new Map());
  await choose(page, 'year', day().slice(0, 4));
  await expect(today).toContainText(/Present\s*Without ID card/);
});

const [tick, cross] = ['checkmark-circle', 'close-circle'];

// Twelve icons are expected for thirteen types, in the order of the types: type 13 gets none. The
// types sent as text matter here, as '6' is the clock of a student and '11' that of an employee.
for (const { role, shows } of [
  {
    role: 'student',
    shows: [tick, cross, cross, cross, tick, 'time', cross, tick, tick, tick, tick, 'lock'],
  },
  {
    role: 'employee',
    shows: [tick, cross, cross, cross, tick, cross, cross, cross, cross, cross, 'time', 'lock'],
  },
] as const) {
  test(`the calendar of ${role} has an icon for each type`, async ({ openAs, page }) => {
    // Servers send types as text, too. The last one is unknown.
    const types = [1, 2, 3, 4, 5, '6', 7, 8, 9, 10, '11', 12, 13];
    // An employee's day has one type on the day itself, a student's day a list of types, each with
    // its category.
    const noted = types.map((type_id) => ({
      date: `Day ${type_id}`,
      day: 'Monday',
      ...(role === 'employee'
        ? { type_id, type_name: 'Noted' }
        : { type_name: [{ type_id, category_name: 'Noted', remark: '', color_code: 'red' }] }),
    }));
    // A day of which nothing is noted costs the others nothing.
    const attendance = [{ date: 'Day 0', day: 'Sunday', type_name: null }, ...noted];
    await openAs(role);
    await page.route('**/*attendance/**', (route) =>
      route.fulfill({ json: { status: 200, attendance } }),
    );
    await openCalendar(page);
    // Waits for all thirteen rows, the unknown type's included, before the icons are read once.
    // The day without notes has no 'Noted' and is not counted.
    await expect(row(page, 'Noted')).toHaveCount(13);
    expect(await icons(page)).toEqual(shows);
  });

  test(`the calendar of ${role} shows the month that was chosen last`, async ({ openAs, page }) => {
    // The promise runs its function at once, so release is set before anyone calls it; the
    // exclamation mark tells the type checker so.
    let release!: () => void;
    const released = new Promise<void>((resolve) => (release = resolve));
    await openAs(role);
    await page.route('**/*attendance/**', async (route) => {
      const { year } = route.request().postDataJSON() as { year: string };
      // Holds back the answer for 2016 until 2017 is on the screen, so that the older answer
      // arrives last.
      if (year === '2016') await released;
      await route.fulfill({ json: { status: 400, message: `Nothing in ${year}.` } });
    });
    await openCalendar(page);
    // Waiting starts before the choice, or the request could be gone before anyone listens.
    const late = page.waitForRequest('**/*attendance/**');
    await choose(page, 'year', '2016');
    await expect(table(page)).toHaveCount(0);
    await page.locator('app-notes-view .cover').click({ position: { x: 5, y: 700 } });
    await choose(page, 'year', '2017');
    await expect(table(page)).toContainText('Nothing in 2017.');
    release();
    // Without this wait the last check would pass before the late answer had reached the page.
    await answered(await late);
    await expect(table(page)).toContainText('Nothing in 2017.');
  });

  test(`the calendar of ${role} ends with the session`, async ({ openAs, page }) => {
    await openAs(role);
    await page.route('**/*attendance/**', (route) =>
      route.fulfill({ json: { status: 401, message: 'Please sign in.' } }),
    );
    await openCalendar(page);
    await expect(alert(page)).toContainText('Please sign in.');
    await alert(page).getByRole('button', { name: 'OK', exact: true }).click();
    await expect(page.locator('app-login')).toBeVisible();
  });
}

test('by subject, a month waits for a choice', async ({ institute, openAs, page }) => {
  const { attendance_configuration } = institute.records(makeMenus).Student;
  attendance_configuration.subjectwise_attendance = 'enabled';
  const { section, subjects, uniqueId } = institute.student('student');
  const book = attendanceBook(institute);
  // Takes a lesson of today that the student attends; the marks below are then taken for its
  // subject.
  const { subject } = book
    .lessons(section, day())
    .find(({ subject }) => subjects.includes(subject))!;
  book.take(section, day(), new Map([[uniqueId, absent]]), subject);

  await openAs('student');
  const asked = watchRequests(page);
  await openCalendar(page);
  // The list of subjects has arrived and the page is at rest, so a month fetched too early would
  // be among the requests by now.
  await expect(screen(page).locator('ion-select')).not.toHaveClass(/disabled/);
  await settled(page);
  expect(asked).toEqual([['attendance-subjects', null]]);

  const [year, month] = day().split('-');
  // The month is sent without a leading zero: '05' becomes '5'.
  const formData = { year, month: String(Number(month)) };
  await choose(page, 'year', year);
  await choose(page, 'subject', subject.name);
  await expect(row(page, day())).toContainText('Absent');
  expect(asked.slice(1)).toEqual([
    ['attendance', { ...formData, subject_id: '' }],
    ['attendance', { ...formData, subject_id: String(subject.id) }],
  ]);
});

test('without subjects the calendar is left again', async ({ institute, openAs, page }) => {
  const { attendance_configuration } = institute.records(makeMenus).Parent;
  attendance_configuration.subjectwise_attendance = 'enabled';
  await openAs('parent');
  await page.route('**/attendance-subjects/**', (route) =>
    route.fulfill({ json: { status: 400, message: 'No subjects yet.' } }),
  );
  await openCalendar(page);
  await expect(alert(page)).toContainText('No subjects yet.');
  await alert(page).getByRole('button').click();
  await expect(page.locator('app-student-attendance')).toHaveCount(0);
});

test('who has no attendance is told so, and nothing is asked', async ({
  institute,
  openAs,
  page,
}) => {
  const admin = institute.person('admin');
  // Leaves the notice made below as the only unread one.
  for (const { type } of unreadBy(institute, admin)) markRead(institute, admin, type);
  notify(institute, [admin], { type: 4, title: 'Attendance', message: 'It was taken' });
  await openAs('admin');
  const asked = watchRequests(page);
  await page.getByRole('button', { name: /^notification/i }).click();
  await page.getByText('It was taken').click();
  await expect(page.getByText('You have no attendance of your own here.')).toBeVisible();
  expect(asked).toEqual([]);
});

test('after a switch an employee sees the current month there', async ({ openInGroup, page }) => {
  await openInGroup('employee');
  await openCalendar(page);
  const heading = table(page).getByRole('heading');
  const current = await heading.innerText();
  await choose(page, 'year', '2016');
  await expect(table(page)).toContainText('There is no attendance in this month.');

  // Watching begins after the answer for 2016 is shown, so the one request counted is that of the
  // switch.
  const asked = watchRequests(page);
  await screen(page).getByRole('button', { name: 'Velo School North' }).click();
  await expect(heading).toHaveText(current);
  await expect(row(page, day())).toBeVisible();
  expect(asked).toHaveLength(1);
});

test('the report tells how many were there on a day', async ({ institute, openAs, page }) => {
  const [section] = institute.sectionsOf(institute.employee('employee'));
  const { course, name, students } = section;
  // Marks the first students of the class as absent, as many as asked; the rest count as present.
  const take = (date: string, away: number) => {
    const marks = students.slice(0, away).map(({ uniqueId }) => [uniqueId, absent] as const);
    attendanceBook(institute).take(section, date, new Map(marks));
  };
  take(day(), 2);
  // A different number than today's, so that figures left over from today could not pass for this
  // day's.
  take('2016-03-07', 5);
  const card = screen(page)
    .locator('section')
    .filter({ hasText: `${course.name}-${name}` });
  // All, present and absent, in the order of the card: a class of 30 with 2 away gives 30, 28 and
  // 2.
  const figures = (away: number) => [students.length, students.length - away, away].map(String);

  await openAs('employee');
  await openTile(page, 'ATTENDANCE REPORT');
  await expect(card.getByRole('definition')).toHaveText(figures(2));
  await expect(card).not.toContainText('Not taken');
  await expect(screen(page).getByText('Not taken').first()).toBeVisible();
  await screen(page).getByLabel('Date').fill('2016-03-07');
  await expect(card.getByRole('definition')).toHaveText(figures(5));

  await page.route('**/attendance/report', (route) =>
    route.fulfill({ json: { status: 400, message: 'Nothing.' } }),
  );
  await screen(page).getByLabel('Date').fill('2016-03-08');
  // Waiting for the card to go comes first, since the check for no alert would pass at once,
  // before the refusal was handled.
  await expect(card).toHaveCount(0);
  await expect(alert(page)).toHaveCount(0);
});
