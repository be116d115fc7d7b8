import { Refused } from '../answers.ts';

/** The record with an id, which requests bring as text. Without one the request is refused. */
export function byId<T extends { id: number }>(
  records: readonly T[],
  id: string | undefined,
  otherwise: string,
): T {
  const record = records.find((one) => String(one.id) === id);
  if (!record) throw new Refused(otherwise);
  return record;
}

/** A list as it is; an empty one refuses the request. */
export function some<T>(list: T[], otherwise = 'There is nothing here yet.') {
  if (!list.length) throw new Refused(otherwise);
  return list;
}

/** A name as somebody has written it; blanks alone refuse the request. */
export function nameIn(text: string) {
  if (!text.trim()) throw new Refused('Write a name first.');
  return text.trim();
}

/** An id for one more: numbers follow each other from that of what they belong to. */
export function nextId(others: { id: number }[], above = 0) {
  return Math.max(above, ...others.map(({ id }) => id)) + 1;
}
