/*
 * Plays a teacher who takes attendance, with and without a network, and checks what reaches the
 * institute. The section fixture signs in, waits until the lists are on the phone and opens the
 * first class; tests that need another start do these steps themselves. From there marks go from
 * the list into what waits on the phone, and on to the attendance book, which absentees reads. A
 * colleague's change is written into that book directly, behind the app's back. The order of going
 * offline, removing routes and going online matters, because what waits is sent as soon as it can
 * be.
 */
import type { Page } from '@playwright/test';
import { type Mark, attendanceBook } from '../institute/model/attendance.ts';
import type { Section } from '../institute/model/classes.ts';
import { day } from '../institute/model/dates.ts';
import type { Institute } from '../institute/model/institute.ts';
import { makeMenus } from '../institute/model/menus.ts';
import type { Student } from '../institute/model/people.ts';
import type {
  AttendanceSubmission,
  StudentListRequest,
} from '../src/services/attendance-provider.ts';
import { test as base, expect, signIn } from './app.ts';
import { killable } from './killed-browser.ts';
import {
  alert,
  back,
  choose as chooseIn,
  closeAlert,
  closePopover,
  hold,
  popover,
  settled,
  stored,
  toast,
  turn,
} from './page.ts';

const list = (page: Page) => page.locator('app-emp-attendance-stu-list');
/**
 * A ticked box means present, so one click on it marks the student absent and a second one takes
 * that back.
 */
const box = (page: Page, name: string) => list(page).getByRole('checkbox', { name });
const openDetails = (page: Page, name: string) =>
  list(page)
    .getByRole('button', { name: `Details: ${name}` })
    .click();
const done = (page: Page) => popover(page).getByRole('button', { name: 'Done' });
const classes = (page: Page) => page.locator('app-emp-create-attendance');
/**
 * One entry for each submission that the phone still keeps and the institute has not accepted.
 */
const waiting = (page: Page) => classes(page).locator('app-waiting-attendance li');
const submit = (page: Page) => list(page).getByRole('button', { name: 'Submit' }).click();
const leave = (page: Page) => list(page).getByRole('button', { name: 'Back', exact: true }).click();

/** The demo teacher's classes. Nobody has taken their attendance today. */
const classesOf = (institute: Institute) => institute.sectionsOf(institute.employee('employee'));
const namesOf = ({ students }: Section) => students.map(({ fullName }) => fullName);

/** Who is away today as the institute knows it; nothing before somebody took the attendance. */
function absentees(institute: Institute, section: Section) {
  const book = attendanceBook(institute);
  // Keeps two cases apart: undefined means that nobody took the attendance, an empty list that it
  // was taken and nobody is absent.
  if (!book.isTaken(section, day())) return undefined;
  return section.students.flatMap((student) => {
    const { absent, reason } = book.markOf(student, day())!;
    // With a reason this gives "Asha afternoon Dentist". Without one the join leaves a blank at
    // the end, which trim removes to get "Asha all day".
    return absent === 'no' ? [] : [[student.fullName, absent, reason].join(' ').trim()];
  });
}

/** Opens the classes, and waits until all of them are on the phone. */
async function openClasses(page: Page, count = 6) {
  await page.getByRole('button', { name: 'TAKE ATTENDANCE' }).click();
  // Before anything is written the store holds nothing, which counts as an empty list here instead
  // of breaking the parser.
  const kept = async () => JSON.parse((await stored(page, 'offlineStuData')) ?? '[]') as unknown[];
  // Tests that go offline depend on this wait, since a list that had not arrived yet could not be
  // opened then.
  await expect.poll(async () => (await kept()).length).toBe(count);
}

async function openList(page: Page, section: Section) {
  // Fits a class that leads straight to its list. Once a class shows as taken, another button
  // stands in between, and changeList is needed.
  await chooseToday(page, section);
  await expect(list(page).getByRole('listitem').first()).toBeVisible();
}

async function chooseToday(page: Page, { course, name }: Section) {
  await chooseIn(classes(page).locator('app-choice-field'), `${course.name}(${name})`);
  // The current date is the day marked with aria-current.
  await classes(page).locator('[aria-current]').click();
}

/** The list of a class that somebody has taken today. */
async function changeList(page: Page, section: Section) {
  await chooseToday(page, section);
  await page.getByRole('button', { name: 'Change attendance' }).click();
  await expect(list(page).getByRole('listitem').first()).toBeVisible();
}

/** Gathers what is submitted, by class and number of absentees. */
function watchSubmissions(page: Page) {
  // Counts what the page tries to send, whether or not it is answered. The array holds the
  // absentees, so a class with nobody absent gives a 0.
  const sent: [batch: string, absent: number][] = [];
  page.on('request', (request) => {
    if (!request.url().includes('/attendance/create')) return;
    const { batch_id, array } = request.postDataJSON() as AttendanceSubmission;
    sent.push([batch_id, array.length]);
  });
  return sent;
}

/**
 * Runs for the tests that ask for section. Those that have to change the institute or the replies
 * before the app opens leave it out and sign in themselves.
 */
const test = base.extend<{ section: Section }>({
  /** A class whose list is open. */
  section: async ({ institute, openAs, page }, use) => {
    const [section] = classesOf(institute);
    await openAs('employee');
    await openClasses(page);
    await openList(page, section);
    await use(section);
  },
});

test('what is marked reaches the institute, and the list shows it again', async ({
  institute,
  page,
  section,
}) => {
  const [first, second, third] = namesOf(section);
  // The first student becomes absent. The third is clicked twice and must end up present again.
  await box(page, first).click();
  await box(page, third).click();
  await box(page, third).click();
  await openDetails(page, second);
  await popover(page).getByRole('checkbox', { name: 'Half day' }).click();
  // Half a day without a morning or an afternoon is incomplete, so the details stay open and say
  // so.
  await done(page).click();
  await expect(page.getByText('Choose morning or afternoon.')).toBeVisible();
  await popover(page).getByRole('radio', { name: 'Afternoon' }).click();
  await popover(page).getByLabel('Reason').fill('Dentist');
  // A double tap reaches nobody behind it.
  const { x, y } = (await done(page).boundingBox())!;
  // Clicks by position, because the second click of the double tap has to hit the same spot after
  // the button is gone.
  await page.mouse.click(x + 40, y + 20);
  await expect(popover(page)).toHaveCount(0);
  // If this click reached the list behind, the details of whoever stands there would open.
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  await expect(popover(page)).toHaveCount(0);
  // Of 13 students, one is away all day and one in the afternoon. Half a day counts among the
  // absent, which leaves 11.
  await expect(list(page).getByRole('status')).toHaveText('11 present 2 absent');

  await submit(page);
  await expect(alert(page)).toContainText('is saved');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(list(page)).toHaveCount(0);
  const away = [`${first} all day`, `${second} afternoon Dentist`];
  expect(absentees(institute, section)).toEqual(away);

  // The details of who is absent already start from what is noted, and leave them absent.
  await changeList(page, section);
  await expect(box(page, first)).not.toBeChecked();
  await expect(list(page).getByText('Absent in the afternoon: Dentist')).toBeVisible();
  await openDetails(page, second);
  await expect(popover(page).getByRole('radio', { name: 'Afternoon' })).toBeChecked();
  // Closes the details without a change. If they started from empty fields instead of what is
  // noted, this would overwrite the afternoon and its reason.
  await done(page).click();
  await expect(popover(page)).toHaveCount(0);
  await submit(page);
  await expect(alert(page)).toContainText('is saved');
  expect(absentees(institute, section)).toEqual(away);
});

test('without a network all is kept, and sent in order once it returns', async ({
  context,
  institute,
  page,
  section: one,
}) => {
  const [, other] = classesOf(institute);
  const [first, second] = namesOf(one);
  // Watches from before the network goes, to show further down that this page sent nothing.
  const sent = watchSubmissions(page);
  await turn(page, 'offline');
  await box(page, first).click();
  await submit(page);
  await expect(list(page)).toHaveCount(0);
  await openList(page, other);
  await submit(page);
  await expect(list(page)).toHaveCount(0);
  // What waits shows again, and can be changed.
  await openList(page, one);
  await expect(box(page, first)).not.toBeChecked();
  await box(page, second).click();
  // The second submission of this class takes the place of the first, which had one absentee. It
  // now stands behind the other class.
  await submit(page);
  await expect(list(page)).toHaveCount(0);
  expect(sent).toEqual([]);

  // The address has to be read while the page is still open.
  const address = page.url();
  await page.close();
  const reopened = await context.newPage();
  // Starts watching before the page loads, because sending begins as soon as the app is up.
  const sentLater = watchSubmissions(reopened);
  await reopened.goto(address);
  await expect.poll(() => absentees(institute, one)?.length).toBe(2);
  // Another return of the network must not send anything again.
  await turn(reopened, 'online');
  await settled(reopened);
  // The other class comes first, with nobody absent, then the corrected one with two. A third
  // entry would mean that the replaced submission went out as well.
  expect(sentLater).toEqual([
    [String(other.id), 0],
    [String(one.id), 2],
  ]);
  expect(absentees(institute, other)).toEqual([]);
});

killable(
  'a browser that is killed loses nothing, and sends nothing twice',
  async ({ demo, institute, killAndReopen, openAs, page }) => {
    const [one, other] = classesOf(institute);
    const [student] = namesOf(one);
    const [left] = namesOf(other);
    await openAs('employee');
    await openClasses(page);
    // Browsers take their time to write down who is signed in.
    await page.waitForTimeout(6000);
    await turn(page, 'offline');
    await openList(page, one);
    await box(page, student).click();
    await submit(page);
    await expect(list(page)).toHaveCount(0);
    await turn(page, 'online');
    await expect.poll(() => absentees(institute, one)).toEqual([`${student} all day`]);
    // The phone must have noted that the submission arrived, or sending it again after the kill
    // would be justified.
    await expect(waiting(page)).toHaveCount(0);
    await openList(page, other);
    // This mark is not submitted. It shows that marks survive the kill as well.
    await box(page, left).click();
    await expect(box(page, left)).not.toBeChecked();
    // A moment later it is written down.
    await page.waitForTimeout(500);

    const reopened = await killAndReopen();
    // Empties the class in the book. If the reopened app sent its old submission again, the
    // student would be back among the absentees at the end.
    attendanceBook(institute).take(one, day(), new Map());
    await reopened.goto(demo.url);
    await openClasses(reopened);
    await openList(reopened, other);
    await expect(box(reopened, left)).not.toBeChecked();
    expect(absentees(institute, one)).toEqual([]);
  },
);

/** Without a network, one student is absent in what waits, and another is marked over that. */
async function markOverWaiting(page: Page, section: Section) {
  // Ends without a network and with the list still open: the first student's absence is submitted
  // and waits, the second's is marked but not submitted.
  const [first, second] = namesOf(section);
  await turn(page, 'offline');
  await box(page, first).click();
  await submit(page);
  await openList(page, section);
  await box(page, second).click();
  return [first, second];
}

test('marks made over what waits stay when it is sent', async ({ institute, page, section }) => {
  const [first, second] = await markOverWaiting(page, section);
  await leave(page);
  await turn(page, 'online');
  // The second student must not be sent along, because that mark was not submitted.
  await expect.poll(() => absentees(institute, section)).toEqual([`${first} all day`]);
  await expect(waiting(page)).toHaveCount(0);
  // The class counts as taken now, so the way to its list leads over "Change attendance".
  await changeList(page, section);
  await expect(box(page, first)).not.toBeChecked();
  // This mark exists on the phone alone. The list that comes back from the institute must not
  // replace it.
  await expect(box(page, second)).not.toBeChecked();
});

/** Another teacher takes the class today; without names everybody is there. */
function takeMeanwhile(institute: Institute, section: Section, ...away: Student[]) {
  // Written straight into the book, so the app learns of it when it next asks the institute.
  const mark: Mark = { absent: 'all day', reason: '', isLate: false };
  const marks = away.map(({ uniqueId }) => [uniqueId, mark] as const);
  attendanceBook(institute).take(section, day(), new Map(marks));
}

/** Ends the app and starts it again. */
async function restart(page: Page) {
  // The new page shares the context and with it what the phone has stored. Routes and watchers set
  // on the old page do not come along.
  const [address, context] = [page.url(), page.context()];
  await page.close();
  const reopened = await context.newPage();
  await reopened.goto(address);
  return reopened;
}

for (const { answer, stays } of [
  { answer: 'Send yours', stays: 'own' },
  { answer: 'Keep what is there', stays: 'theirs' },
]) {
  test(`what waited replaces a colleague's only when wanted: ${answer}`, async ({
    institute,
    page,
    section,
  }) => {
    // Two different students, so that the final list tells whose version won.
    const [own, theirs] = section.students;
    await turn(page, 'offline');
    await box(page, own.fullName).click();
    await submit(page);
    await expect(list(page)).toHaveCount(0);
    takeMeanwhile(institute, section, theirs);

    // Both versions are in view, and put off, it goes on waiting.
    const reopened = await restart(page);
    const question = alert(reopened);
    await expect(question).toContainText('This class was taken meanwhile');
    await expect(question).toContainText(`Absent: ${theirs.fullName}`);
    await expect(question).toContainText(`Absent: ${own.fullName}`);
    await question.getByRole('button', { name: 'Decide later' }).click();
    // The network goes and returns, which would normally send what waits. Having put the question
    // off, the teacher is not asked again.
    await turn(reopened, 'offline');
    await turn(reopened, 'online');
    await reopened.waitForTimeout(500);
    await expect(question).toHaveCount(0);
    expect(absentees(institute, section)).toEqual([`${theirs.fullName} all day`]);

    await reopened.getByRole('button', { name: 'TAKE ATTENDANCE' }).click();
    // The entry itself brings the question back, so putting it off does not leave the submission
    // stuck.
    await waiting(reopened).getByRole('button', { name: 'Choose' }).click();
    await question.getByRole('button', { name: answer }).click();
    await expect(waiting(reopened)).toHaveCount(0);
    const left = stays === 'own' ? own : theirs;
    // Exactly one student is expected: the versions replace each other and are never merged.
    expect(absentees(institute, section)).toEqual([`${left.fullName} all day`]);
  });
}

test('"Send now" tells when nothing gets through', async ({ institute, page, section }) => {
  const sendNow = classes(page).getByRole('button', { name: 'Send now' });
  await turn(page, 'offline');
  await submit(page);
  await sendNow.click();
  await expect(toast(page)).toContainText('Check your network');
  // Refusing the list of students is enough to stop the sending, since the app looks at what the
  // institute has before it submits. The route must stand before the network returns, or the
  // submission would go out at once.
  await page.route('**/attendance/students/*', (route) => route.abort());
  await turn(page, 'online');
  await sendNow.click();
  await expect(toast(page)).toContainText('Something went wrong');
  await page.unroute('**/attendance/students/*');
  await sendNow.click();
  await expect(waiting(page)).toHaveCount(0);
  // The empty list, unlike undefined, shows that the submission did arrive.
  expect(absentees(institute, section)).toEqual([]);
});

test('what was refused goes out only when it is wanted, and asks too', async ({
  institute,
  page,
  section,
}) => {
  const json = { status: 400, message: 'The day is closed.' };
  await page.route('**/attendance/create/*', (route) => route.fulfill({ json }));
  // Nothing was marked, so this submission says that everybody is there. The colleague's version
  // below has one absentee and can be told from it.
  await submit(page);
  await closeAlert(page, 'The day is closed.');
  await leave(page);
  takeMeanwhile(institute, section, section.students[0]);

  // The refusing route stays behind with the old page, so a submission from here on would be
  // accepted.
  const reopened = await restart(page);
  const sent = watchSubmissions(reopened);
  await reopened.getByRole('button', { name: 'TAKE ATTENDANCE' }).click();
  await expect(waiting(reopened)).toContainText('The day is closed.');
  // Leaves time for something to happen by itself. Neither a question nor a submission may come
  // from a refused entry.
  await reopened.waitForTimeout(500);
  await expect(alert(reopened)).toHaveCount(0);
  await classes(reopened).getByRole('button', { name: 'Send now' }).click();
  await expect(alert(reopened)).toContainText('This class was taken meanwhile');
  // Still nothing has gone out: the question comes before the submission and not after it.
  expect(sent).toEqual([]);
  await alert(reopened).getByRole('button', { name: 'Send yours' }).click();
  await expect(waiting(reopened)).toHaveCount(0);
  // The teacher's version without absentees has replaced the colleague's, which had one.
  expect(absentees(institute, section)).toEqual([]);
});

test('a list that somebody else has taken while it stood open asks', async ({
  institute,
  page,
  section,
}) => {
  const [own] = section.students;
  await box(page, own.fullName).click();
  // Everybody is there, as the list still says: only that it was taken is new.
  takeMeanwhile(institute, section);
  await submit(page);
  // The alert describes the colleague's version, in which nobody is absent.
  await expect(alert(page)).toContainText('Nobody absent');
  // Until the teacher answers, the book keeps what the colleague wrote.
  expect(absentees(institute, section)).toEqual([]);
  await alert(page).getByRole('button', { name: 'Send yours' }).click();
  await expect.poll(() => absentees(institute, section)).toEqual([`${own.fullName} all day`]);
});

test('what arrived without an answer is no change of somebody else', async ({
  institute,
  page,
  section,
}) => {
  const [first, second] = section.students;
  await box(page, first.fullName).click();
  // The institute stores the marks, but the connection breaks before the reply. The app cannot
  // know whether they arrived.
  await page.route('**/attendance/create/*', (route) => {
    takeMeanwhile(institute, section, first);
    return route.abort();
  });
  await submit(page);
  await closeAlert(page, 'sent by itself');
  // First offline, then without the route: the other way round, the waiting submission could go
  // out before the correction is made.
  await turn(page, 'offline');
  await page.unroute('**/attendance/create/*');
  await openList(page, section);
  await box(page, second.fullName).click();
  await submit(page);
  await expect(list(page)).toHaveCount(0);
  await turn(page, 'online');
  // The book holds just what the phone had sent, the first student's absence. The app takes this
  // for its own work and sends the correction without a question.
  await expect.poll(() => absentees(institute, section)?.length).toBe(2);
  await expect(alert(page)).toHaveCount(0);
});

for (const isTakenSince of [false, true]) {
  test(`a correction of what went out by itself ${
    isTakenSince ? 'asks once a colleague has taken the class' : 'is no change of somebody else'
  }`, async ({ institute, page, section }) => {
    const [first, second] = await markOverWaiting(page, section);
    await turn(page, 'online');
    await expect.poll(() => absentees(institute, section)).toEqual([`${first} all day`]);
    // After the waiting submission arrived, a colleague notes that everybody is there. The open
    // list still builds on the earlier state.
    if (isTakenSince) takeMeanwhile(institute, section);
    await submit(page);
    await expect(alert(page)).toContainText(
      isTakenSince ? 'This class was taken meanwhile' : 'is saved',
    );
    const corrected = [`${first} all day`, `${second} all day`];
    // With a colleague in between, the book stays empty until the question is answered. Otherwise
    // the correction goes through with both students.
    expect(absentees(institute, section)).toEqual(isTakenSince ? [] : corrected);
  });
}

test('a correction of what never went out asks, though a colleague has sent the same', async ({
  institute,
  page,
  section,
}) => {
  await turn(page, 'offline');
  // This first version, with nobody absent, never leaves the phone, because the correction below
  // replaces it while there is no network.
  await submit(page);
  await openList(page, section);
  await box(page, section.students[0].fullName).click();
  await submit(page);
  // The colleague's version equals that first one. Equal content alone must not make the app
  // believe that it was its own, as nothing had been sent.
  takeMeanwhile(institute, section);
  await turn(page, 'online');
  await expect(alert(page)).toContainText('This class was taken meanwhile');
  expect(absentees(institute, section)).toEqual([]);
});

test('marks made without a network stay, also of a class that was taken before', async ({
  institute,
  page,
  section,
}) => {
  const [first, second] = namesOf(section);
  await box(page, first).click();
  await submit(page);
  // The class is taken now, with the first student absent. What follows is a change to a list that
  // the institute already has.
  await closeAlert(page, 'is saved');
  await turn(page, 'offline');
  // It leads to the list that the phone keeps.
  await openList(page, section);
  await expect(box(page, first)).not.toBeChecked();
  await box(page, second).click();
  await leave(page);

  const reopened = await restart(page);
  await reopened.getByRole('button', { name: 'TAKE ATTENDANCE' }).click();
  await changeList(reopened, section);
  await expect(box(reopened, first)).not.toBeChecked();
  await expect(box(reopened, second)).not.toBeChecked();
  // The second student's absence was not submitted, so the restart with a network must keep it on
  // the phone and not send it.
  expect(absentees(institute, section)).toEqual([`${first} all day`]);
});

test("with something waiting, Android's back button only hides the app", async ({
  institute,
  openAs,
  page,
}) => {
  await page.route('**/store/apps/**', (route) => route.abort());
  const playPhone = { platform: 'android', version: '1.0', packageName: 'velo.test' } as const;
  // In a Cordova app the back button arrives as this event on the document.
  const pressBack = () => page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  await openAs('employee', { playPhone });
  await openClasses(page);
  await openList(page, classesOf(institute)[0]);
  // With nothing waiting, the button goes back from the list to the classes.
  await pressBack();
  await expect(list(page)).toHaveCount(0);

  await turn(page, 'offline');
  await openList(page, classesOf(institute)[0]);
  await submit(page);
  await expect(list(page)).toHaveCount(0);
  // Now a submission waits and the classes are on top. They have to stay where they are instead of
  // the app being left.
  await pressBack();
  await settled(page);
  await expect(page.locator('app-emp-create-attendance')).toBeVisible();
});

for (const isAsked of [true, false]) {
  test(`marks that were not submitted ${
    isAsked ? 'go with whoever agrees' : 'stay when a session ends by itself'
  }`, async ({ page, section }) => {
    const [student] = namesOf(section);
    await box(page, student).click();
    await leave(page);
    await classes(page).getByRole('button', { name: 'Back', exact: true }).click();
    // Logging out by hand names the class whose marks would be lost and asks. A session that the
    // server ends with status 401 gives no such choice, so the marks are kept.
    if (isAsked) {
      await page.getByRole('button', { name: 'Menu' }).click();
      await page.locator('ion-menu').getByRole('button', { name: 'Log out' }).click();
      await expect(alert(page)).toContainText(`${section.course.name}(${section.name})`);
      await alert(page).getByRole('button', { name: 'Log out' }).click();
    } else {
      const json = { status: 401, message: 'Please log in again.' };
      await page.route('**/notifications/*', (route) => route.fulfill({ json }));
      await page.getByRole('button', { name: 'NOTIFICATION' }).click();
      await closeAlert(page, 'Please log in again.');
    }
    await signIn(page, 'employee');
    await openClasses(page);
    await openList(page, section);
    // A ticked box means that the mark is gone: after an agreed logout the student is present
    // again, after an ended session still absent.
    await expect(box(page, student)).toBeChecked({ checked: isAsked });
  });
}

for (const { who, name, at } of [
  { who: 'another teacher of the class', name: 'E3035', at: '' },
  { who: 'the same number at another institute', name: 'employee', at: 'x' },
]) {
  test(`what waits is not sent by ${who}`, async ({ demo, domain, institute, page, section }) => {
    await turn(page, 'offline');
    await submit(page);
    await expect(list(page)).toHaveCount(0);

    const elsewhere = domain + at;
    demo.institute(elsewhere).records(makeMenus).Employee.welcome_meesage.welcome_message = null;
    // Keeps the submission waiting although the network is back, which changing the user needs.
    await page.route('**/attendance/create/*', (route) => route.abort());
    await turn(page, 'online');
    await changeUser(page, name, elsewhere, true);
    await page.unroute('**/attendance/create/*');
    // Watches from the moment the other user is signed in. Going offline and online again gives
    // the app an occasion to send.
    const sent = watchSubmissions(page);
    await turn(page, 'offline');
    await turn(page, 'online');
    await settled(page);
    expect(sent).toEqual([]);

    // The keyboard adds a blank, and a capital.
    await changeUser(page, 'employee', `${domain.toUpperCase()} `, false);
    // The domain typed in capitals and with a blank is still the same institute, so the submission
    // goes out, and just once.
    await expect.poll(() => sent.length).toBe(1);
    await expect.poll(() => absentees(institute, section)).toEqual([]);
  });
}

/** Whoever leaves attendance behind is asked. */
async function changeUser(page: Page, name: string, domain: string, isAsked: boolean) {
  // A reload keeps the page object, so routes and watchers set by the caller go on working.
  await page.reload();
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.locator('ion-menu').getByRole('button', { name: 'Log out' }).click();
  if (isAsked) {
    await expect(alert(page)).toContainText('Attendance is not sent yet');
    await alert(page).getByRole('button', { name: 'Log out' }).click();
  }
  await page.getByPlaceholder('User name').waitFor();
  // After logging out the app asks for the user name. The reload leads to the question for the
  // domain.
  await page.reload();
  await page.getByPlaceholder('Domain name').fill(domain);
  await page.getByRole('button', { name: 'Continue' }).click();
  await signIn(page, name);
  // The menu shows that signing in is complete, so the caller can go on from there.
  await page.getByRole('button', { name: 'Menu' }).waitFor();
}

test('what gets no answer joins what waits, and is sent by itself', async ({
  institute,
  page,
  section,
}) => {
  const [student] = namesOf(section);
  await box(page, student).click();
  // The network is there, but dead. Nobody waits long for it, and the test even less.
  await page.route('**/attendance/create/*', () => undefined);
  await page.evaluate(() => {
    // The browser's function is kept under another name, bound to its class. Calling
    // AbortSignal.timeout inside the replacement would call the replacement itself without end.
    const after = AbortSignal.timeout.bind(AbortSignal);
    // Every time limit set from here on is one second, whatever the app asks for.
    AbortSignal.timeout = () => after(1000);
  });
  await submit(page);
  await closeAlert(page, 'sent by itself');
  await expect(waiting(page)).toContainText(`Absent: ${student}`);
  const home = page.locator('app-home-employee');
  await classes(page).getByRole('button', { name: 'Back', exact: true }).click();
  await expect(home.locator('app-count-badge').first()).toHaveText('1');
  await page.unroute('**/attendance/create/*');
  // The test neither submits again nor switches the network: the app has to try again on its own
  // once the answers come.
  await expect.poll(() => absentees(institute, section)).toEqual([`${student} all day`]);
  await expect(home.locator('app-count-badge').first()).toHaveText('');
});

test('what the institute refuses stays, to be changed or dropped', async ({
  institute,
  page,
  section,
}) => {
  const [student, other] = namesOf(section);
  const json = { status: 400, message: 'The day is closed.' };
  await box(page, student).click();
  await page.route('**/attendance/create/*', (route) => route.fulfill({ json }));
  await submit(page);
  await closeAlert(page, 'The day is closed.');
  // Turns the refused marks around: the student is present again, the other one absent. These are
  // not submitted.
  await box(page, student).click();
  await box(page, other).click();
  await leave(page);
  await expect(waiting(page)).toContainText('The day is closed.');
  await waiting(page).getByRole('button', { name: 'More' }).click();
  // Opening the entry must show the newer marks and not those that were refused.
  await page.getByRole('button', { name: 'Change attendance' }).click();
  await expect(box(page, student)).toBeChecked();
  await expect(box(page, other)).not.toBeChecked();
  await leave(page);

  await waiting(page).getByRole('button', { name: 'More' }).click();
  await page.getByRole('button', { name: 'Delete' }).click();
  await alert(page).getByRole('button', { name: 'Delete' }).click();
  await expect(waiting(page)).toHaveCount(0);
  // Without the route a submission would now be accepted. Only that makes the check below prove
  // that the entry was really deleted.
  await page.unroute('**/attendance/create/*');
  await turn(page, 'offline');
  await turn(page, 'online');
  await settled(page);
  // Undefined, not an empty list: the class must not have been taken at all.
  expect(absentees(institute, section)).toBeUndefined();
});

test('what was submitted as the session ended is sent after the next sign-in', async ({
  institute,
  page,
  section,
}) => {
  const [student] = namesOf(section);
  await box(page, student).click();
  const json = { status: 401, message: 'Please log in again.' };
  await page.route('**/attendance/create/*', (route) => route.fulfill({ json }));
  await submit(page);
  await closeAlert(page, 'Please log in again.');
  // Removed before signing in, because the app sends what waits right afterwards, and another 401
  // would end the new session too.
  await page.unroute('**/attendance/create/*');
  await signIn(page, 'employee');
  await expect.poll(() => absentees(institute, section)).toEqual([`${student} all day`]);
});

test('a late answer leaves the marks that were made after it', async ({ page, section }) => {
  const [first, second] = namesOf(section);
  // This hold comes from the page helpers and takes the whole pattern. The submission is on its
  // way until answer is called.
  const answer = await hold(page, '**/attendance/create/*');
  await box(page, first).click();
  await submit(page);
  // Leaves the list while the submission has no answer, so that the second mark is made on a newly
  // opened one.
  await back(page);
  await openList(page, section);
  await box(page, second).click();
  answer();
  await closeAlert(page, 'is saved');
  await leave(page);
  await changeList(page, section);
  await expect(box(page, first)).not.toBeChecked();
  // The answer confirms the first mark alone. Clearing everything for this class at that point
  // would lose the second.
  await expect(box(page, second)).not.toBeChecked();
});

test('marks that were left behind go once somebody has taken the class', async ({
  institute,
  page,
  section,
}) => {
  const [first] = section.students;
  await box(page, first.fullName).click();
  await leave(page);
  await openList(page, section);
  // Leaving and returning keeps the mark as long as nobody has taken the class.
  await expect(box(page, first.fullName)).not.toBeChecked();
  await leave(page);
  attendanceBook(institute).take(section, day(), new Map());
  // Goes back to the home page, so that opening the classes again fetches the lists with the
  // colleague's version.
  await classes(page).getByRole('button', { name: 'Back', exact: true }).click();
  await openClasses(page);
  await changeList(page, section);
  // The mark was made before anyone had taken the class, so the colleague's version wins and the
  // student is present.
  await expect(box(page, first.fullName)).toBeChecked();
});

test('the only class is chosen by itself, and found without a network by its number', async ({
  context,
  institute,
  openAs,
  page,
}) => {
  const [{ id, course, name }] = classesOf(institute);
  const only = { batch_id: id, course: course.name, batch: name, working_day: 'Yes' };
  const json = { status: 200, active_class_details: [{ ...only, subjects_list: [] }] };
  // The app gets a single class in place of the six that the demo teacher has, so one kept list is
  // awaited.
  await page.route('**/active-class/*', (route) => route.fulfill({ json }));
  await openAs('employee');
  await openClasses(page, 1);
  // The day is offered without choosing a class, because there is no choice to make.
  await expect(classes(page).locator('[aria-current]')).toBeVisible();
  // What takes the attendance was never opened, and can't be fetched any more.
  await context.setOffline(true);
  await classes(page).locator('[aria-current]').click();
  await openDetails(page, namesOf(classesOf(institute)[0])[0]);
  await expect(done(page)).toBeVisible();
  await popover(page).getByText('Fine', { exact: true }).click();
  await popover(page).getByRole('button', { name: 'Fined for' }).click();
  // The details, the fine and its list of categories all open without a network, so the app must
  // have fetched their code in advance.
  await expect(page.locator('ion-modal')).toContainText('Select all');
});

test('a class without a list costs the others nothing', async ({ institute, openAs, page }) => {
  const [refused, ...others] = classesOf(institute);
  await page.route('**/attendance/students/*', (route) => {
    const { batch_id } = route.request().postDataJSON() as StudentListRequest;
    // Lets the requests of the other classes pass on to the demo server. Just the first class is
    // refused.
    if (batch_id !== String(refused.id)) return route.fallback();
    return route.fulfill({ json: { status: 400, message: 'No students yet.' } });
  });
  await openAs('employee');
  // With six classes, five lists have to arrive. If one refusal stopped the loading, this count
  // would not be reached.
  await openClasses(page, others.length);
});

test('a class in which nobody is offers nothing to submit', async ({ page, section }) => {
  // Goes back first, so that choosing the class again asks for the list and gets the empty one.
  await leave(page);
  const attendance_taking = [{ take_attendance: 'yes', default_attendance: 'yes' }];
  const json = { status: 200, student_list: [], attendance_taking };
  await page.route('**/attendance/students/*', (route) => route.fulfill({ json }));
  await chooseToday(page, section);
  await expect(list(page).getByText('There are no students.')).toBeVisible();
  await expect(list(page).getByRole('button', { name: 'Submit' })).toHaveCount(0);
});

test('by subject, absentees are only unticked', async ({ institute, openAs, page }) => {
  const { attendance_configuration } = institute.records(makeMenus).Employee;
  // Has to be set before signing in, since the app learns from the menus how attendance is taken.
  attendance_configuration.subjectwise_attendance = 'enabled';
  const [section] = classesOf(institute);
  const [lesson] = attendanceBook(institute).lessons(section, day());
  // Picks somebody who takes the lesson's subject, as others would not be on its list.
  const [student] = section.students.filter(({ subjects }) => subjects.includes(lesson.subject));
  await openAs('employee');
  await openClasses(page);
  await chooseToday(page, section);
  await popover(page).getByText(lesson.subject.name).click();
  await expect(list(page).getByText(lesson.subject.name)).toBeVisible();
  // Half days and reasons belong to a whole day, so for a lesson the details cannot be opened.
  await expect(list(page).getByRole('button', { name: 'Details: ' }).first()).toBeDisabled();
  await box(page, student.fullName).click();
  await submit(page);
  await expect(alert(page)).toContainText('is saved');
  const book = attendanceBook(institute);
  // A lesson is booked apart from the day. Without a subject the class still counts as not taken,
  // while the mark below is found under the subject.
  expect(book.isTaken(section, day())).toBe(false);
  expect(book.markOf(student, day(), lesson.subject)?.absent).toBe('all day');
});

test('by subject and by day, the day that was kept opens without a network, or without an answer', async ({
  institute,
  openAs,
  page,
}) => {
  const { attendance_configuration } = institute.records(makeMenus).Employee;
  attendance_configuration.subjectwise_attendance = 'enabled';
  attendance_configuration.daywise_attendnace = 'enabled';
  const [section] = classesOf(institute);
  const [student] = namesOf(section);
  await openAs('employee');
  await openClasses(page);
  await chooseToday(page, section);
  // With both ways switched on, choosing the day asks what to take. This closes the question again
  // to start from the classes.
  await closePopover(page);
  const openToday = () => classes(page).locator('[aria-current]').click();

  // The network is there but no attendance request gets through, so the list has to come from the
  // phone.
  await page.route('**/v1/attendance/**', (route) => route.abort());
  await openToday();
  // The choice named by the date stands for the whole day, next to the lessons.
  await popover(page).getByRole('radio', { name: day() }).click();
  await box(page, student).click();
  await leave(page);
  await turn(page, 'offline');
  await openToday();
  // Offline there is no question in between, and the list opens with the mark that was made
  // before.
  await expect(box(page, student)).not.toBeChecked();
  await submit(page);
  await expect(list(page)).toHaveCount(0);
  // Removed while still offline, so that the first attempt after the network returns succeeds.
  await page.unroute('**/v1/attendance/**');
  await turn(page, 'online');
  await expect.poll(() => absentees(institute, section)).toEqual([`${student} all day`]);
});

test('a fine is sent at once and changes no mark', async ({ institute, page, section }) => {
  // One student gets a fine and stays present, the other is marked absent, so a mix-up of the two
  // would show.
  const [late, away] = section.students;
  await box(page, away.fullName).click();
  await openDetails(page, late.fullName);
  await popover(page).getByText('Fine', { exact: true }).click();
  await expect(popover(page).getByLabel('From')).toHaveValue(day());
  await popover(page).getByRole('button', { name: 'Fined for' }).click();
  await page.locator('ion-modal').getByRole('checkbox', { name: 'LateComer' }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'OK' }).click();
  // The list of categories has to be gone before the form beneath it is filled in.
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await popover(page).getByLabel('Remarks').fill('Third time');
  await popover(page).getByRole('button', { name: 'Submit' }).click();
  await expect(alert(page)).toContainText('is fined');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(popover(page)).toHaveCount(0);
  // The fine is in the book although the attendance was never submitted: the two go separate ways.
  expect(attendanceBook(institute).finesOf(late, day())).toMatchObject([
    { category: 'LateComer', start: day(), end: day(), remark: 'Third time' },
  ]);

  await leave(page);
  // The class opens as one that nobody has taken, since a fine does not take the attendance. The
  // marks are still those made before it.
  await openList(page, section);
  await expect(box(page, late.fullName)).toBeChecked();
  await expect(box(page, away.fullName)).not.toBeChecked();
});

test('neither an absence nor a fine is lost with the other', async ({ page, section }) => {
  const [name] = namesOf(section);
  // The text must match exactly, because "Fine" is also a part of "Fined for".
  const tab = (name: string) => popover(page).getByText(name, { exact: true });
  await openDetails(page, name);
  await popover(page).getByLabel('Reason').fill('Fever');
  await tab('Fine').click();
  await popover(page).getByLabel('Remarks').fill('Third time');
  await tab('Absence').click();
  // The remark for a fine has been typed but not sent. Closing now would drop it, so the app asks
  // first.
  await done(page).click();
  await expect(alert(page)).toContainText('Leave without sending?');
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  // Without a category the institute would refuse it.
  await page.route('**/attendance/fine', (route) =>
    route.fulfill({ json: { status: 200, message: 'Fined.' } }),
  );
  await popover(page).getByRole('button', { name: 'Submit' }).click();
  await closeAlert(page, 'Fined.');
  // Sending the fine leaves the details open, and the reason for the absence typed before it is
  // still there.
  await expect(popover(page).getByLabel('Reason')).toHaveValue('Fever');
  await done(page).click();
  await expect(popover(page)).toHaveCount(0);
  await expect(list(page).getByRole('listitem').first()).toContainText('Fever');
});

test('going back closes the details, not the list', async ({ page, section }) => {
  await openDetails(page, namesOf(section)[0]);
  await expect(popover(page)).toBeVisible();
  // The browser's own step back must be used up by the details. Otherwise it would leave the list
  // and its marks behind them.
  await page.goBack();
  await expect(popover(page)).toHaveCount(0);
  await expect(list(page)).toBeVisible();
});

test('the details close when the session ends', async ({ page, section }) => {
  await openDetails(page, namesOf(section)[0]);
  await popover(page).getByText('Fine', { exact: true }).click();
  // The server ends the session while the details are open. They lie above the pages, so they have
  // to be closed along with the change to the login.
  await page.route('**/attendance/fine', (route) => route.fulfill({ json: { status: 401 } }));
  await popover(page).getByRole('button', { name: 'Submit' }).click();
  await alert(page).getByRole('button').click();
  await expect(page.locator('app-login')).toBeVisible();
  await expect(popover(page)).toHaveCount(0);
});

for (const takes of ['yes', 'no']) {
  test(`a list with "${takes}" for taking it, as some servers write it`, async ({
    institute,
    openAs,
    page,
  }) => {
    // Fields that are the same for all three students. The numbers come as text, as the app has to
    // accept them.
    const student = { reason: '', half_day: '0', late_comer: '0', leave_type_id: '0' };
    const reply = {
      status: 200,
      student_list: [
        { ...student, student_id: '1', first_name: 'Asha', present: 'no', session: '' },
        { ...student, student_id: '2', first_name: 'Bina', present: 'yes', session: '' },
        { ...student, student_id: '3', first_name: 'Chand', present: 'No', session: '2' },
      ],
      attendance_taking: [{ take_attendance: takes, default_attendance: 'no' }],
    };
    await openAs('employee');
    await openClasses(page);
    // Set after the classes are on the phone, so the six lists loaded before still come from the
    // demo server.
    await page.route('**/attendance/students/*', (route) => route.fulfill({ json: reply }));
    await openList(page, classesOf(institute)[0]);
    // Bina alone is present. Chand's "No" with a capital has to count as absent just like Asha's
    // "no".
    await expect(list(page).getByRole('checkbox', { checked: true })).toHaveCount(1);
    const button = list(page).getByRole('button', { name: 'Submit' });
    // Where taking is not allowed the list can be read, but neither submitted nor changed through
    // the details.
    if (takes === 'no') {
      await expect(button).toBeDisabled();
      await expect(list(page).getByRole('button', { name: 'Details: Asha' })).toBeDisabled();
      return;
    }
    // Listens before the click, since the request could otherwise be over before anyone waits for
    // it.
    const request = page.waitForRequest('**/attendance/create/*');
    await button.click();
    const { array } = (await request).postDataJSON() as AttendanceSubmission;
    // Asha has an empty session and goes out as 0, Chand keeps his 2. Bina is present and is
    // therefore not in the array.
    expect(array.map(({ student_id, session }) => [student_id, Number(session)])).toEqual([
      ['1', 0],
      ['3', 2],
    ]);
  });
}
