/*
 * Plays the mailbox in a browser for students, parents, employees, applicants and administrators:
 * writing, answering, drafts, marking, deleting and the loading of folders. The screen is worked
 * through the small helpers below, while the outcome is often read from the records behind the
 * pages, with `makeMail` for letters and `unreadBy` for notices. Tests also change these records
 * directly to play another person, and reroute or hold requests to play a refusal, a broken
 * connection or a slow answer. Such changes have to stand before the step that asks for the data,
 * and a route has to be taken away before the same request may succeed.
 */
import type { Page } from '@playwright/test';
import type { Institute } from '../institute/model/institute.ts';
import { type Folder, makeMail, office, ownerOf } from '../institute/model/mail.ts';
import { makeMenus } from '../institute/model/menus.ts';
import { unreadBy } from '../institute/model/notifications.ts';
import { type Role, expect, test } from './app.ts';
import {
  alert,
  back,
  button,
  closeAlert,
  hold,
  leaveUnsent,
  movedIn,
  openTab,
  posts,
  screen,
  screens,
  settled,
  slide,
  stored,
  textFile,
  toast,
} from './page.ts';

/**
 * Reads a folder from the records, not from the screen. The newest letter comes first, which is
 * why tests look at place 0 after sending. `name` may be a role such as 'admin' or the unique id
 * of a person.
 */
const subjects = (institute: Institute, name: string, folder: Folder) =>
  institute
    .records(makeMail)
    .folder(ownerOf(institute.person(name)), folder)
    .map(({ letter }) => letter.subject);

const rows = (page: Page) => slide(page).locator('.row');
const row = (page: Page, subject: string) => rows(page).filter({ hasText: subject });
/**
 * The box also carries the initial of the other person, so its text can be checked as well as its
 * state.
 */
const mark = (page: Page, subject: string) => row(page, subject).getByRole('checkbox');

/**
 * The inner function runs in the browser and cannot see the variables out here, so `place` is
 * handed over as an argument. In slides 400 pixels wide, place 1 scrolls to 400, the second
 * folder.
 */
const swipeTo = (page: Page, place: number) =>
  screen(page)
    .locator('.slides')
    .evaluate((slides, place) => slides.scrollTo(place * slides.clientWidth, 0), place);

async function openMail(page: Page) {
  await button(page, 'MESSAGE').first().click();
  // Needs at least one row in the folder shown first. A test whose inbox fails to load has to
  // press the button itself, or it would wait here in vain.
  await rows(page).first().waitFor();
}

async function openRow(page: Page, subject: string) {
  // Counted before the click, because the mailbox may lie at different depths. One screen more
  // than before means that the message has opened.
  const before = await screens(page).count();
  await row(page, subject).getByText(subject).first().click();
  await expect(screens(page)).toHaveCount(before + 1);
}

/** Chooses in the field of that label, whether one or several can be chosen. */
async function choose(page: Page, label: string, ...options: string[]) {
  // `hasText` finds any part of the text in either case, so 'Section' also fits a field that shows
  // 'People of a section'. The last match is taken, which makes the order of the fields on the
  // screen matter here.
  const field = screen(page)
    .locator('app-select-field, app-several-field')
    .filter({ hasText: label })
    .last();
  await field.locator('ion-select, button').first().click();
  // Only a dialog with something to choose in it counts, so an alert that merely tells something
  // is not mistaken for the list.
  const list = page
    .locator('ion-alert, ion-modal')
    .filter({ has: page.getByRole('radio').or(page.getByRole('checkbox')) });
  for (const option of options) await list.getByText(option, { exact: true }).click();
  await list.getByRole('button', { name: 'OK' }).click();
  // Without this wait, a second call could find the old list while it is still closing.
  await expect(list).toHaveCount(0);
}

async function write(page: Page, subject: string, content: string) {
  // `fill` replaces what is there, so a second call overwrites the first text and does not add to
  // it.
  await screen(page).getByLabel('Subject').fill(subject);
  await screen(page).getByLabel('Message').last().fill(content);
}

const send = (page: Page) =>
  screen(page).getByRole('button', { name: 'Send', exact: true }).click();

test('files arrive before the message that names them, and the answer comes back', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('student');
  await openMail(page);
  await button(page, 'Write to the administration').click();
  await expect(screens(page)).toHaveCount(3);
  await write(page, 'Trip', 'My form is attached.');
  // Subject and text are filled in but nobody is chosen yet, so this first attempt is refused
  // before any file is picked.
  await send(page);
  await closeAlert(page, 'Please fill in all fields marked with *.');
  await choose(page, 'Send to', 'Administration');

  const chooser = screen(page).locator('input[type=file]');
  await chooser.setInputFiles([textFile('form.txt', 'yes'), textFile('map.txt', 'north')]);
  // A second choice adds to the first: 2 files and 1 more would make 3, over the limit of 2. The
  // third is turned away and the first two stay, as the uploads below show.
  await chooser.setInputFiles(textFile('third.txt', '3'));
  await expect(toast(page)).toHaveText('You can’t choose more than 2 files.');

  // Notes the last part of the address of each upload, in the order they start. An upload that is
  // broken off is noted too, since the request was made.
  const sent: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'PUT') sent.push(request.url().split('/').at(-1)!);
  });
  await page.route('**/map.txt', (route) => route.abort());
  await send(page);
  await closeAlert(page, 'Something went wrong');
  // One file did not get through, so the message that names it must not have arrived either.
  expect(subjects(institute, 'admin', 'inbox')).not.toContain('Trip');
  await page.unroute('**/map.txt');
  // A refusal travels as an ordinary response whose body holds the status and the reason. The
  // status appears as a number here and as text in other tests, and both have to be understood.
  await page.route('**/send-message/*', (route) =>
    route.fulfill({ json: { status: 400, message: 'The office is closed.' } }),
  );
  await send(page);
  await closeAlert(page, 'The office is closed.');
  await expect(screen(page).getByLabel('Subject')).toHaveValue('Trip');
  await page.unroute('**/send-message/*');
  await send(page);
  await closeAlert(page, 'Your message was sent.');
  // The first attempt sends form.txt and loses map.txt, the second sends only map.txt again and is
  // refused by the office, and the third uploads nothing. A file that has arrived is therefore not
  // sent twice.
  expect(sent).toEqual(['form.txt', 'map.txt', 'map.txt']);

  const post = institute.records(makeMail);
  const [mail] = post.folder(office, 'inbox');
  expect(mail.letter.subject).toBe('Trip');
  const [form] = mail.letter.files;
  expect(await (await page.request.get(form.file)).text()).toBe('yes');

  // Whoever has written it comes back to where it stands.
  await expect(rows(page).first()).toContainText('Trip');
  // Answers straight in the records, as the administrator would. The answer brings the thread into
  // the inbox of the student, where it is opened next.
  post.answer(mail, institute.person('admin'), 'Have a good journey!');
  await openRow(page, 'Trip');
  await back(page);
  await openTab(page, 'Inbox');
  await openRow(page, 'Trip');
  await expect(screen(page).locator('app-record-card')).toHaveText([
    /My form is attached/,
    /Have a good journey/,
  ]);
  // Has to listen before the click, or a window that opens quickly would be missed.
  const opened = page.waitForEvent('popup');
  await button(page, 'form.txt').click();
  expect((await opened).url()).toBe(form.file);
});

// `button` is renamed to `sends`, as the helper of that name is needed inside. Where `empty` is
// not given, it is undefined and the attempt with an empty box is left out.
for (const { role, subject, button: sends, empty } of [
  {
    role: 'employee',
    subject: 'Dentist on Friday',
    button: 'Send',
    empty: 'Please write an answer first.',
  },
  { role: 'applicant', subject: 'Papers', button: 'Send' },
  { role: 'admin', subject: 'Projector', button: 'Answer' },
] as const) {
  test(`what ${role} answers arrives, and stays while it is refused`, async ({
    institute,
    openAs,
    page,
  }) => {
    await openAs(role);
    await openMail(page);
    await openRow(page, subject);
    const box = screen(page).getByRole('textbox');
    if (empty) {
      await button(page, sends).click();
      await closeAlert(page, empty);
    }
    await box.fill('Thank you!');
    // Covers both addresses that answers go to, so one route serves every role in the list.
    const address = /\/(message-reply\/.*|admin-mail\/reply)$/;
    // Two failures in turn: an answer that says no, and no answer at all, for which `undefined`
    // stands. After both, the text has to be still in the box.
    for (const [answer, told] of [
      [{ status: '400', message: 'Not now.' }, 'Not now.'],
      [undefined, 'Something went wrong'],
    ] as const) {
      await page.route(address, (route) =>
        answer ? route.fulfill({ json: answer }) : route.abort(),
      );
      await button(page, sends).click();
      await closeAlert(page, told);
      await expect(box).toHaveValue('Thank you!');
      // Taken away in every round, so that the next one sets its own answer and the attempt after
      // the loop gets through.
      await page.unroute(address);
    }
    await button(page, sends).click();
    if (role === 'admin') await expect(toast(page)).toHaveText('Your answer was sent.');
    else await closeAlert(page, 'Your answer was sent.');
    await expect(screens(page)).toHaveCount(2);
    const [mail] = institute
      .records(makeMail)
      .folder(ownerOf(institute.person(role)), 'inbox')
      .filter(({ letter }) => letter.subject.startsWith(subject));
    expect(mail.conversation!.replies.at(-1)).toMatchObject({ text: 'Thank you!' });
    // Under the name of the other stands what the other wrote.
    await expect(row(page, subject)).not.toContainText('Thank you!');
  });
}

test('two who answer each other at the same time are both heard', async ({
  openAs,
  openBeside,
  page,
}) => {
  await openAs('parent');
  const devices = [page, await openBeside('employee')];
  // Both open the thread and write before either sends, so each form knows nothing of the other's
  // answer. That is why sending has a loop of its own.
  for (const device of devices) {
    await openMail(device);
    await openRow(device, 'Dentist');
    await screen(device).getByRole('textbox').fill('Is ten better?');
  }
  for (const device of devices) {
    await button(device, 'Send').click();
    await closeAlert(device, 'Your answer was sent.');
    await expect(rows(device).first()).toContainText('Dentist');
  }
  await openRow(page, 'Dentist');
  // Both wrote the same words, so two cards with them show that neither answer replaced the other.
  await expect(screen(page).locator('app-record-card', { hasText: 'Is ten better?' })).toHaveCount(
    2,
  );
});

test('nobody answers a message that a colleague has deleted, unless it is open', async ({
  institute,
  openAs,
  page,
}) => {
  const post = institute.records(makeMail);
  // Takes the letter out of the records behind the back of the open page, as a colleague at
  // another device would. The subject has to be the whole one here, not just a part.
  const remove = (subject: string) => {
    const mail = post.folder(office, 'inbox').find(({ letter }) => letter.subject === subject)!;
    post.take(mail);
  };
  await openAs('admin');
  await openMail(page);
  // The list has been loaded already, so the row is still there to be opened although its message
  // is gone.
  remove('Lost locker key');
  await openRow(page, 'Lost locker key');
  await expect(screen(page).getByText('This message is not there any more.')).toBeVisible();
  await expect(screen(page).getByRole('textbox')).toHaveCount(0);
  await back(page);
  await movedIn(page, 2);
  await expect(row(page, 'Lost locker key')).toHaveCount(0);

  await openRow(page, 'Projector');
  await screen(page).getByRole('textbox').fill('We have another one.');
  // This time the message goes after it was opened. The answer can no longer be delivered, but
  // what was written stays in the box.
  remove('Projector in room 402');
  await button(page, 'Answer').click();
  await closeAlert(page, 'This message is not there any more.');
  await settled(page);
  await expect(screen(page).getByRole('textbox')).toHaveValue('We have another one.');
  await leaveUnsent(page);
});

test('exactly what is marked is deleted, from all folders at once', async ({
  institute,
  openAs,
  page,
}) => {
  // Collects what each request to delete carries, from the start of the test. Three are expected:
  // the refused one, its repetition and the one from the trash.
  const asked = posts(page, '/message/delete');
  await openAs('parent');
  await openMail(page);
  const bar = screen(page).locator('.bar');

  // Whoever comes back to the mailbox begins with nothing selected.
  await mark(page, 'School closes').click();
  await expect(bar).toContainText('1 selected');
  await openRow(page, 'School closes');
  await back(page);
  await expect(bar).toHaveCount(0);

  // Dentist is marked once and School closes twice, which cancels itself. With one more from the
  // next folder, the bar has to say 2, not 3.
  await mark(page, 'Dentist').click();
  await mark(page, 'School closes').click();
  await mark(page, 'School closes').click();
  await swipeTo(page, 1);
  await mark(page, 'Another bus stop').click();
  await expect(bar).toContainText('2 selected');

  await page.route('**/message/delete', (route) =>
    route.fulfill({ json: { status: '400', message: 'They are needed.' } }),
  );
  await button(page, 'Delete').click();
  await closeAlert(page, 'They are needed.');
  // A refusal leaves the selection alone, so the same two can be tried again without marking them
  // anew.
  await expect(bar).toContainText('2 selected');
  await page.unroute('**/message/delete');
  await button(page, 'Delete').click();
  await expect(bar).toHaveCount(0);
  await expect(row(page, 'Another bus stop')).toHaveCount(0);
  // One letter lay in the trash before, and the two just deleted make 3. Deleting one of these for
  // good leaves the 2 rows counted below.
  expect(subjects(institute, 'parent', 'trash')).toHaveLength(3);

  await openTab(page, 'Trash');
  await mark(page, 'Another bus stop').click();
  await button(page, 'Delete').click();
  await expect(rows(page)).toHaveCount(2);
  expect(asked).toHaveLength(3);
  // Only a request from the trash carries `trash: 1`; from the other folders the key is missing
  // altogether.
  expect(asked[1]).not.toHaveProperty('trash');
  expect(asked[1]).toMatchObject({
    user_id: 'P2001',
    mailbox_id: [expect.anything(), expect.anything()],
  });
  expect(asked[2]).toMatchObject({ trash: 1, mailbox_id: [expect.anything()] });
});

test('what is marked while others are being deleted goes after them', async ({ openAs, page }) => {
  const asked = posts<{ mailbox_id: unknown[] }>(page, '/message/delete');
  await openAs('parent');
  await openMail(page);
  const release = await hold(page, '**/message/delete');
  await mark(page, 'Dentist').click();
  // Two quick clicks may make only one request; the lengths at the end would show a second one.
  await button(page, 'Delete').dblclick();
  // Nor does it go out again from a mailbox that is opened anew.
  await back(page);
  await movedIn(page, 1);
  await openMail(page);
  // The mailbox is a new screen, yet it still knows which message is on its way out: it can't be
  // marked while the answer is held back.
  await expect(mark(page, 'Dentist')).toBeDisabled();
  await mark(page, 'School closes').click();
  await button(page, 'Delete').click();
  // Let go only after the second Delete was pressed, so that it is asked for while the first is
  // still under way.
  release();
  await expect(rows(page)).toHaveCount(0);
  // One message in each request: the second names School closes alone and does not repeat Dentist.
  expect(asked.map(({ mailbox_id }) => mailbox_id.length)).toEqual([1, 1]);
});

test('folders load one after the other, until the session is over', async ({ openAs, page }) => {
  const message = {
    id: 7,
    subject: 'Hello',
    content: '',
    created: '',
    sender: '',
    receiver: 'Zoya',
  };
  const asked: string[] = [];
  // The keys stand in the order in which the folders have to be asked for, and the comparison
  // below relies on it. A 400 for the drafts does not keep the trash from loading, whereas the 401
  // ends the session.
  const answers: Record<string, object> = {
    'mail-inbox': { status: 200, inbox: [message] },
    // Some servers write an empty list like this.
    'mail-sent': { status: 200, sent: {} },
    'draft-mail': { status: 400, message: 'None' },
    'trash-mail': { status: 401, message: 'Please log in again.' },
  };
  await page.route(/student-portal\/(mail-|draft|trash)/, (route) => {
    // The name of the folder is the last part but one of the address: one that ends in
    // 'mail-inbox/5' gives 'mail-inbox'.
    const name = route.request().url().split('/').at(-2)!;
    asked.push(name);
    return route.fulfill({ json: answers[name] });
  });
  await openAs('student');
  await openMail(page);
  await expect(alert(page)).toContainText('Please log in again.');
  expect(asked).toEqual(Object.keys(answers));

  await page.keyboard.press('Tab');
  await alert(page).getByRole('button').click();
  await expect(page.locator('app-login')).toBeVisible();
});

test('a long folder stays where it is when a row is deleted', async ({
  institute,
  openAs,
  page,
}) => {
  const post = institute.records(makeMail);
  const teacher = institute.person('employee');
  const [{ letter }] = post.folder(teacher, 'sent');
  const { students } = institute.student('student').section;
  // Counts down, so 'Sheet 60.' is sent first and 'Sheet 1.' last. With the newest on top, the
  // number is also the place in the list. The full stop keeps 'Sheet 4.' from fitting 'Sheet 40.'
  // as well.
  for (let count = 60; count; count--) {
    post.send({ ...letter, subject: `Sheet ${count}.`, to: students.slice(0, 13) });
  }
  await openAs('employee');
  await openMail(page);
  await openTab(page, 'Sent');
  // Of 13 receivers, two are named and the other 11 are only counted.
  await expect(rows(page).first().locator('strong')).toHaveText(/^[^,]+, [^,]+ \+11$/);
  for (const subject of ['Sheet 40.', 'Sheet 55.']) {
    await row(page, subject).scrollIntoViewIfNeeded();
  }
  await mark(page, 'Sheet 55.').click();
  await button(page, 'Delete').click();
  await expect(row(page, 'Sheet 55.')).toHaveCount(0);
  await settled(page);
  // Sheet 54 was the neighbour just above the deleted row. If the list had jumped back to its top,
  // it would be out of sight.
  await expect(row(page, 'Sheet 54.')).toBeInViewport();
  await openRow(page, 'Sheet 54.');
  // Place 12 is the last of the 13 receivers, one of those that the row only counted.
  await expect(screen(page).getByText(students[12].fullName)).toBeVisible();
});

test('a long thread opens at its latest entry', async ({ institute, openAs, page }) => {
  const post = institute.records(makeMail);
  const parent = institute.person('parent');
  for (let count = 1; count <= 20; count++) {
    // Fetched anew in each round. The thread is the newest in this inbox and each answer keeps it
    // there, so all 20 lines end up in the same one.
    const [mail] = post.folder(institute.person('employee'), 'inbox');
    post.answer(mail, parent, `Line ${count}.`);
  }
  await openAs('parent');
  await openMail(page);
  await openRow(page, 'Dentist');
  await expect(screen(page).getByText('Line 20.')).toBeInViewport();
  // 460 characters with 40 left make a limit of 500.
  await screen(page).getByRole('textbox').fill('x'.repeat(460));
  await expect(screen(page).getByText('Characters left: 40')).toBeVisible();
});

test('a mailbox that did not load can be asked for again', async ({ openAs, page }) => {
  // Only the first request is broken off, so 'Try again' gets through without taking the route
  // away.
  await page.route('**/student-portal/mail-inbox/*', (route) => route.abort(), { times: 1 });
  await openAs('student');
  await button(page, 'MESSAGE').first().click();
  await closeAlert(page, 'Something went wrong');
  await slide(page).getByRole('button', { name: 'Try again' }).click();
  await expect(row(page, 'Lost locker key')).toBeVisible();
});

test('the second tap on a button that has gone does not turn to another folder', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  await openMail(page);
  await openTab(page, 'Drafts');
  await mark(page, 'Thank you').click();
  // Measured while the button is there, since the first tap makes it vanish. The second tap then
  // falls on whatever lies at the same spot.
  const { x, y } = (await button(page, 'Select nothing').boundingBox())!;
  await page.touchscreen.tap(x + 20, y + 20);
  await expect(screen(page).locator('.bar')).toHaveCount(0);
  await page.touchscreen.tap(x + 20, y + 20);
  await settled(page);
  await expect(row(page, 'Thank you')).toBeVisible();
});

test('two folders may have a message of the same id', async ({ openAs, page }) => {
  const message = {
    id: 7,
    subject: 'Hello',
    content: '',
    created: '',
    sender: '',
    // Some people are numbers.
    receiver: 402,
  };
  // One answer serves both folders: each takes the list under its own key, and both lists hold the
  // message with id 7.
  await page.route('**/student-portal/mail-*/*', (route) =>
    route.fulfill({ json: { status: 200, inbox: [message], sent: [message] } }),
  );
  await openAs('student');
  await openMail(page);
  // The sender is empty, which gives 'U'. In the next folder the receiver is the number 402, whose
  // initial '4' can only be had once it is turned into text.
  await expect(mark(page, 'Hello')).toHaveText('U');
  await mark(page, 'Hello').click();
  await swipeTo(page, 1);
  await expect(mark(page, 'Hello')).toHaveText('4');
  // Marking id 7 in the inbox must not mark id 7 here, so a selection has to go by folder and id
  // together.
  await expect(mark(page, 'Hello')).not.toBeChecked();
});

for (const role of ['student', 'parent', 'admin'] as const) {
  test(`a draft of ${role} waits until it is sent`, async ({ institute, openAs, page }) => {
    await openAs(role);
    await openMail(page);
    await openTab(page, 'Drafts');
    await openRow(page, 'Thank you');
    const address = /send-draft/;
    await page.route(address, (route) =>
      route.fulfill({ json: { status: '400', message: 'Not now.' } }),
    );
    await send(page);
    await closeAlert(page, 'Not now.');
    // The refused draft stays open as the third screen and can be sent again from there.
    await expect(screens(page)).toHaveCount(3);
    await page.unroute(address);
    await send(page);
    if (role === 'admin') await expect(toast(page)).toHaveText('Your message was sent.');
    else await closeAlert(page, 'Your message was sent.');
    // The mailbox opens where it stands now.
    await expect(rows(page).first()).toContainText('Thank you');
    await openTab(page, 'Drafts');
    await expect(slide(page).getByText('There are no messages here.')).toBeVisible();
    expect(subjects(institute, role, 'sent')[0]).toBe('Thank you');
    // The draft of the administrator goes to the employee, those of the student and the parent go
    // to the administrator.
    expect(subjects(institute, role === 'admin' ? 'employee' : 'admin', 'inbox')[0]).toBe(
      'Thank you',
    );
  });
}

for (const role of ['student', 'admin'] as const) {
  test(`a draft of ${role} that is on its way is not sent again`, async ({ openAs, page }) => {
    await openAs(role);
    await openMail(page);
    await openTab(page, 'Drafts');
    await openRow(page, 'Thank you');
    const answer = await hold(page, /send-draft/);
    // Set up before the click, as the request could otherwise be over before anybody waits for it.
    // Awaiting it then makes sure that the draft has left before the screen is closed.
    const sent = page.waitForRequest(/send-draft/);
    await send(page);
    await sent;
    await back(page);
    await movedIn(page, 2);
    await openRow(page, 'Thank you');
    // The draft is opened on a new screen, but it is the same draft whose answer is still held
    // back.
    await expect(button(page, 'Send')).toBeDisabled();
    answer();
    const told = role === 'admin' ? toast(page) : alert(page);
    await expect(told).toContainText('Your message was sent.');
  });
}

test('a draft for hundreds can be sent without a long way down', async ({
  institute,
  openAs,
  page,
}) => {
  const post = institute.records(makeMail);
  const [{ letter }] = post.folder(office, 'drafts');
  post.draft({ ...letter, subject: 'To all', to: institute.people.of('Parent') });
  await openAs('admin');
  await openMail(page);
  await openTab(page, 'Drafts');
  await openRow(page, 'To all');
  // Checked without a click, because a click would scroll to the button by itself and hide how far
  // down it is.
  await expect(button(page, 'Send')).toBeInViewport();
});

test('an employee writes to those whom the chosen section has', async ({
  institute,
  openAs,
  page,
}) => {
  // Stays in place for the whole test and matters only near the end, when 'Section-wise' asks for
  // its list.
  await page.route('**/employee/mail-batches/*', (route) =>
    route.fulfill({ json: { status: 400, message: 'None for you.' } }),
  );
  await openAs('employee');
  await openMail(page);
  await button(page, 'New message').click();
  await expect(screens(page)).toHaveCount(3);
  await write(page, 'Homework', 'Page 12, please.');

  const people = screen(page).locator('app-several-field');
  await choose(page, 'Section', 'Class 8(A)');
  await choose(page, 'Category', 'Students');
  await choose(page, 'Recipients', 'Ananya Hegde');
  await expect(people).toContainText('Ananya Hegde');
  // Another section empties the recipients, so the message that follows lacks a required field.
  await choose(page, 'Section', 'Class 8(B)');
  await expect(people).not.toContainText('Ananya Hegde');
  await send(page);
  await closeAlert(page, 'Please fill in all fields marked with *.');

  // A section without such people offers nobody, not those of the one before.
  await page.route('**/employee/mail-students/*', (route) =>
    route.fulfill({ json: { status: 400, message: 'Nobody there.' } }),
  );
  await choose(page, 'Category', 'Parents');
  await expect(screen(page).getByText('Nobody there.')).toBeVisible();
  await expect(people.getByRole('button')).toBeDisabled();
  await page.unroute('**/employee/mail-students/*');

  // The other way to write has no sections; this one still has.
  await choose(page, 'Send to', 'Section-wise');
  await expect(screen(page).getByText('None for you.')).toBeVisible();
  await choose(page, 'Send to', 'People of a section');
  await choose(page, 'Section', 'Class 8(A)');
  await choose(page, 'Category', 'Students');
  await choose(page, 'Recipients', 'Select all');
  await send(page);
  await closeAlert(page, 'Your message was sent.');
  // The records write the section as 'Class 8 - A', while the screen offers it as 'Class 8(A)'.
  const [section] = institute.sections.filter(({ fullName }) => fullName === 'Class 8 - A');
  for (const { uniqueId } of section.students) {
    expect(subjects(institute, uniqueId, 'inbox')[0]).toBe('Homework');
  }
  // Sending also leaves a notice, of the same type that goes away when an administrator opens the
  // mailbox.
  expect(unreadBy(institute, institute.person('student'))[0]).toMatchObject({ type: 2 });
});

test('an administrator writes to one person, whom the screen still shows', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminMessageCreatePage');
  // A blank counts as an empty subject. Nobody is chosen yet either, but that has a message of its
  // own, which comes up further down once the subject is there.
  await write(page, ' ', 'See you');
  await send(page);
  await expect(toast(page)).toContainText('Please fill in the required fields.');
  await write(page, 'Meeting', 'See you at ten.');

  await choose(page, 'Category', 'Students');
  await choose(page, 'Class', 'Class 8');
  await choose(page, 'Section', 'A');
  await choose(page, 'Recipient', 'Ananya Hegde');
  const field = (label: string) =>
    screen(page).locator('app-choice-field').filter({ hasText: label }).last();
  // The parents of the same section: the student is not among them.
  await choose(page, 'Category', 'Parents');
  await expect(field('Recipient')).not.toContainText('Ananya');
  await choose(page, 'Recipient', 'Vasudha Hegde');
  await choose(page, 'Class', 'Class 9');
  await expect(field('Section')).toContainText('Select section');
  await expect(field('Recipient')).not.toContainText('Vasudha');
  await send(page);
  await closeAlert(page, 'Choose who gets the message.');

  // A list that fails only tells.
  await page.route('**/admin-mail/departments/*', (route) => route.abort());
  await choose(page, 'Category', 'Employees');
  await choose(page, 'Find by', 'Departments');
  await closeAlert(page, 'Something went wrong');
  // Has to go before 'Try again' is pressed, or the list of departments would fail once more.
  await page.unroute('**/admin-mail/departments/*');
  await button(page, 'Try again').click();
  await expect(button(page, 'Try again')).toHaveCount(0);
  await choose(page, 'Department', 'Mathematics');
  await choose(page, 'Recipient', 'Kavitha Reddy');
  await button(page, 'Save as draft').click();
  await expect(toast(page)).toHaveText('Your message waits among the drafts.');
  // Saved, but not delivered: the draft is in its folder and has not reached the inbox of the
  // employee.
  expect(subjects(institute, 'admin', 'drafts')[0]).toBe('Meeting');
  expect(subjects(institute, 'employee', 'inbox')).not.toContain('Meeting');
});

test('an administrator writes to a section, a contact group and whole roles', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('admin');
  await openScreen('AdminMessageCreatePage');
  await choose(page, 'Send to', 'Section-wise');
  await choose(page, 'Class', 'Class 8');
  await choose(page, 'Section', 'A');
  await choose(page, 'Recipients', 'Parents', 'Students');
  await write(page, 'To 8 A', 'Hello');

  await choose(page, 'Send to', 'Contact group');
  // What is written goes along.
  await expect(screen(page).getByLabel('Subject')).toHaveValue('To 8 A');
  await choose(page, 'Contact group', 'Class teachers');
  await choose(page, 'Contacts', 'Kavitha Reddy');
  // Another group drops the contacts chosen from the one before, so the message that follows has
  // nobody to go to and is refused.
  await choose(page, 'Contact group', 'Office and grounds');
  await expect(screen(page).locator('app-several-field')).not.toContainText('Kavitha');
  await write(page, 'To a group', 'Hello');
  await send(page);
  await expect(toast(page)).toContainText('Please fill in the required fields.');

  // What was entered for the section is still there.
  await choose(page, 'Send to', 'Section-wise');
  // Nothing is filled in again. The text for the group had replaced 'To 8 A' only in that way of
  // writing, and what arrives below is 'To 8 A'.
  await send(page);
  // The toast of the refusal may still be there, so the newest one is read.
  await expect(toast(page).last()).toHaveText('Your message was sent.');
  await expect(screens(page)).toHaveCount(1);
  for (const name of ['student', 'parent']) {
    expect(subjects(institute, name, 'inbox')[0]).toBe('To 8 A');
  }

  await openScreen('AdminMessageCreatePage');
  await choose(page, 'Send to', 'Everybody of a role');
  await choose(page, 'Recipients', 'Employees', 'Applicants');
  await write(page, 'To all', 'Hello');
  await send(page);
  await expect(screens(page)).toHaveCount(1);
  for (const name of ['employee', 'applicant']) {
    expect(subjects(institute, name, 'inbox')[0]).toBe('To all');
  }
  // Parents were not among the chosen roles and must not get the message.
  expect(subjects(institute, 'parent', 'inbox')).not.toContain('To all');
});

test('the mailbox of an administrator takes the badge away', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('admin');
  await openMail(page);
  // Both values are read once and do not wait by themselves, so the whole block is repeated until
  // the badge shows 0 and the notice has gone.
  await expect(async () => {
    expect(await stored(page, 'messagecount')).toBe('0');
    const types = unreadBy(institute, institute.person('admin')).map(({ type }) => type);
    expect(types).not.toContain(2);
  }).toPass();
});

test('a student who may switch institutes can write in two ways', async ({
  institute,
  openAs,
  page,
}) => {
  const { Student } = institute.records(makeMenus);
  // Changed in the records before the student comes in, so that the menus are already in this
  // state when the app asks for them.
  Student.switch_institute.switch_institute_is_enabled = 'Yes';
  await openAs('student');
  await openMail(page);
  await button(page, 'Write to the administration').click();
  await expect(screens(page)).toHaveCount(3);
  await back(page);
  await button(page, 'New message').click();
  // Reaching the choice of a section shows that this button leads to the form for other people,
  // not to the one for the administration.
  await choose(page, 'Section', 'Class 8(A)');
});

for (const { role, rights, buttons } of [
  { role: 'student', rights: ['msg_to_student'], buttons: 0 },
  { role: 'employee', rights: [], buttons: 1 },
] as { role: Role; rights: string[]; buttons: number }[]) {
  test(`with ${rights.length} rights ${role} has ${buttons} buttons to write`, async ({
    institute,
    openAs,
    page,
  }) => {
    const { Student, Employee } = institute.records(makeMenus);
    // Sets every switch of both roles, so that nothing enabled beforehand can add a button. With
    // only `msg_to_student` the student gets none, while the employee keeps one with no rights at
    // all.
    for (const { configuration } of [Student, Employee]) {
      for (const right of Object.keys(configuration) as (keyof typeof configuration)[]) {
        configuration[right] = rights.includes(right) ? 'enabled' : 'disabled';
      }
    }
    await openAs(role);
    await openMail(page);
    await expect(screen(page).locator('app-floating-button')).toHaveCount(buttons);
  });
}

test('applicants write without files', async ({ institute, openAs, openScreen, page }) => {
  await openAs('applicant');
  await openScreen('MessageCreatePage');
  await choose(page, 'Send to', 'Administration');
  await write(page, 'Visit', 'May we come on Tuesday?');
  await expect(screen(page).locator('input[type=file]')).toHaveCount(0);
  await send(page);
  await closeAlert(page, 'Your message was sent.');
  expect(subjects(institute, 'admin', 'inbox')[0]).toBe('Visit');
});

test('two screens that nothing leads to', async ({
  institute,
  openAs,
  openPopover,
  openScreen,
  page,
}) => {
  const parent = institute.person('parent');
  const [{ id, letter }] = institute.records(makeMail).folder(parent, 'inbox');
  await openAs('parent');
  // Opened by name with the id as text, since no button can be pressed to get here. The letter
  // shown is the first of the parent's inbox.
  await openScreen('ParentMessageDetailPage', { id: String(id) });
  await expect(screen(page).getByLabel('Subject')).toHaveValue(letter.subject);
  await expect(screen(page).getByLabel('Subject')).toBeDisabled();

  // The receivers are handed over directly, so this popover needs no letter in the records.
  await openPopover('AdminSentMsgPopupPage', { details: [{ receiver: 'Zoya' }] });
  const popover = page.locator('ion-popover');
  await expect(popover).toContainText('Zoya');
  await popover.getByRole('button', { name: 'Close' }).click();
  await expect(popover).toHaveCount(0);
});
