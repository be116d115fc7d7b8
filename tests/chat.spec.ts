/*
 * Drives the chat screens in a browser and checks them against the records of the simulated
 * institute. Messages of the other person are put straight into those records, so the page learns
 * of them only when it asks for the list again. Several tests install the page clock before
 * signing in and then jump 20 seconds ahead to cause that next request. Others hold or abort
 * single requests to fix the order in which answers arrive. Where a request must be awaited,
 * waiting for it begins before the step that sends it.
 */
import type { Page, Route } from '@playwright/test';
import { type Chat, makeChats } from '../institute/model/chats.ts';
import type { Institute } from '../institute/model/institute.ts';
import { notify, unreadBy } from '../institute/model/notifications.ts';
import { type Role, expect, test } from './app.ts';
import {
  alert,
  answered,
  back,
  button,
  cards,
  choose,
  closeAlert,
  movedIn,
  openTab,
  screen,
  screens,
  settled,
  stored,
} from './page.ts';

const bubbles = (page: Page) => screen(page).locator('ol li');
const field = (page: Page) => screen(page).getByPlaceholder('Type a message');
const people = (page: Page) => screen(page).locator('app-person');

/** Another message of somebody who has the chat open too. */
function tell(institute: Institute, from: string, to: string, text: string) {
  // Writes to the records without any request from the page, so nothing shows until the page next
  // loads the messages. A test that calls this before signing in has the text there from the first
  // load.
  const chats = institute.records(makeChats);
  const chat: Chat = {
    id: chats.length + 1,
    from: institute.person(from),
    to: institute.person(to),
    text,
    at: '',
  };
  chats.push(chat);
}

/**
 * Starts from the screen with the CHAT button and ends on the third screen: start, list of chats,
 * chat. It waits for a first bubble, so it suits only partners with whom there is at least one
 * message.
 */
async function openChat(page: Page, partner: string) {
  await button(page, 'CHAT').click();
  await openTab(page, 'History');
  await screen(page).getByRole('button', { name: partner }).click();
  await expect(screens(page)).toHaveCount(3);
  await bubbles(page).first().waitFor();
}

/**
 * Returns once the button is clicked and does not wait for an answer, which lets a test look at
 * the page while the message is still on its way.
 */
async function say(page: Page, text: string) {
  await field(page).fill(text);
  await button(page, 'Send').click();
}

test('two people see what the other writes', async ({ institute, openAs, page }) => {
  // The clock has to be replaced before the app starts, or its timers would run on real time and
  // the jumps of 20 seconds would not reach them.
  await page.clock.install();
  await openAs('parent');
  await button(page, 'CHAT').click();
  await choose(screen(page), 'Teachers');
  // Capitals and a trailing space are deliberate: the search has to find the one teacher all the
  // same.
  await screen(page).getByPlaceholder('Search by name').fill('KAVITHA ');
  await expect(people(page)).toHaveCount(1);
  await expect(people(page)).toContainText('Mathematics');
  await people(page).click();
  await expect(screens(page)).toHaveCount(3);
  await expect(screen(page).locator('ion-title')).toHaveText('Kavitha Reddy');
  await expect(bubbles(page)).toHaveCount(3);
  await expect(bubbles(page).nth(1).locator('b')).toHaveText('Nine');
  await expect(bubbles(page).nth(1)).not.toHaveClass('own');

  // A text of blanks is not sent and stays in the field. Enter does not send either, so after both
  // attempts there are still the three bubbles from the start.
  await say(page, '   ');
  await expect(field(page)).toHaveValue('   ');
  await field(page).fill(' One more question');
  await page.keyboard.press('Enter');
  await expect(bubbles(page)).toHaveCount(3);
  const listed = page.waitForRequest('**/chat/messages/*');
  await button(page, 'Send').click();
  await expect(bubbles(page).last()).toHaveClass('own');
  await expect(field(page)).toHaveValue('');
  // The bubble can show before the server has the message, hence the polling. The leading blank is
  // expected to survive on the way.
  await expect.poll(() => institute.records(makeChats).at(-1)!.text).toBe(' One more question');
  expect(unreadBy(institute, institute.person('employee'))[0]).toMatchObject({ type: 19 });

  // The list that follows a message knows nothing of the next.
  await answered(await listed);
  tell(institute, 'employee', 'parent', 'Go ahead!');
  // An answer that fails on the way is no reason to leave.
  await page.route('**/chat/messages/*', (route) => route.abort(), { times: 1 });
  // The route above aborts one request only. This waits for that one, while the request after the
  // next jump gets through to the server again.
  const failed = page.waitForRequest('**/chat/messages/*');
  await page.clock.fastForward(20_000);
  await answered(await failed);
  await expect(alert(page)).toHaveCount(0);
  // Three bubbles from the start and the one just sent. "Go ahead!" is already in the records, but
  // the failed request could not bring it.
  await expect(bubbles(page)).toHaveCount(4);
  await page.clock.fastForward(20_000);
  await expect(bubbles(page).last()).toContainText('Go ahead!');

  await back(page);
  await openTab(page, 'History');
  await expect(screen(page).locator('app-record-card').first()).toContainText('Go ahead!');
});

test('what the server does not take is in the field again, before newer text', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('student');
  await openChat(page, 'Kavitha Reddy');
  const count = await bubbles(page).count();
  // Two ways to fail: the server refuses and gives its reason, or the request breaks off and the
  // app falls back on general words.
  for (const [answer, says] of [
    [{ status: '400', message: 'She is on leave.' }, 'She is on leave.'],
    [undefined, 'Something went wrong'],
  ] as const) {
    // Holds the first send, so both messages are written and shown as bubbles before anything has
    // failed.
    const held = Promise.withResolvers<Route>();
    await page.route('**/chat/send/*', (route) => held.resolve(route), { times: 1 });
    await say(page, 'Good');
    await say(page, 'morning,');
    await expect(bubbles(page)).toHaveCount(count + 2);
    await field(page).fill('Ms Reddy');
    const route = await held.promise;
    await (answer ? route.fulfill({ json: answer }) : route.abort());
    await closeAlert(page, says);
    // Both unsent texts come back in the order of writing, ahead of what was typed meanwhile:
    // "Good", "morning," and "Ms Reddy" become one line. Their two bubbles disappear.
    await expect(field(page)).toHaveValue('Good morning, Ms Reddy');
    await expect(bubbles(page)).toHaveCount(count);
    // The second round checks the whole value of the field, so nothing of the first may be left in
    // it.
    await field(page).fill('');
  }
  expect(institute.records(makeChats).map(({ text }) => text)).not.toContain('Good');
});

test('what is on its way when the user leaves is there again, also if it does not arrive', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  await openChat(page, 'Kavitha Reddy');
  const held = Promise.withResolvers<Route>();
  await page.route('**/chat/send/*', (route) => held.resolve(route), { times: 1 });
  await say(page, 'Why is x<y here?');
  const route = await held.promise;
  // The user leaves while the send is still unanswered, and the chat is opened anew below. Its
  // last bubble must be the pending message.
  await back(page);
  await movedIn(page, 2);
  await screen(page).getByRole('button', { name: 'Kavitha Reddy' }).click();
  await movedIn(page, 3);
  await expect(bubbles(page)).toHaveCount(3);
  await expect(bubbles(page).last()).toContainText('Why is x<y here?');
  await back(page);
  await movedIn(page, 2);
  // The failure comes only now, with the list on the screen and the chat closed.
  await route.abort();
  // There it tells which chat it is about.
  await closeAlert(page, 'Kavitha Reddy');

  await screen(page).getByRole('button', { name: 'Kavitha Reddy' }).click();
  // The unsent text waits in the field of its own chat, from where it can be sent again.
  await expect(field(page)).toHaveValue('Why is x<y here?');
  await button(page, 'Send').click();
  await expect(field(page)).toHaveValue('');
  await expect(bubbles(page).last()).toContainText('Why is x<y here?');
});

test('what only looks like markup shows as it was typed', async ({ institute, openAs, page }) => {
  // In the first three a "<" is followed by something that is no tag, so they must show unchanged.
  // The last one has a real tag, which must not be visible as text.
  const texts = [
    'Is 3<x and x>1 right?',
    'If a<b and c>d then what?',
    'No picnic </3 tomorrow <?',
    'Nine <i>of</i> ten',
  ];
  for (const text of texts) tell(institute, 'employee', 'student', text);
  await openAs('student');
  await openChat(page, 'Kavitha Reddy');
  const shown = [...texts.slice(0, 3), 'Nine of ten'];
  // With a list, the texts have to be found in this order, but other bubbles may stand between
  // them. Messages that were in the chat before do no harm.
  await expect(bubbles(page).locator('app-formatted-text')).toContainText(shown);
  await back(page);
  await movedIn(page, 2);
  await expect(screen(page).locator('app-record-card').first()).toContainText('Nine of ten');
});

test('a notification leads to the chats so far', async ({ institute, openAs, page }) => {
  const news = { type: 19, title: 'Chat', message: 'Somebody wrote to you' };
  notify(institute, [institute.person('parent')], news);
  await openAs('parent');
  await button(page, 'NOTIFICATION').click();
  await screen(page).getByText(news.message).click();
  await expect(cards(page)).toHaveCount(2);
});

test('an answer from before a message does not hide it', async ({ openAs, page }) => {
  await page.clock.install();
  await openAs('student');
  await openChat(page, 'Kavitha Reddy');
  const count = await bubbles(page).count();
  const held = Promise.withResolvers<Route>();
  await page.route('**/chat/messages/*', (route) => held.resolve(route), { times: 1 });
  // Sets off the periodic request, which the route then holds back as the older of two.
  await page.clock.fastForward(20_000);
  const route = await held.promise;
  // Registered after the held request has gone out, so it can only catch a later one, the one that
  // follows the new message.
  const newer = page.waitForRequest('**/chat/messages/*');
  await say(page, 'Good morning');
  await expect(bubbles(page)).toHaveCount(count + 1);
  await answered(await newer);
  // The old answer arrives last and knows of no messages. If the page took it over, the new bubble
  // would vanish.
  await route.fulfill({ json: { status: 200, chat_messages: [] } });
  await answered(route.request());
  await expect(bubbles(page).last()).toContainText('Good morning');
});

test('the newest message shows, unless the user looks at older ones', async ({
  institute,
  openAs,
  page,
}) => {
  // Thirty lines are meant to be more than fits on the screen, since otherwise old and new ones
  // would be in view together and the checks would prove nothing.
  for (let count = 1; count <= 30; count++) tell(institute, 'parent', 'employee', `Line ${count}`);
  await page.clock.install();
  await openAs('employee');
  await openChat(page, 'Vasudha Hegde');
  await expect(bubbles(page).last()).toBeInViewport();
  tell(institute, 'parent', 'employee', 'The latest');
  await page.clock.fastForward(20_000);
  await expect(screen(page).getByText('The latest')).toBeInViewport();

  await screen(page).getByText('Line 9', { exact: true }).scrollIntoViewIfNeeded();
  tell(institute, 'parent', 'employee', 'One more');
  await page.clock.fastForward(20_000);
  // Waits until the new message has arrived. Without this the two checks below could pass before
  // anything had a chance to scroll.
  await expect(bubbles(page).last()).toContainText('One more');
  await expect(screen(page).getByText('Line 9', { exact: true })).toBeInViewport();
  await expect(screen(page).getByText('One more')).not.toBeInViewport();
  // A message of one's own brings the end into view, even though the user was reading further up.
  await say(page, 'I see');
  await expect(screen(page).getByText('I see')).toBeInViewport();
});

test('an emoji goes to the end of the text, and the way back closes the panel first', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  await openChat(page, 'Kavitha Reddy');
  await field(page).fill('Thank you');
  await button(page, 'Emoji').click();
  const picker = page.locator('emoji-picker');
  // Accepts the search field of the picker under either role.
  await picker.getByRole('searchbox').or(picker.getByRole('combobox')).fill('grinning face');
  await picker.getByRole('option').first().click();
  await expect(field(page)).toHaveValue(/^Thank you\p{Emoji}/u);
  await field(page).click();
  await expect(picker).toHaveCount(0);

  await button(page, 'Emoji').click();
  await picker.waitFor();
  // The step back in the browser history is used up by the open panel: the picker goes, and the
  // chat stays as the third screen.
  await page.goBack();
  await expect(picker).toHaveCount(0);
  await settled(page);
  await expect(screens(page)).toHaveCount(3);
  await button(page, 'Emoji').click();
  await picker.waitFor();
  // Here the panel is open as well, yet this way back has to end on the list of chats.
  await back(page);
  await expect(screens(page)).toHaveCount(2);
});

test('sections are offered where the institute wants it', async ({ openAs, page }) => {
  // Collects what each request for contacts asks for, so the end of the test can compare the whole
  // sequence, including requests that should not have been made.
  const asked: { user_type: string; batch_id: string }[] = [];
  page.on('request', (request) => {
    if (!request.url().includes('/chat/contacts/')) return;
    asked.push(request.postDataJSON() as (typeof asked)[number]);
  });
  await openAs('employee');
  await button(page, 'CHAT').click();
  const fields = screen(page).locator('app-choice-field');
  // The employee's own sections, and at once the people of the first.
  await choose(fields.first(), 'Students');
  await expect(people(page).first()).toContainText('Class 8 - A');
  await choose(fields.last(), 'Class 8(B)');
  await expect(people(page).first()).toContainText('Class 8 - B');
  // Parents of all sections: somebody has to choose first.
  await choose(fields.first(), 'Parents');
  await expect(people(page)).toHaveCount(0);
  await choose(fields.last(), 'LKG(A)');
  await expect(people(page).first()).toContainText('Parent of');
  // Administrators belong to no section, so the second field goes away. The request still carries
  // a section, 101, and not the 11 chosen last.
  await choose(fields.first(), 'Administrators');
  await expect(fields).toHaveCount(1);
  await expect(people(page)).toHaveCount(3);
  // Choosing "Parents" alone leaves no entry: after "S 102" the next one is "P 11", sent only when
  // the section was chosen.
  expect(asked.map(({ user_type, batch_id }) => `${user_type} ${batch_id}`)).toEqual([
    'S 101',
    'S 102',
    'P 11',
    'A 101',
  ]);
});

test('an applicant only answers', async ({ institute, openAs, page }) => {
  await openAs('applicant');
  await openChat(page, 'Roy Kurian (Administrator)');
  await say(page, 'See you on Tuesday');
  await expect.poll(() => institute.records(makeChats).at(-1)!.text).toBe('See you on Tuesday');
  await back(page);
  await openTab(page, 'Chat');
  await expect(screen(page).getByText('Your institute starts the chats.')).toBeVisible();
});

// For the parent the type is undefined, so the check below looks for unread notifications that
// have no type at all.
for (const { role, type } of [
  { role: 'admin', type: 19 },
  { role: 'parent', type: undefined },
] as { role: Role; type?: number }[]) {
  test(`the chats of ${role} take the badge away`, async ({ institute, openAs, page }) => {
    await openAs(role);
    await button(page, 'CHAT').click();
    await expect.poll(() => stored(page, 'chatcount')).toBe('0');
    await expect
      .poll(() => unreadBy(institute, institute.person(role)).some((one) => one.type === type))
      .toBe(false);
  });
}

test('without sections there is nothing to do here', async ({ openAs, page }) => {
  // The refusal is in the body; the HTTP status stays 200, so the app has to read the status
  // field.
  await page.route('**/chat/batches/*', (route) =>
    route.fulfill({ json: { status: 400, message: 'No sections yet.' } }),
  );
  await openAs('student');
  await button(page, 'CHAT').click();
  await closeAlert(page, 'No sections yet.');
  await expect(screens(page)).toHaveCount(1);
});
