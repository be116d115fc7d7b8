/*
 * Turns the attendance book and the timetable into answers for the app and writes nothing back.
 * There are two ways through it. The calendars of students and employees go through `month`, which
 * walks the days and asks a callback what to tell of each; the callback translates marks into
 * types by the tables at the top. The reports on students for one date choose their sections and
 * let `count` sort the marks into present, absent and on duty. Whoever has no mark yet stays out
 * of these three groups, and the handlers must allow for that.
 */
import { Refused, answers } from '../answers.ts';
import { type Mark, type StaffMark, attendanceBook, onDuty } from '../model/attendance.ts';
import { type Section, asTaught } from '../model/classes.ts';
import { day, isoDate, weekday } from '../model/dates.ts';
import { departmentsOf } from '../model/departments.ts';
import { livesInHostel } from '../model/hostel.ts';
import type { Institute } from '../model/institute.ts';
import type { Employee, Student } from '../model/people.ts';
import { byId } from '../model/records.ts';

/** What is noted of a student's day. The app has an icon for each type; name and colour are ours. */
type Note = [type_id: number, category_name: string, color_code: string];
/**
 * `satisfies` makes the compiler ask for a note for each value that `absent` can have, so a new
 * value cannot be forgotten here.
 */
const notes = {
  no: [1, 'Present', '#14713c'],
  'all day': [2, 'Absent', '#b3261e'],
  morning: [3, 'Absent in the morning', '#c2410c'],
  afternoon: [4, 'Absent in the afternoon', '#b0247a'],
} satisfies Record<Mark['absent'], Note>;
/**
 * Stands in for the note from `notes` when a student was on duty, whatever `absent` says.
 */
const out: Note = [5, onDuty, '#44700d'];
const holiday: Note = [12, 'Holiday', '#56706a'];
/**
 * The keys must match the categories of the fines to the letter. `undefined` in the type reminds
 * the reader that other categories may come up; `studentMonth` leaves those out.
 */
const fineNotes: Record<string, Note | undefined> = {
  LateComer: [6, 'Late', '#a45a05'],
  'Without ID Card': [8, 'Without ID card', '#1f5fa8'],
  'Non-uniform': [9, 'Without uniform', '#6a3fa0'],
  'Improper Dress Code': [10, 'Improper dress', '#0b7285'],
  'Not wearing school shoes': [11, 'Without school shoes', '#7a5c2e'],
};

/** Employees have one note a day; some types mean something else. */
const staffNotes: Record<StaffMark, [type_id: number, type_name: string]> = {
  present: [1, 'Present'],
  absent: [2, 'Absent'],
  'on duty': [5, onDuty],
  'on leave': [7, 'On leave'],
  late: [11, 'Late'],
};

/** Reading attendance: a month of one's own, and the figures of a day. */
export default answers({
  getStudentAttendanceUrl: ({ institute, ids, fields }) =>
    studentMonth(institute, institute.student(ids.user), fields),

  getParentAttendanceUrl: ({ institute, ids, fields }) =>
    studentMonth(institute, institute.student(ids.student), fields),

  getSubjectForAttendanceUrl({ institute, ids }) {
    // Students name nobody else.
    const student = institute.student(ids.student === '0' ? ids.user : ids.student);
    return {
      subject_list: student.subjects.flatMap((subject) => {
        // The first lesson of the subject in the timetable gives the time, even if there are more
        // in the week. A subject that the section has no lesson in is left out of the list.
        const lesson = institute.timetable.find(
          (lesson) => lesson.section === student.section && lesson.subject === subject,
        );
        if (!lesson) return [];
        const { timing } = lesson;
        return {
          id: String(subject.id),
          name: asTaught(lesson).name,
          class_time: `${timing.start} - ${timing.end}`,
        };
      }),
    };
  },

  getEmployeeAttendanceUrl({ institute, ids, fields }) {
    const employee = institute.employee(ids.user);
    const book = attendanceBook(institute);
    return month(institute, fields, (date) => {
      const mark = book.staffMark(employee, date);
      // A mark comes before the holiday, so work on a free day shows as what was marked. A working
      // day without a mark returns undefined, and `month` skips it.
      if (!mark && book.isWorkingDay(date)) return undefined;
      const [type_id, type_name] = mark ? staffNotes[mark] : holiday;
      return { type_id, type_name };
    });
  },

  getEmpAttendanceReporturl({ institute, user, fields }) {
    // For somebody who is no employee the answer is an empty list, not a refusal.
    const sections = user.role === 'Employee' ? institute.sectionsOf(user) : [];
    return {
      course_details: sections.map(({ course, name, students }) => {
        const { present, absent } = count(institute, students, fields.date);
        return {
          course_name: course.name,
          batch_name: name,
          total_students: students.length,
          total_students_present: present.length,
          total_students_absent: absent.length,
        };
      }),
    };
  },

  PostClassList: ({ institute }) => ({
    course_list: institute.courses.map(({ id, name, sections }) => ({
      course_id: String(id),
      course_name: name,
      batches_list: sections.map(({ id, name }) => ({ batch_id: String(id), batch_name: name })),
    })),
  }),

  PostAttendanceReport({ institute, fields }) {
    const sections = chosenSections(institute, fields);
    const students = sections.flatMap((section) => section.students);
    // The three groups need not add up to the total. Of 30 students with 25 present, 2 absent and
    // 1 on duty, 2 have no mark yet; these two and the one on duty get an empty status below.
    const { present, absent, away } = count(institute, students, fields.date);
    const inHostel = students.filter(livesInHostel);
    const absentInHostel = absent.filter(livesInHostel);
    const describe = (student: Student) => ({
      name: student.fullName,
      gender: student.gender,
      status: absent.includes(student) ? 'Absent' : present.includes(student) ? 'Present' : '',
    });
    // Keeps the order of the sections and drops those in which nobody belongs to `among`. The
    // callback decides what is told of a student, so the list of those on duty can do with the
    // name.
    const groups = <Entry>(among: Student[], describe: (student: Student) => Entry) =>
      sections
        .map((section) => ({
          course_name: section.course.name,
          batch_name: section.name,
          reason: '',
          student_details: section.students.filter((one) => among.includes(one)).map(describe),
        }))
        .filter(({ student_details }) => student_details.length);
    return {
      total_students_count: students.length,
      total_OD: away.length,
      total_students_present: present.length,
      total_students_absent: absent.length,
      total_boys_absent: absent.filter(isBoy).length,
      total_girls_absent: absent.filter(isGirl).length,
      total_hostel_students_count: inHostel.length,
      hostel_boys_absent: absentInHostel.filter(isBoy).length,
      hostel_girls_absent: absentInHostel.filter(isGirl).length,
      data: groups(students, describe),
      hostel_student_details: inHostel.map(describe),
      OD_students_list: groups(away, ({ fullName }) => ({ name: fullName })),
    };
  },

  getEmployeeAttendanceReport({ institute, fields }) {
    const book = attendanceBook(institute);
    // Reduces the five marks to three answers: late counts as present, on leave as absent, and on
    // duty stays by itself. Without a mark it returns undefined, which adds to the total of
    // employees but to none of the other figures.
    const statusOf = (employee: Employee) => {
      const mark = book.staffMark(employee, fields.date);
      if (mark === 'on duty') return onDuty;
      return mark && (['present', 'late'].includes(mark) ? 'Present' : 'Absent');
    };
    const { employees } = institute;
    const having = (status: string) =>
      employees.filter((employee) => statusOf(employee) === status);
    const isAway = (employee: Employee) => statusOf(employee) === onDuty;
    return {
      total_employees: employees.length,
      total_present: having('Present').length,
      total_absent: having('Absent').length,
      total_od: having(onDuty).length,
      employee_list: departmentsOf(institute).map(({ name, employees }) => ({
        department_name: name,
        employee_details: employees.map((employee) => ({
          name: employee.fullName,
          staus: statusOf(employee) ?? '',
        })),
      })),
      OD_employees_list: departmentsOf(institute)
        .filter(({ employees }) => employees.some(isAway))
        .map(({ name, employees }) => ({
          department_name: name,
          OD_employee_details: employees.filter(isAway).map(({ fullName }) => ({ name: fullName })),
        })),
    };
  },

  getsummary({ institute, fields }) {
    // Without this a free day would look like a day on which no attendance was taken, with zeros
    // in each section.
    if (!attendanceBook(institute).isWorkingDay(fields.date)) {
      throw new Refused('There is no school on this day.');
    }
    const sections = chosenSections(institute, fields);
    // Sections of the same class share one course object, and the set keeps it once. If one
    // section was chosen, its class is listed with that section alone.
    const courses = new Set(sections.map(({ course }) => course));
    return {
      course_list: [...courses].map((course) => ({
        course_name: course.name,
        hod_name: course.sections[0].classTeacher?.fullName ?? '',
        sections: sections
          .filter((section) => section.course === course)
          .map(({ id, name, classTeacher, students }) => {
            const { present, absent } = count(institute, students, fields.date);
            return {
              batch_id: String(id),
              batch_name: name,
              employee_name: classTeacher?.fullName ?? '',
              present_students: present.length,
              absent_students: absent.length,
            };
          }),
      })),
    };
  },

  getsubject({ institute, fields }) {
    const section = institute.section(fields.batch_id);
    const lessons = attendanceBook(institute).lessons(section, fields.date);
    if (!lessons.length) throw new Refused('There is no school on this day.');
    // The entry id is the place in the whole timetable, counted from 1. It is found by identity,
    // so `lessons` must hand out the timetable's own objects.
    return {
      subjectsandclasstimings_list: lessons.map((lesson) => ({
        subject_id: String(lesson.subject.id),
        class_timing_id: String(lesson.timing.id),
        timetable_entry_id: String(institute.timetable.indexOf(lesson) + 1),
        subjectandclass_timings: `${asTaught(lesson).name} (${lesson.timing.start} - ${lesson.timing.end})`,
      })),
    };
  },

  getsummarydetails({ institute, fields }) {
    const { students, course } = institute.section(fields.batch_id);
    // Looked up among the subjects of this class, not of the institute, so a subject of another
    // class is not accepted.
    const subject = byId(course.subjects, fields.subject_id, 'There is no such subject.');
    return {
      attendance_list: students
        .filter(({ subjects }) => subjects.includes(subject))
        .map((student) => {
          const mark = attendanceBook(institute).markOf(student, fields.date, subject);
          // Absent in whatever way reads "AB", and `leaveType` is not looked at, unlike in
          // `count`. The `?.` is needed because the status is worked out before the missing mark
          // is turned into "NA".
          const status = mark?.absent === 'no' ? 'Present' : 'AB';
          return {
            registration_no: student.admissionNumber,
            student_name: student.fullName,
            status: mark ? status : 'NA',
          };
        }),
    };
  },
});

/**
 * A gender other than these two texts counts in neither, so boys and girls together may be fewer
 * than the total.
 */
const isBoy = ({ gender }: Student) => gender === 'Male';
const isGirl = ({ gender }: Student) => gender === 'Female';

/** Whoever was away for half a day was absent. Some have no attendance yet. */
function count(institute: Institute, students: Student[], date: string) {
  const book = attendanceBook(institute);
  // Pairs students with their marks and drops those without one, so the tests below need not deal
  // with a missing mark.
  const marked = students.flatMap((student) => {
    const mark = book.markOf(student, date);
    return mark ? [{ student, mark }] : [];
  });
  const having = (test: (mark: Mark) => boolean) =>
    marked.filter(({ mark }) => test(mark)).map(({ student }) => student);
  // Being on duty is tested first and kept out of the two other groups, so nobody is counted
  // twice. A student absent in the "morning" counts as absent, but with the leave type for duty as
  // away.
  const isAway = ({ leaveType }: Mark) => leaveType === onDuty;
  return {
    away: having(isAway),
    absent: having((mark) => !isAway(mark) && mark.absent !== 'no'),
    present: having((mark) => !isAway(mark) && mark.absent === 'no'),
  };
}

/** A section counts only within the class that is chosen with it: the app may name an older one. */
function chosenSections(institute: Institute, fields: Record<string, string>): Section[] {
  const sections = fields.course_id
    ? institute.course(fields.course_id).sections
    : institute.sections;
  // If the section is not among those of the class, the whole class is taken: with sections 3 and
  // 4, the id "9" gives both. Without a class the search covers the whole institute.
  const chosen = sections.find(({ id }) => String(id) === fields.batch_id);
  return chosen ? [chosen] : sections;
}

function studentMonth(institute: Institute, student: Student, fields: Record<string, string>) {
  const book = attendanceBook(institute);
  // Without a matching subject this is undefined, and the month then tells of whole days instead
  // of the lessons in one subject.
  const subject = student.subjects.find(({ id }) => String(id) === fields.subject_id);
  return month(institute, fields, (date) => {
    const isTaught = book
      .lessons(student.section, date)
      .some((lesson) => lesson.subject === subject);
    // For a chosen subject, a day without a lesson in it is skipped before holidays are looked at.
    if (subject && !isTaught) return undefined;
    if (!book.isWorkingDay(date)) return { type_name: [describe(holiday)] };
    const mark = book.markOf(student, date, subject);
    if (!mark) return undefined;
    const note = mark.leaveType === onDuty ? out : notes[mark.absent];
    // A day can have several notes: the attendance comes first, then one for each fine with a
    // known category, with its own remark.
    const fines = book.finesOf(student, date).flatMap(({ category, remark }) => {
      const note = fineNotes[category];
      return note ? [describe(note, remark)] : [];
    });
    return { type_name: [describe(note, mark.reason), ...fines] };
  });
}

function describe([type_id, category_name, color_code]: Note, remark = '') {
  return { type_id, category_name, color_code, remark };
}

/**
 * Begins with Sunday because `weekday` is used as the index, which must be 0 for that day.
 */
const weekdays = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

/** The days of the academic year, up to today, of which there is something to tell. */
function month<Told extends object>(
  institute: Institute,
  { year, month }: Record<string, string>,
  tell: (date: string) => Told | undefined,
) {
  const { start } = institute.year;
  // Tries the numbers 1 to 31 in whatever month. In a February of 28 days, the 30th comes out as 2
  // March; its day, 2, is not 30, so it is dropped. The month is sent counted from 1, while
  // `isoDate` counts from 0. Dates written as year, month and day sort like text, so start and
  // today can be compared directly.
  const attendance = Array.from({ length: 31 }, (_, index) => index + 1).flatMap((number) => {
    const date = isoDate(Number(year), Number(month) - 1, number);
    // The shorter months run over into the next.
    if (Number(date.slice(8)) !== number || date < start || date > day()) return [];
    const told = tell(date);
    return told ? [{ date, day: weekdays[weekday(date)], ...told }] : [];
  });
  // Also met by a month that lies in the future or before the academic year, as its days are
  // dropped above.
  if (!attendance.length) throw new Refused('There is no attendance in this month.');
  return { attendance };
}
