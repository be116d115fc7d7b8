/*
 * Keeps the lesson plans that teachers write: it lists, shows, creates, edits, completes and
 * deletes them. A teacher reaches only their own plans, since found and listed both compare the
 * plan's teacher with the user. Creating and editing share written, which checks the form against
 * the timetable and the chapter before anything is stored. The other handlers supply the choices
 * for that form: electives, class timings and the chapters with their topics.
 */
import type { FieldValue, LessonPlanUpdate } from '../../src/services/planner-provider.ts';
import { type Call, Refused, answers } from '../answers.ts';
import { attendanceBook } from '../model/attendance.ts';
import { type Section, type Subject, asTaught } from '../model/classes.ts';
import { electivesIn } from '../model/electives.ts';
import type { Institute } from '../model/institute.ts';
import { type LessonPlan, makeLessonPlans, plannerFields } from '../model/lesson-planner.ts';
import type { Person } from '../model/people.ts';
import { byId, nextId } from '../model/records.ts';
import { type Chapter, chaptersOf } from '../model/syllabus.ts';

type Asked = Pick<Call, 'institute'> & { user: Person };

/** What teachers note of their lessons, before and after them. */
export default answers({
  // This list and the next split the plans between them by whether an elective is set, so no plan
  // is in both.
  getEmpLessonPlannerUrl: (call) => listed(call, ({ elective }) => !elective),
  getEmpElectivePlannerUrl: (call) => listed(call, ({ elective }) => !!elective),

  getEmpElectiveUrl({ institute, ids }) {
    const section = institute.section(ids.batch);
    const electives = electivesIn(institute, institute.subject(ids.subject), section);
    if (!electives.length) throw new Refused('This subject has no electives.');
    return { electiveList: electives.map(({ id, name }) => ({ id, name })) };
  },

  getEmpClassTimingsUrl({ institute, ids, fields }) {
    const section = institute.section(ids.batch);
    // Choices come from the timetable of that date; written makes the same lookup on saving, so a
    // timing offered here is accepted for the same section, subject and date.
    const timings = timingsOf(institute, section, institute.subject(ids.subject), fields.date);
    if (!timings.length) throw new Refused('There is no lesson in this subject on that day.');
    return {
      class_timings: timings.map(({ id, name, start, end }) => ({
        id,
        name: `${name} (${start} - ${end})`,
      })),
    };
  },

  getEmpLessonUrl({ institute, ids }) {
    const chapters = chaptersOf(institute, institute.subject(ids.subject));
    if (!chapters.length) throw new Refused('There are no lessons in this subject.');
    return {
      lessons: {
        lesson: chapters.map(({ id, name, topics }) => ({
          id,
          lesson: name,
          topics: topics.map(({ id, name }) => ({ id, topic: name })),
        })),
      },
    };
  },

  /** Entry 0 is one that is yet to be made. */
  getViewLessonPlannerUrl({ ids, ...call }) {
    // For entry 0 there is no plan, so the dynamic fields come with their offers and nothing
    // selected. Any other id must be a plan of this teacher.
    const plan = ids.entry === '0' ? undefined : found(call, ids.entry);
    return {
      lesson_planner: plan && describe(plan),
      dynamic_field: plannerFields.map(({ offers = [], ...field }) => ({
        ...field,
        data: dataOf(offers, plan?.values[field.key]),
      })),
    };
  },

  createEmpLessonPlannerUrl({ institute, user, fields, body }) {
    const plans = institute.records(makeLessonPlans);
    const section = institute.section(fields.batch_id);
    const subject = institute.subject(fields.subject_id);
    const chapters = chaptersOf(institute, subject);
    // The lookup covers this subject's chapters only, so a lesson of another subject is refused.
    const chapter = byId(chapters, fields.lesson_id, 'Choose a lesson of this subject.');
    const about = { section, subject, chapter };
    // New plans go to the front, which puts the latest first in the lists. The whole plan is built
    // before unshift runs, so a refusal in written adds nothing. An elective_id without a match
    // leaves elective undefined, and the plan then counts as an ordinary one.
    plans.unshift({
      id: nextId(plans),
      teacher: institute.employee(user.uniqueId),
      elective: electivesIn(institute, subject, section).find(
        ({ id }) => String(id) === fields.elective_id,
      ),
      ...about,
      ...written(institute, about, body as LessonPlanUpdate),
    });
    return { message: 'The lesson plan is saved.' };
  },

  getEmpEditUrl({ ids, body, ...call }) {
    const plan = found(call, ids.entry);
    // The plan itself supplies section, subject and chapter, so an edit cannot move it to another
    // one. If written refuses, Object.assign is never reached and the plan stays as it was.
    Object.assign(plan, written(call.institute, plan, body as LessonPlanUpdate));
    return { message: 'The lesson plan is changed.' };
  },

  getMarkStatusLessonPlannerUrl({ ids, ...call }) {
    const plan = found(call, ids.entry);
    // An edit also sets isDone, from is_status, so a plan can be complete without having been
    // marked here.
    if (plan.isDone) throw new Refused('This lesson was marked already.');
    plan.isDone = true;
    return { message: 'The lesson is marked as completed.' };
  },

  getDeleteLessonPlannerUrl({ ids, ...call }) {
    const plans = call.institute.records(makeLessonPlans);
    // found throws for an unknown id before splice runs. Without that, indexOf would give -1 and
    // splice would remove the last plan in the list.
    plans.splice(plans.indexOf(found(call, ids.entry)), 1);
    return { message: 'The lesson plan is deleted.' };
  },
});

function found({ institute, user }: Asked, id: string) {
  const plan = institute
    .records(makeLessonPlans)
    .find((plan) => String(plan.id) === id && plan.teacher === user);
  // The refusal is the same whether the plan does not exist or belongs to another teacher.
  if (!plan) throw new Refused('This lesson plan is gone already.');
  return plan;
}

function listed({ institute, user }: Asked, isMeant: (plan: LessonPlan) => boolean) {
  const own = institute
    .records(makeLessonPlans)
    .filter((plan) => plan.teacher === user && isMeant(plan));
  if (!own.length) throw new Refused('There are no lesson plans.');
  return { lesson_planner: own.map(describe) };
}

function describe(plan: LessonPlan) {
  const { section, subject, elective, chapter } = plan;
  return {
    id: plan.id,
    course_id: section.course.id,
    course: section.course.name,
    batch_id: section.id,
    batch: section.name,
    subject_id: subject.id,
    subject: elective?.name ?? asTaught(plan).name,
    lesson: chapter.name,
    topics: plan.topics.map(({ id, name }) => ({ topic_id: id, topic: name })),
    date: plan.date,
    plan_status: plan.isDone ? 'complete' : 'plan',
  };
}

function timingsOf(institute: Institute, section: Section, subject: Subject, date: string) {
  // Subjects are compared by identity. A subject taught twice that day gives two timings; a day
  // without it gives an empty list, which the callers turn into a refusal.
  return attendanceBook(institute)
    .lessons(section, date)
    .filter((lesson) => lesson.subject === subject)
    .map(({ timing }) => timing);
}

/** What a field offers. Of a stored entry its value comes first, also an empty one. */
function dataOf(offers: string[], value?: FieldValue) {
  // Brings every kind of stored value to one list of texts: true becomes 'Yes', a single text a
  // list of one, and a missing value an empty list. A stored false becomes 'No' and so counts as a
  // real answer, not as an empty one.
  const stored = [typeof value === 'boolean' ? (value ? 'Yes' : 'No') : (value ?? [])].flat();
  const isEmpty = !stored.some(Boolean);
  // With A, B and C on offer and B stored, the result is B selected, then A and C. With nothing
  // stored, a blank entry leads and none is selected. A stored value that is no longer offered is
  // still shown.
  return [
    ...(isEmpty ? [''] : stored).map((value) => ({ value, selected: isEmpty ? '' : 'selected' })),
    ...offers.filter((offer) => !stored.includes(offer)).map((value) => ({ value, selected: '' })),
  ];
}

function written(
  institute: Institute,
  { section, subject, chapter }: { section: Section; subject: Subject; chapter: Chapter },
  update: LessonPlanUpdate,
) {
  const { class_taken_date: date, class_timing_id, is_status, dynamic_data, topics } = update;
  const timings = timingsOf(institute, section, subject, date);
  // The timing must belong to a lesson of this subject, for this section and on this date, so a
  // changed date needs a timing that fits it.
  const timing = byId(timings, class_timing_id, 'There is no such lesson on that day.');
  // The form sends topic ids as text, hence the String below. Filtering the chapter's own topics
  // keeps their order and drops ids that belong to another chapter.
  const chosen = topics.map(({ topic_id }) => topic_id);
  // The values are replaced as a whole: a field missing from dynamic_data loses what it held
  // before, and for a key sent twice the last one counts.
  return {
    date,
    timing,
    topics: chapter.topics.filter(({ id }) => chosen.includes(String(id))),
    isDone: is_status === '1',
    values: Object.fromEntries(dynamic_data.map(({ key, value }) => [key, value])),
  };
}
