import type { ApiResponse } from '../../core/requests';

/** What the institute's website shows of a class. */
export interface WebsiteContent extends ApiResponse {
  content?: WebsiteHeading[];
}

export interface WebsiteHeading {
  heading: string;
  /** Each entry is a list of fields; the one titled "id" names it. */
  data: WebsiteField[][];
}

export interface WebsiteField {
  title: string;
  value?: string | number | readonly string[] | null;
}

export interface PublishRequest {
  /** Of the entry. */
  id: string;
  user_id: string;
  /** The heading under which it stands. */
  type: string;
}
