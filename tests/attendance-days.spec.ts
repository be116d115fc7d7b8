/*
 * Drives an employee's way through taking attendance: a class is chosen, its days are listed, and
 * a day opens either what was marked or the list to mark. Working without a network is covered
 * too, with lists kept on the phone and attendance sent later. The model institute answers unless
 * a route is set for a test, and checks at the end often read the model itself. The tests made
 * with taken share a fixture that has already opened a day with one absent and one fined student.
 */
import type { Page, Route } from '@playwright/test';
import { attendanceBook } from '../institute/model/attendance.ts';
import type { Section } from '../institute/model/classes.ts';
import { day } from '../institute/model/dates.ts';
import { makeMenus } from '../institute/model/menus.ts';
import { expect, test } from './app.ts';
import {
  alert,
  answered,
  back,
  closeAlert,
  closePopover,
  pickOption,
  popover,
  stored,
  turn,
} from './page.ts';

const days = (page: Page) => page.locator('app-emp-create-attendance');
const view = (page: Page) => page.locator('app-emp-attendance-view');
const list = (page: Page) => page.locator('app-emp-attendance-stu-list');
const select = (page: Page, label: string) =>
  days(page).locator('app-select-field', { hasText: label });
const row = (page: Page, text: string) => days(page).getByRole('button', { name: text });
const open = (page: Page) => page.getByRole('button', { name: 'TAKE ATTENDANCE' }).click();
/**
 * Counts the lists the phone has stored for use without a network. Nothing stored counts as 0, so
 * it can be polled from the start.
 */
const keptLists = async (page: Page) => {
  const lists = await stored(page, 'offlineStuData');
  return (JSON.parse(lists ?? '[]') as unknown[]).length;
};

async function choose(page: Page, field: string, option: string) {
  await select(page, field).click();
  await pickOption(page, option);
}

/**
 * Gives a working day that was not taken, unless told otherwise. An undefined argument takes the
 * default too, which the map lookup in the next test relies on.
 */
const working = (date: string, working_day = 'yes', attendance_taken = 'No') => ({
  date,
  working_day,
  attendance_taken,
});

test('working days that have begun can be opened, of months up to this one', async ({
  openAs,
  page,
}) => {
  // Set before the app opens, so that its first look at the date gives 28 May. Only the date
  // stands still; timers go on running.
  await page.clock.setFixedTime('2026-05-28T06:00:00Z');
  const month = Array.from({ length: 31 }, (_, i) => `2026-05-${String(i + 1).padStart(2, '0')}`);
  // Both are expected to stay closed: 'no', but also 'Yes', since only the spelling 'yes' makes a
  // working day here.
  const free = new Map([
    ['2026-05-24', 'no'],
    ['2026-05-25', 'Yes'],
  ]);
  const dates = month.map((date) => working(date, free.get(date)));
  await page.route('**/working-days/*', (route) => route.fulfill({ json: { status: 200, dates } }));
  await openAs('employee');
  await open(page);
  await expect(days(page).getByText('Choose a class to see its days.')).toBeVisible();
  const request = page.waitForRequest('**/working-days/*');
  await choose(page, 'Select class', 'Class 8(B)');
  expect((await request).postDataJSON()).toMatchObject({ month: '5', subject_id: 0 });
  // The list has to bring today into view by itself, as the test does not scroll.
  await expect(row(page, '2026-05-28')).toBeInViewport();
  const opened = await days(page).locator('ion-content button:enabled').allTextContents();
  // A button's text ends with the date, which has ten characters; the eleventh is blank and is
  // trimmed. Of the 28 days that have begun, 24 and 25 May drop out, which leaves 26.
  expect(opened.map((text) => text.slice(-11).trim())).toEqual(
    month.slice(0, 28).filter((date) => !free.has(date)),
  );

  await select(page, 'Select month').click();
  await expect(alert(page).getByRole('radio', { name: 'May' })).toBeChecked();
  // June to December, the seven months after the current one.
  await expect(alert(page).getByRole('radio', { disabled: true })).toHaveCount(7);
});

test('a phone that was left open overnight offers the new day, and the new month', async ({
  openAs,
  page,
}) => {
  const dates = [working('2026-05-30'), working('2026-05-31')];
  await page.route('**/working-days/*', (route) => route.fulfill({ json: { status: 200, dates } }));
  await page.clock.setFixedTime('2026-05-30T18:00:00Z');
  await openAs('employee');
  await open(page);
  await choose(page, 'Select class', 'Class 8(B)');
  await expect(row(page, '2026-05-31')).toBeDisabled();
  // The clock has to be moved first, because the event is what makes the page look at the date
  // again. Nothing is reloaded.
  const wakeOn = async (time: string) => {
    await page.clock.setFixedTime(time);
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  };

  await wakeOn('2026-05-31T08:00:00Z');
  await expect(row(page, '2026-05-31')).toBeEnabled();
  await expect(row(page, '2026-05-31')).toHaveAttribute('aria-current', 'date');
  // The month is over, so the choice of the month itself has to move on, not just the day.
  await wakeOn('2026-06-01T08:00:00Z');
  await expect(select(page, 'Select month')).toContainText('June');
});

test('a day that was taken shows what was marked, any other its list', async ({ openAs, page }) => {
  // Only the first two spellings count as taken and open the view; the other two open the list for
  // marking. The loop below pairs each screen with the day of the same index, 2026-01-01 to
  // 2026-01-04.
  const takenAs = ['Yes', 'yes', 'YES', ''];
  const dates = takenAs.map((taken, index) => working(`2026-01-0${index + 1}`, 'yes', taken));
  await page.route('**/working-days/*', (route) => route.fulfill({ json: { status: 200, dates } }));
  await openAs('employee');
  await open(page);
  await choose(page, 'Select class', 'Class 8(A)');
  for (const [index, screen] of [view(page), view(page), list(page), list(page)].entries()) {
    await row(page, dates[index].date).click();
    await expect(screen).toBeVisible();
    await back(page);
    // The next row can be clicked only once this screen has gone.
    await expect(screen).toHaveCount(0);
  }
});

test('the answer to an older choice is dropped, and a refusal leaves no days', async ({
  openAs,
  page,
}) => {
  const held = Promise.withResolvers<void>();
  await openAs('employee');
  await open(page);
  // Lets the lists be fetched ahead first, so that this is over before an answer is held back.
  await expect.poll(() => keptLists(page)).toBe(6);
  const older = { status: 200, dates: [working('2026-01-01')] };
  const answerLate = (route: Route) => held.promise.then(() => route.fulfill({ json: older }));
  // With times set to 1 only the request for Class 8(A) is held; the one for Class 8(B) goes on to
  // the model.
  await page.route('**/working-days/*', answerLate, { times: 1 });
  const asked = page.waitForRequest('**/working-days/*');
  await choose(page, 'Select class', 'Class 8(A)');
  await page.locator('app-notes-view .waiting').waitFor();
  // Clicks beside the waiting sign, so that another class can be chosen while the first is still
  // unanswered.
  await page.mouse.click(5, 700);
  await choose(page, 'Select class', 'Class 8(B)');
  // Today's row can only come from the model's answer for Class 8(B). The held answer knows just
  // 2026-01-01, so today's row would vanish if it were let in.
  await expect(row(page, day())).toBeVisible();
  held.resolve();
  // The page has to have had the older answer before the row is checked again; otherwise the check
  // would prove nothing.
  await answered(await asked);
  await expect(row(page, day())).toBeVisible();

  await page.route('**/working-days/*', (route) => route.fulfill({ json: { status: 400 } }));
  await choose(page, 'Select class', 'Class 8(A)');
  await expect(row(page, day())).toHaveCount(0);
});

test('with attendance by subject a lesson is chosen first, also without a network', async ({
  institute,
  openAs,
  page,
}) => {
  const { attendance_configuration } = institute.records(makeMenus).Employee;
  attendance_configuration.subjectwise_attendance = 'enabled';
  attendance_configuration.daywise_attendnace = 'disabled';
  const employee = institute.employee('employee');
  // A class teacher gets all lessons of the class, any other teacher only those they give. The
  // number of these lessons is also the number of lists the phone should keep.
  const lessons = institute
    .sectionsOf(employee)
    .flatMap((section) => attendanceBook(institute).lessons(section, day()))
    .filter(({ section, teacher }) => [section.classTeacher, teacher].includes(employee));
  const [{ subject, timing }] = lessons;
  const lesson = `${subject.name} (${timing.start} - ${timing.end})`;
  await openAs('employee');
  await open(page);
  await choose(page, 'Select class', 'Class 8(A)');
  await row(page, day()).click();
  // Closing without a choice must not open a list.
  await closePopover(page);
  await expect(list(page)).toHaveCount(0);

  // All lists are on the phone: the next request is for the one that is opened.
  await expect.poll(() => keptLists(page)).toBe(lessons.length);
  const request = page.waitForRequest('**/attendance/students/*');
  await row(page, day()).click();
  await popover(page).getByRole('radio', { name: lesson }).click();
  await expect(list(page).getByText(lesson)).toBeVisible();
  expect((await request).postDataJSON()).toMatchObject({ subject_id: String(subject.id) });
  // Going back asks for the days again, and that answer has to be in before the network is turned
  // off. Within this test the name hides the helper days, so the helper cannot be called directly
  // here.
  const days = page.waitForResponse('**/working-days/*');
  await back(page);
  await days;

  await turn(page, 'offline');
  await row(page, day()).click();
  await popover(page).getByRole('radio', { name: lesson }).click();
  await expect(list(page).getByRole('listitem').first()).toBeVisible();
  await back(page);
  // Leaving the class and choosing it again without a network offers the lesson as a row of its
  // own, which opens the list without asking for a subject.
  await choose(page, 'Select class', 'Class 8(B)');
  await choose(page, 'Select class', 'Class 8(A)');
  await row(page, lesson).click();
  await expect(list(page).getByRole('listitem').first()).toBeVisible();
});

test('a day without lessons says so, and the choice ends with the session', async ({
  institute,
  openAs,
  page,
}) => {
  institute.records(makeMenus).Employee.attendance_configuration.subjectwise_attendance = 'enabled';
  await openAs('employee');
  await open(page);
  await choose(page, 'Select class', 'Class 8(A)');
  await page.route('**/report-subjects', (route) => route.fulfill({ json: { status: 400 } }));
  await row(page, day()).click();
  await expect(popover(page).getByText('There is no subject to choose')).toBeVisible();
  await closePopover(page);

  // The route added last is asked first, so this one takes over from the refusal above.
  await page.route('**/report-subjects', (route) => route.fulfill({ json: { status: 401 } }));
  await row(page, day()).click();
  await alert(page).getByRole('button').click();
  await expect(page.locator('app-login')).toBeVisible();
  // The choice lies above the page, so it has to be closed as well when the login appears.
  await expect(popover(page)).toHaveCount(0);
});

test('opened without a network it offers what the phone has, and sends it later', async ({
  institute,
  openAs,
  page,
}) => {
  const [section] = institute.sectionsOf(institute.employee('employee'));
  await openAs('employee');
  await open(page);
  // The network may go only when all six lists are kept, as the rest of the test lives on them.
  await expect.poll(() => keptLists(page)).toBe(6);
  await back(page);
  await turn(page, 'offline');
  await open(page);
  await expect(days(page).getByText('No network: today’s attendance is sent later.')).toBeVisible();
  await choose(page, 'Select class', 'Class 8(A)');
  // Without a network only today can be taken, so there is no month to choose.
  await expect(select(page, 'Select month')).toHaveCount(0);
  await row(page, day()).click();
  await list(page).getByRole('button', { name: 'Submit' }).click();
  const waiting = days(page).locator('ion-footer', { hasText: 'Waiting to be sent' });
  await expect(waiting).toContainText('Class 8(A)');

  // A refusal is told, and the button tries again.
  const refusal = { status: 400, message: 'The day is closed.' };
  // Set while still offline, because coming online sends what waits at once.
  await page.route('**/attendance/create/*', (route) => route.fulfill({ json: refusal }));
  await turn(page, 'online');
  await closeAlert(page, 'The day is closed.');
  await expect(waiting).toContainText('The day is closed.');
  // From here the model answers again, so sending once more can succeed.
  await page.unroute('**/attendance/create/*');
  await waiting.getByRole('button', { name: 'Send now' }).click();
  await expect(waiting).toHaveCount(0);
  // Read once from the model, which is enough: the footer was seen to go, and it goes when the
  // attendance has been sent.
  expect(attendanceBook(institute).isTaken(section, day())).toBe(true);
});

test('lists that could not be fetched ahead disturb nobody', async ({ openAs, page }) => {
  await page.route('**/attendance/students/*', (route) => route.abort());
  await openAs('employee');
  // Listening starts before the page opens, as the lists are requested on opening.
  const failed = page.waitForEvent('requestfailed');
  await open(page);
  // The failure has to be handled before the check for no alert, which would otherwise pass too
  // early.
  await answered(await failed);
  await expect(alert(page)).toHaveCount(0);
  await turn(page, 'offline');
  await choose(page, 'Select class', 'Class 8(A)');
  await expect(row(page, 'This class is not on this phone yet.')).toBeDisabled();
});

for (const { when, answer, says } of [
  { when: 'refused', answer: { status: 400, message: 'No class.' }, says: 'No class.' },
  { when: 'not answered', answer: undefined, says: 'Something went wrong' },
]) {
  test(`without classes, since they were ${when}, it goes back`, async ({ openAs, page }) => {
    // An answer of undefined stands for a broken connection: the request is aborted, and the page
    // has to use words of its own.
    await page.route('**/active-class/*', (route) =>
      answer ? route.fulfill({ json: answer }) : route.abort(),
    );
    await openAs('employee');
    await open(page);
    await expect(alert(page)).toContainText(says);
    await alert(page).getByRole('button').click();
    await expect(days(page)).toHaveCount(0);
  });
}

/**
 * The fixture is set up for a test that names section, and it opens the app itself. Such a test
 * starts on the view of today and must not call openAs again.
 */
const taken = test.extend<{ section: Section }>({
  /** A class whose attendance of today was taken, and shows: the first is absent, the second fined. */
  section: async ({ institute, openAs, page }, use) => {
    const [section] = institute.sectionsOf(institute.employee('employee'));
    const [absent, fined] = section.students;
    const book = attendanceBook(institute);
    const marks = { absent: 'all day', reason: '', isLate: false } as const;
    book.take(section, day(), new Map([[absent.uniqueId, marks]]));
    // The fine covers today only, and the student is otherwise present, not being among the marks.
    book.fine(fined, { category: 'LateComer', start: day(), end: day(), remark: '' });
    await openAs('employee');
    await open(page);
    await choose(page, 'Select class', 'Class 8(A)');
    await row(page, day()).click();
    await expect(view(page).getByText('Class 8(A)')).toBeVisible();
    await use(section);
  },
});
const student = (page: Page, name: string) => view(page).getByRole('row', { name });

taken('a fine can be removed, once', async ({ institute, page, section }) => {
  const [, fined] = section.students;
  // A function, so that the model is read afresh after each attempt.
  const fines = () => attendanceBook(institute).finesOf(fined, day());
  const remove = async (button: string) => {
    await view(page).getByRole('button', { name: 'Remove fine: LateComer' }).click();
    await alert(page).getByRole('button', { name: button }).click();
    // Waits for the question to close, so that the next step does not meet the old alert.
    await expect(alert(page).getByText('Remove?')).toHaveCount(0);
  };
  await remove('Cancel');
  expect(fines()).toHaveLength(1);
  await remove('OK');
  // The row loses the fine after the answer, so the model can be read right after this.
  await expect(student(page, fined.fullName)).not.toContainText('LateComer');
  expect(fines()).toEqual([]);
});

taken('a fine that is gone already goes from the list', async ({ institute, page, section }) => {
  const [, fined] = section.students;
  // Lifts the fine in the model behind the page's back. The page still shows its button, and the
  // request meets a fine that is no longer there.
  attendanceBook(institute).finesOf(fined, day())[0].lifted.add(day());
  await view(page).getByRole('button', { name: 'Remove fine: LateComer' }).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(alert(page)).toContainText('removed already');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(student(page, fined.fullName)).not.toContainText('LateComer');
});

taken('what is changed shows on the way back', async ({ page, section }) => {
  const [{ fullName }] = section.students;
  await expect(student(page, fullName)).toContainText('Absent');
  await view(page).getByRole('button', { name: 'Change attendance' }).click();
  // The student starts as absent, so one click makes them present.
  await list(page).getByRole('checkbox', { name: fullName }).click();
  await list(page).getByRole('button', { name: 'Submit' }).click();
  await alert(page).getByRole('button').click();
  await expect(student(page, fullName)).toContainText('Present');
});

taken('every state of a student shows in words and as marks', async ({ page, section }) => {
  const fines = ['LateComer', 'Non-uniform', 'Chewing gum'].map((fine_category, id) => ({
    fine_id: String(id),
    fine_category,
  }));
  // Half a day counts only together with a session: half_day '1' alone is plain 'Absent', while
  // session 1 is the morning and '2' the afternoon, as number or text. Someone present has one
  // mark for each fine, or a single one without fines; someone absent has one mark however many
  // fines there are.
  const cases = [
    { present: 'Yes', shows: 'Present', marks: 1 },
    { present: 'no', half_day: '1', shows: 'Absent', marks: 1 },
    { present: 'No', fine_category: null, shows: 'Absent', marks: 1 },
    { present: 'No', half_day: '1', session: 1, shows: 'Absent in the morning', marks: 1 },
    { present: 'No', half_day: '1', session: '2', shows: 'Absent in the afternoon', marks: 1 },
    {
      present: 'Yes',
      fine_category: fines,
      shows: 'Present LateComer Non-uniform Chewing gum',
      marks: 3,
    },
    {
      present: 'No',
      fine_category: fines.slice(1),
      shows: 'Absent Non-uniform Chewing gum',
      marks: 1,
    },
  ];
  // The case is spread last, so its fields replace the defaults. Each case borrows the name of the
  // student at its index, so the class needs at least seven students.
  const student_list = cases.map((student, id) => ({
    student_id: String(id),
    first_name: section.students[id].fullName,
    half_day: '0',
    session: '0',
    fine_category: [],
    ...student,
  }));
  await page.route('**/attendance/students/*', (route) =>
    route.fulfill({ json: { status: 200, student_list } }),
  );
  // The fixture has already loaded the day, so it is left and opened again to fetch the list made
  // above.
  await back(page);
  await row(page, day()).click();
  for (const [id, { shows, marks }] of cases.entries()) {
    const cells = student(page, section.students[id].fullName).getByRole('cell');
    // Compares the whole text, so that 'Absent' does not pass for 'Absent in the morning'.
    await expect(cells.first()).toHaveText(shows);
    await expect(cells.last().locator('ion-icon')).toHaveCount(marks);
  }
});
