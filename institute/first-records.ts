import { everyFile } from './every-file.ts';
import type { Institute } from './model/institute.ts';

type Make = (institute: Institute) => unknown;

/**
 * What makes the records of every institute: whatever `model/` and `areas/` export under a name that
 * begins with "make". Nobody has to list it.
 */
export const firstRecords = await gather();

async function gather() {
  const all = new Set<Make>();
  for (const folder of ['model', 'areas']) {
    for (const [, given] of await everyFile<Record<string, Make>>(folder)) {
      for (const name of Object.keys(given)) if (/^make[A-Z]/.test(name)) all.add(given[name]);
    }
  }
  return all;
}
