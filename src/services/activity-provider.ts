import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests, formOf } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

type Id = string | number;

/** A post of the activity feed. */
export interface ActivityFeedItem {
  activity_id: Id;
  posted_user_name: string;
  user_photo: string | null;
  date: string;
  message: string;
  /** Address of its photo or video. */
  photo?: string | null;
  likes: number;
  /** "Yes" or "No". */
  liked: string;
  comments: number;
  /** "Yes" or "No". */
  commented: string;
  /** The section that it is for; those for everybody have none. */
  batch_name?: string | null;
  /** "me": the signed-in user has posted it. */
  posted_by?: string;
  /** "Pending" until an administrator has decided. */
  approved?: string;
}

export interface ActivityFeed extends ApiResponse {
  /** For everybody. */
  activity_details_public?: ActivityFeedItem[];
  /** For single sections. */
  activity_details_batchwise?: ActivityFeedItem[];
}

export interface ActivityComment {
  comment_id: Id;
  user_id: Id;
  user_name: string;
  user_type: string;
  user_photo: string | null;
  date: string;
  comment: string;
}

export interface ActivityComments extends ApiResponse {
  student_details?: ActivityComment[];
}

export interface NewActivity {
  /** Name of a photo or video that the cloud store holds already. */
  post_path: string;
  caption: string;
  /** "0" for everybody, else the id of the section that it is for. */
  public: string;
  user_id: string;
}

/** Requests about the activity feed. */
@Service()
export class ActivityProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getActivityDetails(userId: string, token: string) {
    return this.requests.get(this.url.getActivityDetailsUrl<ActivityFeed>(userId), { token });
  }

  getActivityComments(activityId: Id, userId: string, token: string) {
    const address = this.url.getCommentUrl<ActivityComments>(userId, activityId);
    return this.requests.get(address, { token });
  }

  getDeleteActivityComments(commentId: Id, userId: string, token: string) {
    const address = this.url.getDeleteCommentUrl(userId, commentId);
    return this.requests.get(address, { token });
  }

  deleteActivity(activityId: Id, userId: string, token: string) {
    const address = this.url.deleteActivityUrl(activityId, userId);
    return this.requests.get(address, { token });
  }

  /** `reply_id` is always empty: nobody answers a single comment. */
  postComments(
    comment: { user_id: string; activity_id: Id; reply_id: ''; comment: string },
    token: string,
  ) {
    return this.requests.post(this.url.getPostCommentUrl(), comment, { token });
  }

  editComments(comment: { comment_id: Id; user_id: string; comment: string }, token: string) {
    return this.requests.post(this.url.editCommentUrl(), comment, { token });
  }

  /** 1 likes, -1 takes it back. */
  postLikes(like: { user_id: string; activity_id: Id; likes: 1 | -1 }, token: string) {
    return this.requests.post(this.url.getPostLikesUrl(), like, { token });
  }

  createActivity(activity: NewActivity, token: string) {
    const address = this.url.getPostActivityUrl();
    return this.requests.post(address, formOf({ ...activity }), { token });
  }
}
