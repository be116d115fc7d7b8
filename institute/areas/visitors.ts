/*
 * Keeps two separate lists: visits, each for a day and a host, and permits, which name people who
 * may visit a child. A visit starts as allowed or as waiting for an answer, which
 * ApproveOrDisapprove gives; postVisitorExitUrl then notes when the visitor comes and leaves.
 * Notices go out along the way to those whom a step concerns. Permits are added, changed and
 * removed by requests of their own, which do not touch the visits.
 */
import { Refused, answers } from '../answers.ts';
import { day, timeNow } from '../model/dates.ts';
import { fileAddress } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import { visitNews } from '../model/news.ts';
import { forget, notify } from '../model/notifications.ts';
import type { Person } from '../model/people.ts';
import { byId, nextId, some } from '../model/records.ts';
import { type Visit, categories, gates, makePermits, makeVisits } from '../model/visitors.ts';

const weekDays = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

/** Who comes to the gate, and who may. */
export default answers({
  // With a date, just that day is shown, otherwise today and later. The sorting works on the array
  // that filter made, so the stored list keeps its order, and visits of one day stay in the order
  // in which they were recorded.
  getVisitorPostAPIUrl({ institute, user, fields }) {
    const wanted = fields.date;
    return {
      data: some(
        institute
          .records(makeVisits)
          .filter(({ date }) => (wanted ? date === wanted : date >= day()))
          .filter((visit) => concerns(institute, visit, user))
          .sort((one, other) => one.date.localeCompare(other.date))
          .map(entry),
      ),
    };
  },

  // The host is the sole condition, so past visits are listed too.
  getVisitorListUrl({ institute, ids }) {
    const host = institute.person(ids.user);
    const visits = institute.records(makeVisits).filter((visit) => visit.host === host);
    return { message: some(visits.map(entry)) };
  },

  // An answer may still be changed until the visitor is inside. "1" approves, every other value
  // disapproves.
  ApproveOrDisapprove({ institute, user, fields }) {
    const visits = institute.records(makeVisits);
    const visit = byId(visits, fields.entry_visitor_id, 'There is no such visit.');
    if (visit.in) throw new Refused('The visitor is inside already.');
    visit.state = fields.approve === '1' ? 'Yes' : 'Disapproved';
    forget(institute, visit);
    const answer = visit.state === 'Yes' ? 'may come in' : 'is not let in';
    // Whoever gives the answer gets no notice of it; if the same person recorded the visit and is
    // its host, nobody is left to tell.
    const others = [visit.recordedBy, visit.host].filter((person) => person !== user);
    notify(institute, others, { type: 30, title: 'Visitor', message: `${visit.name} ${answer}` });
  },

  // The first call marks the arrival and tells the host, the second marks the leaving. A third
  // changes nothing, because ??= fills out just while it is null. An unknown visitor has no state
  // and is refused like one not approved.
  postVisitorExitUrl({ institute, fields }) {
    const visit = institute
      .records(makeVisits)
      .find((visit) => String(visitorId(visit)) === fields.visitor_id);
    if (visit?.state !== 'Yes') throw new Refused('The visit is not approved.');
    if (visit.in) {
      visit.out ??= timeNow();
      return;
    }
    visit.in = timeNow();
    const message = `${visit.name} has come, at ${visit.gate}`;
    notify(institute, [visit.host], { type: 30, title: 'Visitor', message });
  },

  getVisitorGate: () => ({ gate_list: gates.map(({ id, name }) => ({ id, gate_name: name })) }),
  getVisitorCategoriesUrl: () => ({ categories }),
  visitorvalidityUrl: () => ({
    validity_list: ['1 month', '3 months', '1 year'].map((validity, id) => ({
      id: id + 1,
      validity,
    })),
  }),
  // Monday is 1 and Saturday 6; Sunday is not offered.
  getWeekdaysUrl: () => ({ week_list: weekDays.map((day, index) => ({ id: index + 1, day })) }),

  // User type "2" lists the students of the section in batch_id, every other type the employees,
  // for whom batch_id is not read.
  getVisitorListAPIUrl({ institute, fields }) {
    const people =
      fields.user_type === '2' ? institute.section(fields.batch_id).students : institute.employees;
    return {
      users_list: some(
        people.map(({ uniqueId, fullName }) => ({ user_id: uniqueId, user_name: fullName })),
      ),
    };
  },

  postVisitorUrl({ institute, user, fields }) {
    const visits = institute.records(makeVisits);
    const host = institute.person(fields.visiting_person_user_id);
    if (host.role !== 'Student' && host.role !== 'Employee') throw new Refused('Nobody to visit.');
    // An empty date means today, and today itself passes the next check, since just earlier days
    // are refused.
    const date = fields.date || day();
    if (date < day()) throw new Refused('That day is over.');
    // "2" lets the visitor in at once: the visit starts as "Yes" and no notice is sent. Otherwise
    // it starts as "No", and postVisitorExitUrl refuses it until it is approved.
    const isLetIn = fields.need_permission === '2';
    // The id is the count plus 1, which stays unique as long as no visit is removed. Permits can
    // be deleted, so they use nextId instead.
    const visit: Visit = {
      id: visits.length + 1,
      date,
      name: fields.visitor_name,
      photo: fileAddress(institute, 'parent_visitor', fields.visitor_image),
      mobile: fields.mobile_no,
      from: fields.from,
      purpose: fields.purpose,
      gate: named(gates, fields.gate_id) ?? '',
      category: named(categories, fields.visitor_category) ?? null,
      party: fields.no_of_visitor,
      vehicle: fields.vehicle_details,
      host,
      recordedBy: user,
      state: isLetIn ? 'Yes' : 'No',
      in: null,
      out: null,
    };
    visits.push(visit);
    // The result of visitNews starts with the people to ask, followed by the notice, and so fits
    // the remaining parameters of notify.
    if (!isLetIn) notify(institute, ...visitNews(institute, visit));
    return { message: 'The visitor is recorded.' };
  },

  // A permit goes out with two numbers: id 3 gives entry_guardian_id 3, which
  // deleteParentVisitorUrl takes, and visitor_id 703, which postParentVisitorUrl takes as
  // entry_id.
  getParentVisitorListUrl({ institute, ids }) {
    const child = institute.student(ids.student);
    const permits = institute.records(makePermits).filter((permit) => permit.child === child);
    return {
      entry_guardians_list: some(
        permits.map((permit) => ({
          entry_guardian_id: permit.id,
          visitor_id: visitorId(permit),
          visitor_name: permit.name,
          visitor_image: permit.photo,
          visit_category_name: permit.category,
          mobile_no: permit.mobile,
          email_id: permit.email,
        })),
      ),
    };
  },

  postParentVisitorUrl({ institute, fields }) {
    const permits = institute.records(makePermits);
    const category = named(categories, fields.visitor_category);
    if (!category) throw new Refused('Choose a category.');
    // "0" asks for a new permit. Another number without a match is refused, so that a change to a
    // removed permit does not bring it back as a new one.
    const old = permits.find((permit) => String(visitorId(permit)) === fields.entry_id);
    if (!old && fields.entry_id !== '0') throw new Refused('This person was removed meanwhile.');
    const entered = {
      name: fields.guardian_name,
      mobile: fields.mobile_no,
      email: fields.email_id,
      category,
      // What a change leaves empty stays as it was.
      from: fields.from || (old?.from ?? ''),
      photo: fields.visitor_image
        ? fileAddress(institute, 'parent_visitor', fields.visitor_image)
        : (old?.photo ?? ''),
    };
    // The id and the child are not among the entered values, so a change keeps both. Name, mobile
    // and email are replaced as sent, even by empty text.
    if (old) Object.assign(old, entered);
    else {
      const child = institute.student(fields.student_user_id);
      permits.push({ id: nextId(permits), child, ...entered });
    }
    return { message: `${entered.name} may visit your child.` };
  },

  deleteParentVisitorUrl({ institute, fields }) {
    const permits = institute.records(makePermits);
    const place = permits.findIndex(({ id }) => String(id) === fields.entry_guardian_id);
    // Without a match findIndex gives -1, which splice would read as the last permit, so this
    // check has to come first.
    if (place < 0) throw new Refused('This person was removed already.');
    permits.splice(place, 1);
  },
});

/** The gate and the office see everybody, others those whom they expect or have recorded. */
function concerns(institute: Institute, visit: Visit, user: Person) {
  // Just the people are taken from visitNews, and nothing is sent. They are the ones asked about
  // the visit, so whoever gets the question also finds the visit in the list.
  const [deciders] = visitNews(institute, visit);
  return user.login === 'guard' || [...deciders, visit.host, visit.recordedBy].includes(user);
}

/** The number of a visitor is not that of the visit, or of the permit. */
const visitorId = ({ id }: { id: number }) => 700 + id;

/**
 * The visitor's number is worked out on each call, not stored: visit 5 goes out as 705 and
 * "V-705". Both times are null until postVisitorExitUrl fills them.
 */
function entry(visit: Visit) {
  return {
    entry_visitor_id: visit.id,
    visitor_id: visitorId(visit),
    unique_visitor_no: `V-${visitorId(visit)}`,
    visitor_name: visit.name,
    visitor_image: visit.photo,
    from: visit.from,
    is_approved: visit.state,
    in_time: visit.in,
    out_time: visit.out,
    created_by_user_id: visit.recordedBy.uniqueId,
    visiting_person: visit.host.fullName,
    visit_category_name: visit.category,
    mobile_no: visit.mobile,
    purpose: visit.purpose,
    gate_name: visit.gate,
    date: visit.date,
    no_of_visitor: visit.party,
    vehicle_details: visit.vehicle,
  };
}

/**
 * Without a match the name is undefined: postVisitorUrl then puts an empty gate or a null
 * category, while postParentVisitorUrl refuses.
 */
const named = (list: { id: number; name: string }[], id: string) =>
  list.find((item) => String(item.id) === id)?.name;
