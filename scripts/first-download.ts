import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

/** What the bundler tells of a build. */
interface Stats {
  inputs: Record<string, { imports: { path: string; kind: string }[] }>;
  outputs: Record<
    string,
    { entryPoint?: string; inputs: Record<string, { bytesInOutput: number }> }
  >;
}

/**
 * How many bytes a browser loads before a built app shows anything, compressed: the page with the
 * scripts and styles that it names. Of these, `screens` are the first screens, which come along.
 */
export function firstDownload(app: string) {
  const page = readFileSync(join(app, 'index.html'), 'utf8');
  const files = [...page.matchAll(/(?:src|href)="([^":]+\.(?:js|css))"/g)].map(([, file]) => file);
  const sizeOf = (file: string) => gzipSync(readFileSync(join(app, file))).length;
  const all = ['index.html', ...new Set(files)].reduce((sum, file) => sum + sizeOf(file), 0);

  const { inputs, outputs } = JSON.parse(
    readFileSync(join(app, '../browser-stats.json'), 'utf8'),
  ) as Stats;
  const main = files.find((file) => file.startsWith('main'))!;
  const { entryPoint, inputs: parts } = outputs[main];
  // What the app consists of without any screen, and what these are made of.
  const frame = new Set([entryPoint!]);
  for (const file of frame) {
    for (const { path, kind } of inputs[file].imports) {
      const isScreen = /^src\/(pages|components)\//.test(path);
      if (inputs[path] && kind !== 'dynamic-import' && !isScreen) frame.add(path);
    }
  }
  const bytesIn = (files: string[]) =>
    files.reduce((sum, file) => sum + parts[file].bytesInOutput, 0);
  const ofScreens = Object.keys(parts).filter((file) => !frame.has(file));
  const screens = (sizeOf(main) * bytesIn(ofScreens)) / bytesIn(Object.keys(parts));
  return { all, screens };
}
