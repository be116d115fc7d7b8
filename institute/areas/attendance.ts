/*
 * Answers the calls with which an employee looks up classes, takes attendance and gives or lifts
 * fines. Calls about one class pass through ownSection, which refuses a class the user neither has
 * nor takes a lesson in on the day in question. A subject id narrows the class to those who learn
 * the subject, while none means the whole day. Marks, lessons, working days and fines live in the
 * institute's attendance book; saving compares its marks before and after to decide which
 * guardians hear of it.
 */
import { Refused, answers } from '../answers.ts';
import {
  type Mark,
  attendanceBook,
  attendanceNews,
  fineCategories,
  isMissed,
  leaveTypes,
} from '../model/attendance.ts';
import { type Section, type Subject, asTaught } from '../model/classes.ts';
import { day, isoDate } from '../model/dates.ts';
import { profilePhoto } from '../model/face-photos.ts';
import type { Institute } from '../model/institute.ts';
import { teacherOn } from '../model/leave.ts';
import { makeMenus } from '../model/menus.ts';
import { notifyGuardians } from '../model/notifications.ts';
import type { Person, Student } from '../model/people.ts';
import { byId } from '../model/records.ts';

/** Codes of the app's attendance session. */
const sessions = ['all day', 'morning', 'afternoon', 'no'] as const;

/**
 * Session is a position in sessions, and leave_type a position in leaveTypes counted from one.
 */
interface Submission {
  array: {
    student_id: string;
    session: string | number;
    reason: string;
    leave_type: string;
  }[];
}

/** Taking the attendance of a class. */
export default answers({
  getAttendanceClassUrl({ institute, user }) {
    const sections = sectionsOf(institute, user);
    if (!sections.length) throw new Refused('You have no class whose attendance you could take.');
    const book = attendanceBook(institute);
    return {
      active_class_details: sections.map((section) => {
        const today = new Set(book.lessons(section, day()).map(({ subject }) => subject));
        return {
          batch_id: String(section.id),
          course: section.course.name,
          batch: section.name,
          working_day: yesNo(book.isWorkingDay(day())),
          subjects_list: section.course.subjects.map((subject) => ({
            subject_id: String(subject.id),
            period: yesNo(today.has(subject)),
          })),
        };
      }),
    };
  },

  getWorkingDays({ institute, user, fields }) {
    const section = ownSection(institute, user, fields.batch_id);
    const book = attendanceBook(institute);
    const year = Number(day().slice(0, 4));
    const month = Number(fields.month);
    // The month counts from one but Date.UTC counts from zero, so day 0 here is the last day of
    // the wanted month. For month 2 of 2023, Date.UTC(2023, 2, 0) is 28 February, which gives 28
    // dates.
    const length = new Date(Date.UTC(year, month, 0)).getUTCDate();
    const dates = Array.from({ length }, (_, index) => isoDate(year, month - 1, index + 1));
    return {
      dates: dates.map((date) => ({
        date,
        working_day: book.isWorkingDay(date) ? 'yes' : 'no',
        attendance_taken: yesNo(isDone(institute, user, section, date)),
      })),
    };
  },

  getreportsublist({ institute, user, fields }) {
    // Passing the date lets in someone who teaches this class on that day alone.
    const section = ownSection(institute, user, fields.batch_id, fields.date);
    const lessons = ownLessons(institute, user, section, fields.date);
    if (!lessons.length) throw new Refused(`You have no lesson in ${section.fullName} that day.`);
    return {
      employee_name: user.fullName,
      subjectsandclasstimings_list: lessons.map((lesson) => ({
        subject_id: String(lesson.subject.id),
        class_timing_id: String(lesson.timing.id),
        subjectandclass_timings: `${asTaught(lesson).name} (${lesson.timing.start} - ${lesson.timing.end})`,
      })),
    };
  },

  getFaceStuList({ institute, user, fields }) {
    const section = ownSection(institute, user, fields.batch_id, fields.date);
    const subject = subjectOf(section, fields.subject_id);
    const { date } = fields;
    const book = attendanceBook(institute);
    return {
      student_list: taughtTogether(section, subject).map((student) => {
        const mark = book.markOf(student, date, subject);
        // Fines depend on the day alone, whereas the mark depends on the subject too.
        const fines = book.finesOf(student, date);
        return {
          student_id: String(student.recordId),
          user_id: student.uniqueId,
          first_name: student.fullName,
          ...profilePhoto(institute, student),
          ...details(mark),
          fine_category: fines.map(({ id, category }) => ({
            fine_id: String(id),
            fine_category: category,
          })),
          fine_end_date: fines.at(-1)?.end ?? '',
        };
      }),
      attendance_taking: [
        {
          take_attendance: book.isWorkingDay(date) && date <= day() ? 'yes' : 'no',
          default_attendance: 'yes',
        },
      ],
    };
  },

  // Ids count from one, which leaves 0 for no leave type in what details answers;
  // getCreateAttendanceUrl subtracts one again. Reordering leaveTypes therefore changes what an id
  // means.
  getLeaveTypes: () => ({
    leave_types: leaveTypes.map((type, index) => ({ id: String(index + 1), type })),
  }),

  getFineCategoryUrl: () => ({
    data: fineCategories.map((name, index) => ({ id: String(index + 1), name })),
  }),

  // Checks the class, the day and the students, stores all marks at once, then tells guardians
  // what changed. The refusals come before the book is touched, so one wrong student stops the
  // whole submission.
  getCreateAttendanceUrl({ institute, user, fields, body }) {
    const { array } = body as Submission;
    // Older versions leave out the class when they send what was taken without a network.
    const batch = fields.batch_id || institute.student(array[0]?.student_id).section.id;
    const section = ownSection(institute, user, String(batch), fields.date);
    const subject = subjectOf(section, fields.subject_id);
    const book = attendanceBook(institute);
    const { date } = fields;
    // getFaceStuList answers the same test as take_attendance, so the two belong together. The
    // dates compare as text, which works because the year comes first.
    if (!book.isWorkingDay(date) || date > day()) {
      throw new Refused('Attendance is taken on working days, up to today.');
    }
    const students = taughtTogether(section, subject);
    const marks = array.map(({ student_id, session, reason, leave_type }): [string, Mark] => {
      const student = institute.student(student_id);
      if (!students.includes(student)) {
        throw new Refused(`${student.fullName} is not in ${section.fullName}.`);
      }
      // An empty or unknown session counts as a full day's absence: Number('') is 0 and position 9
      // gives undefined, both ending at 'all day'. Presence has to be sent as 3, the position of
      // 'no'.
      const absent = sessions[Number(session)] ?? 'all day';
      const leaveType = leaveTypes[Number(leave_type) - 1];
      return [student.uniqueId, { absent, reason, leaveType, isLate: false }];
    });
    const marksOf = (student: Student) => book.markOf(student, date, subject);
    // These have to be read before take, since afterwards the book answers with the new marks.
    const before = new Map(students.map((student) => [student, marksOf(student)]));
    book.take(section, date, new Map(marks), subject);
    for (const [student, old] of before) {
      // The loop covers everyone taught in this lesson, not just those submitted, and counts on
      // take having left a mark for each of them.
      const mark = marksOf(student)!;
      // A change is news only if the old or the new mark counts as missed, so correcting a missed
      // day to 'no' is told too. Sending the same absence twice isn't, as absent stays equal.
      if (mark.absent === old?.absent || !(isMissed(mark) || isMissed(old))) continue;
      const message = attendanceNews(mark, date, subject && asTaught({ section, subject }));
      notifyGuardians(institute, student, { type: 4, title: 'Attendance', message });
    }
    return { message: `The attendance of ${section.fullName} is saved.` };
  },

  getAttendanceFinrUrl({ institute, user, body }) {
    const { data } = body as { data: Record<string, string> & { fine_category_id: string[] } };
    ownSection(institute, user, data.batch_id);
    const student = institute.student(data.student_id);
    // An id outside the list yields undefined, which the next check catches together with an empty
    // choice.
    const categories = data.fine_category_id.map((id) => fineCategories[Number(id) - 1]);
    if (!categories.length || categories.includes(undefined!)) {
      throw new Refused('Choose what the fine is for.');
    }
    const { start_date: start, end_date: end, remark } = data;
    // The dates are compared as text, so both must be written year first. A fine for a single day,
    // with equal dates, passes.
    if (end < start) throw new Refused('The fine ends before it starts.');
    for (const category of categories) {
      attendanceBook(institute).fine(student, { category, start, end, remark });
    }
    return { message: `${student.fullName} is fined.` };
  },

  getRemoveFineUrl({ institute, user, fields }) {
    ownSection(institute, user, fields.batch_id);
    const fines = attendanceBook(institute).finesOf(
      institute.student(fields.student_id),
      fields.date,
    );
    const fine = byId(fines, fields.fine_id, 'This fine has been removed already.');
    // Only this date joins the lifted ones; the fine with its start and end stays as it is.
    fine.lifted.add(fields.date);
    return { message: 'The fine is removed.' };
  },
});

const yesNo = (is: boolean) => (is ? 'Yes' : 'No');

function details(mark: Mark | undefined) {
  // No mark reads as present: absent is 'no', session "3" and half_day "0". A mark of 'morning'
  // gives session "1" and half_day "1". A leave type that isn't in the list gives 0.
  const absent = mark?.absent ?? 'no';
  return {
    present: yesNo(absent === 'no'),
    session: String(sessions.indexOf(absent)),
    half_day: ['morning', 'afternoon'].includes(absent) ? '1' : '0',
    late_comer: mark?.isLate ? '1' : '0',
    reason: mark?.reason ?? '',
    leave_type_id: String(leaveTypes.indexOf(mark?.leaveType ?? '') + 1),
  };
}

/** Those that an employee teaches, also in place of a colleague on that day. */
function sectionsOf(institute: Institute, user: Person, date = day()) {
  // Anyone but an employee gets an empty list, which ownSection turns into a refusal.
  if (user.role !== 'Employee') return [];
  const lessons = attendanceBook(institute).lessonsOf(user, date);
  return [...new Set([...institute.sectionsOf(user), ...lessons.map(({ section }) => section)])];
}

function ownSection(institute: Institute, user: Person, id: string, date?: string) {
  const section = institute.section(id);
  if (!sectionsOf(institute, user, date).includes(section)) {
    throw new Refused(`You don't teach ${section.fullName}.`);
  }
  return section;
}

/** A class teacher may take every lesson of the class, others those that they teach or take over. */
function ownLessons(institute: Institute, user: Person, section: Section, date: string) {
  return attendanceBook(institute)
    .lessons(section, date)
    .filter(
      (lesson) =>
        section.classTeacher === user ||
        lesson.teacher === user ||
        teacherOn(institute, lesson, date) === user,
    );
}

/** By subject, a day is done once all lessons are that the user may take. */
function isDone(institute: Institute, user: Person, section: Section, date: string) {
  const book = attendanceBook(institute);
  // The setting sits in the employee menus. Unless it is 'enabled', one entry for the whole day
  // settles the question.
  const { attendance_configuration } = institute.records(makeMenus).Employee;
  if (attendance_configuration.subjectwise_attendance !== 'enabled') {
    return book.isTaken(section, date);
  }
  const lessons = ownLessons(institute, user, section, date);
  // The length check is needed because every is true for an empty list, and a day without lessons
  // would count as done.
  return !!lessons.length && lessons.every(({ subject }) => book.isTaken(section, date, subject));
}

/** None stands for the whole day. */
function subjectOf(section: Section, id: string): Subject | undefined {
  // An empty id, "0" and text that isn't a number all lead to the whole day.
  if (!Number(id)) return undefined;
  return byId(section.course.subjects, id, `${section.fullName} has no such subject.`);
}

function taughtTogether({ students }: Section, subject?: Subject): Student[] {
  return students.filter((student) => !subject || student.subjects.includes(subject));
}
