/*
 * Runs the app in several languages and checks what must follow the language, such as words and
 * direction, and what must not, such as the values sent to the server. `speak` stores a language
 * and restarts the app, so a test has to be signed in before calling it. Since labels change with
 * the language, many elements are found by their place, their type or their icon instead of their
 * text.
 */
import type { Page } from '@playwright/test';
import { makeMenus } from '../institute/model/menus.ts';
import { expect, test } from './app.ts';
import { alert, cards, posted, posts, screen, slide, store, stored, turn } from './page.ts';

const language = (page: Page) => page.locator('app-setting .app-card');

/** Starts the app once more, in this language. */
async function speak(page: Page, language: string) {
  // The restart makes the app take up the stored value; waiting for the attribute keeps a test
  // from going on in the old language.
  await store(page, 'language', language);
  await page.reload();
  await page.locator('app-role-home').waitFor();
  await expect(page.locator('html')).toHaveAttribute('lang', language);
}

test('English takes the place of another language at once, and after a restart', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  await speak(page, 'ar');
  const html = page.locator('html');
  await expect(html).toHaveAttribute('dir', 'rtl');
  // What the buttons are called is not known here.
  await page.locator('app-role-home ion-header ion-button').first().click();
  await page.locator('ion-menu ion-item:has([name=md-settings])').click();

  await language(page).click();
  // The first button leaves without a choice, so the stored value must still be Arabic. It is
  // stored as JSON, hence the quotes within the string.
  await alert(page).getByRole('button').first().click();
  await expect(alert(page)).toHaveCount(0);
  expect(await stored(page, 'language')).toBe('"ar"');

  await language(page).click();
  await alert(page).getByRole('button').last().click();
  await expect(html).toHaveAttribute('dir', 'ltr');
  await expect(language(page)).toHaveText('Language');
  // The first half showed the change at once; after a restart the direction has to come from
  // storage.
  await page.reload();
  await expect(page.getByRole('button', { name: 'Menu' })).toBeVisible();
  await expect(html).toHaveAttribute('dir', 'ltr');
});

test('the language stays as it is without a network', async ({ openAs, page }) => {
  await openAs('parent');
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByText('Settings').click();
  await language(page).waitFor();
  // Goes offline only after the settings are on the screen, so that just the change of language
  // meets the missing network.
  await turn(page, 'offline');
  await language(page).click();
  await expect(alert(page)).toContainText('Check your network and try after some time.');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // Null means that nothing was written, not even the language already in use.
  expect(await stored(page, 'language')).toBeNull();
});

test('states read in the language of the user, unknown ones as they came', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('student');
  await speak(page, 'ar');
  const pass = { outpass_id: 1, student_name: '', reason: 'Wedding' };
  const times = { from_date: '', to_date: '', return_date: '' };
  // The first two states have words in Arabic, the second in exactly this spelling. The third has
  // none and must appear unchanged rather than vanish.
  for (const [status, shown] of [
    ['Pending', 'قيد الانتظار'],
    ['recjected', 'مرفوض'],
    ['with the warden', 'with the warden'],
  ]) {
    await openScreen('HostelOutPassDetailPage', { data: { ...pass, ...times, status } });
    await expect(screen(page).locator('app-details')).toContainText(shown);
  }
});

test('days and times are sent alike in every language', async ({ openAs, openScreen, page }) => {
  const asked = posts(page, '/hostel/create-out-pass');
  await openAs('student');
  for (const language of ['en', 'ar', 'kn', 'te']) {
    await speak(page, language);
    await openScreen('HostelOutPassCreatePage');
    // Taken by order, as the labels differ in each language. A new field in the form would shift
    // these names.
    const [from, to, reason, back] = await screen(page).locator('input').all();
    await from.fill('2031-07-04T09:05');
    await to.fill('2031-07-05T18:00');
    await reason.fill('Wedding');
    await back.fill('2031-07-06');
    await screen(page).locator('ion-button[type=submit]').click();
    await alert(page).getByRole('button').click();
  }
  const [english] = asked;
  expect(english).toMatchObject({
    from_date: '2031-07-04T09:05',
    to_date: '2031-07-05T18:00',
    return_date: '2031-07-06',
  });
  // The English request is checked by its values, then all four are compared with it in full, so a
  // date in local digits or another order would show.
  expect(asked).toEqual([english, english, english, english]);
});

test('a number typed with Arabic digits is sent as servers know it', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('applicant');
  await speak(page, 'ar');
  await openScreen('NewregistrationPage');
  await screen(page).locator('ion-select').click();
  await alert(page).getByRole('radio', { name: 'Qatar' }).click();
  await alert(page).getByRole('button').last().click();
  await expect(alert(page)).toHaveCount(0);
  const mobile = screen(page).locator('input[type=tel]');
  // Typed key by key, as a user would, so the field gets to handle each digit while it is entered.
  await mobile.pressSequentially('٥٥٠١٢٣٤٩');
  await expect(mobile).toHaveValue('55012349');
  // Waiting for the request starts before the click, which might otherwise send it too early to be
  // seen.
  const sent = posted(page, 'admission/send-code/*');
  await screen(page).locator('ion-button[type=submit]').click();
  expect(await sent).toMatchObject({ mobile: '55012349' });
});

test('tabs and their slides go from right to left in Arabic', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('student');
  await speak(page, 'ar');
  await openScreen('MessagesPage');
  const tabs = screen(page).getByRole('tab');
  const slides = screen(page).locator('.slides');
  // Tab, position and active slide are checked together, since they could drift apart: a tab may
  // be selected while its slide is still moving in.
  const isShown = async (place: number) => {
    await expect(tabs.nth(place)).toHaveAttribute('aria-selected', 'true');
    await expect(slides.locator('> *').nth(place)).toBeInViewport({ ratio: 0.9 });
    await expect(slide(page)).toHaveCount(1);
  };
  const [first, second] = [await tabs.nth(0).boundingBox(), await tabs.nth(1).boundingBox()];
  expect(first!.x).toBeGreaterThan(second!.x);
  await isShown(0);
  await tabs.nth(2).click();
  await isShown(2);
  // The finger moves to the left: what lies at the right comes back.
  await slides.evaluate((slides) => slides.scrollBy(slides.clientWidth, 0));
  // From right to left, positions run from 0 into the negative. With slides 390 wide the third
  // lies at -780, and scrolling by +390 gives -390, the second.
  await isShown(1);
});

test('a period in Arabic begins at the right, each day written as everywhere', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('student');
  await speak(page, 'ar');
  await openScreen('PlannerPage');
  // Only a day of its own keeps its order beside Arabic words.
  const days = cards(page)
    .first()
    .getByText(/^\d{4}-\d\d-\d\d$/);
  // Compares where the two dates are drawn, as their order in the document is the same in both
  // directions.
  const [first, last] = [await days.nth(0).boundingBox(), await days.nth(1).boundingBox()];
  expect(first!.x).toBeGreaterThan(last!.x);
});

test('a teacher chooses months and weeks in the language of the app', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await speak(page, 'kn');
  await openScreen('EmpTimetablePage');
  // The first button is the month, the second the week; their texts are in Kannada and not used to
  // find them.
  const [month, week] = await screen(page).locator('app-span-choice ion-button').all();
  for (const { button, offers } of [
    { button: month, offers: 'ಜನವರಿ' },
    { button: week, offers: 'ಮೊದಲ ವಾರ' },
  ]) {
    await button.click();
    await alert(page).getByRole('radio', { name: offers }).click();
    await alert(page).getByRole('button').last().click();
    // The old alert must be gone before the next one opens, or the locator could still find it.
    await expect(alert(page)).toHaveCount(0);
  }
});

test('a build can offer more languages, each in its own words', async ({
  institute,
  openAs,
  page,
}) => {
  // Set before signing in, so the app receives this name with its menus. It is not an English name
  // that the app could translate, and must be shown as it is.
  institute.records(makeMenus).Student.module_headers.News = 'ಶಾಲೆಯ ಸುದ್ದಿ';
  await openAs('student', { languages: ['en', 'ar', 'kn', 'te'] });
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByText('Settings').click();
  await language(page).click();
  // Each language is written in its own script, in the order in which the build lists them.
  await expect(alert(page).getByRole('radio')).toHaveText(['English', 'العربية', 'ಕನ್ನಡ', 'తెలుగు']);
  await alert(page).getByRole('radio', { name: 'ಕನ್ನಡ' }).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(page.locator('html')).toHaveAttribute('lang', 'kn');
  await language(page).click();
  // Opened a second time to see that the dialog starts from the language now in use; the first
  // button then closes it without a change.
  await expect(alert(page).getByRole('radio', { checked: true })).toHaveText('ಕನ್ನಡ');
  await alert(page).getByRole('button').first().click();
  await page.locator('app-page-header ion-button').first().click();
  // What the institute calls in English has a word of the app's own.
  for (const name of ['ಶುಲ್ಕ', 'ಶಾಲೆಯ ಸುದ್ದಿ']) {
    await expect(page.getByRole('button', { name, exact: true })).toBeVisible();
  }
});
