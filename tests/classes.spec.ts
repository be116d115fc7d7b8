/*
 * Checks in the browser how administrators build and change classes, sections, subjects and
 * electives, and what teachers then see of them. Each test signs in, opens a page by its name or
 * its button, works through the forms and compares the request or the records of the institute
 * with what was entered. The number given to movedIn tells how many screens deep the app should
 * be: a page opened directly is the second, and a form on top of it the third. Changes made
 * directly in the records play the part of a colleague, so their place before or after loading
 * matters.
 */
import type { Page } from '@playwright/test';
import { makeElectiveGroups } from '../institute/model/electives.ts';
import type { Institute } from '../institute/model/institute.ts';
import { expect, test } from './app.ts';
import {
  act,
  alert,
  back,
  button,
  choose,
  chooseInSheet,
  field,
  hold,
  list,
  movedIn,
  openTab,
  pickOption,
  posted,
  screen,
  settled,
  toast,
} from './page.ts';

/** The slide that is shown, also where tabs stand in a slide of others; else the whole screen. */
const shown = (page: Page) =>
  screen(page)
    .locator('.slides > section:not([inert], [inert] *), ion-content:not(:has(app-tabs))')
    .first();
/**
 * The text may stand anywhere in the card and in any case, so a short one like "A" can match
 * several. Looking only at the slide on show keeps out cards of the hidden tabs.
 */
const card = (page: Page, text: string) =>
  shown(page).locator('app-record-card').filter({ hasText: text });

/** Picks somebody from a list that is long enough to be searched. */
const pick = (page: Page, label: string, name: string) => chooseInSheet(list(page, label), name);

/** Other tabs above have the same names. */
async function openElectives(page: Page, name: string) {
  // The inner tabs are told from the outer ones by standing directly in a slide, and the ones in
  // hidden slides are left out as inert.
  const tabs = screen(page).locator('.slides > app-tabs:not([inert])');
  await tabs.getByRole('tab', { name, exact: true }).click();
  await settled(page);
}

/** A section as the server lists it. */
const listed = ({ sections }: Institute, fullName: string) => {
  // The name has to exist and the section needs a class teacher; otherwise the test breaks here.
  // The result is a snapshot: later changes to the section do not reach it.
  const section = sections.find((one) => one.fullName === fullName)!;
  return {
    batch_id: section.id,
    batch_name: section.name,
    staff_name: section.classTeacher!.fullName,
  };
};

test('a class is built, and its class teacher finds it', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const kavitha = institute.employee('employee');
  await openAs('admin');
  await openScreen('AdminAcademicManagementPage');
  // Expects the list as the second screen, because it waits for the form as the third.
  const create = async (what: string) => {
    await button(page, 'What do you want to add?').click();
    await pickOption(page, what);
    await movedIn(page, 3);
  };

  await create('New class');
  // Blanks do not count as a name. The form stays open with a message, and nothing needs to be
  // opened again.
  await field(page, 'Class *').fill('   ');
  await button(page, 'Create').click();
  await expect(toast(page)).toContainText('Please enter the class name.');
  await field(page, 'Class *').fill('Class 11');
  // Listening starts before Enter is pressed, since the request could otherwise be over before
  // anybody waits for it.
  const newClass = posted(page, 'course/update');
  await field(page, 'Class *').press('Enter');
  expect(await newClass).toEqual({ user_id: 'A4001', course_name: 'Class 11' });
  await movedIn(page, 2);
  await expect(card(page, 'Class 11')).toBeVisible();
  await expect(screen(page).locator('app-figures')).toContainText('13');

  await create('New section');
  await choose(list(page, 'Class'), 'Class 11');
  await field(page, 'Section *').fill('A');
  await pick(page, 'Class teacher', kavitha.fullName);
  // Ticking the box makes the section to copy a required field, so the first attempt to create
  // must be turned down.
  await screen(page).getByRole('checkbox', { name: 'like another section' }).click();
  await button(page, 'Create').click();
  // The message about the class name may still be there, so the newest one is read.
  await expect(toast(page).last()).toContainText('Please fill in the required fields.');
  await choose(list(page, 'Section to copy'), 'Class 10 - A');
  // Only the subjects are copied. That is why Mathematics is found in the new section below while
  // its electives are empty.
  await screen(page).getByRole('radio', { name: 'Subjects' }).click();
  await button(page, 'Create').click();
  await movedIn(page, 2);

  await card(page, 'Class 11').getByRole('button', { name: 'Class 11' }).click();
  await movedIn(page, 3);
  await expect(card(page, 'A')).toContainText(kavitha.fullName);
  // The exact name is needed: without it "A" would match any button with that letter in it.
  await card(page, 'A').getByRole('button', { name: 'A', exact: true }).click();
  await movedIn(page, 4);
  await expect(screen(page).locator('ion-header')).toContainText('Class 11 - A');
  await expect(card(page, 'Mathematics')).toBeVisible();
  await openTab(page, 'Electives');
  await expect(shown(page).locator('app-empty-note')).toBeVisible();

  // Signing in as somebody else on the same page shows that the section is really stored and not
  // just kept in the administrator's lists.
  await openAs('employee');
  await openScreen('EmpCoursePage');
  await expect(screen(page).locator('ion-title')).toHaveText('My Class');
  await card(page, 'Class 11 - A').getByRole('button').click();
  await movedIn(page, 3);
  // The first tab is empty because the copy took over subjects, not students.
  await expect(shown(page)).toContainText('There is nothing here yet.');
  await openTab(page, 'Subject');
  await expect(card(page, 'Mathematics')).toBeVisible();
});

test('a copy that is taken back sends nothing of it', async ({ openAs, openScreen, page }) => {
  await openAs('admin');
  await openScreen('AcademicManagementClassUpdatePage', { status: 2 });
  const copy = screen(page).getByRole('checkbox', { name: 'like another section' });
  await choose(list(page, 'Class'), 'Class 9');
  await field(page, 'Section *').fill('C');
  // Ticked here and unticked further down, after a section and "Everything" were chosen. The
  // choices made in between must not be sent.
  await copy.click();
  await choose(list(page, 'Section to copy'), 'Class 10 - A');
  await screen(page).getByRole('radio', { name: 'Everything' }).click();
  await copy.click();
  const section = posted(page, 'course/create-batch');
  await button(page, 'Create').click();
  // All three fields of the copy go out as empty strings. The teacher is empty too, because none
  // was picked in this test.
  expect(await section).toEqual({
    ...{ user_id: 'A4001', course_id: '11', batch_name: 'C', employee_id: '' },
    ...{ is_duplicate: '', duplicate_options: '', all_batch_ids: '' },
  });
});

test('a list that is refused locks its own field alone', async ({ openAs, openScreen, page }) => {
  await openAs('admin');
  // Only the list of employees is refused; the other requests reach the server as usual. The
  // status is a string in the body of an ordinary HTTP answer.
  await page.route('**/course/teachers/*', (route) =>
    route.fulfill({ json: { status: '400', message: 'There are no employees.' } }),
  );
  await openScreen('AcademicManagementClassUpdatePage', { status: 2 });
  await expect(screen(page)).toContainText('There are no employees.');
  await choose(list(page, 'Class'), 'Class 9');
  await field(page, 'Section *').fill('C');
  // With no employees to choose from, the section has to be created without a class teacher.
  await button(page, 'Create').click();
  await expect(toast(page)).toHaveText('The section is created.');
});

test('a section that gets another name keeps the class teacher whom a colleague has just chosen', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const [course, section] = [institute.courses[6], institute.courses[6].sections[0]];
  // Taken before the teacher changes, so it still holds the old name. The card is found by that
  // name further down.
  const details = listed(institute, section.fullName);
  const kavitha = institute.employee('employee');
  await openAs('admin');
  await openScreen('AdminAcadecManagementSectionPage', {
    detail: { course_id: course.id, course_name: course.name, batch_list: [details] },
  });
  // Waits until the list has loaded with the old teacher. Only then does the change below count as
  // one that the page does not know of.
  await expect(card(page, 'Teacher')).toHaveCount(course.sections.length);
  section.classTeacher = kavitha;
  // Keeps back the list of employees, so that the form can be seen in the state before it arrives.
  const answer = await hold(page, '**/course/teachers/*');
  await act(card(page, details.staff_name), 'Change');
  await movedIn(page, 3);
  await field(page, 'Section *').fill('Rose');
  const save = button(page, 'Save');
  // Saving has to wait for the employees: until then the form cannot tell who the class teacher is
  // now.
  await expect(save).toBeDisabled();
  answer();
  await expect(save).toBeEnabled();
  const changed = posted(page, 'course/create-batch');
  await save.click();
  // The request names the teacher whom the colleague chose, not the one on the card. Sending the
  // old one would undo the colleague's change together with the renaming.
  expect(await changed).toEqual({
    ...{ user_id: 'A4001', course_id: course.id, batch_name: 'Rose', batch_id: section.id },
    employee_id: String(kavitha.recordId),
  });
  // The list has both when the user is back.
  await movedIn(page, 2);
  await expect(card(page, 'Rose')).toContainText(kavitha.fullName);
});

// Two ways in which the current teacher is missing from the choice: there is no list at all, or a
// list with only somebody else in it.
for (const { when, reply } of [
  { when: 'is refused', reply: { status: '400', message: 'There are no employees.' } },
  {
    when: 'does not name them',
    reply: { status: '200', employee_list: [{ employee_id: 7, employee_name: 'K. Reddy' }] },
  },
]) {
  test(`a section keeps its class teacher when the list of employees ${when}`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    const section = institute.sections[0];
    const { classTeacher } = section;
    const details = listed(institute, section.fullName);
    await openAs('admin');
    await page.route('**/course/teachers/*', (route) => route.fulfill({ json: reply }));
    // Opens the form for an existing section directly, with the details that the list would hand
    // over.
    await openScreen('AdminAcademicMangaementUpdatesPage', { type: 3, details, course_id: 1 });
    await button(page, 'Save').click();
    // Without a known teacher the form refuses to save, instead of sending an empty one that would
    // remove the teacher.
    await expect(toast(page)).toContainText('Please fill in the required fields.');
    // Compares the very object read before the page was opened, so another person, or nobody,
    // would be noticed.
    expect(section.classTeacher).toBe(classTeacher);
  });
}

test('what still has students or lessons is not deleted', async ({ openAs, openScreen, page }) => {
  await openAs('admin');
  await openScreen('AdminAcademicManagementPage');
  await act(card(page, 'Class 8'), 'Delete');
  // Question and name may be parted by any white space, or by none, so the pattern does not depend
  // on the layout.
  await expect(alert(page)).toContainText(/Are you sure you want to delete this class\?\s*Class 8/);
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // The refusal comes after the confirmation and names the section that stands in the way. The
  // user stays on the list.
  await expect(toast(page)).toHaveText('Class 8 - A has students.');
  await movedIn(page, 2);
});

test('a subject of one section is added, changed and deleted', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const details = listed(institute, 'Class 8 - A');
  await openAs('admin');
  // The course is handed over as a number here and comes back as one in the request, while the ids
  // typed or chosen in the form are strings.
  await openScreen('AdminAcademicMangaementUpdatesPage', { type: 4, details, course_id: 10 });
  await field(page, 'Subject *').fill('Robotics');
  await choose(list(page, 'Type of subject'), 'Non-academic');
  await field(page, 'Credit hours *').fill('2');
  await button(page, 'Create').click();
  // The limit of lessons a week is still blank, so the first attempt is refused.
  await expect(toast(page)).toContainText('Please fill in the required fields.');
  await field(page, 'Lessons a week, at most *').fill('1');
  // These fields are the same when the subject is added and when it is changed. The flag for the
  // exam is kept apart because its values differ between the two.
  const written = { credit_hrs: '2', max_weekly_classes: '1', type_id: '2', apply_to_all: '' };
  const added = posted(page, 'course/create-subject');
  await screen(page).getByRole('radio', { name: 'Yes' }).click();
  await button(page, 'Create').click();
  expect(await added).toEqual({
    ...{ user_id: 'A4001', subject_name: 'Robotics', ...written, schedule_exam: '1' },
    ...{ type: '1', course_id: 10, batch_id: details.batch_id, subject_id: '' },
  });
  await movedIn(page, 1);

  await openScreen('AcademicManagementSubjestlistPage', { details });
  await act(card(page, 'Robotics'), 'Change');
  await movedIn(page, 3);
  // Looked up only now, since the subject gets its id when it is created.
  const subject = institute.subjects.find(({ name }) => name === 'Robotics')!;
  await expect(list(page, 'Type of subject')).toContainText('Non-academic');
  await expect(screen(page).getByRole('radio', { name: 'Yes' })).toBeChecked();
  // A change leaves course and section empty and puts both ids into one field instead: subject 40
  // in section 101 would go out as "40-101".
  const changed = posted(page, 'course/create-subject');
  await button(page, 'Save').click();
  // Where a subject is changed, "0" says yes.
  expect(await changed).toEqual({
    ...{ user_id: 'A4001', subject_name: 'Robotics', ...written, schedule_exam: '0' },
    ...{ type: '1', course_id: '', batch_id: '', subject_id: `${subject.id}-${details.batch_id}` },
  });
  await movedIn(page, 2);
  await card(page, 'Robotics').getByRole('button', { name: 'Robotics' }).click();
  await movedIn(page, 3);
  await expect(screen(page).locator('app-details')).toContainText(subject.teacher.fullName);
  await back(page);
  await movedIn(page, 2);
  await act(card(page, 'Robotics'), 'Delete');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // Deleting leaves the list as well, so only the first screen remains.
  await movedIn(page, 1);
  expect(institute.subjects).not.toContain(subject);
});

test('electives are kept, and a student is taken out of one', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const details = listed(institute, 'Class 8 - A');
  await openAs('admin');
  await openScreen('AcademicManagementSubjestlistPage', { details });
  await expect(card(page, 'Mathematics')).toBeVisible();

  await openTab(page, 'Electives');
  // "Groups" here is a tab inside the slide of the electives, which is why it needs its own
  // helper.
  await openElectives(page, 'Groups');
  await button(page, 'New elective group').click();
  await movedIn(page, 3);
  // All four fields are required, and a 7 will do for each of them. The name is then written over.
  for (const label of ['Elective group', 'Code', 'Lessons a week, at most', 'Credit hours']) {
    await field(page, `${label} *`).fill('7');
  }
  await field(page, 'Elective group *').fill('Instruments');
  await button(page, 'Create').click();
  await movedIn(page, 2);
  await expect(card(page, 'Instruments')).toBeVisible();

  await openElectives(page, 'Subjects');
  await button(page, 'New elective subject').click();
  await movedIn(page, 3);
  await choose(list(page, 'Elective group'), 'Instruments');
  await field(page, 'Name *').fill('Veena');
  // Read from the records after the group was created, since the request below has to carry its id
  // as a string.
  const { id } = institute.records(makeElectiveGroups).find(({ name }) => name === 'Instruments')!;
  // An elective that is new goes out with the id 0 and an empty code, because the code was never
  // filled in.
  const added = posted(page, 'elective/create');
  await button(page, 'Create').click();
  expect(await added).toEqual({
    ...{ user_id: 'A4001', elective_group_id: String(id), batch_id: details.batch_id },
    ...{ name: 'Veena', code: '', elective_id: 0 },
  });
  await movedIn(page, 2);
  // The group stands there by its name.
  await expect(card(page, 'Veena')).toContainText('Instruments');
  await act(card(page, 'Veena'), 'Change');
  await movedIn(page, 3);
  // The form for a change has to start with the group already chosen, so that saving a new name
  // does not lose it.
  await expect(list(page, 'Elective group')).toContainText('Instruments');
  await field(page, 'Name *').fill('Tabla');
  await button(page, 'Save').click();
  await movedIn(page, 2);
  await expect(card(page, 'Tabla')).toBeVisible();

  await openElectives(page, 'Students');
  await act(card(page, 'Ananya Hegde'), 'Unassign');
  await expect(alert(page)).toContainText('unassign the subject for student Ananya Hegde?');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await movedIn(page, 1);
  // Opened again so that the list comes from the server and not from what the page still had.
  await openScreen('AcademicManagementSubjestlistPage', { details });
  await openTab(page, 'Electives');
  // Somebody else has to be on the list first. Otherwise the check for nobody called Ananya Hegde
  // would also pass on a list that has not loaded yet.
  await expect(card(page, 'Aadhya')).toBeVisible();
  await expect(card(page, 'Ananya Hegde')).toHaveCount(0);
  expect(institute.student('student').subjects.some(({ isElective }) => isElective)).toBe(false);
});

test('whoever wants the first elective is led to its group', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminElectiveSubjectEditPage', { type: 2, batch_id: institute.sections[0].id });
  await expect(screen(page)).toContainText('Add an elective group first.');
  await button(page, 'New elective group').click();
  await movedIn(page, 3);
  // Here the 7 stays as the name of the group too, and it is chosen by that name at the end.
  for (const label of ['Elective group', 'Code', 'Lessons a week, at most', 'Credit hours']) {
    await field(page, `${label} *`).fill('7');
  }
  await button(page, 'Create').click();
  await movedIn(page, 2);
  // Back on the first form, the new group must be on offer without opening the page again.
  await choose(list(page, 'Elective group'), '7');
});

test('a class that a colleague deletes is gone, with its sections', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminAcademicManagementPage');
  await card(page, 'LKG').getByRole('button', { name: 'LKG' }).click();
  await movedIn(page, 3);
  await card(page, 'Teacher').first().getByRole('button').first().click();
  await movedIn(page, 4);
  // Removes the first course, which has to be the LKG opened above. The page is one screen further
  // down at this moment and hears of it only on the way back.
  institute.courses.shift();
  await back(page);
  await expect(screen(page)).toContainText('This class no longer exists.');
  await expect(card(page, 'Teacher')).toHaveCount(0);
});

// An undefined value stands for a server that says nothing about groups: then there should be no
// tab for them, rather than an empty one.
for (const { groups, shown } of [
  { groups: { show_group_column: 'Yes', show_group_subject: 'Yes' }, shown: true },
  { groups: { show_group_column: 'Yes', show_group_subject: 'No' }, shown: false },
  { groups: {}, shown: undefined },
]) {
  test(`groups of subjects with ${JSON.stringify(groups)}`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    const asked: string[] = [];
    page.on('request', (request) => {
      if (request.url().includes('/subject-group')) asked.push(request.url());
    });
    // Gives the flags of the case and no subjects of its own, so the cards looked for below have
    // to come from the requests for groups.
    await page.route('**/course/subjects/*/*', (route) =>
      route.fulfill({ json: { status: 200, ...groups, subject_details_list: [] } }),
    );
    await openAs('admin');
    await openScreen('AcademicManagementSubjestlistPage', {
      details: listed(institute, 'Class 9 - A'),
    });
    // The electives have a tab of that name, too.
    const tabs = screen(page).locator('ion-content > app-tabs > .head');
    const tab = tabs.getByRole('tab', { name: 'Groups', exact: true });
    await expect(tab).toHaveCount(shown === undefined ? 0 : 1);
    // Without the tab the test ends here, after making sure that the page did not ask for groups
    // in vain.
    if (shown === undefined) return expect(asked).toEqual([]);
    await tab.click();
    await expect(card(page, 'Chemistry')).toHaveCount(shown ? 1 : 0);
    await openTab(page, 'Students in groups');
    const student = institute.sections.find(({ fullName }) => fullName === 'Class 9 - A')!.students;
    await expect(card(page, student[0].fullName)).toHaveCount(shown ? 1 : 0);
    // Both tabs together make two requests, also where the server says "No" and the cards stay
    // away.
    expect(asked).toHaveLength(2);
  });
}

test('a class and a section whose names are numbers can be changed', async ({
  institute,
  openAs,
  page,
}) => {
  // Both names are turned into numbers in the records before anybody signs in, so the page gets
  // them that way from the start.
  const course = institute.course('10');
  // As some servers send them.
  Object.assign(course, { name: 8 });
  Object.assign(course.sections[0], { name: 1 });
  await openAs('admin');
  await button(page, 'ACADEMIC MANAGEMENT').click();
  await movedIn(page, 2);
  // Anchored at the start of the card, because "8" alone would also match cards that have the
  // digit somewhere else.
  await act(screen(page).locator('app-record-card', { hasText: /^8/ }), 'Rename');
  await movedIn(page, 3);
  const renamed = posted(page, 'course/update');
  await button(page, 'Save').click();
  // The number came in as 8 and has to go out as the string "8", without the user touching the
  // field. A form that expects text could fail on it while trimming.
  expect(await renamed).toMatchObject({ course_name: '8' });
  await movedIn(page, 2);
  await screen(page).getByText('8', { exact: true }).click();
  await movedIn(page, 3);
  await act(screen(page).locator('app-record-card').first(), 'Change');
  await movedIn(page, 4);
  const changed = posted(page, 'course/create-batch');
  await button(page, 'Save').click();
  expect(await changed).toMatchObject({ batch_name: '1' });
});

test('a teacher finds a student of the class, and what was noted', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const ananya = institute.student('student');
  // An empty number checks that the name can stand by itself where the number would be shown with
  // it.
  ananya.admissionNumber = '';
  const answer = await hold(page, '**/course/details/*/*');
  await openAs('employee');
  await openScreen('EmpCourseDetailsPage', { bid: ananya.section.id });
  // While the answer is held back, the page must not claim that the class is empty.
  await expect(screen(page).locator('app-empty-note')).toHaveCount(0);
  answer();
  await expect(card(page, 'Ananya Hegde')).toBeVisible();
  await openTab(page, 'Elective');
  // Both texts have to be on the same card: the elective and the student who takes it.
  const elective = card(page, 'Second language').filter({ hasText: 'Ananya Hegde' });
  await expect(elective.getByText('Ananya Hegde', { exact: true })).toBeVisible();
  await openTab(page, 'Notes');
  // Matches the inside of "Ananya Hegde" across the blank, so the search neither starts at the
  // beginning of a word nor minds capitals.
  await screen(page).getByLabel('Student').fill('NYA H');
  await expect(shown(page).locator('app-record-card')).toHaveCount(1);
  await card(page, 'Ananya Hegde').getByRole('button').click();
  await movedIn(page, 3);
  await expect(card(page, 'Needs help with fractions')).toBeVisible();
});
