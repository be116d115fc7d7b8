import { day, timeText, weekday } from './dates.ts';
import { daysToLessons } from './holidays.ts';
import type { Institute } from './institute.ts';
import type { Employee, Person, Student } from './people.ts';
import type { Lesson } from './timetable.ts';

export type LeaveState = 'pending' | 'approved' | 'rejected';

interface Request {
  id: number;
  reason: string;
  /** "2026-07-01 09:05" */
  appliedAt: string;
  state: LeaveState;
  answeredBy?: Person;
}

export interface Leave extends Request {
  applicant: Employee | Student;
  type: string;
  start: string;
  end: string;
  isHalfDay: boolean;
}

/** To be away for some hours. */
export interface Permission extends Request {
  applicant: Employee;
  date: string;
  from: string;
  until: string;
}

/** A colleague is asked to take a lesson that falls into a leave. */
export interface Substitution {
  id: number;
  leave: Leave;
  date: string;
  lesson: Lesson;
  substitute: Employee;
  state: LeaveState;
}

/** What each employee may take, in days. */
export const staffLeaveTypes = [
  { name: 'Casual leave', total: 12, inARow: 3, perMonth: 2, carried: 0 },
  { name: 'Sick leave', total: 10, inARow: 5, perMonth: 5, carried: 0 },
  { name: 'Earned leave', total: 15, inARow: 10, perMonth: 10, carried: 4 },
];
/** In return for work on free days. */
export const compensatoryLeave = 'Compensatory leave';

/** All leave, permissions and substitutions, the latest first. */
export class LeaveBook {
  readonly leaves: Leave[] = [];
  readonly permissions: Permission[] = [];
  readonly substitutions: Substitution[] = [];
  private count = 0;

  ask(leave: Omit<Leave, keyof Request> & Given): Leave {
    const request = { ...this.request(), ...leave };
    this.leaves.unshift(request);
    return request;
  }

  /** Leave that somebody has asked for, or has, on one of these days. */
  between(person: Person, start: string, end: string) {
    return this.leaves.filter(
      (leave) =>
        leave.applicant === person &&
        leave.state !== 'rejected' &&
        leave.start <= end &&
        start <= leave.end,
    );
  }

  askForHours(permission: Omit<Permission, keyof Request> & Given): Permission {
    const request = { ...this.request(), ...permission };
    this.permissions.unshift(request);
    return request;
  }

  askSubstitute(substitution: Omit<Substitution, 'id' | 'state'>): Substitution {
    const request = { id: ++this.count, state: 'pending' as const, ...substitution };
    this.substitutions.unshift(request);
    return request;
  }

  /** Whoever was asked for a lesson need not come. */
  takeBack(leave: Leave) {
    remove(this.leaves, (other) => other === leave);
    remove(this.substitutions, (substitution) => substitution.leave === leave);
  }

  private request() {
    return { id: ++this.count, appliedAt: timeText(), state: 'pending' as const };
  }
}

type Given = Pick<Request, 'reason'> & Partial<Request>;

function remove<T>(records: T[], isGone: (record: T) => boolean) {
  records.splice(0, records.length, ...records.filter((record) => !isGone(record)));
}

/** Days of a leave, as they count against the balance. */
export function lengthOf({ start, end, isHalfDay }: Leave) {
  return isHalfDay ? 0.5 : (Date.parse(end) - Date.parse(start)) / (24 * 60 * 60 * 1000) + 1;
}

export function isOnLeave(institute: Institute, person: Person, date: string) {
  return institute.records(makeLeaveBook).leaves.some((leave) => covers(leave, person, date));
}

const covers = ({ applicant, state, start, end }: Leave, person: Person, date: string) =>
  applicant === person && state === 'approved' && start <= date && date <= end;

/**
 * Who gives a lesson on a day: its teacher, or a colleague who has taken it over. Nobody, when the
 * teacher is on leave and nobody has.
 */
export function teacherOn(institute: Institute, lesson: Lesson, date: string) {
  const { leaves, substitutions } = institute.records(makeLeaveBook);
  const taken = substitutions.find(
    (one) =>
      one.lesson === lesson &&
      one.date === date &&
      [one.state, one.leave.state].every((state) => state === 'approved'),
  );
  if (taken) return taken.substitute;
  // For half a day somebody may still be there.
  const isAway = leaves.some((leave) => !leave.isHalfDay && covers(leave, lesson.teacher, date));
  return isAway ? undefined : lesson.teacher;
}

/** The teachers who give no lesson at that time. */
export function freeTeachers({ timetable }: Institute, { weekday, timing }: Lesson) {
  const busy = timetable.filter((one) => one.weekday === weekday && one.timing === timing);
  const teachers = new Set(timetable.map(({ teacher }) => teacher));
  for (const { teacher } of busy) teachers.delete(teacher);
  return [...teachers];
}

/** Whether somebody takes a colleague's lesson at that time of the day already. */
export function hasTakenOver(
  institute: Institute,
  teacher: Person,
  { timing }: Lesson,
  date: string,
) {
  return institute
    .records(makeLeaveBook)
    .substitutions.some(
      (one) =>
        one.substitute === teacher &&
        one.date === date &&
        one.lesson.timing === timing &&
        one.state === 'approved' &&
        one.leave.state !== 'rejected',
    );
}

/** Those of them who are there on that day, and have not taken over another lesson. */
export function substitutesFor(institute: Institute, lesson: Lesson, date: string) {
  return freeTeachers(institute, lesson).filter(
    (teacher) =>
      !isOnLeave(institute, teacher, date) && !hasTakenOver(institute, teacher, lesson, date),
  );
}

/** Who sees an employee's requests: every administrator, and whoever leads the department. */
export function answerersOf({ employees, people }: Institute, applicant: Employee): Person[] {
  const heads = employees.filter(
    (employee) =>
      employee.login === 'employee' &&
      employee !== applicant &&
      employee.department === applicant.department,
  );
  return [...people.of('Admin'), ...heads];
}

export function makeLeaveBook(institute: Institute): LeaveBook {
  const book = new LeaveBook();
  const [administrator] = institute.people.of('Admin');
  const kavitha = institute.employee('employee');
  const [colleague, other] = institute.employees.filter(
    (employee) => employee !== kavitha && employee.department === kavitha.department,
  );
  const student = institute.student('student');
  const { classTeacher, students } = student.section;
  const classmate = students.find((one) => one !== student)!;

  /** Days are counted from today. */
  const settle = (
    applicant: Leave['applicant'],
    type: string,
    reason: string,
    [asked, first, last]: [asked: number, first: number, last: number],
    state: LeaveState = 'pending',
  ) => {
    const answeredBy = applicant.role === 'Student' ? classTeacher : administrator;
    return book.ask({
      applicant,
      type,
      reason,
      appliedAt: `${day(asked)} 09:05`,
      start: day(first),
      end: day(last),
      isHalfDay: false,
      state,
      ...(state !== 'pending' && { answeredBy }),
    });
  };
  settle(kavitha, 'Casual leave', 'Moving to another house', [-20, -9, -9], 'rejected');
  settle(kavitha, 'Earned leave', 'Family trip to Hampi', [-12, 9, 11], 'approved');
  settle(kavitha, 'Casual leave', "A cousin's wedding", [-1, 4, 5]);
  settle(other, 'Sick leave', 'Back pain', [-6, -5, -4], 'approved');
  settle(colleague, 'Casual leave', "Visit to my son's school", [-1, 2, 2]);

  settle(student, 'Sick leave', 'Fever', [-15, -14, -13], 'approved');
  settle(student, 'Family function', 'A trip before the test', [-8, -6, -5], 'rejected');
  settle(student, 'Family function', 'My sister gets married', [-3, 8, 9], 'approved');
  settle(student, 'Sick leave', 'An eye test', [0, 3, 4]);
  settle(classmate, 'Family function', 'Naming ceremony of my brother', [-1, 2, 3]);

  const hours = { from: '13:00', until: '15:00', answeredBy: administrator };
  const asked = { applicant: kavitha, ...hours };
  book.askForHours({ ...asked, reason: 'Passport office', date: day(-4), state: 'rejected' });
  book.askForHours({ ...asked, reason: 'Bank', date: day(-2), state: 'approved' });
  book.askForHours({
    ...asked,
    reason: 'Parents\u2019 meeting of my daughter',
    date: day(2),
    answeredBy: undefined,
  });

  // Somebody else is away on the next school day, in a lesson in which Kavitha is free.
  const ahead = daysToLessons();
  const lesson = institute.timetable.findLast(
    (lesson) =>
      lesson.weekday === weekday(day(ahead)) && freeTeachers(institute, lesson).includes(kavitha),
  )!;
  const leave = settle(lesson.teacher, 'Sick leave', 'Surgery', [-1, ahead, ahead + 1]);
  book.askSubstitute({ leave, substitute: kavitha, date: leave.start, lesson });
  return book;
}
