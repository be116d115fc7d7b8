/*
 * Answers with the timetable of a student, of a teacher or of a whole class, all in one shape.
 * Each request supplies a function that gives the lessons of a date, and timetable calls it for
 * every date of the chosen week or month. Dates travel as text, year first, and are put into words
 * just for the answer.
 */
import { Refused, answers } from '../answers.ts';
import { attendanceBook } from '../model/attendance.ts';
import { asTaught } from '../model/classes.ts';
import { day, isoDate } from '../model/dates.ts';
import type { Institute } from '../model/institute.ts';
import { teacherOn } from '../model/leave.ts';
import type { Lesson } from '../model/timetable.ts';

type Fields = Record<string, string>;

/** Who teaches what, and when. */
export default answers({
  // The lessons of the section are cut down to the student's own subjects, so two students of one
  // section may see different timetables.
  getStuTimetableUrl({ institute, ids, fields }) {
    const { section, subjects } = institute.student(ids.student);
    const book = attendanceBook(institute);
    return timetable(institute, fields, (date) =>
      book.lessons(section, date).filter(({ subject }) => subjects.includes(subject)),
    );
  },

  getEmpTimetableUrl({ institute, user, fields }) {
    const book = attendanceBook(institute);
    return timetable(institute, fields, (date) => book.lessonsOf(user, date));
  },

  getEmpClassTimetableUrl({ institute, fields }) {
    const section = institute.section(fields.batch_id);
    const book = attendanceBook(institute);
    return timetable(institute, fields, (date) => book.lessons(section, date));
  },
});

/**
 * Type "M" reads time as a month, every other type as a week of the current month. Days without
 * lessons stay in with empty data, so the three lists keep the same length and order.
 */
function timetable(institute: Institute, fields: Fields, lessonsOn: (date: string) => Lesson[]) {
  const dates =
    fields.type === 'M' ? datesOfMonth(institute, fields.time) : datesOfWeek(fields.time);
  if (!dates.length) throw new Refused('There is no timetable for these days.');
  // A date without a time is read as midnight UTC, so it is formatted in UTC too; in a zone west
  // of that, the day before would appear.
  const told = (date: string, format: Intl.DateTimeFormatOptions) =>
    new Date(date).toLocaleDateString('en-GB', { ...format, timeZone: 'UTC' });
  return {
    day_list: dates.map((date) => told(date, { weekday: 'long' })),
    date_list: dates.map((date) => told(date, { day: 'numeric', month: 'short' })),
    timetable: dates.map((date) => ({
      date: told(date, { dateStyle: 'long' }),
      weekday: told(date, { weekday: 'long' }),
      data: lessonsOn(date).map((lesson) => {
        const { timing, section } = lesson;
        return {
          start_time: clock(timing.start),
          end_time: clock(timing.end),
          name: timing.name,
          subject: asTaught(lesson).name,
          emp_name: teacherOn(institute, lesson, date)?.fullName ?? '',
          class: section.course.name,
          batch: section.name,
        };
      }),
    })),
  };
}

/** The app counts the 7th into the second week of its month, the 14th into the third. */
function datesOfWeek(week: string) {
  // Week 1 has just six days, the 1st to the 6th, and week 5 starts on the 28th, as 28 / 7 + 1 is
  // 5. A number without days gives an empty list, which timetable refuses.
  return datesIn(day()).filter(
    (date) => Math.floor(Number(date.slice(8)) / 7) + 1 === Number(week),
  );
}

/** Of the academic year, since requests name none. */
function datesOfMonth(institute: Institute, month: string) {
  const { start, end } = institute.year;
  // January to March belong to the calendar year in which the academic year ends, the other months
  // to the one in which it starts. For 2000 to 2001, month 2 lies in 2001 and month 6 in 2000.
  const year = (Number(month) < 4 ? end : start).slice(0, 4);
  return datesIn(isoDate(Number(year), Number(month) - 1, 1));
}

function datesIn(date: string) {
  // The month counts from 1 here but from 0 in Date.UTC, so it names the following month there,
  // and day 0 of that is the last day of the wanted one. Year 2000 and month 2 give 29.
  const [year, month] = date.split('-').map(Number);
  const length = new Date(Date.UTC(year, month, 0)).getUTCDate();
  return Array.from({ length }, (_, index) => isoDate(year, month - 1, index + 1));
}

/** "13:15" as "01:15 PM". */
function clock(time: string) {
  // The remainder is 0 at midnight and at noon, and the fallback makes it 12: "00:30" becomes
  // "12:30 AM", "12:05" becomes "12:05 PM".
  const [hours, minutes] = time.split(':');
  const half = Number(hours) < 12 ? 'AM' : 'PM';
  return `${String(Number(hours) % 12 || 12).padStart(2, '0')}:${minutes} ${half}`;
}
