import type { Course, Subject } from './classes.ts';
import type { Institute } from './institute.ts';
import type { Student } from './people.ts';

/** Each student of the class takes one of its electives. */
export interface ElectiveGroup {
  id: number;
  name: string;
  code: string;
  course: Course;
  electives: Elective[];
  creditHours: string;
  /** Lessons in a week, at most. */
  weeklyClasses: string;
}

export interface Elective {
  id: number;
  name: string;
  code: string;
  /** In whose lessons it is taught: a language in its own, both levels of Mathematics together. */
  subject: Subject;
}

export interface ElectiveChoice {
  id: number;
  student: Student;
  group: ElectiveGroup;
  elective: Elective;
}

export const makeElectiveGroups = ({ courses }: Institute): ElectiveGroup[] => [
  ...courses
    .filter(({ subjects }) => subjects.some(({ isElective }) => isElective))
    .map((course) => ({
      id: course.id * 10 + 1,
      name: 'Second language',
      code: 'LAN',
      course,
      ...load,
      electives: course.subjects
        .filter(({ isElective }) => isElective)
        .map((subject) => ({ id: subject.id, name: subject.name, code: subject.code, subject })),
    })),
  levelsOfMathematics(courses.at(-1)!),
];

const load = { creditHours: '4', weeklyClasses: '6' };

/** The oldest choose how hard their last exam is. */
function levelsOfMathematics(course: Course): ElectiveGroup {
  const subject = course.subjects.find(({ name }) => name === 'Mathematics')!;
  const electives = ['Basic', 'Standard'].map((level, index) => ({
    id: course.id * 100 + 51 + index,
    name: `${level} Mathematics`,
    code: subject.code + level[0],
    subject,
  }));
  return { id: course.id * 10 + 2, name: 'Mathematics', code: 'MAT', course, electives, ...load };
}

/** Who takes what: an entry for each student and group. */
export const makeElectiveChoices = (institute: Institute): ElectiveChoice[] =>
  institute
    .records(makeElectiveGroups)
    .flatMap((group) =>
      group.course.sections
        .flatMap(({ students }) => students)
        .map((student) => {
          const open = group.electives.filter(({ subject }) => student.subjects.includes(subject));
          return { student, group, elective: open[student.rollNumber % open.length] };
        }),
    )
    .map((choice, index) => ({ id: index + 1, ...choice }));

/** What is taught in a subject's lessons: both levels of Mathematics, a language itself, or nothing. */
export function electivesIn(institute: Institute, subject: Subject): Elective[] {
  return institute
    .records(makeElectiveGroups)
    .flatMap(({ electives }) => electives)
    .filter((elective) => elective.subject === subject);
}
