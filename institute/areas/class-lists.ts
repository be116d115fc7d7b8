/*
 * Lists classes and sections in the differing shapes that the areas of the app expect. Some calls
 * give every class of the institute, others only those of the user, which taughtBy finds: a
 * student's own section or the sections of an employee. classTree adds the subjects taught there,
 * and one call derives a student's present and previous class from their places in the lists of
 * years and courses.
 */
import { Refused, answers } from '../answers.ts';
import { type Section, asTaught } from '../model/classes.ts';
import type { Institute } from '../model/institute.ts';
import type { Person } from '../model/people.ts';

/** The institute's classes, as lists of many areas offer them. */
export default answers({
  getClassesUrl: ({ institute }) => ({
    data: institute.sections.map(({ id, name, course }) => ({
      course_id: String(course.id),
      course_name: course.name,
      batch_id: String(id),
      batch_name: name,
    })),
  }),

  adminBatchListGetUrl: ({ institute }) => ({
    data: institute.courses.map(({ id, name, sections }) => ({
      course_id: String(id),
      course_name: name,
      // The name of the section, in spite of the word.
      batch_list: sections.map(({ id, name }) => ({ batch_id: String(id), course_name: name })),
    })),
  }),

  getbatch: ({ institute }) => ({
    batches_list: institute.sections.map(({ id, fullName }) => ({
      batch_id: String(id),
      batch_name: fullName,
    })),
  }),

  getCourseUrl({ institute, user }) {
    // The dates are those of the enabled year and thus the same for each section.
    const { start, end } = institute.enabledYear;
    return {
      active_class_details: taughtBy(institute, user).map((section) => ({
        batch_id: String(section.id),
        course: section.course.name,
        batch: section.name,
        start_date: start,
        end_date: end,
        class_teacher: section.classTeacher?.fullName ?? '',
      })),
    };
  },

  getEmployeeCourseListUrl: ({ institute, user }) => ({
    batches: taughtBy(institute, user).map(({ id, name, course }) => ({
      id: String(id),
      course_name: course.name,
      batch: name,
    })),
  }),

  getEmployeeSectionwiseUrl: ({ institute, user }) => ({
    active_class_details: taughtBy(institute, user).map(({ id, name, course }) => ({
      batch_id: String(id),
      course_name: course.name,
      batch: name,
    })),
  }),

  createAssignmentBatchListUrl: ({ institute, user }) => classTree(institute, user),

  /** The present class comes first. */
  getClassUrl({ institute, ids }) {
    const { section } = institute.student(ids.student);
    const current = institute.years.findIndex(({ isCurrent }) => isCurrent);
    const place = institute.courses.indexOf(section.course);
    // Goes back one place in both lists, so years and courses must be in ascending order. A
    // student in the third course during the second year, places 2 and 1, gets the course at 1
    // with the year at 0. For the first course the place is -1, which yields undefined and is
    // filtered out below.
    const placements = [
      { year: institute.years[current], course: institute.courses[place], status: 'Studying' },
      {
        year: institute.years[current - 1],
        course: institute.courses[place - 1],
        status: 'Passed',
      },
    ];
    return {
      data: placements
        // Nobody was here before the youngest class.
        .filter(({ course }) => course)
        .map(({ year, course, status }) => ({
          academic_yr_id: String(year.id),
          academic_yr: year.name,
          course_name: course.name,
          batch_name: section.name,
          status,
        })),
    };
  },
});

/** Students write messages to people of their own section. */
function taughtBy(institute: Institute, user: Person) {
  if (user.role === 'Student') return [user.section];
  const sections = institute.sectionsOf(institute.employee(user.uniqueId));
  // Callers can count on at least one section, as an employee without any is refused here.
  if (!sections.length) throw new Refused('You have no class.');
  return sections;
}

/** The classes that an employee teaches, with sections and the subjects there. */
export function classTree(institute: Institute, user: Person) {
  const taught = taughtBy(institute, user);
  // Sections that share a course are gathered under it. Somebody teaching two sections of one
  // course and one of another gets two classes, in the order in which they first appear.
  const courses = [...new Set(taught.map(({ course }) => course))];
  // Names come through asTaught, since a subject is described per section.
  const describe = (section: Section) => ({
    id: section.id,
    name: section.name,
    subject: institute
      .subjectsOf(institute.employee(user.uniqueId), section)
      .map((subject) => ({ id: subject.id, name: asTaught({ section, subject }).name })),
  });
  return {
    course: {
      class: courses.map((course) => ({
        id: course.id,
        course_name: course.name,
        section: taught.filter((section) => section.course === course).map(describe),
      })),
    },
  };
}
