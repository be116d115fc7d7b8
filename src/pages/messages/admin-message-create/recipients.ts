/*
 * Builds the chains of choices from which an administrator's recipients are picked. In each chain
 * a later choice takes its options from an earlier one, either directly out of the chosen record
 * or by a request that depends on the chosen id. The functions that load something call `inject`,
 * so they have to run in an injection context, such as a field initializer of a component.
 * `groupwise` and `toAll` also return an `open` function, which must be called before their lists
 * are wanted.
 */
import { computed, inject, signal } from '@angular/core';
import { choice, choices, offered } from '../../../components/choice/choice';
import type { Loaded } from '../../../core/loaded';
import {
  AdminMessageProvider,
  type CourseBatchList,
} from '../../../services/admin-message-provider';

// What an administrator's message is addressed with, for each way to write one.

/** A class and one of its sections. */
function sectionOf(courses: Loaded<CourseBatchList>) {
  const course = choice({
    from: courses,
    list: ({ data }) => data,
    option: ({ course_id, course_name }) => ({ value: course_id, label: course_name }),
  });
  // Takes its options from the course chosen above, whose record already contains the sections, so
  // no request is needed.
  const section = choice({
    from: course,
    list: ({ batch_list }) => batch_list,
    // This `course_name` belongs to the batch record, not to the course around it.
    option: ({ batch_id, course_name }) => ({ value: batch_id, label: course_name }),
  });
  return { course, section };
}

/** One person: a parent or a student of a section, or an employee ("3"). */
export function individual(courses: Loaded<CourseBatchList>) {
  // Two chains exist side by side here: course, section and member for parents and students; role,
  // group and employee for employees. `category` decides which of them supplies `receiver`, so a
  // choice left over in the other chain is not used.
  const dmessage = inject(AdminMessageProvider);
  const category = signal('');
  const isEmployee = computed(() => category() === '3');

  const { course, section } = sectionOf(courses);
  const member = choice({
    from: offered({
      // There are no parameters until a section is chosen, nor for employees. A change of section
      // or category gives new ones, and with them another list of members.
      params: () =>
        section.id() && !isEmployee() ? { batch: section.id(), category: category() } : undefined,
      ask: ({ uniqueid, access_token }, { batch, category }) =>
        dmessage.getUserList(uniqueid, batch, category, access_token),
    }),
    list: ({ category_user_list }) => category_user_list,
    option: ({ user_id, user_name }) => ({ value: user_id, label: user_name }),
  });

  /** "0" for departments, "1" for designations. */
  const role = signal('');
  const group = choice({
    from: offered({
      params: role,
      ask: ({ uniqueid, access_token }, role) =>
        dmessage.getrolelist(uniqueid, { user_id: uniqueid, role }, access_token),
    }),
    list: ({ data }) => data,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  const employee = choice({
    from: offered({
      // The role goes along with the id because the id alone does not tell a department from a
      // designation.
      params: () => (group.id() ? { id: group.id(), role: role() } : undefined),
      ask: ({ uniqueid: user_id, access_token }, { id, role }) => {
        // Fills exactly one of the two fields: role "0" with id "7" gives department "7" and an
        // empty designation, while role "1" gives the reverse.
        const [emp_department_id, emp_designation_id] = role === '0' ? [id, ''] : ['', id];
        const query = { user_id, emp_designation_id, emp_department_id };
        return dmessage.getemployeelist(query, access_token);
      },
    }),
    list: ({ data }) => data,
    option: ({ id, name, profile_photo }) => ({ value: id, label: name, photo: profile_photo }),
  });

  /** Only somebody whom the screen shows. */
  const receiver = computed(() => (isEmployee() ? employee : member).id());
  return { category, isEmployee, course, section, member, role, group, employee, receiver };
}

/** Everybody of the chosen categories in a section. */
export function sectionwise(courses: Loaded<CourseBatchList>) {
  // Calls `sectionOf` afresh, so the course and section chosen here are independent of those in
  // `individual`, though both draw on the same courses.
  return { ...sectionOf(courses), categories: signal<readonly string[]>([]) };
}

/** Some of a contact group. The groups are asked for each time the user turns to them. */
export function groupwise() {
  const dmessage = inject(AdminMessageProvider);
  // False until the user first turns to this mode; the request for groups takes it as its
  // parameter.
  const isOpen = signal(false);
  const groups = offered({
    params: isOpen,
    ask: ({ uniqueid, access_token }) => dmessage.getGroups(uniqueid, access_token),
  });
  const group = choice({
    from: groups,
    list: ({ contact_groups }) => contact_groups,
    option: ({ id, group_name }) => ({ value: id, label: group_name }),
  });
  const contacts = choices({
    from: offered({
      // Follows the chosen group, so that contacts belong to that group.
      params: () => group.id(),
      ask: ({ uniqueid, access_token }, id) =>
        dmessage.getGroupsContact(uniqueid, id, access_token),
    }),
    list: ({ contact_list }) => contact_list,
    option: ({ user_id, user_name }) => ({ value: user_id, label: user_name }),
  });
  const open = () => {
    // Setting the signal matters on the first call only. Later it is true already and changes
    // nothing, which is why the reload is needed to ask again.
    isOpen.set(true);
    groups.reload();
  };
  return { group, contacts, open };
}

/** Everybody of some roles. They too are asked for each time. */
export function toAll() {
  const dmessage = inject(AdminMessageProvider);
  const isOpen = signal(false);
  // The request itself needs neither user nor token; `isOpen` merely governs when it is made.
  const list = offered({ params: isOpen, ask: () => dmessage.getRoles() });
  const roles = choices({
    from: list,
    list: ({ roles_list }) => roles_list,
    option: ({ role }) => ({ value: role, label: role }),
  });
  // Works like `open` in `groupwise`: the signal starts the list, the reload renews it on later
  // visits.
  const open = () => {
    isOpen.set(true);
    list.reload();
  };
  return { roles, open };
}
