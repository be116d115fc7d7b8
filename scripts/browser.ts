import { execFileSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

// The one without a window comes first: it does the same in two thirds of the time.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
];

/** The browser for tests: the one that CHROMIUM names, or the first found on PATH. */
export function findBrowser(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  return folders
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find((file) => {
      try {
        accessSync(file, constants.X_OK);
        return true;
      } catch {
        return false;
      }
    });
}

/** Finds the browser; on Debian, root may install it. */
export function provideBrowser(): string {
  const found = findBrowser();
  if (found) return found;
  if (process.getuid?.() === 0) {
    console.log('Installing Chromium ...');
    const quietly = { stdio: 'ignore' as const };
    execFileSync('apt-get', ['update'], quietly);
    execFileSync('apt-get', ['install', '--yes', 'chromium-headless-shell'], quietly);
    const installed = findBrowser();
    if (installed) return installed;
  }
  throw new Error('The tests need Chromium: install it, or name its file in CHROMIUM.');
}
