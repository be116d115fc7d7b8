/*
 * Drives the app in a browser with Playwright and checks what surrounds its screens: the start,
 * the home, the side menu, going back, signing out, arriving messages, the question to update and
 * the size of the first download. A test typically opens the app signed in, bends one thing (a
 * route, a stored value, the network or the institute's records) and then looks at what the page
 * shows, stores or requests. Order matters: a route or a waiter has to stand before the reload or
 * tap that causes the request. Tables of rows make one test per row, and a value of the row keeps
 * the titles distinct, as Playwright demands.
 */
import type { Page, Route } from '@playwright/test';
import { makeMenus } from '../institute/model/menus.ts';
import { firstDownload } from '../scripts/first-download.ts';
import { expect, signIn, test } from './app.ts';
import {
  alert,
  answered,
  button,
  card,
  closeAlert,
  fileWith,
  hold,
  leaveApp,
  movedIn,
  push,
  refusal,
  screen,
  screens,
  settled,
  store,
  stored,
  turn,
} from './page.ts';

const home = (page: Page) => page.locator('app-role-home .tiles');
const openMenu = (page: Page) => page.getByRole('button', { name: 'Menu' }).click();
/**
 * Without `exact`, Playwright takes a name as a part of a longer one and ignores case. The scope
 * keeps out a tile of the home that bears the same name.
 */
const menuItem = (page: Page, name: string) =>
  page.locator('ion-menu').getByRole('button', { name, exact: true });

test('a newcomer is asked for the institute', async ({ openApp, page }) => {
  await openApp();
  await expect(page.getByPlaceholder('Domain name')).toBeVisible();
});

test('Arabic runs from right to left', async ({ openApp, page }) => {
  await openApp();
  // Stored after the first opening, so the reload is the start that has to pick the language up.
  await store(page, 'language', 'ar');
  await page.reload();
  await expect(page.getByPlaceholder('اسم النطاق')).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
});

test('who is signed in comes back to the home, with the menu of today', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('student');
  // Changed after the sign-in, so a start that shows just what the sign-in left on the device
  // cannot know of it.
  institute.records(makeMenus).Student.menus.Fees = 'disabled';
  // The waiter is made before the reload; made later, it could miss a request that the start sends
  // early.
  const request = page.waitForRequest('**/dashboard/menu/*');
  await page.reload();
  expect((await request).postDataJSON()).toEqual({ user_type: 'Student' });
  // NEWS is awaited first, because a count of 0 for FEES would also hold on a page that is still
  // empty.
  await expect(home(page).getByText('NEWS')).toBeVisible();
  await expect(home(page).getByText('FEES')).toHaveCount(0);
  await expect(alert(page)).toHaveCount(0);
});

// Three ways to get no new menu: the request is aborted, stays open because its handler neither
// answers nor continues it, or gets the answer of `refusal`.
for (const { what, answer } of [
  { what: 'fails', answer: (route: Route) => route.abort() },
  { what: 'never comes', answer: () => undefined },
  { what: 'is refused', answer: refusal },
]) {
  test(`the menu of the last start serves when a new one ${what}`, async ({ openAs, page }) => {
    await openAs('employee');
    // The stored text is compared before and after the reload: a failed request may neither clear
    // the old menu nor replace it.
    const before = await stored(page, 'dynamic_menu_details');
    await page.route('**/dashboard/menu/*', answer);
    await page.reload();
    await expect(home(page).getByText('NEWS')).toBeVisible();
    await expect(alert(page)).toHaveCount(0);
    expect(await stored(page, 'dynamic_menu_details')).toBe(before);
  });
}

test('a start asks for the menu once, and not for who has signed out', async ({ openAs, page }) => {
  await openAs('employee');
  const asked: string[] = [];
  // The route just counts and lets the request go on. Route and list belong to the test and not to
  // the page, so they outlast both reloads.
  await page.route('**/dashboard/menu/*', (route) => {
    asked.push(route.request().url());
    return route.continue();
  });
  await page.reload();
  await home(page).getByText('NEWS').waitFor();
  expect(asked).toHaveLength(1);

  await openMenu(page);
  await menuItem(page, 'Log out').click();
  await page.locator('app-login').waitFor();
  await page.reload();
  await page.locator('app-domain').waitFor();
  // Still 1 after the second reload, so the start without a user added nothing. The first screen
  // is awaited before, as the count says little while the start is still under way.
  expect(asked).toHaveLength(1);
});

test('a menu that never came at the start does not hold up the next sign-in', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  // `times: 1` leaves just the request of the start open. The one that the sign-in sends passes to
  // the server, so the last step fails if the app still waits for the first.
  await page.route('**/dashboard/menu/*', () => undefined, { times: 1 });
  await page.reload();
  await home(page).getByText('NEWS').waitFor();
  await openMenu(page);
  await menuItem(page, 'Log out').click();
  await page.getByPlaceholder('User name').fill('student');
  await page.getByPlaceholder('Password').fill('velo123');
  await page.getByRole('button', { name: 'Log in' }).click();
  await home(page).getByText('NEWS').waitFor();
});

// When no answer comes, the start lives on what is stored. Each row takes one of the two values
// away, and the remaining one is not enough to show a home.
for (const lost of ['dynamic_menu_details', 'user_type']) {
  test(`a start without an answer leads to the sign-in without ${lost}`, async ({
    openAs,
    page,
  }) => {
    await openAs('employee');
    await store(page, lost, null);
    await page.route('**/dashboard/menu/*', (route) => route.abort());
    await page.reload();
    await closeAlert(page, 'Something went wrong');
    await expect(page.locator('app-login')).toBeVisible();
  });
}

test('a slip in the stored institute sends nothing anywhere', async ({ openApp, openAs, page }) => {
  await openAs('employee');
  await leaveApp(page);
  // Other tests show hosts of the form `<domain>-v1.localhost`. Put into that pattern, this value
  // would end the host at the slash, and requests would go to `other.example`, with the rest in
  // the path and the query.
  await store(page, 'domain_name', 'other.example/x?');
  await page.evaluate(() => localStorage.removeItem('first-request'));
  const asked: string[] = [];
  // Listening begins after the app was left, so what the sign-in asked for is not counted.
  page.on('request', (request) => asked.push(request.url()));
  await openApp();
  await home(page).getByText('NEWS').waitFor();
  // The app's own files may load, so just addresses with `menu` or `example` count. NEWS is
  // awaited first, since an empty list means nothing before the start is through.
  expect(asked.filter((url) => url.includes('menu') || url.includes('example'))).toEqual([]);
});

test('a start that did not load everything is tried again', async ({ openAs, page }) => {
  await openAs('student');
  // The handler reads this flag at every request. Clearing it lets the next attempt pass without a
  // change to the route.
  let isLost = true;
  await page.route('**/en.json', (route) => (isLost ? route.abort() : route.continue()));
  const lost = page.waitForEvent('requestfailed');
  await page.reload();
  // The flag is cleared after a request has failed. Cleared earlier, it could let the first
  // attempt succeed, and no second one would be tested.
  await lost;
  isLost = false;
  await expect(home(page).getByText('NEWS')).toBeVisible();
});

test('who lost the key to the secrets can sign in again', async ({ openAs, page }) => {
  await openAs('student');
  await home(page).getByText('NOTIFICATION').click();
  // Shows that the secrets work before the key is exchanged, so the later failure comes from the
  // exchange.
  await page.locator('app-notifications ion-item').first().waitFor();
  // Puts a fresh AES-GCM key in place of the stored one. What was encrypted before can't be read
  // with it: AES-GCM reports a wrong key as an error and does not return garbled text.
  await page.evaluate(async () => {
    const request = indexedDB.open('velo-protected');
    // The handler is set in the same task that calls `open`, so the success event cannot come
    // before it.
    await new Promise((resolve) => (request.onsuccess = resolve));
    const usages = ['encrypt', 'decrypt'] as const;
    // Made before the transaction begins. An IndexedDB transaction commits once it has nothing
    // left to do, so waiting for the key inside it would leave `put` without a live one.
    const other = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, usages);
    const change = request.result.transaction('values', 'readwrite');
    change.objectStore('values').put(other, '');
    // Waits for the whole transaction and not just for `put`, because the reload that follows
    // could otherwise cut the write off.
    await new Promise((resolve) => (change.oncomplete = resolve));
  });
  await page.reload();
  await home(page).getByText('NOTIFICATION').click();
  await alert(page).getByRole('button').click();
  // This finds its form only if closing the message has led to the sign-in. The notifications then
  // show that new secrets can be stored and read again.
  await signIn(page, 'student');
  await home(page).getByText('NOTIFICATION').click();
  await expect(page.locator('app-notifications ion-item').first()).toBeVisible();
});

test('secrets that did not load once are there the next time', async ({ openAs, page }) => {
  await openAs('student');
  let isLost = true;
  await page.route(fileWith('velo-protected'), (route) =>
    isLost ? route.abort() : route.continue(),
  );
  await page.reload();
  // The start reaches the home without that file, and the failure shows with this tap. The second
  // tap has to load it anew; a remembered failure would bring the message again.
  await home(page).getByText('NOTIFICATION').click();
  await closeAlert(page, 'Something went wrong');
  isLost = false;
  await home(page).getByText('NOTIFICATION').click();
  await expect(page.locator('app-notifications ion-item').first()).toBeVisible();
});

test('secrets are not kept in the open, and old ones move away from there', async ({
  signInAs,
  page,
}) => {
  await signInAs('admin');
  expect(await stored(page, 'access_token')).toBeNull();
  expect(await stored(page, 'secretkey')).toBeNull();

  // This just asks for the deletion, which waits for open connections; the reload closes those of
  // the page. If the newer secrets stayed, the test could not tell which token is sent.
  await page.evaluate(() => indexedDB.deleteDatabase('velo-protected'));
  await store(page, 'access_token', 'left by an older version');
  // Takes the first request that carries the header, whatever its address. Playwright gives header
  // names in lower case.
  const request = page.waitForRequest((request) => 'access-token' in request.headers());
  await page.reload();
  expect((await request).headers()['access-token']).toBe('left by an older version');
  // The old token is both used and moved: the request has carried it, and the open storage no
  // longer holds it.
  expect(await stored(page, 'access_token')).toBeNull();
});

test('the side menu shows who is signed in and what the institute enables', async ({
  institute,
  openAs,
  page,
}) => {
  // Neither of the two changed entries appears in the list below: `Enabled` with a capital letter
  // does not count as enabled, and neither does a missing entry.
  const { menus } = institute.records(makeMenus).Parent;
  menus.Fees = 'Enabled';
  delete menus.Hostel;
  await openAs('parent');
  await openMenu(page);
  const menu = page.locator('ion-menu');
  await expect(menu.getByRole('heading')).toHaveText(institute.person('parent').fullName);
  // An array compares the number and the order of the labels too, so an item too many fails like
  // one that is missing.
  await expect(menu.locator('ion-label')).toHaveText([
    ...['Profile', 'Messages', 'Calendar', 'Attendance', 'Timetable', 'Exams', 'Events'],
    ...['Achievements', 'Notice board', 'News', 'Complaints', 'Assignments', 'Planner'],
    ...['Admission', 'Chat', 'Activity', 'Notifications', 'Visitors', 'Settings', 'Log out'],
  ]);
});

test("the administrator's notifications follow their own switch", async ({
  institute,
  openAs,
  page,
}) => {
  // For the administrator, `Alert` is the entry that the item "Notifications" depends on.
  institute.records(makeMenus).Admin.menus.Alert = 'disabled';
  await openAs('admin');
  await openMenu(page);
  // Shows that the items are drawn before the absence of another one is checked.
  await expect(menuItem(page, 'Approve visitors')).toBeVisible();
  await expect(menuItem(page, 'Notifications')).toHaveCount(0);
  await expect(page.locator('ion-menu').getByRole('heading')).toHaveText('Administrator');
});

test('an item without a network tells so and opens nothing', async ({ context, openAs, page }) => {
  await openAs('student');
  await openMenu(page);
  // The network goes after the menu is open, so the tap on the item is what meets its loss.
  await context.setOffline(true);
  await menuItem(page, 'Chat').click();
  await expect(alert(page)).toContainText('No connection');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(home(page)).toBeVisible();
});

test('an item opens its screen, and the browser leads back', async ({ openAs, page }) => {
  await openAs('applicant');
  await openMenu(page);
  await menuItem(page, 'News').click();
  const back = page.getByRole('button', { name: 'Back', exact: true });
  await expect(back).toBeVisible();
  // Goes through the browser's history and not through the arrow, so the opened screen must have
  // left an entry there. Without one, this step would leave the app.
  await page.goBack();
  await expect(back).toHaveCount(0);
  await expect(home(page)).toBeVisible();
});

test('the browser asks before it drops what was entered', async ({ openAs, page }) => {
  // The timer lets `evaluate` return before the page reloads. A direct call could be cut off by
  // the reload or held up by the question that it raises.
  const reload = () => page.evaluate(() => void setTimeout(() => location.reload()));
  await openAs('student');
  await button(page, 'COMPLAINTS').click();
  await button(page, 'New complaint').click();
  // Three screens lie on each other now: the home, the complaints and the form.
  await movedIn(page, 3);
  const subject = screen(page).getByRole('textbox', { name: 'Subject *' });
  // Browsers ask before leaving only on a page that the user has touched, so a real click comes
  // before `fill`.
  await subject.click();
  await subject.fill('Cold lunch');
  const question = page.waitForEvent('dialog');
  await reload();
  expect((await question).type()).toBe('beforeunload');
  // To dismiss this question is to stay on the page, which is why the text must still be there.
  await (await question).dismiss();
  await expect(subject).toHaveValue('Cold lunch');

  // An emptied field counts as nothing entered: the same reload now gets through to the home.
  await subject.fill('');
  await reload();
  await expect(home(page)).toBeVisible();
});

test('an applicant finds the fees with the registrations, and is told that there is no profile', async ({
  openAs,
  page,
}) => {
  const nothing = page.getByText('There is nothing here yet.');
  await openAs('applicant');
  await home(page).getByText('PROFILE').click();
  await expect(nothing).toBeVisible();
  // The first message has to go before the second is looked for; otherwise the check after the
  // menu item could find the old one.
  await expect(nothing).toHaveCount(0);
  await openMenu(page);
  await menuItem(page, 'Profile').click();
  await expect(nothing).toBeVisible();
  await home(page).getByText('FEES').click();
  // The tile leads to the registrations, and the fee stands within the one that is opened here.
  await card(page, 'Ansari').first().click();
  await expect(screen(page).getByText('Reservation fee')).toBeVisible();
});

test('where the browser refuses a new tab, a link opens it', async ({ context, openAs, page }) => {
  await openAs('student');
  await page.evaluate(() => {
    // Refuses once: the replacement puts the real function back and returns null, as `window.open`
    // does when a browser blocks the tab. The link in the alert then meets an unchanged browser.
    const open = window.open.bind(window);
    window.open = () => {
      window.open = open;
      return null;
    };
  });
  await page.getByText('WEBSITE', { exact: true }).click();
  // The waiter is made before the tap, so the new tab cannot open unnoticed.
  const tab = context.waitForEvent('page');
  await alert(page).getByRole('button', { name: 'Open' }).click();
  await expect((await tab).getByRole('heading')).toContainText('Welcome to Velo Public School');
});

test('the menu button works again after a loss of the network', async ({ openAs, page }) => {
  let isLost = true;
  // Stands before the app opens, in case the file is fetched ahead of the first tap.
  await page.route(fileWith('app-side-menu'), (route) =>
    isLost ? route.abort() : route.continue(),
  );
  await openAs('student');
  await openMenu(page);
  await closeAlert(page, 'No connection');
  isLost = false;
  // The second tap has to ask for the file again. A failure that was remembered would leave the
  // button dead until the next start.
  await openMenu(page);
  await expect(menuItem(page, 'Log out')).toBeVisible();
});

test('the browser leads back from the menu to the home, and from there out', async ({
  signInAs,
  page,
}) => {
  await signInAs('student');
  await openMenu(page);
  // It has moved in.
  await expect(page.locator('ion-menu')).toBeFocused();
  // The open menu takes this step for itself, so the home beneath it stays.
  await page.goBack();
  await expect(menuItem(page, 'Log out')).toBeHidden();
  await expect(home(page)).toBeVisible();
  await page.goBack();
  // A new page of Playwright begins at `about:blank`. Arriving there with one step from the home
  // shows that neither the sign-in nor the closed menu left an entry in between.
  await expect(page).toHaveURL('about:blank');
});

test('the browser leads back several times without a tap between', async ({ openAs, page }) => {
  await openAs('student');
  await home(page).getByText('PROFILE').click();
  await button(page, 'Profile card').click();
  await button(page, 'Change password').waitFor();
  // Browsers pass over entries that are made while the user goes back, and would leave the app.
  await page.evaluate(() => (history.pushState = () => (document.title = 'made')));
  await page.goBack();
  await expect(screens(page)).toHaveCount(2);
  // The title would be `made` if the app had called `pushState` on the way back. The first step
  // takes three screens to two, the second two to one.
  await expect(page).toHaveTitle('Velo');
  await page.goBack();
  await expect(screens(page)).toHaveCount(1);
  await expect(home(page)).toBeVisible();
});

test('a second tap on the way back leaves no second screen', async ({ openAs, page }) => {
  await openAs('student');
  await home(page).getByText('PROFILE').click();
  await button(page, 'Profile card').click();
  await button(page, 'Change password').waitFor();
  // Both taps are made inside the page, 50 ms apart, to fall into the move between two screens. A
  // click by Playwright would wait until the button holds still and miss that moment.
  await button(page, 'Back').evaluate(async (button: HTMLElement) => {
    button.click();
    await new Promise((done) => setTimeout(done, 50));
    button.click();
  });
  await settled(page);
  // Three screens became two: the second tap took no further screen away and left none behind.
  await expect(screens(page)).toHaveCount(2);
});

test('a screen that never loads keeps nobody from the others', async ({ openAs, page }) => {
  // Installed before the app opens, so that the timers it sets run on the clock of the test.
  await page.clock.install();
  await openAs('student');
  await page.route(fileWith('app-setting'), () => undefined);
  await openMenu(page);
  await menuItem(page, 'Settings').click();
  await expect(page.locator('app-notes-view .waiting')).toBeVisible();
  // Going back ends the first wait by hand. The second attempt is left alone, to show that the
  // wait also ends by itself.
  await page.goBack();
  await expect(page.locator('app-notes-view .waiting')).toHaveCount(0);
  await openMenu(page);
  await menuItem(page, 'Settings').click();
  await expect(page.locator('app-notes-view .waiting')).toBeVisible();
  // Moves the page's clock on by 15 seconds at once. By then the app must have given the screen up
  // and said so.
  await page.clock.fastForward(15_000);
  await closeAlert(page, 'No connection');
  await home(page).getByText('PROFILE').click();
  await expect(button(page, 'Profile card')).toBeVisible();
});

test('an answer that never comes is given up', async ({ openAs, page }) => {
  await page.addInitScript(() => {
    // An init script runs before the code of the app, so each time limit made this way is
    // shortened from the start: 60 000 ms become 60 000 / 60 = 1 000 ms.
    const timeout = AbortSignal.timeout.bind(AbortSignal);
    AbortSignal.timeout = (milliseconds) => timeout(milliseconds / 60);
  });
  await openAs('student');
  // Set once the home is open, so just the tap below meets the request without an answer.
  await page.route('**/dashboard/notifications/*', () => undefined);
  await home(page).getByText('NOTIFICATION').click();
  await closeAlert(page, 'Something went wrong');
  await expect(screens(page)).toHaveCount(1);
});

// `as const` keeps each row a pair of a title and a function. Without it both places would have
// the type "text or function", and `goBack` could not be called.
for (const [way, goBack] of [
  ['with the device', (page: Page) => page.goBack()],
  // It lies beneath what covers the screen.
  ['with the arrow', (page: Page) => button(page, 'Back').click({ force: true })],
] as const) {
  test(`who goes back ${way} while a screen loads does not wait any longer`, async ({
    openAs,
    page,
  }) => {
    const waiting = page.locator('app-notes-view .waiting');
    await openAs('admin');
    await page.route('**/dashboard/students', () => undefined);
    await button(page, 'STUDENT REPORT').click();
    await movedIn(page, 2);
    // The sign has to be seen first, or its absence at the end would prove nothing.
    await expect(waiting).toBeVisible();
    await goBack(page);
    await expect(screens(page)).toHaveCount(1);
    await expect(waiting).toHaveCount(0);
  });
}

test('what fails once its screen was left alarms nobody', async ({ openAs, page }) => {
  // `hold` keeps the request back until `fail` is called, and only then aborts it. This puts the
  // failure after the step back.
  const fail = await hold(page, '**/dashboard/read-notifications', (route) => route.abort());
  await openAs('admin');
  const asked = page.waitForRequest('**/dashboard/read-notifications');
  await screen(page).getByRole('button', { name: 'CHAT' }).click();
  await asked;
  await movedIn(page, 2);
  await button(page, 'Back').click();
  await movedIn(page, 1);
  fail();
  // The request has to be over before the check; earlier, no alert would be there in any case.
  await answered(await asked);
  await expect(alert(page)).toHaveCount(0);
});

test('a tap on the arrow while a form is sent keeps it until the answer', async ({
  openAs,
  openScreen,
  page,
}) => {
  const answer = await hold(page, '**/student-leave/apply', refusal);
  await openAs('student');
  await openScreen('StudentLeaveApplyPage');
  const reason = screen(page).getByLabel('Reason');
  await reason.fill('Chess cup');
  await screen(page).getByLabel('First day').fill('2030-01-07');
  await screen(page).getByLabel('Last day').fill('2030-01-07');
  await button(page, 'Send request').click();
  await page.locator('app-notes-view .waiting').waitFor();
  // Playwright would wait for the arrow to be uncovered; `force` taps although the waiting sign is
  // up.
  await button(page, 'Back').click({ force: true });
  // Chosen by its text, because the alert about the refusal follows and `alert(page)` alone would
  // match either.
  const question = alert(page).filter({ hasText: 'is on its way' });
  await question.waitFor();
  // The refusal arrives while the question is open and takes its place. The form stays with what
  // was typed, as nothing was accepted.
  answer();
  // Why it was refused is what counts now.
  await expect(question).toHaveCount(0);
  await closeAlert(page, 'Not today.');
  await expect(reason).toHaveValue('Chess cup');
});

for (const [role, name, shows] of [
  ['student', 'StudentAttendancePage', 'Details'],
  ['student', 'HostelOutPassPage', 'Weekend at home'],
  ['student', 'HostelFeedbackPage', 'Too much salt'],
  ['student', 'EventsPage', 'Book week'],
  ['parent', 'ParentcomplaintPage', 'Broken window'],
  ['applicant', 'OnlineRegistrationStatusPage', 'Guardian: '],
  ['applicant', 'RegistrationPage', 'First name'],
] as const) {
  test(`${name} loads once there is a network`, async ({ openAs, openScreen, page }) => {
    await openAs(role);
    await turn(page, 'offline');
    await openScreen(name);
    // For the applicant's screens no alert is expected without a network, so there is none to
    // close.
    if (role !== 'applicant') await closeAlert(page, 'Check your network');
    await expect(button(page, 'Try again').first()).toBeVisible();
    // "Try again" is not tapped: the return of the network alone has to load the screen.
    await turn(page, 'online');
    await expect(screen(page).getByText(shows).first()).toBeVisible();
  });
}

test('going back leaves a message alone, and what was typed beneath it', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  await home(page).getByText('PROFILE').click();
  await page.getByText('Profile card').click();
  await page.getByRole('button', { name: 'Change password' }).click();
  const form = page.locator('app-popover-change-password');
  await form.locator('input').first().fill('typed');
  // With just the first field filled, saving ends in a message. That gives the test an alert above
  // a form with typed text.
  await form.getByRole('button', { name: 'Save password' }).click();
  await expect(alert(page)).toBeVisible();
  await page.goBack();
  // Gives a step back that was wrongly begun the time to show before the alert is tapped.
  await settled(page);
  await alert(page).getByRole('button').click();
  await expect(alert(page)).toHaveCount(0);
  await expect(form.locator('input').first()).toHaveValue('typed');
  // With no message above it, the same step now asks about the typed text, and "Leave" drops it
  // together with the form.
  await page.goBack();
  await alert(page).getByRole('button', { name: 'Leave' }).click();
  await expect(form).toHaveCount(0);
});

test('going back closes a choice, which "OK" confirms once it is made', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminAcademicManagementPage');
  await button(page, 'What do you want to add?').click();
  const ok = alert(page).getByRole('button', { name: 'OK' });
  await expect(ok).toBeDisabled();
  // A choice, unlike a message, is closed by going back, and nothing has been chosen then.
  await page.goBack();
  await expect(alert(page)).toHaveCount(0);
  await button(page, 'What do you want to add?').click();
  await alert(page).getByRole('radio', { name: 'New class' }).click();
  await ok.click();
  // The third screen above the home and the management shows that the confirmed choice was carried
  // out.
  await movedIn(page, 3);
});

test('signing out ends the session at the server and on the device', async ({
  domain,
  openAs,
  page,
}) => {
  await openAs('employee');
  await openMenu(page);
  const request = page.waitForRequest('**/login/logout/*');
  await menuItem(page, 'Log out').click();
  expect((await request).postDataJSON()).toMatchObject({ device_id: 'browser' });
  await expect(page.locator('app-login')).toBeVisible();
  expect(await stored(page, 'uniqueid')).toBeNull();
  // `stored` gives the raw text. The value is itself the text `false` written as JSON, hence the
  // quotes within quotes.
  expect(await stored(page, 'login_done')).toBe('"false"');
  // Signing out forgets the user but not the institute.
  expect(await stored(page, 'domain_name')).toBe(JSON.stringify(domain));
});

for (const { when, answer, says } of [
  {
    when: 'the server refuses',
    answer: { json: { status: 400, message: 'Not now.' } },
    says: 'Not now.',
  },
  {
    when: 'no answer comes',
    answer: undefined,
    says: 'Something went wrong. Contact the administrator.',
  },
]) {
  test(`the user stays signed in when ${when}`, async ({ openAs, page }) => {
    await openAs('employee');
    // A row without an answer has its request aborted, like one that finds no server.
    await page.route('**/login/logout/*', (route) =>
      answer ? route.fulfill(answer) : route.abort(),
    );
    await openMenu(page);
    await menuItem(page, 'Log out').click();
    await expect(alert(page)).toContainText(says);
    await alert(page).getByRole('button', { name: 'OK' }).click();
    await expect(home(page)).toBeVisible();
    // The device keeps the session as long as the server has not ended it, so the two do not
    // disagree.
    expect(await stored(page, 'login_done')).toBe('"true"');
  });
}

test('signing out with an ended session ends it here too', async ({ openAs, page }) => {
  await openAs('employee');
  // The exception to the two cases above: with 401 the server's session is over already, so the
  // device drops its own as well, after showing the message.
  await page.route('**/login/logout/*', (route) =>
    route.fulfill({ json: { status: 401, message: 'Please log in again.' } }),
  );
  await openMenu(page);
  await menuItem(page, 'Log out').click();
  await closeAlert(page, 'Please log in again.');
  await expect(page.locator('app-login')).toBeVisible();
  expect(await stored(page, 'uniqueid')).toBeNull();
});

test('a session that ends takes back what the user was asked', async ({ openAs, page }) => {
  await openAs('parent');
  // Carries the held `Route` out of the handler. The request stays open until the test answers it
  // at a moment of its choice.
  const asked = Promise.withResolvers<Route>();
  await page.route('**/read-notifications', (route) => asked.resolve(route));
  await home(page).getByText('NOTIFICATION').click();
  await page.locator('app-notifications ion-item').first().click();
  const request = await asked.promise;
  await movedIn(page, 3);
  await page.goBack();
  await page.goBack();
  await expect(screens(page)).toHaveCount(1);
  await page.locator('app-homeparent app-active-child').click();
  await expect(alert(page)).toContainText('Vivaan');
  // The request belongs to a screen that was left two steps ago. Its failure still counts, because
  // an ended session concerns the whole app.
  await request.fulfill({ json: { status: 401, message: 'Please log in again.' } });
  await alert(page).filter({ hasText: 'Please log in again.' }).getByRole('button').click();
  await expect(page.locator('app-login')).toBeVisible();
  // Both alerts must be gone: the message that was closed and the question beneath it, which
  // belonged to the ended session.
  await expect(alert(page)).toHaveCount(0);
});

test('the next user finds nothing of the last one', async ({ institute, openAs, page }) => {
  // The app was started without a network.
  await page.addInitScript(() => {
    // `configurable` lets the second definition replace this one; without it `defineProperty`
    // would throw.
    Object.defineProperty(navigator, 'onLine', { value: false, configurable: true });
    // After half a second the value changes and the event is sent by hand, since a changed
    // property alone tells no listener.
    setTimeout(() => {
      Object.defineProperty(navigator, 'onLine', { value: true });
      dispatchEvent(new Event('online'));
    }, 500);
  });
  await openAs('student');
  // `false` is a message that just arrives; `true` in later tests is one that the user taps.
  await push(page, false);
  await expect(home(page).locator('ion-badge')).toHaveText('1');
  // Signing out and in needs the server, so the test waits until the page counts as online.
  await page.waitForFunction(() => navigator.onLine);
  await openMenu(page);
  await menuItem(page, 'Log out').click();
  await signIn(page, 'parent');
  await expect(home(page).getByText('NOTIFICATION')).toBeVisible();
  await expect(home(page).locator('ion-badge')).toHaveCount(0);
  await openMenu(page);
  const heading = page.locator('ion-menu').getByRole('heading');
  await expect(heading).toHaveText(institute.person('parent').fullName);
  // "Log out" stands at the menu's end.
  await expect(heading).toBeInViewport();
});

test('messages that come while the app is open count as unread', async ({ openAs, page }) => {
  await openAs('student');
  // The count is given as a text here and as a number further down. It must be added to as a
  // number: `'3' + 1` would make `31`.
  await store(page, 'notificationCount', '3');
  // Both arrive at once, and 3 + 1 + 1 = 5. If the second read the count before the first had
  // written it, one would be lost and 4 would remain.
  await Promise.all([push(page, false), push(page, false)]);
  await expect(home(page).locator('ion-badge')).toHaveText('5');
  expect(await stored(page, 'notificationCount')).toBe('5');
  // 99 + 1 = 100, which the badge shortens to `99+`.
  await store(page, 'notificationCount', 99);
  await push(page, false);
  await expect(home(page).locator('ion-badge')).toHaveText('99+');
});

test('a module has the same colour wherever it stands', async ({ openAs, page }) => {
  const colour = (place: string, module: string) =>
    page
      .locator(place, { hasText: module })
      .locator('app-module-icon')
      .evaluate((icon) => getComputedStyle(icon).color);
  await openAs('parent');
  const fees = await colour('.tiles button', 'FEES');
  const chat = await colour('.tiles button', 'CHAT');
  // Two modules must differ first. If all icons had one colour, the comparisons below would hold
  // without meaning anything.
  expect(fees).not.toBe(chat);
  await openMenu(page);
  expect(await colour('ion-menu ion-item', 'Fees')).toBe(fees);
  await menuItem(page, 'Notifications').click();
  expect(await colour('app-notifications ion-item', 'Fees')).toBe(fees);
  expect(await colour('app-notifications ion-item', 'Chat')).toBe(chat);
});

for (const { width, text } of [
  { width: 320, text: '100%' },
  { width: 390, text: '150%' },
]) {
  test(`${text} text at ${width} px breaks no word on a tile`, async ({ openAs, page }) => {
    await page.setViewportSize({ width, height: 800 });
    await openAs('employee');
    await page.locator('html').evaluate((html, size) => (html.style.fontSize = size), text);
    // Collects the texts of the broken labels and not their number, so a failure names them.
    const broken = await home(page)
      .locator('button span')
      .evaluateAll((labels) =>
        labels
          .filter((label) => {
            const range = document.createRange();
            range.selectNodeContents(label);
            // The range has a rectangle for each line of text. "STUDENT REPORT" on two lines gives
            // 2 for 2 words and passes; a third line would mean a split word. The width check
            // finds a word that runs over the edge without breaking.
            const isBroken = range.getClientRects().length > label.textContent.split(/\s+/).length;
            return isBroken || label.scrollWidth > label.clientWidth;
          })
          .map((label) => label.textContent),
      );
    expect(broken).toEqual([]);
  });
}

test('a tapped message opens the notifications above the home', async ({ openAs, page }) => {
  await openAs('student');
  await home(page).getByText('NEWS').click();
  await page.getByRole('button', { name: 'Back', exact: true }).waitFor();
  await push(page, true);
  await expect(page.locator('ion-title', { hasText: 'Notifications' })).toBeVisible();
  // The screen beneath may still have a button of that name; the last one belongs to the upper
  // screen. A single tap then leads to the home, not to the news that were open before.
  await page.getByRole('button', { name: 'Back', exact: true }).last().click();
  await expect(home(page)).toBeVisible();
});

for (const { what, open } of [
  { what: 'the side menu', open: openMenu },
  {
    what: 'the menu of a record',
    open: async (page: Page) => {
      await button(page, 'VISITOR').click();
      await card(page, 'Savitri Amma').getByRole('button', { name: 'More' }).click();
    },
  },
  {
    what: 'a list to choose from',
    open: (page: Page) => button(page, 'Choose a child').click(),
  },
]) {
  test(`a tapped message closes ${what}`, async ({ openAs, page }) => {
    await openAs('parent');
    await open(page);
    // Any of the three kinds will do. The wait makes sure that one is open before the message
    // comes, or there would be nothing to close.
    await page.locator('ion-menu.show-menu, ion-action-sheet, ion-alert').waitFor();
    await settled(page);
    await push(page, true);
    // Playwright clicks just what can receive the click, so this fails if the overlay still covers
    // the screen.
    await page.getByText('Kavitha Reddy wrote to you').click();
    await expect(page.locator('ion-title', { hasText: 'Messages' })).toBeVisible();
  });
}

/**
 * Builds a piece of a store page with a version in it, which the tests below serve in place of the
 * real page.
 */
const listing = (version: string) =>
  `<div class="a">Current Version</div><span class="b"><div><span class="htlgb">${version}</span></div></span></div>`;

// Any difference asks, not just a newer version in the store: the second phone has 2.0.2 while
// 2.0.1 is listed. A page without a version is no reason to ask, and neither is a different
// version on `ios`.
for (const { phone, listed, asks } of [
  { phone: 'android 2.0.1', listed: listing('2.0.1'), asks: false },
  { phone: 'android 2.0.2', listed: listing('2.0.1'), asks: true },
  { phone: 'android 2.0.1', listed: '<p>Nothing to see</p>', asks: false },
  { phone: 'ios 1.0', listed: listing('2.0.1'), asks: false },
] as const) {
  const shown = listed.includes('Current') ? 'version 2.0.1' : 'no version';
  test(`${phone} ${asks ? 'is asked' : 'is not asked'} to update when the store shows ${shown}`, async ({
    openApp,
    page,
  }) => {
    // The store is another origin, so without this header the browser would keep the answer from
    // the app.
    await page.route('https://play.google.com/store/apps/details?id=velo.test&hl=en', (route) =>
      route.fulfill({ body: listed, headers: { 'access-control-allow-origin': '*' } }),
    );
    const [platform, version] = phone.split(' ') as ['android' | 'ios', string];
    // `false` on `ios`, where waiting for a request to this store would run into the time limit.
    const asked = platform === 'android' && page.waitForRequest('https://play.google.com/**');
    await openApp({ playPhone: { platform, version, packageName: 'velo.test' } });
    await expect(page.getByPlaceholder('Domain name')).toBeVisible();
    await expect.poll(() => stored(page, 'ourAppPackageName')).toBe('"velo.test"');
    // Where a request is expected, its answer has to be in before a missing button means anything.
    // Elsewhere a settled page is all there is to wait for.
    await (asked ? answered(await asked) : settled(page));
    const update = page.getByRole('button', { name: 'Update' });
    if (!asks) return expect(update).toHaveCount(0);
    // Taps near the left edge, beside the question, which has to stay open.
    await page.mouse.click(5, 700);
    await expect(update).toBeVisible();
  });
}

test('the first download stays below 200 KB, without the screens in it', () => {
  const isQuick = process.env.VELO_APP!.includes('-watched');
  test.skip(isQuick, 'The build of `npm start` is not made small: run all tests.');
  const { all, screens } = firstDownload(process.env.VELO_APP!);
  // The screens' share is taken off the whole; the limit is 200 * 1024 = 204 800 bytes.
  expect(all - screens).toBeLessThan(200 * 1024);
});

for (const { what, list } of [
  { what: 'a record where a list belongs', list: { type: 2 } },
  { what: 'a list of texts, one of them missing', list: ['', null] },
]) {
  test(`a screen that gets ${what} says so and goes back`, async ({ openAs, page }) => {
    // Both answers report success, so the shape of the list is all that is wrong. The app has to
    // treat that like a failed request and not stay on a half-drawn screen.
    await page.route('**/dashboard/notifications/*', (route) =>
      route.fulfill({ json: { status: '200', notifications_list: list } }),
    );
    await openAs('student');
    await home(page).getByText('NOTIFICATION').click();
    await closeAlert(page, 'Something went wrong');
    await expect(screens(page)).toHaveCount(1);
    await expect(home(page)).toBeVisible();
    // Closing one message leaves no second one behind it.
    await expect(alert(page)).toHaveCount(0);
  });
}
