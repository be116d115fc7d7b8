import type { NotificationSwitch } from '../../src/services/institute-setup-provider.ts';

interface Setting extends Record<NotificationSwitch, 0 | 1> {
  /** Number of the notifications that it is about. */
  type: number;
  title: string;
}

const kinds: [type: number, title: string][] = [
  [2, 'Messages'],
  [6, 'Exams'],
  [10, 'Notice board'],
  [11, 'News'],
  [14, 'Complaints'],
  [15, 'Assignments'],
  [17, 'Notes'],
  [19, 'Chat'],
  [24, 'Leave'],
  [30, 'Visitors'],
];

/** How notifications go out, and to whom. At first everybody gets all of them in the app. */
export const makeNotificationSettings = (): Setting[] =>
  kinds.map(([type, title]) => ({
    ...{ type, title, student: 1, parent: 1, employee: 1 },
    msg_enabled: 1,
    mail_enabled: 0,
    sms_enabled: title === 'Notice board' || title === 'Exams' ? 1 : 0,
  }));
