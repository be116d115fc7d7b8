import { entriesOf } from '../../../core/lists';
import type { ExamSubjectGroup, ExamType } from '../../../services/exam-provider';

/** What gets one mark: a subject, a part of one, or all parts of one together. */
export interface MarkEntry {
  names: string[];
  /** As the exam's schedule calls it. */
  scheduledAs: string;
  isScheduled: boolean;
  /** With these two its marks are asked for: the subject's id, or the group's for all parts. */
  examId: string | number;
  groupId: string | number;
}

export interface EntryGroup {
  /** "" for subjects that have no parts. */
  name: string;
  entries: MarkEntry[];
}

export function groupsOf({ group_name, details }: ExamType): EntryGroup[] {
  return entriesOf(details).flatMap((group) => {
    const lists: EntryGroup[] = [];
    if (group_name === '' || !group.group_name) lists.push({ name: '', entries: plain(group) });
    if (group.group_name) lists.push({ name: group.group_name, entries: inGroup(group) });
    return lists;
  });
}

function plain({ exam_schedule, subject_name }: ExamSubjectGroup): MarkEntry[] {
  return entriesOf(subject_name).map(({ subject, id }) => ({
    names: [subject],
    scheduledAs: subject,
    isScheduled: exam_schedule === 'Yes',
    examId: id,
    groupId: 0,
  }));
}

function inGroup(group: ExamSubjectGroup): MarkEntry[] {
  const groupId = group.group_id;
  const subjects = entriesOf(group.subject_name);
  if (String(group.entries_id) === '1') {
    return subjects.map(({ subject, id, exam_schedule }) => ({
      names: [subject],
      scheduledAs: subject,
      isScheduled: exam_schedule === 'Yes',
      examId: id,
      groupId,
    }));
  }
  if (!subjects.length) return [];
  const names = subjects.map(({ subject }) => subject);
  return [
    {
      names,
      scheduledAs: group.group_name,
      isScheduled: group.exam_schedule === 'Yes',
      examId: groupId,
      groupId,
    },
  ];
}
