/*
 * Drives the visitor screens in a browser as guard, host, administrator and parent, and checks
 * both what the page shows and what the institute's records hold afterwards. The small helpers
 * fill in forms by their labels; the tests then also write straight into the records or intercept
 * requests, to stage lost answers and changes made elsewhere. Order matters there: a record
 * altered after a list has loaded leaves the screen outdated, which is the case under test. The
 * mail address check needs no page.
 */
import type { Page } from '@playwright/test';
import { day } from '../institute/model/dates.ts';
import { unreadBy } from '../institute/model/notifications.ts';
import { makePermits, makeVisits } from '../institute/model/visitors.ts';
import { isEmail } from '../src/core/email.ts';
import { expect, test } from './app.ts';
import {
  act,
  button,
  card,
  closeAlert,
  field,
  list,
  loadPhoto,
  movedIn,
  posts,
  screen,
  screens,
  toast,
} from './page.ts';

/**
 * Waits at the end until the chooser is gone, because its locator matches any open alert or modal;
 * a second call made too early could find two of them, or the old one.
 */
async function choose(page: Page, label: string, option: string) {
  await list(page, label).locator('ion-select, button').first().click();
  const chooser = page.locator('ion-alert, ion-modal');
  // The exact match keeps a short option such as Staff from also hitting a longer text that
  // contains it.
  await chooser.getByText(option, { exact: true }).click();
  await chooser.getByRole('button', { name: 'OK' }).click();
  await expect(chooser).toHaveCount(0);
}

/**
 * The keys are labels as the form shows them, including the asterisk of required fields. They are
 * filled one after another, in the order written.
 */
async function fillIn(page: Page, values: Record<string, string>) {
  for (const [label, value] of Object.entries(values)) await field(page, label).fill(value);
}

async function addPhoto(page: Page) {
  await button(page, 'Photo of the visitor').click();
  await loadPhoto(page, 'institute/samples/water-cycle.jpg');
  // The Remove button tells that the form has taken the photo; saving before that could still
  // count as saving without one.
  await expect(button(page, 'Remove')).toBeVisible();
}

/**
 * Holds just the typed fields. Gate, host, photo and permission are left out, so the test can add
 * them step by step and watch what Save still asks for.
 */
const visitor = {
  'Name *': 'Ravi Shetty',
  'Mobile number *': '9845012345',
  'Purpose *': 'Piano tuning',
  'Number of people *': '1',
  'Comes from *': 'Mysuru',
};

test('a visitor is recorded at the gate, let in by the host, and logged in', async ({
  institute,
  openAs,
  page,
}) => {
  // The same role is opened later to approve, so the person visited is also the one who decides.
  const host = institute.employee('employee');
  await openAs('guard');
  await button(page, 'VISITOR').click();
  await movedIn(page, 2);
  await button(page, 'Add a visitor').click();
  await movedIn(page, 3);
  // Saving the empty form names the host first. With the fields filled, the next attempt names
  // photo and permission together, and once the photo is there, the permission alone.
  await button(page, 'Save').click();
  await expect(toast(page)).toHaveText('Please choose whom to meet.');
  await choose(page, 'Gate', 'Main gate');
  await choose(page, 'Whom to meet', 'Staff');
  await choose(page, 'Person to visit', host.fullName);
  await fillIn(page, visitor);
  await button(page, 'Save').click();
  await expect(toast(page)).toContainText('Photo of the visitor, Permission');
  await addPhoto(page);
  await button(page, 'Save').click();
  await expect(toast(page)).toHaveText('Please choose the permission.');
  await screen(page).getByText('Ask the person visited first').click();

  // Without its photo nothing is recorded, and nothing is lost.
  await page.route('**/files/**', (route) => route.abort());
  await button(page, 'Save').click();
  await closeAlert(page, 'Something went wrong');
  expect(institute.records(makeVisits).at(-1)?.name).not.toBe('Ravi Shetty');
  // The block has to go before the second Save, which would otherwise fail like the first. That
  // Save succeeds without any field being filled again, which proves the form kept its contents.
  await page.unroute('**/files/**');
  await button(page, 'Save').click();
  await closeAlert(page, 'The visitor is recorded.');
  expect(unreadBy(institute, host)[0]).toMatchObject({ type: 30 });
  await expect(card(page, 'Ravi Shetty')).toContainText('Waiting for approval');

  await openAs('employee');
  await button(page, 'APPROVE VISITORS').click();
  // Whoever recorded a visit follows it; others decide.
  await expect(card(page, 'Anil Deshpande').getByRole('button')).toHaveCount(1);
  // An absent card also counts as zero while a list is still loading. The check on another card
  // just before ensures that the list is there.
  await expect(card(page, 'Meera Iyer')).toHaveCount(0);
  await expect(card(page, 'Ravi Shetty')).toContainText(`Visits ${host.fullName} · Piano tuning`);
  // Without the exact match Playwright accepts part of a name in any case, so Approve would also
  // match a button called Disapprove.
  await card(page, 'Ravi Shetty').getByRole('button', { name: 'Approve', exact: true }).click();
  await expect(card(page, 'Ravi Shetty')).toContainText('Approved');

  await openAs('guard');
  await button(page, 'VISITOR').click();
  await card(page, 'Ravi Shetty').getByRole('button', { name: 'Log in' }).click();
  await expect(card(page, 'Ravi Shetty')).toContainText('Inside');
  await card(page, 'Ravi Shetty').getByRole('button', { name: 'Ravi Shetty' }).click();
  await expect(screen(page)).toContainText('Piano tuning');
});

test('the gate notes what its button says, and nothing on an old list', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // Looks the visit up afresh by the start of its name and returns the record itself, so assigning
  // to the result changes what the institute holds. An unknown name gives undefined, and the test
  // stops with an error at the first use.
  const visitOf = (name: string) =>
    institute.records(makeVisits).find((visit) => visit.name.startsWith(name))!;
  const tap = (name: string, action: string) =>
    card(page, name).getByRole('button', { name: action, exact: true }).click();
  visitOf('Farida').state = 'Yes';
  await openAs('guard');
  await openScreen('EmployeeCreatedVisitorPage');

  // The entry is noted, and its answer is lost.
  await page.route('**/visitor/exit/*', (route) => {
    // Writing the entry before aborting imitates a server that did its work while the reply got
    // lost. The page sees just a failed request.
    visitOf('Farida').in = '08:00';
    return route.abort();
  });
  await tap('Farida', 'Log in');
  await closeAlert(page, 'it may have arrived');
  await expect(card(page, 'Farida')).toContainText('Inside');
  // Logging in and out go through the same path, so a repeated request could be taken for the
  // exit. The empty exit time shows that this did not happen.
  expect(visitOf('Farida')).toMatchObject({ out: null });
  await page.unroute('**/visitor/exit/*');
  await tap('Farida', 'Log out');
  await expect(card(page, 'Farida')).toContainText('Has left');

  // A colleague at the other gate was faster.
  visitOf('Joseph').in = '08:10';
  // The list was loaded before the entry time was set, so it still offers Log in. The tap must
  // bring the card up to date and not log the visitor out.
  await tap('Joseph', 'Log in');
  await expect(toast(page)).toContainText('changed meanwhile');
  await expect(card(page, 'Joseph')).toContainText('Inside');
  expect(visitOf('Joseph')).toMatchObject({ out: null });

  // The host has refused what the administrator still sees waiting.
  await openAs('admin');
  await openScreen('VisitorPage');
  // The card has to be on screen before the record changes; otherwise the list might load the
  // refusal at once and offer nothing to approve.
  await card(page, 'Prakash').waitFor();
  visitOf('Prakash').state = 'Disapproved';
  await tap('Prakash', 'Approve');
  await expect(toast(page)).toContainText('changed meanwhile');
  await expect(card(page, 'Prakash')).toContainText('Disapproved');
  expect(visitOf('Prakash').state).toBe('Disapproved');
});

test('whom a visitor can meet follows from the kind of visit and the class', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // The refusal is in the body, while the request itself succeeds with Playwright's default status
  // of 200. The rest of the form has to stay usable without gates.
  await page.route('**/visitor/gates', (route) =>
    route.fulfill({ json: { status: '400', message: 'No gates.', gate_list: [] } }),
  );
  // Collecting starts before the screen opens, so that no early request is missed.
  const asked = posts(page, '/visitor/hosts');
  await openAs('admin');
  await openScreen('VisitorCreatePage', { type: 1 });
  const [first, second] = institute.sections;
  await choose(page, 'Whom to meet', 'A student');
  await choose(page, 'Class', `${first.course.name}-${first.name}`);
  await choose(page, 'Student', first.students[0].fullName);
  await field(page, 'Relation to the student *').fill('Aunt');
  await choose(page, 'Class', `${second.course.name}-${second.name}`);
  const student = screen(page).locator('app-choice-field', { hasText: 'Student *' });
  await expect(student).not.toContainText(first.students[0].fullName);
  // Going to Staff and back empties the relation, Aunt, but keeps the second class, whose students
  // are fetched again without choosing it anew.
  await choose(page, 'Whom to meet', 'Staff');
  await choose(page, 'Whom to meet', 'A student');
  await expect(field(page, 'Relation to the student *')).toHaveValue('');
  const section = ({ id, course }: typeof first) => ({
    ...{ user_id: 'A4001', user_type: 2 },
    ...{ batch_id: String(id), course_id: String(course.id) },
  });
  // Compares the complete list in order: first class, second class, staff, second class again.
  // Choosing A student at the start asks for nothing, as no class is set yet. Polling allows for
  // requests that are still on their way.
  await expect
    .poll(() => asked)
    .toEqual([
      ...[section(first), section(second)],
      ...[{ user_id: 'A4001', user_type: 1 }, section(second)],
    ]);
  await expect(screen(page).getByText('No gates.')).toBeVisible();
});

test('the log shows the day that is chosen, and none to come', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await openScreen('EmployeeCreatedVisitorPage');
  await expect(card(page, 'Farida Shaikh')).toBeVisible();
  // The chosen day is marked either as a pressed button or by a class, so both forms are accepted
  // among the direct children.
  const chosen = screen(page).locator('.days > :is([aria-pressed="true"], .chosen)');
  const picker = screen(page).locator('input[type=date]');
  await picker.fill(day(1));
  await closeAlert(page, 'Please choose a date earlier than today.');
  // The refused date must not move the choice: with tomorrow entered, the log stays on today.
  await expect(chosen).toHaveText('Today');
  await picker.fill(day(-1));
  await expect(card(page, 'Sunita Rao')).toBeVisible();
  await expect(chosen).toHaveText('Yesterday');
  // A day further back has no name of its own, so the date itself must appear as the chosen one,
  // even with an empty list.
  await picker.fill('2020-01-31');
  await expect(screen(page).getByText('No visitors on this day.')).toBeVisible();
  await expect(chosen).toContainText('2020-01-31');
});

test('a parent names who may come to the child', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // Keeps hold of the list itself, so later checks see new entries at its end and the test can
  // empty it in place.
  const permits = institute.records(makePermits);
  await openAs('parent');
  await openScreen('ParentVisitorViewPage');
  await button(page, 'Add a visitor').click();
  await expect(screens(page)).toHaveCount(3);
  await fillIn(page, { 'Name *': 'Aunt Rekha', 'Mobile number *': '9845011111' });
  await button(page, 'Save').click();
  await closeAlert(page, 'Please fill in all fields marked with *.');
  await choose(page, 'Category', 'Family');
  await screen(page).locator('input[type=file]').setInputFiles('institute/samples/water-cycle.jpg');
  await button(page, 'Save').click();
  await closeAlert(page, 'Aunt Rekha may visit your child.');
  expect(permits.at(-1)?.photo).toContain('water-cycle.jpg');

  await act(card(page, 'Aunt Rekha'), 'Change visitor');
  await expect(screens(page)).toHaveCount(3);
  await fillIn(page, { 'Mobile number *': '9845022222' });
  await button(page, 'Save').click();
  await closeAlert(page, 'Aunt Rekha may visit your child.');
  // Just the number was typed again, so category and photo must survive the change.
  expect(permits.at(-1)).toMatchObject({ mobile: '9845022222', category: 'Family' });
  expect(permits.at(-1)?.photo).toContain('water-cycle.jpg');

  await act(card(page, 'Aunt Rekha'), 'Remove');
  await expect(card(page, 'Aunt Rekha')).toHaveCount(0);
  // The other parent was faster.
  permits.length = 0;
  // The records are empty now, but the screen still shows this card. Removing it finds nothing to
  // delete, yet the card must disappear all the same.
  await act(card(page, 'Uncle Mohan'), 'Remove');
  await closeAlert(page, 'This person was removed already.');
  await expect(card(page, 'Uncle Mohan')).toHaveCount(0);
});

test('mail addresses', () => {
  const good = ['a@b.in', "o'neil.x+1@mail-2.example.org", 'gate@[192.168.0.255]'];
  const bad = ['a@b', 'a..b@c.in', '.a@c.in', 'a@c.in-', 'a@[1.2.3.256]', 'a b@c.in', 'a@c.in '];
  // Filtering for the wrongly judged addresses makes a failure print exactly those. The pairs mark
  // the limits: 255 is accepted in a bracketed address and 256 is not; a single dot inside the
  // name passes, a leading or doubled one does not.
  expect(good.filter((text) => !isEmail(text))).toEqual([]);
  expect(bad.filter(isEmail)).toEqual([]);
});
