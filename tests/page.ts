import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import {
  type FileChooser,
  type Locator,
  type Page,
  type Request,
  type Route,
  expect,
} from '@playwright/test';

/** The screens upon each other, the latest last. */
export const screens = (page: Page) => page.locator('ion-nav > .ion-page');
/** The screen on top. */
export const screen = (page: Page) => screens(page).last();
export const button = (page: Page, name: string) => screen(page).getByRole('button', { name });
/** So many screens are open, and the last one has moved in: a tap hits what it means. */
export async function movedIn(page: Page, count: number) {
  await expect(screens(page)).toHaveCount(count);
  await page.waitForFunction(
    () =>
      !document.querySelector<HTMLElement & { isTransitioning?: boolean }>('ion-nav')!
        .isTransitioning,
  );
}
/** What the open tab shows, as soon as the other tabs are out of reach. */
export const slide = (page: Page) =>
  screen(page).locator('.slides:not(:has(> :not([inert]) ~ :not([inert]))) > :not([inert])');
/** The records that the open tab lists. */
export const cards = (page: Page) => slide(page).locator('app-record-card');
/** The record on the screen that shows this text. */
export const card = (page: Page, text: string) =>
  screen(page).locator('app-record-card').filter({ hasText: text });
export async function openTab(page: Page, name: string) {
  const tab = screen(page).getByRole('tab', { name, exact: true });
  await drawn(page);
  await tab.click();
  await expect(tab).toHaveAttribute('aria-selected', 'true');
  // Tabs that one only passes by do not count as opened.
  await settled(page);
}
/** No finger is so quick that nothing was drawn between two of its taps. */
export const drawn = (page: Page) =>
  page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done))));
declare global {
  /** So many frames in a row in which nothing moved. */
  var resting: number | undefined;
}
/**
 * Whatever follows from the last tap or answer has happened by now, on a slow machine too: nothing
 * has moved for some frames, and nothing of this kind is there.
 */
export const settled = (page: Page, passing = 'ion-nav > .ion-page-invisible') =>
  page.waitForFunction((passing) => {
    const moves =
      document.querySelector(passing) ??
      document
        .getAnimations()
        // Those without an end belong to what waits for an answer.
        .find(({ effect, playState }) => {
          return playState === 'running' && effect?.getTiming().iterations !== Infinity;
        });
    globalThis.resting = moves ? 0 : (globalThis.resting ?? 0) + 1;
    if (globalThis.resting < 20) return false;
    globalThis.resting = 0;
    return true;
  }, passing);
/** The app has got the answer, or knows that none comes, and has done what follows from it. */
export async function answered(request: Request) {
  await (await request.response())?.finished();
  await settled(request.frame().page());
}
export const back = (page: Page) =>
  tapWayOut(screen(page).getByRole('button', { name: 'Back', exact: true }));
/** What is being sent covers all but the ways out. */
async function tapWayOut(button: Locator) {
  const element = await button.elementHandle();
  await element.waitForElementState('stable');
  const { x, y, width, height } = (await element.boundingBox())!;
  await button.page().mouse.click(x + width / 2, y + height / 2);
}
/** Goes back although something was entered and not sent. */
export async function leaveUnsent(page: Page, says = 'Leave without sending?') {
  await back(page);
  await expect(alert(page)).toContainText(says);
  await alert(page).getByRole('button', { name: 'Leave' }).click();
  await expect(alert(page)).toHaveCount(0);
}

export const alert = (page: Page) => page.getByRole('alertdialog');
export const popover = (page: Page) => page.locator('ion-popover');
/** The latest one. */
export const toast = (page: Page) => page.locator('.toasts p').last();

/** Goes on at the other institute of the group, from its footer. */
export async function switchInstitute(page: Page) {
  await button(page, 'Velo School North').click();
  await expect(toast(page)).toHaveText('Welcome to Velo School North');
}

/** Reads an alert with a single button, and closes it. */
export async function closeAlert(page: Page, says: string) {
  await expect(alert(page)).toContainText(says);
  await alert(page).getByRole('button').click();
  await expect(alert(page)).toHaveCount(0);
}

export async function closePopover(page: Page) {
  await tapWayOut(popover(page).getByRole('button', { name: 'Close' }).first());
  await expect(popover(page)).toHaveCount(0);
}

/** Chooses what the menu of a record offers. */
export async function act(record: Locator, action: string) {
  const actions = record.page().locator('ion-action-sheet');
  await record.getByRole('button', { name: 'More' }).click();
  await actions.getByRole('button', { name: action }).click();
  await expect(actions).toHaveCount(0);
}

/** The field for a text, a number or a day, by its whole label, with or without its star. */
export const field = (page: Page, label: string) =>
  screen(page)
    .getByLabel(label, { exact: true })
    .or(screen(page).getByLabel(`${label} *`, { exact: true }));
/** The field that offers a list, by its label. */
export const list = (page: Page, label: string) =>
  screen(page)
    .locator('app-choice-field, app-select-field:not(app-choice-field *)')
    .filter({ has: page.getByText(new RegExp(`^${label}( \\*)?$`)) });

/** Fills in the form for news, all of it with this text. */
export async function fillInNews(page: Page, text: string) {
  for (const label of ['Title', 'Short headline', 'Text']) {
    await screen(page).getByLabel(label).fill(text);
  }
}

/** Chooses an option of the only select in that place; `says` is for an alert that then comes. */
export async function choose(place: Locator, option: string, says?: string) {
  await drawn(place.page());
  await place.locator('ion-select').click();
  await pickOption(place.page(), option, says);
}
/** Picks from the list that a select has opened. */
export async function pickOption(page: Page, option: string | RegExp, says?: string) {
  const options = alert(page);
  await options.getByRole('radio', { name: option, exact: true }).click();
  await options.getByRole('button', { name: 'OK' }).click();
  if (says) {
    await expect(options.getByRole('radio')).toHaveCount(0);
    await closeAlert(page, says);
  }
  await expect(options).toHaveCount(0);
}
/** Chooses from a list that opens as a sheet: a long one, or one to choose several from. */
export async function chooseInSheet(field: Locator, ...options: string[]) {
  const sheet = field.page().locator('ion-modal');
  await field.getByRole('button').click();
  for (const option of options) await sheet.getByText(option, { exact: true }).click();
  await sheet.getByRole('button', { name: 'OK' }).click();
  await expect(sheet).toHaveCount(0);
}

export const textFile = (name: string, text: string) => ({
  name,
  mimeType: 'text/plain',
  buffer: Buffer.from(text),
});
/** Takes a photo from the library, once the app has asked from where. */
export async function loadPhoto(page: Page, photo: Parameters<FileChooser['setFiles']>[0]) {
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Load from library' }).click();
  await (await chooser).setFiles(photo);
}

/** What the app posts to an address from now on. */
export function posts<Body = unknown>(page: Page, path: string) {
  const bodies: Body[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith(path)) bodies.push(request.postDataJSON() as Body);
  });
  return bodies;
}
/** What it posts there next. */
export const posted = (page: Page, path: string) =>
  page.waitForRequest(`**/${path}`).then((request) => request.postDataJSON() as object);
/** Holds requests back until the function that it returns is called; then they go on, or as told. */
export async function hold(
  page: Page,
  path: string | RegExp,
  then = (route: Route) => route.continue(),
) {
  const { promise, resolve } = Promise.withResolvers<void>();
  await page.route(path, async (route) => {
    await promise;
    await then(route);
  });
  return resolve;
}
/** The file of the app that holds a text, and with it a part that loads by itself. */
export function fileWith(text: string) {
  const app = process.env.VELO_APP!;
  const holds = (file: string) => readFileSync(join(app, file), 'utf8').includes(text);
  return `**/${readdirSync(app).find((file) => /^chunk.*js$/.test(file) && holds(file))}`;
}

export const refusal = (route: Route) =>
  route.fulfill({ json: { status: 400, message: 'Not today.' } });

/** What the device keeps under a key, as text. */
export const stored = (page: Page, key: string) =>
  page.evaluate((key) => localStorage.getItem(`CapacitorStorage.${key}`), key);
export const store = (page: Page, key: string, value: unknown) =>
  page.evaluate(
    ([key, value]) => localStorage.setItem(`CapacitorStorage.${key}`, value),
    [key, JSON.stringify(value)],
  );

/** Where storage can be changed: the app would begin anew as soon as it sees another user in it. */
export const leaveApp = (page: Page) =>
  page.goto(new URL('/assets/imgs/icon.svg', page.url()).href);

/** Plays a message of the push service. */
export const push = (page: Page, wasTapped: boolean) =>
  page.evaluate((wasTapped) => {
    const detail = { wasTapped, title: 'Bus 4', body: 'Ten minutes late' };
    dispatchEvent(new CustomEvent('push-notification', { detail }));
  }, wasTapped);

export const turn = (page: Page, network: 'online' | 'offline') =>
  page.evaluate((network) => dispatchEvent(new Event(network)), network);
