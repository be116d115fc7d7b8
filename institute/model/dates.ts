/** "YYYY-MM-DD" of the day that lies so many days from today; negative: in the past. */
export function day(fromToday = 0) {
  const date = new Date();
  return isoDate(date.getFullYear(), date.getMonth(), date.getDate() + fromToday);
}

/** "09:30" */
export const timeNow = () => new Date().toTimeString().slice(0, 5);

/** "2026-07-01 09:30", now or on an earlier day. */
export function timeText(daysAgo?: number, time = '09:30') {
  return daysAgo === undefined ? `${day()} ${timeNow()}` : `${day(-daysAgo)} ${time}`;
}

/** Month from 0; days and months may run over their ends. */
export function isoDate(year: number, month: number, date: number) {
  return new Date(Date.UTC(year, month, date)).toISOString().slice(0, 10);
}

/** 0 Sunday to 6 Saturday. */
export function weekday(date: string) {
  return new Date(date).getUTCDay();
}

export interface AcademicYear {
  id: number;
  /** "2026-2027" */
  name: string;
  start: string;
  end: string;
  isCurrent: boolean;
  description: string;
  /** Administrators enable one, and put away those that are over. */
  isEnabled: boolean;
  isActive: boolean;
}

/** Last year, this one and the next; a year runs from April to March. */
export function academicYears(): AcademicYear[] {
  const [year, month] = day().split('-').map(Number);
  const current = month < 4 ? year - 1 : year;
  const descriptions = ['The year that is over', 'The year we are in', 'The year to prepare for'];
  return [current - 1, current, current + 1].map((first, place) => ({
    id: first - 2000,
    name: `${first}-${first + 1}`,
    start: isoDate(first, 3, 1),
    end: isoDate(first + 1, 2, 31),
    isCurrent: first === current,
    description: descriptions[place],
    isEnabled: first === current,
    isActive: first >= current,
  }));
}
