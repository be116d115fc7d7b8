import { signal } from '@angular/core';
import { type Loaded, type Question, loaded } from '../../core/loaded';
import type { TimetableReply, TimetableSpan } from '../../services/timetable-provider';

/** A timetable with what was asked for, on which its labels and headings depend. */
export type ShownTimetable<Asked = TimetableSpan> = TimetableReply & { asked: Asked };

/** The week that a timetable opens with: the server counts the 7th into the second. */
export function thisWeek(): TimetableSpan {
  return { type: 'W', time: String(Math.floor(new Date().getDate() / 7) + 1) };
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
