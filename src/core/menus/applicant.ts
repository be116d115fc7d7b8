import type { RoleMenu } from './role-menu';

export const applicantMenu: RoleMenu = {
  role: 'Online Admission',
  id: 'online',
  event: 'online_menu',
  person: ['pphoto', 'pname'],
  // prettier-ignore
  entries: [
    [null, 'new_registration', 'desktop', 'RegistrationPage', { offline: 'short alert' }],
    [null, 'my_registration', 'analytics', 'OnlineRegistrationStatusPage', { offline: 'short alert' }],
    [null, 'Profile', 'ios-person', null, { offline: 'short alert' }],
    [null, 'Message', 'md-mail', 'ParentMessagesPage', { offline: 'short alert' }],
    [null, 'Calendar', 'md-calendar', 'CalendarPage', { offline: 'short alert' }],
    [null, 'NoticeBoard', 'md-desktop', 'PnoticeboardPage', { offline: 'short alert' }],
    [null, 'News', 'ios-paper', 'NewsPage', { offline: 'short alert' }],
    [null, 'Fees', 'md-cash', null, { offline: 'short alert' }],
    [null, 'Chat', 'chatbubbles', 'ChatPage'],
    [null, 'Activity', 'images', 'ActivityPage'],
    [null, 'Notification', 'notifications', 'NotificationsPage'],
  ],
  // prettier-ignore
  sideItems: [
    [0, 'desktop', 'app.reg', 'onlineRegistration'],
    [1, 'analytics', 'app.regstatus', 'onlineRegistrationStatus'],
    [2, 'ios-person', 'app.profile'],
    [3, 'md-mail', 'app.message', 'parentmessage'],
    [4, 'md-calendar', 'app.calendar', 'calendar'],
    [5, 'md-desktop', 'app.noticeboard', 'parentnoticeboard'],
    [6, 'ios-paper', 'app.news', 'news'],
    [7, 'md-cash', 'app.fee'],
    [8, 'chatbubbles', 'app.chat', 'chat'],
    [9, 'images', 'app.activity', 'activity'],
    [10, 'notifications', 'app.notify', 'notification'],
  ],
  shownAtFirst: 11,
};
