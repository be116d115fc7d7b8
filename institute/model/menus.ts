/*
 * Builds, for each role, the object that says which modules and features are on and how they are
 * titled. Modules are written as one string per role, which `makeMenu` splits into the `menus`
 * switches and the `module_headers`, then joins with the settings from `features`, the same for
 * all roles. `menuOf` fetches the role's configuration from the institute's records and lays the
 * guard's differences over it.
 */
import type { Institute } from './institute.ts';
import type { Person, Role } from './people.ts';

/** The menu configuration of each role. Change it to switch a module or a feature off. */
export type Menus = Record<Role, ReturnType<typeof makeMenu>>;

/**
 * What stands in the brackets is switched on in `menus` like a module, but gets no title in
 * `module_headers`.
 */
export function makeMenus(institute: Institute): Menus {
  return {
    Student: makeMenu(institute, student, ['AssignmentUpload']),
    Parent: makeMenu(institute, parent, ['ParDetails', 'AssignmentUpload']),
    Employee: makeMenu(institute, employee, ['AddLessontopic']),
    Admin: makeMenu(institute, admin, ['Alert']),
    'Online Admission': makeMenu(institute, applicant),
  };
}

/** That of the role. The guard keeps the log of the gate, while everybody else decides on visitors. */
export function menuOf(institute: Institute, { role, login }: Person) {
  const menu = institute.records(makeMenus)[role];
  if (login !== 'guard') return menu;
  // Copies what it changes, so the configuration that others of the role share stays as it is.
  // `menus` is replaced, not merged: what is not in the guard's list is gone, though its title
  // remains in `module_headers`.
  return {
    ...menu,
    menus: enabled(guard.split(' ')),
    module_headers: { ...menu.module_headers, Approve_visitor: 'Gate log' },
    visitor_settings: { ...menu.visitor_settings, security: 'yes' },
  };
}

/** Modules in the order of the role's home: key in `menus`, and in `module_headers` where it differs. */
// prettier-ignore
const student = `Profile Message Calendar Attendance MyTimetable/Timetable Examination Classes Acheivements Events
  NoticeBoard News Documents Library Complaints Assignment Fees Logs Hostel Planner Chat Activity
  Alert/Notification Weblink StuApplyLeave/Leave_Management LessonPlanner LiveSession AcademicYear`;
const parent = `Profile Message Calendar Attendance MyTimetable/Timetable Examination Events Acheivements
  NoticeBoard News Complaints Assignment Fees Hostel Planner OnlineAdmission Chat Activity
  Alert/Notification Transport Visitor Weblink Library StudentDocuments/Documents AcademicYear`;
/**
 * A key may come twice with different titles: `Hostel/Hostel_attendence` and `Hostel` make one
 * entry in `menus` and two in `module_headers`.
 */
const employee = `Profile Message Calendar CreateAttendance Examination MyCourse Acheivements
  Leaves/Leave_Management NoticeBoard News Documents LessonPlanner Planner Library Complaints Assignment
  Logs PaySlip MyTimetable Attendance MyClassTimetable Chat Activity Alert/Notification Transport Visitor
  Hostel/Hostel_attendence Hostel Activityfeed Visitor/Approve_visitor LeaveRequest AttendanceReport
  Weblink ApproveStuLeave LiveSession VeloSupport/Support AcademicYear`;
/**
 * Keys only, with single blanks between them, because `menuOf` splits this one at ' ' and takes no
 * slash apart.
 */
const guard = 'Profile Message Calendar Leaves NoticeBoard News PaySlip Chat Alert Visitor';
const admin = `Profile Message NoticeBoard AcademicYear AcademicManagement News Events StudentReport
  EmployeeReport FeesReport AttendanceReport Calendar Library Chat Visitor/Approve_visitor LeaveRequest
  TransportReport LogsCreate/Logs ActivityCreate/Activity OnlineAdmission Complaints Hostel Memo/memo
  Expenses/expenses WebsiteManagement Inventory VeloSupport/Support`;
const applicant = `new_registration my_registration Profile Message Calendar NoticeBoard News Fees Chat
  Activity Notification`;

/** Titles that are not just their key with blanks. */
const titles: Record<string, string | undefined> = {
  Acheivements: 'Achievements',
  Activityfeed: 'Activity feed',
  ApproveStuLeave: 'Student leave',
  Approve_visitor: 'Approve visitors',
  CreateAttendance: 'Take attendance',
  Hostel_attendence: 'Hostel attendance',
  Leave_Management: 'Leave',
  LessonPlanner: 'Lesson planner',
  Logs: 'Notes',
  MyClassTimetable: 'Class timetable',
  MyCourse: 'My classes',
  PaySlip: 'Payslips',
  Weblink: 'Website',
  memo: 'Memos',
  expenses: 'Expenses',
  my_registration: 'My registrations',
  new_registration: 'New registration',
};

function makeMenu(institute: Institute, modules: string, flags: string[] = []) {
  // `Alert/Notification` becomes ['Alert', 'Notification']: the first is switched on, the last
  // gets the title. `Chat` becomes ['Chat'], where first and last are the same. Splitting at a run
  // of white space allows the line breaks in the lists.
  const keys = modules.split(/\s+/).map((module) => module.split('/'));
  const shown = [...keys.map(([key]) => key), ...flags];
  return {
    menus: enabled(shown),
    module_headers: Object.fromEntries(keys.map((key) => [key.at(-1)!, titleOf(key.at(-1)!)])),
    ...features(institute),
  };
}

/**
 * Writes only what is on; a key left out has no entry, not a 'disabled' one.
 */
const enabled = (keys: string[]) => Object.fromEntries(keys.map((key) => [key, 'enabled']));

/** "AcademicYear" reads "Academic year". */
function titleOf(key: string) {
  // `titles` goes first, for keys that the pattern can't help, such as `memo` and
  // `new_registration`. A capital is replaced only after a small letter, so the one at the start
  // stays.
  return titles[key] ?? key.replace(/(?<=[a-z])[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);
}

/**
 * Its return type shapes `Menus`, so the cast on the welcome message is what lets it be set to
 * null later.
 */
function features(institute: Institute) {
  const isInGroup = institute.world.neighbours(institute).length > 1;
  return {
    welcome_meesage: { welcome_message: `Welcome to ${institute.name}!` as string | null },
    web_link: { web_url: institute.address },
    switch_institute: { switch_institute_is_enabled: isInGroup ? 'Yes' : 'No' },
    course_batch: {
      course: 'Class',
      batch: 'Section',
      course_selected: 'Select class',
      batch_selected: 'Select section',
    },
    leave_configuration: { emp_leave_request: 'Advance leave request' },
    visitor_settings: {
      security: 'no',
      employee_create: 'disabled',
      activity_approve: 'enabled',
      log_approve: 'enabled',
    },
    attendance_configuration: {
      camera_attendance: 'enabled',
      // The server's own spelling.
      daywise_attendnace: 'enabled',
      import_permission: 'enabled',
      subjectwise_attendance: 'disabled',
    },
    configuration: {
      msg_to_student: 'enabled',
      msg_to_parent: 'enabled',
      msg_to_employee: 'enabled',
      msg_to_admin: 'enabled',
      message_to_student: 'enabled',
      message_to_parent: 'enabled',
      message_to_employee: 'enabled',
    },
  };
}
