// What `npm test` runs once everything is installed: all checks, then the tests.
// Arguments go to the test runner: `npm test -- sign-in` runs only that file, and no checks.
import { spawnSync } from 'node:child_process';
import { provideBrowser } from './browser.ts';
import { buildApp, soonestBuild } from './build.ts';
import { checkAll } from './check.ts';

const options = process.argv.slice(2);
// All tests try what users get, a few of them whatever build is there soonest.
const isFew = options.some((option) => !option.startsWith('-'));
const app = (isFew ? soonestBuild() : buildApp()).catch((failure: Error) =>
  console.error(failure.message),
);
const isGood = options.length > 0 || (await checkAll());
const folder = await app;
if (!folder || !isGood) process.exit(1);

// Only all tests together open all screens.
const reporters = options.length ? [] : ['--reporter=list,./tests/opened-screens.ts'];
const tests = spawnSync('playwright', ['test', '--config=tests', ...reporters, ...options], {
  stdio: 'inherit',
  env: { ...process.env, CHROMIUM: provideBrowser(), VELO_APP: folder },
});
process.exit(tests.status ?? 1);
