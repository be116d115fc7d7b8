import type { ApiResponse } from '../../core/requests';

type Id = string | number;

/** A subject that an employee teaches in a section. */
export interface SubjectAssignment {
  subject: string;
  /** Names of the class and the section. */
  class: string;
  batch: string;
  class_id: Id;
  batch_id: Id;
  subject_id: Id;
}

export interface SubjectAssignments extends ApiResponse {
  data?: SubjectAssignment[];
}

export interface LessonPlanQuery {
  user_id: string;
  course_id: Id;
  batch_id: Id;
  subject_id: Id;
  /** "YYYY-MM-DD" */
  start: string;
  end: string;
}

/** One period of a day, with what is planned for it and what was taught. */
export interface LessonPlanRow {
  date: string;
  time: { name: string; start_time: string; end_time: string };
  /** "true" once there is a plan, or once it is told what was taught. */
  plan?: string;
  actual?: string;
  data?: LessonPlanEntry[];
  plan_id: Id;
  /** Only the first list counts. */
  category?: LessonCategory[][] | null;
}

export interface LessonPlanEntry {
  /** What the entry is, as in "Planned". */
  key: string;
  lesson: string;
  sub_topic: string;
  topic?: string[];
  /** By which the lesson's video is recorded. */
  lesson_id?: Id;
}

export interface LessonCategory {
  id: Id;
  category: string;
}

export interface LessonPlan extends ApiResponse {
  data?: LessonPlanRow[];
}

/** Lessons, or the topics of one: `lesson` is the name of either. */
export interface LessonChoices extends ApiResponse {
  data?: { id: Id; lesson: string }[];
}

/** What is planned for a period, or was taught in it. */
export interface LessonEntrySubmission {
  user_id: string;
  plan_id: Id;
  lesson_id: string;
  topic_id: readonly string[];
  remarks: string;
  /** 0 for none. */
  category: Id;
  sub_topic: string;
}

export interface LessonVideo {
  user_id: string;
  lesson_id: Id;
  /** In the cloud store. */
  filename: string;
}
