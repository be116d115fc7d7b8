/*
 * Fills in the registration of a child as an applicant would, from the first form to the uploaded
 * certificate, and then compares what the institute has stored. The helpers find a field by its
 * title on the top screen, so each step works only once the screen before has given way. The list
 * of registrations is fetched at the start and fills up as the forms are sent.
 */
import type { Page } from '@playwright/test';
import { makeRegistrations } from '../institute/areas/registration.ts';
import { makeApplications } from '../institute/model/applications.ts';
import { unreadBy } from '../institute/model/notifications.ts';
import { expect, test } from './app.ts';
import { alert, back, button, choose, screen, screens, settled, textFile, toast } from './page.ts';

const field = (page: Page, title: string) =>
  screen(page).locator('app-described-field').filter({ hasText: title });
/**
 * A field can hold more than one input, and the text goes into the last. The mobile number "98765"
 * is stored as "+9198765", so the prefix is not typed here.
 */
const enter = (page: Page, title: string, text: string) =>
  field(page, title).locator('input, textarea').last().fill(text);
const heading = (page: Page) => screen(page).getByRole('heading', { level: 2 });

test('a child is registered screen by screen, also when one is refused', async ({
  institute,
  openAs,
  page,
}) => {
  const registrations = institute.records(makeRegistrations);
  await openAs('applicant');
  await button(page, 'NEW REGISTRATION').click();
  await enter(page, 'First name', 'Zoya');
  await enter(page, 'Date of birth', '2019-07-04');
  await choose(field(page, 'Gender'), 'Female');
  await choose(field(page, 'Class'), 'Class 1');
  await button(page, 'Submit').click();

  await expect(heading(page)).toHaveText('Family');
  await expect(screen(page).getByText('2 of 4')).toBeVisible();
  // The screen before would be lost.
  await back(page);
  // Cancelling keeps the second form open, and the steps below go on from there.
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await enter(page, 'Mobile number', '98765');
  await enter(page, 'Address', '1 Lake Road');
  // Each failure is used up by one tap on "Submit". Nothing is typed again in between, so the
  // fourth tap succeeds only if the form has kept its entries.
  for (const { answer, says } of [
    { answer: { status: 400, message: 'Not now.' }, says: 'Not now.' },
    { answer: { status: '401', message: 'Sign in again.' }, says: 'Sign in again.' },
    { answer: undefined, says: 'No answer came' },
  ]) {
    await page.route(
      '**/submit-basic-info/*',
      (route) => (answer ? route.fulfill({ json: answer }) : route.abort()),
      { times: 1 },
    );
    await button(page, 'Submit').click();
    await expect(toast(page)).toContainText(says);
  }
  await button(page, 'Submit').click();

  await expect(heading(page)).toHaveText('Documents');
  await enter(page, 'ID number', '12345678901');
  const certificate = textFile('birth.txt', 'Zoya');
  await field(page, 'Birth certificate').locator('input').setInputFiles(certificate);
  await button(page, 'Submit').click();
  await expect(field(page, 'Last report card')).toBeVisible();
  await expect(screen(page).locator('app-described-field')).toHaveCount(1);
  // The registration exists before the last form is sent, but it does not count as complete until
  // then.
  expect(registrations).toMatchObject([{ isComplete: false }]);

  // A tap at once would be the second half of a double tap.
  await settled(page);
  // The report card is left out on purpose of the entries above, and is stored as an empty text.
  await button(page, 'Submit').click();
  await expect(toast(page).last()).toHaveText('The registration has arrived.');
  await expect(screen(page).locator('app-described-form')).toHaveCount(0);
  await back(page);
  await expect(screens(page)).toHaveCount(1);

  const [{ answers }] = registrations;
  expect(registrations).toMatchObject([{ isComplete: true }]);
  expect(institute.records(makeApplications)[0].childName).toContain('Zoya');
  const [news] = unreadBy(institute, institute.person('admin'));
  expect(news.message).toMatch(/^Zoya .* applies for a place$/);
  // The last name was not typed but comes from the applicant, and the date "2019-07-04" is stored
  // without leading zeros as "2019-7-4".
  expect(answers).toMatchObject({
    stu_first_name: 'Zoya',
    stu_last_name: institute.person('applicant').lastName,
    stu_dob: '2019-7-4',
    stu_gender: 'Female',
    guardian_mobile: '+9198765',
    report_card: '',
  });
  expect(await (await page.request.get(answers.birth_certificate)).text()).toBe('Zoya');
});
