import type { Subject } from './classes.ts';
import type { Institute } from './institute.ts';

/** A subject that is divided, as Science is into Physics, Chemistry and Biology. */
export interface SubjectGroup {
  id: number;
  subject: Subject;
  parts: { id: number; name: string }[];
  /** Exams give one mark for the whole subject, else one for each part. */
  hasOneMark: boolean;
}

const divided: Record<string, string[] | undefined> = {
  Mathematics: ['Algebra', 'Geometry'],
  Science: ['Physics', 'Chemistry', 'Biology'],
  'Physical Education': ['Games', 'Yoga'],
};

/** In the upper classes. Every teacher of two classes meets both kinds, and so does every class. */
export const makeSubjectGroups = ({ subjects }: Institute): SubjectGroup[] =>
  subjects.flatMap((subject) => {
    const parts = subject.course.stage === 3 && divided[subject.name];
    if (!parts) return [];
    const id = subject.id * 10;
    return {
      id,
      subject,
      parts: parts.map((name, index) => ({ id: id + index + 1, name })),
      hasOneMark: subject.course.name === 'Class 9' || subject.name === 'Physical Education',
    };
  });
