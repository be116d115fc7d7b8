/*
 * Browser tests drive the calendar screen through its roles, headings and scroll position. The
 * helpers at the top locate days, events and the month strip, and one of them fixes the clock. A
 * test that depends on the date fixes the clock before it signs in and opens the calendar, and
 * stubbed events are likewise routed before the screen opens. The later tests turn months by
 * scrolling, arrows, the picker and raw touches, then compare the heading with the month that
 * should result.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';
import { alert, back, button, drawn, movedIn, screen, settled } from './page.ts';

/**
 * Finds a day by its full English date. The time is appended because a bare date string is parsed
 * as UTC, which would name the day before in zones west of it.
 */
const dayOf = (page: Page, day: string) =>
  screen(page).getByRole('button', {
    name: new Date(`${day}T00:00`).toLocaleDateString('en', { dateStyle: 'full' }),
  });
const events = (page: Page) => screen(page).locator('article');
const title = (page: Page) => screen(page).getByRole('heading');
const months = (page: Page) => screen(page).locator('.months');
/** Of the three that lie side by side. At rest it is the middle one. */
const monthInView = (page: Page) =>
  months(page).evaluate((strip) => Math.round((3 * strip.scrollLeft) / strip.scrollWidth));

/** The clock stands at a day whose number not every month has. */
const openAt = (page: Page, day: string) => page.clock.setFixedTime(new Date(`${day}T12:00`));

for (const { role, path } of [
  { role: 'student', path: 'student-dashboard/view-events/S1001' },
  { role: 'parent', path: 'student-guardian/view-events/P2001/2001' },
  { role: 'employee', path: 'employee/view-events/E3001' },
  { role: 'admin', path: 'student-dashboard/view-events/A4001' },
] as const) {
  test(`${role} finds events in the calendar`, async ({ openAs, openScreen, page }) => {
    await openAs(role);
    // The wait starts before the screen opens and is awaited afterwards, so a request sent during
    // opening is not missed.
    const asked = page.waitForRequest(`**/${path}`);
    await openScreen('CalendarPage');
    await asked;
    await expect(events(page).filter({ hasText: 'Fire drill (Training)' })).toBeVisible();
  });
}

test('a parent who has chosen a child sees whose calendar it is', async ({ openAs, page }) => {
  const child = screen(page).locator('ion-header');
  await openAs('parent');
  await button(page, 'CALENDAR').click();
  // A plain string must match the whole header, so this also proves that no child's name is shown
  // yet.
  await expect(child).toHaveText('Calendar');
  await back(page);
  await button(page, 'Choose a child').click();
  await alert(page).getByRole('radio', { name: 'Vivaan' }).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // The dialog has to be gone before the next tap, or it could still cover the button.
  await expect(alert(page)).toHaveCount(0);
  await button(page, 'CALENDAR').click();
  await expect(child).toHaveText(/Calendar.*Vivaan/);
});

test('an applicant has a calendar without events, and nothing is asked for', async ({
  openAs,
  openScreen,
  page,
}) => {
  let asked = 0;
  // Counting starts before sign-in, so an early request would be caught too.
  page.on('request', (request) => (asked += Number(request.url().includes('view-events'))));
  await openAs('applicant');
  await openScreen('CalendarPage');
  // Waiting for the empty-day text lets the screen finish first; a count read sooner could be zero
  // merely because nothing had happened yet.
  await expect(screen(page).getByText('There are no events on this day.')).toBeVisible();
  expect(asked).toBe(0);
});

test('days take the colour of their first event, whether they come with a time or not', async ({
  openAs,
  openScreen,
  page,
}) => {
  const event = { description: 'Come all', event_type: 'Fair' };
  // On 7 March Long, Short and Night overlap, and Long comes first, so that day is red. Night runs
  // past midnight and alone colours the 8th blue.
  const view_events = [
    { ...event, title: 'Long', start: '2026-03-05', end: '2026-03-07', color: 'red' },
    {
      ...event,
      title: 'Short',
      start: '2026-03-07 14:30:00',
      end: '2026-03-07 16:00:00',
      color: 'blue',
    },
    {
      ...{ ...event, title: 'Night', color: 'blue' },
      ...{ start: '2026-03-07T20:00', end: '2026-03-08T06:00' },
    },
    { ...event, title: 'Plain', start: '2026-03-09', end: '2026-03-09', color: 'blue' },
    { ...event, title: 'Endless', start: '2026-03-10', end: '0000-00-00', color: 'red' },
    { ...event, title: 'Some day', start: null, end: null, color: 'red' },
  ];
  await page.route('**/view-events/**', (route) =>
    route.fulfill({ json: { status: 200, view_events } }),
  );
  await openAt(page, '2026-03-07');
  await openAs('student');
  await openScreen('CalendarPage');
  // The array demands exactly these three events in this order. Short starts and ends on the same
  // day, so only its times appear, right after the description.
  await expect(events(page)).toHaveText([
    /Long \(Fair\).*Starts: 2026-03-05 Ends: 2026-03-07$/,
    /Short.*all14:30 – 16:00$/,
    /Night.*Starts: 2026-03-07 20:00 Ends: 2026-03-08 06:00$/,
  ]);
  const colours = ['04', '05', '06', '07', '08', '09'].map((day) =>
    dayOf(page, `2026-03-${day}`).evaluate((day) => day.style.getPropertyValue('--colour')),
  );
  // This comparison does not retry; it relies on the events having been drawn by the check above.
  // The 4th, before any event, has no colour.
  expect(await Promise.all(colours)).toEqual(['', 'red', 'red', 'red', 'blue', 'blue']);
  await dayOf(page, '2026-03-09').click();
  await expect(events(page)).toHaveText(['Plain (Fair)Come all']);
  await dayOf(page, '2026-03-10').click();
  // An all-zero end date makes a one-day event: it shows on the 10th and, as checked next, not on
  // the 11th.
  await expect(events(page)).toHaveText(['Endless (Fair)Come all']);
  await dayOf(page, '2026-03-11').click();
  await expect(screen(page).getByText('There are no events on this day.')).toBeVisible();
});

test('months turn by swipes, by arrows and by choice', async ({ openAs, openScreen, page }) => {
  const pick = async (option: string) => {
    await alert(page).getByRole('radio', { name: option, exact: true }).click();
    await alert(page).getByRole('button', { name: 'OK' }).click();
  };
  await openAt(page, '2026-01-31');
  await openAs('student');
  await openScreen('CalendarPage');
  await expect(title(page)).toHaveText('January 2026');
  await movedIn(page, 2);
  await drawn(page);
  // Place 1 is the middle month, so 2 scrolls to the next and 0 to the previous.
  for (const [place, month] of [
    [2, 'February 2026'],
    [2, 'March 2026'],
    [0, 'February 2026'],
  ] as const) {
    await months(page).evaluate(
      (strip, place) => strip.scrollTo(strip.clientWidth * place, 0),
      place,
    );
    await expect(title(page)).toHaveText(month);
    // The strip must be centred again before the next scroll, or place 2 would not mean one month
    // ahead.
    await expect.poll(() => monthInView(page)).toBe(1);
  }
  // The 31st has no counterpart in February 2026, so the chosen day falls back to the 28th.
  await expect(dayOf(page, '2026-02-28')).toHaveAttribute('aria-pressed', 'true');
  for (let taps = 0; taps < 3; taps++) await button(page, 'Previous month').click();
  await expect(title(page)).toHaveText('November 2025');

  await title(page).getByRole('button').click();
  await expect(alert(page).getByRole('radio', { checked: true })).toHaveText('2026');
  await pick('2027');
  // The year is chosen first, and confirming it leads to a second dialog for the month.
  await expect(alert(page)).toContainText('Select month');
  await pick('Feb');
  await expect(title(page)).toHaveText('February 2027');
  await expect(dayOf(page, '2027-02-28')).toHaveAttribute('aria-pressed', 'true');
  await expect.poll(() => monthInView(page)).toBe(1);
});

test('a month turns only once the finger has let go of it', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAt(page, '2026-01-31');
  await openAs('student');
  await openScreen('CalendarPage');
  await movedIn(page, 2);
  await drawn(page);
  const { x, y, width, height } = (await screen(page).locator('.months').boundingBox())!;
  const device = await page.context().newCDPSession(page);
  // Places are fractions of the strip's width, at half its height. Ending a touch passes none,
  // which sends the empty list of points that the protocol expects.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) =>
    device.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: places.map((place) => ({ x: x + width * place, y: y + height / 2 })),
    });
  // The first path ends 0.35 of a width from its start, under half, so January stays. The second
  // ends 0.65 away and turns to February. Their order matters, since the second starts from the
  // month the first left.
  for (const { way, month } of [
    // More than half of the next month was there, but the finger takes it back.
    { way: [0.9, 0.6, 0.25, 0.4, 0.55], month: 'January 2026' },
    { way: [0.9, 0.6, 0.25], month: 'February 2026' },
  ]) {
    await touch('touchStart', way[0]);
    for (const place of way) {
      await touch('touchMove', place);
      // The finger rests at each place, giving a premature turn time to happen.
      await page.waitForTimeout(200);
    }
    await touch('touchEnd');
    // Without this pause the January check could pass at once, before a late turn showed.
    await page.waitForTimeout(500);
    await expect(title(page)).toHaveText(month);
  }
});

test.describe('on a device with motion', () => {
  test.use({ contextOptions: { reducedMotion: 'no-preference' } });

  test('each of several quick taps turns a month', async ({ openAs, openScreen, page }) => {
    await openAt(page, '2026-01-31');
    await openAs('student');
    await openScreen('CalendarPage');
    for (let taps = 0; taps < 4; taps++) {
      await button(page, 'Next month').click();
      // The taps come quickly, without waiting for the strip to rest. Four from January must reach
      // May; one lost tap would leave April.
      await page.waitForTimeout(150);
    }
    // A swipe is noticed once the months have come to rest.
    await expect.poll(() => monthInView(page)).toBe(1);
    await settled(page);
    await expect(title(page)).toHaveText('May 2026');
  });
});
