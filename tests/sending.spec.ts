/*
 * Drives the app through Playwright and checks what becomes of entries, decisions and comments
 * while their request is held, refused or broken off. The tests sign in, open screens and bend the
 * network with hold, page.route or turn before the tap that sends, since a route set later would
 * miss the request. They also read and write the institute's records directly: a handler that
 * changes a record and then aborts plays a server that did the work but whose answer got lost. The
 * wording of the alerts tells three states apart: not sent yet, on its way, and perhaps arrived.
 */
import { makeLogs } from '../institute/model/logs.ts';
import { makeNews } from '../institute/areas/news.ts';
import { expect, test } from './app.ts';
import {
  alert,
  answered,
  back,
  button,
  card,
  closeAlert,
  fillInNews,
  hold,
  leaveUnsent,
  movedIn,
  popover,
  posts,
  refusal,
  screen,
  screens,
  toast,
  turn,
} from './page.ts';

// What all screens share when something is sent, decided or left.

test('a form marks what is missing, and can be neither changed nor lost while it is sent', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // Locators are looked up anew on each use, so both can be made before any screen is open.
  const title = screen(page).getByLabel('Title');
  const missing = screen(page).locator('[data-missing]');
  await openAs('admin');
  await openScreen('AdminNewsPage');
  await openScreen('AdminNewsCreatePage');
  await title.fill('Sports day');
  await button(page, 'Create').click();
  await closeAlert(page, 'Short headline, Text');
  // The outline proves that the mark can be seen, not merely that the attribute is set.
  await expect(missing.first()).toHaveCSS('outline-style', 'solid');
  await screen(page).getByLabel('Short headline').fill('All classes run');
  await screen(page).getByLabel('Text').fill('On Friday.');
  // The marks have to go while the fields are being filled, with no further tap on Create.
  await expect(missing).toHaveCount(0);
  // Nobody need look whether it has arrived.
  await turn(page, 'offline');
  await button(page, 'Create').click();
  await closeAlert(page, 'No connection');
  await back(page);
  // Without a network the request never left, so the question says so plainly. A request that is
  // broken off under way leads to "it may have arrived" instead, as in the next test.
  await expect(alert(page)).toContainText('has not been sent yet');
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(alert(page)).toHaveCount(0);
  await turn(page, 'online');

  const answer = await hold(page, '**/news/create**');
  // With the focus in the title, the keys typed below would land there if the form did not keep
  // them out. Otherwise the unchanged value would prove nothing.
  await title.focus();
  await button(page, 'Create').click();
  // Playwright clicks only if the element itself receives the pointer at that position, so this
  // also shows that the cover lies over the form.
  await page.locator('app-notes-view .cover').click({ position: { x: 200, y: 700 } });
  await page.keyboard.type(' is off');
  await expect(title).toHaveValue('Sports day');
  await back(page);
  // Accepted meanwhile, there is nothing to ask any more.
  const question = alert(page).filter({ hasText: 'is on its way' });
  // The question has to be seen before the answer is let go; the count of 0 below would otherwise
  // pass before it had ever opened.
  await expect(question).toBeVisible();
  answer();
  await expect(question).toHaveCount(0);
  await alert(page).getByRole('button').click();
  // The numbers follow the depth of the screens: start, news list and form make 3, so 2 means that
  // the form has closed and the list is in front.
  await movedIn(page, 2);
  expect(institute.records(makeNews).some((item) => item.title === 'Sports day')).toBe(true);
});

test('what was entered is left only after a question, also in a popover', async ({
  institute,
  openAs,
  openPopover,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminNewsCreatePage');
  const title = screen(page).getByLabel('Title');
  await title.fill('Sports');
  await title.fill('');
  // What was taken back again is no loss.
  await back(page);
  await movedIn(page, 1);
  await openScreen('AdminNewsCreatePage');
  await title.fill('Sports');
  await page.route('**/news/create**', (route) => route.abort());
  await screen(page).getByLabel('Short headline').fill('All run');
  await screen(page).getByLabel('Text').fill('On Friday.');
  await button(page, 'Create').click();
  await closeAlert(page, 'it may have arrived');
  // This is the browser's own way back, where the other steps use the helper; the question has to
  // come here too.
  await page.goBack();
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(title).toHaveValue('Sports');
  await leaveUnsent(page, 'it may have arrived');
  await movedIn(page, 1);

  const { recordId, fullName } = institute.student('student');
  await openPopover('TransportPopoverPage', {
    data: { student_id: recordId, student_name: fullName },
  });
  await popover(page).getByLabel('Remarks').fill('Forgot her bag');
  // As long as it moves in, nothing beside it can be tapped.
  await expect(popover(page).locator('ion-backdrop')).toHaveCSS('pointer-events', 'auto');
  // A raw mouse click waits for nothing, unlike a click on a locator, so the check of the backdrop
  // must come first. The point 5, 5 lies in the corner beside the popover.
  await page.mouse.click(5, 5);
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(alert(page)).toHaveCount(0);
  await expect(popover(page).getByLabel('Remarks')).toHaveValue('Forgot her bag');
  await page.mouse.click(5, 5);
  await alert(page).getByRole('button', { name: 'Leave' }).click();
  await expect(popover(page)).toHaveCount(0);
});

test('whoever looks at the list after a lost answer finds it as it is, once there is a network', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminNewsPage');
  const news = screen(page).getByText('Kite day');
  await openScreen('AdminNewsCreatePage');
  await fillInNews(page, 'Kite day');
  // The order matters: the record is changed first, as if the server had stored the news, and the
  // network is gone before the app hears of the failure. The list therefore cannot be asked
  // straight away.
  await page.route('**/news/create**', async (route) => {
    institute.records(makeNews)[0].title = 'Kite day';
    await turn(page, 'offline');
    await route.abort();
  });
  await button(page, 'Create').click();
  await closeAlert(page, 'it may have arrived');
  // Sent again without a network, the first one may have arrived all the same.
  await button(page, 'Create').click();
  await closeAlert(page, 'No connection');
  await leaveUnsent(page, 'it may have arrived');
  await movedIn(page, 2);
  await expect(toast(page)).toBeVisible();
  await expect(news).toHaveCount(0);
  await turn(page, 'online');
  // Nothing is tapped after the network is back, so the list has to load again of its own accord.
  await expect(news).toBeVisible();
});

test('in a list only the record that is decided on waits, and it is decided once', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const logs = institute.records(makeLogs);
  const [first, second, third] = logs;
  for (const log of logs) log.state = 'Pending';
  // Cards are found by their text, so the third log gets one of its own.
  third.text = 'Sings well.';
  const decide = (log: typeof first, word: string) =>
    card(page, log.text).getByRole('button', { name: word });
  const sent = posts(page, '/approval/student-log');
  await openAs('admin');
  await openScreen('AdminApproveLogPage');
  const answer = await hold(page, '**/approval/student-log');
  await decide(first, 'Approve').click();
  await expect(decide(first, 'Reject')).toBeDisabled();
  // Playwright clicks only an enabled button, so this tap going through shows that the second
  // record does not wait for the first.
  await decide(second, 'Reject').click();
  await expect.poll(() => sent.length).toBe(2);
  // The buttons go with the answer, not with the list, which stands there meanwhile.
  const load = await hold(page, '**/student-log/list/**');
  answer();
  await expect(decide(first, 'Approve')).toHaveCount(0);
  // The third record was not decided on, so its buttons outlast the answer to the other two.
  await expect(decide(third, 'Approve')).toBeEnabled();
  load();
  await expect(card(page, first.text)).toContainText('Approved');
  // Takes the holding handler away before another one is set for the same address.
  await page.unroute('**/approval/student-log');

  // The server has done it, its answer is lost, and the list does not come either at first.
  await page.route('**/student-log/list/**', (route) => route.abort(), { times: 1 });
  await page.route('**/approval/student-log', (route) => {
    third.state = 'Approved';
    return route.abort();
  });
  await decide(third, 'Approve').click();
  await closeAlert(page, 'it may have arrived');
  // As long as no list has told the outcome, the opposite decision must not be possible either.
  // The first list request is broken off, so this state lasts until a later one succeeds.
  await expect(decide(third, 'Reject')).toBeDisabled();
  await expect(card(page, third.text)).toContainText('Approved');
  await expect(screens(page)).toHaveCount(2);
  await expect(toast(page)).toHaveCount(0);
});

test('nobody taps in vain while it is not known whether a comment has arrived', async ({
  openAs,
  openScreen,
  page,
}) => {
  const sent = posts(page, '/activity/comment');
  await openAs('student');
  await openScreen('ActivityCommentPage', { activity_id: 3 });
  await expect(screen(page).locator('app-record-card')).toHaveCount(2);
  await page.route('**/activity/comment**', (route) => route.abort());
  const field = screen(page).getByPlaceholder('Write a comment');
  await field.fill('So close');
  await button(page, 'Send').click();
  await closeAlert(page, 'it may have arrived');
  // Of what is written since then, nothing has.
  await field.fill('Next time');
  await back(page);
  await expect(alert(page)).toContainText('has not been sent yet');
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  // Entering the doubtful text again brings the doubt back: the tap is met with a toast, whereas
  // the different text above counted as not sent.
  await field.fill('So close');
  await button(page, 'Send').click();
  await expect(toast(page)).toContainText('it may have arrived');
  await page.unroute('**/activity/comment**');
  // The tap is repeated until the app lets it through. The broken-off request counts too, so 2
  // means one new request; a count that ran past 2 could never come back to it.
  const tapAgain = async () => {
    await button(page, 'Send').click();
    return sent.length;
  };
  await expect.poll(tapAgain).toBe(2);
  await expect(screen(page).getByText('So close')).toBeVisible();
});

test('the same comment can be written again at once', async ({ openAs, openScreen, page }) => {
  const sent = posts(page, '/activity/comment');
  await openAs('student');
  await openScreen('ActivityCommentPage', { activity_id: 3 });
  await expect(screen(page).locator('app-record-card')).toHaveCount(2);
  // The list that tells of the first one takes long.
  await hold(page, '**/activity/comments/**');
  const field = screen(page).getByPlaceholder('Write a comment');
  for (const count of [1, 2]) {
    await field.fill('Yes!');
    // A double tap must send once, yet the same text in the second round must send again: the
    // count is 1 after the first round and 2 after the second.
    await button(page, 'Send').dblclick();
    await expect(field).toHaveValue('');
    expect(sent).toHaveLength(count);
  }
});

test('refused comments come back, also when the next one is being written', async ({
  openAs,
  openScreen,
  page,
}) => {
  const refuse = await hold(page, '**/activity/comment', refusal);
  await openAs('student');
  await openScreen('ActivityCommentPage', { activity_id: 3 });
  const field = screen(page).getByPlaceholder('Write a comment');
  for (const text of ['So close.', 'Next time!']) {
    await field.fill(text);
    await button(page, 'Send').click();
  }
  // They count also once the field is empty.
  await field.fill('');
  await back(page);
  await expect(alert(page)).toContainText('is on its way');
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await field.fill('I see.');
  // The question is about this one: an answer to the others changes nothing.
  await back(page);
  const question = alert(page).filter({ hasText: 'has not been sent yet' });
  await question.waitFor();
  // Only requests still to come are seen here, although Send was tapped for both comments long
  // ago. The second one therefore leaves only after the first has been answered, which refuse
  // brings about.
  const second = page.waitForRequest((request) => !!request.postData()?.includes('Next time!'));
  refuse();
  await answered(await second);
  await alert(page).filter({ hasText: 'Not today.' }).getByRole('button').click();
  await question.getByRole('button', { name: 'Cancel' }).click();
  // What is being written stays in front, and the refused texts follow in the order they were
  // sent, parted by spaces.
  await expect(field).toHaveValue('I see. So close. Next time!');
});

test('a comment that was on its way once already can be written again', async ({
  openAs,
  openScreen,
  page,
}) => {
  const sent = posts<{ comment: string }>(page, '/activity/comment');
  const answer = await hold(page, '**/activity/comment');
  await openAs('student');
  await openScreen('ActivityCommentPage', { activity_id: 3 });
  const field = screen(page).getByPlaceholder('Write a comment');
  // Six taps make three comments. The last text equals the first but not the one just before it,
  // so it must not be taken for a repeated tap.
  for (const text of ['Yes', 'No', 'Yes']) {
    await field.fill(text);
    await button(page, 'Send').dblclick();
  }
  answer();
  await expect(field).toHaveValue('');
  expect(sent.map(({ comment }) => comment)).toEqual(['Yes', 'No', 'Yes']);
});
