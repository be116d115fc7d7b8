import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

type Id = string | number;
/** Exactly "Yes" means yes. */
type Flag = string;

/** A year's exams by term, in the order in which they are shown. */
export interface ExamGroups extends ApiResponse {
  exam_groups?: ExamTerm[];
}

export interface ExamTerm {
  term_name: string;
  /** These two only for students and parents. */
  term_id?: Id;
  result_published?: Flag;
  list?: ExamGroup[] | null;
}

/** An exam, such as a unit test, of one section. */
export interface ExamGroup {
  id: Id;
  name: string;
  exam_weightage?: Id | null;
  batch_id: Id;
  board_id: Id;
  scheduled?: Flag;
  result_published?: Flag;
  data?: SubjectType[] | null;
}

/** Some of an exam's subjects, all marked alike. */
export interface SubjectType {
  /** "Academic", "Non-academic" or another. */
  subject_type: string;
  exam_type: string;
  /** The rest only for employees. */
  subject_type_id?: Id;
  exam_type_id?: Id;
  /** "Text": typed; "Dropdown": chosen from a list; anything else: chosen by picture. */
  mark_entry_type?: string;
  mark_entry_options?: MarkOption[];
}

export interface MarkOption {
  /** What is sent as the mark. */
  id: Id;
  value: string;
  /** Address of its picture. */
  name: string;
}

export interface ScheduleQuery {
  user_id: string;
  exam_group_id: Id;
  /** 1 for "Academic", 2 for "Non-academic", else the subject type's name. */
  type: Id;
}

/** When a subject is written, and what there is to reach. */
export interface ScheduledSubject {
  subject: string;
  maximum_mark: Id;
  minimum_mark: Id;
  /** null as long as it is not set. */
  start_time: string | null;
  end_time: string | null;
}

export interface ExamSchedule extends ApiResponse {
  schedule?: ScheduledSubject[];
  /** Only for employees. */
  exam_group_list?: { teacher: string };
}

/** Marks by type of exam, type of subject, and subject with its parts. */
export interface MarkList extends ApiResponse {
  mark_list?: ExamTypeMarks[];
  /** A parent's reply calls it so. */
  parent_mark_list?: ExamTypeMarks[];
}

export interface ExamTypeMarks {
  examtype: string;
  newData: { subject_type: string; data: SubjectMarks[] }[];
}

export interface SubjectMarks {
  subject: string;
  /** How it is marked, such as "Individual Entry". */
  type?: string;
  data: { subject_name: string; mark: Id | null }[];
}

/** The sections that an employee is in charge of, and those in which they teach. */
export interface EmployeeExams extends ApiResponse {
  class_teacher?: ExamSection[];
  course?: ExamSection[];
}

export interface ExamSection {
  class: string;
  batch: string;
  board: string;
  batch_id: Id;
}

/** What an employee may do with an exam, and what there is to mark. */
export interface ManagedExam extends ApiResponse {
  /** Whether students see its dates, and its results. */
  exam_scheduled?: Flag;
  result_published?: Flag;
  permissions?: {
    publish_date?: Flag;
    publish_result?: Flag;
    /** Publishing is for chosen students, not for all at once. */
    publish_date_and_result_studentwise?: Flag;
  };
  Exam?: ExamType[];
}

export interface ExamType {
  type_name: string;
  exam_group_access_id: Id;
  /** "" when none of its subjects is divided. */
  group_name?: string;
  details: ExamSubjectGroup[];
}

/** The parts of one subject; without a name, subjects that have none. */
export interface ExamSubjectGroup {
  group_name: string;
  group_id: Id;
  /** 1: each part has a mark; 0: one mark for all. */
  entries_id: Id;
  exam_schedule: Flag;
  subject_name: { subject: string; id: Id; exam_schedule: Flag }[];
}

export interface EnteredScores extends ApiResponse {
  maximum_marks?: Id;
  permissions?: { exam_clear_score?: Flag };
  entered_scores?: EnteredScore[];
}

export interface EnteredScore {
  admission_number: string;
  student_name: string;
  student_master_id: Id;
  /** "" or null as long as there is none. */
  marks: Id | null;
  /** "No": takes a mark; "Yes": the student is disabled for it. */
  locked: Flag;
  /** "Yes": can't be typed into. */
  is_locked: Flag;
}

export interface ScoreSubmission {
  user_id: string;
  /** Ids of the subject type and the exam type; left out where the exam has none. */
  type?: Id;
  exam_group_access_id: Id;
  batch_id: Id;
  exam_type?: Id;
  /** Of the subject, or of the group that has one mark. */
  subject_id: Id;
  result: readonly ScoreEntry[];
}

export interface ScoreEntry {
  student_id: Id;
  mark: Id;
  /** Always 0: nobody is marked absent here. */
  absent: 0;
}

/** Each of the two times is a day, "YYYY-MM-DD", or what the server had; else "". */
export interface ScheduleForm {
  maximum_marks: string;
  minimum_marks: string;
  start_time: string;
  end_time: string;
}

export interface ReportCards extends ApiResponse {
  student_details?: { student_id: Id; admission_number: string; student_name: string }[];
  individual_exam_report?: { group_id: Id; group_name: string; term_name: string }[];
  termwise_exam_report?: { term_id: Id; term_name: string; board_id: Id }[];
}

/** What an employee publishes, or takes back. */
export type Publication = 'publishDate' | 'unpublishDate' | 'publishResult' | 'unpublishResult';

/** Lists of students are their ids joined by ",". What is not concerned stays "". */
export interface StudentwisePublication {
  user_id: string;
  exam_group_id: Id;
  student_id_date_publish: string;
  student_id_result_publish: string;
  date_published: '' | '0' | '1';
  result_published: '' | '0' | '1';
}

export interface PublicationStudents extends ApiResponse {
  date_published_student_ids?: { student_id: Id; student_name: string }[];
}

export interface MarkEntrySwitch {
  user_id: string;
  exam_group_id: Id;
  /** Their ids joined by ",". */
  student_id: string;
  /** "1" disables them. */
  status: '0' | '1';
}

export interface MarkEntryStudents extends ApiResponse {
  enabled_marks_entry_student_list?: { id: Id; student_name: string }[];
  disabled_marks_entry_student_list?: { id: Id; student_name: string }[];
}

/** Requests about exams and marks. */
@Service()
export class ExamProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getParentExamSchedule(query: ScheduleQuery, token: string) {
    const address = this.url.getParentExamScheduleUrl<ExamSchedule>();
    return this.requests.post(address, query, { token });
  }

  getParentExamMarklist(userId: string, studentId: string, examId: Id, token: string) {
    const address = this.url.getParentExamMarklistUrl<MarkList>(userId, studentId, examId);
    return this.requests.get(address, { token });
  }

  getExamSchedule(query: ScheduleQuery, token: string) {
    const address = this.url.getExamScheduleUrl<ExamSchedule>();
    return this.requests.post(address, query, { token });
  }

  getExamMarklist(userId: string, examId: Id, token: string) {
    const address = this.url.getExamMarklistUrl<MarkList>(userId, examId);
    return this.requests.get(address, { token });
  }

  getEmpExam(userId: string, token: string) {
    return this.requests.get(this.url.getEmpExamtUrl<EmployeeExams>(userId), { token });
  }

  getExamData(year: { academic_year_id: string }, userId: string, token: string) {
    const address = this.url.getExamDetailsUrl<ExamGroups>(userId);
    return this.requests.post(address, year, { token });
  }

  getParentExamData(
    year: { academic_year_id: string },
    userId: string,
    studentId: string,
    token: string,
  ) {
    const address = this.url.getParentExamGroupssUrl<ExamGroups>(userId, studentId);
    return this.requests.post(address, year, { token });
  }

  getEmpExamDetails(userId: string, batchId: Id, token: string) {
    const address = this.url.getEmpExamDetailsUrl<ExamGroups>(userId, batchId);
    return this.requests.get(address, { token });
  }

  getEmpManageExam(
    userId: string,
    batchId: Id,
    examId: Id,
    subjectTypeId: Id,
    examTypeId: Id,
    token: string,
  ) {
    const ids = [userId, batchId, examId, subjectTypeId, examTypeId] as const;
    return this.requests.get(this.url.getEmpManageExamUrl<ManagedExam>(...ids), { token });
  }

  getEmpExamScheduleDetails(userId: string, batchId: Id, examId: Id, token: string) {
    const address = this.url.getEmpExamScheduleUrl<ExamSchedule>(userId, batchId, examId);
    return this.requests.get(address, { token });
  }

  getEmpExamEnteredScore(
    userId: string,
    subjectId: Id,
    batchId: Id,
    examId: Id,
    groupId: Id,
    token: string,
  ) {
    const ids = [userId, subjectId, batchId, examId, groupId] as const;
    return this.requests.get(this.url.getEmpExamEnteredScoreUrl<EnteredScores>(...ids), { token });
  }

  getEmpExamSchedulingExam(
    userId: string,
    subjectId: Id,
    examId: Id,
    groupId: Id,
    schedule: ScheduleForm,
    token: string,
  ) {
    const address = this.url.getEmpExamSchedulePostUrl(userId, subjectId, examId, groupId);
    return this.requests.post(address, schedule, { token });
  }

  getEmpExamEnterScores(submission: ScoreSubmission, token: string) {
    const address = this.url.getEmpExamEnterScoreUrl();
    return this.requests.post(address, submission, { token });
  }

  getExamReport(batchId: Id, userId: string, token: string) {
    const address = this.url.getGenerateReportUrl<ReportCards>(userId, batchId);
    return this.requests.get(address, { token });
  }

  publishStudentwise(publication: StudentwisePublication, token: string) {
    const address = this.url.individualPublishUrl();
    return this.requests.post(address, publication, { token });
  }

  enableOrDisableStudens(change: MarkEntrySwitch, token: string) {
    const address = this.url.EnableOrDisableUrl();
    return this.requests.post(address, change, { token });
  }

  /** Those for whom something can be published. */
  getStudentList(userId: string, examId: Id, token: string) {
    const address = this.url.studentListUrl<PublicationStudents>(userId, examId);
    return this.requests.get(address, { token });
  }

  getMarkEnableOrDisableStudentList(userId: string, examId: Id, token: string) {
    const address = this.url.markEnableOrDisableStudentsUrl<MarkEntryStudents>(userId, examId);
    return this.requests.get(address, { token });
  }
}
