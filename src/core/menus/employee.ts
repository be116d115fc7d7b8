import type { DynamicMenuDetails } from '../dynamic-menu-details';
import { type RoleMenu, webLink } from './role-menu';

const leaves = ({ leave_configuration }: DynamicMenuDetails) =>
  leave_configuration?.emp_leave_request === 'Advance leave request'
    ? 'EmpLeaveNewPage'
    : 'EmpLeavesPage';

/** The security desk keeps the visitors' log; everybody else decides on visitors. */
const visitors = ({ visitor_settings }: DynamicMenuDetails) =>
  visitor_settings?.security === 'yes' ? 'EmployeeCreatedVisitorPage' : 'VisitorPage';

export const employeeMenu: RoleMenu = {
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
    [0, 'ios-person', 'app.my_profile', 'empprofile'],
    [1, 'md-mail', 'app.message', 'empmessage'],
    [2, 'md-calendar', 'app.calendar', 'calendar'],
    [34, 'md-easel', 'app.liveSession', 'liveSession'],
    [19, 'md-grid', 'app.empAttendance', 'empattendance'],
    [4, 'ios-create', 'app.examination', 'empexam'],
    [5, 'md-school', 'app.my_course', 'course'],
    [6, 'md-trophy', 'app.achievements', 'eachievement'],
    [7, 'ios-calendar', 'app.leaves', 'leaves'],
    [8, 'md-desktop', 'app.noticeboard', 'empnoticeboard'],
    [9, 'ios-paper', 'app.news', 'news'],
    [10, 'md-download', 'app.documents', 'empempdocument'],
    [11, 'md-book', 'app.lesson_planner', 'lessonplanner'],
    [12, 'ios-clipboard', 'app.planner', 'empplanner'],
    [13, 'md-bookmarks', 'app.library', 'emplibrary'],
    [14, 'ios-text', 'app.complaints', 'empcomplaint'],
    [15, 'md-list-box', 'app.assignment', 'empassignment'],
    [16, 'ios-chatbubbles', 'app.logs', 'emplog'],
    [17, 'md-copy', 'app.pay_slips', 'empPayslip'],
    [18, 'md-time', 'app.my_time_table', 'mytimetable'],
    [3, 'md-person-add', 'app.createAttendance', 'createAttendance'],
    [20, 'md-time', 'app.classTimetable', 'classtimetable'],
    [21, 'chatbubbles', 'app.chat', 'chat'],
    [22, 'images', 'app.activity', 'batchwiseactivity'],
    [23, 'notifications', 'app.notify', 'notification'],
    [24, 'bus', 'app.transport', 'empTransport'],
    [25, 'people', 'app.visitor', 'empVisitor'],
    [26, 'person-add', 'app.hostelAttendance', 'hostelAttendanceTake'],
    [27, 'md-contacts', 'app.hostel', 'hostelOtps'],
    [28, 'paper', 'app.pactivity', 'parentActivityFeed'],
    [29, 'man', 'app.approveVisitor', 'approveVisitor'],
    [30, 'albums', 'app.leaverequest', 'leaverequest'],
  ],
  shownAtFirst: 29,
};
