// What `npm test` runs once everything is installed: all checks side by side, then the tests.
// Arguments go to the test runner: `npm test -- sign-in` runs only that file, and no checks.
import { execFile, spawnSync } from 'node:child_process';
import { promisify } from 'node:util';
import { provideBrowser } from './browser.ts';
import { buildApp } from './build.ts';

const checks = {
  Format: ['prettier', '--check', '--log-level=warn', '.'],
  Lint: ['eslint', '--max-warnings=0', '.'],
  Types: ['tsc', '--noEmit', '-p', 'tests'],
  Texts: ['node', 'scripts/texts.ts'],
  Phones: ['node', 'scripts/phone-needs.ts'],
};

async function check([name, [command, ...options]]: [string, string[]]) {
  try {
    await promisify(execFile)(command, options, { maxBuffer: 2 ** 26 });
    console.log(`${name}: good`);
    return true;
  } catch (failure) {
    const { stdout, stderr } = failure as { stdout: string; stderr: string };
    console.error(`${name}:\n${stdout}${stderr}`);
    return false;
  }
}

const app = buildApp().catch((failure: Error) => console.error(failure.message));
const wanted = process.argv.length > 2 ? [] : Object.entries(checks);
const good = await Promise.all(wanted.map(check));
const folder = await app;
if (!folder || good.includes(false)) process.exit(1);

const tests = spawnSync('playwright', ['test', '--config=tests', ...process.argv.slice(2)], {
  stdio: 'inherit',
  env: { ...process.env, CHROMIUM: provideBrowser(), VELO_APP: folder },
});
process.exit(tests.status ?? 1);
