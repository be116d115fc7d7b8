/*
 * Drives the admin's attendance reports in the browser and compares them with what the institute
 * knows. Some tests write marks straight into the attendance book with take and expect the app to
 * show them; others put replies of their own before the app with answer, or delay one with hold.
 * The locators for figures, sections and the date look inside the tab that is shown, so a test
 * switches with openTab before it reads another tab. A route has to be in place before the step
 * that triggers its request.
 */
import type { Page, Route } from '@playwright/test';
import { type Mark, attendanceBook, onDuty } from '../institute/model/attendance.ts';
import type { Section, Subject } from '../institute/model/classes.ts';
import { day } from '../institute/model/dates.ts';
import { livesInHostel } from '../institute/model/hostel.ts';
import type { Institute } from '../institute/model/institute.ts';
import type { Student } from '../institute/model/people.ts';
import { expect, test } from './app.ts';
import { answered, closeAlert, pickOption, posts, turn } from './page.ts';

const reports = (page: Page) => page.locator('app-admin-attendence');
const details = (page: Page) => page.locator('app-admin-attendance-details');
/** On the tab that is shown. */
const tab = (page: Page) => reports(page).locator('app-report-tab:not([inert])');
/**
 * Reads the numbers in the order in which the cards stand. Tests compare the whole row, so a card
 * that moves breaks them as much as a wrong number does.
 */
const figures = (page: Page) => tab(page).locator('app-figure-card strong');
/**
 * The name is matched as a part of the label, and names such as "Total" and "Boys absent" stand on
 * more than one card. Callers therefore take the first match or narrow the search to one card.
 */
const figure = (page: Page, name: string) => tab(page).getByRole('button', { name });
const sections = (page: Page) => tab(page).locator('app-class-summary button');
const date = (page: Page) => tab(page).getByLabel('Date');
const back = (page: Page) =>
  details(page).getByRole('button', { name: 'Back', exact: true }).click();

const openReports = (page: Page) => page.getByRole('button', { name: 'ATTENDANCE REPORT' }).click();

/**
 * Waits until the new tab is selected and lies completely within the viewport. Without that, the
 * next step could still act on the tab that is being left.
 */
async function openTab(page: Page, name: string) {
  await page.getByRole('tab', { name }).click();
  await expect(page.getByRole('tab', { name, selected: true })).toBeVisible();
  await expect(tab(page)).toBeInViewport({ ratio: 1 });
}

/**
 * Looks in the last child of the navigation, which is the page on top. That way the same helper
 * serves the reports and the details opened above them.
 */
async function choose(page: Page, field: string, option: string | RegExp) {
  await page.locator('ion-nav > :last-child ion-select').filter({ hasText: field }).click();
  await pickOption(page, option);
}

/**
 * With json the app gets that reply, without it the request fails as if the network had broken.
 * The route stays until it is removed, and path may be a pattern such as "*".
 */
const answer = (page: Page, path: string, json?: object) =>
  page.route(`**/attendance/${path}`, (route) => (json ? route.fulfill({ json }) : route.abort()));

const present: Mark = { absent: 'no', isLate: false, reason: '' };
const away: Mark = { ...present, absent: 'all day' };

/** Whoever is not named was present. */
function take(
  institute: Institute,
  section: Section,
  marks: [Student, Mark][],
  { date = day(), subject }: { date?: string; subject?: Subject } = {},
) {
  // Keyed by student, so a later mark for the same student replaces an earlier one. The first test
  // relies on it to turn a whole day into a morning.
  const sheet = new Map(marks.map(([{ uniqueId }, mark]) => [uniqueId, mark]));
  attendanceBook(institute).take(section, date, sheet, subject);
}

test('the figures follow what was marked, and lead to whom they count', async ({
  institute,
  openAs,
  page,
}) => {
  // The course with the id 10 is the one that the app lists as "Class 8".
  const [section] = institute.course('10').sections;
  const { students } = section;
  const boys = students.filter(({ gender }) => gender === 'Male');
  const girls = students.filter(({ gender }) => gender === 'Female');
  const absent = [boys[0], boys[1], girls[0], girls[1]];
  // Five students are not present: two boys and two girls are absent, and a third boy is on duty.
  // The second girl appears twice, and her morning counts as one absence like a whole day.
  take(institute, section, [
    ...absent.map((student): [Student, Mark] => [student, away]),
    [boys[2], { ...away, leaveType: onDuty }],
    [girls[1], { ...present, absent: 'morning' }],
  ]);
  take(institute, section, [[girls[2], away]], { date: '2016-03-07' });
  const count = (...counts: number[]) => counts.map(String);
  const inHostel = students.filter(livesInHostel);
  // The three figures of the hostel card: who lives there, then the absent boys and the absent
  // girls among them.
  const hostel = (absent: Student[]) => [
    inHostel.length,
    boys.filter((one) => inHostel.includes(one) && absent.includes(one)).length,
    girls.filter((one) => inHostel.includes(one) && absent.includes(one)).length,
  ];
  const all = students.length;

  await openAs('admin');
  await openReports(page);
  await choose(page, 'Select class', 'Class 8');
  await choose(page, 'Select section', section.name);
  // Total, on duty, present, absent, boys absent, girls absent, then the hostel. With 20 students
  // the first six would read 20, 1, 15, 4, 2, 2: being on duty lowers the present but doesn't
  // raise the absent.
  await expect(figures(page)).toHaveText(count(all, 1, all - 5, 4, 2, 2, ...hostel(absent)));
  await figure(page, 'Boys absent').first().click();
  await details(page).getByRole('button', { name: 'Class 8' }).click();
  await expect(details(page).getByRole('listitem')).toHaveText(
    [boys[0], boys[1]].map(({ fullName }) => fullName),
  );
  await back(page);

  await date(page).fill('2016-03-07');
  // On this day one girl is away and nobody is on duty, so 20 students would give 20, 0, 19, 1, 0,
  // 1. A figure of zero has nobody to lead to, hence the disabled button below.
  await expect(figures(page)).toHaveText(count(all, 0, all - 1, 1, 0, 1, ...hostel([girls[2]])));
  await expect(figure(page, 'On duty')).toBeDisabled();
});

test('the summary shows the choice of a figure, section by section', async ({
  institute,
  openAs,
  page,
}) => {
  const [section, open] = institute.course('10').sections;
  const { classTeacher, students } = section;
  take(institute, section, [[students[0], away]]);
  // Gathering starts before the app opens, because the exact list of requests is compared at the
  // end.
  const asked = posts(page, '/attendance/summary');
  await openAs('admin');
  await openReports(page);
  await openTab(page, 'Summary');
  await expect(sections(page)).toHaveCount(institute.sections.length);
  await openTab(page, 'Student');
  await choose(page, 'Select class', 'Class 8');
  await figure(page, 'Present').click();

  // The numbers of present and absent students follow each other without a blank: with 20
  // students, one of them absent, the text ends in "191".
  await expect(sections(page)).toHaveText([
    `${section.name} ${classTeacher!.fullName} ${students.length - 1}1`,
    `${open.name} ${open.classTeacher!.fullName} Not taken`,
  ]);
  // A section that nobody has taken has no details to open.
  await expect(sections(page).last()).toBeDisabled();
  await openTab(page, 'Summary');
  const request = { date: day(), course_id: '', user_id: 'A4001', batch_id: '' };
  const ofClass = { ...request, course_id: '10' };
  // The first request asks for all classes, as the empty course_id says. The two after the choice
  // both carry the class.
  await expect.poll(() => asked).toEqual([request, ofClass, ofClass]);

  // Replaces the real reply from here on. The new date below makes the app ask again, and the
  // server's own message has to appear.
  await answer(page, 'summary', { status: 400, message: 'There is no school.' });
  await date(page).fill('2016-03-06');
  await expect(tab(page)).toContainText('There is no school.');
});

test('a section shows who was there in each lesson', async ({ institute, openAs, page }) => {
  const [section] = institute.course('10').sections;
  const lessons = attendanceBook(institute).lessons(section, day());
  const [first, last] = [lessons[0].subject, lessons.at(-1)!.subject];
  // Students don't all have the same subjects, so whoever is marked absent in a lesson is picked
  // from those who take it.
  const taught = (subject: Subject) =>
    section.students.filter(({ subjects }) => subjects.includes(subject));
  const [one] = taught(first);
  const other = taught(last).at(-1)!;
  // Each lesson gets a sheet of its own with a different absentee. If the app mixed up the
  // lessons, the wrong name would show.
  take(institute, section, [[one, away]], { subject: first });
  take(institute, section, [[other, away]], { subject: last });
  const absent = details(page)
    .getByRole('row')
    .filter({ has: page.getByRole('img', { name: 'Absent' }) });

  await openAs('admin');
  await openReports(page);
  await openTab(page, 'Summary');
  // The class teacher's name finds the section, since a short section name would also match in
  // other rows.
  await sections(page).filter({ hasText: section.classTeacher!.fullName }).click();
  // No subject has been chosen yet, so this shows that the details start with the first lesson of
  // the day.
  await expect(absent).toHaveText([`${one.admissionNumber}${one.fullName}`]);
  await choose(page, 'Select subject', new RegExp(`^${last.name}`));
  await expect(absent).toHaveText([`${other.admissionNumber}${other.fullName}`]);
  // Nobody took that day, so each student of the chosen subject is shown as not taken, and
  // students without the subject are not listed.
  await details(page).getByLabel('Date').fill('2016-03-07');
  await expect(details(page).getByRole('img', { name: 'Not taken' })).toHaveCount(
    taught(last).length,
  );
});

test('behind each figure stand those whom it counts', async ({ openAs, page }) => {
  // Nine rounds of opening a tab, a figure and its groups take longer than a usual test.
  test.setTimeout(120_000);
  const person = (name: string, gender: string, status: string) => ({ name, gender, status });
  const asha = person('Asha', 'Female', 'Absent');
  const ravi = person('Ravi', 'Male', 'Absent');
  // Uma's status is empty. She is expected in the hostel's total but not among the absent girls.
  const present = [person('Kiran', 'Male', 'Present'), person('Uma', 'Female', '')];
  const inClass = (course_name: string, ...student_details: object[]) => ({
    ...{ course_name, batch_name: 'A', reason: '' },
    student_details,
  });
  // Employees carry their state in "staus", students in "status". The reply has to keep both
  // spellings for the app to find them.
  const meera = { name: 'Meera', staus: 'Present' };
  const om = { name: 'Om', staus: 'Absent' };
  // Counts come partly as text and partly as numbers, and the app has to take both. The total is
  // the text "0", which must disable its button just as the number would.
  await answer(page, 'class-report', {
    ...{ status: '200', total_students_count: '0', total_OD: 2 },
    ...{ total_boys_absent: '2', total_girls_absent: 1 },
    ...{ total_hostel_students_count: 4, hostel_boys_absent: 1, hostel_girls_absent: 1 },
    data: [inClass('LKG', asha, ravi), inClass('UKG', ...present), inClass('Class 1', ravi)],
    hostel_student_details: [asha, ravi, ...present],
    OD_students_list: [inClass('LKG', { name: 'Dev' }), inClass('UKG', { name: 'Esha' })],
  });
  await answer(page, 'employee-report', {
    ...{ status: '200', total_employees: '', total_od: 1, total_present: 3, total_absent: 1 },
    employee_list: [
      { department_name: 'Arts', employee_details: [meera, om] },
      { department_name: 'Sports', employee_details: [meera, { ...meera, name: 'Nisha' }] },
    ],
    OD_employees_list: [
      { department_name: 'Arts', OD_employee_details: [{ name: 'Sana' }] },
      { department_name: 'Sports', OD_employee_details: [] },
    ],
  });
  await openAs('admin');
  await openReports(page);
  await expect(figure(page, 'Total').first()).toBeDisabled();

  // Each row names the tab, the card and the figure, then the text of every group once all
  // headings were clicked in turn. For the absent boys "LKG A" is closed again when "Class 1 A"
  // opens and shows Ravi. UKG is left out because nobody there is absent.
  for (const [of, card, name, ...groups] of [
    ['Student', 'Attendance', 'On duty', 'LKG : ADev', 'UKG : AEsha'],
    ['Student', 'Boys and girls', 'Boys absent', 'LKG A', 'Class 1 A Ravi'],
    ['Student', 'Boys and girls', 'Girls absent', 'LKG A Asha'],
    ['Student', 'Hostel', 'Total', 'AshaRaviKiranUma'],
    ['Student', 'Hostel', 'Boys absent', 'Ravi'],
    ['Student', 'Hostel', 'Girls absent', 'Asha'],
    ['Employee', 'Attendance', 'On duty', 'Arts', 'Sports'],
    ['Employee', 'Attendance', 'Present', 'Arts', 'Sports 1.Meera2.Nisha'],
    ['Employee', 'Attendance', 'Absent', 'Arts 1.Om'],
  ]) {
    await openTab(page, of);
    const figures = tab(page).locator('app-figure-card').filter({ hasText: card });
    await figures.getByRole('button', { name }).click();
    const groupsShown = details(page).locator('section');
    // Waits for the groups first, because all() below takes what is there at that moment and
    // doesn't wait.
    await expect(groupsShown).toHaveCount(groups.length);
    // Opening one closes the one before.
    for (const heading of await groupsShown.getByRole('button').all()) await heading.click();
    await expect(groupsShown, `${card}: ${name}`).toHaveText(groups);
    await back(page);
    // The details must be gone before the next round, or its locators could still find the old
    // page.
    await expect(details(page)).toHaveCount(0);
  }
});

/** Holds the next answer back until the returned function is called. */
async function hold(page: Page, path: string, json?: object) {
  // The route waits on this promise, so the reply goes out when the test resolves it and not after
  // some guessed time.
  const { promise, resolve } = Promise.withResolvers<void>();
  const reply = async (route: Route) => {
    await promise;
    await (json ? route.fulfill({ json }) : route.continue());
  };
  // Applies to one request. Later ones to the same path are answered as usual, which lets a newer
  // choice overtake the held one.
  await page.route(`**/attendance/${path}`, reply, { times: 1 });
  // Starts listening now without awaiting, so that a request made before the release is not
  // overlooked.
  const asked = page.waitForRequest(`**/attendance/${path}`);
  return async () => {
    resolve();
    await answered(await asked);
  };
}

test('the last choice counts, whatever is answered last', async ({ institute, openAs, page }) => {
  const { sections: smaller } = institute.course('2');
  // Takes one student out of UKG before the app asks, so that its total can be told from that of
  // equally large classes with nobody taken out.
  smaller[0].students.pop();
  const total = String(smaller[0].students.length + smaller[1].students.length);
  await openAs('admin');
  await openReports(page);
  // The first report must have arrived, or the hold below could catch that request instead of the
  // one for Class 8.
  await expect(figures(page).first()).not.toBeEmpty();
  const releaseReport = await hold(page, 'class-report');
  await choose(page, 'Select class', 'Class 8');
  // The answer for Class 8 is still held back. After the click on the cover there are no figures,
  // and another class can be chosen.
  await page.locator('app-notes-view .cover').click({ position: { x: 5, y: 700 } });
  await expect(figures(page)).toHaveCount(0);
  await choose(page, 'Select class', 'UKG');
  await expect(figures(page).first()).toHaveText(total);
  // Now the older answer for Class 8 arrives. The total of UKG has to stay, although it was
  // answered earlier.
  await releaseReport();
  await expect(figures(page).first()).toHaveText(total);

  // A day chosen before there are lessons is the one that is asked for.
  await openTab(page, 'Summary');
  const releaseLessons = await hold(page, 'subjects');
  await sections(page).first().click();
  const asked = posts(page, '/attendance/summary-details');
  await details(page).getByLabel('Date').fill('2016-03-07');
  await releaseLessons();
  // Exactly one request is expected: today's details must not be asked for first.
  await expect.poll(() => asked).toMatchObject([{ date: '2016-03-07' }]);
});

test('pulled down, the reports return to today and keep the class', async ({ openAs, page }) => {
  await openAs('admin');
  await openReports(page);
  await choose(page, 'Select class', 'Class 8');
  // Recognises the reply by the date in its request. It has to be over before the gathering below
  // starts, or that request would be counted with the pull's own.
  const answered = page.waitForResponse(
    (reply) => !!reply.request().postData()?.includes('2016-03-07'),
  );
  await date(page).fill('2016-03-07');
  await answered;
  const asked = posts(page, '/attendance/class-report');
  await expect(page.locator('app-notes-view .waiting')).toHaveCount(0);
  // A slow drag over 350 pixels in ten steps, since a single jump would give the page no movement
  // to follow.
  await page.mouse.move(200, 330);
  await page.mouse.down();
  await page.mouse.move(200, 680, { steps: 10 });
  await page.mouse.up();
  await expect(date(page)).toHaveValue(day());
  await expect.poll(() => asked).toMatchObject([{ date: day(), course_id: '10' }]);
});

test('after a switch all classes of the other institute count', async ({ openInGroup, page }) => {
  await openInGroup('admin');
  await openReports(page);
  await choose(page, 'Select class', 'Class 8');
  await choose(page, 'Select section', 'A');
  // Waits for the figures of the chosen section, so that their request is over before the
  // gathering starts.
  await figure(page, 'Total').first().waitFor();
  const students = posts(page, '/attendance/class-report');
  const summary = posts(page, '/attendance/summary');
  await reports(page).getByRole('button', { name: 'Velo School North' }).click();
  const request = { date: day(), course_id: '', user_id: 'A4001', batch_id: '' };
  await expect.poll(() => students).toEqual([request]);
  // The summary is asked for again too, although its tab was not opened here.
  await expect.poll(() => summary).toEqual([request]);
  await choose(page, 'Select class', 'Class 8');
  // The empty batch_id shows that section A of the former institute is forgotten.
  await expect.poll(() => students.at(-1)).toEqual({ ...request, course_id: '10' });
});

test('a section without lessons says why, and leads back', async ({ openAs, page }) => {
  await answer(page, 'subjects', { status: 400, message: 'There are no lessons.' });
  await openAs('admin');
  await openReports(page);
  await openTab(page, 'Summary');
  await sections(page).first().click();
  await closeAlert(page, 'There are no lessons.');
  await expect(details(page)).toHaveCount(0);
  await expect(sections(page).first()).toBeVisible();
});

test('the figures go when the server refuses them, until another day has some', async ({
  openAs,
  page,
}) => {
  // Set before the reports open, because they ask for this one by themselves. It refuses once, so
  // the day chosen later gets a real answer.
  const refuse = await hold(page, 'management-report', { status: 400 });
  await openAs('admin');
  await openReports(page);
  await expect(figures(page)).toHaveCount(9);
  await refuse();
  await expect(tab(page)).toContainText('There is no attendance on this day.');
  await date(page).fill(day(-1));
  await expect(figures(page)).toHaveCount(9);
});

test('a total opens the dashboard, but not without a network', async ({ openAs, page }) => {
  await openAs('admin');
  await openReports(page);
  // The figures must be loaded while there is still a network, otherwise there would be no total
  // to click.
  await expect(figures(page).first()).not.toBeEmpty();
  await turn(page, 'offline');
  await figure(page, 'Total').first().click();
  await closeAlert(page, 'No connection');
  await turn(page, 'online');
  await figure(page, 'Total').first().click();
  await expect(page.locator('app-admin-student-dashboard')).toBeVisible();
});

test('reports that do not come are told once, and can be asked for again', async ({
  openAs,
  page,
}) => {
  await openAs('admin');
  // Lets every request directly below the attendance path fail, but only after signing in. Several
  // reports may fail together, yet there is one alert to close.
  await answer(page, '*');
  await openReports(page);
  await closeAlert(page, 'Something went wrong');
  // The pattern has to be the very one that answer registered, or the route would stay and "Try
  // again" would fail again.
  await page.unroute('**/attendance/*');
  await tab(page).getByRole('button', { name: 'Try again' }).last().click();
  await expect(figure(page, 'Total').first()).toBeVisible();
});

test('a section without a list hides nobody else who is absent', async ({
  openAs,
  openScreen,
  page,
}) => {
  const tom = { name: 'Tom Lobo', gender: 'Male', status: 'Absent' };
  await openAs('admin');
  // Opens the details directly with data of its own. LKG has null in place of a list, and UKG must
  // still be shown and open.
  await openScreen('AdminAttendanceDetailsPage', {
    flag: 'GB',
    selecteddate: day(),
    data: [
      { course_name: 'LKG', batch_name: 'A', student_details: null as never },
      { course_name: 'UKG', batch_name: 'A', student_details: [tom] },
    ],
  });
  await details(page).getByRole('button', { name: 'UKG' }).click();
  await expect(details(page)).toContainText('Tom Lobo');
});
