import type { TextKey } from '../../../core/texts';
import type {
  AbsenteeEntry,
  AttendanceSession,
  AttendanceStudentList,
} from '../../../services/attendance-provider';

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
    fine_category: student.fine_category,
    fine_end_date: student.fine_end_date,
  }));
}

/** Present (3) or absent for the whole day (0), with no more said about it. */
export function marked(entry: AbsenteeEntry, session: 0 | 3): AbsenteeEntry {
  return {
    ...entry,
    reason: '',
    leave_type: '0',
    session,
    is_half_day: '0',
    tardy: '0',
    fine_category: [],
    fine_end_date: '',
  };
}

/** What a tap on the check box emptied is still known from the list. */
export function withDetails(entry: AbsenteeEntry, loaded: AbsenteeEntry): AbsenteeEntry {
  const { reason, leave_type, is_half_day } = entry;
  const isEmpty = !reason && [leave_type, is_half_day].every((code) => !Number(code));
  return isEmpty ? loaded : entry;
}

export const isPresent = ({ session }: AbsenteeEntry) => !absences.has(String(session));

export const absenceText = ({ session }: AbsenteeEntry) => absences.get(String(session));

/** Who is not present stays absent, whatever else the server says. */
function absentSession(session: AttendanceSession) {
  return absences.has(String(session)) ? session : 0;
}
