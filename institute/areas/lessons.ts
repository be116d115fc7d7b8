/*
 * Offers a teacher type, class, subject and lesson one after the other, and adds, renames or
 * deletes lessons and topics. Reading and writing go to the one list from
 * institute.records(makeChapters), where a chapter holds its own topics, so changes are made in
 * place and a deleted lesson takes its topics along. An id of '0' asks for a new record, another
 * id renames an existing one.
 */
import { Refused, answers } from '../answers.ts';
import type { Section, Subject } from '../model/classes.ts';
import type { Institute } from '../model/institute.ts';
import type { Person } from '../model/people.ts';
import { byId, nameIn, nextId, some } from '../model/records.ts';
import { type Chapter, type Topic, chaptersOf, makeChapters } from '../model/syllabus.ts';

/**
 * The number sent out is the place plus 1, so electives are type 2, and subjectsOf tests for
 * exactly that '2'. Another order here would swap the two.
 */
const subjectTypes = ['Subjects for everybody', 'Electives'];

/** Teachers keep the lessons of their subjects, and the topics of each lesson. */
export default answers({
  getSubjectTypeUrl: () => ({
    data: subjectTypes.map((type_name, type_id) => ({ type_id: type_id + 1, type_name })),
  }),

  getBatchListUrl({ institute, user, fields }) {
    const courses = new Set(
      subjectsOf(institute, user, fields.subject_type_id).map(({ course }) => course),
    );
    return {
      data: some([...courses], 'You teach no subject of this type.').map(({ id, name }) => ({
        course_id: id,
        course_name: name,
      })),
    };
  },

  getSubjectListUrl({ institute, user, fields }) {
    const subjects = subjectsOf(institute, user, fields.subject_type_id).filter(
      ({ course }) => String(course.id) === fields.course_id,
    );
    return {
      data: some(subjects, 'You teach no such subject in this class.').map(({ id, name }) => ({
        subject_id: id,
        subject_name: name,
      })),
    };
  },

  getLessonListUrl: ({ institute, fields }) => ({
    data: [
      {
        lesson_list: lessonsOf(institute, fields.subject_id).map(({ id, name }) => ({
          id,
          lesson_name: name,
        })),
      },
    ],
  }),

  getCreateLessonUrl({ institute, fields }) {
    const name = nameIn(fields.lesson_name);
    const chapters = institute.records(makeChapters);
    if (fields.lesson_id !== '0') {
      findChapter(institute, fields.lesson_id).name = name;
      return { message: 'The lesson is renamed.' };
    }
    const subject = institute.subject(fields.subject_id);
    chapters.push({ id: nextId(chapters), name, subject, topics: [] });
    return { message: 'The lesson is added.' };
  },

  getDeleteLesssonUrl({ institute, fields }) {
    const chapters = institute.records(makeChapters);
    // The chapter comes from the same list, so indexOf finds it; with -1 splice would remove the
    // last chapter instead.
    chapters.splice(chapters.indexOf(findChapter(institute, fields.lesson_id)), 1);
    return { message: 'The lesson is deleted.' };
  },

  getTopicUrl: ({ institute, fields }) => ({
    data: lessonsOf(institute, fields.subject_id).map(({ id, name, topics }) => ({
      lesson_id: id,
      lesson_name: name,
      topic_list: topics.map(({ id, name }) => ({ topic_id: id, topic: name })),
    })),
  }),

  getCreateTopicUrl({ institute, fields }) {
    const name = nameIn(fields.topic_name);
    // A topic to be renamed is sought in this lesson only, so lesson_id has to fit topic_id.
    const { topics } = findChapter(institute, fields.lesson_id);
    if (fields.topic_id !== '0') {
      find(topics, fields.topic_id).name = name;
      return { message: 'The topic is renamed.' };
    }
    // Ids are drawn across the topics of all lessons because getDeleteTopicUrl gets a topic_id
    // alone. Numbered lesson by lesson, two topics could share an id and the wrong one might go.
    const all = institute.records(makeChapters).flatMap(({ topics }) => topics);
    topics.push({ id: nextId(all), name });
    return { message: 'The topic is added.' };
  },

  getDeleteTopicUrl({ institute, fields }) {
    const chapter = institute
      .records(makeChapters)
      .find(({ topics }) => topics.some(({ id }) => String(id) === fields.topic_id));
    if (!chapter) throw new Refused('This topic is gone already.');
    chapter.topics = chapter.topics.filter(({ id }) => String(id) !== fields.topic_id);
    return { message: 'The topic is deleted.' };
  },
});

/** What an employee teaches, or answers for as a class teacher. */
function subjectsOf(institute: Institute, user: Person, type: string): Subject[] {
  const employee = institute.employee(user.uniqueId);
  const taught = (section: Section) => institute.subjectsOf(employee, section);
  // A subject reached through two sections is kept once by the set. A type other than '2' yields
  // the subjects for everybody.
  return [...new Set(institute.sectionsOf(employee).flatMap(taught))]
    .filter(({ isElective }) => isElective === (type === '2'))
    .sort((one, other) => one.id - other.id);
}

const lessonsOf = (institute: Institute, subject: string) =>
  some(chaptersOf(institute, institute.subject(subject)), 'This subject has no lessons yet.');

const findChapter = (institute: Institute, id: string): Chapter =>
  find(institute.records(makeChapters), id);

/**
 * Generic, so that a search among chapters returns a chapter and one among topics a topic.
 */
const find = <Named extends Topic>(all: Named[], id: string) =>
  byId(all, id, 'Somebody has deleted it meanwhile.');
