// Installs what the project needs, unless it is there already. Runs on any Node from 20 on; what
// follows runs on the project's own.
import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';

const lockfile = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
const done = 'node_modules/.set-up';
const isDone = () => existsSync(done) && readFileSync(done, 'utf8') === lockfile;

if (!isDone()) await alone(() => isDone() || install());

function install() {
  console.log('Installing packages ...');
  execFileSync('npm', ['ci', '--no-fund', '--no-audit', '--loglevel=error'], { stdio: 'inherit' });
  writeFileSync(done, lockfile);
}

/** Two runs that start together must not install over each other. */
async function alone(work) {
  const turn = '.set-up-running';
  for (;;) {
    try {
      mkdirSync(turn);
      break;
    } catch {
      // A run that was killed leaves its mark behind.
      const age = Date.now() - (statSync(turn, { throwIfNoEntry: false })?.mtimeMs ?? 0);
      if (age > 15 * 60_000) rmSync(turn, { recursive: true, force: true });
      await pause(500);
    }
  }
  try {
    work();
  } finally {
    rmSync(turn, { recursive: true, force: true });
  }
}
