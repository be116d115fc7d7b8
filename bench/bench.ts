// `npm run bench`: what the app costs, beside an empty app of the same framework in the same run.
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { type Browser, type Page, chromium } from '@playwright/test';
import { startInstitute } from '../institute/server.ts';
import { provideBrowser } from '../scripts/browser.ts';
import { buildApp } from '../scripts/build.ts';

const rounds = 7;

interface Costs {
  'First download, compressed (KB)': number;
  'First screen (ms)': number;
  'Open a screen (ms)': number;
  'Scroll a long list (frames a second)': number;
}

interface Subject {
  folder: string;
  /** Something on the first screen. */
  firstScreen: string;
  /** Leads to where screens are opened from; returns what opens the one to be timed. */
  goToStart: (page: Page) => Promise<void>;
  tap: string;
  opened: string;
  /** Leads on from there to a list of some 300 rows. */
  goToLongList?: (page: Page) => Promise<void>;
}

const velo: Subject = {
  folder: await buildApp(),
  firstScreen: 'input[placeholder="Domain Name"]',
  async goToStart(page) {
    await page.getByPlaceholder('Domain Name').fill('demo');
    await page.getByRole('button', { name: 'Continue' }).click();
    await page.getByPlaceholder('User name').fill('admin');
    await page.getByPlaceholder('Password').fill('velo123');
    await page.getByRole('button', { name: 'Sign in' }).click();
    await page.getByRole('button', { name: 'EMPLOYEE REPORT' }).waitFor();
    await page.waitForTimeout(500);
  },
  tap: 'app-role-home button:has-text("EMPLOYEE REPORT")',
  opened: 'app-admin-employee-dashboard ion-title',
  async goToLongList(page) {
    await page.getByRole('button', { name: 'Back', exact: true }).click();
    await page.getByRole('button', { name: 'Search' }).click();
    await page.getByRole('searchbox').fill('a');
    await page.keyboard.press('Enter');
    await page.locator('app-admin-search .app-card').nth(200).waitFor();
  },
};

const emptyApp: Subject = {
  folder: buildEmptyApp(),
  firstScreen: 'app-first ion-button',
  goToStart: (page) => page.waitForTimeout(500),
  tap: 'app-first ion-button',
  opened: 'app-list h1',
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
    const rates: number[] = [];
    for (let round = 0; round < rounds; round++) {
      const page = await newPhone(browser);
      firstScreens.push(await timeFirstScreen(page, server.url, subject.firstScreen));
      await subject.goToStart(page);
      openings.push(await timeOpening(page, subject.tap, subject.opened));
      await subject.goToLongList?.(page);
      rates.push(await scrollLongList(page));
      await page.context().close();
    }
    return {
      'First download, compressed (KB)': firstDownload(subject.folder),
      'First screen (ms)': median(firstScreens),
      'Open a screen (ms)': median(openings),
      'Scroll a long list (frames a second)': median(rates),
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
  return context.newPage();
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

/** From the tap until the screen's title is there. */
function timeOpening(page: Page, tap: string, opened: string) {
  return page.locator(tap).evaluate((button, opened) => {
    const start = performance.now();
    (button as HTMLElement).click();
    return new Promise<number>((resolve) => {
      const look = () =>
        document.querySelector(opened)
          ? resolve(performance.now() - start)
          : requestAnimationFrame(look);
      look();
    });
  }, opened);
}

/** Scrolls the visible list for a second, by a thumb's speed. */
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
    return frames;
  });
}

function median(values: number[]) {
  return Math.round(values.sort((a, b) => a - b)[values.length >> 1]);
}

function buildEmptyApp() {
  execFileSync('ng', ['build', 'empty-app'], { stdio: 'ignore' });
  return 'dist/empty-app/browser';
}
