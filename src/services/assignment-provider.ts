import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { type ApiResponse, Requests } from '../core/requests';
import type { User } from '../core/session';
import { UrlProvider } from '../core/url-provider';
import type { BatchUserList } from './message-provider';

type Id = string | number;

/** An assignment as the lists have it. What is optional may also be null. */
export interface Assignment {
  /** In a student's list, of the student's own copy. */
  id: Id;
  name: string;
  subject: string;
  teacher_name: string;
  course: string;
  section: string;
  /** "Lessonwise" or "Subjectwise" */
  type: string;
  /** For employees. "self": whoever is signed in has set it. */
  created_by?: string;
  /** By when it is due. */
  submission_date?: string | null;
  submitted_date?: string | null;
  /** What a parent reads once it is handed in. */
  submitted?: string | null;
  elective_subject?: string | null;
  mark?: Id | null;
  description?: string | null;
  question?: string[] | null;
  /** Of the teacher; "" without one. */
  file_link: string;
  file_name: string;
  /** What the student has handed in. */
  stu_assignment_file?: string | null;
  stu_file_name?: string | null;
  submitted_student_details?: AssignmentSubmission[];
  comments_list?: AssignmentComment[];
}

/** What one student has handed in. */
export interface AssignmentSubmission {
  stu_assignment_id: Id;
  student_name: string;
  submitted_date: string;
  stu_file_link?: string | null;
}

export interface AssignmentComment {
  comment_id: Id;
  commented_by: string;
  comment: string;
  /** "Yes": the user may delete it. */
  show_delete_comment_button: string;
}

export interface StudentAssignments extends ApiResponse {
  stu_assignments?: Assignment[];
}

export interface EmployeeAssignments extends ApiResponse {
  assignment_details?: Assignment[];
}

export interface Comments extends ApiResponse {
  comments_list?: AssignmentComment[];
}

/** Whose work it is: that of a parent's child goes by the child's id. */
export interface Work {
  user_id: string;
  stu_assignment_id: Id;
}

export interface LessonsRequest {
  user_id: string;
  course_id: string;
  batch_id: string;
  /** "YYYY-MM-DD" */
  date: string;
}

export interface Lessons extends ApiResponse {
  lesson_planner?: { lesson_id: string | number; lesson: string }[];
}

/** An assignment as an employee sets it. */
export interface NewAssignment {
  course_id: string;
  batch_id: string;
  subject_id: string;
  elective_id: string;
  question: readonly string[];
  assignment_name: string;
  description: string;
  assignment_mark: string;
  student_id: readonly string[];
  /** "YYYY-MM-DD" */
  submission_date: string;
  lesson_id: string | null;
  /** Of a file that the cloud store holds already; "" without one. */
  assignment_file_name: string;
}

/** Requests about assignments. */
@Service()
export class AssignmentProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getAssignmentData({ user_type, uniqueid, active_studentuid, access_token: token }: User) {
    const address =
      user_type === 'Parent'
        ? this.url.getParentAssignment<StudentAssignments>(uniqueid, active_studentuid)
        : this.url.getAssignmsentUrl<StudentAssignments>(uniqueid);
    return this.requests.get(address, { token });
  }

  /** The list of whoever is signed in. */
  getAssignments(user: User): Observable<StudentAssignments & EmployeeAssignments> {
    return user.user_type === 'Employee'
      ? this.getEmpAssignmentData(user.uniqueid, user.access_token)
      : this.getAssignmentData(user);
  }

  getEmpAssignmentData(userId: string, token: string) {
    const address = this.url.getEmpAssignmsentUrl<EmployeeAssignments>(userId);
    return this.requests.get(address, { token });
  }

  deleteAssignment(userId: string, assignmentId: Id, token: string) {
    const address = this.url.deleteAssignmentUrl(userId, assignmentId);
    return this.requests.get(address, { token });
  }

  /** The students of a section; `user` is always "1". */
  getstudentList(userId: string, request: { batch_id: string; user: '1' }, token: string) {
    const address = this.url.getstudentListUrl<BatchUserList>(userId);
    return this.requests.post(address, request, { token });
  }

  /** What was planned for a section on a day. */
  assignmentLessonList(request: LessonsRequest, bearer: string) {
    const address = this.url.getAssignmentLessonListUrl<Lessons>();
    return this.requests.post(address, request, { bearer });
  }

  createEmpAssignment(userId: string, assignment: NewAssignment, token: string) {
    const address = this.url.getCreateAssignmentUrl(userId);
    return this.requests.post(address, assignment, { token });
  }

  /** What was said about a student's work. */
  employeeAssignmentDetailsUrl(work: Work, bearer: string) {
    const address = this.url.getEmployeeAssignmentDetailsUrl<Comments>();
    return this.requests.post(address, work, { bearer });
  }

  /** `assignment_id` is that of the student's work, in spite of its name. */
  employeeEnterAssignmentMark(
    mark: { user_id: string; assignment_id: Id; mark: string },
    bearer: string,
  ) {
    const address = this.url.getEmployeeEnterassignmentMarkUrl();
    return this.requests.post(address, mark, { bearer });
  }

  assignmentPostComment(comment: Work & { comment: string }, bearer: string) {
    const address = this.url.getAssignmentPostCommentUrl();
    return this.requests.post(address, comment, { bearer });
  }

  assignmentDeleteComment(comment: { user_id: string; comment_id: Id }, bearer: string) {
    const address = this.url.getAssignmentDeleteCommentUrl();
    return this.requests.post(address, comment, { bearer });
  }

  /** Records the name of a file that the cloud store holds already. */
  assignmentFileUpload(file: Work & { stu_assignment_file: string }, bearer: string) {
    const address = this.url.getAssignmentFileUploadUrl();
    return this.requests.post(address, file, { bearer });
  }

  /** Hands it in, once its file is recorded. */
  assignmentSubmit(work: Work, bearer: string) {
    const address = this.url.getAssignmentSubmitUrl();
    return this.requests.post(address, work, { bearer });
  }
}
