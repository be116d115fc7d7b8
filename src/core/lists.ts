/**
 * The entries of a list that the server sends. It may be missing, have gaps, and then comes as a
 * record: `{ "3": { ... }, "5": { ... } }`.
 */
export function entriesOf<Entry>(list: readonly Entry[] | null | undefined) {
  return Object.values<Entry | null>(list ?? []).filter((entry) => entry !== null);
}
