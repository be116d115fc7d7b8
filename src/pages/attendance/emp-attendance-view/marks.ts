/*
 * Turns the codes of a student's day into texts and coloured icons. statesOf picks the states that
 * hold, and marksOf starts from their marks and lets fines push out the crosses.
 */
import type { TextKey } from '../../../core/texts';
import type { AttendanceStudent, StudentFine } from '../../../services/attendance-provider';

interface Mark {
  icon: 'checkmark-circle' | 'close-circle';
  /** One of the theme. */
  color: string;
}

const tick = (color: string): Mark => ({ icon: 'checkmark-circle', color });
const cross = (color: string): Mark => ({ icon: 'close-circle', color });

/** Other fines are told by their names alone. */
const fineMarks = new Map([
  ['LateComer', tick('accent')],
  ['Without ID Card', tick('waiting')],
  ['Non-uniform', tick('bad')],
  ['Improper Dress Code', tick('ink-soft')],
  ['Not wearing school shoes', tick('ink')],
]);

/** How a student's day went, in words and with the mark of each. */
export function statesOf({ present, half_day, session }: AttendanceStudent) {
  const isHalf = String(half_day) === '1';
  // The spelling matters: "no" is absent whatever half_day says, "No" only with half_day 0. "No"
  // with half_day 1 and session 2 gives the noon state alone.
  const isAbsent = present === 'no' || (present === 'No' && String(half_day) === '0');
  // Several lines can hold at once, and they are shown in this order.
  const states: [holds: boolean, text: TextKey, mark: Mark][] = [
    [['Yes', 'yes'].includes(present), 'emp_create_attendance.present', tick('good')],
    [isAbsent, 'emp_create_attendance.absent', cross('bad')],
    [isHalf && String(session) === '1', 'emp_create_attendance.morning', cross('accent')],
    [isHalf && String(session) === '2', 'emp_create_attendance.noon', cross('waiting')],
  ];
  return states.filter(([holds]) => holds).map(([, text, mark]) => ({ text, mark }));
}

/** Fines take the place of an absence. */
export function marksOf(student: AttendanceStudent, fines: readonly StudentFine[]): Mark[] {
  const marks = statesOf(student).map(({ mark }) => mark);
  if (!fines.length) return marks;
  // An absent student with the fine "LateComer" gets only its accent tick. A fine that the map
  // does not know adds no icon.
  return [
    ...marks.filter(({ icon }) => icon === 'checkmark-circle'),
    ...fines.flatMap(({ fine_category }) => fineMarks.get(fine_category) ?? []),
  ];
}
