import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, mkdtempSync, rmSync, utimesSync, watch } from 'node:fs';
import { dirname } from 'node:path';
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

  /** The state of the sources that the folder holds, unless it is being written to. */
  let built: string | undefined;
  let rest: ReturnType<typeof setTimeout> | undefined;
  const showSoon = () => {
    built = undefined;
    clearTimeout(rest);
    rest = setTimeout(() => {
      built = folderOfSources();
      // What an earlier run built stays until the first edit.
      if (built !== sources || app.folder !== `${earlier}/browser`) app.show(files);
    }, 200);
  };
  const options = ['--configuration=watched', '--watch', '--progress=false'];
  const builder = spawn('ng', ['build', 'velo', ...options, `--output-path=${folder}`], {
    // It lists hundreds of files each time: only what is wrong with an edit is shown.
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  // It says this, then writes the files.
  builder.stdout.on('data', (text) => String(text).includes('Output location') && showSoon());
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
