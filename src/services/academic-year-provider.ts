import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

export interface AcademicYear {
  id: string | number;
  name: string;
  description: string;
  /** First and last day, as the server writes them. */
  start: string;
  end: string;
  /** 1: enabled, 0: not; as a number or as text. */
  status?: number | string;
}

export interface AcademicYearList extends ApiResponse {
  /** The active years, and then the deactivated ones. */
  data?: { active?: { data?: AcademicYear[] }; deactive?: { data?: AcademicYear[] } }[];
}

export interface AcademicYearAction {
  id: AcademicYear['id'];
  user_id: string;
}

/** A new year. What is taken over from another one is "1", else "". */
export interface AcademicYearCreateRequest {
  user_id: string;
  /** The year that it is taken over from. */
  id: string;
  previous_course: string;
  previous_course_batch: string;
  previous_subject: string;
  previous_subject_association: string;
  previous_timetable: string;
  name: string;
  description: string;
  /** "2026-04-01" */
  start: string;
  end: string;
  /** "1": active. */
  status: string;
}

export interface AcademicYearUpdateRequest {
  name: string;
  description: string;
  user_id: string;
  id: AcademicYear['id'];
  edit: '1';
  start: string;
  end: string;
}

/** Requests about the institute's academic years. */
@Service()
export class AcademicYearProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getAcademicYears(userId: string, token: string) {
    const options = { token, headers: { user_id: userId } };
    return this.requests.get(this.url.getAcademicYearsUrl<AcademicYearList>(), options);
  }

  enableAcademicYear(year: AcademicYearAction, token: string) {
    return this.requests.post(this.url.enableAcademicYearsUrl(), year, { token });
  }

  /** Deactivates the year. */
  deleteAcademicYear(year: AcademicYearAction, token: string) {
    return this.requests.post(this.url.deleteAcademicYearsUrl(), year, { token });
  }

  activateDeactivatedAcademicYear(year: AcademicYearAction, token: string) {
    return this.requests.post(this.url.activateDeletedYearsUrl(), year, { token });
  }

  /** Creates a year, or changes one. */
  updateAcademicYear(year: AcademicYearCreateRequest | AcademicYearUpdateRequest, token: string) {
    return this.requests.post(this.url.updateAcademicYearUrl(), year, { token });
  }
}
