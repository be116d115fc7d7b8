/*
 * Maps the number of a notification's type to a module and to the screen that a given role should
 * see. `moduleScreen` answers where a tap leads, and `moduleOf` supplies the name and icon for the
 * list. Both read the same table, so a new type needs one entry there, and its module must also
 * occur in a role's menu.
 */
import type { Module } from '../../../core/menus/modules';
import type { RoleMenu } from '../../../core/menus/role-menu';
import { roleMenus } from '../../../core/menus/role-menus';
import type { ScreenName } from '../../../core/navigation';
import type { UserType } from '../../../core/session';

/** One screen for everybody, or one for each role; `others` are the roles that have none of their own. */
type Target = ScreenName | Partial<Record<UserType | 'others', ScreenName>>;

/** The modules and their screens, by the type of their notifications. */
// prettier-ignore
const targets = new Map<number, [module: Module, opens: Target]>([
  [1, ['Profile', { Admin: 'AdminMasterConfigurationPage', others: 'ProfilePage' }]],
  [2, ['Message', { Parent: 'ParentMessagesPage', Admin: 'AdminMessagesPage', 'Online Admission': 'ParentMessagesPage', others: 'MessagesPage' }]],
  [3, ['Calendar', 'CalendarPage']],
  [4, ['Attendance', { Employee: 'EmpAttendancePage', others: 'StudentAttendancePage' }]],
  [5, ['Timetable', { Employee: 'EmpTimetablePage', others: 'TimetablePage' }]],
  [6, ['Examination', { Employee: 'EmpExamPage', others: 'ExamPage' }]],
  [7, ['Classes', 'ClassPage']],
  [8, ['Acheivements', 'AchievementPage']],
  [9, ['Events', { Employee: 'CalendarPage', Admin: 'AdminEventsPage', others: 'EventsPage' }]],
  [10, ['NoticeBoard', { Student: 'NoticeboardPage', Parent: 'PnoticeboardPage', Employee: 'EmpNoticeboardPage', Admin: 'AdminNoticePage' }]],
  [11, ['News', { Admin: 'AdminNewsPage', others: 'NewsPage' }]],
  [12, ['Documents', { Employee: 'EmpDocumentPage', others: 'DocumentPage' }]],
  [13, ['Library', 'LibraryPage']],
  [14, ['Complaints', { Parent: 'ParentcomplaintPage', Employee: 'EmpComplaintPage', Admin: 'AdminComplaintsPage', others: 'ComplaintPage' }]],
  [15, ['Assignment', { Employee: 'EmpAssignmentPage', others: 'AssignmentPage' }]],
  [16, ['Fees', 'FeesPage']],
  [17, ['Logs', { Student: 'LogPage', Parent: 'ParentcomplaintPage', Employee: 'EmpLogPage', Admin: 'AdminApproveLogPage' }]],
  [18, ['Hostel', { Parent: 'ParentHostelPage', others: 'HostelPage' }]],
  [19, ['Chat', 'ChatPage']],
  [20, ['Activity', { Employee: 'BatchwiseActivitiesPage', Admin: 'AdminApproveActivityPage', others: 'ActivityPage' }]],
  [21, ['MyCourse', 'EmpCoursePage']],
  [22, ['MyClassTimetable', 'MyClassTimeTablePage']],
  [23, ['LessonPlanner', { Employee: 'EmpLessonPlannerPage' }]],
  [24, ['LeaveRequest', { Employee: 'EmpLeaveNewRequestPage', Admin: 'AdminLeaveRequestPage' }]],
  [25, ['CreateAttendance', 'EmpCreateAttendancePage']],
  [26, ['Transport', { Parent: 'TranportparentPage', Employee: 'TransportPage' }]],
  [27, ['Planner', 'PlannerPage']],
  [30, ['Visitor', 'VisitorPage']],
  [103, ['OnlineAdmission', { Employee: 'AdminOnlineAdmissionPage', Admin: 'AdminOnlineAdmissionPage', others: 'OnlineRegistrationStatusPage' }]],
]);

/** Where a notification leads, if anywhere. */
export function moduleScreen(type: number, role: UserType): ScreenName | undefined {
  // A type that is not in the table gives undefined here, which the next line returns unchanged.
  const target = targets.get(type)?.[1];
  // A plain name serves every role: type 3 is 'CalendarPage' for all. With an object the role's
  // own screen comes first: type 4 gives an Employee 'EmpAttendancePage' and a Student, through
  // `others`, 'StudentAttendancePage'. Type 23 has neither for a Parent, so the result is
  // undefined and nothing opens.
  return typeof target === 'object' ? (target[role] ?? target.others) : target;
}

/** The module that a notification is about, and its icon: the one on the user's home, if it is there. */
export function moduleOf(type: number, role: UserType) {
  const module = targets.get(type)?.[0] ?? 'Notification';
  // 0 for the menu of the user's own role and 1 for the rest, so an ascending sort puts the user's
  // own first.
  const isOther = (menu: RoleMenu) => Number(menu.role !== role);
  // Takes the icon, the third part of an entry, from the first match in the sorted menus.
  // `Object.values` makes a new array, so sorting leaves `roleMenus` as it is. At least one menu
  // must hold the module, 'Notification' included, because destructuring an empty result throws.
  const [[, , icon]] = Object.values(roleMenus)
    .sort((one, other) => isOther(one) - isOther(other))
    .flatMap(({ entries }) => entries.filter(([, itsModule]) => itsModule === module));
  return { module, icon };
}
