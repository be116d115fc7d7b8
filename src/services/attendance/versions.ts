import type { LessonList } from './kept-attendance';
import { type Absentees, isPresent, isSameMark, marksIn } from './marks';

/** The attendance of a lesson as the institute had it at some time. */
export interface Version extends Absentees {
  /** Whether somebody had taken the class that day; undefined where that is not known. */
  isTaken?: boolean;
}

export function versionOf(list: LessonList, batch_id: string): Version {
  const marks = marksIn(list, batch_id);
  const away = (list.student_list ?? []).filter((_, place) => !isPresent(marks[place]));
  return {
    array: marks.filter((mark) => !isPresent(mark)),
    absentees: away.map(({ first_name }) => first_name),
    isTaken: list.isTaken,
  };
}

/** Whether a submission replaces nothing but what its user has seen. */
export function mayReplace(
  now: Version,
  {
    subject_id,
    known = [],
    ...own
  }: Absentees & { subject_id: string | number; known?: Version[] },
) {
  // A single subject may be taken while its day does not count as taken yet.
  if (now.isTaken === false && !Number(subject_id)) return true;
  const isSeen = (seen: Version) => isSame(seen, now) && (seen.isTaken || !now.isTaken);
  return isSame(own, now) || known.some(isSeen);
}

/** Whether the same students are away, and for the same reasons. */
function isSame({ array: ones }: Absentees, { array: others }: Absentees) {
  const byStudent = new Map(others.map((mark) => [String(mark.student_id), mark]));
  const isThere = (one: Absentees['array'][number]) => {
    const other = byStudent.get(String(one.student_id));
    return !!other && isSameMark(one, other);
  };
  return ones.length === others.length && ones.every(isThere);
}
