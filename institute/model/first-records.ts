import { readdir } from 'node:fs/promises';
import type { Institute } from './institute.ts';

type Make = (institute: Institute) => unknown;

/**
 * What makes the records of every institute: whatever `model/` and `areas/` export under a name that
 * begins with "make". Nobody has to list it.
 */
export const firstRecords = await gather();

async function gather() {
  const all = new Set<Make>();
  for (const room of ['./', '../areas/']) {
    const folder = new URL(room, import.meta.url);
    for (const file of (await readdir(folder)).filter((name) => name.endsWith('.ts')).sort()) {
      // This file waits for the others.
      if (import.meta.url.endsWith(`/${file}`)) continue;
      const given = (await import(new URL(file, folder).href)) as Record<string, Make>;
      for (const name of Object.keys(given)) if (/^make[A-Z]/.test(name)) all.add(given[name]);
    }
  }
  return all;
}
