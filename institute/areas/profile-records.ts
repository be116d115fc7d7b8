import { Refused, answers } from '../answers.ts';
import { asTaught } from '../model/classes.ts';
import { makePersonDocuments } from '../model/documents.ts';
import { makeElectiveChoices } from '../model/electives.ts';
import { sampleFile } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import type { Person } from '../model/people.ts';

/** What somebody has achieved, taught or learnt, and the papers that the institute keeps. */
export default answers({
  getStuDocUrl: ({ institute, ids }) => documentsOf(institute, institute.student(ids.student)),
  getEmpDocURl: ({ institute, ids }) => documentsOf(institute, institute.employee(ids.user)),

  /** Administrators ask here about employees too. */
  getStuAchievementUrl: ({ institute, ids }) =>
    achievementsOf(institute, institute.person(ids.student)),
  getEmployeeAchievementUrl: ({ institute, ids }) =>
    achievementsOf(institute, institute.employee(ids.user)),

  getStudentSubjectDetailsUrl({ institute, ids }) {
    const student = institute.student(ids.student);
    return {
      subjects: student.subjects
        .filter(({ isElective }) => !isElective)
        .map((subject) => ({
          name: asTaught({ section: student.section, subject }).name,
          employee: subject.teacher.fullName,
        })),
      elective_subjects: institute
        .records(makeElectiveChoices)
        .filter((choice) => choice.student === student)
        .map(({ group, elective }) => ({
          name: group.name,
          elective_subject_name: elective.name,
          employee_details: [{ employee: elective.subject.teacher.fullName }],
        })),
    };
  },
});

function documentsOf(institute: Institute, person: Person) {
  const documents = institute.records(makePersonDocuments).filter(({ owner }) => owner === person);
  if (!documents.length) throw new Refused('There are no documents.');
  return {
    data: documents.map(({ category, fileName, fileLink, approvedAt }) => ({
      document_category: category,
      file: fileName,
      file_link: fileLink,
      // The app goes by the small letters.
      status: approvedAt <= Date.now() ? 'approved' : 'pending',
    })),
  };
}

export const makeAchievements = (institute: Institute) =>
  [
    {
      person: institute.person('student'),
      title: 'District kabaddi cup',
      description: 'Won with the school’s team.',
      file: 'kabaddi-cup.jpg',
    },
    {
      person: institute.person('student'),
      title: 'Hundred days of reading',
      description: 'Read and told of a book every week.',
      file: undefined,
    },
    {
      person: institute.person('brother'),
      title: 'Swims a hundred metres',
      description: 'Without touching the ground.',
      file: undefined,
    },
    {
      person: institute.person('employee'),
      title: 'Teacher of the year',
      description: 'Chosen by the students of Class 8.',
      file: 'teacher-of-the-year.pdf',
    },
  ] as const;

function achievementsOf(institute: Institute, person: Person) {
  const own = institute.records(makeAchievements).filter((entry) => entry.person === person);
  if (!own.length) throw new Refused('There are no achievements.');
  return {
    acheivements: own.map(({ title, description, file }) => ({
      title,
      description,
      file_name: file ?? '',
      file_link: file ? sampleFile(institute, 'folder', file, title) : '',
    })),
  };
}
