import { type Section, type Subject, asTaught, subjectsIn } from './classes.ts';
import { type AcademicYear, day, weekday } from './dates.ts';
import type { Institute } from './institute.ts';
import type { Employee, Student } from './people.ts';
import { Random } from './random.ts';
import { makeSubjectGroups } from './subject-groups.ts';

export const board = { id: 1, name: 'CBSE' };

/** Subjects that are marked alike. */
export interface ExamSubjects {
  id: number;
  name: string;
  examType: string;
  entry: 'Text' | 'Dropdown' | 'Picture';
  /** What can be chosen as a mark; its id is its place, counted from 1. */
  options: string[];
  maximum: number;
}

export const subjectTypes: ExamSubjects[] = [
  {
    id: 1,
    name: 'Academic',
    examType: 'Written and practical',
    entry: 'Text',
    options: [],
    maximum: 100,
  },
  {
    id: 2,
    name: 'Non-academic',
    examType: 'Grades',
    entry: 'Dropdown',
    options: ['A', 'B', 'C', 'D', 'E'],
    maximum: 5,
  },
  {
    id: 3,
    name: 'Life skills',
    examType: 'Observation',
    entry: 'Picture',
    options: ['Great', 'Good', 'Needs practice'],
    maximum: 3,
  },
];
const [, , lifeSkills] = subjectTypes;

/** What gets one mark: a subject, a part of one, or a skill. */
export interface Paper {
  id: number;
  name: string;
  type: ExamSubjects;
  /** The subject that is divided; `parts` has their names where they share the mark. */
  group?: { id: number; name: string; parts: string[] };
  /** Without one it is the class teacher's. */
  subject?: Subject;
}

/** An exam of one section. */
export interface Exam {
  id: number;
  name: string;
  weightage: number | null;
  year: AcademicYear;
  term: { id: number; name: string };
  section: Section;
  /** Who sees its dates, who its results, and who can't be marked. */
  datesFor: Set<Student>;
  resultsFor: Set<Student>;
  disabled: Set<Student>;
}

export interface Schedule {
  maximum: number;
  minimum: number;
  /** null as long as it is not set. */
  start: string | null;
  end: string | null;
}

export const isPractical = ({ name }: Paper) => name === 'Computer Science';

/**
 * Exams, schedules and marks: what teachers enter is what students and guardians read, once it is
 * published. Last year is over; of this year one exam is done, one is being marked, one is to come.
 */
export class ExamBook {
  readonly exams: Exam[];
  private readonly institute: Institute;
  private readonly schedules = new Map<string, Schedule>();
  private readonly marks = new Map<string, string>();

  constructor(institute: Institute) {
    this.institute = institute;
    const current = institute.years.findIndex(({ isCurrent }) => isCurrent);
    const [last, now] = institute.years.slice(current - 1);
    this.exams = institute.sections.flatMap((section) => [
      this.addExam(section, last, 1, 'Half-yearly exam', 40, -300),
      this.addExam(section, last, 2, 'Annual exam', 60, -200),
      this.addExam(section, now, 1, 'First unit test', 20, -60),
      this.addExam(section, now, 1, 'Second unit test', null, -10, 0.6),
      this.addExam(section, now, 2, 'Annual exam', 60),
    ]);
  }

  /** Who takes an exam: in the last year those who are one class further now. */
  studentsOf({ section, year }: Exam): Student[] {
    if (year.isCurrent) return section.students;
    const next = this.institute.courses[this.institute.courses.indexOf(section.course) + 1];
    return next?.sections.find(({ name }) => name === section.name)?.students ?? [];
  }

  papers(section: Section): Paper[] {
    const groups = this.institute.records(makeSubjectGroups);
    const taught = subjectsIn(section).flatMap((subject): Paper[] => {
      const { name, hasExams, ...own } = asTaught({ section, subject });
      if (!hasExams) return [];
      const type = subjectTypes.find(({ name }) => name === own.type)!;
      const paper = { name, type, subject };
      const divided = groups.find((group) => group.subject === subject);
      if (!divided) return [{ ...paper, id: subject.id }];
      const parts = divided.parts.map(({ name }) => name);
      const group = { id: divided.id, name, parts: divided.hasOneMark ? parts : [] };
      if (divided.hasOneMark) return [{ ...paper, id: divided.id, group }];
      return divided.parts.map((part) => ({ ...paper, ...part, group }));
    });
    const skills = ['Teamwork', 'Punctuality'].map((name, index) => ({
      id: section.course.id * 100 + 91 + index,
      name,
      type: lifeSkills,
    }));
    return [...taught, ...skills];
  }

  /** What an employee has to do with in a section. */
  papersOf(employee: Employee, section: Section) {
    const own = this.institute.subjectsOf(employee, section);
    return this.papers(section).filter(({ subject }) =>
      subject ? own.includes(subject) : section.classTeacher === employee,
    );
  }

  /** What a student is marked in: of the languages only their own. */
  papersFor(student: Student, exam: Exam) {
    const names = new Set(student.subjects.map(({ name }) => name));
    return this.papers(exam.section).filter(
      ({ subject }) => !subject?.isElective || names.has(subject.name),
    );
  }

  scheduleOf(exam: Exam, paper: Paper) {
    return this.schedules.get(key(exam, paper));
  }

  schedule(exam: Exam, paper: Paper, schedule: Schedule) {
    this.schedules.set(key(exam, paper), schedule);
  }

  /** "" as long as there is none. Where marks are chosen, the option's id. */
  markOf(exam: Exam, paper: Paper, student: Student) {
    return this.marks.get(key(exam, paper, student)) ?? '';
  }

  mark(exam: Exam, paper: Paper, student: Student, mark: string) {
    this.marks.set(key(exam, paper, student), mark);
  }

  /** As people read it: "45 / 50", "B", or a dash. */
  readMark(exam: Exam, paper: Paper, student: Student) {
    const mark = this.markOf(exam, paper, student);
    if (!mark) return '\u2013';
    if (paper.type.entry !== 'Text') return paper.type.options[Number(mark) - 1] ?? mark;
    return `${mark} / ${this.scheduleOf(exam, paper)?.maximum ?? paper.type.maximum}`;
  }

  /** Begins so many days from today, with so much of the marks entered; without a day, it is to come. */
  private addExam(
    section: Section,
    year: AcademicYear,
    term: number,
    name: string,
    weightage: number | null,
    begin?: number,
    marked = 1,
  ): Exam {
    const order = ['First unit test', 'Second unit test', 'Half-yearly exam', 'Annual exam'];
    const exam: Exam = {
      id: section.id * 1000 + year.id * 10 + order.indexOf(name),
      name,
      weightage,
      year,
      term: { id: year.id * 10 + term, name: `Term ${term}` },
      section,
      datesFor: new Set(),
      resultsFor: new Set(),
      disabled: new Set(),
    };
    if (begin === undefined) return exam;
    const students = this.studentsOf(exam);
    exam.datesFor = new Set(students);
    if (marked === 1) exam.resultsFor = new Set(students);
    else exam.disabled = new Set(students.slice(-1));
    const random = new Random(`${section.fullName} ${name} ${year.name}`);
    const papers = this.papers(section);
    const dates = papers.map((_, index) => day(begin + index)).filter((date) => weekday(date));
    papers.forEach((paper, index) => {
      const { maximum, entry } = paper.type;
      const date = dates[Math.floor(index / 2)];
      const [start, end] = index % 2 ? ['13:30', '15:30'] : ['09:30', '11:30'];
      const isWritten = entry !== 'Picture';
      this.schedule(exam, paper, {
        maximum,
        minimum: entry === 'Text' ? 35 : 1,
        start: isWritten ? `${date} ${start}` : null,
        end: isWritten ? `${date} ${end}` : null,
      });
      for (const student of students) {
        const mark = random.between(entry === 'Text' ? 38 : 1, entry === 'Text' ? 98 : 3);
        if (random.chance(marked)) this.mark(exam, paper, student, String(mark));
      }
    });
    return exam;
  }
}

function key(exam: Exam, paper: Paper, student?: Student) {
  return [exam.id, paper.id, student?.uniqueId].join(' ');
}

export const makeExams = (institute: Institute) => new ExamBook(institute);

export const examBook = (institute: Institute) => institute.records(makeExams);
