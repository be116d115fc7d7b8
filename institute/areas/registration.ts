import { answers } from '../answers.ts';
import { makeApplications } from '../model/applications.ts';
import { day } from '../model/dates.ts';
import { answersIn, countries, field, named, readable, yesOrNo } from '../model/described-form.ts';
import type { Institute } from '../model/institute.ts';
import { publishOptions } from '../model/option-lists.ts';
import type { Person } from '../model/people.ts';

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
    if (!registration) {
      const id = String(7001 + registrations.length);
      registration = { id, from: institute.person(ids.user), answers: {}, isComplete: false };
      registrations.push(registration);
    }
    Object.assign(registration.answers, await answersIn(call));
    if (fields.is_apply === '3') complete(institute, registration);
    return {
      message: registration.isComplete ? 'The registration has arrived.' : '',
      online_applicant_id: registration.id,
    };
  },
});

/** The office finds it among the new enquiries. */
function complete(institute: Institute, registration: Registration) {
  if (registration.isComplete) return;
  registration.isComplete = true;
  const { answers, from } = registration;
  const { stu_first_name, stu_last_name, stu_master_course_id } = answers;
  institute.records(makeApplications).unshift({
    id: Number(registration.id),
    number: `WF${registration.id}`,
    childName: `${stu_first_name} ${stu_last_name}`,
    section: institute.course(stu_master_course_id).sections[0],
    type: 'WF',
    date: day(),
    stage: 'pending_enquiries',
    guardianName: answers.guardian_name,
    from,
    answers,
    form: readable(describe(institute, from), answers, {
      stu_master_course_id: classes(institute),
    }),
  });
}

const classes = ({ courses }: Institute) =>
  courses.map(({ id, name }) => ({ id: String(id), name }));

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
        field('text', 'guardian_name', 'Guardian', { required, value: user.fullName }),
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
