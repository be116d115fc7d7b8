import { answers } from '../answers.ts';
import { asTaught, sectionsWith } from '../model/classes.ts';
import { makeElectiveGroups } from '../model/electives.ts';
import { fileAddress } from '../model/files.ts';
import { householdOf } from '../model/households.ts';
import type { Institute } from '../model/institute.ts';
import type { Employee, Person } from '../model/people.ts';

type Rows = [title: string, value: string][];

/** What the institute knows of a student or an employee. */
export default answers({
  getStuProfileUrl({ institute, ids }) {
    const student = institute.student(ids.student);
    const { address, language, getsMail } = householdOf(institute, student);
    return {
      ...describe(
        student,
        [
          ['Admission number', student.admissionNumber],
          ['Name', student.fullName],
          ['Class', student.section.fullName],
          ['Roll number', String(student.rollNumber)],
        ],
        {
          'personal.persnol_detail': [
            ...bornAs(student),
            ['Blood group', student.bloodGroup],
            ['Passport number', ''],
          ],
          Family: [
            ['Address', address],
            ['Language at home', language],
            ['News by e-mail', getsMail ? 'Yes' : 'No'],
          ],
          ...Object.fromEntries(
            student.guardians.map((guardian) => [
              guardian.relation,
              [
                ['Name', guardian.fullName],
                ['Occupation', guardian.occupation],
                ...reachedBy(guardian),
              ] satisfies Rows,
            ]),
          ),
        },
      ),
      student_details: { photo: student.photo, student_name: student.fullName },
    };
  },

  getEmployeeProfileUrl({ institute, ids }) {
    const employee = institute.employee(ids.employee);
    return {
      ...describe(
        employee,
        [
          ['Employee ID', employee.uniqueId],
          ['Name', employee.fullName],
          ['Department', employee.department],
          ['Designation', employee.designation],
        ],
        {
          'personal.persnol_detail': [...bornAs(employee), ...reachedBy(employee)],
          Work: [
            ['Qualification', employee.qualification],
            ['Joined on', employee.joinedOn],
          ],
        },
      ),
      ...taughtBy(institute, employee),
    };
  },

  submitStuphotoUrl({ institute, ids, fields }) {
    const student = institute.student(ids.student);
    student.photo = fileAddress(institute, 'par_profile_folder', fields.stu_photo_name);
    return { message: `${student.firstName} has a new photo.` };
  },
});

const bornAs = ({ birthday, gender }: Person): Rows => [
  ['Date of birth', birthday],
  ['Gender', gender],
];

const reachedBy = ({ mobile, email }: Person): Rows => [
  ['Mobile number', mobile],
  ['Email address', email],
];

/** The card, and the personal details under their headings: keys of the app's texts, or plain. */
function describe({ photo }: Person, card: Rows, details: Record<string, Rows>) {
  const entries = (rows: Rows) => rows.map(([title, value]) => ({ title, value }));
  return {
    mstatus: '200',
    photo: [{ value: photo }],
    status: entries(card),
    profile: Object.entries(details).map(([heading, rows]) => ({ heading, data: entries(rows) })),
  };
}

function taughtBy(institute: Institute, employee: Employee) {
  const subjects = institute.subjects.filter(({ teacher }) => teacher === employee);
  const groups = institute.records(makeElectiveGroups);
  return {
    subject_assoc: subjects
      .filter(({ isElective }) => !isElective)
      .flatMap((subject) =>
        sectionsWith(subject).map((section) => ({
          subject: asTaught({ section, subject }).name,
          class: section.course.name,
          section: section.name,
        })),
      ),
    emp_elective: groups.flatMap(({ name, section, electives }) =>
      electives
        .filter(({ subject }) => subjects.includes(subject))
        .map((elective) => ({
          elective: elective.name,
          elective_group: name,
          class: section.course.name,
          section: section.name,
        })),
    ),
  };
}
