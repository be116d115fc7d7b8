import type { InputSignal, Type } from '@angular/core';
import type { ScreenName } from '../core/navigation';
import type { UnbuiltScreen } from './unbuilt-screens';

/** Every screen that is built, by name; each loads when it is first opened. */
export const screens = {
  AddStudentsIntoAttendancePage: () =>
    import('../pages/attendance/add-students-into-attendance/add-students-into-attendance'),
  AdminAttendanceDetailsPage: () =>
    import('../pages/attendance/admin-attendance-details/admin-attendance-details'),
  AdminAttendencePage: () => import('../pages/attendance/admin-attendence/admin-attendence'),
  BatchwiseImportPage: () => import('../pages/attendance/batchwise-import/batchwise-import'),
  EmpAttandanceReportPage: () =>
    import('../pages/attendance/emp-attandance-report/emp-attandance-report'),
  EmpAttendanceCreatePopoverPage: () =>
    import('../pages/attendance/emp-attendance-create-popover/emp-attendance-create-popover'),
  EmpAttendanceStuListPage: () =>
    import('../pages/attendance/emp-attendance-stu-list/emp-attendance-stu-list'),
  EmpAttendancePage: () => import('../pages/attendance/emp-attendance/emp-attendance'),
  EmpAttendanceSublistPage: () =>
    import('../pages/attendance/emp-attendance-sublist/emp-attendance-sublist'),
  EmpAttendanceViewPage: () =>
    import('../pages/attendance/emp-attendance-view/emp-attendance-view'),
  EmpCreateAttendancePage: () =>
    import('../pages/attendance/emp-create-attendance/emp-create-attendance'),
  ImportedStudentListPage: () =>
    import('../pages/attendance/imported-student-list/imported-student-list'),
  StudentAttendancePage: () => import('../pages/attendance/student-attendance/student-attendance'),
  AdminEmployeeDashboardPage: () =>
    import('../pages/home/admin-employee-dashboard/admin-employee-dashboard'),
  AdminEmployeeDetailsPage: () =>
    import('../pages/home/admin-employee-details/admin-employee-details'),
  AdminReportCenterPage: () => import('../pages/home/admin-report-center/admin-report-center'),
  AdminSearchPage: () => import('../pages/home/admin-search/admin-search'),
  AdminStudentDashboardPage: () =>
    import('../pages/home/admin-student-dashboard/admin-student-dashboard'),
  AdminStudentDetailsPage: () =>
    import('../pages/home/admin-student-details/admin-student-details'),
  HomeAdminPage: () => import('../pages/home/home-admin/home-admin'),
  HomeEmployeePage: () => import('../pages/home/home-employee/home-employee'),
  HomePage: () => import('../pages/home/home/home'),
  HomeonlineadmissionPage: () => import('../pages/home/homeonlineadmission/homeonlineadmission'),
  HomeparentPage: () => import('../pages/home/homeparent/homeparent'),
  NotificationsPage: () => import('../pages/home/notifications/notifications'),
  SettingPage: () => import('../pages/home/setting/setting'),
  MyprofilePage: () => import('../pages/profiles/myprofile/myprofile'),
  ProfilePage: () => import('../pages/profiles/profile/profile'),
  AppUpdatePopoverPage: () => import('../pages/shell/app-update-popover/app-update-popover'),
  DomainPage: () => import('../pages/sign-in/domain/domain'),
  ForgetPasswordPage: () => import('../pages/sign-in/forget-password/forget-password'),
  ForgotPopoverPage: () => import('../pages/sign-in/forgot-popover/forgot-popover'),
  LoginSecondPage: () => import('../pages/sign-in/login-second/login-second'),
  LoginPage: () => import('../pages/sign-in/login/login'),
  PopoverChangePasswordPage: () =>
    import('../pages/sign-in/popover-change-password/popover-change-password'),
  SignupPage: () => import('../pages/sign-in/signup/signup'),
};

type Loaded = {
  [Name in keyof typeof screens]: Awaited<ReturnType<(typeof screens)[Name]>> extends Record<
    Name,
    Type<infer Screen>
  >
    ? Screen
    : never;
};

/** Whatever it is opened with is checked once it is built. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- see above
type Unbuilt = Record<string, InputSignal<any>>;

declare module '../core/navigation' {
  interface Screens extends Loaded, Record<UnbuiltScreen, Unbuilt> {}
}

/** Loads a screen's class; one that is not built yet gets a plain page. */
export async function loadScreen(name: ScreenName): Promise<Type<unknown>> {
  const load = (screens as Partial<Record<ScreenName, () => Promise<object>>>)[name];
  if (!load) return (await import('../pages/shell/unbuilt/unbuilt')).UnbuiltPage;
  return ((await load()) as Record<ScreenName, Type<unknown>>)[name];
}
