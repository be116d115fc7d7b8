/*
 * Plays one school day with four people signed in side by side, and checks that what one of them
 * does reaches the others as a notification and on their screens. The steps build on each other:
 * homework must be handed in before it can be marked, and leave must be requested before it can be
 * approved. `open` starts from home each time, so a step does not depend on where the last one
 * left that page. `hear` finds a notification, and `follow` also presses it to see where it leads.
 */
import type { Page } from '@playwright/test';
import { day } from '../institute/model/dates.ts';
import { expect, test } from './app.ts';
import {
  button,
  card,
  choose,
  closeAlert,
  list,
  movedIn,
  popover,
  screen,
  textFile,
} from './page.ts';
import { goHome } from './tiles.ts';

/** Opens the notifications; this is among them. */
async function hear(page: Page, title: string, message: string) {
  // The tile is matched by the start of its name, whatever follows and whichever case it has.
  await open(page, /^notification/i);
  // The name must match exactly, title and message together, so a notification with extra or
  // different words does not pass.
  const news = screen(page).getByRole('button', { name: `${title} ${message}`, exact: true });
  await expect(news).toBeVisible();
  return news;
}

/** Goes to where a notification leads. */
async function follow(page: Page, title: string, message: string) {
  await (await hear(page, title, message)).click();
  // Three screens deep: home, the notifications and the one they lead to.
  await movedIn(page, 3);
}

async function open(page: Page, tile: string | RegExp) {
  // Going home first makes the depth of two below hold from wherever the page was.
  await goHome(page);
  await screen(page).getByRole('button', { name: tile }).click();
  await movedIn(page, 2);
}

// All four pages stay open throughout, so news has to reach people who were already signed in. The
// names on the left follow the order of the roles.
test('what one does on a school day, the others hear of and see', async ({ openBeside }) => {
  const [teacher, student, parent, office] = await Promise.all(
    (['employee', 'student', 'parent', 'admin'] as const).map(openBeside),
  );

  await open(teacher, 'TAKE ATTENDANCE');
  await choose(list(teacher, 'Select class'), 'Class 8(A)');
  await button(teacher, day()).click();
  // Ticking a pupil marks an absence, as the parent's notification and table row show next.
  await screen(teacher).getByRole('checkbox', { name: 'Ananya Hegde' }).click();
  await button(teacher, 'Submit').click();
  await closeAlert(teacher, 'The attendance of Class 8 - A is saved.');
  await follow(parent, 'Attendance: Ananya Hegde', `Absent on ${day()}`);
  await expect(screen(parent).getByRole('row', { name: day() })).toContainText('Absent');

  await open(student, 'ASSIGNMENT');
  await button(student, 'Linear equations').first().click();
  await screen(student).locator('input[type=file]').setInputFiles(textFile('x.txt', '5'));
  await button(student, 'Submit').click();
  await closeAlert(student, 'It is handed in.');
  // The teacher goes on from the screen the notification opened, and marks the work there.
  await follow(teacher, 'Assignment', 'Ananya Hegde has handed in "Linear equations"');
  await button(teacher, 'Linear equations').first().click();
  await button(teacher, 'Ananya Hegde').click();
  await screen(teacher).getByLabel('Marks').fill('18');
  await button(teacher, 'Submit').click();
  await closeAlert(teacher, 'The mark is saved.');
  // The teacher enters only 18; the message adds the maximum, 20. Titles for the parent carry the
  // child's name, those for the student do not.
  await follow(parent, 'Assignment: Ananya Hegde', '"Linear equations" is marked: 18 / 20');
  await expect(card(parent, 'Linear equations')).toContainText('Handed in');

  await open(student, 'LEAVE');
  await button(student, 'Apply for leave').click();
  await choose(screen(student), 'Family function');
  await screen(student).getByLabel('Reason').fill('Chess cup');
  // The same day is first and last, which asks for a single day of leave.
  await screen(student).getByLabel('First day').fill(day(12));
  await screen(student).getByLabel('Last day').fill(day(12));
  await button(student, 'Send request').click();
  await closeAlert(student, 'Kavitha Reddy will answer you.');
  // This is only heard, not followed: the request is then opened through its own tile.
  await hear(teacher, 'Student leave', `Ananya Hegde asks for leave from ${day(12)}`);
  await open(teacher, 'STUDENT LEAVE');
  await card(teacher, 'Chess cup').getByRole('button').first().click();
  await popover(teacher).getByRole('button', { name: 'Approve' }).click();
  await closeAlert(teacher, 'It is approved.');
  // Parent and student get the same sentence and differ only in the title.
  const answer = `Leave from ${day(12)}: approved by Kavitha Reddy`;
  await hear(parent, 'Leave: Ananya Hegde', answer);
  await hear(student, 'Leave', answer);
  await open(student, 'LEAVE');
  await expect(card(student, 'Chess cup')).toContainText('Approved');

  // Two visitors wait, until the host lets one of them in.
  await follow(teacher, 'Visitor', 'Farida Shaikh asks to visit Kavitha Reddy');
  await card(teacher, 'Farida Shaikh')
    .getByRole('button', { name: 'Approve', exact: true })
    .click();
  await expect(card(teacher, 'Farida Shaikh')).toContainText('Approved');
  // The office has stayed on its home screen since the start, so its tile still says 2 although
  // one visitor is already approved. Leaving for another screen and coming back brings it down to
  // 1.
  await expect(button(office, 'APPROVE VISITORS 2')).toBeVisible();
  await open(office, 'NEWS');
  await goHome(office);
  await expect(button(office, 'APPROVE VISITORS 1')).toBeVisible();
});
