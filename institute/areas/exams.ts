/*
 * Shows exams, schedules and marks to students, guardians and employees, and lends findExam and
 * yesNo to the other exam areas. Answers for students and guardians differ in how the student is
 * found, and then share examsOf, scheduleFor and marksOf. Schedules and marks are refused until
 * the student is in datesFor or resultsFor, whereas the list of exams names the unpublished ones
 * too and marks them 'No'. Employees get answers built from their own papers and classes, without
 * that check.
 */
import { Refused, answers } from '../answers.ts';
import type { Section } from '../model/classes.ts';
import { type Exam, type ExamBook, board, examBook, subjectTypes } from '../model/exams.ts';
import type { Institute } from '../model/institute.ts';
import type { Student } from '../model/people.ts';
import { byId } from '../model/records.ts';

/** Exams as students and guardians see them: only what is published for the student. */
export default answers({
  getExamDetailsUrl: ({ institute, ids, fields }) =>
    examsOf(institute, institute.student(ids.user), fields.academic_year_id),

  getParentExamGroupssUrl: ({ institute, ids, fields }) =>
    examsOf(institute, institute.student(ids.student), fields.academic_year_id),

  getExamScheduleUrl: ({ institute, user, fields }) =>
    scheduleFor(institute, institute.student(user.uniqueId), fields),

  /** Names no child: the one who takes the exam is meant. */
  getParentExamScheduleUrl({ institute, user, fields }) {
    const exam = findExam(institute, fields.exam_group_id);
    const takers = examBook(institute).studentsOf(exam);
    // Guardians are compared by identity, so user must be the very object that the student's list
    // holds, not one with equal fields.
    const child = takers.find(({ guardians }) => guardians.some((guardian) => guardian === user));
    if (!child) throw new Refused('Your child does not take this exam.');
    return scheduleFor(institute, child, fields);
  },

  getEmpExamScheduleUrl({ institute, ids, user }) {
    const book = examBook(institute);
    const exam = findExam(institute, ids.exam);
    const papers = book.papersOf(institute.employee(user.uniqueId), exam.section);
    return {
      schedule: papers.flatMap((paper) => describe(book, exam, paper)),
      exam_group_list: { teacher: exam.section.classTeacher?.fullName ?? '' },
    };
  },

  getExamMarklistUrl: ({ institute, ids }) => ({
    mark_list: marksOf(institute, institute.student(ids.user), ids.exam),
  }),

  getParentExamMarklistUrl: ({ institute, ids }) => ({
    parent_mark_list: marksOf(institute, institute.student(ids.student), ids.exam),
  }),

  getEmpExamtUrl({ institute, user }) {
    const employee = institute.employee(user.uniqueId);
    const sections = institute.sectionsOf(employee);
    if (!sections.length) throw new Refused('You have no class.');
    const describe = ({ id, name, course }: Section) => ({
      class: course.name,
      batch: name,
      board: board.name,
      batch_id: id,
    });
    // A class stands in both lists when its class teacher also teaches a subject of its course.
    return {
      class_teacher: sections.filter(({ classTeacher }) => classTeacher === employee).map(describe),
      course: sections
        .filter(({ course }) => course.subjects.some(({ teacher }) => teacher === employee))
        .map(describe),
    };
  },

  getEmpExamDetailsUrl({ institute, ids, user }) {
    const book = examBook(institute);
    const section = institute.section(ids.batch);
    const papers = book.papersOf(institute.employee(user.uniqueId), section);
    // Keeps the order of subjectTypes and leaves out those in which this employee has no paper in
    // the section.
    const types = subjectTypes.filter((type) => papers.some((paper) => paper.type === type));
    const exams = book.exams.filter((exam) => exam.section === section && exam.year.isCurrent);
    // One is enough for either flag here: one of the employee's papers with a schedule, and one
    // student whose results are out. For students, examsOf asks about that student alone.
    return byTerm(exams, (exam) => ({
      ...summary(exam),
      scheduled: yesNo(papers.some((paper) => book.scheduleOf(exam, paper))),
      result_published: yesNo(exam.resultsFor.size),
      data: types.map(({ id, name, examType, entry, options }) => ({
        subject_type: name,
        subject_type_id: id,
        exam_type: examType,
        exam_type_id: id,
        mark_entry_type: entry,
        mark_entry_options: options.map((value, index) => ({
          id: index + 1,
          value,
          name: face(index),
        })),
      })),
    }));
  },
});

/** The best mark smiles, the others less and less. */
function face(place: number) {
  // The number is how far the middle of the curve is pulled below its ends, as y grows downwards
  // in SVG: 22 for place 0 is a smile, 2 for place 1 is almost flat, and -18 for place 2 is a
  // frown.
  const mouth = `M30 62q20 ${22 - place * 20} 40 0`;
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><circle cx="50" cy="50" r="46" fill="#ffcf7d"/><g fill="#3b1f16"><circle cx="35" cy="40" r="5"/><circle cx="65" cy="40" r="5"/></g><path d="${mouth}" fill="none" stroke="#3b1f16" stroke-width="5" stroke-linecap="round"/></svg>`;
  // The colours contain #, which would start a fragment and cut the drawing off, so it has to be
  // encoded.
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}

/**
 * Looks for the id and nothing else. Whether dates or results are out for a student is for the
 * callers to check.
 */
export const findExam = (institute: Institute, id: string) =>
  byId(examBook(institute).exams, id, 'There is no such exam.');

export const yesNo = (is: unknown) => (is ? 'Yes' : 'No');

function examsOf(institute: Institute, student: Student, year: string) {
  const book = examBook(institute);
  // The year comes as text from the request, so the id is turned into text for the strict
  // comparison.
  const exams = book.exams.filter(
    (exam) => String(exam.year.id) === year && book.studentsOf(exam).includes(student),
  );
  if (!exams.length) throw new Refused('There are no exams in this year.');
  return byTerm(exams, (exam) => ({
    ...summary(exam),
    scheduled: yesNo(exam.datesFor.has(student)),
    result_published: yesNo(exam.resultsFor.has(student)),
    data: subjectTypes.map(({ name, examType }) => ({ subject_type: name, exam_type: examType })),
  }));
}

function summary({ id, name, weightage, section }: Exam) {
  return {
    id,
    name,
    exam_weightage: weightage,
    batch_id: section.id,
    board_id: board.id,
  };
}

function byTerm<Entry extends { result_published: string }>(
  exams: Exam[],
  describe: (exam: Exam) => Entry,
) {
  // Terms keep the order in which they first turn up among the exams, and each appears once.
  const terms = new Map(exams.map(({ term }) => [term.id, term.name]));
  return {
    exam_groups: [...terms].map(([term_id, term_name]) => {
      const list = exams.filter(({ term }) => term.id === term_id).map(describe);
      // A term is published only when each of its exams is: 'Yes' and 'No' together give 'No'. It
      // reads the finished entries, so whatever describe puts into result_published, for one
      // student or for a class, decides here too.
      const isPublished = list.every(({ result_published }) => result_published === 'Yes');
      return { term_id, term_name, result_published: yesNo(isPublished), list };
    }),
  };
}

function scheduleFor(institute: Institute, student: Student, fields: Record<string, string>) {
  const book = examBook(institute);
  const exam = findExam(institute, fields.exam_group_id);
  if (!exam.datesFor.has(student)) throw new Refused('The dates are not published yet.');
  // The type may be given by its id or by its name.
  const papers = book
    .papersFor(student, exam)
    .filter(({ type }) => [String(type.id), type.name].includes(fields.type));
  return { schedule: papers.flatMap((paper) => describe(book, exam, paper)) };
}

function describe(book: ExamBook, exam: Exam, paper: Parameters<ExamBook['scheduleOf']>[1]) {
  const schedule = book.scheduleOf(exam, paper);
  // Callers use flatMap, so [] makes a paper without a schedule disappear, while the object below
  // stays as one entry.
  if (!schedule) return [];
  return {
    subject: paper.name,
    maximum_mark: schedule.maximum,
    minimum_mark: schedule.minimum,
    start_time: schedule.start,
    end_time: schedule.end,
  };
}

function marksOf(institute: Institute, student: Student, id: string) {
  const book = examBook(institute);
  const exam = findExam(institute, id);
  if (!exam.resultsFor.has(student)) throw new Refused('The results are not published yet.');
  const papers = book.papersFor(student, exam);
  // Each subject type gets an entry, with [] as data if the student has no such paper. A paper in
  // a group appears under the name of the group with its own name beside the mark; without a
  // group, its own name stands in both places.
  return subjectTypes.map((type) => ({
    examtype: type.examType,
    newData: [
      {
        subject_type: type.name,
        data: papers
          .filter((paper) => paper.type === type)
          .map((paper) => ({
            subject: paper.group?.name ?? paper.name,
            type: 'Individual Entry',
            data: [{ subject_name: paper.name, mark: book.readMark(exam, paper, student) }],
          })),
      },
    ],
  }));
}
