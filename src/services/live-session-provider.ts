import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { EmployeeSectionList } from './message-provider';

type Id = string | number;

/** A class that is held online. All but its id is for the user to read. */
export interface LiveSession {
  live_session_id: Id;
  title: string;
  description: string;
  subject_period: string;
  scheduled_date: string;
  duration: string;
}

export interface LiveSessionListRequest {
  user_id: string;
  /** "" for all sections. */
  batch_id: string;
  /** Always "". */
  title: string;
  description: string;
}

export interface LiveSessions extends ApiResponse {
  live_sessions_list?: LiveSession[];
}

export interface LiveSessionRoom extends ApiResponse {
  /** Where it takes place. */
  url?: string;
}

export interface LiveSessionOptionsRequest {
  user_id: string;
  /** "YYYY-MM-DD" */
  scheduled_date: string;
  batch_id: string;
}

/** What a section learns on a day, with the periods and lesson plans of each subject. */
export interface LiveSessionOptions extends ApiResponse {
  subjects_list?: {
    subject_id: Id;
    subject_name: string;
    timetable_list?: { class_timing_id: Id; timetable_name: string }[];
    lesson_list?: { lesson_plan_id: Id; lesson_plan: string }[];
  }[];
}

export interface LiveSessionForm {
  user_id: string;
  /** "YYYY-MM-DD" */
  schedule_date: string;
  batch_id: string;
  /** This, the period and the lesson plan may be "". */
  subject_id: string;
  title: string;
  description: string;
  class_timing_id: string;
  lesson_plan_id: string;
  /** "1:30 PM" */
  start_time: string;
  end_time: string;
}

/** Requests about classes that are held online. */
@Service()
export class LiveSessionProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  createSession(session: LiveSessionForm, token: string) {
    return this.requests.post(this.url.liveSessionCreateUrl(), session, { token });
  }

  joinSession(request: { user_id: string; live_session_id: Id }, token: string) {
    return this.requests.post(this.url.liveSessionJoinUrl<LiveSessionRoom>(), request, { token });
  }

  getSessionList(request: LiveSessionListRequest, token: string) {
    return this.requests.post(this.url.liveSessionListUrl<LiveSessions>(), request, { token });
  }

  createSessionDropDownDatas(request: LiveSessionOptionsRequest, token: string) {
    const address = this.url.liveSessionSubjectsUrl<LiveSessionOptions>();
    return this.requests.post(address, request, { token });
  }

  getLesson(request: object, token: string) {
    return this.requests.post(this.url.liveSessionLessionUrl(), request, { token });
  }

  /** The sections that an employee can hold a session for. */
  getCourseList(userId: string, token: string) {
    const address = this.url.getEmployeeCourseListUrl<EmployeeSectionList>(userId);
    return this.requests.get(address, { token });
  }
}
