/*
 * Drives the app in a browser to test the profile screen and what opens from it: the card, the
 * photo, the subjects, the documents and the choice of a child. Tests sign in with `openAs` or
 * `openInGroup`, then change the institute's records or put a route in front of the server, and
 * read the outcome from the top screen. Records are changed in place, so what a later request
 * brings differs from what the app got at sign-in. Slow answers are staged by `delayProfile`,
 * which has to be set before the tap that asks for the profile, and `stopWaiting` then uncovers
 * the screen behind.
 */
import type { Page } from '@playwright/test';
import { makePersonDocuments } from '../institute/model/documents.ts';
import { expect, test } from './app.ts';
import {
  alert,
  answered,
  back,
  button,
  closeAlert,
  loadPhoto,
  screen,
  screens,
  slide,
  store,
  toast,
} from './page.ts';

const home = (page: Page) => page.locator('app-role-home');
const person = (page: Page) => screen(page).getByRole('heading');
const photo = (page: Page) => screen(page).locator('app-profile-head img');

/**
 * `exact` makes the match whole and case-sensitive; without it Playwright would also accept
 * "Profile" or a longer text that contains the word.
 */
const openProfile = (page: Page) => home(page).getByText('PROFILE', { exact: true }).click();

/**
 * Split at the commas and compared as a list, so both the number and the order of the links count,
 * and no label may itself contain a comma.
 */
const ofStudent = 'Profile card,Personal details,Class,Subjects,Achievements,Documents';
const ofEmployee = 'Profile card,Personal details,Subjects taught,Achievements,Documents';

for (const { role, shows, links, title, name } of [
  { role: 'student', shows: 'student', links: ofStudent, title: 'Profile', name: 'New Name' },
  {
    role: 'parent',
    shows: 'student',
    links: ofStudent,
    title: 'Child’s profile',
    name: 'New Name',
  },
  // The server tells no name by which an employee's could be replaced.
  {
    role: 'employee',
    shows: 'employee',
    links: ofEmployee,
    title: 'Profile',
    name: 'Kavitha Reddy',
  },
] as const) {
  test(`the profile and the card of ${role} show what is new`, async ({
    institute,
    openAs,
    page,
  }) => {
    await openAs(role);
    // The record is changed after the sign-in, so the new name and photo can reach the screen only
    // through a later request, not through what the app was given at the start.
    const changed = institute.person(shows);
    Object.assign(changed, { fullName: 'New Name', photo: institute.photo('new') });

    await openProfile(page);
    await expect(screen(page).locator('ion-title')).toHaveText(title);
    await expect(screen(page).locator('ion-item')).toHaveText(links.split(','));
    await expect(person(page)).toHaveText(name);
    await expect(photo(page)).toHaveAttribute('src', changed.photo);

    await button(page, 'Profile card').click();
    await expect(person(page)).toHaveText(name);
    await expect(photo(page)).toHaveAttribute('src', changed.photo);
    // `nth` counts from zero, so this is the second fact on the card. For the employee it already
    // reads "New Name" while the heading above still says "Kavitha Reddy".
    await expect(screen(page).getByRole('definition').nth(1)).toHaveText('New Name');
  });
}

for (const { answer, says } of [
  { answer: { mstatus: 400, message: 'Not now.' }, says: 'Not now.' },
  { answer: undefined, says: 'Something went wrong' },
]) {
  test(`without a profile "${says}" leads back`, async ({ openAs, page }) => {
    await openAs('student');
    // Set after the sign-in, so that only later requests are caught. A refusal travels in the JSON
    // body, with `fulfill` leaving the HTTP status at 200; a missing `answer` breaks the
    // connection instead.
    await page.route('**/profile/**', (route) =>
      answer ? route.fulfill({ json: answer }) : route.abort(),
    );
    await openProfile(page);
    await closeAlert(page, says);
    await expect(home(page)).toBeVisible();
  });
}

test('without a network nothing opens from a profile', async ({ context, openAs, page }) => {
  await openAs('student');
  await openProfile(page);
  await button(page, 'Profile card').click();
  // The card must be complete before the network goes, or the card itself could fail to load
  // instead of the screen behind its button.
  await button(page, 'Change password').waitFor();
  await context.setOffline(true);
  await button(page, 'Change password').click();
  await closeAlert(page, 'No connection');
  await button(page, 'Back').click();
  await button(page, 'Class').click();
  await closeAlert(page, 'No connection');
  // The link is still there, so the failed opening has left the user on the profile.
  await expect(button(page, 'Class')).toBeVisible();
});

/**
 * The name may be a part of the label, as "Vivaan" is of "Vivaan Hegde". The function returns once
 * the alert is gone; otherwise the next tap could meet the closing alert, or a second choice could
 * find two alerts at once.
 */
async function chooseChild(page: Page, name: string) {
  await button(page, 'Choose a child').click();
  await page.getByRole('radio', { name }).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(alert(page)).toHaveCount(0);
}

test('a parent sees whose screen it is', async ({ openAs, page }) => {
  // A locator is looked up anew at each use, so this one may be made before the sign-in and later
  // reads the home as well as the attendance screen.
  const child = screen(page).locator('app-active-child');
  await openAs('parent');
  await expect(child).toHaveText('Ananya Hegde');
  await chooseChild(page, 'Vivaan');
  await expect(child).toHaveText('Vivaan Hegde');
  // Opens the choice a second time just to see that it starts from the current child, then
  // cancels, which must leave Vivaan chosen for the attendance screen below.
  await button(page, 'Choose a child').click();
  await expect(page.getByRole('radio', { name: 'Vivaan' })).toBeChecked();
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await button(page, 'ATTENDANCE').click();
  await expect(screen(page).locator('ion-title')).toHaveText('Attendance');
  await expect(child).toHaveText('Vivaan Hegde');
});

test('a parent sees whose password is changed from the child’s card', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('parent');
  await openProfile(page);
  await button(page, 'Profile card').click();
  await button(page, 'Change password').click();
  const title = screen(page).locator('ion-header').filter({ hasText: 'Change password' });
  // The parent's own name is expected here, although the way led through the child's card.
  await expect(title).toContainText(institute.person('parent').fullName);
});

test('a student sees no name above the own attendance', async ({ openAs, page }) => {
  await openAs('student');
  await button(page, 'ATTENDANCE').click();
  // Wait for the table first: an empty text is also what a screen shows before its data has come,
  // so the check below would prove nothing if it ran earlier.
  await screen(page).locator('app-month-table').waitFor();
  await expect(screen(page).locator('app-active-child')).toHaveText('');
});

/** Holds back the next request for a profile until the returned function is called. */
async function delayProfile(page: Page) {
  // The executor of a promise runs at once, so `release` is set before it can be called.
  // TypeScript cannot see that, hence the `!`.
  let release!: () => void;
  const released = new Promise<void>((resolve) => (release = resolve));
  // With `times: 1` one request is held and those after it pass freely, so a second profile can
  // load while the first still waits.
  await page.route('**/profile/**', (route) => released.then(() => route.continue()), { times: 1 });
  // Not awaited here, because the request comes only after the caller has opened a profile;
  // waiting at this point would end in a timeout.
  const asked = page.waitForRequest('**/profile/**');
  return async () => {
    // The route must be let go before the request is handed to `answered`, since no response can
    // arrive while the handler still waits for `released`.
    release();
    await answered(await asked);
  };
}

async function stopWaiting(page: Page) {
  // The screen itself may have to load first.
  await button(page, 'Profile card').waitFor();
  // The position counts from the top left corner of the cover, so the tap lands near its left
  // edge, 700 pixels down, and the cover must be at least that tall.
  await page.locator('app-notes-view .cover').click({ position: { x: 5, y: 700 } });
}

test('the profile of one child is never shown as that of another', async ({ openAs, page }) => {
  const openProfileOf = async (child: string) => {
    await chooseChild(page, child);
    await openProfile(page);
  };
  const facts = screen(page).getByRole('definition');

  await openAs('parent');
  await openProfileOf('Ananya');
  await expect(person(page)).toHaveText('Ananya Hegde');
  await button(page, 'Back').click();

  // Set only after Ananya's profile has loaded, so that the request held back is the one for
  // Vivaan.
  const release = await delayProfile(page);
  await openProfileOf('Vivaan');
  await stopWaiting(page);
  await button(page, 'Profile card').click();
  await expect(screen(page).locator('ion-title')).toHaveText('Profile card');
  await expect(person(page)).toHaveText('Vivaan Hegde');
  // The heading already names Vivaan, but his facts are still on their way. Any fact seen here
  // would be left over from Ananya, whose profile was loaded before.
  await expect(facts).toHaveCount(0);
  await button(page, 'Back').click();
  await button(page, 'Back').click();

  await openProfileOf('Ananya');
  await expect(person(page)).toHaveText('Ananya Hegde');
  // Vivaan's answer arrives while Ananya's profile is open. The card opened next must still show
  // her name, both in the heading and among the facts, so a late answer may not replace the
  // current child.
  await release();
  await button(page, 'Profile card').click();
  await expect(person(page)).toHaveText('Ananya Hegde');
  await expect(facts.nth(1)).toHaveText('Ananya Hegde');
});

test('what stands behind a slow profile shows once it is there', async ({ openAs, page }) => {
  await openAs('employee');
  const release = await delayProfile(page);
  await openProfile(page);
  await stopWaiting(page);
  await button(page, 'Profile card').click();
  await expect(screen(page).getByText('Loading...')).toBeVisible();
  await release();
  await expect(screen(page).getByText('Designation')).toBeVisible();
  await expect(screen(page).getByText('Loading...')).toHaveCount(0);
});

test('a profile that fails behind its subjects can be asked for again', async ({
  openAs,
  page,
}) => {
  await openAs('employee');
  // The handler returns at once and the request hangs for two seconds before it breaks, which
  // leaves time to uncover the profile and open the subjects. As it works once, "Try again"
  // reaches the real server.
  await page.route('**/profile/**', (route) => setTimeout(() => void route.abort(), 2000), {
    times: 1,
  });
  await openProfile(page);
  await stopWaiting(page);
  await button(page, 'Subjects taught').click();
  await slide(page).getByRole('button', { name: 'Try again' }).click();
  await expect(screen(page).getByText('Class 8').first()).toBeVisible();
});

test('a switch brings the profile of the other institute', async ({
  demo,
  domain,
  openInGroup,
  page,
}) => {
  // The name is set before the sign-in, and only in the second institute, so seeing it proves
  // which of the two the profile came from.
  demo.institute(`${domain}-north`).person('student').fullName = 'Ananya of North';
  await openInGroup('student');
  const release = await delayProfile(page);
  await openProfile(page);
  await stopWaiting(page);
  await button(page, 'Velo School North').click();
  await expect(person(page)).toHaveText('Ananya of North');
  // The answer held back belongs to the first institute. Once it is in, the name is checked again,
  // because it must not overwrite the profile loaded since the switch.
  await release();
  await expect(person(page)).toHaveText('Ananya of North');
});

/** Chooses a photo as the child's new one. */
async function changePhoto(page: Page) {
  await button(page, 'Change the photo').click();
  await loadPhoto(page, 'src/assets/imgs/default.png');
}

test('a parent changes the photo of the child', async ({ institute, openAs, page }) => {
  await openAs('parent');
  await openProfile(page);
  await changePhoto(page);
  await expect(toast(page)).toHaveText('Ananya has a new photo.');
  await expect(photo(page)).toHaveAttribute('src', /\/profiles\/\d+\.jpg$/);
  // Read the record after the toast and the new address have shown; earlier it could still hold
  // the old photo. It is renamed because `photo` is already the locator above.
  const { photo: latest } = institute.person('student');
  await expect(photo(page)).toHaveAttribute('src', latest);

  await back(page);
  // Going to the other child and back makes the home show Ananya afresh, which must bring the new
  // photo and not the one known at sign-in.
  await chooseChild(page, 'Vivaan');
  await chooseChild(page, 'Ananya');
  await expect(screen(page).locator('app-active-child img')).toHaveAttribute('src', latest);
});

const noAnswer = 'Something went wrong. Please try after some time.';

for (const { when, fails, answer, says } of [
  { when: 'the store fails', fails: '**/files/**', says: noAnswer },
  { when: 'the server gives no answer', fails: '**/student-photo/**', says: 'No answer came' },
  {
    when: 'the server refuses',
    fails: '**/student-photo/**',
    answer: { status: 400, message: 'Not now.' },
    says: 'Not now.',
  },
]) {
  test(`the photo stays when ${when}`, async ({ institute, openAs, page }) => {
    const before = institute.person('student').photo;
    await openAs('parent');
    await openProfile(page);
    // Set after the profile has opened, so that only the change of the photo meets the failure.
    // Entries without an `answer` break the connection; the third is refused in the JSON body.
    await page.route(fails, (route) => (answer ? route.fulfill({ json: answer }) : route.abort()));
    await changePhoto(page);
    await expect(toast(page)).toContainText(says);
    await expect(photo(page)).toHaveAttribute('src', before);
    expect(institute.person('student').photo).toBe(before);
    // After a failure the button must work again, so a second attempt can begin.
    await button(page, 'Change the photo').click();
    await expect(page.getByText('Select image source')).toBeVisible();
  });
}

// What lies behind the profile.

const details: Record<'student' | 'employee', [link: string, shows: string, tab?: string][]> = {
  student: [
    ['Profile card', 'Roll number'],
    ['Personal details', '22, Temple Road'],
    ['Class', 'Studying'],
    ['Subjects', 'Kavitha Reddy'],
    ['Subjects', 'Second language', 'Elective'],
    ['Achievements', 'District kabaddi cup'],
    ['Documents', 'Birth certificate'],
  ],
  employee: [
    ['Profile card', 'Designation'],
    ['Personal details', 'Qualification'],
    ['Subjects taught', 'Class 8'],
    ['Subjects taught', 'Standard Mathematics', 'Elective'],
    ['Achievements', 'Teacher of the year'],
    ['Documents', 'Identity card'],
  ],
};

/**
 * The texts to tap from the administrator's home: the report, then a class or subject, then the
 * person.
 */
const byAdministrator = {
  student: ['STUDENT REPORT', 'Class 8', 'Ananya Hegde'],
  employee: ['EMPLOYEE REPORT', 'Mathematics', 'Kavitha Reddy'],
};

for (const { role, whose, taps } of [
  { role: 'student', whose: 'student', taps: ['PROFILE'] },
  { role: 'parent', whose: 'student', taps: ['PROFILE'] },
  { role: 'employee', whose: 'employee', taps: ['PROFILE'] },
  { role: 'admin', whose: 'student', taps: byAdministrator.student },
  { role: 'admin', whose: 'employee', taps: byAdministrator.employee },
] as const) {
  test(`${role} reads all that is kept of the ${whose}`, async ({ context, openAs, page }) => {
    await openAs(role);
    for (const tap of taps) await screen(page).getByText(tap).first().click();
    await expect(person(page)).toHaveText(whose === 'student' ? 'Ananya Hegde' : 'Kavitha Reddy');
    for (const [link, shows, tab] of details[whose]) {
      await button(page, link).click();
      if (tab) await screen(page).getByRole('tab', { name: tab }).click();
      await expect(screen(page).getByText(shows).first()).toBeVisible();
      // The documents stay open for the check of the file below, so their entry has to remain the
      // last one in each list of `details`.
      if (link !== 'Documents') await back(page);
    }
    // Listen before the tap, or the request could be missed. The whole context is watched, which
    // also covers a file that opens in another page.
    const opens = context.waitForEvent('request', (request) => request.url().endsWith('.pdf'));
    await button(page, '.pdf').first().click();
    const file = await context.request.get((await opens).url());
    expect(file.headers()['content-type']).toBe('application/pdf');
  });
}

test('a new document is there on the return, and only real files can be opened', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // This array is the institute's own list: pushing to it or emptying it changes what the screen
  // gets on its next request. A new array assigned here would have no effect.
  const documents = institute.records(makePersonDocuments);
  const goAndReturn = async () => {
    await openScreen('ParentUploadPage');
    await back(page);
    // Two screens are the home and the documents. Waiting for that number makes sure the upload
    // screen has really gone before the cards are counted.
    await expect(screens(page)).toHaveCount(2);
  };
  await openAs('parent');
  await openScreen('StudocPage', { userType: 'Parent', stuid: 'P2001' });
  const cards = screen(page).locator('app-record-card');
  await expect(cards).toHaveCount(2);
  // A copy of the first document but without a link: it adds a third card, while the number of
  // buttons stays at two.
  documents.push({ ...documents[0], category: 'Passport', fileLink: '', fileName: 'gone.pdf' });
  await goAndReturn();
  await expect(cards).toHaveCount(3);
  await expect(cards.getByRole('button')).toHaveCount(2);
  documents.length = 0;
  await goAndReturn();
  await expect(screen(page).getByText('There are no documents yet.')).toBeVisible();
  await button(page, 'Add a document').click();
  await expect(screens(page)).toHaveCount(3);
});

for (const [screenName, says] of [
  ['AchievementPage', 'There are no achievements yet.'],
  ['ClassPage', 'There is nothing here yet.'],
] as const) {
  test(`an administrator whom a notification brings to the ${screenName} finds nothing`, async ({
    openAs,
    openScreen,
    page,
  }) => {
    await openAs('admin');
    // Attached after the sign-in, so it judges only the requests made from the opening of the
    // screen on.
    page.on('request', (request) => expect(request.url()).not.toContain('student-portal'));
    await openScreen(screenName);
    await expect(screen(page).getByText(says)).toBeVisible();
  });
}

test('personal details leave out what is empty, and only some parents can edit them', async ({
  openAs,
  openScreen,
  page,
}) => {
  // The five values give the titles "is ", "is 0", "is 0", "is x" and "is null". Three terms are
  // expected, so the empty text and one of the two zeros drop out, while null still shows.
  const row = (value: unknown) => ({ title: `is ${String(value)}`, value });
  const profile = [
    { heading: 'Facts', data: ['', 0, '0', 'x', null].map(row) },
    { heading: null, data: null },
  ];
  await openAs('parent');
  await store(page, 'profile_details', { profile });
  await openScreen('PersonalPage');
  await expect(screen(page).getByRole('term')).toHaveText(['is 0', 'is x', 'is null']);
  await expect(button(page, 'Change details')).toBeVisible();
  await store(page, 'ParDetails', 'disabled');
  await openScreen('PersonalPage');
  // Counting the rows first makes sure the screen is drawn; a missing button would otherwise also
  // be found on a screen that is still empty.
  await expect(screen(page).getByRole('term')).toHaveCount(3);
  await expect(button(page, 'Change details')).toHaveCount(0);
});

test('an elective shows without its teachers too', async ({ openAs, openScreen, page }) => {
  // No teacher is given at all, so the table must do without that part of the answer and still
  // draw its headings.
  const elective = { name: 'Second language', elective_subject_name: 'Hindi' };
  await page.route('**/student-portal/**', (route) =>
    route.fulfill({ json: { status: '200', elective_subjects: [elective] } }),
  );
  await openAs('student');
  await openScreen('SubjectDetailsPage');
  await screen(page).getByRole('tab', { name: 'Elective' }).click();
  await expect(screen(page).getByRole('columnheader', { name: 'Group' })).toBeVisible();
});
