import { entriesOf } from '../../core/lists';
import type { ExamTerm, MarkOption } from '../../services/exam-provider';

/**
 * One subject type of an exam, as employees are shown it and as it goes from screen to screen. Every
 * value is as the server sent it.
 */
export interface ExamGroupCard {
  subjectType: string;
  subject_type_id?: string | number;
  exam_type_id?: string | number;
  /** "Text", "Dropdown", or anything else for pictures. */
  mark_entry_type?: string;
  mark_entry_options?: MarkOption[];
  examType: string;
  cardHeaderName: string;
  exam_weightage?: string | number | null;
  examgroup_Id: string | number;
  batch_Id: string | number;
  /** "Yes" or "No" */
  isScheduled?: string;
  /** "Class 8 - A": whose exam it is, for people to read. */
  section?: string;
}

/** A section's cards of a term: one for each subject type of each exam. */
export function cardsOf({ list }: ExamTerm, section?: string): ExamGroupCard[] {
  return entriesOf(list).flatMap((exam) =>
    entriesOf(exam.data).map((type) => ({
      subjectType: type.subject_type,
      subject_type_id: type.subject_type_id,
      exam_type_id: type.exam_type_id,
      mark_entry_type: type.mark_entry_type,
      mark_entry_options: type.mark_entry_options,
      examType: type.exam_type,
      cardHeaderName: exam.name,
      exam_weightage: exam.exam_weightage,
      examgroup_Id: exam.id,
      batch_Id: exam.batch_id,
      isScheduled: exam.scheduled,
      section,
    })),
  );
}
