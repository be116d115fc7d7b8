import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests, formOf } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { ComplaintThread } from './admin-dashboard/complaints';

type Id = string | number;

/** A complaint as those who filed it, or whom it concerns, see it. No list has all of it. */
export interface ComplaintRecord {
  id: Id;
  date: string;
  subject: string;
  complaint: string;
  /** Name of the category. */
  category?: string;
  /** The same, in a guardian's list. */
  complaint_category?: string | null;
  note?: string;
  created_by?: string;
  student_name?: string | null;
  parent_name?: string;
  /** "open" or "closed"; a guardian's list has capitals. */
  status: string;
  /** "yes" or "no" */
  action_taken?: string;
  file_link?: string | null;
  file_name?: string;
  /** Whom a guardian's complaint is for, or "Me". */
  complaint_to?: string;
  subject_name?: string;
  complained_by?: Id | null;
  complained_against?: Id | null;
  /** "Admin", "Parent" or "Teacher" */
  by_whom?: string;
}

export interface StudentComplaints extends ApiResponse {
  self_complaints?: ComplaintRecord[];
  admin_complaint?: ComplaintRecord[];
}

export interface EmployeeComplaints extends ApiResponse {
  complaint_details?: {
    my_complaints?: ComplaintRecord[];
    from_admin?: ComplaintRecord[];
    from_guardian?: ComplaintRecord[];
  };
}

export interface ParentComplaints extends ApiResponse {
  complaints?: ComplaintRecord[];
}

export interface ComplaintSubjects extends ApiResponse {
  subjects?: { id: Id; name: string }[];
}

export interface ComplaintClasses extends ApiResponse {
  classes?: { batch_id: Id; course_name: string; batch: string }[];
}

export interface ComplaintStudents extends ApiResponse {
  student_list?: { student_id: Id; student_name: string }[];
}

/** Another comment on a complaint. */
export interface FeedbackEntry {
  complaint_id: Id;
  feedback: string;
}

export interface ComplaintCategories extends ApiResponse {
  subjects?: { id: string | number; category: string }[];
}

/** What a student complains of. */
export interface StudentComplaint {
  /** The file's name in the cloud store, if there is one. */
  attachment_name?: string;
  category_id: string;
  subject: string;
  complaint: string;
  /** "1": without the student's name. */
  is_anonymous: '0' | '1';
  note: string;
}

/** What an employee complains of about a student. */
export interface EmployeeComplaint {
  attachment_name?: string;
  category_id: string;
  student_id: string;
  /** "A": the administration; "P": the student's guardian. */
  to_whom: string;
  subject: string;
  complaint: string;
  note: string;
}

/** What a guardian complains of to the administration. */
export interface ParentAdminComplaint {
  attachment_name?: string;
  category_id: string;
  subject: string;
  complaint: string;
}

/** What a guardian complains of to the teacher of a subject. */
export interface ParentTeacherComplaint {
  attachment_name?: string;
  sub_id: string;
  subject: string;
  complaint: string;
}

/** The classes that an employee teaches, with their sections and the employee's subjects there. */
export interface ClassSectionTree extends ApiResponse {
  course?: { class?: TaughtClass[] };
}

export interface TaughtClass {
  id: string | number;
  course_name: string;
  section?: TaughtSection[];
}

export interface TaughtSection {
  id: string | number;
  name: string;
  subject?: { id: string | number; name: string }[];
}

/** Requests about complaints. */
@Service()
export class ComplaintProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getComplaintData(userId: string, token: string) {
    return this.requests.get(this.url.getstuComplaintUrl<StudentComplaints>(userId), { token });
  }

  getEmployeeComplaintData(userId: string, token: string) {
    return this.requests.get(this.url.getempComplaintUrl<EmployeeComplaints>(userId), { token });
  }

  getParentComplaintData(studentId: string, userId: string, token: string) {
    const address = this.url.getparentComplaintUrl<ParentComplaints>(userId, studentId);
    return this.requests.get(address, { token });
  }

  complaintCategory(userId: string, token: string) {
    const address = this.url.getcomplaintCategoryUrl<ComplaintCategories>(userId);
    return this.requests.get(address, { token });
  }

  /** The subjects of a guardian's child: a complaint goes to the teacher. */
  getSubjectComplaintData(userId: string, guardianId: string, token: string) {
    const address = this.url.getSubjectUrl<ComplaintSubjects>(userId, guardianId);
    return this.requests.get(address, { token });
  }

  studentComplaint(userId: string, complaint: StudentComplaint, token: string) {
    const address = this.url.getcreateComplaintUrl(userId);
    return this.requests.post(address, formOf(complaint), { token });
  }

  employeeComplaint(userId: string, complaint: EmployeeComplaint, token: string) {
    const address = this.url.createEmpComplaintUrl(userId);
    return this.requests.post(address, formOf(complaint), { token });
  }

  parentAdminComplaint(userId: string, complaint: ParentAdminComplaint, token: string) {
    const address = this.url.getparentAdminUrl(userId);
    return this.requests.post(address, formOf(complaint), { token });
  }

  parentComplaint(userId: string, complaint: ParentTeacherComplaint, token: string) {
    const address = this.url.getparentTeacherUrl(userId);
    return this.requests.post(address, formOf(complaint), { token });
  }

  // Students close and reopen; so do guardians and administrators.

  getcomplaintCloseData(userId: string, complaintId: Id, token: string) {
    const address = this.url.getcloseComplaintUrl(userId, String(complaintId));
    return this.requests.get(address, { token });
  }

  getcomplaintReOpenData(userId: string, complaintId: Id, token: string) {
    const address = this.url.getreOpenComplaintUrl(userId, String(complaintId));
    return this.requests.get(address, { token });
  }

  getEmpcomplaintCloseData(userId: string, complaintId: Id, token: string) {
    const address = this.url.getEmpcloseComplaintUrl(userId, String(complaintId));
    return this.requests.get(address, { token });
  }

  getEmpcomplaintReOpenData(userId: string, complaintId: Id, token: string) {
    const address = this.url.getEmpreOpenComplaintUrl(userId, String(complaintId));
    return this.requests.get(address, { token });
  }

  // What is said about a complaint

  getcomplaintFeedbackList(userId: string, complaintId: Id, token: string) {
    const address = this.url.getstuFeedbackListUrl<ComplaintThread>(userId, String(complaintId));
    return this.requests.get(address, { token });
  }

  getEmpcomplaintFeedbackList(userId: string, complaintId: Id, token: string) {
    const address = this.url.getEmpFeedbackListUrl<ComplaintThread>(userId, String(complaintId));
    return this.requests.get(address, { token });
  }

  getParentcomplaintFeedbackList(userId: string, complaintId: Id, token: string) {
    const address = this.url.getParentFeedbackListUrl<ComplaintThread>(userId, String(complaintId));
    return this.requests.get(address, { token });
  }

  studentfFeedback(entry: FeedbackEntry, userId: string, token: string) {
    return this.requests.post(this.url.getstuFeedbackUrl(userId), entry, { token });
  }

  EmployeeFeedback(entry: FeedbackEntry, userId: string, token: string) {
    return this.requests.post(this.url.getEmpFeedbackUrl(userId), entry, { token });
  }

  parentFeedbackPost(entry: FeedbackEntry, userId: string, token: string) {
    return this.requests.post(this.url.getParentFeedbackUrl(userId), entry, { token });
  }

  /** The sections in which an employee may complain about a student, and their students. */
  getEmpClassList(userId: string, token: string) {
    return this.requests.get(this.url.getClassSectionUrl<ComplaintClasses>(userId), { token });
  }

  getEmpStudentList(userId: string, batchId: Id, token: string) {
    const address = this.url.getEmpStudentListUrl<ComplaintStudents>(userId, String(batchId));
    return this.requests.get(address, { token });
  }

  /** Forms of other areas ask for it too. */
  getAssignmentBatchList(userId: string, token: string) {
    const address = this.url.createAssignmentBatchListUrl<ClassSectionTree>(userId);
    return this.requests.get(address, { token });
  }
}
