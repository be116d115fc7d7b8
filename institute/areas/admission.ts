/*
 * Takes an application for a place from the family's first step to the office's answer, on one
 * shared list of application records. A registration without a code is approved as an enquiry, and
 * then the family applies. The other way begins with a mobile number: the code sent to it opens an
 * empty application, which the family fills with child and class, pays for and completes with the
 * form. The stage of the application decides which step may follow, and a change of stage is
 * followed by a notification. The payment report and the profiles read the same records.
 */
import { html } from 'hono/html';
import type { ApplicantList } from '../../src/services/admin-dashboard/admission.ts';
import { type Call, Refused, answers } from '../answers.ts';
import {
  type Application,
  admissionFee,
  admissionFees,
  applicationFee,
  makeApplicantCount,
  makeApplications,
  openCourses,
  stages,
} from '../model/applications.ts';
import { sendCode, takeCode } from '../model/codes.ts';
import { day } from '../model/dates.ts';
import { answersIn, field, readable } from '../model/described-form.ts';
import { rupees } from '../model/fees.ts';
import type { Institute } from '../model/institute.ts';
import { applicationNews, decisionNews } from '../model/news.ts';
import { forget, notify } from '../model/notifications.ts';
import type { Person } from '../model/people.ts';
import { byId, some } from '../model/records.ts';
import { webPage } from '../web-pages.ts';

/** The last mobile number that each family has asked a code for. */
export const makeNumbers = () => new Map<Person, string>();

/** How a family applies for a place, and how the office answers. */
export default answers({
  // The registrations of a family

  getOnlineAdmissionStatusUrl({ institute, user }) {
    // Applications that carry a code began with a mobile number; `getParentOnlineAdmissionUrl`
    // lists those.
    const own = some(ofFamily(institute, user).filter(({ code }) => !code));
    return {
      admission_status: own.map(({ id, childName, guardianName }) => ({
        applicant_id: id,
        applicant_name: childName,
        guardian_name: guardianName,
      })),
    };
  },

  getOnlineAdmissionStatusDetailsUrl: ({ institute, ids }) => ({
    student_status: statusOf(found(institute, ids.applicant)),
  }),

  // One request with two meanings, told apart by the stage. After an approved enquiry it applies
  // for the place (`approved_enquiries` to `pending_applicants`); after an offer it accepts it
  // (`approved_applicants` to `admission`). A repeated acceptance is refused, because the first
  // has moved the stage on.
  getParentApprovalApiUrl({ institute, ids }) {
    const application = found(institute, ids.applicant);
    if (application.stage === 'approved_enquiries') {
      move(application, 'pending_applicants');
      // `??=` fills in `false` where nothing is noted yet and leaves a fee that is already paid as
      // it is.
      application.isPaid ??= false;
      notify(institute, ...applicationNews(institute, application, 'applies for a place'));
      return { message: 'You have applied for the place.' };
    }
    if (application.stage !== 'approved_applicants') throw new Refused('There is no offer now.');
    move(application, 'admission');
    application.isAdmissionPaid = false;
    notify(institute, ...applicationNews(institute, application, 'takes the place'));
    return { message: 'The place is yours.' };
  },

  // An offer can be declined just as long as it stands: once accepted or declined, the stage is
  // another and the request is refused.
  getParentDisApprovalApiUrl({ institute, ids }) {
    const application = found(institute, ids.applicant);
    if (application.stage !== 'approved_applicants') throw new Refused('There is no offer now.');
    move(application, 'rejected_applicants');
    notify(institute, ...applicationNews(institute, application, 'declines the place'));
    return { message: 'You have declined the place.' };
  },

  // Applications that begin with a mobile number

  getParentOnlineAdmissionUrl({ institute, user }) {
    // Between `getCorrectOtpUrl` and `getRegistrationSubmitUrl` an application has a code but no
    // child's name. Such a one is left out here, as there is nothing to show for it.
    const own = some(ofFamily(institute, user).filter(({ code, childName }) => code && childName));
    return {
      pending_applications: own.map(({ id, childName, section }) => ({
        online_applicant_id: id,
        student_name: childName,
        class: section.course.name,
      })),
    };
  },

  getAdmissionStatusUrl({ institute, ids }) {
    const status = statusOf(found(institute, ids.applicant));
    // Its screen shows interviews, but of the rest only what is pending.
    const refusal = { interview_type: 'Application', interview_status: status.application };
    // `statusOf` builds a new list for each call, so the push does not touch the application. For
    // a rejected one that list is still empty, and the refusal becomes its single entry.
    if (status.applicant === 'Rejected') status.interview.push(refusal);
    return { student_status: status };
  },

  getOtpGenerateUrl({ institute, user, fields }) {
    // Seven to twelve digits and nothing else: "9876543" passes, while a plus sign, a space or a
    // sixth digit as the last is refused.
    if (!/^\d{7,12}$/.test(fields.mobile)) throw new Refused('This is no mobile number.');
    // The number has to be kept, since `getCorrectOtpUrl` is sent the code and looks the number up
    // here. A second request replaces the first number, so a code is then checked against the
    // newer one.
    institute.records(makeNumbers).set(user, fields.mobile);
    sendCode(institute, fields.mobile);
    return { message: 'A code is on its way.' };
  },

  // Exchanges a right code for a new, nearly empty application. The code stays on it as `code`, by
  // which `byCode` finds it again in the later steps. Section and stage are provisional:
  // registration sets the section, and the form moves the stage.
  getCorrectOtpUrl({ institute, user, fields }) {
    const mobile = institute.records(makeNumbers).get(user) ?? '';
    if (!takeCode(institute, mobile, fields.otp)) throw new Refused('This code is not right.');
    const applications = institute.records(makeApplications);
    // The counter is raised first and then read: after 41 the new application gets 42.
    const id = ++institute.records(makeApplicantCount).latest;
    // New applications go to the front. `byCode` takes the first match, so if a family has two
    // applications with the same code, it gets the newer.
    applications.unshift({
      id,
      number: '',
      childName: '',
      guardianName: '',
      section: institute.sections[0],
      type: 'WF',
      date: day(),
      stage: 'pending_enquiries',
      from: user,
      code: fields.otp,
    });
    return { online_applicant_id: id };
  },

  getRegistrationSubmitUrl({ institute, user, fields }) {
    const application = byCode(institute, user, fields.otp);
    // The class is looked up before the first change, so a wrong choice leaves the application as
    // it was.
    const course = byId(openCourses(institute), fields.class, 'Choose a class.');
    application.guardianName = fields.guardian_name;
    application.childName = fields.applicant_name;
    // Takes the first section of the chosen course in place of the provisional one. The course
    // must have at least one section.
    [application.section] = course.sections;
    return { message: 'Please pay the fee now.' };
  },

  // Shows the payment page and also takes the payment. The form names neither address nor method,
  // so the browser sends it back to this same page with `pay=1` in the query.
  getPayOnlineFeeUrl({ institute, ids, query }) {
    const application = found(institute, ids.application);
    if (query.pay) application.isPaid = true;
    // Read after the payment is noted, so that the page answers the click with the thanks and not
    // with the button again.
    const { childName, isPaid } = application;
    return webPage(institute, {
      title: isPaid ? 'Paid. Thank you!' : 'Admission fee payment',
      rows: [
        ['Child', childName],
        ['Fee', `${applicationFee.amount} rupees`],
      ],
      more: isPaid
        ? html`<p>You can close this page.</p>`
        : html`<form><button name="pay" value="1">Pay now</button></form>`,
    });
  },

  // Without a refusal the fee is paid; there is nothing else to answer.
  getPaymentStatusUrl({ institute, user, ids }) {
    if (!byCode(institute, user, ids.code).isPaid) throw new Refused('The fee is still due.');
  },

  getDynamicAdmissionFormFieldsUrl: () => ({ field_info: admissionForm }),
  getStudCategoryUrl: () => ({
    student_category: categories.map(({ id, name }) => ({
      stu_category_id: id,
      stu_category_name: name,
    })),
  }),
  getStudTitleUrl: () => ({ data: titles }),
  getStudGenderUrl: () => ({ gender: genders }),
  getReligionUrl: () => ({ religion: religions }),
  onlineAdmissionGetClassUrl: ({ institute }) => ({ class: classes(institute) }),
  getPlaceUrl: () => ({ country: places }),

  async getOnlineAdmissionFormSubmitUrl(call) {
    const { institute, user, fields, files } = call;
    const application = byCode(institute, user, fields.otp);
    // It may come once more when the answer was lost.
    const isDecided = application.answers && application.stage !== 'pending_applicants';
    // Before the first form there are no `answers`, so the first one passes. A repeat passes while
    // the stage is still `pending_applicants` and then replaces the earlier answers; after a
    // decision it would overwrite what the office has judged.
    if (isDecided) throw new Refused('This was decided before.');
    // The photo is checked by hand because `admissionForm` has no field for it.
    if (!files.some(([name]) => name === 'stu_photo')) throw new Refused('The photo is missing.');
    // The raw answers come first, as the readable form is made from them. The refusals above stand
    // before this, so a refused form changes nothing on the application.
    application.answers = await answersIn(call);
    application.form = readable(admissionForm, application.answers, listsOf(institute));
    // Derived from the id, so a form that is sent twice keeps its number: id 42 gives "WF42" both
    // times.
    application.number = `WF${application.id}`;
    move(application, 'pending_applicants');
    notify(institute, ...applicationNews(institute, application, 'has sent the admission form'));
    return { online_application_number: application.number };
  },

  // What the office decides

  Approvedenquires: (call) => decide(call, 'pending_enquiries', 'approved_enquiries'),
  Rejectedenquires: (call) => decide(call, 'pending_enquiries', 'rejected_enquiries'),
  Approvedapplicant: (call) => decide(call, 'pending_applicants', 'approved_applicants'),
  Rejectedapplicant: (call) => decide(call, 'pending_applicants', 'rejected_applicants'),
  // These two leave the stage as it is and note the answer in `wish`.
  Approvedcourse: (call) => grant(call, 'course_changed_applicants'),
  CancelRequest: (call) => grant(call, 'cancel_request_applicants'),

  Profileenquiry: profile,
  Profileapplicant: profile,

  // Lists payments, not applications: whoever has paid two of the fees gets two rows. With fees of
  // 500 and 2000 such an application would add 2500 to the total. The date, in the filter as in
  // the rows, is that of the application. An empty field does not narrow the report.
  onlinemanagereport({ institute, fields }) {
    const { date, online_application_type, category_type } = fields;
    const found = institute
      .records(makeApplications)
      .filter((application) => !date || application.date === date)
      .filter(({ type }) => !online_application_type || type === online_application_type);
    const paid = some(
      admissionFees
        .filter(({ name }) => !category_type || name === category_type)
        .flatMap((fee) => found.filter(fee.isPaid).map((application) => ({ application, fee }))),
    );
    return {
      total_amount: rupees(paid.reduce((total, { fee }) => total + fee.amount, 0)),
      payment_report: paid.map(({ application, fee }) => ({
        admission_number: `ADM${application.id}`,
        student_name: application.childName,
        course_name: application.section.course.name,
        online_application_number: application.number,
        online_application_type: application.type,
        payment_type: 'Online payment',
        amount: rupees(fee.amount),
        date: application.date,
        created_by: 'Website',
        categories: [{ fee_particular_name: fee.name }],
      })),
    };
  },
});

type Asked = Pick<Call, 'institute' | 'fields'>;

/**
 * Compares the person itself, not an id, so `family` must be the same object that was stored in
 * `from`.
 */
const ofFamily = (institute: Institute, family: Person) =>
  institute.records(makeApplications).filter(({ from }) => from === family);

const found = (institute: Institute, id: string | undefined) =>
  byId(institute.records(makeApplications), id, 'There is no such application.');

/**
 * Searches among the family's own applications, so the code of another family finds nothing. The
 * steps after the code was taken begin here.
 */
function byCode(institute: Institute, family: Person, code: string) {
  const application = ofFamily(institute, family).find((one) => one.code === code);
  if (!application) throw new Refused('Ask for a new code, please.');
  return application;
}

/**
 * Checks nothing itself: the caller must first make sure that the present stage allows the step.
 */
function move(application: Application, stage: ApplicantList) {
  application.stage = stage;
}

/**
 * Moves an application from one given stage to another, for the four decisions of the office. If
 * it is no longer in `from`, say after a second click, it is refused before anything changes, and
 * the family is not told twice. The message goes by the start of the target: `approved_enquiries`
 * begins with "app" and reads "approved", the other targets read "rejected".
 */
function decide({ institute, fields }: Asked, from: ApplicantList, to: ApplicantList) {
  const application = found(institute, fields.online_applicant_id);
  if (application.stage !== from) throw new Refused('This was decided before.');
  move(application, to);
  tellFamily(institute, application);
  return {
    message: `${application.childName} is ${to.startsWith('app') ? 'approved' : 'rejected'}.`,
  };
}

/** Answers what an applicant has asked for. */
function grant({ institute, fields }: Asked, stage: ApplicantList) {
  const application = found(institute, fields.online_applicant_id);
  // The stage does not change when a request is answered, so it cannot show that this has
  // happened. A `wish` that is set does.
  if (application.stage !== stage || application.wish)
    throw new Refused('This was decided before.');
  // The status "2" approves; another value rejects.
  application.wish = fields.status === '2' ? 'Request Approved' : 'Request Rejected';
  tellFamily(institute, application);
  return { message: 'The family is told.' };
}

/**
 * `decisionNews` is given nothing but the application, so the new stage or `wish` must be written
 * before this is called.
 */
function tellFamily(institute: Institute, application: Application) {
  forget(institute, application);
  notify(institute, ...decisionNews(application));
}

/**
 * Derives what the family sees from stage, code and fees. In `approved_applicants` the interview
 * is passed, the buttons to approve and disapprove appear, and `applicant` is still "pending". In
 * `approved_enquiries` the apply button appears, though not with a code, as such an application
 * goes on by its form. The buttons must fit the stages that `getParentApprovalApiUrl` and
 * `getParentDisApprovalApiUrl` accept.
 */
function statusOf(application: Application) {
  const { id, number, stage, code } = application;
  const isOffered = stage === 'approved_applicants';
  const isIn = stage === 'admission' || stage === 'final_admission';
  return {
    applicant_id: id,
    application_number: number || null,
    application: stages[stage],
    entrance_exam_fee: applicationFee.isPaid(application) ? 'Paid' : 'Due',
    interview: isOffered || isIn ? [{ interview_type: 'Talk', interview_status: 'Passed' }] : [],
    show_approve_button: isOffered ? 'Yes' : 'No',
    show_disapprove_button: isOffered ? 'Yes' : 'No',
    show_apply_button: stage === 'approved_enquiries' && !code ? 'Yes' : 'No',
    reservation_fee: admissionFee.isPaid(application) ? 'Paid' : 'Due',
    applicant: stage.startsWith('rejected') ? 'Rejected' : isIn ? 'Admitted' : 'pending',
    file_uploaded: application.answers ? 'Yes' : 'No',
  };
}

/**
 * Serves enquiries and applicants alike. Before the form has been sent, `form` is missing and the
 * profile has just its first block; later the blocks of the form follow it. This has to stay a
 * function declaration: the handlers above refer to it while the module loads, when a `const` down
 * here would not be set yet.
 */
function profile({ institute, fields }: Asked) {
  const application = found(institute, fields.online_applicant_id);
  const { childName, guardianName, section, type, date, number, stage, form = [] } = application;
  const rows = (values: [title: string, value: string][]) =>
    values.map(([title, value]) => ({ title, value }));
  return {
    mstatus: '200',
    profile: [
      {
        heading: 'Application',
        data: rows([
          ['Name', childName],
          ['Class', section.course.name],
          ['Guardian', guardianName],
          ['Application no.', number],
        ]),
      },
      ...form,
    ],
    status: rows([
      ['Form', type === 'EF' ? 'Enquiry form' : 'Full form'],
      ['Sent on', date],
      ['Application', stages[stage]],
      ['Fee', applicationFee.isPaid(application) ? 'Paid' : 'Due'],
    ]),
  };
}

/**
 * The ids are positions counted from 1, so "Miss" is 1 and "Master" is 2. A name put in the middle
 * would shift the ids after it; add new ones at the end.
 */
const listOf = (...names: string[]) => names.map((name, index) => ({ id: index + 1, name }));
const titles = listOf('Miss', 'Master');
const genders = listOf('Female', 'Male');
const religions = listOf('Buddhist', 'Christian', 'Hindu', 'Jain', 'Muslim', 'Sikh', 'Other');
const categories = listOf('General', 'Sports', 'Staff child');
const classes = (institute: Institute) =>
  openCourses(institute).map(({ id, name }) => ({ id, name }));

/**
 * Nested as the app asks for it. `listsOf` flattens states and cities, so a state id must be
 * unique across the countries, and a city id across the states.
 */
const places = [
  {
    country_id: 1,
    country_name: 'India',
    state: [
      {
        state_id: 11,
        state_name: 'Karnataka',
        city: [
          { city_id: 111, city_name: 'Bengaluru' },
          { city_id: 112, city_name: 'Mysuru' },
        ],
      },
      { state_id: 12, state_name: 'Telangana', city: [{ city_id: 121, city_name: 'Hyderabad' }] },
    ],
  },
  {
    country_id: 2,
    country_name: 'Qatar',
    state: [{ state_id: 21, state_name: 'Doha', city: [{ city_id: 211, city_name: 'Doha' }] }],
  },
];

/** What the form lets one choose from, by the names of its fields. */
function listsOf(institute: Institute) {
  // The states of both countries in one list: 11, 12 and 21. The cities below are drawn from it in
  // the same way.
  const states = places.flatMap(({ state }) => state);
  return {
    stu_title: titles,
    stu_gender: genders,
    stu_personal_religion: religions,
    stu_info_category_id: categories,
    stu_master_course_id: classes(institute),
    stu_padd_country: places.map((place) => ({ id: place.country_id, name: place.country_name })),
    stu_padd_state: states.map((state) => ({ id: state.state_id, name: state.state_name })),
    stu_padd_city: states
      .flatMap(({ city }) => city)
      .map((city) => ({ id: city.city_id, name: city.city_name })),
    needs_bus: [
      { id: 101, name: 'Yes' },
      { id: 102, name: 'No' },
    ],
  };
}

/**
 * Named so that `{ required }` is short for `{ required: 'yes' }`.
 */
const required = 'yes';
/**
 * Used twice: sent to the app as the form to fill in, and given to `readable` to turn the answers
 * into text. A new field of choices also needs its list in `listsOf`, under the same name.
 */
const admissionForm = [
  {
    tab_heading: 'Child',
    fields: [
      field('choice', 'stu_title', 'Title'),
      field('name', 'stu_first_name', 'First name', { required }),
      field('day', 'stu_dob', 'Date of birth', { required }),
      field('choice', 'stu_gender', 'Gender', { required }),
      field('choice', 'stu_personal_religion', 'Religion'),
      field('choice', 'stu_info_category_id', 'Category'),
      field('choice', 'stu_master_course_id', 'Class', { required }),
    ],
  },
  {
    tab_heading: 'Address',
    fields: [
      field('longText', 'stu_padd_address', 'Street', { required }),
      field('choice', 'stu_padd_country', 'Country', { required }),
      field('choice', 'stu_padd_state', 'State'),
      field('choice', 'stu_padd_city', 'City'),
      field('text', 'stu_email', 'Email address', { required }),
      field('mobile', 'stu_mobile', 'Mobile number'),
      field('box', 'needs_bus', 'Needs the school bus'),
      field('file', 'birth_certificate', 'Birth certificate'),
    ],
  },
];
