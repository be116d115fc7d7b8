import { type Section, type Subject, placeInStage } from './classes.ts';
import type { Institute } from './institute.ts';
import type { Employee } from './people.ts';

export interface Timing {
  id: number;
  /** "Period 1", "Lunch" */
  name: string;
  /** "09:00" */
  start: string;
  end: string;
  isBreak: boolean;
}

export interface Lesson {
  /** 1 Monday to 6 Saturday. */
  weekday: number;
  timing: Timing;
  section: Section;
  subject: Subject;
  teacher: Employee;
}

export const timings: Timing[] = [
  ['Period 1', '09:00', '09:40'],
  ['Period 2', '09:40', '10:20'],
  ['Short break', '10:20', '10:35'],
  ['Period 3', '10:35', '11:15'],
  ['Period 4', '11:15', '11:55'],
  ['Lunch', '11:55', '12:35'],
  ['Period 5', '12:35', '13:15'],
  ['Period 6', '13:15', '13:55'],
  ['Period 7', '13:55', '14:35'],
].map(([name, start, end], index) => ({
  id: index + 1,
  name,
  start,
  end,
  isBreak: !name.startsWith('Period'),
}));

/**
 * The week's lessons. The six sections of a stage go through the same seven lessons, each one step
 * behind the next, so that no teacher is ever wanted in two rooms. Electives are side by side.
 */
export function makeTimetable({ sections }: Institute): Lesson[] {
  const periods = timings.filter((timing) => !timing.isBreak);
  return sections.flatMap((section) =>
    [1, 2, 3, 4, 5, 6].flatMap((weekday) =>
      periods.flatMap((timing, period) =>
        taughtThen(section, weekday, period).map((subject) => ({
          weekday,
          timing,
          section,
          subject,
          teacher: subject.teacher,
        })),
      ),
    ),
  );
}

function taughtThen({ course, id }: Section, weekday: number, period: number): Subject[] {
  const place = placeInStage(course, id - course.id * 10 - 1);
  const subjects = course.lessons[(place + weekday + period) % course.lessons.length];
  if (subjects[0].isElective) return subjects;
  return [subjects[(weekday + course.stage) % subjects.length]];
}
