import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  cpSync,
  existsSync,
  globSync,
  mkdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
} from 'node:fs';
import { basename, dirname } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { promisify } from 'node:util';

const sources = ['src/**/*', 'angular.json', 'tsconfig.json', 'package-lock.json'];

/**
 * Builds the app, unless these very sources were built before, and returns its folder. Each state
 * of the sources has a folder of its own, so that runs side by side do not disturb each other.
 */
export async function buildApp(signal?: AbortSignal) {
  const folder = folderOfSources();
  const app = `${folder}/browser`;
  if (existsSync(app)) return app;

  console.log('Building the app ...');
  mkdirSync('dist', { recursive: true });
  const unfinished = `${folder}-${process.pid}`;
  try {
    const options = ['--stats-json', `--output-path=${unfinished}`];
    await promisify(execFile)('ng', ['build', 'velo', ...options], { signal });
  } catch (failure) {
    const { stdout, stderr } = failure as { stdout: string; stderr: string };
    throw new Error(`The build failed.\n${stdout}${stderr}`);
  }
  removeOldBuilds();
  keepBuild(unfinished, folder);
  return app;
}

/**
 * The folder of the first build of these very sources that is there: an earlier one, a new one, or
 * the one that a running `npm start` makes after an edit.
 */
export async function soonestBuild() {
  const sources = folderOfSources();
  const stop = new AbortController();
  for (let building: Promise<string> | undefined; ;) {
    const ready = [sources, `${sources}-watched`].find(existsSync) ?? takeWatched(sources);
    if (ready) {
      stop.abort();
      return `${ready}/browser`;
    }
    building ??= buildApp(stop.signal);
    const app = await Promise.race([building, pause(200)]);
    if (app) return app;
  }
}

/** `npm start` marks what it has built. The next edit changes that, so it is copied. */
function takeWatched(sources: string) {
  const [mark] = globSync(`dist/unfinished-*/${basename(sources)}`);
  if (!mark) return undefined;
  removeOldBuilds();
  const copy = `${sources}-${process.pid}`;
  cpSync(dirname(mark), copy, { recursive: true });
  if (!existsSync(mark)) {
    // The next build has begun meanwhile.
    rmSync(copy, { recursive: true });
    return undefined;
  }
  keepBuild(copy, `${sources}-watched`);
  return `${sources}-watched`;
}

/** What a build of the sources, as they are now, is called. */
export function folderOfSources() {
  const hash = createHash('sha256');
  for (const file of globSync(sources).sort()) {
    // What an editor keeps there for a moment may be gone already.
    const isFile = statSync(file, { throwIfNoEntry: false })?.isFile();
    if (isFile) hash.update(file).update(readFileSync(file));
  }
  return `dist/${hash.digest('hex').slice(0, 12)}`;
}

export function keepBuild(unfinished: string, folder: string) {
  // Another run may have finished the same build first.
  if (!existsSync(folder)) renameSync(unfinished, folder);
  else rmSync(unfinished, { recursive: true });
}

/** Those of the last day may still be served by another run. */
export function removeOldBuilds() {
  const yesterday = Date.now() - 24 * 3600_000;
  for (const folder of globSync('dist/????????????*')) {
    if (statSync(folder).mtimeMs < yesterday) rmSync(folder, { recursive: true, force: true });
  }
}
