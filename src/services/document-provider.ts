import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests, formOf } from '../core/requests';
import type { UserType } from '../core/session';
import { UrlProvider } from '../core/url-provider';

type Id = string | number;

/** A document, or a piece of study material, as every list has it. */
export interface DocumentRecord {
  title: string;
  /** Name of its file. */
  file: string;
  file_link: string | null;
  class?: string;
  section?: string;
  /** "-" for one that belongs to no subject. */
  subject_name?: string;
}

/** As students and parents get it. */
export interface PublishedDocument extends DocumentRecord {
  postedby: string;
  date: string;
}

/** As employees get it. */
export interface EmployeeDocument extends DocumentRecord {
  id: Id;
  /** "yes": the signed-in employee has posted it. "no": somebody else has. */
  self: string;
  doc_category: string;
  doc_category_id: Id;
  class_id: Id;
  section_id: Id;
  /** The user types that it is meant for, as a text. */
  placeholder: string;
  academic_year: string;
  posted_by: string;
  /** Name of its lesson plan. */
  lesson?: string;
}

/** The field's spelling is the server's. */
export interface PublishedDocuments extends ApiResponse {
  documnetList?: PublishedDocument[];
}

export interface EmployeeDocuments extends ApiResponse {
  document_list?: EmployeeDocument[];
}

/** The list of employees is the first, that of everybody else the second. */
export interface StudyMaterial extends ApiResponse {
  document_list?: EmployeeDocument[];
  documnetList?: DocumentRecord[];
}

export interface DocumentClasses extends ApiResponse {
  /** `class` is the name, `batch` has the sections. */
  course?: { id: Id; class: string; batch?: { id: Id; name: string }[] }[];
}

export interface DocumentReaders extends ApiResponse {
  /** The name is also what is sent back. */
  user_type?: { item_name: string }[];
}

export interface DocumentCategories extends ApiResponse {
  document_category?: { id: Id; category: string }[];
}

export interface ParentDocumentCategories extends ApiResponse {
  document_category?: { category_id: Id; category_name: string }[];
}

export interface MaterialTypes extends ApiResponse {
  /** "1": general. "2": for a subject. "3": for a period of the timetable. */
  selection_types?: { selection_type_id: Id; selection_type: string }[];
}

export interface MaterialSubjectsRequest {
  user_id: string;
  /** "YYYY-MM-DD", or "" for any day. */
  scheduled_date: string;
  batch_id: string;
}

export interface MaterialSubjects extends ApiResponse {
  subjects_list?: { subject_id: Id; subject_name: string }[];
  timetable_entry_list?: { timetable_id: Id; name: string }[];
}

export interface MaterialLessonsRequest extends MaterialSubjectsRequest {
  timetable_id: string;
}

export interface MaterialLessons extends ApiResponse {
  lessons_list?: { lesson_id: Id; lesson_name: string }[];
}

/** A new document. Its type tells which of the fields are filled; the others are "". */
export interface NewDocument {
  course: string;
  schedule_date: string;
  subject_id: string;
  lesson_plan_id: string;
  timetable: string;
  batch: string;
  type: '';
  selection_type: string;
  /** The user types that it is meant for. */
  placeholder: readonly string[];
  title: string;
  category: string;
  /** Of a file that the cloud store holds already. */
  file_name: string;
}

export interface ChangedDocument {
  /** "" where the file stays. */
  file_name: string;
  category: string;
  placeholder: string;
  course: string;
  batch: string;
  title: string;
}

/** What a parent sends in for a child. Both names are those of the file. */
export interface ChildDocument {
  category_id: string;
  document_details: string;
  documents: string;
  documents_name: string;
}

/** Requests about documents and study material. */
@Service()
export class DocumentProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  getDocumentData(studentId: string, token: string) {
    return this.requests.get(this.url.getDocumentUrl<PublishedDocuments>(studentId), { token });
  }

  getEmpDocument(userId: string, token: string) {
    return this.requests.get(this.url.getEmpDocumentUrl<EmployeeDocuments>(userId), { token });
  }

  deleteFile(userId: string, documentId: Id, token: string) {
    const address = this.url.getEmployeeDeleteDocumentUrl(userId, documentId);
    return this.requests.get(address, { token });
  }

  getEmpDocumentClass(userId: string, token: string) {
    return this.requests.get(this.url.getEmpDoumentClassUrl<DocumentClasses>(userId), { token });
  }

  getEmpDocumentUser(userId: string, token: string) {
    const address = this.url.getEmpDocumentUserTypeUrl<DocumentReaders>(userId);
    return this.requests.get(address, { token });
  }

  getEmpDocumentCategory(userId: string, token: string) {
    const address = this.url.getEmpDocumentCategoryUrl<DocumentCategories>(userId);
    return this.requests.get(address, { token });
  }

  getParentDocumentCategory(userId: string, token: string) {
    const address = this.url.getParentDocumentCategoryUrl<ParentDocumentCategories>(userId);
    return this.requests.get(address, { token });
  }

  /** Students find it among their documents. */
  getStudyMaterialList(userId: string, token: string, userType: UserType) {
    const address =
      userType === 'Employee'
        ? this.url.getStudyMaterialUrl<StudyMaterial>(userId)
        : this.url.getDocumentUrl<StudyMaterial>(userId);
    return this.requests.get(address, { token });
  }

  filePostData(document: NewDocument, userId: string, token: string) {
    const address = this.url.getCreateDocumentUrl(userId);
    return this.requests.post(address, document, { token, headers: json });
  }

  fileUpData(
    { file_name, category, placeholder, course, batch, title }: ChangedDocument,
    userId: string,
    documentId: Id,
    token: string,
  ) {
    const form = formOf({ file_name, category, placeholder, course, batch, title });
    const address = this.url.getUpdateDocumentUrl(userId, documentId);
    return this.requests.post(address, form, { token, headers: json });
  }

  parentUpload(document: ChildDocument, userId: string, studentId: string, token: string) {
    const address = this.url.getParentUploadDocumentUrl(userId, studentId);
    return this.requests.post(address, document, { token, headers: json });
  }

  studyMaterialSectionType(userId: string, token: string) {
    const address = this.url.getStudyMaterialSelectionTypeUrl<MaterialTypes>();
    return this.requests.postText(address, userId, { token });
  }

  getSubjectList(request: MaterialSubjectsRequest, token: string) {
    const address = this.url.studyMaterialSubjectsUrl<MaterialSubjects>();
    return this.requests.post(address, request, { token });
  }

  getLessonList(request: MaterialLessonsRequest, token: string) {
    return this.requests.post(this.url.lessonListUrl<MaterialLessons>(), request, { token });
  }
}

const json = { Accept: 'application/json' };
