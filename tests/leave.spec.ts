/*
 * Drives the leave screens through a browser as student, employee and administrator, and checks
 * both what the page shows and what the leave book holds. A test signs in with `openAs`, opens a
 * screen by its name, and then works through cards, popovers and alerts. Where it needs the
 * records, `institute.records(makeLeaveBook)` gives the same live book that answers the page, so a
 * change on one side shows on the other once the page reads again. Other tests put their own
 * replies in place of an endpoint, to get failures, delays or odd data. Steps within a test build
 * on each other, since counts and states carry over from one to the next.
 */
import type { Page, Route } from '@playwright/test';
import { attendanceBook } from '../institute/model/attendance.ts';
import { day, weekday } from '../institute/model/dates.ts';
import { daysToLessons } from '../institute/model/holidays.ts';
import { freeTeachers, makeLeaveBook } from '../institute/model/leave.ts';
import { unreadBy } from '../institute/model/notifications.ts';
import { expect, test } from './app.ts';
import {
  alert,
  answered,
  button,
  choose,
  closeAlert,
  closePopover,
  hold,
  openTab,
  pickOption,
  popover,
  posted,
  screen,
  screens,
  slide,
  stored,
  toast,
  turn,
} from './page.ts';

/** On the tab that is shown, or on a screen without tabs. */
const cards = (page: Page) => screen(page).locator('app-record-card:not([inert] *)');
/**
 * Substitutes are named in this modal, while the form stays open beneath it.
 */
const chooser = (page: Page) => page.locator('ion-modal');
const tab = (page: Page, name: string) => screen(page).getByRole('tab', { name, exact: true });
/**
 * The search stays within the popover, because a card, the form or an alert may carry a button of
 * the same name.
 */
const tapInPopover = async (page: Page, name: string) => {
  await popover(page).getByRole('button', { name, exact: true }).click();
};

/**
 * Leaves the leave type alone, so that a test can send the form without one and see it refused.
 */
async function fillIn(page: Page, reason: string, from: string, to: string) {
  await screen(page).getByLabel('Reason').fill(reason);
  await screen(page).getByLabel('First day').fill(from);
  await screen(page).getByLabel('Last day').fill(to);
}

/** Refuses what is sent there, so that the form stays, and hands over each body. */
async function refuse(page: Page, path: string) {
  // The caller gets this array while it is still empty. The handler fills it later, so read it
  // after the alert has shown that a request went out.
  const sent: Record<string, unknown>[] = [];
  await page.route(`**/${path}`, async (route) => {
    sent.push(route.request().postDataJSON() as Record<string, unknown>);
    // The HTTP status is still 200. The refusal stands in the body, and its message is what the
    // page shows as an alert.
    await route.fulfill({ json: { status: '400', message: 'Not now.' } });
  });
  return sent;
}

test('a student asks for leave, reads who has answered, and takes it back', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // This is the live array, not a copy: the request sent below turns up in it as `leaves[0]`.
  const { leaves } = institute.records(makeLeaveBook);
  await openAs('student');
  await openScreen('StudentLeavePage');
  await expect(cards(page)).toHaveCount(4);
  await button(page, 'Apply for leave').click();
  // `openScreen` leaves two screens on the stack, so a count of three means that the form has been
  // pushed and can be used.
  await expect(screens(page)).toHaveCount(3);
  // The checks are met one at a time: first the empty fields, then the missing leave type, then
  // days that overlap. The form has to keep its contents after each refusal, as later steps fill
  // in just what is still wrong.
  await button(page, 'Send request').click();
  await closeAlert(page, 'Please fill in the required fields.');
  await fillIn(page, 'Chess cup', day(5), day(6));
  await button(page, 'Send request').click();
  await closeAlert(page, 'Choose a leave type.');
  await expect(screen(page).getByLabel('Reason')).toHaveValue('Chess cup');
  await choose(screen(page), 'Family function');
  // With day 4 as its start the request covers days 4 to 6 and is refused; from day 5 on it is
  // accepted. So it is day 4 that collides with an earlier leave.
  await screen(page).getByLabel('First day').fill(day(4));
  await button(page, 'Send request').click();
  await closeAlert(page, 'You have asked for leave on these days already.');
  await screen(page).getByLabel('First day').fill(day(5));
  await button(page, 'Send request').click();
  await closeAlert(page, 'Kavitha Reddy will answer you.');
  await expect(cards(page)).toHaveCount(5);
  await expect(cards(page).first()).toContainText('Chess cup');

  // Changes the record behind the page's back, so the first card is out of date at this moment.
  // Opening and closing the popover of another card makes the list catch up, which the check on
  // the status waits for.
  Object.assign(leaves[0], { state: 'rejected', answeredBy: institute.employee('employee') });
  await cards(page).nth(1).click();
  await closePopover(page);
  await expect(cards(page).first().locator('app-status')).toHaveClass(/bad/);
  await cards(page).first().click();
  await expect(popover(page)).toContainText('Answered by Kavitha Reddy');
  // A rejected request can still be taken back by the student. That brings the list from five
  // cards to the four it began with.
  await tapInPopover(page, 'Cancel request');
  await closeAlert(page, 'Your request is taken back.');
  await expect(cards(page)).toHaveCount(4);
  await expect(popover(page)).toHaveCount(0);
});

test('the class teacher answers the leave of students', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // `filter` makes a new array of the same record objects. It keeps both entries when their state
  // changes or one is taken back, so `waiting[1]` can still be checked at the end.
  const waiting = institute
    .records(makeLeaveBook)
    .leaves.filter(({ applicant, state }) => applicant.role === 'Student' && state === 'pending');
  await openAs('employee');
  await openScreen('StudentLeaveApprovalPage');
  await expect(cards(page)).toHaveCount(2);

  // The student has taken it back meanwhile.
  institute.records(makeLeaveBook).takeBack(waiting[0]);
  // The list was loaded before the request was taken back, so its card is still there to be
  // tapped. The answer then meets a request that is gone, and the list drops from two cards to
  // one.
  await cards(page).first().click();
  await tapInPopover(page, 'Approve');
  await closeAlert(page, 'This request was taken back.');
  await expect(cards(page)).toHaveCount(1);

  // What is left must be the second record, which also shows that cards and book have the same
  // order.
  await cards(page).first().click();
  await expect(popover(page)).toContainText(waiting[1].applicant.fullName);
  await tapInPopover(page, 'Reject');
  await closeAlert(page, 'It is rejected.');
  await expect(screen(page).getByText('Everything is answered.')).toBeVisible();
  expect(waiting[1]).toMatchObject({ state: 'rejected', answeredBy: { login: 'employee' } });
  await openTab(page, 'Answered');
  await cards(page).filter({ hasText: waiting[1].reason }).click();
  await expect(popover(page)).toContainText('Answered by Kavitha Reddy');
  // An answered request can be read under its tab, but no longer offers an answer.
  await expect(popover(page).getByRole('button', { name: 'Approve' })).toHaveCount(0);
});

test('a leave is answered although the address of its photo was signed anew', async ({
  openAs,
  openScreen,
  page,
}) => {
  const leave = { id: 7, student_name: 'Asha Rao', leave_type: 'Sick leave' };
  await page.route('**/student-leave/requests', (route) => {
    // Each time the list is read the photo has another address, while the id stays 7. Comparing
    // whole records would take the two for different requests; the answer must go by the id.
    const signed = { ...leave, photo: `asha.jpg?signature=${Math.random()}` };
    return route.fulfill({ json: { status: '200', manage_leave_approval: [signed] } });
  });
  await openAs('employee');
  await openScreen('StudentLeaveApprovalPage');
  await cards(page).click();
  // Listening begins before the tap, otherwise the request could be gone before anybody waits for
  // it.
  const answer = posted(page, 'student-leave/answer');
  await tapInPopover(page, 'Approve');
  expect(await answer).toMatchObject({ leave_id: 7, status: '1' });
});

// Teacher and administrator answer on different screens, but both must pass the same two tests.
for (const [role, name] of [
  ['employee', 'StudentLeaveApprovalPage'],
  ['admin', 'AdminLeaveRequestPage'],
] as const) {
  test(`${name} shows an answer that comes through after its popover was closed`, async ({
    openAs,
    openScreen,
    page,
  }) => {
    await openAs(role);
    await openScreen(name);
    // The administrator's list also keeps answered requests, so it is narrowed to pending cards.
    // An approved card then drops out of `waiting`, as the last count expects. The locator is
    // evaluated anew at each use, so `first()` may later mean another card.
    const waiting = cards(page).filter({ hasText: role === 'admin' ? 'Pending' : '' });
    // `count()` does not wait for anything. Waiting for the second card first makes sure that the
    // list is there, and that it has the two cards this test needs.
    const count = await waiting
      .nth(1)
      .waitFor()
      .then(() => waiting.count());
    const applicant = await waiting.first().locator('.open').innerText();
    await waiting.first().click();
    // Holds the reply back until `answer()` is called. It has to be in place before the tap on
    // Approve.
    const answer = await hold(page, '**/*leave/answer');
    await tapInPopover(page, 'Approve');
    await closePopover(page);
    // Nor can it be answered once more before that.
    await waiting.first().click();
    // The first answer is still under way, so the same request opens with its buttons disabled,
    // even the one that was not tapped.
    const again = popover(page).locator('ion-button', { hasText: 'Reject' });
    await expect(again).toHaveAttribute('aria-disabled', 'true');
    await closePopover(page);
    // The popover of a second request is open when the reply for the first arrives. The alert
    // therefore has to name the applicant it belongs to, not the one on view.
    await waiting.nth(1).click();
    answer();
    // The heading of a card may start with its place in the list: '1. Asha Rao' becomes 'Asha
    // Rao', which is how the alert puts it.
    await expect(alert(page)).toContainText(applicant.replace(/^1\. /, ''));
    await closeAlert(page, 'It is approved.');
    await closePopover(page);
    // One approval takes away one card: with three waiting before, two remain.
    await expect(waiting).toHaveCount(count - 1);
  });

  test(`${name} shows who was quicker, and overrules nobody`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    await openAs(role);
    await openScreen(name);
    const told = await cards(page).first().innerText();
    // Finds the record behind the first card by looking for the applicant's full name in the text
    // of that card.
    const leave = institute
      .records(makeLeaveBook)
      .leaves.find(
        ({ applicant, state }) => state === 'pending' && told.includes(applicant.fullName),
      )!;
    await cards(page).first().click();
    // This happens after the popover was opened, so it still offers Approve for a request somebody
    // else has already rejected.
    Object.assign(leave, { state: 'rejected', answeredBy: institute.person('admin') });
    await tapInPopover(page, 'Approve');
    await expect(toast(page)).toContainText('This has changed meanwhile.');
    await expect(popover(page).getByRole('button', { name: 'Approve' })).toHaveCount(0);
    // The late approval must leave the earlier answer in the book as it was.
    expect(leave.state).toBe('rejected');
  });
}

test('an employee asks for leave, and a colleague finds the lesson until it is taken back', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const book = institute.records(makeLeaveBook);
  // The leave has to fall on a day with lessons, or there would be nothing to find a substitute
  // for.
  const first = day(daysToLessons(12));
  await openAs('employee');
  await openScreen('EmpLeaveNewPage');
  await button(page, 'What would you like to apply for?').click();
  await popover(page).getByText('Apply for leave').click();
  await expect(screens(page)).toHaveCount(3);
  // Lessons are looked up by date, so the chooser refuses to open until the days are filled in.
  await button(page, 'Name substitutes').click();
  await closeAlert(page, 'Please choose the dates first');
  await fillIn(page, 'Garden work', first, first);
  await choose(screen(page), 'Earned leave');
  await button(page, 'Name substitutes').click();
  await chooser(page).locator('ion-select').first().click();
  const colleague = alert(page).getByRole('radio').first();
  // The name is read before the click, because the alert with its options goes away afterwards. It
  // is needed below to compare with the book.
  const name = await colleague.innerText();
  await colleague.click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // The list of options lies over the modal, so Done has to wait until it is gone.
  await expect(alert(page)).toHaveCount(0);
  await chooser(page).getByRole('button', { name: 'Done' }).click();
  await expect(chooser(page)).toHaveCount(0);
  await button(page, 'Send request').click();
  await closeAlert(page, 'Your request was sent.');

  // The newest substitution stands first in the book, so this is the one just sent.
  const [{ leave, substitute, date }] = book.substitutions;
  expect({ leave, name: substitute.fullName, date }).toEqual({
    leave: book.leaves[0],
    name: name.trim(),
    date: first,
  });
  // One request tells two people: the substitute who should take the lesson, and the
  // administrator.
  for (const person of [substitute, institute.person('admin')]) {
    expect(unreadBy(institute, person)[0]).toMatchObject({ type: 24 });
  }

  // `leave` is the record in the book itself, so setting its state approves the request without a
  // second login.
  leave.state = 'approved';
  await openTab(page, 'Requests');
  await cards(page).first().click();
  await closePopover(page);
  await expect(cards(page).first()).toContainText('Approved');
  await openTab(page, 'Leave types');
  await expect(cards(page).last()).toContainText('Days left: 15');
  await openTab(page, 'Requests');
  await cards(page).first().click();
  // A failed cancellation leaves the popover open, which is why the second tap works without
  // opening the card again.
  await turn(page, 'offline');
  await tapInPopover(page, 'Cancel request');
  await closeAlert(page, 'No connection');
  await turn(page, 'online');
  await tapInPopover(page, 'Cancel request');
  await closeAlert(page, 'Your request is taken back.');
  await expect(cards(page)).toHaveCount(3);
  // Taking back the leave also takes back the lessons that were handed over because of it.
  expect(book.substitutions).not.toContainEqual(expect.objectContaining({ leave }));
});

test('substitutes belong to their own lesson and day, and stay until others are confirmed', async ({
  openAs,
  openScreen,
  page,
}) => {
  // `openChooser` empties this list, so its length tells which request of the present opening is
  // being answered.
  const asked: string[] = [];
  let refusesLast = false;
  let free = ['Asha', 'Vijay'];
  await page.route('**/leave/substitutions', async (route) => {
    const { start_date } = route.request().postDataJSON() as { start_date: string };
    asked.push(start_date);
    // The day has been pushed already, so a length of 2 means the second day of the range.
    if (refusesLast && asked.length === 2) {
      return route.fulfill({ json: { status: '400', message: 'No timetable yet.' } });
    }
    const colleagues = free.map((substitute_name) => ({
      substitute_name,
      substitute_id: substitute_name === 'Asha' ? 1 : 2,
    }));
    const lesson = { class_timings: '09:00', timetable_entry_id: 7 };
    const batch = {
      course_name: 'Class 8',
      batch_name: 'A',
      employee_substitute_list: colleagues,
      class_timings_list: [{ ...lesson, employee_substitute_list: colleagues }],
    };
    // The server writes the day in its own way.
    const substitution_list = [{ date: `on ${start_date}`, batches: [batch] }];
    // The date in this form cannot be read as a plain date. The page has to send it back letter
    // for letter, and match lessons to days by what it asked for.
    return route.fulfill({ json: { status: '200', substitution_list } });
  });
  const sent = await refuse(page, 'leave/apply');
  const send = async () => {
    await button(page, 'Send request').click();
    await closeAlert(page, 'Not now.');
    return sent.at(-1)!;
  };
  const openChooser = async () => {
    // Emptied before the click, so that no request of the new opening is lost and none of an
    // earlier one is counted.
    asked.length = 0;
    await button(page, 'Name substitutes').click();
  };
  const name = async (place: number, colleague: string) => {
    await chooser(page).locator('ion-select').nth(place).click();
    await pickOption(page, colleague);
  };
  // Takes the leading zeros from month and day: '2026-08-05' becomes '2026-8-5', while
  // '2026-10-12' stays as it is.
  const written = (date: string) => date.replaceAll('-0', '-');
  // What the form sends for one lesson: the date in the reply's own wording, the id of the lesson,
  // and the id of the colleague as text.
  const entry = (date: string, substitute_id: string) => ({
    date: `on ${written(date)}`,
    time_table_entry_id: 7,
    substitute_id,
  });

  await openAs('employee');
  await openScreen('EmpLeaveNewCreatePage');
  await fillIn(page, '   ', day(3), day(5));
  // As long as the chooser has not been opened, `data` holds one empty object. The reason goes out
  // with its blanks, untrimmed.
  expect(await send()).toEqual({
    user_id: 'E3001',
    type: 0,
    is_half_day: 0,
    emergency_leave: 0,
    compensatory_leave: 0,
    leave_type_id: '',
    reason: '   ',
    start_date: day(3),
    end_date: day(5),
    data: [{}],
  });

  await openChooser();
  await expect(chooser(page).locator('ion-select')).toHaveCount(3);
  // A separate request goes out for each day of the leave, in the order of the days.
  expect(asked).toEqual([day(3), day(4), day(5)].map(written));
  await chooser(page).getByRole('button', { name: 'Close' }).click();
  await expect(chooser(page)).toHaveCount(0);
  // Once the chooser was opened and closed with nobody named, `data` is left out altogether,
  // unlike the `[{}]` before.
  expect(await send()).not.toHaveProperty('data');

  await openChooser();
  // Names are given out of order, and the last day is changed from Asha to Vijay. The entries keep
  // the order in which lessons were first named, and a change keeps its place: day 5 with id 2,
  // then day 3 with id 1.
  await name(2, 'Asha');
  await name(0, 'Asha');
  await name(2, 'Vijay');
  await chooser(page).getByRole('button', { name: 'Done' }).click();
  await expect(chooser(page)).toHaveCount(0);
  const confirmed = [entry(day(5), '2'), entry(day(3), '1')];
  expect((await send()).data).toEqual(confirmed);

  await openChooser();
  // Names that were confirmed earlier are filled in again when the chooser opens.
  await expect(chooser(page).locator('ion-select').nth(2)).toContainText('Vijay');
  await name(1, 'Asha');
  // Closing with an unconfirmed name asks first. Cancel returns to the chooser with the choice
  // intact, so Done can still confirm it, and day 4 joins at the end.
  await chooser(page).getByRole('button', { name: 'Close' }).click();
  await expect(alert(page)).toContainText('Leave without sending?');
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await chooser(page).getByRole('button', { name: 'Done' }).click();
  await expect(chooser(page)).toHaveCount(0);
  expect((await send()).data).toEqual([...confirmed, entry(day(4), '1')]);

  // Somebody named by mistake is taken back.
  await openChooser();
  await name(1, 'Nobody');
  await chooser(page).getByRole('button', { name: 'Done' }).click();
  await expect(chooser(page)).toHaveCount(0);
  expect((await send()).data).toEqual(confirmed);

  // Whoever is not free any more is not asked.
  free = ['Asha'];
  // Vijay is no longer among the colleagues offered, so his entry for day 5 falls away on Done.
  // Asha's for day 3 remains, which is `confirmed.slice(1)`.
  await openChooser();
  await expect(chooser(page).locator('ion-select')).toHaveCount(3);
  await chooser(page).getByRole('button', { name: 'Done' }).click();
  await expect(chooser(page)).toHaveCount(0);
  expect((await send()).data).toEqual(confirmed.slice(1));
  free = ['Asha', 'Vijay'];
  await openChooser();
  // Day 5 is named anew and now comes after day 3, which turns the order of `confirmed` round.
  await name(2, 'Vijay');
  await chooser(page).getByRole('button', { name: 'Done' }).click();
  await expect(chooser(page)).toHaveCount(0);

  // The second day is refused, so the third is not asked for and the chooser closes. The names
  // confirmed before must outlive this.
  refusesLast = true;
  await openChooser();
  await closeAlert(page, 'No timetable yet.');
  await expect(chooser(page)).toHaveCount(0);
  expect(asked).toHaveLength(2);
  expect((await send()).data).toEqual(confirmed.toReversed());

  // The leave now ends on day 4. The entry for day 5 lies outside it and is dropped, the one for
  // day 3 stays.
  await screen(page).getByLabel('Last day').fill(day(4));
  expect((await send()).data).toEqual(confirmed.slice(1));

  const emergency = screen(page).getByText('Emergency');
  // Emergency leave has no substitutes: the button goes and the names are forgotten. Switching it
  // off again does not bring them back, so `data` is an empty list.
  await emergency.click();
  await expect(button(page, 'Name substitutes')).toHaveCount(0);
  await emergency.click();
  expect(await send()).toMatchObject({ emergency_leave: 0, data: [] });
});

test('lessons that have come stay when a later day fails, which is asked for again', async ({
  openAs,
  openScreen,
  page,
}) => {
  const batch = { course_name: 'Class 8', batch_name: 'A' };
  const asked: string[] = [];
  await page.route('**/leave/substitutions', async (route) => {
    const { start_date } = route.request().postDataJSON() as { start_date: string };
    asked.push(start_date);
    // Breaks the connection for the second day, which is a different failure from a reply that
    // refuses.
    if (asked.length === 2) return route.abort();
    // Each day gets the same date text and the same class, so days can be told apart only by the
    // request they answer.
    const substitution_list = [{ date: 'Monday', batches: [batch] }];
    return route.fulfill({ json: { status: '200', substitution_list } });
  });
  await openAs('employee');
  await openScreen('EmpLeaveNewCreatePage');
  await fillIn(page, 'Rest', day(3), day(5));
  await button(page, 'Name substitutes').click();
  await closeAlert(page, 'Something went wrong');
  await expect(chooser(page).getByText('Class 8 - A')).toHaveCount(1);
  // Both the day that failed and the one not yet asked for are named as still to come.
  await expect(chooser(page)).toContainText(`${day(4)}, ${day(5)}`);
  await chooser(page).getByRole('button', { name: 'Try again' }).click();
  await expect(chooser(page).getByText('Class 8 - A')).toHaveCount(3);
  // Day 4 is asked for twice, once in vain and once on trying again. Day 3 is not repeated,
  // because its lessons were kept.
  const wanted = [3, 4, 4, 5].map((ahead) => day(ahead).replaceAll('-0', '-'));
  expect(asked).toEqual(wanted);
});

test('substitutes are named while further days load', async ({ openAs, openScreen, page }) => {
  // The first day is the one that gets an answer, so it needs lessons. If `weekday` gives nothing
  // truthy for day 3, the range moves on by one; either way it is seven days long.
  const [first, last] = weekday(day(3)) ? [day(3), day(9)] : [day(4), day(10)];
  await openAs('employee');
  await openScreen('EmpLeaveNewCreatePage');
  await fillIn(page, 'Rest', first, last);
  let asked = 0;
  // `asked++` gives 0 for the first request, which goes through. The later ones are neither
  // answered nor aborted, so the page goes on loading until the test ends.
  await page.route('**/leave/substitutions', (route) => (asked++ ? undefined : route.continue()));
  await button(page, 'Name substitutes').click();
  await expect(chooser(page)).toContainText('Please wait');
  await chooser(page).locator('ion-select').first().click();
  await alert(page).getByRole('radio').first().click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(alert(page)).toHaveCount(0);
  // Done must work while days are still outstanding, and the one name chosen so far has to count.
  await chooser(page).getByRole('button', { name: 'Done' }).click();
  await expect(screen(page).getByText('Name substitutes (1)')).toBeVisible();
});

test('a closed chooser asks for no further day', async ({ openAs, openScreen, page }) => {
  const days: Route[] = [];
  // Keeps each request open and collects it, so the test itself decides when the reply comes.
  await page.route('**/leave/substitutions', (route) => void days.push(route));
  await openAs('employee');
  await openScreen('EmpLeaveNewCreatePage');
  await fillIn(page, 'Rest', day(3), day(9));
  await button(page, 'Name substitutes').click();
  await expect.poll(() => days.length).toBe(1);
  await page.locator('app-notes-view .cover').click({ position: { x: 5, y: 700 } });
  await chooser(page).getByRole('button', { name: 'Close' }).click();
  await expect(chooser(page)).toHaveCount(0);
  // The refusal arrives after the chooser was closed. It must neither raise an alert nor lead to a
  // request for the next day.
  await days[0].fulfill({ json: { status: '400', message: 'No timetable yet.' } });
  // Nothing is expected to appear, so the test first waits until the reply has come through.
  // Otherwise the checks below would pass too early.
  await answered(days[0].request());
  await expect(alert(page)).toHaveCount(0);
  expect(days).toHaveLength(1);
});

test('an employee answers colleagues: their leave, and lessons to take over', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const book = institute.records(makeLeaveBook);
  // Taken before anything is answered, so that the state of this very record can be read at the
  // end.
  const [substitution] = book.substitutions;
  await openAs('employee');
  await openScreen('EmpLeaveNewRequestPage');
  await expect(cards(page).locator('app-status')).toHaveText(['Pending', 'Approved']);
  await cards(page).first().click();
  // The refusal has no message, so the page has to fall back on its general text.
  await page.route('**/leave/answer', (route) => route.fulfill({ json: { status: '400' } }));
  await tapInPopover(page, 'Approve');
  await closeAlert(page, 'Something went wrong');
  // From here on answers reach the leave book again. The popover has closed after the failure, so
  // the card is opened once more.
  await page.unroute('**/leave/answer');
  await expect(popover(page)).toHaveCount(0);
  await cards(page).first().click();
  await tapInPopover(page, 'Approve');
  await closeAlert(page, 'It is approved.');
  await expect(cards(page).locator('app-status')).toHaveText(['Approved', 'Approved']);

  await openTab(page, 'Lessons to take over');
  await cards(page).click();
  await tapInPopover(page, 'Reject');
  // The list is fresh before the message was read.
  await expect(cards(page)).toContainText('Rejected');
  await closeAlert(page, 'It is rejected.');
  expect(substitution.state).toBe('rejected');
  await cards(page).click();
  await expect(popover(page)).toContainText('In place of');
  await expect(popover(page).getByRole('button', { name: 'Approve' })).toHaveCount(0);
});

test('who takes over a lesson is led there, and stands in both timetables', async ({
  institute,
  openAs,
  page,
}) => {
  const book = institute.records(makeLeaveBook);
  const substitute = institute.employee('employee');
  const { section, subjects } = institute.student('student');
  // Looks for a lesson of today that the student attends and for which the employee is free. The
  // rest of the test depends on both, as the two timetables are compared by this one lesson.
  const lesson = attendanceBook(institute)
    .lessons(section, day())
    .find(
      (lesson) =>
        subjects.includes(lesson.subject) && freeTeachers(institute, lesson).includes(substitute),
    )!;
  const inClass = `${section.course.name}-${section.name}`;
  const when = { start: day(), end: day(), isHalfDay: false };
  const ask = { applicant: lesson.teacher, type: 'Sick leave', reason: 'Flu' };
  // The leave is entered as approved at once, so what remains open is whether the substitute
  // agrees.
  const leave = book.ask({ ...ask, ...when, state: 'approved' });
  book.askSubstitute({ leave, substitute, date: day(), lesson });

  // Starts from the tiles of the home screen and returns the entry for the lesson's time on
  // today's slide. The caller decides what should stand in it.
  const openToday = async (tile: string) => {
    await button(page, tile).click();
    await screen(page).locator('[role="tab"][aria-current="date"]').click();
    return slide(page).locator('article', { hasText: lesson.timing.name });
  };
  await openAs('student');
  const taught = await openToday('TIMETABLE');
  await expect(taught).toContainText(lesson.subject.name);
  // The teacher on leave is gone from the student's timetable even before a substitute has agreed.
  await expect(taught).not.toContainText(lesson.teacher.fullName);

  await openAs('employee');
  // The name is matched by its beginning, so whatever follows the word does not matter.
  await page.getByRole('button', { name: /^notification/i }).click();
  await page.locator('app-notifications ion-item', { hasText: 'take over a lesson' }).click();
  await expect(tab(page, 'Lessons to take over')).toHaveAttribute('aria-selected', 'true');
  await cards(page).first().click();
  await expect(popover(page)).toContainText(
    `${lesson.teacher.fullName} asks you to take over this lesson.`,
  );
  await tapInPopover(page, 'Approve');
  await closeAlert(page, 'It is approved.');
  // Signing in again leads back to the tiles, from which `openToday` sets out.
  await openAs('employee');
  await expect(await openToday('MY TIMETABLE')).toContainText(inClass);
  await openAs('student');
  await expect(await openToday('TIMETABLE')).toContainText(substitute.fullName);
});

test('nobody takes over two lessons at the same time', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const book = institute.records(makeLeaveBook);
  const [{ date, substitute, lesson: asked }] = book.substitutions;
  const { weekday, timing, teacher } = asked;
  // Another teacher's lesson on the same weekday and at the same time. Timings are compared as
  // objects, so both lessons must share one timing record.
  const lesson = institute.timetable.find(
    (one) => one.weekday === weekday && one.timing === timing && one.teacher !== teacher,
  )!;
  const when = { start: date, end: date, isHalfDay: false };
  const leave = book.ask({ applicant: lesson.teacher, type: 'Sick leave', reason: 'Flu', ...when });
  // The same employee is now asked for two lessons that collide on one date. Both may be asked
  // for; the clash counts when the second is accepted.
  book.askSubstitute({ leave, substitute, date, lesson });
  await openAs('employee');
  await openScreen('EmpLeaveNewRequestPage');
  await openTab(page, 'Lessons to take over');
  await cards(page).first().click();
  await tapInPopover(page, 'Approve');
  await closeAlert(page, 'It is approved.');
  await cards(page).last().click();
  await tapInPopover(page, 'Approve');
  await closeAlert(page, 'You have taken over another lesson at that time.');
  // The refused approval changes nothing: the second request stays pending and could still be
  // rejected.
  expect(book.substitutions.map(({ state }) => state)).toEqual(['approved', 'pending']);
});

test('what was taken back, though no answer came, is not offered again', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const book = institute.records(makeLeaveBook);
  await openAs('employee');
  await openScreen('EmpLeaveNewPage');
  await openTab(page, 'Requests');
  await cards(page).first().click();
  // Takes the request back in the book and then drops the connection. To the page this looks like
  // a failure, although the change has been made.
  await page.route('**/leave/cancel', (route) => {
    book.takeBack(book.leaves.find(({ applicant }) => applicant === institute.person('employee'))!);
    return route.abort();
  });
  await tapInPopover(page, 'Cancel request');
  await closeAlert(page, 'it may have arrived');
  // The popover stays open, but without the button, since a second attempt would be for a request
  // that no longer exists.
  await expect(popover(page).getByText('Cancel request')).toHaveCount(0);
  await expect(popover(page)).toHaveCount(1);
});

test('the administrator answers leave and permissions by day', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const book = institute.records(makeLeaveBook);
  const applicant = institute.employee('employee');
  const ask = { applicant, type: 'Casual leave', reason: 'Flood', isHalfDay: false };
  // Runs from yesterday to tomorrow, so today lies inside it without being its first or last day.
  // A filter that compared just the start would miss it.
  const leave = book.ask({ ...ask, start: day(-1), end: day(1) });
  await openAs('admin');
  // The count is polled because it is written some time after signing in.
  await expect.poll(() => stored(page, 'leavecount')).toBe('4');
  await openScreen('AdminLeaveRequestPage');
  await expect(cards(page)).toHaveCount(7);
  // Opening the list counts as having seen the requests: the stored count goes to 0 and the
  // notices of type 24 are read, though nothing has been answered yet.
  await expect.poll(() => stored(page, 'leavecount')).toBe('0');
  const types = () => unreadBy(institute, institute.person('admin')).map(({ type }) => type);
  await expect.poll(types).not.toContain(24);

  // The section of a tab that is not shown is inert and has to be left out, or its date field
  // might be found as well.
  const date = screen(page).locator('section:not([inert]) input[type=date]');
  await date.fill(day(300));
  await expect(screen(page).getByText('None on this day.')).toBeVisible();
  await button(page, 'Show all days').click();
  await expect(cards(page)).toHaveCount(7);
  // Of the seven requests just the one entered above covers today, so the steps below can address
  // the card without picking one.
  await date.fill(day());
  await expect(cards(page)).toHaveCount(1);
  await cards(page).click();
  await tapInPopover(page, 'Approve');
  await closeAlert(page, 'It is approved.');
  await expect(cards(page)).toContainText('Approved');
  expect(leave.answeredBy).toBe(institute.person('admin'));
  // Approving a leave also marks the employee in the attendance book for a day within it.
  expect(attendanceBook(institute).staffMark(applicant, day())).toBe('on leave');

  await openTab(page, 'Hours away');
  await expect(cards(page)).toHaveCount(3);
  await cards(page).first().click();
  await tapInPopover(page, 'Reject');
  await closeAlert(page, 'It is rejected.');
  await expect(cards(page).first()).toContainText('Rejected');
});

test('an employee asks for some hours away', async ({ openAs, openScreen, page }) => {
  await openAs('employee');
  await openScreen('EmpLeaveNewPage');
  await button(page, 'What would you like to apply for?').click();
  await popover(page).getByText('Hours away').click();
  await expect(screens(page)).toHaveCount(3);
  // Even an empty form meets 'No connection' when sent offline. The missing fields are reported
  // once there is a connection, so the page does not check them beforehand.
  await turn(page, 'offline');
  await button(page, 'Send request').click();
  await closeAlert(page, 'No connection');
  await turn(page, 'online');
  await button(page, 'Send request').click();
  await closeAlert(page, 'Please fill in all fields marked with *.');
  // A day in the past is accepted here. What gets refused is the order of the times: 14:00 to
  // 13:00 fails, 14:00 to 15:30 goes through.
  await screen(page).getByLabel('Date').fill(day(-1));
  await screen(page).getByLabel('Starts').fill('14:00');
  await screen(page).getByLabel('Ends').fill('13:00');
  await screen(page).getByLabel('Reason').fill('Dentist');
  await button(page, 'Send request').click();
  await closeAlert(page, 'You would be back before you leave.');
  await screen(page).getByLabel('Ends').fill('15:30');
  await button(page, 'Send request').click();
  await closeAlert(page, 'Your request was sent.');
  // Sending leads back to the list with the matching tab already chosen, so the new request is in
  // view.
  await expect(tab(page, 'Hours away')).toHaveAttribute('aria-selected', 'true');
  await expect(cards(page).first()).toContainText('Dentist');
  await cards(page).first().click();
  await tapInPopover(page, 'Cancel request');
  await closeAlert(page, 'Your request is taken back.');
  await expect(cards(page)).toHaveCount(3);
});

test('compensatory leave goes as it is, and leads past the list', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await openScreen('EmpLeaveNewPage');
  await button(page, 'What would you like to apply for?').click();
  await popover(page).getByText('Compensatory leave').click();
  await expect(screens(page)).toHaveCount(3);
  const request = page.waitForRequest('**/leave/apply-compensation');
  await button(page, 'Send request').click();
  // The untouched form goes out as it is, with text in each field, `is_half_day` included. The
  // complaint about the leave type comes as the answer to it.
  expect((await request).postDataJSON()).toEqual({
    leave_type_id: '',
    reason: '',
    is_half_day: '0',
    type: '',
    start_date: '',
    end_date: '',
  });
  await closeAlert(page, 'Choose a leave type.');
  await choose(screen(page), 'Compensatory leave');
  await fillIn(page, 'Sports day', day(7), day(7));
  await button(page, 'Send request').click();
  await closeAlert(page, 'Your request was sent.');
  // Both the form and the list beneath it are left, so the stack goes from three screens to one.
  await expect(screens(page)).toHaveCount(1);
});

test('the simple mode has the same leave', async ({ openAs, openScreen, page }) => {
  await openAs('employee');
  await openScreen('EmpLeavesPage');
  await expect(screen(page).getByRole('row', { name: 'Earned leave' })).toContainText('15');
  await openTab(page, 'Requests');
  await expect(cards(page).locator('app-status')).toHaveText(['Pending', 'Approved', 'Rejected']);
  await openTab(page, 'Leave types');

  await button(page, 'Apply for leave').click();
  await expect(screens(page)).toHaveCount(3);
  await fillIn(page, 'Music exam', day(2), day(2));
  await button(page, 'Send request').click();
  await closeAlert(page, 'Please fill in all fields marked with *.');
  await choose(screen(page), 'Sick leave');
  // Half day is switched on, Afternoon chosen, and half day switched off again, which hides the
  // choice. The body still carries `half` as '2', but `is_half_day` is '0'.
  await screen(page).getByText('Half day').click();
  await screen(page).getByText('Afternoon').click();
  await screen(page).getByText('Half day').click();
  await expect(screen(page).getByText('Afternoon')).toHaveCount(0);
  const request = page.waitForRequest('**/employee/apply-leave/*');
  await button(page, 'Send request').click();
  expect((await request).postDataJSON()).toEqual({
    employee_leave_types_id: '2',
    reason: 'Music exam',
    is_half_day: '0',
    half: '2',
    start_date: day(2),
    end_date: day(2),
  });
  await closeAlert(page, 'Your request was sent.');
  await expect(cards(page)).toHaveCount(4);

  await cards(page).first().click();
  await tapInPopover(page, 'Cancel request');
  // Keeping the request closes the popover as well, so the card has to be opened again before the
  // second attempt.
  await alert(page).getByRole('button', { name: 'Keep it' }).click();
  await expect(popover(page)).toHaveCount(0);
  await expect(cards(page)).toHaveCount(4);
  await cards(page).first().click();
  await tapInPopover(page, 'Cancel request');
  // The button in the alert has the same name as the one in the popover, so it is looked for in
  // the alert.
  await alert(page).getByRole('button', { name: 'Cancel request' }).click();
  await expect(cards(page)).toHaveCount(3);
  await expect(popover(page)).toHaveCount(0);
});

test('lists that come with gaps show what is there', async ({ openAs, openScreen, page }) => {
  const title = 'Sick leave';
  const names = { leave_requested_emp_name: title, student_name: title, employee_name: title };
  // One entry is missing altogether, the other has a title and little else. A list must skip the
  // first and still draw the second.
  const list = [null, { leave_type: title, type: title, ...names }];
  // One reply serves all six screens: the same list stands under each name that one of them may
  // read.
  const reply = {
    ...{ status: '200', leave_type_list: list, leave_types: list, stu_leave_list: list },
    ...{ leave_request_list: list, manage_leave_approval: list },
  };
  await openAs('employee');
  // Matches any address with 'leave' in it, and is set up after signing in so that the login runs
  // undisturbed.
  await page.route(/leave/, (route) => route.fulfill({ json: reply }));
  for (const name of [
    'EmpLeaveNewPage',
    'EmpLeavesPage',
    'EmpLeaveNewRequestPage',
    'StudentLeavePage',
    'StudentLeaveApprovalPage',
    'AdminLeaveRequestPage',
  ] as const) {
    await openScreen(name);
    await expect(screen(page).getByText(title).first()).toBeVisible();
  }
  // The administrator's screen was opened last. The reply has no list for this tab, which must
  // show as empty and not as an error.
  await openTab(page, 'Hours away');
  await expect(slide(page).getByText('Nothing was found.')).toBeVisible();
});

// Whether a request can be cancelled depends on its kind, its state and its last day. A pending
// 'Leave' can be until its last day is over: 0 still can, -1 cannot. For 'leave_request' it is the
// approved one with its end ahead, and for 'permissions_request' the pending one, even three days
// past. The spelling 'recjected' has to be shown as rejected.
for (const [flag, status, lastDay, colour, offer] of [
  ['Leave', 'pending', 0, 'waiting', 'can be cancelled'],
  ['Leave', 'pending', -1, 'waiting', 'stays'],
  ['Leave', 'rejected', 4, 'bad', 'stays'],
  ['leave_request', 'Pending', 0, 'waiting', 'stays'],
  ['leave_request', 'approved', 1, 'good', 'can be cancelled'],
  ['permissions_request', 'Pending', -3, 'waiting', 'can be cancelled'],
  ['permissions_request', 'approved', 4, 'good', 'stays'],
  ['stuappleave', 'recjected', 1, 'bad', 'can be cancelled'],
] as const) {
  test(`${flag}: ${status}, with its end ${lastDay} days from today, ${offer}`, async ({
    openAs,
    openPopover,
    page,
  }) => {
    // One record carries the ids and dates of each kind, so the flag alone decides how it is read.
    const record = {
      ...{ leave_id: 1, leave_request_id: 1, permission_request_id: 1, no_days: 1 },
      ...{ type: 'Sick leave', leave_type: 'Sick leave', reason: 'Fever', date: day(lastDay) },
      ...{ applied_date: '2026-07-01 09:05', start_date: day(-9), end_date: day(lastDay) },
      ...{ in_time: '', out_time: '', status, approval_order: status },
    };
    await openAs('employee');
    // The record is handed over under both names, so it is found whichever one the flag leads to.
    await openPopover('EmpLeavePopoverPage', { empleave: record, leavereq: record, flag });
    const state = popover(page).locator('app-status');
    await expect(state).toHaveClass(new RegExp(colour));
    // The label is one of three fixed words, whatever case or spelling the status came in.
    await expect(state).toHaveText(/^(Pending|Approved|Rejected)$/);
    const cancel = popover(page).getByRole('button', { name: 'Cancel request' });
    await expect(cancel).toHaveCount(offer === 'stays' ? 0 : 1);
  });
}
