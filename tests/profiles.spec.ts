import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';
import { alert, button, closeAlert, screen, toast } from './page.ts';

const home = (page: Page) => page.locator('app-role-home');
const person = (page: Page) => screen(page).getByRole('heading');
const photo = (page: Page) => screen(page).locator('app-profile-head img');

const openProfile = (page: Page) => home(page).getByText('PROFILE', { exact: true }).click();

const ofStudent = 'My profile,Personal details,Class,Subjects,Achievements,Documents';
const ofEmployee = 'My profile,Personal details,Subjects I teach,Achievements,Documents';

for (const { role, shows, links, title, name } of [
  { role: 'student', shows: 'student', links: ofStudent, title: 'Profile', name: 'New Name' },
  {
    role: 'parent',
    shows: 'student',
    links: ofStudent,
    title: "Child's profile",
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
    const changed = institute.person(shows);
    Object.assign(changed, { fullName: 'New Name', photo: institute.photo('new') });

    await openProfile(page);
    await expect(screen(page).locator('ion-title')).toHaveText(title);
    await expect(screen(page).locator('ion-item')).toHaveText(links.split(','));
    await expect(person(page)).toHaveText(name);
    await expect(photo(page)).toHaveAttribute('src', changed.photo);

    await button(page, 'My profile').click();
    await expect(person(page)).toHaveText(name);
    await expect(photo(page)).toHaveAttribute('src', changed.photo);
    await expect(screen(page).getByRole('definition').nth(1)).toHaveText('New Name');
  });
}

for (const { answer, says } of [
  { answer: { mstatus: 400, message: 'Not now.' }, says: 'Not now.' },
  { answer: undefined, says: 'Something went wrong' },
]) {
  test(`without a profile "${says}" leads back`, async ({ openAs, page }) => {
    await openAs('student');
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
  await button(page, 'My profile').click();
  await context.setOffline(true);
  await button(page, 'Change password').click();
  await closeAlert(page, 'No connection');
  await button(page, 'Back').click();
  await button(page, 'Class').click();
  await closeAlert(page, 'No connection');
  await expect(button(page, 'Class')).toBeVisible();
});

/** Holds back the next request for a profile until the returned function is called. */
async function delayProfile(page: Page) {
  let release!: () => void;
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/profile/**', (route) => released.then(() => route.continue()), { times: 1 });
  return async () => {
    const arrives = page.waitForEvent('requestfinished', (request) =>
      request.url().includes('/profile/'),
    );
    release();
    await arrives;
    await page.waitForTimeout(300);
  };
}

const stopWaiting = (page: Page) =>
  page.locator('app-notes-view .cover').click({ position: { x: 5, y: 5 } });

test('the profile of one child is never shown as that of another', async ({ openAs, page }) => {
  const openProfileOf = async (child: string) => {
    await button(page, 'Choose a child').click();
    await page.getByRole('radio', { name: child }).click();
    await alert(page).getByRole('button', { name: 'OK' }).click();
    await expect(alert(page)).toHaveCount(0);
    await openProfile(page);
  };
  const facts = screen(page).getByRole('definition');

  await openAs('parent');
  await openProfileOf('Ananya');
  await expect(person(page)).toHaveText('Ananya Hegde');
  await button(page, 'Back').click();

  const release = await delayProfile(page);
  await openProfileOf('Vivaan');
  await stopWaiting(page);
  await button(page, 'My profile').click();
  await expect(person(page)).toHaveText('Vivaan Hegde');
  await expect(facts).toHaveCount(0);
  await button(page, 'Back').click();
  await button(page, 'Back').click();

  await openProfileOf('Ananya');
  await expect(person(page)).toHaveText('Ananya Hegde');
  await release();
  await button(page, 'My profile').click();
  await expect(person(page)).toHaveText('Ananya Hegde');
  await expect(facts.nth(1)).toHaveText('Ananya Hegde');
});

test('a switch brings the profile of the other institute', async ({
  demo,
  domain,
  openInGroup,
  page,
}) => {
  demo.institute(`${domain}-north`).person('student').fullName = 'Ananya of North';
  await openInGroup('student');
  const release = await delayProfile(page);
  await openProfile(page);
  await stopWaiting(page);
  await button(page, 'Velo School North').click();
  await expect(person(page)).toHaveText('Ananya of North');
  await release();
  await expect(person(page)).toHaveText('Ananya of North');
});

/** Chooses a photo as the child's new one. */
async function changePhoto(page: Page) {
  await button(page, 'Change the photo').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Load from Library' }).click();
  await (await chooser).setFiles('src/assets/imgs/default.png');
}

test('a parent changes the photo of the child', async ({ institute, openAs, page }) => {
  await openAs('parent');
  await openProfile(page);
  await changePhoto(page);
  await expect(toast(page)).toHaveText('Ananya has a new photo.');
  await expect(photo(page)).toHaveAttribute('src', /\/profiles\/\d+\.jpg$/);
  await expect(photo(page)).toHaveAttribute('src', institute.person('student').photo);
});

const noAnswer = 'Something went wrong please try after some time !';

for (const { when, fails, answer, says } of [
  { when: 'the store fails', fails: '**/files/**', says: noAnswer },
  { when: 'the server gives no answer', fails: '**/student-photo/**', says: noAnswer },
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
    await page.route(fails, (route) => (answer ? route.fulfill({ json: answer }) : route.abort()));
    await changePhoto(page);
    await expect(toast(page)).toHaveText(says);
    await expect(photo(page)).toHaveAttribute('src', before);
    expect(institute.person('student').photo).toBe(before);
    await button(page, 'Change the photo').click();
    await expect(page.getByText('Select Image Source')).toBeVisible();
  });
}
