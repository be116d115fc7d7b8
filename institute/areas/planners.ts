import { type Call, Refused, answers } from '../answers.ts';
import { type Section, type Subject, asTaught } from '../model/classes.ts';
import { electivesIn, makeElectiveChoices } from '../model/electives.ts';
import type { Institute } from '../model/institute.ts';
import { notify } from '../model/notifications.ts';
import type { Person, Student } from '../model/people.ts';
import { type Plan, makePlans } from '../model/planner.ts';
import { byId, nextId } from '../model/records.ts';
import { classTree } from './class-lists.ts';

type Asked = Pick<Call, 'institute' | 'fields'> & { user: Person };

/** Weekly and monthly plans: teachers write them for a section, which reads them with its parents. */
export default answers({
  getEmpPlannerUrl: ({ institute, user }) =>
    listed(institute.records(makePlans).filter(({ teacher }) => teacher === user)),
  mwplannerUrl: ({ institute, ids }) => listed(plansFor(institute, [institute.student(ids.user)])),
  getParentPlannerUrl({ institute, ids }) {
    const guardian = institute.person(ids.user);
    return listed(plansFor(institute, guardian.role === 'Parent' ? guardian.children : []));
  },

  getEmpDropDownUrl: ({ institute, user }) => classTree(institute, user),

  /** Those of all sections, each name once: the form does not tell for which section it asks. */
  getPlannerElectiveSubjectUrl({ institute, ids }) {
    const electives = electivesIn(institute, institute.subject(ids.subject));
    const names = new Map(electives.map(({ id, name }) => [name, id]));
    if (!names.size) throw new Refused('This subject has no electives.');
    return { subjects: [...names].map(([name, id]) => ({ id, name })) };
  },

  getCreatePlannerUrl(call) {
    const { institute, user } = call;
    const plans = institute.records(makePlans);
    const plan = {
      id: nextId(plans),
      teacher: institute.employee(user.uniqueId),
      ...written(call),
    };
    plans.unshift(plan);
    const readers = plan.section.students.filter((student) => isFor(institute, plan, student));
    notify(institute, [...readers, ...readers.flatMap(({ guardians }) => guardians)], {
      type: 27,
      title: 'Planner',
      message: `${asTaught(plan).name}: ${plan.content}`,
    });
    return { message: 'The plan is saved.' };
  },

  getUpdatePlannerUrl(call) {
    const plan = found(call, call.ids.plan);
    const { elective, ...changed } = written(call);
    // The form does not know which elective was chosen before.
    const kept = changed.subject === plan.subject ? plan.elective : undefined;
    Object.assign(plan, changed, { elective: elective ?? kept });
    return { message: 'The plan is changed.' };
  },

  getDeletePlannerUrl(call) {
    const plans = call.institute.records(makePlans);
    plans.splice(plans.indexOf(found(call, call.ids.plan)), 1);
    return { message: 'The plan is deleted.' };
  },
});

function found({ institute, user }: Omit<Asked, 'fields'>, id: string) {
  const plan = institute
    .records(makePlans)
    .find((plan) => String(plan.id) === id && plan.teacher === user);
  if (!plan) throw new Refused('This plan is gone already.');
  return plan;
}

function written({ institute, user, fields }: Asked): Omit<Plan, 'id' | 'teacher'> {
  const section = institute.section(fields.section);
  const subject = byId(
    institute.subjectsOf(institute.employee(user.uniqueId), section),
    fields.subject,
    `You don't teach this subject in ${section.fullName}.`,
  );
  if (fields.end_date < fields.start_date) throw new Refused('The plan ends before it starts.');
  return {
    type: fields.type,
    section,
    subject,
    elective: electiveOf(institute, section, subject, fields.elective_subject),
    content: fields.content,
    worksheet: fields.worksheet,
    groupDiscussion: fields.group_discussion,
    classTest: fields.class_test,
    lab: fields.lab,
    project: fields.project,
    start: fields.start_date,
    end: fields.end_date,
  };
}

function electiveOf(institute: Institute, section: Section, subject: Subject, id: string) {
  const chosen = electivesIn(institute, subject).find((elective) => String(elective.id) === id);
  if (!chosen) return undefined;
  const own = electivesIn(institute, subject, section).find(({ name }) => name === chosen.name);
  if (!own) throw new Refused(`${section.fullName} has no ${chosen.name}.`);
  return own;
}

function isFor(institute: Institute, { section, subject, elective }: Plan, student: Student) {
  const isTaught = student.section === section && student.subjects.includes(subject);
  if (!elective || !isTaught) return isTaught;
  return institute
    .records(makeElectiveChoices)
    .some((choice) => choice.student === student && choice.elective === elective);
}

function plansFor(institute: Institute, students: Student[]) {
  return institute
    .records(makePlans)
    .filter((plan) => students.some((student) => isFor(institute, plan, student)));
}

function listed(plans: Plan[]) {
  if (!plans.length) throw new Refused('There are no plans.');
  const ofType = (type: string) => plans.filter((plan) => plan.type === type).map(describe);
  return { planner: { weekly_planner: ofType('1'), monthly_planner: ofType('2') } };
}

function describe(plan: Plan) {
  const { section, subject, elective, teacher } = plan;
  return {
    id: plan.id,
    type_id: plan.type,
    course_id: section.course.id,
    course_name: section.course.name,
    batch_id: section.id,
    batch_name: section.name,
    subject_id: subject.id,
    subject: elective?.name ?? asTaught(plan).name,
    teacher: teacher.fullName,
    content: plan.content,
    worksheet: plan.worksheet,
    group_discussion: plan.groupDiscussion,
    class_test: plan.classTest,
    lab: plan.lab,
    project: plan.project,
    start_date: plan.start,
    end_date: plan.end,
  };
}
