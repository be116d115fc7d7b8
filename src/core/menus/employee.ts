/*
 * Describes what an employee finds on the home and in the side menu, and picks the screen where
 * the institute's settings decide between two. The table holds mostly fixed screen names; `leaves`
 * and `visitors` stand in it as functions, which take the menu details and return a screen name,
 * so the choice can only be made once those details are there. Side items have no such choice of
 * their own: they name a module, and are shown when the entry of that module is.
 */
import type { DynamicMenuDetails } from '../dynamic-menu-details';
import { roleMenu, webLink } from './role-menu';

/**
 * Only the exact text "Advance leave request" leads to `EmpLeaveNewPage`. Any other value, another
 * spelling or capitalisation of it, or details without a `leave_configuration` lead to
 * `EmpLeavesPage`, so missing settings still give a screen that opens. The optional chaining
 * covers a missing configuration, not missing details: the function must be called with an object.
 */
const leaves = ({ leave_configuration }: DynamicMenuDetails) =>
  leave_configuration?.emp_leave_request === 'Advance leave request'
    ? 'EmpLeaveNewPage'
    : 'EmpLeavesPage';

/** The security desk keeps the visitors' log; everybody else decides on visitors. */
const visitors = ({ visitor_settings }: DynamicMenuDetails) =>
  visitor_settings?.security === 'yes' ? 'EmployeeCreatedVisitorPage' : 'VisitorPage';

/**
 * The order of `entries` carries meaning, since `employee_menu` tells by position what is shown: a
 * new entry in the middle moves all that follow it. The order of `sideItems` is only that of
 * display, so `LiveSession` is the 35th entry but the fourth side item. The key that shows an
 * entry may differ from its module: `Alert` shows `Notification`, and `Hostel` shows both
 * `Hostel_attendence` and `Hostel`. Entries such as `Weblink` or `AcademicYear` have no side item,
 * which the types allow; the reverse they refuse. `CreateAttendance` alone opens without a
 * network, by `ask`.
 */
export const employeeMenu = roleMenu({
  role: 'Employee',
  id: 'employee',
  event: 'employee_menu',
  person: ['photo', 'name'],
  // prettier-ignore
  entries: [
    ['Profile', 'Profile', 'ios-person', 'ProfilePage', { offline: 'short alert' }],
    ['Message', 'Message', 'md-mail', 'MessagesPage', { offline: 'short alert' }],
    ['Calendar', 'Calendar', 'md-calendar', 'CalendarPage', { offline: 'short alert' }],
    ['CreateAttendance', 'CreateAttendance', 'person-add', 'EmpCreateAttendancePage', { offline: 'ask', badge: 'attendanceWaiting' }],
    ['Examination', 'Examination', 'ios-create', 'EmpExamPage', { offline: 'short alert' }],
    ['MyCourse', 'MyCourse', 'md-school', 'EmpCoursePage', { offline: 'short alert' }],
    ['Acheivements', 'Acheivements', 'md-trophy', 'AchievementPage', { offline: 'short alert' }],
    ['Leaves', 'Leave_Management', 'ios-calendar', leaves, { offline: 'short alert' }],
    ['NoticeBoard', 'NoticeBoard', 'md-desktop', 'EmpNoticeboardPage', { offline: 'short alert' }],
    ['News', 'News', 'ios-paper', 'NewsPage', { offline: 'short alert' }],
    ['Documents', 'Documents', 'md-download', 'EmpDocumentPage', { offline: 'short alert' }],
    ['LessonPlanner', 'LessonPlanner', 'book', 'NewLessonPlannerPage', { offline: 'short alert' }],
    ['Planner', 'Planner', 'ios-clipboard', 'PlannerPage', { offline: 'short alert' }],
    ['Library', 'Library', 'md-bookmarks', 'LibraryPage', { offline: 'short alert' }],
    ['Complaints', 'Complaints', 'ios-text', 'EmpComplaintPage', { offline: 'short alert' }],
    ['Assignment', 'Assignment', 'md-list-box', 'EmpAssignmentPage', { offline: 'short alert' }],
    ['Logs', 'Logs', 'ios-chatbubbles', 'EmpLogPage', { offline: 'short alert' }],
    ['PaySlip', 'PaySlip', 'md-copy', 'PayslipPage', { offline: 'short alert' }],
    ['MyTimetable', 'MyTimetable', 'md-time', 'EmpTimetablePage', { offline: 'short alert' }],
    ['Attendance', 'Attendance', 'md-grid', 'EmpAttendancePage', { offline: 'short alert' }],
    ['MyClassTimetable', 'MyClassTimetable', 'md-time', 'MyClassTimeTablePage', { offline: 'short alert' }],
    ['Chat', 'Chat', 'chatboxes', 'ChatPage'],
    ['Activity', 'Activity', 'images', 'BatchwiseActivitiesPage'],
    ['Alert', 'Notification', 'notifications', 'NotificationsPage', { badge: 'notificationCount' }],
    ['Transport', 'Transport', 'bus', 'TransportPage'],
    ['Visitor', 'Visitor', 'people', visitors],
    ['Hostel', 'Hostel_attendence', 'person-add', 'HostelAttendancePage'],
    ['Hostel', 'Hostel', 'contacts', 'HostelPage'],
    ['Activityfeed', 'Activityfeed', 'paper', 'ParentActivityFeedsPage', { offline: 'short alert' }],
    ['Visitor', 'Approve_visitor', 'man', visitors],
    ['LeaveRequest', 'LeaveRequest', 'albums', 'EmpLeaveNewRequestPage'],
    ['AttendanceReport', 'AttendanceReport', 'stats', 'EmpAttandanceReportPage'],
    ['Weblink', 'Weblink', 'ios-link', webLink],
    ['ApproveStuLeave', 'ApproveStuLeave', 'checkbox-outline', 'StudentLeaveApprovalPage'],
    ['LiveSession', 'LiveSession', 'md-easel', 'StudyMaterialUploadPage', { offline: 'short alert' }],
    ['VeloSupport', 'Support', 'aperture', 'HelpSupportPage'],
    ['AcademicYear', 'AcademicYear', 'home', 'AdminAcademicYearDetailsPage'],
  ],
  // prettier-ignore
  sideItems: [
    ['Profile', 'ios-person', 'app.my_profile', 'empprofile'],
    ['Message', 'md-mail', 'app.message', 'empmessage'],
    ['Calendar', 'md-calendar', 'app.calendar', 'calendar'],
    ['LiveSession', 'md-easel', 'app.liveSession', 'liveSession'],
    ['Attendance', 'md-grid', 'app.empAttendance', 'empattendance'],
    ['Examination', 'ios-create', 'app.examination', 'empexam'],
    ['MyCourse', 'md-school', 'app.my_course', 'course'],
    ['Acheivements', 'md-trophy', 'app.achievements', 'eachievement'],
    ['Leave_Management', 'ios-calendar', 'app.leaves', 'leaves'],
    ['NoticeBoard', 'md-desktop', 'app.noticeboard', 'empnoticeboard'],
    ['News', 'ios-paper', 'app.news', 'news'],
    ['Documents', 'md-download', 'app.documents', 'empempdocument'],
    ['LessonPlanner', 'md-book', 'app.lesson_planner', 'lessonplanner'],
    ['Planner', 'ios-clipboard', 'app.planner', 'empplanner'],
    ['Library', 'md-bookmarks', 'app.library', 'emplibrary'],
    ['Complaints', 'ios-text', 'app.complaints', 'empcomplaint'],
    ['Assignment', 'md-list-box', 'app.assignment', 'empassignment'],
    ['Logs', 'ios-chatbubbles', 'app.logs', 'emplog'],
    ['PaySlip', 'md-copy', 'app.pay_slips', 'empPayslip'],
    ['MyTimetable', 'md-time', 'app.my_time_table', 'mytimetable'],
    ['CreateAttendance', 'md-person-add', 'app.createAttendance', 'createAttendance'],
    ['MyClassTimetable', 'md-time', 'app.classTimetable', 'classtimetable'],
    ['Chat', 'chatbubbles', 'app.chat', 'chat'],
    ['Activity', 'images', 'app.activity', 'batchwiseactivity'],
    ['Notification', 'notifications', 'app.notify', 'notification'],
    ['Transport', 'bus', 'app.transport', 'empTransport'],
    ['Visitor', 'people', 'app.visitor', 'empVisitor'],
    ['Hostel_attendence', 'person-add', 'app.hostelAttendance', 'hostelAttendanceTake'],
    ['Hostel', 'md-contacts', 'app.hostel', 'hostelOtps'],
    ['Activityfeed', 'paper', 'app.pactivity', 'parentActivityFeed'],
    ['Approve_visitor', 'man', 'app.approveVisitor', 'approveVisitor'],
    ['LeaveRequest', 'albums', 'app.leaverequest', 'leaverequest'],
  ],
  hiddenAtFirst: ['LiveSession', 'Approve_visitor', 'LeaveRequest'],
});
