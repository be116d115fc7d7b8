import { Refused, answers } from '../answers.ts';

/** An administrator's search for people, by name or number. */
export default answers({
  Globalsearch({ institute, fields }) {
    const text = fields.data?.trim().toLowerCase();
    if (!text) throw new Refused('Enter a name or a number.');
    const matches = (...words: string[]) => words.some((word) => word.toLowerCase().includes(text));

    const students = institute.students
      .filter(({ fullName, admissionNumber, uniqueId }) =>
        matches(fullName, admissionNumber, uniqueId),
      )
      .map((student) => ({
        user_type: 'student',
        user_id: student.uniqueId,
        name: student.fullName,
        admission_number: student.admissionNumber,
        course_name: student.section.course.name,
        batch_name: student.section.name,
      }));
    const employees = institute.employees
      .filter(({ fullName, uniqueId }) => matches(fullName, uniqueId))
      .map((employee) => ({
        user_type: 'employee',
        user_id: employee.uniqueId,
        name: employee.fullName,
        department_name: employee.department,
      }));
    const data = [...students, ...employees];
    if (!data.length) throw new Refused(`Nobody here is called "${fields.data}".`);
    return { data };
  },
});
