import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import type { UserType } from '../core/session';
import { UrlProvider } from '../core/url-provider';

export interface CalendarEvent {
  title: string;
  description: string;
  event_type: string;
  /** Days or times; without a zone they are local. */
  start: string;
  end: string | null;
  /** Of the days that it covers. */
  color: string;
}

export interface CalendarEvents extends ApiResponse {
  view_events?: CalendarEvent[];
}

/** Requests about the events in the calendar. */
@Service()
export class CalendarProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** All that the role is told of. A parent's role id names the guardian, or one child. */
  getCalData(role: UserType, userId: string, roleId: string, token: string) {
    const address =
      role === 'Parent'
        ? this.url.getParentCalendar<CalendarEvents>(userId, roleId)
        : role === 'Employee'
          ? this.url.getEmployeeCalendar<CalendarEvents>(userId)
          : this.url.getCalendar<CalendarEvents>(userId);
    return this.requests.get(address, { token });
  }
}
