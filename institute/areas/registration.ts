import { answers } from '../answers.ts';
import {
  type Application,
  makeApplicantCount,
  makeApplications,
  openCourses,
} from '../model/applications.ts';
import type { Course } from '../model/classes.ts';
import { day } from '../model/dates.ts';
import { answersIn, countries, field, named, readable, yesOrNo } from '../model/described-form.ts';
import type { Institute } from '../model/institute.ts';
import { applicationNews } from '../model/news.ts';
import { notify } from '../model/notifications.ts';
import { publishOptions } from '../model/option-lists.ts';
import type { Person } from '../model/people.ts';
import { byId } from '../model/records.ts';

/** A child for whom somebody wants a place. */
export interface Registration {
  id: string;
  from: Person;
  /** By the names of the form's fields. */
  answers: Record<string, string>;
  /** Its last screen has come. */
  isComplete: boolean;
}

/** The latest last. */
export const makeRegistrations = (): Registration[] => [];

/** The form with which a child is registered. */
export default answers({
  getregistrationBasicInfoUrl: ({ institute, ids }) => ({
    field_info: describe(institute, institute.person(ids.user)),
  }),

  async getregSubmitBasicInfoUrl(call) {
    const { institute, ids, fields } = call;
    const registrations = institute.records(makeRegistrations);
    let registration = registrations.find(({ id }) => id === fields.online_applicant_id);
    const answers = { ...registration?.answers, ...(await answersIn(call)) };
    // The first screen asks for it: later nobody could go back and choose.
    const course = byId(openCourses(institute), answers.stu_master_course_id, 'Choose a class.');
    if (!registration) {
      const id = String(++institute.records(makeApplicantCount).latest);
      registration = { id, from: institute.person(ids.user), answers, isComplete: false };
      registrations.push(registration);
    }
    registration.answers = answers;
    if (fields.is_apply === '3') complete(institute, registration, course);
    return {
      message: registration.isComplete ? 'The registration has arrived.' : '',
      online_applicant_id: registration.id,
    };
  },
});

/** The office is told, and finds it among the new enquiries. */
function complete(institute: Institute, registration: Registration, course: Course) {
  if (registration.isComplete) return;
  registration.isComplete = true;
  const { answers, from } = registration;
  const { stu_first_name, stu_last_name } = answers;
  const application: Application = {
    id: Number(registration.id),
    number: `WF${registration.id}`,
    childName: `${stu_first_name} ${stu_last_name}`,
    section: course.sections[0],
    type: 'WF',
    date: day(),
    stage: 'pending_enquiries',
    guardianName: answers.guardian_name,
    from,
    answers,
    form: readable(describe(institute, from), answers, {
      stu_master_course_id: classes(institute),
    }),
  };
  institute.records(makeApplications).unshift(application);
  notify(institute, ...applicationNews(institute, application, 'applies for a place'));
}

const classes = (institute: Institute) =>
  openCourses(institute).map(({ id, name }) => ({ id: String(id), name }));

const required = 'yes';

function describe(institute: Institute, user: Person) {
  return [
    {
      tab_heading: 'Child',
      fields: [
        field('name', 'stu_first_name', 'First name', { required }),
        field('name', 'stu_last_name', 'Last name', { required, value: user.lastName }),
        field('day', 'stu_dob', 'Date of birth', { required }),
        field('choice', 'stu_gender', 'Gender', { required, options: named('Female', 'Male') }),
        field('choice', 'stu_master_course_id', 'Class', {
          required,
          option_url: publishOptions(institute, 'classes', classes(institute)),
        }),
        field('list', 'stu_language', 'First language', {
          options: named('English', 'Hindi', 'Kannada', 'Telugu'),
        }),
      ],
    },
    {
      tab_heading: 'Family',
      fields: [
        field('text', 'guardian_name', 'Guardian', {
          required,
          value: user.lastName && user.fullName,
        }),
        field('mobile', 'guardian_mobile', 'Mobile number', {
          required,
          option_url: countries(institute),
        }),
        field('email', 'guardian_email', 'Email address', { value: user.email }),
        field('longText', 'address', 'Address', { required }),
        field('box', 'has_sibling', 'A brother or sister is with us', { options: yesOrNo }),
        field('switch', 'needs_bus', 'Needs the school bus', { options: yesOrNo }),
      ],
    },
    {
      tab_heading: 'Documents',
      fields: [
        field('text', 'stu_enquirer_documents_id_number', 'ID number', { required }),
        field('note', 'previous_school', 'Previous school'),
        field('file', 'birth_certificate', 'Birth certificate', { required }),
        field('file', 'child_photo', 'Photo of the child'),
        field('file', 'report_card', 'Last report card'),
      ],
    },
  ];
}
