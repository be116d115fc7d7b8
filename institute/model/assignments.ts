import type { Section, Subject } from './classes.ts';
import { day, weekday } from './dates.ts';
import { sampleFile } from './files.ts';
import type { Institute } from './institute.ts';
import type { Employee, Person, Student } from './people.ts';

export interface Assignment {
  id: number;
  name: string;
  subject: Subject;
  section: Section;
  teacher: Employee;
  /** Name of the lesson that it belongs to, if any. */
  lesson?: string;
  dueOn: string;
  description: string;
  questions: string[];
  /** "" without marks. */
  maximum: string;
  fileName: string;
  fileLink: string;
  /** One for each student who got it. */
  copies: Copy[];
  /** For all of them. */
  comments: Comment[];
}

/** What an assignment is to one student. */
export interface Copy {
  /** Also of the thread in which student and teacher meet. */
  id: number;
  student: Student;
  /** "" as long as nothing is handed in. */
  submittedOn: string;
  /** What each has handed in: a guardian may do so as well as the student. */
  files: Map<Person, string>;
  /** "" as long as it is not marked. */
  mark: string;
  comments: Comment[];
}

export interface Comment {
  id: number;
  by: Person;
  text: string;
}

type Given = Omit<Assignment, 'id' | 'copies' | 'comments'>;

/** Homework of all classes, the latest first. */
export class Assignments {
  readonly all: Assignment[] = [];
  private last = 0;

  /** No two ids are alike, whatever they name. */
  nextId() {
    return ++this.last;
  }

  set(given: Given, students: Student[]) {
    const assignment: Assignment = {
      ...given,
      id: this.nextId(),
      comments: [],
      copies: students.map((student) => ({
        id: this.nextId(),
        student,
        submittedOn: '',
        files: new Map(),
        mark: '',
        comments: [],
      })),
    };
    this.all.unshift(assignment);
    return assignment;
  }

  /** The assignment itself, or one student's copy of it. */
  thread(id: string) {
    return this.all
      .flatMap((assignment) => [assignment, ...assignment.copies])
      .find((thread) => String(thread.id) === id);
  }

  copy(id: string) {
    return this.all.flatMap(({ copies }) => copies).find((copy) => String(copy.id) === id);
  }
}

/** The class of the easy names has one that is open, one handed in and one marked. */
export function makeAssignments(institute: Institute) {
  const assignments = new Assignments();
  const ananya = institute.student('student');
  const { section } = ananya;
  const subject = (name: string) => section.course.subjects.find((one) => one.name === name)!;
  const begin = (name: string, subject: Subject, dueOn: string, more: Partial<Given> = {}) => {
    const given = {
      name,
      subject,
      section,
      teacher: subject.teacher,
      dueOn,
      description: '',
      questions: [],
      maximum: '20',
      fileName: '',
      fileLink: '',
      ...more,
    };
    return assignments.set(given, given.section.students);
  };
  const handIn = (copy: Copy, daysAgo: number, mark = '') => {
    const fileName = `${copy.student.firstName} ${copy.id}.pdf` as const;
    sampleFile(institute, 'stu_assignment_folder', fileName);
    copy.files.set(copy.student, fileName);
    Object.assign(copy, { submittedOn: day(-daysAgo), mark });
  };

  const fractions = begin('Fractions in the kitchen', subject('Mathematics'), day(-12), {
    lesson: 'Fractions',
    description: 'Cook for your family, and double the recipe.',
  });
  for (const [index, copy] of fractions.copies.entries())
    handIn(copy, 13, String(12 + (index % 8)));
  const own = fractions.copies.find(({ student }) => student === ananya)!;
  own.mark = '18';
  own.comments.push(
    { id: assignments.nextId(), by: fractions.teacher, text: 'Well done. How did it taste?' },
    { id: assignments.nextId(), by: ananya, text: 'Very good, thank you!' },
  );

  const rivers = begin('Rivers of our state', subject('Social Studies'), day(2), {
    questions: ['Where does the Kaveri begin?', 'Which towns does it pass?'],
  });
  for (const copy of rivers.copies.slice(0, 4)) handIn(copy, 1);
  handIn(
    rivers.copies.find(({ student }) => student === ananya)!,
    1,
  );

  const fileName = 'Linear equations.pdf';
  const friday = (5 - weekday(day()) + 7) % 7;
  const equations = begin('Linear equations', subject('Mathematics'), day(friday), {
    lesson: 'Linear equations',
    description: 'Show each step.',
    questions: ['Solve 3x + 4 = 19.', 'Solve 5(x \u2212 2) = 20.', 'Write a riddle for x = 7.'],
    fileName,
    fileLink: sampleFile(institute, 'emp_assignment_folder', fileName),
  });
  const others = equations.copies.filter(({ student }) => student !== ananya);
  for (const copy of others.slice(0, 8)) handIn(copy, 1);
  begin('My favourite poem', subject('English'), day(6), { maximum: '' });

  // Her brother has homework, too.
  const brothers = institute.student('brother').section;
  const [first] = brothers.course.subjects;
  begin('Count what is round at home', first, day(3), { section: brothers, maximum: '' });
  return assignments;
}
