/*
 * Plays posts, comments and the log of who signed in and out, in several roles that share one
 * model. A post travels from an employee's form through the approval to the readers, and the tests
 * read or alter the model's records to check the result or to act as somebody else. Many steps are
 * refused first and then repeated, so that what was typed or shown can be compared before and
 * after. Answers can also be held back, to see what the page does while it waits. The small
 * helpers for the modal further down serve the three tests about the log.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { makeActivities } from '../institute/model/activities.ts';
import { makeMenus } from '../institute/model/menus.ts';
import { makeVisits } from '../institute/model/visits.ts';
import { expect, test } from './app.ts';
import {
  act,
  alert,
  back,
  button,
  choose,
  closeAlert,
  hold,
  leaveUnsent,
  movedIn,
  openTab,
  posts,
  refusal,
  screen,
  switchInstitute,
  toast,
} from './page.ts';

/**
 * Name and type say QuickTime, while the bytes are those of the mp4 sample. Addresses relative to
 * import.meta.url find the samples from whatever folder the tests are started in. The length of
 * the buffer is needed again when the video is shared.
 */
const video = {
  name: 'Swing.MOV',
  mimeType: 'video/quicktime',
  buffer: readFileSync(new URL('../institute/samples/pendulum.mp4', import.meta.url)),
};
const photo = {
  name: 'wall.jpg',
  mimeType: 'image/jpeg',
  buffer: readFileSync(new URL('../institute/samples/water-cycle.jpg', import.meta.url)),
};
/**
 * hasText finds a part of the text in either case, so one telling word of a caption is enough.
 */
const post = (page: Page, text: string) => screen(page).locator('app-post', { hasText: text });
const comments = (page: Page) => screen(page).locator('app-record-card');

/**
 * Waits for the chooser before the tap, since the event can come while the click is still going
 * on. The preview has the file's name as its alternative text, and waiting for it makes sure that
 * the form holds the file before a caller taps "Post".
 */
async function attach(page: Page, file: typeof video) {
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Photo or video').click();
  await (await chooser).setFiles(file);
  await expect(screen(page).getByAltText(file.name)).toBeVisible();
}

test('a teacher posts a video to a class, an administrator lets it out, and a student reacts', async ({
  institute,
  openAs,
  page,
}) => {
  // It signs in four times and uploads a video, so it gets 90 seconds.
  test.setTimeout(90_000);
  await openAs('employee');
  await button(page, 'ACTIVITY').first().click();
  await movedIn(page, 2);
  await button(page, 'New post').click();
  await movedIn(page, 3);
  await screen(page).getByLabel('Caption').fill('It swings');
  // The form names one gap at a time: first the missing file, and once there is one, the missing
  // choice of who shall see the post.
  await button(page, 'Post').click();
  await closeAlert(page, 'Please upload an image.');
  await attach(page, photo);
  // A post has one file. The video takes the place of the photo, whose preview must then be gone.
  await attach(page, video);
  await expect(screen(page).getByAltText(photo.name)).toHaveCount(0);
  await button(page, 'Post').click();
  await closeAlert(page, 'Please select your post preference');
  await choose(screen(page), 'Class 8(A)');
  await button(page, 'Post').click();
  await closeAlert(page, 'Your post waits for approval.');
  await movedIn(page, 2);
  const film = post(page, 'It swings').locator('video');
  // It is not enough that the new post exists somewhere in the list: the author has to land where
  // it can be seen.
  await expect(film).toBeInViewport();

  await openAs('student');
  await button(page, 'ACTIVITY').click();
  // The older post has to be there first, or the absence of the new one would prove no more than
  // that the list is still loading.
  await expect(post(page, 'kabaddi')).toBeVisible();
  await expect(post(page, 'It swings')).toHaveCount(0);
  await openAs('admin');
  await button(page, 'ACTIVITY').click();
  const corner = post(page, 'reading corner');
  await expect(corner).toContainText('Pending');
  // Another administrator was quicker.
  institute.records(makeActivities).find(({ id }) => id === 6)!.state = 'Rejected';
  // The page still says Pending, though the model already says Rejected. The tap must not overturn
  // the other decision: the card takes over the newer state and loses its button.
  await corner.getByRole('button', { name: 'Approve' }).click();
  await expect(corner).toContainText('Rejected');
  await expect(corner.getByRole('button', { name: 'Approve' })).toHaveCount(0);
  // This refusal holds until unroute, so the same tap fails first and succeeds afterwards.
  await page.route('**/approval/activity', refusal);
  await post(page, 'It swings').getByRole('button', { name: 'Approve' }).click();
  await closeAlert(page, 'Not today.');
  await page.unroute('**/approval/activity');
  await post(page, 'It swings').getByRole('button', { name: 'Approve' }).click();
  await closeAlert(page, 'The post is out.');
  await expect(post(page, 'It swings').getByText('Approved')).toBeVisible();

  // An init script runs at each later page load, before the app's own code, so it has to be added
  // before the next sign-in. The replaced share function writes the text, the file's name and its
  // size into the title, where the test can read them.
  await page.addInitScript(() => {
    navigator.canShare = () => true;
    navigator.share = ({ text, files } = {}) => {
      const [file] = files ?? [];
      document.title = `${text}: ${file.name}, ${file.size}`;
      return Promise.resolve();
    };
  });
  await openAs('student');
  // The notification leads to the tab where the post stands.
  await page.getByRole('button', { name: /^notification/i }).click();
  await page.locator('app-notifications ion-item', { hasText: 'It swings' }).click();
  const shown = post(page, 'It swings');
  await expect(shown).toBeInViewport();
  // The number is part of the button's name, so finding "Likes 1" proves the new count, and
  // aria-pressed that the like is the student's own.
  await shown.getByRole('button', { name: 'Likes 0' }).click();
  await expect(shown.getByRole('button', { name: 'Likes 1' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await shown.getByRole('button', { name: 'Likes 1' }).click();
  await expect(shown.getByRole('button', { name: 'Likes 0' })).toBeVisible();
  // A refused like must not stay counted: after the toast the button reads "Likes 0", as it did
  // before the tap.
  await page.route('**/activity/like', refusal);
  await shown.getByRole('button', { name: 'Likes 0' }).click();
  await expect(toast(page)).toHaveText('Unable to like. Please try after some time.');
  await expect(shown.getByRole('button', { name: 'Likes 0' })).toBeVisible();
  await shown.getByRole('button', { name: 'Share' }).click();
  // The file that is shared has the name and the length of the one that the teacher chose.
  await expect(page).toHaveTitle(`It swings: ${video.name}, ${video.buffer.length}`);
});

test('users write, change and delete their comments; a refused one is not lost', async ({
  openAs,
  page,
}) => {
  await openAs('parent');
  await button(page, 'ACTIVITY').click();
  await post(page, 'trees').getByRole('button', { name: 'Comments 0' }).click();
  await movedIn(page, 3);
  await expect(screen(page).getByText('There are no comments yet.')).toBeVisible();
  const field = screen(page).getByPlaceholder('Write a comment');
  await field.fill('How lovely');
  await page.route('**/activity/comment', refusal);
  await button(page, 'Send').click();
  await closeAlert(page, 'Not today.');
  // The field may be emptied only when the comment has been accepted. A refusal leaves the words
  // where they are and adds no card.
  await expect(field).toHaveValue('How lovely');
  await expect(comments(page)).toHaveCount(0);
  await page.unroute('**/activity/comment');

  // Until the list has come again, the comment stands there with the parent's own name.
  const answerList = await hold(page, '**/activity/comments/**');
  await button(page, 'Send').click();
  // The name alone would match the later text too, so this check has to come while the list is
  // still held back. The second one needs the role in brackets, which arrives with the list.
  await expect(comments(page)).toContainText(['Vasudha Hegde']);
  await expect(field).toHaveValue('');
  answerList();
  await expect(comments(page)).toContainText(['Vasudha Hegde (Parent)']);

  await act(comments(page), 'Change');
  await movedIn(page, 4);
  const text = screen(page).getByLabel('Write a comment');
  // Spaces alone keep "Save" locked, so a comment can't be turned into an empty one.
  await text.fill('  ');
  await expect(button(page, 'Save')).toBeDisabled();
  await text.fill('How green');
  await page.route('**/activity/edit-comment', refusal);
  await button(page, 'Save').click();
  await closeAlert(page, 'Not today.');
  // The screen for changing stays open after a refusal, with the new words in it. The accepted
  // attempt is what leads back to three screens.
  await expect(text).toHaveValue('How green');
  await page.unroute('**/activity/edit-comment');
  await button(page, 'Save').click();
  await movedIn(page, 3);
  await expect(comments(page)).toContainText(['How green']);

  // The delete request has an address of its own that goes on after its name, hence the two stars
  // at the end.
  await page.route('**/activity/delete-comment/**', refusal);
  await act(comments(page), 'Delete');
  await expect(toast(page)).toHaveText('Not today.');
  await expect(comments(page)).toHaveCount(1);
  await page.unroute('**/activity/delete-comment/**');
  // Another one is being written, and is not lost with it.
  await field.fill('And red?');
  await act(comments(page), 'Delete');
  await expect(comments(page)).toHaveCount(0);
  await expect(field).toHaveValue('And red?');
  await leaveUnsent(page, 'has not been sent yet');
  await movedIn(page, 2);
  // One comment was sent and one deleted, so the list of posts must be back at 0 and not keep the
  // 1 from in between.
  await expect(post(page, 'trees').getByRole('button', { name: 'Comments 0' })).toBeVisible();
});

test('a late answer undoes nothing that the user has done meanwhile', async ({
  institute,
  openAs,
  page,
}) => {
  // Gives the test the key to the like's answer: the route waits for likeAnswered, and answerLike
  // lets it go on at the chosen moment.
  const { promise: likeAnswered, resolve: answerLike } = Promise.withResolvers<void>();
  const likes: unknown[] = [];
  await page.route('**/activity/like', async (route) => {
    likes.push(route.request().postDataJSON());
    // The server does it at once, only its answer takes long.
    const trees = institute.records(makeActivities).find(({ id }) => id === 2)!;
    trees.likedBy = [...trees.likedBy, institute.person('student')];
    // A list that is loaded during this wait counts the like already, so the page must not add its
    // own on top of that.
    await likeAnswered;
    await route.fulfill({ json: { status: 200 } });
  });
  const answerComment = await hold(page, '**/activity/comment');
  await openAs('student');
  await button(page, 'ACTIVITY').click();
  await movedIn(page, 2);
  const like = post(page, 'trees').getByRole('button', { name: 'Likes' });
  await like.click();

  await post(page, 'trees').getByRole('button', { name: 'Comments 0' }).click();
  await movedIn(page, 3);
  const field = screen(page).getByPlaceholder('Write a comment');
  await field.fill('How lovely');
  await button(page, 'Send').click();
  // The first comment is still unanswered. If its answer emptied the field without a look at it,
  // these new words would be gone.
  await field.fill('And how green');
  answerComment();
  await expect(comments(page)).toContainText(['How lovely']);
  await expect(field).toHaveValue('And how green');

  await leaveUnsent(page);
  await movedIn(page, 2);
  // One like from before and the student's own make 2. The list has been loaded again in the
  // meantime, and 3 would mean that the like was counted twice.
  await expect(like).toHaveAccessibleName('Likes 2');
  // The lock outlives the way to the comments and back. Without it a second tap could send the
  // opposite request before the first one is answered.
  await expect(like).toBeDisabled();
  answerLike();
  // A further tap counts once the answer has come: it takes the like back.
  await expect(like).toBeEnabled();
  await like.click();
  // The second request may go out a moment after the click, so poll looks again until it is there.
  // The lists must be equally long, so a like that was sent twice would show: 1 gives it, -1 takes
  // it back.
  await expect.poll(() => likes).toMatchObject([{ likes: 1 }, { likes: -1 }]);
});

test('employees delete their own posts, and those of the administration all', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await openScreen('BatchwiseActivitiesPage');
  await expect(post(page, 'kabaddi')).toBeVisible();
  // Someone else's post has no menu for this employee, while the one in the other tab, further
  // down, has it.
  await expect(post(page, 'kabaddi').getByLabel('More')).toHaveCount(0);
  await openTab(page, 'For classes');
  await expect(post(page, 'solar system').getByLabel('More')).toBeVisible();

  // The designation decides who may delete other people's posts. The word stands in capitals and
  // behind another one here, and still has to count. The new sign-in lets the page learn of it.
  institute.employee('employee').designation = 'Office ADMINISTRATOR';
  await openAs('employee');
  await openScreen('BatchwiseActivitiesPage');
  const remove = async () => {
    await act(post(page, 'kabaddi'), 'Delete');
    await alert(page).getByRole('button', { name: 'OK' }).click();
  };
  await page.route('**/activity/delete/**', refusal);
  await remove();
  await expect(toast(page)).toHaveText('Not today.');
  await expect(post(page, 'kabaddi')).toBeVisible();
  await page.unroute('**/activity/delete/**');
  await remove();
  await expect(post(page, 'kabaddi')).toHaveCount(0);
});

test('a post goes to everybody or to one class, as the form shows', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // With the approval switched off a post is out at once, so the alert at the end differs from the
  // one about waiting.
  institute.records(makeMenus).Admin.visitor_settings.activity_approve = 'disabled';
  await openAs('employee');
  await openScreen('CreateActivityPage');
  await screen(page).getByLabel('Caption').fill('A wall');
  await attach(page, photo);
  await choose(screen(page), 'Class 8(A)');
  const everybody = screen(page).getByRole('checkbox', { name: 'For everybody' });
  // Ticking this takes the choice of a class away, and a second tap brings it back empty. "Class
  // 8(A)" from before is forgotten, so "Post" asks for a preference instead of using a class that
  // nobody sees any more.
  await everybody.click();
  await expect(screen(page).locator('ion-select')).toHaveCount(0);
  await everybody.click();
  await expect(screen(page).locator('ion-select')).toHaveJSProperty('value', '');
  await button(page, 'Post').click();
  await closeAlert(page, 'Please select your post preference');
  await everybody.click();
  await button(page, 'Post').click();
  await closeAlert(page, 'Your post is out.');
  // The newest post is the first record. It has no section, although a class had been chosen at
  // the start.
  expect(institute.records(makeActivities)[0]).toMatchObject({
    caption: 'A wall',
    section: undefined,
  });

  await movedIn(page, 1);

  // Who teaches no class can only write to everybody.
  await page.route('**/employee/active-class/*', refusal);
  // No class can be offered after that refusal. The post then goes out without a tap on "For
  // everybody", as there is nothing else to choose.
  await openScreen('CreateActivityPage');
  await screen(page).getByLabel('Caption').fill('Another wall');
  await attach(page, photo);
  await button(page, 'Post').click();
  await closeAlert(page, 'Your post is out.');
});

test('a picture that posts can’t show goes out as one that they can, or is refused', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await openScreen('CreateActivityPage');
  // Both pictures come with the same general type, so the type can't tell the page which of them
  // it is able to show.
  const choosePicture = async (name: string, content: string) => {
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Photo or video').click();
    const buffer = Buffer.from(content, 'base64');
    await (await chooser).setFiles({ name, mimeType: 'image/*', buffer });
  };
  await choosePicture('Dot.webp', 'UklGRhoAAABXRUJQVlA4TA0AAAAvAAAAEAcQERGIiP4HAA==');
  await expect(screen(page).getByAltText('Dot.jpg')).toBeVisible();
  // This one can't be turned into a picture that posts show, so it is turned down. The dot chosen
  // before stays attached and is what the post goes out with.
  await choosePicture('IMG_0001.HEIC', 'AAAA');
  await closeAlert(page, 'Please choose another file.');
  await screen(page).getByLabel('Caption').fill('A dot');
  await screen(page).getByRole('checkbox', { name: 'For everybody' }).click();
  await button(page, 'Post').click();
  await closeAlert(page, 'Your post waits for approval.');
  const { media } = institute.records(makeActivities)[0];
  expect(media).toContain('Dot.jpg');
  // A new ending would not prove a new format, so the uploaded file is fetched and its content
  // type compared too.
  expect((await fetch(media)).headers.get('content-type')).toBe('image/jpeg');
});

test('on a wide window a post shows with its text and buttons', async ({ openAs, page }) => {
  // On a window that is wider than high, a picture as wide as the page could push the buttons out
  // of sight. That is why the check is for the viewport and not for mere visibility.
  await page.setViewportSize({ width: 1280, height: 800 });
  await openAs('student');
  await button(page, 'ACTIVITY').click();
  await movedIn(page, 2);
  await expect(post(page, 'kabaddi').getByRole('button', { name: 'Share' })).toBeInViewport();
});

test('a video stops as soon as something else lies over it', async ({ openAs, page }) => {
  await openAs('student');
  await button(page, 'ACTIVITY').click();
  await movedIn(page, 2);
  const shown = post(page, 'pendulum');
  const video = shown.locator('video');
  const play = () =>
    video.evaluate((element: HTMLVideoElement) => {
      // Browsers let a muted video start without a tap. The loop matters for the check: a video
      // that reaches its end is paused as well, which would look as if the page had stopped it.
      element.muted = element.loop = true;
      return element.play();
    });
  await openTab(page, 'For classes');
  await play();
  await openTab(page, 'For everybody');
  await expect(video).toHaveJSProperty('paused', true);
  await openTab(page, 'For classes');
  await play();
  // Holds on to this very element. The locator searches the screen in front, which is the one with
  // the comments after the next tap, and would no longer find the video beneath.
  const player = await video.elementHandle();
  await shown.getByRole('button', { name: 'Comments' }).click();
  await movedIn(page, 3);
  await page.waitForFunction((element) => (element as HTMLVideoElement).paused, player);
});

test('on Android a sheet asks first, since its chooser has no camera', async ({
  openAs,
  openScreen,
  page,
}) => {
  const playPhone = { platform: 'android', version: '1.0', packageName: 'velo.test' } as const;
  await openAs('employee', { playPhone });
  await openScreen('CreateActivityPage');
  for (const [source, accept] of [
    ['Choose a file', ''],
    ['Record a video', 'video/*'],
  ]) {
    // Two quick taps must open one sheet. If there were two, one would be left after the choice,
    // and the count of zero at the end would fail.
    await button(page, 'Photo or video').dblclick();
    const chooser = page.waitForEvent('filechooser');
    await page.locator('ion-action-sheet').getByRole('button', { name: source }).click();
    expect(await (await chooser).element().getAttribute('accept')).toBe(accept || null);
    await (await chooser).setFiles(video);
    await expect(screen(page).getByAltText(video.name)).toBeVisible();
    await expect(page.locator('ion-action-sheet')).toHaveCount(0);
  }
});

/**
 * Finds a button of the modal by its whole name, the kinds of users as well as "Apply".
 */
const kind = (page: Page, name: string) =>
  page.locator('ion-modal').getByRole('button', { name, exact: true });
const filter = (page: Page, label: string) =>
  page.locator('ion-modal app-choice-field', { hasText: label });
/**
 * The modal covers the list and the button that opens it, so the next step has to wait until it is
 * gone.
 */
async function apply(page: Page) {
  await kind(page, 'Apply').click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

test('employees see who signed in and out, and narrow it down to one person', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const visits = institute.records(makeVisits);
  const [classmate] = institute.student('student').section.students;
  // Gives this student one known entry, in place before the log is opened. Narrowed down to that
  // person, the log must then show one card, and it says "signed out".
  visits.push({ person: classmate, at: '2026-01-01 08:00', isSignOut: true });
  const asked = posts(page, '/activity/log');
  await openAs('employee');
  await openScreen('ParentActivityFeedsPage');
  const entries = screen(page).locator('app-log-card');
  await expect(entries).toHaveCount(visits.length);
  const narrow = () => screen(page).getByRole('button', { name: 'Narrow down' }).click();

  await narrow();
  await kind(page, 'Students').click();
  await choose(filter(page, 'Class'), 'Class 8(A)');
  await apply(page);
  await expect(entries).not.toContainText(['Employee']);
  await narrow();
  await choose(filter(page, 'User'), classmate.fullName);
  await apply(page);
  await expect(entries).toHaveCount(1);
  await expect(entries).toContainText('signed out');

  // Another class has other people, and so has another kind of user.
  await narrow();
  const person = filter(page, 'User').locator('ion-select');
  await expect(person).toHaveJSProperty('value', classmate.uniqueId);
  // The person belongs to the class chosen before. If the choice stayed, the page would ask for
  // somebody who is not in this class.
  await choose(filter(page, 'Class'), 'Class 1(A)');
  await expect(person).toHaveJSProperty('value', '');
  await kind(page, 'Parents').click();
  // The last kind that was tapped counts. The class chosen for the students no longer belongs to
  // it, so batch_id goes out empty below.
  await kind(page, 'Administration').click();
  await apply(page);
  await expect(entries.first()).toContainText('Admin');
  const user_id = institute.employee('employee').uniqueId;
  // The first request, from opening the log, and the last one differ in their type alone. Neither
  // a class nor a person may be left over from the steps in between.
  const all = { user_id, batch_id: '', selected_user_id: '' };
  expect(asked.at(0)).toEqual({ ...all, type: 1 });
  expect(asked.at(-1)).toEqual({ ...all, type: 5 });

  // A class without entries locks nothing but the choice of a person.
  await page.route('**/activity/log', refusal);
  await narrow();
  await kind(page, 'Students').click();
  await choose(filter(page, 'Class'), 'Class 1(A)');
  await apply(page);
  await expect(screen(page).getByText('Nothing was found.')).toBeVisible();
  await expect(screen(page)).toContainText('Students, Class 1(A)');
  await narrow();
  await choose(filter(page, 'Class'), 'Class 8(A)');
  await page.unroute('**/activity/log');
  // Unlike the refusal before, an aborted request brings no answer at all. The page says so and
  // keeps the old heading, since the entries for the new class never came. The routes are
  // exchanged before "Apply", which sends the request.
  await page.route('**/activity/log', (route) => route.abort());
  await apply(page);
  await closeAlert(page, 'The server gave no answer.');
  // What stands there is still that of the other class.
  await expect(screen(page)).toContainText('Students, Class 1(A)');
});

test('administrators narrow the log down by class or by department', async ({
  openAs,
  openScreen,
  page,
}) => {
  const asked = posts(page, '/setup/activity-log');
  await openAs('admin');
  await openScreen('AdminActivityFeedPage');
  const entries = screen(page).locator('app-log-card');
  await expect(entries.first()).toContainText('signed in');
  const narrow = () => button(page, 'Narrow down').click();
  await narrow();
  await kind(page, 'Employees').click();
  await choose(filter(page, 'Department'), 'Mathematics');
  await apply(page);
  await expect(entries).toHaveCount(2);

  await narrow();
  // This modal starts with "All" again after "Employees" was applied, whereas the employees' own
  // log keeps its last choice.
  await expect(kind(page, 'All')).toHaveAttribute('aria-pressed', 'true');
  await kind(page, 'Employees').click();
  await choose(filter(page, 'Department'), 'Hostel');
  // What can't be seen any more does not filter.
  await kind(page, 'Students').click();
  await apply(page);
  await expect(entries.first()).toContainText('Student');
  await narrow();
  await page.locator('ion-modal').getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  const empty = { user_id: 'A4001', batch_id: '', department_id: '' };
  // Three entries and no more: one from opening the log and one for each "Apply". Closing the
  // modal sends nothing, and the department "Hostel" is left out because students were chosen
  // after it.
  expect(asked).toMatchObject([
    { ...empty, user_type: 1 },
    { user_type: 5, batch_id: '', department_id: '1' },
    { ...empty, user_type: 2 },
  ]);
});

test('after an institute switch the posts and the log begin anew', async ({
  domain,
  openInGroup,
  openScreen,
  page,
}) => {
  await openInGroup('employee');
  await openScreen('ParentActivityFeedsPage');
  await button(page, 'Narrow down').click();
  await kind(page, 'Parents').click();
  await apply(page);
  // The log, narrowed down to parents, now lies beneath the posts. The switch has to renew this
  // hidden screen too, not just the one in front.
  await openScreen('BatchwiseActivitiesPage');
  await expect(post(page, 'kabaddi')).toBeVisible();
  const there = `http://${domain}-north-v1.localhost*/**`;
  // While the other institute's list is held back, the old posts must already be gone, or they
  // would stand under the wrong institute's name.
  const answer = await hold(page, `${there}/activity/list/*`);
  await switchInstitute(page);
  await expect(post(page, 'kabaddi')).toHaveCount(0);
  answer();
  await expect(post(page, 'kabaddi')).toBeVisible();
  // Listens before the way back, since the log asks again when its screen returns. Type 1 without
  // a class shows that the choice of parents has not come along.
  const log = page.waitForRequest(`${there}/activity/log`);
  await back(page);
  expect((await log).postDataJSON()).toMatchObject({ type: 1, batch_id: '' });
  await expect(screen(page).locator('app-log-card').first()).toBeVisible();
});
