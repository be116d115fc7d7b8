/*
 * Tests that leave a request open, move to another screen, institute or user, and then let the
 * answer come. Typically hold stops a route and hands back a function, the page taps and goes
 * away, and calling that function releases the request. What counts afterwards is the records of
 * the demo institutes, the requests that went out, or what the user is shown. The hold has to
 * stand before the tap, or the answer could arrive before the user has left. Absences are checked
 * late, after something that proves the answer has been dealt with.
 */
import type { Page, Route } from '@playwright/test';
import { attendanceBook } from '../institute/model/attendance.ts';
import { makeChats } from '../institute/model/chats.ts';
import { day } from '../institute/model/dates.ts';
import { examBook } from '../institute/model/exams.ts';
import { makeVisits } from '../institute/model/visitors.ts';
import { expect, signIn, test } from './app.ts';
import {
  alert,
  answered,
  back,
  button,
  card,
  choose,
  closeAlert,
  fillInNews,
  hold,
  leaveUnsent,
  list,
  loadPhoto,
  movedIn,
  openTab,
  posts,
  refusal,
  screen,
  settled,
  switchInstitute,
  toast,
} from './page.ts';

// What becomes of a tap when the user goes on before its answer has come.

/** Sends messages, and is back on the home before the first is answered: it is once `answer()` runs. */
async function chatAndLeave(page: Page, messages: string[]) {
  // The chat is the third screen: the home, the list with its History tab, then the chat itself.
  // That is why the way back waits for 2 and then for 1. Without these waits the next tap could
  // hit a screen that is still moving.
  await button(page, 'CHAT').click();
  await openTab(page, 'History');
  await card(page, '').first().getByRole('button').first().click();
  await movedIn(page, 3);
  const answer = await hold(page, '**/chat/send/*');
  // Nothing here waits for an answer between two messages, so the second is written while the
  // first is still held.
  for (const text of messages) {
    await screen(page).getByPlaceholder('Type a message').fill(text);
    await button(page, 'Send').click();
  }
  await back(page);
  await movedIn(page, 2);
  await back(page);
  await movedIn(page, 1);
  return answer;
}

test('what waits for its turn goes to the institute where it was written', async ({
  demo,
  domain,
  openInGroup,
  page,
}) => {
  await openInGroup('employee');
  const answer = await chatAndLeave(page, ['Dear all,', 'good morning']);
  await switchInstitute(page);
  // The second message goes out only once the first is answered, by which time the page shows the
  // other institute. The wait is set up before answer() runs, since a request that leaves earlier
  // than its listener is missed.
  const second = page.waitForRequest((request) => !!request.postData()?.includes('good morning'));
  answer();
  await answered(await second);
  // Reads the two newest texts of one institute, so chats that were there before do not matter.
  // For north it is enough to look for the second message, as that is the one sent after the
  // switch.
  const texts = (name: string) =>
    demo
      .institute(`${domain}-${name}`)
      .records(makeChats)
      .slice(-2)
      .map(({ text }) => text);
  expect(texts('south')).toEqual(['Dear all,', 'good morning']);
  expect(texts('north')).not.toContain('good morning');
  await expect(alert(page)).toHaveCount(0);
});

test('attendance reaches the institute where it was taken', async ({
  demo,
  domain,
  openInGroup,
  page,
}) => {
  // Counts how many of the employee's first two sections have attendance for today. The result
  // lies between 0 and 2: south has to reach 2 for the two classes submitted below, and north has
  // to stay at 0.
  const taken = (name: string) => {
    const institute = demo.institute(`${domain}-${name}`);
    const sections = institute.sectionsOf(institute.employee('employee')).slice(0, 2);
    return sections.filter((section) => attendanceBook(institute).isTaken(section, day())).length;
  };
  await openInGroup('employee');
  await button(page, 'TAKE ATTENDANCE').click();
  await movedIn(page, 2);
  // One hold covers both classes, so neither submission is answered before the switch.
  const answer = await hold(page, '**/attendance/create/*');
  for (const section of ['Class 8(A)', 'Class 8(B)']) {
    await choose(screen(page).locator('app-choice-field'), section);
    await screen(page).locator('[aria-current]').click();
    await screen(page).getByRole('checkbox').first().click();
    await button(page, 'Submit').click();
    // Back to the second screen, where the next class can be chosen. The loop relies on starting
    // and ending at the same depth.
    await back(page);
    await movedIn(page, 2);
  }
  await switchInstitute(page);
  answer();
  // Polled, because the page shows nothing that tells when both requests have reached the records.
  // North is read only afterwards; read first, it would be 0 even if the attendance were about to
  // land there.
  await expect.poll(() => taken('south')).toBe(2);
  expect(taken('north')).toBe(0);
  await expect(alert(page)).toHaveCount(0);
});

// The same path with two endings: a refusal is an answer that says no, an abort is no answer at
// all. The user reads a different text for each, but the attendance has to be kept in both cases.
for (const { when, answers, says } of [
  { when: 'is refused', answers: refusal, says: 'Not today.' },
  { when: 'gets no answer', answers: (route: Route) => route.abort(), says: 'is kept here' },
]) {
  test(`attendance that ${when} after a switch is told, and waits where it was taken`, async ({
    openInGroup,
    page,
  }) => {
    await openInGroup('employee');
    await button(page, 'TAKE ATTENDANCE').click();
    await movedIn(page, 2);
    // The third argument decides how the held request ends once answer() runs, in place of going
    // through to the server.
    const answer = await hold(page, '**/attendance/create/*', answers);
    await choose(screen(page).locator('app-choice-field'), 'Class 8(A)');
    await screen(page).locator('[aria-current]').click();
    await button(page, 'Submit').click();
    await back(page);
    await movedIn(page, 2);
    await switchInstitute(page);
    answer();
    // The alert has to name the institute, because the page shows another one by now and the
    // message would otherwise seem to be about that.
    await expect(alert(page)).toContainText('Velo School South');
    await closeAlert(page, says);
    // Returning to the first institute shows that the class is still listed there as waiting, so
    // neither ending drops what was entered.
    await button(page, 'Velo School South').click();
    await expect(screen(page).locator('app-waiting-attendance')).toContainText('Class 8(A)');
  });
}

// For news the texts differ from those for attendance: without an answer nobody can tell whether
// the item was created, so the user hears that it may have arrived.
for (const { when, answers, says } of [
  { when: 'is refused', answers: refusal, says: 'Not today.' },
  { when: 'gets no answer', answers: (route: Route) => route.abort(), says: 'it may have arrived' },
  {
    when: 'comes after the end of the session there',
    // The end of the session stands in the body. Without a status of its own, fulfill answers with
    // HTTP 200, so the app has to read the JSON to notice it.
    answers: (route: Route) => route.fulfill({ json: { status: '401' } }),
    says: 'Your session has expired.',
  },
]) {
  test(`whoever has gone on to another institute hears of what ${when}`, async ({
    openInGroup,
    openScreen,
    page,
  }) => {
    await openInGroup('admin');
    await openScreen('AdminNewsCreatePage');
    await fillInNews(page, 'Sports day');
    const answer = await hold(page, '**/news/create**', answers);
    await button(page, 'Create').click();
    await leaveUnsent(page, 'is on its way');
    await movedIn(page, 1);
    await switchInstitute(page);
    answer();
    await expect(alert(page)).toContainText('Velo School South');
    await closeAlert(page, says);
    // The session that ended belongs to the institute the user has left. Once the page has come to
    // rest, the menu must still be there, which shows that the user was not logged out of the
    // present one.
    await settled(page);
    await expect(button(page, 'Menu')).toBeVisible();
  });
}

test('whoever has come back to an institute sees there what arrives late', async ({
  openInGroup,
  page,
}) => {
  await openInGroup('admin');
  await button(page, 'NEWS').click();
  await movedIn(page, 2);
  await button(page, 'Write news').click();
  await movedIn(page, 3);
  await fillInNews(page, 'Open day');
  const answer = await hold(page, '**/news/create**');
  await button(page, 'Create').click();
  await leaveUnsent(page, 'is on its way');
  // The form was opened from the list of news, so leaving it ends on the second screen and not on
  // the home.
  await movedIn(page, 2);
  await switchInstitute(page);
  await button(page, 'Velo School South').click();
  // The toast and an older item show that the list has loaded again before the answer is released.
  // Without these waits the new item could come with that first load, and the test would no longer
  // prove that a late answer brings it.
  await expect(toast(page)).toHaveText('Welcome to Velo School South');
  await expect(card(page, 'A final to remember')).toBeVisible();
  answer();
  await expect(card(page, 'Open day')).toBeVisible();
});

test('whoever has come back to an institute can tap nothing there that is still on its way', async ({
  openInGroup,
  openScreen,
  page,
}) => {
  await openInGroup('admin');
  await openScreen('AdminWebsiteManagementPage');
  // A locator is looked up anew at each use, so publish means the first such button of whichever
  // institute is on the page at that moment.
  const publish = button(page, 'Publish').first();
  const answer = await hold(page, '**/setup/publish-website');
  await publish.click();
  await expect(publish).toBeDisabled();
  await switchInstitute(page);
  // The lock belongs to the institute where the tap was made. The same button at the other one
  // stays usable, and is locked again after the return.
  await expect(publish).toBeEnabled();
  await button(page, 'Velo School South').click();
  await expect(toast(page)).toHaveText('Welcome to Velo School South');
  await expect(publish).toBeDisabled();
  // The answer alone does not unlock the button; the state of the website has to be loaded again
  // first. This second hold separates the two moments: after answer() the button is still
  // disabled, and only load() frees it. The wait for the request is set up before answer(), which
  // sets it off.
  const load = await hold(page, '**/setup/website');
  const asked = page.waitForRequest('**/setup/website');
  answer();
  await asked;
  await expect(publish).toBeDisabled();
  load();
  await expect(publish).toBeEnabled();
});

test('what takes several steps ends at the institute where it began', async ({
  demo,
  domain,
  openInGroup,
  openScreen,
  page,
}) => {
  const south = demo.institute(`${domain}-south`);
  // Takes the employee's first section, whose course and name make up the entry chosen in the list
  // below.
  const [{ course, name, students }] = south.sectionsOf(south.employee('employee'));
  await openInGroup('employee');
  await openScreen('AddStudentsIntoAttendancePage');
  await button(page, 'Select photo').click();
  await loadPhoto(page, 'src/assets/imgs/invalid.jpg');
  await choose(list(page, 'Class and section'), `${course.name}-${name}`);
  await choose(list(page, 'Student'), students[0].fullName);
  // Its face is known by then, and its photo on its way.
  const answer = await hold(page, '**/files/**');
  const out = page.waitForRequest('**/files/**');
  await button(page, 'Save').click();
  // The user leaves only when the photo is really on its way. Leaving sooner could catch the app
  // in an earlier step and test something else.
  await out;
  await leaveUnsent(page, 'What you have sent is on its way.');
  await movedIn(page, 1);
  await switchInstitute(page);
  // The last step starts after the switch, since it needs the answer to the photo. Its address
  // therefore shows whether the chain has kept to the institute where it began.
  const told = page.waitForRequest('**/attendance/face');
  answer();
  expect((await told).url()).toContain(`${domain}-south`);
});

test("a switch leads away from somebody's records, which the other institute does not have", async ({
  openInGroup,
  openScreen,
  page,
}) => {
  await openInGroup('admin');
  await openScreen('AdminEmployeeDashboardPage');
  // The records of one person lie on top of the dashboard, so there is a screen below to return to
  // when the switch takes them away.
  await openScreen('AchievementPage', { stuid: 'E3001', about: 'Kavitha Reddy' });
  await button(page, 'Velo School North').click();
  await expect(screen(page).locator('ion-title')).toHaveText('Employee report');
});

test('what was sent arrives before its sender is logged out', async ({
  institute,
  page,
  signInAs,
}) => {
  await signInAs('student');
  const answer = await chatAndLeave(page, ['Hello', 'and goodbye']);
  await button(page, 'Menu').click();
  await page.locator('ion-menu').getByRole('button', { name: 'Log out' }).click();
  // Logging out has to wait for what is still being sent. The answer is released only when this
  // text is seen, so the wait really takes place.
  await expect(page.getByText('Please wait...')).toBeVisible();
  answer();
  await signIn(page, 'parent');
  await button(page, 'Menu').waitFor();
  // No polling is needed: the login form was usable again only after the logout had ended, and by
  // then both messages have to be in the records.
  const texts = institute.records(makeChats).map(({ text }) => text);
  expect(texts.slice(-2)).toEqual(['Hello', 'and goodbye']);
});

test('all comments arrive before their writer is logged out, whatever is to be read', async ({
  openAs,
  openScreen,
  page,
}) => {
  const sent = posts<{ comment: string }>(page, '/lesson-video/comment');
  const answer = await hold(page, '**/lesson-video/comment');
  await openAs('student');
  await openScreen('LiveStreamVideoPage', {
    params: { lesson_id: 7, lesson_name: 'Force', sub_topics: '' },
    channelLink: null,
    date: day(),
    employee: 'Kavitha Reddy',
  });
  for (const text of ['I see.', 'And why?']) {
    await screen(page).getByPlaceholder('Write a comment').fill(text);
    await button(page, 'Send').click();
  }
  await leaveUnsent(page, 'is on its way');
  await movedIn(page, 1);
  await button(page, 'Menu').click();
  await page.locator('ion-menu').getByRole('button', { name: 'Log out' }).click();
  answer();
  // Nobody closes this alert. Both comments must have been posted by the time it shows, so the
  // second does not depend on the first result being read.
  await alert(page).waitFor();
  expect(sent.map(({ comment }) => comment)).toEqual(['I see.', 'And why?']);
});

test('whoever logs out before an answer has come is told so', async ({ page, signInAs }) => {
  // The clock is replaced before the app opens, so that the timers the app starts are the ones
  // moved forward below.
  await page.clock.install();
  await signInAs('student');
  // The returned function is dropped, so the answer never comes and only the passing of time can
  // end the wait.
  await chatAndLeave(page, ['Hello']);
  await button(page, 'Menu').click();
  await page.locator('ion-menu').getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByText('Please wait...')).toBeVisible();
  // Jumps 20 seconds ahead, which is enough for the app to give up waiting. The login form has to
  // follow once the alert is closed.
  await page.clock.fastForward(20_000);
  await closeAlert(page, 'it may have arrived');
  await expect(page.getByPlaceholder('Password')).toBeVisible();
});

test('whoever logs out reads first what came of the last tap', async ({ page, signInAs }) => {
  await signInAs('student');
  await button(page, 'COMPLAINTS').click();
  await card(page, 'Cold lunch').getByRole('button').first().click();
  await movedIn(page, 3);
  const answer = await hold(page, '**/close-complaint/**');
  await button(page, 'Close complaint').click();
  // Goes back through the browser's history and not with the button of the page.
  await page.goBack();
  await movedIn(page, 2);
  await page.goBack();
  await movedIn(page, 1);
  await button(page, 'Menu').click();
  await page.locator('ion-menu').getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByText('Please wait...')).toBeVisible();
  answer();
  await expect(alert(page)).toContainText('The complaint is closed.');
  // The login form must not be there while the alert is open. Waiting for the page to settle first
  // keeps this check from passing merely because the form is late.
  await settled(page);
  await expect(page.getByPlaceholder('Password')).toHaveCount(0);
  await alert(page).getByRole('button').click();
  await expect(page.getByPlaceholder('Password')).toBeVisible();
});

test("a late answer to somebody who has left ends nobody else's session", async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  const read = page.waitForRequest('**/dashboard/read-notifications');
  // A 401 normally ends the session of whoever is logged in. Here it is released only when the
  // student's place has been taken by another user, whom it does not concern.
  const refuse = await hold(page, '**/dashboard/read-notifications', (route) =>
    route.fulfill({ json: { status: '401', message: 'Please log in.' } }),
  );
  await openScreen('ChatPage');
  await read;
  await back(page);
  await movedIn(page, 1);
  await button(page, 'Menu').click();
  await page.locator('ion-menu').getByRole('button', { name: 'Log out' }).click();
  await signIn(page, 'parent');
  await button(page, 'Menu').waitFor();
  refuse();
  // Waits until the refusal has reached the page. Otherwise the checks below would look at a page
  // that has not heard of it yet, and pass for no reason.
  await answered(await read);
  await expect(alert(page)).toHaveCount(0);
  await expect(button(page, 'Menu')).toBeVisible();
});

test('whoever notes an entry and goes on has noted it, once', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const farida = institute.records(makeVisits).find(({ name }) => name.startsWith('Farida'))!;
  // Puts the visit into a state in which its card offers to log the visitor in.
  farida.state = 'Yes';
  const logIn = card(page, 'Farida').getByRole('button', { name: 'Log in' });
  const sent = posts(page, `/visitor/exit/${institute.person('guard').uniqueId}`);
  await openAs('guard');
  await openScreen('EmployeeCreatedVisitorPage');
  await logIn.waitFor();
  // The app looks first whether the visitor is still outside.
  const look = await hold(page, '**/visitor/day');
  const answer = await hold(page, '**/visitor/exit/*');
  await logIn.click();
  // Leaves while the first look is still held, so the entry itself is sent after its screen has
  // gone.
  await back(page);
  await movedIn(page, 1);
  look();
  await expect.poll(() => sent.length).toBe(1);
  await openScreen('EmployeeCreatedVisitorPage');
  // The entry is still unanswered. A fresh card must know that and refuse a second tap.
  await expect(logIn).toBeDisabled();
  answer();
  await expect(card(page, 'Farida')).toContainText('Inside');
  // The entry is posted to the exit route as well. An empty out shows that the visitor was let in
  // and not straight out again.
  expect(farida.out).toBeNull();
  await expect(alert(page)).toHaveCount(0);
});

test('comments go out once and in order, and whoever comes back finds them', async ({
  openAs,
  openScreen,
  page,
}) => {
  const comments = screen(page).locator('app-record-card');
  const field = screen(page).getByPlaceholder('Write a comment');
  const sent = posts<{ comment: string }>(page, '/activity/comment');
  // No room for them all.
  await page.setViewportSize({ width: 390, height: 480 });
  await openAs('student');
  await openScreen('ActivityCommentPage', { activity_id: 3 });
  const answer = await hold(page, '**/activity/comment');
  for (const text of ['I see.', 'And why?']) {
    await field.fill(text);
    // The second click of the pair must not send the comment again, nor an empty one.
    await button(page, 'Send').dblclick();
  }
  // Text that was typed but not sent is given up on leaving; the list of sent comments at the end
  // shows that it never went out.
  await field.fill('Never mind');
  await leaveUnsent(page);
  await movedIn(page, 1);
  await openScreen('ActivityCommentPage', { activity_id: 3 });
  // Both comments are on the new screen although no answer has been released yet.
  await expect(comments).toHaveCount(2);
  await field.fill('I mean it.');
  await button(page, 'Send').click();
  answer();
  await expect(comments).toContainText(['I see.', 'And why?', 'I mean it.']);
  // The small window cannot hold the whole list, so the last comment is fully in view only if the
  // page has scrolled down to it.
  await expect(comments.last()).toBeInViewport({ ratio: 1 });
  expect(sent.map(({ comment }) => comment)).toEqual(['I see.', 'And why?', 'I mean it.']);
});

test('a late refusal leaves the form that is open by then alone', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminNewsCreatePage');
  await fillInNews(page, 'Sports day');
  const refuse = await hold(page, '**/news/create**', (route) =>
    route.fulfill({ json: { status: '400' } }),
  );
  await button(page, 'Create').click();
  await leaveUnsent(page, 'is on its way');
  await movedIn(page, 1);
  await openScreen('AdminNewsCreatePage');
  await screen(page).getByLabel('Title').fill('Art week');
  await back(page);
  // This form has a title only, so leaving it raises a question. That question stays open while
  // the refusal for the earlier form comes in.
  const question = alert(page).filter({ hasText: 'has not been sent yet' });
  await expect(question).toBeVisible();
  refuse();
  // Two alerts may be open now, so they are told apart by their text. Within this test the name
  // hides the imported helper refusal.
  const refusal = alert(page).filter({ hasText: 'Something went wrong' });
  await refusal.getByRole('button').click();
  await expect(refusal).toHaveCount(0);
  await question.getByRole('button', { name: 'Cancel' }).click();
  await settled(page);
  // The refused request came from the earlier form, so the fields still missing in this one must
  // not be outlined because of it.
  await expect(screen(page).locator('[data-missing]').first()).toHaveCSS('outline-style', 'none');
});

test('the second half of a double tap sends nothing, however quick the answer is', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const exam = examBook(institute).exams.find(({ year }) => year.isCurrent)!;
  const sent = posts(page, '/exam/publish-students');
  await page.clock.install();
  await openAs('employee');
  await openScreen('IndividualPublishPage', { type: 'publishResult', groupId: exam.id });
  await screen(page).getByRole('checkbox').first().click();
  const publish = button(page, 'Publish result');
  // The place is measured once and tapped by coordinates. A click on the locator would wait until
  // the button is enabled, and so could not show what a quick second tap does.
  const { x, y } = (await publish.boundingBox())!;
  const tap = () => page.mouse.click(x + 20, y + 20);
  // From here the page's time stands still and moves only through runFor, so the gaps between the
  // taps do not depend on the speed of the machine.
  await page.clock.pauseAt(Date.now() + 60_000);
  const answer = page.waitForResponse('**/exam/publish-students');
  await tap();
  await (await answer).finished();
  // The second tap comes 250 ms after the answer and must send nothing. Another 1000 ms later, at
  // 1250 ms, a tap counts as a new one. So one request is expected before the third tap and two
  // after it.
  await page.clock.runFor(250);
  await tap();
  await page.clock.runFor(1000);
  expect(sent).toHaveLength(1);
  await tap();
  await expect.poll(() => sent.length).toBe(2);
});
