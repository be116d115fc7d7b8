import type { ScreenName } from '../../../core/navigation';
import type { UserType } from '../../../core/session';

/** One screen for everybody, or one for each role; `others` are the roles that have none of their own. */
type Target = ScreenName | Partial<Record<UserType | 'others', ScreenName>>;

/** The screens of the modules, by the type of their notifications. */
// prettier-ignore
const targets = new Map<number, Target>([
  [1, { Admin: 'AdminMasterConfigurationPage', others: 'ProfilePage' }],
  [2, { Parent: 'ParentMessagesPage', Admin: 'AdminMessagesPage', others: 'MessagesPage' }],
  [3, 'CalendarPage'],
  [4, { Employee: 'EmpAttendancePage', others: 'StudentAttendancePage' }],
  [5, { Employee: 'EmpTimetablePage', others: 'TimetablePage' }],
  [6, { Employee: 'EmpExamPage', others: 'ExamPage' }],
  [7, 'ClassPage'],
  [8, 'AchievementPage'],
  [9, { Employee: 'CalendarPage', Admin: 'AdminEventsPage', others: 'EventsPage' }],
  [10, { Student: 'NoticeboardPage', Parent: 'PnoticeboardPage', Employee: 'EmpNoticeboardPage', Admin: 'AdminNoticePage' }],
  [11, { Admin: 'AdminNewsPage', others: 'NewsPage' }],
  [12, { Employee: 'EmpDocumentPage', others: 'DocumentPage' }],
  [13, 'LibraryPage'],
  [14, { Parent: 'ParentcomplaintPage', Employee: 'EmpComplaintPage', others: 'ComplaintPage' }],
  [15, { Employee: 'EmpAssignmentPage', others: 'AssignmentPage' }],
  [16, 'FeesPage'],
  [17, { Student: 'LogPage', Parent: 'ParentcomplaintPage', Employee: 'EmpLogPage', Admin: 'AdminApproveLogPage' }],
  [18, { Parent: 'ParentHostelPage', others: 'HostelPage' }],
  [19, 'ChatPage'],
  [20, { Employee: 'BatchwiseActivitiesPage', Admin: 'AdminApproveActivityPage', others: 'ActivityPage' }],
  [21, 'EmpCoursePage'],
  [22, 'MyClassTimeTablePage'],
  [23, { Employee: 'EmpLessonPlannerPage' }],
  [24, { Employee: 'EmpLeaveNewRequestPage', Admin: 'AdminLeaveRequestPage' }],
  [25, 'EmpCreateAttendancePage'],
  [26, { Parent: 'TranportparentPage', Employee: 'TransportPage' }],
  [27, 'PlannerPage'],
  [30, 'VisitorPage'],
  [103, 'AdminOnlineAdmissionPage'],
]);

/** Where a notification leads, if anywhere. */
export function moduleScreen(type: number, role: UserType): ScreenName | undefined {
  const target = targets.get(type);
  return typeof target === 'object' ? (target[role] ?? target.others) : target;
}
