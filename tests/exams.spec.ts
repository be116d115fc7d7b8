/*
 * Drives the exam screens in a browser in several roles and compares what they show and send with
 * the exam book of the demo institute. The helpers at the top find exams, build the inputs with
 * which a screen opens, and wrap the locators the tests share. A test often reads or changes the
 * exam book directly, so that it can prepare marks, play a colleague or check what a request has
 * left there. Many tests hold, answer or abort requests to fix the order in which answers arrive.
 * Routes and listeners therefore have to be set before the tap that triggers the request.
 */
import type { Page } from '@playwright/test';
import type { Institute } from '../institute/model/institute.ts';
import { examBook } from '../institute/model/exams.ts';
import { unreadBy } from '../institute/model/notifications.ts';
import type {
  ManagedExam,
  ScoreSubmission,
  StudentwisePublication,
} from '../src/services/exam-provider.ts';
import { expect, test } from './app.ts';
import {
  alert,
  back,
  button,
  choose,
  closeAlert,
  drawn,
  hold,
  leaveUnsent,
  movedIn,
  openTab,
  popover,
  posts,
  screen,
  screens,
  settled,
  slide,
  switchInstitute,
  toast,
} from './page.ts';

/** An exam of this year, of Ananya's section unless it is another. */
function findExam(institute: Institute, name: string, section = 'Class 8 - A') {
  // The exam that comes back is the object the book itself holds, so tests can read its
  // `resultsFor` or `disabled` again after a request and see the change. If nothing matches, the
  // value is undefined despite the `!`, and the test fails at the first property it reads.
  return examBook(institute).exams.find(
    (exam) => exam.name === name && exam.year.isCurrent && exam.section.fullName === section,
  )!;
}

/** What the employee is given for one type of the second unit test's subjects. */
function cardOf(institute: Institute, subjectType: string, section?: string) {
  const exam = findExam(institute, 'Second unit test', section);
  // The ID is the position in this list plus one: "Academic" gives 1, "Non-academic" 2 and "Life
  // skills" 3. The order of the names therefore matters, and a name that is not listed would give
  // 0 without an error.
  const typeId = ['Academic', 'Non-academic', 'Life skills'].indexOf(subjectType) + 1;
  return {
    subjectType,
    subject_type_id: typeId,
    exam_type_id: typeId,
    mark_entry_type: 'Text',
    examType: '',
    cardHeaderName: exam.name,
    examgroup_Id: exam.id,
    batch_Id: exam.section.id,
  };
}

/** English in the second unit test, and with what the screen for its marks opens. */
function englishIn(institute: Institute) {
  const exam = findExam(institute, 'Second unit test');
  const book = examBook(institute);
  // The paper is looked up by its name at this moment. A test that renames the subject has to do
  // so after this call.
  const english = book.papers(exam.section).find(({ name }) => name === 'English')!;
  // The access ID is derived from the exam, so exam 12 gives 120. The test of sent marks expects
  // the same product as `exam_group_access_id`.
  const ids = { exam: english.id, accessId: exam.id * 10, groupId: 0 };
  return { exam, book, english, inputs: { ...ids, examDetail: cardOf(institute, 'Academic') } };
}

/**
 * The name may fit several cards, as one exam has a card for each kind of subject. Callers narrow
 * it with `first()` or a further filter.
 */
const exams = (page: Page, name: string) =>
  screen(page).locator('app-exam-card').filter({ hasText: name });
const row = (page: Page, name: string) => screen(page).getByRole('row', { name });
/**
 * Without its first letters the text fits both "Publish results" and "Unpublish results", so one
 * locator follows the button while its label changes.
 */
const publish = (page: Page, what: string) =>
  slide(page)
    .locator('ion-button')
    .filter({ hasText: `ublish ${what}` });
const entry = (page: Page, name: string) => slide(page).locator('.entry').filter({ hasText: name });
/**
 * A click toggles, so a second tick of the same name takes the first one back. Only visible boxes
 * count, which leaves out those of a hidden tab.
 */
const tick = (page: Page, name: string) =>
  screen(page).locator('ion-checkbox').filter({ hasText: name, visible: true }).click();
const confirm = async (page: Page, name: string) => {
  // Waits until the alert is gone, so that the next step does not meet it while it closes. It does
  // not suit a tap after which another alert opens at once.
  await alert(page).getByRole('button', { name, exact: true }).click();
  await expect(alert(page)).toHaveCount(0);
};

/** The web page that a tap opens. */
async function pageBehind(page: Page, tap: () => Promise<void>) {
  // The wait for the new page starts before the tap. The other way round, a page that opens
  // quickly could be overlooked and the wait would run into its timeout.
  const [opened] = await Promise.all([page.context().waitForEvent('page'), tap()]);
  await opened.waitForLoadState();
  return opened;
}

test('marks are typed for a class, published for chosen students, and read by those alone', async ({
  institute,
  openAs,
  page,
}) => {
  const exam = findExam(institute, 'Second unit test');
  const ananya = institute.student('student');
  // A classmate serves as the counter-check: nobody but the chosen student and the guardian may
  // hear of the results.
  const other = exam.section.students.find((student) => student !== ananya)!;
  await openAs('employee');
  await button(page, 'EXAMINATION').click();
  await screen(page).getByRole('button', { name: 'Class 8' }).first().click();
  // The number follows the depth of the screens: 3 for the exams of the class, 4 for the subjects
  // of one exam, and 4 again after coming back from the marks.
  await movedIn(page, 3);
  await exams(page, 'Second unit test').first().getByRole('button', { name: 'Marks' }).click();
  await movedIn(page, 4);
  await entry(page, 'Algebra').getByRole('button', { name: 'Marks' }).click();
  await row(page, ananya.fullName).getByRole('textbox').fill('77');
  await button(page, 'Save').click();
  await expect(toast(page)).toHaveText('Marks saved: 1');
  await back(page);
  await movedIn(page, 4);
  await publish(page, 'results').click();
  // For this section "OK" leads on to a choice of students. For "Class 8 - B", further down, the
  // same button publishes the whole section at once.
  await confirm(page, 'OK');
  await tick(page, ananya.fullName);
  await button(page, 'Publish result').click();
  // The toast about the saved mark may still be showing, so the last one is read.
  await expect(toast(page).last()).toContainText('are published.');
  // Comparing the whole content shows that the ticked student is in and that no one else has
  // slipped in.
  expect([...exam.resultsFor]).toEqual([ananya]);
  const message = 'The results of the second unit test are out';
  expect(unreadBy(institute, ananya)[0].message).toBe(message);
  // The guardian gets the same message as the student, but under a title that names the child,
  // since a guardian can have more than one.
  const title = 'Exams: Ananya Hegde';
  expect(unreadBy(institute, ananya.guardians[0])[0]).toMatchObject({ title, message });
  expect(unreadBy(institute, other)[0].message).not.toBe(message);

  await openAs('parent');
  await button(page, 'EXAMINATION').click();
  await movedIn(page, 2);
  const marks = exams(page, 'Second unit test').getByRole('button', { name: 'Marks' });
  // The parent's sheet opens as a web page of its own. The 77 typed by the employee has to arrive
  // there as "77 / 100", which closes the circle from entry to reading.
  const sheet = await pageBehind(page, () => marks.click());
  await expect(sheet.getByRole('row', { name: 'Algebra' })).toContainText('77 / 100');
});

test('a student looks through years, terms and kinds of subjects', async ({
  institute,
  openAs,
  page,
}) => {
  const year = screen(page).locator('.app-filters');
  // Collects the bodies of the requests from here on. Each round below takes the latest with
  // `pop()`, so a body from the round before cannot pass for the new one.
  const queries = posts<object>(page, '/exam-schedule');
  await openAs('student');
  await button(page, 'EXAMINATION').click();
  const first = exams(page, 'First unit test');
  await expect(first).toContainText('Weight20');
  // Each row holds the choice, the `type` that has to be sent for it, and a text that the schedule
  // then shows. The type is not uniform: "Life skills" goes out as text, "Non-academic" as the
  // number 2, and `toEqual` tells the two apart.
  for (const [subjects, type, shows] of [
    ['Life skills', 'Life skills', 'The time is not set yet.'],
    ['Non-academic', 2, 'Art'],
  ] as const) {
    await choose(first, subjects);
    await first.getByRole('button', { name: 'Schedule' }).click();
    await expect(screen(page).getByText(shows).first()).toBeVisible();
    const exam_group_id = findExam(institute, 'First unit test').id;
    expect(queries.pop()).toEqual({
      user_id: institute.student('student').uniqueId,
      exam_group_id,
      type,
    });
    // Both rounds start from the list of exams, so the schedule has to be closed and the list back
    // in place before the next choice.
    await back(page);
    await movedIn(page, 2);
  }
  await expect(first).toContainText('Grades');
  await expect(button(page, 'Term report')).toHaveCount(0);
  await openTab(page, 'Term 2');
  for (const name of ['Schedule', 'Marks']) {
    await expect(exams(page, 'Annual exam').getByRole('button', { name })).toBeDisabled();
  }

  // A year without exams does not lock the way to the others.
  const [last] = institute.years;
  const book = examBook(institute);
  // `splice` empties the book's own array in place, so the institute has no exams at all for now.
  // Of what was removed only the exams of the chosen year are kept for putting back; those of the
  // other years stay away for the rest of the test.
  const lastYear = book.exams.splice(0, Infinity).filter((exam) => exam.year === last);
  await choose(year, last.name);
  await expect(screen(page).getByText('There are no exams.')).toBeVisible();
  book.exams.push(...lastYear);
  // The chosen year is already on display, so the way leads over another year and back. Only then
  // does the page show the exams that have been put back.
  await choose(year, institute.years[1].name);
  await choose(year, last.name);
  const report = await pageBehind(page, () => button(page, 'Term report').first().click());
  // The report carries the section of that earlier year, not "Class 8 - A", to which the student
  // belongs now.
  await expect(report.getByText('Class 7 - A')).toBeVisible();
});

// The screens of both roles get the same reply, each under the address from which it loads its
// exams.
for (const { role, name, address } of [
  { role: 'student', name: 'ExamPage', address: '**/student-portal/examgroups/*' },
  { role: 'employee', name: 'EmpExaminationDetailsPage', address: '**/exam/groups/**' },
] as const) {
  test(`${role} finds the exams of a list with gaps`, async ({ openAs, openScreen, page }) => {
    // Lists come here as objects with numbers for keys, and the numbers have gaps: 2 alone for the
    // subjects, 1 and 3 for the terms. Code that counts from 0 or relies on a length would find
    // nothing.
    const data = { 2: { subject_type: 'Academic', exam_type: 'Written' } };
    const exam = { id: 4, name: 'Unit test', scheduled: 'Yes', data };
    // A term whose list is null and an exam whose data is null both stand before the exam that is
    // looked for. Neither may stop the screen from reaching it.
    const exam_groups = {
      1: { term_name: 'Term 1', result_published: 'Yes', list: null },
      3: { term_name: 'Term 2', list: [{ id: 5, name: 'Oral exam', data: null }, exam] },
    };
    await page.route(address, (route) => route.fulfill({ json: { status: 200, exam_groups } }));
    await openAs(role);
    await openScreen(name, { batch_id: 1 });
    await openTab(page, 'Term 2');
    const schedule = exams(page, 'Unit test').getByRole('button', { name: 'Schedule' });
    await expect(schedule).toBeEnabled();
  });
}

for (const role of ['admin', 'applicant'] as const) {
  test(`${role} is told that there are no exams, and nothing is asked`, async ({
    openAs,
    openScreen,
    page,
  }) => {
    await openAs(role);
    const asked: string[] = [];
    // The listener is added after signing in, so requests made by `openAs` do not count, and
    // before the screen opens, so none of its own is missed.
    page.on('request', (request) => asked.push(request.url()));
    await openScreen('ExamPage');
    await expect(screen(page).getByText('There are no exams.')).toBeVisible();
    // This comes after the text has appeared. Checked straight after opening, the list could be
    // empty merely because the screen had not got that far.
    expect(asked.filter((address) => /exam|class/.test(address))).toEqual([]);
  });
}

test('a parent reads the marks of the active child', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // Takes the second child of the first guardian, whose section may be another; hence the exam is
  // looked up by that child's section.
  const [, second] = institute.student('student').guardians[0].children;
  const exam = findExam(institute, 'First unit test', second.section.fullName);
  const book = examBook(institute);
  const paper = book.papers(exam.section).find(({ name }) => name === 'English')!;
  // The mark goes straight into the book. The screen is later opened with the ID of the exam
  // alone, so it can show 61 only if it goes by the active child.
  book.mark(exam, paper, second, '61');
  await openAs('parent');
  await screen(page).locator('app-active-child').click();
  await alert(page).getByRole('radio', { name: second.firstName }).click();
  await confirm(page, 'OK');
  await openScreen('ExamMarklistPage', { id: exam.id });
  const fields = screen(page).locator('app-choice-field');
  await choose(fields.first(), 'Written and practical');
  await choose(fields.last(), 'Academic');
  await expect(screen(page).getByText('61 / 100')).toBeVisible();
});

test('only what was entered last goes out, and nothing that was entered is lost', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { exam, book, english, inputs } = englishIn(institute);
  const [first, second, third] = exam.section.students;
  // A very long name is set before the list loads. The field beside it must still lie wholly in
  // view, which the ratio of 1 demands.
  first.fullName = 'Venkatanarasimharajuvaripeta Chandrasekhara Subrahmanyam';
  book.mark(exam, english, second, '52');
  const field = ({ fullName }: typeof first) => row(page, fullName).getByRole('textbox');
  const sent = posts<ScoreSubmission>(page, '/exam/enter-scores');

  await openAs('employee');
  await openScreen('ExamScoreDetailsPage', inputs);
  await expect(field(first)).toBeInViewport({ ratio: 1 });
  // Nothing has been entered yet, so this tap must send nothing. The comparison of `sent` below
  // would otherwise find one request too many.
  await button(page, 'Save').click();
  await field(first).fill('45');
  await field(first).press('Enter');
  await expect(field(second)).toBeFocused();
  // The digits are Arabic-Indic and mean 50. They replace the 45 typed before, and the request has
  // to carry "50" in Latin digits.
  await field(first).fill('٥٠');
  // An emptied field is not a mark to be sent. The second student is therefore absent from the
  // request, and the 52 from the book comes back into the field.
  await field(second).fill('');
  await drawn(page);
  await field(third).fill('101');
  // What the server keeps shows again.
  await expect(field(second)).toHaveValue('52');
  await button(page, 'Save').click();
  await expect(toast(page)).toContainText('101 is no mark');
  // One request with two results: the 50 that replaced 45, and 101 for the third student. The 101
  // is sent as typed, and the message about it comes with the answer. Both `type` and `exam_type`
  // are 1 because the card was built for "Academic".
  expect(sent).toEqual([
    {
      user_id: institute.employee('employee').uniqueId,
      type: 1,
      exam_group_access_id: exam.id * 10,
      batch_id: exam.section.id,
      exam_type: 1,
      subject_id: english.id,
      result: [
        { student_id: first.recordId, mark: '50', absent: 0 },
        { student_id: third.recordId, mark: '101', absent: 0 },
      ],
    },
  ]);

  // While these are on their way another is entered.
  await field(third).fill('10');
  // From here the request is held until `answer()` is called, which leaves time to enter and save
  // another mark in between.
  const answer = await hold(page, '**/exam/enter-scores');
  await button(page, 'Save').click();
  // Waits until the request has really gone out. A mark entered earlier could still travel with
  // it, and the test would no longer show what happens to a later one.
  await expect.poll(() => sent.length).toBe(2);
  await field(second).fill('53');
  await button(page, 'Save').click();
  answer();
  await expect(toast(page)).toHaveText('Marks saved: 1');
  await expect(field(first)).toHaveValue('50');
  await page.unroute('**/exam/enter-scores');
  // The third request carries the 53 alone. What the second had on its way is not sent again.
  expect(sent[2].result).toEqual([{ student_id: second.recordId, mark: '53', absent: 0 }]);
  expect([first, second, third].map((student) => book.markOf(exam, english, student))).toEqual([
    '50',
    '53',
    '10',
  ]);

  await field(first).fill('51');
  await button(page, 'Clear').click();
  // "Cancel" must leave even the unsaved 51 in its field; only the confirmed "Clear" below empties
  // it.
  await confirm(page, 'Cancel');
  await expect(field(first)).toHaveValue('51');
  await button(page, 'Clear').click();
  await confirm(page, 'Clear');
  await expect(field(first)).toHaveValue('');
  // The second student's 53 was already saved, so clearing reaches the marks in the book and not
  // just what stands in the fields.
  expect(book.markOf(exam, english, second)).toBe('');

  // What is on its way may still be refused. What is cleared after it stays so.
  const answerLast = await hold(page, '**/exam/enter-scores');
  await field(first).fill('54');
  await button(page, 'Save').click();
  await expect.poll(() => sent.length).toBe(4);
  await back(page);
  await expect(alert(page)).toContainText('What you have sent is on its way.');
  await confirm(page, 'Cancel');
  // The 54 is still held when clearing is confirmed. The empty mark in the end shows that the
  // clearing takes effect after the 54 and is not overwritten by it.
  await button(page, 'Clear').click();
  await confirm(page, 'Clear');
  answerLast();
  await expect(toast(page)).toContainText('are cleared');
  await expect(field(first)).toHaveValue('');
  expect(book.markOf(exam, english, first)).toBe('');

  // An answer that is lost: nobody knows what has arrived until the list tells.
  await page.unroute('**/exam/enter-scores');
  // Both attempts end without an answer, but differ in what happens before that. While this is
  // false the mark is lost; once true, 55 is written to the book first, so it has arrived although
  // the page sees the same failure.
  let arrives = false;
  await page.route('**/exam/enter-scores', (route) => {
    if (arrives) book.mark(exam, english, first, '55');
    return route.abort();
  });
  await field(first).fill('55');
  await button(page, 'Save').click();
  await closeAlert(page, 'it may have arrived');
  // The 55 has not reached the book, so leaving must still bring a warning.
  await back(page);
  await expect(alert(page)).toContainText('it may have arrived');
  await confirm(page, 'Cancel');
  arrives = true;
  await button(page, 'Save').click();
  await closeAlert(page, 'it may have arrived');
  // The request has failed again, yet the list now holds the 55, so the mark no longer counts as
  // unsaved and the way back is free.
  await expect(screen(page).locator('.unsaved')).toHaveCount(0);
  await back(page);
  await expect(screens(page)).toHaveCount(1);
});

test('marks that a colleague has published are neither cleared nor covered', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { exam, book, english, inputs } = englishIn(institute);
  const [student] = exam.section.students;
  book.mark(exam, english, student, '52');
  const cleared = posts(page, '/exam/clear-scores');
  await openAs('employee');
  await openScreen('ExamScoreDetailsPage', inputs);
  const field = row(page, student.fullName).getByRole('textbox');
  await field.fill('60');
  // The results are published behind the open screen, which still shows an editable field with an
  // unsaved 60.
  for (const one of exam.section.students) exam.resultsFor.add(one);
  await button(page, 'Clear').click();
  await confirm(page, 'Clear');
  await expect(toast(page)).toContainText('This has changed meanwhile.');
  await expect(field).toBeDisabled();
  await expect(field).toHaveValue('52');
  await expect(button(page, 'Clear')).toHaveCount(0);
  // The tap on "Clear" was answered with a message and a locked list showing 52, without any
  // request to clear having been sent.
  expect(cleared).toEqual([]);
  // Nothing is left that could be sent.
  await back(page);
  await expect(screens(page)).toHaveCount(1);
});

test('whoever enters marks hears that a colleague has published them meanwhile', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { exam, inputs } = englishIn(institute);
  const [first, second] = exam.section.students;
  await openAs('employee');
  await openScreen('ExamScoreDetailsPage', inputs);
  // The handler answers in place of the server and publishes the results right after. The change
  // thus falls between a successful answer and whatever the screen learns next.
  const answer = await hold(page, '**/exam/enter-scores', async (route) => {
    await route.fulfill({ json: { status: '200', message: 'Marks saved: 1' } });
    for (const one of exam.section.students) exam.resultsFor.add(one);
  });
  await row(page, first.fullName).getByRole('textbox').fill('41');
  await button(page, 'Save').click();
  // Entered while the first mark is on its way, so this one is still unsaved when the publication
  // becomes known.
  await row(page, second.fullName).getByRole('textbox').fill('42');
  answer();
  await expect(toast(page)).toContainText('This has changed meanwhile.');
});

test('the latest mark counts, also when an earlier one was left on its way', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { exam, book, english, inputs } = englishIn(institute);
  const [student] = exam.section.students;
  await openAs('employee');
  const answer = Promise.withResolvers<void>();
  // Because of `times: 1` only the request with 41 is held. If later ones were not made to wait,
  // they would go through before it, and 41 would be written last.
  await page.route('**/exam/enter-scores', (route) => answer.promise.then(() => route.continue()), {
    times: 1,
  });
  // The first visit leaves 41 on its way. The second enters 42, 43 and 42 again: the last equals
  // an earlier one and still has to be sent, or 43 would remain.
  for (const marks of [['41'], ['42', '43', '42']]) {
    await openScreen('ExamScoreDetailsPage', inputs);
    for (const mark of marks) {
      await row(page, student.fullName).getByRole('textbox').fill(mark);
      await button(page, 'Save').click();
    }
    await leaveUnsent(page, 'What you have sent is on its way.');
    await movedIn(page, 1);
  }
  let saved = 0;
  // Counting starts only now, just before the first request is released. Reaching 4, one from the
  // first visit and three from the second, thus also proves that none had finished earlier and
  // that the later ones waited their turn.
  page.on('requestfinished', (request) => {
    if (request.url().endsWith('/enter-scores')) saved++;
  });
  answer.resolve();
  await expect.poll(() => saved).toBe(4);
  expect(book.markOf(exam, english, student)).toBe('42');
});

test('a mark that is entered after "Clear" stays, however long that takes', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { exam, book, english, inputs } = englishIn(institute);
  const [student] = exam.section.students;
  await openAs('employee');
  await openScreen('ExamScoreDetailsPage', inputs);
  const clear = await hold(page, '**/exam/clear-scores');
  // The wait is set up before "Clear" is tapped and awaited much later, so the answer cannot come
  // unnoticed.
  const cleared = page.waitForResponse('**/exam/clear-scores');
  await button(page, 'Clear').click();
  await confirm(page, 'Clear');
  await back(page);
  await movedIn(page, 1);
  await openScreen('ExamScoreDetailsPage', inputs);
  await row(page, student.fullName).getByRole('textbox').fill('60');
  await button(page, 'Save').click();
  await settled(page);
  // Only now does the clearing go through. Had the 60 been written before it, the book would end
  // up empty; it has to follow although the screen was left and opened again in between.
  clear();
  await cleared;
  await expect(toast(page)).toHaveText('Marks saved: 1');
  expect(book.markOf(exam, english, student)).toBe('60');
});

test('marks that wait for their turn go to the institute for which they were entered', async ({
  demo,
  domain,
  openInGroup,
  openScreen,
  page,
}) => {
  const { exam, book, english, inputs } = englishIn(demo.institute(`${domain}-south`));
  // Two students make two requests: the first is held and the second has to wait behind it, so
  // both are still open when the institute is switched.
  const students = exam.section.students.slice(0, 2);
  await openInGroup('employee');
  await openScreen('ExamScoreDetailsPage', inputs);
  const answer = await hold(page, '**/exam/enter-scores');
  for (const { fullName } of students) {
    await row(page, fullName).getByRole('textbox').fill('41');
    await button(page, 'Save').click();
  }
  await back(page);
  await confirm(page, 'Leave');
  await movedIn(page, 1);
  await switchInstitute(page);
  answer();
  // The book read here is that of the institute in which the marks were typed, not the one now on
  // display. Polling is needed because the waiting request goes out only after the first has been
  // answered.
  await expect
    .poll(() => students.map((student) => book.markOf(exam, english, student)))
    .toEqual(['41', '41']);
});

test('a subject is scheduled again without losing what was set', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const exam = findExam(institute, 'Second unit test');
  const book = examBook(institute);
  const paper = book.papers(exam.section).find(({ name }) => name === 'Algebra')!;
  const before = book.scheduleOf(exam, paper)!;
  await openAs('employee');
  await openScreen('ManageExamPage', { exam: cardOf(institute, 'Academic') });
  await entry(page, 'Algebra').getByRole('button', { name: 'Schedule' }).click();
  await expect(screen(page).getByLabel('Minimum marks')).toHaveValue('35');
  await screen(page).getByLabel('Maximum marks').fill('80');
  await screen(page).getByLabel('Ends on').fill('2099-03-01');
  await screen(page).getByRole('button', { name: 'Schedule', exact: true }).click();
  await closeAlert(page, 'Algebra is scheduled.');
  // Only the maximum and the last day were changed, so the minimum and the start must come back as
  // they were. `slice(10)` keeps what follows the date: from "2026-12-18 11:30" it leaves "
  // 11:30", which is joined to the new day.
  expect(book.scheduleOf(exam, paper)).toEqual({
    minimum: 35,
    maximum: 80,
    start: before.start,
    end: `2099-03-01${before.end!.slice(10)}`,
  });
});

test('of two subjects with one name, the user tells which is scheduled again', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { exam, book, english } = englishIn(institute);
  // Two entries now share a name, and `last()` below picks the renamed one. As the name no longer
  // tells them apart, the form offers their present schedules as a choice.
  english.subject!.name = 'Algebra';
  const { start, end, ...marks } = book.scheduleOf(exam, english)!;
  await openAs('employee');
  await openScreen('ManageExamPage', { exam: cardOf(institute, 'Academic') });
  await entry(page, 'Algebra').last().getByRole('button', { name: 'Schedule' }).click();
  // Position 11 lies just behind the date and the space, so "2026-12-18 09:30" gives "09:30".
  // These hours form the text of the choice and are expected again after the day has moved.
  const hours = [start, end].map((time) => time!.slice(11));
  await choose(
    screen(page).locator('app-choice-field'),
    `${start!.slice(0, 10)}, ${hours.join(' \u2013 ')} (Marks: 100, to pass 35)`,
  );
  // Moved to another day, later or earlier, it ends there, too.
  for (const day of ['2099-03-02', '2020-03-02']) {
    await screen(page).getByLabel('Starts on').fill(day);
    await expect(screen(page).getByLabel('Ends on')).toHaveValue(day);
  }
  await screen(page).getByRole('button', { name: 'Schedule', exact: true }).click();
  await closeAlert(page, 'Algebra is scheduled.');
  // The second of the two days counts, while the hours and the marks stay as they were before.
  expect(book.scheduleOf(exam, english)).toEqual({
    ...marks,
    start: `2020-03-02 ${hours[0]}`,
    end: `2020-03-02 ${hours[1]}`,
  });
});

test('a schedule names a day once', async ({ institute, openAs, openScreen, page }) => {
  const marks = { maximum_mark: 50, minimum_mark: 18 };
  // Each row has a start, an end and the text that must be shown. On one day the date appears
  // once; over two days each time has its own. A date without a time stands alone, text that is no
  // date is shown as it is, and two nulls give the notice.
  const times = [
    ['2026-12-18 09:30', '2026-12-18 11:30', '2026-12-18, 09:30 \u2013 11:30'],
    ['2026-12-18', '2026-12-18', '2026-12-18'],
    ['2026-12-18 09:30', '2026-12-19 11:30', '2026-12-18 09:30 \u2013 2026-12-19 11:30'],
    ['18 December', null, '18 December'],
    [null, null, 'The time is not set yet.'],
  ] as const;
  const schedule = times.map(([start_time, end_time], place) => ({
    ...marks,
    subject: `Subject ${place}`,
    start_time,
    end_time,
  }));
  await page.route('**/exam/schedule/**', (route) =>
    route.fulfill({ json: { status: '200', schedule } }),
  );
  await openAs('employee');
  await openScreen('ExamSchedulePage', { exam: cardOf(institute, 'Academic') });
  // Comparing with an array checks the number and the order of the cards as well as their texts.
  await expect(screen(page).locator('app-record-card p:first-of-type')).toHaveText(
    times.map(([, , shows]) => shows),
  );
  await expect(screen(page).getByText('Marks: 50, to pass 18')).toHaveCount(times.length);
});

test('marks are chosen from a list, or by picture', async ({ institute, openAs, page }) => {
  const exam = findExam(institute, 'Second unit test');
  const { disabled, section } = exam;
  const [student] = section.students;
  const [locked] = disabled;
  const book = examBook(institute);
  const paper = (name: string) => book.papers(section).find((paper) => paper.name === name)!;
  for (const name of ['Physical Education', 'Punctuality']) {
    // The marks are emptied first, so that each choice below is a change and the stored value can
    // come only from it.
    book.mark(exam, paper(name), student, '');
  }
  await openAs('employee');
  await button(page, 'EXAMINATION').click();
  await screen(page).getByRole('button', { name: 'Class 8' }).first().click();
  // Waits for the list of exams before it taps, because `save` ends with a step back to that list
  // without waiting for it.
  const open = async (subjects: string, subject: string) => {
    const card = exams(page, 'Second unit test').filter({ hasText: subjects });
    await movedIn(page, 3);
    await card.getByRole('button', { name: 'Marks' }).click();
    await movedIn(page, 4);
    await entry(page, subject).getByRole('button', { name: 'Marks' }).click();
    // The row of a disabled student has to say so in a label, whichever way the marks of the
    // subject are entered.
    await expect(row(page, locked.fullName).getByLabel(/be marked/)).toBeVisible();
  };
  const save = async () => {
    await button(page, 'Save').click();
    await expect(toast(page).last()).toHaveText('Marks saved: 1');
    await back(page);
    await movedIn(page, 4);
    await back(page);
  };

  // All parts of this subject share one mark.
  await open('Non-academic', 'Games');
  await choose(row(page, student.fullName), 'B');
  await save();
  // The list shows "B", but the book keeps "2". It is kept under "Physical Education", although
  // the entry opened was "Games".
  expect(book.markOf(exam, paper('Physical Education'), student)).toBe('2');

  await open('Life skills', 'Punctuality');
  const box = row(page, student.fullName).getByRole('checkbox');
  await expect(box).not.toBeChecked();
  // A click does not simply tick the box but opens the pictures to choose from. The box counts as
  // ticked once one is chosen, and "Needs practice" is kept as "3".
  await box.click();
  await popover(page).getByRole('button', { name: 'Needs practice' }).click();
  await expect(box).toBeChecked();
  await save();
  expect(book.markOf(exam, paper('Punctuality'), student)).toBe('3');
});

test('what is scheduled can be marked at once, in the list that was open', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const exam = findExam(institute, 'Annual exam');
  // Only the ID is replaced; the heading still names the other exam. What the screen loads must
  // therefore go by the ID.
  const card = { ...cardOf(institute, 'Academic'), examgroup_Id: exam.id };
  await openAs('employee');
  await openScreen('ManageExamPage', { exam: card });
  // Divided subjects and others stand side by side.
  await expect(entry(page, 'English').getByRole('button', { name: 'Marks' })).toBeDisabled();
  await openTab(page, 'Practical');
  // The locator searches anew at each use and looks only in the slide in view. At the end it
  // proves both that the button has become active and that the "Practical" tab is still the open
  // one.
  const marks = entry(page, 'Computer Science').getByRole('button', { name: 'Marks' });
  await expect(marks).toBeDisabled();
  await entry(page, 'Computer Science').getByRole('button', { name: 'Schedule' }).click();
  const send = screen(page).getByRole('button', { name: 'Schedule', exact: true });
  await expect(send).toBeDisabled();
  // 60 of 50 cannot be reached, so the form must refuse to schedule. It stays open, and correcting
  // the minimum to 20 is enough to go on.
  await screen(page).getByLabel('Minimum marks').fill('60');
  await screen(page).getByLabel('Maximum marks').fill('50');
  await send.click();
  await closeAlert(page, 'The minimum is above the maximum.');
  await screen(page).getByLabel('Minimum marks').fill('20');
  await screen(page).getByLabel('Starts on').fill('2099-03-01');
  await send.click();
  await closeAlert(page, 'Computer Science is scheduled.');
  await expect(marks).toBeEnabled();
});

test('a whole section is published with one tap, which is never sent twice', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const section = 'Class 8 - B';
  const exam = findExam(institute, 'Second unit test', section);
  const sent = posts<object>(page, '/exam/publish-result');
  await openAs('employee');
  await openScreen('ManageExamPage', { exam: cardOf(institute, 'Academic', section) });
  await publish(page, 'results').click();
  await expect(alert(page)).toContainText('Are you sure you want to publish the result?');
  const answer = Promise.withResolvers<void>();
  await page.route('**/exam/publish-result', async (route) => {
    // This inner route is set only once the publishing request is under way. The first loading of
    // the exam is thus not held, while the one that follows publishing is, and the state in
    // between can be looked at.
    await page.route('**/exam/manage/**', (load) => answer.promise.then(() => load.continue()));
    await route.continue();
  });
  await confirm(page, 'OK');
  await expect(toast(page)).toContainText('published');
  // The old button would take it back.
  await expect(publish(page, 'results').getByRole('button')).toBeDisabled();
  answer.resolve();
  await expect(publish(page, 'results')).toHaveText('Unpublish results');
  expect(exam.resultsFor.size).toBe(exam.section.students.length);
  // A single request for the whole section, which names the section and no students.
  expect(sent).toEqual([
    {
      user_id: institute.employee('employee').uniqueId,
      exam_group_id: exam.id,
      batch_id: exam.section.id,
    },
  ]);

  const learn = Promise.withResolvers<void>();
  // The pattern has to fit the whole address, so it does not catch "/exam/publish-result". The
  // request is aborted, which leaves open whether the dates were published.
  await page.route('**/exam/publish', async (route) => {
    await page.route('**/exam/manage/**', (load) => learn.promise.then(() => load.continue()));
    await route.abort();
  });
  await publish(page, 'dates').click();
  // Not done with `confirm`, which waits until there is no alert: here the one about the lost
  // answer follows directly.
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // Nobody knows whether they are published, until the exam has loaded again.
  await closeAlert(page, 'No answer came');
  await expect(publish(page, 'dates').getByRole('button')).toBeDisabled();
  learn.resolve();
  await expect(publish(page, 'dates').getByRole('button')).toBeEnabled();
});

test('the publishing row goes by the first group, and each kind of group has its own marks', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const subject = (subject: string, id: number) => ({ subject, id, exam_schedule: 'Yes' });
  const group = { group_id: 7, entries_id: 1, exam_schedule: 'Yes' };
  // Four groups, one for each case: one without subjects, one whose subjects are marked
  // separately, one that is marked as a whole (`entries_id` 0), and a subject without a group
  // (`group_id` 0).
  const reply: Partial<ManagedExam> = {
    status: '200',
    permissions: { publish_date: 'Yes' },
    Exam: [
      {
        type_name: 'Written',
        exam_group_access_id: 3,
        group_name: 'Sciences',
        details: [
          { ...group, group_name: 'Empty', subject_name: [] },
          { ...group, group_name: 'Parts', subject_name: [subject('Physics', 71)] },
          { ...group, group_name: 'Whole', entries_id: 0, subject_name: [subject('Yoga', 72)] },
          { ...group, group_name: '', group_id: 0, subject_name: [subject('English', 73)] },
        ],
      },
    ],
  };
  await page.route('**/exam/manage/**', (route) => route.fulfill({ json: reply }));
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  await openAs('employee');
  await openScreen('ManageExamPage', { exam: cardOf(institute, 'Academic') });
  await expect(screen(page).getByText('There are no subjects.')).toBeVisible();
  // The permission to publish dates is given and later groups do have subjects, yet the row stays
  // away because the first group is empty.
  await expect(publish(page, 'dates')).toHaveCount(0);
  const { examgroup_Id, batch_Id } = cardOf(institute, 'Academic');
  // Expected are the exam ID and the group ID in the address. Physics goes by its own ID within
  // group 7, Yoga by the ID of its group, so 7 stands twice, and English by its own ID with 0 for
  // no group.
  for (const [name, examId, groupId] of [
    ['Physics', 71, 7],
    ['Yoga', 7, 7],
    ['English', 73, 0],
  ] as const) {
    await movedIn(page, 2);
    await entry(page, name).getByRole('button', { name: 'Marks' }).click();
    await closeAlert(page, 'There is no such subject.');
    // Addresses pile up over the three rounds, so the search runs from the end to find the one
    // that belongs to this tap.
    const address = asked.findLast((address) => address.includes('/exam/scores/'));
    expect(address).toContain(`/${examId}/${batch_Id}/${examgroup_Id}/${groupId}`);
  }
});

for (const { type, label, sends } of [
  { type: 'unpublishDate', label: 'Unpublish date', sends: ['date', '0'] },
  { type: 'publishResult', label: 'Publish result', sends: ['result', '1'] },
] as const) {
  test(`"${label}" names the students in the order in which they were ticked`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    const exam = findExam(institute, 'Second unit test');
    const [first, second, third] = exam.section.students;
    const sent = posts<StudentwisePublication>(page, '/exam/publish-students');
    await openAs('employee');
    await openScreen('IndividualPublishPage', { type, groupId: exam.id });
    // The first student is ticked and then unticked by the second click. What remains is the
    // third, then the second, in the order of ticking and not in that of the list.
    for (const { fullName } of [third, first, second, first]) await tick(page, fullName);
    await button(page, label).click();
    await expect.poll(() => sent.length).toBe(1);
    const [kind, state] = sends;
    // The computed keys come last so that they replace two of the empty texts above them. For
    // "Unpublish date" these are `student_id_date_publish` with both IDs and `date_published` with
    // "0", while the two fields for results stay empty.
    expect(sent[0]).toEqual({
      user_id: institute.employee('employee').uniqueId,
      exam_group_id: exam.id,
      student_id_date_publish: '',
      student_id_result_publish: '',
      date_published: '',
      result_published: '',
      [`student_id_${kind}_publish`]: `${third.uniqueId},${second.uniqueId}`,
      [`${kind}_published`]: state,
    });
  });
}

test('students are disabled for marks and enabled again; another tab begins without ticks', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { id, disabled, section } = findExam(institute, 'Second unit test');
  const [first, second] = section.students;
  const [locked] = disabled;
  const tab = (name: string) => screen(page).getByRole('tab', { name, exact: true }).click();
  await openAs('employee');
  await openScreen('EnableOrDisbleStudentsPage', { groupId: id });
  // This tick is never used. If it survived the change of tabs, the first student would be
  // disabled along with the second at the end.
  await tick(page, first.fullName);
  await tab('Disabled');
  await tick(page, locked.fullName);
  await button(page, 'Enable').click();
  await expect(screen(page).getByText('No student is disabled.')).toBeVisible();
  // `disabled` is still the collection of the exam itself, so it shows what the request has
  // changed.
  expect([...disabled]).toEqual([]);
  await tab('Enabled');
  await tick(page, second.fullName);
  await button(page, 'Disable').click();
  await expect(toast(page).last()).toHaveText('Disabled for marks: 1');
  expect([...disabled]).toEqual([second]);
});

test('a class teacher opens the report cards of every student', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { section } = institute.student('student');
  // Some student of the section other than the first, to show that the cards are not tied to one
  // place in the list.
  const student = section.students[4];
  await openAs('employee');
  await openScreen('ReportCardGenerationPage', { firstPassed: section.id });
  const card = screen(page).locator('app-record-card').filter({ hasText: student.fullName });
  for (const [kind, choice] of [
    ['Exam report', 'First unit test(Term 1)'],
    ['Term report', 'Term 1'],
  ]) {
    await card.getByRole('button', { name: kind }).click();
    await alert(page).getByRole('radio', { name: choice }).click();
    // The report opens only when the choice is confirmed, so the confirming tap is the one that
    // has to be watched for a new page.
    const report = await pageBehind(page, () => confirm(page, 'OK'));
    await expect(report.getByText(student.fullName)).toBeVisible();
    await expect(report.getByRole('row', { name: 'Algebra' })).toContainText('/ 100');
    await report.close();
  }
});
