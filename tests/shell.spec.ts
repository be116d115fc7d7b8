import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Page } from '@playwright/test';
import { makeMenus } from '../institute/model/menus.ts';
import { expect, test } from './app.ts';
import { alert, stored } from './page.ts';

/** What the app keeps on the device, as it stands in the browser. */
const store = (page: Page, key: string, value: unknown) =>
  page.evaluate(
    ([key, value]) => localStorage.setItem(`CapacitorStorage.${key}`, value),
    [key, JSON.stringify(value)],
  );

const home = (page: Page) => page.locator('app-role-home .tiles');
const openMenu = (page: Page) => page.getByRole('button', { name: 'Menu' }).click();
const menuItem = (page: Page, name: string) =>
  page.locator('ion-menu').getByRole('button', { name, exact: true });

test('a newcomer is asked for the institute', async ({ openApp, page }) => {
  await openApp();
  await expect(page.getByPlaceholder('Domain Name')).toBeVisible();
});

test('Arabic runs from right to left', async ({ openApp, page }) => {
  await openApp();
  await store(page, 'language', 'ar');
  await page.reload();
  await expect(page.getByPlaceholder('Domain Name')).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
});

test('who is signed in comes back to the home, with the menu of today', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('student');
  institute.records(makeMenus).Student.menus.Fees = 'disabled';
  const request = page.waitForRequest('**/dashboard/menu/*');
  await page.reload();
  expect((await request).postDataJSON()).toEqual({ user_type: 'Student' });
  await expect(home(page).getByText('NEWS')).toBeVisible();
  await expect(home(page).getByText('FEES')).toHaveCount(0);
  await expect(alert(page)).toHaveCount(0);
});

for (const { when, lost, opens } of [
  { when: 'a menu is stored', lost: [], opens: 'app-role-home .tiles' },
  { when: 'no menu is stored', lost: ['dynamic_menu_details'], opens: 'app-login' },
  { when: 'the role is unknown', lost: ['user_type'], opens: 'app-login' },
]) {
  test(`a start without an answer opens ${opens.split(' ')[0]} when ${when}`, async ({
    openAs,
    page,
  }) => {
    await openAs('employee');
    for (const key of lost) await store(page, key, null);
    await page.route('**/dashboard/menu/*', (route) => route.abort());
    await page.reload();
    await expect(alert(page)).toContainText('Something went wrong');
    await alert(page).getByRole('button').click();
    await expect(page.locator(opens)).toBeVisible();
  });
}

test('a slip in the stored institute sends nothing anywhere', async ({ openAs, page }) => {
  await openAs('employee');
  await store(page, 'domain_name', 'other.example/x?');
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  await page.reload();
  await expect(alert(page)).toContainText('Something went wrong');
  expect(asked.filter((url) => url.includes('menu') || url.includes('example'))).toEqual([]);
});

test('secrets are not kept in the open, and old ones move away from there', async ({
  openAs,
  page,
}) => {
  await openAs('admin');
  expect(await stored(page, 'access_token')).toBeNull();
  expect(await stored(page, 'secretkey')).toBeNull();

  await page.evaluate(() => indexedDB.deleteDatabase('velo-protected'));
  await store(page, 'access_token', 'left by an older version');
  const request = page.waitForRequest((request) => 'access-token' in request.headers());
  await page.reload();
  expect((await request).headers()['access-token']).toBe('left by an older version');
  expect(await stored(page, 'access_token')).toBeNull();
});

test('the side menu shows who is signed in and what the institute enables', async ({
  institute,
  openAs,
  page,
}) => {
  const { menus } = institute.records(makeMenus).Parent;
  menus.Fees = 'Enabled';
  delete menus.Hostel;
  await openAs('parent');
  await openMenu(page);
  const menu = page.locator('ion-menu');
  await expect(menu.getByRole('heading')).toHaveText(institute.person('parent').fullName);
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
  institute.records(makeMenus).Admin.menus.Alert = 'disabled';
  await openAs('admin');
  await openMenu(page);
  await expect(menuItem(page, 'Approve visitors')).toBeVisible();
  await expect(menuItem(page, 'Notifications')).toHaveCount(0);
  await expect(page.locator('ion-menu').getByRole('heading')).toHaveText('Administrator');
});

test('an item without a network tells so and opens nothing', async ({ context, openAs, page }) => {
  await openAs('student');
  await openMenu(page);
  await context.setOffline(true);
  await menuItem(page, 'Chat').click();
  await expect(alert(page)).toContainText('No connection');
  await alert(page).getByRole('button', { name: 'OKAY' }).click();
  await expect(home(page)).toBeVisible();
});

test('an item opens its screen, and the browser leads back', async ({ openAs, page }) => {
  await openAs('applicant');
  await openMenu(page);
  await menuItem(page, 'News').click();
  const back = page.getByRole('button', { name: 'Back', exact: true });
  await expect(back).toBeVisible();
  await page.goBack();
  await expect(back).toHaveCount(0);
  await expect(home(page)).toBeVisible();
});

test('going back leaves a message alone, and what was typed beneath it', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  await home(page).getByText('PROFILE').click();
  await page.getByText('My profile').click();
  await page.getByRole('button', { name: 'Change password' }).click();
  const form = page.locator('app-popover-change-password');
  await form.locator('input').first().fill('typed');
  await form.getByRole('button', { name: 'Save password' }).click();
  await expect(alert(page)).toBeVisible();
  await page.goBack();
  await page.waitForTimeout(500);
  await alert(page).getByRole('button').click();
  await expect(alert(page)).toHaveCount(0);
  await expect(form.locator('input').first()).toHaveValue('typed');
  await page.goBack();
  await expect(form).toHaveCount(0);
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
  expect(await stored(page, 'login_done')).toBe('"false"');
  expect(await stored(page, 'domain_name')).toBe(JSON.stringify(domain));
});

for (const { when, answer, says } of [
  {
    when: 'the server refuses',
    answer: { json: { status: 400, message: 'Not now.' } },
    says: 'Not now.',
  },
  { when: 'no answer comes', answer: undefined, says: 'Something went wrong. Contact Admin!' },
]) {
  test(`the user stays signed in when ${when}`, async ({ openAs, page }) => {
    await openAs('employee');
    await page.route('**/login/logout/*', (route) =>
      answer ? route.fulfill(answer) : route.abort(),
    );
    await openMenu(page);
    await menuItem(page, 'Log out').click();
    await expect(alert(page)).toContainText(says);
    await alert(page).getByRole('button', { name: 'OK' }).click();
    await expect(home(page)).toBeVisible();
    expect(await stored(page, 'login_done')).toBe('"true"');
  });
}

/** Plays a message of the push service. */
const push = (page: Page, wasTapped: boolean) =>
  page.evaluate((wasTapped) => {
    const detail = { wasTapped, title: 'Bus 4', body: 'Ten minutes late' };
    dispatchEvent(new CustomEvent('push-notification', { detail }));
  }, wasTapped);

test('messages that come while the app is open count as unread', async ({ openAs, page }) => {
  await openAs('student');
  await store(page, 'notificationCount', '3');
  await Promise.all([push(page, false), push(page, false)]);
  await expect(home(page).locator('ion-badge')).toHaveText('5');
  expect(await stored(page, 'notificationCount')).toBe('5');
});

test('a tapped message opens the notifications above the home', async ({ openAs, page }) => {
  await openAs('student');
  await home(page).getByText('NEWS').click();
  await page.getByRole('button', { name: 'Back', exact: true }).waitFor();
  await push(page, true);
  await expect(page.locator('ion-title', { hasText: 'Notifications' })).toBeVisible();
  await page.getByRole('button', { name: 'Back', exact: true }).last().click();
  await expect(home(page)).toBeVisible();
});

const listing = (version: string) =>
  `<div class="a">Current Version</div><span class="b"><div><span class="htlgb">${version}</span></div></span></div>`;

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
    await page.route('https://play.google.com/store/apps/details?id=velo.test&hl=en', (route) =>
      route.fulfill({ body: listed, headers: { 'access-control-allow-origin': '*' } }),
    );
    const [platform, version] = phone.split(' ') as ['android' | 'ios', string];
    await openApp({ playPhone: { platform, version, packageName: 'velo.test' } });
    await expect(page.getByPlaceholder('Domain Name')).toBeVisible();
    await page.waitForTimeout(500);
    const update = page.getByRole('button', { name: 'Update' });
    if (!asks) return expect(update).toHaveCount(0);
    await page.mouse.click(5, 5);
    await expect(update).toBeVisible();
  });
}

test('the first download stays below 200 KB', () => {
  const folder = process.env.VELO_APP!;
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  const files = new Set(
    [...page.matchAll(/(?:src|href)="([^":]+\.(?:js|css))"/g)].map((m) => m[1]),
  );
  const sizes = [...files].map((file) => gzipSync(readFileSync(join(folder, file))).length);
  expect(sizes.length).toBeGreaterThan(1);
  expect(sizes.reduce((sum, size) => sum + size, 0)).toBeLessThan(200 * 1024);
});
