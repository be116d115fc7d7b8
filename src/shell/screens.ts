/*
 * Maps the name of each screen to a function that imports its module, and derives from that map
 * the types that tie a name to its component. `loadScreen` takes a name, calls the function found
 * under it and picks from the module the export of the same name, so the key serves twice: to find
 * the file and to find the class in it. `Loaded` makes the same two steps in types, and the
 * declaration at the end passes the result on to the navigation module. Reading the map loads
 * nothing; a module is fetched when its function is first called.
 */
import type { Type } from '@angular/core';

/** Every screen by name; each loads when it is first opened. */
export const screens = {
  // The key must be the exact name of the exported class. For this entry
  // `loadScreen('MessageModalPage')` finds nothing in `firstScreens`, calls the function, waits
  // for the module and reads its `MessageModalPage`. Were the export named otherwise, that read
  // would give undefined without an error, since `loadScreen` casts the module, and `Loaded` would
  // hold `never` for the name. It is also the one entry that comes from the components folder
  // instead of the pages.
  MessageModalPage: () => import('../components/several-field/message-modal'),
  // From here on the entries run in the order of their paths, so a new screen has one obvious
  // place. Lookup goes by name and does not depend on that order. A name may stand in the map
  // once: the compiler rejects a second property of the same name in an object literal.
  AdminAcademicYearDetailsPage: () =>
    import('../pages/academic-years/admin-academic-year-details/admin-academic-year-details'),
  AdminAcademicyearCreatePage: () =>
    import('../pages/academic-years/admin-academicyear-create/admin-academicyear-create'),
  ActivityCommentPage: () => import('../pages/activity/activity-comment/activity-comment'),
  // Each path under pages names an area, then a folder and a file that share one name, here
  // activity three times over. The path has to stay a literal string inside `import()`: a bundler
  // reads it while building to cut the screen into a file of its own, and TypeScript reads it to
  // know the module's type. A path put together at run time would give up both.
  ActivityPage: () => import('../pages/activity/activity/activity'),
  AdminActivityFeedPage: () => import('../pages/activity/admin-activity-feed/admin-activity-feed'),
  AdminApproveActivityPage: () =>
    import('../pages/activity/admin-approve-activity/admin-approve-activity'),
  BatchwiseActivitiesPage: () =>
    import('../pages/activity/batchwise-activities/batchwise-activities'),
  CreateActivityPage: () => import('../pages/activity/create-activity/create-activity'),
  EditCommentPage: () => import('../pages/activity/edit-comment/edit-comment'),
  ParentActivityFeedsModalPage: () =>
    import('../pages/activity/parent-activity-feeds-modal/parent-activity-feeds-modal'),
  ParentActivityFeedsPage: () =>
    import('../pages/activity/parent-activity-feeds/parent-activity-feeds'),
  AdminOnlineAdmissionPage: () =>
    import('../pages/admission/admin-online-admission/admin-online-admission'),
  AdminOnlineDetailsPage: () =>
    import('../pages/admission/admin-online-details/admin-online-details'),
  AdminOnlineStuDetailsPage: () =>
    import('../pages/admission/admin-online-stu-details/admin-online-stu-details'),
  AdmissionDetailsPage: () => import('../pages/admission/admission-details/admission-details'),
  AdmissionPage: () => import('../pages/admission/admission/admission'),
  // The function has no `catch`, and neither does `loadScreen`. When the module can't be fetched,
  // as without a network, or when it throws while it is evaluated, the promise rejects and the
  // failure reaches whoever asked for the screen.
  EnterotpPage: () => import('../pages/admission/enterotp/enterotp'),
  NewadmissionPage: () => import('../pages/admission/newadmission/newadmission'),
  NewregistrationPage: () => import('../pages/admission/newregistration/newregistration'),
  OnlineAdmissionFormPage: () =>
    import('../pages/admission/online-admission-form/online-admission-form'),
  OnlineRegistrationStatusDetailsPage: () =>
    import('../pages/admission/online-registration-status-details/online-registration-status-details'),
  OnlineRegistrationStatusPage: () =>
    import('../pages/admission/online-registration-status/online-registration-status'),
  RegistrationPage: () => import('../pages/admission/registration/registration'),
  AssignmentDetailsPage: () => import('../pages/assignments/assignment-details/assignment-details'),
  AssignmentPage: () => import('../pages/assignments/assignment/assignment'),
  EmpAssignmentDetailsPage: () =>
    import('../pages/assignments/emp-assignment-details/emp-assignment-details'),
  EmpAssignmentFormPage: () =>
    import('../pages/assignments/emp-assignment-form/emp-assignment-form'),
  EmpAssignmentPage: () => import('../pages/assignments/emp-assignment/emp-assignment'),
  // Lookup is sensitive to case. The small c after Assignment belongs to the name, because both
  // the map and the module's export are read with exactly this string.
  EmpAssignmentcreatetypePage: () =>
    import('../pages/assignments/emp-assignmentcreatetype/emp-assignmentcreatetype'),
  AddStudentsIntoAttendancePage: () =>
    import('../pages/attendance/add-students-into-attendance/add-students-into-attendance'),
  AdminAttendanceDetailsPage: () =>
    import('../pages/attendance/admin-attendance-details/admin-attendance-details'),
  AdminAttendencePage: () => import('../pages/attendance/admin-attendence/admin-attendence'),
  BatchwiseImportPage: () => import('../pages/attendance/batchwise-import/batchwise-import'),
  // Key and path share this spelling, while the entries around it write Attendance. Changing it
  // means changing the class, this key and the places that open the screen by name together; the
  // file's path can change on its own.
  EmpAttandanceReportPage: () =>
    import('../pages/attendance/emp-attandance-report/emp-attandance-report'),
  EmpAttendanceCreatePopoverPage: () =>
    import('../pages/attendance/emp-attendance-create-popover/emp-attendance-create-popover'),
  EmpAttendanceStuListPage: () =>
    import('../pages/attendance/emp-attendance-stu-list/emp-attendance-stu-list'),
  EmpAttendanceSublistPage: () =>
    import('../pages/attendance/emp-attendance-sublist/emp-attendance-sublist'),
  EmpAttendanceViewPage: () =>
    import('../pages/attendance/emp-attendance-view/emp-attendance-view'),
  EmpAttendancePage: () => import('../pages/attendance/emp-attendance/emp-attendance'),
  EmpCreateAttendancePage: () =>
    import('../pages/attendance/emp-create-attendance/emp-create-attendance'),
  ImportedStudentListPage: () =>
    import('../pages/attendance/imported-student-list/imported-student-list'),
  StudentAttendancePage: () => import('../pages/attendance/student-attendance/student-attendance'),
  CalendarPage: () => import('../pages/calendar/calendar/calendar'),
  AcademicManagementClassUpdatePage: () =>
    import('../pages/classes/academic-management-class-update/academic-management-class-update'),
  AcademicManagementSubjestlistPage: () =>
    import('../pages/classes/academic-management-subjestlist/academic-management-subjestlist'),
  AdminAcadecManagementSectionPage: () =>
    import('../pages/classes/admin-acadec-management-section/admin-acadec-management-section'),
  AdminAcademicManagementPage: () =>
    import('../pages/classes/admin-academic-management/admin-academic-management'),
  AdminAcademicMangaementUpdatesPage: () =>
    import('../pages/classes/admin-academic-mangaement-updates/admin-academic-mangaement-updates'),
  AdminElectiveSubjectEditPage: () =>
    import('../pages/classes/admin-elective-subject-edit/admin-elective-subject-edit'),
  // Not to be confused with `SubjectDetailsPage`, which is loaded from the profiles folder. The
  // folder plays no part in the lookup, so a screen can move to another one with a change of the
  // path here, while those who open it by name notice nothing.
  AdminSubjectDetailsPage: () =>
    import('../pages/classes/admin-subject-details/admin-subject-details'),
  EmpCourseDetailsPage: () => import('../pages/classes/emp-course-details/emp-course-details'),
  EmpCoursePage: () => import('../pages/classes/emp-course/emp-course'),
  AdminComplaintDetailsPage: () =>
    import('../pages/complaints/admin-complaint-details/admin-complaint-details'),
  AdminComplaintsPage: () => import('../pages/complaints/admin-complaints/admin-complaints'),
  ComplainDetailsPage: () => import('../pages/complaints/complain-details/complain-details'),
  // This and `ParentcomplaintPage` below are two entries with two modules in the same folder,
  // though their names hold the same words in another order. Mixing them up compiles wherever only
  // a screen's name is expected, and opens the other screen.
  ComplaintParentPage: () => import('../pages/complaints/complaint-parent/complaint-parent'),
  ComplaintPage: () => import('../pages/complaints/complaint/complaint'),
  EmpComplaintFormPage: () => import('../pages/complaints/emp-complaint-form/emp-complaint-form'),
  EmpComplaintPage: () => import('../pages/complaints/emp-complaint/emp-complaint'),
  ParentAdminComplaintPage: () =>
    import('../pages/complaints/parent-admin-complaint/parent-admin-complaint'),
  ParentEmployeeComplaintPage: () =>
    import('../pages/complaints/parent-employee-complaint/parent-employee-complaint'),
  ParentcomplaintPage: () => import('../pages/complaints/parentcomplaint/parentcomplaint'),
  ParentcomplaintdetailPage: () =>
    import('../pages/complaints/parentcomplaintdetail/parentcomplaintdetail'),
  PtComplaintFormPage: () => import('../pages/complaints/pt-complaint-form/pt-complaint-form'),
  StucomplaintFormPage: () => import('../pages/complaints/stucomplaint-form/stucomplaint-form'),
  DocumentPage: () => import('../pages/documents/document/document'),
  DownloadUploadPage: () => import('../pages/documents/download-upload/download-upload'),
  EmpAllFilePage: () => import('../pages/documents/emp-all-file/emp-all-file'),
  EmpDocumentPage: () => import('../pages/documents/emp-document/emp-document'),
  EmpFileuploadFormPage: () => import('../pages/documents/emp-fileupload-form/emp-fileupload-form'),
  // The word Modal in a key, like Popover in others, changes nothing here: such screens are loaded
  // in the same way as the rest. How a screen is laid over another is not decided by this map.
  NotesModalPage: () => import('../pages/documents/notes-modal/notes-modal'),
  OnlineStudyMaterialPage: () =>
    import('../pages/documents/online-study-material/online-study-material'),
  ParentUploadPage: () => import('../pages/documents/parent-upload/parent-upload'),
  StudyMaterialUploadPage: () =>
    import('../pages/documents/study-material-upload/study-material-upload'),
  UploadMaterialsPage: () => import('../pages/documents/upload-materials/upload-materials'),
  AdminEventFilterPage: () => import('../pages/events/admin-event-filter/admin-event-filter'),
  AdminEventsViewPage: () => import('../pages/events/admin-events-view/admin-events-view'),
  AdminEventsPage: () => import('../pages/events/admin-events/admin-events'),
  EventPopoverPage: () => import('../pages/events/event-popover/event-popover'),
  EventsPage: () => import('../pages/events/events/events'),
  EmpExamPage: () => import('../pages/exams/emp-exam/emp-exam'),
  EmpExaminationDetailsPage: () =>
    import('../pages/exams/emp-examination-details/emp-examination-details'),
  EnableOrDisbleStudentsPage: () =>
    import('../pages/exams/enable-or-disble-students/enable-or-disble-students'),
  ExamMarklistPage: () => import('../pages/exams/exam-marklist/exam-marklist'),
  ExamPopoverPage: () => import('../pages/exams/exam-popover/exam-popover'),
  ExamSchedulePage: () => import('../pages/exams/exam-schedule/exam-schedule'),
  ExamScoreDetailsPage: () => import('../pages/exams/exam-score-details/exam-score-details'),
  ExamPage: () => import('../pages/exams/exam/exam'),
  IndividualPublishPage: () => import('../pages/exams/individual-publish/individual-publish'),
  ManageExamPage: () => import('../pages/exams/manage-exam/manage-exam'),
  MarkOptionPopoverPage: () => import('../pages/exams/mark-option-popover/mark-option-popover'),
  ReportCardGenerationPage: () =>
    import('../pages/exams/report-card-generation/report-card-generation'),
  AdminFeesCollectionPage: () =>
    import('../pages/fees/admin-fees-collection/admin-fees-collection'),
  AdminFeesDetailsPage: () => import('../pages/fees/admin-fees-details/admin-fees-details'),
  AdminFeesPage: () => import('../pages/fees/admin-fees/admin-fees'),
  AdminMemoCreatePage: () => import('../pages/fees/admin-memo-create/admin-memo-create'),
  AdminMemoDetailsPage: () => import('../pages/fees/admin-memo-details/admin-memo-details'),
  AdminMemoPage: () => import('../pages/fees/admin-memo/admin-memo'),
  AdminPayrollPage: () => import('../pages/fees/admin-payroll/admin-payroll'),
  FeeDetailPage: () => import('../pages/fees/fee-detail/fee-detail'),
  FeePayHistoryPage: () => import('../pages/fees/fee-pay-history/fee-pay-history'),
  FeePaymentPage: () => import('../pages/fees/fee-payment/fee-payment'),
  FeesPage: () => import('../pages/fees/fees/fees'),
  PayslipPage: () => import('../pages/fees/payslip/payslip'),
  PayslipdetailsPage: () => import('../pages/fees/payslipdetails/payslipdetails'),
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
  // `loadScreen` finds this class in `firstScreens` and returns it without calling the function,
  // as it does for the next four entries. They must stay in the map all the same, because `Loaded`
  // takes its names and types from here. Calling the function would give the same class, since a
  // static and a dynamic import of one module share one instance of it.
  HomeAdminPage: () => import('../pages/home/home-admin/home-admin'),
  HomeEmployeePage: () => import('../pages/home/home-employee/home-employee'),
  HomePage: () => import('../pages/home/home/home'),
  HomeonlineadmissionPage: () => import('../pages/home/homeonlineadmission/homeonlineadmission'),
  HomeparentPage: () => import('../pages/home/homeparent/homeparent'),
  // A tapped push message opens this screen by its name: `PushNotifications` waits for the first
  // screen, checks the session, goes back to the root and then pushes it. It is not among
  // `firstScreens`, so if it has not been loaded before, that push has to wait for its file. A new
  // name here has to be carried over there, too.
  NotificationsPage: () => import('../pages/home/notifications/notifications'),
  SettingPage: () => import('../pages/home/setting/setting'),
  AdminHostelDetailsPage: () => import('../pages/hostel/admin-hostel-details/admin-hostel-details'),
  AdminHostelListingPage: () => import('../pages/hostel/admin-hostel-listing/admin-hostel-listing'),
  AdminHostelStudetailsPage: () =>
    import('../pages/hostel/admin-hostel-studetails/admin-hostel-studetails'),
  AdminHostelPage: () => import('../pages/hostel/admin-hostel/admin-hostel'),
  HostelAllotWorkPage: () => import('../pages/hostel/hostel-allot-work/hostel-allot-work'),
  HostelAttendancePage: () => import('../pages/hostel/hostel-attendance/hostel-attendance'),
  HostelChageroomPage: () => import('../pages/hostel/hostel-chageroom/hostel-chageroom'),
  HostelCreateMaintenanceReportPage: () =>
    import('../pages/hostel/hostel-create-maintenance-report/hostel-create-maintenance-report'),
  HostelFeedbackCreatePage: () =>
    import('../pages/hostel/hostel-feedback-create/hostel-feedback-create'),
  HostelFeedbackDetailPage: () =>
    import('../pages/hostel/hostel-feedback-detail/hostel-feedback-detail'),
  HostelFeedbackPage: () => import('../pages/hostel/hostel-feedback/hostel-feedback'),
  HostelFormPage: () => import('../pages/hostel/hostel-form/hostel-form'),
  HostelMaintenanceDetailPage: () =>
    import('../pages/hostel/hostel-maintenance-detail/hostel-maintenance-detail'),
  HostelMaintenancePage: () => import('../pages/hostel/hostel-maintenance/hostel-maintenance'),
  HostelMessduePage: () => import('../pages/hostel/hostel-messdue/hostel-messdue'),
  HostelOutPassCreatePage: () =>
    import('../pages/hostel/hostel-out-pass-create/hostel-out-pass-create'),
  HostelOutPassDetailPage: () =>
    import('../pages/hostel/hostel-out-pass-detail/hostel-out-pass-detail'),
  HostelOutPassPage: () => import('../pages/hostel/hostel-out-pass/hostel-out-pass'),
  HostelPage: () => import('../pages/hostel/hostel/hostel'),
  ParentHostelPage: () => import('../pages/hostel/parent-hostel/parent-hostel'),
  AdminExpensesListPage: () => import('../pages/inventory/admin-expenses-list/admin-expenses-list'),
  AdminExpensesPopoverPage: () =>
    import('../pages/inventory/admin-expenses-popover/admin-expenses-popover'),
  AdminExpensesPage: () => import('../pages/inventory/admin-expenses/admin-expenses'),
  AdminInventoryCreatePage: () =>
    import('../pages/inventory/admin-inventory-create/admin-inventory-create'),
  AdminInventoryDetailsPage: () =>
    import('../pages/inventory/admin-inventory-details/admin-inventory-details'),
  AdminInventoryPage: () => import('../pages/inventory/admin-inventory/admin-inventory'),
  AdminLeaveRequestPage: () => import('../pages/leave/admin-leave-request/admin-leave-request'),
  EmpLeaveCompensationPage: () =>
    import('../pages/leave/emp-leave-compensation/emp-leave-compensation'),
  EmpLeaveCreatePopoverPage: () =>
    import('../pages/leave/emp-leave-create-popover/emp-leave-create-popover'),
  EmpLeaveFormPage: () => import('../pages/leave/emp-leave-form/emp-leave-form'),
  // This entry and `EmpLeaveCreatePopoverPage` above differ in the word New and lead to separate
  // modules. The same goes for `EmpLeaveNewCreatePage`, whose name is this one without Popover: no
  // entry stands in for another, and a name that is nearly right never falls back to its
  // neighbour.
  EmpLeaveNewCreatePopoverPage: () =>
    import('../pages/leave/emp-leave-new-create-popover/emp-leave-new-create-popover'),
  EmpLeaveNewCreatePage: () => import('../pages/leave/emp-leave-new-create/emp-leave-new-create'),
  EmpLeaveNewPermissionPage: () =>
    import('../pages/leave/emp-leave-new-permission/emp-leave-new-permission'),
  EmpLeaveNewRequestPage: () =>
    import('../pages/leave/emp-leave-new-request/emp-leave-new-request'),
  EmpLeaveNewPage: () => import('../pages/leave/emp-leave-new/emp-leave-new'),
  EmpLeavePopoverPage: () => import('../pages/leave/emp-leave-popover/emp-leave-popover'),
  EmpLeavesPage: () => import('../pages/leave/emp-leaves/emp-leaves'),
  StudentLeaveApplyPage: () => import('../pages/leave/student-leave-apply/student-leave-apply'),
  StudentLeaveApprovalPage: () =>
    import('../pages/leave/student-leave-approval/student-leave-approval'),
  StudentLeavePage: () => import('../pages/leave/student-leave/student-leave'),
  CourseEnrollmentPage: () => import('../pages/lessons/course-enrollment/course-enrollment'),
  CreateAddLessonPage: () => import('../pages/lessons/create-add-lesson/create-add-lesson'),
  CreateAddTopicPage: () => import('../pages/lessons/create-add-topic/create-add-topic'),
  // The similar `CreateLessonPage` lies in the timetables folder, not beside this one. When
  // looking for a screen's file, go by its path in this map instead of guessing the folder from
  // its name.
  CreateLessonPopoverPage: () =>
    import('../pages/lessons/create-lesson-popover/create-lesson-popover'),
  CreateLiveSessionsPage: () =>
    import('../pages/lessons/create-live-sessions/create-live-sessions'),
  LiveSessionsPage: () => import('../pages/lessons/live-sessions/live-sessions'),
  LiveStreamCommentsPage: () =>
    import('../pages/lessons/live-stream-comments/live-stream-comments'),
  LiveStreamVideoPage: () => import('../pages/lessons/live-stream-video/live-stream-video'),
  LiveStreamPage: () => import('../pages/lessons/live-stream/live-stream'),
  NewLessonPlanPage: () => import('../pages/lessons/new-lesson-plan/new-lesson-plan'),
  NewLessonPlannerPage: () => import('../pages/lessons/new-lesson-planner/new-lesson-planner'),
  AdminLibaryPage: () => import('../pages/library/admin-libary/admin-libary'),
  AdminLibraryBorrowPage: () =>
    import('../pages/library/admin-library-borrow/admin-library-borrow'),
  BookDetailPage: () => import('../pages/library/book-detail/book-detail'),
  IssueDetailPage: () => import('../pages/library/issue-detail/issue-detail'),
  LibraryPage: () => import('../pages/library/library/library'),
  AdminApproveLogPage: () => import('../pages/logs/admin-approve-log/admin-approve-log'),
  EmpCourseCreateLogPage: () => import('../pages/logs/emp-course-create-log/emp-course-create-log'),
  EmpCourseLogPage: () => import('../pages/logs/emp-course-log/emp-course-log'),
  EmpLogDetailsPage: () => import('../pages/logs/emp-log-details/emp-log-details'),
  EmpLogPage: () => import('../pages/logs/emp-log/emp-log'),
  // The second capital E can't be told from the file's name, log-details, so the key can't be
  // worked out from the path. It has to be copied from the exported class: with `LogDetailsPage`
  // as the key, `loadScreen` would read a property that has to exist under that very spelling.
  LogDEtailsPage: () => import('../pages/logs/log-details/log-details'),
  LogPage: () => import('../pages/logs/log/log'),
  AdminMessageCreatePage: () =>
    import('../pages/messages/admin-message-create/admin-message-create'),
  AdminMessageReplyPage: () => import('../pages/messages/admin-message-reply/admin-message-reply'),
  AdminMessagesPage: () => import('../pages/messages/admin-messages/admin-messages'),
  AdminSentMsgPopupPage: () =>
    import('../pages/messages/admin-sent-msg-popup/admin-sent-msg-popup'),
  AdminSentMsgReceiversPage: () =>
    import('../pages/messages/admin-sent-msg-receivers/admin-sent-msg-receivers'),
  ChatPersonlPage: () => import('../pages/messages/chat-personl/chat-personl'),
  ChatPage: () => import('../pages/messages/chat/chat'),
  EmpMessageCreatePage: () => import('../pages/messages/emp-message-create/emp-message-create'),
  MessageCreatePage: () => import('../pages/messages/message-create/message-create'),
  MessageDraftDetailPage: () =>
    import('../pages/messages/message-draft-detail/message-draft-detail'),
  MessageReplayPage: () => import('../pages/messages/message-replay/message-replay'),
  MessageTrashPage: () => import('../pages/messages/message-trash/message-trash'),
  // Written with a small d, unlike `ParentMessageDetailPage` below. Both are read letter by
  // letter, so the spelling of one says nothing about the other.
  MessagedetailPage: () => import('../pages/messages/messagedetail/messagedetail'),
  MessagesPage: () => import('../pages/messages/messages/messages'),
  ParentMessageDetailPage: () =>
    import('../pages/messages/parent-message-detail/parent-message-detail'),
  ParentMessageDraftPage: () =>
    import('../pages/messages/parent-message-draft/parent-message-draft'),
  ParentMessageReplayPage: () =>
    import('../pages/messages/parent-message-replay/parent-message-replay'),
  ParentMessageTrashPage: () =>
    import('../pages/messages/parent-message-trash/parent-message-trash'),
  ParentMessagesPage: () => import('../pages/messages/parent-messages/parent-messages'),
  ParentMessagesentPage: () => import('../pages/messages/parent-messagesent/parent-messagesent'),
  AdminNewsCreatePage: () => import('../pages/notices/admin-news-create/admin-news-create'),
  AdminNewsViewPage: () => import('../pages/notices/admin-news-view/admin-news-view'),
  AdminNewsPage: () => import('../pages/notices/admin-news/admin-news'),
  AdminNoticeCreatePage: () => import('../pages/notices/admin-notice-create/admin-notice-create'),
  AdminNoticePopOverPage: () =>
    import('../pages/notices/admin-notice-pop-over/admin-notice-pop-over'),
  AdminNoticePage: () => import('../pages/notices/admin-notice/admin-notice'),
  EmpNoticeboardPage: () => import('../pages/notices/emp-noticeboard/emp-noticeboard'),
  NewsDetailsPage: () => import('../pages/notices/news-details/news-details'),
  NewsPage: () => import('../pages/notices/news/news'),
  NoticeboardPage: () => import('../pages/notices/noticeboard/noticeboard'),
  PnoticeboardPage: () => import('../pages/notices/pnoticeboard/pnoticeboard'),
  PopoverallPage: () => import('../pages/notices/popoverall/popoverall'),
  PopoveremployeePage: () => import('../pages/notices/popoveremployee/popoveremployee'),
  PopovernewsPage: () => import('../pages/notices/popovernews/popovernews'),
  PopoverparentPage: () => import('../pages/notices/popoverparent/popoverparent'),
  PopoverstuPage: () => import('../pages/notices/popoverstu/popoverstu'),
  AchievementPage: () => import('../pages/profiles/achievement/achievement'),
  AdminStuAlldetailsPage: () =>
    import('../pages/profiles/admin-stu-alldetails/admin-stu-alldetails'),
  // Class is a word of the screen's name here. It lies with the profiles, while the classes folder
  // holds other screens.
  ClassPage: () => import('../pages/profiles/class/class'),
  EditDetailsPage: () => import('../pages/profiles/edit-details/edit-details'),
  MyprofilePage: () => import('../pages/profiles/myprofile/myprofile'),
  PersonalPage: () => import('../pages/profiles/personal/personal'),
  ProfilePage: () => import('../pages/profiles/profile/profile'),
  StudocPage: () => import('../pages/profiles/studoc/studoc'),
  SubjectDetailsPage: () => import('../pages/profiles/subject-details/subject-details'),
  SubjectPage: () => import('../pages/profiles/subject/subject'),
  AdminDocumentCategoryPage: () =>
    import('../pages/setup/admin-document-category/admin-document-category'),
  AdminDocumentUpdateDetailsPage: () =>
    import('../pages/setup/admin-document-update-details/admin-document-update-details'),
  AdminDocumentUpdatePage: () =>
    import('../pages/setup/admin-document-update/admin-document-update'),
  AdminInstituteSetupPage: () =>
    import('../pages/setup/admin-institute-setup/admin-institute-setup'),
  AdminMasterConfigurationPage: () =>
    import('../pages/setup/admin-master-configuration/admin-master-configuration'),
  // Its name and path say Holidate, those of the next two entries say Holiday. A search for one
  // spelling misses the other, so look for both before changing what these screens share.
  AdminNationalHolidateUpdateDetailsPage: () =>
    import('../pages/setup/admin-national-holidate-update-details/admin-national-holidate-update-details'),
  AdminNationalHolidayUpdatePage: () =>
    import('../pages/setup/admin-national-holiday-update/admin-national-holiday-update'),
  AdminNationalHolidaysPage: () =>
    import('../pages/setup/admin-national-holidays/admin-national-holidays'),
  AdminNotificationSettingsPage: () =>
    import('../pages/setup/admin-notification-settings/admin-notification-settings'),
  AdminSmsCountersPage: () => import('../pages/setup/admin-sms-counters/admin-sms-counters'),
  AdminWebsiteManagementPage: () =>
    import('../pages/setup/admin-website-management/admin-website-management'),
  // The path leads to the shell folder among the pages, not to the folder that this map itself
  // lies in. A relative path starts from the map's own folder, so moving the map would mean
  // changing every path in it, and the one in the module declaration below.
  AppUpdatePopoverPage: () => import('../pages/shell/app-update-popover/app-update-popover'),
  PicturePage: () => import('../pages/shell/picture/picture'),
  // The sixth and last name that `firstScreens` holds. `loadScreen` hands out the class that came
  // with the app, and this function is left uncalled there. The import's type still counts, as it
  // does for the homes.
  DomainPage: () => import('../pages/sign-in/domain/domain'),
  ForgetPasswordPage: () => import('../pages/sign-in/forget-password/forget-password'),
  ForgotPopoverPage: () => import('../pages/sign-in/forgot-popover/forgot-popover'),
  LoginSecondPage: () => import('../pages/sign-in/login-second/login-second'),
  // Unlike `DomainPage`, this screen is not among `firstScreens`: its file is fetched when it is
  // first asked for. Later calls get the module that is already there, so the function needs no
  // cache of its own.
  LoginPage: () => import('../pages/sign-in/login/login'),
  PopoverChangePasswordPage: () =>
    import('../pages/sign-in/popover-change-password/popover-change-password'),
  SignupPage: () => import('../pages/sign-in/signup/signup'),
  HelpSupportCreatePage: () => import('../pages/support/help-support-create/help-support-create'),
  HelpSupportDetailsPage: () =>
    import('../pages/support/help-support-details/help-support-details'),
  HelpSupportPage: () => import('../pages/support/help-support/help-support'),
  CreateLessonPage: () => import('../pages/timetables/create-lesson/create-lesson'),
  EmpLessonPlannerPage: () => import('../pages/timetables/emp-lesson-planner/emp-lesson-planner'),
  // Compare the capitals with the entry above: `EmpLessonPlannerPage` has a capital P in Planner,
  // this one a small p. The folders differ in the same way, by a hyphen between lesson and
  // planner.
  EmpLessonplannerFormPage: () =>
    import('../pages/timetables/emp-lessonplanner-form/emp-lessonplanner-form'),
  EmpPlannerFormPage: () => import('../pages/timetables/emp-planner-form/emp-planner-form'),
  EmpPlannerUpdateFormPage: () =>
    import('../pages/timetables/emp-planner-update-form/emp-planner-update-form'),
  EmpTimetablePage: () => import('../pages/timetables/emp-timetable/emp-timetable'),
  LessonPlannerDetailsPage: () =>
    import('../pages/timetables/lesson-planner-details/lesson-planner-details'),
  MyClassTimeTablePage: () => import('../pages/timetables/my-class-time-table/my-class-time-table'),
  PlanDetailPage: () => import('../pages/timetables/plan-detail/plan-detail'),
  PlannerPage: () => import('../pages/timetables/planner/planner'),
  TimetablePage: () => import('../pages/timetables/timetable/timetable'),
  AdminRouteSummaryPage: () => import('../pages/transport/admin-route-summary/admin-route-summary'),
  AdminStopSummaryPage: () => import('../pages/transport/admin-stop-summary/admin-stop-summary'),
  AdminTransportPage: () => import('../pages/transport/admin-transport/admin-transport'),
  RouteDetailPage: () => import('../pages/transport/route-detail/route-detail'),
  TranportparentPage: () => import('../pages/transport/tranportparent/tranportparent'),
  TransportAddStudentPage: () =>
    import('../pages/transport/transport-add-student/transport-add-student'),
  TransportPopoverPage: () => import('../pages/transport/transport-popover/transport-popover'),
  // Popup and Popover are two entries with a module each, next to one another and easily swapped.
  TransportPopupPage: () => import('../pages/transport/transport-popup/transport-popup'),
  TransportPage: () => import('../pages/transport/transport/transport'),
  EmployeeCreatedVisitorPage: () =>
    import('../pages/visitors/employee-created-visitor/employee-created-visitor'),
  IndividualVisitorPage: () => import('../pages/visitors/individual-visitor/individual-visitor'),
  ParentVisitorViewPage: () => import('../pages/visitors/parent-visitor-view/parent-visitor-view'),
  VisitorCreateParentPage: () =>
    import('../pages/visitors/visitor-create-parent/visitor-create-parent'),
  VisitorCreatePage: () => import('../pages/visitors/visitor-create/visitor-create'),
  // The map has no index signature, so TypeScript refuses a name that is not listed. Where a
  // string gets past the compiler, `loadScreen` finds undefined here and calls it; as it is async,
  // the caller receives the resulting TypeError as a rejected promise.
  VisitorPage: () => import('../pages/visitors/visitor/visitor'),
};

/**
 * For each name, works out the type of the component's instance. With `HomePage`, `ReturnType`
 * gives the promise of its module, `Awaited` unwraps the module, and the condition asks whether it
 * exports a class under `HomePage`; `infer` then takes the type of what that class constructs.
 * Without such an export the result is `never`. This relies on the inferred type of `screens`:
 * annotating the map with a general type such as a `Record` of functions would wipe out the names
 * or the modules' types. Nothing of it remains at run time.
 */
type Loaded = {
  [Name in keyof typeof screens]: Awaited<ReturnType<(typeof screens)[Name]>> extends Record<
    Name,
    Type<infer Screen>
  >
    ? Screen
    : never;
};

/**
 * Merges every entry of `Loaded` into the `Screens` interface of the navigation module, so that a
 * line added to the map is known there without a second list. It has to be an interface, because
 * declarations of a type alias can't be merged, and the path must resolve to the same module that
 * others import. Only types pass this way: the declaration makes no import at run time, and the
 * navigation module doesn't pull in the screens through it.
 */
declare module '../core/navigation' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- it takes all from its base
  interface Screens extends Loaded {}
}
