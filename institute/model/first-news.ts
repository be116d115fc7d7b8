/*
 * Turns the records that wait for an answer, a payment or some other step into the notifications
 * people find at first. A generator goes through one kind of record after another and yields pairs
 * of recipients and a notification; makeInboxes consumes it and files each notification under the
 * unique id of every recipient. The order within an inbox is therefore the order in which the
 * generator yields. Some recipients are chosen here, others by the helpers that build the news.
 */
import { makeActivities } from './activities.ts';
import { makeApplications } from './applications.ts';
import { makeAssignments } from './assignments.ts';
import { attendanceBook, attendanceNews, isMissed } from './attendance.ts';
import { type Chat, makeChats } from './chats.ts';
import { day } from './dates.ts';
import { makeInvoices, openParticulars } from './fees.ts';
import type { Institute } from './institute.ts';
import { makeLeaveBook } from './leave.ts';
import { makeLoans } from './library.ts';
import { makeLogs } from './logs.ts';
import { makeMail, office } from './mail.ts';
import {
  type News,
  applicationNews,
  decisionNews,
  guardiansNews,
  leaveNews,
  logNews,
  postNews,
  substitutionNews,
  visitNews,
} from './news.ts';
import type { Notification } from './notifications.ts';
import { makeVisits } from './visitors.ts';

/** Unread notifications by unique id, the newest first. On the first day they tell what waits. */
export function makeInboxes(institute: Institute) {
  const inboxes = new Map<string, Notification[]>();
  for (const [people, notification] of waitingIn(institute)) {
    for (const person of people) {
      // A list of recipients may have gaps, which are skipped here so that the places that yield
      // need not check.
      if (!person) continue;
      const inbox = inboxes.get(person.uniqueId) ?? [];
      inboxes.set(person.uniqueId, [...inbox, notification]);
    }
  }
  return inboxes;
}

/** One for each record that waits for somebody, so that a badge counts what its screen shows. */
function* waitingIn(institute: Institute): Generator<News> {
  const administrators = institute.people.of('Admin');
  // Ignores case, so "Pending" and "pending" both count.
  const isPending = ({ state }: { state: string }) => state.toLowerCase() === 'pending';

  for (const { owner, latest } of institute.records(makeMail).unanswered(day(-2))) {
    // The office is no single person, so mail that waits there goes to all administrators.
    const people = owner === office ? administrators : [owner];
    const message = `${latest!.created_by} wrote to you`;
    yield [people, { type: 2, title: 'New message', message }];
  }

  for (const { name, subject, copies, teacher } of institute.records(makeAssignments).all) {
    const news = { type: 15, title: 'New assignment', message: `${subject.name}: ${name}` };
    // A copy without a submission date is still to be done: the student hears of it, and so do the
    // guardians.
    for (const { student } of copies.filter(({ submittedOn }) => !submittedOn)) {
      yield [[student], news];
      yield guardiansNews(student, news);
    }
    // The teacher gets one notification for the whole assignment, not one per copy. With five
    // copies handed in and three of them marked, it speaks of 2; with none left to mark, nothing
    // is sent.
    const unmarked = copies.filter(({ submittedOn, mark }) => submittedOn && !mark).length;
    const message = `${unmarked} have handed in "${name}"`;
    if (unmarked) yield [[teacher], { type: 15, title: 'Assignment', message }];
  }

  const book = attendanceBook(institute);
  for (const student of institute.students) {
    // Only today's mark matters here; absences of earlier days bring no news.
    const mark = book.markOf(student, day());
    if (isMissed(mark)) {
      const message = attendanceNews(mark!, day());
      yield guardiansNews(student, { type: 4, title: 'Attendance', message });
    }
  }

  for (const invoice of institute.records(makeInvoices)) {
    const { name, due } = invoice.category;
    // Fees are announced from 30 days ahead up to the due day itself. Of the present categories
    // only the tuition fee, due in 20 days, passes; the ones at -40 and 35 do not. An invoice with
    // nothing open is left out as well.
    if (due < 0 || due > 30 || !openParticulars(invoice).length) continue;
    const message = `${name}, due on ${day(due)}`;
    yield guardiansNews(invoice.student, { type: 16, title: 'Fees', message, about: invoice });
  }

  for (const { borrower, book, dueOn, isReturned } of institute.records(makeLoans)) {
    // Includes what is due tomorrow, today or earlier, so an overdue book is announced too.
    if (!isReturned && dueOn <= day(1)) {
      const message = `"${book.title}" is due back on ${dueOn}`;
      yield [[borrower], { type: 13, title: 'Library', message }];
    }
  }

  const { leaves, permissions, substitutions } = institute.records(makeLeaveBook);
  for (const request of substitutions.filter(isPending)) yield substitutionNews(request);
  for (const request of [...leaves, ...permissions].filter(isPending)) {
    yield leaveNews(institute, request);
  }

  for (const visit of institute.records(makeVisits)) {
    // Visits of past days are left out, even if their state is still "No".
    if (visit.state === 'No' && visit.date >= day()) yield visitNews(institute, visit);
  }

  for (const post of institute.records(makeActivities).filter(isPending)) {
    yield postNews(institute, post);
  }
  for (const log of institute.records(makeLogs).filter(isPending)) {
    yield logNews(institute, log, log.by);
  }

  for (const application of institute.records(makeApplications)) {
    const { stage } = application;
    // The stage is matched by its beginning, so longer values that start with these words count
    // too. Any other stage brings no news.
    if (stage.startsWith('pending')) {
      yield applicationNews(institute, application, 'applies for a place');
    } else if (stage.startsWith('approved')) {
      yield decisionNews(application);
    }
  }

  const chats = institute.records(makeChats);
  for (const [place, { from, to }] of chats.entries()) {
    // True for a chat between the same two people, whichever of them wrote.
    const isBetween = (one: Chat) => [one.from, one.to].every((who) => [from, to].includes(who));
    // Only the last entry of each pair yields, and its recipient is told. If one writes at place 0
    // and the other answers at place 1, place 0 is skipped and only the first writer gets a
    // notification.
    if (chats.findLastIndex(isBetween) === place) {
      yield [[to], { type: 19, title: 'Chat', message: `${from.fullName} wrote to you` }];
    }
  }
}
