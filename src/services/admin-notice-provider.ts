import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests, formOf } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** Whom a notice is for: students, parents, employees, or everybody. */
export type Audience = 'S' | 'P' | 'E' | 'G';

/** A notice as administrators get it. */
export interface AdminNoticeRecord {
  notice_id: string | number;
  notice_title: string;
  notice_date: string;
  /** With markup. */
  notice_description: string;
  notice_user_type: Audience;
  /** Address and name of the attached file; "" without one. */
  notice_file_path: string | null;
  notice_file_name: string | null;
  /** 1: it stands on its boards. 0: it is switched off. */
  is_status: string | number;
  created_at: string;
}

export interface AdminNoticeList extends ApiResponse {
  data?: AdminNoticeRecord[];
}

export interface NoticeForm {
  user_id: string;
  notice_date: string;
  notice_description: string;
  notice_title: string;
  notice_user_type: string;
  /** The file itself, or "". */
  notice_file_path: File | '';
  is_status: '1' | '0' | '';
  /** Only of a notice that is changed. */
  notice_id?: string | number;
}

export interface NoticeStatus {
  user_id: string;
  notice_id: string | number;
  is_status: 0 | 1;
}

/** Requests of administrators about notices. */
@Service()
export class AdminNoticeProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getAdminNoticeDetails(userId: string, token: string) {
    const headers = { user_id: userId };
    return this.requests.get(this.url.getAdminNoticeUrl<AdminNoticeList>(), { token, headers });
  }

  /** Writes a new notice, or changes the one that the form names. */
  createNotice(notice: NoticeForm, token: string) {
    const address = this.url.getAdminCreateUrl();
    return this.requests.post(address, formOf(notice), { token });
  }

  /** Switches a notice on or off. */
  deleteActivity(status: NoticeStatus, token: string) {
    return this.requests.post(this.url.getDeleteActivityUrl(), status, { token });
  }
}
