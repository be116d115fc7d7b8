import { type Call, Refused, answers } from '../answers.ts';
import { folders } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import type { Employee, Guardian, Person } from '../model/people.ts';
import { noteVisit } from '../model/visits.ts';

/** Naming the institute, signing in and out, and moving between the institutes of a group. */
export default answers({
  getDomain({ institute, fields }) {
    const domain = fields.domain.trim();
    if (!/^[a-z\d]([a-z\d.-]*[a-z\d])?$/i.test(domain)) {
      throw new Refused(
        domain ? `There is no institute called "${domain}".` : 'Enter the name of your institute.',
      );
    }
    const { name, logo, headerImage } = institute.world.institute(domain);
    return { data: { school_name: name, file_logo_link: logo, file_image_link: headerImage } };
  },

  getSchoolList({ institute, fields }) {
    const group = institute.world.groupOf(fields.key);
    if (!group) throw new Refused('There is no group of institutes with this key.');
    return {
      school: 'Velo Schools',
      school_group_logo: group[0].logo,
      school_details: group.map(({ name, domain }, index) => ({
        name,
        url: domain,
        school_id: String(index + 1),
      })),
    };
  },

  getLogin({ institute, fields }) {
    const person = institute.people.find(fields.user_login_id);
    if (person?.password !== fields.user_password) {
      throw new Refused('The user name or the password is wrong.');
    }
    noteVisit(institute, person, false);
    return {
      user_type: person.role,
      unique_id: person.uniqueId,
      access_token: institute.signIn(person, fields.device_id),
      ...profileOf(person, institute),
      ...uploadSettings(institute),
    };
  },

  /** The app brings no token: the user's sessions on that device end. */
  LogoutUrl({ institute, ids, fields }) {
    const person = institute.person(ids.user);
    noteVisit(institute, person, true);
    for (const neighbour of institute.world.neighbours(institute)) {
      neighbour.signOut(person.uniqueId, fields.device_id);
    }
    return { message: 'You are signed out.' };
  },

  getSwitchInstituteDetails: switchInstitute,
  switchInstituteDetails: switchInstitute,
});

/** Asked at the institute where the user wants to go, with a token of any in the group. */
function switchInstitute({
  institute,
  token,
  fields,
}: Pick<Call, 'institute' | 'token' | 'fields'>) {
  const neighbours = institute.world.neighbours(institute);
  const visitor = neighbours.map((neighbour) => neighbour.signedIn(token)).find(Boolean);
  const person = institute.people.find(visitor?.uniqueId);
  if (!person) return { status: '401', message: 'Your session has ended. Please log in again.' };
  if (person.role === 'Employee' && institute.domain.endsWith('east')) {
    return { switching_allowed: 'No', message: `${institute.name} admits its own staff only.` };
  }
  return { switching_allowed: 'Yes', token: institute.signIn(person, fields.device_id) };
}

function profileOf(person: Person, institute: Institute): object {
  const { recordId, photo, fullName } = person;
  switch (person.role) {
    case 'Student':
      return {
        first_name: person.firstName,
        middle_name: '',
        last_name: person.lastName,
        photo,
        stu_master_id: String(recordId),
      };
    case 'Parent':
      return { ...guardian(person), active_students: childrenOf(person) };
    case 'Online Admission':
      return guardian(person);
    case 'Employee':
      return {
        emp_full_name: fullName,
        photo,
        emp_master_id: String(recordId),
        designation: person.designation,
        batch_details: taughtBy(person, institute),
      };
    case 'Admin':
      return { admin_photo: photo };
  }
}

function guardian({ fullName, photo, recordId }: Person) {
  return { guardian_name: fullName, photo, guardian_master_id: String(recordId) };
}

function childrenOf({ children }: Guardian) {
  return children.map((child) => ({
    unique_id: child.uniqueId,
    stu_info_stu_master_id: String(child.recordId),
    stu_first_name: child.firstName,
    stu_full_name: child.fullName,
    stu_photo: child.photo,
  }));
}

function taughtBy(employee: Employee, institute: Institute) {
  return institute.sectionsOf(employee).map((section) => ({
    batch_id: String(section.id),
    course_name: section.course.name,
    batch_name: section.name,
  }));
}

/** Where the app puts files: a bucket for each institute, a folder for each kind of file. */
function uploadSettings({ bucket, world }: Institute) {
  const { accessKey, secretKey } = world.store.keys;
  return {
    bucket,
    accesskey: accessKey,
    secretkey: secretKey,
    accesskey_face_recognition: accessKey,
    secretkey_face_recognition: secretKey,
    ...folders,
  };
}
