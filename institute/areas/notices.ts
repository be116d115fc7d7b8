/*
 * Runs the notice boards of students, parents and employees, and the office's handling of them.
 * The notices stand in one array, institute.records(makeNotices), which the handlers change in
 * place. A board shows the active notices of exactly one audience letter, so those for "G" are
 * fetched separately. Readers are notified when a notice is written as active or switched on, but
 * not when it is edited.
 */
import type { Audience } from '../../src/services/admin-notice-provider.ts';
import { Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import { keepFile, sampleFile } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import { notify } from '../model/notifications.ts';
import { onlyOffice } from '../model/office.ts';
import type { Role } from '../model/people.ts';
import { byId, nextId } from '../model/records.ts';

/** Roles that have a notice board, by the letter that administrators choose. "G" is for all. */
const readers: Record<Audience, Role[]> = {
  S: ['Student'],
  P: ['Parent'],
  E: ['Employee'],
  G: ['Student', 'Parent', 'Employee'],
};

/**
 * One notice for one audience letter. It is hidden by switching it off; no handler here takes it
 * out of the list.
 */
export interface Notice {
  id: number;
  title: string;
  /** With markup. */
  description: string;
  /**
   * Chosen by the office in the form, whereas createdAt is set once when the notice is first
   * stored.
   */
  date: string;
  audience: Audience;
  /** Address of the attached file, and its name; "" without one. */
  fileLink: string;
  fileName: string;
  /** Switched off, it stands on no board. */
  isActive: boolean;
  createdAt: string;
}

/** The latest first. */
export function makeNotices(institute: Institute): Notice[] {
  const fileName = 'Exam rules.pdf';
  const fileLink = sampleFile(institute, 'stu_docs_folder', fileName, 'Bring two pens');
  // The optional fourth part overrides the defaults set below, such as the file fields or
  // isActive.
  const first: [audience: Audience, title: string, description: string, file?: object][] = [
    ['P', 'Parents\u2019 meeting', 'On Saturday at 10, in the classrooms of your children.'],
    [
      'S',
      'Rules for the unit test',
      'Please read them <b>before Monday</b>.',
      { fileLink, fileName },
    ],
    [
      'G',
      'Water',
      '<p>The new filters are in. Every floor has:</p><ul><li>cold water</li><li>warm water</li></ul>',
    ],
    ['E', 'Marks of the unit test', 'Please enter them within a week.'],
    [
      'G',
      'The library closes at 3',
      'Only this week, while the shelves are counted.',
      { isActive: false },
    ],
    ['P', 'Buses', 'The morning buses leave ten minutes earlier from now on.'],
    ['S', 'Lost and found', 'Eleven water bottles wait at the office.'],
  ];
  // Ids fall and dates go back with the place. Of seven notices the first gets id 7 and today's
  // date, the third id 5 and a date six days ago. As "more" is spread last, the library notice
  // ends up switched off.
  return first.map(([audience, title, description, more], place) => ({
    ...{ id: first.length - place, audience, title, description },
    ...{ date: day(-3 * place), createdAt: day(-3 * place) },
    ...{ fileLink: '', fileName: '', isActive: true, ...more },
  }));
}

/** The notice boards, and the office that writes on them. */
export default answers({
  getNoticeStudentUrl: ({ institute }) => ({ notice: boardOf(institute, 'S') }),

  getNoticeAllUrl: ({ institute }) => ({ notice: boardOf(institute, 'G') }),

  // Parents get shorter names for title, date and description, while the id and the file path keep
  // theirs.
  getNoticeParentUrl: ({ institute }) => ({
    parent_notice: boardOf(institute, 'P').map(({ notice_id, notice_file_path, ...notice }) => ({
      notice_id,
      title: notice.notice_title,
      date: notice.notice_date,
      description: notice.notice_description,
      notice_file_path,
    })),
  }),

  // Uses activeFor and not boardOf, so an empty board gives an empty list and does not refuse the
  // other one. The names on the left must keep the order of the letters "E" and "G".
  getEmpNoticetUrl({ institute }) {
    const [employee_notice, general_notice] = ['E', 'G'].map((audience) =>
      activeFor(institute, audience).map(entryOf),
    );
    return { notice: { employee_notice, general_notice } };
  },

  // The office also sees notices that are switched off, with is_status 1 or 0. The path set after
  // the spread replaces the null from entryOf by an empty string.
  getAdminNoticeUrl({ institute }) {
    const notices = institute.records(makeNotices);
    if (!notices.length) throw new Refused('There are no notices.');
    return {
      data: notices.map((notice) => ({
        ...entryOf(notice),
        notice_file_path: notice.fileLink,
        notice_file_name: notice.fileName,
        notice_user_type: notice.audience,
        is_status: Number(notice.isActive),
        created_at: notice.createdAt,
      })),
    };
  },

  async getAdminCreateUrl({ institute, user, fields, files: [file] }) {
    onlyOffice(user);
    const notices = institute.records(makeNotices);
    // As with the news, the file fields are present only with an upload, so an edit without a file
    // keeps the old one.
    const written = {
      title: fields.notice_title,
      description: fields.notice_description,
      date: fields.notice_date,
      audience: fields.notice_user_type as Audience,
      isActive: fields.is_status === '1',
      ...(file && {
        fileLink: await keepFile(institute, 'stu_docs_folder', file[1]),
        fileName: file[1].name,
      }),
    };
    // An empty or absent id means a new notice. An edit returns here and notifies nobody, even if
    // it makes the notice active.
    if (fields.notice_id) {
      Object.assign(noticeOf(institute, fields.notice_id), written);
      return { message: 'The notice is changed.' };
    }
    // The empty file fields come first so that an uploaded file can replace them.
    const notice = {
      ...{ fileLink: '', fileName: '' },
      ...{ id: nextId(notices), createdAt: day() },
      ...written,
    };
    notices.unshift(notice);
    // A notice that is written switched off is not announced; getDeleteActivityUrl does that once
    // it is switched on.
    if (!notice.isActive) return { message: 'The notice is written. It stands on no board yet.' };
    tellReaders(institute, notice);
    return { message: 'The notice is written.' };
  },

  // Sets the state that is asked for and deletes nothing. Asking for "1" on a notice that is
  // already on notifies the readers again.
  getDeleteActivityUrl({ institute, user, fields }) {
    onlyOffice(user);
    const notice = noticeOf(institute, fields.notice_id);
    notice.isActive = fields.is_status === '1';
    if (notice.isActive) tellReaders(institute, notice);
    return { message: notice.isActive ? 'The notice is on.' : 'The notice is off.' };
  },
});

/**
 * The letters must match exactly: "S" does not bring the notices for "G".
 */
const activeFor = (institute: Institute, audience: string) =>
  institute.records(makeNotices).filter((one) => one.isActive && one.audience === audience);

/**
 * Refuses an empty board, so the boards of students, parents and all never answer with an empty
 * list.
 */
function boardOf(institute: Institute, audience: string) {
  const notices = activeFor(institute, audience);
  if (!notices.length) throw new Refused('There are no notices.');
  return notices.map(entryOf);
}

/**
 * A missing file becomes null here, although the notice stores an empty string.
 */
const entryOf = (notice: Notice) => ({
  notice_id: notice.id,
  notice_title: notice.title,
  notice_date: notice.date,
  notice_description: notice.description,
  notice_file_path: notice.fileLink || null,
});

const noticeOf = (institute: Institute, id: string) =>
  byId(institute.records(makeNotices), id, 'This notice is gone.');

/**
 * Turns the letter into roles and those into people: "G" reaches students, parents and employees,
 * but no administrators.
 */
function tellReaders(institute: Institute, { audience, title }: Notice) {
  const people = readers[audience].flatMap((role) => institute.people.of(role));
  notify(institute, people, { type: 10, title: 'Notice', message: title });
}
