/*
 * Tests of the news as readers see them and as an admin handles them. Most change the records of
 * the institute directly, to prepare a case or to play somebody else's part, then work through the
 * pages and compare what is shown with those records. A change to the records does not show by
 * itself: the page learns of it with its next request. Where an answer is lost or held, the route
 * is set before the tap that sends the request.
 */
import { makeNews } from '../institute/areas/news.ts';
import { expect, test } from './app.ts';
import {
  alert,
  answered,
  back,
  button,
  closeAlert,
  closePopover,
  hold,
  popover,
  screen,
  screens,
  textFile,
  toast,
} from './page.ts';

test('news open from anywhere on their card, with markup but without scripts', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const [item] = institute.records(makeNews);
  // Markup is put into the headline and the text, with three ways to run a script: a click
  // handler, the error handler of an image that cannot load, and a script element.
  Object.assign(item, {
    headline: 'See <a href="https://velo.example">the final</a>',
    content: `<h3 onclick="alert(1)">Thanks</h3><img src="none" onerror="alert(1)"><script>alert(1)</script>
      <a href="${institute.address}">web site</a>`,
    updatedAt: 'changed today',
  });
  // The second item gets a number for a headline, so the list also has to cope with a value that
  // is not text.
  Object.assign(institute.records(makeNews)[1], { headline: 2026 });
  await openAs('student');
  await openScreen('NewsPage');
  await expect(screen(page).locator('app-record-card').first()).toContainText('changed today');
  // A link inside the headline would compete with the tap on the card, so the list shows its words
  // without a link.
  await expect(screen(page).getByRole('link')).toHaveCount(0);
  // The text lies beneath what takes the tap.
  await screen(page).getByText('the final').click({ force: true });

  await expect(screen(page).getByRole('definition')).toHaveText([
    item.createdAt,
    'changed today',
    'Sports club',
  ]);
  await screen(page).getByRole('heading', { name: 'Thanks' }).click();
  // The word alert occurs in all three scripts and nowhere else in the text, so its absence shows
  // that none of them was kept.
  expect(await screen(page).locator('app-formatted-text').innerHTML()).not.toContain('alert');
  const opened = page.waitForEvent('popup');
  await screen(page).getByText('web site').click();
  // The browser adds the slash to an address without a path.
  expect((await opened).url()).toBe(`${institute.address}/`);

  await back(page);
  await button(page, 'Sports day').click();
  const file = page.waitForEvent('popup');
  await button(page, 'Sports day.pdf').click();
  await file;
});

test('without news the list says so', async ({ institute, openAs, openScreen, page }) => {
  // Empties the array in place. The server works with the same array, so putting a new one into a
  // variable would change nothing.
  institute.records(makeNews).length = 0;
  await openAs('parent');
  await openScreen('NewsPage');
  await expect(screen(page).getByText('There is no news yet.')).toBeVisible();
});

test('the page of a news item shows feedback on food too', async ({ openAs, openScreen, page }) => {
  await openAs('admin');
  // Feedback has fields of its own and no news text. The page has to pick its rows by the flag,
  // show the rating 2 as text, and do without attachments.
  const data = {
    ...{ title: 'Cold', student_name: 'Ananya', date: '20-12-2026', dish_names: 'Dosa' },
    ...{ ratings: 2, feedback: 'It was <b>cold</b>.', attachments: null },
  };
  await openScreen('NewsDetailsPage', { flag: 'Feedback', data, title: 'News', created_by: 'Me' });
  await expect(screen(page).getByRole('definition')).toHaveText([
    ...['Ananya', '20-12-2026', 'Dosa', '2'],
  ]);
  await expect(screen(page).getByText('It was cold.')).toBeVisible();
});

test('news are written, published, changed, withdrawn and deleted', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const cards = screen(page).locator('app-record-card');
  const states = cards.first().locator('app-status');
  await openAs('admin');
  await openScreen('AdminNewsPage');
  await expect(cards.first()).toBeVisible();
  // Counting does not wait, so the first card has to be visible before; otherwise the number could
  // be 0.
  const before = await cards.count();
  await button(page, 'Write news').click();
  await expect(screens(page)).toHaveCount(3);
  // The form is still empty and must be refused before anything is created.
  await button(page, 'Create').click();
  await closeAlert(page, 'Please fill in all fields');
  await screen(page).getByLabel('Title').fill('Two new goats');
  await screen(page).getByLabel('Short headline').fill('In the school garden');
  await screen(page).getByLabel('Text').fill('They are called <b>Tim</b> and Tam.');
  await screen(page).locator('input[type=file]').setInputFiles(textFile('goats.txt', 'goats'));
  await button(page, 'Create').click();
  await closeAlert(page, 'The news are written.');
  await expect(cards).toHaveCount(before + 1);
  // A new item comes first in the list and stays unpublished until somebody publishes it.
  await expect(states).toHaveText('Not published');

  await cards.first().click();
  await button(page, 'Publish').click();
  await expect(states).toHaveText('Published');
  await cards.first().click();
  await button(page, 'Change').click();
  await screen(page).getByLabel('Title').fill('Three new goats');
  // Saving a change uses the create route too. Only the first request is lost, so the second Save
  // goes through with what is still in the form.
  await page.route('**/news/create', (route) => route.abort(), { times: 1 });
  await button(page, 'Save').click();
  await closeAlert(page, 'No answer came');
  await button(page, 'Save').click();
  await closeAlert(page, 'The news are changed.');
  await expect(cards.first()).toContainText('Three new goats');
  // No file was chosen for the change, so the old one has to survive it.
  expect(institute.records(makeNews)[0].fileName).toBe('goats.txt');

  // A reader sees the item only in its published state, with the bold markup kept.
  await openAs('applicant');
  await openScreen('NewsPage');
  await button(page, 'Three new goats').click();
  await expect(screen(page).locator('b')).toHaveText('Tim');

  await openAs('admin');
  await openScreen('AdminNewsPage');
  await cards.first().click();
  await button(page, 'Withdraw').click();
  await expect(states).toHaveText('Not published');
  await cards.first().click();
  await button(page, 'Delete').click();
  await closeAlert(page, 'The news are deleted.');
  await expect(cards).toHaveCount(before);
});

test('a lost answer publishes nothing twice, and a refusal is told', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const [item] = institute.records(makeNews);
  item.isPublished = false;
  await openAs('admin');
  await openScreen('AdminNewsPage');
  await button(page, item.title).click();
  await button(page, 'Publish').waitFor();
  // The request arrives, its answer does not.
  const learn = Promise.withResolvers<void>();
  await page.route(
    '**/news/publish/**',
    async (route) => {
      // Plays the server's part by hand: the item is published, but the tap gets no answer.
      // Loading the item is held as well until learn is resolved, so there is a moment when the
      // page cannot know the outcome.
      item.isPublished = true;
      await page.route('**/news/view/**', (load) => learn.promise.then(() => load.continue()));
      return route.abort();
    },
    { times: 1 },
  );
  await button(page, 'Publish').click();
  await closeAlert(page, 'No answer came');
  // While the outcome is unknown, a second tap could undo the first, so the button is locked. Once
  // the item has loaded it offers the opposite action.
  await expect(button(page, 'Publish')).toBeDisabled();
  learn.resolve();
  await expect(button(page, 'Withdraw')).toBeEnabled();

  // Somebody else has withdrawn it meanwhile: this tap would publish it again.
  item.isPublished = false;
  await button(page, 'Withdraw').click();
  // The page compares its state with the server's before it sends, and here they differ, so
  // nothing is changed. It now offers Publish, which fits the record.
  await expect(toast(page)).toContainText('This has changed meanwhile.');
  expect(item.isPublished).toBe(false);
  await button(page, 'Publish').click();
  await button(page, item.title).click();
  await expect(button(page, 'Withdraw')).toBeVisible();
  expect(item.isPublished).toBe(true);

  for (const [path, name] of [
    ['publish', 'Withdraw'],
    ['delete', 'Delete'],
  ]) {
    const refusal = { status: '400', message: `No ${path} today.` };
    await page.route(`**/news/${path}**`, (route) => route.fulfill({ json: refusal }));
    await page.route(`**/news/${path}/**`, (route) => route.fulfill({ json: refusal }));
    await button(page, name).click();
    await closeAlert(page, refusal.message);
  }
  // After both refusals the item is still there and still published.
  await expect(button(page, 'Withdraw')).toBeVisible();
  await expect(alert(page)).toHaveCount(0);
});

test('whoever goes back too soon sees what they changed all the same', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const news = institute.records(makeNews);
  // Keeps hold of the second item, which is deleted further down while the list on the page still
  // shows it.
  const [item, other] = news;
  const state = screen(page).locator('app-record-card').first().locator('app-status');
  const answer = await hold(page, '**/news/publish/**');
  await openAs('admin');
  await openScreen('AdminNewsPage');
  await button(page, item.title).click();
  await button(page, 'Withdraw').click();
  // A function, because a wait serves for one request only. It has to be called before the step
  // that makes the list load, and it ends when that load is answered.
  const listed = () => page.waitForRequest('**/news/list/*').then(answered);
  const before = listed();
  await back(page);
  await before;
  // The first load after going back still finds the item published, as the change is held.
  // Releasing it must make the list load a second time, without any tap, and only that load shows
  // the new state.
  await expect(state).toHaveText('Published');
  const after = listed();
  answer();
  await after;
  await expect(state).toHaveText('Not published');

  // Somebody else has deleted one.
  news.splice(1, 1);
  // The list is out of date on purpose: it still offers the item, and the page behind it has to
  // say that the item is gone.
  await button(page, other.title).click();
  await expect(screen(page).getByText('These news are gone.')).toBeVisible();
});

test('a news item in a popover has its days, and a file only with an address', async ({
  openAs,
  openPopover,
  page,
}) => {
  await openAs('student');
  const item = { title: 'Goats', content: 'Two', created_at: 'Monday', created_by: 'Office' };
  // An empty day of change leaves out its row, giving two rows in place of three, and an empty
  // address leaves out the file button.
  for (const { more, rows, files } of [
    { more: { updated_at: '', file_link: '' }, rows: ['Monday', 'Office'], files: 0 },
    {
      more: { updated_at: 'Friday', file_link: 'https://a.example/b.pdf' },
      rows: ['Monday', 'Friday', 'Office'],
      files: 1,
    },
  ]) {
    await openPopover('PopovernewsPage', { ...item, ...more });
    await expect(popover(page).getByRole('definition')).toHaveText(rows);
    await expect(popover(page).locator('app-file-row button')).toHaveCount(files);
    await closePopover(page);
  }
});
