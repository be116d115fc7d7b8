import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import type { UserType } from '../core/session';
import { UrlProvider } from '../core/url-provider';

/** An event; the days are as the server writes them. */
export interface EventEntry {
  event_title: string;
  event_detail: string;
  event_start_date: string;
  event_end_date: string;
  event_type: string;
}

/** An event as administrators get it. */
export interface AdminEventEntry extends EventEntry {
  event_id: string | number;
  created_at: string;
  /** Whom it is for: sections, or else employees. */
  stu_batch_id?: { name: string }[];
  emp_batch_id?: { name: string }[];
}

export interface EventListQuery {
  data: {
    user_id: string;
    /** "S": students and parents. "E": employees. "": both. */
    user_type: string;
    from_date: string;
    to_date: string;
    course_id: string;
    batch_id: string;
    designation_id: string;
    /** The first and the last row wanted, counted from 0. */
    from_limit: number;
    to_limit: number;
  };
}

export interface TodayEvents extends ApiResponse {
  today_events?: EventEntry[];
}

export interface UpcomingEvents extends ApiResponse {
  upcoming_events?: EventEntry[];
}

export interface AdminEventList extends ApiResponse {
  data?: AdminEventEntry[];
}

export interface DesignationList extends ApiResponse {
  data?: { id: string | number; name: string }[];
}

/** Requests about the institute's events. */
@Service()
export class EventProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** Today's events. */
  getJsonData(role: UserType, guardianId: string, userId: string, token: string) {
    const address =
      role === 'Parent'
        ? this.url.getParentTodayEvent<TodayEvents>(userId, guardianId)
        : this.url.getTodayEventUrl<TodayEvents>(userId);
    return this.requests.get(address, { token });
  }

  /** Events of the days to come. */
  getAllData(role: UserType, guardianId: string, userId: string, token: string) {
    const address =
      role === 'Parent'
        ? this.url.getParentUpcommingEvent<UpcomingEvents>(userId, guardianId)
        : this.url.getUpcomingEventUrl<UpcomingEvents>(userId);
    return this.requests.get(address, { token });
  }

  /** All events, some at a time. */
  getEventsData(query: EventListQuery, token: string) {
    return this.requests.post(this.url.getEvents<AdminEventList>(), query, { token });
  }

  getDesignationwiseData(token: string, userId: string) {
    const headers = { user_id: userId };
    return this.requests.get(this.url.getDesigntionwise<DesignationList>(), { token, headers });
  }

  getBatchwiseData(token: string, userId: string) {
    const headers = { user_id: userId };
    return this.requests.get(this.url.getBatchwise(), { token, headers });
  }

  deleteevents(event: { user_id: string; event_id: string | number }, token: string) {
    return this.requests.post(this.url.getDeleteEvents(), event, { token });
  }
}
