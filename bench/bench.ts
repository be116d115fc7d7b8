// `npm run bench`: what the app costs, beside an empty app of the same framework in the same run.
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { type Browser, type Page, chromium } from '@playwright/test';
import { startInstitute } from '../institute/server.ts';
import { provideBrowser } from '../scripts/browser.ts';
import { buildApp } from '../scripts/build.ts';

const rounds = 4;
/** How much slower than this machine the phone is. */
const slowdown = 4;
const rows = 1000;

interface Costs {
  'First download, compressed (KB)': number;
  'First screen (ms)': number;
  'Open a screen (ms)': number;
  'Open the slowest screen (ms)': number;
  'Frames dropped in a second of scrolling': number;
}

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
    await page.getByRole('button', { name: 'Sign in' }).click();
    await page.getByRole('button', { name: 'Menu' }).waitFor();
    await page
      .getByRole('button', { name: 'OK' })
      .click({ timeout: 2000 })
      .catch(() => undefined);
  },
  buttons: 'app-role-home .tiles button',
  async goToLongList(page) {
    const people = Array.from({ length: rows }, (_, i) => ({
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
    await page
      .locator('app-admin-search .app-card')
      .nth(rows - 1)
      .waitFor();
  },
};

const emptyApp: Subject = {
  folder: buildEmptyApp(),
  firstScreen: 'app-first ion-button:first-child',
  goToStart: (page) => page.waitForTimeout(500),
  buttons: 'app-first ion-button:first-child',
  goToLongList: (page) => page.locator('app-first ion-button').last().click(),
};

const browser = await chromium.launch({ executablePath: provideBrowser() });
try {
  console.table({ Velo: await measure(velo), 'Empty app': await measure(emptyApp) });
} finally {
  await browser.close();
}

async function measure(subject: Subject): Promise<Costs> {
  const server = await startInstitute({ app: subject.folder, log: () => undefined });
  try {
    const firstScreens: number[] = [];
    const openings: number[] = [];
    const dropped: number[] = [];
    for (let round = 0; round < rounds; round++) {
      const page = await newPhone(browser);
      firstScreens.push(await timeFirstScreen(page, server.url, subject.firstScreen));
      await subject.goToStart(page, round);
      openings.push(...(await timeOpenings(page, subject.buttons)));
      await page.context().close();

      const reader = await newPhone(browser);
      await reader.goto(server.url);
      await subject.goToStart(reader, 0);
      await subject.goToLongList(reader);
      dropped.push(await scrollLongList(reader));
      await reader.context().close();
    }
    return {
      'First download, compressed (KB)': firstDownload(subject.folder),
      'First screen (ms)': median(firstScreens),
      'Open a screen (ms)': median(openings),
      'Open the slowest screen (ms)': Math.round(Math.max(...openings)),
      'Frames dropped in a second of scrolling': median(dropped),
    };
  } finally {
    await server.stop();
  }
}

async function newPhone(browser: Browser) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 800 },
    isMobile: true,
  });
  const page = await context.newPage();
  const devTools = await context.newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  return page;
}

/** The page with all scripts and styles that it names. */
function firstDownload(folder: string) {
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  const files = [...page.matchAll(/(?:src|href)="([^":]+\.(?:js|css))"/g)].map(([, file]) => file);
  const bytes = ['index.html', ...new Set(files)]
    .map((file) => gzipSync(readFileSync(join(folder, file))).length)
    .reduce((sum, size) => sum + size, 0);
  return Math.round(bytes / 1024);
}

async function timeFirstScreen(page: Page, url: string, shown: string) {
  await page.goto(url, { waitUntil: 'commit' });
  await page.locator(shown).waitFor();
  return page.evaluate(() => performance.now());
}

/** Taps one button after the other: how long until the title of the screen that it opens shows? */
function timeOpenings(page: Page, buttons: string) {
  return page.evaluate(async (buttons) => {
    const nav = document.querySelector<HTMLElement & { pop(): Promise<boolean> }>('ion-nav')!;
    const isOpen = () => !!nav.querySelector(':scope > .ion-page + .ion-page :is(ion-title, h1)');
    const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
    const times: number[] = [];
    for (const button of document.querySelectorAll<HTMLElement>(buttons)) {
      const start = performance.now();
      button.click();
      // Some buttons open something else.
      while (!isOpen() && performance.now() - start < 3000) {
        await new Promise(requestAnimationFrame);
      }
      if (!isOpen()) continue;
      times.push(performance.now() - start);
      await pause(700);
      await nav.pop();
      await pause(100);
    }
    return times;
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
  execFileSync('ng', ['build', 'empty-app'], { stdio: 'ignore' });
  return 'dist/empty-app/browser';
}
