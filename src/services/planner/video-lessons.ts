import type { ApiResponse } from '../../core/requests';

type Id = string | number;

/** What a student's class is taught on a day. */
export interface VideoLessonDay extends ApiResponse {
  /** "YYYY-MM-DD" */
  date?: string;
  /** Name of the weekday. */
  day?: string;
  /** Only the first entry counts. */
  student_details_list?: VideoLessonClass[];
}

export interface VideoLessonClass {
  course_id: Id;
  course_name: string;
  batch_id: Id;
  batch_name: string;
  /** The class's one stream, for all lessons of the day. */
  channel_link: string | null;
  subject_list?: VideoLessonSubject[];
}

export interface VideoLessonSubject {
  id: Id;
  subject_name: string;
  timetable_list?: VideoLessonPeriod[];
}

/** Several teachers may share a period, with an entry each. */
export interface VideoLessonPeriod {
  class_timing_id: Id;
  employee_id: Id;
  employee_name: string;
  /** Its number, start and end, for the user to read. */
  period_time: string;
  lessons?: VideoLesson[];
}

export interface VideoLesson {
  lesson_id: Id;
  lesson_name: string;
  sub_topics: string;
  topics?: { topic_id: Id; topic_name: string }[];
}

export interface LessonComments extends ApiResponse {
  comments?: { lesson_id: Id; comment: string }[];
}
