import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';
import { alert, stored } from './page.ts';

const language = (page: Page) => page.locator('app-setting .app-card');

test('English takes the place of another language at once, and after a restart', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  await page.evaluate(() => localStorage.setItem('CapacitorStorage.language', '"ar"'));
  await page.reload();
  const html = page.locator('html');
  await expect(html).toHaveAttribute('dir', 'rtl');
  // What the buttons are called is not known here.
  await page.locator('app-role-home ion-header ion-button').first().click();
  await page.locator('ion-menu ion-item:has([name=md-settings])').click();

  await language(page).click();
  await alert(page).getByRole('button').first().click();
  await expect(alert(page)).toHaveCount(0);
  expect(await stored(page, 'language')).toBe('"ar"');

  await language(page).click();
  await alert(page).getByRole('button').last().click();
  await expect(html).toHaveAttribute('dir', 'ltr');
  await expect(language(page)).toHaveText('Language');
  await page.reload();
  await expect(page.getByRole('button', { name: 'Menu' })).toBeVisible();
  await expect(html).toHaveAttribute('dir', 'ltr');
});

test('the language stays as it is without a network', async ({ openAs, page }) => {
  await openAs('parent');
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByText('Settings').click();
  await language(page).waitFor();
  await page.evaluate(() => dispatchEvent(new Event('offline')));
  await language(page).click();
  await expect(alert(page)).toContainText('Check your netwotk and try after sometime');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  expect(await stored(page, 'language')).toBeNull();
});

test('a build can offer more languages, each in its own words', async ({ openAs, page }) => {
  await openAs('student', { languages: ['en', 'ar', 'kn', 'te'] });
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByText('Settings').click();
  await language(page).click();
  await expect(alert(page).getByRole('radio')).toHaveText(['English', 'العربية', 'ಕನ್ನಡ', 'తెలుగు']);
  await alert(page).getByRole('radio', { name: 'ಕನ್ನಡ' }).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(page.locator('html')).toHaveAttribute('lang', 'kn');
  await language(page).click();
  await expect(alert(page).getByRole('radio', { checked: true })).toHaveText('ಕನ್ನಡ');
});
