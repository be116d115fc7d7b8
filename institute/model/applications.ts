import type { ApplicantList } from '../../src/services/admin-dashboard/admission.ts';
import type { Section } from './classes.ts';
import { day } from './dates.ts';
import type { Institute } from './institute.ts';
import type { AnsweredGroup } from './described-form.ts';
import { Namer } from './names.ts';
import type { Person } from './people.ts';
import { Random } from './random.ts';

/** Somebody asks for a place online. */
export interface Application {
  id: number;
  number: string;
  childName: string;
  section: Section;
  /** Sent with the short form for an enquiry, or with the whole one. */
  type: 'EF' | 'WF';
  date: string;
  stage: ApplicantList;
  guardianName: string;
  /** The family that sees it in the app. */
  from?: Person;
  /** How it was decided, where a wish of the family was. */
  wish?: 'Request Approved' | 'Request Rejected';
  /** What the form brought, by the names of its fields. */
  answers?: Record<string, string>;
  /** The same as the office reads it. */
  form?: AnsweredGroup[];
  /** It began with a mobile number, which this code has proved. */
  code?: string;
  /** Whether the application fee, or the admission fee, was paid, where the stage does not tell. */
  isPaid?: boolean;
  isAdmissionPaid?: boolean;
}

/** What people call them. */
export const stages: Record<ApplicantList, string> = {
  pending_enquiries: 'Enquiry sent',
  approved_enquiries: 'Enquiry approved',
  application: 'Form sent',
  rejected_enquiries: 'Enquiry rejected',
  pending_applicants: 'Applied',
  approved_applicants: 'Approved',
  admission: 'Admitted',
  final_admission: 'Admitted',
  rejected_applicants: 'Rejected',
  course_changed_applicants: 'Asks for another class',
  cancel_request_applicants: 'Asks to cancel',
};

/** The latest number of those who apply in the app, whichever way they come. */
export const makeApplicantCount = () => ({ latest: 7000 });

/** A child gets a place in a section: a class without any takes nobody yet. */
export const openCourses = ({ courses }: Institute) =>
  courses.filter(({ sections }) => sections.length);

/** How many are at each stage at the beginning. */
const atStage = {
  pending_enquiries: 4,
  approved_enquiries: 3,
  application: 2,
  rejected_enquiries: 1,
  pending_applicants: 4,
  approved_applicants: 2,
  admission: 3,
  final_admission: 2,
  rejected_applicants: 1,
  course_changed_applicants: 1,
  cancel_request_applicants: 1,
} satisfies Record<ApplicantList, number>;

const titles = { Male: 'Mr', Female: 'Mrs' };

/** At these, each family of the demo has one: it waits for the institute, or the institute for it. */
const awaited: ApplicantList[] = ['pending_enquiries', 'approved_enquiries', 'approved_applicants'];

export function makeApplications({ sections, people }: Institute): Application[] {
  const families = [people.find('applicant')!, people.find('parent')!];
  const random = new Random('applications');
  const names = new Set<string>();
  const namer = new Namer(random, names);
  const stages = Object.entries(atStage) as [ApplicantList, number][];
  return stages
    .flatMap(([stage, count]) => Array<ApplicantList>(count).fill(stage))
    .map((stage, index, all) => {
      const from = awaited.includes(stage) ? families[index - all.indexOf(stage)] : undefined;
      const community = namer.community(from?.lastName);
      const gender = random.pick(['Female', 'Male'] as const);
      const child = namer.child(community, gender, from?.lastName ?? namer.familyName(community));
      const childName = `${child.firstName} ${child.lastName}`;
      names.add(childName);
      const title = from ? titles[from.gender] : random.pick(Object.values(titles));
      const type = random.pick(['EF', 'WF'] as const);
      const id = 6001 + index;
      return {
        id,
        number: `${type}${id}`,
        childName,
        // Most begin with the youngest class.
        section: random.pick(random.chance(0.5) ? sections.slice(0, 2) : sections),
        type,
        date: day(-random.between(0, 20)),
        stage,
        guardianName: `${title} ${child.lastName}`,
        from,
      };
    });
}

/** What families pay on the way to a place. Whoever came so far has paid. */
export const admissionFees = [
  {
    name: 'Application fee',
    amount: 500,
    isPaid: ({ stage, isPaid }: Application) =>
      isPaid ?? !['pending_enquiries', 'approved_enquiries', 'rejected_enquiries'].includes(stage),
    isOpen: ({ stage, isPaid }: Application) =>
      isPaid === false || (stage === 'approved_enquiries' && !isPaid),
  },
  {
    name: 'Admission fee',
    amount: 2000,
    isPaid: ({ stage, isAdmissionPaid }: Application) =>
      isAdmissionPaid ?? ['admission', 'final_admission'].includes(stage),
    isOpen: ({ stage, isAdmissionPaid }: Application) =>
      stage === 'approved_applicants' || isAdmissionPaid === false,
  },
];
export const [applicationFee, admissionFee] = admissionFees;
