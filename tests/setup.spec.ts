/*
 * Walks an administrator through the setup screens and checks what the browser sends, what the
 * institute's records then hold and what others get to see of it. Listeners for a request, file
 * chooser or popup are set up before the tap that causes them and awaited afterwards, as they
 * would miss anything earlier. Several tests change the institute's records behind the app's back,
 * playing a colleague who was quicker. The last ones use this to check that a form opens with the
 * record as it stands now, not as the list showed it.
 */
import type { Page } from '@playwright/test';
import { makeNews } from '../institute/areas/news.ts';
import { makeNotices } from '../institute/areas/notices.ts';
import { day } from '../institute/model/dates.ts';
import { makeDocumentCategories } from '../institute/model/document-categories.ts';
import { makeElectiveGroups } from '../institute/model/electives.ts';
import { makeHolidays } from '../institute/model/holidays.ts';
import type { Institute } from '../institute/model/institute.ts';
import { notify, unreadBy } from '../institute/model/notifications.ts';
import { makeSmsCounts } from '../institute/model/sms.ts';
import { makeWebsite } from '../institute/model/website.ts';
import { expect, test } from './app.ts';
import {
  act,
  alert,
  answered,
  back,
  button,
  card,
  choose,
  closeAlert,
  field,
  hold,
  leaveUnsent,
  list,
  movedIn,
  openTab,
  posted,
  posts,
  refusal,
  screen,
  settled,
  slide,
  toast,
  turn,
} from './page.ts';

test('the menu of the setup opens its screens, with a network', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminMasterConfigurationPage');
  for (const [entry, title] of [
    ['Institute', 'Institute'],
    ['Document categories', 'Document categories'],
    ['Notifications', 'Notifications'],
    ['Holidays', 'Holidays'],
    ['SMS', 'SMS'],
    ['Activity log', ''],
  ]) {
    // The menu stands at depth 2, so each entry opens at 3 and going back leads to 2 again.
    await button(page, entry).click();
    await movedIn(page, 3);
    await expect(screen(page).locator('ion-title')).toContainText(title);
    await back(page);
    await movedIn(page, 2);
  }
  await turn(page, 'offline');
  await button(page, 'Holidays').click();
  await closeAlert(page, 'Check your network and try after some time.');
  // The depth is still 2: without a network the entry opens no screen at all.
  await movedIn(page, 2);
});

test('only what was changed of the institute is sent, and shows at sign-in', async ({
  domain,
  openApp,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminInstituteSetupPage');
  // Gathers the body of each request that saves the institute, so that the test can also prove
  // that none was sent.
  const forms: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/update-institute/')) forms.push(request.postData() ?? '');
  });
  const save = button(page, 'Save');
  // Nothing has been changed yet, so this tap must send nothing. The next one fails because a name
  // made of a blank counts as missing. The empty list below covers both taps.
  await save.click();
  await field(page, 'Name *').fill(' ');
  await save.click();
  await expect(toast(page)).toContainText('Please fill in the required fields.');
  expect(forms).toEqual([]);

  await field(page, 'Name *').fill('Lakeside School');
  await field(page, 'Address, second line').fill('');
  // No browser may hold it back for its form.
  await field(page, 'Website').fill('lake.example');
  await field(page, 'Telephone').fill('99');
  await choose(list(page, 'Time zone'), 'Asia/Dubai');
  await expect(field(page, 'API key')).toHaveAttribute('type', 'password');
  await save.click();
  await movedIn(page, 1);
  await expect(toast(page).last()).toHaveText('The details are saved.');
  // Takes the multipart body apart: a field name, an empty line, then the value. The dot matches
  // no line break, so the value ends before the carriage return, and the telephone yields the pair
  // org_phone and +9199.
  const parts = forms[0].matchAll(/name="(\w+)"\r\n\r\n(.*)\r/g);
  // The whole list is compared, so a field that was not touched would fail the test. The telephone
  // typed as 99 goes out with the country code in front, and the time zone as its key instead of
  // its name.
  expect([...parts].map(([, name, value]) => [name, value])).toEqual([
    ['org_name', 'Lakeside School'],
    ['org_address_line2', ''],
    ['org_website', 'lake.example'],
    ['org_phone', '+9199'],
    ['timezone', '1'],
  ]);

  await openScreen('AdminInstituteSetupPage');
  // The chooser is awaited before the tap, since its event would otherwise be over before anyone
  // listens.
  const chosen = page.waitForEvent('filechooser');
  await screen(page).getByText('Logo').click();
  const logo = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg"/>');
  await (await chosen).setFiles({ name: 'lake.svg', mimeType: 'image/svg+xml', buffer: logo });
  // This time only the logo is new. The name checked at the end is still the one from the first
  // save, so saving a part leaves the rest alone.
  await save.click();
  await movedIn(page, 1);

  // With the browser's storage emptied, the app asks for the domain again, and the answer to that
  // has to carry the new name and logo.
  await page.evaluate(() => localStorage.clear());
  await openApp();
  await page.getByPlaceholder('Domain name').fill(domain);
  const reply = page.waitForResponse('**/login/domain');
  await page.getByRole('button', { name: 'Continue' }).click();
  const { data } = (await (await reply).json()) as { data: Record<string, string> };
  expect(data.school_name).toBe('Lakeside School');
  expect(data.file_logo_link).toContain('lake.svg');
});

// The first number begins with a known code, so +97455512 is split into Qatar and 55512, and
// typing 1 sends +9741. The second has no code and stays whole, blank included. The third comes as
// a number instead of a string and has to be shown all the same.
for (const { phone, code, number, typed } of [
  { phone: '+97455512', code: 'Qatar', number: '55512', typed: '+9741' },
  { phone: '0821 55512', code: '', number: '0821 55512', typed: '1' },
  { phone: 82155512, code: '', number: '82155512', typed: '1' },
]) {
  test(`the telephone "${phone}" keeps its code`, async ({ openAs, openScreen, page }) => {
    await page.route('**/setup/institute/*', (route) =>
      route.fulfill({
        json: {
          status: 200,
          institution_details: { org_phone: phone, phone_code: null, timezone: null },
        },
      }),
    );
    // The codes are held back because the number cannot be split without them: until they come,
    // nobody knows where +974 ends and the telephone begins. The field stays disabled for that
    // time.
    const answer = await hold(page, '**/admission/country-codes/*');
    await openAs('admin');
    await openScreen('AdminInstituteSetupPage');
    const telephone = field(page, 'Telephone');
    await expect(telephone).toBeDisabled();
    answer();
    await expect(telephone).toHaveValue(number);
    await expect(list(page, 'Country').first()).toContainText(code);
    await telephone.fill('1');
    const form = page.waitForRequest('**/setup/update-institute/*');
    await button(page, 'Save').click();
    const sent = (await form).postData()!;
    expect(sent).toContain(`name="org_phone"\r\n\r\n${typed}\r\n`);
    // Exactly one field is sent. Splitting off the code when the form opens must not count as a
    // change of the country or of anything else.
    expect(sent.match(/name=/g)).toHaveLength(1);
  });
}

test('a telephone waits for its codes, also when their list fails', async ({
  openAs,
  openScreen,
  page,
}) => {
  // Only the first request for the codes fails; the one that Try again causes goes through.
  await page.route('**/admission/country-codes/*', (route) => route.abort(), { times: 1 });
  await openAs('admin');
  await openScreen('AdminInstituteSetupPage');
  await closeAlert(page, '');
  await expect(field(page, 'Telephone')).toBeDisabled();
  await button(page, 'Try again').click();
  // Filling waits until the field is enabled, so this line passes only once the codes have
  // arrived.
  await field(page, 'Telephone').fill('55512');
});

test('a document category is added, changed and deleted', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminDocumentCategoryPage');
  await button(page, 'New category').click();
  await movedIn(page, 3);
  await field(page, 'Category *').fill('Study material');
  await button(page, 'Save').click();
  // The missing choice is reported first. That the name is already taken comes up only when the
  // form is complete, at the next Save.
  await expect(toast(page)).toContainText('Please fill in the required fields.');
  await screen(page).getByRole('radio', { name: 'Employees' }).click();
  await button(page, 'Save').click();
  await closeAlert(page, 'There is a category Study material.');
  await field(page, 'Category *').fill('Driving licence');
  const added = posted(page, 'setup/create-document-category');
  await button(page, 'Save').click();
  // Everything the form sends is compared, so an extra field would fail. The choice Employees goes
  // out as the letter E.
  expect(await added).toEqual({
    ...{ user_id: 'A4001', doc_category_id: '', doc_category_name: 'Driving licence' },
    doc_category_user_type: 'E',
  });
  await movedIn(page, 2);
  await act(card(page, 'Driving licence'), 'Change');
  await movedIn(page, 3);
  // The form has to open with the choice that was stored, or saving would silently change who the
  // category is for.
  await expect(screen(page).getByRole('radio', { name: 'Employees' })).toBeChecked();
  await screen(page).getByRole('radio', { name: 'Both' }).click();
  await button(page, 'Save').click();
  await movedIn(page, 2);
  await expect(card(page, 'Driving licence')).toContainText('Both');
  await card(page, 'Driving licence').getByRole('button', { name: 'Driving licence' }).click();
  await movedIn(page, 3);
  await expect(screen(page).locator('app-details')).toContainText('Roy Kurian');
  await back(page);
  await movedIn(page, 2);
  await act(card(page, 'Driving licence'), 'Delete');
  await closeQuestion(page, 'Are you sure you want to delete this item?');
  // The depth was 2 before the deletion, so the list closes together with the question.
  await movedIn(page, 1);
  const names = institute.records(makeDocumentCategories).map(({ name }) => name);
  expect(names).not.toContain('Driving licence');
});

/**
 * Says yes to a question, after checking its text so that no other alert is confirmed by mistake.
 * It does not wait for the outcome; the callers do that with movedIn before they look at the
 * records.
 */
async function closeQuestion(page: Page, question: string) {
  await expect(alert(page)).toContainText(question);
  await alert(page).getByRole('button', { name: 'OK' }).click();
}

test('a notification goes to those for whom it is switched on', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminNotificationSettingsPage');
  await choose(list(page, 'Notifications about'), 'News');
  const parents = screen(page).getByRole('switch', { name: 'Parents' });
  const change = posted(page, 'setup/update-notifications/*');
  await parents.click();
  // Only the kind and the one group that was switched are sent, with 0 for off.
  expect(await change).toEqual({ title: 'News', parent: 0 });
  await expect(parents).not.toBeChecked();
  // Each kind keeps its own, also when it is shown again.
  await choose(list(page, 'Notifications about'), 'Exams');
  await expect(parents).toBeChecked();
  await choose(list(page, 'Notifications about'), 'News');
  await expect(parents).not.toBeChecked();

  // The setting is now tried out: the same news is sent to a parent and a student, and only the
  // student may get it. Reading the first unread entry needs at least one for each reader, also
  // for the parent, who gets no new one.
  const readers = [institute.person('parent'), institute.person('student')];
  notify(institute, readers, { type: 11, title: 'News', message: 'Rain' });
  expect(readers.map((one) => unreadBy(institute, one)[0].message === 'Rain')).toEqual([
    false,
    true,
  ]);

  // Refused, it stays as it was.
  await page.route('**/setup/update-notifications/*', refusal);
  // The switch is off by now, so this tap tries to turn it on. After the refusal it has to be off
  // again.
  await parents.click();
  await closeAlert(page, 'Not today.');
  await expect(parents).not.toBeChecked();
});

test('a new holiday stands in the calendar until it is switched off', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // Signs in afresh as a student, so the administrator's screens are gone afterwards. That is why
  // the test signs in as admin and opens the list again after each look at the calendar.
  const findInCalendar = async (count: number) => {
    await openAs('student');
    await openScreen('CalendarPage');
    await expect(screen(page).getByText('Lake festival')).toHaveCount(count);
  };
  await openAs('admin');
  await openScreen('AdminNationalHolidaysPage');
  await button(page, 'New holiday').click();
  await movedIn(page, 3);
  await field(page, 'Name *').fill('Lake festival');
  await field(page, 'Remarks *').fill('With boats');
  await choose(list(page, 'Type of holiday'), 'Regional holiday');
  await button(page, 'Save').click();
  // Only the date is missing here, everything else has been filled in.
  await expect(toast(page)).toContainText('Please fill in the required fields.');
  await field(page, 'Date *').fill(day());
  const added = posted(page, 'setup/update-holiday');
  await button(page, 'Save').click();
  // The type is sent as its key, 3 for the regional holiday, and not by the name that was chosen.
  expect(await added).toEqual({
    ...{ user_id: 'A4001', national_holiday_id: '', national_holiday_name: 'Lake festival' },
    ...{ national_holiday_date: day(), event_type: '3', national_holiday_remarks: 'With boats' },
  });
  await movedIn(page, 2);
  await expect(card(page, 'Lake festival')).toBeVisible();
  await findInCalendar(1);

  await openAs('admin');
  await openScreen('AdminNationalHolidaysPage');
  await card(page, 'Lake festival').getByRole('button', { name: 'Lake festival' }).click();
  await movedIn(page, 3);
  await screen(page).getByRole('switch', { name: 'Active' }).click();
  // Switching the holiday off on its own screen closes that screen and leads back to the list.
  await movedIn(page, 2);
  // Looked up anew on each use, this also finds the switch in the list that is opened after the
  // next sign-in.
  const isActive = card(page, 'Lake festival').getByRole('switch', { name: 'Active' });
  await expect(isActive).not.toBeChecked();
  await findInCalendar(0);

  await openAs('admin');
  await openScreen('AdminNationalHolidaysPage');
  await isActive.click();
  await expect(isActive).toBeChecked();
  // The switch has to be usable again before the same holiday is deleted, so that the two changes
  // do not overlap.
  await expect(isActive).toBeEnabled();
  await act(card(page, 'Lake festival'), 'Delete');
  await closeQuestion(page, 'Are you sure you want to delete this item?');
  await movedIn(page, 1);
  // The institute starts with four holidays, so the count shows that the new one is gone and no
  // other went with it.
  expect(institute.records(makeHolidays)).toHaveLength(4);
});

test('a holiday needs no type where there are none', async ({ openAs, openScreen, page }) => {
  const types = '**/setup/holiday-types/*';
  const json = { status: 400, message: 'There are no types.' };
  await page.route(types, (route) => route.fulfill({ json }));
  // Playwright tries the route added last first. This one breaks off a single request and is then
  // used up, so the second request reaches the route above and learns that there are no types.
  await page.route(types, (route) => route.abort(), { times: 1 });
  await openAs('admin');
  await openScreen('AdminNationalHolidayUpdatePage', { type: 'false' });
  await closeAlert(page, 'Something went wrong');
  for (const [label, text] of Object.entries({ Name: 'Rest', Date: day(), Remarks: 'Quiet' })) {
    await field(page, `${label} *`).fill(text);
  }
  // Nobody knows yet whether there are any.
  await button(page, 'Save').click();
  await expect(toast(page)).toContainText('Type of holiday');
  // The old toast has to be gone, or the check for the saved holiday could still meet it.
  await expect(toast(page)).toHaveCount(0);
  // Tapping the field asks for the types again. Once the answer says that there are none, the same
  // form can be saved without one.
  await button(page, 'Type of holiday').click();
  await expect(screen(page)).toContainText('There are no types.');
  await button(page, 'Save').click();
  await expect(toast(page)).toHaveText('The holiday is saved.');
});

test('SMS are counted for a day, a range or a month', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const asked = posts(page, '/sms-counters');
  // The body as the screen sends it at first, before a period is chosen. The expectations below
  // replace only what differs from it.
  const empty = { user_id: 'A4001', type: '', date: '', date_from: '', date_to: '', month: '' };
  await openAs('admin');
  await openScreen('AdminSmsCountersPage');
  await expect(screen(page).locator('tbody tr').first()).toBeVisible();
  const kind = (name: string) => choose(list(page, 'Period'), name);
  await kind('Month');
  // Empties the institute's own array in place and keeps the entries, so March finds nothing. The
  // same entries are pushed back further down.
  const counts = institute.records(makeSmsCounts).splice(0);
  await list(page, 'Month').last().locator('ion-select').click();
  await alert(page).getByRole('radio', { name: 'March' }).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // Within this test the name stands for this alert and hides the imported helper.
  const refusal = alert(page).filter({ hasText: 'No SMS was sent in this time.' });
  await refusal.getByRole('button').click();
  await expect(alert(page)).toHaveCount(0);
  await expect(screen(page).locator('app-figures')).toHaveCount(0);

  institute.records(makeSmsCounts).push(...counts);
  await kind('Date range');
  // One day alone asks for nothing: after both fields are filled, a single request with both dates
  // has gone out, as the full comparison at the end shows.
  await field(page, 'From').fill(day(-5));
  await field(page, 'To').fill(day());
  await expect(screen(page).locator('app-figures')).toBeVisible();
  // Both days are set: either one asks again.
  await field(page, 'From').fill(day(-9));
  await expect.poll(() => asked).toHaveLength(4);
  // The month chosen earlier stays in the body, so March is still sent as 03 along with the range;
  // the type tells which of them counts.
  const range = { ...empty, type: 'date_range', month: '03', date_to: day() };
  expect(asked).toEqual([
    empty,
    { ...empty, type: 'month', month: '03' },
    { ...range, date_from: day(-5) },
    { ...range, date_from: day(-9) },
  ]);
});

test('an entry of the website is published', async ({ institute, openAs, openScreen, page }) => {
  await openAs('admin');
  await openScreen('AdminWebsiteManagementPage');
  await expect(screen(page).getByRole('tab')).toHaveText(['Events', 'Achievements']);
  await choose(list(page, 'Class'), 'Class 3');
  await expect(screen(page)).toContainText('Nothing was found.');
  await choose(list(page, 'Class'), 'Class 9');
  await openTab(page, 'Achievements');
  const entry = slide(page).locator('app-details');
  await expect(entry).toContainText('Second in the district quiz');
  // The two letters may not appear anywhere in the entry, not even within a word, so a change of
  // the sample text can make this fail.
  await expect(entry).not.toContainText('id');
  // Waiting and tapping start together, because the new window may open before the click itself
  // has returned.
  const [file] = await Promise.all([
    page.waitForEvent('popup'),
    entry.getByRole('button', { name: 'Open' }).click(),
  ]);
  expect(file.url()).toContain('/pictures/photo-');
  await file.close();
  const published = posted(page, 'setup/publish-website');
  await entry.getByRole('button', { name: 'Publish' }).click();
  // The id that the screen does not show still has to be sent, and the type is the name of the
  // open tab.
  expect(await published).toEqual({ id: '112', user_id: 'A4001', type: 'Achievements' });
  await closeAlert(page, 'It is on the website now.');
  await movedIn(page, 1);
  // Leaves the app for the public website, where the entry has to stand exactly once.
  await page.goto(institute.address);
  await expect(page.getByText('Second in the district quiz')).toHaveCount(1);
});

test('the website tells what did not come, and closes after a refusal', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminWebsiteManagementPage');
  const publish = screen(page).getByRole('button', { name: 'Publish' }).first();
  await expect(publish).toBeVisible();
  await turn(page, 'offline');
  await list(page, 'Class').locator('ion-select').click();
  // Names match by part unless exact is set, so a longer name that contains this one would match
  // as well.
  await alert(page).getByRole('radio', { name: 'Class 9', exact: true }).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // Two alerts can be there at once: the choice of the class, still closing, and the one about the
  // failure. Leaving out whatever names Class 9 makes sure that the tap meets the second.
  await alert(page).filter({ hasNotText: 'Class 9' }).getByRole('button').click();
  await expect(alert(page)).toHaveCount(0);
  await expect(button(page, 'Try again')).toBeVisible();
  // A list that did not come must not look like one that is empty.
  await expect(screen(page)).not.toContainText('Nothing was found.');
  await turn(page, 'online');
  await expect(publish).toBeVisible();
  // Empties the array in place, so the entry is gone from the institute while the page still shows
  // it with its button.
  institute.records(makeWebsite).length = 0;
  await publish.click();
  await closeAlert(page, 'This was deleted meanwhile.');
  await movedIn(page, 1);
});

const sectionA = ['Class 8', 'A'];
/**
 * Relies on the sample data having electives for this section; without them the tests below would
 * fail at the first use of the result.
 */
const electives = (institute: Institute) =>
  institute.records(makeElectiveGroups).find(({ section }) => section.fullName === 'Class 8 - A')!;

// Each form sends back all of its record, which is the first in a list that the taps lead to.
for (const { list, taps = [], label, record, theirs } of [
  {
    list: 'AdminAcademicYearDetailsPage',
    label: 'Last day *',
    // The record is given as a function, since this table is built when the tests are loaded and
    // an institute exists only inside a running test.
    record: ({ years }: Institute) => years[1],
    theirs: { end: '2031-03-31' },
  },
  {
    list: 'AdminNationalHolidaysPage',
    label: 'Date *',
    record: (institute: Institute) => institute.records(makeHolidays)[0],
    theirs: { date: '2020-01-01' },
  },
  {
    list: 'AdminDocumentCategoryPage',
    label: 'Category *',
    record: (institute: Institute) => institute.records(makeDocumentCategories)[0],
    theirs: { name: 'Papers' },
  },
  {
    list: 'AdminAcademicManagementPage',
    label: 'Class *',
    record: ({ courses }: Institute) => courses[0],
    theirs: { name: 'Nursery' },
  },
  {
    list: 'AdminAcademicManagementPage',
    taps: sectionA,
    label: 'Lessons a week, at most *',
    record: (institute: Institute) => institute.course('10').subjects[0],
    theirs: { weeklyClasses: '9' },
  },
  {
    list: 'AdminAcademicManagementPage',
    taps: [...sectionA, 'Electives', 'Subjects'],
    label: 'Code',
    record: (institute: Institute) => electives(institute).electives[0],
    theirs: { code: 'NEW' },
  },
  {
    list: 'AdminAcademicManagementPage',
    taps: [...sectionA, 'Electives', 'Groups'],
    label: 'Credit hours *',
    record: electives,
    theirs: { creditHours: '9' },
  },
  {
    list: 'AdminNoticePage',
    taps: ['Parents\u2019 meeting'],
    label: 'Title *',
    record: (institute: Institute) => institute.records(makeNotices)[0],
    theirs: { title: 'On Sunday' },
  },
  {
    list: 'AdminNewsPage',
    taps: ['Our kabaddi team has won the district cup'],
    label: 'Title *',
    record: (institute: Institute) => institute.records(makeNews)[0],
    theirs: { title: 'At last!' },
  },
] as const) {
  // Playwright refuses two tests with the same title in a file. Some rows share their list, so the
  // taps are part of the title to tell them apart.
  test(`a form begins with what a colleague has changed: ${[list, ...taps].join(', ')}`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    await openAs('admin');
    await openScreen(list);
    for (const text of taps) {
      // Without exact, the section A would match any text that has this letter in it.
      await screen(page).getByText(text, { exact: true }).last().click();
      await settled(page);
    }
    const menu = screen(page).locator('app-row-menu:not([inert] *) button').first();
    const change = page.getByRole('button', { name: /^(Change|Rename)$/ });
    // Some screens keep Change in a row menu, others show it as a button. Whichever appears first
    // ends the wait, which is needed because the count further down looks once and does not wait.
    await menu.or(change).first().waitFor();
    // This must come after the screen has loaded. The app then holds the old value, and only a
    // form that asks again can show the new one.
    Object.assign(record(institute), theirs);
    if (await menu.count()) await menu.click();
    await change.click();
    // Each row changes a single property, so its first value is the one expected: the academic
    // year, for example, has to open with 2031-03-31 as its last day.
    await expect(field(page, label)).toHaveValue(Object.values(theirs)[0]);
  });
}

test("a form begins with one's own change, also while that is on its way", async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminDocumentCategoryPage');
  await act(screen(page).locator('app-record-card').first(), 'Change');
  await movedIn(page, 3);
  await field(page, 'Category').fill('Papers');
  const answer = await hold(page, '**/setup/create-document-category');
  await button(page, 'Save').click();
  // Leaving the form does not call the request back, so the change is still to come when the form
  // is opened again.
  await leaveUnsent(page, 'is on its way');
  await movedIn(page, 2);
  await act(screen(page).locator('app-record-card').first(), 'Change');
  // The form waits for the pending save instead of opening with the old name. Only the answer lets
  // it go on, and then it shows Papers.
  await expect(page.getByText('Loading...')).toBeVisible();
  answer();
  await expect(field(page, 'Category')).toHaveValue('Papers');
});

test('a record that is gone is not changed, and without an answer it is as it was', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // Both records are taken out before the list is changed, so the name of the first is still known
  // once it has been removed.
  const [gone, other] = institute.records(makeHolidays);
  await openAs('admin');
  await openScreen('AdminNationalHolidaysPage');
  await card(page, gone.name).waitFor();
  // The card was awaited before this, so the app still shows the holiday that the institute no
  // longer has.
  institute.records(makeHolidays).shift();
  await act(card(page, gone.name), 'Change');
  await expect(toast(page)).toContainText('This has changed meanwhile.');
  await expect(card(page, gone.name)).toHaveCount(0);
  // From here on the holidays cannot be fetched. The form has to open all the same, with the
  // values the app already has.
  await page.route('**/setup/holidays/*', (route) => route.abort());
  await act(card(page, other.name), 'Change');
  await expect(field(page, 'Name *')).toHaveValue(other.name);
  await movedIn(page, 3);
});

test('whoever goes back while a record is asked for is led nowhere', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminNationalHolidaysPage');
  await card(page, 'Christmas').waitFor();
  // Set only after the card has appeared, because the list is fetched from the same address and
  // would be held back too.
  const answer = await hold(page, '**/setup/holidays/*');
  const asked = page.waitForRequest('**/setup/holidays/*');
  await act(card(page, 'Christmas'), 'Change');
  await expect(page.getByText('Loading...')).toBeVisible();
  await back(page);
  await movedIn(page, 1);
  answer();
  // Waits until the late answer has really come in. Only then does the second look at the depth
  // prove that it opens no form.
  await answered(await asked);
  await movedIn(page, 1);
});
