/*
 * Plays a bus trip from the attendant's phone, with its position reports, marks of who is on board
 * and remarks, and then reads what parents and the office see of it. Requests reach the model
 * institute unless a test catches them with `watch`, `hold` or `page.route`, which must stand
 * before the action that sends them. Tests compare the screen with the requests caught and with
 * the records of the institute, such as the set `aboard` of a bus. Those that skip time install
 * the clock before the sign-in, so that the timers of the app obey it.
 */
import type { Page, Route } from '@playwright/test';
import { unreadBy } from '../institute/model/notifications.ts';
import { makeFleet, makeRemarks } from '../institute/model/transport.ts';
import { expect, test } from './app.ts';
import {
  alert,
  back,
  button,
  cards,
  closeAlert,
  closePopover,
  hold,
  movedIn,
  pickOption,
  popover,
  refusal,
  screen,
  screens,
  settled,
  slide,
  toast,
  turn,
} from './page.ts';

/**
 * The body of a post. A field can be absent: once the first report has been answered, `trip` is no
 * longer sent, and reading it gives undefined.
 */
type Report = Record<string, string | number>;

/**
 * The keys are those of the browser's position and of the posted bodies alike, so one object sets
 * the phone and is spread into what is expected.
 */
const lakeRoad = { latitude: 12.3172, longitude: 76.6301 };
const market = { latitude: 12.3135, longitude: 76.6523 };
const nowhere = { latitude: 0, longitude: 0 };

const box = (page: Page, name: string) =>
  screen(page).getByRole('checkbox', { name: `On board: ${name}` });

/**
 * Looks in a popover and on the screen at once, since some fields stand in a form over the screen.
 * Where both have a match, `last` takes the one further down in the document.
 */
async function choose(page: Page, field: string, option: string) {
  const places = page.locator('ion-popover').or(screen(page));
  await places.locator('ion-select', { hasText: field }).last().click();
  await pickOption(page, option);
}

/** Opens the screen of the bus and chooses all that a trip takes. */
async function prepareTrip(page: Page) {
  // Starts from the home and leaves the trip chosen but not begun, so that a test can still change
  // the choice or put a route in place before the start.
  await button(page, 'TRANSPORT').click();
  await movedIn(page, 2);
  await choose(page, 'Route', 'Jayalakshmipuram route');
  await choose(page, 'Trip', 'To school');
}

/** Gathers what is posted to an address, and answers it where `answer` says so. */
async function watch(page: Page, path: string, answer?: (route: Route) => unknown) {
  // The caller gets this array while it is still empty, and it grows with each post. So tests poll
  // it, or read it only once the screen shows that the request is through.
  const posted: Report[] = [];
  await page.route(`**/transport/${path}`, async (route) => {
    // The browser's question ahead of a request to another origin has no body and is no report, so
    // it passes uncounted.
    if (route.request().method() === 'OPTIONS') return route.continue();
    posted.push(route.request().postDataJSON() as Report);
    // The post is noted before it is answered. An `answer` that looks at the length therefore
    // counts its own request: at the first one it finds 1.
    await (answer ? answer(route) : route.continue());
  });
  return posted;
}

// Holds for all tests below but for the group that takes the permission away again.
test.use({ permissions: ['geolocation'], geolocation: lakeRoad });

test('parents see where the bus of a running trip is, and who got on', async ({
  institute,
  openAs,
  page,
}) => {
  const child = institute.student('student');
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Stops').click();
  await expect(screen(page).getByRole('listitem')).toHaveText(['Temple Road', 'Lake Road']);
  await back(page);
  await movedIn(page, 2);
  await button(page, 'Start the trip').click();
  // The second tap does not let her off again.
  await box(page, child.fullName).dblclick({ delay: 100 });
  await expect(box(page, child.fullName)).toBeEnabled();
  // The message arises in the institute and not on this page, so no locator can wait for it.
  await expect
    .poll(() => unreadBy(institute, child.guardians[0])[0].message)
    .toBe('Ananya has got on Bus 1.');

  await screen(page)
    .getByRole('button', { name: `Remark: ${child.fullName}` })
    .click();
  await expect(popover(page)).toContainText(child.fullName);
  // Nothing is chosen or written yet, so saving is turned down and the form stays open.
  await popover(page).getByRole('button', { name: 'Save' }).click();
  await closeAlert(page, 'Choose a remark, or write one.');
  await popover(page).getByLabel('Remark').fill('Lost a shoe');
  // A click in the corner, beside the form, would close it. As text has been written, the app asks
  // first, and "Cancel" keeps the text for the save further down.
  await page.mouse.click(5, 5);
  await expect(alert(page)).toContainText('Leave without sending?');
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await popover(page).getByRole('button', { name: 'What happened' }).click();
  await page.getByText('Was sick').click();
  await page.locator('ion-modal').getByRole('button', { name: 'OK' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await popover(page).getByRole('button', { name: 'Save' }).click();
  await closeAlert(page, 'The remark is saved.');
  await expect(popover(page)).toHaveCount(0);
  // The chosen remark comes first, then a colon and the written text.
  expect(institute.records(makeRemarks)[0].text).toBe('Was sick: Lost a shoe');

  // The trip is not ended before the parent signs in, for with its end the position would no
  // longer be shown.
  await openAs('parent');
  await button(page, 'TRANSPORT').click();
  await expect(screen(page).getByText('Lake Road Jayalakshmipuram Mysuru')).toBeVisible();
  await expect(screen(page).getByRole('link', { name: 'Show on the map' })).toHaveAttribute(
    'href',
    'geo:0,0?q=12.3172,76.6301(android)',
  );
});

test('every 20 seconds one report tells the newest position, until the trip is ended', async ({
  context,
  openAs,
  page,
}) => {
  const reports = await watch(page, 'send-location/*');
  await page.clock.install();
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  // The first report names the trip, "S" for the way to school, along with the position. Later
  // ones have the position alone, as the next check shows.
  await expect.poll(() => reports).toEqual([{ trip: 'S', ...lakeRoad }]);

  // It goes on while the attendant is elsewhere.
  await back(page);
  await movedIn(page, 1);
  await expect(button(page, 'TRANSPORT').getByRole('img', { name: 'Still running' })).toBeVisible();
  await context.setGeolocation(market);
  await settled(page);
  // A jump of the clock fires a due timer once at most, so it yields a single report, which must
  // have the newer position.
  await page.clock.fastForward(20_000);
  await expect.poll(() => reports.slice(1)).toEqual([market]);

  await button(page, 'TRANSPORT').click();
  await movedIn(page, 2);
  await expect(screen(page).getByText('The trip is running.')).toBeVisible();
  await expect(box(page, 'Ananya Hegde')).toBeVisible();
  await button(page, 'End the trip').click();
  await movedIn(page, 1);
  // A minute would be time for three more reports. The number stays at two, so the end has stopped
  // them.
  await page.clock.fastForward(60_000);
  await settled(page);
  expect(reports).toHaveLength(2);
  await button(page, 'TRANSPORT').click();
  // The end also clears the choice: the screen asks for route and trip again.
  await expect(screen(page).getByText('Choose the route and the trip')).toBeVisible();
});

/** Parents wait for the bus. */
async function agree(page: Page) {
  await expect(alert(page)).toContainText('Parents will no longer see where the bus is.');
  // The button on the screen of the bus has the same name, so this one is sought within the alert.
  await alert(page).getByRole('button', { name: 'End the trip' }).click();
}

// Each `leave` starts from the home with a trip running, agrees to end it and waits until the app
// has arrived elsewhere. Only then may the clock jump, or the count would be taken before the trip
// is over.
for (const { what, group, leave } of [
  {
    what: 'the sign-out',
    group: false,
    leave: async (page: Page) => {
      await button(page, 'Menu').click();
      await page.locator('ion-menu').getByText('Log out').click();
      await agree(page);
      await page.getByPlaceholder('User name').waitFor();
    },
  },
  {
    what: 'a switch to another institute',
    group: true,
    leave: async (page: Page) => {
      await button(page, 'Velo School North').click();
      await agree(page);
      await expect(toast(page)).toHaveText('Welcome to Velo School North');
    },
  },
]) {
  test(`a trip ends with ${what}`, async ({ openAs, openInGroup, page }) => {
    const reports = await watch(page, 'send-location/*');
    await page.clock.install();
    // Only an employee of several institutes has another one to switch to.
    await (group ? openInGroup : openAs)('employee');
    await prepareTrip(page);
    await button(page, 'Start the trip').click();
    // The first report must be in before the app is left. Otherwise the single one at the end
    // could have been sent after the trip.
    await expect.poll(() => reports).toHaveLength(1);
    await back(page);
    await movedIn(page, 1);
    await leave(page);
    await page.clock.fastForward(60_000);
    await settled(page);
    expect(reports).toHaveLength(1);
  });
}

test('a report that fails is told in a line, and the first one is sent until it is answered', async ({
  openAs,
  page,
}) => {
  // Within this test the name stands for an answer, not for the imported helper that refuses a
  // request.
  const refusal = { status: '400', message: 'The bus has left already.' };
  // One answer for each report, in turn: none at all, two refusals, and the end of the session.
  // There is no fifth, and the last check holds the number of reports to four.
  const answers = [
    (route: Route) => route.abort(),
    (route: Route) => route.fulfill({ json: refusal }),
    (route: Route) => route.fulfill({ json: refusal }),
    (route: Route) => route.fulfill({ json: { status: '401', message: 'It is over.' } }),
  ];
  const reports = await watch(page, 'send-location/*', (route) => answers.shift()!(route));
  await page.clock.install();
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  const trouble = screen(page).getByText('The last position did not arrive.');
  await expect(trouble).toBeVisible();
  await expect(alert(page)).toHaveCount(0);

  await page.clock.fastForward(20_000);
  // A refusal is an answer too. The line about the lost position goes, and since this was still
  // the report that starts the trip, the reason is told in an alert.
  await closeAlert(page, refusal.message);
  await expect(trouble).toHaveCount(0);
  await page.clock.fastForward(20_000);
  // The lost report was repeated with its trip, "S". After the refusal the third one goes without,
  // and although it is refused as well, no alert interrupts the attendant.
  await expect.poll(() => reports.map(({ trip }) => trip)).toEqual(['S', 'S', undefined]);
  await expect(alert(page)).toHaveCount(0);

  // The trip ends with the session.
  await page.clock.fastForward(20_000);
  await closeAlert(page, 'It is over.');
  await expect(page.getByPlaceholder('User name')).toBeVisible();
  await page.clock.fastForward(60_000);
  // The fourth answer has led back to the sign-in, and a whole minute later nothing more has been
  // sent.
  expect(reports).toHaveLength(4);
});

test('after a lost answer the box stays locked until the institute tells who is on board', async ({
  institute,
  openAs,
  page,
}) => {
  const child = institute.student('student');
  const [bus] = institute.records(makeFleet);
  await page.clock.install();
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  // The list of students must have come before its address is cut off below, or there would be no
  // box to tap.
  await settled(page);

  // She gets on, but neither the answer comes, nor the list.
  const marks = await watch(page, 'attendance', (route) => {
    // The institute takes the mark but the phone hears nothing of it. This is the case in which
    // sending it again would do harm, as a second mark lets the child off.
    bus.aboard.add(child);
    return route.abort();
  });
  const lists = await watch(page, 'route-students/*', (route) => route.abort());
  await box(page, child.fullName).click();
  await closeAlert(page, 'it may have arrived');
  // The box shows neither yes nor no and can't be tapped, and the count below leaves the child out
  // until a list settles it.
  await expect(box(page, child.fullName)).toBeChecked({ indeterminate: true });
  await expect(box(page, child.fullName)).toBeDisabled();
  await expect(screen(page).getByText('Some marks were not answered.')).toBeVisible();
  await expect(screen(page).getByRole('status').last()).toHaveText(/^0 of \d+ on board$/);
  // The screen goes on asking, also where the attendant has come back to it.
  const asked = lists.length;
  await page.clock.fastForward(5000);
  await expect.poll(() => lists.length).toBeGreaterThan(asked);
  await expect(alert(page)).toHaveCount(0);
  await back(page);
  await movedIn(page, 1);
  await button(page, 'TRANSPORT').click();
  await movedIn(page, 2);
  // The pattern must be the same text that `watch` has built, or its handler would stay and go on
  // cutting the lists off.
  await page.unroute('**/transport/route-students/*');
  await page.clock.fastForward(5000);
  await expect(box(page, child.fullName)).toBeEnabled();
  await expect(box(page, child.fullName)).toBeChecked();
  await expect(screen(page).getByRole('status').last()).toHaveText(/^1 of \d+ on board$/);
  // One mark in all: the box was settled by the list and not by sending again. Here the student
  // goes by the unique id, and `db_id` is 0.
  expect(marks).toEqual([{ user_id: 'E3001', ...lakeRoad, student_id: child.uniqueId, db_id: 0 }]);
  expect([...bus.aboard]).toEqual([child]);
});

test('no mark goes out before the institute knows of the trip', async ({ openAs, page }) => {
  // The handler reads the array that this very call returns. That works because no report is sent
  // before the trip starts. The first one fails, and from the second on they go through.
  const reports = await watch(page, 'send-location/*', (route) =>
    reports.length > 1 ? route.continue() : route.abort(),
  );
  const marks = await watch(page, 'attendance');
  await page.clock.install();
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  await expect(screen(page).getByText('The last position did not arrive.')).toBeVisible();
  // The tap is kept and the box locked, but nothing is posted: the start has not been answered
  // yet.
  await box(page, 'Vivaan Hegde').click();
  await expect(box(page, 'Vivaan Hegde')).toBeDisabled();
  expect(marks).toEqual([]);
  // The next report gets through, and the waiting mark follows by itself, without another tap.
  await page.clock.fastForward(20_000);
  await expect(box(page, 'Vivaan Hegde')).toBeEnabled();
  await expect(box(page, 'Vivaan Hegde')).toBeChecked();
  expect(marks).toHaveLength(1);
});

test('a mark that is refused is taken back, also after the trip', async ({ openAs, page }) => {
  // The first refusal comes at once. The second waits until the test lets it go, so that the trip
  // can end in between.
  const answers = [Promise.resolve(), Promise.withResolvers<void>()] as const;
  const marks = await watch(page, 'attendance', async (route) => {
    // `watch` has counted this request already, so 1 means the first mark.
    await (marks.length === 1 ? answers[0] : answers[1].promise);
    await refusal(route);
  });
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  // Without a network it does not leave the phone.
  await turn(page, 'offline');
  await box(page, 'Vivaan Hegde').click();
  await closeAlert(page, 'Check your network');
  await expect(box(page, 'Vivaan Hegde')).not.toBeChecked();
  await turn(page, 'online');
  await box(page, 'Ananya Hegde').click();
  await closeAlert(page, 'Not today.');
  await expect(box(page, 'Ananya Hegde')).toBeEnabled();
  await expect(box(page, 'Ananya Hegde')).not.toBeChecked();

  await box(page, 'Vivaan Hegde').click();
  // Two marks, though three boxes were tapped: the one without a network was never posted. The
  // second must be on its way before the trip is ended.
  await expect.poll(() => marks).toHaveLength(2);
  await button(page, 'End the trip').click();
  await movedIn(page, 1);
  answers[1].resolve();
  // The box is no longer on the screen, so the alert has to say whose mark was refused.
  await expect(alert(page)).toContainText('Vivaan Hegde');
  await closeAlert(page, 'Not today.');
});

test('a mark arrives before its attendant is logged out', async ({ institute, openAs, page }) => {
  const answer = await hold(page, '**/transport/attendance');
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  await box(page, 'Vivaan Hegde').click();
  await button(page, 'End the trip').click();
  await movedIn(page, 1);
  await button(page, 'Menu').click();
  // The trip is over, so no question about the parents comes up. What holds the sign-out back is
  // the mark without an answer.
  await page.locator('ion-menu').getByText('Log out').click();
  await expect(page.getByText('Please wait...')).toBeVisible();
  answer();
  await page.getByPlaceholder('User name').waitFor();
  // Read only after the sign-in screen has come, this shows that the mark was taken in before the
  // session ended.
  expect(institute.records(makeFleet)[0].aboard.size).toBe(1);
});

test('a mark that never went out is told before the sign-out', async ({ openAs, page }) => {
  // No report arrives, so the institute never learns of the trip and the mark is held back on the
  // phone.
  await watch(page, 'send-location/*', (route) => route.abort());
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  await box(page, 'Vivaan Hegde').click();
  await back(page);
  await movedIn(page, 1);
  await button(page, 'Menu').click();
  await page.locator('ion-menu').getByText('Log out').click();
  await agree(page);
  // After the question about the running trip comes a second alert with the name of the student,
  // for leaving now loses the mark for good.
  await expect(alert(page)).toContainText('Vivaan Hegde');
  await closeAlert(page, 'The server gave no answer.');
  await page.getByPlaceholder('User name').waitFor();
});

test('a mark on its way counts until a list has come that was asked for later', async ({
  institute,
  openAs,
  page,
}) => {
  const [bus] = institute.records(makeFleet);
  const answer = Promise.withResolvers<void>();
  const marks = await watch(page, 'attendance', async (route) => {
    // The institute hears of the mark only when the test lets it. A list that comes before that
    // still has the student off the bus.
    await answer.promise;
    await route.continue();
  });
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  await box(page, 'Vivaan Hegde').click();
  await expect.poll(() => marks).toHaveLength(1);
  // A second mark would let him get off.
  const isLocked = async () => {
    await expect(box(page, 'Vivaan Hegde')).toBeChecked();
    await expect(box(page, 'Vivaan Hegde')).toBeDisabled();
  };
  // Changing the route and back loads the list anew. It knows nothing of the mark, yet the box
  // must stay checked and locked. Leaving the screen and coming back is tried in the same way.
  await choose(page, 'Route', 'Lashkar Mohalla route');
  await expect(box(page, 'Vivaan Hegde')).toHaveCount(0);
  await choose(page, 'Route', 'Jayalakshmipuram route');
  await isLocked();
  await back(page);
  await movedIn(page, 1);
  await button(page, 'TRANSPORT').click();
  await movedIn(page, 2);
  await isLocked();
  answer.resolve();
  await expect(box(page, 'Vivaan Hegde')).toBeEnabled();
  await expect(box(page, 'Vivaan Hegde')).toBeChecked();
  // So does one whose successor has found no network.
  await turn(page, 'offline');
  // This tap would let him off, but it fails. The box must fall back to the mark that was
  // answered, not to the older list, which has him off the bus.
  await box(page, 'Vivaan Hegde').click();
  await closeAlert(page, 'Check your network');
  await expect(box(page, 'Vivaan Hegde')).toBeChecked();
  await turn(page, 'online');

  // Another phone lets him get off.
  bus.aboard.clear();
  await back(page);
  await movedIn(page, 1);
  // This list is asked for after the mark was answered, so it outweighs the mark and the box is
  // cleared.
  await button(page, 'TRANSPORT').click();
  await expect(box(page, 'Vivaan Hegde')).not.toBeChecked();
});

test('a trip that the app was closed in can go on', async ({ institute, openAs, page }) => {
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  await box(page, 'Vivaan Hegde').click();
  await expect(box(page, 'Vivaan Hegde')).toBeEnabled();
  // Loading the page again stands for closing the app: what is left of the trip is only what the
  // app has stored.
  await page.reload();
  await expect(alert(page)).toBeVisible();
  // It is closed again before anybody has read that.
  await page.reload();
  // The alert has come once more, so showing it is not enough to forget it. It has to be closed by
  // the attendant.
  await closeAlert(page, 'parents no longer see where the bus is');
  await button(page, 'TRANSPORT').click();
  await movedIn(page, 2);
  // Holds back the answer to the start, so that the mark has to wait while the list is cut off
  // below.
  const answer = await hold(page, '**/transport/send-location/*');
  await button(page, 'Start the trip').click();
  // He is on the bus already. While nobody knows that, nothing goes out.
  await page.route('**/transport/route-students/*', (route) => route.abort());
  await box(page, 'Vivaan Hegde').click();
  await expect(box(page, 'Vivaan Hegde')).toBeDisabled();
  answer();
  // The trip is known now, but who is on board is not. The waiting mark is given up and told
  // instead of being sent blindly.
  await closeAlert(page, 'The server gave no answer.');
  await page.unroute('**/transport/route-students/*');
  await box(page, 'Vivaan Hegde').click();
  await expect(box(page, 'Vivaan Hegde')).toBeEnabled();
  await expect(box(page, 'Vivaan Hegde')).toBeChecked();
  // He was on the bus from before the app was closed, and another mark would have let him off.
  // That he is still on board shows that the app looked at the list first.
  expect(institute.records(makeFleet)[0].aboard.size).toBe(1);
  await button(page, 'End the trip').click();
  await movedIn(page, 1);
  // A trip that was ended properly leaves nothing behind to tell at the next start.
  await page.reload();
  await expect(button(page, 'TRANSPORT')).toBeVisible();
  await expect(alert(page)).toHaveCount(0);
});

test('a trip begins without the marks of the one before', async ({ institute, openAs, page }) => {
  const child = institute.student('student');
  // This is the set of the bus itself and no copy, so the check at the end sees what both trips
  // have done to it.
  const [{ aboard }] = institute.records(makeFleet);
  await openAs('employee');
  await prepareTrip(page);
  await button(page, 'Start the trip').click();
  for (const name of ['Vivaan Hegde', child.fullName]) {
    await box(page, name).click();
    await expect(box(page, name)).toBeEnabled();
  }
  await button(page, 'End the trip').click();
  await movedIn(page, 1);
  // Keeps the second trip unknown to the institute while its boxes are looked at. Until then the
  // institute still has both students of the first trip on board.
  const answer = await hold(page, '**/transport/send-location/*');
  await prepareTrip(page);
  // Replaces the way to school that `prepareTrip` has chosen, so the second trip is the way back.
  await choose(page, 'Trip', 'To their homes');
  await button(page, 'Start the trip').click();
  // Also as long as the institute does not know of it.
  await expect(box(page, 'Vivaan Hegde')).not.toBeChecked();
  await box(page, child.fullName).click();
  await expect(box(page, child.fullName)).toBeDisabled();
  answer();
  await expect(box(page, child.fullName)).toBeEnabled();
  await expect(box(page, child.fullName)).toBeChecked();
  await expect(box(page, 'Vivaan Hegde')).not.toBeChecked();
  // Only the mark of the second trip is left. Had the tap been weighed against the first trip, it
  // would have let the child off.
  expect([...aboard].map(({ fullName }) => fullName)).toEqual([child.fullName]);
});

test('students who did not come can be asked for again', async ({ openAs, page }) => {
  // Stands before the screen is opened, so that choosing the route already fails to bring the
  // students.
  await page.route('**/transport/route-students/*', (route) => route.abort());
  await openAs('employee');
  await button(page, 'TRANSPORT').click();
  await movedIn(page, 2);
  await choose(page, 'Trip', 'To school');
  await screen(page).locator('ion-select', { hasText: 'Route' }).click();
  await alert(page).getByRole('radio').first().click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await closeAlert(page, 'Something');
  await button(page, 'Start the trip').click();
  // The start has asked for them once more.
  await closeAlert(page, 'Something');
  await page.unroute('**/transport/route-students/*');
  // The trip has started in spite of both failures, and the button fetches the list without
  // starting it anew.
  await button(page, 'Try again').click();
  await expect(box(page, 'Vivaan Hegde')).toBeVisible();
});

test('remarks that can not be made lead back to the running trip', async ({ openAs, page }) => {
  await page.route('**/transport/remark-types', (route) => route.abort());
  await openAs('employee');
  await button(page, 'TRANSPORT').click();
  await movedIn(page, 2);
  await choose(page, 'Trip', 'To school');
  // A trip can start without a route. Reports don't need one, only the list of who rides along
  // does.
  await button(page, 'Start the trip').click();
  await expect(screen(page).getByText('Choose the route to see who rides along.')).toBeVisible();
  await choose(page, 'Route', 'Jayalakshmipuram route');
  await button(page, 'Remark: Vivaan Hegde').click();
  await closeAlert(page, '');
  // A form without remarks to choose from would be of no use, so it closes by itself, and the trip
  // beneath goes on.
  await expect(popover(page)).toHaveCount(0);
  await expect(button(page, 'End the trip')).toBeVisible();
});

test.describe('a phone that does not tell where it is', () => {
  // Takes back the permission given at the top of the file, for this group alone.
  test.use({ permissions: [] });

  test('sends 0, 0 after ten seconds, and the attendant knows it', async ({ openAs, page }) => {
    const reports = await watch(page, 'send-location/*');
    await page.clock.install();
    await openAs('employee');
    await prepareTrip(page);
    await button(page, 'Start the trip').click();
    await settled(page);
    // While the phone still waits for a position, no report goes out.
    expect(reports).toEqual([]);
    await page.clock.fastForward(10_000);
    await expect(screen(page).getByText('This phone does not share its position.')).toBeVisible();
    // After ten seconds the first report goes out all the same, with 0 for both values. It still
    // names the trip, so the institute learns of the start.
    expect(reports).toEqual([{ trip: 'S', ...nowhere }]);
  });
});

test('an employee without a bus can start nothing', async ({ institute, openAs, page }) => {
  // The first bus is the one of the employee who signs in. It is taken out before that, so the app
  // never sees it.
  institute.records(makeFleet).shift();
  await openAs('employee');
  await button(page, 'TRANSPORT').click();
  await expect(screen(page).getByText('No bus is assigned to you.')).toBeVisible();
  await expect(button(page, 'Start the trip')).toHaveCount(0);
});

test('where buses have no routes, students of all buses can be marked', async ({
  institute,
  openAs,
  page,
}) => {
  const marks = await watch(page, 'attendance');
  await openAs('employee', { school: 'tresk' });
  await button(page, 'TRANSPORT').click();
  await movedIn(page, 2);
  await button(page, 'Start the trip').click();
  // The name must match whole, because the button for a remark has the name of the student in it
  // too.
  await screen(page).getByRole('button', { name: 'Ananya Hegde', exact: true }).click();
  await expect(popover(page)).toContainText('Class 8');
  await closePopover(page);

  await button(page, 'Add a student').click();
  await choose(page, 'Bus', 'Bus 2');
  await choose(page, 'Student', 'Advik Pillai');
  await expect(popover(page).locator('app-student-view')).toContainText('Velo Public School');
  // Another bus has other students.
  await choose(page, 'Bus', 'Bus 3');
  await expect(popover(page).locator('app-student-view')).toHaveCount(0);
  await choose(page, 'Bus', 'Bus 2');
  await choose(page, 'Student', 'Advik Pillai');
  await popover(page).getByRole('button', { name: 'Save' }).click();
  // He is listed under Bus 2 but gets on the bus of the attendant, and that is the one the message
  // names.
  await closeAlert(page, 'Advik has got on Bus 1.');
  await expect(popover(page)).toHaveCount(0);
  const { recordId } = institute.students.find(({ fullName }) => fullName === 'Advik Pillai')!;
  // Without routes the student goes by the record id, in both fields. With routes it was the
  // unique id and a `db_id` of 0.
  expect(marks).toEqual([{ user_id: 'E3001', ...lakeRoad, student_id: recordId, db_id: recordId }]);

  // When the answer is lost, another "Save" could let him off again.
  await page.route('**/transport/attendance', (route) => route.abort());
  await button(page, 'Add a student').click();
  await choose(page, 'Bus', 'Bus 2');
  await choose(page, 'Student', 'Advik Pillai');
  await popover(page).getByRole('button', { name: 'Save' }).click();
  await closeAlert(page, 'it may have arrived');
  // The form closes even though the outcome is unknown, so that "Save" can't be tapped a second
  // time.
  await expect(popover(page)).toHaveCount(0);
});

/**
 * The head of an answer that went well. Cases and tests below add their own data to it.
 */
const there = { status: '200', message: '' };
// Each case replaces a single answer, and the rest comes from the model institute. A position of
// zeros counts as none, whether written as text or as a number. Where `link` is left out, the
// screen must offer no link.
for (const { when, replies, shows, link } of [
  {
    when: 'the child has no bus',
    replies: { 'bus/*/*': { status: '400', message: '' } },
    shows: 'Your child has no seat in a bus.',
  },
  {
    when: 'the bus has sent no position',
    replies: { 'location/*/*': { ...there, data: { latitude: '0', longitude: 0 } } },
    shows: 'The bus has not reported its position yet.',
  },
  {
    when: 'nobody drives the bus',
    replies: { 'driver/*/*': { status: '400', message: '' } },
    shows: 'The bus has not reported its position yet.',
  },
  {
    when: 'the address lacks its parts',
    replies: { reverse: { address: { road: 'Mill Road', village: 'Hebbal' } } },
    shows: 'Mill Road Hebbal',
    link: 'maps://?q=12.3201,76.6268',
  },
]) {
  test(`a parent reads "${shows}" when ${when}`, async ({ openAs, page }) => {
    for (const [path, json] of Object.entries(replies)) {
      // The star at the end lets the pattern match an address with a query behind it, as "reverse"
      // may have.
      await page.route(`**/{transport,addresses}/${path}*`, (route) => route.fulfill({ json }));
    }
    const ios = { platform: 'ios', packageName: 'velo', version: '1' } as const;
    await openAs('parent', { playPhone: ios });
    await button(page, 'TRANSPORT').click();
    // The whole text must match, so an address with only a road and a village may show no gaps or
    // stray words for the other parts.
    await expect(screen(page).getByText(shows, { exact: true })).toBeVisible();
    const links = screen(page).getByRole('link');
    if (link) await expect(links).toHaveAttribute('href', link);
    else await expect(links).toHaveCount(0);
  });
}

// An iPad calls itself a Macintosh in its browser, so the app can't rely on the word "iPad" to
// choose the link for the maps.
for (const [device, system] of [
  ['iPhone', 'iPhone; CPU iPhone OS 17_4 like Mac OS X'],
  ['iPad', 'Macintosh; Intel Mac OS X 10_15_7'],
]) {
  test.describe(`in the browser of an ${device}`, () => {
    test.use({ userAgent: `Mozilla/5.0 (${system})` });

    test('a parent opens the place of the bus in its map app', async ({ openAs, page }) => {
      await openAs('parent');
      await button(page, 'TRANSPORT').click();
      await expect(screen(page).getByRole('link')).toHaveAttribute('href', /^maps:/);
    });
  });
}

test('the office sees routes, seats, reports and cancelled trips', async ({ openAs, page }) => {
  await openAs('admin');
  await button(page, 'TRANSPORT REPORT').click();
  await movedIn(page, 2);
  // Opening a bus without a network must end in an alert and leave the list as it is, so that the
  // same card can be tapped again afterwards.
  await turn(page, 'offline');
  await cards(page).first().click();
  await closeAlert(page, 'Check your network and try after some time.');
  await turn(page, 'online');
  await cards(page).first().click();
  await movedIn(page, 3);
  await button(page, 'Lashkar Mohalla route').click();
  await movedIn(page, 4);
  await expect(screen(page).getByText('Morning : 07:20')).toBeVisible();
  await screen(page).getByRole('tab', { name: 'Students' }).click();
  await expect(screen(page).getByRole('link').first()).toHaveAttribute('href', /^tel:\+91\d{10}$/);
  // They are seats of the whole bus.
  await expect(slide(page).getByRole('heading')).toHaveText('Bus 1, all routes');
  await back(page);
  await movedIn(page, 3);
  await back(page);
  await movedIn(page, 2);

  await screen(page).getByRole('tab', { name: 'Reports' }).click();
  await expect(cards(page)).toHaveCount(3);
  // Begins after the first reports have come, so the array holds only what the changes below ask
  // for.
  const asked = await watch(page, 'report');
  const [start, end] = await screen(page)
    .locator('app-period-fields')
    .first()
    .locator('input')
    .all();
  const today = await end.inputValue();
  // The last day is today, so this first day lies after it. The app says so, asks for nothing and
  // keeps the three cards.
  await start.fill('2100-01-01');
  await expect(toast(page)).toHaveText('The first day must not be after the last.');
  await expect(cards(page)).toHaveCount(3);
  expect(asked).toEqual([]);
  await choose(page, 'Report', 'Washing');
  // Choosing another kind of report asks at once, with the two days just as they stand in the
  // fields.
  await expect.poll(() => asked).toMatchObject([{ start_date: '2100-01-01', end_date: today }]);
  await start.fill(today);
  await choose(page, 'Report', 'Remarks');
  await expect(screen(page).getByText('Forgot something: a blue bottle')).toBeVisible();
  await screen(page).getByRole('tab', { name: 'Cancelled' }).click();
  await expect(cards(page)).toContainText(['Flat tyre']);
});

test('a guardian’s number is dialled with a single "+"', async ({ openAs, openScreen, page }) => {
  const seat = { seat_no: '1', stu_photo: '/data/stu_images/no-photo.png', gender: 'Female' };
  const school = { dep_course: 'Class 8', course_batch: 'A', institute: 'Velo', stop_name: 'Lake' };
  // One number is text and has its "+", the other is a plain number without it. Both must end up
  // with one "+" in the link.
  const numbers = ['+919000000001', 919000000002];
  await openAs('admin');
  // The screen is handed its data on opening, in the form in which the list before it would pass
  // it on.
  await openScreen('AdminStopSummaryPage', {
    data: {
      ...{ route_name: 'North', area: '', student_type: '', stops: [] },
      ...{ no_of_stops: '0', emp_count: '0', student_count: '2' },
    },
    data1: {
      ...there,
      students: numbers.map((guardian_mobile_no) => ({
        ...{ ...seat, ...school, student_name: 'Asha', guardian_mobile_no },
      })),
    },
  });
  await screen(page).getByRole('tab', { name: 'Employees' }).click();
  await expect(screen(page).getByText('There are no employees.')).toBeVisible();
  await screen(page).getByRole('tab', { name: 'Students' }).click();
  const links = screen(page).getByRole('link');
  await expect(links.first()).toHaveAttribute('href', 'tel:+919000000001');
  await expect(links.last()).toHaveAttribute('href', 'tel:+919000000002');
  await expect(screens(page)).toHaveCount(2);
});

test('a list with gaps shows what it has', async ({ openAs, page }) => {
  const bus = { id: '3', vehicle_no: 'KA 1', vehicle_code: 'Bus 9', maximum_capacity: '30' };
  // The empty record stands where a list of stops would be, so a screen that walks through it as a
  // list would break.
  const route = { route_name: 'North', area: '', student_type: '', stops: {} };
  // Such a list comes as a record.
  const details = { 3: { ...bus, route_details: { route: { 2: route } } } };
  // Bus and route stand under the keys 3 and 2, with nothing at 0. The test only has to get
  // through: each `movedIn` waits for one more screen, up to the fourth, which would not open if
  // the records were read by place.
  await page.route('**/transport/fleet/*', (reply) =>
    reply.fulfill({ json: { ...there, details } }),
  );
  await openAs('admin');
  await button(page, 'TRANSPORT REPORT').click();
  await movedIn(page, 2);
  await button(page, 'Bus 9').click();
  await movedIn(page, 3);
  await button(page, 'North').click();
  await movedIn(page, 4);
});
