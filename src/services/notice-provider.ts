import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** A notice as its readers get it. */
export interface NoticeEntry {
  notice_id?: string | number;
  notice_title: string;
  notice_date: string;
  /** With markup. */
  notice_description: string;
  /** Address of the attached file, if there is one. */
  notice_file_path?: string | null;
}

/** The same under shorter names: so parents get their own notices. */
export interface ParentNoticeEntry {
  notice_id?: string | number;
  title: string;
  date: string;
  description: string;
  notice_file_path?: string | null;
}

export interface NoticeList extends ApiResponse {
  notice?: NoticeEntry[];
}

export interface ParentNoticeList extends ApiResponse {
  parent_notice?: (ParentNoticeEntry | NoticeEntry)[];
}

export interface EmployeeNotices extends ApiResponse {
  notice?: { employee_notice?: NoticeEntry[]; general_notice?: NoticeEntry[] };
}

/** What the notice boards of students, parents and employees ask for. */
@Service()
export class NoticeProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** Notices to students. */
  getJsonData(userId: string, token: string) {
    return this.requests.get(this.url.getNoticeStudentUrl<NoticeList>(userId), { token });
  }

  /** Notices to everybody. */
  getAllData(userId: string, token: string) {
    return this.requests.get(this.url.getNoticeAllUrl<NoticeList>(userId), { token });
  }

  getParentData(userId: string, token: string) {
    return this.requests.get(this.url.getNoticeParentUrl<ParentNoticeList>(userId), { token });
  }

  /** Notices to employees, and those to everybody. */
  getEmpNoticeData(userId: string, token: string) {
    return this.requests.get(this.url.getEmpNoticetUrl<EmployeeNotices>(userId), { token });
  }
}
