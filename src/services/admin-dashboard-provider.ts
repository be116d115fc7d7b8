import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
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
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  // Dashboards, search and institute switch

  getnotificationcount(userId: string, token: string) {
    return this.requests.get<NotificationCounts>(this.url.getnotificationcount(userId), { token });
  }

  /** Asks the institute at `address`, whichever is current. */
  switchInstituteDetails(address: string, request: SwitchInstituteRequest, token: string) {
    return this.requests.post<SwitchInstituteReply>(address, request, { token });
  }

  /** Asks the current institute, so the chosen one has to be made current first. */
  getSwitchInstituteDetails(request: SwitchInstituteRequest, token: string) {
    const address = this.url.getSwitchInstituteDetails();
    return this.requests.post<SwitchInstituteReply>(address, request, { token });
  }

  /** Finds students and employees by the text in `data`. */
  Globalsearch(request: { user_id: string; data?: string }, token: string) {
    return this.requests.post<GlobalSearchResult>(this.url.Globalsearch(), request, { token });
  }

  getReportCenterDashboardDetails(request: { user_id: string }, token: string) {
    const address = this.url.getReportCenterDashboardDetails();
    return this.requests.post<ReportCentreData>(address, request, { token });
  }

  getStudentDashboardDetails(request: { user_id: string }, token: string) {
    const address = this.url.getStudentDashboardDetails();
    return this.requests.post<StudentDashboard>(address, request, { token });
  }

  /** The students of a class, by section. */
  getStuDetails(request: { user_id: string; course_id: string }, token: string) {
    return this.requests.post<ClassStudents>(this.url.getStuDetails(), request, { token });
  }

  /** The departments and designations, with the number of their employees. */
  getEmployeeDetails(request: { user_id: string }, token: string) {
    return this.requests.post<EmployeeDashboard>(this.url.getEmployeeDetails(), request, { token });
  }

  // Leave and permissions

  /** An empty date asks for all days. */
  adminleavareq(request: { user_id: string; date: string }, token: string) {
    return this.requests.post<IncomingLeaveRequests>(this.url.adminleavareq(), request, { token });
  }

  /** Empty fields ask for everybody and for all days. */
  permissionreqlist(
    request: { user_id: string; employee_name: string; date: string },
    token: string,
  ) {
    return this.requests.post<PermissionRequests>(this.url.permissionreqlist(), request, { token });
  }

  approvepermission(
    request: { user_id: string; permission_request_id: string; status: Decision },
    token: string,
  ) {
    return this.requests.post<ApiResponse>(this.url.approvepermission(), request, { token });
  }

  // Activities, student logs and complaints

  PostActitvtyApprove(
    request: { user_id: string; activity_id: string; status: Decision },
    token: string,
  ) {
    return this.requests.post<ApiResponse>(this.url.PostActitvtyApprove(), request, { token });
  }

  PostApproveLog(
    request: { user_id: string; log_id: string | number; status: Decision },
    token: string,
  ) {
    return this.requests.post<ApiResponse>(this.url.PostApproveLog(), request, { token });
  }

  getcomplaintlist(token: string) {
    return this.requests.get<AdminComplaints>(this.url.getcomplaintlist(), { token });
  }

  /** What was said about a complaint. */
  getfeedbackdetails(userId: string, complaintId: string, token: string) {
    const address = this.url.getfeedbackdetails(userId, complaintId);
    return this.requests.get<ComplaintThread>(address, { token });
  }

  Postfeedbackdetails(
    userId: string,
    request: { complaint_id: string; feedback: string },
    token: string,
  ) {
    const address = this.url.Postfeedbackdetails(userId);
    return this.requests.post<ApiResponse>(address, request, { token });
  }

  // Hostel maintenance

  getmaintentancelist(userId: string, token: string) {
    return this.requests.get<MaintenanceIssues>(this.url.getmaintentancelist(userId), { token });
  }

  /** Status 2 approves, 3 disapproves. */
  approvemaintenencereq(
    request: { user_id: string; maintenance_id: string; status: 2 | 3 },
    token: string,
  ) {
    return this.requests.post<ApiResponse>(this.url.approvemaintenencereq(), request, { token });
  }

  /** Allots the work that a maintenance request takes. */
  Allotworkspace(request: AllotWorkRequest, token: string) {
    return this.requests.post<ApiResponse>(this.url.Allotworkspace(), request, { token });
  }

  // Fees and memos

  /** What each section has paid and owes. */
  getFeesReportDetails(request: FeesReportRequest, token: string) {
    return this.requests.post<FeesReport>(this.url.getFeesReportDetails(), request, { token });
  }

  /** What each student of a section has paid and owes. */
  getFeesDetails(request: { user_id: string; course_id: string; batch_id: string }, token: string) {
    return this.requests.post<SectionFees>(this.url.getFeesDetails(), request, { token });
  }

  GetMemoList(request: MemoListRequest, token: string) {
    return this.requests.post<MemoList>(this.url.GetMemoList(), request, { token });
  }

  /** Creates, changes or deletes memos, by the request's status. */
  CreateMemo(request: SaveMemoRequest | DeleteMemosRequest, token: string) {
    return this.requests.post<ApiResponse>(this.url.CreateMemo(), request, { token });
  }

  /** The employees whom a memo can be about. */
  Uerlist(token: string) {
    return this.requests.get<MemoEmployees>(this.url.Uerlist(), { token });
  }

  // Online admission

  onlineSummary(request: AdmissionSummaryRequest, token: string) {
    return this.requests.post<OnlineAdmissionSummary>(this.url.onlineSummary(), request, { token });
  }

  onlinemanagereport(request: AdmissionPaymentsRequest, token: string) {
    const address = this.url.onlinemanagereport();
    return this.requests.post<OnlinePaymentReport>(address, request, { token });
  }

  Approvedenquires(request: { online_applicant_id: string }, token: string) {
    return this.requests.post<ApiResponse>(this.url.Approvedenquires(), request, { token });
  }

  Rejectedenquires(request: { online_applicant_id: string }, token: string) {
    return this.requests.post<ApiResponse>(this.url.Rejectedenquires(), request, { token });
  }

  Approvedapplicant(request: { online_applicant_id: string }, token: string) {
    return this.requests.post<ApiResponse>(this.url.Approvedapplicant(), request, { token });
  }

  Rejectedapplicant(request: { online_applicant_id: string }, token: string) {
    return this.requests.post<ApiResponse>(this.url.Rejectedapplicant(), request, { token });
  }

  /** Answers an applicant who asks for another class. */
  Approvedcourse(request: ApplicantRequestDecision, token: string) {
    return this.requests.post<ApiResponse>(this.url.Approvedcourse(), request, { token });
  }

  /** Answers an applicant who asks to cancel the admission. */
  CancelRequest(request: ApplicantRequestDecision, token: string) {
    return this.requests.post<ApiResponse>(this.url.CancelRequest(), request, { token });
  }

  Profileenquiry(request: { online_applicant_id: string }, token: string) {
    return this.requests.post<ApplicantProfileReply>(this.url.Profileenquiry(), request, { token });
  }

  Profileapplicant(request: { online_applicant_id: string }, token: string) {
    const address = this.url.Profileapplicant();
    return this.requests.post<ApplicantProfileReply>(address, request, { token });
  }

  // Stores

  Storelist(request: { user_id: string }, token: string) {
    return this.requests.post<StoreList>(this.url.Storelist(), request, { token });
  }

  Storeitem(request: StoreItemsRequest, token: string) {
    return this.requests.post<StoreItems>(this.url.Storeitem(), request, { token });
  }

  StorestatusList(request: { user_id: string }, token: string) {
    return this.requests.post<StoreStatuses>(this.url.StorestatusList(), request, { token });
  }

  Indentlist(request: StoreOrdersRequest, token: string) {
    return this.requests.post<StoreIndents>(this.url.Indentlist(), request, { token });
  }

  PurchaseOrder(request: StoreOrdersRequest, token: string) {
    return this.requests.post<StorePurchaseOrders>(this.url.PurchaseOrder(), request, { token });
  }

  GRNlist(request: StoreReceiptsRequest, token: string) {
    return this.requests.post<StoreGoodsReceipts>(this.url.GRNlist(), request, { token });
  }

  /** The sales of all stores together. */
  SalesReport(request: StoreSalesRequest, token: string) {
    return this.requests.post<StoreSales>(this.url.SalesReport(), request, { token });
  }

  IndentApprove(
    request: { user_id: string; indent_id: string; status: StoreDecision },
    token: string,
  ) {
    return this.requests.post<ApiResponse>(this.url.IndentApprove(), request, { token });
  }

  Approvepurchase(
    request: { user_id: string; status: StoreDecision; purchase_order_id: string },
    token: string,
  ) {
    return this.requests.post<ApiResponse>(this.url.Approvepurchase(), request, { token });
  }

  // Inventory

  Itemlist(request: { user_id: string }, token: string) {
    const address = this.url.Itemlist();
    return this.requests.post<InventoryList<InventoryItem>>(address, request, { token });
  }

  invencatlist(request: { user_id: string }, token: string) {
    const address = this.url.invencatlist();
    return this.requests.post<InventoryList<InventoryCategory>>(address, request, { token });
  }

  Budgetrequestlist(request: { user_id: string; category_id: string }, token: string) {
    const address = this.url.Budgetrequestlist();
    return this.requests.post<InventoryList<BudgetRequest>>(address, request, { token });
  }

  Itemlocationlist(request: { user_id: string }, token: string) {
    const address = this.url.Itemlocationlist();
    return this.requests.post<InventoryList<ItemLocation>>(address, request, { token });
  }

  vendorlist(request: { user_id: string }, token: string) {
    return this.requests.post<InventoryList<Vendor>>(this.url.vendorlist(), request, { token });
  }

  invenNewItem(request: { user_id: string }, token: string) {
    const address = this.url.invenNewItem();
    return this.requests.post<InventoryList<NewItemRequest>>(address, request, { token });
  }

  InvenReqList(request: { user_id: string }, token: string) {
    const address = this.url.InvenReqList();
    return this.requests.post<InventoryList<InventoryRequest>>(address, request, { token });
  }

  CategoryCreate(request: CreateCategoryRequest, token: string) {
    return this.requests.post<ApiResponse>(this.url.CategoryCreate(), request, { token });
  }

  ItemlocationCreate(request: CreateLocationRequest, token: string) {
    return this.requests.post<ApiResponse>(this.url.ItemlocationCreate(), request, { token });
  }

  VandorsCreate(request: CreateVendorRequest, token: string) {
    return this.requests.post<ApiResponse>(this.url.VandorsCreate(), request, { token });
  }

  // Transport

  getVehicles(userId: string, token: string) {
    return this.requests.get<TransportVehicles>(this.url.getVehicles(userId), { token });
  }

  getReportTypes() {
    return this.requests.get<VehicleReportTypes>(this.url.getReportTypes());
  }

  getVechileReport(request: TransportReportQuery, token: string) {
    return this.requests.post<VehicleReport>(this.url.getVechileReport(), request, { token });
  }

  /** The trips that were cancelled in a period. */
  Postcancelbus(request: CancelledBusQuery, token: string) {
    return this.requests.post<CancelledBuses>(this.url.Postcancelbus(), request, { token });
  }

  getAllotmentDetails(vehicleId: string) {
    return this.requests.get<VehicleAllotment>(this.url.getAllotmentDetails(vehicleId));
  }

  // Library and support desk

  getBorrowDetails(request: { user_id: string }, token: string) {
    return this.requests.post<BorrowedBooks>(this.url.getBorrowDetails(), request, { token });
  }

  TaskList(request: TaskListQuery, token: string) {
    return this.requests.post<SupportTasks>(this.url.TaskList(), request, { token });
  }

  TaskAppList(request: { user_id: string }, token: string) {
    return this.requests.post<TaskApprovalRequests>(this.url.TaskAppList(), request, { token });
  }
}
