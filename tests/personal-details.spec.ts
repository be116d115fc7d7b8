/*
 * Plays the form for personal details in a browser, first against the test institute and then
 * against answers put in by the test. A real change goes through a refused and an accepted submit
 * and is then read back from the profile. The other tests answer the request for the form's fields
 * themselves, so they set the route before the screen opens and asks for them.
 */
import { expect, test } from './app.ts';
import { back, button, screen, screens, toast } from './page.ts';

test('a parent has details changed, and the profile shows them', async ({ openAs, page }) => {
  const openDetails = async () => {
    await button(page, 'PROFILE').click();
    await button(page, 'Personal details').click();
  };
  await openAs('parent');
  await openDetails();
  await button(page, 'Change details').click();
  await screen(page).getByLabel('Address *').fill('');
  await button(page, 'Submit').click();
  await expect(toast(page)).toHaveText('Please fill in the required fields. Address');
  await screen(page).getByLabel('Address *').fill('9, Lake View, Mysuru');
  await button(page, 'Submit').click();
  // The toast about the missing address may still be on the page, so only the newest one counts.
  await expect(toast(page).last()).toHaveText('Your details were changed.');
  // A single screen left means that the form and the details have closed, which openDetails needs
  // to find PROFILE again.
  await expect(screens(page)).toHaveCount(1);
  await openDetails();
  await expect(screen(page).getByText('9, Lake View, Mysuru')).toBeVisible();
  await back(page);
});

test('all groups of the form show, and count as the whole of it', async ({
  openAs,
  openScreen,
  page,
}) => {
  const group = (name: string) => ({
    tab_heading: name,
    fields: [{ name, title: name, field_type: 1, value: name }],
  });
  await openAs('parent');
  await page.route('**/edit-fields/*', (route) =>
    route.fulfill({ json: { status: '200', field_info: [group('One'), group('Two')] } }),
  );
  await openScreen('EditDetailsPage');
  await expect(screen(page).getByRole('heading', { level: 2 })).toHaveText(['One', 'Two']);
  // The wait starts before the click, or a quick request could be gone before anyone listens.
  const sent = page.waitForRequest((request) => request.method() === 'POST');
  await button(page, 'Submit').click();
  const body = (await sent).postData()!;
  expect(body).toMatch(/name="is_apply"\s+3\s/);
  // Two is the value of the second group, so this fails if only the first one is sent.
  expect(body).toMatch(/dynamic_data\[1\]\[1\]"\s+Two\s/);
});

for (const { answer, shows } of [
  { answer: { status: 400, message: 'Not this year.' }, shows: 'Not this year.' },
  { answer: { status: '200', field_info: [] }, shows: 'There is nothing to fill in.' },
]) {
  test(`without fields the screen tells "${shows}"`, async ({ openAs, openScreen, page }) => {
    await openAs('parent');
    await page.route('**/edit-fields/*', (route) => route.fulfill({ json: answer }));
    await openScreen('EditDetailsPage');
    await expect(screen(page)).toContainText(shows);
    await expect(button(page, 'Submit')).toHaveCount(0);
  });
}
