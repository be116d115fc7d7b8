import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests, formOf } from '../core/requests';
import type { UserType } from '../core/session';
import { UrlProvider } from '../core/url-provider';

/** A file that came with a message: where it is, and its name. */
export interface MessageAttachment {
  file: string;
  file_name: string;
}

/** A message in somebody's mailbox. */
export interface MailboxMessage {
  id: string | number;
  subject: string;
  content: string;
  created: string;
  /** What the server tells of the other party, such as a section. */
  batch?: string | null;
  /** In the inbox and the trash. */
  sender?: string | null;
  /** Among the sent ones and the drafts. */
  receiver?: string | null;
  file_link?: MessageAttachment[] | null;
}

/** A folder; under which name its messages come depends on the folder and the role. */
export interface MailFolderReply extends ApiResponse {
  /** Of the inbox, and of the trash. */
  inbox?: MailboxMessage[];
  sent?: MailboxMessage[];
  /** What a parent has sent. */
  sent_mail?: MailboxMessage[];
  draft_mail?: MailboxMessage[];
}

/** One message of a conversation. */
export interface MessageReply {
  text: string;
  created_by: string;
  created_at: string;
}

export interface MessageThread extends ApiResponse {
  replies?: MessageReply[];
}

export interface MailDeleteRequest {
  user_id: string;
  mailbox_id: readonly (string | number)[];
  /** Only what is in the trash goes for good. */
  trash?: 1;
}

/** "1" sends a message, "0" keeps it as a draft. */
export type SendStatus = '0' | '1';

/** To the institute's administration, which is the receiver "1". */
export interface MessageToOffice {
  receiver: string;
  subject: string;
  content: string;
  sender: string;
  status: SendStatus;
  /** Names of files that the cloud store has already. */
  file: readonly string[];
}

export interface EmployeeMessage {
  receiver: readonly string[];
  subject: string;
  content: string;
  status: SendStatus;
  file: readonly string[];
}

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

/** The sections that an employee teaches. */
export interface EmployeeSectionList extends ApiResponse {
  batches?: EmployeeBatch[];
}

export interface EmployeeBatch {
  id: string;
  /** Name of the class. */
  course_name: string;
  /** Name of the section. */
  batch: string;
}

/** The sections to which an employee may write as a whole. */
export interface SectionwiseClassList extends ApiResponse {
  active_class_details?: { batch_id: string; course_name: string; batch: string }[];
}

/** The kinds of people that a section has; the `value` goes back as `user`. */
export interface RecipientUserTypeList extends ApiResponse {
  user_list?: { value: string; title: string }[];
}

/** The mail of students, employees, parents and applicants, and those who can get it. */
@Service()
export class MessageProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getMessageData(userId: string, role: UserType, token: string) {
    const address =
      role === 'Student'
        ? this.url.getMessageInboxUrl<MailFolderReply>(userId)
        : this.url.getEmployeeInboxUrl<MailFolderReply>(userId);
    return this.requests.get(address, { token });
  }

  getMessageSentData(userId: string, role: UserType, token: string) {
    const address =
      role === 'Student'
        ? this.url.getMessageSendUrl<MailFolderReply>(userId)
        : this.url.getEmpoyeeSendUrl<MailFolderReply>(userId);
    return this.requests.get(address, { token });
  }

  getMessageDraftData(userId: string, role: UserType, token: string) {
    const address =
      role === 'Student'
        ? this.url.getDraftMessageUrl<MailFolderReply>(userId)
        : this.url.getEmployeeDraftUrl<MailFolderReply>(userId);
    return this.requests.get(address, { token });
  }

  getMessageTrashData(role: UserType, userId: string, token: string) {
    const address =
      role === 'Student'
        ? this.url.getTrashMessageUrl<MailFolderReply>(userId)
        : this.url.getEmployeeTrashUrl<MailFolderReply>(userId);
    return this.requests.get(address, { token });
  }

  getParentMessageData(userId: string, token: string) {
    return this.requests.get(this.url.getParentInboxUrl<MailFolderReply>(userId), { token });
  }

  getParentSentData(userId: string, token: string) {
    return this.requests.get(this.url.getParentSendUrl<MailFolderReply>(userId), { token });
  }

  getParentDraftData(userId: string, token: string) {
    return this.requests.get(this.url.getParentDraftUrl<MailFolderReply>(userId), { token });
  }

  getParentTrashData(userId: string, token: string) {
    return this.requests.get(this.url.getParentTrashMessageUrl<MailFolderReply>(userId), { token });
  }

  getReplyMessage(userId: string, messageId: string | number, token: string) {
    const address = this.url.getMessagereplyUrl<MessageThread>(userId, messageId);
    return this.requests.get(address, { token });
  }

  getparentReplyMessage(userId: string, messageId: string | number, token: string) {
    const address = this.url.getParentReplyUrl<MessageThread>(userId, messageId);
    return this.requests.get(address, { token });
  }

  replayMessage(
    reply: { mailbox_id: string | number; text: string },
    userId: string,
    token: string,
  ) {
    return this.requests.post(this.url.getReplayMessageUrl(userId), reply, { token });
  }

  /** Sends a draft, in spite of the name. */
  getDraftStatus(userId: string, draftId: string | number, token: string) {
    return this.requests.get(this.url.getDraftUrl(userId, draftId), { token });
  }

  deleteMessage(request: MailDeleteRequest, token: string) {
    return this.requests.post(this.url.deleteMessageUrl(), request, { token });
  }

  createMessage(message: MessageToOffice, userId: string, token: string) {
    const address = this.url.getCreateMessageUrl(userId);
    return this.requests.post(address, formOf(message), { token });
  }

  EmpcreateMessage(userId: string, message: EmployeeMessage, token: string) {
    const address = this.url.getEmployeeCreateMessageUrl(userId);
    return this.requests.post(address, formOf(message), { token });
  }

  getCourseList(userId: string, token: string) {
    const address = this.url.getEmployeeCourseListUrl<EmployeeSectionList>(userId);
    return this.requests.get(address, { token });
  }

  getSectionwise(userId: string, token: string) {
    const address = this.url.getEmployeeSectionwiseUrl<SectionwiseClassList>(userId);
    return this.requests.get(address, { token });
  }

  getUserList(userId: string, token: string) {
    const address = this.url.getEmployeeUserListUrl<RecipientUserTypeList>(userId);
    return this.requests.get(address, { token });
  }

  /** People of a section; the kind "1" are its students. */
  EmpStudentList(userId: string, request: { batch_id: string; user: string }, token: string) {
    const address = this.url.getEmployeeStudentList<BatchUserList>(userId);
    return this.requests.post(address, request, { token });
  }
}
