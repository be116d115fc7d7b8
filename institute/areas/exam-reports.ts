/*
 * Builds pages with a student's marks, and the list of students, exams and terms to pick them
 * from. Each kind of report gathers its exams and hands them to report, which makes one column for
 * each. The student's page and the one for a term go by resultsFor; the single report for the
 * class teacher does not, so it shows marks before they are published too.
 */
import { html } from 'hono/html';
import { Refused, answers } from '../answers.ts';
import { type Exam, board, examBook } from '../model/exams.ts';
import type { Institute } from '../model/institute.ts';
import type { Student } from '../model/people.ts';
import { webPage } from '../web-pages.ts';
import { findExam } from './exams.ts';

/** The pages with a student's marks, and the list from which a class teacher opens them. */
export default answers({
  getGenerateReportUrl({ institute, ids }) {
    const section = institute.section(ids.batch);
    // An exam of the current year appears once its dates are out for at least one student.
    const exams = examBook(institute).exams.filter(
      (exam) => exam.section === section && exam.year.isCurrent && exam.datesFor.size,
    );
    // Keyed by id, so a term with several exams is listed once.
    const terms = new Map(exams.map(({ term }) => [term.id, term.name]));
    return {
      student_details: section.students.map(({ uniqueId, admissionNumber, fullName }) => ({
        student_id: uniqueId,
        admission_number: admissionNumber,
        student_name: fullName,
      })),
      individual_exam_report: exams.map(({ id, name, term }) => ({
        group_id: id,
        group_name: name,
        term_name: term.name,
      })),
      termwise_exam_report: [...terms].map(([term_id, term_name]) => ({
        term_id,
        term_name,
        board_id: board.id,
      })),
    };
  },

  /** For the student and the guardians. */
  getStudentMarkUrl({ institute, ids }) {
    const student = institute.student(ids.user);
    const exam = findExam(institute, ids.exam);
    if (!exam.resultsFor.has(student)) throw new Refused('The results are not published yet.');
    return report(institute, student, exam.name, [exam]);
  },

  /** For the class teacher. */
  indiviualReport({ institute, ids }) {
    const exam = findExam(institute, ids.exam);
    return report(institute, institute.student(ids.student), exam.name, [exam]);
  },

  /** For all of them, so it leaves out what is not published. */
  termWiseReportUrl({ institute, ids }) {
    const student = institute.student(ids.student);
    const exams = examBook(institute).exams.filter(
      ({ term, resultsFor }) => String(term.id) === ids.term && resultsFor.has(student),
    );
    // This also guarantees the first exam, which the title here and the page itself are taken
    // from.
    if (!exams.length) throw new Refused('No results of this term are published yet.');
    return report(institute, student, exams[0].term.name, exams);
  },
});

function report(institute: Institute, student: Student, title: string, exams: Exam[]) {
  const book = examBook(institute);
  // Class, year and the rows of papers come from the first exam, and the others only add columns:
  // two exams in a term give each paper one row with two marks.
  const [{ section, year }] = exams;
  // The html tag escapes text that is put in, but takes nested html pieces as they are, so names
  // need no escaping by hand.
  const more = html`<table>
    <thead>
      <tr>
        <th></th>
        ${exams.map(({ name }) => html`<th>${name}</th>`)}
      </tr>
    </thead>
    <tbody>
      ${book.papersFor(student, exams[0]).map(
        (paper) =>
          html`<tr>
            <th>${paper.name}</th>
            ${exams.map((exam) => html`<td>${book.readMark(exam, paper, student)}</td>`)}
          </tr>`,
      )}
    </tbody>
  </table>`;
  const rows: [string, string][] = [
    ['Name', student.fullName],
    ['Class', section.fullName],
    ['Year', year.name],
  ];
  return webPage(institute, { title, rows, more });
}
