/*
 * Follows an admission from a family's enquiry through the code, the fee and the form to the
 * decision of the administration. The stage of an application in the model decides which buttons
 * its card offers, and the tests move that stage themselves to make a screen outdated. Much of the
 * care goes into the fee: answers get lost, the app is ended or another user signs in, and still
 * nobody may be asked to pay twice or be shown somebody else's payment. Some screens are opened
 * directly, with the parameters that the step before would have handed over.
 */
import type { Page } from '@playwright/test';
import { makeApplications } from '../institute/model/applications.ts';
import { type Role, expect, signIn, test } from './app.ts';
import {
  alert,
  answered,
  back,
  button,
  cards,
  choose,
  closeAlert,
  hold,
  leaveUnsent,
  movedIn,
  openTab,
  posted,
  refusal,
  screen,
  screens,
  settled,
  slide,
  store,
  toast,
} from './page.ts';

/**
 * Serves screens with and without tabs. Where there is a slide, both locators match, and last()
 * takes the slide because it comes after the screen around it in the document.
 */
const card = (page: Page, text: string) =>
  slide(page).or(screen(page)).last().locator('app-record-card', { hasText: text });
/**
 * Binds a step to one field by its title, so that the input, text area or list inside can be
 * reached without a label of its own.
 */
const described = (page: Page, title: string) =>
  screen(page).locator('app-described-field').filter({ hasText: title });
/** Opens what the latest notification with this text is about. */
async function openNews(page: Page, text: string) {
  // Only the beginning of the button's name is fixed, so it does not matter what follows.
  await page.getByRole('button', { name: /^notification/i }).click();
  await page.locator('app-notifications ion-item', { hasText: text }).first().click();
}

test('a family applies for the place that is offered, and accepts or declines it', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // These are the records that the server works with, not copies, so their stage can be read later
  // to see what a tap has really done.
  const own = institute.records(makeApplications).filter(({ from }) => from?.login === 'applicant');
  const enquiry = own.find(({ stage }) => stage === 'approved_enquiries')!;
  const offers = own.filter(({ stage }) => stage === 'approved_applicants');
  await openAs('applicant');
  await openScreen('OnlineRegistrationStatusPage');
  // Stops at the toast and leaves the number of screens to the caller: after a lost answer the
  // details stay open, after an accepted one they close.
  const answer = async (name: string, word: string, says: string) => {
    await card(page, name).getByRole('button').click();
    await expect(screens(page)).toHaveCount(3);
    await button(page, word).click();
    await expect(toast(page)).toContainText(says);
  };
  // The first request is cut off. The details must stay as they are, so that the same button can
  // be tapped once more.
  await page.route('**/admission/approve/**', (route) => route.abort(), { times: 1 });
  await answer(enquiry.childName, 'Apply', 'No answer came');
  await button(page, 'Apply').click();
  await expect(toast(page).last()).toHaveText('You have applied for the place.');
  await expect(screens(page)).toHaveCount(2);
  expect(enquiry.stage).toBe('pending_applicants');

  // To apply and to accept is the same request: on an old screen it must not accept the place.
  enquiry.stage = 'approved_enquiries';
  await card(page, enquiry.childName).getByRole('button').click();
  await expect(button(page, 'Apply')).toBeVisible();
  // The screen still offers "Apply", but the stage has moved on. The tap has to end in showing the
  // offer, and the stage must be the same afterwards: a change would mean that the place was
  // accepted unasked.
  enquiry.stage = 'approved_applicants';
  await button(page, 'Apply').click();
  await expect(screen(page)).toContainText('A place is offered');
  expect(enquiry.stage).toBe('approved_applicants');
  // While the acceptance is on its way the opposite answer is locked, or both could reach the
  // server.
  const release = await hold(page, '**/admission/approve/**');
  await button(page, 'Accept').click();
  await expect(button(page, 'Decline')).toBeDisabled();
  release();
  await expect(toast(page).last()).toHaveText('The place is yours.');
  await expect(screens(page)).toHaveCount(2);

  await answer(offers[0].childName, 'Decline', 'You have declined the place.');
  await expect(screens(page)).toHaveCount(2);
  await card(page, offers[0].childName).getByRole('button').click();
  await expect(screen(page).getByText('Application no.')).toBeVisible();
  // The declined application can still be opened, but no longer asks for an answer.
  await expect(screen(page).getByText('Your answer')).toHaveCount(0);
});

const none = 'There is nothing here yet.';
const registration = { applicant_id: 1, applicant_name: 'Zoya Khan', guardian_name: 'Mr Khan' };
const application = { online_applicant_id: 1, student_name: 'Zoya Khan', class: 'Class 1' };
// Each row has a screen, the server's whole reply and the text that must appear. A list may come
// as an object with numbers for keys, as an empty array or not at all. The key 3 must not leak
// into the numbering, which starts with "1.". A refusal's words are found under the misspelt key
// messsage too.
for (const [name, reply, shows] of [
  [
    'OnlineRegistrationStatusPage',
    { status: 200, admission_status: { 3: registration } },
    '1. Zoya',
  ],
  ['OnlineRegistrationStatusPage', { status: 200, message: 'OK' }, none],
  ['OnlineRegistrationStatusPage', { status: 400, messsage: 'Ask the office.' }, 'Ask the office.'],
  ['AdmissionPage', { status: 200, pending_applications: { 3: application } }, '1. Zoya'],
  ['AdmissionPage', { status: 200, pending_applications: [] }, none],
  ['OnlineRegistrationStatusDetailsPage', { status: 400, message: 'It is gone.' }, 'It is gone.'],
  ['AdmissionDetailsPage', { status: 400, message: 'It is gone.' }, 'It is gone.'],
] as const) {
  test(`${name} shows "${shows}" for ${JSON.stringify(reply)}`, async ({
    openAs,
    openScreen,
    page,
  }) => {
    await openAs('parent');
    // One pattern answers the requests of the different screens, so the table needs no addresses.
    await page.route('**/v1/admission/**', (route) => route.fulfill({ json: reply }));
    await openScreen(name, { online_applicant_id: 1, student_id: 1 });
    await expect(screen(page)).toContainText(shows);
  });
}

test('whoever goes back while a request is sent is led to no fee', async ({
  openAs,
  openScreen,
  page,
}) => {
  const address = '**/admission/request/';
  const json = { status: '200', message: '' };
  // The request will succeed, but late. Success is what would normally lead on to the fee, so it
  // is the case to watch here.
  const release = await hold(page, address, (route) => route.fulfill({ json }));
  await openAs('parent');
  await openScreen('NewadmissionPage', { otp: '1', application_id: 6001 });
  await screen(page).getByLabel('Name of the guardian').fill('Vasudha Hegde');
  await screen(page).getByLabel('Name of the child').fill('Tara Hegde');
  await choose(screen(page), 'Class 1');
  // A browser that refuses the tab makes the app ask for another tap.
  await page.evaluate(() => (window.open = () => null));
  const asked = page.waitForRequest(address);
  await button(page, 'Continue to payment').click();
  // The family leaves first and the answer is let go afterwards. By then the form is closed, and
  // nothing may come up over the screen that is left.
  await leaveUnsent(page, 'is on its way');
  await movedIn(page, 1);
  release();
  // Without this wait the check for no alert would be over before the answer had a chance to cause
  // one.
  await answered(await asked);
  await expect(alert(page)).toHaveCount(0);
});

test('a guardian proves a number, pays, and sends the form', async ({
  context,
  institute,
  openAs,
  openBeside,
  openScreen,
  page,
}) => {
  const { world } = institute;
  await openAs('parent');
  await openScreen('OnlineRegistrationStatusPage');
  await button(page, 'Applications').click();
  await movedIn(page, 3);
  await button(page, 'New application').click();
  await movedIn(page, 4);
  await expect(button(page, 'Send me a code')).toBeDisabled();
  await choose(screen(page), 'India');
  // Five digits are enough to unlock the button but are turned down after the tap. The ten digits
  // below go through.
  await screen(page).getByLabel('Mobile number').fill('98450');
  await button(page, 'Send me a code').click();
  await closeAlert(page, 'Please check your mobile number and retry.');
  await screen(page).getByLabel('Mobile number').fill('9845098450');
  await button(page, 'Send me a code').click();
  await movedIn(page, 5);
  await expect(screen(page)).toContainText('9845098450');
  await screen(page).getByLabel('One-time code').fill('1');
  await button(page, 'Submit').click();
  await closeAlert(page, 'Please enter the correct OTP.');
  // The model keeps the codes by mobile number, so the test can read there what would otherwise
  // arrive on a phone.
  await screen(page).getByLabel('One-time code').fill(world.codes.get('9845098450')!);
  await button(page, 'Submit').click();
  await movedIn(page, 6);
  // Another child needs another one.
  await expect(screens(page).nth(4).getByLabel('One-time code')).toHaveValue('');

  await screen(page).getByLabel('Name of the guardian').fill('Vasudha Hegde');
  await screen(page).getByLabel('Name of the child').fill('Tara Hegde');
  await choose(screen(page), 'Class 1');
  const toPayment = button(page, 'Continue to payment');
  // Taps and waits for the new tab together. The wait is set up first, since the tab may open
  // before the click has returned.
  const visit = async () => {
    const [fee] = await Promise.all([context.waitForEvent('page'), toPayment.click()]);
    return fee;
  };
  // Nobody pays for a request that was refused.
  await page.route(
    '**/admission/request/',
    (route) => route.fulfill({ json: { status: '400', message: 'Admissions are closed.' } }),
    { times: 1 },
  );
  await toPayment.click();
  await closeAlert(page, 'Admissions are closed.');
  // This visit ends without a payment. Both ways on must notice it: "Submit" while the page is
  // still open, and the closing of the page itself.
  const due = await visit();
  await button(page, 'Submit').click();
  await closeAlert(page, 'Please pay the fee first.');
  await due.close();
  await closeAlert(page, 'Please pay the fee first.');
  // It is registered already: that keeps nobody from paying.
  await page.route('**/admission/request/', refusal, { times: 1 });
  // The fee is paid, but the answer to that is lost: it is asked for again, and not the fee.
  await page.route('**/admission/payment-status/**', (route) => route.abort(), { times: 1 });
  const fee = await visit();
  // What is corrected meanwhile goes out once the page is closed.
  await screen(page).getByLabel('Name of the child').fill('Tara Shetty');
  await fee.getByRole('button', { name: 'Pay now' }).click();
  await fee.getByText('You can close this page.').waitFor();
  await fee.close();
  await closeAlert(page, 'Something went wrong');
  const [application] = institute.records(makeApplications);
  // The new name was typed after the request had gone out, and has reached the model although the
  // answer about the payment was lost.
  expect(application.childName).toBe('Tara Shetty');
  // Asks for the state of the payment again. This time the answer comes, and the form opens
  // without a second visit to the fee.
  await button(page, 'Submit').click();
  await movedIn(page, 7);
  await back(page);
  await movedIn(page, 6);
  // What is corrected now still arrives, and the fee is not asked for again.
  await screen(page).getByLabel('Name of the child').fill('Tara Rao');
  await button(page, 'Submit').click();
  await movedIn(page, 7);

  // The phone ends the app before the form is sent: nobody pays twice.
  await page.reload();
  await button(page, 'Menu').waitFor();
  await openScreen('AdmissionPage');
  // Two quick taps must lead to one question. After the answer there are three screens: the first
  // one, the list and a single form.
  await button(page, 'New application').dblclick();
  await expect(alert(page)).toContainText('You have paid');
  await alert(page).getByRole('button', { name: 'Tara Rao' }).click();
  await movedIn(page, 3);
  await described(page, 'First name').locator('input').fill('Tara');
  await back(page);
  await expect(alert(page)).toContainText('Leave without sending?');
  // Staying keeps the form open with what was typed, so the next fields are filled in on the same
  // screen.
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await described(page, 'Date of birth').locator('input').fill('2020-05-01');
  await choose(described(page, 'Gender'), 'Female');
  await choose(described(page, 'Class'), 'Class 1');
  await described(page, 'Street').locator('textarea').fill('1 Lake Road');
  await choose(described(page, 'Country'), 'India');
  await choose(described(page, 'State'), 'Karnataka');
  await choose(described(page, 'City'), 'Mysuru');
  // The state and the city belonged to India. With another country they must be dropped: the
  // answers below have the new country and no stu_padd_city at all.
  await choose(described(page, 'Country'), 'Qatar');
  // This address has no ending behind a dot, and the form turns it down. The missing photo is only
  // mentioned once the address is right.
  await described(page, 'Email address').locator('input').fill('tara@example');
  await button(page, 'Submit').click();
  await closeAlert(page, 'Please check your email addresses.');
  await described(page, 'Email address').locator('input').fill('tara@example.org');
  await button(page, 'Submit').click();
  await closeAlert(page, 'Please upload one student photo.');
  // Puts the file straight into the input, without a chooser. This path starts from the folder in
  // which the tests are run.
  await screen(page)
    .locator('input[accept="image/*"]')
    .setInputFiles('institute/samples/water-cycle.jpg');
  await button(page, 'Submit').click();
  await closeAlert(page, `WF${application.id}`);
  // With the form sent, the screens that led to it are closed, so nobody can go back into it.
  await expect(screens(page)).toHaveCount(1);
  // The answers keep the codes of the lists and not the words chosen: the country is stored as
  // '2'.
  expect(application.answers).toMatchObject({ stu_dob: '2020-05-01', stu_padd_country: '2' });
  expect(application.answers).not.toHaveProperty('stu_padd_city');

  await openScreen('AdmissionPage');
  await card(page, 'Tara Rao').getByRole('button').click();
  await expect(screen(page)).toContainText(`WF${application.id}`);
  await back(page);
  await movedIn(page, 2);
  await button(page, 'New application').click();
  // The payment has been used up by the form that was sent. A new application therefore begins
  // with the number again, without the question about a paid one.
  await expect(screen(page).getByLabel('Mobile number')).toBeVisible();

  // The administrator works in a page beside that of the family, on the same model, so the form
  // just sent turns up there as news.
  const office = await openBeside('admin');
  await openNews(office, 'Tara Rao has sent the admission form');
  await card(office, 'Tara Rao').getByRole('button', { name: 'Approve' }).click();
  await closeAlert(office, 'Tara Rao is approved.');
});

test('a paid application waits for its guardian, and for nobody else', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const applications = institute.records(makeApplications);
  const paid = applications.find(({ from }) => from?.login === 'parent')!;
  // Marks the parent's record as paid in the model. Its code is put into the phone's store below,
  // as if the parent had paid on this phone.
  Object.assign(paid, { code: '471147', isPaid: true });
  const status = '**/admission/payment-status/**';
  const begin = button(page, 'New application');
  // Changes the user in the same browser, so what the phone has stored stays there for the next
  // one. The reload comes first and clears away the open screens.
  const changeTo = async (role: Role) => {
    await page.reload();
    await button(page, 'Menu').click();
    await page.locator('ion-menu').getByRole('button', { name: 'Log out' }).click();
    await signIn(page, role);
    await button(page, 'Menu').waitFor();
    await openScreen('AdmissionPage');
  };
  // The form for a number must come up as the third screen, with no question about a paid
  // application before it.
  const beginsAnew = async () => {
    await begin.click();
    await expect(screen(page).getByLabel('Mobile number')).toBeVisible();
    await expect(alert(page)).toHaveCount(0);
    await movedIn(page, 3);
  };
  await openAs('parent');
  // The next user finds this code on the phone. It belongs to the parent, so the applicant must
  // not be told of a payment.
  await store(page, 'open_otps', [paid.code]);
  await changeTo('applicant');
  await beginsAnew();
  // Their code takes the place of the other one.
  await choose(screen(page), 'India');
  await screen(page).getByLabel('Mobile number').fill('9845098450');
  await button(page, 'Send me a code').click();
  await movedIn(page, 4);
  const code = institute.world.codes.get('9845098450')!;
  await screen(page).getByLabel('One-time code').fill(code);
  await button(page, 'Submit').click();
  await movedIn(page, 5);

  // The applicant's code has replaced the parent's on this phone. Even so the parent is asked
  // about the paid application below, so that payment can't depend on the phone's memory of one
  // code alone.
  await changeTo('parent');
  // Without an answer nobody knows whether another fee is due.
  await page.route(status, (route) => route.abort(), { times: 1 });
  await begin.click();
  await expect(alert(page)).toContainText('Something went wrong');
  await alert(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(alert(page)).toHaveCount(0);
  // Cancel leaves the list as it was. Neither the form nor the way to another fee may open as long
  // as the payment is uncertain.
  await expect(screens(page)).toHaveCount(2);
  await begin.click();
  await expect(alert(page)).toContainText('You have paid');
  // A payment does not bind anybody: the question also offers a fresh start, for another child
  // perhaps.
  await alert(page).getByRole('button', { name: 'New application' }).click();
  await expect(screen(page).getByLabel('Mobile number')).toBeVisible();
  await back(page);
  await movedIn(page, 2);

  const json = { status: '401', message: 'Please log in.' };
  // The 401 stands in the JSON, while the reply itself arrives as an ordinary 200. It must log the
  // user out all the same, with the login as the single screen that is left.
  await page.route(status, (route) => route.fulfill({ json }));
  await begin.click();
  await closeAlert(page, 'Please log in.');
  await expect(page.getByPlaceholder('Password')).toBeVisible();
  await settled(page);
  await expect(screens(page)).toHaveCount(1);
});

test('each paid form goes for the child that it names', async ({
  context,
  institute,
  openAs,
  openScreen,
  page,
}) => {
  // One field that is not marked as required is enough here: a photo alone then makes the form
  // ready to be sent.
  const fields = [{ name: 'stu_first_name', title: 'First name', field_type: 1 }];
  await page.route('**/admission/form-fields/*', (route) =>
    route.fulfill({ json: { status: '200', field_info: [{ fields }] } }),
  );
  const own = institute.records(makeApplications).filter(({ from }) => from?.login === 'parent');
  const [tara, ravi] = own;
  // Both applications belong to the same parent and are paid, so nothing but their code and id
  // tells them apart.
  Object.assign(tara, { childName: 'Tara Rao', code: '471147', isPaid: true });
  Object.assign(ravi, { childName: 'Ravi Rao', code: '528825', isPaid: true });
  await openAs('parent');
  // Not everybody has a guardian's id.
  await store(page, 'gid', null);
  for (const { id, code, childName } of [tara, ravi]) {
    await openScreen('NewadmissionPage', { otp: code!, application_id: id });
    await screen(page).getByLabel('Name of the guardian').fill('Vasudha Rao');
    await screen(page).getByLabel('Name of the child').fill(childName);
    await choose(screen(page), 'Class 1');
    const opened = context.waitForEvent('page');
    await button(page, 'Continue to payment').click();
    const fee = await opened;
    // The fee page goes straight to its closing words, since the model has these applications as
    // paid. No "Pay now" is tapped here.
    await fee.getByText('You can close this page.').waitFor();
    await fee.close();
    await expect(screen(page)).toContainText(`Admission form${childName}`);
  }
  const openForm = async (name: string) => {
    await openScreen('AdmissionPage');
    await button(page, 'New application').click();
    await alert(page).getByRole('button', { name }).click();
    // The heading and the child's name follow each other in the page's text without a space, hence
    // the joined words.
    await expect(screen(page)).toContainText(`Admission form${name}`);
  };
  await openForm('Tara Rao');
  // A notification may lead away from a form.
  await openForm('Ravi Rao');
  // Two forms are open above each other now, each on top of a list. Going back from 9 to 8 closes
  // the second child's form, and from 8 to 7 the list beneath it, which uncovers the form of the
  // first child.
  await movedIn(page, 9);
  await back(page);
  await movedIn(page, 8);
  await back(page);
  await movedIn(page, 7);
  await screen(page)
    .locator('input[accept="image/*"]')
    .setInputFiles('institute/samples/water-cycle.jpg');
  await button(page, 'Submit').click();
  // The form in front must be sent for its own child, although the other one was opened later. The
  // number has the first child's id, and the other application is still without answers.
  await closeAlert(page, `WF${tara.id}`);
  expect(ravi.answers).toBeUndefined();

  await openScreen('AdmissionPage');
  await button(page, 'New application').click();
  // The sent form is used up and no longer offered, while the other payment is still waiting for
  // its form.
  await expect(alert(page)).toContainText('Ravi Rao');
  await expect(alert(page)).not.toContainText('Tara Rao');
});

test('the paid form asks for what its lists may have, and for nothing that they lack', async ({
  openAs,
  openScreen,
  page,
}) => {
  // A country without states leaves the lists for state and city empty, though both fields are
  // marked as required below.
  const place = { country_id: 1, country_name: 'Singapore', state: [] };
  await page.route('**/admission/places/*', (route) =>
    route.fulfill({ json: { status: '200', country: [place] } }),
  );
  const titles = { stu_gender: 'Gender', stu_padd_country: 'Country' };
  const unknown = { stu_padd_state: 'State', stu_padd_city: 'City' };
  const fields = Object.entries({ ...titles, ...unknown }).map(([name, title]) => {
    return { name, title, field_type: 3, required: 'yes' };
  });
  await page.route('**/admission/form-fields/*', (route) =>
    route.fulfill({ json: { status: '200', field_info: [{ tab_heading: 'Child', fields }] } }),
  );
  // Only the list of genders gets lost, and only once. The other lists arrive, so the form can be
  // used in the meantime.
  await page.route('**/admission/genders/*', (route) => route.abort(), { times: 1 });
  await openAs('parent');
  await openScreen('OnlineAdmissionFormPage');
  await closeAlert(page, 'Something went wrong');
  await choose(described(page, 'Country'), 'Singapore');
  await button(page, 'Submit').click();
  await closeAlert(page, 'Please fill in Gender.');
  // The field has a button of its own to ask for its list again. The route has been used up by
  // then, so the answer comes through.
  await described(page, 'Gender').getByRole('button').click();
  await choose(described(page, 'Gender'), 'Female');
  await button(page, 'Submit').click();
  // To get as far as the photo, the form must have passed over State and City: they are required,
  // but have nothing to choose from.
  await closeAlert(page, 'Please upload one student photo.');
});

test('an administrator decides on enquiries and applicants', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const applications = institute.records(makeApplications);
  // Looks an application up by its stage once, before anything is decided. The variable then stays
  // with the same record when its stage changes.
  const at = (stage: string) => applications.find((application) => application.stage === stage)!;
  const [pending, cancelling] = [at('pending_enquiries'), at('cancel_request_applicants')];
  // A locator is looked up anew at each use, so this one finds the filter of whichever tab is in
  // front, first for the enquiries and then for the applicants.
  const list = slide(page).locator('app-select-field').first();
  await openAs('admin');
  const classes = posted(page, 'fees/batches');
  await openScreen('AdminOnlineAdmissionPage');
  // The body of this request is the bare id, not an object around it.
  expect(await classes).toBe(institute.person('admin').uniqueId);
  await expect(cards(page)).toHaveCount(3);
  await choose(list, 'Pending');
  const approve = card(page, pending.childName).getByRole('button', { name: 'Approve' });
  const answer = await hold(page, '**/admission/approve-enquiry');
  await approve.click();
  await expect(approve).toBeDisabled();
  // Who taps once more does not open what lies beneath.
  await approve.click({ force: true });
  answer();
  await closeAlert(page, 'is approved.');
  await expect(screens(page)).toHaveCount(2);
  // Three cards stood here at the start. The fourth is the enquiry just approved, which has joined
  // the others.
  await expect(cards(page)).toHaveCount(4);
  await expect(card(page, pending.childName)).toContainText('Approved');

  await openTab(page, 'Applicants');
  await settled(page, 'app-notes-view .cover');
  await choose(list, 'Wants to cancel');
  await card(page, cancelling.childName).getByRole('button', { name: 'Reject' }).click();
  await closeAlert(page, 'The family is told.');
  // What is rejected here is the family's wish to cancel, not the application itself.
  expect(cancelling.wish).toBe('Request Rejected');

  // Without a network the list stays, and so does what the filter tells of it.
  await expect(cards(page).first()).toBeVisible();
  await page.context().setOffline(true);
  await slide(page).locator('input[type=date]').fill('2020-01-31');
  await closeAlert(page, 'No connection');
  await expect(cards(page).first()).toBeVisible();
  // The list that stays was loaded without a date. A date left in the field would claim a filter
  // that was never applied.
  await expect(slide(page).locator('input[type=date]')).toHaveValue('');
  await page.context().setOffline(false);

  await openTab(page, 'Report');
  await slide(page).getByRole('button', { name: 'Admission fee' }).click();
  await expect(slide(page).getByText('Paid')).toBeVisible();
  await openTab(page, 'Collection');
  await cards(page).first().waitFor();
  await settled(page, 'app-notes-view .cover');
  await page.context().setOffline(true);
  await slide(page).locator('input[type=date]').fill('2020-01-31');
  await closeAlert(page, 'No connection');
  await page.context().setOffline(false);
  // In the words of the filter, not by the server's code.
  await expect(cards(page).first()).toContainText(/Enquiry form|Full form/);
  await cards(page).first().getByRole('button').click();
  await expect(screen(page)).toContainText('Application fee');
  await movedIn(page, 3);
  await back(page);
  await movedIn(page, 2);
  await openTab(page, 'Enquiries');
  await card(page, pending.childName).getByRole('button', { name: pending.childName }).click();
  await expect(screen(page)).toContainText(pending.guardianName);

  // The list can also be handed over with the parameters. An entry with nothing but a name must
  // still be shown.
  const pendinglist = [{ applicant_name: 'Zoya' }];
  await openScreen('AdminOnlineDetailsPage', { flag: 'PE', pendinglist });
  await expect(screen(page)).toContainText('Zoya');
});

test('a notification leads an administrator to the newest that waits', async ({
  institute,
  openAs,
  page,
}) => {
  const newest = institute.records(makeApplications).at(-1)!;
  // The last record gets a large id and a stage that waits for a decision, which makes it the
  // newest one to be approved.
  Object.assign(newest, { id: 9001, stage: 'pending_enquiries' });
  await openAs('admin');
  await openNews(page, 'Online admission');
  // The button is there without a choice in the filter, so the notification itself has led to the
  // list of those that wait.
  await expect(card(page, newest.childName).getByRole('button', { name: 'Approve' })).toBeVisible();
});

test('the classes to filter by can be asked for again', async ({
  institute,
  openAs,
  openScreen,
  page,
}) => {
  const enquiries = institute
    .records(makeApplications)
    .filter(({ stage }) => stage === 'approved_enquiries');
  // Only the classes are lost, and only once. The enquiries load as usual, and the filter offers
  // another try.
  await page.route('**/fees/batches', (route) => route.abort(), { times: 1 });
  await openAs('admin');
  await openScreen('AdminOnlineAdmissionPage');
  await closeAlert(page, 'Something went wrong');
  await slide(page).getByRole('button', { name: 'Try again' }).click();
  // The class is the second filter of the tab, after the one for the stage. With that class one
  // enquiry is left.
  await choose(slide(page).locator('app-select-field').nth(1), enquiries[0].section.fullName);
  await expect(cards(page)).toHaveCount(1);
  await expect(cards(page)).toContainText(enquiries[0].childName);
});

test('an administrator sees the applicants although names and figures are missing', async ({
  openAs,
  openScreen,
  page,
}) => {
  // Neither the name nor the figure of the report is there. A missing value that is put into a
  // text as it is would read "null", so the cards are searched for that word.
  const enquiry = { online_applicant_id: '1', applicant_name: null, status: 'Approved Enquiry' };
  const data = {
    approved_enquiries: [enquiry],
    dynamic_report: [{ dynamic_label: 'Admission fee', dynamic_data: null }],
  };
  await page.route('**/admission/summary**', (route) =>
    route.fulfill({ json: { status: '200', data } }),
  );
  await openAs('admin');
  await openScreen('AdminOnlineAdmissionPage');
  await expect(cards(page)).toContainText('Approved');
  await expect(cards(page)).not.toContainText('null');
  await page.getByRole('tab', { name: 'Report' }).click();
  await expect(button(page, 'Admission fee')).toBeInViewport();
  await button(page, 'Admission fee').click();
  // Opening a part of the report that has no data must not end in an error message.
  await expect(alert(page)).toHaveCount(0);
});
