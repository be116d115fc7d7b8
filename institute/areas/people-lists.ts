/*
 * Lists the people behind a group: the students of a course by section, or the employees of a
 * department or designation. Both handlers only read the model and pick the fields to show.
 */
import { Refused, answers } from '../answers.ts';
import { departmentsOf, designationsOf } from '../model/departments.ts';

/** Who stands behind the figures of an administrator's dashboards. */
export default answers({
  getStuDetails({ institute, fields }) {
    const { sections } = institute.course(fields.course_id);
    return {
      batch_details: sections.map((section) => ({
        batch_name: section.fullName,
        student_details: section.students.map((student) => ({
          student_id: student.uniqueId,
          student_admission_no: student.admissionNumber,
          student_name: student.fullName,
          mobile_no: student.mobile,
          student_proifle_image: student.photo,
        })),
      })),
    };
  },

  getemplist({ institute, fields }) {
    // The department is tried first, and the designation only if no department matches. When both
    // ids are sent and known, the department wins.
    const group =
      departmentsOf(institute).find(({ id }) => id === fields.emp_department_id) ??
      designationsOf(institute).find(({ id }) => id === fields.emp_designation_id);
    // An unknown id is refused, while a known group without employees gives an empty list.
    if (!group) throw new Refused('There is no such department or designation.');
    return {
      data: group.employees.map(({ uniqueId, fullName, photo }) => ({
        id: uniqueId,
        name: fullName,
        profile_photo: photo,
      })),
    };
  },
});
