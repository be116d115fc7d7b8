/*
 * Serves the mailboxes of all roles: listing folders, reading replies, writing, drafting,
 * answering and removing. The handlers share the functions further down, and the roles differ
 * mainly in the field names they send and receive. What is written goes through write, which
 * builds a Letter and either stores it as a draft or hands it to send; a stored draft reaches send
 * through sendDraft. New letters and answers both end in tell, which notifies the receivers. Mails
 * are looked up for the side that ownerOf gives for the user, and an empty folder or an unknown id
 * is refused.
 */
import type { AdminMessageGroup } from '../../src/services/admin-message-provider.ts';
import type { MailboxMessage } from '../../src/services/message-provider.ts';
import { type Call, Refused, answers } from '../answers.ts';
import { timeText } from '../model/dates.ts';
import { departmentsOf, designationsOf } from '../model/departments.ts';
import { fileAddress } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import {
  type Folder,
  type Letter,
  type Mail,
  type Owner,
  makeMail,
  nameOf,
  office,
  ownerOf,
} from '../model/mail.ts';
import { notify } from '../model/notifications.ts';
import type { Person, Role } from '../model/people.ts';
import { peopleOf } from './section-people.ts';

type Asked = Pick<Call, 'institute' | 'user' | 'fields' | 'body'> & { user: Person };

/**
 * folderOf is a function declaration and therefore hoisted, so it can be called here, above its
 * own definition. As a const arrow function it would fail while the module loads.
 */
const inbox = folderOf('inbox', 'inbox');
const drafts = folderOf('drafts', 'draft_mail');
/**
 * The trash answers under the key "inbox" as well, and its rows show a sender, not a receiver.
 */
const trash = folderOf('trash', 'inbox');

/** Groups that an administrator writes to, by the place in this list. */
const contactGroups: [name: string, members: (institute: Institute) => Person[]][] = [
  [
    'Class teachers',
    ({ sections }) => [...new Set(sections.flatMap((one) => one.classTeacher ?? []))],
  ],
  [
    'Office and grounds',
    ({ employees }) => employees.filter((one) => !one.designation.includes('Teacher')),
  ],
];

/**
 * The keys are both what adminRolesGetUrl offers and what comes back in "recipients", so a renamed
 * key changes both sides at once.
 */
const roles: Record<string, Role> = {
  Students: 'Student',
  Parents: 'Parent',
  Employees: 'Employee',
  Applicants: 'Online Admission',
};

/** Messages of all roles: everybody reads, answers and deletes in the same mailboxes. */
export default answers({
  getMessageInboxUrl: inbox,
  getEmployeeInboxUrl: inbox,
  getParentInboxUrl: inbox,
  getMessageSendUrl: folderOf('sent', 'sent'),
  getEmpoyeeSendUrl: folderOf('sent', 'sent'),
  getParentSendUrl: folderOf('sent', 'sent_mail'),
  getDraftMessageUrl: drafts,
  getEmployeeDraftUrl: drafts,
  getParentDraftUrl: drafts,
  getTrashMessageUrl: trash,
  getEmployeeTrashUrl: trash,
  getParentTrashMessageUrl: trash,

  // Subject and files come from the letter that began the mail, but text and time from its latest
  // answer, so a row shows how the conversation stands now.
  adminInboxGetUrl({ institute, user }) {
    return {
      inbox_messages: mailsIn(institute, user, 'inbox').map((mail) => ({
        mailbox_id: mail.id,
        sender_name: nameOf(partnerIn(mail)),
        readed: '0',
        subject: mail.letter.subject,
        content: latestIn(mail).text,
        created_at: latestIn(mail).created_at,
        file_link: mail.letter.files,
      })),
    };
  },
  adminSentGetUrl: groupsIn('sent', 'sent_messages'),
  adminDraftGetUrl: groupsIn('drafts', 'draft_messages'),
  adminTrashGetUrl: groupsIn('trash', 'trash_messages'),

  // A mail without a conversation gives undefined replies; only a mail that is not found is
  // refused.
  getMessagereplyUrl: ({ institute, user, ids }) => ({
    replies: find(institute, user, ids.message).conversation?.replies,
  }),
  getParentReplyUrl: ({ institute, user, ids }) => ({
    replies: find(institute, user, ids.mailbox).conversation?.replies,
  }),
  adminReplyGetUrl: ({ institute, user, ids }) => ({
    sent_replies: find(institute, user, ids.mailbox).conversation?.replies,
  }),
  getReplayMessageUrl: answer,
  adminSentMsgPostReplyUrl: answer,

  deleteMessageUrl: remove,
  messageDeleteUrl: remove,

  getDraftUrl: ({ institute, user, ids }) => sendDraft(institute, find(institute, user, ids.draft)),
  adminSendDraftPostReplyUrl: ({ institute, user, fields }) =>
    sendDraft(institute, find(institute, user, fields.mailbox_group_id)),

  // The office is a plain string, so it serves both as the receiver and as the type of the letter.
  getCreateMessageUrl: (call) => write(call, [office], office),
  // The id "1" stands for the office, other ids for a person: "1" and "57" reach the office and
  // person 57.
  getEmployeeCreateMessageUrl(call) {
    const ids = listIn(call.fields, 'receiver');
    const to = ids.map((id) => (id === '1' ? office : call.institute.person(id)));
    return write(call, to, '');
  },

  // Only receivers[0] counts, and further ones are ignored. The check comes first, so that no
  // person is looked up without an id.
  adminIndividualMsgSubmitUrl(call) {
    const [id] = listIn(call.fields, 'receivers');
    if (!id) throw new Refused('Choose who gets the message.');
    const person = call.institute.person(id);
    return write(call, [person], person.fullName);
  },
  // Categories "1" and "2" gather the section's parents and students, and the type becomes the
  // section's name followed by ": parents, students". Somebody found twice is reduced to one
  // receiver in write.
  adminSectionWiseMsgSubmitUrl(call) {
    const categories = listIn(call.fields, 'category');
    if (!categories.length) throw new Refused('Choose who gets the message.');
    const section = call.institute.section(call.fields.batch_id);
    const kinds = peopleOf(call.institute, section);
    const to = categories.flatMap((category): Person[] => kinds[kindOf(category)]);
    return write(call, to, `${section.fullName}: ${categories.map(kindOf).join(', ')}`);
  },
  // The receivers are the chosen contacts, not the whole group. The group only lends its name to
  // the letter, yet an unknown one still refuses the message.
  adminGroupWiseMsgSubmitUrl(call) {
    const to = listIn(call.fields, 'contact_id').map((id) => call.institute.person(id));
    return write(call, to, groupOf(call.fields.contact_group_id)[0]);
  },
  adminRoleWiseMsgSubmitUrl(call) {
    const names = listIn(call.fields, 'recipients');
    const to = names.flatMap((name) => call.institute.people.of(roles[name]));
    return write(call, to, names.join(', '));
  },

  adminRolesGetUrl: () => ({ roles_list: Object.keys(roles).map((role) => ({ role })) }),
  // Ids are places counted from 1; groupOf takes the 1 off again. A group inserted in the middle
  // of contactGroups shifts the ids of those after it.
  adminGetGroupsUrl: () => ({
    contact_groups: contactGroups.map(([group_name], place) => ({ id: place + 1, group_name })),
  }),
  adminGetGroupsContactUrl: ({ institute, ids }) => ({
    contact_list: groupOf(ids.group)[1](institute).map(contact),
  }),
  // Without a category the parents, students and teachers of the section come in one flat list.
  adminGetUserlistUrl({ institute, ids }) {
    const kinds = peopleOf(institute, institute.section(ids.batch));
    const people = ids.category ? kinds[kindOf(ids.category)] : Object.values(kinds).flat();
    return { category_user_list: people.map(contact) };
  },
  // Role "0" asks for departments, and any other value for designations.
  getdepanddes: ({ institute, fields }) => ({
    data: (fields.role === '0' ? departmentsOf : designationsOf)(institute).map(({ id, name }) => ({
      id,
      name,
    })),
  }),
});

const contact = ({ uniqueId, fullName }: Person) => ({ user_id: uniqueId, user_name: fullName });

/** An administrator's categories are not those of the employees' lists. */
function kindOf(category: string) {
  return ({ 1: 'parents', 2: 'students', 3: 'teachers' } as const)[category as '1' | '2' | '3'];
}

function groupOf(id: string) {
  // "2" becomes place 1, the office and grounds. "0", "3" or text that is no number finds nothing
  // and is refused.
  const group = contactGroups[Number(id) - 1];
  if (!group) throw new Refused('Choose a group.');
  return group;
}

/** "receiver[0]", "receiver[1]" and so on. */
function listIn(fields: Record<string, string>, name: string) {
  // Stops at the first place that is missing or empty: with [0], [1] and [3] filled, two values
  // come back. The length of the result is also the next place to look at.
  const values: string[] = [];
  while (fields[`${name}[${values.length}]`]) values.push(fields[`${name}[${values.length}]`]);
  return values;
}

/**
 * Refuses an empty folder, so the callers have at least one mail to show.
 */
function mailsIn(institute: Institute, user: Person, folder: Folder) {
  const mails = institute.records(makeMail).folder(ownerOf(user), folder);
  if (!mails.length) throw new Refused('There are no messages.');
  return mails;
}

function find(institute: Institute, user: Person, id: string) {
  const mail = institute.records(makeMail).find(ownerOf(user), id);
  if (!mail) throw new Refused('This message is not there any more.');
  return mail;
}

/** The other side of a conversation; of what has none, the author. */
function partnerIn({ owner, conversation, letter }: Mail): Owner {
  // Sides are compared by identity, so the owner must be the same object or string that stands in
  // the conversation.
  return conversation?.sides.find((side) => side !== owner) ?? ownerOf(letter.author);
}

/**
 * Until there is a latest entry the letter itself counts, brought into the same shape.
 */
function latestIn({ latest, letter }: Mail) {
  return latest ?? { text: letter.content, created_at: letter.createdAt };
}

/** Where somebody belongs. */
function labelOf(owner: Owner) {
  // The office has to be ruled out first, since it is a string and has no role. A parent is
  // labelled with the section of the first child only.
  if (owner === office) return '';
  if (owner.role === 'Student') return owner.section.fullName;
  if (owner.role === 'Employee') return owner.designation;
  return owner.role === 'Parent' ? owner.children[0].section.fullName : '';
}

/**
 * Builds a handler: the folder selects the mails, and the key names the list in the response.
 * Received folders show the other side of the conversation, the others all receivers joined by
 * commas.
 */
function folderOf<Key extends string>(folder: Folder, key: Key) {
  return ({ institute, user }: Pick<Asked, 'institute' | 'user'>) => {
    const messages = mailsIn(institute, user, folder).map((mail): MailboxMessage => {
      const { subject, files, to } = mail.letter;
      // The batch of a sent mail is filled only for a single receiver, as several may belong to
      // different sections.
      const [first, ...others] = to;
      const isReceived = folder === 'inbox' || folder === 'trash';
      return {
        id: mail.id,
        subject,
        content: latestIn(mail).text,
        created: latestIn(mail).created_at,
        file_link: files,
        ...(isReceived
          ? { sender: nameOf(partnerIn(mail)), batch: labelOf(partnerIn(mail)) }
          : { receiver: to.map(nameOf).join(', '), batch: others.length ? '' : labelOf(first) }),
      };
    });
    return { [key]: messages } as Record<Key, MailboxMessage[]>;
  };
}

/** An administrator sees every recipient's copy. */
function groupsIn<Key extends string>(folder: Folder, key: Key) {
  return ({ institute, user }: Pick<Asked, 'institute' | 'user'>) => {
    const groups = mailsIn(institute, user, folder).map((mail): AdminMessageGroup => {
      const { subject, content, files, createdAt, to, type } = mail.letter;
      const file = files.map(({ file, file_name }) => ({ file_link: file, file_name }));
      // With the key "sent_messages" the receivers stand under "sent_messages_list". The type is
      // the partner's name once there is a conversation, otherwise the type stored with the
      // letter.
      return {
        mailbox_group_id: mail.id,
        type: mail.conversation ? nameOf(partnerIn(mail)) : type,
        subject,
        content,
        created_at: createdAt,
        [`${key}_list`]: to.map((owner) => ({ receiver: nameOf(owner), subject, content, file })),
      };
    });
    return { [key]: groups } as Record<Key, AdminMessageGroup[]>;
  };
}

/**
 * The model stores the answer and returns the side to notify, so only that side is told, not all
 * receivers of the first letter.
 */
function answer({ institute, user, fields }: Asked) {
  const mail = find(institute, user, fields.mailbox_id);
  if (!mail.conversation) throw new Refused('Only messages of the inbox can be answered.');
  tell(institute, [institute.records(makeMail).answer(mail, user, fields.text)], user);
  return { message: 'Your answer was sent.' };
}

/**
 * The ids are arrays and so are read from the body; numbers become strings before the model
 * compares them. The request is refused only if nothing at all was removed.
 */
function remove({ institute, user, fields, body }: Asked) {
  const { mailbox_id, mailbox_group_id } = body as Record<string, (string | number)[] | undefined>;
  const ids = (mailbox_id ?? mailbox_group_id ?? []).map(String);
  const count = institute.records(makeMail).remove(ownerOf(user), ids, fields.trash === '1');
  if (!count) throw new Refused('These messages are not there any more.');
}

/**
 * The common end of all handlers that write. The Set keeps somebody who was gathered twice, such
 * as a parent with two children in a section, from getting two copies. Status "1" sends, and
 * anything else makes a draft.
 */
function write({ institute, user, fields }: Omit<Asked, 'body'>, to: Owner[], type: string) {
  if (!to.length) throw new Refused('Choose who gets the message.');
  const letter: Letter = {
    author: user,
    to: [...new Set(to)],
    type,
    subject: fields.subject,
    content: fields.content,
    createdAt: timeText(),
    files: listIn(fields, 'file').map((name) => ({
      file: fileAddress(institute, 'mail_folder', name),
      file_name: name,
    })),
  };
  if (fields.status === '1') return send(institute, letter);
  institute.records(makeMail).draft(letter);
  return { message: 'Your message waits among the drafts.' };
}

/**
 * The draft is taken before its letter goes out. The letter is copied with a new time, so it
 * carries the moment of sending and not that of drafting.
 */
function sendDraft(institute: Institute, draft: Mail) {
  institute.records(makeMail).take(draft);
  return send(institute, { ...draft.letter, createdAt: timeText() });
}

function send(institute: Institute, letter: Letter) {
  institute.records(makeMail).send(letter);
  tell(institute, letter.to, letter.author);
  return { message: 'Your message was sent.' };
}

/**
 * The office is no person, so all administrators are notified in its place. Type 2 is what the
 * notification counts report as messages.
 */
function tell(institute: Institute, owners: Owner[], author: Person) {
  const people = owners.flatMap((owner) =>
    owner === office ? institute.people.of('Admin') : owner,
  );
  const message = `${author.fullName} wrote to you`;
  notify(institute, people, { type: 2, title: 'New message', message });
}
