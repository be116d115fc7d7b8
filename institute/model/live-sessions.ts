/*
 * Founds two online classes for each section, one with its class teacher and one for Mathematics,
 * and finds a class by its id. Ids are given after the pairs are flattened, so the third section
 * has 5 and 6.
 */
import type { Section, Subject } from './classes.ts';
import { day } from './dates.ts';
import type { Institute } from './institute.ts';
import type { Employee } from './people.ts';
import type { Timing } from './timetable.ts';

/** A class that is held online. */
export interface LiveSession {
  id: number;
  section: Section;
  teacher: Employee;
  subject?: Subject;
  timing?: Timing;
  title: string;
  description: string;
  date: string;
  /** "1:30 PM" */
  start: string;
  end: string;
}

/** Each section meets its class teacher today, and for Mathematics on a later day. */
export const makeLiveSessions = ({ sections }: Institute): LiveSession[] =>
  sections
    .flatMap((section, index) => {
      const { subjects } = section.course;
      // The class teacher must teach a subject of the course, or `own.teacher` below fails. With
      // several, the first counts.
      const own = subjects.find(({ teacher }) => teacher === section.classTeacher)!;
      const mathematics = subjects.find(({ name }) => name === 'Mathematics')!;
      // Neither session sets `timing`. The Mathematics days spread over six: the first section
      // meets tomorrow, the sixth in six days, the seventh tomorrow again.
      return [
        {
          section,
          teacher: own.teacher,
          subject: own,
          title: `${own.name}: questions before the test`,
          description: 'Bring what you did not understand this week.',
          date: day(),
          start: '4:00 PM',
          end: '4:40 PM',
        },
        {
          section,
          teacher: mathematics.teacher,
          subject: mathematics,
          title: 'Mathematics: puzzles',
          description: 'We solve three of them together.',
          date: day((index % 6) + 1),
          start: '5:00 PM',
          end: '5:30 PM',
        },
      ];
    })
    .map((session, index) => ({ id: index + 1, ...session }));

/**
 * Ids are compared as text, so "7" matches but "07" does not. An unknown id gives undefined, which
 * callers must handle.
 */
export function findSession(institute: Institute, id: string) {
  return institute.records(makeLiveSessions).find((session) => String(session.id) === id);
}
