/*
 * Describes as plain data what an applicant for admission finds on the home and in the side menu.
 * `roleMenu` hands the object back unchanged, but its types make the build fail when a side item
 * names a module that no entry has, `Notification` excepted.
 */
import { roleMenu } from './role-menu';

/**
 * Each entry has null as its first value, so no setting of the institute hides it, and no item
 * needs to be hidden at first. `my_registration` and `Fees` lead to the same screen. `Profile`
 * names neither a screen nor an operation.
 */
export const applicantMenu = roleMenu({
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
    [null, 'Fees', 'md-cash', 'OnlineRegistrationStatusPage', { offline: 'short alert' }],
    [null, 'Chat', 'chatbubbles', 'ChatPage'],
    [null, 'Activity', 'images', 'ActivityPage'],
    [null, 'Notification', 'notifications', 'NotificationsPage'],
  ],
  // prettier-ignore
  sideItems: [
    ['new_registration', 'desktop', 'app.reg', 'onlineRegistration'],
    ['my_registration', 'analytics', 'app.regstatus', 'onlineRegistrationStatus'],
    ['Profile', 'ios-person', 'app.profile'],
    ['Message', 'md-mail', 'app.message', 'parentmessage'],
    ['Calendar', 'md-calendar', 'app.calendar', 'calendar'],
    ['NoticeBoard', 'md-desktop', 'app.noticeboard', 'parentnoticeboard'],
    ['News', 'ios-paper', 'app.news', 'news'],
    ['Fees', 'md-cash', 'app.fee', 'onlineRegistrationStatus'],
    ['Chat', 'chatbubbles', 'app.chat', 'chat'],
    ['Activity', 'images', 'app.activity', 'activity'],
    ['Notification', 'notifications', 'app.notify', 'notification'],
  ],
});
