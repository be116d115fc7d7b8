import { makeInboxes } from './first-news.ts';
import type { Institute } from './institute.ts';
import { guardiansNews } from './news.ts';
import { makeNotificationSettings } from './notification-settings.ts';
import type { Person, Role, Student } from './people.ts';
import { countSms } from './sms.ts';

export interface Notification {
  /** Number of the module it is about; the app opens that module's screen. */
  type: number;
  title: string;
  message: string;
  /** What has to be answered or paid. */
  about?: object;
}

/** What somebody has not read yet, the newest first. */
export function unreadBy(institute: Institute, person: Person): Notification[] {
  return institute.records(makeInboxes).get(person.uniqueId) ?? [];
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
  const inboxes = institute.records(makeInboxes);
  for (const person of reached) {
    inboxes.set(person.uniqueId, [notification, ...unreadBy(institute, person)]);
  }
}

/** Tells a student, and the guardians too. */
export function notifyFamily(institute: Institute, student: Student, notification: Notification) {
  notify(institute, [student], notification);
  notifyGuardians(institute, student, notification);
}

export function notifyGuardians(institute: Institute, student: Student, news: Notification) {
  notify(institute, ...guardiansNews(student, news));
}

/** It is answered, paid or gone: whoever has not read of it yet need not. */
export function forget(institute: Institute, record: object) {
  const inboxes = institute.records(makeInboxes);
  for (const [id, unread] of inboxes) {
    if (unread.some(({ about }) => about === record)) {
      inboxes.set(
        id,
        unread.filter(({ about }) => about !== record),
      );
    }
  }
}

/** The user has seen all of a type. */
export function markRead(institute: Institute, person: Person, type: number) {
  const unread = unreadBy(institute, person).filter((notification) => notification.type !== type);
  institute.records(makeInboxes).set(person.uniqueId, unread);
}
