import type { Locator } from '@playwright/test';
import { expect, test } from './app.ts';
import { button, popover, screen, screens, settled } from './page.ts';

// Many people tap twice. What the first tap opens or closes must not take the second.

test.use({ contextOptions: { reducedMotion: 'no-preference' } });

/** A mouse says that it is the second time, however slow the machine is. */
async function tapTwice(what: Locator, pause: number) {
  const { mouse } = what.page();
  const { x, y, width, height } = (await what.boundingBox())!;
  await mouse.click(x + width / 2, y + height / 2);
  await what.page().waitForTimeout(pause);
  await mouse.down({ clickCount: 2 });
  await mouse.up({ clickCount: 2 });
}

for (const pause of [100, 300]) {
  test(`a second tap after ${pause} ms does nothing`, async ({ openAs, openScreen, page }) => {
    const sheet = page.locator('ion-action-sheet');
    await openAs('admin');
    await openScreen('AdminAcademicYearDetailsPage');
    await openScreen('NewsPage');
    await settled(page);
    await tapTwice(button(page, 'Back'), pause);
    await settled(page);
    await expect(screens(page)).toHaveCount(2);

    await button(page, 'More').first().click();
    await settled(page);
    // On its way out the sheet brings another of its buttons beneath the finger.
    await tapTwice(sheet.getByRole('button', { name: 'Cancel' }), pause);
    await expect(sheet).toHaveCount(0);
    await settled(page);
    await expect(screens(page)).toHaveCount(2);

    await openScreen('AdminLibaryPage');
    await screen(page).getByRole('tab').nth(1).click();
    await settled(page);
    await tapTwice(screen(page).locator('section:not([inert]) app-loan-card').first(), pause);
    await settled(page);
    await expect(popover(page)).toHaveCount(1);
    await tapTwice(popover(page).getByRole('button', { name: 'Close' }), pause);
    await settled(page);
    await expect(popover(page)).toHaveCount(0);

    await openScreen('AdminFeesPage');
    await screen(page).locator('app-record-card').first().waitFor();
    await tapTwice(button(page, 'Filter'), pause);
    await tapTwice(button(page, 'Apply'), pause);
    await settled(page);
    await expect(button(page, 'Filter')).toBeVisible();
    await expect(screen(page).locator('ion-title')).toHaveText('Fee report');
    // The strip moves on, and brings the next tab beneath the finger.
    await tapTwice(screen(page).getByRole('tab', { name: 'By fee' }), pause);
    await settled(page);
    await expect(screen(page).getByRole('tab', { selected: true })).toHaveText('By fee');
  });
}

test('a double tap opens one page', async ({ openAs, openScreen, page }) => {
  await openAs('student');
  await openScreen('ExamPage');
  const marks = button(page, 'Marks').first();
  await marks.waitFor();
  await settled(page);
  await tapTwice(marks, 150);
  await settled(page);
  expect(page.context().pages()).toHaveLength(2);
});
