/*
 * Drives the app in a browser as teacher, parent and student, through the upload, change, deletion
 * and approval of documents and through study material that is sorted, opened and played in place.
 * A test logs in with openAs, walks from screen to screen with the helpers of page.ts, and
 * compares what the screen shows with what was sent or what the institute now holds. Where it
 * needs a refusal, a late answer or odd data, it sets a route before the step that sends the
 * request. Such routes stay for the rest of the test unless they are limited or taken away. The
 * file and the two dates below are shared by the tests, which only read them.
 */
import type { Page } from '@playwright/test';
import { day, weekday } from '../institute/model/dates.ts';
import { makeDocumentCategories } from '../institute/model/document-categories.ts';
import { makeSharedDocuments } from '../institute/model/shared-documents.ts';
import type { NewDocument } from '../src/services/document-provider.ts';
import { nextSchoolDay } from '../institute/model/holidays.ts';
import { expect, test } from './app.ts';
import {
  act,
  alert,
  back,
  button,
  card,
  cards,
  choose,
  chooseInSheet,
  closeAlert,
  hold,
  list,
  movedIn,
  openTab,
  refusal,
  screen,
  screens,
  settled,
  textFile,
  toast,
} from './page.ts';

const poem = textFile('poem.txt', 'The rain');
/**
 * Fills the hidden end of the field directly, so no file dialog opens. The screen is looked up at
 * each call, so this works on whichever form is in front.
 */
const attach = (page: Page) => screen(page).locator('app-file-field input').setInputFiles(poem);

/**
 * Readers can be several at once, hence the sheet and the open number of names; the other lists
 * take one value through choose.
 */
const chooseReaders = (page: Page, ...names: string[]) =>
  chooseInSheet(list(page, 'For whom'), ...names);

const schoolDay = nextSchoolDay();
/**
 * Counts forward to the end of the week: on a Wednesday, weekday 3, this is 7 - 3 = 4 days ahead.
 * It serves as a day on which no periods are held.
 */
const sunday = day(7 - weekday(day()));

test('a teacher uploads study material for a lesson: its readers find it, and only they', async ({
  openAs,
  page,
}) => {
  // Three logins and a long form whose lists wait for each other need more time than an ordinary
  // test.
  test.setTimeout(90_000);
  await openAs('employee');
  await button(page, 'DOCUMENTS').click();
  await button(page, 'Upload a document').click();
  // The number is how deep the stack of screens is: start, documents, form. Waiting for it keeps
  // the next press from landing on the screen that is still moving out.
  await movedIn(page, 3);
  await button(page, 'Upload').click();
  await closeAlert(page, 'Fields with * are required.');

  await screen(page).getByLabel('Title').fill('Counting drops');
  await choose(list(page, 'Category'), 'Study material');
  await chooseReaders(page, 'Students');
  await choose(list(page, 'Type'), 'For a lesson');
  await choose(list(page, 'Class'), 'Class 8');
  await choose(list(page, 'Section'), 'A');
  await attach(page);
  // By now the fields with a star are filled, but "For a lesson" has made more of them necessary.
  // This press must send nothing and name those four.
  await button(page, 'Upload').click();
  await expect(toast(page)).toContainText('Subject, Date, Period, Lesson plan');
  await screen(page).getByLabel('Date').fill(schoolDay);
  await choose(list(page, 'Subject'), 'Mathematics');
  // Periods and lesson plans are taken by position, because their names depend on the timetable of
  // the chosen day.
  await list(page, 'Period').locator('ion-select').click();
  await alert(page).getByRole('radio').first().click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  // The next list opens an alert too. Without this wait its first radio could be looked for in the
  // old one.
  await expect(alert(page)).toHaveCount(0);
  await list(page, 'Lesson plan').locator('ion-select').click();
  await alert(page).getByRole('radio').first().click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(alert(page)).toHaveCount(0);
  // The wait has to begin before the press, or a quick request would be over before anybody
  // listens.
  const request = page.waitForRequest('**/document/create/*');
  await button(page, 'Upload').click();
  const sent = (await request).postDataJSON() as NewDocument;
  expect(sent).toMatchObject({
    schedule_date: schoolDay,
    type: '',
    selection_type: '3',
    placeholder: ['Students'],
    file_name: poem.name,
  });
  // toMatchObject lets additional fields pass. Joining the keys also fails on one too many, one
  // too few or another order.
  expect(Object.keys(sent).join()).toBe(
    'course,schedule_date,subject_id,lesson_plan_id,timetable,batch,type,selection_type,placeholder,title,category,file_name',
  );
  await closeAlert(page, 'The document is uploaded.');
  // One's own documents stand on the second tab only.
  await cards(page).filter({ hasText: 'Counting drops' }).locator('.open').click();
  await expect(screen(page).getByText('Lesson plan')).toBeVisible();

  await openAs('parent');
  await button(page, 'DOCUMENTS').click();
  // A list that is still loading has no cards either, so the missing document means something only
  // after another one has appeared.
  await expect(card(page, 'Rules of the house')).toBeVisible();
  await expect(card(page, 'Counting drops')).toHaveCount(0);
  await openAs('student');
  await button(page, 'DOCUMENTS').click();
  // The file opens in a tab of its own. The promise is made before the click and awaited after it,
  // so that the tab can't be missed.
  const tab = page.context().waitForEvent('page');
  await card(page, 'Counting drops').getByRole('button', { name: poem.name }).click();
  await expect((await tab).getByText('The rain')).toBeVisible();
});

test('what depends on a choice follows it, and a refused list leaves the form open', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('employee');
  await openScreen('EmpFileuploadFormPage');
  await screen(page).getByLabel('Title').fill('Drops');
  await choose(list(page, 'Type'), 'For a lesson');
  await choose(list(page, 'Class'), 'Class 8');
  await choose(list(page, 'Section'), 'A');
  // Refuses one request only. Nothing asks for subjects while the date is empty, so the refusal is
  // kept for the first date filled in, and the later dates get real answers.
  await page.route('**/study-material/subjects', refusal, { times: 1 });
  await expect(screen(page).getByText('Choose the date first.')).toBeVisible();
  await screen(page).getByLabel('Date').fill(schoolDay);
  await closeAlert(page, 'Not today.');
  // The refused list costs an alert and no more: the form is still there with its title.
  await expect(screen(page).getByLabel('Title')).toHaveValue('Drops');
  await screen(page).getByLabel('Date').fill(sunday);
  await expect(list(page, 'Period')).toContainText('There is nothing to choose from.');

  await screen(page).getByLabel('Date').fill(schoolDay);
  await choose(list(page, 'Subject'), 'Mathematics');
  // Subjects belong to a section and a day. Going from A to B must ask again with the date that is
  // already there, and drop "Mathematics", which was chosen for A.
  const asked = page.waitForRequest('**/study-material/subjects');
  await choose(list(page, 'Section'), 'B');
  expect((await asked).postDataJSON()).toMatchObject({ scheduled_date: schoolDay });
  // ion-select keeps its choice in a property and not in an attribute, so the property is
  // compared.
  await expect(list(page, 'Subject').locator('ion-select')).toHaveJSProperty('value', '');
  // The same one step higher: another class empties the section.
  await choose(list(page, 'Class'), 'Class 9');
  await expect(list(page, 'Section').locator('ion-select')).toHaveJSProperty('value', '');
});

test('an employee changes and deletes an upload; a refusal keeps what is there', async ({
  institute,
  openAs,
  page,
}) => {
  await openAs('employee');
  await button(page, 'DOCUMENTS').click();
  await expect(card(page, 'Rules of the house').first()).toBeVisible();
  await openTab(page, 'All uploads');
  // Others' documents can't be changed.
  await expect(card(page, 'Rules of the house').last().getByLabel('More')).toHaveCount(0);
  // Since then the category was deleted, and the teacher has another class.
  const categories = institute.records(makeDocumentCategories);
  const material = categories.findIndex(({ name }) => name === 'Study material');
  // The records are the ones the running institute answers from, so the category is gone for the
  // app at once. Its name has to exist: for an unknown one findIndex gives -1, and splice would
  // take the last category.
  categories.splice(material, 1);
  await page.route('**/document/classes/*', refusal);
  await act(card(page, 'A pendulum').last(), 'Change');
  await closeAlert(page, 'Not today.');
  await expect(screen(page).getByRole('button', { name: 'Pendulum.mp4' })).toBeVisible();
  // The lists can't supply these names, as the category is deleted and the classes are refused.
  // The form has to show them from the document itself.
  await expect(list(page, 'Category')).toContainText('Study material');
  await expect(list(page, 'Class')).toContainText('Class 8');
  await expect(list(page, 'Section')).toContainText('A');
  await expect(list(page, 'For whom')).toContainText('Students, Parents');
  await screen(page).getByLabel('Title').fill('A long pendulum');
  // Refused once, then let through by unroute. The title isn't typed again in between, so the
  // second press also proves that the form kept it.
  await page.route('**/document/update/**', refusal);
  await button(page, 'Save').click();
  await closeAlert(page, 'Not today.');
  await page.unroute('**/document/update/**');
  await button(page, 'Save').click();
  await closeAlert(page, 'The document is changed.');
  const documents = institute.records(makeSharedDocuments);
  // Only the title was touched. Readers and file must come through the change as they were, though
  // no new file was chosen.
  expect(documents.find(({ title }) => title === 'A long pendulum')).toMatchObject({
    readers: ['Students', 'Parents'],
    fileName: 'Pendulum.mp4',
  });

  await movedIn(page, 2);
  // Runs twice, first against a refusal and then for real. The question has to name the document
  // before it is confirmed.
  const remove = async () => {
    await act(card(page, 'A long pendulum').last(), 'Delete');
    await expect(alert(page)).toContainText('A long pendulum');
    await alert(page).getByRole('button', { name: 'OK' }).click();
  };
  await page.route('**/document/delete/**', refusal);
  await remove();
  await expect(toast(page)).toHaveText('Not today.');
  await expect(card(page, 'A long pendulum')).toBeVisible();
  await page.unroute('**/document/delete/**');
  await remove();
  await expect(toast(page)).toHaveText('The document is deleted.');
  await expect(screens(page)).toHaveCount(1);
  // The same array as was read after the change: the institute removes the entry in place, so it
  // needn't be fetched again.
  expect(documents.some(({ title }) => title === 'A long pendulum')).toBe(false);
});

test('a parent sends a document of the child, which waits for approval', async ({
  openAs,
  page,
}) => {
  await openAs('parent');
  await button(page, 'PROFILE').click();
  await movedIn(page, 2);
  await button(page, 'Documents').click();
  await screen(page).locator('app-floating-button').click();
  await button(page, 'Submit').click();
  await closeAlert(page, 'Fill in all required fields.');
  await choose(list(page, 'Category'), 'Sports and health');
  await screen(page).getByLabel('Details').fill('She may swim');
  await attach(page);

  // Without its file nothing is sent.
  const posts: unknown[] = [];
  // Listens across both attempts, so that the comparison at the end proves that exactly one
  // document was sent and not one for each press.
  page.on('request', (request) => {
    if (request.url().includes('/upload-document/')) posts.push(request.postDataJSON());
  });
  // The file travels first and by itself; the document that follows carries just its name. With
  // the first step cut off, the second must not happen.
  await page.route('**/files/**', (route) => route.abort());
  await button(page, 'Submit').click();
  await closeAlert(page, 'The server gave no answer');
  expect(posts).toEqual([]);
  await page.unroute('**/files/**');
  await button(page, 'Submit').click();
  await closeAlert(page, 'The document is sent');
  expect(posts).toEqual([
    {
      category_id: '5',
      document_details: 'She may swim',
      documents: poem.name,
      documents_name: poem.name,
    },
  ]);
  // Sending puts a fifth screen on top of the form, which stays below as the fourth. "Documents"
  // then opens a sixth, and two steps back lead through the fifth to the form.
  await movedIn(page, 5);
  await button(page, 'Documents').click();
  await expect(card(page, 'Sports and health')).toContainText('Pending');
  // What was sent does not wait on the form to be sent again.
  await back(page);
  await movedIn(page, 5);
  await back(page);
  await movedIn(page, 4);
  await expect(screen(page).getByLabel('Details')).toHaveValue('');
});

test('study material is sorted by the endings of its files', async ({ openAs, page }) => {
  // What follows the last dot decides, in capitals or not: "a.b.mp3" is a sound, while "a.tar.gz"
  // ends in "gz" and goes to "Files". A name without a dot counts as an ending itself, so "mp3" is
  // a sound and "notes" falls to "Files". Among the videos "a.wav" is expected too.
  const files = {
    Pictures: ['a.JPG', 'b.raw'],
    PDFs: ['a.PDF'],
    Audios: ['mp3', 'a.b.mp3'],
    Documents: ['a.docx'],
    Videos: ['lecture.final.mp4', 'a.MOV', 'a.wav'],
    Files: ['a.tar.gz', 'notes'],
  };
  // Titles equal the file names, so that each entry can be recognised on the screen whatever its
  // kind.
  const document_list = Object.values(files)
    .flat()
    .map((file) => ({ file, title: file, file_link: null }));
  await page.route('**/study-material/list/*', (route) =>
    route.fulfill({ json: { status: 200, document_list } }),
  );
  await openAs('employee');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Download materials').click();
  for (const [kind, names] of Object.entries(files)) {
    await movedIn(page, 3);
    await button(page, kind).click();
    await movedIn(page, 4);
    // Pictures stand in a grid and the other kinds in sections, so one locator covers both. Of
    // pictures only the number is compared; the others must show their names in the given order.
    const shown = screen(page).locator('ion-content section, ion-content .pictures > div');
    await expect(shown, kind).toHaveCount(names.length);
    if (kind !== 'Pictures') await expect(shown).toContainText(names);
    await back(page);
  }
});

test('study material that comes late leaves the user where they are', async ({ openAs, page }) => {
  // Keeps the answer back until release is called, which gives the test time to leave before it
  // comes.
  const release = await hold(page, '**/study-material/list/*');
  await openAs('employee');
  await button(page, 'LIVE SESSION').click();
  await movedIn(page, 2);
  await button(page, 'Download materials').click();
  const arrived = page.waitForResponse('**/study-material/list/*');
  await page.goBack();
  await movedIn(page, 1);
  release();
  // Waits for the whole answer, so that the app has it in hand before the check that no screen
  // opens because of it.
  await (await arrived).finished();
  // Screens open in turn: one that was still to come would lie beneath this one.
  await button(page, 'LIVE SESSION').click();
  await movedIn(page, 2);
  await expect(button(page, 'Download materials')).toBeVisible();
});

test('a student looks at pictures, and plays sounds and videos in place', async ({
  openAs,
  page,
}) => {
  await openAs('student');
  await button(page, 'LIVE SESSION').click();
  await button(page, 'Download materials').click();
  await button(page, 'Pictures').click();
  await movedIn(page, 4);
  await button(page, 'Photo').click();
  await expect(page.locator('ion-modal img')).toBeVisible();
  await page.locator('ion-modal').getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await back(page);
  for (const [kind, player] of [
    ['Audios', 'audio'],
    ['Videos', 'video'],
  ]) {
    await movedIn(page, 3);
    await button(page, kind).click();
    await movedIn(page, 4);
    const played = screen(page).locator(player);
    // Browsers may refuse to start sound that no user asked for, but they let muted media play.
    // The promise of play is returned, so a refusal fails the test here.
    await played.evaluate((element: HTMLMediaElement) => {
      element.muted = true;
      return element.play();
    });
    const time = () => played.evaluate((element: HTMLMediaElement) => element.currentTime);
    // A player that is merely shown stays at 0; only a file that really runs moves the time on.
    await expect.poll(time, player).toBeGreaterThan(0);
    await back(page);
  }
});

test('the page of a video site plays in a frame, and can do nothing else', async ({
  openAs,
  openScreen,
  page,
}) => {
  const address = 'http://films.example/watch?v=1';
  const watch = (file_link: string | null) => ({ title: 'Film', file: 'a.mp4', file_link });
  // Three links and one frame: the web address gets it, while the entry without a link and the one
  // with a script for an address are listed without a frame.
  const films = { id: 5, data: [watch(address), watch(null), watch('javascript:watch()')] };
  // Of several matching routes the one added last wins. This one answers for the rest of the site,
  // and the one below for the film.
  await page.route('http://films.example/**', (route) => route.fulfill({ body: 'Sign in again' }));
  // Tries to send a form as soon as it loads. If the frame allowed that, "Sign in again" would
  // take the place of the film.
  const leading = `<form action="/sign-in"></form><script>document.forms[0].submit()</script>`;
  await page.route(address, (route) =>
    route.fulfill({ body: `A film ${leading}`, contentType: 'text/html' }),
  );
  await openAs('student');
  await openScreen('DownloadUploadPage', films);
  await expect(screen(page).locator('section')).toHaveCount(3);
  const frame = screen(page).frameLocator('iframe');
  await expect(frame.getByText('A film')).toBeVisible();
  // The film could be seen for a moment before the form replaced it, so it is looked for again
  // once the page has come to rest.
  await settled(page);
  await expect(frame.getByText('A film')).toBeVisible();
  await expect(screen(page).locator('iframe')).toHaveCount(1);

  // In the apps for phones a frame could reach the phone.
  const playPhone = { platform: 'android', version: '1.0', packageName: 'velo.test' } as const;
  await openAs('student', { playPhone });
  await openScreen('DownloadUploadPage', films);
  await expect(button(page, 'Watch the video')).toBeVisible();
  await expect(screen(page).locator('iframe')).toHaveCount(0);
});

test('documents show "nothing here" only after an answer', async ({ openAs, page }) => {
  const own = { id: 1, self: 'yes', title: 'Own', file: 'own.pdf', doc_category: 'Notes' };
  // The only document is the teacher's own, so the first tab is empty after the answer while "All
  // uploads" has a card.
  const json = { status: 200, document_list: [{ ...own, file_link: null }] };
  const answer = await hold(page, '**/employee/document/*', (route) => route.fulfill({ json }));
  // For the student, status 400 has to be read as an empty list and not as a failure.
  await page.route('**/student-portal/document/*', (route) =>
    route.fulfill({ json: { status: 400, message: '' } }),
  );
  await openAs('employee');
  await button(page, 'DOCUMENTS').click();
  await movedIn(page, 2);
  const nothing = screen(page).getByText('There are no documents.');
  // The screen is there and its answer is held back: this is the moment at which an early "nothing
  // here" would show.
  await expect(nothing).toHaveCount(0);
  answer();
  await expect(nothing).toHaveCount(1);
  await openTab(page, 'All uploads');
  await expect(card(page, 'Own')).toContainText('own.pdf');

  await openAs('student');
  await button(page, 'DOCUMENTS').click();
  await expect(nothing).toBeVisible();
});

test('the forms for notes and materials keep what is typed, and close', async ({
  openAs,
  openPopover,
  page,
}) => {
  await openAs('employee');
  const popover = page.locator('ion-popover');
  // Waits until the popover is gone, since the locator would otherwise match the old and the next
  // one together.
  const close = async () => {
    await popover.locator('ion-header').getByRole('button', { name: 'Cancel' }).click();
    await expect(popover).toHaveCount(0);
  };
  await openPopover('NotesModalPage');
  await popover.getByLabel('Description').fill('Why?');
  await popover.getByText('Post question').click();
  await expect(popover.getByLabel('Description')).toHaveValue('Why?');
  await expect(popover.getByLabel('Description')).toHaveAttribute('type', 'password');
  await close();
  await openPopover('UploadMaterialsPage');
  const description = popover.getByLabel('Description');
  // boundingBox gives null for an element that isn't shown, so the field has to be visible before
  // the first measurement.
  const height = async () => (await description.boundingBox())!.height;
  await expect(description).toBeVisible();
  const before = await height();
  await description.fill('One\nTwo\nThree\n');
  await description.press('End');
  // The field grows with its text: three lines and the empty one after them need more than twice
  // the height of the empty field.
  await expect.poll(height).toBeGreaterThan(before * 2);
  // Without exact, any text that merely contains "upload" would match as well.
  await popover.getByText('Upload', { exact: true }).click();
  await expect(description).toHaveValue('One\nTwo\nThree\n');
  await close();
});
