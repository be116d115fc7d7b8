/*
 * Answers the requests that list, save and delete elective groups and their electives, and that
 * show or undo what students chose. Groups and choices are two record lists of the institute and
 * are changed in place, so a push or splice lasts only because records hands out the same list
 * each time. An elective sits in the list of its group and points to a subject that several
 * electives may share. That is why adding one looks for a subject first, and deleting one asks who
 * else uses it. Each answer that changes records calls onlyOffice first.
 */
import { Refused, answers } from '../answers.ts';
import { type Section, addSubject, forget, removeSubject, subjectsIn } from '../model/classes.ts';
import {
  type Elective,
  type ElectiveGroup,
  electivesIn,
  makeElectiveChoices,
  makeElectiveGroups,
} from '../model/electives.ts';
import type { Institute } from '../model/institute.ts';
import { onlyOffice } from '../model/office.ts';
import { byId, nameIn, nextId, some } from '../model/records.ts';

const none = 'There are no electives.';

/** What students choose between, as administrators keep it. */
export default answers({
  getEleciveListGroupUrl({ institute, ids }) {
    const groups = groupsOf(institute, institute.section(ids.batch));
    return {
      elective_groups_list: some(groups, none).map((group) => ({
        id: group.id,
        name: group.name,
        code: group.code,
        max_weekly_classes: group.weeklyClasses,
        credit_hrs: group.creditHours,
      })),
    };
  },

  getEleciveSubListUrl({ institute, ids }) {
    const groups = groupsOf(institute, institute.section(ids.batch));
    // The electives of all groups become one flat list, so a section whose groups are still empty
    // ends up with [] here.
    const electives = groups.flatMap((group) =>
      group.electives.map(({ id, name, code }) => ({
        id,
        name,
        code,
        elective_group_id: group.id,
      })),
    );
    return { electives_list: some(electives, none) };
  },

  activeStudentsUrl({ institute, ids }) {
    const section = institute.section(ids.batch);
    const choices = institute
      .records(makeElectiveChoices)
      .filter(({ student }) => student.section === section);
    return {
      student_electives_array: some(choices, none).map(({ id, student, elective, group }) => ({
        student_elective_id: id,
        student_name: student.fullName,
        admission_no: student.admissionNumber,
        elective_subject: elective.name,
        elective_group_name: group.name,
        employee_name: [{ name: elective.subject.teacher.fullName }],
        elective_id: elective.id,
        elective_group_id: group.id,
      })),
    };
  },

  createEleciveGroupUrl({ institute, user, fields }) {
    onlyOffice(user);
    const groups = institute.records(makeElectiveGroups);
    const written = {
      name: nameIn(fields.name),
      code: fields.code,
      weeklyClasses: fields.max_weekly_classes,
      creditHours: fields.credit_hrs,
    };
    // Ids arrive as text, and '0' stands for a group that does not exist yet. With another id,
    // only the four written fields are replaced; the group keeps its id, section and electives.
    if (fields.elective_group_id !== '0') {
      Object.assign(groupOf(institute, fields.elective_group_id), written);
    } else {
      const section = institute.section(fields.batch_id);
      groups.push({ id: nextId(groups), section, electives: [], ...written });
    }
    return { message: 'The elective group is saved.' };
  },

  createEleciveSubjectUrl({ institute, user, fields }) {
    onlyOffice(user);
    const group = groupOf(institute, fields.elective_group_id);
    const [name, code] = [nameIn(fields.name), fields.code];
    if (fields.elective_id === '0') addElective(institute, group, name, code);
    else {
      const [from, elective] = electiveOf(institute, fields.elective_id);
      Object.assign(elective, { name, code });
      // An edited elective keeps its id and subject, so choices that point to it still do. When
      // the old and the chosen group are the same, it moves to the end of the list and is not
      // doubled, because the filter runs before the push.
      from.electives = from.electives.filter((other) => other !== elective);
      group.electives.push(elective);
    }
    return { message: 'The elective subject is saved.' };
  },

  deleteEleciveGroupUrl({ institute, user, fields }) {
    onlyOffice(user);
    const group = groupOf(institute, fields.elective_group_id);
    // Electives have to be deleted one by one before their group, since that is where choices by
    // students are checked.
    if (group.electives.length) throw new Refused(`${group.name} has subjects.`);
    const groups = institute.records(makeElectiveGroups);
    groups.splice(groups.indexOf(group), 1);
    return { message: 'The elective group is deleted.' };
  },

  deleteEleciveSubjectUrl({ institute, user, fields }) {
    onlyOffice(user);
    const [group, elective] = electiveOf(institute, fields.elective_id);
    if (institute.records(makeElectiveChoices).some((choice) => choice.elective === elective)) {
      throw new Refused(`Students have chosen ${elective.name}.`);
    }
    group.electives = group.electives.filter((other) => other !== elective);
    const { subject } = elective;
    // The subject goes too, unless a lesson still uses it or another elective needs it. The
    // elective has left its group by now, so that it does not count itself among those others.
    const isTaught = institute.timetable.some((lesson) => lesson.subject === subject);
    if (!isTaught && !electivesIn(institute, subject).length) {
      removeSubject(subject, institute.students);
    }
    return { message: 'The elective subject is deleted.' };
  },

  unAssignEleciveSubListUrl({ institute, user, fields }) {
    onlyOffice(user);
    const choices = institute.records(makeElectiveChoices);
    const place = choices.findIndex(({ id }) => String(id) === fields.student_elective_id);
    // findIndex gives -1 for an unknown id, and splice(-1, 1) would remove the last choice in the
    // list, which is another one.
    if (place < 0) throw new Refused('The student takes this subject no longer.');
    const [{ student, elective }] = choices.splice(place, 1);
    // Both levels of Mathematics are taught in a lesson that everybody has.
    if (elective.subject.isElective) forget(elective.subject, [student]);
    return { message: 'The elective subject is un-assigned.' };
  },
});

/** A section without electives gets copies of those of another one. */
export function copyElectives(institute: Institute, to: Section, from: Section) {
  if (groupsOf(institute, to).length) return;
  const groups = institute.records(makeElectiveGroups);
  for (const group of groupsOf(institute, from)) {
    // The spread brings name, code and weekly classes along, but the copy needs a list of its own:
    // with that of the original, both sections would share their electives. addElective then fills
    // it with new ids and with subjects of the new section.
    const copy = { ...group, id: nextId(groups), section: to, electives: [] };
    groups.push(copy);
    for (const { name, code } of group.electives) addElective(institute, copy, name, code);
  }
}

/** In the lessons that its class has already, or in its own once somebody takes it. */
function addElective(institute: Institute, group: ElectiveGroup, name: string, code: string) {
  const { section } = group;
  // Only an elective subject of this section with exactly this name is reused, so the same name in
  // two groups leads to one subject.
  let subject = subjectsIn(section).find((one) => one.isElective && one.name === name);
  if (!subject) {
    const { staff } = institute;
    // Every class has somebody for English, who takes it on.
    const teacher = staff.teacherOf('English', section.course.stage);
    subject = addSubject(section.course, name, staff, teacher);
    Object.assign(subject, { isElective: true, sections: [section] });
  }
  // Ids count across the groups of all sections, because electiveOf searches all of them by id
  // alone and takes the first match.
  const electives = institute.records(makeElectiveGroups).flatMap(({ electives }) => electives);
  group.electives.push({ id: nextId(electives), name, code, subject });
}

const groupsOf = (institute: Institute, section: Section) =>
  institute.records(makeElectiveGroups).filter((group) => group.section === section);

const groupOf = (institute: Institute, id: string) =>
  byId(institute.records(makeElectiveGroups), id, 'There is no such elective group.');

function electiveOf(institute: Institute, id: string): [ElectiveGroup, Elective] {
  for (const group of institute.records(makeElectiveGroups)) {
    const elective = group.electives.find((one) => String(one.id) === id);
    if (elective) return [group, elective];
  }
  throw new Refused('There is no such elective subject.');
}
