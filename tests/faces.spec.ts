import { readFileSync } from 'node:fs';
import type { Locator, Page, Response, Route } from '@playwright/test';
import { attendanceBook } from '../institute/model/attendance.ts';
import type { Section } from '../institute/model/classes.ts';
import { day } from '../institute/model/dates.ts';
import type { Institute } from '../institute/model/institute.ts';
import type { Student } from '../institute/model/people.ts';
import type { FaceDataRecord } from '../src/services/face-recognition-provider.ts';
import { expect, test } from './app.ts';
import { alert, back, closeAlert, loadPhoto, pickOption, refusal } from './page.ts';

const enrolment = (page: Page) => page.locator('app-add-students-into-attendance');
const sections = (page: Page) => page.locator('app-batchwise-import');
const imported = (page: Page) => page.locator('app-imported-student-list');
const classes = (page: Page) => page.locator('app-emp-create-attendance');
const toast = (page: Page) => page.locator('.toasts');
const cover = (page: Page) => page.locator('app-notes-view .cover');
const save = (page: Page) => enrolment(page).getByRole('button', { name: 'Save' }).click();

/** One of the demo teacher's sections. */
const sectionOf = (institute: Institute) => institute.sectionsOf(institute.employee('employee'))[1];
const labelOf = ({ course, name }: Section) => `${course.name}-${name}`;

/** Whose faces the cloud knows of a section; undefined without a collection. */
function enrolled({ bucket, world }: Institute, { id }: Section) {
  const faces = world.faces.collections.get(`${bucket}-batch-${id}`);
  return faces && [...faces.keys()].map(({ ExternalImageId }) => ExternalImageId);
}

/** Gives the section a collection with these faces, by which `people` would be known again. */
function enrol(
  { bucket, world }: Institute,
  { id }: Section,
  students: string[],
  people: string[] = [],
) {
  const faces = students.map((ExternalImageId, index) => {
    const BoundingBox = { Left: 0, Top: 0, Width: 1, Height: 1 };
    const face = { FaceId: `old ${index}`, ImageId: '', ExternalImageId, BoundingBox };
    return [{ ...face, Confidence: 99 }, people[index] ?? `somebody ${index}`] as const;
  });
  world.faces.collections.set(`${bucket}-batch-${id}`, new Map(faces));
}

/** Gathers the faces of which the institute is told. */
function watchReports(page: Page) {
  const reports: FaceDataRecord['user_data'] = [];
  page.on('request', (request) => {
    if (!request.url().endsWith('/attendance/face')) return;
    reports.push(...(request.postDataJSON() as FaceDataRecord).user_data);
  });
  return reports;
}

/** Chooses a photo; with names at its end, those people are on it. */
async function choosePhoto(page: Page, names = '') {
  await enrolment(page).getByRole('button', { name: 'Select photo' }).click();
  const photo = readFileSync('src/assets/imgs/invalid.jpg');
  const buffer = Buffer.concat([photo, Buffer.from(names && `faces:${names}`)]);
  await loadPhoto(page, { name: 'image.jpg', mimeType: 'image/jpeg', buffer });
  await expect(enrolment(page).locator('img')).toBeVisible();
}

async function openChoice(screen: Locator, label: string) {
  await expect(cover(screen.page())).toHaveCount(0);
  await screen.locator('ion-select:not(.select-disabled)', { hasText: label }).click();
}

async function choose(page: Page, label: string, option: string) {
  await openChoice(enrolment(page), label);
  await pickOption(page, option);
}

test.beforeEach(async ({ openAs, page }) => {
  await openAs('employee');
  await page.getByRole('button', { name: 'TAKE ATTENDANCE' }).click();
});

test.describe('the face of one student', () => {
  test.beforeEach(async ({ page }) => {
    const classList = page.waitForResponse('**/course/classes/*');
    await classes(page).getByRole('button', { name: 'Add a student’s face' }).click();
    await classList;
  });

  test('is enrolled in place of older ones', async ({ institute, page }) => {
    const section = sectionOf(institute);
    const [student, ...others] = section.students.map(({ uniqueId }) => uniqueId);
    // More than the service lists at once.
    enrol(institute, section, [student, ...others, student]);
    const reports = watchReports(page);
    await choosePhoto(page);
    await choose(page, 'Class and section', labelOf(section));
    await choose(page, 'Student', section.students[0].fullName);
    await save(page);

    await expect(toast(page)).toHaveText(
      `The face of ${section.students[0].fullName} is enrolled.`,
    );
    await expect(enrolment(page)).toHaveCount(0);
    expect(enrolled(institute, section)).toEqual([...others, student]);
    expect(reports).toMatchObject([{ user_id: student, imported_image_folder: '2' }]);
    const [{ face_image }] = reports;
    expect(face_image).toMatch(new RegExp(`/${section.id}_batch_stuId_${student}\\.jpeg$`));
    expect(institute.world.store.files.has(`${institute.bucket}/${face_image}`)).toBe(true);
  });

  test('needs a photo of nobody else, a class and a student', async ({ institute, page }) => {
    const section = sectionOf(institute);
    await save(page);
    await closeAlert(page, 'Please choose a student image.');
    await choosePhoto(page, 'Anna, Ben');
    await save(page);
    await closeAlert(page, 'Please choose a batch.');
    await choose(page, 'Class and section', labelOf(section));
    await save(page);
    await closeAlert(page, 'Please choose a student name.');
    await choose(page, 'Student', section.students[0].fullName);
    await save(page);
    await closeAlert(page, 'Please choose an image with a single face.');
    expect(enrolled(institute, section)).toBeUndefined();
  });

  for (const { when, fails, answer, says, isAlert = false } of [
    {
      when: 'the face service fails',
      fails: '**/faces',
      says: 'try after some time',
      isAlert: true,
    },
    { when: 'the photo is not stored', fails: '**/files/**', says: 'try after some time' },
    { when: 'the institute gives no answer', fails: '**/face', says: 'it may have arrived' },
    {
      when: 'the institute refuses it',
      fails: '**/face',
      answer: { status: 400, message: 'Not now.' },
      says: 'Not now.',
    },
  ]) {
    test(`can be saved again when ${when}`, async ({ institute, page }) => {
      const section = sectionOf(institute);
      const reports = watchReports(page);
      await choosePhoto(page);
      await choose(page, 'Class and section', labelOf(section));
      await choose(page, 'Student', section.students[0].fullName);
      const fail = (route: Route) => (answer ? route.fulfill({ json: answer }) : route.abort());
      await page.route(fails, fail);
      await save(page);
      if (isAlert) await closeAlert(page, says);
      else await expect(toast(page)).toContainText(says);
      expect(reports).toHaveLength(fails === '**/face' ? 1 : 0);

      await page.unroute(fails);
      await save(page);
      await expect(toast(page)).toContainText('is enrolled');
      await expect(enrolment(page)).toHaveCount(0);
      expect(enrolled(institute, section)).toEqual([section.students[0].uniqueId]);
    });
  }

  test('is never that of a student of another class', async ({ institute, page }) => {
    const [one, other] = institute.sectionsOf(institute.employee('employee'));
    let release!: () => void;
    const released = new Promise<void>((resolve) => (release = resolve));
    await page.route('**/mail-students/*', async (route) => {
      const { batch_id } = route.request().postDataJSON() as { batch_id: string };
      if (batch_id === String(one.id)) await released;
      await route.continue();
    });
    const isLate = (response: Response) => {
      const { batch_id } = (response.request().postDataJSON() ?? {}) as { batch_id?: string };
      return batch_id === String(one.id);
    };
    await choosePhoto(page);
    await choose(page, 'Class and section', labelOf(one));
    await choose(page, 'Class and section', labelOf(other));
    const late = page.waitForResponse(isLate);
    release();
    await late;
    await choose(page, 'Student', other.students[0].fullName);
    await choose(page, 'Class and section', labelOf(one));
    await save(page);
    await closeAlert(page, 'Please choose a student name.');
  });
});

test.describe('the import of a section', () => {
  test.beforeEach(async ({ page }) => {
    await classes(page).getByRole('button', { name: 'Import the faces of a section' }).click();
  });

  const open = (page: Page, section: Section) =>
    sections(page)
      .getByRole('button', { name: labelOf(section) })
      .click();

  test('enrols anew whoever is alone on the profile photo', async ({ institute, page }) => {
    const section = sectionOf(institute);
    const without = section.students.find(({ rollNumber }) => rollNumber === 5)!;
    const notAlone = section.students.find(({ rollNumber }) => rollNumber === 9)!;
    const others = section.students.filter((one) => one !== without && one !== notAlone);
    enrol(institute, section, [without.uniqueId, others[0].uniqueId]);
    const reports = watchReports(page);
    let release!: () => void;
    const released = new Promise<void>((resolve) => (release = resolve));
    await page.route('**/faces', async (route) => {
      const isLook = route.request().headers()['x-amz-target'].endsWith('.DetectFaces');
      if (isLook) await released;
      await route.continue();
    });
    await open(page, section);
    const rows = imported(page).getByRole('listitem');
    await expect(rows).toHaveText([RegExp(`${without.fullName}\\s*Not enrolled`)]);

    // A colleague has opened it at the same moment.
    enrol(institute, section, []);
    release();
    await expect(rows).toHaveCount(section.students.length);
    await expect(rows.filter({ hasText: 'Not enrolled' })).toHaveText([
      RegExp(without.fullName),
      RegExp(notAlone.fullName),
    ]);
    const ids = others.map(({ uniqueId }) => uniqueId).sort();
    expect(enrolled(institute, section)!.sort()).toEqual(ids);
    await expect.poll(() => reports.map(({ user_id }) => user_id).sort()).toEqual(ids);
    expect(reports[0]).toMatchObject({
      face_image: `${reports[0].user_id}.svg`,
      imported_image_folder: '1',
    });
  });

  test('does not start when the old faces stay', async ({ institute, page }) => {
    const section = sectionOf(institute);
    const old = section.students[0].uniqueId;
    enrol(institute, section, [old]);
    await page.route('**/faces', (route) =>
      route.request().headers()['x-amz-target'].endsWith('.DeleteCollection')
        ? route.abort()
        : route.continue(),
    );
    await open(page, section);
    await closeAlert(page, 'Something went wrong');
    await expect(sections(page)).toBeVisible();
    await expect(imported(page)).toHaveCount(0);
    expect(enrolled(institute, section)).toEqual([old]);
  });

  test('tells once what fails for all', async ({ institute, page }) => {
    await page.route('**/attendance/face', (route) => route.abort());
    await open(page, sectionOf(institute));
    await expect(toast(page).getByText('Something went wrong')).toHaveCount(1);
    await expect(imported(page).getByText('Enrolled', { exact: true })).toHaveCount(11);
  });
});

for (const button of ['Add a student’s face', 'Import the faces of a section']) {
  test(`"${button}" closes when there is no class`, async ({ page }) => {
    const json = { status: 400, message: 'You have no class.' };
    await page.route('**/course/classes/*', (route) => route.fulfill({ json }));
    await classes(page).getByRole('button', { name: button }).click();
    await closeAlert(page, 'You have no class.');
    await expect(enrolment(page).or(sections(page))).toHaveCount(0);
  });
}

test.describe('a photo of the class', () => {
  const list = (page: Page) => page.locator('app-emp-attendance-stu-list');
  const box = (page: Page, { fullName }: Student) =>
    list(page).getByRole('checkbox', { name: fullName });
  const takePhoto = async (page: Page) => {
    await list(page).getByRole('button', { name: 'Take attendance by photo' }).click();
    await list(page).getByRole('button', { name: 'Class camera' }).click();
  };
  const find = (page: Page) =>
    list(page).getByRole('button', { name: 'Mark who is in the photo' }).click();

  test.beforeEach(async ({ institute, page }) => {
    // The section that the camera sees.
    const { course, name } = institute.sectionsOf(institute.employee('employee'))[0];
    await openChoice(classes(page), 'Select class');
    const option = `${course.name}(${name})`;
    await alert(page).getByRole('radio', { name: option }).click();
    await alert(page).getByRole('button', { name: 'OK' }).click();
    await classes(page).locator('[aria-current]').click();
    await takePhoto(page);
  });

  test('tells who is there once the section is imported', async ({ institute, page }) => {
    const [section] = institute.sectionsOf(institute.employee('employee'));
    const [seen, alsoSeen, , unseen] = section.students;
    await box(page, seen).click();
    await box(page, unseen).click();
    await find(page);
    await expect(alert(page)).toContainText('No faces are present.');
    await alert(page).getByRole('button', { name: 'Import' }).click();
    await expect(imported(page).getByRole('listitem')).toHaveCount(section.students.length);
    await imported(page).getByRole('button', { name: 'Back' }).click();

    await find(page);
    await expect(box(page, seen)).toBeChecked();
    await expect(box(page, alsoSeen)).toBeChecked();
    await expect(box(page, unseen)).not.toBeChecked();
  });

  for (const { does, attendance_taken, first, then } of [
    {
      does: 'tells once who is away, and leaves their reasons',
      attendance_taken: 'No',
      first: '3 present 10 absent',
      then: '4 present 9 absent',
    },
    {
      does: 'only adds to what was taken before',
      attendance_taken: 'Yes',
      first: '12 present 1 absent',
      then: '11 present 2 absent',
    },
  ]) {
    test(does, async ({ institute, page }) => {
      const [section] = institute.sectionsOf(institute.employee('employee'));
      const [seen, , , excused, other] = section.students;
      const students = section.students.map(({ uniqueId }) => uniqueId);
      enrol(institute, section, students, students);
      const absence = { absent: 'all day', reason: 'Wedding', isLate: false } as const;
      attendanceBook(institute).take(section, day(), new Map([[excused.uniqueId, absence]]));
      const dates = [{ date: day(), working_day: 'yes', attendance_taken }];
      await page.route('**/working-days/*', (route) =>
        route.fulfill({ json: { status: 200, dates } }),
      );
      // Whoever comes back finds a new list.
      await list(page).getByRole('button', { name: 'Add a student’s face' }).click();
      await expect(enrolment(page)).toBeVisible();
      await back(page);
      await expect(list(page).getByText('Wedding')).toBeVisible();
      // A refusal marks nobody.
      await page.route('**/attendance/create/*', refusal);
      await list(page).getByRole('button', { name: 'Submit' }).click();
      await closeAlert(page, 'Not today.');

      await find(page);
      await expect(list(page).getByRole('status')).toHaveText(first);
      await expect(list(page).getByText('Wedding')).toBeVisible();
      await box(page, other).click();
      await box(page, seen).click();
      await find(page);
      await expect(box(page, seen)).toBeChecked();
      await expect(list(page).getByRole('status')).toHaveText(then);
    });
  }

  test('changes no mark when nobody in it is known', async ({ institute, page }) => {
    const [section] = institute.sectionsOf(institute.employee('employee'));
    const students = section.students.map(({ uniqueId }) => uniqueId);
    enrol(institute, section, students);
    await box(page, section.students[0]).click();
    await page.route('**/faces', (route) => route.abort());
    await find(page);
    await expect(toast(page)).toContainText('Something went wrong');
    await page.unroute('**/faces');
    await find(page);
    await expect(toast(page)).toContainText('No student match found.');
    await expect(list(page).getByText('Unknown')).toHaveCount(4);
    await expect(box(page, section.students[0])).not.toBeChecked();
    // The faces that were looked for do not stay among those of the students.
    await expect.poll(() => enrolled(institute, section)).toEqual(students);
  });
});
