// `npm run bench`: what the app costs, beside an empty app of the same framework in the same run.
import { execFileSync } from 'node:child_process';
import { globSync, readFileSync, writeFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import { type Browser, type BrowserContextOptions, type Page, chromium } from '@playwright/test';
import { type RunningInstitute, startInstitute } from '../institute/server.ts';
import { provideBrowser } from '../scripts/browser.ts';
import { buildApp } from '../scripts/build.ts';
import { firstDownload } from '../scripts/first-download.ts';
import type {} from '../src/services/attendance/kept-attendance.ts';

const starts = 9;
const rounds = 4;
/** How much slower than this machine the phone is. */
const slowdown = 4;
/** While the app starts. Screens then open without it: on a phone their files are there already. */
const network = {
  offline: false,
  latency: 170,
  downloadThroughput: 9e6 / 8,
  uploadThroughput: 1.5e6 / 8,
};
const listLength = 1000;

interface Subject {
  folder: string;
  /** Something on the first screen. */
  firstScreen: string;
  /** Leads to where screens are opened from. */
  goToStart: (page: Page, round: number) => Promise<void>;
  /** The buttons there that open screens. */
  buttons: string;
  /** Leads on from there to a list of 1,000 rows. */
  goToLongList: (page: Page) => Promise<void>;
}

const roles = ['admin', 'employee', 'parent', 'student'];

const velo: Subject = {
  folder: await buildApp(),
  firstScreen: 'input[placeholder="Domain name"]',
  async goToStart(page, round) {
    await page.getByPlaceholder('Domain name').fill('demo');
    await page.getByRole('button', { name: 'Continue' }).click();
    await page.getByPlaceholder('User name').fill(roles[round % roles.length]);
    await page.getByPlaceholder('Password').fill('velo123');
    await page.getByRole('button', { name: 'Log in' }).click();
    await page.getByRole('button', { name: 'Menu' }).waitFor();
    await page
      .getByRole('button', { name: 'OK' })
      .click({ timeout: 2000 })
      .catch(() => undefined);
  },
  buttons: 'app-role-home .tiles button',
  async goToLongList(page) {
    const people = Array.from({ length: listLength }, (_, i) => ({
      user_type: 'student',
      user_id: `S${i}`,
      name: `Ananya Hegde ${i}`,
      admission_number: `ADM${i}`,
      course_name: 'Class 8',
      batch_name: 'A',
    }));
    const headers = { 'access-control-allow-origin': '*' };
    const json = { status: '200', message: '', data: people };
    await page.route('**/dashboard/search', (route) => route.fulfill({ headers, json }));
    await page.getByRole('button', { name: 'Search' }).click();
    await page.getByRole('searchbox').fill('a');
    await page.keyboard.press('Enter');
    // The others are laid out while one scrolls.
    await page.locator('app-admin-search .app-card').nth(20).waitFor();
  },
};

const emptyApp: Subject = {
  folder: buildEmptyApp(),
  firstScreen: 'app-first ion-button:first-child',
  goToStart: (page) => page.waitForTimeout(500),
  buttons: 'app-first ion-button:first-child',
  goToLongList: (page) => page.locator('app-first ion-button').last().click(),
};

const browser = await chromium.launch({
  executablePath: provideBrowser(),
  // To tell a tool like this one where an error was made, the browser would read all scripts again.
  args: ['--js-flags=--no-enable-lazy-source-positions'],
});
const servers: RunningInstitute[] = [];
try {
  const [app, empty] = [await serve(velo), await serve(emptyApp)];
  const home = { ...app, firstScreen: velo.buttons, device: await signedInDevice(app.url) };
  // In turn, so that whatever else the machine does meets all of them.
  const times = [app, home, empty].map((start) => ({ start, all: [] as number[] }));
  for (let round = 0; round < starts; round++) {
    for (const { start, all } of times) all.push(await timeStart(start));
  }
  const [firstScreen, firstHome, firstOfEmpty] = times.map(({ all }) => median(all));
  const costs = {
    Velo: {
      ...sizes(velo),
      'First screen on a new phone (ms)': firstScreen,
      'Home of who is signed in (ms)': firstHome,
      ...(await measure(velo, app.url)),
    },
    'Empty app': {
      ...sizes(emptyApp),
      'First screen on a new phone (ms)': firstOfEmpty,
      ...(await measure(emptyApp, empty.url)),
    },
  };
  const rows: Record<string, Record<string, number>> = {};
  for (const [name, ofApp] of Object.entries(costs)) {
    for (const [cost, value] of Object.entries(ofApp)) (rows[cost] ??= {})[name] = value;
  }
  console.table(rows);
} finally {
  await browser.close();
  await Promise.all(servers.map((server) => server.stop()));
}

interface Start {
  url: string;
  firstScreen: string;
  /** What the phone keeps of earlier runs. */
  device?: BrowserContextOptions['storageState'];
}

async function serve({ folder, firstScreen }: Subject): Promise<Start> {
  // As web servers send it.
  for (const file of globSync(`${folder}/**/*.{js,css,json}`)) {
    writeFileSync(`${file}.gz`, gzipSync(readFileSync(file)));
  }
  const server = await startInstitute({ app: folder, log: () => undefined });
  servers.push(server);
  return { url: server.url, firstScreen };
}

function sizes({ folder }: Subject) {
  const { all, screens } = firstDownload(folder);
  return {
    'First download, compressed (KB)': Math.round((all - screens) / 1024),
    'The first screens, which come along (KB)': Math.round(screens / 1024),
  };
}

async function measure(subject: Subject, url: string) {
  const openings: Opening[] = [];
  const dropped: number[] = [];
  for (let round = 0; round < rounds; round++) {
    const page = await newPhone(browser);
    await page.goto(url);
    await subject.goToStart(page, round);
    openings.push(...(await timeOpenings(page, subject.buttons)));
    await page.context().close();

    const reader = await newPhone(browser);
    await reader.goto(url);
    await subject.goToStart(reader, 0);
    await subject.goToLongList(reader);
    dropped.push(await scrollLongList(reader));
    await reader.context().close();
  }
  const slowest = openings.sort((one, other) => other.time - one.time).slice(0, 5);
  console.log(
    'Slowest to open:',
    slowest.map(({ name, time }) => `${name} ${Math.round(time)} ms`).join(', '),
  );
  return {
    'Open a screen (ms)': median(openings.map(({ time }) => time)),
    'Open the slowest screen (ms)': Math.round(slowest[0].time),
    'Frames dropped in a second of scrolling': median(dropped),
  };
}

async function newPhone(browser: Browser, storageState?: Start['device']) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 800 },
    isMobile: true,
    storageState,
  });
  const page = await context.newPage();
  const devTools = await context.newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  return page;
}

/** What a phone keeps once somebody has signed in there. */
async function signedInDevice(url: string) {
  const page = await newPhone(browser);
  await page.goto(url);
  await velo.goToStart(page, roles.indexOf('employee'));
  const device = await page.context().storageState();
  await page.context().close();
  return device;
}

/**
 * How long until the first screen stands on a phone that has none of the app's files yet? Each needs
 * so few of them at once that HTTP/2 would make no difference.
 */
async function timeStart({ url, firstScreen, device }: Start) {
  const page = await newPhone(browser, device);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Network.emulateNetworkConditions', network);
  await page.goto(url, { waitUntil: 'commit' });
  const time = await page.evaluate(async (firstScreen) => {
    const stands = () =>
      document.querySelector(firstScreen)?.checkVisibility({ opacityProperty: true });
    while (!stands()) await new Promise(requestAnimationFrame);
    return performance.now();
  }, firstScreen);
  await page.context().close();
  return time;
}

interface Opening {
  name: string;
  time: number;
}

/** Taps one button after the other: how long until the title of the screen that it opens shows? */
function timeOpenings(page: Page, buttons: string) {
  return page.evaluate(async (buttons) => {
    const nav = document.querySelector<HTMLElement & { pop(): Promise<boolean> }>('ion-nav')!;
    const isOpen = () => !!nav.querySelector(':scope > .ion-page + .ion-page :is(ion-title, h1)');
    const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
    const openings: Opening[] = [];
    for (const button of document.querySelectorAll<HTMLElement>(buttons)) {
      const start = performance.now();
      button.click();
      // Some buttons open something else.
      while (!isOpen() && performance.now() - start < 3000) {
        await new Promise(requestAnimationFrame);
      }
      if (!isOpen()) continue;
      const [name] = button.innerText.split('\n');
      openings.push({ name, time: performance.now() - start });
      await pause(700);
      await nav.pop();
      await pause(100);
    }
    return openings;
  }, buttons);
}

/** Scrolls the visible list for a second, by a thumb's speed; counts the frames that came late. */
function scrollLongList(page: Page) {
  return page.evaluate(async () => {
    type Content = HTMLElement & { getScrollElement(): Promise<HTMLElement> };
    const contents = document.querySelectorAll<Content>('ion-content');
    const area = await contents[contents.length - 1].getScrollElement();
    const start = performance.now();
    let frames = 0;
    while (performance.now() - start < 1000) {
      await new Promise(requestAnimationFrame);
      area.scrollTop += 40;
      frames++;
    }
    return Math.max(0, 60 - frames);
  });
}

function median(values: number[]) {
  return Math.round(values.sort((a, b) => a - b)[values.length >> 1]);
}

function buildEmptyApp() {
  execFileSync('ng', ['build', 'empty-app', '--stats-json'], { stdio: 'ignore' });
  return 'dist/empty-app/browser';
}
