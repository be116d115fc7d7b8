import type { Section, Subject, SubjectDetails } from './classes.ts';
import { day, weekday } from './dates.ts';
import { isHoliday } from './holidays.ts';
import type { Institute } from './institute.ts';
import { isOnLeave, teacherOn } from './leave.ts';
import type { Employee, Person, Student } from './people.ts';
import { Random } from './random.ts';
import type { Lesson } from './timetable.ts';

/** How a student's day, or one lesson of it, went. */
export interface Mark {
  absent: 'no' | 'all day' | 'morning' | 'afternoon';
  isLate: boolean;
  reason: string;
  /** One of `leaveTypes`; without one the absence is unexcused. */
  leaveType?: string;
}

export type StaffMark = 'present' | 'absent' | 'on leave' | 'on duty' | 'late';

/** Holds on every day from start to end, save those on which it was lifted. */
export interface Fine {
  id: number;
  student: Student;
  /** One of `fineCategories`. */
  category: string;
  start: string;
  end: string;
  remark: string;
  lifted: Set<string>;
}

/** Away for the school, as on a match: counted apart from the absent. */
export const onDuty = 'On duty';
export const leaveTypes = ['Sick leave', 'Family function', onDuty];
export const fineCategories = [
  'LateComer',
  'Without ID Card',
  'Non-uniform',
  'Improper Dress Code',
  'Not wearing school shoes',
];

/** Away, and not for the school. */
export const isMissed = (mark: Mark | undefined) =>
  !!mark && mark.absent !== 'no' && mark.leaveType !== onDuty;

/** What guardians are told of a mark. */
export function attendanceNews({ absent }: Mark, date: string, subject?: SubjectDetails) {
  const away = absent === 'all day' ? 'Absent' : `Absent in the ${absent}`;
  const lesson = subject ? `, ${subject.name}` : '';
  return `${absent === 'no' ? 'Present' : away} on ${date}${lesson}`;
}

const present: Mark = { absent: 'no', isLate: false, reason: '' };
/** A few of each hundred students are away: one line for each kind, drawn at random. */
const absences: Mark[] = [
  { ...present, absent: 'all day', reason: 'Fever', leaveType: 'Sick leave' },
  { ...present, absent: 'all day', reason: "Sister's wedding", leaveType: 'Family function' },
  { ...present, absent: 'all day', reason: 'District kabaddi match', leaveType: onDuty },
  { ...present, absent: 'all day' },
  { ...present, absent: 'morning', reason: 'Dentist', leaveType: 'Sick leave' },
  { ...present, absent: 'afternoon', reason: 'Headache', leaveType: 'Sick leave' },
];

/** The marks of one section by the students' unique ids; whoever is missing was present. */
type Sheet = ReadonlyMap<string, Mark>;

/**
 * Who was there and who was not. The academic year up to yesterday is filled in; of today one class is
 * still open, so that there is something to take.
 *
 *     const book = attendanceBook(institute);
 *     book.markOf(student, '2026-07-01')?.absent
 */
export class AttendanceBook {
  readonly fines: Fine[] = [];
  private readonly institute: Institute;
  private readonly sheets = new Map<string, Sheet | undefined>();

  constructor(institute: Institute) {
    this.institute = institute;
  }

  /** Sundays and holidays are free, but never today: the demo has to work on any day. */
  isWorkingDay(date: string) {
    return date === day() || (weekday(date) !== 0 && !isHoliday(this.institute, date));
  }

  /** What a section is taught on a day, by the clock. */
  lessons(section: Section, date: string): Lesson[] {
    if (!this.isWorkingDay(date)) return [];
    return this.institute.timetable.filter(
      (lesson) => lesson.section === section && lesson.weekday === (weekday(date) || 1),
    );
  }

  /** What somebody teaches on a day, by the clock, lessons of absent colleagues among them. */
  lessonsOf(teacher: Person, date: string): Lesson[] {
    return this.institute.sections
      .flatMap((section) => this.lessons(section, date))
      .filter((lesson) => teacherOn(this.institute, lesson, date) === teacher)
      .sort((one, other) => one.timing.id - other.timing.id);
  }

  /** Whether somebody has taken the attendance of the day, or of one subject on it. */
  isTaken(section: Section, date: string, subject?: Subject): boolean {
    return !!this.sheet(section, date, subject);
  }

  /** Replaces what was there; whoever has no mark was present. */
  take(section: Section, date: string, marks: Sheet, subject?: Subject) {
    this.sheets.set(key(section, date, subject), marks);
  }

  /**
   * Of the day, or of one subject on it. Nothing when nobody took the attendance. Where it was taken
   * by subject alone, a student was there that day who was in any of the lessons.
   */
  markOf(student: Student, date: string, subject?: Subject): Mark | undefined {
    const { section, uniqueId } = student;
    const sheet = this.sheet(section, date, subject);
    if (sheet) return sheet.get(uniqueId) ?? present;
    if (subject) return undefined;
    const marks = this.lessons(section, date)
      .filter((lesson) => student.subjects.includes(lesson.subject))
      .map((lesson) => this.sheets.get(key(section, date, lesson.subject)))
      .filter((taken) => taken !== undefined)
      .map((taken) => taken.get(uniqueId) ?? present);
    return marks.find(({ absent }) => absent === 'no') ?? marks[0];
  }

  finesOf(student: Student, date: string): Fine[] {
    // Who came late has been fined, once the day is filled in.
    this.sheet(student.section, date);
    return this.fines.filter(
      (fine) =>
        fine.student === student &&
        fine.start <= date &&
        date <= fine.end &&
        !fine.lifted.has(date),
    );
  }

  fine(student: Student, fine: Pick<Fine, 'category' | 'start' | 'end' | 'remark'>) {
    this.fines.push({ id: this.fines.length + 1, student, lifted: new Set(), ...fine });
  }

  /** Nothing on days that are free or still to come. */
  staffMark(employee: Employee, date: string): StaffMark | undefined {
    if (!this.isWorkingDay(date) || !this.isInYear(date)) return undefined;
    if (isOnLeave(this.institute, employee, date)) return 'on leave';
    const random = new Random(`${employee.uniqueId} ${date}`);
    if (random.chance(0.9)) return 'present';
    return random.pick(['absent', 'on leave', 'on duty', 'late']);
  }

  /** A subject without a sheet of its own goes by that of the day. */
  private sheet(section: Section, date: string, subject?: Subject): Sheet | undefined {
    const own = subject && this.sheets.get(key(section, date, subject));
    if (own) return own;
    const ofDay = key(section, date);
    if (!this.sheets.has(ofDay)) this.sheets.set(ofDay, this.firstSheet(section, date));
    return this.sheets.get(ofDay);
  }

  private firstSheet(section: Section, date: string): Sheet | undefined {
    const { course } = this.institute.student('student').section;
    const isOpen = date === day() && section.course === course;
    if (isOpen || !this.isWorkingDay(date) || !this.isInYear(date)) return undefined;
    const random = new Random(`${section.fullName} ${date}`);
    const marks = new Map<string, Mark>();
    for (const student of section.students) {
      if (random.chance(0.06)) marks.set(student.uniqueId, random.pick(absences));
      else if (random.chance(0.03)) {
        marks.set(student.uniqueId, { ...present, isLate: true });
        this.fine(student, { category: 'LateComer', start: date, end: date, remark: '' });
      }
    }
    return marks;
  }

  /** In the current academic year, up to today. */
  private isInYear(date: string) {
    return date <= day() && date >= this.institute.year.start;
  }
}

function key(section: Section, date: string, subject?: Subject) {
  return `${section.id} ${date} ${subject?.id ?? 'day'}`;
}

export const makeBook = (institute: Institute) => new AttendanceBook(institute);

export const attendanceBook = (institute: Institute) => institute.records(makeBook);
