/*
 * Lets employees schedule papers, enter and clear marks, and publish dates and results. An exam
 * carries sets of students: datesFor and resultsFor tell for whom something is out, and disabled
 * tells who is locked for marks. Schedules and marks go through the exam book. A student in
 * resultsFor gets no new marks, and a single one there stops the clearing of marks for the whole
 * exam, until the results are taken back. Publishing for everybody and for chosen students both
 * end in publish, which also notifies the families.
 */
import { Refused, answers } from '../answers.ts';
import { type Exam, type ExamBook, type Paper, examBook, isPractical } from '../model/exams.ts';
import type { Institute } from '../model/institute.ts';
import { notifyFamily } from '../model/notifications.ts';
import type { Student } from '../model/people.ts';
import { byId } from '../model/records.ts';
import { findExam, yesNo } from './exams.ts';

/**
 * The keys of two sets on an exam, so that isForAll, turnOver and publish can work on either one
 * through exam[kind].
 */
type Kind = 'datesFor' | 'resultsFor';

const published = 'The results are published already.';

interface Scores {
  result: { student_id: string | number; mark: string | number }[];
}

/** What teachers do with exams: set their dates, enter marks, publish both. */
export default answers({
  getEmpManageExamUrl({ institute, user, ids }) {
    const exam = findExam(institute, ids.exam);
    const papers = examBook(institute)
      .papersOf(institute.employee(user.uniqueId), exam.section)
      .filter(({ type }) => String(type.id) === ids.subjectType);
    // Has to come before papers[0] is read for the title.
    if (!papers.length) throw new Refused('There is nothing for you to mark.');
    // The order of [false, true] decides which list is which: papers that are not practical come
    // first. Either list may be empty, and the filter on details at the end then drops its entry.
    const [written, practical] = [false, true].map((kind) =>
      papers.filter((paper) => isPractical(paper) === kind),
    );
    const subjects = (exam: Exam, papers: Paper[]) => describe(examBook(institute), exam, papers);
    const title = papers[0].type.id === 1 ? 'Written' : papers[0].type.examType;
    return {
      exam_scheduled: yesNo(isForAll(institute, exam, 'datesFor')),
      result_published: yesNo(isForAll(institute, exam, 'resultsFor')),
      permissions: {
        publish_date: 'Yes',
        publish_result: 'Yes',
        // Sections differ, so that both ways can be tried.
        publish_date_and_result_studentwise: yesNo(exam.section.name === 'A'),
      },
      Exam: [
        { type_name: title, exam_group_access_id: exam.id * 10, ...subjects(exam, written) },
        {
          type_name: 'Practical',
          exam_group_access_id: exam.id * 10 + 1,
          ...subjects(exam, practical),
        },
      ].filter(({ details }) => details.length),
    };
  },

  getEmpExamSchedulePostUrl({ institute, ids, fields }) {
    const exam = findExam(institute, ids.exam);
    const paper = findPaper(institute, exam, ids.subject);
    const [maximum, minimum] = [fields.maximum_marks, fields.minimum_marks].map(Number);
    // Written as a negation so that NaN is refused as well: every comparison with NaN is false,
    // and minimum > maximum would let "abc" through. Equal numbers pass.
    if (!(minimum <= maximum)) throw new Refused('The minimum is above the maximum.');
    // An empty time is stored as null, not as an empty string.
    const [start, end] = [fields.start_time || null, fields.end_time || null];
    examBook(institute).schedule(exam, paper, { maximum, minimum, start, end });
    return { message: `${paper.name} is scheduled.` };
  },

  getEmpExamEnteredScoreUrl({ institute, ids }) {
    const book = examBook(institute);
    const exam = findExam(institute, ids.exam);
    const paper = findPaper(institute, exam, ids.subject);
    const { subject } = paper;
    // A paper without a subject, or whose subject is no elective, is for everybody who takes the
    // exam. For an elective only the students who have that subject are listed.
    const students = book
      .studentsOf(exam)
      .filter((student) => !subject?.isElective || student.subjects.includes(subject));
    // Until the paper is scheduled, the maximum of its type holds. Saving marks uses the same
    // rule, and the two must stay alike, or the maximum shown would differ from the one that is
    // enforced.
    return {
      maximum_marks: book.scheduleOf(exam, paper)?.maximum ?? paper.type.maximum,
      permissions: { exam_clear_score: yesNo(!exam.resultsFor.size) },
      entered_scores: students.map((student) => ({
        admission_number: student.admissionNumber,
        student_name: student.fullName,
        student_master_id: student.recordId,
        marks: book.markOf(exam, paper, student),
        locked: yesNo(exam.disabled.has(student)),
        is_locked: yesNo(exam.resultsFor.has(student)),
      })),
    };
  },

  /** All of them, or none. */
  getEmpExamEnterScoreUrl({ institute, fields, body }) {
    const book = examBook(institute);
    // The access id is ten times the exam id, plus 1 for practical papers. Exam 7 goes out as 70
    // and 71, and dividing by 10 and rounding down leads both back to 7.
    const exam = examOf(institute, fields);
    const paper = findPaper(institute, exam, fields.subject_id);
    const maximum = book.scheduleOf(exam, paper)?.maximum ?? paper.type.maximum;
    // Checks each row before the first one is written: with a maximum of 50 and the marks 40 and
    // 60, the 60 is refused and the 40 is not saved either. Text that is no number becomes NaN and
    // fails the range. An empty mark counts as 0 in the check but is stored as ''.
    const scores = (body as Scores).result.map(({ student_id, mark }) => {
      const student = institute.student(String(student_id));
      if (exam.resultsFor.has(student)) throw new Refused(published);
      if (!(Number(mark) >= 0 && Number(mark) <= maximum)) {
        throw new Refused(`${student.fullName}: ${mark} is no mark from 0 to ${maximum}.`);
      }
      return [student, String(mark)] as const;
    });
    for (const [student, mark] of scores) book.mark(exam, paper, student, mark);
    return { message: `Marks saved: ${scores.length}` };
  },

  getClearScoreUrl({ institute, fields }) {
    const book = examBook(institute);
    const exam = examOf(institute, fields);
    const paper = findPaper(institute, exam, fields.subject_id);
    // One student with results is enough to refuse, whatever the paper, because resultsFor belongs
    // to the exam as a whole.
    if (exam.resultsFor.size) throw new Refused(published);
    for (const student of book.studentsOf(exam)) book.mark(exam, paper, student, '');
    return { message: `The marks in ${paper.name} are cleared.` };
  },

  getPublishOrUnpublishUrl: ({ institute, fields }) => turnOver(institute, fields, 'datesFor'),
  getPublishOrUnpublishresultUrl: ({ institute, fields }) =>
    turnOver(institute, fields, 'resultsFor'),

  // Lists everybody who takes the exam, whether anything is published for them or not.
  studentListUrl: ({ institute, ids }) => ({
    date_published_student_ids: examBook(institute)
      .studentsOf(findExam(institute, ids.exam))
      .map(({ uniqueId, fullName }) => ({ student_id: uniqueId, student_name: fullName })),
  }),

  individualPublishUrl({ institute, fields }) {
    const exam = findExam(institute, fields.exam_group_id);
    // Fields are text, so "0", which takes the dates back, is truthy and still means the dates.
    // Only an empty or absent date_published leads to the results.
    const kind = fields.date_published ? 'datesFor' : 'resultsFor';
    const students = chosen(
      institute,
      fields.student_id_date_publish || fields.student_id_result_publish,
    );
    return publish(
      institute,
      exam,
      kind,
      students,
      (fields.date_published || fields.result_published) === '1',
    );
  },

  markEnableOrDisableStudentsUrl({ institute, ids }) {
    const exam = findExam(institute, ids.exam);
    const list = (isDisabled: boolean) =>
      examBook(institute)
        .studentsOf(exam)
        .filter((student) => exam.disabled.has(student) === isDisabled)
        .map(({ uniqueId, fullName }) => ({ id: uniqueId, student_name: fullName }));
    return {
      enabled_marks_entry_student_list: list(false),
      disabled_marks_entry_student_list: list(true),
    };
  },

  EnableOrDisableUrl({ institute, fields }) {
    // This is the set of the exam itself and no copy, so adding and deleting below changes the
    // exam.
    const { disabled } = findExam(institute, fields.exam_group_id);
    const students = chosen(institute, fields.student_id);
    for (const student of students) {
      if (fields.status === '1') disabled.add(student);
      else disabled.delete(student);
    }
    const state = fields.status === '1' ? 'Disabled' : 'Enabled';
    return { message: `${state} for marks: ${students.length}` };
  },
});

/** The divided subjects, each with its parts, and then the others together. */
function describe(book: ExamBook, exam: Exam, papers: Paper[]) {
  const isSet = (paper: Paper) => yesNo(book.scheduleOf(exam, paper));
  // Papers without a group share the key undefined and become one entry with id 0 and an empty
  // name. As each id comes from a paper, members has at least one, and its first tells the group
  // of them all.
  const groups = [...new Set(papers.map(({ group }) => group?.id))].map((id) => {
    const members = papers.filter(({ group }) => group?.id === id);
    const [{ group }] = members;
    // A group with parts lists these in place of its papers, numbered by their place and with 'No'
    // for each. Whether anything is scheduled then shows only in exam_schedule of the group.
    const parts = group?.parts.length
      ? group.parts.map((subject, index) => ({ subject, id: index, exam_schedule: 'No' }))
      : members.map((paper) => ({
          subject: paper.name,
          id: paper.id,
          exam_schedule: isSet(paper),
        }));
    return {
      group_name: group?.name ?? '',
      group_id: group?.id ?? 0,
      entries_id: group?.parts.length ? 0 : 1,
      exam_schedule: yesNo(members.some((paper) => book.scheduleOf(exam, paper))),
      subject_name: parts,
    };
  });
  const isDivided = papers.some(({ group }) => group);
  return { group_name: isDivided ? 'Subject groups' : '', details: groups };
}

const findPaper = (institute: Institute, exam: Exam, id: string) =>
  byId(examBook(institute).papers(exam.section), id, 'There is no such subject.');

/** Scores name their exam only by what gives access to it. */
const examOf = (institute: Institute, { exam_group_access_id: id }: Record<string, string>) =>
  findExam(institute, String(Math.floor(Number(id) / 10)));

function isForAll(institute: Institute, exam: Exam, kind: Kind) {
  const students = examBook(institute).studentsOf(exam);
  // With nobody taking the exam, every gives true.
  return students.every((student) => exam[kind].has(student));
}

function turnOver(institute: Institute, fields: Record<string, string>, kind: Kind) {
  const exam = findExam(institute, fields.exam_group_id);
  const students = examBook(institute).studentsOf(exam);
  // Publishes for all unless all have it already: if 20 of 25 students do, the first call adds the
  // other 5, and the next one takes it back from all 25.
  return publish(institute, exam, kind, students, !isForAll(institute, exam, kind));
}

function chosen(institute: Institute, ids: string) {
  // Splitting an empty string gives one empty id and not an empty list, so this has to be caught
  // first. "12,15" becomes two students.
  if (!ids) throw new Refused('Choose at least one student.');
  return ids.split(',').map((id) => institute.student(id));
}

function publish(
  institute: Institute,
  exam: Exam,
  kind: Kind,
  students: Student[],
  isPublic: boolean,
) {
  const what = `The ${kind === 'datesFor' ? 'dates' : 'results'} of the ${exam.name.toLowerCase()}`;
  for (const student of students) {
    if (isPublic) exam[kind].add(student);
    else exam[kind].delete(student);
  }
  // Families are told only when something comes out; taking it back sends no notification.
  if (isPublic) {
    for (const student of students) {
      notifyFamily(institute, student, { type: 6, title: 'Exams', message: `${what} are out` });
    }
  }
  return { message: `${what} are ${isPublic ? 'published' : 'taken back'}.` };
}
