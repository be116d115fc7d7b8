/*
 * Answers requests to file, list, close, reopen and discuss complaints, which are read from and
 * written to one list in the institute's records. Handlers that file work out the addressee and
 * the child, then hand over to keep, which stores the complaint and tells the people involved.
 * Closing, reopening and answering first pass through found, which refuses people who are not
 * concerned. A guardian's forms rely on an earlier request: opening a child's complaints remembers
 * that child under the session token, and childrenOf puts it first when the guardian files.
 */
import { type Call, Refused, answers } from '../answers.ts';
import { asTaught } from '../model/classes.ts';
import {
  type Complaint,
  type Filed,
  complaintCategories,
  file,
  makeComplaints,
} from '../model/complaints.ts';
import { timeText } from '../model/dates.ts';
import { fileAddress } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import { type News, guardiansNews } from '../model/news.ts';
import { notify } from '../model/notifications.ts';
import type { Person, Student } from '../model/people.ts';
import { byId, some } from '../model/records.ts';

/**
 * For handlers that take everything from the form fields; the token is needed to look up the
 * opened child. About is for those that get the complaint's id from ids instead.
 */
type Asked = Pick<Call, 'institute' | 'fields' | 'token'> & { user: Person };
type About = Pick<Call, 'institute'> & { user: Person; ids: { complaint: string } };

/** The child whose complaints a guardian has opened last, by session token. */
export const makeOpenedChildren = () => new Map<string | undefined, Student>();

/** What people are not content with. The token tells who may see what. */
export default answers({
  getcomplaintCategoryUrl: () => ({ subjects: complaintCategories }),

  getstuComplaintUrl({ institute, user }) {
    // Both lists compare people by identity, not by id. The second holds what an administrator
    // wrote to this student, where a closed complaint counts as action taken, so closing it
    // through change turns 'no' into 'yes'.
    const complaints = institute.records(makeComplaints);
    return anyOf({
      self_complaints: complaints.filter(({ from }) => from === user).map(record),
      admin_complaint: complaints
        .filter(({ from, to }) => from.role === 'Admin' && to === user)
        .map((complaint) => ({
          ...record(complaint),
          action_taken: complaint.isOpen ? 'no' : 'yes',
        })),
    });
  },

  getempComplaintUrl({ institute, user }) {
    const complaints = institute.records(makeComplaints);
    // Only complaints addressed to this very person match. One sent to 'administration' has a
    // string in to and stays out of these lists, whoever reads them.
    const fromRole = (role: Person['role']) =>
      complaints.filter(({ from, to }) => from.role === role && to === user).map(record);
    return {
      complaint_details: {
        my_complaints: complaints.filter(({ from }) => from === user).map(record),
        from_admin: fromRole('Admin'),
        from_guardian: fromRole('Parent'),
      },
    };
  },

  /** What others have written about the child. */
  getparentComplaintUrl({ institute, ids, user, token }) {
    const child = institute.student(ids.student);
    // Kept before the list is built, so a child without complaints is remembered too. Opening
    // another child under the same token replaces the entry, and the forms that name no child then
    // file about the new one.
    institute.records(makeOpenedChildren).set(token, child);
    // The guardian is not shown what the child itself has filed. found applies the same rule to
    // single complaints, so the two must change together.
    const complaints = institute
      .records(makeComplaints)
      .filter(({ from, about }) => about === child && from !== child);
    // Students have no entry: what a student files through getcreateComplaintUrl is about that
    // same student, and the filter above leaves it out.
    const roles = { Admin: 'Admin', Parent: 'Parent', Employee: 'Teacher' } as const;
    // The keys after the spread replace those of record, so the order matters: status becomes
    // 'Open' or 'Closed' here where record has 'open' or 'closed'.
    return anyOf({
      complaints: complaints.map((complaint) => ({
        ...record(complaint),
        status: complaint.isOpen ? 'Open' : 'Closed',
        complaint_category: complaint.category || null,
        complaint_to: addressee(complaint, user),
        // Other rows name them already.
        complained_by: 0,
        complained_against: 0,
        by_whom: roles[complaint.from.role as keyof typeof roles],
      })),
    });
  },

  /** Administrators see everything, others what the administration has written to them. */
  getcomplaintlist({ institute, user }) {
    const complaints = institute.records(makeComplaints);
    const isOffice = user.role === 'Admin';
    // A complaint to a subject teacher is filed without a category, so the lesson's name takes
    // that column. The student's name is blank for an anonymous complaint, because the student it
    // is about may be the one who wrote it.
    const list = (isIt: (complaint: Complaint) => boolean) =>
      complaints.filter(isIt).map((complaint) => ({
        complaint_id: String(complaint.id),
        subject: complaint.subject,
        complaint: complaint.complaint,
        complaint_category: complaint.category || complaint.lesson,
        complaint_by: nameOf(complaint),
        student_name: complaint.isAnonymous ? '' : (complaint.about?.fullName ?? ''),
        date_created: complaint.date,
        complaint_status: complaint.isOpen ? ('Open' as const) : ('Close' as const),
        file_link: complaint.fileLink,
        file_name: complaint.fileName,
      }));
    // For the office the first list joins what students filed with what administrators wrote to
    // particular people. For everybody else isOffice is false, which empties the second and third
    // lists and leaves only an administrator's complaints to that user in the first.
    return anyOf({
      student_complaints: list(({ from, to }) =>
        isOffice
          ? from.role === 'Student' || (from.role === 'Admin' && to !== 'administration')
          : from.role === 'Admin' && to === user,
      ),
      guardian_complaints: list(({ from }) => isOffice && from.role === 'Parent'),
      employee_complaints: list(({ from }) => isOffice && from.role === 'Employee'),
    });
  },

  getClassSectionUrl({ institute, user }) {
    const taught = institute.sectionsOf(institute.employee(user.uniqueId));
    return {
      classes: some(taught, 'You have no class.').map(({ id, name, course }) => ({
        batch_id: id,
        course_name: course.name,
        batch: name,
      })),
    };
  },

  getEmpStudentListUrl: ({ institute, ids }) => ({
    student_list: institute.section(ids.batch).students.map(({ uniqueId, fullName }) => ({
      student_id: uniqueId,
      student_name: fullName,
    })),
  }),

  /** Also somebody who has not chosen a child yet asks: the number then is the guardian's. */
  getSubjectUrl({ institute, ids }) {
    const person = institute.person(ids.guardian);
    // As long as no child is chosen, the guardian's first child decides which subjects are
    // offered.
    const child = person.role === 'Parent' ? person.children[0] : institute.student(ids.guardian);
    return {
      subjects: child.subjects.map((subject) => ({
        id: subject.id,
        name: `${asTaught({ section: child.section, subject }).name} (${subject.teacher.fullName})`,
      })),
    };
  },

  // The student is both sender and subject. Only the exact value '1' makes the complaint
  // anonymous, and no other filing handler sets this.
  getcreateComplaintUrl: (call) =>
    keep(call, {
      to: 'administration',
      about: call.institute.student(call.user.uniqueId),
      category: categoryOf(call.fields.category_id),
      note: call.fields.note,
      isAnonymous: call.fields.is_anonymous === '1',
    }),

  createEmpComplaintUrl(call) {
    const about = call.institute.student(call.fields.student_id);
    // 'P' addresses the child's first guardian, and isFor lets the other guardian count as
    // addressee as well. Any other value sends the complaint to the administration.
    return keep(call, {
      to: call.fields.to_whom === 'P' ? about.guardians[0] : 'administration',
      about,
      category: categoryOf(call.fields.category_id),
      note: call.fields.note,
    });
  },

  // The child opened last under this token is taken, otherwise the guardian's first. For a user
  // who is no guardian the list is empty, and the complaint is stored without a child.
  getparentAdminUrl: (call) =>
    keep(call, {
      to: 'administration',
      about: childrenOf(call)[0],
      category: categoryOf(call.fields.category_id),
    }),

  getparentTeacherUrl(call) {
    const subject = call.institute.subject(call.fields.sub_id);
    // The opened child is tried first, so where two siblings learn the same subject the complaint
    // is about the one whose list was open.
    const about = childrenOf(call).find((child) => child.subjects.includes(subject));
    if (!about) throw new Refused('Your child does not learn this subject.');
    // The lesson is stored under the name it has in the child's section. It stands in for the
    // category, which this form does not set.
    const { name: lesson } = asTaught({ section: about.section, subject });
    return keep(call, { to: subject.teacher, about, lesson });
  },

  getcloseComplaintUrl: (call) => change(call, false),
  getEmpcloseComplaintUrl: (call) => change(call, false),
  getreOpenComplaintUrl: (call) => change(call, true),
  getEmpreOpenComplaintUrl: (call) => change(call, true),

  getstuFeedbackListUrl: talk,
  getEmpFeedbackListUrl: talk,
  getParentFeedbackListUrl: talk,
  getfeedbackdetails: talk,
  getstuFeedbackUrl: reply,
  getEmpFeedbackUrl: reply,
  getParentFeedbackUrl: reply,
  Postfeedbackdetails: reply,
});

/** As most lists have it; each adds its own. */
function record(complaint: Complaint) {
  const { from, about } = complaint;
  // parent_name is the sender where a guardian filed, otherwise the child's first guardian, and an
  // empty string where neither exists. A complaint by a teacher about a child thus shows that
  // child's first guardian.
  return {
    id: complaint.id,
    date: complaint.date,
    subject: complaint.subject,
    complaint: complaint.complaint,
    category: complaint.category,
    subject_name: complaint.lesson,
    note: complaint.note,
    created_by: nameOf(complaint),
    student_name: about?.fullName ?? null,
    parent_name: (from.role === 'Parent' ? from : about?.guardians[0])?.fullName ?? '',
    status: complaint.isOpen ? 'open' : 'closed',
    file_link: complaint.fileLink,
    file_name: complaint.fileName,
  };
}

/**
 * Only the displayed name is hidden. The complaint keeps its real sender, which found, change and
 * tell need to recognise the person.
 */
const nameOf = ({ isAnonymous, from }: Complaint) => (isAnonymous ? 'Anonymous' : from.fullName);

function addressee(complaint: Complaint, user: Person) {
  // A guardian also reads 'Me' where the complaint went to the other guardian of the same child,
  // because isFor treats the two as one addressee.
  const { to } = complaint;
  if (to === 'administration') return '';
  return isFor(complaint, user) ? 'Me' : to.fullName;
}

/** What is written to one guardian is for both. */
function isFor({ to, about }: Complaint, user: Person) {
  // Typed as possible addressees so that includes accepts to, which may be 'administration'. If a
  // complaint went to the mother and the father asks, both are among the guardians and the answer
  // is true. Without a child only the exact addressee counts.
  const guardians: Complaint['to'][] = about?.guardians ?? [];
  return to === user || (guardians.includes(to) && guardians.includes(user));
}

const categoryOf = (id: string) => byId(complaintCategories, id, 'Choose a category.').category;

/** A guardian's forms name no child: the one whose complaints are open comes first. */
function childrenOf({ institute, user, token }: Asked) {
  if (user.role !== 'Parent') return [];
  const opened = institute.records(makeOpenedChildren).get(token);
  // The opened child stands in the list twice, which does not matter to the callers: one takes the
  // first entry and the other the first match.
  return opened ? [opened, ...user.children] : user.children;
}

function keep({ institute, user, fields }: Asked, filed: Partial<Filed> & Pick<Filed, 'to'>) {
  const fileName = fields.attachment_name;
  // The caller's values are spread last and win over the common ones. Without an attachment the
  // name is falsy, so no address is built and fileLink stays falsy too.
  const complaint = file(institute.records(makeComplaints), {
    from: user,
    subject: fields.subject,
    complaint: fields.complaint,
    fileLink: fileName && fileAddress(institute, 'complaints_folder', fileName),
    fileName,
    ...filed,
  });
  tell(institute, complaint, user, `New complaint: ${complaint.subject}`);
  return { message: 'Your complaint was sent.' };
}

function found({ institute, user }: { institute: Institute; user: Person }, id: string) {
  const complaint = institute.records(makeComplaints).find((one) => String(one.id) === id);
  // Administrators may reach every complaint, others those they sent or received, and guardians
  // also those about their child. Where to is 'administration' it equals no person, so the role
  // check is what admits the office.
  const isConcerned =
    complaint &&
    (user.role === 'Admin' ||
      [complaint.from, complaint.to].includes(user) ||
      // Never what the child itself has filed.
      (complaint.from !== complaint.about &&
        complaint.about?.guardians.some((guardian) => guardian === user)));
  // An unknown id and somebody else's complaint get the same answer, so the message does not tell
  // which it was.
  if (!isConcerned) throw new Refused('There is no such complaint.');
  return complaint;
}

function change({ ids, ...call }: About, isOpen: boolean) {
  const complaint = found(call, ids.complaint);
  // What the administration has written is settled by whom it is for.
  if (isFor(complaint, call.user) && complaint.from.role !== 'Admin') {
    // If a guardian complains about a lesson, the teacher is refused here, while that guardian and
    // the administrators can close it. If an administrator wrote to a student, the student may
    // close it although it is addressed to them.
    throw new Refused('Whoever a complaint is for can neither close nor reopen it.');
  }
  // This changes the stored complaint itself, so the lists show the new state at the next request.
  complaint.isOpen = isOpen;
  const change = isOpen ? 'Open again' : 'Closed';
  tell(call.institute, complaint, call.user, `${change}: ${complaint.subject}`);
  return { message: isOpen ? 'The complaint is open again.' : 'The complaint is closed.' };
}

function talk({ ids, ...call }: About) {
  const complaint = found(call, ids.complaint);
  const { replies, from, isAnonymous } = complaint;
  if (!replies.length) throw new Refused('Nobody has answered yet.');
  // Administrators' screens know the name themselves.
  const complainant = isAnonymous && call.user.role === 'Admin' ? '' : nameOf(complaint);
  // The sender's own replies carry the masked name as well; otherwise the conversation would give
  // away who filed an anonymous complaint. Replies by others show their full names.
  return {
    replies: replies.map((entry) => ({
      user_name: entry.from === from ? complainant : entry.from.fullName,
      date: entry.date,
      feedback: entry.text,
    })),
  };
}

function reply({ fields, ...call }: Asked) {
  // Only the check ignores surrounding spaces; the text is stored as it was typed. A message of
  // nothing but spaces is refused before the complaint is looked up.
  if (!fields.feedback.trim()) throw new Refused('Write something first.');
  const complaint = found(call, fields.complaint_id);
  // found has to come first, so that nobody who is refused leaves an entry. The open or closed
  // state is not consulted, so a closed complaint takes answers too.
  complaint.replies.push({ from: call.user, date: timeText(), text: fields.feedback });
  tell(call.institute, complaint, call.user, `Answer: ${complaint.subject}`);
  return { message: 'Your comment was sent.' };
}

/** Whoever it is between, but not the one who writes. Of a guardian's matter both are told. */
function tell(institute: Institute, { from, to, about }: Complaint, by: Person, message: string) {
  // 'administration' is no person, so it is replaced by everybody who has the role Admin at this
  // moment.
  const sides = [from, ...(to === 'administration' ? institute.people.of('Admin') : [to])];
  const isGuardian = ({ role }: Person) => role === 'Parent';
  const news = { type: 14, title: 'Complaints', message };
  // Guardians are taken out of the direct list because guardiansNews covers them through the
  // child. Left in, the guardian who filed or received the complaint would be told twice.
  const told: News[] = [[sides.filter((side) => !isGuardian(side)), news]];
  if (about && sides.some(isGuardian)) told.push(guardiansNews(about, news));
  // The writer is removed from each group separately. If a father answers a teacher's complaint,
  // the teacher is told by the first group and the mother by the second.
  for (const [people, notification] of told) {
    const others = people.filter((person) => person !== by);
    notify(institute, others, notification);
  }
}

/** Where all lists are empty there is nothing to show. */
function anyOf<Lists extends Record<string, unknown[]>>(lists: Lists) {
  // Having nothing to show is a normal return value here and not a Refused. The empty lists are
  // still included, so the keys are the same in both cases.
  if (Object.values(lists).some(({ length }) => length)) return lists;
  return { status: '400', message: 'There are no complaints.', ...lists };
}
