import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { ClassSectionTree } from './complaint-provider';
import type {
  LessonChoices,
  LessonEntrySubmission,
  LessonPlan,
  LessonPlanQuery,
  LessonVideo,
  SubjectAssignments,
} from './planner/lesson-plan';
import type {
  ClassesRequest,
  LessonName,
  LessonsRequest,
  SubjectLessons,
  SubjectTopics,
  SubjectTypes,
  SubjectsRequest,
  TaughtClasses,
  TaughtSubjects,
  TopicName,
} from './planner/lessons';
import type { LessonComments, VideoLessonDay } from './planner/video-lessons';

type Id = string | number;

/** What a section will do in a subject within a week or a month. */
export interface PlannerEntry {
  id: Id;
  /** "1" for a week, "2" for a month. */
  type_id: Id;
  course_id: Id;
  course_name: string;
  batch_id: Id;
  batch_name: string;
  subject_id: Id;
  subject: string;
  teacher: string;
  content: string;
  worksheet: string;
  /** These four are "" where nothing of the kind is planned. */
  group_discussion: string;
  class_test: string;
  lab: string;
  project: string;
  /** "YYYY-MM-DD" */
  start_date: string;
  end_date: string;
}

export interface Planner extends ApiResponse {
  planner?: { weekly_planner?: PlannerEntry[]; monthly_planner?: PlannerEntry[] };
}

/** A plan as an employee writes it. */
export interface PlanDraft {
  type: string;
  class: string;
  section: string;
  content: string;
  worksheet: string;
  group_discussion: string;
  class_test: string;
  lab: string;
  project: string;
  subject: string;
  start_date: string;
  end_date: string;
  /** Only where the subject has electives. */
  elective_subject?: string;
  /** Always "". */
  teacher?: string;
}

export interface ElectiveSubjects extends ApiResponse {
  subjects?: Named[];
}

interface Named {
  id: Id;
  name: string;
}

/** What a class was taught in a period, or is to be taught. */
export interface LessonPlannerEntry {
  id: Id;
  course_id: Id;
  course: string;
  batch_id: Id;
  batch: string;
  subject_id: Id;
  subject: string;
  lesson: string;
  topics?: PlannedTopic[] | null;
  /** "YYYY-MM-DD" */
  date: string;
  /** "plan" or "complete" */
  plan_status: string;
}

export interface PlannedTopic {
  topic_id: Id;
  topic: string;
}

export interface LessonPlanner extends ApiResponse {
  lesson_planner?: LessonPlannerEntry[];
}

/** A field that the institute adds to its lesson plans. */
export interface LessonPlannerField {
  /** Code of the control. */
  type: Id;
  title: string;
  /** Under which the value is sent. */
  key: string;
  /** What it offers. Of a stored entry the first is the value that is stored. */
  data?: { value: string; selected?: string }[] | null;
}

export interface LessonPlannerView extends ApiResponse {
  lesson_planner?: LessonPlannerEntry | null;
  dynamic_field?: LessonPlannerField[];
}

export interface Electives extends ApiResponse {
  electiveList?: Named[];
}

export interface ClassTimings extends ApiResponse {
  class_timings?: Named[];
}

export interface TaughtLessons extends ApiResponse {
  lessons?: { lesson?: TaughtLesson[] };
}

export interface TaughtLesson {
  id: Id;
  /** Its name. */
  lesson: string;
  topics?: { id: Id; topic: string }[];
}

/** What a box sends is a boolean, what a list of boxes sends a list. */
export type FieldValue = string | boolean | readonly string[];

/** What can be changed of an entry. */
export interface LessonPlanUpdate {
  class_taken_date: string;
  class_timing_id: string;
  /** "0" planned, "1" completed */
  is_status: string;
  dynamic_data: readonly { key: string; value: FieldValue }[];
  topics: readonly { topic_id: string }[];
}

export interface LessonPlanDraft extends LessonPlanUpdate {
  course_id: string;
  batch_id: string;
  subject_id: string;
  lesson_id: string;
  /** "" for none. */
  elective_id: string;
}

/** Requests about plans, the lesson planner, lessons and topics, and the lessons' videos. */
@Service()
export class PlannerProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** A parent is asked for by two ids, whichever child is active; other roles have no plans. */
  getPlannerData(userType: string, guardianId: string, userId: string, token: string) {
    const address =
      userType === 'Parent'
        ? this.url.getParentPlannerUrl<Planner>(userId, guardianId)
        : userType === 'Employee'
          ? this.url.getEmpPlannerUrl<Planner>(userId)
          : this.url.mwplannerUrl<Planner>(userId);
    return this.requests.get(address, { token });
  }

  /** The classes, sections and subjects for which an employee can write plans. */
  getEmployeePlannerData(userId: string, token: string) {
    return this.requests.get(this.url.getEmpDropDownUrl<ClassSectionTree>(userId), { token });
  }

  getEmployeePlannerElective(userId: string, subjectId: Id, token: string) {
    const address = this.url.getPlannerElectiveSubjectUrl<ElectiveSubjects>(userId, subjectId);
    return this.requests.get(address, { token });
  }

  createPlanner(plan: PlanDraft, userId: string, token: string) {
    return this.requests.post(this.url.getCreatePlannerUrl(userId), plan, { token });
  }

  updatePlanner(plan: PlanDraft, userId: string, planId: Id, token: string) {
    const address = this.url.getUpdatePlannerUrl(userId, planId);
    return this.requests.post(address, plan, { token });
  }

  deletePlanner(userId: string, planId: Id, token: string) {
    const address = this.url.getDeletePlannerUrl(userId, planId);
    return this.requests.get(address, { token });
  }

  getEmployeeLessonPlannerData(userId: string, token: string) {
    return this.requests.get(this.url.getEmpLessonPlannerUrl<LessonPlanner>(userId), { token });
  }

  getEmployeeElectivePlannerData(userId: string, token: string) {
    return this.requests.get(this.url.getEmpElectivePlannerUrl<LessonPlanner>(userId), { token });
  }

  getEmployeeElective(userId: string, sectionId: Id, subjectId: Id, token: string) {
    const address = this.url.getEmpElectiveUrl<Electives>(userId, sectionId, subjectId);
    return this.requests.get(address, { token });
  }

  getEmployeeLesson(userId: string, classId: Id, subjectId: Id, token: string) {
    const address = this.url.getEmpLessonUrl<TaughtLessons>(userId, classId, subjectId);
    return this.requests.get(address, { token });
  }

  /** The institute's own fields, with what an entry has in them. An entry that is yet to be made is 0. */
  getEmployeeViewLessonPlanner(userId: string, entryId: Id, token: string) {
    const address = this.url.getViewLessonPlannerUrl<LessonPlannerView>(userId, entryId);
    return this.requests.get(address, { token });
  }

  /** The periods that a section has in a subject on a day. */
  getClassTimings(
    userId: string,
    sectionId: Id,
    subjectId: Id,
    body: { date: string },
    token: string,
  ) {
    const address = this.url.getEmpClassTimingsUrl<ClassTimings>(userId, sectionId, subjectId);
    return this.requests.post(address, body, { token });
  }

  createEmpLessonPlanner(userId: string, entry: LessonPlanDraft, token: string) {
    const address = this.url.createEmpLessonPlannerUrl(userId);
    return this.requests.post(address, entry, { token });
  }

  updateEmpLessonPlanner(userId: string, entryId: Id, entry: LessonPlanUpdate, token: string) {
    const address = this.url.getEmpEditUrl(userId, entryId);
    return this.requests.post(address, entry, { token });
  }

  /** Asks for the next status of an entry that is planned. */
  MarkLessonPlanner(userId: string, entryId: Id, token: string) {
    const address = this.url.getMarkStatusLessonPlannerUrl(userId, entryId);
    return this.requests.get(address, { token });
  }

  deleteLessonPlanner(userId: string, entryId: Id, token: string) {
    const address = this.url.getDeleteLessonPlannerUrl(userId, entryId);
    return this.requests.get(address, { token });
  }

  getSubjectType(userId: string, token: string) {
    return this.requests.get(this.url.getSubjectTypeUrl<SubjectTypes>(userId), { token });
  }

  /** The classes in which an employee teaches subjects of a type. */
  getBatchList(request: ClassesRequest, token: string) {
    return this.requests.post(this.url.getBatchListUrl<TaughtClasses>(), request, { token });
  }

  getSubjectList(request: SubjectsRequest, token: string) {
    return this.requests.post(this.url.getSubjectListUrl<TaughtSubjects>(), request, { token });
  }

  getLessonList(request: LessonsRequest, token: string) {
    return this.requests.post(this.url.getLessonListUrl<SubjectLessons>(), request, { token });
  }

  createLesson(lesson: LessonName, token: string) {
    return this.requests.post(this.url.getCreateLessonUrl(), lesson, { token });
  }

  deleteLesson(lesson: { user_id: string; lesson_id: Id }, token: string) {
    return this.requests.post(this.url.getDeleteLesssonUrl(), lesson, { token });
  }

  /** The lessons of a subject, with their topics. */
  getTopic(request: LessonsRequest, token: string) {
    return this.requests.post(this.url.getTopicUrl<SubjectTopics>(), request, { token });
  }

  createTopic(topic: TopicName, token: string) {
    return this.requests.post(this.url.getCreateTopicUrl(), topic, { token });
  }

  deleteTopic(topic: { user_id: string; topic_id: Id }, token: string) {
    return this.requests.post(this.url.getDeleteTopicUrl(), topic, { token });
  }

  /** What an employee teaches, and where. */
  getSubjectAssn(request: { user_id: string }, bearer: string) {
    return this.requests.post(this.url.getSubjectAssnUrl<SubjectAssignments>(), request, {
      bearer,
    });
  }

  getLessonPlan(query: LessonPlanQuery, bearer: string) {
    return this.requests.post(this.url.getLessonPlan<LessonPlan>(), query, { bearer });
  }

  /** The lessons that a period may be for. */
  getNewLessonList(request: { plan_id: Id }, bearer: string) {
    return this.requests.post(this.url.getLessonList<LessonChoices>(), request, { bearer });
  }

  getNewTopicList(request: { plan_id: Id; lesson_id: string }, bearer: string) {
    return this.requests.post(this.url.getTopicList<LessonChoices>(), request, { bearer });
  }

  /** Saves what is planned for a period. */
  getNewLesson(entry: LessonEntrySubmission, bearer: string) {
    return this.requests.post(this.url.getCreateNewLessonPlan(), entry, { bearer });
  }

  /** Saves what was taught in a period. */
  getNewActual(entry: LessonEntrySubmission, bearer: string) {
    return this.requests.post(this.url.getCreateActualLessonPlan(), entry, { bearer });
  }

  /** Records a lesson's video that the cloud store holds already. Students see it once published. */
  uploadVideo(video: LessonVideo, bearer: string) {
    return this.requests.post(this.url.liveStreamUpload(), video, { bearer });
  }

  publishTime(lesson: { user_id: string; lesson_id: Id }, bearer: string) {
    return this.requests.post(this.url.publishTime(), lesson, { bearer });
  }

  /** A student's lessons of a day; `subject_id` "" stands for all subjects. */
  getLiveStream(request: { user_id: string; date: string; subject_id: string }, bearer: string) {
    return this.requests.post(this.url.getLiveStram<VideoLessonDay>(), request, { bearer });
  }

  getComments(request: { user_id: string }, bearer: string) {
    return this.requests.post(this.url.getComments<LessonComments>(), request, { bearer });
  }

  postComment(comment: { user_id: string; lesson_id: Id; comment: string }, bearer: string) {
    return this.requests.post(this.url.postComment(), comment, { bearer });
  }
}
