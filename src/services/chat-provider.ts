import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import type { UserType } from '../core/session';
import { UrlProvider } from '../core/url-provider';

/** Students, parents, teachers (all employees) and administrators. */
export type PersonType = 'S' | 'P' | 'T' | 'A';

/** With whom the users of one role may chat. */
export interface ChatConfig {
  user_type: UserType;
  /** Exactly "enabled" for those they may write to. */
  types?: { value: PersonType; name: string; status: string }[] | null;
  /** "enabled": the students, or the parents, of every section, chosen first. */
  student_all_batches: string;
  parent_all_batches: string;
}

export interface ChatConfigReply extends ApiResponse {
  /** Whose people are listed until the user chooses a section. */
  batch_id?: string | number;
  config_list?: ChatConfig[];
}

export interface ChatBatchList extends ApiResponse {
  batches?: { id: string | number; course: string; batch: string }[];
}

export interface ContactsQuery {
  /** The user's own role. */
  from_type: PersonType | '';
  user_type: string;
  batch_id: string | number | undefined;
  /** A parent's active child; "" for others. */
  student_id: string;
}

/** Somebody to chat with. */
export interface ChatPerson {
  user_id: string | number;
  name: string;
  photo?: string | null;
  designation?: string | null;
  subject?: string | null;
}

export interface ChatPersonList extends ApiResponse {
  user_details?: ChatPerson[];
}

/** Somebody with whom the user has chatted, and the latest message. */
export interface ChatConversation {
  user_id: string | number;
  sender_id: string | number;
  receiver_id: string | number;
  sender_name: string;
  receiver_name: string;
  sender_user_type: string;
  receiver_user_type: string;
  message: string;
  date_time: string;
  photo?: string | null;
}

export interface ChatHistory extends ApiResponse {
  chat_history?: ChatConversation[];
}

/** The partner of a conversation, from either list. */
export type ChatContact = Pick<ChatPerson, 'user_id'> & Partial<ChatPerson & ChatConversation>;

export interface ChatMessage {
  id: string | number;
  date: string;
  sender_user_id: string | number;
  sender_name?: string;
  receiver_user_id?: string | number;
  receiver_name?: string;
  /** May have markup. */
  message: string;
}

export interface ChatMessages extends ApiResponse {
  chat_messages?: ChatMessage[];
}

/** Requests about chats. */
@Service()
export class ChatProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getChatConfig(request: { student_id: string }, token: string) {
    const address = this.url.getChatConfigrutionUrl<ChatConfigReply>();
    return this.requests.post(address, request, { bearer: token });
  }

  getChartConfig(userId: string, token: string) {
    const address = this.url.getChatConfigrutionUrl<ChatConfigReply>(userId);
    return this.requests.get(address, { token });
  }

  getBatchList(userId: string, token: string) {
    return this.requests.get(this.url.getBatchUrl<ChatBatchList>(userId), { token });
  }

  stuChat(query: ContactsQuery, userId: string, token: string) {
    return this.requests.post(this.url.getStuChatUrl<ChatPersonList>(userId), query, { token });
  }

  empChat(request: object, userId: string, receiverId: string) {
    const address = this.url.getTeacherChatUrl(userId, receiverId);
    return this.requests.post(address, request);
  }

  chatHistory(request: { user_id: string }, userId: string, token: string) {
    return this.requests.post(this.url.getChatHistoryUrl<ChatHistory>(userId), request, { token });
  }

  getChat(
    request: { logged_user: string; receiver: string | number },
    userId: string,
    token: string,
  ) {
    const address = this.url.getIndividualChatUrl<ChatMessages>(userId);
    return this.requests.post(address, request, { token });
  }

  postChat(
    message: { message: string; receiver: string | number; sender: string },
    userId: string,
    token: string,
  ) {
    return this.requests.post(this.url.getChatPostUrl(userId), message, { token });
  }
}
