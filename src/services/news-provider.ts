import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests, formOf } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** A news item as everybody but administrators reads it. */
export interface NewsEntry {
  title: string;
  /** A short headline, with markup, as is the whole text. */
  short_headlines: string;
  content: string;
  /** Address and name of the attached file, if there is one. */
  file_link: string | null;
  file_name: string;
  created_at: string;
  /** "" as long as nobody changed it. */
  updated_at: string;
  created_by: string;
}

export interface NewsList extends ApiResponse {
  news?: NewsEntry[];
}

/** A news item in an administrator's list. */
export interface AdminNewsRow {
  id: string | number;
  title: string;
  short_headline: string;
  created_at: string;
  /** "Yes" or "No" */
  is_published: string;
}

export interface AdminNewsItem extends AdminNewsRow {
  /** With markup. */
  content: string;
  /** Address and name of the attached file, if there is one. */
  file_link: string | null;
  file_name: string;
  created_by: string;
}

export interface AdminNewsList extends ApiResponse {
  news_list?: AdminNewsRow[];
}

export interface AdminNewsView extends ApiResponse {
  /** One item, in spite of the name. */
  news_list?: AdminNewsItem;
}

export interface NewsForm {
  user_id: string;
  /** "0" for a new item. */
  news_id: string | number;
  title: string;
  short_headline: string;
  content: string;
  /** The file itself, or "". */
  news_file_path: File | '';
}

/** Requests about the institute's news. */
@Service()
export class NewsProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getNewsData(userId: string, token: string) {
    return this.requests.get(this.url.getNewsUrl<NewsList>(userId), { token });
  }

  getAdminNewsData(userId: string, token: string) {
    return this.requests.get(this.url.getAdminNews<AdminNewsList>(userId), { token });
  }

  getAdminNewsViewData(userId: string, newsId: string | number, token: string) {
    return this.requests.get(this.url.getAdminNewsView<AdminNewsView>(userId, newsId), { token });
  }

  /** Publishes an item, or withdraws one that is published. */
  getPublishUnpublish(userId: string, newsId: string | number, token: string) {
    const address = this.url.getPulishandUnpublish(userId, newsId);
    return this.requests.get(address, { token });
  }

  /** Writes a new item, or changes the one that the form names. */
  createNews(news: NewsForm, token: string) {
    return this.requests.post(this.url.getCreateNews(), formOf(news), { token });
  }

  deleteNews(news: { user_id: string; news_id: string | number }, token: string) {
    return this.requests.post(this.url.deleteNews(), news, { token });
  }
}
