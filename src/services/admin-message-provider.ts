import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests, formOf } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { MessageAttachment, MessageReply, SendStatus } from './message-provider';

/** A message that came to the administration. */
export interface AdminInboxMessage {
  mailbox_id: string | number;
  sender_name: string;
  readed?: string;
  created_at: string;
  subject: string;
  content: string;
  file_link?: MessageAttachment[] | null;
}

/** A message as one of its recipients got it. */
export interface MessageRecipient {
  receiver: string;
  subject: string;
  content: string;
  /** Here the address is the `file_link`. */
  file?: { file_link: string; file_name: string }[] | null;
}

/** A message of the administration, with all who get it. */
export interface AdminMessageGroup {
  mailbox_group_id: string | number;
  /** To whom it was written, in a word or two. */
  type: string;
  subject: string;
  content: string;
  created_at: string;
  sent_messages_list?: MessageRecipient[];
  draft_messages_list?: MessageRecipient[];
  trash_messages_list?: MessageRecipient[];
}

/** One of the four folders; each has a list of its own. */
export interface AdminFolderReply extends ApiResponse {
  inbox_messages?: AdminInboxMessage[];
  sent_messages?: AdminMessageGroup[];
  draft_messages?: AdminMessageGroup[];
  trash_messages?: AdminMessageGroup[];
}

export interface AdminThread extends ApiResponse {
  sent_replies?: MessageReply[];
}

export interface AdminMailDeleteRequest {
  user_id: string;
  /** Messages of the inbox go by their `mailbox_id`. */
  mailbox_group_id: readonly (string | number)[];
  /** Only what is in the trash goes for good. */
  trash?: 1;
}

interface AdminMessage {
  user_id: string;
  subject: string;
  content: string;
  status: SendStatus;
}

export interface IndividualMessage extends AdminMessage {
  course_id: string;
  batch_id: string;
  category: string;
  /** One person. */
  receivers: readonly [string];
  /** Names of files that the cloud store has already, as in the other three. */
  file: readonly string[];
}

export interface SectionMessage extends AdminMessage {
  course_id: string;
  batch_id: string;
  category: readonly string[];
  /** "0" where files go along, else "". */
  file: '0' | '';
  'file[0]'?: string;
  'file[1]'?: string;
}

export interface GroupMessage extends AdminMessage {
  contact_group_id: string;
  contact_id: readonly string[];
  file: readonly string[];
}

export interface RoleMessage extends AdminMessage {
  recipients: readonly string[];
  file: readonly string[];
}

export interface MessageReceivers extends ApiResponse {
  sent_messages?: { receiver: string; created_at: string }[];
}

/** Somebody who can get a message. */
export interface Contact {
  user_id: string | number;
  user_name: string;
}

export interface ContactGroupList extends ApiResponse {
  contact_groups?: { id: string | number; group_name: string }[];
}

export interface ContactList extends ApiResponse {
  contact_list?: Contact[];
}

export interface RolesList extends ApiResponse {
  roles_list?: { role: string }[];
}

export interface CategoryUserList extends ApiResponse {
  category_user_list?: Contact[];
}

/** Departments or designations. */
export interface StaffGroupList extends ApiResponse {
  data?: { id: string | number; name: string }[];
}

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

export interface CourseBatchList extends ApiResponse {
  data?: {
    course_id: string;
    course_name: string;
    /** The sections; their `course_name` is their own, such as "A". */
    batch_list: { batch_id: string; course_name: string }[];
  }[];
}

/** The requests of an administrator's mailbox, and the read mark of notifications. */
@Service()
export class AdminMessageProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** The institute's classes with their sections; other areas ask for them too. */
  getBatchSections(userId: string, token: string) {
    return this.requests.get(this.url.adminBatchListGetUrl<CourseBatchList>(userId), { token });
  }

  getInbox(userId: string, token: string) {
    return this.requests.get(this.url.adminInboxGetUrl<AdminFolderReply>(userId), { token });
  }

  getSentMsg(userId: string, token: string) {
    return this.requests.get(this.url.adminSentGetUrl<AdminFolderReply>(userId), { token });
  }

  getDraft(userId: string, token: string) {
    return this.requests.get(this.url.adminDraftGetUrl<AdminFolderReply>(userId), { token });
  }

  getTrash(userId: string, token: string) {
    return this.requests.get(this.url.adminTrashGetUrl<AdminFolderReply>(userId), { token });
  }

  getReplies(userId: string, mailboxId: string | number, token: string) {
    const address = this.url.adminReplyGetUrl<AdminThread>(userId, mailboxId);
    return this.requests.get(address, { token });
  }

  sendReply(reply: { text: string; user_id: string; mailbox_id: string | number }, token: string) {
    const address = this.url.adminSentMsgPostReplyUrl();
    return this.requests.post(address, reply, { token });
  }

  sendDraft(draft: { user_id: string; mailbox_group_id: string | number }, token: string) {
    const address = this.url.adminSendDraftPostReplyUrl();
    return this.requests.post(address, draft, { token });
  }

  deleteMessage(request: AdminMailDeleteRequest, token: string) {
    return this.requests.post(this.url.messageDeleteUrl(), request, { token });
  }

  sentMsgReceivers(message: { mailbox_group_id: string | number; user_id: string }, token: string) {
    const address = this.url.adminSentMsgReceiversUrl<MessageReceivers>();
    return this.requests.post(address, message, { token });
  }

  submitIndividualMsg(message: IndividualMessage, token: string) {
    const address = this.url.adminIndividualMsgSubmitUrl();
    return this.requests.post(address, formOf(message), { token });
  }

  submitSectionWiseMsg(message: SectionMessage, token: string) {
    const address = this.url.adminSectionWiseMsgSubmitUrl();
    return this.requests.post(address, formOf(message), { token });
  }

  submitGroupwiseMsg(message: GroupMessage, token: string) {
    const address = this.url.adminGroupWiseMsgSubmitUrl();
    return this.requests.post(address, formOf(message), { token });
  }

  submitRoleWiseMsg(message: RoleMessage, token: string) {
    const address = this.url.adminRoleWiseMsgSubmitUrl();
    return this.requests.post(address, formOf(message), { token });
  }

  /** The roles are no secret: the server wants no token for them. */
  getRoles() {
    return this.requests.get(this.url.adminRolesGetUrl<RolesList>());
  }

  getGroups(userId: string, token: string) {
    return this.requests.get(this.url.adminGetGroupsUrl<ContactGroupList>(userId), { token });
  }

  getGroupsContact(userId: string, groupId: string, token: string) {
    const address = this.url.adminGetGroupsContactUrl<ContactList>(userId, groupId);
    return this.requests.get(address, { token });
  }

  /** People of a section; without a category, all of them. */
  getUserList(userId: string, batchId: string, category: string, token: string) {
    const address = this.url.adminGetUserlistUrl<CategoryUserList>(userId, batchId, category);
    return this.requests.get(address, { token });
  }

  /** Role "0" asks for the departments, "1" for the designations. */
  getrolelist(userId: string, request: { user_id: string; role: string }, token: string) {
    return this.requests.post(this.url.getdepanddes<StaffGroupList>(userId), request, { token });
  }

  getemployeelist(request: EmployeeListQuery, token: string) {
    return this.requests.post(this.url.getemplist<EmployeeList>(), request, { token });
  }

  Getreadnotify(request: ReadNotifyRequest, token: string) {
    return this.requests.post(this.url.readnotify(), request, { token });
  }
}
