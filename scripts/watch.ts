import { spawn } from 'node:child_process';
import {
  existsSync,
  globSync,
  mkdirSync,
  mkdtempSync,
  rmSync,
  statSync,
  utimesSync,
  watch,
  writeFileSync,
} from 'node:fs';
import { basename, dirname } from 'node:path';
import { LiveApp } from '../institute/app-files.ts';
import { folderOfSources, keepBuild, removeOldBuilds } from './build.ts';

/** Builds the app as quickly as it can, and again after every edit. */
export async function watchApp() {
  removeOldBuilds();
  mkdirSync('dist', { recursive: true });
  const folder = mkdtempSync('dist/unfinished-');
  const files = `${folder}/browser`;
  mkdirSync(files);

  const app = new LiveApp();
  const sources = folderOfSources();
  const earlier = [`${sources}-watched`, sources].find(existsSync);
  if (earlier) app.show(`${earlier}/browser`);
  else console.log('Building the app ...');

  /** The state of the sources with which the builder has begun. */
  let begun = sources;
  let isBuilding = false;
  /** What the folder holds, unless the next build is on its way. Tests find it by its mark. */
  let built: string | undefined;
  const holds = (state?: string) => {
    if (built) rmSync(`${folder}/${basename(built)}`);
    built = state;
    if (built) writeFileSync(`${folder}/${basename(built)}`, '');
  };
  let rest: ReturnType<typeof setTimeout> | undefined;
  let longRest: ReturnType<typeof setTimeout> | undefined;
  const showSoon = () => {
    holds(undefined);
    clearTimeout(rest);
    clearTimeout(longRest);
    // A busy machine pauses between two files. A page loads again, but a test would go on without.
    longRest = setTimeout(() => {
      const now = folderOfSources();
      if (now === begun && !isBuilding) holds(now);
    }, 1000);
    rest = setTimeout(() => {
      const now = folderOfSources();
      // What an earlier run built stays until the first edit.
      if (now !== sources || app.folder !== `${earlier}/browser`) app.show(files);
    }, 200);
  };
  const options = ['--configuration=watched', '--watch', '--progress'];
  const builder = spawn('ng', ['build', 'velo', ...options, `--output-path=${folder}`], {
    // It lists hundreds of files each time: only what is wrong with an edit is shown.
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  let overlooksSince = Date.now();
  builder.stdout.on('data', (text) => {
    for (const [words] of String(text).matchAll(/Changes detected|Output location/g)) {
      if (words === 'Output location') {
        // It says this, then writes the files.
        showSoon();
        // During its first build it did not watch yet.
        touchEdited(overlooksSince);
        overlooksSince = Infinity;
      } else if ((isBuilding = !isBuilding)) {
        // It says that when it begins, and again when it ends.
        holds(undefined);
        begun = folderOfSources();
      }
    }
  });
  watch(files, showSoon);

  // Another run removes what is older than a day.
  const hour = 3600_000;
  setInterval(() => utimesSync(dirname(app.folder), new Date(), new Date()), hour).unref();

  builder.on('exit', () => process.exit(1));
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit());
  process.on('exit', () => {
    builder.kill();
    // The next start shows it at once.
    if (built) keepBuild(folder, `${built}-watched`);
    else rmSync(folder, { recursive: true });
  });

  await app.after('');
  return app;
}

/** Lets whoever watches the sources see again what was edited since then. */
function touchEdited(since: number) {
  const now = new Date();
  for (const file of globSync('src/**/*')) {
    const edited = statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
    if (edited > since) utimesSync(file, now, now);
  }
}
