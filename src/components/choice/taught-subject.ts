/*
 * Chains three choices, each listing what the chosen entry above it contains, so a single reply
 * feeds them all. Choosing another class resets the section to "", and that in turn resets the
 * subject.
 */
import type { Loaded } from '../../core/loaded';
import type { ClassSectionTree } from '../../services/complaint-provider';
import { choice } from './choice';

/** A class that an employee teaches, one of its sections, and a subject there. */
export function taughtSubject(from: Loaded<ClassSectionTree>) {
  const course = choice({
    from,
    // A reply without `course` gives undefined, which an offer's `list` may return.
    list: ({ course }) => course?.class,
    option: ({ id, course_name }) => ({ value: id, label: course_name }),
  });
  const section = choice({
    from: course,
    list: ({ section }) => section,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  const subject = choice({
    from: section,
    list: ({ subject }) => subject,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  return { course, section, subject };
}
