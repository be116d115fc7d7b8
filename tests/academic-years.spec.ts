/*
 * Walks through the screens for academic years in a browser: the list with its tabs, the form for
 * a new or changed year, and the question before a year becomes current. Expected names and dates
 * come from the institute's model, and one test alters that model while the page is open, to play
 * a colleague. Posted bodies are compared as well as what the page shows, since a wrong request
 * can hide behind a right toast. A route that changes an answer has to stand before the tap that
 * sends the request.
 */
import type { Page } from '@playwright/test';
import { type Role, expect, test } from './app.ts';
import {
  act,
  alert,
  back,
  button,
  card,
  choose,
  closeAlert,
  movedIn,
  openTab,
  posted,
  posts,
  refusal,
  screen,
  screens,
  toast,
} from './page.ts';

/**
 * Without exact, getByText matches parts of a text in either case, so the button "Make it current"
 * would count as the mark too.
 */
const current = (page: Page, year: string) =>
  card(page, year).getByText('Current', { exact: true });

/**
 * The button on the card and the one in the question have the same name, so both clicks are bound
 * to their own container. It returns right after the confirmation: callers expect a refusal, a
 * newer state or success, and check that themselves.
 */
async function makeCurrent(page: Page, year: string) {
  await card(page, year).getByRole('button', { name: 'Make it current' }).click();
  await expect(alert(page)).toContainText(`Make ${year} the current year?`);
  await alert(page).getByRole('button', { name: 'Make it current' }).click();
}

/** Fills in a form's plain fields, by their labels. */
async function fill(page: Page, entries: Record<string, string>) {
  // A fill replaces what the field holds, so a later call with the same label corrects an earlier
  // entry, as the second Description does.
  for (const [label, text] of Object.entries(entries)) {
    await screen(page).getByLabel(label).fill(text);
  }
}

test('a year is deactivated after a question, and comes back', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const { name } = institute.years[2];
  await openAs('admin');
  await openScreen('AdminAcademicYearDetailsPage');
  // The first round cancels, the second confirms. The second can open the question again only if
  // the year still stands in the list, and its check for no toast shows that Cancel has reported
  // nothing.
  for (const answer of ['Cancel', 'OK']) {
    await act(card(page, name), 'Deactivate');
    await expect(alert(page)).toContainText('Are you sure you want to deactivate this year?');
    await expect(alert(page)).toContainText(name);
    await expect(toast(page)).toHaveCount(0);
    await alert(page).getByRole('button', { name: answer }).click();
    await expect(alert(page)).toHaveCount(0);
  }
  await expect(toast(page)).toHaveText('The academic year is deactivated.');
  // The list has closed itself after the change, so it has to be opened again to look at the other
  // tab.
  await expect(screens(page)).toHaveCount(1);

  await openScreen('AdminAcademicYearDetailsPage');
  await openTab(page, 'Deactivated');
  await act(card(page, name), 'Activate again');
  await expect(screens(page)).toHaveCount(1);
});

test('the next year is prepared with the classes of this one, and enabled', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // Kept for the end: once "Next" is enabled this year is no longer the current one, and the last
  // check needs its name.
  const before = institute.year;
  await openAs('admin');
  await openScreen('AdminAcademicYearDetailsPage');
  await button(page, 'New academic year').click();
  await movedIn(page, 3);
  await button(page, 'The current academic year').click();
  await expect(screen(page).locator('app-details')).toContainText(before.description);

  const create = () => button(page, 'Create').click();
  // Two spaces count as nothing: the toast names Description as missing although the field has
  // characters in it.
  await fill(page, { Name: 'Next', Description: '  ', 'First day': '2029-04-01' });
  await fill(page, { 'Last day': '2030-03-31' });
  await create();
  await expect(toast(page)).toContainText('Please fill in the required fields.\nDescription');
  await fill(page, { Description: 'With a new wing' });
  const answer = (name: string) => screen(page).getByRole('radio', { name, exact: true }).click();
  await answer('Yes');
  await create();
  // The toast of the attempt before may still be on the screen, so last() picks the newest.
  await expect(toast(page).last()).toContainText('Please choose the academic year.');
  await choose(screen(page).locator('app-select-field').last(), before.name);
  await create();
  await expect(toast(page).last()).toContainText('Select at least one parameter to import.');

  await answer('Classes and sections');
  for (const name of ['Subjects', 'Who teaches them', 'Timetable']) {
    await screen(page).getByRole('checkbox', { name }).click();
  }
  // Taking the tick from Subjects takes along what depends on it. The other two were ticked a
  // moment ago, yet Timetable is locked and both go out as '' in the request below.
  await screen(page).getByRole('checkbox', { name: 'Subjects' }).click();
  await expect(screen(page).getByRole('checkbox', { name: 'Timetable' })).toBeDisabled();
  // The wait begins before the tap, as a request that has already gone out would be missed.
  const request = posted(page, 'year/update');
  await create();
  // The id is that of the year whose classes are copied, not one for the new year. A part that is
  // taken over goes out as '1' and one that is not as ''.
  expect(await request).toEqual({
    ...{ user_id: 'A4001', id: String(before.id), name: 'Next', description: 'With a new wing' },
    ...{ start: '2029-04-01', end: '2030-03-31', status: '0' },
    ...{ previous_course: '1', previous_course_batch: '1' },
    ...{ previous_subject: '', previous_subject_association: '', previous_timetable: '' },
  });

  // The list is fresh on return.
  await movedIn(page, 2);
  // With times: 1 the refusal answers a single request and then steps aside, so the same steps
  // succeed the second time.
  await page.route('**/year/enable', refusal, { times: 1 });
  await makeCurrent(page, 'Next');
  await expect(toast(page)).toHaveText('Not today.');
  await makeCurrent(page, 'Next');
  await closeAlert(page, 'The academic year is enabled.');
  await expect(current(page, 'Next')).toBeVisible();
  await expect(current(page, before.name)).toHaveCount(0);
});

test('a year that a colleague has made the current one is not made so again', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const [, before, next] = institute.years;
  await openAs('admin');
  await openScreen('AdminAcademicYearDetailsPage');
  // This list fills while requests go out. That it is still empty at the end shows that the page
  // noticed the change before it sent anything.
  const sent = posts(page, 'year/enable');
  await expect(current(page, before.name)).toBeVisible();
  // These are the model's own objects, so the server's next answer has the new state while the
  // open page still shows the old mark.
  [before.isEnabled, next.isEnabled] = [false, true];
  await makeCurrent(page, next.name);
  await expect(toast(page)).toContainText('This has changed meanwhile.');
  await expect(current(page, next.name)).toBeVisible();
  expect(sent).toEqual([]);
});

test('what "No" or the classes alone have hidden is not taken over', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const [, { id, name }] = institute.years;
  await openAs('admin');
  await openScreen('AdminAcademicyearCreatePage', {
    detail: [{ id, name, description: '', start: '', end: '', status: 1 }],
    isEdit: false,
  });
  // Refusing each update keeps the form open, which lets one test send it three times with
  // different answers.
  await page.route('**/year/update', (route) =>
    route.fulfill({ json: { status: 400, message: 'There is such a year.' } }),
  );
  await fill(page, { Name: 'Next', Description: 'New' });
  await fill(page, { 'First day': '2029-04-01', 'Last day': '2030-03-31' });
  const create = async (sent: object) => {
    const request = posted(page, 'year/update');
    await button(page, 'Create').click();
    expect(await request).toMatchObject({ ...sent, previous_course_batch: '' });
    // It is refused: the form stays as it was.
    await expect(toast(page).last()).toHaveText('There is such a year.');
    await expect(screen(page).getByLabel('Name')).toHaveValue('Next');
  };
  const nothing = { id: '', previous_course: '', previous_subject: '' };
  // The question can stay without an answer.
  await create(nothing);
  // The exact name keeps "Classes" apart from "Classes and sections", and "No" from longer names
  // that contain it.
  const answer = (name: string) => screen(page).getByRole('radio', { name, exact: true }).click();
  await answer('Yes');
  await choose(screen(page).locator('app-select-field').last(), name);
  await answer('Classes and sections');
  await screen(page).getByRole('checkbox', { name: 'Subjects' }).click();
  // Subjects was ticked under the wider choice, and this narrower one hides it. The request must
  // follow what can be seen, so previous_subject is '' again.
  await answer('Classes');
  await create({ id: String(id), previous_course: '1', previous_subject: '' });
  // The chosen year is hidden as well, so the id falls back from that year's to ''.
  await answer('No');
  await create(nothing);
});

test('a year is changed', async ({ institute, openAs, openScreen, page }) => {
  const { id, name, start, end } = institute.years[2];
  await openAs('admin');
  await openScreen('AdminAcademicYearDetailsPage');
  await act(card(page, name), 'Change');
  await movedIn(page, 3);
  await expect(screen(page).getByLabel('First day')).toHaveValue(start);
  await fill(page, { Description: 'Begins late' });
  const request = posted(page, 'year/update');
  await button(page, 'Save').click();
  // A change is marked by edit: '1' and carries the year's own id, as the model holds it, where
  // the form for a new year sends the id as text. The untouched dates go along unchanged.
  expect(await request).toEqual({
    ...{ name, description: 'Begins late', user_id: 'A4001', id, edit: '1', start, end },
  });
  await expect(card(page, 'Begins late')).toBeVisible();
});

test('an institute may have no years yet', async ({ openAs, openScreen, page }) => {
  await openAs('admin');
  // Status 400 with an empty list has to read as "no years" and not as a failure. The route must
  // stand before the screen opens and asks.
  await page.route('**/year/*', (route) => route.fulfill({ json: { status: 400, data: [] } }));
  await openScreen('AdminAcademicYearDetailsPage');
  await openTab(page, 'Deactivated');
  await expect(screen(page)).toContainText('No year is deactivated.');
});

// With satisfies the names are checked against Role and keep their literal types, so openAs
// accepts them.
for (const role of ['student', 'parent', 'employee'] satisfies Role[]) {
  test(`${role} sees the years, and can only make one the current year`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    const { name } = institute.years[2];
    await openAs(role);
    await openScreen('AdminAcademicYearDetailsPage');
    await expect(card(page, name).getByRole('button', { name: 'Make it current' })).toBeVisible();
    // The visible button on the card comes first for a reason: a count of zero would also hold on
    // a list that has not loaded yet.
    await expect(button(page, 'More')).toHaveCount(0);
    await expect(button(page, 'New academic year')).toHaveCount(0);
    await back(page);
  });
}

test('the button for a new year covers neither the last year nor the footer', async ({
  demo,
  domain,
  openInGroup,
  openScreen,
  page,
}) => {
  const { years } = demo.institute(`${domain}-south`);
  // Ten further years, with ids 100 to 109, make the list long enough to scroll, and "Year 109" is
  // its last card.
  for (let id = 100; id < 110; id++) years.push({ ...years[2], id, name: `Year ${id}` });
  await openInGroup('admin');
  await openScreen('AdminAcademicYearDetailsPage');
  const last = card(page, 'Year 109');
  // The browser stops at the furthest position, so a number that is far too large means the very
  // end.
  await last.evaluate((card) => card.parentElement!.scrollTo(0, 10_000));
  const add = button(page, 'New academic year');
  const [row, floating, footer] = await Promise.all(
    [last, add, screen(page).locator('ion-footer')].map((one) => one.boundingBox()),
  );
  // y is the upper edge and y + height the lower one, counted downwards. The card must end above
  // the button, and the button above the footer.
  expect(row!.y + row!.height).toBeLessThan(floating!.y);
  expect(floating!.y + floating!.height).toBeLessThan(footer!.y);
});
