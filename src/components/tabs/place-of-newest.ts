import type { NoticeEntry } from '../../services/notice-provider';

/** A notice's day as date fields know it; servers also write "31-12-2026". */
export function dayOf(date?: string | null) {
  return (date ?? '').replace(/^(\d\d)[-/](\d\d)[-/](\d{4})$/, '$3-$2-$1');
}

/** Place of the list in which the notice stands that was written last. */
export function placeOfNewest(lists: readonly (readonly NoticeEntry[])[]) {
  const all = lists.flatMap((notices, place) => notices.map((notice) => ({ notice, place })));
  const newest = all.reduce(
    (newest, one) => (isNewer(one.notice, newest.notice) ? one : newest),
    all[0],
  );
  return newest?.place;
}

/** Their numbers tell it best. A day may be any that was picked. */
function isNewer(one: NoticeEntry, other: NoticeEntry) {
  const difference = Number(one.notice_id) - Number(other.notice_id);
  return difference ? difference > 0 : dayOf(one.notice_date) > dayOf(other.notice_date);
}
