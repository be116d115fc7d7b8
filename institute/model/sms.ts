/*
 * Makes up message counts for the past sixty days, Sundays left out, and adds what is sent today
 * to the same list.
 */
import { day, weekday } from './dates.ts';
import type { Institute } from './institute.ts';

/** How many were sent on a day about something. */
interface SmsCount {
  date: string;
  type: string;
  count: number;
}

/** The latest first. */
export const makeSmsCounts = (): SmsCount[] =>
  Array.from({ length: 60 }, (_, ago) => day(-ago - 1))
    .filter((date) => weekday(date) !== 0)
    .flatMap((date, place) => [
      { date, type: 'Attendance', count: 8 + ((place * 5) % 9) },
      ...(place % 6 ? [] : [{ date, type: 'Notice board', count: 312 }]),
    ]);

/**
 * The made-up list ends at yesterday, so the first sending of a type today puts a row in front; a
 * count of 0 adds none.
 */
export function countSms(institute: Institute, type: string, count: number) {
  const counts = institute.records(makeSmsCounts);
  const today = counts.find((one) => one.date === day() && one.type === type);
  if (today) today.count += count;
  else if (count) counts.unshift({ date: day(), type, count });
}
