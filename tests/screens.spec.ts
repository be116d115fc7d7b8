/*
 * Opens the screens of the app for each role and examines every one it stops at. The tests are
 * generated from three sources: the tiles and side items in `roleMenus`, the table `ways` with its
 * taps from the home on, and a single screen opened directly. All of them follow the same order:
 * `watch` starts collecting faults before the sign-in, a tap leads on, and `check` waits for the
 * screen, judges it and empties the list for the next. `check` runs axe and `sticksOut` inside the
 * browser, so these see the page but none of the variables here.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Page } from '@playwright/test';
import type { AxeResults, RunOptions } from 'axe-core';
import { day } from '../institute/model/dates.ts';
import type { MenuEntry } from '../src/core/menus/role-menu.ts';
import { operations } from '../src/core/menus/operations.ts';
import { roleMenus } from '../src/core/menus/role-menus.ts';
import type { UserType } from '../src/core/session.ts';
import { screens } from '../src/shell/screens.ts';
import { type Role, expect, test } from './app.ts';
import { goHome, hasOpened, openTiles, userTypes, watch } from './tiles.ts';

/**
 * Every screen opens: without an error, without a request that nothing answers, without a serious
 * fault of accessibility, and no wider than a small phone, also from right to left. What stands in a
 * menu is opened from there by itself. Any other screen that the tests of its area do not open needs
 * a line here: who opens it, and what is tapped from the home on.
 */
const ways: Partial<Record<keyof typeof screens, [role: Role, ...taps: string[]]>> = {
  AddStudentsIntoAttendancePage: ['employee', 'TAKE ATTENDANCE', 'Add a student’s face'],
  ActivityCommentPage: ['student', 'ACTIVITY', 'Comments 2'],
  AdminAttendanceDetailsPage: ['admin', 'ATTENDANCE REPORT', 'Summary', 'Mehnaz Ansari'],
  AdminHostelDetailsPage: ['admin', 'HOSTEL', 'Repairs', 'The tap drips'],
  AdminHostelListingPage: ['admin', 'HOSTEL', 'Rooms', 'Room 001'],
  AdminHostelStudetailsPage: ['admin', 'HOSTEL', 'Ganga'],
  AdminRouteSummaryPage: ['admin', 'TRANSPORT REPORT', 'Bus 1'],
  AdminStopSummaryPage: ['admin', 'TRANSPORT REPORT', 'Bus 1', 'Jayalakshmipuram route'],
  AdminEmployeeDetailsPage: ['admin', 'EMPLOYEE REPORT', 'Mathematics'],
  AdminExpensesListPage: ['admin', 'EXPENSES', 'Stationery'],
  AdminExpensesPopoverPage: ['admin', 'EXPENSES', 'Stationery', 'Pencil'],
  AdminFeesCollectionPage: ['admin', 'FEES REPORT', '1. '],
  AdminFeesDetailsPage: ['admin', 'FEES REPORT', 'Overall', 'LKG - A'],
  AdminInventoryCreatePage: ['admin', 'INVENTORY', 'Vendors', 'New vendor'],
  AdminInventoryDetailsPage: ['admin', 'INVENTORY', 'Desk for two'],
  AdminLibraryBorrowPage: ['admin', 'LIBRARY', 'Borrowed', 'Malgudi Days'],
  AdminNewsCreatePage: ['admin', 'NEWS', 'Write news'],
  AdminNewsViewPage: ['admin', 'NEWS', 'Sports day'],
  AdminNoticeCreatePage: ['admin', 'NOTICE BOARD', 'Write a notice'],
  AdminNoticePopOverPage: ['admin', 'NOTICE BOARD', 'Buses'],
  AdminMessageCreatePage: ['admin', 'MESSAGE', 'New message'],
  AdminMessageReplyPage: ['admin', 'MESSAGE', 'Projector'],
  AdminMemoCreatePage: ['admin', 'MEMOS', 'New memo'],
  AdminMemoDetailsPage: ['admin', 'MEMOS', 'Kavitha Reddy'],
  AdminSearchPage: ['admin', 'Search'],
  AdminSentMsgReceiversPage: ['admin', 'MESSAGE', 'Sent', 'School closes'],
  AdminStudentDetailsPage: ['admin', 'STUDENT REPORT', 'Class 8'],
  AssignmentDetailsPage: ['student', 'ASSIGNMENT', 'Social Studies'],
  AdminStuAlldetailsPage: ['admin', 'EMPLOYEE REPORT', 'Mathematics', 'Kavitha Reddy'],
  BookDetailPage: ['student', 'LIBRARY', 'All books', 'Panchatantra'],
  CreateActivityPage: ['employee', 'ACTIVITY', 'New post'],
  DownloadUploadPage: ['student', 'LIVE SESSION', 'Download materials', 'Audios'],
  EmpAllFilePage: ['employee', 'DOCUMENTS', 'First aid'],
  EmpAssignmentDetailsPage: ['employee', 'ASSIGNMENT', 'Mathematics', 'Aadhya'],
  EmpAssignmentcreatetypePage: ['employee', 'ASSIGNMENT', 'New assignment'],
  ChatPersonlPage: ['parent', 'CHAT', 'History', 'Kavitha Reddy'],
  EmpAttendanceCreatePopoverPage: [
    ...(['employee', 'TAKE ATTENDANCE', 'Select class', 'Class 8(A)', 'OK'] as const),
    ...[day(), 'Details: '],
  ],
  EmpCreateAttendancePage: ['employee', 'TAKE ATTENDANCE', 'Select class', 'Class 8(A)', 'OK'],
  EmpExaminationDetailsPage: ['employee', 'EXAMINATION', 'Class 8'],
  ExamPopoverPage: ['employee', 'EXAMINATION', 'Class 8', 'Marks', 'Schedule: Algebra'],
  ExamSchedulePage: ['student', 'EXAMINATION', 'Schedule'],
  ExamScoreDetailsPage: ['employee', 'EXAMINATION', 'Class 8', 'Marks', 'Marks'],
  EmpFileuploadFormPage: ['employee', 'DOCUMENTS', 'Upload a document'],
  EmpLeaveCreatePopoverPage: ['employee', 'LEAVE', 'What would you like to apply for?'],
  EmpLeaveNewPage: ['employee', 'LEAVE'],
  EmpLeavePopoverPage: ['student', 'LEAVE', 'Fever'],
  EventPopoverPage: ['student', 'EVENTS', 'Fire drill'],
  EmpMessageCreatePage: ['employee', 'MESSAGE', 'New message'],
  FeeDetailPage: ['parent', 'FEES', 'Tuition fee'],
  FeePayHistoryPage: ['student', 'FEES', 'Payments', 'Paid by'],
  ImportedStudentListPage: [
    'employee',
    'TAKE ATTENDANCE',
    'Import the faces of a section',
    'Class 8-A',
  ],
  HostelCreateMaintenanceReportPage: ['student', 'HOSTEL', 'Repairs', 'Report something broken'],
  HostelFeedbackCreatePage: ['student', 'HOSTEL', 'Food feedback', 'Rate a dish'],
  HostelFeedbackDetailPage: ['student', 'HOSTEL', 'Food feedback', 'Ananya Hegde'],
  HostelFeedbackPage: ['student', 'HOSTEL', 'Food feedback'],
  HostelMaintenanceDetailPage: ['student', 'HOSTEL', 'Repairs', 'Broken window'],
  HostelMaintenancePage: ['student', 'HOSTEL', 'Repairs'],
  HostelOutPassCreatePage: ['student', 'HOSTEL', 'Out passes', 'Ask for an out pass'],
  HostelOutPassDetailPage: ['student', 'HOSTEL', 'Out passes', 'My cousin marries'],
  HostelOutPassPage: ['student', 'HOSTEL', 'Out passes'],
  IndividualPublishPage: ['employee', 'EXAMINATION', 'Class 8', 'Marks', 'Unpublish dates', 'OK'],
  ManageExamPage: ['employee', 'EXAMINATION', 'Class 8', 'Marks'],
  IndividualVisitorPage: ['admin', 'APPROVE VISITORS', 'Farida Shaikh'],
  IssueDetailPage: ['student', 'LIBRARY', 'Malgudi Days'],
  MessageCreatePage: ['student', 'MESSAGE', 'Write to the administration'],
  MessageDraftDetailPage: ['student', 'MESSAGE', 'Drafts', 'Thank you'],
  MessageReplayPage: ['student', 'MESSAGE', 'Extra exercises'],
  MessageTrashPage: ['student', 'MESSAGE', 'Trash', 'Bus times of last term'],
  MessagedetailPage: ['student', 'MESSAGE', 'Sent', 'Tables for the science fair'],
  MyprofilePage: ['employee', 'PROFILE', 'Profile card'],
  NewsDetailsPage: ['student', 'NEWS', 'Sports day'],
  OnlineStudyMaterialPage: ['student', 'LIVE SESSION', 'Download materials'],
  ParentActivityFeedsModalPage: ['employee', 'ACTIVITY FEED', 'Narrow down'],
  ParentMessageDraftPage: ['parent', 'MESSAGE', 'Drafts', 'Thank you'],
  ParentMessageReplayPage: ['parent', 'MESSAGE', 'Dentist on Friday'],
  ParentMessageTrashPage: ['parent', 'MESSAGE', 'Trash', 'Bus times of last term'],
  ParentMessagesentPage: ['parent', 'MESSAGE', 'Sent', 'Another bus stop'],
  ParentUploadPage: ['parent', 'PROFILE', 'Documents', 'Add a document'],
  PayslipdetailsPage: ['employee', 'PAYSLIPS', 'Month'],
  PersonalPage: ['parent', 'PROFILE', 'Personal details'],
  PopoverChangePasswordPage: ['student', 'PROFILE', 'Profile card', 'Change password'],
  ReportCardGenerationPage: ['employee', 'EXAMINATION', 'Report cards'],
  PopoverallPage: ['parent', 'NOTICE BOARD', 'For everybody', 'Water'],
  PopoverparentPage: ['parent', 'NOTICE BOARD', 'Buses'],
  PopoverstuPage: ['student', 'NOTICE BOARD', 'Lost and found'],
  RouteDetailPage: ['employee', 'TRANSPORT', 'Route', 'Jayalakshmipuram route', 'OK', 'Stops'],
  SettingPage: ['student', 'Menu', 'Settings'],
  StudentLeaveApplyPage: ['student', 'LEAVE', 'Apply for leave'],
  StudocPage: ['parent', 'PROFILE', 'Documents'],
  SubjectDetailsPage: ['student', 'PROFILE', 'Subjects', 'Elective'],
  SubjectPage: ['employee', 'PROFILE', 'Subjects taught'],
  VisitorCreatePage: ['admin', 'APPROVE VISITORS', 'Add a visitor'],
  VisitorCreateParentPage: ['parent', 'VISITOR', 'Add a visitor'],
  AdminComplaintDetailsPage: ['admin', 'COMPLAINTS', 'Cold lunch'],
  ComplainDetailsPage: ['student', 'COMPLAINTS', 'Cold lunch'],
  EmpComplaintFormPage: ['employee', 'COMPLAINTS', 'New complaint'],
  EmpLogDetailsPage: ['employee', 'NOTES', 'Ananya Hegde'],
  LogDEtailsPage: ['student', 'NOTES', 'Kavitha Reddy'],
  ParentcomplaintdetailPage: ['parent', 'COMPLAINTS', 'Homework'],
  ParentEmployeeComplaintPage: ['employee', 'COMPLAINTS', 'Parents', 'Too much homework'],
  CreateLessonPopoverPage: ['employee', 'LESSON PLANNER', 'Mathematics', 'Taught'],
  CreateLiveSessionsPage: ['employee', 'LIVE SESSION', 'Create session'],
  LiveSessionsPage: ['student', 'LIVE SESSION', 'Join sessions'],
  NewLessonPlanPage: ['employee', 'LESSON PLANNER', 'Mathematics'],
  StucomplaintFormPage: ['student', 'COMPLAINTS', 'New complaint'],
  CreateLessonPage: ['employee', 'Menu', 'Lesson planner', 'New entry'],
  EmpLessonplannerFormPage: ['employee', 'Menu', 'Lesson planner', 'Mathematics', 'Change'],
  LessonPlannerDetailsPage: ['employee', 'Menu', 'Lesson planner', 'Mathematics'],
  PlanDetailPage: ['parent', 'PLANNER', 'Monthly', 'Mathematics'],
  AcademicManagementSubjestlistPage: ['admin', 'ACADEMIC MANAGEMENT', 'Class 9', 'Teacher'],
  AdminAcadecManagementSectionPage: ['admin', 'ACADEMIC MANAGEMENT', 'Class 9'],
  AdminAcademicMangaementUpdatesPage: ['admin', 'ACADEMIC MANAGEMENT', 'Class 9', 'New section'],
  AdminAcademicyearCreatePage: ['admin', 'ACADEMIC YEAR', 'New academic year'],
  AdminDocumentCategoryPage: ['admin', 'PROFILE', 'Document categories'],
  AdminDocumentUpdateDetailsPage: ['admin', 'PROFILE', 'Document categories', 'Birth certificate'],
  AdminDocumentUpdatePage: ['admin', 'PROFILE', 'Document categories', 'New category'],
  AdminNationalHolidateUpdateDetailsPage: ['admin', 'PROFILE', 'Holidays', 'Gandhi Jayanti'],
  AdminNationalHolidayUpdatePage: ['admin', 'PROFILE', 'Holidays', 'New holiday'],
  AdminNationalHolidaysPage: ['admin', 'PROFILE', 'Holidays'],
  AdminNotificationSettingsPage: ['admin', 'PROFILE', 'Notifications'],
  AdminSmsCountersPage: ['admin', 'PROFILE', 'SMS'],
  AdminSubjectDetailsPage: ['admin', 'ACADEMIC MANAGEMENT', 'Class 9', 'Teacher', 'Mathematics'],
  EmpCourseDetailsPage: ['employee', 'MY CLASSES', 'Class 8 - A'],
};

// The tests are made while the file loads, two for each role, from the same menus that the app
// itself uses. A new tile or side item is therefore covered without a change here.
for (const [role, userType] of Object.entries(userTypes) as [Role, UserType][]) {
  const { entries, sideItems } = roleMenus[userType];

  test(`every tile on the home of ${role} opens`, async ({ openAs, page }) => {
    // Four minutes, because a single test walks through a whole menu and examines each screen on
    // the way.
    test.setTimeout(240_000);
    const faults = watch(page);
    await openAs(role);
    await check(page, 'home', faults);
    await openTiles(page, userType, (title) => check(page, title, faults));
  });

  test(`every item in the side menu of ${role} opens`, async ({ openAs, page }) => {
    test.setTimeout(240_000);
    const faults = watch(page);
    await openAs(role);
    // Screens reached by a tile are tested above. Entries that open no screen by name give
    // undefined, which `?? []` turns into nothing, so the set holds names alone.
    const inGrid = new Set(entries.flatMap((entry) => screenOf(entry) ?? []));
    // `place` is the position among all side items, skipped ones included, because it is used
    // below to pick the item in the drawn menu. The menu must therefore show them in the same
    // order and leave none out.
    for (const [place, [, , label, operation]] of sideItems.entries()) {
      // Skips an item without an operation, and one whose screen a tile already opens.
      if (!operation || inGrid.has(operations[operation])) continue;
      await page.getByRole('button', { name: 'Menu' }).click();
      await page.locator('ion-menu ion-item').nth(place).click();
      await check(page, label, faults);
      // The next round starts with the menu button of the home, so the screen just opened has to
      // be left first.
      await goHome(page);
    }
  });
}

for (const [name, [role, ...taps]] of Object.entries(ways)) {
  test(`${name} opens`, async ({ openAs, page }) => {
    const faults = watch(page);
    await openAs(role);
    // "AdminStopSummaryPage", for example, takes three taps: "TRANSPORT REPORT", "Bus 1" and the
    // route. Each is followed by a check, so the screens on the way are examined too, and a fault
    // is reported under the tap that led to it.
    for (const tap of taps) {
      // A tap may land on the top screen of the stack, in the side menu or in an alert. Screens
      // further down stay in the document, and without this limit a text on one of them could be
      // found instead.
      const places = page.locator('ion-nav > :last-child, ion-menu, ion-alert');
      // Finds a button by its accessible name, for those that carry a label but show no such text.
      // A name may be just the beginning or a part, as "Comments 2" or "Details: " are.
      const button = places.getByRole('button', { name: tap });
      // The label of a choice lies beneath what takes the tap.
      await places
        .getByText(tap)
        .or(button)
        .filter({ visible: true })
        .first()
        .click({ force: true });
      await check(page, tap, faults);
    }
  });
}

test('AdminPayrollPage opens, to which nothing leads', async ({ openAs, openScreen, page }) => {
  const faults = watch(page);
  await openAs('admin');
  // Goes there directly, as there is no tile, item or tap to follow.
  await openScreen('AdminPayrollPage');
  await check(page, 'payroll', faults);
});

/**
 * The fourth member of an entry counts only when it is a string, the name of a screen. Anything
 * else yields undefined, which the caller drops.
 */
function screenOf([, , , opens]: MenuEntry) {
  return typeof opens === 'string' ? opens : undefined;
}

/**
 * Declares types only; the object itself comes from the script evaluated in the page. It takes
 * `var`, since `let` and `const` would not make it a property of `globalThis`.
 */
declare global {
  var axe: { run(context: Document, options: RunOptions): Promise<AxeResults> };
}

/**
 * An ES module has no `require`, so one is made to find the package. The script is read once as
 * text and put into each page by `check`.
 */
const axe = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/**
 * Expects the list that `watch` returned for this same page. What has gathered there since the
 * last call is reported under `place`, together with what axe and the measuring find.
 */
async function check(page: Page, place: string, faults: string[]) {
  // Colours are measured wrongly while the screen still moves in.
  await hasOpened(page);
  // Has to come before the next step, which relies on `globalThis.axe` being there.
  await page.evaluate(axe);
  // Runs in the browser and can return only plain data, so each violation is reduced to a text
  // with its help and the HTML of the elements concerned. Those of lesser impact are dropped.
  const serious = await page.evaluate(async () => {
    const { violations } = await globalThis.axe.run(document, {
      resultTypes: ['violations'],
      // Browsers let the keyboard scroll a long screen by themselves.
      rules: { 'scrollable-region-focusable': { enabled: false } },
    });
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .map(({ help, nodes }) => `${help}: ${nodes.map(({ html }) => html).join(' ')}`);
  });
  // The function is sent to the browser as source text and cannot reach the constant `strips` from
  // there, so the selector is passed as an argument.
  const wide = await page.evaluate(sticksOut, strips);
  // A soft expectation marks the test as failed but lets it go on, so one faulty screen does not
  // hide the faults of those after it.
  expect.soft([...faults, ...serious, ...wide], place).toEqual([]);
  // Emptied in place, because `watch` keeps adding to this very array; a new one would receive
  // nothing. Without this, old faults would be blamed on the next screen too.
  faults.length = 0;
}

/** These may be scrolled sideways. */
const strips =
  '.strip, .slides > [inert], .months, .wide, app-formatted-text, app-switch-institute';

/** What lies beyond the edge of a small phone, in either direction of reading. */
function sticksOut(strips: string) {
  // The direction is kept so that it can be put back at the end: the same page is used for the
  // taps that follow.
  const { body, dir } = document;
  const slides = [...document.querySelectorAll('.slides')];
  // Changing the width and the direction can move slides that are scrolled sideways, so their
  // positions are noted first and restored last, after the layout is back as it was.
  const places = slides.map(({ scrollLeft }) => scrollLeft);
  // Narrows the body instead of the window. All up to the restoring runs in one go, and asking for
  // a box makes the browser lay the page out at once, so no waiting is needed.
  body.style.width = '320px';
  const found = ['ltr', 'rtl'].flatMap((dir) => {
    // This `dir` is the one being tried and hides the outer one, which still holds the original
    // direction.
    document.dir = dir;
    const { left, right } = body.getBoundingClientRect();
    return [...document.querySelectorAll('ion-nav > :last-child *')]
      .filter((element) => {
        const box = element.getBoundingClientRect();
        // Elements without width are not drawn and are passed over. One pixel is allowed for
        // rounding: with a body from 0 to 320, a box that ends at 321 is accepted and one that
        // ends at 321.5 is reported.
        return box.width && (box.left < left - 1 || box.right > right + 1);
      })
      .filter((element) => !element.closest(strips))
      .map(({ outerHTML }) => `Beyond the edge, ${dir}: ${outerHTML.slice(0, 100)}`);
  });
  // From here the page is put back, in this order: direction, width, then the scroll positions,
  // which depend on both.
  document.dir = dir;
  body.style.width = '';
  slides.forEach((slide, index) => (slide.scrollLeft = places[index]));
  return found;
}
