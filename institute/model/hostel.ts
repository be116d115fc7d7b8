import type { Student } from './people.ts';

/** One in six; the youngest live at home. */
export function livesInHostel({ recordId, section }: Student) {
  return section.course.stage > 0 && recordId % 6 === 0;
}
