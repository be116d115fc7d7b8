/*
 * Follows complaints from writing them to answering, closing and reopening, as seen by students,
 * parents, employees and administrators. The tests act on the page and then look into the
 * complaints of the institute, where new ones stand at the front of the list. Objects taken from
 * there are the live records, so a test can change one to play another person and can later read
 * what the server did to it. Many tests break off requests, partly before and partly after the
 * server has taken them, to check that nothing written is lost or sent twice.
 */
import type { Page } from '@playwright/test';
import { makeComplaints } from '../institute/model/complaints.ts';
import { fileAddress } from '../institute/model/files.ts';
import { unreadBy } from '../institute/model/notifications.ts';
import type { Person } from '../institute/model/people.ts';
import { expect, test } from './app.ts';
import {
  alert,
  back,
  button,
  card,
  cards,
  choose,
  closeAlert,
  hold,
  leaveUnsent,
  openTab,
  pickOption,
  popover,
  screen,
  screens,
  textFile,
  toast,
} from './page.ts';

/**
 * Leaves out the note on purpose, so the first attempt to send is refused. The label "Complaint"
 * can match more than one element, hence the last.
 */
async function fillIn(page: Page) {
  await choose(screen(page), 'Food');
  await screen(page).getByLabel('Subject').fill('Lunch');
  await screen(page).getByLabel('Complaint').last().fill('It is cold.');
}

test('a complaint and its file stay until both have arrived, each of them once', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // Somebody else's file has the same name.
  const other = fileAddress(institute, 'complaints_folder', 'menu.txt');
  const { store } = institute.world;
  store.put(`${institute.bucket}/complaints/menu.txt`, Buffer.from('rice'), 'text/plain');
  await openAs('student');
  await openScreen('StucomplaintFormPage');
  // The number of complaints before anything is sent, to show later that a failed upload has not
  // left one behind.
  const before = institute.records(makeComplaints).length;
  await fillIn(page);
  await button(page, 'Send').click();
  await closeAlert(page, 'All fields are required.');
  await screen(page).getByLabel('Note').fill('Since Monday');

  const chooser = page.locator('input[type=file]');
  // Chosen, removed and chosen again: the same file must be accepted a second time.
  await chooser.setInputFiles(textFile('menu.txt', 'soup'));
  await button(page, 'Remove menu.txt').click();
  await chooser.setInputFiles(textFile('menu.txt', 'soup'));

  const sent: string[] = [];
  // Listens only from here on and counts each upload that is started, including those that are
  // then aborted.
  page.on('request', (request) => {
    if (request.method() === 'PUT') sent.push(request.url());
  });
  // First failure: the file does not get through, so the complaint itself must not be posted
  // either.
  await page.route('**/files/**', (route) => route.abort());
  await button(page, 'Send').click();
  await closeAlert(page, 'Something went wrong');
  expect(institute.records(makeComplaints)).toHaveLength(before);
  await page.unroute('**/files/**');

  // Second failure: the file arrives this time, but the complaint does not.
  await page.route('**/student-portal/post-complaint/*', (route) => route.abort());
  await button(page, 'Send').click();
  await closeAlert(page, 'Something went wrong');
  await page.unroute('**/student-portal/post-complaint/*');
  // If each attempt uploads once, this is 2: the one that was aborted and the one that arrived.
  // The third attempt must leave it at that, because the file is already there.
  const tries = sent.length;
  await button(page, 'Send').click();
  await closeAlert(page, 'Your complaint was sent.');
  await expect(screens(page)).toHaveCount(1);
  expect(sent).toHaveLength(tries);

  const [complaint] = institute.records(makeComplaints);
  expect(complaint).toMatchObject({ category: 'Food', subject: 'Lunch' });
  // Reads the stored files by their addresses. Different contents prove that the new menu.txt has
  // not overwritten the one that somebody else had stored under the same name.
  const textAt = async (address: string) => (await page.request.get(address)).text();
  expect(await textAt(complaint.fileLink)).toBe('soup');
  expect(await textAt(other)).toBe('rice');
});

/**
 * The exact name of the button is needed because a card may have others, for example for its
 * files.
 */
const opens = (page: Page, title: string) =>
  card(page, title).getByRole('button', { name: title, exact: true }).click();
/**
 * Only clicks and does not wait for the outcome. Each caller closes the alert that it expects.
 */
const comment = async (page: Page, text: string) => {
  await screen(page).locator('ion-footer input').fill(text);
  await button(page, 'Send').click();
};

test('a student reads the answer, writes back, closes the complaint and reopens it', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // This is the record itself, so the replies read further down include what the server has added
  // since.
  const lunch = institute.records(makeComplaints)[0];
  await openAs('student');
  await openScreen('ComplaintPage');
  await opens(page, 'Cold lunch');
  await expect(card(page, 'The kitchen gets a new stove this week.')).toBeVisible();
  await button(page, 'Send').click();
  await closeAlert(page, 'Please write a comment first.');
  // A comment of blanks has no effect on the records: the comparison of the replies below would
  // show it.
  await comment(page, '   ');
  await page.route('**/student-portal/feedback/*', (route) => route.abort());
  await comment(page, 'Thank you!');
  await closeAlert(page, 'Something went wrong');
  await page.unroute('**/student-portal/feedback/*');
  // The text is still in the field after the failure, so Send is enough. The double click must not
  // produce a second comment.
  await button(page, 'Send').dblclick();
  await closeAlert(page, 'Your comment was sent.');
  // The first reply was there before the test and is skipped.
  expect(lunch.replies.map(({ text }) => text).slice(1)).toEqual(['Thank you!']);

  // A comment that was sent leads back to the list, so the complaint has to be opened again to
  // close it.
  await expect(screens(page)).toHaveCount(2);
  await opens(page, 'Cold lunch');
  await button(page, 'Close').click();
  await closeAlert(page, 'The complaint is closed.');
  await expect(card(page, 'Cold lunch')).toContainText('Closed');
  await opens(page, 'Cold lunch');
  await button(page, 'Reopen').click();
  await closeAlert(page, 'The complaint is open again.');
  await expect(card(page, 'Cold lunch')).toContainText('Open');

  await openTab(page, 'From the school');
  await opens(page, 'Library books');
  await expect(card(page, 'Library books')).toBeVisible();
  await expect(screen(page).getByRole('tab')).toHaveCount(3);
});

for (const [role, subject] of [
  ['student', 'Library books'],
  ['employee', 'Marks of the unit test'],
] as const) {
  test(`${role} settles what the administration has complained of`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    const complaint = institute.records(makeComplaints).find((one) => one.subject === subject)!;
    // Set open beforehand, so the test begins with the same button whatever state the records
    // start in.
    complaint.isOpen = true;
    await openAs(role);
    await openScreen('AdminComplaintsPage');
    await opens(page, subject);
    await button(page, 'Close complaint').click();
    await closeAlert(page, 'The complaint is closed.');
    await expect(card(page, subject)).toContainText('Closed');
    await opens(page, subject);
    await button(page, 'Reopen').click();
    await closeAlert(page, 'The complaint is open again.');
    await expect(card(page, subject)).toContainText('Open');
  });
}

test('an administrator answers, and what nobody signed stays without a name', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const lunch = institute.records(makeComplaints)[0];
  lunch.isAnonymous = true;
  // A reply from the same person, because the name must be hidden there just as at the complaint
  // itself.
  lunch.replies.push({ from: lunch.from, date: '2026-01-02', text: 'Still cold.' });
  await openAs('admin');
  await openScreen('AdminComplaintsPage');
  await expect(card(page, 'Cold lunch')).toContainText('canteen.jpg');
  await opens(page, 'Cold lunch');
  await expect(card(page, 'Still cold.')).toContainText('Anonymous');
  // Looks at the whole screen, so a name in any corner of it would be found, not just one beside
  // the reply.
  await expect(screen(page)).not.toContainText(lunch.from.fullName);
  await comment(page, 'The stove is here.');
  await closeAlert(page, 'Your comment was sent.');
  // The administrator stays with the complaint after commenting and can close it from there,
  // unlike the student above, who is taken back to the list.
  await expect(card(page, 'The stove is here.')).toBeVisible();
  await button(page, 'Close').click();
  await closeAlert(page, 'The complaint is closed.');
  await expect(card(page, 'Cold lunch')).toContainText('Closed');
});

test('a new comment comes into view, also when its answer is lost', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const [lunch] = institute.records(makeComplaints);
  const [{ from }] = lunch.replies;
  // Twenty more replies make the page long enough that its end is out of view at first. The check
  // for "Day 19" below makes sure of it.
  const past = Array.from({ length: 20 }, (_, day) => ({ from, date: '', text: `Day ${day}` }));
  lunch.replies.push(...past);
  await openAs('admin');
  await openScreen('AdminComplaintsPage');
  await opens(page, 'Cold lunch');
  // The reply has to be loaded before its being out of view means anything.
  await expect(card(page, 'Day 19')).toBeAttached();
  await expect(card(page, 'Day 19')).not.toBeInViewport();
  await comment(page, 'It is warm again.');
  await closeAlert(page, 'Your comment was sent.');
  // A ratio of 1 asks for the whole card, so one that is half hidden behind the footer or the edge
  // does not pass.
  await expect(card(page, 'It is warm again.')).toBeInViewport({ ratio: 1 });

  // The reply is stored and the answer is then lost, so from the page it looks like a failure
  // although the comment has arrived.
  await page.route('**/create-feedback/*', (route) => {
    lunch.replies.push({ from, date: '', text: 'Is it?' });
    return route.abort();
  });
  await comment(page, 'Is it?');
  // The app cannot know which it was and says so. It loads the replies again, which brings the
  // comment into view, and keeps the text in case it was not stored.
  await closeAlert(page, 'it may have arrived');
  await expect(card(page, 'Is it?')).toBeInViewport({ ratio: 1 });
  await expect(screen(page).locator('ion-footer input')).toHaveValue('Is it?');

  // Only what is not sent yet keeps the user here.
  await button(page, 'Close complaint').click();
  await closeAlert(page, 'The complaint is closed.');
  // The user is still on the complaint, with the text in the field and the button already
  // switched. Once the next comment is sent, reopening leads back to the list.
  await expect(button(page, 'Reopen')).toBeVisible();
  await page.unroute('**/create-feedback/*');
  await comment(page, 'It is.');
  await closeAlert(page, 'Your comment was sent.');
  await button(page, 'Reopen').click();
  await closeAlert(page, 'The complaint is open again.');
  await expect(card(page, 'Cold lunch')).toContainText('Open');
});

// For each role, the page with its list and a complaint on it that this role may close.
for (const [role, list, subject] of [
  ['student', 'ComplaintPage', 'Cold lunch'],
  ['employee', 'EmpComplaintPage', 'Homework'],
  ['parent', 'ParentcomplaintPage', 'Broken window'],
  ['admin', 'AdminComplaintsPage', 'Cold lunch'],
] as const) {
  test(`${role} closes a complaint once, and sees how it is after a lost answer`, async ({
    institute,
    openAs,
    openScreen,
    page,
  }) => {
    const complaint = institute.records(makeComplaints).find((one) => one.subject === subject)!;
    complaint.isOpen = true;
    // Counts requests for closing and for reopening alike, since the pattern of the route matches
    // both.
    let changes = 0;
    await page.route(/(close|reopen)-complaint/, (route) => {
      changes++;
      // The complaint is closed on the server before the answer is lost. The page can learn this
      // only by asking again, and then offers to reopen it.
      complaint.isOpen = false;
      return route.abort();
    });
    await openAs(role);
    await openScreen(list);
    await opens(page, subject);
    await button(page, 'Close complaint').click();
    await closeAlert(page, 'it may have arrived');
    await expect(button(page, 'Reopen')).toBeEnabled();

    // Somebody else is quicker.
    complaint.isOpen = true;
    // The page still believes that the complaint is closed. It has to notice the new state and
    // must not send a change based on the old one.
    await button(page, 'Reopen').click();
    await expect(toast(page)).toHaveText('This has changed meanwhile.');
    await expect(button(page, 'Close complaint')).toBeEnabled();
    // Just the first closing went out. The click on Reopen was stopped before it became a request.
    expect(changes).toBe(1);
  });
}

/** From the list of a parent. */
async function complainToOffice(page: Page, title: string) {
  // Needs the list as the second screen, as it waits for the form as the third, and ends once the
  // confirmation is closed.
  await button(page, 'New complaint').click();
  await popover(page).getByText('To the administration').click();
  await expect(screens(page)).toHaveCount(3);
  await choose(screen(page), 'Transport');
  await screen(page).getByLabel('Title').fill(title);
  await screen(page).getByLabel('Complaint').last().fill('The bus is full.');
  await button(page, 'Send').click();
  await closeAlert(page, 'Your complaint was sent.');
}

test('a parent complains to a teacher, who answers', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('parent');
  await openScreen('ParentcomplaintPage');
  await expect(card(page, 'Broken window')).toBeVisible();
  await expect(card(page, 'Cold lunch')).toHaveCount(0);
  // Narrows the list to what the parent wrote, so the complaint about the window has to go. Coming
  // back from another complaint, it is opened from the list again.
  await choose(screen(page), 'My own');
  await expect(card(page, 'Broken window')).toHaveCount(0);
  await opens(page, 'The morning bus');
  await expect(button(page, 'Reopen')).toBeVisible();
  await back(page);
  await opens(page, 'Broken window');
  await button(page, 'Reopen').click();
  await closeAlert(page, 'The complaint is open again.');
  await expect(card(page, 'Broken window')).toContainText('Open');

  await button(page, 'New complaint').click();
  await popover(page).getByText('To a teacher').click();
  await expect(screens(page)).toHaveCount(3);
  const teacher = institute.employee('employee');
  // A subject that this teacher gives the student, because the choice offers pairs of both: the
  // name of the subject with the teacher in brackets.
  const subject = institute.student('student').subjects.find((one) => one.teacher === teacher)!;
  await choose(screen(page), `${subject.name} (${teacher.fullName})`);
  await screen(page).getByLabel('Title').fill('Lost book');
  await button(page, 'Send').click();
  // The text of the complaint is still missing. The title stays, so only the text is added before
  // sending again.
  await closeAlert(page, 'All fields are required.');
  await screen(page).getByLabel('Complaint', { exact: false }).last().fill('It was in room 8-A.');
  await button(page, 'Send').click();
  await closeAlert(page, 'Your complaint was sent.');
  expect(institute.records(makeComplaints)[0]).toMatchObject({ to: teacher, subject: 'Lost book' });

  await openTab(page, 'Notes');
  await complainToOffice(page, 'The way home');
  await expect(cards(page).filter({ hasText: 'The way home' })).toBeVisible();

  await openAs('employee');
  await openScreen('EmpComplaintPage');
  await openTab(page, 'Parents');
  await opens(page, 'Lost book');
  await comment(page, 'I have found it.');
  await closeAlert(page, 'Your comment was sent.');
  await expect(screens(page)).toHaveCount(2);
  // The second place, because the complaint about the way home was sent later and stands in front
  // of "Lost book".
  expect(institute.records(makeComplaints)[1].replies).toHaveLength(1);
});

test('a complaint of one guardian names the child, and concerns the other one too', async ({
  institute,
  openAs,
  page,
}) => {
  // The order matters: the first guardian is the one who signs in as the parent, as the sender of
  // the comment shows at the end.
  const [mother, father] = institute.student('brother').guardians;
  const [office] = institute.people.of('Admin');
  const newsOf = (person: Person) => unreadBy(institute, person).find(({ type }) => type === 14);
  await openAs('parent');
  await button(page, 'Choose a child').click();
  // The other child is chosen first, since the complaint should be about the child selected at
  // that moment.
  await pickOption(page, /Vivaan/);
  await button(page, 'COMPLAINTS').click();
  await complainToOffice(page, 'The way home');
  const complaint = institute.records(makeComplaints)[0];
  expect(complaint.about?.fullName).toBe('Vivaan Hegde');
  expect(newsOf(office)).toMatchObject({ title: 'Complaints' });
  // The other guardian may have several children, so this notice carries the name, while the one
  // for the office goes without it.
  expect(newsOf(father)).toMatchObject({ title: 'Complaints: Vivaan Hegde' });

  // Turns the complaint into one by the father. The mother must still be able to open it and
  // comment on it, and the comment counts as hers.
  complaint.from = father;
  await opens(page, 'The way home');
  await comment(page, 'Today again.');
  await closeAlert(page, 'Your comment was sent.');
  expect(complaint.replies.map(({ from }) => from.fullName)).toEqual([mother.fullName]);
});

test('an employee complains about a student to the guardian, who answers', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // Two sections of the same teacher are needed, so that the class can be switched in the middle
  // of the form.
  const [first, second] = institute.sectionsOf(institute.employee('employee'));
  const student = institute.student('student');
  // Finds a field by the text inside it, whichever of the two kinds of field it is.
  const field = (label: string) =>
    screen(page).locator('app-choice-field, app-select-field', { has: page.getByText(label) });
  const classes = field('Select class and Section').first();
  // Written the way the choice shows it: class "Class 8" with section "A" gives "Class 8(A)".
  const className = `${first.course.name}(${first.name})`;
  await openAs('employee');
  await openScreen('EmpComplaintFormPage');
  await choose(classes, className);
  await choose(field('Student *').first(), first.students[0].fullName);
  // Comes after the first student was chosen, so that only the list for the second class is
  // refused.
  await page.route('**/complaint-students/**', (route) =>
    route.fulfill({ json: { status: '400', message: 'Nobody is in this class.' } }),
  );
  await screen(page).getByLabel('Complaint').fill('Talks all the time.');
  // Done step by step, since the refusal opens an alert of its own right after the choice.
  await classes.locator('ion-select').click();
  await alert(page).getByText(`${second.course.name}(${second.name})`).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // The alert with the choice has to be gone first. Otherwise the next line could take it for the
  // one with the refusal.
  await expect(alert(page).getByRole('radio')).toHaveCount(0);
  await closeAlert(page, 'Nobody is in this class.');
  // The student belongs to the class chosen before and must not stay selected under another one.
  // What was written about the case is kept.
  await expect(field('Student *').first()).not.toContainText(first.students[0].fullName);
  await expect(screen(page).getByLabel('Complaint')).toHaveValue('Talks all the time.');
  await page.unroute('**/complaint-students/**');

  await choose(classes, className);
  await choose(field('Student *').first(), student.fullName);
  await choose(field('Category *').first(), 'Teaching');
  await choose(field('For *').first(), 'Parent');
  await screen(page).getByLabel('Subject').fill('Chatter');
  await button(page, 'Send').click();
  await closeAlert(page, 'Your complaint was sent.');
  // The form asks only for the kind of addressee, "Parent"; the first guardian of the student is
  // the one entered in the record.
  expect(institute.records(makeComplaints)[0]).toMatchObject({
    about: student,
    to: student.guardians[0],
  });
  // What is written to one guardian is for the other one too.
  [, institute.records(makeComplaints)[0].to] = student.guardians;

  // Signs in after the addressee was switched to the second guardian, so the list is loaded with
  // the complaint in that state.
  await openAs('parent');
  await openScreen('ParentcomplaintPage');
  await opens(page, 'Chatter');
  await expect(screen(page).getByText('Addressed to')).toBeVisible();
  // It is for the employee to close.
  await expect(button(page, 'Close')).toHaveCount(0);
  await comment(page, 'We will talk about it.');
  await closeAlert(page, 'Your comment was sent.');
  expect(institute.records(makeComplaints)[0].replies).toHaveLength(1);
});

test('what was written stays when something else does not load', async ({
  openAs,
  openScreen,
  page,
}) => {
  // Holds the categories of the one page and the replies of the other, until both are made to fail
  // together after something was written on each.
  const fail = await hold(page, /complaint-(category|reply)/, (route) => route.abort());
  await openAs('student');
  await openScreen('StucomplaintFormPage');
  await screen(page).getByLabel('Note').fill('Since Monday');
  // Opened on top of the unfinished form, with just the few fields that a complaint from the list
  // would bring along.
  await openScreen('ComplainDetailsPage', {
    self: { id: 1, date: '', subject: 'Lunch', complaint: '', status: 'open' },
  });
  await page.locator('.cover').click();
  await screen(page).locator('ion-footer input').fill('It is warm');
  fail();
  await closeAlert(page, 'Something went wrong');
  await expect(screen(page).locator('ion-footer input')).toHaveValue('It is warm');
  // Leaves the unsent comment behind and returns to the form underneath, whose note must have
  // survived the failure as well.
  await leaveUnsent(page);
  await expect(screen(page).getByLabel('Note')).toHaveValue('Since Monday');
  // The categories are still missing, so the form offers to load them again instead of starting
  // over.
  await expect(button(page, 'Try again')).toBeVisible();
});

test('lists with gaps show what they have', async ({ openAs, openScreen, page }) => {
  const title = 'The only one';
  // The lists take their title from different fields, so the same text is put into all of them.
  // Everything else, such as id, date and state, is missing on purpose.
  const one = { subject: title, created_by: title, student_name: title, log_against: title };
  // Such a list comes as a record.
  const list = { 3: one };
  // For each role, the pages to open, the path that each one asks and the reply with the record in
  // its own place.
  const screensOf = {
    student: [
      ['ComplaintPage', 'student-portal/complaint/', { self_complaints: list }],
      ['LogPage', 'student-portal/log/', { log_list: list }],
    ],
    parent: [['ParentcomplaintPage', 'student-guardian/complaints/', { complaints: list }]],
    employee: [
      ['EmpComplaintPage', 'employee/complaints/', { complaint_details: { my_complaints: list } }],
      ['EmpLogPage', 'employee/student-log/', { log_details: { logs_for_students: list } }],
    ],
    admin: [
      ['AdminComplaintsPage', 'approval/complaints', { student_complaints: list }],
      ['AdminApproveLogPage', 'student-log/list/', { log_list: list }],
    ],
  } as const;
  // And an empty one as an empty record.
  await page.route('**/v1/student-guardian/log/**', (route) =>
    route.fulfill({ json: { status: '200', student_logs: {} } }),
  );
  for (const role of ['student', 'parent', 'employee', 'admin'] as const) {
    await openAs(role);
    for (const [name, path, reply] of screensOf[role]) {
      // The routes pile up from role to role. They do not get in each other's way, as each page
      // asks a path of its own.
      await page.route(`**/v1/${path}**`, (route) =>
        route.fulfill({ json: { status: '200', ...reply } }),
      );
      await openScreen(name);
      await expect(card(page, title)).toBeVisible();
    }
  }
});

test('a state that the app does not know is told in the words of the server', async ({
  openAs,
  openScreen,
  page,
}) => {
  // A state other than open or closed. The page shows it unchanged and offers neither button,
  // since it cannot tell which of them would fit.
  const one = { id: 1, date: '', subject: 'Lunch', complaint: '', status: 'On hold' };
  await page.route('**/student-portal/complaint/*', (route) =>
    route.fulfill({ json: { status: '200', self_complaints: [one] } }),
  );
  await openAs('student');
  await openScreen('ComplaintPage');
  await expect(card(page, 'Lunch')).toContainText('On hold');
  await opens(page, 'Lunch');
  await expect(screen(page).getByText('On hold')).toBeVisible();
  await expect(button(page, 'Close')).toHaveCount(0);
  await expect(button(page, 'Reopen')).toHaveCount(0);
});

test('the button for a new complaint lies over the files in the list', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const complaints = institute.records(makeComplaints);
  // Copies with ids of their own, 100 to 119, so that the list can tell them apart. The file comes
  // along with each copy.
  for (let count = 0; count < 20; count++) complaints.push({ ...complaints[0], id: 100 + count });
  await openAs('student');
  await openScreen('ComplaintPage');
  // The tenth file, far enough down the list that it can be scrolled to the height of the button.
  const file = screen(page).getByRole('button', { name: 'canteen.jpg' }).nth(9);
  const over = (await button(page, 'New complaint').boundingBox())!;
  const under = (await file.boundingBox())!;
  // Scrolls by the difference in height: with the file at 900 and the button at 700, the list
  // moves by 200 and the file ends up level with the button.
  await screen(page)
    .locator('section')
    .first()
    .evaluate((list, by) => list.scrollBy(0, by), under.y - over.y);
  // The click succeeds only if the button is what lies on top at that point. The third screen then
  // shows that the button, not the file, was hit.
  await button(page, 'New complaint').click();
  await expect(screens(page)).toHaveCount(3);
});
