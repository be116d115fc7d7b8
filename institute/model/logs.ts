/*
 * Makes the sample notes of an institute, and the numbered categories that their `category` names.
 * `makeLogs` looks up the people it needs, writes the notes without ids from the newest to the
 * oldest, and numbers them last, by position, so the newest gets id 1.
 */
import { day } from './dates.ts';
import type { Institute } from './institute.ts';
import type { Employee, Person, Student } from './people.ts';

export const logCategories = ['Achievement', 'Behaviour', 'Health', 'Learning'].map(
  (name, index) => ({ id: index + 1, name }),
);

/** A note that others may read once it is approved. */
export interface Log {
  id: number;
  about: Student | Employee;
  by: Person;
  date: string;
  category: string;
  text: string;
  isForParents: boolean;
  isForStudent: boolean;
  state: 'Pending' | 'Approved' | 'Disapproved';
}

/** The latest first. */
export function makeLogs(institute: Institute): Log[] {
  const teacher = institute.employee('employee');
  const student = institute.student('student');
  const [office] = institute.people.of('Admin');
  // The first of the section who is not the student; the section needs at least two, or the
  // pending note is about nobody.
  const [classmate] = student.section.students.filter((other) => other !== student);
  // Each note spreads this first, so what it names afterwards wins: the first one becomes
  // 'Pending'. `as const` keeps the state a literal that `Log` accepts.
  const all = { isForParents: true, isForStudent: true, state: 'Approved' } as const;
  const logs: Omit<Log, 'id'>[] = [
    {
      ...all,
      state: 'Pending',
      about: classmate,
      by: teacher,
      date: day(-1),
      category: 'Behaviour',
      text: 'Helps others without being asked.',
    },
    {
      ...all,
      isForStudent: false,
      about: student,
      by: teacher,
      date: day(-5),
      category: 'Learning',
      text: 'Needs help with fractions. A talk with the parents would do good.',
    },
    {
      ...all,
      about: student,
      by: teacher,
      date: day(-12),
      category: 'Achievement',
      text: '<b>First place</b> in the mathematics quiz of the district.',
    },
    {
      ...all,
      about: teacher,
      by: office,
      date: day(-20),
      category: 'Achievement',
      text: 'Thank you for leading the science fair.',
    },
  ];
  return logs.map((log, index) => ({ id: index + 1, ...log }));
}
