/*
 * Keeps complaints as a plain array with the newest on top, and fills it with samples. Each entry
 * goes through the same function, which lays what was filed over the defaults of an open complaint
 * and puts the result in front. The samples are therefore added from the oldest to the latest.
 */
import { day, timeText } from './dates.ts';
import { sampleFile } from './files.ts';
import type { Institute } from './institute.ts';
import type { Person, Student } from './people.ts';

/**
 * Ids count from 1 in this order: Teaching is 1, Other is 6. A complaint holds the category's
 * name, not this id.
 */
export const complaintCategories = [
  'Teaching',
  'Transport',
  'Food',
  'Cleanliness',
  'Bullying',
  'Other',
].map((category, index) => ({ id: index + 1, category }));

export interface Complaint {
  id: number;
  from: Person;
  /** Whom it is for; the administration has no person. */
  to: Person | 'administration';
  /** The student concerned. */
  about?: Student;
  /**
   * A day without a time, unlike the dates of the sample replies, which have both.
   */
  date: string;
  category: string;
  /** The lesson concerned, where a guardian writes to a teacher. */
  lesson: string;
  subject: string;
  complaint: string;
  note: string;
  /**
   * Only a flag: the sender stays in `from` even when it is set.
   */
  isAnonymous: boolean;
  isOpen: boolean;
  /** Address of the file that came with it, and its name; "" without one. */
  fileLink: string;
  fileName: string;
  replies: { from: Person; date: string; text: string }[];
}

/** What somebody files; the rest is as of a new complaint. */
export type Filed = Pick<Complaint, 'from' | 'to' | 'subject' | 'complaint'> & Partial<Complaint>;

/** Puts a new complaint on top. */
export function file(complaints: Complaint[], filed: Filed) {
  // The id is one more than the current length, so it stays unique only while nothing is taken out
  // of the list. What was filed comes last and wins over the defaults, even over id and date.
  const complaint: Complaint = {
    id: complaints.length + 1,
    date: day(),
    category: '',
    lesson: '',
    note: '',
    isAnonymous: false,
    isOpen: true,
    fileLink: '',
    fileName: '',
    replies: [],
    ...filed,
  };
  // Changes the caller's array and returns the very object in it, so later changes to the result
  // show in the list.
  complaints.unshift(complaint);
  return complaint;
}

/** The latest first. */
export function makeComplaints(institute: Institute): Complaint[] {
  const student = institute.student('student');
  const [guardian] = student.guardians;
  const teacher = institute.employee('employee');
  const [office] = institute.people.of('Admin');
  const fileName = 'canteen.jpg';
  const complaints: Complaint[] = [];
  // Days ago become a negative offset: 30 asks for day(-30).
  const add = (daysAgo: number, filed: Filed) =>
    file(complaints, { date: day(-daysAgo), ...filed });

  // Filed first, so it gets id 1 and is pushed to the end by the six that follow.
  add(30, {
    from: office,
    to: student,
    about: student,
    category: 'Other',
    subject: 'Library books',
    complaint: 'Two books came back with torn pages.',
    isOpen: false,
    replies: [{ from: student, date: timeText(29), text: 'I am sorry. I have mended them.' }],
  });
  add(21, {
    from: office,
    to: teacher,
    category: 'Other',
    subject: 'Marks of the unit test',
    complaint: 'The marks of class 8 came three days late.',
  });
  add(14, {
    from: teacher,
    to: guardian,
    about: student,
    category: 'Teaching',
    subject: 'Homework',
    complaint: 'The last three exercises are missing.',
  });
  // Without a category, it keeps the empty default. Both replies are of the same day, the first at
  // the default 09:30, the second at 18:10.
  add(9, {
    from: guardian,
    to: teacher,
    about: student,
    lesson: 'Mathematics',
    subject: 'Too much homework',
    complaint: 'Ten pages for one evening are more than a child can do.',
    replies: [
      { from: teacher, date: timeText(8), text: 'Five pages were for next week.' },
      { from: guardian, date: timeText(8, '18:10'), text: 'Please write that on the sheet.' },
    ],
  });
  add(6, {
    from: guardian,
    to: 'administration',
    about: student,
    category: 'Transport',
    subject: 'The morning bus',
    complaint: 'It has come late on four days of this week.',
    isOpen: false,
  });
  add(4, {
    from: teacher,
    to: 'administration',
    about: student,
    category: 'Cleanliness',
    subject: 'Broken window',
    complaint: 'The window of room 8-A does not close.',
    isOpen: false,
  });
  // Filed last, so it has id 7 and stands first.
  add(2, {
    from: student,
    to: 'administration',
    about: student,
    category: 'Food',
    subject: 'Cold lunch',
    complaint: 'The rice was cold on Monday and on Tuesday.',
    note: 'The photo is of Tuesday.',
    fileLink: sampleFile(institute, 'complaints_folder', fileName),
    fileName,
    replies: [{ from: office, date: timeText(1), text: 'The kitchen gets a new stove this week.' }],
  });
  return complaints;
}
