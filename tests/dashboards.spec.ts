/*
 * Exercises the administrator's report screens in the browser: student and employee reports, the
 * report centre with its charts, and lists that can be asked for again. Expected numbers come
 * either from the `institute` fixture, counted here with `sum`, or from a small reply that a route
 * sends in place of the server's. Such a route has to be in place before the screen that asks is
 * opened, or the request would pass it by. The locators look only inside the screen on top, so
 * screens beneath it do not disturb the counts. Later tests cover failed requests, slow answers
 * and a switch to another institute.
 */
import type { Page, Route } from '@playwright/test';
import { expect, test } from './app.ts';
import { alert, button, closeAlert, screen, screens, settled, turn } from './page.ts';

/**
 * Values only, in page order, so a test can compare them with a plain list.
 */
const figures = (page: Page) => screen(page).locator('app-figures dd');
/** On the tab that is shown. */
const cards = (page: Page) => screen(page).locator(':not([inert]) > app-group-card');

/** Answers as a server that sends these fields. */
const answer = (page: Page, path: string, json: object) =>
  page.route(`**/dashboard/${path}`, (route) => route.fulfill({ json }));

/**
 * Starts from 0, so a class without sections counts as 0 instead of making `reduce` throw.
 */
const sum = (numbers: number[]) => numbers.reduce((sum, number) => sum + number, 0);

test.describe('the student report', () => {
  test('counts the students of the institute and of each class', async ({
    institute,
    openAs,
    page,
  }) => {
    const { courses, sections } = institute;
    // Has to stay ahead of the counting below and of `openAs`: the expected sizes are read from
    // this same fixture, so a later removal would leave them one too high.
    sections[0].students.pop();
    const classes = courses.map(({ name, sections }) => ({
      name,
      size: sum(sections.map(({ students }) => students.length)),
    }));
    await openAs('admin');
    await button(page, 'STUDENT REPORT').click();
    await expect(cards(page).locator('strong')).toHaveText(
      classes.flatMap(({ name, size }) => [name, `${size}`]),
    );
    // `allInnerTexts` reads at once and does not retry. The check on the cards above does wait, so
    // by now the answer is on the screen. The first three values are the total, boys and girls;
    // the rest must be exactly two hostel figures, whose values are not compared.
    const [total, boys, girls, ...inHostel] = (await figures(page).allInnerTexts()).map(Number);
    expect(total).toBe(sum(classes.map(({ size }) => size)));
    expect(boys + girls).toBe(total);
    expect(inHostel).toHaveLength(2);

    // Without a network a card explains itself in an alert and opens nothing: the count stays at
    // two screens, home and the report.
    await turn(page, 'offline');
    await cards(page).first().click();
    await closeAlert(page, 'Check your network and try after some time.');
    await expect(screens(page)).toHaveCount(2);
  });

  const totals = {
    ...{ total_students: 5, total_boys: 2, total_girls: 3 },
    ...{ total_hostel_boys: 1, total_hostel_girls: 0 },
  };
  // Two entries in `student_data` give ten figures: 5, 2, 3 for each entry first, then the hostel
  // pair 1, 0 for each. With a refusal the reply still carries totals, yet no figure may appear.
  for (const { when, reply, says, shows } of [
    {
      when: 'there are no classes',
      reply: { status: 200, student_data: [totals, totals], classwise_total_student: [] },
      shows: ['5', '2', '3', '5', '2', '3', '1', '0', '1', '0'],
    },
    {
      when: 'the server refuses',
      reply: { status: 400, message: 'Not now.', student_data: [totals] },
      says: 'Not now.',
      shows: [],
    },
  ]) {
    test(`says that there are no students when ${when}`, async ({ openAs, page }) => {
      await answer(page, 'students', reply);
      await openAs('admin');
      await button(page, 'STUDENT REPORT').click();
      // Only the refusal brings an alert, and it must be closed before the screen behind it is
      // judged.
      if (says) await closeAlert(page, says);
      await expect(screen(page)).toContainText('There are no students.');
      // An empty list here demands that there is no figure at all, as `toHaveText` compares the
      // number of elements too.
      await expect(figures(page)).toHaveText(shows);
    });
  }
});

test.describe('the employee report', () => {
  // The counts are text on purpose: joined as strings, 3 and 4 would give 34, while the report has
  // to show 7.
  const departmentwise_staff = [
    { department_id: '7', department_name: 'Arts', employee_count: '3' },
    { department_id: '8', department_name: 'Sports', employee_count: '4' },
  ];

  // The status is text as well. Both cases send the same departments, so the cards are expected
  // even with a refusal, and only the total is left out.
  for (const { when, reply, total } of [
    { when: 'adds up counts that come as text', reply: { status: '200' }, total: '7' },
    { when: 'has no total when the server refuses', reply: { status: '400' }, total: '' },
  ]) {
    test(when, async ({ openAs, page }) => {
      await answer(page, 'employees', { ...reply, departmentwise_staff });
      await openAs('admin');
      await button(page, 'EMPLOYEE REPORT').click();
      await expect(cards(page)).toHaveText([/Arts.*3$/, /Sports.*4$/]);
      // A string given to `toHaveText` must match the whole text once white space is evened out.
      // With an empty total, a number after the colon would therefore fail.
      await expect(screen(page).getByText('All employees :')).toHaveText(
        `All employees : ${total}`,
      );
      await page.getByRole('tab', { name: 'Designations' }).click();
      // The reply has no designations. Cards of the tab just left do not count, because `cards`
      // passes over what lies in an inert parent.
      await expect(cards(page)).toHaveCount(0);
      await expect(screen(page).getByText('There are no employees.')).toBeInViewport();
      // Unlike the student report, a refusal is not announced here.
      await expect(alert(page)).toHaveCount(0);
    });
  }
});

test('an employee report that did not come can be asked for again', async ({ openAs, page }) => {
  // `times: 1` uses the route up on the first request, so the one sent by "Try again" gets the
  // usual answer.
  await page.route('**/dashboard/employees', (route) => route.abort(), { times: 1 });
  await openAs('admin');
  await button(page, 'EMPLOYEE REPORT').click();
  await closeAlert(page, 'Something went wrong');
  await button(page, 'Try again').first().click();
  await expect(cards(page).first()).toBeVisible();
});

for (const { tile, path, note } of [
  { tile: 'STUDENT REPORT', path: 'students', note: 'There are no students.' },
  { tile: 'EMPLOYEE REPORT', path: 'employees', note: 'There are no employees.' },
]) {
  test(`"${note}" shows only after an answer`, async ({ openAs, page }) => {
    // Hands the held request from the route handler to the test. Nothing answers it until
    // `fulfill` below, which keeps the screen waiting for as long as the test needs.
    const asked = Promise.withResolvers<Route>();
    await page.route(`**/dashboard/${path}`, (route) => asked.resolve(route));
    await openAs('admin');
    await button(page, tile).click();
    const request = await asked.promise;
    // Without this pause the next check could pass merely because the screen had not been drawn
    // yet.
    await settled(page);
    await expect(screen(page).getByText(note)).toHaveCount(0);
    // An accepted reply without any lists counts as an answer, and now the note has to appear.
    await request.fulfill({ json: { status: '200' } });
    await expect(screen(page).getByText(note).first()).toBeVisible();
  });
}

test.describe('the report centre', () => {
  // Finds a chart by its accessible name, which spells out its data. A part of the name is enough,
  // so "Class 10" finds the chart that lists all classes.
  const chart = (page: Page, name: string) => screen(page).getByRole('img', { name });

  test('draws the students and the employees', async ({ institute, openAs, openScreen, page }) => {
    const { courses, employees } = institute;
    const women = employees.filter(({ gender }) => gender === 'Female').length;
    const sizes = courses.map(
      ({ name, sections }) => `${name}: ${sum(sections.map(({ students }) => students.length))}`,
    );
    await openAs('admin');
    await openScreen('AdminReportCenterPage');
    await expect(chart(page, sizes.join(', '))).toBeInViewport();
    // Reads the pixels, since the accessible name would be right even on a blank canvas. Viewing
    // the RGBA bytes as 32-bit numbers gives one number per pixel, and the set keeps the different
    // ones. A blank canvas has 1, and a single flat colour on a background has 2, hence the bound.
    const colours = await chart(page, 'Class 10').evaluate((canvas: HTMLCanvasElement) => {
      const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height);
      return new Set(new Uint32Array(data.buffer)).size;
    });
    expect(colours).toBeGreaterThan(2);

    // On a display this small at least nine tenths of the chart must still be in view after the
    // choice.
    await page.setViewportSize({ width: 320, height: 400 });
    await page.getByRole('tab', { name: 'Employee' }).click();
    await screen(page).getByText('Please select').click();
    await alert(page).getByText('Gender-wise staff').click();
    await alert(page).getByRole('button', { name: 'OK' }).click();
    const genders = `Women: ${women}, Men: ${employees.length - women}`;
    await expect(chart(page, genders)).toBeInViewport({ ratio: 0.9 });
    // An administrator opened with `openAs` gets no switch; the one opened with `openInGroup`
    // further down does.
    await expect(button(page, 'Switch institute')).toHaveCount(0);
  });

  // Sections are added up per class: UKG has 5 and 6, so the chart says 11. Figures that the reply
  // lacks show as dashes. With a refusal the overall figures 4 and 1 still show, but the gender
  // counts sent along are not drawn.
  for (const { when, reply, shows, charts } of [
    {
      when: 'classes have different numbers of sections',
      reply: {
        status: '200',
        classwise_total_student: [
          { course_name: 'LKG', data: [{ total_students: '9' }] },
          { course_name: 'UKG', data: [{ total_students: '5' }, { total_students: '6' }] },
        ],
      },
      shows: ['–', '–'],
      charts: ['LKG: 9, UKG: 11'],
    },
    {
      when: 'the server refuses',
      reply: {
        status: '400',
        overall_status: { active_students: 4, inactive_students: 1 },
        genderwise_student: [{ gender_name: 'Girls', student_count: 4 }],
      },
      shows: ['4', '1'],
      charts: [] as string[],
    },
  ]) {
    test(`shows what there is when ${when}`, async ({ openAs, openScreen, page }) => {
      await answer(page, 'report-center', reply);
      await openAs('admin');
      await openScreen('AdminReportCenterPage');
      await expect(figures(page)).toHaveText([...shows, '–', '–']);
      for (const name of charts) await expect(chart(page, name)).toBeVisible();
      // Counts the images too, so that a chart nobody expects fails the test.
      await expect(screen(page).getByRole('img')).toHaveCount(charts.length);
    });
  }
});

for (const { name, path } of [
  { name: 'AdminStudentDashboardPage', path: 'students' },
  { name: 'AdminEmployeeDashboardPage', path: 'employees' },
  { name: 'AdminReportCenterPage', path: 'report-center' },
] as const) {
  test(`the figures of ${path} follow a switch to another institute`, async ({
    domain,
    openInGroup,
    openScreen,
    page,
  }) => {
    await openInGroup('admin');
    await openScreen(name);
    await expect(screens(page)).toHaveCount(2);
    // Only the report centre hides the institutes behind a button; the other two screens offer
    // them directly.
    if (path === 'report-center') await button(page, 'Switch institute').click();
    // Starts listening before the press and is awaited after it. Awaiting it here would block, and
    // listening later could miss the request. The address must belong to the other institute's
    // server, and the body must hold that institute's user id and nothing else.
    const request = page.waitForRequest(
      `http://${domain}-north-v1.localhost*/**/dashboard/${path}`,
    );
    await button(page, 'Velo School North').click();
    expect((await request).postDataJSON()).toEqual({ user_id: 'A4001' });
  });
}

for (const [name, path, shows] of [
  ['AdminTransportPage', 'transport/fleet/*', 'Bus 1'],
  ['AdminNewsPage', 'news/list/*', 'Sports day'],
  ['AdminLibaryPage', 'student-portal/books/*', 'Malgudi Days'],
  ['AdminActivityFeedPage', 'setup/activity-log', 'Signed'],
] as const) {
  test(`what ${name} lists can be asked for again`, async ({ openAs, openScreen, page }) => {
    await openAs('admin');
    // Set after `openAs`, so nothing requested up to then can use up the single failure. An answer
    // with status 500 gets a different message from the aborted request in the employee report.
    await page.route(`**/${path}`, (route) => route.fulfill({ status: 500 }), { times: 1 });
    await openScreen(name);
    await closeAlert(page, 'The server gave no answer.');
    await button(page, 'Try again').first().click();
    await expect(screen(page).getByText(shows).first()).toBeVisible();
  });
}
