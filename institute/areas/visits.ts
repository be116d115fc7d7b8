/*
 * Answers two requests for the log of sign-ins and sign-outs. Both turn the number sent for a role
 * into a `Role`, let `visitsOf` narrow the institute's records by role and section, and then
 * filter once more, by person in the first and by department in the second. Each writes the rest
 * out in field names of its own.
 */
import { answers } from '../answers.ts';
import { departmentsOf } from '../model/departments.ts';
import type { Institute } from '../model/institute.ts';
import type { Person, Role } from '../model/people.ts';
import { some } from '../model/records.ts';
import { makeVisits } from '../model/visits.ts';
import { peopleOf } from './section-people.ts';

const none = 'Nobody has signed in or out.';

/** The log of who signed in and out, as employees and as administrators see it. */
export default answers({
  getParFeedUrl({ institute, fields }) {
    // The place in this list is the number sent less 2: "2" is Student, "5" is Admin. An empty
    // type gives -2, so no role, and everybody is listed.
    const roles: Role[] = ['Student', 'Parent', 'Employee', 'Admin'];
    const visits = visitsOf(institute, roles[Number(fields.type) - 2], fields.batch_id).filter(
      ({ person }) => !fields.selected_user_id || person.uniqueId === fields.selected_user_id,
    );
    return {
      activity_feed_list: some(visits, none).map(({ person, at, isSignOut }) => ({
        user_id: person.uniqueId,
        user_name: person.fullName,
        activity_id: isSignOut ? 2 : 1,
        activity_type: nameOf(isSignOut),
        datetime: at,
        user_role: person.role,
        user_ip_address: addressOf(person),
      })),
    };
  },

  activityFeedUrl({ institute, fields }) {
    // Here 5 is Employee, not Admin as above, so the two tables can't be merged.
    const roles: Record<string, Role | undefined> = { 2: 'Student', 3: 'Parent', 5: 'Employee' };
    const department = departmentsOf(institute).find(({ id }) => id === fields.department_id);
    // Undefined when no department has the id sent; the filter below then keeps everybody.
    const employees: Person[] | undefined = department?.employees;
    const visits = visitsOf(institute, roles[fields.user_type], fields.batch_id).filter(
      ({ person }) => !employees || employees.includes(person),
    );
    // `activity_type` is the number here, but the words in the other answer.
    return {
      activity_feed_list: some(visits, none).map(({ person, at, isSignOut }) => ({
        activity_type: isSignOut ? 2 : 1,
        activity_type_name: nameOf(isSignOut),
        activity_time: at,
        user_role: person.role,
        system_ip: addressOf(person),
      })),
    };
  },
});

/** Without a role those of everybody; with a section those of its people. */
function visitsOf(institute: Institute, role: Role | undefined, sectionId: string) {
  const { students, parents, teachers } = sectionId
    ? peopleOf(institute, institute.section(sectionId))
    : { students: [], parents: [], teachers: [] };
  // Empty without a section, which is why the last filter asks for `sectionId` first.
  const people: Person[] = [...students, ...parents, ...teachers];
  return institute
    .records(makeVisits)
    .filter(({ person }) => !role || person.role === role)
    .filter(({ person }) => !sectionId || people.includes(person));
}

const nameOf = (isSignOut: boolean) => (isSignOut ? 'signed out' : 'signed in');
/**
 * Derived from the record id, so it stays the same for a person: 1000 gives 192.168.3.232.
 */
const addressOf = ({ recordId }: Person) => `192.168.${recordId >> 8}.${recordId % 256}`;
