import type { Institute } from './institute.ts';

interface Option {
  id: string;
  name: string;
}

/** By name. */
export const makeOptionLists = () => new Map<string, Option[]>();

/** Puts a list of options on the web, for forms that fetch them, and returns its address. */
export function publishOptions(institute: Institute, name: string, options: Option[]) {
  institute.records(makeOptionLists).set(name, options);
  return `${institute.address}/options/${encodeURIComponent(name)}`;
}
