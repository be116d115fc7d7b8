import { makeActivities } from './activities.ts';
import { makeApplications } from './applications.ts';
import { makeAssignments } from './assignments.ts';
import { attendanceBook, attendanceNews, isMissed } from './attendance.ts';
import { type Chat, makeChats } from './chats.ts';
import { day } from './dates.ts';
import { makeInvoices, openParticulars } from './fees.ts';
import type { Institute } from './institute.ts';
import { answerersOf, makeLeaveBook } from './leave.ts';
import { makeLoans } from './library.ts';
import { makeLogs } from './logs.ts';
import { makeMail, office } from './mail.ts';
import type { Notification } from './notifications.ts';
import type { Person } from './people.ts';
import { makeVisits } from './visitors.ts';

type Row = [
  people: (Person | undefined)[],
  type: number,
  title: string,
  message: string,
  about?: object,
];

/** Unread notifications by unique id, the newest first. On the first day they tell what waits. */
export function makeInboxes(institute: Institute) {
  const inboxes = new Map<string, Notification[]>();
  for (const [people, type, title, message, about] of waitingIn(institute)) {
    for (const person of people) {
      if (!person) continue;
      const inbox = inboxes.get(person.uniqueId) ?? [];
      inboxes.set(person.uniqueId, [...inbox, { type, title, message, about }]);
    }
  }
  return inboxes;
}

/** One for each record that waits for somebody, so that a badge counts what its screen shows. */
function* waitingIn(institute: Institute): Generator<Row> {
  const administrators = institute.people.of('Admin');
  const isPending = ({ state }: { state: string }) => state.toLowerCase() === 'pending';

  for (const { owner, latest } of institute.records(makeMail).unanswered(day(-2))) {
    const people = owner === office ? administrators : [owner];
    yield [people, 2, 'New message', `${latest!.created_by} wrote to you`];
  }

  for (const { name, subject, copies, teacher } of institute.records(makeAssignments).all) {
    for (const { student } of copies.filter(({ submittedOn }) => !submittedOn)) {
      const message = `${subject.name}: ${name}`;
      yield [[student], 15, 'New assignment', message];
      yield [student.guardians, 15, `New assignment: ${student.fullName}`, message];
    }
    const unmarked = copies.filter(({ submittedOn, mark }) => submittedOn && !mark).length;
    if (unmarked) yield [[teacher], 15, 'Assignment', `${unmarked} have handed in "${name}"`];
  }

  const book = attendanceBook(institute);
  for (const student of institute.students) {
    const mark = book.markOf(student, day());
    if (isMissed(mark)) {
      const title = `Attendance: ${student.fullName}`;
      yield [student.guardians, 4, title, attendanceNews(mark!, day())];
    }
  }

  for (const invoice of institute.records(makeInvoices)) {
    const { name, due } = invoice.category;
    if (due < 0 || due > 30 || !openParticulars(invoice).length) continue;
    const { guardians, fullName } = invoice.student;
    yield [guardians, 16, `Fees: ${fullName}`, `${name}, due on ${day(due)}`, invoice];
  }

  for (const { borrower, book, dueOn, isReturned } of institute.records(makeLoans)) {
    if (!isReturned && dueOn <= day(1)) {
      yield [[borrower], 13, 'Library', `"${book.title}" is due back on ${dueOn}`];
    }
  }

  const { leaves, permissions, substitutions } = institute.records(makeLeaveBook);
  for (const request of substitutions.filter(isPending)) {
    const message = `${request.leave.applicant.fullName} asks you to take over a lesson`;
    yield [[request.substitute], 24, 'Leave request', message, request];
  }
  for (const request of [...leaves, ...permissions].filter(isPending)) {
    const { applicant } = request;
    const asked =
      'start' in request ? `leave from ${request.start}` : `some hours away on ${request.date}`;
    const message = `${applicant.fullName} asks for ${asked}`;
    if (applicant.role === 'Student') {
      yield [[applicant.section.classTeacher], 24, 'Student leave', message, request];
    } else yield [answerersOf(institute, applicant), 24, 'Leave request', message, request];
  }

  for (const visit of institute.records(makeVisits)) {
    const { name, host, date, state } = visit;
    if (state !== 'No' || date < day()) continue;
    const decides = host.role === 'Student' ? host.section.classTeacher : host;
    const message = `${name} asks to visit ${host.fullName}`;
    yield [[decides, ...administrators], 30, 'Visitor', message, visit];
  }

  for (const post of institute.records(makeActivities).filter(isPending)) {
    yield [administrators, 20, 'Activity', `${post.by.fullName}: ${post.caption}`, post];
  }
  for (const log of institute.records(makeLogs).filter(isPending)) {
    yield [administrators, 17, 'Notes', `${log.by.fullName} has written a note`, log];
  }

  for (const application of institute.records(makeApplications)) {
    const { childName, stage, from } = application;
    if (stage.startsWith('pending')) {
      const message = `${childName} applies for a place`;
      yield [administrators, 103, 'Online admission', message, application];
    } else if (stage.startsWith('approved')) {
      yield [[from], 103, 'Online admission', `${childName}: the institute has answered`];
    }
  }

  const chats = institute.records(makeChats);
  for (const [place, { from, to }] of chats.entries()) {
    const isBetween = (one: Chat) => [one.from, one.to].every((who) => [from, to].includes(who));
    if (chats.findLastIndex(isBetween) === place) {
      yield [[to], 19, 'Chat', `${from.fullName} wrote to you`];
    }
  }
}
