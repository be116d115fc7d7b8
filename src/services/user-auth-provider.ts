import { Service, inject } from '@angular/core';
import { EndpointConfig } from '../core/endpoint-config';
import { type ApiResponse, Requests } from '../core/requests';
import type { ActiveStudent, TaughtBatch } from '../core/session';
import { UrlProvider } from '../core/url-provider';

export interface LoginRequest {
  user_login_id: string;
  user_password: string;
  /** Push token of the device. */
  device_id: string | null;
  device_model?: string | null;
}

/** What sign-in tells of the user; each role gets its own part of it. */
export interface LoginReply extends ApiResponse {
  user_type: string;
  unique_id: string;
  access_token: string;
  first_name?: string;
  middle_name?: string;
  last_name?: string;
  emp_full_name?: string;
  guardian_name?: string;
  photo?: string;
  admin_photo?: string;
  stu_master_id?: string;
  emp_master_id?: string;
  guardian_master_id?: string;
  active_students?: ActiveStudent[];
  batch_details?: TaughtBatch[];
  designation?: string;
  bucket?: string;
  accesskey?: string;
  secretkey?: string;
  accesskey_face_recognition?: string;
  secretkey_face_recognition?: string;
  folder?: string;
  mail_folder?: string;
  complaints_folder?: string;
  stu_assignment_folder?: string;
  emp_assignment_folder?: string;
  emp_docs_folder?: string;
  stu_docs_folder?: string;
  par_profile_folder?: string;
  hostel_feedback_folder?: string;
  parent_visitor?: string;
  face_data?: string;
  capture_image?: string;
  velo_support?: string;
}

export interface LogoutRequest {
  user_id: string;
  device_id: string | null;
}

export interface DomainRegistrationReply extends ApiResponse {
  data?: { school_name: string; file_logo_link: string; file_image_link: string };
}

/** An institute of a group; `url` is its domain. */
export interface InstituteEntry {
  name: string;
  url: string;
  school_id: string;
}

export interface SchoolGroupReply extends ApiResponse {
  school?: string;
  school_group_logo?: string;
  school_details?: InstituteEntry[];
}

export interface NotificationList extends ApiResponse {
  notifications_list?: { type: number; title: string; message: string }[];
}

/** Requests about who the user is and at which institute. Most are sent before there is a session. */
@Service()
export class UserAuthProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  login(request: LoginRequest) {
    return this.requests.post(this.url.getLogin<LoginReply>(), request);
  }

  logOut(userId: string, request: LogoutRequest) {
    return this.requests.post(this.url.LogoutUrl(userId), request);
  }

  /** Asks the central service, which knows every institute. */
  domainRegistration(request: { domain: string }) {
    const address = this.url.getDomain<DomainRegistrationReply>(EndpointConfig.ENDPOINT);
    return this.requests.post(address, request);
  }

  /** Has a one-time code sent to a user who forgot the password. */
  forget(request: { user_name: string }) {
    return this.requests.post(this.url.getPasswordUrl(), request);
  }

  otp(request: { user_name: string; otp: string }) {
    return this.requests.post(this.url.getOTPurl(), request);
  }

  forgetPassword(request: { user_name: string; new_password: string; confirm_password: string }) {
    return this.requests.post(this.url.getNewPassword(), request);
  }

  getNotification(userId: string, token: string) {
    const address = this.url.notificationsGetClassUrl<NotificationList>(userId);
    return this.requests.get(address, { token });
  }

  /** The institutes of a group, by the group's key. */
  getSchools(request: { key: string }) {
    return this.requests.post(this.url.getSchoolList<SchoolGroupReply>(), request);
  }
}
