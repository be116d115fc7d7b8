import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** A week of the present month, or a month. */
export interface TimetableSpan {
  /** "W" for a week, "M" for a month. */
  type: 'W' | 'M';
  /** The week, "1" to "6", or the month, "1" to "12". */
  time: string;
}

/** Whose timetable it is: by one of the three ids. */
export type TimetableRequest = TimetableSpan &
  ({ student_id: string } | { employee_id: string } | { batch_id: string });

export interface TimetableReply extends ApiResponse {
  /** Labels of the days in a week, and in a month: one for each day of the timetable. */
  day_list?: string[];
  date_list?: string[];
  timetable?: TimetableDay[];
}

export interface TimetableDay {
  date: string;
  weekday: string;
  data?: Period[];
}

export interface Period {
  /** "09:30 AM" */
  start_time: string;
  end_time: string;
  subject: string;
  /** "Period 1" */
  name: string;
  /** The teacher; an employee's own timetable has class and section instead. */
  emp_name?: string;
  class?: string;
  batch?: string;
}

/** Requests about timetables. */
@Service()
export class TimetableProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** For a student, or for a parent's child. */
  getJsonData(userId: string, request: TimetableRequest, token: string, studentId: string) {
    const address = this.url.getStuTimetableUrl<TimetableReply>(userId, studentId);
    return this.requests.post(address, request, { token });
  }

  /** What an employee teaches. */
  getEmpJsonData(userId: string, request: TimetableRequest, token: string) {
    const address = this.url.getEmpTimetableUrl<TimetableReply>(userId);
    return this.requests.post(address, request, { token });
  }

  /** What a section is taught. */
  getEmpClassTimetable(userId: string, request: TimetableRequest, token: string) {
    const address = this.url.getEmpClassTimetableUrl<TimetableReply>(userId);
    return this.requests.post(address, request, { token });
  }
}
