import { signal } from '@angular/core';
import { today } from '../../core/dates';
import { entriesOf } from '../../core/lists';
import { type Loaded, type Question, loaded } from '../../core/loaded';
import type { TimetableReply, TimetableSpan } from '../../services/timetable-provider';

/** A timetable with what was asked for, on which its labels and headings depend. */
export type ShownTimetable<Asked = TimetableSpan> = TimetableReply & { asked: Asked };

/** The week that a timetable opens with: the server counts the 7th into the second. */
export function thisWeek(): TimetableSpan {
  return { type: 'W', time: String(Math.floor(new Date().getDate() / 7) + 1) };
}

/** Where today stands among the days of a timetable, or -1. */
export function placeOfToday({ asked, timetable }: ShownTimetable) {
  const [, month, day] = today().split('-').map(Number);
  // Weeks are those of the present month.
  if (asked.type === 'M' && Number(asked.time) !== month) return -1;
  // Days are written for people: "24 December 2026", "24/12/2026", or not at all.
  const told = [[day], [day, month].sort()].map(String);
  return entriesOf(timetable).findIndex(({ date }) => {
    const numbers = (date?.match(/\d+/g) ?? []).map(Number).filter((number) => number <= 31);
    return told.includes(String(numbers.sort()));
  });
}

/** The latest timetable that came. It stays when another one can't be had. */
export function shownTimetable<Asked extends TimetableSpan>(
  question: Question<TimetableReply, Asked> & { params: () => Asked | undefined },
): Loaded<ShownTimetable<Asked>> {
  const shown = signal<ShownTimetable<Asked> | undefined>(undefined);
  const reply = loaded({
    ...question,
    answered: (reply) => shown.set({ ...reply, asked: question.params()! }),
  });
  return { ...reply, value: shown };
}
