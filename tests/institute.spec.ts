/*
 * Asks the demo institute for its data over HTTP and holds the replies against the model objects
 * behind them, so that areas answering about the same thing must agree. Requests go through the
 * `ask` fixture, which signs in as a role and returns the parsed body; `at` and `idsOf` then turn
 * reply and model into sorted lists of strings that can be compared directly. Tests that change
 * something send the change first and afterwards read other endpoints or the model itself. The
 * tile test and the file tests use a browser page too, because there it matters what the user gets
 * to see.
 */
import type { Operation } from '../institute/answers.ts';
import { makeRegistrations } from '../institute/areas/registration.ts';
import { type Section, newCourse, subjectsIn } from '../institute/model/classes.ts';
import { makeDocumentCategories } from '../institute/model/document-categories.ts';
import { makeElectiveGroups } from '../institute/model/electives.ts';
import { examBook } from '../institute/model/exams.ts';
import { fileAddress, sampleFile } from '../institute/model/files.ts';
import { chaptersOf } from '../institute/model/syllabus.ts';
import { endpoints } from '../src/core/endpoints.ts';
import type { UserType } from '../src/core/session.ts';
import type { SubjectListReply } from '../src/services/academic-management-provider.ts';
import { type Role, test as base, expect } from './app.ts';
import { hasOpened, openTiles, userTypes, watch } from './tiles.ts';

// What the demo institute answers to several areas at once.

/** Asks as somebody who is signed in. Ids that are left out end the address. */
type Ask = (role: Role, name: Operation, data?: object, ids?: string[]) => Promise<unknown>;

/**
 * Without `ids` the unique id of the role itself is filled in. Passing an empty list is therefore
 * different from passing nothing: it leaves the address without any id.
 */
const test = base.extend<{ ask: Ask }>({
  ask: async ({ institute, request }, use) =>
    use(async (role, name, data, ids = [institute.person(role).uniqueId]) => {
      // An endpoint is written as its methods, joined by a bar, then a space and the path. The
      // first method is the one used below.
      const [methods, path] = endpoints[name].split(' ');
      // Each id takes the place of the first placeholder still left, so their order counts:
      // `list/:user/:section?` with A4001 and 10 becomes `list/A4001/10`.
      const filled = ids.reduce((path, id) => path.replace(/:\w+\??/, id), path);
      const { host, port } = new URL(institute.address);
      // Cuts the address at the first placeholder that got no id: `list/A4001/:section?` is sent
      // as `list/A4001/`. The connection goes to localhost, while the host header below names the
      // institute that is meant.
      const address = `http://localhost:${port}/v1/${filled.replace(/:.*/, '')}`;
      const response = await request.fetch(address, {
        method: methods.split('|')[0],
        data,
        headers: {
          // Not every machine finds the names below localhost.
          host: host.replace('.', '-v1.'),
          'access-token': institute.signIn(institute.person(role), ''),
        },
      });
      // Refusals pass this check as well, since they arrive as a successful response with status
      // 400 in the body. Tests of refusals must look at the body.
      await expect(response).toBeOK();
      return response.json() as Promise<unknown>;
    }),
});

/** The values at a path of names, through all lists on the way. */
const at = (reply: unknown, path: string) =>
  path
    .split('.')
    .reduce<unknown[]>(
      (found, name) => found.flatMap((one) => (one as Record<string, unknown>)[name]),
      [reply],
    )
    .map(String)
    .sort();

/**
 * Sorted as text, just as `at` does it, so 10 stands before 9 on both sides. Sorting by number
 * here would make equal lists differ.
 */
const idsOf = (items: { id: number }[]) => items.map(({ id }) => String(id)).sort();

test('lists of classes agree, whatever area asks', async ({ ask, institute }) => {
  const taught = institute.sectionsOf(institute.employee('employee'));
  const lists: [role: Role, name: Operation, path: string][] = [
    ['employee', 'getClassesUrl', 'data.batch_id'],
    ['admin', 'adminBatchListGetUrl', 'data.batch_list.batch_id'],
    ['admin', 'getbatch', 'batches_list.batch_id'],
  ];
  // These three lists hold all sections of the institute, even the one the employee asks for. The
  // name of the operation is the message, which tells the failing one in the loop.
  for (const [role, name, path] of lists) {
    expect(at(await ask(role, name), path), name).toEqual(idsOf(institute.sections));
  }
  // These lists are narrower: they hold just the sections this employee teaches.
  const ownLists: [name: Operation, path: string][] = [
    ['getCourseUrl', 'active_class_details.batch_id'],
    ['getEmployeeCourseListUrl', 'batches.id'],
    ['createAssignmentBatchListUrl', 'course.class.section.id'],
  ];
  for (const [name, path] of ownLists) {
    expect(at(await ask('employee', name), path), name).toEqual(idsOf(taught));
  }
});

test('a section has people of each kind that is offered', async ({ ask, institute }) => {
  const batch_id = String(institute.student('student').section.id);
  // The keys are the values the server offers for `user`, the values are roles of the tests.
  // Object keys are strings and these come in ascending order, so they compare directly with the
  // sorted values from `at`.
  const kinds = { 1: 'student', 2: 'parent', 3: 'employee' };
  const offered = at(await ask('employee', 'getEmployeeUserListUrl'), 'user_list.value');
  expect(offered).toEqual(Object.keys(kinds));
  for (const [user, role] of Object.entries(kinds)) {
    const reply = await ask('employee', 'getEmployeeStudentList', { batch_id, user });
    expect(at(reply, 'total_users.id')).toContain(institute.person(role).uniqueId);
  }
});

test('the lessons of a day are those of the syllabus', async ({ ask, institute }) => {
  const section = institute.student('student').section;
  const mathematics = institute.subjectsOf(institute.employee('employee'), section)[0];
  const query = { batch_id: section.id, date: '2026-12-23' };
  const reply = await ask('employee', 'getAssignmentLessonListUrl', query);
  // The reply may hold lessons of other subjects on the same day. Keeping those found in the
  // mathematics syllabus leaves exactly one; none or two would mean that planner and syllabus
  // disagree.
  const syllabus = idsOf(chaptersOf(institute, mathematics));
  const ids = at(reply, 'lesson_planner.lesson_id').filter((id) => syllabus.includes(id));
  expect(ids).toHaveLength(1);
});

test('every tile opens, whatever was renamed, deleted and added before', async ({
  ask,
  institute,
  openAs,
  page,
}) => {
  // Ten minutes, because the tiles of all roles are opened one after another in a single test.
  test.setTimeout(600_000);
  const change = (name: Operation, data: object) => ask('admin', name, data, []);
  const employee_id = institute.employee('employee').recordId;
  const load = { credit_hrs: '1', max_weekly_classes: '1', schedule_exam: '1' };
  // All are renamed and then deleted, as far as they are not in use, and there are new ones.
  for (const [index, { id: subject_id, course }] of institute.subjects.entries()) {
    // The type runs through 1, 2 and 3 by turns: index 0 gets 1, index 4 gets 2, index 5 gets 3.
    const written = { ...load, type_id: (index % 3) + 1 };
    for (const section of course.sections) {
      // A subject is addressed together with a section, as in `7-12` for subject 7 in section 12.
      // That is why renaming and deleting is repeated for each section of the course.
      const own = { subject_id: `${subject_id}-${section.id}` };
      await change('createSubjectUrl', { ...written, ...own, subject_name: `Old ${index}` });
      await change('deletesubjectUrl', own);
    }
    // Lets only indexes 0, 5, 10 and so on pass, so a new subject is added for one in five.
    if (index % 5) continue;
    const added = { ...written, course_id: course.id, subject_name: 'Mathematics' };
    await change('createSubjectUrl', added);
  }
  for (const { id: batch_id } of institute.sections) {
    await change('createSectionUrl', { batch_id, batch_name: 'Old' });
    await change('deleteSectionUrl', { batch_id });
  }
  // Walks a copy, since deleting a class may shorten the list during the loop and a class would
  // then be skipped. Each class first gets a new section and a new name, so one that cannot be
  // deleted still shows the changes.
  for (const { id: course_id } of [...institute.courses]) {
    await change('createSectionUrl', { course_id, batch_name: 'New', employee_id });
    await change('updateClassUrl', { course_id, course_name: `Old ${course_id}` });
    await change('deleteClassUrl', { course_id });
  }
  // Without a `course_id` the same operation adds a class. It stands last in the list, where the
  // next line picks it up to give it a section and a subject.
  await change('updateClassUrl', { course_name: 'Class 8' });
  const { id: course_id } = institute.courses.at(-1)!;
  await change('createSectionUrl', { course_id, batch_name: 'A', employee_id });
  await change('createSubjectUrl', { ...load, course_id, type_id: 1, subject_name: 'Science' });
  for (const { id } of [...institute.records(makeDocumentCategories)]) {
    await ask('admin', 'documentCategoryDeleteUrl', undefined, ['A4001', String(id)]);
  }
  for (const { id, start, end } of institute.years) {
    await change('updateAcademicYearUrl', { id, edit: '1', name: `Old ${id}`, start, end });
    await change('deleteAcademicYearsUrl', { id });
  }
  // Takes its dates from the first year that is still there, so at least one must have outlived
  // the deletions. Sent without an id, the year below is a new one.
  const [{ start, end }] = institute.years;
  await change('updateAcademicYearUrl', { name: 'New', start, end, status: '1' });

  // Watching starts after the changes, so the faults collected belong to the opening of the app
  // and its tiles.
  const faults = watch(page);
  for (const [role, userType] of Object.entries(userTypes) as [Role, UserType][]) {
    await openAs(role);
    await openTiles(page, userType, async (title) => {
      await hasOpened(page);
      // `splice(0)` empties the shared list while reading it, so a fault is charged to one tile
      // and not again to the next. The soft check lets the remaining tiles open after a failure,
      // and one run names all the broken ones.
      expect.soft(faults.splice(0), `${title} of ${role}`).toEqual([]);
    });
  }
});

test('one section drops a subject that all classes got', async ({ ask, institute }) => {
  const chess = { subject_name: 'Chess', type_id: 2, credit_hrs: '1', max_weekly_classes: '1' };
  // Sent for class 10, but `apply_to_all` gives the subject to the other classes too; the section
  // of class 11 below stands for them.
  await ask('admin', 'createSubjectUrl', { ...chess, course_id: 10, apply_to_all: '1' }, []);
  const taughtIn = async (id: number) => {
    const reply = await ask('admin', 'getsubjectListUrl', undefined, ['A4001', String(id)]);
    return (reply as SubjectListReply).subject_details_list!.find(
      ({ subject_name }) => subject_name === 'Chess',
    );
  };
  const [eight, nine] = [institute.course('10'), institute.course('11')];
  const [one, other] = eight.sections;
  // The id is taken from the list of one section and names the subject in that section alone.
  // Deleting by it must leave the sister section of the same class untouched.
  const subject_id = (await taughtIn(one.id))!.subject_id;
  await ask('admin', 'deletesubjectUrl', { subject_id }, []);
  const left = [one, other, nine.sections[0]].map(({ id }) => taughtIn(id));
  expect((await Promise.all(left)).map(Boolean)).toEqual([false, true, true]);
  // The lists come from the server; this asks the model whether the students of the section lost
  // the subject as well.
  expect(one.students[0].subjects.some(({ name }) => name === 'Chess')).toBe(false);
});

test('what one section changes or adds, the others go without', async ({ ask, institute }) => {
  const eight = institute.course('10');
  const [one, other] = eight.sections;
  // Joins subjects, elective groups and electives of a section. Each part is sorted by itself, so
  // two results are equal exactly when all three lists hold the same names.
  const taughtIn = async ({ id }: Section) => {
    const list = (name: Operation) => ask('admin', name, undefined, ['A4001', String(id)]);
    return [
      ...at(await list('getsubjectListUrl'), 'subject_details_list.subject_name'),
      ...at(await list('getEleciveListGroupUrl'), 'elective_groups_list.name'),
      ...at(await list('getEleciveSubListUrl'), 'electives_list.name'),
    ];
  };
  const change = (name: Operation, data: object) => ask('admin', name, data, []);
  const load = { credit_hrs: '1', max_weekly_classes: '1' };
  const rename = ({ id }: Section, from: string, subject_name: string) => {
    // Looks the subject up by its present name within the section. A second rename must therefore
    // start from the name the first one gave.
    const subject = subjectsIn(institute.section(String(id))).find(({ name }) => name === from)!;
    const written = { ...load, type_id: 1, subject_id: `${subject.id}-${id}`, subject_name };
    return change('createSubjectUrl', written);
  };
  // Has to be read before the first change, as it is the measure for the other section afterwards.
  const before = await taughtIn(other);
  // Chosen before Instruments is added, so Veena joins a group that the section had from the
  // start.
  const [group] = institute.records(makeElectiveGroups).filter(({ section }) => section === one);
  await rename(one, 'Mathematics', 'Maths');
  // Id 0 asks for a new group, as it does for the new elective below; the id of an existing one
  // would stand for a change.
  await change('createEleciveGroupUrl', {
    ...load,
    ...{ name: 'Instruments', elective_group_id: 0, batch_id: one.id },
  });
  const veena = { name: 'Veena', elective_group_id: group.id, elective_id: 0, batch_id: one.id };
  await change('createEleciveSubjectUrl', veena);
  const after = await taughtIn(one);
  expect(after).toEqual(expect.arrayContaining(['Maths', 'Instruments', 'Veena']));
  expect(await taughtIn(other)).toEqual(before);
  const { uniqueId } = one.students[0];
  const august = { type: 'M', time: '8' };
  // The address takes two ids, and both are the student. The timetable must carry the new name
  // too, not just the lists of subjects.
  const timetable = await ask('student', 'getStuTimetableUrl', august, [uniqueId, uniqueId]);
  expect(at(timetable, 'timetable.data.subject')).toContain('Maths');

  // Neither does a copy change what it was made from.
  const like = { is_duplicate: '1', duplicate_options: '1', all_batch_ids: one.id };
  await change('createSectionUrl', { course_id: 1, batch_name: 'C', ...like });
  const copy = institute.course('1').sections.at(-1)!;
  // Maths shows that the copy was made from the section as it is now, after the rename: an
  // untouched section would have brought Mathematics.
  expect(await taughtIn(copy)).toEqual(expect.arrayContaining(['Maths', 'Science', 'Kannada']));
  await rename(copy, 'Science', 'Nature');
  expect(await taughtIn(one)).toEqual(after);
});

test('a child without a class is not registered', async ({ ask, institute }) => {
  // The new one has no sections yet.
  institute.courses.push(newCourse(13, 'Class 11'));
  // Empty means that no class was chosen; 13 is a class that exists but has no section to put the
  // child in. Both get the same answer.
  for (const chosen of ['', '13']) {
    // A field of the form travels as a pair: index 0 holds its name, index 1 its value.
    const answer = { 'dynamic_data[0][0]': 'stu_master_course_id', 'dynamic_data[0][1]': chosen };
    const sent = { is_apply: '3', ...answer };
    const reply = await ask('applicant', 'getregSubmitBasicInfoUrl', sent);
    expect(reply).toMatchObject({ status: '400', message: 'Choose a class.' });
  }
  // A refusal alone is not enough; nothing may have been stored on the way to it.
  expect(institute.records(makeRegistrations)).toEqual([]);
});

test('what is missing is told without its id', async ({ ask }) => {
  // The message is compared as a whole, so a reply that repeated 987 would fail.
  for (const [batch_id, message] of [
    ['', 'Choose the section first.'],
    ['987', 'There is no such section.'],
  ]) {
    expect(await ask('admin', 'getRemoveFineUrl', { batch_id }, [])).toMatchObject({ message });
  }
});

test('whoever signs up has no number for a name', async ({ ask, institute }) => {
  const mobile = '9845011223';
  await ask('applicant', 'getSignupOtpGenerateUrl', { mobile, country_code: '+91' }, []);
  // The code exists only after the request above, and is kept under the mobile number. Reading it
  // from the world takes the place of receiving a message.
  const otp = institute.world.codes.get(mobile);
  await ask('applicant', 'validateCorrectOtpUrl', { mobile, otp }, []);
  expect(institute.person(mobile).fullName).toBe('Applicant');
});

test('marks that are published are not cleared', async ({ ask, institute }) => {
  const book = examBook(institute);
  const student = institute.student('student');
  // The student needs a result in the exam and the exam must be of the current year; otherwise
  // there might be no published mark to protect.
  const exam = book.exams.find((one) => one.resultsFor.has(student) && one.year.isCurrent)!;
  const [paper] = book.papersFor(student, exam);
  const mark = book.markOf(exam, paper, student);
  // The access id is ten times the id of the exam: exam 3 is addressed as 30.
  const about = { exam_group_access_id: exam.id * 10, subject_id: paper.id };
  expect(await ask('employee', 'getClearScoreUrl', about, [])).toMatchObject({ status: '400' });
  expect(book.markOf(exam, paper, student)).toBe(mark);
});

test('an address whose last id is left out is answered', async ({ ask, institute }) => {
  // There is no expectation here because `ask` itself fails on a response that is not OK. The
  // first address goes without any id, the second with one.
  await ask('employee', 'getChatConfigrutionUrl', undefined, []);
  await ask('employee', 'getEmpClassTimingsUrl', {}, [institute.employee('employee').uniqueId]);
});

test('a page that somebody hands in runs no script', async ({ institute, page }) => {
  // A script that ran and could reach the storage would write a number behind the word, and the
  // exact match with Rain would fail.
  const poem = '<p>Rain</p><script>document.write(localStorage.length)</script>';
  const { store } = institute.world;
  store.put(`${institute.bucket}/mail/poem.html`, Buffer.from(poem), 'text/html');
  await page.goto(fileAddress(institute, 'mail_folder', 'poem.html'));
  await expect(page.locator('body')).toHaveText('Rain');
});

test('a browser opens the files of records, from any institute of a group', async ({
  domain,
  institute,
  page,
}) => {
  const [north, south] = ['north', 'south'].map((member) =>
    institute.world.institute(`${domain}-${member}`),
  );
  for (const name of ['note.txt', 'cycle.jpg', 'scale.mp3', 'pendulum.mp4'] as const) {
    await page.goto(sampleFile(north, 'stu_docs_folder', name));
    // One measure for all four kinds: the width of a picture, the duration of sound or film, else
    // the length of the text. A missing or not yet known value counts as false and falls through
    // to the next.
    const size = () =>
      page.evaluate(
        () =>
          document.images[0]?.naturalWidth ||
          document.querySelector('video')?.duration ||
          document.body.innerText.length,
      );
    // Polled, because pictures and media get their size some time after the page has opened.
    await expect.poll(size, name).toBeGreaterThan(0);
  }
  // The files were opened for one member only. That both share a bucket is what carries the result
  // over to the other.
  expect(south.bucket).toBe(north.bucket);
});
