/*
 * Follows notes about students through writing, approval, change and deletion, and checks who may
 * read them at each point. The first test passes one note from employee to admin and on to parent
 * and student, so its steps build on each other. The array from institute.records is the one that
 * the server works on: tests read results from it, and one changes it behind the page's back.
 */
import { makeLogs } from '../institute/model/logs.ts';
import { notify } from '../institute/model/notifications.ts';
import { expect, test } from './app.ts';
import { act, button, card, cards, choose, closeAlert, movedIn, openTab, screen } from './page.ts';

test('a note is read by those whom it is for, once it is approved', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await button(page, 'MY CLASSES').click();
  await card(page, 'Class 8 - A').getByRole('button').click();
  await openTab(page, 'Notes');
  await cards(page).filter({ hasText: 'Ananya Hegde' }).getByRole('button').click();
  await movedIn(page, 4);
  await expect(screen(page).locator('app-record-card')).toHaveCount(2);
  await button(page, 'Write a note').click();
  await movedIn(page, 5);
  // Whom it is about.
  await expect(screen(page)).toContainText('Ananya Hegde');
  await screen(page).getByLabel('Note').fill('Reads aloud with joy.');
  // The warning stands as long as nobody but the staff could read the note, and goes once the
  // parents are allowed to.
  const warning = screen(page).getByText('Neither the student nor the parents');
  await expect(warning).toBeVisible();
  await screen(page).getByText('The parents may read it').click();
  await expect(warning).toHaveCount(0);
  await button(page, 'Save').click();
  // The form stays with all that was written.
  await closeAlert(page, 'Choose a category.');
  await choose(screen(page), 'Learning');
  await button(page, 'Save').click();
  await closeAlert(page, 'The note is saved.');
  await expect(card(page, 'Reads aloud with joy.')).toBeVisible();
  const reads = async (role: 'parent' | 'student', count: number) => {
    await openAs(role);
    await openScreen(role === 'parent' ? 'ParentcomplaintPage' : 'LogPage');
    if (role === 'parent') await openTab(page, 'Notes');
    // This note is there for both readers, so waiting for it shows that the list has loaded.
    // Without it, a count of 0 would also hold on a page that is still empty.
    await expect(card(page, 'Achievement')).toBeVisible();
    await expect(card(page, 'Learning')).toHaveCount(count);
  };
  // One of before is for the parents alone.
  await reads('parent', 1);
  await expect(screen(page).locator('b')).toHaveText('First place');

  await openAs('admin');
  await openScreen('AdminApproveLogPage');
  await card(page, 'Reads aloud with joy.').getByRole('button', { name: 'Approve' }).click();
  await expect(card(page, 'Reads aloud with joy.')).toContainText('Approved');
  // The newest note comes first, so this is the one that was written above, with the parents as
  // its readers.
  const [first, waiting] = institute.records(makeLogs);
  expect(first).toMatchObject({ state: 'Approved', isForParents: true, isForStudent: false });
  // Somebody else has decided meanwhile.
  waiting.state = 'Approved';
  await card(page, waiting.text).getByRole('button', { name: 'Reject' }).click();
  await closeAlert(page, 'This was decided before.');

  await reads('parent', 2);
  // Approval alone does not open a note to the student: it was written for the parents.
  await reads('student', 0);
  await card(page, 'Achievement').getByRole('button').click();
  await expect(screen(page).locator('b')).toHaveText('First place');
});

test('news about a note lead a parent to the notes', async ({ institute, openAs, page }) => {
  const news = { type: 17, title: 'Notes', message: 'About your child' };
  // Sent before the parent signs in, so that it is already waiting when the notifications are
  // opened.
  notify(institute, [institute.person('parent')], news);
  await openAs('parent');
  await button(page, 'NOTIFICATION').click();
  await screen(page).getByText(news.message).click();
  await expect(cards(page).filter({ hasText: 'Achievement' })).toBeVisible();
});

test('a note is changed and deleted', async ({ institute, openAs, openScreen, page }) => {
  // Kept for the whole test, since each change made on the page shows in this same array.
  const logs = institute.records(makeLogs);
  await openAs('employee');
  await openScreen('EmpCourseLogPage', { sid: institute.student('student').uniqueId });
  await act(card(page, 'fractions'), 'Change');
  await expect(screen(page).locator('.select-text')).toHaveText('Learning');
  // The parents could read this note before, so the tap takes that away, and the record below says
  // false.
  await screen(page).getByText('The parents may read it').click();
  await button(page, 'Save').click();
  await closeAlert(page, 'The note is saved.');
  expect(logs[1]).toMatchObject({ isForParents: false, category: 'Learning' });
  await act(card(page, 'fractions'), 'Delete');
  await closeAlert(page, 'The note is deleted.');
  await expect(card(page, 'fractions')).toHaveCount(0);
  // Three notes are left, so just the one about fractions was taken out.
  expect(logs).toHaveLength(3);
});

test('an employee reads notes about the students, and about the employee', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await openScreen('EmpLogPage');
  await expect(card(page, 'Achievement').first()).toBeVisible();
  await openTab(page, 'Me');
  await card(page, 'science fair').getByRole('button').click();
  await expect(screen(page).getByText('Written by')).toBeVisible();
  // A note about the employee names its writer but has no class to show.
  await expect(screen(page).getByText('Class/Section')).toHaveCount(0);
});
