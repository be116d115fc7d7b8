/*
 * Keeps the mail of the whole institute in one list, from which folders are filtered by owner. A
 * `Letter` is shared by the author's sent copy and the recipients' copies, while each recipient
 * has a `Conversation` of their own with the author. Answers are pushed into that conversation and
 * bring the other side's copy to the top. `makeMail` fills the list through the same methods, and
 * relies on the newest coming first.
 */
import type { MessageAttachment, MessageReply } from '../../src/services/message-provider.ts';
import { timeText } from './dates.ts';
import { sampleFile } from './files.ts';
import type { Institute } from './institute.ts';
import type { Person } from './people.ts';

/** The administrators share one mailbox. */
export const office = 'Administration';
export type Owner = Person | typeof office;
export type Folder = 'inbox' | 'sent' | 'drafts' | 'trash';

/** A message as it was written, once for all who get it. */
export interface Letter {
  author: Person;
  to: Owner[];
  /** In a word or two, whom it is for; an administrator's lists show it. */
  type: string;
  subject: string;
  content: string;
  createdAt: string;
  files: MessageAttachment[];
}

/** What the author and one of the recipients write to each other: the letter first. */
interface Conversation {
  sides: [Owner, Owner];
  replies: MessageReply[];
}

/** A letter in one folder of somebody's mailbox. */
export interface Mail {
  id: number;
  owner: Owner;
  folder: Folder;
  letter: Letter;
  /** With what lies among the sent ones and the drafts nobody can answer. */
  conversation?: Conversation;
  /** What the other side wrote last. */
  latest?: MessageReply;
}

/**
 * All administrators become the same string, so that `===` finds their shared mails whichever of
 * them is meant.
 */
export const ownerOf = (person: Person): Owner => (person.role === 'Admin' ? office : person);
export const nameOf = (owner: Owner) => (owner === office ? office : owner.fullName);

/** All mailboxes of the institute. */
export class PostOffice {
  /** The latest first. */
  private mails: Mail[] = [];
  private count = 0;

  folder(owner: Owner, folder: Folder) {
    return this.mails.filter((mail) => mail.owner === owner && mail.folder === folder);
  }

  /** What somebody was written since a day, and has not answered. */
  unanswered(since: string) {
    // `latest` is compared by identity with the last reply. After sending, both are the letter's
    // own text, so it waits; once the owner answers, the last reply is theirs while `latest` is
    // unchanged, and the mail drops out. Times are compared as text, so `since` must be written
    // the way `created_at` is.
    return this.mails.filter(
      ({ folder, conversation, latest }) =>
        folder === 'inbox' &&
        latest === conversation?.replies.at(-1) &&
        latest!.created_at >= since,
    );
  }

  find(owner: Owner, id: string) {
    return this.mails.find((mail) => mail.owner === owner && String(mail.id) === id);
  }

  draft(letter: Letter) {
    this.put({ owner: ownerOf(letter.author), folder: 'drafts', letter });
  }

  /**
   * Puts the sent copy first, then one inbox copy for each recipient: a letter to three makes four
   * mails with four ids.
   */
  send(letter: Letter) {
    const owner = ownerOf(letter.author);
    this.put({ owner, folder: 'sent', letter });
    const first = replyOf(letter.author, letter.content, letter.createdAt);
    for (const to of letter.to) {
      // A new array each time, though `first` is shared; with one array for all, recipients would
      // read each other's answers.
      const conversation: Conversation = { sides: [owner, to], replies: [first] };
      this.put({ owner: to, folder: 'inbox', letter, conversation, latest: first });
    }
  }

  /** Returns the other side, which finds the conversation on top of its inbox, even a deleted one. */
  answer({ letter, conversation, owner }: Mail, author: Person, text: string, at = timeText()) {
    // Only mails with a conversation can be answered; a sent one or a draft would throw here.
    const { sides, replies } = conversation!;
    const latest = replyOf(author, text, at);
    replies.push(latest);
    // If a parent writes to a teacher, the sides are [parent, teacher]; when the teacher answers
    // from their copy, the other is the parent.
    const other = sides[0] === owner ? sides[1] : sides[0];
    // Finds nothing when the letter's author gets the first answer, since the sent copy has no
    // conversation, or when the copy was deleted for good. Then a new mail is made.
    const known = this.mails.find(
      (mail) => mail.owner === other && mail.conversation === conversation,
    );
    // The id stays: the other side may have it open, and be writing.
    const mail = known ?? { id: ++this.count, owner: other, letter, conversation };
    const others = this.mails.filter((one) => one !== known);
    // Puts a new object in place of the known one, so a `Mail` fetched earlier is no longer in the
    // list: fetch it again before `take`, which compares by identity.
    this.mails = [{ ...mail, folder: 'inbox', latest }, ...others];
    return other;
  }

  /** What is deleted goes to the trash, and `forGood` from there. */
  remove(owner: Owner, ids: string[], forGood: boolean) {
    const chosen = this.mails.filter((mail) => mail.owner === owner && ids.includes(`${mail.id}`));
    // `chosen` is an array of its own, so `take` may replace `this.mails` during the loop. A mail
    // outside the trash only moves there, even with `forGood`; a second call removes it.
    for (const mail of chosen) {
      if (mail.folder !== 'trash') mail.folder = 'trash';
      else if (forGood) this.take(mail);
    }
    return chosen.length;
  }

  take(mail: Mail) {
    this.mails = this.mails.filter((other) => other !== mail);
  }

  private put(mail: Omit<Mail, 'id'>) {
    this.mails.unshift({ id: ++this.count, ...mail });
  }
}

const replyOf = (author: Person, text: string, created_at: string): MessageReply => ({
  text,
  created_by: author.fullName,
  created_at,
});

interface Seed {
  from: Person;
  to: Owner[];
  daysAgo: number;
  subject: string;
  content: string;
  file?: `${string}.${'pdf' | 'jpg'}`;
  answer?: [from: Person, text: string];
}

/** Everybody begins with something in each folder. */
export function makeMail(institute: Institute) {
  const post = new PostOffice();
  const [student, parent, teacher, admin, applicant] = [
    ...['student', 'parent', 'employee', 'admin', 'applicant'],
  ].map((name) => institute.person(name));

  const write = ({ from: author, to, daysAgo, subject, content, file }: Seed): Letter => ({
    author,
    to,
    type: to.length === 1 ? nameOf(to[0]) : 'Parents',
    subject,
    content,
    createdAt: timeText(daysAgo),
    files: file ? [{ file: sampleFile(institute, 'mail_folder', file), file_name: file }] : [],
  });
  const send = (seed: Seed) => {
    post.send(write(seed));
    if (!seed.answer) return;
    const [from, text] = seed.answer;
    // The letter just sent is on top of the inbox of whoever answers, provided they are among its
    // recipients.
    const [mail] = post.folder(ownerOf(from), 'inbox');
    post.answer(mail, from, text, timeText(seed.daysAgo, '16:10'));
  };

  const everybody = [student, parent, teacher, applicant];
  send({
    from: admin,
    to: everybody,
    daysAgo: 40,
    subject: 'Bus times of last term',
    content: 'The buses leave at 15:30.',
  });
  // Has to run before the letters below are sent: now the first mail of each folder is still the
  // one about the buses, which is what goes to the trash.
  for (const person of [...everybody, admin]) {
    const owner = ownerOf(person);
    const [{ id }] = post.folder(owner, person === admin ? 'sent' : 'inbox');
    post.remove(owner, [String(id)], false);
    post.draft(
      write({
        from: person,
        to: [person === admin ? teacher : office],
        daysAgo: 3,
        subject: 'Thank you',
        content: 'It was a lovely afternoon. Thank you all!',
      }),
    );
  }

  // From the oldest to the newest, since each one sent goes on top.
  for (const seed of [
    {
      from: student,
      to: [office],
      daysAgo: 14,
      subject: 'Tables for the science fair',
      content: 'We need four more tables in the hall.',
    },
    {
      from: applicant,
      to: [office],
      daysAgo: 12,
      subject: 'Papers for the application',
      content: 'Is a copy of the birth certificate enough?',
      answer: [admin, 'It is. Please bring the original when you visit us.'],
    },
    {
      from: teacher,
      to: [office],
      daysAgo: 9,
      subject: 'Projector in room 402',
      content: 'It has lost its colours. A photo is attached.',
      file: 'Projector.jpg',
      answer: [admin, 'Somebody looks at it on Monday.'],
    },
    {
      from: student,
      to: [office],
      daysAgo: 7,
      subject: 'Lost locker key',
      content: 'I have lost the key of locker 81. Where do I get another?',
      answer: [admin, 'At the front office, until four o\u2019clock.'],
    },
    {
      from: admin,
      to: institute.people.of('Parent'),
      daysAgo: 5,
      subject: 'School closes at noon on Thursday',
      content: 'Buses leave at 12:15. Children who are not fetched stay until four o\u2019clock.',
      file: 'Bus times.pdf',
    },
    {
      from: teacher,
      to: [student],
      daysAgo: 2,
      subject: 'Extra exercises',
      content: 'Here are the exercises that you asked for.\nStart with the second page.',
      file: 'Equations.pdf',
    },
    {
      from: parent,
      to: [teacher],
      daysAgo: 1,
      subject: 'Dentist on Friday',
      content: 'Ananya has to leave at eleven. Is that all right?',
      answer: [teacher, 'Of course. She can hand in her work on Monday.'],
    },
    {
      from: parent,
      to: [office],
      daysAgo: 0,
      subject: 'Another bus stop',
      content: 'We are moving. Can the bus stop at Lake Road?',
    },
  ] satisfies Seed[]) {
    send(seed);
  }
  return post;
}
