import type { ApiResponse } from '../../core/requests';

type Id = string | number;

/** Which subjects are meant: each step narrows them down. */
export interface ClassesRequest {
  user_id: string;
  subject_type_id: string;
}

export interface SubjectsRequest extends ClassesRequest {
  course_id: string;
}

export interface LessonsRequest extends SubjectsRequest {
  subject_id: string;
}

export interface SubjectTypes extends ApiResponse {
  data?: { type_id: Id; type_name: string }[];
}

export interface TaughtClasses extends ApiResponse {
  data?: { course_id: Id; course_name: string }[];
}

export interface TaughtSubjects extends ApiResponse {
  data?: { subject_id: Id; subject_name: string }[];
}

/** Only the first entry counts. */
export interface SubjectLessons extends ApiResponse {
  data?: { lesson_list?: { id: Id; lesson_name: string }[] }[];
}

export interface SubjectTopics extends ApiResponse {
  data?: LessonWithTopics[];
}

export interface LessonWithTopics {
  lesson_id: Id;
  lesson_name: string;
  topic_list?: { topic_id: Id; topic: string }[];
}

/** `lesson_id` 0 makes a new one, any other renames that lesson. */
export interface LessonName extends LessonsRequest {
  lesson_name: string;
  lesson_id: Id;
}

/** `topic_id` 0 makes a new one, any other renames that topic. */
export interface TopicName {
  user_id: string;
  lesson_id: string;
  topic_name: string;
  topic_id: Id;
}
