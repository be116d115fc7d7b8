/*
 * Follows plans and lesson plans through their lists, details and forms, as a teacher who writes
 * them and as students and parents who read them. The tests work on both ends: they tap through
 * the app, and they read or alter the institute's records directly to check what arrived or to
 * play a change made by somebody else. Routes and held answers stand in for refusals, lost replies
 * and slow networks. The numbers given to movedIn follow the depth of the screens: a list opened
 * from the start is 2, a plan or a new form 3, and the form that changes a plan 4.
 */
import type { Page } from '@playwright/test';
import { day } from '../institute/model/dates.ts';
import type { Institute } from '../institute/model/institute.ts';
import { makeLessonPlans } from '../institute/model/lesson-planner.ts';
import { makeMenus } from '../institute/model/menus.ts';
import { notify, unreadBy } from '../institute/model/notifications.ts';
import { makePlans } from '../institute/model/planner.ts';
import type { PlannerEntry } from '../src/services/planner-provider.ts';
import { expect, test } from './app.ts';
import {
  alert,
  answered,
  back,
  button,
  cards,
  choose,
  closeAlert,
  hold,
  leaveUnsent,
  list,
  movedIn,
  openTab,
  popover,
  posts,
  screen,
  settled,
  slide,
  toast,
  turn,
} from './page.ts';

const text = (page: Page, label: string) => screen(page).getByLabel(label);
/**
 * The filter finds the label anywhere in a row and ignores case, so a label must not also occur in
 * the value of another row.
 */
const detail = (page: Page, label: string) =>
  screen(page).locator('app-details dl > div').filter({ hasText: label });

/** Says yes to the question before something is deleted. */
async function agree(page: Page) {
  const question = alert(page).filter({ hasText: 'Do you want to delete' });
  await question.getByRole('button', { name: 'OK' }).click();
  // Waiting until the question is gone keeps the next alert from being mixed up with it.
  await expect(question).toHaveCount(0);
}

/** Without a network there is nothing to ask. */
async function deleteOffline(page: Page, name: string) {
  await turn(page, 'offline');
  await button(page, name).click();
  // The network alert comes in place of the question, so agree is not called here. The plan is
  // still there afterwards and can be deleted once the phone is online.
  await closeAlert(page, 'Check your network');
  await turn(page, 'online');
}

async function chooseSubject(page: Page, course: string, section: string) {
  await choose(list(page, 'Class'), course);
  await choose(list(page, 'Section'), section);
  // The subject comes last, because another class drops the one chosen before.
  await choose(list(page, 'Subject'), 'Mathematics');
}

/** Moves the slides as a finger does. */
async function swipeTo(page: Page, name: string) {
  const tab = screen(page).getByRole('tab', { name, exact: true });
  // The place of the tab among its siblings is also the place of its slide. In a strip 390 wide
  // the third tab has place 2, so the strip scrolls to 780.
  const place = await tab.evaluate((tab) => [...tab.parentElement!.children].indexOf(tab));
  await screen(page)
    .locator('.slides')
    .evaluate((slides, place) => slides.scrollTo(slides.clientWidth * place, 0), place);
  // The app has to notice the scrolling by itself, so the helper returns only when the tab has
  // followed.
  await expect(tab).toHaveAttribute('aria-selected', 'true');
}

async function openPlanner(page: Page) {
  await screen(page).getByRole('button', { name: 'PLANNER', exact: true }).click();
  await movedIn(page, 2);
}

async function openLessonPlanner(page: Page) {
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.locator('ion-menu').getByText('Lesson planner').click();
  await movedIn(page, 2);
}

/**
 * A plan to hand straight to a screen. Its id 7 comes back in the address of the update, and its
 * empty texts must arrive as empty strings. The ids of class, section and subject are replaced
 * where the form has to find them in the lists of the institute.
 */
const plan: PlannerEntry = {
  id: 7,
  type_id: 1,
  course_id: 10,
  course_name: 'Class 8',
  batch_id: 101,
  batch_name: 'A',
  subject_id: 1001,
  subject: 'Mathematics',
  teacher: 'Kavitha Reddy',
  content: 'Angles',
  worksheet: 'Page 12',
  group_discussion: '',
  class_test: '',
  lab: '',
  project: 'A sundial',
  start_date: '2026-11-02',
  end_date: '2026-11-07',
};

test('a teacher writes, changes and deletes a plan, which students and parents read', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('employee');
  await openPlanner(page);
  await button(page, 'New plan').click();
  await movedIn(page, 3);
  await choose(list(page, 'Type of plan'), 'Weekly');
  await chooseSubject(page, 'Class 8', 'A');
  await text(page, 'From').fill(day(21));
  await text(page, 'Until').fill(day(23));
  await text(page, 'Worksheet').fill('Page 12');
  // Content is the one thing still missing here, so this shows that it is required.
  await expect(button(page, 'Save')).toBeDisabled();
  await text(page, 'Content').fill('Angles in a clock');
  // Another start takes away an end that lies before it.
  await text(page, 'From').fill(day(24));
  // The start on day 24 has removed the end on day 23. Save stays locked although the content is
  // there now.
  await expect(button(page, 'Save')).toBeDisabled();
  await text(page, 'Until').fill(day(25));
  await button(page, 'Save').click();
  await closeAlert(page, 'The plan is saved.');
  await movedIn(page, 2);
  await expect(cards(page).first()).toContainText('Class 8 - A');
  await expect(cards(page).first()).toContainText(day(24));
  await cards(page).first().click();
  await movedIn(page, 3);
  await expect(detail(page, 'Content')).toContainText('Angles in a clock');
  // Nothing was entered for the project, and an empty field gets no row.
  await expect(detail(page, 'Project')).toHaveCount(0);

  for (const role of ['student', 'parent'] as const) {
    expect(unreadBy(institute, institute.person(role))[0]).toMatchObject({ type: 27 });
    await openAs(role);
    await openPlanner(page);
    await cards(page)
      .filter({ hasText: day(24) })
      .click();
    await movedIn(page, 3);
    await expect(detail(page, 'Content')).toContainText('Angles in a clock');
    await expect(button(page, 'Delete')).toHaveCount(0);
  }

  // The new plan stands first among the records. Its id is needed to recognise the update request
  // below.
  const [{ id }] = institute.records(makePlans);
  // Whatever the month, it can be changed today.
  institute.records(makePlans)[0].start = day();
  await openAs('employee');
  await openPlanner(page);
  // The plan keeps its elective: nobody waits for the others.
  await hold(page, '**/planner/electives/**');
  await cards(page).first().click();
  await movedIn(page, 3);
  await button(page, 'Change').click();
  await movedIn(page, 4);
  await text(page, 'Project').fill('A sundial');
  const sent = page.waitForRequest(`**/planner/update/*/${id}`);
  await button(page, 'Update').click();
  // Only the fields named here are compared. The section goes out as a string, and the teacher and
  // elective that were not chosen go as empty strings.
  expect((await sent).postDataJSON()).toMatchObject({
    section: String(institute.student('student').section.id),
    content: 'Angles in a clock',
    project: 'A sundial',
    teacher: '',
    elective_subject: '',
  });
  await closeAlert(page, 'The plan is changed.');
  await movedIn(page, 2);
  await cards(page).first().click();
  await movedIn(page, 3);
  await expect(detail(page, 'Project')).toContainText('A sundial');
  await button(page, 'Delete').click();
  await agree(page);
  await movedIn(page, 2);
  // The start was moved to today in the records, so day 24 would prove nothing. The end on day 25
  // still marks this plan.
  await expect(cards(page).filter({ hasText: day(25) })).toHaveCount(0);
});

test('an elective is asked for as long as the subject has some', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await openScreen('EmpPlannerFormPage');
  await choose(list(page, 'Type of plan'), 'Monthly');
  await text(page, 'From').fill(day());
  await text(page, 'Until').fill(day());
  await text(page, 'Worksheet').fill('Page 12');
  await text(page, 'Content').fill('Angles');
  // Only the first request fails. The handler is then used up, and the second try reaches the
  // institute.
  await page.route('**/planner/electives/**', (route) => route.abort(), { times: 1 });
  await choose(list(page, 'Class'), 'Class 10');
  await choose(list(page, 'Section'), 'B');
  await choose(list(page, 'Subject'), 'Mathematics', 'Something went wrong');
  await expect(button(page, 'Save')).toBeDisabled();
  // The button in the list asks for the electives again, and a select takes its place when they
  // arrive.
  await list(page, 'Elective').getByRole('button').click();
  await expect(list(page, 'Elective').locator('ion-select')).toBeVisible();
  // Having the electives is not enough: until one is chosen, the plan cannot be saved.
  await expect(button(page, 'Save')).toBeDisabled();
  await choose(list(page, 'Elective'), 'Basic Mathematics');
  await expect(button(page, 'Save')).toBeEnabled();
  await choose(list(page, 'Section'), 'A');
  await choose(list(page, 'Subject'), 'Mathematics');
  // Going through section and subject again forgets Basic Mathematics, so an elective of the old
  // section cannot slip into the plan.
  await expect(list(page, 'Elective')).toContainText('Choose an elective');

  await choose(list(page, 'Class'), 'Class 9');
  await expect(list(page, 'Elective')).toHaveCount(0);
  // Now it is the missing subject that locks the form, as there is no elective list any more.
  await expect(button(page, 'Save')).toBeDisabled();
  await choose(list(page, 'Section'), 'A');
  await choose(list(page, 'Subject'), 'Mathematics');
  // A subject without electives locks nothing.
  await expect(button(page, 'Save')).toBeEnabled();
  // An answer with null in place of a list has to count as no electives. Choosing another section
  // and its subject makes the form ask again and meet this answer.
  await page.route('**/planner/electives/**', (route) =>
    route.fulfill({ json: { status: '200', subjects: null } }),
  );
  await choose(list(page, 'Section'), 'B');
  await choose(list(page, 'Subject'), 'Mathematics');
  await expect(button(page, 'Save')).toBeEnabled();
  // The refusal is in the body, while the HTTP status is still 200. The app must read the body to
  // notice it and show its message.
  await page.route('**/planner/create/*', (route) =>
    route.fulfill({ json: { status: '400', message: 'Too late for this month.' } }),
  );
  const sent = page.waitForRequest('**/planner/create/*');
  await button(page, 'Save').click();
  // A new plan for a subject without electives leaves the field out altogether.
  expect((await sent).postDataJSON()).not.toHaveProperty('elective_subject');
  await closeAlert(page, 'Too late for this month.');
  // After a refusal the form stays open with its entries, so nothing has to be typed twice.
  await expect(text(page, 'Content')).toHaveValue('Angles');
});

// The first and third rows lie one day apart, on both sides of the end of the plan's month: on 30
// November it can still be changed, on 1 December no longer. Deleting is offered in all four rows.
for (const { today, start, can } of [
  { today: '2026-11-30', start: '2026-11-02', can: true },
  { today: '2026-01-05', start: '2026-11-02', can: true },
  { today: '2026-12-01', start: '2026-11-02', can: false },
  { today: '2026-12-31', start: '2027-01-01', can: false },
]) {
  test(`a plan from ${start} can${can ? '' : 'not'} be changed on ${today}`, async ({
    openAs,
    openScreen,
    page,
  }) => {
    // The clock is set before the app starts, so it sees this day from the beginning. Noon leaves
    // room on both sides, should the test and the browser differ in their time zones.
    await page.clock.setFixedTime(new Date(`${today}T12:00`));
    await openAs('employee');
    await openScreen('PlanDetailPage', { plan: { ...plan, start_date: start } });
    await expect(button(page, 'Delete')).toBeVisible();
    // The flag becomes a count: true asks for one button, false for none.
    await expect(button(page, 'Change')).toHaveCount(Number(can));
  });
}

test('the form that changes a plan as it stands keeps all that was entered', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { id: batch_id, course } = institute.student('student').section;
  const { id: subject_id } = course.subjects.find(({ name }) => name === 'Mathematics')!;
  // The form looks up class, section and subject by id, so the sample plan takes real ones from
  // the institute and keeps the rest.
  const stored = { ...plan, course_id: course.id, batch_id, subject_id };
  await openAs('employee');
  await openScreen('EmpPlannerUpdateFormPage', { firstPassed: stored });
  // The subject shows once the lists have loaded. Saving before that could send a plan without it.
  await expect(list(page, 'Subject')).toContainText('Mathematics');
  await text(page, 'Content').fill('');
  await page.route('**/planner/update/**', (route) => route.fulfill({ status: 500 }));
  const sent = page.waitForRequest('**/planner/update/*/7');
  await button(page, 'Save').click();
  // toEqual compares the whole body, so a field that is lost or added fails the test. Numbers go
  // out as strings, type_id 1 as '1', and the emptied content is sent as it is.
  expect((await sent).postDataJSON()).toEqual({
    type: '1',
    class: String(course.id),
    section: String(batch_id),
    content: '',
    worksheet: 'Page 12',
    group_discussion: '',
    class_test: '',
    lab: '',
    project: 'A sundial',
    subject: String(subject_id),
    start_date: '2026-11-02',
    end_date: '2026-11-07',
  });
  // After a status of 500 nobody knows whether the change was stored, so the app says just that
  // and keeps the entries.
  await closeAlert(page, 'it may have arrived');
  await expect(text(page, 'Worksheet')).toHaveValue('Page 12');
  await choose(list(page, 'Class'), 'Class 9');
  await expect(list(page, 'Subject')).not.toContainText('Mathematics');
});

/** The latest lesson of that kind that Kavitha has noted. */
const lastPlan = (institute: Institute, isElective: boolean) =>
  institute
    .records(makeLessonPlans)
    .filter(
      ({ teacher, elective }) =>
        teacher === institute.employee('employee') && !!elective === isElective,
    )
    .at(-1)!;

test('a plan is changed further from how it is, also after a lost answer', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('employee');
  await openPlanner(page);
  await cards(page).first().click();
  await movedIn(page, 3);
  // The text on the screen leads to the record behind the first card, whichever plan that is.
  const content = await detail(page, 'Content').locator('dd').innerText();
  const changed = institute.records(makePlans).find((plan) => plan.content === content)!;
  await button(page, 'Change').click();
  await movedIn(page, 4);
  await text(page, 'Content').fill('Angles in a clock');
  // The record is changed first and the connection dropped afterwards. The institute has the new
  // text, but the app hears nothing of it.
  await page.route('**/planner/update/**', (route) => {
    changed.content = 'Angles in a clock';
    return route.abort();
  });
  await button(page, 'Update').click();
  await closeAlert(page, 'it may have arrived');
  await leaveUnsent(page, 'it may have arrived');
  await movedIn(page, 3);
  // The detail shows the stored text although no answer came, so it cannot be working from what it
  // had before the change.
  await expect(detail(page, 'Content')).toContainText('Angles in a clock');
  await button(page, 'Change').click();
  await movedIn(page, 4);
  await expect(text(page, 'Content')).toHaveValue('Angles in a clock');
  // Four screens are open here. Each step back takes one away, until only the start with its menu
  // is left.
  for (const count of [3, 2, 1]) {
    await back(page);
    await movedIn(page, count);
  }

  await openLessonPlanner(page);
  await cards(page).last().click();
  await movedIn(page, 3);
  await button(page, 'Change').click();
  await movedIn(page, 4);
  // lastPlan returns the stored record itself, so this changes the lesson at the institute while
  // the form is open. Nothing was entered there, and yet the detail must show the new date on
  // return.
  lastPlan(institute, false).date = '2026-06-02';
  await back(page);
  await movedIn(page, 3);
  await expect(detail(page, 'Date')).toContainText('2026-06-02');
  await button(page, 'Change').click();
  await movedIn(page, 4);
  await expect(text(page, 'Date of the class')).toHaveValue('2026-06-02');
});

test('a lesson is planned with the fields of the institute, and changed', async ({
  institute,
  openAs,
  page,
}) => {
  const section = institute.student('student').section;
  // The period must belong to this section, subject and weekday. Weekday 2 goes with the Tuesday
  // below, so another date needs another weekday here.
  const { timing } = institute.timetable.find(
    (lesson) =>
      lesson.section === section && lesson.weekday === 2 && lesson.subject.name === 'Mathematics',
  )!;
  // A Tuesday.
  const date = '2026-06-02';
  await openAs('employee');
  await openLessonPlanner(page);
  await button(page, 'New entry').click();
  await popover(page).getByText('Lesson plan').click();
  await movedIn(page, 3);
  // The day may come first.
  await text(page, 'Date of the class').fill(date);
  await chooseSubject(page, 'Class 8', 'A');
  await choose(list(page, 'Period'), `${timing.name} (${timing.start} - ${timing.end})`);
  await list(page, 'Lesson').locator('ion-select').click();
  await alert(page).getByRole('radio').first().click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await choose(list(page, 'Status'), 'Planned');
  await choose(list(page, 'Method'), 'Experiment');
  await screen(page).getByRole('radio', { name: 'Behind the plan' }).click();
  await screen(page).locator('ion-checkbox').click();
  await text(page, 'Hand-out').setInputFiles({
    name: 'angles.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from('angles'),
  });
  await button(page, 'Save').click();
  // Save can be tapped without topics, unlike other gaps that lock the button, and the alert names
  // what is missing.
  await closeAlert(page, 'Please choose at least one topic.');
  await list(page, 'Topics').getByRole('button').click();
  const topics = page.locator('ion-modal').getByRole('checkbox');
  // The first checkbox is not a topic of its own: boxes 1 and 2 are stored as topics 0 and 1 of
  // the chapter, as the slice below confirms.
  await topics.nth(1).check();
  await topics.nth(2).check();
  await page.locator('ion-modal').getByRole('button', { name: 'OK' }).click();
  const created = page.waitForRequest('**/lesson-planner/create/*');
  await button(page, 'Save').click();
  const { dynamic_data } = (await created).postDataJSON() as { dynamic_data: object[] };
  // The order counts, and untouched fields are sent too: empty text as '', no selection as an
  // empty list. The ticked box goes as true and the file by its name.
  expect(dynamic_data).toEqual([
    { key: 'homework', value: '' },
    { key: 'method', value: 'Experiment' },
    { key: 'pace', value: 'Behind the plan' },
    { key: 'board', value: true },
    { key: 'test', value: '' },
    { key: 'revision', value: '' },
    { key: 'handout', value: 'angles.pdf' },
    { key: 'material', value: [] },
    { key: 'remark', value: '' },
  ]);
  await closeAlert(page, 'The lesson plan is saved.');
  await movedIn(page, 2);
  // The newest lesson plan is at the front of the records. It serves below as well, for the id of
  // the topic that remains.
  const [stored] = institute.records(makeLessonPlans);
  expect(stored).toMatchObject({ section, date, timing, isDone: false });
  expect(stored.topics).toEqual(stored.chapter.topics.slice(0, 2));

  await cards(page).first().click();
  await movedIn(page, 3);
  await expect(detail(page, 'Hand-out')).toContainText('angles.pdf');
  await button(page, 'Change').click();
  await movedIn(page, 4);
  await choose(list(page, 'Period'), `${timing.name} (${timing.start} - ${timing.end})`);
  await choose(list(page, 'Status'), 'Completed');
  await text(page, 'Homework').fill('Page 12');
  await screen(page).getByRole('button', { name: 'Topics' }).click();
  // Box 1 is topic 0 of the chapter, so after this only topic 1 may be in the request.
  await topics.nth(1).uncheck();
  await page.locator('ion-modal').getByRole('button', { name: 'OK' }).click();
  const changed = page.waitForRequest('**/lesson-planner/update/**');
  await button(page, 'Save').click();
  // What nobody touched stays.
  expect((await changed).postDataJSON()).toEqual({
    class_taken_date: date,
    class_timing_id: String(timing.id),
    is_status: '1',
    dynamic_data: [{ key: 'homework', value: 'Page 12' }, ...dynamic_data.slice(1)],
    topics: [{ topic_id: String(stored.chapter.topics[1].id) }],
  });
  await closeAlert(page, 'The lesson plan is changed.');
  await movedIn(page, 2);
  await expect(cards(page).first()).toContainText(date);
  await expect(cards(page).first()).toContainText('Completed');
});

test('a lesson is marked, an elective one deleted, and the lists follow', async ({
  institute,
  openAs,
  page,
}) => {
  // Both lessons are set back to planned, because a completed one does not offer the button to
  // mark it.
  for (const isElective of [false, true]) lastPlan(institute, isElective).isDone = false;
  await openAs('employee');
  await openLessonPlanner(page);
  // The last card belongs to the last record that lastPlan finds, which was just set back.
  await cards(page).last().click();
  await movedIn(page, 3);
  await button(page, 'Mark as completed').click();
  await closeAlert(page, 'The lesson is marked as completed.');
  await movedIn(page, 2);
  await expect(cards(page).last()).toContainText('Completed');

  await openTab(page, 'Electives');
  // This also waits for the cards. count does not wait, and on a list still loading it could
  // return 0.
  await expect(cards(page).last()).toContainText('Basic Mathematics');
  const count = await cards(page).count();
  await cards(page).last().click();
  await movedIn(page, 3);
  await button(page, 'Delete').click();
  await agree(page);
  await movedIn(page, 2);
  await expect(cards(page)).toHaveCount(count - 1);
});

test('a refused deletion tells why, and leads to the list', async ({ institute, openAs, page }) => {
  await openAs('employee');
  await openPlanner(page);
  await cards(page).first().click();
  await movedIn(page, 3);
  // Setting the length empties the very array that the institute reads, while the app still shows
  // the plan.
  institute.records(makePlans).length = 0;
  await deleteOffline(page, 'Delete');
  await button(page, 'Delete').click();
  await agree(page);
  // The institute refuses because the plan is missing. The app passes the reason on and returns to
  // a list that is loaded anew, now empty.
  await closeAlert(page, 'This plan is gone already.');
  await movedIn(page, 2);
  await expect(slide(page)).toContainText('There are no plans.');
  await back(page);

  await openLessonPlanner(page);
  await cards(page).first().click();
  await movedIn(page, 3);
  // The lesson must be on the screen before its record goes, or opening it would already fail and
  // there would be no Delete to tap.
  await expect(detail(page, 'Homework')).toBeVisible();
  institute.records(makeLessonPlans).length = 0;
  await deleteOffline(page, 'Delete');
  await button(page, 'Delete').click();
  await agree(page);
  await closeAlert(page, 'This lesson plan is gone already.');
  await movedIn(page, 2);
  await expect(slide(page)).toContainText('There are no lesson plans.');
});

// A missing right is not the same as a disabled one: without it a lesson plan can still be chosen
// from the popover, while disabled skips the popover.
for (const { right, offers } of [
  { right: 'enabled', offers: ['Lesson plan', 'Lessons', 'Topics'] },
  { right: undefined, offers: ['Lesson plan'] },
  { right: 'disabled', offers: [] },
]) {
  // The title falls back to its second text when the list is empty, as a length of 0 is falsy.
  // With three offers it reads 'add 3'.
  test(`with ${right} lessons and topics one can add ${offers.length || 'entries at once'}`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    // The right is set before the app starts and learns its menus. The exclamation mark only
    // satisfies the type check, and undefined is really stored.
    institute.records(makeMenus).Employee.menus.AddLessontopic = right!;
    await openAs('employee');
    await openScreen('EmpLessonPlannerPage');
    await button(page, 'New entry').click();
    // With nothing to choose from, the button opens the form directly, which its list of classes
    // shows.
    if (offers.length) await expect(popover(page).locator('ion-item')).toHaveText(offers);
    else await expect(list(page, 'Class')).toBeVisible();
  });
}

test('whoever has written a plan finds it in its tab, as its readers do', async ({
  openAs,
  page,
}) => {
  await openAs('employee');
  await openPlanner(page);
  await button(page, 'New plan').click();
  await movedIn(page, 3);
  await choose(list(page, 'Type of plan'), 'Monthly');
  await chooseSubject(page, 'Class 8', 'A');
  for (const label of ['From', 'Until']) await text(page, label).fill(day(1));
  for (const label of ['Worksheet', 'Content']) await text(page, label).fill('Sundials');
  await button(page, 'Save').click();
  await closeAlert(page, 'The plan is saved.');
  // The locator is looked up afresh at each use and is not tied to one screen, so it serves for
  // the teacher here and for the student below.
  const monthly = page.getByRole('tab', { name: 'Monthly', selected: true });
  await expect(monthly).toBeVisible();

  // A slow phone tells late where the slides stand.
  await page.addInitScript(() => {
    // Scroll events from the browser are trusted and stop here, before the app hears them. The one
    // that the test dispatches is not trusted and gets through.
    const hold = (scroll: Event) => scroll.isTrusted && scroll.stopImmediatePropagation();
    addEventListener('scroll', hold, { capture: true });
  });
  // An init script takes effect with the next page load, so it had to be added before this start.
  await openAs('student');
  await button(page, 'NOTIFICATION').click();
  await button(page, 'Sundials').click();
  await cards(page).first().waitFor();
  // This is the late report. The app now reads where the slides stand and must still find itself
  // at Monthly.
  await screen(page).locator('.slides').dispatchEvent('scroll');
  await settled(page);
  await expect(monthly).toBeVisible();
});

for (const [how, turnTo] of [
  ['taps', (page: Page, name: string) => openTab(page, name)],
  ['swipes', swipeTo],
] as const) {
  test(`who ${how} to a tab stays there when the news come`, async ({
    institute,
    openAs,
    page,
  }) => {
    const news = { type: 27, title: 'Planner', message: 'A plan for the month' };
    notify(institute, [institute.person('student')], news);
    // The answers are held from the start, so the tabs are turned while the plans are still on
    // their way.
    const answer = await hold(page, '**/planner/**');
    await openAs('student');
    await button(page, 'NOTIFICATION').click();
    await button(page, news.message).click();
    await movedIn(page, 3);
    await turnTo(page, 'Monthly');
    // The notice speaks of a plan for the month, but the last choice was Weekly. Plans that arrive
    // later must not pull the reader back to Monthly.
    await turnTo(page, 'Weekly');
    answer();
    await cards(page).first().waitFor();
    await settled(page);
    await expect(page.getByRole('tab', { name: 'Weekly', selected: true })).toBeVisible();
  });
}

test('a lesson plan shows what others have done with it', async ({ institute, openAs, page }) => {
  const planned = lastPlan(institute, false);
  planned.isDone = false;
  // The list gathers matching requests from now on, so it has to exist before the app starts.
  const marked = posts(page, `mark/${institute.person('employee').uniqueId}/${planned.id}`);
  await openAs('employee');
  await openLessonPlanner(page);
  await cards(page).last().click();
  await movedIn(page, 3);
  await expect(detail(page, 'Status')).toContainText('Planned');
  // Somebody else completes the lesson while the screen still shows it as planned.
  planned.isDone = true;
  await button(page, 'Mark as completed').click();
  await expect(toast(page)).toContainText('This has changed meanwhile.');
  await expect(detail(page, 'Status')).toContainText('Completed');
  await expect(button(page, 'Mark as completed')).toHaveCount(0);
  // The app saw the change before sending anything, so no request to mark the lesson may have gone
  // out.
  expect(marked).toEqual([]);

  const listed = page.waitForRequest('**/lesson-planner/list/*');
  await back(page);
  // The list must have its answer before the records are emptied, or there would be no card left
  // to tap.
  await answered(await listed);
  institute.records(makeLessonPlans).length = 0;
  await cards(page).last().click();
  // The card is out of date by now. Opening it leads to the alert and back to a fresh, empty list.
  await closeAlert(page, 'This lesson plan is gone already.');
  await movedIn(page, 2);
  await expect(slide(page)).toContainText('There are no lesson plans.');
});

test('a lesson that was noted for an elective shows among the electives', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('employee');
  await openLessonPlanner(page);
  await button(page, 'New entry').click();
  await popover(page).getByText('Lesson plan').click();
  await movedIn(page, 3);
  const plans = institute.records(makeLessonPlans);
  // A copy with its own id and date goes to the front while the form is open, as if the lesson had
  // been saved. The spread leaves the original record as it was.
  plans.unshift({ ...lastPlan(institute, true), id: 9999, date: '2026-01-02' });
  await back(page);
  // Nobody has tapped a tab: the list opens at the electives by itself, because that is where the
  // new entry belongs.
  await expect(page.getByRole('tab', { name: 'Electives' })).toHaveAttribute(
    'aria-selected',
    'true',
  );
  await expect(cards(page).first()).toContainText('2026-01-02');
});
