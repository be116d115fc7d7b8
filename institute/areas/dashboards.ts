/*
 * Counts students and employees for the administrators' dashboards. The handlers read the
 * institute's courses, sections and employees and change nothing themselves. Student totals come
 * from joining the student lists of the sections, and count splits a list of people by gender.
 */
import { answers } from '../answers.ts';
import { departmentsOf, designationsOf } from '../model/departments.ts';
import { livesInHostel } from '../model/hostel.ts';
import type { Gender } from '../model/names.ts';
import type { Person } from '../model/people.ts';

/** The institute in figures, for its administrators. */
export default answers({
  getStudentDashboardDetails({ institute: { courses, sections } }) {
    const students = sections.flatMap((section) => section.students);
    // The hostel figures are a subset: these students are included in the overall totals too.
    const inHostel = students.filter(livesInHostel);
    const totals = {
      total_students: students.length,
      total_boys: count(students, 'Male'),
      total_girls: count(students, 'Female'),
      total_hostel_boys: count(inHostel, 'Male'),
      total_hostel_girls: count(inHostel, 'Female'),
    };
    // Inside the map, sections means those of one course and hides the institute's list of the
    // same name. A course with sections of 20 and 25 students gives 45.
    return {
      student_data: [totals],
      classwise_total_student: courses.map(({ id, name, sections }) => ({
        course_id: String(id),
        course_name: name,
        student_count: sections.flatMap((section) => section.students).length,
      })),
    };
  },

  getEmployeeDetails: ({ institute }) => ({
    departmentwise_staff: departmentsOf(institute).map(({ id, name, employees }) => ({
      department_id: id,
      department_name: name,
      employee_count: employees.length,
    })),
    designationwise_staff: designationsOf(institute).map(({ id, name, employees }) => ({
      designation_id: id,
      designation_name: name,
      employee_count: employees.length,
    })),
  }),

  getReportCenterDashboardDetails({ institute: { courses, sections, employees } }) {
    const students = sections.flatMap((section) => section.students);
    // Courses are not summed here as in getStudentDashboardDetails: data has one entry for each
    // section, so 20 and 25 students stay two entries.
    return {
      overall_status: {
        active_students: students.length,
        inactive_students: 0,
        active_Staff: employees.length,
        inactive_Staff: 0,
      },
      classwise_total_student: courses.map(({ name, sections }) => ({
        course_name: name,
        data: sections.map(({ students }) => ({ total_students: students.length })),
      })),
      genderwise_student: [
        { gender_name: 'Girls', student_count: count(students, 'Female') },
        { gender_name: 'Boys', student_count: count(students, 'Male') },
      ],
      genderwise_employee: [
        { gender_name: 'Women', employee_count: count(employees, 'Female') },
        { gender_name: 'Men', employee_count: count(employees, 'Male') },
      ],
      employee_yearwise_joinees: [],
      category_details: [],
    };
  },
});

/**
 * Matches the gender exactly, so the two counts add up to the total only if everybody in the list
 * has one of the two values asked for.
 */
function count(people: Person[], gender: Gender) {
  return people.filter((person) => person.gender === gender).length;
}
