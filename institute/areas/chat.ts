/*
 * Offers people to chat with, lists a user's chats and stores new messages. The settings name for
 * each role the kinds of people it may write to; a kind and a section then lead to a list of
 * people, and a chosen person's id to the messages between the two. All messages sit in one list
 * in the institute's records. The reading calls rely on its being in order of sending, which
 * posting keeps by adding at the end.
 */
import type { PersonType } from '../../src/services/chat-provider.ts';
import { type Call, Refused, answers } from '../answers.ts';
import { type Chat, makeChats } from '../model/chats.ts';
import { type Section, asTaught, subjectsIn } from '../model/classes.ts';
import { timeText } from '../model/dates.ts';
import type { Institute } from '../model/institute.ts';
import { notify } from '../model/notifications.ts';
import type { Person, Role } from '../model/people.ts';
import { peopleOf } from './section-people.ts';

/**
 * The letters tie three places together: the strings in rights, the keys of lists in getStuChatUrl
 * and the user_type that the app sends.
 */
const typeNames: [type: PersonType, name: string][] = [
  ['S', 'Students'],
  ['P', 'Parents'],
  ['T', 'Teachers'],
  ['A', 'Administrators'],
];
const roleNames: Record<Role, string> = {
  Student: 'Student',
  Parent: 'Parent',
  Employee: 'Teacher',
  Admin: 'Administrator',
  'Online Admission': 'Applicant',
};

/** Whom each role may write to, and of whom it sees every section. Applicants only answer. */
const rights: [role: Role, types: string, allBatches: string][] = [
  ['Student', 'STA', ''],
  ['Parent', 'PTA', ''],
  ['Employee', 'SPTA', 'P'],
  ['Admin', 'SPTA', 'SP'],
];
const enabled = (isEnabled: boolean) => (isEnabled ? 'enabled' : 'disabled');

/** Chats between two people. */
export default answers({
  // Describes every role in rights, not just the user's own. For 'Student' the string 'STA'
  // enables S, T and A and leaves P disabled.
  getChatConfigrutionUrl: ({ institute, user, fields }) => ({
    batch_id: sectionOf(institute, user, fields.student_id).id,
    config_list: rights.map(([user_type, types, allBatches]) => ({
      user_type,
      types: typeNames.map(([value, name]) => ({
        value,
        name,
        status: enabled(types.includes(value)),
      })),
      student_all_batches: enabled(allBatches.includes('S')),
      parent_all_batches: enabled(allBatches.includes('P')),
    })),
  }),

  getBatchUrl: ({ institute }) => ({
    batches: institute.sections.map(({ id, name, course }) => ({
      id,
      course: course.name,
      batch: name,
    })),
  }),

  getStuChatUrl({ institute, user, fields }) {
    const section = institute.section(fields.batch_id);
    const { students, parents, teachers } = peopleOf(institute, section);
    // Employees and administrators choose from the whole staff, everybody else from the teachers
    // of this section.
    const seesAll = user.role === 'Employee' || user.role === 'Admin';
    const lists: Record<string, Person[] | undefined> = {
      S: students,
      P: parents,
      T: seesAll ? institute.employees : teachers,
      A: institute.people.of('Admin'),
    };
    // An unknown type gives an empty list, as does one that holds nobody but the user, and both
    // end in the refusal.
    const others = (lists[fields.user_type] ?? []).filter((person) => person !== user);
    if (!others.length) throw new Refused('There is nobody to chat with.');
    return {
      user_details: others.map((person) => ({
        user_id: person.uniqueId,
        name: person.fullName,
        photo: person.photo,
        ...detailsOf(institute, person, section),
      })),
    };
  },

  getChatHistoryUrl({ institute, user }) {
    // A Map keeps a key in its first place even when it is set again, hence the delete below.
    // Messages with A, B and A again leave the order B, A, which is then reversed to A, B.
    const latest = new Map<Person, Chat>();
    for (const chat of institute
      .records(makeChats)
      .filter(({ from, to }) => [from, to].includes(user))) {
      const partner = chat.from === user ? chat.to : chat.from;
      // Whoever wrote last comes first.
      latest.delete(partner);
      latest.set(partner, chat);
    }
    if (!latest.size) throw new Refused('You have no chats yet.');
    return {
      chat_history: [...latest].reverse().map(([partner, { from, to, text, at }]) => ({
        user_id: partner.uniqueId,
        sender_id: from.uniqueId,
        receiver_id: to.uniqueId,
        sender_name: from.fullName,
        receiver_name: to.fullName,
        sender_user_type: roleNames[from.role],
        receiver_user_type: roleNames[to.role],
        message: text,
        date_time: at,
        photo: partner.photo,
      })),
    };
  },

  getIndividualChatUrl({ institute, user, fields }) {
    const people = [user, institute.person(fields.receiver)];
    // Both ends must belong to the pair, so neither person's messages to others show up.
    const chats = institute
      .records(makeChats)
      .filter(({ from, to }) => people.includes(from) && people.includes(to));
    return {
      chat_messages: chats.map(({ id, from, to, text, at }) => ({
        id,
        date: at,
        sender_user_id: from.uniqueId,
        sender_name: from.fullName,
        receiver_user_id: to.uniqueId,
        receiver_name: to.fullName,
        message: text,
      })),
    };
  },

  getChatPostUrl({ institute, user, fields }) {
    const chats = institute.records(makeChats);
    const to = institute.person(fields.receiver);
    // The id follows from the length, so it is unique as long as no message is taken out of the
    // list.
    chats.push({ id: chats.length + 1, from: user, to, text: fields.message, at: timeText() });
    notify(institute, [to], { type: 19, title: 'Chat', message: `${user.fullName} wrote to you` });
  },
});

/** Whose people somebody finds first; a parent those of this child. */
function sectionOf(institute: Institute, user: Call['user'], childId: string): Section {
  if (user?.role === 'Student') return user.section;
  if (user?.role === 'Parent') return institute.student(childId).section;
  // An employee without a section falls through to the institute's first one, as do administrators
  // and calls without a user.
  return (user?.role === 'Employee' && institute.sectionsOf(user)[0]) || institute.sections[0];
}

function detailsOf(institute: Institute, person: Person, section: Section) {
  if (person.role === 'Student') return { designation: section.fullName };
  if (person.role === 'Parent') {
    return {
      designation: `Parent of ${person.children.map((child) => child.firstName).join(', ')}`,
    };
  }
  if (person.role !== 'Employee') return { designation: roleNames[person.role] };
  // Only what this person teaches in the given section is named; a colleague who teaches nothing
  // there gets an empty subject.
  const names = subjectsIn(section)
    .filter(({ teacher }) => teacher === person)
    .map((subject) => asTaught({ section, subject }).name);
  return { designation: person.designation, subject: names.join(', ') };
}
