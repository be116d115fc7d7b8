import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

export interface ReadNotifyRequest {
  user_id: string;
  /** The kind of notifications that the user has now seen. */
  type: number | string;
}

/** Names a department or a designation; the other one is "". */
export interface EmployeeListQuery {
  user_id: string;
  emp_designation_id: string;
  emp_department_id: string;
}

export interface EmployeeList extends ApiResponse {
  data?: { id: string; name: string; profile_photo: string }[];
}

/** The requests of an administrator's mailbox, and the read mark of notifications. */
@Service()
export class AdminMessageProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getemployeelist(request: EmployeeListQuery, token: string) {
    return this.requests.post<EmployeeList>(this.url.getemplist(), request, { token });
  }

  Getreadnotify(request: ReadNotifyRequest, token: string) {
    return this.requests.post<ApiResponse>(this.url.readnotify(), request, { token });
  }
}
