// What `npm run check` runs once everything is installed: all checks side by side.
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';

/**
 * The key is the label in the output; the list holds the command, then its arguments.
 */
const checks = {
  Format: ['prettier', '--check', '--log-level=warn', '.'],
  Lint: ['eslint', '--max-warnings=0', '.'],
  Types: ['tsc', '--noEmit', '-p', 'tests'],
  Texts: ['node', 'scripts/texts.ts'],
  Phones: ['node', 'scripts/phone-needs.ts'],
};

/** Whether all is good. */
export async function checkAll() {
  // `check` turns a failure into false instead of throwing, so one failed check does not hide the
  // results of the others.
  const results = await Promise.all(Object.entries(checks).map(check));
  return !results.includes(false);
}

async function check([name, [command, ...options]]: [string, string[]]) {
  try {
    // Allows 64 MiB of output; a command that prints more is stopped and counts as failed.
    await promisify(execFile)(command, options, { maxBuffer: 2 ** 26 });
    console.log(`${name}: good`);
    return true;
  } catch (failure) {
    const { stdout, stderr } = failure as { stdout: string; stderr: string };
    console.error(`${name}:\n${stdout}${stderr}`);
    return false;
  }
}

// Importing `checkAll` from another script must not end that process.
if (import.meta.main) process.exit((await checkAll()) ? 0 : 1);
