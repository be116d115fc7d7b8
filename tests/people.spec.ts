/*
 * Checks the two ways in which an administrator gets to a person: the search, and the lists behind
 * the figures of the dashboards. Both end with a tap that asks for a profile, and the tests cover
 * what opens and, when the profile is refused or does not come, whether the screen stays or
 * closes. `openGroup` carries the second way from the home to a list. Expected names and numbers
 * come largely from the model, except where a test puts its own answer in place of the server's.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from './app.ts';
import { alert, answered, closeAlert, posts, screen, screens } from './page.ts';

const found = (page: Page) => page.locator('app-admin-search .app-card');

async function search(page: Page, text: string) {
  await page.getByPlaceholder('Name or number').fill(text);
  // Looks on the top screen alone, as the home beneath has a button of the same name.
  await screen(page).getByRole('button', { name: 'Search', exact: true }).click();
}

test.describe('the search', () => {
  test.beforeEach(async ({ openAs, page }) => {
    await openAs('admin');
    await page.getByRole('button', { name: 'Search', exact: true }).click();
    await page.getByPlaceholder('Name or number').waitFor();
  });

  for (const { role, shows, profile } of [
    {
      role: 'student',
      shows: ['Ananya Hegde', 'Class 8'],
      profile: 'student-portal/profile/A4001/S',
    },
    { role: 'employee', shows: ['Kavitha Reddy', 'Mathematics'], profile: 'employee/profile/E' },
  ]) {
    test(`finds the ${role} and opens the profile`, async ({ page }) => {
      // Typed in capitals, so ANANYA HEGDE has to find Ananya Hegde.
      await search(page, shows[0].toUpperCase());
      await expect(found(page)).toHaveCount(1);
      for (const text of shows) await expect(found(page)).toContainText(text);
      const request = page.waitForRequest(`**/${profile}*`);
      await found(page).click();
      await request;
      await expect(screens(page)).toHaveCount(3);
    });
  }

  test('asks only when its button is pressed', async ({ page }) => {
    // With the clock in hand, two seconds pass at once further down. A search that started by
    // itself after a pause in typing would then show up in `asked`.
    await page.clock.install();
    const asked = posts(page, '/search');
    const button = screen(page).getByRole('button', { name: 'Search', exact: true });
    await button.click();
    await expect(page.getByText('Enter a name or a number.')).toBeVisible();
    await page.getByPlaceholder('Name or number').pressSequentially('Nobody');
    await page.clock.fastForward(2000);
    await button.click();
    await expect(page.getByText('Nobody here is called "Nobody".')).toBeVisible();
    // Two presses, two requests: the first goes out although the field is empty, and carries no
    // `data`.
    expect(asked).toEqual([{ user_id: 'A4001' }, { user_id: 'A4001', data: 'Nobody' }]);
  });

  for (const { what, gets, leadsTo } of [
    { what: 'student', gets: '**/student-portal/profile/**', leadsTo: 'app-admin-search' },
    { what: 'employee', gets: '**/employee/profile/*', leadsTo: 'app-role-home' },
  ]) {
    test(`leads to ${leadsTo} when the profile of the ${what} does not come`, async ({
      institute,
      page,
    }) => {
      await page.route(gets, (route) => route.abort());
      await search(page, institute.person(what).fullName);
      await found(page).click();
      await closeAlert(page, 'Something went wrong');
      await expect(page.locator(leadsTo)).toBeVisible();
    });
  }
});

/** Opens the list behind a figure of a dashboard, and returns the figure. */
async function openGroup(page: Page, report: string, name: string, tab?: RegExp) {
  await page.getByRole('button', { name: report }).click();
  if (tab) await page.getByRole('tab', { name: tab }).click();
  const card = page
    .locator('app-group-card')
    .filter({ has: page.getByText(name, { exact: true }) });
  // Read before the tap, which leads away from the card. A text that is no number becomes NaN and
  // equals no count.
  const figure = await card.locator('strong').last().innerText();
  await card.click();
  return Number(figure);
}
const openClass = (page: Page) => openGroup(page, 'STUDENT REPORT', 'Class 8');
const openDepartment = (page: Page) => openGroup(page, 'EMPLOYEE REPORT', 'Mathematics');

const section = (page: Page, place: number) => page.locator('app-section-students').nth(place);
const people = (place: Page | Locator) => place.locator('app-person');

test.describe('the students of a class', () => {
  test('stand by section, and are searched by name', async ({ institute, openAs, page }) => {
    // Course 10 in the model has to be the class that `openClass` taps as Class 8, or the counts
    // do not belong together.
    const [first, second] = institute.course('10').sections;
    await openAs('admin');
    await openClass(page);
    await expect(page.getByRole('tab')).toHaveText([first.fullName, second.fullName]);
    await expect(people(section(page, 0))).toHaveCount(first.students.length);

    const field = section(page, 0).getByPlaceholder('Search by name');
    // The keyboards of phones put a blank after each word.
    await field.fill('HEGDE ');
    // The sign of a running search has to be seen first: its absence alone would also be true
    // before the search began, and the old list would be compared.
    await expect(section(page, 0).getByRole('status')).toBeVisible();
    await expect(section(page, 0).getByRole('status')).toHaveCount(0);
    const hegdes = first.students.filter(({ lastName }) => lastName === 'Hegde');
    await expect(people(section(page, 0)).locator('strong')).toHaveText(
      hegdes.map(({ fullName }) => fullName),
    );
    // Only in their admission numbers.
    await field.fill('ADM');
    await expect(people(section(page, 0))).toHaveCount(0);
    await expect(section(page, 0)).toContainText('Nobody was found.');

    await page.getByRole('tab').last().click();
    await expect(people(section(page, 1))).toHaveCount(second.students.length);
    await page.getByRole('tab').first().click();
    // Changing tabs drops the search, so the full list is back without a further step.
    await expect(field).toHaveValue('');
    await expect(people(section(page, 0))).toHaveCount(first.students.length);
  });

  test('may be none', async ({ institute, openAs, page }) => {
    institute.course('10').sections[0].students = [];
    await openAs('admin');
    await openClass(page);
    await expect(section(page, 0)).toContainText('There are no students in this section.');
    await expect(section(page, 0).getByPlaceholder('Search by name')).toHaveCount(0);
  });

  test('show although one has no name, and a section no list', async ({ openAs, page }) => {
    // The student without a name keeps a row, with no text in it; a list that is null reads like
    // an empty one.
    const student_details = [
      { student_id: '1', student_name: null },
      { student_id: '2', student_name: 'Ananya Hegde' },
    ];
    const batch_details = [
      { batch_name: 'A', student_details },
      { batch_name: 'B', student_details: null },
    ];
    await page.route('**/dashboard/class-students', (route) =>
      route.fulfill({ json: { status: '200', batch_details } }),
    );
    await openAs('admin');
    await openClass(page);
    await expect(people(section(page, 0))).toHaveText(['', 'Ananya Hegde']);
    await expect(section(page, 1)).toContainText('There are no students in this section.');
  });
});

// The constant type keeps `key` to two literal names, so that it can index an employee.
for (const { group, key, tab } of [
  { group: 'Mathematics', key: 'department', tab: /^department/i },
  { group: 'Teacher', key: 'designation', tab: /^designation/i },
] as const) {
  test(`a ${key} lists as many employees as it counts`, async ({ institute, openAs, page }) => {
    const employees = institute.employees.filter((employee) => employee[key] === group);
    await openAs('admin');
    expect(await openGroup(page, 'EMPLOYEE REPORT', group, tab)).toBe(employees.length);
    await expect(people(page)).toHaveText(employees.map(({ fullName }) => fullName));
  });
}

// The same 400 is treated in two ways: for the students it passes without an alert, for the
// employees it shows its message and closes the list. A row without `answer` aborts the request.
for (const { list, answer, says, leaves } of [
  { list: 'students', answer: { mstatus: 400, message: 'Not now.' } },
  { list: 'students', answer: { mstatus: 500, message: '' }, says: 'Something went wrong' },
  { list: 'students', says: 'Something went wrong' },
  {
    list: 'employees',
    answer: { mstatus: 400, message: 'Not now.' },
    says: 'Not now.',
    leaves: true,
  },
  { list: 'employees', says: 'Something went wrong', leaves: true },
]) {
  const reply = answer ? `"${answer.mstatus}"` : 'no answer';
  test(`${reply} to a profile ${leaves ? 'leaves' : 'keeps'} the list of ${list}`, async ({
    openAs,
    page,
  }) => {
    await page.route('**/profile/**', (route) =>
      answer ? route.fulfill({ json: answer }) : route.abort(),
    );
    await openAs('admin');
    await (list === 'students' ? openClass(page) : openDepartment(page));
    const asked = page.waitForRequest('**/profile/**');
    await people(page).first().click();
    if (says) await closeAlert(page, says);
    // Without this wait, the absence of an alert would also be found before the answer came. After
    // an aborted request there is no response, and `answered` goes straight on to waiting for the
    // screen to rest.
    await answered(await asked);
    await expect(alert(page)).toHaveCount(0);
    // `leaves` is undefined in the rows for students, so `!leaves` asks for a visible person
    // there, and for none after an employee's profile failed.
    await expect(people(page).first()).toBeVisible({ visible: !leaves });
  });
}
