import { dayOf } from '../../core/dates';

interface Dated {
  id?: string | number;
  date?: string | null;
}

/** Place of the list with the newest record, which is the `newest` tab; undefined where all are empty. */
export function placeOfNewest(lists: readonly (readonly Dated[])[]) {
  const all = lists.flatMap((records, place) => records.map((record) => ({ record, place })));
  const newest = all.reduce(
    (newest, one) => (isNewer(one.record, newest.record) ? one : newest),
    all[0],
  );
  return newest?.place;
}

/** Their numbers tell it best. A day may be any that was picked. */
function isNewer(one: Dated, other: Dated) {
  const difference = Number(one.id) - Number(other.id);
  return difference ? difference > 0 : dayOf(one.date) > dayOf(other.date);
}
