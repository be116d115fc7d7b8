/*
 * Checks in a browser how a person's notifications reach the home, the list behind it and the
 * screens of their modules. Tests that depend on exact contents set them in the model with `give`
 * before they sign in with `openAs`, so the home already opens with them. A tap on a row has two
 * effects, checked apart: its type is marked as read, and a further screen opens where the role
 * has one. The table of types and roles is checked by plain calls, without a page.
 */
import type { Locator, Page } from '@playwright/test';
import type { Institute } from '../institute/model/institute.ts';
import { type Notification, markRead, notify, unreadBy } from '../institute/model/notifications.ts';
import type { UserType } from '../src/core/session.ts';
import { moduleScreen } from '../src/pages/home/notifications/module-screens.ts';
import { type Role, expect, test } from './app.ts';
import { alert, answered, back, push, screens, stored, turn } from './page.ts';

/** On the home: a tile, or an administrator's bell. */
const opener = (page: Page) => page.getByRole('button', { name: /^notification/i });
const badge = (page: Page) => page.locator('app-role-home ion-badge').first();
const rows = (page: Page) => page.locator('app-notifications ion-item');

/** Leaves somebody with these notifications alone. */
function give(institute: Institute, role: Role, ...notifications: Notification[]) {
  const person = institute.person(role);
  // What is unread has to go before the new ones come in, or it would add to the totals that the
  // tests expect. Called without notifications, this leaves the person with nothing unread.
  for (const { type } of unreadBy(institute, person)) markRead(institute, person, type);
  for (const notification of notifications) notify(institute, [person], notification);
}

const none = undefined;
/**
 * The order is that of the columns in `targets`: for type 9 the third name, CalendarPage, belongs
 * to Employee and the fourth, AdminEventsPage, to Admin. A role moved here has to move in the rows
 * too.
 */
const roles: UserType[] = ['Student', 'Parent', 'Employee', 'Admin', 'Online Admission'];
// prettier-ignore
const targets = {
  1: ['ProfilePage', 'ProfilePage', 'ProfilePage', 'AdminMasterConfigurationPage', 'ProfilePage'],
  2: ['MessagesPage', 'ParentMessagesPage', 'MessagesPage', 'AdminMessagesPage', 'ParentMessagesPage'],
  3: ['CalendarPage', 'CalendarPage', 'CalendarPage', 'CalendarPage', 'CalendarPage'],
  4: ['StudentAttendancePage', 'StudentAttendancePage', 'EmpAttendancePage', 'StudentAttendancePage', 'StudentAttendancePage'],
  5: ['TimetablePage', 'TimetablePage', 'EmpTimetablePage', 'TimetablePage', 'TimetablePage'],
  6: ['ExamPage', 'ExamPage', 'EmpExamPage', 'ExamPage', 'ExamPage'],
  7: ['ClassPage', 'ClassPage', 'ClassPage', 'ClassPage', 'ClassPage'],
  8: ['AchievementPage', 'AchievementPage', 'AchievementPage', 'AchievementPage', 'AchievementPage'],
  9: ['EventsPage', 'EventsPage', 'CalendarPage', 'AdminEventsPage', 'EventsPage'],
  10: ['NoticeboardPage', 'PnoticeboardPage', 'EmpNoticeboardPage', 'AdminNoticePage', none],
  11: ['NewsPage', 'NewsPage', 'NewsPage', 'AdminNewsPage', 'NewsPage'],
  12: ['DocumentPage', 'DocumentPage', 'EmpDocumentPage', 'DocumentPage', 'DocumentPage'],
  13: ['LibraryPage', 'LibraryPage', 'LibraryPage', 'LibraryPage', 'LibraryPage'],
  14: ['ComplaintPage', 'ParentcomplaintPage', 'EmpComplaintPage', 'AdminComplaintsPage', 'ComplaintPage'],
  15: ['AssignmentPage', 'AssignmentPage', 'EmpAssignmentPage', 'AssignmentPage', 'AssignmentPage'],
  16: ['FeesPage', 'FeesPage', 'FeesPage', 'FeesPage', 'FeesPage'],
  17: ['LogPage', 'ParentcomplaintPage', 'EmpLogPage', 'AdminApproveLogPage', none],
  18: ['HostelPage', 'ParentHostelPage', 'HostelPage', 'HostelPage', 'HostelPage'],
  19: ['ChatPage', 'ChatPage', 'ChatPage', 'ChatPage', 'ChatPage'],
  20: ['ActivityPage', 'ActivityPage', 'BatchwiseActivitiesPage', 'AdminApproveActivityPage', 'ActivityPage'],
  21: ['EmpCoursePage', 'EmpCoursePage', 'EmpCoursePage', 'EmpCoursePage', 'EmpCoursePage'],
  22: ['MyClassTimeTablePage', 'MyClassTimeTablePage', 'MyClassTimeTablePage', 'MyClassTimeTablePage', 'MyClassTimeTablePage'],
  23: [none, none, 'EmpLessonPlannerPage', none, none],
  24: [none, none, 'EmpLeaveNewRequestPage', 'AdminLeaveRequestPage', none],
  25: ['EmpCreateAttendancePage', 'EmpCreateAttendancePage', 'EmpCreateAttendancePage', 'EmpCreateAttendancePage', 'EmpCreateAttendancePage'],
  26: [none, 'TranportparentPage', 'TransportPage', none, none],
  27: ['PlannerPage', 'PlannerPage', 'PlannerPage', 'PlannerPage', 'PlannerPage'],
  28: [none, none, none, none, none],
  30: ['VisitorPage', 'VisitorPage', 'VisitorPage', 'VisitorPage', 'VisitorPage'],
  103: ['OnlineRegistrationStatusPage', 'OnlineRegistrationStatusPage', 'AdminOnlineAdmissionPage', 'AdminOnlineAdmissionPage', 'OnlineRegistrationStatusPage'],
};

test('each type leads each role to the screen of its module', () => {
  // The rows decide what is asked, so a type without one, such as 29, is not checked. Keys of an
  // object are text, hence the `Number`.
  const led = Object.keys(targets).map((type) => [
    type,
    roles.map((role) => moduleScreen(Number(type), role)),
  ]);
  expect(Object.fromEntries(led)).toEqual(targets);
});

test('a tap reads all of a type, opens its module and lowers the total', async ({
  institute,
  openAs,
  page,
}) => {
  const log = { type: 17, title: 'Notes', message: 'A note waits' };
  const mail = { type: 2, title: 'New message', message: 'The accountant wrote to you' };
  // Mail stands first and last, so the top row is a message whether the list begins with the
  // oldest or the newest.
  give(institute, 'admin', mail, log, mail);
  await openAs('admin');
  await expect(badge(page)).toHaveText('3');
  const iconIn = (place: Locator) => place.locator('app-module-icon').innerHTML();
  const letter = await iconIn(page.getByRole('button', { name: 'MESSAGE' }));
  await opener(page).click();
  await expect(rows(page)).toHaveCount(3);
  await expect(rows(page).first()).toContainText('The accountant wrote to you');
  expect(await iconIn(rows(page).first())).toBe(letter);

  await rows(page).first().click();
  await expect(screens(page)).toHaveCount(3);
  // One tap has read both messages, as they share type 2; of the three, the entry of type 17 is
  // left.
  expect(unreadBy(institute, institute.person('admin'))).toEqual([log]);

  await back(page);
  await expect(rows(page)).toHaveCount(1);
  // This one arrives while the list is open, so the home has to count anew on the way back: 3 less
  // the 2 read is 1, and the new one makes 2. A badge that merely subtracted would show 1.
  notify(institute, [institute.person('admin')], mail);
  await back(page);
  await expect(badge(page)).toHaveText('2');
});

test('what leads nowhere is read all the same', async ({ institute, openAs, page }) => {
  give(institute, 'student', { type: 23, title: 'Lesson plan', message: 'It has changed' });
  await openAs('student');
  await opener(page).click();
  // Listening begins before the tap, as a request that has already gone out would be missed. The
  // tap needs exactly one row, which `give` has seen to.
  const request = page.waitForRequest('**/read-notifications');
  await rows(page).click();
  expect((await request).postDataJSON()).toEqual({
    user_id: institute.person('student').uniqueId,
    type: 23,
  });
  // A count of 2 is also true just after the tap. Waiting for the answer and what follows from it
  // makes it mean that no third screen came, since type 23 has none for a student.
  await answered(await request);
  await expect(screens(page)).toHaveCount(2);
});

test('without a network a tap says so, and opens the module', async ({ openAs, page }) => {
  await openAs('parent');
  await opener(page).click();
  // The rows must have loaded before the app is told that it is offline. `turn` just dispatches
  // the event and cuts no connection.
  await rows(page).first().waitFor();
  // A phone has the screens themselves on board.
  await turn(page, 'offline');
  await rows(page).first().click();
  await expect(alert(page)).toContainText('No connection');
  await expect(screens(page)).toHaveCount(3);
});

test('the badge of new messages goes once the list was opened', async ({ openAs, page }) => {
  await openAs('student');
  await push(page, false);
  await expect(badge(page)).toHaveText('1');
  await opener(page).click();
  // `stored` reads once and does not retry, so the list has to be open first. It returns text,
  // hence '0' in quotes.
  await rows(page).first().waitFor();
  expect(await stored(page, 'notificationCount')).toBe('0');
  await back(page);
  await expect(badge(page)).toHaveCount(0);
});

test('without news the list says so', async ({ institute, openAs, page }) => {
  give(institute, 'employee');
  await openAs('employee');
  await opener(page).click();
  await expect(page.getByText('You have no new notifications.')).toBeVisible();
});

for (const { when, answer, title, leadsTo } of [
  { when: 'the session is over', answer: { status: 401 }, title: 'Status', leadsTo: 'app-login' },
  { when: 'no answer comes', title: 'Something went wrong', leadsTo: 'app-role-home' },
]) {
  test(`the list leads to ${leadsTo} when ${when}`, async ({ openAs, page }) => {
    await openAs('employee');
    // Set once the home is there, so that it is the list's request that fails. Without an `answer`
    // the request is aborted; with one, the 401 stands in the body, while the HTTP status stays
    // 200.
    await page.route('**/notifications/*', (route) =>
      answer ? route.fulfill({ json: answer }) : route.abort(),
    );
    await opener(page).click();
    await expect(alert(page).getByRole('heading')).toHaveText(title);
    await alert(page).getByRole('button').click();
    await expect(page.locator(leadsTo)).toBeVisible();
  });
}
