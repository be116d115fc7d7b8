import type { Institute } from './institute.ts';
import { makeNotificationSettings } from './notification-settings.ts';
import type { Person, Role } from './people.ts';
import { countSms } from './sms.ts';

export interface Notification {
  /** Number of the module it is about; the app opens that module's screen. */
  type: number;
  title: string;
  message: string;
}

/** Unread notifications by unique id, the newest first. */
export const makeInboxes = () => new Map<string, Notification[]>();

/** What somebody has not read yet, the newest first. */
export function unreadBy(institute: Institute, person: Person): Notification[] {
  const inboxes = institute.records(makeInboxes);
  let inbox = inboxes.get(person.uniqueId);
  if (!inbox) {
    inbox = firstNews[person.role].map(([type, title, message]) => ({ type, title, message }));
    inboxes.set(person.uniqueId, inbox);
  }
  return inbox;
}

/**
 * Tells people something, as areas do when one role's doing concerns another. Who is told, and how,
 * the administrators have set; a person who is missing is passed over.
 */
export function notify(
  institute: Institute,
  people: (Person | undefined)[],
  notification: Notification,
) {
  const settings = institute.records(makeNotificationSettings);
  const setting = settings.find(({ type }) => type === notification.type);
  const isOff: Partial<Record<Role, boolean>> = setting
    ? { Student: !setting.student, Parent: !setting.parent, Employee: !setting.employee }
    : {};
  const reached = people.filter((person) => person && !isOff[person.role]) as Person[];
  if (setting?.sms_enabled) countSms(institute, setting.title, reached.length);
  if (setting?.msg_enabled === 0) return;
  for (const person of reached) unreadBy(institute, person).unshift(notification);
}

/** The user has seen all of a type. */
export function markRead(institute: Institute, person: Person, type: number) {
  const unread = unreadBy(institute, person).filter((notification) => notification.type !== type);
  institute.records(makeInboxes).set(person.uniqueId, unread);
}

/** What waits for everybody on the first day. */
const firstNews: Record<Role, [type: number, title: string, message: string][]> = {
  Student: [
    [15, 'New assignment', 'Mathematics: linear equations, due on Friday'],
    [6, 'Exam timetable', 'The timetable of the unit test is out'],
    [2, 'New message', 'Kavitha Reddy wrote to you'],
    [11, 'News', 'Our kabaddi team has won the district cup'],
    [13, 'Library', 'A book is due back tomorrow'],
  ],
  Parent: [
    [16, 'Fees', 'The next instalment of the tuition fee is open'],
    [4, 'Attendance', 'Your child came to school on time today'],
    [2, 'New message', 'The class teacher wrote to you'],
    [10, 'Notice', 'Parents\u2019 meeting on Saturday at 10'],
    [26, 'Bus', 'The morning bus is ten minutes late'],
  ],
  Employee: [
    [24, 'Leave request', 'A colleague asks you to take over a lesson'],
    [2, 'New message', 'A parent wrote to you'],
    [15, 'Assignment', 'Eight students have handed in their work'],
    [30, 'Visitor', 'A visitor waits for you at the gate'],
    [5, 'Timetable', 'You have a substitution in period 4'],
  ],
  Admin: [
    [2, 'New message', 'The accountant wrote to you'],
    [2, 'New message', 'A parent wrote to you'],
    [20, 'Activity', 'A new post waits for your approval'],
    [30, 'Visitor', 'A visitor asks for an appointment'],
    [19, 'Chat', 'You have a new chat message'],
    [24, 'Leave request', 'Two employees ask for leave'],
    [17, 'Student log', 'A log entry waits for your approval'],
    [103, 'Online admission', 'A new application has come in'],
  ],
  'Online Admission': [
    [103, 'Your application', 'We have received your application'],
    [11, 'News', 'Admissions for the next year are open'],
    [9, 'Events', 'Come to our open day'],
  ],
};
