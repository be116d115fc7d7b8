import { randomInt } from 'node:crypto';
import type { Institute } from './institute.ts';

/** One-time codes on their way: the last one for each user name or mobile number. */
export const makeCodes = () => new Map<string, string>();

/** "Sends" a code: it appears where the institute runs. */
export function sendCode(institute: Institute, to: string) {
  // No leading zero: the app sends some codes as numbers.
  const code = String(randomInt(100_000, 1_000_000));
  institute.records(makeCodes).set(to, code);
  institute.world.codes.set(to, code);
  institute.world.log(`One-time code for ${to} at ${institute.domain}: ${code}`);
}

/** True once for the right code. */
export function takeCode(institute: Institute, to: string, code: string) {
  const codes = institute.records(makeCodes);
  return codes.get(to) === code.trim() && codes.delete(to);
}
