/*
 * Shows the classes, sections and subjects of the institute and lets the office change them. Each
 * change begins with onlyOffice and makes its checks on names, students or the timetable before it
 * alters the shared records. Subjects hang on a course but can be limited to some of its sections,
 * so the ids for changing or deleting one pair subject and section, and details are read through
 * asTaught. A section's full name is derived from its course's name and has to be rewritten when
 * either changes.
 */
import { type Call, Refused, answers } from '../answers.ts';
import {
  type Course,
  type Section,
  type Subject,
  type SubjectDetails,
  addSubject,
  asTaught,
  changeSubject,
  forget,
  newCourse,
  removeSubject,
  sectionsWith,
  subjectsIn,
} from '../model/classes.ts';
import { makeElectiveChoices } from '../model/electives.ts';
import { subjectTypes } from '../model/exams.ts';
import type { Institute } from '../model/institute.ts';
import { onlyOffice } from '../model/office.ts';
import { byId, nameIn, nextId, some } from '../model/records.ts';
import { makeSubjectGroups } from '../model/subject-groups.ts';
import { copyElectives } from './electives.ts';

/** Classes, their sections and subjects, as administrators keep them. */
export default answers({
  getAcademicManagementUrl({ institute }) {
    const { courses, sections, subjects } = institute;
    const { start, end } = institute.enabledYear;
    return {
      total_count: {
        total_courses: courses.length,
        total_batches: sections.length,
        total_subjects: subjects.length,
      },
      course_list: courses.map(({ id, name, sections }) => ({
        course_id: id,
        course_name: name,
        batch_list: sections.map(({ id, name, classTeacher, students }) => ({
          batch_id: id,
          batch_name: name,
          staff_name: classTeacher?.fullName ?? '',
          active_student_count: students.length,
          start_date: start,
          end_date: end,
        })),
      })),
    };
  },

  getEmployeeListUrl: ({ institute }) => ({
    employee_list: institute.employees.map(({ recordId, fullName }) => ({
      employee_id: recordId,
      employee_name: fullName,
    })),
  }),

  getSubjectTypesUrl: () => ({ subject_types: subjectTypes.map(({ id, name }) => ({ id, name })) }),

  getsubjectListUrl({ institute, ids }) {
    const section = institute.section(ids.batch);
    // Groups belong to the course, so each section of a divided course shows the columns.
    const isDivided = groupsIn(institute, section).length ? 'Yes' : 'No';
    const subjects = subjectsIn(section).filter(({ isElective }) => !isElective);
    // Electives are left out above, so a section with nothing but electives is refused as well.
    if (!subjects.length) throw new Refused('Nothing is taught here yet.');
    return {
      show_group_column: isDivided,
      show_group_subject: isDivided,
      employee_header: 'Teachers',
      credit_hrs_header: 'Credit hours',
      max_weekly_classes_header: 'Lessons a week',
      subject_details_list: subjects.map((subject) => {
        const { name, type, creditHours, weeklyClasses, hasExams } = asTaught({ section, subject });
        return {
          subject_id: idIn(section, subject),
          subject_name: name,
          type,
          employee_name: [{ name: subject.teacher.fullName }],
          credit_hrs: creditHours,
          max_weekly_classes: weeklyClasses,
          schedule_exams: hasExams ? 'Yes' : 'No',
        };
      }),
    };
  },

  getgroupsubject({ institute, fields }) {
    const section = institute.section(fields.batch_id);
    const groups = groupsIn(institute, section);
    return {
      group_subject_header: 'Subject',
      group_subject_entries_header: 'Groups',
      group_subjects: groups.map(({ subject, parts }) => ({
        subject_name: asTaught({ section, subject }).name,
        group_names: parts.map(({ name }) => ({ group_name: name })),
      })),
    };
  },

  /** Only in sports does a student belong to one of the groups. */
  getsubgroupstu({ institute, fields }) {
    const section = institute.section(fields.batch_id);
    const sports = groupsIn(institute, section).filter(
      ({ subject }) => asTaught({ section, subject }).type !== 'Academic',
    );
    // The group follows from the roll number: with 3 parts, number 7 gives 7 % 3 = 1, the second
    // part. Since it isn't stored, another number of parts shifts students to other groups.
    return {
      employee_name_header: 'Teachers',
      subject_group_students: sports.flatMap(({ subject, parts }) =>
        section.students.map((student) => ({
          admission_no: student.admissionNumber,
          student_name: student.fullName,
          subject_name: asTaught({ section, subject }).name,
          group_name: parts[student.rollNumber % parts.length].name,
          employee_list: [subject.teacher.fullName],
        })),
      ),
    };
  },

  /** What a teacher sees of a section. */
  getCourseDetailsUrl({ institute, ids }) {
    const section = institute.section(ids.batch);
    return {
      stu_list: section.students.map((student) => ({
        student_id: student.uniqueId,
        student_unique_id: student.uniqueId,
        student_name: student.fullName,
        student_gender: student.gender === 'Female' ? 0 : 1,
      })),
      subject_list: subjectsIn(section).map((subject) => {
        const { name, type } = asTaught({ section, subject });
        return { subject_name: name, subject_type_name: type };
      }),
      elective_subject_list: institute
        .records(makeElectiveChoices)
        .filter(({ student }) => student.section === section)
        .map(({ student, elective, group }) => ({
          student_name: student.fullName,
          admission_no: student.admissionNumber,
          elective_name: elective.name,
          elective_group_name: group.name,
        })),
    };
  },

  updateClassUrl({ institute, user, fields }) {
    onlyOffice(user);
    const { courses } = institute;
    const course = fields.course_id ? institute.course(fields.course_id) : undefined;
    const name = nameFor(course, fields.course_name, courses);
    if (!course) {
      courses.push(newCourse(nextId(courses), name));
      return { message: 'The class is created.' };
    }
    course.name = name;
    // The sections keep their names, but their full names contain the course's name, which must be
    // set before this. Renaming 'Five' to 'Six' turns 'Five - A' into 'Six - A'.
    for (const section of course.sections) nameSection(section, section.name);
    return { message: 'The class is saved.' };
  },

  deleteClassUrl({ institute, user, fields }) {
    onlyOffice(user);
    const course = institute.course(fields.course_id);
    // Goes over every section before anything is removed, so a single section with students keeps
    // the whole class.
    course.sections.forEach(refuseStudents);
    institute.courses.splice(institute.courses.indexOf(course), 1);
    return { message: 'The class is deleted.' };
  },

  createSectionUrl({ institute, user, fields }) {
    onlyOffice(user);
    // No employee_id means no class teacher, which on an existing section clears the present one.
    const teacher = fields.employee_id ? institute.employee(fields.employee_id) : undefined;
    if (fields.batch_id) {
      const section = institute.section(fields.batch_id);
      nameSection(section, nameFor(section, fields.batch_name, section.course.sections));
      section.classTeacher = teacher;
      return { message: 'The section is saved.' };
    }
    const course = institute.course(fields.course_id);
    const name = nameFor(undefined, fields.batch_name, course.sections);
    const section: Section = {
      id: nextId(course.sections, course.id * 10),
      name: '',
      fullName: '',
      course,
      room: '',
      classTeacher: teacher,
      students: [],
    };
    nameSection(section, name);
    course.sections.push(section);
    if (fields.is_duplicate === '1') copySetUp(institute, section, fields);
    return { message: 'The section is created.' };
  },

  deleteSectionUrl({ institute, user, fields }) {
    onlyOffice(user);
    const section = institute.section(fields.batch_id);
    // Students refer to their section, so it may go only when it is empty.
    refuseStudents(section);
    const { sections } = section.course;
    sections.splice(sections.indexOf(section), 1);
    return { message: 'The section is deleted.' };
  },

  createSubjectUrl({ institute, user, fields }) {
    onlyOffice(user);
    // What is stored is the type's name, not the id that the app sends.
    const type = byId(subjectTypes, fields.type_id, 'Choose a type.').name;
    const written = {
      name: nameIn(fields.subject_name),
      type: type as SubjectDetails['type'],
      creditHours: fields.credit_hrs,
      weeklyClasses: fields.max_weekly_classes,
    };
    if (fields.subject_id) {
      // Where a subject is changed, "0" means yes.
      const hasExams = fields.schedule_exam === '0';
      const { subject, section } = taughtAs(institute, fields.subject_id);
      changeSubject(subject, section, { ...written, hasExams });
      return { message: 'The subject is saved.' };
    }
    const section = fields.batch_id ? institute.section(fields.batch_id) : undefined;
    const chosen = section?.course ?? institute.course(fields.course_id);
    // For one section a name is taken if something is taught under it there; for a course, if one
    // of its subjects has it.
    const taughtIn = ({ subjects }: Course) =>
      section ? namesIn(section) : subjects.map(({ name }) => name);
    // Courses that have the name already are dropped quietly: of 3 courses with the subject in
    // one, the other 2 get it. The refusal is for when none is left.
    const courses = (fields.apply_to_all === '1' ? institute.courses : [chosen]).filter(
      (course) => !taughtIn(course).includes(written.name),
    );
    for (const course of some(courses, `${written.name} is taught there already.`)) {
      // Here "1" means yes, unlike the coding for changes above, so the two can't share one test.
      const added = { ...written, hasExams: fields.schedule_exam === '1' };
      addFor(institute, course, section && [section], added);
    }
    return { message: 'The subject is created.' };
  },

  deletesubjectUrl({ institute, user, fields }) {
    onlyOffice(user);
    const { subject, section } = taughtAs(institute, fields.subject_id);
    // A lesson in any section blocks the deletion, as the test looks at the subject alone.
    if (institute.timetable.some((lesson) => lesson.subject === subject)) {
      throw new Refused(`${asTaught({ section, subject }).name} is in the timetable.`);
    }
    // The subject is first narrowed to the sections that remain. Taught in A, B and C and deleted
    // in B, it keeps A and C, and only B's students forget it. When no section is left, it is
    // removed altogether.
    subject.sections = sectionsWith(subject).filter((other) => other !== section);
    if (subject.sections.length) forget(subject, section.students);
    else removeSubject(subject, institute.students);
    return { message: 'The subject is deleted.' };
  },
});

const groupsIn = (institute: Institute, { course }: Section) =>
  institute.records(makeSubjectGroups).filter(({ subject }) => subject.course === course);

/** Each section has an id of its own for a subject, so that one can drop what the others keep. */
const idIn = (section: Section, subject: Subject) => `${subject.id}-${section.id}`;

/**
 * Undoes idIn: "12-51" gives subject 12 and section 51.
 */
function taughtAs(institute: Institute, id: string) {
  const [subject, section] = id.split('-');
  return { subject: institute.subject(subject), section: institute.section(section) };
}

/** A name that none of the others has. */
function nameFor<Named extends { name: string }>(
  item: Named | undefined,
  text: string,
  all: Named[],
) {
  const name = nameIn(text);
  // An item may keep its own name, as it is passed over in the comparison. For a new one item is
  // undefined, so all names count.
  if (all.some((other) => other !== item && other.name === name)) {
    throw new Refused(`There is a ${name} already.`);
  }
  return name;
}

/**
 * Sets both names together, as fullName is a copy and doesn't follow later changes by itself.
 */
function nameSection(section: Section, name: string) {
  section.name = name;
  section.fullName = `${section.course.name} - ${name}`;
}

/**
 * Throws instead of answering, so it has to be called before the records are changed.
 */
function refuseStudents({ fullName, students }: Section) {
  if (students.length) throw new Refused(`${fullName} has students.`);
}

const namesIn = (section: Section) =>
  subjectsIn(section).map((subject) => asTaught({ section, subject }).name);

/** Its students learn it from now on. */
function addFor(
  { staff }: Institute,
  course: Course,
  sections: Section[] | undefined,
  { name, type, creditHours, weeklyClasses, hasExams }: SubjectDetails,
) {
  const subject = addSubject(course, name, staff);
  // The sections have to be assigned before sectionsWith is asked, because its answer decides
  // whose students get the subject. They are undefined when it was created for a whole course.
  Object.assign(subject, { type, creditHours, weeklyClasses, hasExams, sections });
  for (const { students } of sectionsWith(subject)) {
    for (const student of students) student.subjects.push(subject);
  }
}

/** Takes over from another section what this one lacks: "1" all, "2" subjects, "3" electives. */
function copySetUp(
  institute: Institute,
  section: Section,
  { all_batch_ids, duplicate_options }: Call['fields'],
) {
  const source = institute.section(all_batch_ids);
  if (duplicate_options !== '3') {
    // Names are compared as taught in each section, so what this one already has under the same
    // name isn't added again.
    const known = namesIn(section);
    for (const subject of subjectsIn(source)) {
      const details = asTaught({ section: source, subject });
      // Electives are passed over here because copyElectives handles them at the end.
      if (subject.isElective || known.includes(details.name)) continue;
      // Adds a subject limited to this section instead of extending the sections of the source's
      // subject.
      addFor(institute, section.course, [section], details);
    }
  }
  // Any option other than "2" and "3" gets both parts.
  if (duplicate_options !== '2') copyElectives(institute, section, source);
}
