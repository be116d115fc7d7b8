import { entriesOf } from '../../core/lists';
import type { TextKey, Texts } from '../../core/texts';
import type {
  AbsenteeEntry,
  AttendanceSession,
  AttendanceStudentList,
} from '../attendance-provider';

/** Who is away from a lesson, as somebody has noted it. Everybody else is there. */
export interface Absentees {
  array: AbsenteeEntry[];
  /** Their names, in the same order. Earlier versions of the app did not keep them. */
  absentees?: string[];
}

const absences = new Map<string, TextKey>([
  ['0', 'emp_create_attendance.absent'],
  ['1', 'emp_create_attendance.morning'],
  ['2', 'emp_create_attendance.noon'],
]);

/** The marks that a list comes with: one for each student, in its order. */
export function marksIn(
  { student_list = [] }: AttendanceStudentList,
  batch_id: string,
): AbsenteeEntry[] {
  return student_list.map((student) => ({
    student_id: student.student_id,
    batch_id,
    reason: student.reason,
    leave_type: student.leave_type_id,
    session: ['yes', 'Yes'].includes(student.present) ? 3 : absentSession(student.session),
    is_half_day: student.half_day,
    tardy: student.late_comer,
    fine_category: entriesOf(student.fine_category),
    fine_end_date: student.fine_end_date,
  }));
}

export const isPresent = ({ session }: AbsenteeEntry) => !absences.has(String(session));

export const absenceText = ({ session }: AbsenteeEntry) => absences.get(String(session));

/**
 * Whether both say the same of a student, be the codes numbers or text. Fines and lateness are left
 * out: what was noted of them meanwhile changes no mark.
 */
export function isSameMark(one: AbsenteeEntry, other: AbsenteeEntry) {
  const text = ({ session, is_half_day, reason, leave_type }: AbsenteeEntry) => {
    const codes = [session, is_half_day, leave_type].map((code) => code || 0);
    return [...codes, (reason || '').trim()].join();
  };
  return text(one) === text(other);
}

/** "Absent: Asha, Bina (Afternoon: Dentist)" */
export function absenceLine({ array, absentees }: Absentees, texts: Texts) {
  if (!array.length) return texts.get('emp_create_attendance.nobody_absent');
  const halves = new Map<string, TextKey>([
    ['1', 'emp_create_attendance_popover.Morning'],
    ['2', 'emp_create_attendance_popover.Afternoon'],
  ]);
  const names = absentees?.map((name, place) => {
    const { session, reason } = array[place];
    const half = halves.get(String(session));
    const details = [half && texts.get(half), reason].filter(Boolean).join(': ');
    return details ? `${name} (${details})` : name;
  });
  const who = names?.join(', ') ?? array.length;
  return `${texts.get('emp_create_attendance.absent')}: ${who}`;
}

/** Who is not present stays absent, whatever else the server says. */
function absentSession(session: AttendanceSession) {
  return absences.has(String(session)) ? session : 0;
}
