/*
 * Follows the events of an institute from both sides: students, parents and applicants read those
 * of today and those to come, and an admin pages, filters and deletes in the list of all. The
 * tests change the records of the institute directly where somebody else is meant to act, and set
 * routes for refusals and delays. What the admin's list asks for is gathered by watch and compared
 * with rows, so a test can tell a new request from a list that was merely drawn again. Listeners
 * and routes are set before the step that causes the request.
 */
import type { Page } from '@playwright/test';
import { makeEvents } from '../institute/areas/events.ts';
import { expect, test } from './app.ts';
import {
  alert,
  button,
  cards,
  closeAlert,
  closePopover,
  hold,
  openTab,
  popover,
  screen,
  slide,
  turn,
} from './page.ts';

/** Gathers what the list of all events is asked for. */
function watch(page: Page) {
  // The array is handed out at once and fills while the test goes on. Tests that want a fresh
  // start set its length to 0, because the listener keeps writing to this very array.
  const asked: Record<string, string | number>[] = [];
  page.on('request', (request) => {
    if (!request.url().endsWith('/event/list')) return;
    const { data } = request.postDataJSON() as { data: Record<string, string | number> };
    // Fields left empty are dropped, so that a comparison names only what was really asked for.
    asked.push(Object.fromEntries(Object.entries(data).filter(([, value]) => value !== '')));
  });
  return asked;
}
/**
 * Both ends count: from 10 the rows run to 19, which makes ten.
 */
const rows = (from_limit: number) => ({
  ...{ user_id: 'A4001', from_limit, to_limit: from_limit + 9 },
});

for (const { role, ids } of [
  { role: 'student', ids: (id: string) => id },
  { role: 'parent', ids: (id: string) => `${id}/${id.slice(1)}` },
  { role: 'applicant', ids: (id: string) => id },
] as const) {
  test(`${role} sees the events of today, and those to come`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    const { uniqueId } = institute.person(role);
    const asked: string[] = [];
    page.on('request', (request) => {
      // Keeps what follows "/events-", so an address that ends in "/events-today/S12" is noted as
      // "today/S12". For a parent the id comes twice, the second time without its first letter:
      // "P12/12".
      if (request.url().includes('/events-')) asked.push(request.url().split('/events-')[1]);
    });
    await openAs(role);
    await openScreen('EventsPage');
    await expect(cards(page)).toHaveCount(2);
    await button(page, 'Fire drill').click();
    await expect(popover(page)).toContainText('everybody walks to the playground');
    await closePopover(page);
    await openTab(page, 'Upcoming');
    await expect(cards(page).filter({ hasText: 'Open day' })).toBeVisible();
    // Each list is asked for once, today's first; changing the tab must not ask for today's again.
    expect(asked).toEqual([`today/${ids(uniqueId)}`, `upcoming/${ids(uniqueId)}`]);
  });
}

test('a day without events says so, and the next ones come all the same', async ({
  openAs,
  openScreen,
  page,
}) => {
  const none = { status: 400, message: '' };
  await page.route('**/events-today/**', (route) => route.fulfill({ json: none }));
  await openAs('student');
  await openScreen('EventsPage');
  // slide is the tab in front. The same words are looked for again on the next tab, where they
  // must be missing.
  await expect(slide(page).getByText('There are no events.')).toBeVisible();
  await openTab(page, 'Upcoming');
  await expect(cards(page).first()).toBeVisible();
  await expect(slide(page).getByText('There are no events.')).toHaveCount(0);
});

test('all events come ten by ten, each of them once', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const events = institute.records(makeEvents);
  // Taken before the new event is written. The list must end up with exactly these, without "New",
  // which went in above the rows already read.
  const titles = events.map(({ title }) => title);
  const asked = watch(page);
  await openAs('admin');
  await openScreen('AdminEventsPage');
  await openTab(page, 'All');
  await expect(cards(page)).toHaveCount(10);
  expect(asked).toEqual([rows(0)]);
  // Somebody writes another one meanwhile: all others move down by one.
  events.unshift({ ...events[0], id: 99, title: 'New' });
  await cards(page).last().scrollIntoViewIfNeeded();
  // Rows 10 to 19 now begin with the event that was tenth before and is already shown. Of these
  // ten only nine are new, so 10 + 9 = 19.
  await expect(cards(page)).toHaveCount(19);
  await cards(page).last().scrollIntoViewIfNeeded();
  await expect(cards(page).locator('.open')).toHaveText(titles);
  // Only an answer without new ones tells that these were all.
  await cards(page).last().scrollIntoViewIfNeeded();
  // The request from 30 on brings nothing unknown, and that ends the paging. Counting the cards
  // instead would mislead, as one row came twice.
  await expect.poll(() => asked).toEqual([0, 10, 20, 30].map(rows));
});

test('the next events come once there is a network', async ({ openAs, openScreen, page }) => {
  const asked = watch(page);
  await openAs('admin');
  await openScreen('AdminEventsPage');
  await openTab(page, 'All');
  await expect(cards(page)).toHaveCount(10);
  await turn(page, 'offline');
  // Reaching the last card asks for the next ten, which fails without a network.
  await cards(page).last().scrollIntoViewIfNeeded();
  await closeAlert(page, 'Check your network');
  await turn(page, 'online');
  // Nobody scrolls again here: the list has to take up the failed request by itself.
  await expect(cards(page)).toHaveCount(20);
  // Only the first two are compared, since the repeated request may be noted as well.
  expect(asked.slice(0, 2)).toEqual([0, 10].map(rows));
});

test('a deleted event leaves its list, and the next one moves up', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const events = institute.records(makeEvents);
  // Remembered before anything is deleted, because the places in the array shift with each
  // deletion.
  const [first, second] = events;
  const eleventh = events[10];
  await openAs('admin');
  await openScreen('AdminEventsPage');
  await openTab(page, 'All');
  // The same title can also stand on the tab "Today", so the last match is taken.
  await button(page, first.title).last().click();
  const trash = popover(page).getByRole('button', { name: 'Delete' });
  const answer = (name: string) => alert(page).getByRole('button', { name }).click();
  await trash.click();
  await answer('Cancel');
  await expect(alert(page)).toHaveCount(0);
  const refusal = { status: '400', message: 'It has begun.' };
  // Refuses a single deletion. The popover stays open after it, which is why the next press on the
  // bin works without opening the event again.
  await page.route('**/event/delete', (route) => route.fulfill({ json: refusal }), { times: 1 });
  await trash.click();
  await answer('Delete');
  await closeAlert(page, 'It has begun.');
  await trash.click();
  await answer('Delete');
  await expect(popover(page)).toHaveCount(0);
  await expect(cards(page).first()).toContainText(second.title);
  // The gap at the end is filled too: with the first one gone, the eleventh event stands in tenth
  // place.
  await expect(cards(page).nth(9)).toContainText(eleventh.title);
  expect(events).not.toContain(first);

  // A colleague is quicker with the next one.
  await cards(page).first().click();
  // After the first deletion this takes away the event that was second, the one just opened. The
  // institute no longer knows it when the app asks, and popover and card must go all the same.
  events.shift();
  await trash.click();
  await answer('Delete');
  await closeAlert(page, 'This event is gone.');
  await expect(popover(page)).toHaveCount(0);
  await expect(cards(page).first()).not.toContainText(second.title);
  await openTab(page, 'Today');
  // The two deleted events were the only ones of today, so the other tab has to notice the
  // deletions as well.
  await expect(slide(page).getByText('There are no events.')).toBeVisible();
});

test('each event tells whom it is for: sections, or else employees', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const [first, second] = institute.records(makeEvents);
  first.sections = institute.sections.slice(0, 2);
  second.sections = [];
  second.designations = ['Nurse'];
  const asked = watch(page);
  await openAs('admin');
  await openScreen('AdminEventsPage');
  await openTab(page, 'All');
  // The index serves twice: it picks the card and the title of its list. The first event has
  // sections; the second has none and therefore shows its designations.
  for (const [place, names] of [['LKG - A', 'LKG - B'], ['Nurse']].entries()) {
    const title = ['Section list', 'Designation list'][place];
    await cards(page).nth(place).getByRole('button', { name: title }).click();
    await expect(popover(page).getByRole('heading')).toHaveText(title);
    await expect(popover(page).getByRole('listitem')).toHaveText(names);
    await closePopover(page);
  }
  // Opening the two lists of names must not load the events again.
  expect(asked).toHaveLength(1);
});

test('the filter sends what was chosen last, and begins anew each time', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const asked = watch(page);
  const tap = (name: string) => slide(page).getByRole('button', { name, exact: true }).click();
  const pick = (name: string) => slide(page).getByRole('radio', { name, exact: true }).click();
  const filter = button(page, 'Filter');
  const date = (name: string) => slide(page).getByLabel(name);
  const [course] = institute.courses.filter(({ name }) => name === 'Class 8');

  await openAs('admin');
  await openScreen('AdminEventsPage');
  await expect(cards(page)).toHaveCount(2);
  // The filter belongs to the tab with all events and is absent on "Today".
  await expect(filter).toHaveCount(0);
  // A swipe does the same as a tap.
  await screen(page)
    .locator('.slides')
    .evaluate((slides) => slides.scrollTo(slides.scrollWidth, 0));
  await filter.waitFor();

  // Each entry holds what must be sent besides the first ten rows, then the steps that lead there.
  // They are functions, so that they run in turn and not while the array is built. A later choice
  // replaces one of another kind: after a date, "Class 8" sends the class alone. "Teacher"
  // likewise replaces "Employee". The last entry has no steps and must send nothing extra, which
  // shows that the choices before it are forgotten.
  const choices: [sent: object, ...steps: (() => Promise<unknown>)[]][] = [
    [{ user_type: 'S' }, () => tap('Who it is for'), () => pick('Student and parent')],
    [
      { designation_id: '1' },
      () => tap('Who it is for'),
      () => pick('Employee'),
      () => tap('Designation'),
      () => pick('Teacher'),
    ],
    [
      { batch_id: String(course.sections[1].id) },
      () => tap('Class and section'),
      () => tap('Class'),
      () => pick('Class 8'),
      () => tap('Section'),
      () => pick('B'),
    ],
    [
      { course_id: String(course.id) },
      () => tap('Date'),
      () => date('From').fill('2026-01-01'),
      () => tap('Class and section'),
      () => tap('Class'),
      () => pick('Class 8'),
    ],
    [
      { from_date: '2026-02-01', to_date: '2026-02-02' },
      () => tap('Date'),
      () => date('From').fill('2026-01-01'),
      () => date('To').fill('2026-01-31'),
      // The end lies before it now.
      () => date('From').fill('2026-02-01'),
      () => expect(date('To')).toHaveValue(''),
      () => date('To').fill('2026-02-02'),
    ],
    [{}],
  ];
  for (const [sent, ...steps] of choices) {
    await filter.click();
    for (const step of steps) await step();
    // Emptied right before "Apply", so that the first entry afterwards is the request this press
    // caused.
    asked.length = 0;
    await button(page, 'Apply').click();
    await expect.poll(() => asked[0]).toEqual({ ...rows(0), ...sent });
  }

  // Left without "Apply", the panel changes nothing, and only the panel is left.
  await expect(cards(page)).toHaveCount(10);
  asked.length = 0;
  for (const leave of [
    () => button(page, 'Close').click(),
    () => button(page, 'Back').click(),
    () => page.goBack(),
  ]) {
    await filter.click();
    await tap('Who it is for');
    await pick('Employee');
    // Makes sure that something was chosen, or leaving the panel would have nothing to discard.
    await expect(slide(page).getByRole('button', { name: 'Who it is for Employee' })).toBeVisible();
    await leave();
    await expect(cards(page)).toHaveCount(10);
  }
  // None of the three ways out may load the list again.
  expect(asked).toEqual([]);

  await filter.click();
  await tap('Date');
  await date('To').fill('2001-01-01');
  await button(page, 'Apply').click();
  // A filter must also be removable from the list itself, without opening the panel: the ten cards
  // come back after this.
  await button(page, 'Show all').click();
  await expect(cards(page)).toHaveCount(10);
});

test('a filtered list is paged like the whole one', async ({ openAs, openScreen, page }) => {
  const asked = watch(page);
  await openAs('admin');
  await openScreen('AdminEventsPage');
  await openTab(page, 'All');
  await cards(page).first().waitFor();
  await button(page, 'Filter').click();
  await button(page, 'Who it is for').click();
  await screen(page).getByRole('radio', { name: 'Student and parent' }).click();
  asked.length = 0;
  await button(page, 'Apply').click();
  // Once the filtered list has been asked for, reaching its end must ask for the rows after it.
  await expect.poll(() => asked.length).toBeGreaterThan(0);
  // The list before it may still be there, and go meanwhile.
  await cards(page).last().hover({ force: true });
  await expect(cards(page)).toHaveCount(20);
  // The second request has to carry the choice along; otherwise events for others would be mixed
  // in from the eleventh row on.
  expect(asked.slice(0, 2)).toEqual([0, 10].map((from) => ({ ...rows(from), user_type: 'S' })));
});

test('after a switch no event of the old institute is left', async ({
  demo,
  domain,
  openInGroup,
  openScreen,
  page,
}) => {
  await openInGroup('admin');
  // Leaves the other institute a single event, so that its list can't be mistaken for the ten of
  // the first.
  demo.institute(`${domain}-north`).records(makeEvents).splice(1);
  await openScreen('AdminEventsPage');
  await openTab(page, 'All');
  await expect(cards(page)).toHaveCount(10);
  await button(page, 'Velo School North').click();
  // The switch also goes back to the first tab, so "All" has to be opened again.
  await expect(screen(page).getByRole('tab', { selected: true })).toHaveText('Today');
  await openTab(page, 'All');
  await expect(cards(page)).toHaveCount(1);
});

test('the filter as a screen of its own, and a resident where events are shown', async ({
  openAs,
  openPopover,
  page,
}) => {
  await openAs('admin');
  // Here no list lies around the filter, so "Apply" has nobody to hand its choice to and simply
  // closes the popover.
  await openPopover('AdminEventFilterPage');
  await popover(page).getByRole('button', { name: 'Who it is for' }).click();
  await expect(popover(page).getByRole('radio')).toHaveCount(2);
  await popover(page).getByRole('button', { name: 'Apply' }).click();
  await expect(popover(page)).toHaveCount(0);

  const place = { hostel_name: 'North', floor_no: '1', room_no: '12', bed_no: '3' };
  const data2 = { student_name: 'Asha', address: 'Hill Road', contact_no: '99', course_batch: 'A' };
  // Place and person are merged into one object. The order of its keys is the order in which the
  // values are expected on the screen.
  await openPopover('AdminEventsViewPage', { flag: 'hosdetails', data2: { ...place, ...data2 } });
  await expect(popover(page).getByRole('definition')).toHaveText([
    ...Object.values(place),
    ...Object.values(data2),
  ]);
  await closePopover(page);
});

test('whoever opens an event again while it is being deleted can not delete it twice', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const [{ title }] = institute.records(makeEvents);
  await openAs('admin');
  await openScreen('AdminEventsPage');
  await openTab(page, 'All');
  // The deletion stays under way until release, long enough to close the event and open it a
  // second time.
  const release = await hold(page, '**/event/delete');
  const trash = popover(page).getByRole('button', { name: 'Delete' });
  await button(page, title).last().click();
  await trash.click();
  await alert(page).getByRole('button', { name: 'Delete' }).click();
  await closePopover(page);
  await button(page, title).last().click();
  // That a deletion is running must outlast the popover it was started from; a button with a state
  // of its own would be free again here.
  await expect(trash).toBeDisabled();
  release();
  // The popover opened second closes as well once the answer is there, since its event no longer
  // exists.
  await expect(popover(page)).toHaveCount(0);
  await expect(cards(page).filter({ hasText: title })).toHaveCount(0);
});
