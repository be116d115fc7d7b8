import { answers } from '../answers.ts';
import { fileAddress } from '../model/files.ts';
import type { Person } from '../model/people.ts';

/** What the institute knows of a student or an employee. */
export default answers({
  getStuProfileUrl({ institute, ids }) {
    const student = institute.student(ids.student);
    return {
      ...profile(student, [
        ['Admission number', student.admissionNumber],
        ['Name', student.fullName],
        ['Class', student.section.fullName],
        ['Roll number', String(student.rollNumber)],
      ]),
      student_details: { photo: student.photo, student_name: student.fullName },
    };
  },

  getEmployeeProfileUrl({ institute, ids }) {
    const employee = institute.employee(ids.employee);
    return profile(employee, [
      ['Employee ID', employee.uniqueId],
      ['Name', employee.fullName],
      ['Department', employee.department],
      ['Designation', employee.designation],
    ]);
  },

  submitStuphotoUrl({ institute, ids, fields }) {
    const student = institute.student(ids.student);
    student.photo = fileAddress(institute, 'par_profile_folder', fields.stu_photo_name);
    return { message: `${student.firstName} has a new photo.` };
  },
});

function profile({ photo }: Person, card: [title: string, value: string][]) {
  return {
    mstatus: '200',
    photo: [{ value: photo }],
    status: card.map(([title, value]) => ({ title, value })),
  };
}
