/*
 * Checks how users get in and out: naming the institute, signing in and up, replacing or changing
 * a password, several tabs at once, and groups of institutes with a switch between them. The tests
 * use the real forms and compare what the page shows with what the app stores in the open and what
 * it sends. Outside a group, `nameInstitute` has to come before `signIn`; in a group of several,
 * `choose` does. Many tests change the institute's records or hold an answer back first, so that
 * one step fails or comes late. Failed steps are checked twice: for the message, and for what must
 * have stayed as it was.
 */
import type { Page, Route } from '@playwright/test';
import { makeMenus } from '../institute/model/menus.ts';
import { type Role, expect, password, signIn, test } from './app.ts';
import { signedIn } from './signed-in.ts';
import {
  alert,
  answered,
  back,
  button,
  closeAlert,
  fileWith,
  hold,
  leaveApp,
  movedIn,
  openTab,
  pickOption,
  screen,
  settled,
  switchInstitute,
  toast,
} from './page.ts';

/** What the app keeps on the device in the open. */
const stored = (page: Page) =>
  page.evaluate(() => {
    // Entries without this prefix are left out, and it is cut from the others:
    // `CapacitorStorage.uid` becomes `uid`. The values are parsed as JSON, so tests compare real
    // types, and a value that is not JSON would throw.
    const start = 'CapacitorStorage.';
    const kept = Object.entries(localStorage).filter(([key]) => key.startsWith(start));
    return Object.fromEntries(
      kept.map(([key, value]) => [key.slice(start.length), JSON.parse(value as string) as unknown]),
    );
  });

const home = (page: Page) => page.locator('app-role-home');

/**
 * Returns once the sign-in form is there, so a caller can fill it at once. An institute that is
 * refused would make this run into the time limit; tests of that case fill the field themselves.
 */
async function nameInstitute(page: Page, domain: string) {
  await page.getByPlaceholder('Domain name').fill(domain);
  await page.keyboard.press('Enter');
  await page.getByPlaceholder('User name').waitFor();
}

test('the institute is stored as typed, and greets by its name', async ({
  demo,
  openApp,
  page,
}) => {
  await openApp();
  const request = page.waitForRequest('**/login/domain');
  // The space and the capitals are sent and stored unchanged, while the demo knows the same
  // institute as `test-typed`. The app is thus not the one to tidy the name.
  await nameInstitute(page, ' Test-Typed');
  expect((await request).postDataJSON()).toEqual({ domain: ' Test-Typed' });
  await expect(page.getByRole('heading', { name: 'Velo Public School' })).toBeVisible();
  const { logo, headerImage } = demo.institute('test-typed');
  expect(await stored(page)).toMatchObject({
    domain_name: ' Test-Typed',
    school_name: 'Velo Public School',
    school_image: logo,
    header_image: headerImage,
  });
});

for (const { when, answer, says } of [
  { when: 'is not known', answer: { json: { status: 400, message: 'Who?' } }, says: 'Who?' },
  { when: 'gets no answer', answer: undefined, says: 'Something went wrong' },
]) {
  test(`an institute that ${when} can be corrected`, async ({ openApp, page }) => {
    // A row without an answer has its request aborted, which is the case of no server at all.
    await page.route('**/login/domain', (route) =>
      answer ? route.fulfill(answer) : route.abort(),
    );
    await openApp();
    await page.getByPlaceholder('Domain name').fill('abc');
    await button(page, 'Continue').click();
    await closeAlert(page, says);
    await expect(page.getByPlaceholder('Domain name')).toHaveValue('abc');
    // A name that was not accepted must not be stored, or a later start would build on it. What
    // was typed stays in the field to be corrected.
    expect(await stored(page)).not.toHaveProperty('domain_name');
  });
}

const common = ['bucket', 'mail_folder'];
const campus = [...common, 'complaints_folder', 'hostel_feedback_folder'];
/**
 * The upload keys that each role has to store. The table also gives the roles to test and the list
 * of all known keys, so a key added to one role is at once expected to be absent from the others.
 */
const uploads: Record<Role, string[]> = {
  student: [...campus, 'stu_assignment_folder'],
  parent: [...campus, 'stu_assignment_folder', 'stu_docs_folder', 'par_profile_folder', 'visitor'],
  employee: [
    ...campus,
    ...['folder', 'par_profile_folder', 'visitor', 'emp_assignment_folder', 'emp_docs_folder'],
    ...['face_id_folder', 'capture_image', 'task_screenshot'],
  ],
  admin: [...common, 'folder', 'visitor', 'task_screenshot'],
  applicant: [],
};

for (const role of Object.keys(uploads) as Role[]) {
  test(`the session of ${role} is stored`, async ({ institute, signInAs, page }) => {
    await signInAs(role);
    const person = institute.person(role);
    // Just a parent's record has children, so the check is needed before they can be read. For
    // other roles `child` is undefined, and the entry that uses it is not looked at.
    const child = person.role === 'Parent' ? person.children[0] : undefined;
    const id = String(person.recordId);
    // What a role stores beyond the common part. The two spaces in the student's name count, since
    // texts are compared exactly. For a parent, `name` and `photo` are those of the first child,
    // while the parent's own stand in `pname` and `pphoto`.
    const own: Record<Role, object> = {
      student: { name: 'Ananya  Hegde', photo: person.photo, uid: id },
      parent: {
        ...{ name: child?.fullName, photo: child?.photo, active_studentuid: child?.uniqueId },
        ...{ pname: person.fullName, pphoto: person.photo, uid: id, gid: id },
      },
      employee: { name: person.fullName, photo: person.photo, uid: id, designation: 'Teacher' },
      admin: { photo: person.photo },
      applicant: { pname: person.fullName, pphoto: person.photo, uid: id, gid: id },
    };
    const session = await stored(page);
    // `toMatchObject` passes over keys that are not named here, so a surplus key would go
    // unnoticed; the next check covers that for the upload keys.
    expect(session).toMatchObject({
      ...{ login_done: 'true', user_type: person.role, uniqueid: person.uniqueId },
      ...{ schoollen: null, dynamic_menu_details: { status: '200' } },
      ...own[role],
    });
    const all = [...new Set(Object.values(uploads).flat())];
    // Of all known upload keys, exactly those of this role may be stored: five for the
    // administrator, none for the applicant. Both sides are sorted because the order in the
    // storage has no meaning, and the table's row is copied first because `sort` changes its
    // array.
    expect(all.filter((key) => key in session).sort()).toEqual([...uploads[role]].sort());

    // All other tests begin with what they take for this. Secrets have moved to the protected store.
    for (const [key, value] of Object.entries(signedIn(institute, role))) {
      // Passes over entries without a value and over the secrets, which are not in the open
      // storage. The pattern is tied to the start of the key alone, so longer names that begin
      // this way are passed over too.
      if (value === undefined || /^(access_token|accesskey|secretkey)/.test(key)) continue;
      // `soft` goes on after a mismatch, so one run reports each key that differs, by its name.
      expect.soft(session[key], key).toEqual(value);
    }
  });
}

test('an address without encryption offers no sign-in, and says why', async ({ demo, page }) => {
  // Browsers treat plain http as insecure except on the local machine, and withhold
  // `crypto.subtle` there. The host need not exist, since the route answers for it.
  const insecure = 'http://velo.test';
  await page.route(`${insecure}/**`, async (route) => {
    const url = route.request().url().replace(insecure, demo.url);
    await route.fulfill({ response: await route.fetch({ url }) });
  });
  await page.goto(insecure);
  await expect(page.getByText('This web address isn’t secure')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Continue' })).toHaveCount(0);
  // The app goes on loading what it may need.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});

test('a parent without children leaves nothing of an earlier one', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('parent');
  const parent = institute.person('parent');
  // The children go after the first sign-in has stored one of them, so there is something to
  // clear. The condition serves the type, as other roles have no `children`.
  if (parent.role === 'Parent') parent.children = [];
  await signOut(page);
  await signIn(page, 'parent');
  await expect(home(page)).toBeVisible();
  const session = await stored(page);
  // The parent's own name shows that the second session has been stored. Otherwise the missing
  // keys could simply be the work of the log-out.
  expect(session).toMatchObject({ pname: parent.fullName });
  for (const key of ['name', 'photo', 'active_studentuid']) expect(session).not.toHaveProperty(key);
});

for (const { follows, isFollowed } of [
  { follows: 'another sign-in', isFollowed: true },
  { follows: 'nothing', isFollowed: false },
]) {
  test(`a log-out that ${follows} follows holds when the browser is killed`, async ({
    openApp,
    signInAs,
    page,
  }) => {
    await signInAs('student');
    // A copy of the open storage while the user is still signed in, to be put back after the
    // log-out.
    const earlier = await page.evaluate(() => ({ ...localStorage }));
    await signOut(page);
    if (isFollowed) {
      await signIn(page, 'parent');
      await expect(home(page)).toBeVisible();
    }
    // All that is left when it is killed right then.
    await leaveApp(page);
    // Puts the old entries back, as if the browser had not written the log-out to disk. `assign`
    // overwrites and adds but removes nothing. The protected store is not touched, so what the
    // log-out did there is left to show that the session is over.
    await page.evaluate((earlier) => void Object.assign(localStorage, earlier), earlier);
    await openApp();
    // This works only if the app asks for a sign-in although the open storage still says that a
    // user is signed in.
    await signIn(page, 'student');
    await expect(page.locator('app-home')).toBeVisible();
  });
}

test('all tabs follow who signs in and out', async ({ signInAs, page }) => {
  await signInAs('parent');
  const other = await newTab(page, {});
  await other.goto(page.url());
  await button(other, 'NEWS').click();
  await page.locator('app-active-child').click();
  await pickOption(page, /Vivaan/);
  // Nothing is tapped in this tab: it follows the choice made in the other one, and does so while
  // a screen lies above its home.
  await expect(other.locator('app-active-child')).toHaveText('Vivaan Hegde');
  await signOut(page);
  // This tab begins again at the name of the institute, whereas the one that signed out waits at
  // the user name.
  await expect(other.getByPlaceholder('Domain name')).toBeVisible();
  await signIn(page, 'student');
  for (const tab of [page, other]) await expect(tab.locator('app-home')).toBeVisible();
});

test('a tab that slept sends nothing in the name of another user', async ({ signInAs, page }) => {
  await signInAs('parent');
  const other = await newTab(page, { sleeps: true });
  await other.goto(page.url());
  await button(other, 'CHAT').click();
  await openTab(other, 'History');
  await screen(other).getByRole('button', { name: 'Kavitha Reddy' }).click();
  // The message is ready to send while the parent is still signed in, so the tap on "Send" comes
  // from a screen of the former user.
  await other.getByPlaceholder('Type a message').fill('Shall we meet?');
  await signOut(page);
  await signIn(page, 'student');
  await expect(home(page)).toBeVisible();
  const sent: string[] = [];
  // Listening starts after the change of user, so what the chat loaded for the parent is not
  // counted.
  other.on('request', (request) => sent.push(request.url()));
  await button(other, 'Send').click();
  // The tap makes the tab notice who is signed in now. It goes to the student's home, `app-home`,
  // where a parent would have `app-homeparent`, and the message is dropped unsent.
  await expect(other.locator('app-home')).toBeVisible();
  expect(sent.filter((url) => url.includes('/chat/'))).toEqual([]);
});

// A single space passes as a user name, so the second row gets as far as the missing password.
// `answer` as a number is a bare HTTP status, as an object a JSON body with its own status. A 401
// in that body shows the server's words, because no session exists yet that could end.
for (const { name, secret, answer, offline, says } of [
  { name: '', secret: 'x', says: 'User name cannot be blank.' },
  { name: ' ', secret: '', says: 'Password cannot be blank.' },
  { name: 'student', secret: 'wrong', says: 'Check your user name and password.' },
  {
    name: 'student',
    secret: 'x',
    answer: 500,
    says: 'Something went wrong. Contact the administrator.',
  },
  {
    name: 'student',
    secret: 'x',
    answer: { status: 401, message: 'Your account is locked.' },
    says: 'Your account is locked.',
  },
  { name: 'student', secret: 'x', offline: true, says: 'No internet connection.' },
]) {
  test(`sign-in answers "${says}"`, async ({ context, domain, openApp, page }) => {
    await openApp();
    await nameInstitute(page, domain);
    await page.route('**/login/login', (route) => {
      // Rows without an answer go on to the demo, which judges the password itself.
      if (!answer) return route.continue();
      return route.fulfill(typeof answer === 'number' ? { status: answer } : { json: answer });
    });
    // Offline comes after the institute was named, since that step needs the server.
    if (offline) await context.setOffline(true);
    await signIn(page, name, secret);
    await closeAlert(page, says);
    // The typed name outlasts each failure, even the single space.
    await expect(page.getByPlaceholder('User name')).toHaveValue(name);
  });
}

test('who gets no menu stays, and can sign in again', async ({ domain, openApp, page }) => {
  await openApp();
  await nameInstitute(page, domain);
  // `times: 1` loses just the first menu. The password was right, yet without a menu there is no
  // home to show, so the sign-in has to count as failed.
  await page.route('**/dashboard/menu/*', (route) => route.abort(), { times: 1 });
  await signIn(page, 'student');
  await closeAlert(page, 'Something went wrong');
  // Nothing is typed again: the form has kept both the name and the password.
  await button(page, 'Log in').click();
  await expect(home(page)).toBeVisible();
});

test('who is refused a menu is told, and stays', async ({ domain, openApp, page }) => {
  await openApp();
  await nameInstitute(page, domain);
  // Unlike a lost answer, a refusal brings its own words, and these are what the user has to see.
  // The route stays, so no later attempt could hide a wrong step to the home.
  await page.route('**/dashboard/menu/*', (route) =>
    route.fulfill({ json: { status: 400, message: 'No menu for you yet.' } }),
  );
  await signIn(page, 'student');
  await closeAlert(page, 'No menu for you yet.');
  await expect(page.getByPlaceholder('User name')).toHaveValue('student');
});

test('a forgotten password is replaced for a code', async ({ demo, domain, openApp, page }) => {
  await openApp();
  await nameInstitute(page, domain);
  await button(page, 'Forgot your password?').click();
  // Limited to the upper screen, as the sign-in beneath it has a field with the same text.
  const userName = screen(page).getByPlaceholder('User name');

  await button(page, 'Continue').click();
  await closeAlert(page, 'Enter the user name.');
  await userName.fill('nobody');
  await button(page, 'Continue').click();
  await closeAlert(page, 'Nobody here is called "nobody".');
  await userName.fill('student');
  await button(page, 'Continue').click();

  await expect(screen(page).getByText('A code is on its way to your phone.')).toBeVisible();
  const code = screen(page).getByLabel('One-time code');
  await code.fill('1');
  await button(page, 'Continue').click();
  // A wrong code is answered by a toast and an alert. The toast is read first, because it may go
  // by itself while the alert waits to be closed.
  await expect(toast(page)).toHaveText('This code is not right.');
  await closeAlert(page, 'Enter the correct OTP.');
  // The demo tells which code it has sent for this user; the `!` asserts that there is one.
  await code.fill(demo.code('student')!);
  await button(page, 'Continue').click();
  // It works once, and yet whoever comes back to it goes on.
  await movedIn(page, 3);
  await back(page);
  await movedIn(page, 2);
  await settled(page);
  // The field still holds the used code. The app must remember that it was accepted, because a
  // second check at the server would refuse it.
  await button(page, 'Continue').click();

  const next = screen(page).getByPlaceholder('New password');
  const repeated = screen(page).getByPlaceholder('Confirm password');
  // The order of the checks shows here: the first pair is also too short and unequal, but the
  // empty field is named. Five letters are too few, six are enough, and then both entries have to
  // be equal. The last row is the one that sets the password.
  for (const [one, two, says] of [
    ['abc', '', 'Fields cannot be empty.'],
    ['abcde', 'abcde', 'The password should have a minimum of 6 characters.'],
    ['abcdef', 'abcdeg', 'did not match'],
    ['abcdef', 'abcdef', 'Your new password is set.'],
  ]) {
    await next.fill(one);
    await repeated.fill(two);
    await button(page, 'Save password').click();
    await closeAlert(page, says);
  }

  // The usual password is tried first: a new one that worked beside the old one would not be a
  // replacement.
  await signIn(page, 'student');
  await closeAlert(page, 'Check your user name and password.');
  await signIn(page, 'student', 'abcdef');
  await expect(home(page)).toBeVisible();
});

test('only a code that the server accepts opens the new password', async ({
  domain,
  openApp,
  page,
}) => {
  await openApp();
  await nameInstitute(page, domain);
  await button(page, 'Forgot your password?').click();
  // Both screens have a field for the user name.
  await button(page, 'Continue').waitFor();
  await screen(page).getByPlaceholder('User name').fill('student');
  await button(page, 'Continue').click();
  // A code works once, also when nobody heard that it did.
  const answers = [
    (route: Route) => route.abort(),
    (route: Route) => route.fulfill({ json: { status: '400', message: 'Wrong.' } }),
    (route: Route) => route.fulfill({ json: { status: '500', message: 'Out of order' } }),
  ];
  // Each check takes the next answer from the list. A fourth request would find it empty and
  // throw, so the test also limits how often the app may ask.
  await page.route('**/login/check-code', (route) => answers.shift()!(route));
  await screen(page).getByPlaceholder('OTP').fill('123456');
  await button(page, 'Continue').click();
  // The answer was lost, not the request for certain: the code may be used up at the server
  // although the app heard nothing.
  await closeAlert(page, 'it may have arrived');
  await button(page, 'Continue').click();
  // The same code is now refused. After a lost answer that does not prove it wrong, so the app
  // says that a code works once and returns to the user name, where a new one can be asked for.
  await closeAlert(page, 'works only once');
  await expect(screen(page).getByPlaceholder('User name')).toHaveValue('student');
  await button(page, 'Continue').click();
  await screen(page).getByPlaceholder('OTP').fill('654321');
  await button(page, 'Continue').click();
  // Status 500 says nothing about the code. The user stays on this screen and can try again, and
  // the new password stays shut.
  await closeAlert(page, 'Out of order');
  await expect(screen(page).getByPlaceholder('OTP')).toBeVisible();
});

test('a newcomer signs up with a mobile number', async ({ demo, domain, openApp, page }) => {
  await openApp();
  await nameInstitute(page, domain);
  await button(page, 'Sign up').click();
  await screen(page).getByLabel('Mobile number').fill('98765 43210');
  // No country is chosen yet, so a number alone must not be enough to send a code.
  await button(page, 'Send me a code').click();
  await expect(toast(page)).toContainText('Please fill in the required fields.');

  await screen(page).locator('ion-select').click();
  await page.getByRole('radio', { name: 'India +91' }).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  const request = page.waitForRequest('**/login/sign-up');
  await button(page, 'Send me a code').click();
  // The number is typed with a space and sent as a number without it. The country code travels
  // apart from it, as a text with its plus sign.
  expect((await request).postDataJSON()).toEqual({
    ...{ country_code: '+91', mobile: 9876543210, email: '' },
  });

  const code = screen(page).getByPlaceholder('The code from our message');
  await code.fill('0');
  await button(page, 'Sign up').click();
  // The toast about the missing country may still be there, so the newest one is read.
  await expect(toast(page).last()).toHaveText('This code is not right.');
  const check = page.waitForRequest('**/login/check-sign-up-code');
  const secret = demo.code('9876543210')!;
  await code.fill(secret);
  await button(page, 'Sign up').click();
  expect((await check).postDataJSON()).toEqual({ mobile: 9876543210, otp: Number(secret) });

  // For a newcomer, the mobile number is the user name and the code the first password.
  await signIn(page, '9876543210', secret);
  await expect(home(page)).toBeVisible();
});

test.describe('change of the password', () => {
  /** Whether the browser would ask whoever closes the page now. */
  const asksToStay = (page: Page) =>
    page.evaluate(() => !dispatchEvent(new Event('beforeunload', { cancelable: true })));

  // The first row's new password is also too short, but the missing fields are named first. The
  // fourth and fifth rows type the same: in one the server refuses `x`, in the other the answer is
  // lost. Just the last row has the right current password.
  for (const { current, next, repeated, says, fails } of [
    { current: '', next: 'a', repeated: '', says: 'Please fill in all three fields.' },
    { current: 'x', next: 'abcde', repeated: 'abcde', says: 'at least 6 characters' },
    { current: 'x', next: 'abcdef', repeated: 'abcdeg', says: 'not the same' },
    { current: 'x', next: 'abcdef', repeated: 'abcdef', says: 'Your current password is wrong.' },
    { current: 'x', next: 'abcdef', repeated: 'abcdef', says: 'No answer came', fails: true },
    { current: password, next: 'abcdef', repeated: 'abcdef', says: 'Your password is changed.' },
  ]) {
    test(`answers "${says}"`, async ({ institute, openAs, page }) => {
      await openAs('student');
      await home(page).getByText('PROFILE').click();
      await screen(page).getByText('Profile card').click();
      await button(page, 'Change password').click();
      // Just the first attempt is lost, so the retry further down reaches the server.
      if (fails) await page.route('**/login/change/*', (route) => route.abort(), { times: 1 });
      await screen(page).getByLabel('Current password').fill(current);
      await screen(page).getByLabel('New password', { exact: true }).fill(next);
      await screen(page).getByLabel('New password again').fill(repeated);
      await button(page, 'Save password').click();
      await expect(alert(page)).toContainText(says);
      // After a success nothing is left to lose; in each other row the typed passwords are, and
      // the browser would ask.
      expect(await asksToStay(page)).toBe(current !== password);
      await closeAlert(page, says);
      if (fails) {
        // Had it arrived, the current password would be another by now.
        await button(page, 'Save password').click();
        // The server refuses `x` as a wrong password. Since an earlier answer was lost, the app
        // cannot tell a typing error from a change that did arrive, and it has to name that
        // possibility.
        await closeAlert(page, 'may have been changed');
      }
      const isChanged = current === password;
      // Looks at the server's own record: whatever the message says, the password may have changed
      // in the last row alone.
      expect(institute.person('student').password).toBe(isChanged ? next : password);
      // The form is gone after a success and otherwise keeps what was typed.
      const typed = page.locator('app-new-password-form').getByLabel('New password again');
      if (isChanged) await expect(typed).toHaveCount(0);
      else await expect(typed).toHaveValue(repeated);
    });
  }
});

test.describe('a group of institutes', () => {
  /** Opens the app of a group that no other test knows. */
  const openGroup = async (
    openApp: (settings: { school: string }) => Promise<void>,
    domain: string,
  ) => openApp({ school: `velo-group-${domain}` });

  // Waits until the sheet is gone, because it would still cover the form that the caller uses
  // next.
  async function choose(page: Page, institute: string) {
    await page.locator('ion-select').click();
    await page.locator('ion-action-sheet').getByText(institute).click();
    await expect(page.locator('ion-action-sheet')).toHaveCount(0);
  }

  test('asks for the institute first', async ({ domain, openApp, page }) => {
    await openGroup(openApp, domain);
    // All three ways on lead to one institute's server, so each of them is shut until a school is
    // chosen.
    for (const name of ['Log in', 'Forgot your password?', 'Sign up']) {
      await button(page, name).click();
      await closeAlert(page, 'Please select the school.');
    }
    await choose(page, 'Velo School South');
    await signIn(page, 'student');
    await expect(alert(page)).toContainText('Welcome to Velo School South!');
    const own = `${domain}-south`;
    // `schoollen` is the number of institutes in the group: north, south and east make 3. Outside
    // a group it is null.
    expect(await stored(page)).toMatchObject({
      ...{ domain_name: own, selectedSchoolName: own, schoollen: 3 },
      // All institutes of the group keep their files in the bucket of the first.
      bucket: `velo-${domain}-north`,
      ...{ device_id: 'browser', password_stored_status: false },
    });
  });

  test('with a single institute needs no choice', async ({ domain, openApp, page }) => {
    // A list with one entry leaves nothing to choose, so the app takes it by itself and
    // `schoollen` is 1. The route stands before the opening, since that is when the list is asked
    // for.
    const only = { name: 'Velo School East', url: `${domain}-east`, school_id: '3' };
    await page.route('**/login/group-institutes', (route) =>
      route.fulfill({ json: { status: '200', school: 'Velo', school_details: [only] } }),
    );
    await openGroup(openApp, domain);
    await signIn(page, 'student');
    await expect(alert(page)).toContainText('Welcome to Velo School East!');
    expect(await stored(page)).toMatchObject({ selectedSchoolName: only.url, schoollen: 1 });
  });

  test('can be asked for again when its list failed', async ({ domain, openApp, page }) => {
    // The first request is aborted and the second refused. After that `shift` finds nothing, and
    // `??` lets each further request through to the demo.
    const answers = [
      (route: Route) => route.abort(),
      (route: Route) => route.fulfill({ json: { status: 400, message: 'Not now.' } }),
    ];
    await page.route('**/login/group-institutes', (route) =>
      (answers.shift() ?? (() => route.continue()))(route),
    );
    await openGroup(openApp, domain);
    await closeAlert(page, 'Something went wrong');
    // Without a list there is nothing to choose from, so the sign-in asks for it again and meets
    // the refusal. The next tap gets the list, and from then on the missing choice is what stops
    // it.
    await signIn(page, 'student');
    await closeAlert(page, 'Not now.');
    await button(page, 'Log in').click();
    await closeAlert(page, 'Please select the school.');
    await choose(page, 'Velo School North');
    await button(page, 'Log in').click();
    await expect(home(page)).toBeVisible();
  });

  test('remembers the user until told otherwise', async ({ demo, domain, openApp, page }) => {
    // `btoa` throws on characters beyond Latin-1, such as the rupee sign, so a password like this
    // can be remembered only if it is encoded in another way first.
    demo.institute(`${domain}-north`).person('student').password = 'pässwörd ₹';
    await openGroup(openApp, domain);
    await choose(page, 'Velo School North');
    await page.getByText('Remember me').click();
    await signIn(page, 'student', 'pässwörd ₹');
    await closeAlert(page, 'Welcome');
    await signOut(page);

    // The choice of the school comes back too, since a name and a password are worth nothing at
    // another institute.
    await expect(page.locator('ion-select')).toContainText('Velo School North');
    await expect(page.getByPlaceholder('User name')).toHaveValue('student');
    await expect(page.getByPlaceholder('Password')).toHaveValue('pässwörd ₹');
    // The box comes back ticked, so this tap clears it. The sign-in still works with the filled-in
    // password, but the log-out after it leaves empty fields.
    await page.getByText('Remember me').click();
    await button(page, 'Log in').click();
    await closeAlert(page, 'Welcome');
    await signOut(page);

    await expect(page.getByPlaceholder('User name')).toHaveValue('');
    expect(await stored(page)).not.toHaveProperty('store_name');
  });

  test('remembers a password that is changed, and only its own', async ({
    demo,
    domain,
    openApp,
    page,
  }) => {
    // `exact` keeps out "New password" and "Confirm password". The locator is looked up anew at
    // each use, so it serves after each return to the sign-in.
    const remembered = screen(page).getByPlaceholder('Password', { exact: true });
    await openGroup(openApp, domain);
    await choose(page, 'Velo School North');
    await page.getByText('Remember me').click();
    await signIn(page, 'student');
    await closeAlert(page, 'Welcome');
    await home(page).getByText('PROFILE', { exact: true }).click();
    await button(page, 'Profile card').click();
    await button(page, 'Change password').click();
    await screen(page).getByLabel('Current password').fill(password);
    await screen(page).getByLabel('New password', { exact: true }).fill('changed');
    await screen(page).getByLabel('New password again').fill('changed');
    await button(page, 'Save password').click();
    await closeAlert(page, 'Your password is changed.');
    // Goes from three screens to one, step by step. Each step waits for the move before it,
    // because a tap during a move may be lost.
    for (let count = 3; count > 1; count--) {
      await movedIn(page, count);
      await back(page);
    }
    await movedIn(page, 1);
    await signOut(page);
    await expect(remembered).toHaveValue('changed');

    // The first row differs in the user and the second in the institute, so neither may touch what
    // is remembered. The third matches both and turns `changed` into `forgotten`. It has to be
    // last: after it, the first two could no longer show that they changed nothing.
    for (const [name, institute, keeps] of [
      ['parent', 'North', 'changed'],
      ['student', 'South', 'changed'],
      ['student', 'North', 'forgotten'],
    ]) {
      await choose(page, `Velo School ${institute}`);
      await button(page, 'Forgot your password?').click();
      await movedIn(page, 2);
      await screen(page).getByPlaceholder('User name').fill(name);
      await button(page, 'Continue').click();
      await screen(page).getByLabel('One-time code').waitFor();
      await screen(page).getByLabel('One-time code').fill(demo.code(name)!);
      await button(page, 'Continue').click();
      await screen(page).getByPlaceholder('New password').fill('forgotten');
      await screen(page).getByPlaceholder('Confirm password').fill('forgotten');
      await button(page, 'Save password').click();
      await closeAlert(page, 'Your new password is set.');
      await expect(remembered).toHaveValue(keeps);
    }
  });

  test('understands what an older version remembered', async ({ domain, openApp, page }) => {
    await openGroup(openApp, domain);
    // Writes the entries as plain `btoa` texts. The `é` fits into Latin-1 and becomes a single
    // byte, which is not valid UTF-8, so a reader that expects UTF-8 alone could not restore the
    // name.
    await page.evaluate((domain) => {
      const remembered = {
        password_stored_status: true,
        store_name: btoa('rené'),
        store_password: btoa('secret'),
        domain_name: domain,
      };
      for (const [key, value] of Object.entries(remembered)) {
        localStorage.setItem(`CapacitorStorage.${key}`, JSON.stringify(value));
      }
    }, `${domain}-north`);
    await page.reload();
    await expect(page.getByPlaceholder('User name')).toHaveValue('rené');
    await expect(page.getByPlaceholder('Password')).toHaveValue('secret');

    // Nobody gets to see it: the first key empties the field.
    const eye = page.getByRole('button', { name: 'Show password' });
    await expect(eye).toHaveCount(0);
    // The key replaces the whole remembered value: `x` remains, not `secretx`. The button to show
    // the password comes once the field holds just what the user typed.
    await page.getByPlaceholder('Password').press('x');
    await expect(eye).toBeVisible();
    await expect(page.getByPlaceholder('Password')).toHaveValue('x');

    // Nor by deleting it and undoing that, as the browser's own menu can.
    await page.reload();
    await expect(page.getByPlaceholder('Password')).toHaveValue('secret');
    await page.getByPlaceholder('Password').click();
    // Playwright has no call for the commands of the browser's menu. Chromium's protocol can send
    // them along with a key event; Shift is used because it types nothing itself. This ties the
    // test to Chromium.
    const menu = await page.context().newCDPSession(page);
    const choose = (command: string) =>
      menu.send('Input.dispatchKeyEvent', { type: 'keyDown', key: 'Shift', commands: [command] });
    await choose('selectAll');
    await choose('delete');
    await expect(eye).toBeVisible();
    await choose('undo');
    // Undo would normally bring `secret` back, now with the button there to show it. The field has
    // to stay empty.
    await expect(page.getByPlaceholder('Password')).toHaveValue('');
  });

  test('opens its door late in another tab, and signs nobody out', async ({
    domain,
    openApp,
    page,
  }) => {
    await openGroup(openApp, domain);
    await choose(page, 'Velo School North');
    // This tab gets no storage events, so it cannot learn of the sign-in that way and has to find
    // out when its own screen opens.
    const other = await newTab(page, { school: `velo-group-${domain}`, sleeps: true });
    const screenOfGroup = fileWith('app-login-second');
    const asked = other.waitForRequest(screenOfGroup);
    // Holds the file of the group's sign-in screen, so this tab's start stands still while the
    // other tab signs in.
    const go = await hold(other, screenOfGroup);
    await other.goto(page.url());
    await asked;
    await signIn(page, 'admin');
    await expect(home(page)).toBeVisible();
    go();
    // The late screen finds a session and gives way to the home. The reload of the first tab then
    // shows that its opening did not clear what both tabs share.
    await expect(home(other)).toBeVisible();
    await page.reload();
    await expect(home(page)).toBeVisible();
  });

  test('lets an administrator in everywhere at once', async ({ domain, openApp, page }) => {
    const asked: string[] = [];
    page.on('request', (request) => {
      // Just POST counts: a preflight goes to the same address as OPTIONS and would list a host
      // twice.
      if (request.method() === 'POST' && request.url().endsWith('/dashboard/switchinstitute')) {
        asked.push(new URL(request.url()).hostname);
      }
    });
    await openGroup(openApp, domain);
    await choose(page, 'Velo School North');
    await signIn(page, 'admin');
    await expect(home(page)).toBeVisible();
    // The order is checked too, and the chosen institute is among those asked. Each institute has
    // its own host, made from its domain name.
    expect(asked).toEqual(['north', 'south', 'east'].map((one) => `${domain}-${one}-v1.localhost`));
  });

  test('switches between its institutes, or stays whole', async ({
    demo,
    domain,
    openApp,
    page,
  }) => {
    await openGroup(openApp, domain);
    await choose(page, 'Velo School South');
    await signIn(page, 'employee');
    await closeAlert(page, 'Welcome to Velo School South!');
    const current = page.locator('app-switch-institute').getByRole('button', { pressed: true });
    await expect(current).toHaveText('Velo School South');
    // Taken before the failed attempts, to be compared as a whole afterwards.
    const before = await stored(page);

    await button(page, 'Velo School East').click();
    await closeAlert(page, 'You can’t switch to this institute.');
    // Here the switch is lost at a later step, the menu of the new institute, when part of it may
    // already have succeeded.
    await page.route('**/dashboard/menu/*', (route) => route.abort(), { times: 1 });
    await button(page, 'Velo School North').click();
    await closeAlert(page, 'Something went wrong');
    // Compares the whole open storage. Half a switch, such as the new `domain_name` with the old
    // menu, would send later requests to the wrong institute.
    expect(await stored(page)).toEqual(before);
    const list = page.waitForRequest('**/login/group-institutes');
    await home(page).getByText('NEWS').click();
    await button(page, 'Back').click();
    // The return to the home asks for the list again, and the host shows which server the app uses
    // now: still that of the south.
    expect(new URL((await list).url()).hostname).toBe(`${domain}-south-v1.localhost`);
    await expect(home(page)).toBeVisible();

    const { menus } = demo.institute(`${domain}-north`).records(makeMenus).Employee;
    // The institutes' menus are made to differ, so the missing tile proves that the north's menu
    // is in use and not the one from before.
    menus.News = 'disabled';
    await switchInstitute(page);
    await expect(home(page).getByText('NEWS')).toHaveCount(0);
    await expect(current).toHaveText('Velo School North');
    const north = `${domain}-north`;
    expect(await stored(page)).toMatchObject({ domain_name: north, selectedSchoolName: north });
  });
});

test('who goes back gives a switch of the institute up', async ({ domain, openInGroup, page }) => {
  await openInGroup('employee');
  await home(page).getByText('PROFILE', { exact: true }).click();
  await screen(page).getByText('Profile card').waitFor();
  // Keeps the request for the switch open, so the step back falls between the tap and the answer.
  const asked = Promise.withResolvers<Route>();
  await page.route('**/dashboard/change-institute', (route) => asked.resolve(route));
  await button(page, 'Velo School North').click();
  const request = await asked.promise;
  await page.goBack();
  await expect(button(page, 'Menu')).toBeVisible();
  // The server gets to answer after the user has left. The late answer must not be carried out: no
  // toast appears, and the stored institute is still the south.
  await request.continue();
  // The answer has to be in before the checks; earlier they would hold whatever the app does with
  // it.
  await answered(request.request());
  await expect(toast(page)).toHaveCount(0);
  expect(await stored(page)).toMatchObject({ domain_name: `${domain}-south` });
});

/**
 * Waits for the sign-in form, because a caller that went on at once could still meet the old
 * session.
 */
async function signOut(page: Page) {
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.locator('ion-menu').getByRole('button', { name: 'Log out' }).click();
  await page.getByPlaceholder('User name').waitFor();
}

/** Another tab of the same browser, before it opens the app. One that sleeps hears of no other. */
async function newTab(page: Page, { school = '', sleeps = false }) {
  // A page of the same context shares its storage with the first one, as the tabs of one browser
  // do.
  const tab = await page.context().newPage();
  await tab.addInitScript(
    ({ school, sleeps }) => {
      globalThis.veloSettings = { school };
      // The init script runs before the app, so this listener is the first and stops the event
      // before any that the app adds later. Values are passed as an argument because the function
      // runs in the page and cannot see this scope.
      if (sleeps) addEventListener('storage', (event) => event.stopImmediatePropagation());
    },
    { school, sleeps },
  );
  return tab;
}
