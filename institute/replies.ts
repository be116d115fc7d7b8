/*
 * Works out, in types alone, which reply belongs to which operation, from what the app's services
 * declare as return types. Asked reads the operation's name and its reply out of one method,
 * RepliesTo collects them for one service, and Replies joins the services into a single interface.
 * Nothing here exists at run time, and the services are not loaded. If two services declare the
 * same operation, their replies must be identical, or the interface does not compile.
 */
import type { About } from '../src/core/requests.ts';

/**
 * Gives a pair of name and reply for a method that returns an About, and a pair of never for any
 * other member. Parameters typed never[] let methods match whatever arguments they take. Extract
 * keeps only names that are strings, since the name is to become a property key.
 */
type Asked<Method> = Method extends (...request: never[]) => About<infer Name, infer Reply>
  ? [Extract<Name, string>, Reply]
  : [never, never];
/** What a service declares of the replies that it gets, by the names of the operations. */
type RepliesTo<Service> = {
  /**
   * The key is the operation's name, not the method's: a method load that returns
   * About<'getNotes', Note[]> becomes the property getNotes of type Note[]. A key of never drops
   * out, which removes fields and helper methods of the service. If two methods of one service ask
   * for the same operation, its type is the union of both replies. Private methods do not count,
   * because keyof does not see them.
   */
  [Method in keyof Service as Asked<Service[Method]>[0]]: Asked<Service[Method]>[1];
};

/** What all services expect of the institute's server. A new one gets its line here. */
export interface Replies
  extends
    RepliesTo<import('../src/services/academic-management-provider.ts').AcademicManagementProvider>,
    RepliesTo<import('../src/services/academic-year-provider.ts').AcademicYearProvider>,
    RepliesTo<import('../src/services/activity-provider.ts').ActivityProvider>,
    RepliesTo<import('../src/services/admin-dashboard-provider.ts').AdminDashboardProvider>,
    RepliesTo<import('../src/services/admin-message-provider.ts').AdminMessageProvider>,
    RepliesTo<import('../src/services/admin-notice-provider.ts').AdminNoticeProvider>,
    RepliesTo<import('../src/services/admin-report-provider.ts').AdminReportProvider>,
    RepliesTo<import('../src/services/assignment-provider.ts').AssignmentProvider>,
    RepliesTo<import('../src/services/attendance-provider.ts').AttendanceProvider>,
    RepliesTo<import('../src/services/calendar-provider.ts').CalendarProvider>,
    RepliesTo<import('../src/services/change-password-provider.ts').ChangePasswordProvider>,
    RepliesTo<import('../src/services/chat-provider.ts').ChatProvider>,
    RepliesTo<import('../src/services/complaint-provider.ts').ComplaintProvider>,
    RepliesTo<import('../src/services/course-provider.ts').CourseProvider>,
    RepliesTo<import('../src/services/document-provider.ts').DocumentProvider>,
    RepliesTo<import('../src/services/dynamic-field-provider.ts').DynamicFieldProvider>,
    RepliesTo<import('../src/services/dynamic-menu-provider.ts').DynamicMenuProvider>,
    RepliesTo<import('../src/services/event-provider.ts').EventProvider>,
    RepliesTo<import('../src/services/exam-provider.ts').ExamProvider>,
    RepliesTo<import('../src/services/face-recognition-provider.ts').FaceRecognitionProvider>,
    RepliesTo<import('../src/services/fee-provider.ts').FeeProvider>,
    RepliesTo<import('../src/services/hostel-provider.ts').HostelProvider>,
    RepliesTo<import('../src/services/institute-setup-provider.ts').InstituteSetupProvider>,
    RepliesTo<import('../src/services/leave-provider.ts').LeaveProvider>,
    RepliesTo<import('../src/services/library-provider.ts').LibraryProvider>,
    RepliesTo<import('../src/services/live-session-provider.ts').LiveSessionProvider>,
    RepliesTo<import('../src/services/log-provider.ts').LogProvider>,
    RepliesTo<import('../src/services/message-provider.ts').MessageProvider>,
    RepliesTo<import('../src/services/new-admission-provider.ts').NewAdmissionProvider>,
    RepliesTo<import('../src/services/news-provider.ts').NewsProvider>,
    RepliesTo<import('../src/services/notice-provider.ts').NoticeProvider>,
    RepliesTo<import('../src/services/online-registration-provider.ts').OnlineRegistrationProvider>,
    RepliesTo<import('../src/services/payslip-provider.ts').PayslipProvider>,
    RepliesTo<import('../src/services/photo-upload-provider.ts').PhotoUploadProvider>,
    RepliesTo<import('../src/services/planner-provider.ts').PlannerProvider>,
    RepliesTo<import('../src/services/profile-provider.ts').ProfileProvider>,
    RepliesTo<import('../src/services/publish-provider.ts').PublishProvider>,
    RepliesTo<import('../src/services/quiz-provider.ts').QuizProvider>,
    RepliesTo<import('../src/services/signup-otp-provider.ts').SignupOtpProvider>,
    RepliesTo<import('../src/services/timetable-provider.ts').TimetableProvider>,
    RepliesTo<import('../src/services/transport-provider.ts').TransportProvider>,
    RepliesTo<import('../src/services/user-auth-provider.ts').UserAuthProvider>,
    RepliesTo<import('../src/services/visitor-provider.ts').VisitorProvider> {}
