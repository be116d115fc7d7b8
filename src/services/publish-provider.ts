import { Service, inject } from '@angular/core';
import { Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

type Id = string | number;

/** Says of what, not in which direction: the server turns over what is. */
export interface PublishRequest {
  user_id: string;
  exam_group_id: Id;
  batch_id: Id;
}

export interface ClearRequest {
  user_id: string;
  exam_group_access_id: Id;
  /** Of the subject, or of the group that has one mark. */
  subject_id: Id;
  group_id: Id;
}

/** Publishes exams for a whole section, and clears what was entered. */
@Service()
export class PublishProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** Its dates. */
  callExamPublishAPI(request: PublishRequest, token: string) {
    const address = this.url.getPublishOrUnpublishUrl();
    return this.requests.post(address, request, { token });
  }

  callResultPublishAPI(request: PublishRequest, token: string) {
    const address = this.url.getPublishOrUnpublishresultUrl();
    return this.requests.post(address, request, { token });
  }

  callClearScoreAPI(request: ClearRequest, token: string) {
    const address = this.url.getClearScoreUrl();
    return this.requests.post(address, request, { token });
  }
}
