import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import type { User } from '../core/session';
import { UrlProvider } from '../core/url-provider';

type Id = string | number;

/** One visit of one visitor. */
export interface VisitorEntry {
  entry_visitor_id: Id;
  visitor_id: Id;
  unique_visitor_no: string;
  visitor_name: string;
  visitor_image?: string | null;
  from: string;
  /** "No" while it waits, then "Yes" or "Disapproved". */
  is_approved: string;
  in_time?: string | null;
  out_time?: string | null;
  created_by_user_id: Id;
  visiting_person: string;
  visit_category_name?: string | null;
  mobile_no: Id;
  purpose: string;
  gate_name: string;
  date: string;
  no_of_visitor: Id;
  vehicle_details?: Id | null;
}

export interface VisitorList extends ApiResponse {
  data?: VisitorEntry[];
}

/** Somebody who may visit or fetch a parent's child. */
export interface EntryGuardian {
  entry_guardian_id: Id;
  visitor_id: Id;
  visitor_name: string;
  visitor_image?: string | null;
  visit_category_name: string;
  mobile_no: Id;
  email_id?: string | null;
}

/** A parent's guardians; an employee's visitors come in place of the message. */
export interface OwnVisitors extends Omit<ApiResponse, 'message'> {
  message: string | VisitorEntry[];
  entry_guardians_list?: EntryGuardian[];
}

export interface VisitorApproval {
  entry_visitor_id: Id;
  /** 1 approves, 2 disapproves. */
  approve: 1 | 2;
  user_id: string;
}

/** 1: the staff; 2: the students of one section. */
export type VisitingPersonQuery = { user_id: string } & (
  { user_type: 1 } | { user_type: 2; batch_id: string; course_id: string }
);

export interface VisitingPersonList extends ApiResponse {
  users_list?: { user_id: Id; user_name: string }[];
}

export interface GateList extends ApiResponse {
  gate_list?: { id: Id; gate_name: string }[];
}

export interface VisitorCategories extends ApiResponse {
  categories?: { id: Id; name: string }[];
}

export interface PassValidities extends ApiResponse {
  validity_list?: { id: Id; validity: string }[];
}

export interface WeekDays extends ApiResponse {
  week_list?: { id: Id; day: string }[];
}

/** Lets a frequent visitor in on set days and hours. */
export interface FrequentVisitorPass {
  user_id: string;
  days_of_week: readonly string[];
  validity: string | number;
  allowed_timeslot_enter: string;
  allowed_timeslot_leave: string;
  no_of_entry_per_day: number | null;
  company_name: string;
}

export interface NewVisitorRequest {
  user_id: string;
  date: string;
  visitor_name: string;
  mobile_no: string;
  visitor_category: string;
  gate_id: string;
  email_id: string;
  from: string;
  visitor_card_no: string;
  purpose: string;
  no_of_visitor: string;
  vehicle_details: string;
  visitor_image: string;
  need_permission: 1 | 2 | '';
  /** Whom the visitor comes to see: "1" staff, "2" a student, "3" staff, for any other reason. */
  user_type: string;
  visiting_person_user_id: string;
  relation: string;
  in_time: string;
  is_frequent_user: 0 | 1;
  data: FrequentVisitorPass;
}

export interface EntryGuardianRequest {
  user_id: string;
  student_user_id: string;
  guardian_name: string;
  mobile_no: string;
  email_id: string;
  from: string;
  visitor_category: string;
  /** Null once a chosen photo was taken out again. */
  visitor_image: string | null;
  /** 0 for somebody new. */
  entry_id: Id;
}

/** Requests about who comes to the institute's gate. */
@Service()
export class VisitorProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** An employee's visitors, or whom a parent lets come to the child. */
  getVisitorListDetails(userId: string, token: string, role: User['user_type'], studentId: string) {
    const address =
      role === 'Parent'
        ? this.url.getParentVisitorListUrl<OwnVisitors>(userId, studentId)
        : this.url.getVisitorListUrl<OwnVisitors>(userId);
    return this.requests.get(address, { token });
  }

  /** An empty date leaves the choice to the server. */
  getVisitorDateWise(query: { user_id: string; date: string }, token: string) {
    return this.requests.post(this.url.getVisitorPostAPIUrl<VisitorList>(), query, { token });
  }

  getVisitingPersonList(query: VisitingPersonQuery, token: string) {
    return this.requests.post(this.url.getVisitorListAPIUrl<VisitingPersonList>(), query, {
      token,
    });
  }

  postVisitor(visitor: NewVisitorRequest, token: string) {
    return this.requests.post(this.url.postVisitorUrl(), visitor, { token });
  }

  getVisitorCategoriesDetails(token: string) {
    return this.requests.get(this.url.getVisitorCategoriesUrl<VisitorCategories>(), { token });
  }

  getVisitorGateDetails(token: string) {
    return this.requests.get(this.url.getVisitorGate<GateList>(), { token });
  }

  /** Notes the entry, or, after that, the exit. */
  postVisitorExit(visitor: { visitor_id: Id }, userId: string, token: string) {
    return this.requests.post(this.url.postVisitorExitUrl(userId), visitor, { token });
  }

  approveOrDisapproveVisitor(approval: VisitorApproval, token: string) {
    return this.requests.post(this.url.ApproveOrDisapprove(), approval, { token });
  }

  postParentVisitor(guardian: EntryGuardianRequest, token: string) {
    return this.requests.post(this.url.postParentVisitorUrl(), guardian, { token });
  }

  deleteParentVisitor(guardian: { user_id: string; entry_guardian_id: Id }, token: string) {
    return this.requests.post(this.url.deleteParentVisitorUrl(), guardian, { token });
  }

  getVisitorValidity(token: string) {
    return this.requests.get(this.url.visitorvalidityUrl<PassValidities>(), { token });
  }

  getVisitorWeekDays(token: string) {
    return this.requests.get(this.url.getWeekdaysUrl<WeekDays>(), { token });
  }
}
