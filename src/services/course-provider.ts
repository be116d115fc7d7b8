import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** A section whose attendance the employee may take. */
export interface ActiveClass {
  batch_id: string;
  /** Name of the class. */
  course: string;
  /** Name of the section. */
  batch: string;
  /** "Yes" when the section has lessons today. */
  working_day: string;
  /** `period` is "Yes" for a subject that has a lesson today. */
  subjects_list: { subject_id: string; period: string }[];
}

export interface ActiveClasses extends ApiResponse {
  active_class_details?: ActiveClass[];
}

/** A section with its class. */
export interface ClassSectionItem {
  course_id: string;
  course_name: string;
  batch_id: string;
  batch_name: string;
}

export interface ClassSectionList extends ApiResponse {
  data?: ClassSectionItem[];
}

/** Requests about classes and their sections. */
@Service()
export class CourseProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getClassAttendance(userId: string, token: string) {
    return this.requests.get<ActiveClasses>(this.url.getAttendanceClassUrl(userId), { token });
  }

  /** The sections that the user has to do with. */
  getClassesData(userId: string, token: string) {
    return this.requests.get<ClassSectionList>(this.url.getClassesUrl(userId), { token });
  }
}
