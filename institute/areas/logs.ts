/*
 * Keeps notes about students and staff and carries them through approval. A note starts as Pending
 * or Approved, depending on a setting, and PostApproveLog turns a pending one into Approved or
 * Disapproved. The lists for students, parents and employees show approved notes, whereas
 * getCourseLogListUrl shows them in whatever state. Changes go to the shared list from
 * institute.records(makeLogs), and notifications are updated along with them.
 */
import { Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import type { Institute } from '../model/institute.ts';
import { type Log, logCategories, makeLogs } from '../model/logs.ts';
import { makeMenus } from '../model/menus.ts';
import { logNews } from '../model/news.ts';
import { forget, notify } from '../model/notifications.ts';
import { byId, nextId, some } from '../model/records.ts';

const none = 'There are no notes yet.';

/** What was noted about people. Others than who wrote it read it once it is approved. */
export default answers({
  getStuLogUrl({ institute, user }) {
    const logs = institute
      .records(makeLogs)
      .filter((log) => log.about === user && log.isForStudent && log.state === 'Approved');
    return { log_list: some(logs, none).map(entry) };
  },

  getParentLogUrl({ institute, ids }) {
    const child = institute.student(ids.student);
    const logs = institute
      .records(makeLogs)
      .filter((log) => log.about === child && log.isForParents && log.state === 'Approved');
    return { student_logs: some(logs, none).map(entry) };
  },

  getEmpLogUrl({ institute, user }) {
    const sections = institute.sectionsOf(institute.employee(user.uniqueId));
    const logs = institute.records(makeLogs).filter(({ state }) => state === 'Approved');
    // The section is read only after the role is known to be Student; for a note about an employee
    // the name is null and the class empty.
    const write = (log: Log) => ({
      date: log.date,
      student_name: log.about.role === 'Student' ? log.about.fullName : null,
      course_and_batch: log.about.role === 'Student' ? log.about.section.fullName : '',
      category_name: log.category,
      complaint: log.text,
      created_by: log.by.fullName,
    });
    // The visibility flags play no part here: teachers see approved notes about the students of
    // their sections even when these are hidden from student and parents.
    return {
      log_details: {
        logs_for_students: logs
          .filter(({ about }) => about.role === 'Student' && sections.includes(about.section))
          .map(write),
        logs_for_me: logs.filter(({ about }) => about === user).map(write),
      },
    };
  },

  /** Those of one student, or with "0" of all. */
  getCourseLogListUrl({ institute, ids }) {
    // The '0' is tested first, so institute.student is not asked for a student with that id.
    const logs = institute
      .records(makeLogs)
      .filter(({ about }) => about.role === 'Student')
      .filter(({ about }) => ids.student === '0' || about === institute.student(ids.student));
    return {
      log_list: some(logs, none).map((log) => ({
        log_id: log.id,
        date: log.date,
        category_id: logCategories.find(({ name }) => name === log.category)?.id ?? '',
        category_name: log.category,
        comment: log.text,
        visible_p: log.isForParents ? '1' : '0',
        visible_s: log.isForStudent ? '1' : '0',
        approved: log.state,
        log_against: log.about.fullName,
      })),
    };
  },

  getCourseLogListCategoryUrl: () => ({ log_categories: { categories: logCategories } }),

  getCourseCreateLog({ institute, user, ids, fields }) {
    const category = byId(logCategories, fields.category_id, 'Choose a category.').name;
    if (!fields.comment.trim()) throw new Refused('Write what you have noticed.');
    const logs = institute.records(makeLogs);
    const { log_approve } = institute.records(makeMenus).Admin.visitor_settings;
    // These are the fields an edit replaces; id, person, author and date stay as first written.
    // The state is among them, so with approval enabled even an approved note is Pending again
    // after an edit.
    const written = {
      category,
      text: fields.comment,
      isForParents: fields.visible_p === '1',
      isForStudent: fields.visible_s === '1',
      state: log_approve === 'enabled' ? ('Pending' as const) : ('Approved' as const),
    };
    let log: Log;
    if (fields.log_id === '0') {
      const id = nextId(logs);
      log = { id, about: institute.student(ids.student), by: user, date: day(), ...written };
      // New notes go to the front, so the lists show them before older ones.
      logs.unshift(log);
    } else log = Object.assign(found(logs, fields.log_id), written);
    if (log.state === 'Pending') notify(institute, ...logNews(institute, log, user));
    else tellReaders(institute, log);
    return { message: 'The note is saved.' };
  },

  getCourseEditLog({ institute, fields }) {
    const logs = institute.records(makeLogs);
    const log = found(logs, fields.log_id);
    logs.splice(logs.indexOf(log), 1);
    forget(institute, log);
    return { message: 'The note is deleted.' };
  },

  PostApproveLog({ institute, fields }) {
    const log = found(institute.records(makeLogs), fields.log_id);
    // A note is decided once; after that an edit with approval enabled opens it again.
    if (log.state !== 'Pending') throw new Refused('This was decided before.');
    // Any status other than '1' disapproves.
    log.state = fields.status === '1' ? 'Approved' : 'Disapproved';
    forget(institute, log);
    if (log.state === 'Approved') tellReaders(institute, log);
  },
});

function tellReaders(institute: Institute, { about, isForStudent, isForParents }: Log) {
  if (about.role !== 'Student') return;
  // The class teacher is told whatever the flags say. A note for parents alone, about a student
  // with two guardians, goes to those two and the class teacher, 3 people in all.
  const readers = [
    ...(isForStudent ? [about] : []),
    ...(isForParents ? about.guardians : []),
    about.section.classTeacher,
  ];
  notify(institute, readers, { type: 17, title: 'Notes', message: `About ${about.fullName}` });
}

const entry = (log: Log) => ({
  date: log.date,
  created_by: log.by.fullName,
  category: log.category,
  complaint: log.text,
});

const found = (logs: Log[], id: string) => byId(logs, id, 'This note was deleted meanwhile.');
