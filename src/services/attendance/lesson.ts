import type {
  AbsenteeEntry,
  AttendanceStudentList,
  AttendanceSubmission,
  ClassTiming,
  WorkingDay,
} from '../attendance-provider';
import type { ActiveClass } from '../course-provider';

/** What attendance is taken of: a class on a day, or one subject that it has that day. */
export type Lesson = Pick<
  AttendanceSubmission,
  'batch_id' | 'date' | 'subject_id' | 'class_timing_id'
>;

/** The subject that was chosen of a day. */
export interface ClassTimingChoice {
  sub_id: string;
  class_timings_id: string;
  data: WorkingDay;
  /** Names the subject and its time. */
  label: ClassTiming['subjectandclass_timings'];
}

export function lessonOf(batch_id: string, chosen: WorkingDay | ClassTimingChoice): Lesson {
  if (!('sub_id' in chosen)) {
    return { batch_id, date: chosen.date, subject_id: 0, class_timing_id: '' };
  }
  const { sub_id, class_timings_id, data } = chosen;
  return { batch_id, date: data.date, subject_id: sub_id, class_timing_id: class_timings_id };
}

export function isSameLesson(one: Lesson, other: Lesson) {
  const key = ({ batch_id, date, subject_id, class_timing_id }: Lesson) =>
    [batch_id, date, subject_id, class_timing_id].join();
  return key(one) === key(other);
}

/** Whether somebody has taken the attendance of that day. */
export function wasTaken({ attendance_taken }: WorkingDay) {
  return ['Yes', 'yes'].includes(attendance_taken);
}

/** "Thursday 2026-12-24", the date from left to right also after an Arabic word. */
export function dayTitle(date: string, locale: string) {
  return `${weekdayOf(date, locale, 'long')} \u2066${date}\u2069`;
}

/** "Thu", or "Thursday" */
export function weekdayOf(date: string, locale: string, weekday: 'short' | 'long' = 'short') {
  return new Date(date).toLocaleDateString(locale, { weekday, timeZone: 'UTC' });
}

/** "Class 8(A)" */
export function classLabel({ course, batch }: Pick<ActiveClass, 'course' | 'batch'>) {
  return `${course}(${batch})`;
}

/** One day of a class, whatever the subject. */
export function isSameDay(one: Lesson, other: Lesson) {
  return String(one.batch_id) === String(other.batch_id) && one.date === other.date;
}

/** The list as the server will have it once it has got the submission. */
export function withMarks<List extends AttendanceStudentList>(
  list: List,
  { array }: Pick<AttendanceSubmission, 'array'>,
): List {
  const absentees = new Map(array.map((entry) => [String(entry.student_id), entry]));
  return {
    ...list,
    student_list: list.student_list?.map((student) => ({
      ...student,
      ...marksOf(absentees.get(String(student.student_id))),
    })),
  };
}

function marksOf(entry?: AbsenteeEntry) {
  return {
    present: entry ? 'No' : 'Yes',
    session: String(entry?.session ?? 3),
    half_day: entry?.is_half_day ?? '0',
    late_comer: entry?.tardy ?? '0',
    reason: entry?.reason ?? '',
    leave_type_id: entry?.leave_type ?? '0',
  };
}
