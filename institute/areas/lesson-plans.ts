/*
 * Answers calls about single periods: what a teacher enters for them, their videos and the
 * students' comments. A section, a subject and a span of days give a list of periods, and the
 * plan_id found there opens the choice of a chapter, then of its topics, before an entry is made.
 * Entries have ids of their own, which later calls bring back as lesson_id. What the handlers
 * share sits in lessonPlans(institute), and a video has to be attached before it can be published.
 */
import type { LessonEntrySubmission } from '../../src/services/planner/lesson-plan.ts';
import { type Call, Refused, answers } from '../answers.ts';
import { asTaught, subjectsIn } from '../model/classes.ts';
import { day } from '../model/dates.ts';
import { storedAt } from '../model/files.ts';
import { type Period, lessonCategories, lessonPlans } from '../model/lesson-plans.ts';
import { byId } from '../model/records.ts';
import { chaptersOf } from '../model/syllabus.ts';

/** So many days fit into one list. */
const longest = 92;

/** Teachers plan their periods and tell what they taught; students watch the lessons' videos. */
export default answers({
  // A row stands for a pair of section and subject, so whoever teaches one subject in two sections
  // gets two rows.
  getSubjectAssnUrl({ institute, user }) {
    const employee = institute.employee(user.uniqueId);
    const assignments = institute.sectionsOf(employee).flatMap((section) =>
      subjectsIn(section)
        .filter(({ teacher }) => teacher === employee)
        .map((subject) => ({ section, subject })),
    );
    if (!assignments.length) throw new Refused('You teach no subject.');
    return {
      data: assignments.map(({ section, subject }) => ({
        subject: asTaught({ section, subject }).name,
        class: section.course.name,
        batch: section.name,
        class_id: section.course.id,
        batch_id: section.id,
        subject_id: subject.id,
      })),
    };
  },

  getLessonPlan({ institute, fields }) {
    const section = institute.section(fields.batch_id);
    const subject = institute.subject(fields.subject_id);
    const days = daysBetween(fields.start, fields.end);
    if (days.length > longest) throw new Refused('Please choose three months at most.');
    const periods = days
      .flatMap((date) => lessonPlans(institute).on(section, date))
      .filter(({ lesson }) => lesson.subject === subject);
    return { data: periods.map(describe) };
  },

  getLessonList: ({ institute, fields }) => ({
    data: chaptersOf(institute, findPeriod({ institute, fields }).lesson.subject).map(
      ({ id, name }) => ({ id, lesson: name }),
    ),
  }),

  // Here lesson_id is the id of a chapter, while in findEntry the same field carries the id of an
  // entry.
  getTopicList(call) {
    const { topics } = findChapter(call);
    if (!topics.length) throw new Refused('This lesson has no topics yet.');
    return { data: topics.map(({ id, name }) => ({ id, lesson: name })) };
  },

  getCreateNewLessonPlan(call) {
    enter(call, 'planned');
    return { message: 'The lesson is planned.' };
  },

  getCreateActualLessonPlan(call) {
    if (findPeriod(call).date > day()) throw new Refused('This lesson is yet to come.');
    enter(call, 'taught');
    return { message: 'It is noted what was taught.' };
  },

  liveStreamUpload({ institute, fields }) {
    const key = `uploadedfiles/livestream_docs${fields.filename}`;
    if (!institute.world.store.files.has(`${institute.bucket}/${key}`)) {
      throw new Refused('This video is not in the file store.');
    }
    // findEntry gives the period that has the entry, so the video hangs on the period and not on
    // its planned or taught half.
    findEntry({ institute, fields }).video = storedAt(institute, key);
    return { message: 'The class can watch the video now.' };
  },

  publishTime({ institute, fields }) {
    const { lesson, video } = findEntry({ institute, fields });
    if (!video) throw new Refused('This lesson has no video yet.');
    lessonPlans(institute).publish(lesson.section, video);
  },

  getLiveStram({ institute, user, fields }) {
    const student = institute.student(user.uniqueId);
    const { section } = student;
    const plans = lessonPlans(institute);
    const periods = plans
      .on(section, fields.date)
      .filter(({ lesson }) => student.subjects.includes(lesson.subject));
    if (!periods.length) throw new Refused('There are no lessons on this day.');
    const subjects = [...new Set(periods.map(({ lesson }) => lesson.subject))];
    // The weekday is worked out in UTC because a date without a time is read as midnight UTC. In a
    // time zone west of it the local weekday would be one too early, Sunday for a Monday.
    return {
      date: fields.date,
      day: new Date(fields.date).toLocaleDateString('en', { weekday: 'long', timeZone: 'UTC' }),
      student_details_list: [
        {
          course_id: section.course.id,
          course_name: section.course.name,
          batch_id: section.id,
          batch_name: section.name,
          channel_link: plans.streamOf(section),
          subject_list: subjects.map((subject) => ({
            id: String(subject.id),
            subject_name: asTaught({ section, subject }).name,
            timetable_list: periods
              .filter(({ lesson }) => lesson.subject === subject)
              .map(describeForStudents),
          })),
        },
      ],
    };
  },

  getComments({ institute, user }) {
    const { section } = institute.student(user.uniqueId);
    const comments = lessonPlans(institute).comments.filter((one) => one.section === section);
    if (!comments.length) throw new Refused('There are no comments yet.');
    return { comments: comments.map(({ entry, text }) => ({ lesson_id: entry, comment: text })) };
  },

  postComment({ institute, user, fields }) {
    const { section } = institute.student(user.uniqueId);
    const entry = Number(fields.lesson_id);
    lessonPlans(institute).comments.push({ entry, section, text: fields.comment });
    return { message: 'Your comment is posted.' };
  },
});

type Asked = Pick<Call, 'institute' | 'fields'>;

function daysBetween(start: string, end: string) {
  // Both ends count: the 1st and the 3rd are 2 days apart, plus 1 makes 3. Dates without a time
  // are read as UTC, so a change of clocks leaves no fraction.
  const days = (Date.parse(end) - Date.parse(start)) / 86_400_000 + 1;
  // At most 93 dates are made, one more than allowed: a whole year stops at 93, which is enough
  // for getLessonPlan to refuse it. An end before the start gives 0 days, and an unreadable date
  // gives NaN, which Array.from takes as length 0.
  return Array.from({ length: Math.min(Math.max(days, 0), longest + 1) }, (_, place) =>
    new Date(Date.parse(start) + place * 86_400_000).toISOString().slice(0, 10),
  );
}

function findPeriod({ institute, fields }: Asked) {
  const period = lessonPlans(institute).find(fields.plan_id);
  if (!period) throw new Refused('There is no such lesson.');
  return period;
}

function findEntry({ institute, fields }: Asked) {
  const period = lessonPlans(institute).findByEntry(fields.lesson_id);
  if (!period) throw new Refused('There is no such lesson.');
  return period;
}

function findChapter(call: Asked) {
  const { subject } = findPeriod(call).lesson;
  // A chapter is sought among those of the period's subject alone, so the id of another subject's
  // chapter does not match.
  const chapters = chaptersOf(call.institute, subject);
  return byId(chapters, call.fields.lesson_id, 'Choose a lesson first.');
}

function enter(
  { institute, fields, body }: Asked & Pick<Call, 'body'>,
  kind: 'planned' | 'taught',
) {
  const period = findPeriod({ institute, fields });
  // The two kinds are independent: a lesson may be taught without having been planned, but an
  // entry that exists is not overwritten here.
  if (period[kind]) throw new Refused('Somebody has entered it already.');
  const chapter = findChapter({ institute, fields });
  const { topic_id } = body as LessonEntrySubmission;
  // Topics keep the order of the chapter: with topics 3, 4 and 5 and a topic_id of '5' and '3',
  // the entry gets 3 and 5. Ids from elsewhere drop out. The category is a position in
  // lessonCategories, the same number that describe gives out as id.
  lessonPlans(institute).enter(period, kind, {
    chapter,
    topics: chapter.topics.filter(({ id }) => topic_id.includes(String(id))),
    subTopic: fields.sub_topic,
    remarks: fields.remarks,
    category: lessonCategories[Number(fields.category)],
  });
}

function describe({ id, date, lesson, planned, taught }: Period) {
  const entries = [
    ['Planned', planned],
    ['Taught', taught],
  ] as const;
  const { name, start, end } = lesson.timing;
  // One video for each lesson will do.
  const withVideo = planned ?? taught;
  // Here plan and actual are the words 'true' and 'false', not booleans. When both halves are
  // entered, data has two items and just the planned one carries lesson_id; when neither is, data
  // is empty.
  return {
    date,
    time: { name, start_time: start, end_time: end },
    plan: String(!!planned),
    actual: String(!!taught),
    plan_id: id,
    category: [lessonCategories.map((category, id) => ({ id, category }))],
    data: entries.flatMap(([key, entry]) =>
      entry
        ? {
            key,
            lesson: entry.chapter.name,
            sub_topic: entry.subTopic,
            topic: entry.topics.map(({ name }) => name),
            ...(entry === withVideo && { lesson_id: entry.id }),
          }
        : [],
    ),
  };
}

/** Once it is told what was taught, that counts, whatever was planned. */
function describeForStudents({ lesson, planned, taught }: Period) {
  const { timing, teacher } = lesson;
  const entry = taught ?? planned;
  // A period without entries still shows its time and teacher, with an empty list of lessons. When
  // both halves exist, students get the id of the taught entry, whereas describe gives the planned
  // one.
  return {
    class_timing_id: timing.id,
    employee_id: teacher.recordId,
    employee_name: teacher.fullName,
    period_time: `${timing.name}, ${timing.start} to ${timing.end}`,
    lessons: entry
      ? [
          {
            lesson_id: entry.id,
            lesson_name: entry.chapter.name,
            sub_topics: entry.subTopic,
            topics: entry.topics.map(({ id, name }) => ({ topic_id: id, topic_name: name })),
          },
        ]
      : [],
  };
}
