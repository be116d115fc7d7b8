/*
 * Lets teachers schedule online sessions for a section, and lets its students and teachers find
 * and join them. The ids of subject and period that liveSessionCreateUrl takes can be had from
 * liveSessionSubjectsUrl, and the new session lands in the list that liveSessionListUrl reads.
 * What is listed and what can be joined both depend on sectionsOf, so the two agree about whose
 * sessions they are.
 */
import { Refused, answers } from '../answers.ts';
import { attendanceBook } from '../model/attendance.ts';
import { asTaught, subjectsIn } from '../model/classes.ts';
import { day } from '../model/dates.ts';
import type { Institute } from '../model/institute.ts';
import { type LiveSession, findSession, makeLiveSessions } from '../model/live-sessions.ts';
import type { Person } from '../model/people.ts';
import { nextId } from '../model/records.ts';
import { chaptersOf } from '../model/syllabus.ts';
import { timings } from '../model/timetable.ts';

/** Classes that are held online. */
export default answers({
  liveSessionListUrl({ institute, user, fields }) {
    const sections = sectionsOf(institute, user);
    // Today's sessions still count. An empty batch_id means all sections of the user, and a
    // foreign one finds nothing since the first filter has dropped its sessions. Sorting works on
    // the filtered copy and leaves the stored order alone.
    const sessions = institute
      .records(makeLiveSessions)
      .filter(({ section, date }) => sections.includes(section) && date >= day())
      .filter(({ section }) => !fields.batch_id || String(section.id) === fields.batch_id)
      .sort((one, other) => (one.date < other.date ? -1 : 1));
    if (!sessions.length) throw new Refused('There are no live sessions.');
    // Subject and period may be missing; filter(Boolean) drops them, so that the section's name
    // can stand alone without stray commas.
    return {
      live_sessions_list: sessions.map((session) => ({
        live_session_id: session.id,
        title: session.title,
        description: session.description,
        subject_period: [nameIn(session), session.timing?.name, session.section.fullName]
          .filter(Boolean)
          .join(', '),
        scheduled_date: session.date,
        duration: `${session.start} to ${session.end}`,
      })),
    };
  },

  liveSessionJoinUrl({ institute, user, fields }) {
    const session = findSession(institute, fields.live_session_id);
    // A missing session and one of a foreign section get the same answer.
    if (!session || !sectionsOf(institute, user).includes(session.section)) {
      throw new Refused('This session does not take place.');
    }
    return { url: `${institute.address}/rooms/${session.id}` };
  },

  liveSessionSubjectsUrl({ institute, fields, user }) {
    const employee = institute.employee(user.uniqueId);
    const section = institute.section(fields.batch_id);
    const lessons = attendanceBook(institute)
      .lessons(section, fields.scheduled_date)
      .filter(({ teacher }) => teacher === employee);
    if (!lessons.length) throw new Refused('You have no lessons there on this day.');
    // A double lesson gives one subject with two timings to choose from.
    return {
      subjects_list: [...new Set(lessons.map(({ subject }) => subject))].map((subject) => ({
        subject_id: subject.id,
        subject_name: asTaught({ section, subject }).name,
        timetable_list: lessons
          .filter((lesson) => lesson.subject === subject)
          .map(({ timing }) => ({
            class_timing_id: timing.id,
            timetable_name: `${timing.name}, ${timing.start} to ${timing.end}`,
          })),
        lesson_list: chaptersOf(institute, subject).map(({ id, name }) => ({
          lesson_plan_id: id,
          lesson_plan: name,
        })),
      })),
    };
  },

  liveSessionCreateUrl({ institute, user, fields }) {
    const sessions = institute.records(makeLiveSessions);
    const section = institute.section(fields.batch_id);
    // An id that does not match leaves subject undefined, and timing likewise; the session is
    // stored all the same, and liveSessionListUrl copes with both gaps.
    const subject = subjectsIn(section).find(({ id }) => String(id) === fields.subject_id);
    sessions.push({
      id: nextId(sessions),
      section,
      teacher: institute.employee(user.uniqueId),
      subject,
      timing: timings.find(({ id }) => String(id) === fields.class_timing_id),
      title: fields.title,
      description: fields.description,
      date: fields.schedule_date,
      start: fields.start_time,
      end: fields.end_time,
    });
    return { message: `"${fields.title}" is scheduled.` };
  },
});

const nameIn = ({ section, subject }: LiveSession) =>
  subject && asTaught({ section, subject }).name;

/** Whose sessions somebody can join. */
function sectionsOf(institute: Institute, user: Person) {
  // Whoever is not a student is looked up as an employee.
  return user.role === 'Student'
    ? [user.section]
    : institute.sectionsOf(institute.employee(user.uniqueId));
}
