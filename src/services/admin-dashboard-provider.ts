/*
 * Turns each question or decision of an administrator into one HTTP request and hands back what
 * `Requests` returns. A method gets its address from `UrlProvider`, naming the expected reply as a
 * type argument where there is one, and passes it on with the request body. It keeps no state
 * besides the two injected services, so nothing is cached and no call depends on an earlier one
 * within the class. Replies are not inspected here; telling success from failure is left to
 * `Requests` and the callers.
 */
import { Service, inject } from '@angular/core';
import { Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type {
  AdmissionPaymentsRequest,
  AdmissionSummaryRequest,
  ApplicantProfileReply,
  ApplicantRequestDecision,
  OnlineAdmissionSummary,
  OnlinePaymentReport,
} from './admin-dashboard/admission';
import type { AdminComplaints, ComplaintThread } from './admin-dashboard/complaints';
import type { FeesReport, FeesReportRequest, SectionFees } from './admin-dashboard/fees';
import type { AllotWorkRequest, MaintenanceIssues } from './admin-dashboard/hostel';
import type {
  SwitchInstituteReply,
  SwitchInstituteRequest,
} from './admin-dashboard/institute-switch';
import type {
  BudgetRequest,
  CreateCategoryRequest,
  CreateLocationRequest,
  CreateVendorRequest,
  InventoryCategory,
  InventoryItem,
  InventoryList,
  InventoryRequest,
  ItemLocation,
  NewItemRequest,
  Vendor,
} from './admin-dashboard/inventory';
import type { IncomingLeaveRequests, PermissionRequests } from './admin-dashboard/leave';
import type { BorrowedBooks } from './admin-dashboard/library';
import type {
  DeleteMemosRequest,
  MemoEmployees,
  MemoList,
  MemoListRequest,
  SaveMemoRequest,
} from './admin-dashboard/memos';
import type {
  ClassStudents,
  EmployeeDashboard,
  GlobalSearchResult,
  NotificationCounts,
  ReportCentreData,
  StudentDashboard,
} from './admin-dashboard/people';
import type {
  StoreDecision,
  StoreGoodsReceipts,
  StoreIndents,
  StoreItems,
  StoreItemsRequest,
  StoreList,
  StoreOrdersRequest,
  StorePurchaseOrders,
  StoreReceiptsRequest,
  StoreSales,
  StoreSalesRequest,
  StoreStatuses,
} from './admin-dashboard/stores';
import type { SupportTasks, TaskApprovalRequests, TaskListQuery } from './admin-dashboard/support';
import type {
  CancelledBusQuery,
  CancelledBuses,
  TransportReportQuery,
  TransportVehicles,
  VehicleAllotment,
  VehicleReport,
  VehicleReportTypes,
} from './admin-dashboard/transport';

/** "1" approves, "2" rejects. */
type Decision = '1' | '2';

/** The requests behind an administrator's dashboards and lists. */
@Service()
export class AdminDashboardProvider {
  /**
   * The reply types exist only at compile time. A field that the server leaves out or renames
   * shows up in the caller, not here.
   */
  private readonly requests = inject(Requests);
  /**
   * Asked anew in each call instead of keeping addresses. Apart from `switchInstituteDetails`,
   * each method uses the `UrlProvider` method of its own name, so a name has to be spelled alike
   * on both sides, odd ones included.
   */
  private readonly url = inject(UrlProvider);

  // Dashboards, search and institute switch

  getnotificationcount(userId: string, token: string) {
    // For the GET requests that need a user, the id is handed to the address builder; the token
    // goes separately in the options.
    return this.requests.get(this.url.getnotificationcount<NotificationCounts>(userId), { token });
  }

  /** Asks the institute at `address`, whichever is current. */
  switchInstituteDetails(address: string, request: SwitchInstituteRequest, token: string) {
    // A plain string says nothing about the reply, so its type is named at the call; elsewhere in
    // this class it comes with the address.
    return this.requests.post<SwitchInstituteReply, 'switchInstituteDetails'>(address, request, {
      token,
    });
  }

  /** Asks the current institute, so the chosen one has to be made current first. */
  getSwitchInstituteDetails(request: SwitchInstituteRequest, token: string) {
    // Request and reply have the same types as in `switchInstituteDetails`. Only the origin of the
    // address differs, so the compiler does not notice when the wrong one of the two is called.
    const address = this.url.getSwitchInstituteDetails<SwitchInstituteReply>();
    return this.requests.post(address, request, { token });
  }

  /** Finds students and employees by the text in `data`. */
  Globalsearch(request: { user_id: string; data?: string }, token: string) {
    // `data` may be left out altogether; the request is then sent without it, and nothing is
    // filled in here.
    return this.requests.post(this.url.Globalsearch<GlobalSearchResult>(), request, { token });
  }

  getReportCenterDashboardDetails(request: { user_id: string }, token: string) {
    const address = this.url.getReportCenterDashboardDetails<ReportCentreData>();
    return this.requests.post(address, request, { token });
  }

  getStudentDashboardDetails(request: { user_id: string }, token: string) {
    const address = this.url.getStudentDashboardDetails<StudentDashboard>();
    return this.requests.post(address, request, { token });
  }

  /** The students of a class, by section. */
  getStuDetails(request: { user_id: string; course_id: string }, token: string) {
    // `course_id` has to be text, while `AcademicClass` allows a number as well. A caller that
    // starts from such a class converts it first: 12 becomes "12".
    return this.requests.post(this.url.getStuDetails<ClassStudents>(), request, { token });
  }

  /** The departments and designations, with the number of their employees. */
  getEmployeeDetails(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.getEmployeeDetails<EmployeeDashboard>(), request, { token });
  }

  // Leave and permissions

  /** An empty date asks for all days. */
  adminleavareq(request: { user_id: string; date: string }, token: string) {
    // `date` is required by the type, so asking for all days means passing "" and not leaving the
    // field out.
    return this.requests.post(this.url.adminleavareq<IncomingLeaveRequests>(), request, { token });
  }

  /** Empty fields ask for everybody and for all days. */
  permissionreqlist(
    request: { user_id: string; employee_name: string; date: string },
    token: string,
  ) {
    // Both filters have to be present even if unused. To narrow by employee only, fill
    // `employee_name` and pass "" as `date`.
    return this.requests.post(this.url.permissionreqlist<PermissionRequests>(), request, { token });
  }

  /**
   * Approving and rejecting share this one call; only `status` tells them apart. It is text, so
   * the number 1 does not compile.
   */
  approvepermission(
    request: { user_id: string; permission_request_id: string; status: Decision },
    token: string,
  ) {
    return this.requests.post(this.url.approvepermission(), request, { token });
  }

  // Activities, student logs and complaints

  PostActitvtyApprove(
    request: { user_id: string; activity_id: string | number; status: Decision },
    token: string,
  ) {
    // The id may be text or a number, just as `ActivityFeedItem` declares it, so the id of a post
    // can be passed on unchanged.
    return this.requests.post(this.url.PostActitvtyApprove(), request, { token });
  }

  /**
   * Works like `PostActitvtyApprove` with the same two decisions, but names the entry by `log_id`.
   */
  PostApproveLog(
    request: { user_id: string; log_id: string | number; status: Decision },
    token: string,
  ) {
    return this.requests.post(this.url.PostApproveLog(), request, { token });
  }

  /**
   * Takes no user id, unlike `getmaintentancelist`; the token is all that this call says about who
   * is asking.
   */
  getcomplaintlist(token: string) {
    return this.requests.get(this.url.getcomplaintlist<AdminComplaints>(), { token });
  }

  /** What was said about a complaint. */
  getfeedbackdetails(userId: string, complaintId: string, token: string) {
    // Both ids are strings, so the compiler does not catch them in the wrong order: the user comes
    // first, then the complaint.
    const address = this.url.getfeedbackdetails<ComplaintThread>(userId, complaintId);
    return this.requests.get(address, { token });
  }

  Postfeedbackdetails(
    userId: string,
    request: { complaint_id: string; feedback: string },
    token: string,
  ) {
    // The user id goes into the address here and not into the body, which holds just the complaint
    // and the text. No reply type is named, so a caller that wants to show the thread with the new
    // entry asks `getfeedbackdetails` again.
    const address = this.url.Postfeedbackdetails(userId);
    return this.requests.post(address, request, { token });
  }

  // Hostel maintenance

  getmaintentancelist(userId: string, token: string) {
    return this.requests.get(this.url.getmaintentancelist<MaintenanceIssues>(userId), { token });
  }

  /** Status 2 approves, 3 disapproves. */
  approvemaintenencereq(
    request: { user_id: string; maintenance_id: string | number; status: 2 | 3 },
    token: string,
  ) {
    // These are numbers with a meaning of their own, not a `Decision`: 2 approves here, while "2"
    // rejects a permission, an activity or a log. Code that is shared between these approvals has
    // to translate the status.
    return this.requests.post(this.url.approvemaintenencereq(), request, { token });
  }

  /** Allots the work that a maintenance request takes. */
  Allotworkspace(request: AllotWorkRequest, token: string) {
    return this.requests.post(this.url.Allotworkspace(), request, { token });
  }

  // Fees and memos

  /** What each section has paid and owes. */
  getFeesReportDetails(request: FeesReportRequest, token: string) {
    // One level above `getFeesDetails`: this gives totals by section, and the other one needs both
    // the class and the section to list the students.
    return this.requests.post(this.url.getFeesReportDetails<FeesReport>(), request, { token });
  }

  /** What each student of a section has paid and owes. */
  getFeesDetails(request: { user_id: string; course_id: string; batch_id: string }, token: string) {
    return this.requests.post(this.url.getFeesDetails<SectionFees>(), request, { token });
  }

  /**
   * The filters are those of `MemoListRequest`; they are sent as they come, without defaults.
   */
  GetMemoList(request: MemoListRequest, token: string) {
    return this.requests.post(this.url.GetMemoList<MemoList>(), request, { token });
  }

  /** Creates, changes or deletes memos, by the request's status. */
  CreateMemo(request: SaveMemoRequest | DeleteMemosRequest, token: string) {
    // The three actions share one address, and this method does not look at the status. The union
    // type only makes sure that the body is complete for saving or for deleting, so the caller has
    // to set the right status.
    return this.requests.post(this.url.CreateMemo(), request, { token });
  }

  /** The employees whom a memo can be about. */
  Uerlist(token: string) {
    // Neither a user nor a filter can be given, so any narrowing of the list is up to the caller.
    return this.requests.get(this.url.Uerlist<MemoEmployees>(), { token });
  }

  // Online admission

  onlineSummary(request: AdmissionSummaryRequest, token: string) {
    return this.requests.post(this.url.onlineSummary<OnlineAdmissionSummary>(), request, { token });
  }

  /**
   * Has a request type of its own; the filters of `onlineSummary` are not interchangeable with
   * these.
   */
  onlinemanagereport(request: AdmissionPaymentsRequest, token: string) {
    const address = this.url.onlinemanagereport<OnlinePaymentReport>();
    return this.requests.post(address, request, { token });
  }

  /**
   * There is no status in the body: which method is called is the decision. This one and the three
   * that follow take the same shape, so a mix-up compiles and sends another decision.
   */
  Approvedenquires(request: { online_applicant_id: string }, token: string) {
    return this.requests.post(this.url.Approvedenquires(), request, { token });
  }

  /**
   * The counterpart of `Approvedenquires`, with the same body and another address.
   */
  Rejectedenquires(request: { online_applicant_id: string }, token: string) {
    return this.requests.post(this.url.Rejectedenquires(), request, { token });
  }

  /**
   * For applicants, as opposed to enquiries. Both are named by `online_applicant_id`, so the id
   * does not show which pair of methods applies; the caller has to know.
   */
  Approvedapplicant(request: { online_applicant_id: string }, token: string) {
    return this.requests.post(this.url.Approvedapplicant(), request, { token });
  }

  /**
   * The counterpart of `Approvedapplicant`. Just the id is sent, so there is no room for a reason.
   */
  Rejectedapplicant(request: { online_applicant_id: string }, token: string) {
    return this.requests.post(this.url.Rejectedapplicant(), request, { token });
  }

  /** Answers an applicant who asks for another class. */
  Approvedcourse(request: ApplicantRequestDecision, token: string) {
    // Shares `ApplicantRequestDecision` with `CancelRequest`. The body does not say by its type
    // which of the two wishes is answered; the address does.
    return this.requests.post(this.url.Approvedcourse(), request, { token });
  }

  /** Answers an applicant who asks to cancel the admission. */
  CancelRequest(request: ApplicantRequestDecision, token: string) {
    // In spite of its name it does not withdraw a request that is under way; it posts the decision
    // about the applicant's wish.
    return this.requests.post(this.url.CancelRequest(), request, { token });
  }

  /**
   * Gives the same reply type as `Profileapplicant`, so one view can show both, but an enquiry and
   * an applicant are asked for at different addresses.
   */
  Profileenquiry(request: { online_applicant_id: string }, token: string) {
    return this.requests.post(this.url.Profileenquiry<ApplicantProfileReply>(), request, { token });
  }

  Profileapplicant(request: { online_applicant_id: string }, token: string) {
    const address = this.url.Profileapplicant<ApplicantProfileReply>();
    return this.requests.post(address, request, { token });
  }

  // Stores

  Storelist(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.Storelist<StoreList>(), request, { token });
  }

  /**
   * Needs more than the user, unlike `Storelist` and `StorestatusList`, which take the user id
   * alone.
   */
  Storeitem(request: StoreItemsRequest, token: string) {
    return this.requests.post(this.url.Storeitem<StoreItems>(), request, { token });
  }

  StorestatusList(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.StorestatusList<StoreStatuses>(), request, { token });
  }

  /**
   * Indents and purchase orders are asked for with the same request type, so one set of filters
   * serves both; the replies differ in type.
   */
  Indentlist(request: StoreOrdersRequest, token: string) {
    return this.requests.post(this.url.Indentlist<StoreIndents>(), request, { token });
  }

  PurchaseOrder(request: StoreOrdersRequest, token: string) {
    return this.requests.post(this.url.PurchaseOrder<StorePurchaseOrders>(), request, { token });
  }

  /**
   * Does not share `StoreOrdersRequest` with the two lists above, so their filters cannot be
   * assumed to fit.
   */
  GRNlist(request: StoreReceiptsRequest, token: string) {
    return this.requests.post(this.url.GRNlist<StoreGoodsReceipts>(), request, { token });
  }

  /** The sales of all stores together. */
  SalesReport(request: StoreSalesRequest, token: string) {
    return this.requests.post(this.url.SalesReport<StoreSales>(), request, { token });
  }

  /**
   * `status` is a `StoreDecision`, which is declared with the store types and is separate from the
   * `Decision` of this module. Take the value from there and do not carry over "1" or "2" from the
   * other approvals.
   */
  IndentApprove(
    request: { user_id: string; indent_id: string; status: StoreDecision },
    token: string,
  ) {
    return this.requests.post(this.url.IndentApprove(), request, { token });
  }

  /**
   * Decides like `IndentApprove`, but about a purchase order, named by `purchase_order_id`.
   */
  Approvepurchase(
    request: { user_id: string; status: StoreDecision; purchase_order_id: string },
    token: string,
  ) {
    return this.requests.post(this.url.Approvepurchase(), request, { token });
  }

  // Inventory

  Itemlist(request: { user_id: string }, token: string) {
    // The inventory lists share the wrapper `InventoryList` and differ only in the type of their
    // entries, so a change to that wrapper reaches all lists of this section.
    const address = this.url.Itemlist<InventoryList<InventoryItem>>();
    return this.requests.post(address, request, { token });
  }

  invencatlist(request: { user_id: string }, token: string) {
    const address = this.url.invencatlist<InventoryList<InventoryCategory>>();
    return this.requests.post(address, request, { token });
  }

  /**
   * The one inventory list that also needs a category; the others are asked for by user alone.
   */
  Budgetrequestlist(request: { user_id: string; category_id: string }, token: string) {
    const address = this.url.Budgetrequestlist<InventoryList<BudgetRequest>>();
    return this.requests.post(address, request, { token });
  }

  Itemlocationlist(request: { user_id: string }, token: string) {
    const address = this.url.Itemlocationlist<InventoryList<ItemLocation>>();
    return this.requests.post(address, request, { token });
  }

  vendorlist(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.vendorlist<InventoryList<Vendor>>(), request, { token });
  }

  /**
   * Fetches the requests for new items and creates nothing, despite its name. The methods that
   * create end in `Create`.
   */
  invenNewItem(request: { user_id: string }, token: string) {
    const address = this.url.invenNewItem<InventoryList<NewItemRequest>>();
    return this.requests.post(address, request, { token });
  }

  /**
   * Its entries are `InventoryRequest`, a type apart from the `NewItemRequest` of `invenNewItem`,
   * so the two lists are not interchangeable.
   */
  InvenReqList(request: { user_id: string }, token: string) {
    const address = this.url.InvenReqList<InventoryList<InventoryRequest>>();
    return this.requests.post(address, request, { token });
  }

  /**
   * No reply type is named for the creating calls. To show the new category, a caller loads
   * `invencatlist` again; locations and vendors have their own lists for the same purpose.
   */
  CategoryCreate(request: CreateCategoryRequest, token: string) {
    return this.requests.post(this.url.CategoryCreate(), request, { token });
  }

  ItemlocationCreate(request: CreateLocationRequest, token: string) {
    return this.requests.post(this.url.ItemlocationCreate(), request, { token });
  }

  VandorsCreate(request: CreateVendorRequest, token: string) {
    return this.requests.post(this.url.VandorsCreate(), request, { token });
  }

  // Transport

  getVehicles(userId: string, token: string) {
    return this.requests.get(this.url.getVehicles<TransportVehicles>(userId), { token });
  }

  getReportTypes() {
    return this.requests.get(this.url.getReportTypes<VehicleReportTypes>());
  }

  /**
   * The period and vehicle filters, if any, are whatever `TransportReportQuery` holds; they are
   * sent in the body unchanged.
   */
  getVechileReport(request: TransportReportQuery, token: string) {
    return this.requests.post(this.url.getVechileReport<VehicleReport>(), request, { token });
  }

  /** The trips that were cancelled in a period. */
  Postcancelbus(request: CancelledBusQuery, token: string) {
    return this.requests.post(this.url.Postcancelbus<CancelledBuses>(), request, { token });
  }

  /**
   * The vehicle's id goes into the address and may be text or a number, so an id from a list needs
   * no conversion.
   */
  getAllotmentDetails(vehicleId: string | number) {
    return this.requests.get(this.url.getAllotmentDetails<VehicleAllotment>(vehicleId));
  }

  // Library and support desk

  getBorrowDetails(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.getBorrowDetails<BorrowedBooks>(), request, { token });
  }

  /**
   * Lists the tasks themselves, by the filters of `TaskListQuery`; requests to approve tasks come
   * from `TaskAppList`, which takes the user alone.
   */
  TaskList(request: TaskListQuery, token: string) {
    return this.requests.post(this.url.TaskList<SupportTasks>(), request, { token });
  }

  TaskAppList(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.TaskAppList<TaskApprovalRequests>(), request, { token });
  }
}
