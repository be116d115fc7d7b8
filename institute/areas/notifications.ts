/*
 * Hands users their unread notifications, marks one type as read, and counts the unread ones by
 * type. The list and the counts both start from unreadBy, so they agree with each other.
 */
import { answers } from '../answers.ts';
import { markRead, unreadBy } from '../model/notifications.ts';

/** What the server has to tell the user, and the counts on an administrator's home. */
export default answers({
  notificationsGetClassUrl({ institute, user }) {
    const unread = unreadBy(institute, user);
    const notifications_list = unread.map(({ type, title, message }) => ({ type, title, message }));
    if (unread.length) return { notifications_list };
    return { status: '400', message: 'You have no new notifications.', notifications_list: [] };
  },

  readnotify({ institute, user, fields }) {
    markRead(institute, user, Number(fields.type));
  },

  getnotificationcount({ institute, user }) {
    // The total also includes types without a field of their own, such as 10 for notices and 11
    // for news, so it can exceed the sum of the others.
    const unread = unreadBy(institute, user);
    const count = (type: number) => unread.filter((one) => one.type === type).length;
    const counts = {
      total: unread.length,
      message: count(2),
      activity: count(20),
      approve_visitor: count(30),
      chat: count(19),
      leave_request: count(24),
      log: count(17),
      online_admission: count(103),
    };
    return { notification_count: [counts] };
  },
});
