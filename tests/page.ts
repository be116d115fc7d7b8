import { type Locator, type Page, expect } from '@playwright/test';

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
export async function openTab(page: Page, name: string) {
  const tab = screen(page).getByRole('tab', { name, exact: true });
  await drawn(page);
  await tab.click();
  await expect(tab).toHaveAttribute('aria-selected', 'true');
  // Tabs that one only passes by do not count as opened.
  await page.waitForTimeout(250);
}
/** No finger is so quick that nothing was drawn between two of its taps. */
export const drawn = (page: Page) =>
  page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done))));
export const back = (page: Page) =>
  screen(page).getByRole('button', { name: 'Back', exact: true }).click();

export const alert = (page: Page) => page.getByRole('alertdialog');
export const popover = (page: Page) => page.locator('ion-popover');
/** The latest one. */
export const toast = (page: Page) => page.locator('.toasts p').last();

/** Reads an alert with a single button, and closes it. */
export async function closeAlert(page: Page, says: string) {
  await expect(alert(page)).toContainText(says);
  await alert(page).getByRole('button').click();
  await expect(alert(page)).toHaveCount(0);
}

/** Chooses an option of the only select in that place. */
export async function choose(place: Locator, option: string) {
  const options = alert(place.page());
  await drawn(place.page());
  await place.locator('ion-select').click();
  await options.getByRole('radio', { name: option, exact: true }).click();
  await options.getByRole('button', { name: 'OK' }).click();
  await expect(options).toHaveCount(0);
}

/** What the device keeps under a key, as text. */
export const stored = (page: Page, key: string) =>
  page.evaluate((key) => localStorage.getItem(`CapacitorStorage.${key}`), key);

export const turn = (page: Page, network: 'online' | 'offline') =>
  page.evaluate((network) => dispatchEvent(new Event(network)), network);
