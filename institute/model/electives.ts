import type { Section, Subject } from './classes.ts';
import type { Institute } from './institute.ts';
import type { Student } from './people.ts';

/** Each student of the section takes one of its electives. */
export interface ElectiveGroup {
  id: number;
  name: string;
  code: string;
  section: Section;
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

export const makeElectiveGroups = ({ courses, sections }: Institute): ElectiveGroup[] => [
  ...sections.map(languages).filter(({ electives }) => electives.length),
  ...courses.at(-1)!.sections.map(levelsOfMathematics),
];

const load = { creditHours: '4', weeklyClasses: '6' };

function languages(section: Section): ElectiveGroup {
  const electives = section.course.subjects
    .filter(({ isElective }) => isElective)
    .map((subject, index) => ({
      id: section.id * 100 + 1 + index,
      name: subject.name,
      code: subject.code,
      subject,
    }));
  const id = section.id * 10 + 1;
  return { id, name: 'Second language', code: 'LAN', section, electives, ...load };
}

/** The oldest choose how hard their last exam is. */
function levelsOfMathematics(section: Section): ElectiveGroup {
  const subject = section.course.subjects.find(({ name }) => name === 'Mathematics')!;
  const electives = ['Basic', 'Standard'].map((level, index) => ({
    id: section.id * 100 + 51 + index,
    name: `${level} Mathematics`,
    code: subject.code + level[0],
    subject,
  }));
  const id = section.id * 10 + 2;
  return { id, name: 'Mathematics', code: 'MAT', section, electives, ...load };
}

/** Who takes what: an entry for each student and group. */
export const makeElectiveChoices = (institute: Institute): ElectiveChoice[] =>
  institute
    .records(makeElectiveGroups)
    .flatMap((group) =>
      group.section.students.map((student) => {
        const open = group.electives.filter(({ subject }) => student.subjects.includes(subject));
        return { student, group, elective: open[student.rollNumber % open.length] };
      }),
    )
    .map((choice, index) => ({ id: index + 1, ...choice }));

/**
 * What is taught in a subject's lessons, in one section or in all of them: both levels of Mathematics,
 * a language itself, or nothing.
 */
export function electivesIn(institute: Institute, subject: Subject, section?: Section): Elective[] {
  return institute
    .records(makeElectiveGroups)
    .filter((group) => !section || group.section === section)
    .flatMap(({ electives }) => electives)
    .filter((elective) => elective.subject === subject);
}
