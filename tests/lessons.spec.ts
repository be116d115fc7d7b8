/*
 * Works through the lesson screens as a teacher and as a student, and checks both what the page
 * shows and what it sends. Screens are reached either through the menu, as openLessonPlan does, or
 * by name with openScreen, after which chooseSubject makes the three choices that lead to a list.
 * Routes put in with page.route make the server refuse, fail or answer late, so they have to stand
 * before the step that sends the request. The institute is the model behind the server, and one
 * test writes into it directly.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { day } from '../institute/model/dates.ts';
import { lessonPlans } from '../institute/model/lesson-plans.ts';
import type { LessonEntrySubmission } from '../src/services/planner/lesson-plan.ts';
import { nextSchoolDay } from '../institute/model/holidays.ts';
import { expect, test } from './app.ts';
import {
  alert,
  button,
  choose,
  closeAlert,
  hold,
  leaveUnsent,
  movedIn,
  popover,
  posted,
  refusal,
  screen,
  screens,
  textFile,
  toast,
} from './page.ts';

/**
 * Looks in the topmost screen and in an open popover, since the same kind of field appears in
 * both. The label is matched whole: a plain string would match any part of a text and ignore case,
 * so "Subject" would also find "Type of subject".
 */
const field = (page: Page, label: string) =>
  page
    .locator('ion-nav > :last-child app-choice-field, ion-popover app-choice-field')
    .filter({ has: page.locator('.label-text', { hasText: new RegExp(`^${label}$`) }) });
/**
 * Matches any part of a section's text, so "Vectors" also finds "Vectors in the plane".
 */
const named = (page: Page, name: string) =>
  screen(page).locator('app-name-list section').filter({ hasText: name });

async function chooseSubject(page: Page, subject: string) {
  // The order counts, as each choice brings the options of the next. The subjects, for instance,
  // are asked for when the class is chosen.
  await choose(field(page, 'Type of subject'), 'Subjects for everybody');
  await choose(field(page, 'Class'), 'Class 8');
  await choose(field(page, 'Subject'), subject);
}

/** What is planned for the first subject of the teacher who is signed in. */
async function openLessonPlan(page: Page) {
  await button(page, 'LESSON PLANNER').click();
  // More than one button may bear this name, and a click refuses a locator that matches several.
  await button(page, 'Mathematics').first().click();
  await movedIn(page, 3);
}

/** What hangs on the choice does not come, and a message says so. */
const chooseInVain = (page: Page, label: string, option: string, says: string) =>
  choose(field(page, label), option, says);

test('a teacher keeps the lessons of a subject, and the topics of each', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await openScreen('CreateAddLessonPage');
  await chooseSubject(page, 'Mathematics');
  await screen(page).getByLabel('Name of the lesson').fill('Vectors');
  // The wait begins before the click, because a request that has already left would not be
  // noticed.
  const added = page.waitForRequest('**/lesson/create');
  await button(page, 'Add').click();
  const { uniqueId } = institute.person('employee');
  // Compared as raw text, so the order of the keys and the types count too: the other ids travel
  // as strings, while lesson_id is the number 0 for a lesson that is being added.
  expect((await added).postData()).toBe(
    `{"user_id":"${uniqueId}","subject_type_id":"1","course_id":"10","subject_id":"1001","lesson_name":"Vectors","lesson_id":0}`,
  );
  await expect(named(page, 'Vectors')).toBeVisible();
  await expect(screen(page).getByLabel('Name of the lesson')).toHaveValue('');

  // The second half of a double tap does nothing.
  await page.waitForTimeout(500);
  // Changing a lesson uses the same field as adding one, with Save in place of Add.
  await button(page, 'Change Vectors').click();
  await expect(screen(page).getByLabel('Name of the lesson')).toHaveValue('Vectors');
  // A blank counts as no name. The message does not end the change, so the next name can be saved
  // straight away.
  await screen(page).getByLabel('Name of the lesson').fill(' ');
  await button(page, 'Save').click();
  await closeAlert(page, 'Write a name first.');
  await screen(page).getByLabel('Name of the lesson').fill('Vectors in the plane');
  await button(page, 'Save').click();
  await expect(named(page, 'Vectors in the plane')).toBeVisible();
  // Add is back once the change is saved, which shows that the form has let go of the lesson.
  await expect(button(page, 'Add')).toBeVisible();
  await button(page, 'Delete Rational numbers').click();
  await expect(alert(page)).toContainText('Delete this lesson?');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(named(page, 'Rational numbers')).toHaveCount(0);

  await openScreen('CreateAddTopicPage');
  await chooseSubject(page, 'Mathematics');
  // The topics screen offers the lesson under its new name, so the change made above has reached
  // the server.
  await choose(field(page, 'Lesson'), 'Vectors in the plane');
  await screen(page).getByLabel('Name of the topic').fill('Arrows');
  await button(page, 'Add').click();
  await expect(named(page, 'Arrows')).toBeVisible();
  // Topics belong to one lesson: Arrows was added to the other one and must go from the list when
  // the lesson changes.
  await choose(field(page, 'Lesson'), 'Linear equations');
  await expect(named(page, 'Arrows')).toHaveCount(0);
  await expect(named(page, 'One variable')).toBeVisible();
});

test('a lesson that is added late shows where its list was opened again', async ({
  openAs,
  openScreen,
  page,
}) => {
  // Holds the answer back until the function that it returns is called. It comes first, so that
  // the request cannot slip past.
  const answer = await hold(page, '**/lesson/create');
  await openAs('employee');
  await openScreen('CreateAddLessonPage');
  await chooseSubject(page, 'Mathematics');
  await screen(page).getByLabel('Name of the lesson').fill('Vectors');
  await button(page, 'Add').click();
  await leaveUnsent(page, 'What you have sent is on its way.');
  await openScreen('CreateAddLessonPage');
  await chooseSubject(page, 'Mathematics');
  // Waits until the reopened list has loaded. Released any earlier, the answer could arrive before
  // there is a list for it to be added to.
  await expect(named(page, 'Quadrilaterals')).toBeVisible();
  answer();
  await expect(named(page, 'Vectors')).toBeVisible();
});

test('another choice ends what hung on the one before, and a list that fails leaves the form', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await openScreen('CreateAddLessonPage');
  await chooseSubject(page, 'Mathematics');
  await button(page, 'Change Rational numbers').click();
  await expect(button(page, 'Save')).toBeVisible();
  // The change of Rational numbers is still open here. If it outlived the choice of another
  // subject, its name would stand in the form under English.
  await choose(field(page, 'Subject'), 'English');
  await expect(button(page, 'Add')).toBeVisible();
  await expect(screen(page).getByLabel('Name of the lesson')).toHaveValue('');

  // Breaks the connection for the subjects, which are asked for as soon as a class is chosen.
  await page.route('**/lesson/subjects', (route) => route.abort());
  await chooseInVain(page, 'Class', 'Class 9', 'Something went wrong');
  await expect(screen(page).locator('app-name-list')).toHaveCount(0);
  // The form is still the second screen: a list that fails to load must not close it.
  await expect(screens(page)).toHaveCount(2);
  // The route has to go before the next tap, or the new attempt would fail like the first.
  await page.unroute('**/lesson/subjects');
  await button(page, 'Try again').click();
  await choose(field(page, 'Subject'), 'Mathematics');
  await expect(named(page, 'Areas')).toBeVisible();

  // The same class again, of another type: its subjects are others.
  const json = { status: '200', data: [{ course_id: 11, course_name: 'Class 9' }] };
  await page.route('**/lesson/classes', (route) => route.fulfill({ json }));
  // Fails just when the page asks anew. Subjects kept from the earlier visit to Class 9 would
  // bring neither the message nor the button to try again.
  await page.route('**/lesson/subjects', (route) => route.abort());
  await choose(field(page, 'Type of subject'), 'Electives');
  await chooseInVain(page, 'Class', 'Class 9', 'Something went wrong');
  await expect(button(page, 'Try again')).toBeVisible();
});

/**
 * Worked out once, so that the teacher plans for the same day on which the student looks.
 */
const schoolDay = nextSchoolDay();

test('what a teacher plans and films reaches the class, which comments on it', async ({
  openAs,
  page,
}) => {
  // Two people, an upload and a video that plays to its end have to fit into this one test. The
  // limit is in milliseconds.
  test.setTimeout(90_000);
  await openAs('employee');
  await openLessonPlan(page);
  await screen(page).getByLabel('Until').fill(schoolDay);
  await screen(page).getByLabel('From').fill(schoolDay);
  // With From and Until on the same day, the plan shrinks to a single section.
  await expect(screen(page).locator('section')).toHaveCount(1);
  await expect(screen(page).getByText(schoolDay)).toBeVisible();
  await button(page, 'Plan').click();
  await choose(field(page, 'Lesson'), 'Linear equations');
  await popover(page).getByRole('button', { name: 'Topics' }).click();
  const modal = page.locator('ion-modal');
  await modal.getByText('One variable').click();
  await modal.getByRole('button', { name: 'OK' }).click();
  // The topics are picked in a modal above the popover, and the entry can be filled in further
  // once that is gone.
  await expect(modal).toHaveCount(0);
  await popover(page).getByLabel('More on the topic').fill('Scales');
  const planned = page.waitForRequest('**/lesson-plan/create');
  await popover(page).getByRole('button', { name: 'Save' }).click();
  const entry = (await planned).postDataJSON() as LessonEntrySubmission;
  // Neither the remarks nor the category were touched, so this also pins down what an entry
  // carries by default. Other fields may be there as well, since toMatchObject ignores them.
  expect(entry).toMatchObject({ remarks: '', category: 0, sub_topic: 'Scales' });
  // One topic was ticked, so the list holds one id.
  expect(entry.topic_id).toHaveLength(1);
  await closeAlert(page, 'The lesson is planned.');
  await expect(popover(page)).toHaveCount(0);
  await expect(screen(page).getByText('1. One variable')).toBeVisible();
  // A planned lesson can't be planned a second time from here: the button changes its name and is
  // disabled.
  await expect(button(page, 'Planned')).toBeDisabled();

  const video = screen(page).locator('app-file-field input');
  // A document in the place of a film is turned away at once, and no button to upload it appears.
  await video.setInputFiles(textFile('scales.pdf', 'Scales'));
  await expect(toast(page)).toHaveText('This kind of file can’t be used here.');
  await expect(button(page, 'Upload the video')).toHaveCount(0);
  // The path starts from this file and not from the folder in which the tests are run. It has to
  // be a real film, because the browser plays it further down.
  const buffer = readFileSync(new URL('../institute/samples/pendulum.mp4', import.meta.url));
  await video.setInputFiles({ name: 'scales.mp4', mimeType: 'video/mp4', buffer });
  await button(page, 'Upload the video').click();
  await closeAlert(page, 'The class can watch the video now.');
  // The field lets go of the file after the upload, so the same film is not offered again.
  await expect(screen(page).getByText('scales.mp4')).toHaveCount(0);

  await openAs('student');
  await button(page, 'LESSON PLANNER').click();
  await movedIn(page, 2);
  // The lesson was planned for this day, so the student has to choose it before the subject shows
  // that lesson.
  await screen(page).getByLabel('Date').fill(schoolDay);
  await button(page, 'Mathematics').click();
  await movedIn(page, 3);
  await expect(screen(page).getByText('Scales')).toBeVisible();
  await expect(screen(page).getByText('One variable')).toBeVisible();
  await button(page, 'Click to view video').click();
  await movedIn(page, 4);
  await button(page, 'Start video').click();
  const player = screen(page).locator('video');
  await expect(player).toHaveJSProperty('paused', false);
  // The address ends in the name of the file that the teacher uploaded, which ties this player to
  // that film.
  await expect(player).toHaveAttribute('src', /uploadedfiles\/livestream_docsscales.mp4$/);
  // It goes away by itself.
  await expect(button(page, 'Start video')).toBeVisible();

  const comment = screen(page).getByPlaceholder('Write a comment');
  await comment.fill(' Thank you!');
  // Fails once. The second tap on Send goes through to the server, without an unroute in between.
  await page.route('**/lesson-video/comment', (route) => route.abort(), { times: 1 });
  await button(page, 'Send').click();
  await closeAlert(page, 'it may have arrived');
  // The comment has to survive the failure so that it can be sent again. Values are compared
  // exactly, so the blank at the front counts too.
  await expect(comment).toHaveValue(' Thank you!');
  await button(page, 'Send').click();
  await closeAlert(page, 'Your comment is posted.');
  await expect(screen(page).locator('.comment').last()).toHaveText(' Thank you!');
  await expect(comment).toHaveValue('');
});

test('the plan of later days begins with the day that is chosen', async ({ openAs, page }) => {
  await openAs('employee');
  await openLessonPlan(page);
  // Begins to listen before the date is filled in, as that alone sends the request.
  const asked = posted(page, 'lesson-plan/list');
  await screen(page).getByLabel('From').fill(day(7));
  // Just From was filled in, yet the end has moved along with it. A From of day(7) gives a range
  // from day(7) to day(7), not one that ends before it begins.
  expect(await asked).toMatchObject({ start: day(7), end: day(7) });
});

test('a refused entry stays, and its category tells whether it has topics', async ({
  openAs,
  page,
}) => {
  await openAs('employee');
  await openLessonPlan(page);
  await button(page, 'Note what was taught').click();
  await popover(page).getByLabel('Remarks').fill('Went well');
  const category = popover(page).locator('app-select-field').filter({ hasText: 'Category' });
  // A test takes no remarks, so the field goes. What was written is kept, and comes back with the
  // category New lesson.
  await choose(category, 'Test');
  await expect(popover(page).getByLabel('Remarks')).toHaveCount(0);
  await choose(category, 'New lesson');
  await expect(popover(page).getByLabel('Remarks')).toHaveValue('Went well');
  await popover(page).getByRole('button', { name: 'Save' }).click();
  // The missing lesson is reported while the entry stays open, so the steps below go on in the
  // same popover.
  await closeAlert(page, 'Choose a lesson first.');
  // Here the topics are refused after a lesson was chosen. The entry can still be saved without
  // them.
  await page.route('**/lesson-plan/topics', refusal);
  await chooseInVain(page, 'Lesson', 'Linear equations', 'Not today.');
  await popover(page).getByRole('button', { name: 'Save' }).click();
  await closeAlert(page, 'It is noted what was taught.');
  await expect(button(page, 'Taught')).toBeDisabled();
});

// Both runs take the same steps and must end with the lesson marked as taught. They differ in
// whether the server's answer gets through, and so in the message.
for (const { answer, isLost } of [
  { answer: 'comes late', isLost: false },
  { answer: 'is lost', isLost: true },
]) {
  test(`what was taught shows when its entry was left and the answer ${answer}`, async ({
    institute,
    openAs,
    page,
  }) => {
    await openAs('employee');
    await openLessonPlan(page);
    await button(page, 'Note what was taught').click();
    await choose(field(page, 'Lesson'), 'Linear equations');
    // A gate for the request: the route below waits for this promise until the test calls resolve.
    const { promise, resolve } = Promise.withResolvers<void>();
    await page.route('**/lesson-plan/create-actual', async (route) => {
      await promise;
      // The late case: the entry reaches the server after the teacher has left the form.
      if (!isLost) return route.continue();
      // The lost case: the entry is written into the model as if the server had taken it, and then
      // the connection breaks. The page gets no answer, but a plan that is asked for afterwards
      // shows the lesson as taught.
      const plans = lessonPlans(institute);
      const period = plans
        .on(institute.student('student').section, day())
        .find(({ lesson }) => lesson.subject.name === 'Mathematics')!;
      // Records as taught exactly what was planned for today's Mathematics period of the student's
      // section.
      plans.enter(period, 'taught', period.planned!);
      return route.abort();
    });
    await popover(page).getByRole('button', { name: 'Save' }).click();
    // Leaving the entry loads the plan again, so this wait has to begin before the way back.
    const left = page.waitForResponse('**/lesson-plan/list');
    await page.goBack();
    await alert(page).getByRole('button', { name: 'Leave' }).click();
    await left;
    // The request is still held at the gate, so the plan that has just come can't know of the
    // entry yet.
    await expect(button(page, 'Note what was taught')).toBeEnabled();
    resolve();
    await closeAlert(page, isLost ? 'it may have arrived' : 'It is noted what was taught.');
    // The button must change in both runs, even after a message that cannot say whether the entry
    // arrived.
    await expect(button(page, 'Taught')).toBeDisabled();
  });
}

test('without lessons to choose from, the entry closes, and it alone', async ({ openAs, page }) => {
  await openAs('employee');
  await openLessonPlan(page);
  await page.route('**/lesson-plan/lessons', refusal);
  await button(page, 'Note what was taught').click();
  await closeAlert(page, 'Not today.');
  await expect(popover(page)).toHaveCount(0);
  // The plan is still the third screen: the popover closed without taking the screen below with
  // it.
  await expect(screens(page)).toHaveCount(3);
});

const lesson = { lesson_id: 7, lesson_name: 'Force', sub_topics: '' };

test('streams play where the browser knows none, and without an address nothing starts', async ({
  openAs,
  openScreen,
  page,
}) => {
  // Has to be in place before the page's own scripts run, hence an init script that is added
  // before anybody signs in.
  await page.addInitScript(() => (HTMLMediaElement.prototype.canPlayType = () => ''));
  // A playlist with a single part of four seconds. The name first.ts is relative, so it is looked
  // up beside the playlist.
  await page.route('**/class.m3u8', (route) =>
    route.fulfill({
      contentType: 'application/vnd.apple.mpegurl',
      body: '#EXTM3U\n#EXT-X-TARGETDURATION:4\n#EXTINF:4,\nfirst.ts\n#EXT-X-ENDLIST\n',
    }),
  );
  await openAs('student');
  const shown = { params: lesson, date: day(), employee: 'Kavitha Reddy' };
  // Built from the address of the page, which is known once openAs has loaded it.
  const channelLink = new URL('/class.m3u8', page.url()).href;
  await openScreen('LiveStreamVideoPage', { ...shown, channelLink });
  // A request for the part named in the playlist shows that the page has read the playlist itself.
  const part = page.waitForRequest('**/first.ts');
  await button(page, 'Start video').click();
  await part;
  await openScreen('LiveStreamVideoPage', { ...shown, channelLink: null });
  await expect(button(page, 'Start video')).toBeDisabled();
});

test('a day without lessons says so, once the server has answered', async ({ openAs, page }) => {
  await openAs('student');
  await button(page, 'LESSON PLANNER').click();
  await movedIn(page, 2);
  const none = screen(page).getByText('There is nothing here yet.');
  // No answer about a day has come yet, so the page must not claim that there is nothing. The
  // locator is looked up anew each time, which is why it serves again below.
  await expect(none).toHaveCount(0);
  await page.route('**/lesson-video/list', refusal);
  await screen(page).getByLabel('Date').fill(day());
  await expect(none).toBeVisible();
});

test('the enrolment in courses has its place', async ({ openAs, openScreen, page }) => {
  await openAs('student');
  await openScreen('CourseEnrollmentPage');
  await expect(screen(page).getByText('Course enrolment')).toBeVisible();
});
