/** What is in a list that may be missing, or come as a record. Null is nothing. */
export function entriesOf<Entry>(list: readonly Entry[] | null | undefined) {
  return Object.values<Entry | null>(list ?? []).filter((entry) => entry !== null);
}
