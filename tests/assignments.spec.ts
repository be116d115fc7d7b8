/*
 * Drives the assignment screens in a browser against a running demo institute, from setting
 * homework through handing it in to marks, comments and deletion. Roles can take turns on one page
 * through `openAs`, so that what one did reaches the next by way of the institute. Several tests
 * also change the institute's records directly, to stand for what somebody else did meanwhile.
 * Lost, refused and late answers are made by intercepting requests, and the interception has to be
 * in place before the click that sends them.
 */
import type { Page, Request } from '@playwright/test';
import { makeAssignments } from '../institute/model/assignments.ts';
import type { Institute } from '../institute/model/institute.ts';
import { makeMenus } from '../institute/model/menus.ts';
import { expect, test } from './app.ts';
import {
  act,
  alert,
  back,
  button,
  choose,
  closeAlert,
  field,
  hold,
  leaveUnsent,
  list,
  movedIn,
  openTab,
  popover,
  posts,
  screen,
  settled,
  stored,
  textFile,
  toast,
  turn,
} from './page.ts';

/**
 * Both parts are checked later: the name on cards and buttons, the text in the page that opens the
 * file. Tests that need a second file spread this one and change only the name.
 */
const file = textFile('poem.txt', 'The rain');
const cards = (page: Page) => screen(page).locator('app-assignment-card');
/**
 * `hasText` finds any part of the card's text, whatever its case. A name that is part of another
 * card's text would match both, and a click on two matches fails. "New one" and "Newer one" can
 * stand side by side, as neither contains the other.
 */
const card = (page: Page, name: string) => cards(page).filter({ hasText: name });
const open = (page: Page, name: string) => card(page, name).locator('.open').click();
const tab = (page: Page, name: string) => screen(page).getByRole('tab', { name });
/**
 * Besides taking files, this tells whether work can still be handed in: the tests read a count of
 * 0 as "no form here".
 */
const chooser = (page: Page) => screen(page).locator('app-file-field input');

/**
 * Returns right after the click, without waiting for an answer. The caller has to close the alert
 * that follows before it goes on.
 */
async function comment(page: Page, text: string) {
  await screen(page).getByPlaceholder('Write a comment').fill(text);
  await button(page, 'Send').click();
}

/** What Ananya got of an assignment. */
function copyOf(institute: Institute, name: string) {
  // This is the institute's own record and no copy of it, so tests can set `submittedOn` or
  // `comments` on it and the app finds the change at its next request. The name must exist,
  // otherwise the next lines throw.
  const assignment = institute.records(makeAssignments).all.find((one) => one.name === name)!;
  const ananya = institute.student('student');
  return assignment.copies.find(({ student }) => student === ananya)!;
}

test('a teacher sets an assignment, the student hands it in, and both talk about it', async ({
  openAs,
  page,
}) => {
  // Four sign-ins follow, each with a fresh load of the app, which takes longer than an ordinary
  // test.
  test.setTimeout(90_000);
  await openAs('employee');
  await button(page, 'ASSIGNMENT').click();
  await button(page, 'New assignment').click();
  await popover(page).getByText('By subject').click();
  await choose(list(page, 'Class'), 'Class 8');
  await choose(list(page, 'Section'), 'A');
  await choose(list(page, 'Subject'), 'Mathematics');
  await screen(page).getByLabel('Title').fill('Counting drops');
  await screen(page).getByLabel('Marks').fill('10');
  // So far ahead that the outcome doesn't depend on the day the test runs.
  await screen(page).getByLabel('Due on').fill('2099-01-01');
  await screen(page).getByLabel('Question 1').fill('How many drops fill a cup?');
  await chooser(page).setInputFiles({ ...file, name: 'cup.txt' });
  await button(page, 'Create').click();
  await closeAlert(page, '"Counting drops" is set.');
  // Where it stands.
  await expect(tab(page, 'By subject')).toHaveAttribute('aria-selected', 'true');
  await expect(card(page, 'Counting drops')).toContainText('cup.txt');

  await openAs('student');
  await button(page, 'ASSIGNMENT').click();
  await open(page, 'Counting drops');
  await expect(screen(page).getByText('How many drops fill a cup?')).toBeVisible();
  // The first try has no file and must be stopped by the form itself; the same button succeeds
  // once a file is chosen.
  await button(page, 'Submit').click();
  await closeAlert(page, 'Please upload a file.');
  await chooser(page).setInputFiles(file);
  // This comment is typed but not sent. Handing in must neither post it nor drop it, which is why
  // going back asks a question below.
  await screen(page).getByPlaceholder('Write a comment').fill('It was 4000');
  await button(page, 'Submit').click();
  await closeAlert(page, 'It is handed in.');
  // What is not sent yet keeps the screen open, and is not lost without a question.
  await expect(chooser(page)).toHaveCount(0);
  await back(page);
  await expect(alert(page)).toContainText('Leave without sending?');
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await button(page, 'Send').click();
  await closeAlert(page, 'Your comment is posted.');
  // Posting has led back to the list, so the assignment is opened from its card again. This also
  // shows that the form stays gone when the screen is loaded anew.
  await open(page, 'Counting drops');
  await expect(chooser(page)).toHaveCount(0);
  // The wait begins before the click; a page that opened sooner than the listener was there would
  // be missed.
  const opened = page.context().waitForEvent('page');
  await button(page, 'poem.txt').click();
  await expect((await opened).getByText('The rain')).toBeVisible();

  await openAs('employee');
  await button(page, 'ASSIGNMENT').click();
  await openTab(page, 'By subject');
  await open(page, 'Counting drops');
  await expect(screen(page).getByText('About the assignment')).toBeInViewport();
  await button(page, 'Ananya Hegde').click();
  await expect(screen(page).getByText('About Ananya Hegde’s work')).toBeVisible();
  // Three tries walk through the checks of a mark out of 10: an empty one is asked for, 11 is
  // refused as above the marks, and 9 is saved.
  await button(page, 'Submit').click();
  await closeAlert(page, 'Please fill in');
  await screen(page).getByLabel('Marks').fill('11');
  await screen(page).getByPlaceholder('Write a comment').fill('Good');
  await button(page, 'Submit').click();
  await closeAlert(page, 'The mark must lie between 0 and 10.');
  await screen(page).getByLabel('Marks').fill('9');
  await button(page, 'Submit').click();
  await closeAlert(page, 'The mark is saved.');
  // Saving the mark leaves the unsent comment in its field, so it can be posted on its own
  // afterwards.
  await expect(screen(page).getByPlaceholder('Write a comment')).toHaveValue('Good');
  await button(page, 'Send').click();
  await closeAlert(page, 'Your comment is posted.');
  await expect(button(page, 'Ananya Hegde')).toBeVisible();

  await openAs('student');
  await button(page, 'ASSIGNMENT').click();
  await open(page, 'Counting drops');
  await expect(screen(page).getByText('9 / 10')).toBeVisible();
  await expect(screen(page).getByText('Good')).toBeVisible();
  await comment(page, 'Thank you');
  await closeAlert(page, 'Your comment is posted.');
  await open(page, 'Counting drops');
  // Only one's own can be deleted.
  const comments = screen(page).locator('app-comment-list app-record-card');
  // "It was 4000", "Good" and "Thank you" make three. Deleting the last leaves two, and sending
  // the draft makes three again.
  await expect(comments).toHaveCount(3);
  // A draft typed before the deletion, to show that deleting a comment doesn't empty the field: it
  // is sent below without being typed again.
  await screen(page).getByPlaceholder('Write a comment').fill('Thank you');
  await comments.getByRole('button', { name: 'More' }).last().click();
  await page.getByRole('button', { name: 'Delete' }).click();
  await closeAlert(page, 'Your comment is deleted.');
  await expect(comments).toHaveCount(2);
  await button(page, 'Send').click();
  await closeAlert(page, 'Your comment is posted.');
  await open(page, 'Counting drops');
  await expect(comments).toHaveCount(3);
});

test('the lesson of an assignment is one of its day', async ({ openAs, openScreen, page }) => {
  // Answers with a single lesson whose number is the day of the month: for 2099-01-02 that is
  // lesson 2, "Lesson of 2099-01-02". A choice made for one day is therefore not on offer on the
  // other.
  await page.route('**/assignment/lessons', (route) => {
    const { date } = route.request().postDataJSON() as { date: string };
    const lesson_planner = [{ lesson_id: Number(date.slice(-2)), lesson: `Lesson of ${date}` }];
    return route.fulfill({ json: { status: 200, lesson_planner } });
  });
  await openAs('employee');
  await openScreen('EmpAssignmentFormPage', { data: 'lesson' });
  await choose(list(page, 'Class'), 'Class 8');
  await choose(list(page, 'Section'), 'A');
  await choose(list(page, 'Subject'), 'Mathematics');
  await screen(page).getByLabel('Title').fill('Sums');
  await screen(page).getByLabel('Due on').fill('2099-01-03');
  // The request is seen by `waitForRequest` although it is aborted. As nothing gets created, the
  // same filled form serves for both days.
  await page.route('**/assignment/create/*', (route) => route.abort());
  for (const [day, lesson_id] of [
    ['2099-01-01', '1'],
    // The lesson of the other day is gone.
    ['2099-01-02', null],
  ] as const) {
    // On the first pass lesson 1 is chosen and sent as "1". On the second only the date changes,
    // and the request must carry null instead of the "1" left from before.
    await screen(page).getByLabel('Date').fill(day);
    if (lesson_id) await choose(list(page, 'Lesson'), `Lesson of ${day}`);
    const created = page.waitForRequest('**/assignment/create/*');
    await button(page, 'Create').click();
    expect((await created).postDataJSON()).toMatchObject({ lesson_id });
    await closeAlert(page, 'No answer came');
  }
});

test('a double tap takes away one question', async ({ openAs, openScreen, page }) => {
  await openAs('employee');
  await openScreen('EmpAssignmentFormPage');
  const question = (place: number) => field(page, `Question ${place}`);
  // The form starts with one question, so the button is pressed only from the second on. `place`
  // counts from 0, the labels from 1.
  for (const [place, text] of ['One?', 'Two?', 'Three?'].entries()) {
    if (place) await button(page, 'Add a question').click();
    await question(place + 1).fill(text);
  }
  // After the first click "Two?" moves up to where "One?" stood, and its own button comes to lie
  // under the pointer. If the second click counted as well, only "Three?" would be left.
  await button(page, 'Remove this question').first().dblclick({ delay: 100 });
  await expect(question(3)).toHaveCount(0);
  await expect(question(1)).toHaveValue('Two?');
  await expect(question(2)).toHaveValue('Three?');
});

test('a parent hands in for the child, where the institute allows it', async ({
  institute,
  openAs,
  page,
}) => {
  const copy = copyOf(institute, 'My favourite poem');
  // Collects in whose name each request to the assignment addresses is posted. The file itself
  // goes elsewhere, so the list stays empty as long as only the file has been tried.
  const ids: unknown[] = [];
  page.on('request', (request) => {
    if (!request.url().includes('/v1/assignment/') || request.method() !== 'POST') return;
    ids.push((request.postDataJSON() as { user_id: string }).user_id);
  });
  const { menus } = institute.records(makeMenus).Parent;
  menus.AssignmentUpload = 'disabled';
  await openAs('parent');
  await button(page, 'ASSIGNMENT').click();
  await open(page, 'My favourite poem');
  await expect(screen(page).getByPlaceholder('Write a comment')).toBeVisible();
  await expect(chooser(page)).toHaveCount(0);

  // The menu is changed in the institute's records, and the app is opened anew so that it reads
  // them again.
  menus.AssignmentUpload = 'enabled';
  await openAs('parent');
  await button(page, 'ASSIGNMENT').click();
  await open(page, 'My favourite poem');
  await chooser(page).setInputFiles(file);

  // Without its file nothing is posted, and a refusal keeps the file.
  await page.route('**/files/**', (route) => route.abort());
  await button(page, 'Submit').click();
  await closeAlert(page, 'The server gave no answer');
  expect(ids).toEqual([]);
  await page.unroute('**/files/**');
  // The refusal lies in the body, while the response itself has HTTP status 200. So the app has to
  // look at the `status` field, here a string and in another test a number.
  const refusal = { status: '400', message: 'Too late.' };
  await page.route('**/assignment/upload', (route) => route.fulfill({ json: refusal }));
  await button(page, 'Submit').click();
  await closeAlert(page, 'Too late.');
  await expect(screen(page).getByText(file.name)).toBeVisible();
  await page.unroute('**/assignment/upload');
  await button(page, 'Submit').click();
  await closeAlert(page, 'It is handed in.');
  await open(page, 'My favourite poem');
  await expect(screen(page).getByText('by Vasudha Hegde')).toBeVisible();
  // Though three tries were made, the file is listed once.
  expect([...copy.files.values()]).toEqual([file.name]);
  await comment(page, 'She wrote it herself');
  await closeAlert(page, 'Your comment is posted.');
  const child = copy.student.uniqueId;
  // The refused upload, the accepted upload and the submission are posted for the child. The
  // comment comes last and bears the parent's own id, as a parent speaks for himself.
  expect(ids).toEqual([child, child, child, JSON.parse((await stored(page, 'uniqueid'))!)]);
});

test('what is true by now shows after a lost answer and after a refusal', async ({
  institute,
  openAs,
  page,
}) => {
  // Both are live records: changing them below plays the part of the institute or of another
  // person.
  const [poem, equations] = ['My favourite poem', 'Linear equations'].map((name) =>
    copyOf(institute, name),
  );
  await openAs('student');
  await button(page, 'ASSIGNMENT').click();
  await open(page, 'My favourite poem');
  await chooser(page).setInputFiles(file);
  // The file has arrived, but nobody has handed it in.
  await page.route('**/assignment/submit', (route) => route.abort(), { times: 1 });
  await button(page, 'Submit').click();
  await closeAlert(page, 'it may have arrived');
  await expect(button(page, 'Submit')).toBeEnabled();
  await expect(screen(page)).not.toContainText('What was handed in');
  // This time the submission counts as arrived and only its answer is lost. The app sees the same
  // failure as before, so it can tell the two cases apart only by asking again how the work
  // stands.
  await page.route('**/assignment/submit', (route) => {
    poem.submittedOn = '2026-01-02';
    return route.abort();
  });
  await button(page, 'Submit').click();
  await closeAlert(page, 'it may have arrived');
  await expect(screen(page).getByText('2026-01-02')).toBeVisible();
  await expect(chooser(page)).toHaveCount(0);
  // Nobody else has done it.
  expect(await toast(page).count()).toBe(0);
  await back(page);

  // A parent was quicker.
  await open(page, 'Linear equations');
  await chooser(page).setInputFiles(file);
  // Set after the form was opened, so that the form is out of date when it is sent. The refusal
  // must lead to a list that shows the new state.
  equations.submittedOn = '2026-01-03';
  const refusal = { status: 400, message: 'It is handed in already.' };
  await page.route('**/assignment/upload', (route) => route.fulfill({ json: refusal }));
  await button(page, 'Submit').click();
  await closeAlert(page, 'It is handed in already.');
  await expect(card(page, 'Linear equations')).toContainText('Handed in');

  await open(page, 'Fractions in the kitchen');
  // The comments must be on the screen before the record is emptied, or there would be no card
  // left to delete.
  await settled(page);
  copyOf(institute, 'Fractions in the kitchen').comments = [];
  await act(screen(page).locator('app-comment-list app-record-card').last(), 'Delete');
  await closeAlert(page, 'This comment is gone already.');
  await open(page, 'Fractions in the kitchen');
  await expect(screen(page).locator('app-comment-list app-record-card')).toHaveCount(0);
});

test('nothing is handed in once its form was left while the file was on its way', async ({
  openAs,
  page,
}) => {
  const sent = posts(page, '/assignment/upload');
  // The file travels by PUT and the hand-in by POST, which tells the two apart here.
  const isUpload = (request: Request) => request.method() === 'PUT';
  const arrive = await hold(page, '**/files/**');
  await openAs('student');
  await button(page, 'ASSIGNMENT').click();
  await open(page, 'My favourite poem');
  await chooser(page).setInputFiles(file);
  await Promise.all([page.waitForRequest(isUpload), button(page, 'Submit').click()]);
  // Listening has to begin before the screen is left, because leaving is what breaks off the
  // upload.
  const stopped = page.waitForEvent('requestfailed', isUpload);
  await leaveUnsent(page);
  await stopped;
  await movedIn(page, 2);
  // Released only after the form is gone. A hand-in that still followed the file would show up in
  // `sent` once the page has settled.
  arrive();
  await settled(page);
  expect(sent).toEqual([]);
  await expect(alert(page)).toHaveCount(0);
});

test('whoever hands in and goes on finds no second form', async ({ openAs, page }) => {
  // Two requests are held one after the other, so the test can act first while the file is on its
  // way and then while the submission waits for its answer.
  const arrive = await hold(page, '**/files/**');
  const answer = await hold(page, '**/assignment/submit');
  await openAs('student');
  await button(page, 'ASSIGNMENT').click();
  await open(page, 'My favourite poem');
  await chooser(page).setInputFiles(file);
  await button(page, 'Submit').click();
  await back(page);
  const question = alert(page).filter({ hasText: 'has not been sent yet' });
  await question.waitFor();
  // Whoever agrees after that would find it sent.
  const submitted = page.waitForRequest('**/assignment/submit');
  // With the file there, the submission goes out and the open question is no longer true. It must
  // vanish by itself, and leaving now brings a different text.
  arrive();
  await submitted;
  await expect(question).toHaveCount(0);
  await leaveUnsent(page, 'What you have sent is on its way.');
  await open(page, 'My favourite poem');
  // The answer is still held, so the reopened form knows of the running submission and can't send
  // a second one. Once the answer comes, the same screen turns into the view of the finished work.
  await expect(button(page, 'Submit')).toBeDisabled();
  answer();
  await closeAlert(page, 'It is handed in.');
  await expect(chooser(page)).toHaveCount(0);
  await expect(screen(page).getByText('What was handed in')).toBeVisible();
});

test('whoever opens it from an old list finds it as it is', async ({ institute, openAs, page }) => {
  await openAs('student');
  await button(page, 'ASSIGNMENT').click();
  // The list has to be loaded before the record changes; otherwise it would already know of the
  // hand-in and not be old.
  await card(page, 'My favourite poem').waitFor();
  copyOf(institute, 'My favourite poem').submittedOn = '2026-01-02';
  await open(page, 'My favourite poem');
  await expect(screen(page).getByText('2026-01-02')).toBeVisible();
  await expect(chooser(page)).toHaveCount(0);
});

test('a parent and a child hand in the same work, and the teacher finds what both sent', async ({
  openAs,
  openBeside,
  page,
}) => {
  await openAs('student');
  const beside = await openBeside('parent');
  // Both forms are opened and filled before either is sent, so the second is sent from a screen
  // that knows nothing of the first. It must add its file and not replace the other.
  for (const [each, name] of [
    [page, 'poem.txt'],
    [beside, 'copy.txt'],
  ] as const) {
    await button(each, 'ASSIGNMENT').click();
    await open(each, 'My favourite poem');
    await chooser(each).setInputFiles({ ...file, name });
  }
  for (const each of [page, beside]) {
    await button(each, 'Submit').click();
    await closeAlert(each, 'It is handed in.');
  }

  await openAs('employee');
  await button(page, 'ASSIGNMENT').click();
  await openTab(page, 'By subject');
  await open(page, 'My favourite poem');
  const opened = page.context().waitForEvent('page');
  await button(page, 'poem.txt, copy.txt').click();
  const work = await opened;
  // Given a list, the check wants exactly these two links in this order, which is the order of
  // handing in.
  await expect(work.getByRole('link')).toHaveText(['poem.txt', 'copy.txt']);
  await work.getByRole('link', { name: 'copy.txt' }).click();
  await expect(work.getByText('The rain')).toBeVisible();
});

test('a question about homework leads the teacher to it before anybody has handed it in', async ({
  institute,
  openAs,
  page,
}) => {
  const assignments = institute.records(makeAssignments);
  const given = assignments.all.find(({ name }) => name === 'Linear equations')!;
  // Taken before the list is emptied in place. "Riddles" then stands alone, with copies that
  // nobody has handed in and without a lesson, which is why the notification must lead to "By
  // subject".
  const { students } = given.section;
  assignments.all.length = 0;
  assignments.set({ ...given, name: 'Riddles', lesson: undefined }, students);
  await openAs('student');
  await button(page, 'ASSIGNMENT').click();
  await open(page, 'Riddles');
  await comment(page, 'How many?');
  await closeAlert(page, 'Your comment is posted.');

  await openAs('employee');
  await button(page, 'NOTIFICATION').click();
  await screen(page).getByText('Ananya Hegde wrote about "Riddles"').click();
  await expect(tab(page, 'By subject')).toHaveAttribute('aria-selected', 'true');
  await open(page, 'Riddles');
  await expect(screen(page).getByText('How many?')).toBeVisible();
});

test('a notification leads to where work was handed in last', async ({
  institute,
  openAs,
  page,
}) => {
  const rivers = institute
    .records(makeAssignments)
    .all.find(({ name }) => name === 'Rivers of our state')!;
  // A date this late makes it the newest hand-in of all.
  rivers.copies[0].submittedOn = '2099-01-01';
  await openAs('employee');
  await button(page, 'NOTIFICATION').click();
  await screen(page).getByText('8 have handed in').click();
  await expect(tab(page, 'By subject')).toHaveAttribute('aria-selected', 'true');
});

test('an employee deletes what nobody has begun, and the lists outlast a lost network', async ({
  institute,
  openAs,
  page,
}) => {
  const assignments = institute.records(makeAssignments);
  const given = assignments.all.find(({ name }) => name === 'Linear equations')!;
  const { students } = given.section;
  for (const name of ['New one', 'Newer one']) assignments.set({ ...given, name }, students);
  await openAs('employee');
  await button(page, 'ASSIGNMENT').click();
  await expect(card(page, 'Linear equations').getByLabel('More')).toHaveCount(0);
  // Confirms the question but doesn't wait for the outcome, since one deletion succeeds and the
  // other is refused.
  const remove = async (name: string) => {
    await act(card(page, name), 'Delete');
    await expect(alert(page)).toContainText('Delete this assignment?');
    await expect(alert(page)).toContainText(name);
    await alert(page).getByRole('button', { name: 'OK' }).click();
  };
  await remove('Newer one');
  await expect(card(page, 'Newer one')).toHaveCount(0);
  // Counts on `set` putting the newest in front: with "Newer one" deleted, the first entry is "New
  // one". The list on the screen still offers to delete it, so the refusal has to come from the
  // institute.
  assignments.all[0].copies[0].submittedOn = '2026-01-01';
  await remove('New one');
  await closeAlert(page, 'Somebody has handed in their work meanwhile.');

  await open(page, 'New one');
  await expect(screen(page).getByPlaceholder('Write a comment')).toBeInViewport({ ratio: 1 });
  // Going back asks for the list again, which now fails. The cards loaded earlier must stay, with
  // only a toast to tell of it.
  await turn(page, 'offline');
  await back(page);
  await expect(toast(page)).toContainText('Check your network');
  await expect(card(page, 'New one')).toBeVisible();
  await turn(page, 'online');

  // Without a choice the new one is for a subject.
  await button(page, 'New assignment').click();
  await popover(page).getByRole('button', { name: 'Close' }).click();
  await expect(list(page, 'Subject')).toBeVisible();
  await expect(list(page, 'Lesson')).toHaveCount(0);
});

test('a new assignment is not begun where another screen has come meanwhile', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await button(page, 'ASSIGNMENT').click();
  await button(page, 'New assignment').click();
  await expect(popover(page).getByText('By subject')).toBeVisible();
  // Opened by its name, as the popover lies over whatever could be clicked. The popover must close
  // without counting as a choice, for that would begin a form.
  await openScreen('ExamPage');
  await expect(popover(page)).toHaveCount(0);
  await movedIn(page, 3);
  // One step back reaches the list, which shows that no form was put in between.
  await back(page);
  await expect(button(page, 'New assignment')).toBeVisible();
});

test('who takes no lessons finds no assignments', async ({ openAs, openScreen, page }) => {
  await openAs('admin');
  await openScreen('AssignmentPage');
  await expect(screen(page).getByText('There are no assignments.')).toBeVisible();
});

test('a list that did not come can be asked for again', async ({ openAs, page }) => {
  // In place before the app opens, so that the very first request for the list fails. It is lifted
  // before "Try again", which then has to fetch the list itself.
  await page.route('**/student-guardian/assignments/*', (route) => route.abort());
  await openAs('student');
  await button(page, 'ASSIGNMENT').click();
  await closeAlert(page, 'The server gave no answer');
  await page.unroute('**/student-guardian/assignments/*');
  await button(page, 'Try again').click();
  await expect(card(page, 'Linear equations')).toBeVisible();
});
