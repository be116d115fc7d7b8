import { Service, inject } from '@angular/core';
import { Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** Tells the server of a student's new photo, once it is in the cloud store. */
@Service()
export class PhotoUploadProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** The form names the file in `stu_photo_name`. */
  submitStudentPhoto(parentId: string, studentId: string, form: FormData, token: string) {
    const address = this.url.submitStuphotoUrl(parentId, studentId);
    return this.requests.post(address, form, { token });
  }
}
