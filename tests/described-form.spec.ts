/*
 * Tests forms whose fields the server describes, in two ways. The browser tests let `describe`
 * serve a form and gather each submission, which it refuses so that the form stays open and can be
 * sent again. The tests without a page call the rules directly: how fields are dealt over screens,
 * which entries are faulty and what is finally sent. The three sets of rules, `registration`,
 * `detailsEdit` and `admission`, differ in small ways, and the tables here pin those differences
 * down.
 */
import { readFileSync } from 'node:fs';
import type { Locator, Page } from '@playwright/test';
import {
  type Entry,
  admission,
  dayToSend,
  detailsEdit,
  faultIn,
  partsOf,
  registration,
  screensOf,
} from '../src/components/described-form/rules.ts';
import type { DynamicFormField } from '../src/services/dynamic-field-provider.ts';
import { expect, test } from './app.ts';
import { button, choose, screen, textFile, toast } from './page.ts';

// Forms that the server describes: in the two screens that show one, and by their rules alone.

const options = [
  { id: 'a', name: 'Alpha' },
  { id: 2, name: 'Beta' },
];
/**
 * The ids are dialling codes, and both begin with "+9", so a stored number has to be matched
 * against the whole code.
 */
const countries = [
  { id: '+971', name: 'Emirates' },
  { id: '+91', name: 'India' },
];
const listAddress = 'https://lists.example.org/countries';

/**
 * Name and title come from the code, which lets tests predict both: code 7 gives `field_7` and
 * "Field 7". What is passed in `more` wins over these defaults.
 */
const field = (field_type: number | string, more: Partial<DynamicFormField> = {}) => ({
  name: `field_${field_type}`,
  title: `Field ${field_type}`,
  field_type,
  ...more,
});

/** Lets the server describe a form of one group, and refuse what comes back: that is gathered. */
async function describe(page: Page, fields: DynamicFormField[]) {
  // Returned at once and filled later by the handler, so a test reads it after submitting. Each
  // inner list is one submission, its parts in the order sent.
  const sent: (readonly [part: string, value: string])[][] = [];
  // `submit` moves this clock forward and would fail without it.
  await page.clock.install();
  // From here on the handler answers whatever matches, so the tests sign in first. Anything but a
  // POST receives the form; a POST counts as a submission.
  await page.route('**/v1/**', async (route) => {
    const request = route.request();
    if (request.method() !== 'POST') {
      return route.fulfill({ json: { status: 200, field_info: [{ tab_heading: 'Tab', fields }] } });
    }
    // The header holds the boundary between the parts; without it the body could not be taken
    // apart.
    const headers = { 'content-type': request.headers()['content-type'] };
    const form = await new Response(new Uint8Array(request.postDataBuffer()!), {
      headers,
    }).formData();
    // A file is recorded by its name, so submissions can be compared as plain text.
    sent.push([...form].map(([part, value]) => [part, value instanceof File ? value.name : value]));
    return route.fulfill({ json: { status: '400', message: 'Not now.' } });
  });
  return sent;
}

const listArrives = (page: Page, data: object[], address = listAddress) =>
  page.route(address, (route) => {
    // The list lives on another host, which must not be given the user's token. The browser would
    // also withhold the reply from the page without the header that allows other origins.
    expect(route.request().headers()).not.toHaveProperty('access-token');
    return route.fulfill({ json: { data }, headers: { 'access-control-allow-origin': '*' } });
  });

/**
 * Waits until the message has gone, because the next submission may bring the same text, and an
 * old message would then pass for a new one. Moving the clock by three seconds saves the real
 * wait.
 */
async function submit(page: Page, says: string) {
  await button(page, 'Submit').click();
  await expect(toast(page)).toHaveText(says);
  await page.clock.fastForward(3000);
  await expect(toast(page)).toHaveCount(0);
}

/**
 * These return functions that wait for a field, so the table below can hold each change before any
 * page exists.
 */
const fill = (text: string) => (field: Locator) => field.locator('input, textarea').fill(text);
const tick = (field: Locator) => field.getByRole('checkbox').click();
const pick = (option: string) => (field: Locator) => choose(field, option);

/** What each code sends: first as the server filled it in, then after a change. */
const codes: {
  /**
   * Codes may arrive as numbers or as text; the table has 7 as text to cover that.
   */
  code: number | string;
  given?: Partial<DynamicFormField>;
  /**
   * What an untouched field sends. A choice sends the id, not the name: "Beta" becomes 2. A value
   * that is not on offer, such as "gone", is sent as it came, and so is a date with its zeros.
   */
  first: string;
  change: (field: Locator) => Promise<void>;
  /**
   * What is sent after the change. The checkbox with two options flips from the first to the
   * second, and the one with a single option goes to empty. A newly entered 2020-03-05 loses its
   * zeros, a line break becomes CR LF, and choosing Emirates turns +9198 into +97198: the code is
   * exchanged, the digits stay.
   */
  then: string;
}[] = [
  { code: 1, given: { value: 'old' }, first: 'old', change: fill('new'), then: 'new' },
  { code: 2, given: { value: 'old' }, first: 'old', change: fill('a\nb'), then: 'a\r\nb' },
  { code: 3, given: { value: 'Beta', options }, first: '2', change: pick('Alpha'), then: 'a' },
  { code: 4, given: { value: 'Yes', options }, first: 'a', change: tick, then: '2' },
  {
    code: 5,
    given: { value: 'a', options: options.slice(0, 1) },
    first: 'a',
    change: tick,
    then: '',
  },
  {
    code: 6,
    given: { value: '2019-07-04' },
    first: '2019-07-04',
    change: fill('2020-03-05'),
    then: '2020-3-5',
  },
  { code: '7', given: { value: 7 }, first: '7', change: fill('8'), then: '8' },
  {
    code: 8,
    first: '',
    change: (field) => field.locator('input').setInputFiles(textFile('photo.txt', 'a photo')),
    then: 'photo.txt',
  },
  { code: 9, given: { value: 'gone', options }, first: 'gone', change: pick('Beta'), then: '2' },
  { code: 10, first: '', change: fill('new'), then: 'new' },
  {
    code: 11,
    given: { value: '+9198', option_url: listAddress },
    first: '+9198',
    change: pick('Emirates'),
    then: '+97198',
  },
  { code: 12, first: '', change: fill('me@example.org'), then: 'me@example.org' },
];

// The pages differ in two points: under which name a file is sent, and whether the field with code
// 9 can be changed. Where it cannot, it keeps sending its first value.
for (const { name, filesByName, labelOnly } of [
  { name: 'RegistrationPage', filesByName: true, labelOnly: undefined },
  { name: 'EditDetailsPage', filesByName: false, labelOnly: 9 },
] as const) {
  test(`${name} sends what each field shows, and keeps it when refused`, async ({
    openAs,
    openScreen,
    page,
  }) => {
    // Builds the expected submission: two fixed parts, then a pair for each field, its name and
    // its value. Code 8 stands at place 7, so `dynamic_data[7][0]` holds `field_8`; the file
    // follows under `field_8` on the registration page and under `dynamic_data[7][1]` on the
    // other.
    const partsWith = (state: 'first' | 'then') => [
      ['is_apply', '3'],
      ['online_applicant_id', ''],
      ...codes.flatMap(({ code, ...sends }, place) => [
        [`dynamic_data[${place}][0]`, `field_${code}`],
        [
          code === 8 && filesByName ? 'field_8' : `dynamic_data[${place}][1]`,
          sends[code === labelOnly ? 'first' : state],
        ],
      ]),
    ];
    await openAs('parent');
    await listArrives(page, countries);
    const sent = await describe(
      page,
      codes.map(({ code, given }) => field(code, given)),
    );
    await openScreen(name);
    const fields = screen(page).locator('app-described-field');
    // Place 10 is the phone number. Its country shows only once the list has arrived, and
    // submitting earlier would test something else.
    await expect(fields.nth(10)).toContainText('India');
    if (!labelOnly) await expect(fields.nth(8)).toContainText('gone');
    await submit(page, 'Not now.');
    for (const [place, { code, change }] of codes.entries()) {
      if (code !== labelOnly) await change(fields.nth(place));
    }
    await submit(page, 'Not now.');
    // Sent once more without a change, which shows that a refusal does not clear or alter the
    // entries.
    await submit(page, 'Not now.');
    expect(sent).toEqual([partsWith('first'), partsWith('then'), partsWith('then')]);
  });
}

test('a number waits for its country, also when the list fails, and is none without digits', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('applicant');
  let arrive = () => undefined as unknown;
  // The executor runs at once, so `arrive` is already the real release when it is called further
  // down.
  const released = new Promise((resolve) => (arrive = () => resolve(undefined)));
  await listArrives(page, countries);
  await page.route(listAddress, (route) => released.then(() => route.fallback()));
  // Playwright tries the newest route first. The first request for the list is therefore aborted
  // here, the next one waits in the route above, and after the release it falls back to the one
  // that delivers the countries.
  await page.route(listAddress, (route) => route.abort(), { times: 1 });
  const sent = await describe(page, [field(11, { required: 'yes', option_url: listAddress })]);
  await openScreen('RegistrationPage');
  const number = screen(page).getByLabel('Field 11');
  await number.fill('98765');
  await submit(page, 'Please fill in the required fields. Field 11, Country');
  // Pressing the country asks for the list again. That request is still held, so the number is
  // still refused.
  await button(page, 'Country').click();
  await submit(page, 'Please fill in the required fields. Field 11, Country');
  arrive();
  await expect(screen(page).locator('ion-select')).toContainText('India');
  // Digits typed before the list came must survive its arrival.
  await expect(number).toHaveValue('98765');
  await submit(page, 'Not now.');
  await number.fill('');
  await submit(page, 'Please fill in the required fields. Field 11');
  // Of the submissions only the one with both country and digits left the page: +91 and 98765
  // joined. A country alone does not count as a number.
  expect(sent.map((parts) => parts.at(-1))).toEqual([['dynamic_data[0][1]', '+9198765']]);
});

test('nobody is held to a field that offers nothing, but to one whose list did not come', async ({
  openAs,
  openScreen,
  page,
}) => {
  await openAs('applicant');
  await listArrives(page, []);
  const failing = `${listAddress}/failing`;
  await page.route(failing, (route) => route.abort(), { times: 1 });
  const required = 'yes';
  // Five required fields, of which only two can be demanded: code 3, whose list failed and may
  // still come, and code 1, which takes text. Empty options, an empty list and code 13 offer
  // nothing to enter.
  const sent = await describe(page, [
    field(3, { required, option_url: failing }),
    field(4, { required, options: [] }),
    field(9, { required, option_url: listAddress }),
    field(13, { required }),
    field(1, { required }),
  ]);
  await openScreen('RegistrationPage');
  await expect(toast(page)).toHaveText('Something went wrong. Please try after some time.');
  // The message about the failed list has to go first, or `submit` would meet it instead of its
  // own.
  await expect(toast(page)).toHaveCount(0);
  const first = screen(page).locator('app-described-field').first();
  await submit(page, 'Please fill in the required fields. Field 3, Field 1');
  await expect(first.locator('app-choice-field')).toHaveCSS('outline-style', 'solid');
  await screen(page).getByLabel('Field 1 *').fill('here');
  await submit(page, 'Please fill in the required fields. Field 3');

  // Has to precede the press, which asks for the failed list a second time.
  await listArrives(page, options, failing);
  await button(page, 'Field 3').click();
  await choose(first, 'Alpha');
  await submit(page, 'Not now.');
  // The two incomplete attempts were stopped in the page and never reached the server.
  expect(sent).toHaveLength(1);
});

for (const { when, codes, shows } of [
  { when: 'two files', codes: [7, 8, 8, 7], shows: [[7, 8, 8, 7]] },
  {
    when: 'three files at the end',
    codes: [7, 7, 7, 7, 8, 8, 8],
    shows: [[7, 7, 7, 7, 8, 8], [8]],
  },
  { when: 'many files', codes: [8, 7, '8', 8, 7, 8, 8], shows: [[8, 7, '8'], [8, 7, 8], [8]] },
  { when: 'no field', codes: [], shows: [] },
]) {
  // Registration shows at most two files on a screen, and a third one opens the next: 8, 7, 8 | 8,
  // 7, 8 | 8. Other fields stay with those before them, and a code given as text counts as a file
  // too.
  test(`a group with ${when} is dealt over ${shows.length} screens`, () => {
    const group = { tab_heading: 'Tab', fields: codes.map((code) => field(code)) };
    const dealt = screensOf([group], registration).map(([{ fields }]) =>
      fields.map(({ field_type }) => field_type),
    );
    expect(dealt).toEqual(shows);
    // The rules for editing details do not split: the whole group is one screen, and a group
    // without fields gives none.
    expect(screensOf([group], detailsEdit)).toEqual(codes.length ? [[group]] : []);
  });
}

/**
 * Read from the real table, so changed wording there shows up in these tests. The path is relative
 * to the directory the tests are started from.
 */
const table = readFileSync('src/assets/i18n/en.json', 'utf8');
const english = JSON.parse(table) as Record<string, Record<string, string>>;
const texts = {
  get(key: string, value: string | number = '') {
    const [namespace, name] = key.split('.');
    // Replaces only the first pair of braces, which is enough for texts with one value.
    return english[namespace][name].replace('{}', String(value));
  },
};
const forms = { registration, detailsEdit, admission };
const idNumber = 'stu_enquirer_documents_qatari_id_number';
const missing = 'Please fill in the required fields.';
const noEmail = 'Please provide a valid email address.';
const noId = 'The Qatari ID should be exactly 11 digits.';

/**
 * Code 7 unless `given` names another. The last argument says whether there is anything to enter
 * at all.
 */
const entry = (given: Partial<DynamicFormField>, value: string, canBeFilled = true): Entry => ({
  field: field(7, given),
  value,
  canBeFilled,
});

// Each row maps entries to the message expected, with `undefined` for no fault. Spelling counts:
// registration heeds "yes", editing details "Yes". A dash or the text "null" is as good as empty
// in those two, while admission accepts a dash. The ID needs 11 digits, so 10, 12 or a letter
// among them fail. In an address, the part between dots may have 63 characters but not 64, and 255
// passes where 256 does not.
for (const [form, given, faults] of [
  ['registration', { required: 'yes' }, { '': missing, '-': missing, null: missing, x: undefined }],
  ['registration', { required: 'Yes' }, { '': undefined }],
  ['detailsEdit', { required: 'Yes' }, { '': missing, '-': missing, null: missing, x: undefined }],
  ['detailsEdit', { required: 'yes' }, { '': undefined }],
  [
    'admission',
    { required: 'yes', title: 'Name' },
    { '': ['Hi, user!', 'Please fill in Name.'], '-': undefined },
  ],
  [
    'registration',
    { name: `new_${idNumber}` },
    { '': noId, 1234567890: noId, 123456789012: noId, '1234567890a': noId, 12345678901: undefined },
  ],
  ['detailsEdit', { name: idNumber }, { 1: undefined }],
  [
    'registration',
    { field_type: '12' },
    {
      '': undefined,
      'a@b.c': undefined,
      "o'neill+x.y@a-b.example": undefined,
      'a@[127.0.0.255]': undefined,
      'a@[127.0.0.256]': noEmail,
      'a@b': noEmail,
      'a@b-.c': noEmail,
      'a..b@c.d': noEmail,
      'a@b.c ': noEmail,
      [`a@${'b'.repeat(63)}.c`]: undefined,
      [`a@${'b'.repeat(64)}.c`]: noEmail,
    },
  ],
  [
    'admission',
    { required: 'yes', name: 'father_email' },
    { 'a@b': ['Hi, user!', 'Please check your email addresses.', 'OK'], 'a@b.c': undefined },
  ],
  ['admission', { name: 'father_email' }, { 'a@b': undefined }],
  ['admission', { required: 'yes', name: 'father_Email' }, { 'a@b': undefined }],
] as const) {
  test(`${form} judges entries of ${JSON.stringify(given)}`, () => {
    // Object keys are text, so the numbers and `null` in the table reach the rules as strings, as
    // typed entries would.
    const found = Object.keys(faults).map((value) => [
      value,
      faultIn([entry(given, value)], forms[form], texts)?.message,
    ]);
    expect(Object.fromEntries(found)).toEqual(faults);
    // Where there is nothing to enter, nothing is wrong.
    expect(faultIn([entry(given, '', false)], forms[form], texts)).toBeUndefined();
  });
}

test('the admission form sends whole days, and only what has a value, without gaps', () => {
  const day = '2019-07-04';
  // The results follow the order in which `forms` lists its rules, so reordering that object
  // breaks this list.
  expect(Object.values(forms).map((rules) => dayToSend(day, rules))).toEqual([
    '2019-7-4',
    '2019-7-4',
    day,
  ]);

  const file = new File(['a photo'], 'photo.txt');
  const entries = [
    entry({ name: 'first' }, 'one'),
    entry({ name: 'second' }, ''),
    { ...entry({ name: 'third', field_type: 8 }, ''), value: file },
  ];
  // The empty second entry is dropped and the third moves up to index 1, leaving no hole in the
  // numbering. Under these rules a file goes beneath the numbered name, as the file itself.
  expect(Object.entries(partsOf(entries, admission))).toEqual([
    ['dynamic_data[0][0]', 'first'],
    ['dynamic_data[0][1]', 'one'],
    ['dynamic_data[1][0]', 'third'],
    ['dynamic_data[1][1]', file],
  ]);
});
