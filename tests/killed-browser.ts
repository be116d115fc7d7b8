/*
 * Gives tests a page whose browser can be killed outright and started again on the same profile
 * folder, so that stored data is all that survives. `open` starts the browser and connects to it;
 * `kills` remembers how to end the browser of a page, which `killAndReopen` looks up.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Page, chromium } from '@playwright/test';
import { test } from './app.ts';

/** The page runs in a browser of its own, which can be killed and opened again as it was left. */
export const killable = test.extend<{ folder: string; killAndReopen: () => Promise<Page> }>({
  folder: async ({}, use) => {
    const folder = mkdtempSync(join(tmpdir(), 'velo-browser-'));
    await use(folder);
    rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
  },
  page: async ({ folder }, use) => {
    const { page, kill } = await open(folder);
    kills.set(page, kill);
    await use(page);
    await kill();
  },
  killAndReopen: async ({ folder, page }, use) => {
    // Stays unset if the test never reopens; otherwise the second browser is ended here, before
    // its folder is removed.
    let kill: (() => Promise<void>) | undefined;
    await use(async () => {
      await kills.get(page)!();
      const reopened = await open(folder);
      kill = reopened.kill;
      return reopened.page;
    });
    await kill?.();
  },
});

const kills = new WeakMap<Page, () => Promise<void>>();

async function open(folder: string) {
  const options = ['--headless', '--no-sandbox', '--remote-debugging-port=0'];
  const browser = spawn(process.env.CHROMIUM!, [...options, `--user-data-dir=${folder}`], {
    // Its helpers go with it.
    detached: true,
    stdio: ['ignore', 'ignore', 'pipe'],
  });
  // Port 0 lets the browser choose a free port, so its address must be read from what it prints.
  const address = await new Promise<string>((resolve) => {
    browser.stderr.on('data', (text) => {
      const found = /ws:\S+/.exec(String(text));
      if (found) resolve(found[0]);
    });
  });
  const [context] = (await chromium.connectOverCDP(address)).contexts();
  const page = await context.newPage();
  await page.setViewportSize({ width: 390, height: 800 });
  const kill = async () => {
    // A test may have killed it already when the fixture cleans up.
    if (browser.exitCode !== null || browser.signalCode !== null) return;
    // Listens before killing, so the exit cannot be missed. The negative id below reaches the
    // whole process group.
    const ended = once(browser, 'exit');
    process.kill(-browser.pid!, 'SIGKILL');
    await ended;
  };
  return { page, kill };
}
