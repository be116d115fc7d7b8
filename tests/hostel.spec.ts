/*
 * Walks through the hostel pages as resident, parent, employee and office, and compares what the
 * page shows with what it posts and what the institute's records then hold. Tests change these
 * records by hand to play a colleague, and hold, break or replace answers to play a bad
 * connection. `posts` gathers bodies from its call on, so it has to come before the tap that
 * sends, and its list goes on growing. `movedIn` takes the depth of the page, with the home as 1,
 * and keeps a step from tapping on the page that is being left.
 */
import type { Page } from '@playwright/test';
import { day } from '../institute/model/dates.ts';
import { bedOf, makeBeds } from '../institute/model/hostel.ts';
import {
  makeFeedback,
  makeOutPasses,
  makeRepairs,
  makeRollCalls,
} from '../institute/model/hostel-life.ts';
import { type Role, expect, test } from './app.ts';
import {
  alert,
  back,
  button,
  closeAlert,
  field,
  hold,
  leaveUnsent,
  movedIn,
  openTab,
  popover,
  posts,
  screen,
  settled,
  textFile,
  toast,
  turn,
} from './page.ts';

/** On the tab that is shown, if there are tabs. */
const cards = (page: Page) =>
  screen(page).locator('app-record-card').and(page.locator(':not([inert] *)'));

/** The select of a label, on the tab that is shown. */
const select = (page: Page, label: string) =>
  screen(page)
    .locator('app-select-field')
    .and(page.locator(':not([inert] *)'))
    .filter({ has: page.locator('ion-select', { hasText: label }) });
/** The same once its list has come. */
const offer = (page: Page, label: string) =>
  select(page, label).locator('ion-select:not(.select-disabled)');

/** `says` what the server then has to say. */
async function choose(page: Page, label: string, option: string | RegExp, says?: string) {
  // Waits for a list that depends on another one, as a floor on its hostel, because the select is
  // locked until its list is there.
  await offer(page, label).click();
  // A text has to match in full, while a pattern may fit many options; then the first is taken, so
  // /./ means whichever comes first.
  await alert(page).getByRole('radio', { name: option, exact: true }).first().click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // Waits for the radios to go, not for the alert: a message from the server may already stand in
  // an alert of its own.
  await expect(alert(page).getByRole('radio')).toHaveCount(0);
  if (says) await closeAlert(page, says);
}

/** From the home on. */
async function open(page: Page, ...taps: string[]) {
  // Places count from 0 and the home is page 1, so the first tap has to lead to page 2. Three
  // taps, as for asking for an out pass, end on page 4.
  for (const [place, tap] of taps.entries()) {
    await screen(page).getByRole('button', { name: tap, exact: true }).click();
    await movedIn(page, place + 2);
  }
}

test('an out pass is asked for, decided, and read by resident and parent', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('student');
  await open(page, 'HOSTEL', 'Out passes', 'Ask for an out pass');
  // A resident asks only for themself, so there is nobody to choose, and student_id is sent empty
  // below.
  await expect(select(page, 'Student')).toHaveCount(0);
  await field(page, 'Reason').fill('Chess match');
  await button(page, 'Send').click();
  await closeAlert(page, 'Fill in all fields.');
  await expect(field(page, 'Reason')).toHaveValue('Chess match');
  await field(page, 'From').fill(`${day(1)}T10:00`);
  await field(page, 'To').fill(`${day(1)}T18:30`);
  await field(page, 'Return').fill(day(1));
  const asked = posts(page, '/create-out-pass');
  await button(page, 'Send').click();
  await closeAlert(page, 'The out pass is asked for.');
  // The spreads only group the keys; it is one flat body. The refused tap is not in the list,
  // since listening began after it.
  expect(asked).toEqual([
    {
      ...{ user_id: 'S1001', student_id: '', reason: 'Chess match', return_date: day(1) },
      ...{ from_date: `${day(1)}T10:00`, to_date: `${day(1)}T18:30` },
      ...{ status: '1', outpass_id: 0 },
    },
  ]);
  const pass = cards(page).filter({ hasText: 'Chess match' });
  await expect(pass).toContainText('Pending');
  await pass.click();
  await movedIn(page, 4);
  // The same page offers a resident no decision.
  await expect(button(page, 'Approve')).toHaveCount(0);

  await openAs('employee');
  await open(page, 'HOSTEL', 'Out passes');
  await pass.click();
  await movedIn(page, 4);
  const decided = posts(page, '/approve-out-pass');
  await button(page, 'Approve').click();
  await closeAlert(page, 'The out pass is approved.');
  await expect(pass).toContainText('Approved');
  // A new pass is put at the front of the records, so the first one is the pass just asked for.
  const [{ id: outpass_id }] = institute.records(makeOutPasses);
  expect(decided).toEqual([{ user_id: 'E3001', outpass_id, status: 2 }]);
  // Who is late does not overrule a colleague without seeing it.
  await pass.click();
  await movedIn(page, 4);
  // The page must have read the pass before the record changes. Otherwise it would show the new
  // state at once, and there would be nothing to approve.
  await settled(page);
  institute.records(makeOutPasses)[0].state = 'Cancelled';
  await button(page, 'Approve').click();
  await expect(toast(page)).toHaveText('This has changed meanwhile.');
  await expect(screen(page).getByText('Cancelled')).toBeVisible();
  // Still the one decision from before: the second tap found another state and posted nothing.
  expect(decided).toHaveLength(1);
  // Somebody has called it off: the message is read, and the list is fresh.
  institute.records(makeOutPasses).shift();
  await button(page, 'Cancel pass').click();
  await closeAlert(page, 'You can not decide about this pass.');
  await expect(pass).toHaveCount(0);
  // A day without passes gives a sentence, not an empty page.
  await field(page, 'Date').fill('2020-01-01');
  await expect(screen(page).getByText('There are no out passes.')).toBeVisible();

  // The news lead to the passes.
  await openAs('parent');
  await button(page, 'NOTIFICATION').click();
  await movedIn(page, 2);
  await screen(page).getByText('The out pass is approved.').click();
  // The message leads to the hostel page with its passes in front, one page deeper than the news.
  await movedIn(page, 3);
  await expect(cards(page).filter({ hasText: 'Weekend at home' })).toBeVisible();
  await openTab(page, 'Details');
  await expect(screen(page).getByText('Ground floor')).toBeVisible();
  await openTab(page, 'Out passes');
  await cards(page).filter({ hasText: 'Weekend at home' }).click();
  await expect(screen(page).getByText('Approved')).toBeVisible();
});

for (const role of ['student', 'parent'] as const) {
  test(`${role} reads an out pass as it stands by now`, async ({ institute, openAs, page }) => {
    await openAs(role);
    await open(page, 'HOSTEL');
    // A parent has the passes on a tab of the hostel page, a student on a page of their own. The
    // depth differs, so it is not checked here.
    if (role === 'parent') await openTab(page, 'Out passes');
    else await button(page, 'Out passes').click();
    const pass = cards(page).filter({ hasText: 'Weekend at home' });
    await expect(pass).toContainText('Approved');
    // Changed after the list was drawn: the card still says Approved, and only a page that reads
    // the pass anew can show Cancelled.
    for (const record of institute.records(makeOutPasses)) record.state = 'Cancelled';
    await pass.click();
    await expect(screen(page).getByText('Cancelled')).toBeVisible();
  });
}

test('an employee asks for a resident’s pass', async ({ institute, openAs, page }) => {
  await openAs('employee');
  await open(page, 'HOSTEL', 'Out passes', 'Ask for an out pass');
  await field(page, 'From').fill(`${day()}T10:00`);
  await field(page, 'To').fill(`${day()}T11:00`);
  await field(page, 'Return').fill(day());
  await field(page, 'Reason').fill('Doctor');
  await button(page, 'Send').click();
  // Everything else is filled in, so the missing student is what is named.
  await closeAlert(page, 'Choose a student.');
  await screen(page).locator('app-choice-field').getByRole('button').click();
  await page.locator('ion-modal').getByText('Ananya Hegde').click();
  await page.locator('ion-modal').getByRole('button', { name: 'OK' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await button(page, 'Send').click();
  await closeAlert(page, 'The out pass is asked for.');
  // Compares by identity: the record has to point to the very student of the institute, not to one
  // who looks the same.
  expect(institute.records(makeOutPasses)[0].student).toBe(institute.student('student'));
});

test('a dish is rated with a file, for employees and the office to read', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('student');
  await open(page, 'HOSTEL', 'Food feedback', 'Rate a dish');
  const dish = select(page, 'Dish').locator('ion-select');
  const menu = institute.records(makeFeedback)[0];
  await choose(page, 'Dish', /./);
  // Makes sure that a dish is really chosen, or the check below that another date clears it would
  // prove nothing.
  await expect(dish).not.toHaveJSProperty('value', '');
  const asked = posts(page, '/create-feedback');
  await field(page, 'Title').fill('Cold');
  // The rest is still to be filled in.
  await field(page, 'Title').press('Enter');
  // Another day has another menu, or none yet.
  await field(page, 'Date').fill(day(30));
  await expect(screen(page).getByText('There is no menu for this day.')).toBeVisible();
  await button(page, 'Send').click();
  await closeAlert(page, 'Choose a dish.');
  await expect(field(page, 'Title')).toHaveValue('Cold');
  await field(page, 'Date').fill(day(-1));
  // A dish belongs to the menu of its day, so a new date drops it, while the title stays.
  await expect(dish).toHaveJSProperty('value', '');
  await choose(page, 'Dish', /./);
  // Forced, so that the tap does not wait for the radio itself to be reachable by the pointer.
  await screen(page).getByRole('radio', { name: '4' }).check({ force: true });
  await screen(page).locator('input[type=file]').setInputFiles(textFile('plate.txt', 'rice'));
  await field(page, 'What do you think of it?').fill('It was < 20 degrees.');
  await button(page, 'Send').click();
  await closeAlert(page, 'Thank you.');
  // Exactly two posts, one for each tap on Send, so Enter in the unfinished form sent nothing.
  // Without a dish the id goes as 0 and the answer is a refusal. The date of the second is day(),
  // though the form was set to day(-1) for its menu.
  expect(asked).toMatchObject([
    { food_id: 0 },
    { date: day(), ratings: 4, title: 'Cold', attachments: 'plate.txt' },
  ]);
  // The new rating went to the front and moved the former first one to the second place.
  expect(institute.records(makeFeedback)[1]).toBe(menu);
  await expect(cards(page).first()).toContainText('Cold');

  for (const [role, ...taps] of [
    ['employee', 'HOSTEL', 'Food feedback'],
    ['admin', 'HOSTEL'],
  ] as [Role, ...string[]][]) {
    await openAs(role);
    await open(page, ...taps);
    // The office finds the ratings on a tab, an employee on a page of their own, and there without
    // the button to add one.
    if (role === 'admin') await openTab(page, 'Food feedback');
    else await expect(button(page, 'Rate a dish')).toHaveCount(0);
    await cards(page).first().click();
    await expect(screen(page).getByRole('heading', { name: 'Cold' })).toBeVisible();
    // Waiting starts before the tap, since the window may open before the next line runs. Its text
    // shows that the content of the file was kept, not just its name.
    const opened = page.waitForEvent('popup');
    await button(page, 'plate.txt').click();
    await expect((await opened).locator('body')).toHaveText('rice');
  }
});

test('a broken window is reported, approved and given to somebody to mend', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  await open(page, 'HOSTEL', 'Repairs', 'Report something broken');
  await field(page, 'Subject *').fill('Cracked pane');
  await button(page, 'Send').click();
  await closeAlert(page, 'Tell what is broken.');
  await field(page, 'What is wrong *').fill('Above the door.');
  await button(page, 'Send').click();
  await closeAlert(page, 'It is reported.');
  const request = cards(page).filter({ hasText: 'Cracked pane' });
  await request.click();
  await movedIn(page, 4);
  // Unlike with out passes, the button is there for the student too; the server says no, and the
  // request stays open.
  await button(page, 'Approve').click();
  await closeAlert(page, 'You can not decide about this.');
  await expect(request).toContainText('Open');

  await openAs('employee');
  await open(page, 'HOSTEL', 'Repairs');
  await request.click();
  await movedIn(page, 4);
  await openTab(page, 'Work');
  // Work can be allotted only once the request is approved, which is why the tab is looked at
  // before and after.
  await expect(button(page, 'Allot the work')).toHaveCount(0);
  await openTab(page, 'Request');
  await button(page, 'Approve').click();
  await closeAlert(page, 'It will be mended.');
  await expect(request).toContainText('Approved');
  await request.click();
  await movedIn(page, 4);
  await openTab(page, 'Work');
  await expect(screen(page).getByText('The work has not been given to anybody yet.')).toBeVisible();
  await button(page, 'Allot the work').click();
  await movedIn(page, 5);
  // The last row can't be removed, so with a single one there is no button for it.
  await expect(button(page, 'Remove work')).toHaveCount(0);
  // A work without somebody to do it: this row alone makes the first Create fail, as the other two
  // are complete.
  await field(page, 'Work 1').fill('Never mind');
  await button(page, 'Add work').click();
  await field(page, 'Work 2').fill('New pane');
  await field(page, 'Done by 2').fill('Glazier');
  await button(page, 'Add work').click();
  await field(page, 'Work 3').fill('Paint');
  await field(page, 'Done by 3').fill('Painter');
  await button(page, 'Create').click();
  await closeAlert(page, 'Tell for each work what it is and who does it.');
  // The second tap must not take the next row.
  await button(page, 'Remove work 1').dblclick({ delay: 100 });
  await expect(field(page, 'Work 1')).toHaveValue('New pane');
  const allotted = posts(page, '/maintenance-work');
  await button(page, 'Create').click();
  await closeAlert(page, 'The work is allotted.');
  // Back on the list, past the page of the request, which still showed it without work.
  await movedIn(page, 3);
  // The rows travel as lists side by side: the same place in each belongs to the same work, so New
  // pane goes with Glazier and Paint with Painter. Feedback is sent empty for both.
  expect(allotted).toMatchObject([
    { work_details: ['New pane', 'Paint'], user: ['Glazier', 'Painter'], feedback: ['', ''] },
  ]);

  await openAs('admin');
  await open(page, 'HOSTEL');
  // The button belongs to the tab of repairs, and the office starts on another one.
  await expect(button(page, 'Report something broken')).toHaveCount(0);
  await openTab(page, 'Repairs');
  await button(page, 'Report something broken').click();
  await movedIn(page, 3);
  await field(page, 'Subject *').fill('Wet wall');
  await field(page, 'What is wrong *').fill('In the kitchen.');
  await button(page, 'Send').click();
  await closeAlert(page, 'It is reported.');
  await expect(cards(page).first()).toContainText('Wet wall');
  // The office's own report stands above, so the student's is found by its subject, not by its
  // place.
  await request.click();
  await expect(screen(page).getByText('Above the door.')).toBeVisible();
  await openTab(page, 'Work');
  await expect(cards(page)).toContainText(['Glazier', 'Painter']);
});

test('a repair shows how it stands, also when an answer is late or lost', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('employee');
  await open(page, 'HOSTEL', 'Repairs');
  const broken = cards(page).filter({ hasText: 'Broken window' });
  const decided = posts(page, '/approval/maintenance');
  // Keeps the answer back until `answer` is called, which leaves time to go away and return while
  // the decision is under way.
  const answer = await hold(page, '**/approval/maintenance');
  await broken.click();
  await movedIn(page, 4);
  await button(page, 'Approve').click();
  await back(page);
  await movedIn(page, 3);
  await broken.click();
  await movedIn(page, 4);
  // Who goes on has decided, and does so once.
  await expect(button(page, 'Reject')).toBeDisabled();
  answer();
  await closeAlert(page, 'It will be mended.');
  // Once the answer is in, the page that was opened meanwhile loses its buttons too, though the
  // tap was made on the one before it.
  await expect(button(page, 'Reject')).toHaveCount(0);
  expect(decided).toHaveLength(1);

  await openTab(page, 'Work');
  await button(page, 'Allot the work').click();
  await movedIn(page, 5);
  await field(page, 'Work 1').fill('New pane');
  await field(page, 'Done by 1').fill('Glazier');
  // Takes the first record, which has to be the broken window opened above.
  const [repair] = institute.records(makeRepairs);
  // The work is stored and then the connection breaks, so the server knows of it and the app does
  // not. The message can therefore only say that it may have arrived.
  await page.route('**/approval/maintenance-work', (route) => {
    const status = 'Assigned';
    repair.work.push({ work_details: 'New pane', user: 'Glazier', feedback: '', status });
    return route.abort();
  });
  await button(page, 'Create').click();
  await closeAlert(page, 'it may have arrived');
  await leaveUnsent(page, 'it may have arrived');
  // The page behind has read the repair again and shows the work that did arrive.
  await expect(cards(page)).toContainText('Glazier');
  await back(page);
  await movedIn(page, 3);

  // Who is late does not overrule a colleague without seeing it.
  repair.state = 'Open';
  await broken.click();
  await movedIn(page, 4);
  await expect(button(page, 'Approve')).toBeVisible();
  // The same order as with a pass: read first, then changed, so that Approve is still there to be
  // tapped.
  await settled(page);
  repair.state = 'Disapproved';
  await button(page, 'Approve').click();
  await expect(toast(page)).toHaveText('This has changed meanwhile.');
  await expect(button(page, 'Approve')).toHaveCount(0);
  // The one from the held answer; the late tap posted nothing.
  expect(decided).toHaveLength(1);
});

test('the roll is called room by room', async ({ institute, openAs, page }) => {
  const beds = institute.records(makeBeds).filter(({ hostel }) => hostel.name === 'Kaveri');
  // The beds in the order of the records: the first, second and fourth must be taken, and the
  // third is passed over. The fourth has to be in room 002 on the ground floor, where it is looked
  // for below.
  const [one, second, , other] = beds.map(({ resident }) => resident!);
  // This resident has an approved pass, which is why the box is locked further down.
  const [away] = institute.records(makeOutPasses).filter(({ student }) => student === one);
  expect(away.state).toBe('Approved');
  // The last bed stands in a room where nobody lives, as the message for that room needs.
  const empty = beds.at(-1)!;
  const box = (name: string) => screen(page).getByRole('checkbox', { name });
  const submit = button(page, 'Submit');

  await openAs('employee');
  await open(page, 'HOSTEL ATTENDANCE');
  await choose(page, 'Hostel', 'Ganga');
  // Nothing is entered yet.
  await back(page);
  await movedIn(page, 1);
  await open(page, 'HOSTEL ATTENDANCE');
  await choose(page, 'Hostel', 'Ganga');
  await box('Ananya Hegde').click();
  // One tick is enough to be asked before leaving; choosing a hostel alone was not.
  await back(page);
  await expect(alert(page)).toContainText('Leave without sending?');
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  // Staying keeps the tick, and the count shows it.
  await expect(screen(page).getByRole('status')).toHaveText('1 present');
  await submit.click();
  // The session is still missing, so nothing is sent and the roll stays as it was.
  await closeAlert(page, 'Please fill in the required fields.');
  await choose(page, 'Session', 'Evening');
  await choose(page, 'Hostel', 'Kaveri');
  // Who was there in the hostel before goes along.
  await expect(screen(page).getByRole('status')).toHaveText('1 present');
  await choose(page, 'Hostel', 'Ganga');
  await expect(box('Ananya Hegde')).toBeChecked();
  await choose(page, 'Hostel', 'Kaveri');
  await expect(box(one.fullName)).toBeDisabled();
  // The reason is part of the name of the box, so it is read out along with the resident.
  await expect(box(`${one.fullName} Can’t be marked today`)).toHaveCount(1);
  await choose(page, 'Floor', 'Ground floor');
  await choose(page, 'Room', '002');
  await box(other.fullName).click();
  await choose(page, 'Floor', empty.floor.name);
  // An empty room is told in an alert, which `choose` closes, and then also stands on the page.
  await choose(page, 'Room', empty.room.number, 'Nobody lives here.');
  await expect(screen(page).getByText('Nobody lives here.')).toBeVisible();
  // The roll call goes on.
  await choose(page, 'Floor', 'Ground floor');
  // Choosing the floor again leads out of the empty room, and the tick made in room 002 is still
  // there.
  await expect(box(other.fullName)).toBeChecked();
  const sent = posts(page, '/hostel/attendance');
  // A colleague has called the roll of another room.
  institute.records(makeRollCalls).set(`${day()} 2`, new Set([second]));
  await submit.click();
  await closeAlert(page, 'The roll call is saved.');
  await movedIn(page, 1);
  // The ticks of both hostels go in one request, S1001 from Ganga and the other from Kaveri, and
  // without the colleague's resident, whom this page never ticked.
  expect(sent).toEqual([
    { user_id: 'E3001', student_id: ['S1001', other.uniqueId], session: '2', present: 1 },
  ]);
  // The server adds to a roll instead of replacing it: the colleague's one and the two sent here
  // make three, in a single roll.
  const present = new Set([second, institute.student('student'), other]);
  expect([...institute.records(makeRollCalls).values()]).toEqual([present]);
});

test('the office finds beds, and who sleeps in them', async ({ institute, openAs, page }) => {
  const rooms = posts(page, '/hostel/rooms');
  await openAs('admin');
  await open(page, 'HOSTEL');
  await openTab(page, 'Rooms');
  await expect(cards(page)).toHaveCount(4);
  // The tab begins with the first floor of the first hostel, and asks just once.
  expect(rooms).toEqual([{ user_id: 'A4001', hostel_id: '1', floor_id: '10' }]);
  await choose(page, 'Hostel', 'Kaveri');
  // The label and its number stand next to each other without a space in the text of the card.
  await expect(cards(page).last()).toContainText('Free beds3');
  // A newly chosen hostel starts with all its floors, so the floor is sent empty.
  expect(rooms.at(-1)).toEqual({ user_id: 'A4001', hostel_id: '2', floor_id: '' });
  await cards(page).last().click();
  await movedIn(page, 3);
  await expect(cards(page)).toHaveText(['Bed A', 'Bed B', 'Bed C']);
  // The last card has to lead to the room of the last bed in the records, and the select there has
  // to show it as chosen.
  const shown = institute.records(makeBeds).at(-1)!.room.number;
  await expect(select(page, 'Room').locator('ion-select')).toContainText(shown);
  await back(page);
  await movedIn(page, 2);

  const searches = posts(page, '/hostel/bed-details');
  await openTab(page, 'Hostels');
  await screen(page).getByRole('button', { name: 'Ganga', exact: true }).click();
  await movedIn(page, 3);
  // The search starts as narrow as it can be, with one floor, one room and one bed.
  await expect(cards(page)).toHaveCount(1);
  await select(page, 'Floor').click();
  // Leaving the choice with Cancel must not search; the three searches listed below have none for
  // it.
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(alert(page)).toHaveCount(0);
  await expect(cards(page)).toHaveCount(1);
  // Choosing it once more widens the search.
  await choose(page, 'Floor', 'Ground floor');
  // The floor is the same, but room, bed and status are dropped, and twelve beds come instead of
  // one.
  await expect(cards(page)).toHaveCount(12);
  await choose(page, 'Floor', 'Floor 1');
  const place = { user_id: 'A4001', hostel_id: 1 };
  // Asked again until it fits, because the last choice may not have sent its search yet.
  await expect
    .poll(() => searches)
    .toEqual([
      { ...place, floor_id: '10', room_id: '100', bed_id: '1001', status: '1' },
      { ...place, floor_id: '10', room_id: '', bed_id: '', status: '' },
      { ...place, floor_id: '11', room_id: '', bed_id: '', status: '' },
    ]);
  // A swipe does what a tap does.
  await screen(page)
    .locator('.slides')
    .evaluate((slides) => slides.scrollTo({ left: slides.clientWidth }));
  // One width further lies the next tab, whose cards show residents.
  await expect(cards(page)).toHaveCount(3);
  await cards(page).filter({ hasText: 'Ananya Hegde' }).click();
  await expect(popover(page)).toContainText('Class 8 - A');
});

test('what failed together in the roll call comes together', async ({ openAs, page }) => {
  await openAs('employee');
  await open(page, 'HOSTEL ATTENDANCE');
  await choose(page, 'Hostel', 'Ganga');
  // The floors have to be there before the network goes, or the choice below would wait for a list
  // that can't come.
  await offer(page, 'Floor').waitFor();
  await turn(page, 'offline');
  // One alert is closed for all that failed. A second one would cover the page and stop the steps
  // that follow.
  await choose(page, 'Floor', 'Ground floor', 'Check your network and try again.');
  await turn(page, 'online');
  // Nobody taps to try again: back online, the boxes unlock by themselves, and the list of rooms
  // has come as well.
  await expect(screen(page).getByRole('checkbox').first()).toBeEnabled();
  await choose(page, 'Room', '001');
});

test('a list of rooms that is refused locks only its field', async ({ openAs, page }) => {
  // Set before the hostel is chosen, since that choice is what asks for the floors.
  await page.route('**/hostel/floors', (route) =>
    route.fulfill({ json: { status: '400', message: 'There are no floors.' } }),
  );
  await openAs('employee');
  await open(page, 'HOSTEL ATTENDANCE');
  await choose(page, 'Hostel', 'Ganga');
  await expect(screen(page).getByText('There are no floors.')).toBeVisible();
  // Without floors the roll of the whole hostel can still be called, and another hostel chosen.
  await expect(screen(page).getByRole('checkbox').first()).toBeEnabled();
  await choose(page, 'Hostel', 'Kaveri');
});

test('a resident moves to a free bed', async ({ institute, openAs, openScreen, page }) => {
  const student = institute.student('student');
  // There has to be a bed without a resident in the records.
  const free = institute.records(makeBeds).find(({ resident }) => !resident)!;
  await openAs('student');
  await openScreen('HostelChageroomPage');
  await choose(page, 'Hostel', 'Ganga');
  await choose(page, 'Floor', 'Ground floor');
  await choose(page, 'Room', '002');
  await choose(page, 'Bed', 'A');
  await button(page, 'Ask for this bed').click();
  // A taken bed can be chosen like a free one; the server is the one to refuse it, and the form
  // stays open.
  await closeAlert(page, 'This bed is taken.');
  await choose(page, 'Floor', free.floor.name);
  // Another floor drops the room and the bed, so there is nothing to ask for until both are chosen
  // again.
  await expect(button(page, 'Ask for this bed')).toBeDisabled();
  await choose(page, 'Room', free.room.number);
  await choose(page, 'Bed', free.number);
  await button(page, 'Ask for this bed').click();
  await closeAlert(page, 'The bed is yours.');
  await movedIn(page, 1);
  // The student now has the very bed of the records that was free before.
  expect(bedOf(institute, student)).toBe(free);
});

test('a resident registers with a food, and reads what it costs', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('student');
  await openScreen('HostelFormPage');
  await button(page, 'Register').click();
  // Registering without a food is refused, and the page stays so that one can be chosen.
  await closeAlert(page, 'Choose what you eat.');
  await choose(page, 'Food', 'Vegan');
  await button(page, 'Register').click();
  await closeAlert(page, 'You are registered: vegan.');
  await movedIn(page, 1);
  await openScreen('HostelMessduePage');
  // Rows count from 0, so this is the second one of the table.
  await expect(screen(page).getByRole('row').nth(1)).toContainText('Ananya Hegde');
  await back(page);
  await movedIn(page, 1);

  await open(page, 'HOSTEL');
  await turn(page, 'offline');
  await button(page, 'Repairs').click();
  await closeAlert(page, 'Check your network and try again.');
  // The repairs could not be read, so after the message it is the hostel page that is shown, not
  // an empty list.
  await movedIn(page, 2);
});
