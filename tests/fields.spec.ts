/*
 * Drives the assignment form in a browser as an employee and checks how its fields behave alone,
 * together and when the server refuses, fails or is late. An automatic fixture signs in and opens
 * the form before the body of a test runs, so the tests begin at the first field. Where a test
 * needs odd answers it puts a route before the server, and does so before the tap that makes the
 * app ask.
 */
import type { Page, Request } from '@playwright/test';
import type { NewAssignment } from '../src/services/assignment-provider.ts';
import { test as base, expect } from './app.ts';
import { choose, closeAlert, drawn, list, screen } from './page.ts';

// What forms are made of, in the one with which an employee sets an assignment.

const sheet = (page: Page) => page.locator('ion-modal');
/**
 * The name matches as a part and in either case, so a student whose name is contained in another's
 * would give two boxes and make a tap fail.
 */
const box = (page: Page, name: string) => sheet(page).getByRole('checkbox', { name });
const create = (page: Page) => screen(page).getByRole('button', { name: 'Create' });

/**
 * Waits until the sheet is gone, or the next step could still find the boxes of the one that is
 * closing.
 */
async function closeSheet(page: Page, button: string) {
  await sheet(page).getByRole('button', { name: button }).click();
  await expect(sheet(page)).toHaveCount(0);
}

const test = base.extend<{ form: void }>({
  form: [
    async ({ openAs, openScreen }, use) => {
      await openAs('employee');
      await openScreen('EmpAssignmentFormPage');
      await use();
    },
    { auto: true },
  ],
});

// Both failures leave the form as it was, so the second tap on Create needs no new input.
test('a form sends what was chosen, and keeps it when it is refused', async ({ page }) => {
  const sent: NewAssignment[] = [];
  // Answers by turn: after the first push the length is 1, which gives the refusal with its own
  // message. The second is an empty list, no proper answer at all, and ends in the general
  // message.
  const replies = [{ status: '400', message: 'Not today.' }, []];
  await page.route('**/assignment/create/*', (route) => {
    sent.push(route.request().postDataJSON() as NewAssignment);
    return route.fulfill({ json: replies[sent.length - 1] });
  });
  await choose(list(page, 'Class'), 'Class 8');
  await choose(list(page, 'Section'), 'A');
  await choose(list(page, 'Subject'), 'English');
  await screen(page).getByLabel('Title').fill('Rivers');
  await expect(create(page)).toBeDisabled();
  // A day long past is named as too early and keeps Create locked, while 2099 stays valid for as
  // long as the test is likely to run.
  await screen(page).getByLabel('Due on').fill('2020-01-01');
  await expect(screen(page).getByText('The earliest is')).toBeVisible();
  await expect(create(page)).toBeDisabled();
  await screen(page).getByLabel('Due on').fill('2099-01-01');
  await create(page).click();
  await closeAlert(page, 'Not today.');
  await create(page).click();
  await closeAlert(page, 'Something went wrong');
  await expect(screen(page).getByLabel('Title')).toHaveValue('Rivers');

  // Another class: nothing of the old one is left.
  await choose(list(page, 'Class'), 'Class 9');
  await expect(list(page, 'Section').locator('ion-select')).toContainText('Select section');
  await expect(list(page, 'Subject').getByRole('button')).toBeDisabled();
  await expect(create(page)).toBeDisabled();
  expect(sent).toHaveLength(2);
  // Ids are sent, not labels: Class 8 goes as 10, its section A as 101, English as 1002. What was
  // left open still goes along, as an empty text, an empty list or null.
  expect(sent[0]).toEqual({
    course_id: '10',
    batch_id: '101',
    subject_id: '1002',
    elective_id: '',
    question: [''],
    assignment_name: 'Rivers',
    description: '',
    assignment_mark: '',
    student_id: [],
    submission_date: '2099-01-01',
    lesson_id: null,
    assignment_file_name: '',
  });
});

test('a field for numbers takes the digits of every keyboard, and nothing else', async ({
  page,
}) => {
  const marks = screen(page).getByLabel('Marks');
  // Typed key by key, so the field has to clean itself after each. The Persian 1 and the Arabic 2
  // become 12, the Arabic decimal sign becomes the point, and the second point, the space and the
  // letters are dropped: -12.57.
  await marks.pressSequentially('-۱٢٫5.7 kg');
  await expect(marks).toHaveValue('-12.57');
  await expect(marks).toHaveAttribute('inputmode', 'decimal');
});

test('several are chosen from a list that is searched, ticked as a whole, or left', async ({
  institute,
  page,
}) => {
  // The employee's first section has to be the section A of Class 8 chosen below, with three
  // students or more.
  const { students } = institute.sectionsOf(institute.employee('employee'))[0];
  const [first, second, ...others] = students.map(({ fullName }) => fullName);
  await choose(list(page, 'Class'), 'Class 8');
  await choose(list(page, 'Section'), 'A');
  const open = () => list(page, 'Students, if not all').getByRole('button').click();

  await open();
  await box(page, 'Select all').check();
  await drawn(page);
  await box(page, first).uncheck();
  await expect(box(page, 'Select all')).not.toBeChecked();
  await sheet(page).getByLabel('Search').fill(second.toLowerCase());
  await expect(box(page, first)).toHaveCount(0);
  // During a search this box stands for the names found only. It unticks the second student, and
  // the others, hidden by the search, stay chosen.
  await box(page, 'Select all').uncheck();
  await closeSheet(page, 'OK');
  await expect(list(page, 'Students, if not all')).toContainText(others.join(', '));

  await open();
  await box(page, first).check();
  await box(page, second).check();
  await expect(box(page, 'Select all')).toBeChecked();
  await closeSheet(page, 'Cancel');
  // Cancel has thrown away the two ticks, so the sheet opens again with what the last OK took
  // over.
  await open();
  await expect(box(page, first)).not.toBeChecked();
  await expect(box(page, others[0])).toBeChecked();
  await closeSheet(page, 'Cancel');

  await choose(list(page, 'Section'), 'B');
  await expect(list(page, 'Students, if not all')).not.toContainText(others[0]);
});

test('a list that fails, is refused or comes late concerns its own field alone', async ({
  page,
}) => {
  const students = list(page, 'Students, if not all').getByRole('button');
  const lists = '**/assignment/students/*';
  await page.route(lists, (route) => route.abort());
  await choose(list(page, 'Class'), 'Class 8');
  await choose(list(page, 'Section'), 'A', 'no answer');
  const refusal = { status: '400', message: 'Nobody is in this section.' };
  // The route added last is asked first, so this one takes over from the aborting one. A tap on
  // the failed field then asks for the list again.
  await page.route(lists, (route) => route.fulfill({ json: refusal }));
  await students.click();
  await expect(list(page, 'Students, if not all')).toContainText('Nobody is in this section.');
  await expect(students).toBeDisabled();
  await choose(list(page, 'Subject'), 'English');

  await page.unroute(lists);
  let arrive = () => undefined as unknown;
  // Only the list of section B, 102, is held back; that of A goes on to the server. `arrive` does
  // nothing until such a request has come and put its own release there.
  await page.route(lists, async (route) => {
    if (!isAbout(route.request(), '102')) return route.fallback();
    const late = new Promise((arrived) => (arrive = () => arrived(undefined)));
    await late;
    const total_users = [{ id: 1, name: 'Somebody Else' }];
    return route.fulfill({ json: { status: '200', total_users } });
  });
  await choose(list(page, 'Section'), 'B');
  await expect(students).toBeDisabled();
  await choose(list(page, 'Section'), 'A');
  await expect(students).toBeEnabled();
  // Listens before the answer is let go, or it could pass unnoticed.
  const answered = page.waitForResponse((response) => isAbout(response.request(), '102'));
  arrive();
  await answered;
  await students.click();
  // The sheet must be drawn first: the count of 0 below would also hold for an empty one.
  await expect(box(page, 'Select all')).toBeVisible();
  await expect(box(page, 'Somebody Else')).toHaveCount(0);
});

test('odd lists cost nobody the form', async ({ openScreen, page }) => {
  // Sections come as an object with a gap instead of a list, the first class has the id 0, and one
  // student has no name.
  const section = { 3: { id: 3, name: 'A' }, 5: null, 7: { id: 7, name: 'B' } };
  const classes = Array.from({ length: 40 }, (_, id) => ({
    id,
    course_name: `Class ${id}`,
    section,
  }));
  const course = { class: classes };
  const total_users = [
    { id: 1, name: null },
    { id: 2, name: 'Somebody' },
  ];
  await page.route('**/assignment/batches/*', (route) =>
    route.fulfill({ json: { status: 200, course } }),
  );
  await page.route('**/assignment/students/*', (route) =>
    route.fulfill({ json: { status: 200, total_users } }),
  );
  // Opened once more, because the fixture has already opened the form before these routes were
  // set.
  await openScreen('EmpAssignmentFormPage');
  await screen(page).getByLabel('Title').fill('Rivers');
  const open = (label: string) => list(page, label).getByRole('button').click();

  await open('Class');
  await closeSheet(page, 'OK');
  await open('Class');
  // Names match in part: Class 1 would also find Class 10 to 19, but Class 12 finds one among the
  // forty.
  await sheet(page).getByRole('radio', { name: 'Class 12' }).check();
  await closeSheet(page, 'OK');
  await choose(list(page, 'Section'), 'B');
  await open('Students, if not all');
  await box(page, 'Somebody').check();
  await closeSheet(page, 'OK');
  await expect(screen(page).getByLabel('Title')).toHaveValue('Rivers');
});

/**
 * Compares the text of the body, so it needs the id in quotes and no space after the colon. A
 * request without a body is about nothing.
 */
const isAbout = (request: Request, batch: string) =>
  !!request.postData()?.includes(`"batch_id":"${batch}"`);
