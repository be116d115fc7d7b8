import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

type Id = string | number;

/** What the institute tells of itself. */
export interface InstituteDetails {
  org_name?: string;
  org_alias?: string;
  org_address_line1?: string;
  org_address_line2?: string;
  org_email?: string;
  org_website?: string;
  /** Dialling code, such as "+91". */
  phone_code?: Id | null;
  /** Dialling code and number in one; so is the next. */
  org_phone?: Id | null;
  /** The administrator's. */
  mobile_no?: Id | null;
  /** Formats such as "y/m/d". */
  datetimeformat?: string;
  dateformat?: string;
  timeformat?: string;
  /** Id of the time zone. */
  timezone?: Id | null;
  api_access_key?: string;
}

export interface InstituteSetup extends ApiResponse {
  institution_details?: InstituteDetails;
}

export interface TimeZones extends ApiResponse {
  time_zone_list?: { id: Id; timezone: string }[];
}

/** Who did what, and when, to a record of the setup. */
export interface Changes {
  created_at: string;
  created_by: string;
  updated_at: string;
  updated_by: string;
}

export interface DocumentCategories extends ApiResponse {
  document_category_list?: DocumentCategory[];
}

export interface DocumentCategory extends Changes {
  doc_category_id: Id;
  doc_category_name: string;
  /** "S" students, "E" employees, "0" both. */
  doc_category_user_type: string;
  doc_category_user_type_name: string;
}

/** Without an id it is a new one. */
export interface DocumentCategoryRequest {
  user_id: string;
  doc_category_id: Id;
  doc_category_name: string;
  doc_category_user_type: string;
}

/** By which ways a notification goes out, and to whom. */
export type NotificationSwitch =
  'sms_enabled' | 'mail_enabled' | 'msg_enabled' | 'student' | 'parent' | 'employee';

/** A kind of notification by its title; each switch is 1 for on or 0 for off, maybe as text. */
export type NotificationSetting = { title: string } & Partial<Record<NotificationSwitch, Id>>;

export interface NotificationSettings extends ApiResponse {
  notification_settings?: NotificationSetting[];
}

export interface NationalHolidays extends ApiResponse {
  holiday_list?: NationalHoliday[];
}

export interface NationalHoliday extends Changes {
  national_holiday_id: Id;
  national_holiday_name: string;
  national_holiday_date: string;
  national_holiday_remarks: string;
  /** Id of its type. */
  event_type: Id;
  /** 1 or 0 */
  active?: Id | null;
}

export interface HolidayTypes extends ApiResponse {
  events_type_list?: { id: Id; name: string }[];
}

/** Without an id it is a new one. */
export interface NationalHolidayRequest {
  user_id: string;
  national_holiday_id: Id;
  national_holiday_name: string;
  national_holiday_date: string;
  event_type: Id;
  national_holiday_remarks: string;
}

export interface HolidayStatusRequest {
  user_id: string;
  national_holiday_id: Id;
  active: 0 | 1;
}

/** The period that is asked for; with no type, the server's own. */
export interface SmsCounterRequest {
  user_id: string;
  type: '' | 'date' | 'date_range' | 'month';
  date: string;
  date_from: string;
  date_to: string;
  /** "01" to "12" */
  month: string;
}

export interface SmsCounterReport extends ApiResponse {
  /** Sent in all, today and this month. */
  data?: { total_sms?: Id; today?: Id; month?: Id };
  sms_count?: { date: string; sms_count: Id; sms_type_name: string }[];
}

/** By what an administrator narrows down the log of who signed in and out. */
export interface AdminActivityLogFilter {
  /** 1: all users. 2: students. 3: parents. 5: employees. "" while none of them was chosen. */
  user_type: number | '';
  /** One section; "" for all. */
  batch_id: string;
  /** One department; "" for all. */
  department_id: string;
}

/** Somebody has signed in or out, as administrators see it. */
export interface AdminActivityLogEntry {
  /** 1: signed in. 2: signed out. */
  activity_type: string | number;
  /** The same in words. */
  activity_type_name: string;
  activity_time: string;
  user_role: string;
  system_ip: string;
}

export interface AdminActivityLog extends ApiResponse {
  activity_feed_list?: AdminActivityLogEntry[];
}

/** Requests about how the institute is set up. */
@Service()
export class InstituteSetupProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  instituteSetupApiCall(userId: string, token: string) {
    return this.requests.get(this.url.instituteSetupGetUrl<InstituteSetup>(userId), { token });
  }

  timeZoneApiCall() {
    return this.requests.get(this.url.instituteSetupTimezonesUrl<TimeZones>());
  }

  /** The form has only what was changed. */
  submitInstituteSetUpAPICall(userId: string, form: FormData, token: string) {
    return this.requests.post(this.url.instituteSetupPostUrl(userId), form, { token });
  }

  documentListGetApiCall(userId: string, token: string) {
    const address = this.url.documentCategoryViewUrl<DocumentCategories>(userId);
    return this.requests.get(address, { token });
  }

  documentDeleteApiCall(userId: string, categoryId: Id, token: string) {
    const address = this.url.documentCategoryDeleteUrl(userId, categoryId);
    return this.requests.get(address, { token });
  }

  documentUpdateAPICall(category: DocumentCategoryRequest, token: string) {
    const address = this.url.documentCategoryCreateUrl();
    return this.requests.post(address, category, { token });
  }

  notificationSettingsListApiCall(userId: string, token: string) {
    const address = this.url.notificationSettingsUrl<NotificationSettings>(userId);
    return this.requests.get(address, { token });
  }

  /** Changes one switch of one kind of notification. */
  notificationSettingsUpdateAPICall(userId: string, change: NotificationSetting, token: string) {
    const address = this.url.notificationSettingsUpdateUrl(userId);
    return this.requests.post(address, change, { token });
  }

  holidayListApiCall(userId: string, token: string) {
    return this.requests.get(this.url.holidayListUrl<NationalHolidays>(userId), { token });
  }

  holidayDeleteApiCall(userId: string, holidayId: Id, token: string) {
    const address = this.url.holidayListDeleteUrl(userId, holidayId);
    return this.requests.get(address, { token });
  }

  holidayTypeCall(userId: string, token: string) {
    return this.requests.get(this.url.holidayListEventTypeUrl<HolidayTypes>(userId), { token });
  }

  holidaylistUpdateAPICall(holiday: NationalHolidayRequest, token: string) {
    return this.requests.post(this.url.holidayListUpdateUrl(), holiday, { token });
  }

  holidayStatusUpdateAPICall(status: HolidayStatusRequest, token: string) {
    return this.requests.post(this.url.holidayStatusChangeUrl(), status, { token });
  }

  smsCounteUpdateAPICall(period: SmsCounterRequest, token: string) {
    return this.requests.post(this.url.smsCounterUrl<SmsCounterReport>(), period, { token });
  }

  activityFeedApiCall(request: AdminActivityLogFilter & { user_id: string }, token: string) {
    return this.requests.post(this.url.activityFeedUrl<AdminActivityLog>(), request, { token });
  }
}
