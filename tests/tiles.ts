import { type Page, expect } from '@playwright/test';
import { webLink } from '../src/core/menus/role-menu.ts';
import { roleMenus } from '../src/core/menus/role-menus.ts';
import type { UserType } from '../src/core/session.ts';
import type { Role } from './app.ts';
import { settled } from './page.ts';

export const userTypes: Record<Role, UserType> = {
  student: 'Student',
  parent: 'Parent',
  employee: 'Employee',
  admin: 'Admin',
  applicant: 'Online Admission',
};

/** Opens one tile of the home after the other, to look at its screen. */
export async function openTiles(
  page: Page,
  userType: UserType,
  look: (title: string) => Promise<void>,
) {
  const { entries } = roleMenus[userType];
  const tiles = page.locator('app-role-home .tiles button');
  await expect(tiles).toHaveCount(entries.length);
  for (const [place, [, title, , opens]] of entries.entries()) {
    if (!opens || opens === webLink) continue;
    await tiles.nth(place).click();
    await look(title);
    await goHome(page);
  }
}

/** The screen on top has moved in, with all that it asks for. */
export async function hasOpened(page: Page) {
  await page.locator('ion-nav > :last-child ion-content').first().waitFor();
  await expect(page.locator('app-notes-view .waiting')).toHaveCount(0);
  await rest(page);
}

/** What waits for an answer lies under a veil, which takes the contrast away. */
const rest = (page: Page) => settled(page, 'ion-nav > .ion-page-invisible, app-notes-view .cover');

export async function goHome(page: Page) {
  const alert = page.locator('ion-alert button').last();
  // A choice can't be confirmed before it is made.
  const choice = page.locator('ion-alert', { has: page.getByRole('radio') });
  const cancel = choice.getByRole('button', { name: 'Cancel' });
  const back = page
    .locator('ion-nav > :last-child')
    .getByRole('button', { name: 'Back', exact: true });
  while (await page.locator('ion-nav > :nth-child(2)').count()) {
    if (await cancel.isVisible()) await cancel.click();
    else if (await alert.isVisible()) await alert.click();
    else await back.click();
    await rest(page);
  }
}

/** Gathers what the browser complains of. */
export function watch(page: Page) {
  const faults: string[] = [];
  page.on('console', (message) => {
    if (message.type() === 'error') faults.push(`${message.text()} ${message.location().url}`);
  });
  page.on('pageerror', (error) => faults.push(error.message));
  return faults;
}
