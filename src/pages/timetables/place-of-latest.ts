interface Numbered {
  id: string | number;
}

/** Which of these lists has the latest record, by its number. */
export function placeOfLatest(lists: readonly (readonly Numbered[])[]) {
  const latest = lists.map((records) => Math.max(0, ...records.map(({ id }) => Number(id) || 0)));
  const place = latest.indexOf(Math.max(...latest));
  return latest[place] ? place : undefined;
}
