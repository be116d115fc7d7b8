import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** Somebody of a section. */
export interface BatchUser {
  id: string;
  name: string;
  /** Id of the enrolled face, if there is one. */
  face_id: string;
  /** The profile photo: its address, and its name in the cloud store; "" without one. */
  file_link: string;
  file_name: string;
}

export interface BatchUserList extends ApiResponse {
  total_users?: BatchUser[];
}

/** Requests about messages, and about those who can get them. */
@Service()
export class MessageProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** People of a section; the kind "1" are its students. */
  EmpStudentList(userId: string, request: { batch_id: string; user: string }, token: string) {
    const address = this.url.getEmployeeStudentList(userId);
    return this.requests.post<BatchUserList>(address, request, { token });
  }
}
