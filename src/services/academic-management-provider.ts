import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

type Id = string | number;

/** The institute's classes with their sections. */
export interface AcademicStructure extends ApiResponse {
  total_count?: { total_courses?: Id; total_batches?: Id; total_subjects?: Id };
  course_list?: AcademicClass[];
}

export interface AcademicClass {
  course_id: Id;
  course_name: string;
  batch_list?: AcademicSection[];
}

export interface AcademicSection {
  batch_id: Id;
  batch_name: string;
  /** The class teacher's name. */
  staff_name?: string;
  active_student_count?: Id;
  /** Its academic period, as the server writes it. */
  start_date?: string;
  end_date?: string;
}

export interface TeacherList extends ApiResponse {
  employee_list?: { employee_id: Id; employee_name: string }[];
}

export interface SubjectTypes extends ApiResponse {
  subject_types?: { id: Id; name: string }[];
}

/** What is taught in a section; the server writes the headings of some columns. */
export interface SubjectListReply extends ApiResponse {
  /** "Yes" where subjects are divided into groups, and where these are shown. */
  show_group_column?: string;
  show_group_subject?: string;
  subject_details_list?: AcademicSubject[];
  employee_header?: string;
  credit_hrs_header?: string;
  max_weekly_classes_header?: string;
}

export interface AcademicSubject {
  subject_id: Id;
  subject_name: string;
  /** Name of its type. */
  type: string;
  /** The teachers. */
  employee_name?: { name: string }[];
  credit_hrs?: Id;
  max_weekly_classes?: Id;
  /** "Yes" or "No" */
  schedule_exams?: string;
}

export interface StudentElectives extends ApiResponse {
  student_electives_array?: StudentElective[];
}

/** An elective that a student takes. */
export interface StudentElective {
  student_elective_id: Id;
  student_name: string;
  admission_no: Id;
  elective_subject: string;
  elective_group_name: string;
  employee_name?: { name: string }[];
  elective_id: Id;
  elective_group_id: Id;
}

export interface ElectiveSubjects extends ApiResponse {
  electives_list?: ElectiveSubject[];
}

export interface ElectiveSubject {
  id: Id;
  name: string;
  code: string;
  elective_group_id: Id;
}

export interface ElectiveGroups extends ApiResponse {
  elective_groups_list?: ElectiveGroup[];
}

export interface ElectiveGroup {
  id: Id;
  name: string;
  code: string;
  max_weekly_classes?: Id;
  credit_hrs?: Id;
}

/** Subjects that are divided, with their groups. */
export interface GroupedSubjects extends ApiResponse {
  group_subject_header?: string;
  group_subject_entries_header?: string;
  group_subjects?: { subject_name: string; group_names?: { group_name: string }[] }[];
}

/** Who is in which group of a subject. */
export interface SubjectGroupStudents extends ApiResponse {
  /** Heading of the teachers. */
  employee_name_header?: string;
  subject_group_students?: {
    admission_no: Id;
    student_name: string;
    subject_name: string;
    group_name: string;
    employee_list?: (string | { name: string })[];
  }[];
}

/** Without an id it is a new class. */
export interface ClassRequest {
  user_id: string;
  course_id?: Id;
  course_name: string;
}

export interface SectionRequest {
  user_id: string;
  course_id: Id;
  batch_name: string;
  /** The class teacher, or "". */
  employee_id: Id;
  /** "1": set up like the section named below. */
  is_duplicate?: '1' | '';
  /** What is taken over: "1" all, "2" the subjects, "3" the electives. */
  duplicate_options?: string;
  all_batch_ids?: string;
  /** The section that is changed. */
  batch_id?: Id;
}

export interface SubjectRequest {
  user_id: string;
  course_id: Id;
  subject_name: string;
  type_id: Id;
  credit_hrs: string;
  max_weekly_classes: string;
  /** "1" yes, "0" no, or not answered. */
  apply_to_all: string;
  /** The same for a new subject; for one that is changed the other way round. */
  schedule_exam: string;
  /** "0": a new subject of the whole class. "1": of one section, or a change. */
  type: '0' | '1';
  batch_id: Id;
  subject_id: Id;
}

/** 0 as its own id stands for a new one. */
export interface ElectiveSubjectRequest {
  user_id: string;
  elective_group_id: Id;
  batch_id: Id;
  name: string;
  code: string;
  elective_id: Id;
}

/** 0 as its own id stands for a new one. */
export interface ElectiveGroupRequest {
  user_id: string;
  batch_id: Id;
  name: string;
  code: string;
  max_weekly_classes: string;
  credit_hrs: string;
  elective_group_id: Id;
}

/** Requests about classes, sections, subjects and electives, as administrators keep them. */
@Service()
export class AcademicManagementProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getAcademicManagement(userId: string, token: string) {
    const address = this.url.getAcademicManagementUrl<AcademicStructure>(userId);
    return this.requests.get(address, { token });
  }

  /** Who can be in charge of a section. */
  getAcademicManagementEmployeeList(userId: string, token: string) {
    return this.requests.get(this.url.getEmployeeListUrl<TeacherList>(userId), { token });
  }

  getAcademicManagementSubjectTypes(userId: string, token: string) {
    return this.requests.get(this.url.getSubjectTypesUrl<SubjectTypes>(userId), { token });
  }

  getAcademicManagementSubjectList(userId: string, batchId: Id, token: string) {
    const address = this.url.getsubjectListUrl<SubjectListReply>(userId, batchId);
    return this.requests.get(address, { token });
  }

  getElectiveSubjectList(userId: string, batchId: Id, token: string) {
    const address = this.url.getEleciveSubListUrl<ElectiveSubjects>(userId, batchId);
    return this.requests.get(address, { token });
  }

  getElectiveGroupList(userId: string, batchId: Id, token: string) {
    const address = this.url.getEleciveListGroupUrl<ElectiveGroups>(userId, batchId);
    return this.requests.get(address, { token });
  }

  /** Which student takes which elective. */
  getElectiveAsigneesList(userId: string, batchId: Id, token: string) {
    const address = this.url.activeStudentsUrl<StudentElectives>(userId, batchId);
    return this.requests.get(address, { token });
  }

  Groupsubject(section: { user_id: string; batch_id: Id }, token: string) {
    const options = { token, bearer: token };
    return this.requests.post(this.url.getgroupsubject<GroupedSubjects>(), section, options);
  }

  Groupsubjectstudent(section: { user_id: string; batch_id: Id }, token: string) {
    const options = { token, bearer: token };
    return this.requests.post(this.url.getsubgroupstu<SubjectGroupStudents>(), section, options);
  }

  /** Creates a class, or gives it another name. */
  updateAcademicManagementClass(course: ClassRequest, token: string) {
    return this.requests.post(this.url.updateClassUrl(), course, { token });
  }

  deleteAcademicManagement(course: { user_id: string; course_id: Id }, token: string) {
    return this.requests.post(this.url.deleteClassUrl(), course, { token });
  }

  /** Creates a section, or changes one. */
  createSection(section: SectionRequest, token: string) {
    return this.requests.post(this.url.createSectionUrl(), section, { token });
  }

  deleteSection(section: { user_id: string; batch_id: Id }, token: string) {
    return this.requests.post(this.url.deleteSectionUrl(), section, { token });
  }

  /** Creates a subject, or changes one. */
  createSubject(subject: SubjectRequest, token: string) {
    return this.requests.post(this.url.createSubjectUrl(), subject, { token });
  }

  deleteSubjectBatchWise(subject: { user_id: string; subject_id: Id }, token: string) {
    return this.requests.post(this.url.deletesubjectUrl(), subject, { token });
  }

  createOrUpdateElecGroupSubject(elective: ElectiveSubjectRequest, token: string) {
    return this.requests.post(this.url.createEleciveSubjectUrl(), elective, { token });
  }

  createOrUpdateElecGroup(group: ElectiveGroupRequest, token: string) {
    return this.requests.post(this.url.createEleciveGroupUrl(), group, { token });
  }

  deleteEleciveSubject(elective: { user_id: string; elective_id: Id }, token: string) {
    return this.requests.post(this.url.deleteEleciveSubjectUrl(), elective, { token });
  }

  deleteEleciveGroup(group: { user_id: string; elective_group_id: Id }, token: string) {
    return this.requests.post(this.url.deleteEleciveGroupUrl(), group, { token });
  }

  /** The student takes the elective no longer. */
  unAssignElective(choice: { user_id: string; student_elective_id: Id }, token: string) {
    const address = this.url.unAssignEleciveSubListUrl();
    return this.requests.post(address, choice, { token });
  }
}
