import type { Changes } from '../../src/services/institute-setup-provider.ts';
import { firstNote } from './change-notes.ts';
import { day, weekday } from './dates.ts';
import type { Institute } from './institute.ts';

interface Holiday {
  id: number;
  name: string;
  date: string;
  remarks: string;
  /** Id of its type. */
  type: number;
  /** Only these stand in the calendars. */
  isActive: boolean;
  changes: Changes;
}

export const holidayTypes = [
  { id: 1, name: 'National holiday' },
  { id: 2, name: 'Religious holiday' },
  { id: 3, name: 'Regional holiday' },
];

const days: [day: string, name: string, remarks: string, type: number][] = [
  ['08-15', 'Independence Day', 'We hoist the flag at eight.', 1],
  ['10-02', 'Gandhi Jayanti', 'The school is closed.', 1],
  ['11-01', 'Rajyotsava', 'The day of our state.', 3],
  ['12-25', 'Christmas', 'The school is closed.', 2],
];

/** Those on which the school is closed. */
export const isHoliday = (institute: Institute, date: string) =>
  institute.records(makeHolidays).some((holiday) => holiday.isActive && holiday.date === date);

/** In how many days there are lessons again, counted from tomorrow or another day. */
export function daysToLessons(from = 1): number {
  const date = day(from);
  const isFree = !weekday(date) || days.some(([holiday]) => date.endsWith(holiday));
  return isFree ? daysToLessons(from + 1) : from;
}

/** The next day on which there are lessons. */
export const nextSchoolDay = () => day(daysToLessons());

/** Those of this academic year. */
export function makeHolidays({ year }: Institute): Holiday[] {
  return days.map(([day, name, remarks, type], index) => ({
    ...{ id: index + 1, name, remarks, type, changes: firstNote },
    date: `${year.start.slice(0, 4)}-${day}`,
    isActive: name !== 'Rajyotsava',
  }));
}
