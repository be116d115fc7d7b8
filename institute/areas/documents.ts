/*
 * Shares documents and study material with the people of a section, and takes in what parents send
 * about a child. Shared documents live in one list of the institute's records: creating adds to it
 * and tells the readers, while changing and deleting must pass ownDocument, which admits only the
 * uploader. The handlers for classes, categories, subjects and lessons supply the choices for the
 * upload form, and their ids come back in later requests. What parents send goes into a separate
 * list, with a time of approval.
 */
import type { ChildDocument, NewDocument } from '../../src/services/document-provider.ts';
import { type Call, Refused, answers } from '../answers.ts';
import { asTaught } from '../model/classes.ts';
import { day, weekday } from '../model/dates.ts';
import { type DocumentCategory, categoriesFor } from '../model/document-categories.ts';
import { approvedSoon, makePersonDocuments } from '../model/documents.ts';
import { fileAddress } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import { notify, notifyGuardians } from '../model/notifications.ts';
import type { Person } from '../model/people.ts';
import { byId, nextId, some } from '../model/records.ts';
import {
  type Reader,
  type SharedDocument,
  makeSharedDocuments,
  readers,
} from '../model/shared-documents.ts';
import { chaptersOf } from '../model/syllabus.ts';
import type { Lesson } from '../model/timetable.ts';
import { peopleOf } from './section-people.ts';

/** Documents and study material, and what parents send in. */
export default answers({
  getDocumentUrl({ institute, user, ids }) {
    const { section } = institute.student(ids.student);
    // Every role other than Parent reads as a student. A document shared with 'Parents' alone is
    // therefore left out when the student asks.
    const reader = user.role === 'Parent' ? 'Parents' : 'Students';
    const documents = institute
      .records(makeSharedDocuments)
      .filter((document) => document.section === section && document.readers.includes(reader));
    return {
      documnetList: some(documents).map((document) => ({
        ...describe(document),
        postedby: document.by.fullName,
        date: document.date,
      })),
    };
  },

  getEmpDocumentUrl: listForEmployee,
  getStudyMaterialUrl: listForEmployee,

  getEmployeeDeleteDocumentUrl({ institute, user, ids }) {
    const documents = institute.records(makeSharedDocuments);
    // ownDocument throws for an unknown or somebody else's document before splice runs. It
    // searches the same list, so indexOf finds its result; a -1 would make splice remove the last
    // document.
    documents.splice(documents.indexOf(ownDocument(institute, user, ids.document)), 1);
    return { message: 'The document is deleted.' };
  },

  getEmpDoumentClassUrl({ institute, user }) {
    const taught = some(institute.sectionsOf(institute.employee(user.uniqueId)));
    // The Set keeps one entry for each course however many of its sections are taught. Somebody
    // teaching two sections of one course and one of another gets two courses, with two sections
    // and one below them.
    const courses = [...new Set(taught.map(({ course }) => course))];
    return {
      course: courses.map((course) => ({
        id: course.id,
        class: course.name,
        batch: taught
          .filter((section) => section.course === course)
          .map(({ id, name }) => ({ id, name })),
      })),
    };
  },

  getEmpDocumentUserTypeUrl: () => ({
    user_type: readers.map((item_name) => ({ item_name })),
  }),

  // 'E' selects the categories for what employees share, and placeOf searches the same group. 'S',
  // used for parents, is the group getParentUploadDocumentUrl searches. An id from one list is
  // looked up only in its own group.
  getEmpDocumentCategoryUrl: ({ institute }) => ({
    document_category: some(categoriesFor(institute, 'E')).map(({ id, name }) => ({
      id,
      category: name,
    })),
  }),

  getParentDocumentCategoryUrl: ({ institute }) => ({
    document_category: some(categoriesFor(institute, 'S')).map(({ id, name }) => ({
      category_id: id,
      category_name: name,
    })),
  }),

  /** The body is the bare user id. */
  getStudyMaterialSelectionTypeUrl({ institute, body }) {
    institute.employee(body as string);
    // The ids are the position plus one, as strings: 'General' is '1' and 'For a lesson' is '3'.
    // Reordering the names changes their ids.
    return {
      selection_types: ['General', 'For a subject', 'For a lesson'].map((name, index) => ({
        selection_type_id: String(index + 1),
        selection_type: name,
      })),
    };
  },

  studyMaterialSubjectsUrl({ institute, user, fields }) {
    // Without a batch_id the section is not looked up at all, and the lessons of all sections the
    // user teaches remain.
    const lessons = lessonsOf(institute, user).filter(
      ({ section }) => !fields.batch_id || section === institute.section(fields.batch_id),
    );
    const date = fields.scheduled_date;
    // Without a date no lesson matches and the timetable list is empty, while the subjects are
    // still listed. The Map below keeps one lesson for each subject, the last one found, and that
    // lesson's section decides the name shown.
    const then = lessons.filter((lesson) => date && lesson.weekday === weekday(date));
    // What is taught there does not depend on the day.
    return {
      subjects_list: some([...new Map(lessons.map((lesson) => [lesson.subject, lesson]))]).map(
        ([{ id }, lesson]) => ({ subject_id: id, subject_name: asTaught(lesson).name }),
      ),
      timetable_entry_list: then.map((lesson) => ({
        timetable_id: idOf(lesson),
        name: `${lesson.timing.name}, ${asTaught(lesson).name}`,
      })),
    };
  },

  lessonListUrl({ institute, user, fields }) {
    // The id is not stored anywhere: it is built again for each of the user's own lessons and
    // compared. Another teacher's lesson is therefore not found.
    const lesson = lessonsOf(institute, user).find((one) => idOf(one) === fields.timetable_id);
    if (!lesson) throw new Refused('There is no such lesson.');
    return {
      lessons_list: chaptersOf(institute, lesson.subject).map(({ id, name }) => ({
        lesson_id: id,
        lesson_name: name,
      })),
    };
  },

  getCreateDocumentUrl({ institute, user, body, fields }) {
    const documents = institute.records(makeSharedDocuments);
    // Subject and lesson are optional. Without a matching subject the lesson is not looked up
    // either, both stay undefined, and the lists show '-' and an empty string.
    const subject = institute.subjects.find(({ id }) => String(id) === fields.subject_id);
    const lesson =
      subject &&
      chaptersOf(institute, subject).find(({ id }) => String(id) === fields.lesson_plan_id);
    // The readers come from the body because they arrive as an array, whereas fields holds
    // strings. Subject and lesson are stored by name, not as references, so the document keeps the
    // names it was uploaded with.
    const document: SharedDocument = {
      id: nextId(documents),
      by: user,
      date: day(),
      year: institute.enabledYear,
      ...placeOf(institute, fields),
      readers: (body as NewDocument).placeholder as Reader[],
      ...fileOf(institute, fields.file_name),
      subject: subject?.name,
      lesson: lesson?.name,
    };
    // New documents go to the front, and since the lists only filter, they show the latest upload
    // first.
    documents.unshift(document);
    tellReaders(institute, document);
    return { message: 'The document is uploaded.' };
  },

  getUpdateDocumentUrl({ institute, user, ids, fields }) {
    const document = ownDocument(institute, user, ids.document);
    // The stored document is changed in place and keeps its id, uploader, date, year, subject and
    // lesson. With an empty file name the spread adds nothing and the old file stays. The readers
    // arrive joined as listForEmployee sends them: 'Students, Parents' becomes two entries.
    Object.assign(document, {
      ...placeOf(institute, fields, document.category),
      readers: fields.placeholder.split(', '),
      ...(fields.file_name && fileOf(institute, fields.file_name)),
    });
    return { message: 'The document is changed.' };
  },

  getParentUploadDocumentUrl({ institute, ids, body }) {
    const { category_id, document_details, documents_name } = body as ChildDocument;
    // Only the category's name is stored with the document, and the owner is the child, not the
    // guardian who sends it.
    const category = byId(categoriesFor(institute, 'S'), category_id, 'Choose a category.');
    institute.records(makePersonDocuments).push({
      owner: institute.student(ids.student),
      category: category.name,
      details: document_details,
      fileName: documents_name,
      fileLink: fileAddress(institute, 'stu_docs_folder', documents_name),
      approvedAt: approvedSoon(),
    });
    return { message: 'The document is sent, and waits for approval.' };
  },
});

/** What is for those who teach a section, and what the employee has uploaded. */
function listForEmployee({ institute, user }: Pick<Call, 'institute'> & { user: Person }) {
  const sections = institute.sectionsOf(institute.employee(user.uniqueId));
  // Uploaders see their own documents even if these are not meant for employees or belong to a
  // section they do not teach. For other people's documents both conditions must hold.
  const documents = institute
    .records(makeSharedDocuments)
    .filter(
      ({ by, readers, section }) =>
        by === user || (readers.includes('Employees') && sections.includes(section)),
    );
  // Besides what is displayed, each row carries the ids and readers that a change sends back. self
  // is 'yes' for exactly those documents that ownDocument lets this user change.
  return {
    document_list: some(documents).map((document) => ({
      ...describe(document),
      id: document.id,
      self: document.by === user ? 'yes' : 'no',
      doc_category: document.category.name,
      doc_category_id: document.category.id,
      class_id: document.section.course.id,
      section_id: document.section.id,
      placeholder: document.readers.join(', '),
      academic_year: document.year.name,
      posted_by: document.by.fullName,
      lesson: document.lesson ?? '',
    })),
  };
}

const describe = ({ title, fileName, fileLink, section, subject }: SharedDocument) => ({
  title,
  file: fileName,
  file_link: fileLink,
  class: section.course.name,
  section: section.name,
  subject_name: subject || '-',
});

function ownDocument(institute: Institute, user: Person, id: string) {
  const document = institute.records(makeSharedDocuments).find((one) => String(one.id) === id);
  // A missing document has no uploader, so it fails the same comparison and gets the same refusal
  // as one that belongs to somebody else.
  if (document?.by !== user) throw new Refused('Only who uploaded a document can change it.');
  return document;
}

/** A category that was deleted since then stays that of its documents. */
function placeOf(
  institute: Institute,
  { title, category, batch }: Record<string, string>,
  ...present: DocumentCategory[]
) {
  // On a change the document's present category is added to the choices, so its id is still found
  // after the category has gone. On creation nothing is passed, and only the current categories
  // count.
  const categories = [...present, ...categoriesFor(institute, 'E')];
  return {
    title,
    category: byId(categories, category, 'Choose a category.'),
    section: institute.section(batch),
  };
}

const fileOf = (institute: Institute, fileName: string) => ({
  fileName,
  fileLink: fileAddress(institute, 'emp_docs_folder', fileName),
});

function tellReaders(institute: Institute, { by, title, section, readers }: SharedDocument) {
  const { students, teachers } = peopleOf(institute, section);
  // Uploaders who teach the section themselves are left out, so nobody is told of their own
  // document.
  const people = [
    ...(readers.includes('Students') ? students : []),
    ...(readers.includes('Employees') ? teachers.filter((teacher) => teacher !== by) : []),
  ];
  const news = { type: 12, title: 'New document', message: title };
  notify(institute, people, news);
  // Parents are reached through each student of the section and not through the list above. If the
  // document is for 'Parents' alone, that list is empty and only this loop tells anybody.
  if (!readers.includes('Parents')) return;
  for (const student of students) notifyGuardians(institute, student, news);
}

const lessonsOf = ({ timetable }: Institute, user: Person) =>
  timetable.filter(({ teacher }) => teacher === user);

/**
 * studyMaterialSubjectsUrl sends this id out and lessonListUrl compares against it. Both must
 * build it here, since a lesson is recognised only if the two strings are equal.
 */
const idOf = ({ section, weekday, timing }: Lesson) => `${section.id}${weekday}${timing.id}`;
