/*
 * Takes requests for leave, for hours away and for substitutes, shows them to whoever must answer,
 * and records the answer. All of them live in the one book from makeLeaveBook, where a request
 * starts out pending and decide settles it once. Each handler first narrows the book to what the
 * user may see, by comparing person objects, and only then looks up the id, so an id from outside
 * that list is not found. New requests go through apply or askForHours and are then announced with
 * notify; forget is called when a request is answered or taken back.
 */
import type { LeaveAnswer } from '../../src/services/admin-dashboard/leave.ts';
import { Refused, answers } from '../answers.ts';
import { attendanceBook, leaveTypes } from '../model/attendance.ts';
import { asTaught } from '../model/classes.ts';
import { isoDate } from '../model/dates.ts';
import type { Institute } from '../model/institute.ts';
import {
  type Leave,
  type LeaveState,
  type Permission,
  answerersOf,
  compensatoryLeave,
  hasTakenOver,
  lengthOf,
  makeLeaveBook,
  staffLeaveTypes,
  substitutesFor,
} from '../model/leave.ts';
import { leaveNews, substitutionNews } from '../model/news.ts';
import { forget, notify, notifyFamily } from '../model/notifications.ts';
import type { Employee, Person } from '../model/people.ts';
import { byId, some } from '../model/records.ts';
import type { Lesson } from '../model/timetable.ts';

type Fields = Record<string, string>;

/** Each list has its own spelling. */
const ownWords = { approved: 'approved', pending: 'Pending', rejected: 'rejected' };
const answerWords = { approved: 'Approved', pending: 'Pending', rejected: 'Rejected' } as const;
const studentWords = { approved: 'Approved', pending: 'Pending', rejected: 'recjected' };

/** One book of leave, whoever asks and whoever answers, in both modes of the app. */
export default answers({
  // Employees, simple mode

  getEmployeeLeaveUrl({ institute, user }) {
    return {
      leave_types: balances(institute, user).map(({ id, taken, ...type }) => ({
        id,
        leave_type: type.name,
        total: type.total,
        continuous_leave: type.inARow,
        maximum_leave_per_month: type.perMonth,
        taken,
        carry_forward: type.carried,
      })),
      applied_leaves: leavesOf(institute, user).map((leave) => ({
        leave_id: leave.id,
        type: leave.type,
        reason: leave.reason,
        applied_date: leave.appliedAt,
        end_date: leave.end,
        status: leave.state,
      })),
    };
  },

  // The form sends the id that getEmployeeLeaveUrl gave out. The book stores the name of the type,
  // so staffType translates it first.
  getEmployeeApplyLeaveUrl({ institute, user, fields }) {
    applyAsEmployee(institute, user, fields, staffType(fields.employee_leave_types_id));
    return sent;
  },

  getCancelLeaveUrl: ({ institute, user, ids }) => takeBack(institute, user, ids.leave),

  // Employees, advance mode

  getEmpNewLeave({ institute, user }) {
    const { permissions } = institute.records(makeLeaveBook);
    // The balance and the unpaid days are two sides of one sum, each stopped at 0. With a total of
    // 12 and 2 carried over, 10 days taken leave a balance of 4 and no lop_days; 16 taken leave a
    // balance of 0 and 2 lop_days.
    return {
      leave_type_list: balances(institute, user).map(({ id, taken, ...type }) => ({
        leave_type_id: id,
        leave_type: type.name,
        max_leave_count: type.total,
        max_leave_per_month: type.perMonth,
        continuous_leave: type.inARow,
        leave_balance: Math.max(0, type.total + type.carried - taken),
        previous_year_leave_balance: type.carried,
        lop_days: Math.max(0, taken - type.total - type.carried),
        leaves_taken: taken,
      })),
      leave_request_list: leavesOf(institute, user).map((leave) => ({
        leave_request_id: leave.id,
        leave_type: leave.type,
        reason: leave.reason,
        applied_date: leave.appliedAt.slice(0, 10),
        start_date: leave.start,
        end_date: leave.end,
        status: ownWords[leave.state],
      })),
      permissions_request_list: permissions
        .filter(({ applicant }) => applicant === user)
        .map((permission) => ({
          permission_request_id: permission.id,
          date: permission.date,
          out_time: permission.from,
          in_time: permission.until,
          reason: permission.reason,
          status: ownWords[permission.state],
        })),
    };
  },

  /** The lessons that the applicant misses on one day, and who is free to take them. */
  getPostSubstitution({ institute, user, fields }) {
    const [year, month, date] = fields.start_date.split('-').map(Number);
    // The form counts months from 1, while isoDate is given them counted from 0.
    const day = isoDate(year, month - 1, date);
    // By the clock: a class stands there once more when another comes between its lessons.
    const batches = attendanceBook(institute)
      .lessonsOf(user, day)
      .reduce<Lesson[][]>((groups, lesson) => {
        // Only the latest group is compared, so lessons in sections A, A, B, A make three groups:
        // A with two lessons, then B, then A again. For the first lesson there is no group yet,
        // and the comparison with undefined opens one.
        const last = groups.at(-1);
        if (last?.[0].section === lesson.section) last.push(lesson);
        else groups.push([lesson]);
        return groups;
      }, [])
      .map((lessons) => {
        // A group is never empty and holds one section only, so its first lesson can speak for
        // all.
        const [{ section }] = lessons;
        // The entry id is the lesson's place in the timetable plus 1, and PostSubstitute takes the
        // 1 off again. The timetable must therefore keep its order between the two calls, and
        // lessonsOf must give the timetable's own objects, or indexOf would not find them.
        const class_timings_list = lessons.map((lesson) => ({
          class_timings: `${lesson.timing.start} - ${lesson.timing.end}`,
          timetable_entry_id: institute.timetable.indexOf(lesson) + 1,
          employee_substitute_list: substitutesFor(institute, lesson, day).map((teacher) => ({
            substitute_id: teacher.recordId,
            substitute_name: teacher.fullName,
          })),
        }));
        // The batch's list joins those of its lessons without removing repeats: a teacher who is
        // free for two of them stands in it twice.
        return {
          course_name: section.course.name,
          batch_name: section.name,
          class_timings_list,
          employee_substitute_list: class_timings_list.flatMap(
            ({ employee_substitute_list }) => employee_substitute_list,
          ),
        };
      });
    return { substitution_list: [{ date: day, batches }] };
  },

  PostSubstitute({ institute, user, fields, body }) {
    const { data = [] } = body as { data?: Fields[] };
    const type = staffType(fields.leave_type_id);
    // The leave comes first: if it is refused, the error ends the call before any substitute is
    // asked. The leave is also what ties each substitution to the applicant.
    const leave = applyAsEmployee(institute, user, fields, type);
    const book = institute.records(makeLeaveBook);
    // The app sends an empty entry where nobody was named.
    for (const { date, time_table_entry_id, substitute_id } of data) {
      // An id of '0' leads to index -1 and a missing one to NaN. Neither finds a lesson, so such
      // an entry is passed over and the rest still goes out.
      const lesson = institute.timetable[Number(time_table_entry_id) - 1];
      if (!lesson) continue;
      const substitute = institute.employee(String(substitute_id));
      const request = book.askSubstitute({ leave, date, lesson, substitute });
      notify(institute, ...substitutionNews(request));
    }
    return sent;
  },

  PostApplyPermission({ institute, user, fields }) {
    const { Date: date, start_time: from, end_time: until, reason } = fields;
    // The times are compared as text, which is right for two-digit hours: '09:30' comes before
    // '10:15'. Equal times are refused as well.
    if (until <= from) throw new Refused('You would be back before you leave.');
    // Stores the employee's own record, since later lookups compare the applicant with the user by
    // identity.
    const applicant = institute.employee(user.uniqueId);
    const permission = institute
      .records(makeLeaveBook)
      .askForHours({ applicant, date, from, until, reason });
    notify(institute, ...leaveNews(institute, permission));
    return sent;
  },

  getLeaveCompensationtypeUrl: () => ({
    compensatory_leave_list: [{ leave_type_id: '1', leave_type: compensatoryLeave }],
  }),

  getApplyCompensationLeaveUrl({ institute, user, fields }) {
    // There is a single type here, so the id only tells whether one was chosen. Without it the
    // type stays undefined and apply refuses the request.
    const type = fields.leave_type_id && compensatoryLeave;
    applyAsEmployee(institute, user, fields, type);
    return sent;
  },

  PostCancelLeave: ({ institute, user, fields }) => takeBack(institute, user, fields.leave_id),

  PostCancelPermission({ institute, user, fields }) {
    const { permissions } = institute.records(makeLeaveBook);
    // The search runs over the user's own requests, but the removal must work on the book's array,
    // because filter made a copy. The request came from that array, so indexOf finds it and splice
    // never gets -1.
    const own = permissions.filter(({ applicant }) => applicant === user);
    const permission = requestOf(own, fields.permission_request_id);
    permissions.splice(permissions.indexOf(permission), 1);
    forget(institute, permission);
    return { message: 'Your request is taken back.' };
  },

  // Whoever answers employees

  getLeaveRequest: ({ institute, user }) => employeesLeave(institute, user),

  adminleavareq: ({ institute, user, fields }) => employeesLeave(institute, user, fields.date),

  PostLeaveRequest({ institute, user, fields }) {
    const request = requestOf(leavesToAnswer(institute, user), fields.leave_request_id);
    const { applicant, start } = request;
    const told = decide(institute, request, user, fields.status, applicant, `Leave from ${start}`);
    // Reads the state that decide has just set. After an approval the substitutes still have to
    // answer, so their notifications stay.
    if (request.state === 'rejected') forgetSubstitutes(institute, request);
    return told;
  },

  permissionreqlist({ institute, user, fields }) {
    const permissions = permissionsToAnswer(institute, user);
    // Without a date every permission stays in the list; with one, the day must match exactly.
    const wanted = permissions.filter(({ date }) => !fields.date || date === fields.date);
    return {
      permissions_request_list: found(wanted).map((permission) => ({
        permission_request_id: String(permission.id),
        employee_name: permission.applicant.fullName,
        ...officeOf(permission.applicant),
        type: 'Hours away',
        date: permission.date,
        out_time: permission.from,
        in_time: permission.until,
        reason: permission.reason,
        status: answerWords[permission.state],
        approved_by: permission.answeredBy?.fullName ?? '',
        show_dropdown_action: offered(permission),
      })),
    };
  },

  approvepermission({ institute, user, fields }) {
    const request = requestOf(permissionsToAnswer(institute, user), fields.permission_request_id);
    const { applicant, date } = request;
    return decide(institute, request, user, fields.status, applicant, `Some hours on ${date}`);
  },

  getSubstituteRequest({ institute, user }) {
    const requests = substitutionsOf(institute, user);
    return {
      substitute_list: found(requests).map(({ lesson, leave, ...request }) => ({
        substitute_request_id: request.id,
        leave_requested_emp_name: leave.applicant.fullName,
        substitute_emp_name: request.substitute.fullName,
        course_name: lesson.section.course.name,
        batch_name: lesson.section.name,
        subject: asTaught(lesson).name,
        date_leave: request.date,
        class_timings: `${lesson.timing.start} - ${lesson.timing.end}`,
        status: answerWords[request.state],
      })),
    };
  },

  PostSubstitueequest({ institute, user, fields }) {
    const request = requestOf(substitutionsOf(institute, user), fields.substitute_request_id);
    const { leave, date, lesson, state } = request;
    // The clash matters only when an open request is being accepted. One that is already answered
    // goes straight to decide, which refuses it with its own message, and a rejection needs no
    // free hour.
    const isOpen = state === 'pending';
    if (isOpen && fields.status === '1' && hasTakenOver(institute, user, lesson, date)) {
      throw new Refused('You have taken over another lesson at that time.');
    }
    return decide(
      institute,
      request,
      user,
      fields.status,
      leave.applicant,
      `Substitute on ${date}`,
    );
  },

  // Students

  getStuLeaveTypeUrl: () => ({
    stu_leave_types: leaveTypes.map((leave_type_name, index) => ({
      id: index + 1,
      leave_type_name,
    })),
  }),

  getStuPostLeaveUrl({ institute, user, body }) {
    // The student form wraps its fields in data inside the body. Its type id counts from 1, as
    // getStuLeaveTypeUrl numbers them.
    const { data } = body as { data: Fields };
    const applicant = institute.student(user.uniqueId);
    const leave = apply(institute, applicant, data, leaveTypes[Number(data.leave_type_id) - 1]);
    // leaveNews gives the receivers and the message as a pair. It is taken apart here, and not
    // spread into notify as for employees, so that the guardians can be told too.
    const [answerers, news] = leaveNews(institute, leave);
    notify(institute, [...answerers, ...applicant.guardians], news);
    return {
      message: `${applicant.section.classTeacher?.fullName ?? 'The office'} will answer you.`,
    };
  },

  getStudentLeaveUrl: ({ institute, user }) => ({
    stu_leave_list: leavesOf(institute, user).map((leave) => ({
      leave_id: leave.id,
      ...describe(leave),
      no_days: lengthOf(leave),
      approval_order: studentWords[leave.state],
    })),
  }),

  getLeaveCancelUrl: ({ institute, user, fields }) => takeBack(institute, user, fields.leave_id),

  getStuLeaveApprovalUrl({ institute, user }) {
    // The two tests are opposites, so each leave of the class stands in exactly one of the lists:
    // those still to answer and those answered.
    const listOf = (isWanted: (leave: Leave) => boolean) =>
      studentsLeave(institute, user)
        .filter(isWanted)
        .map((leave) => ({
          id: leave.id,
          student_name: leave.applicant.fullName,
          ...describe(leave),
          total_days: lengthOf(leave),
        }));
    return {
      manage_leave_approval: listOf(({ state }) => state === 'pending'),
      manage_student_leave_status: listOf(({ state }) => state !== 'pending'),
    };
  },

  getLeaveApprovalUrl({ institute, user, fields }) {
    const request = requestOf(studentsLeave(institute, user), fields.leave_id);
    const { applicant, start } = request;
    return decide(institute, request, user, fields.status, applicant, `Leave from ${start}`);
  },
});

const sent = { message: 'Your request was sent.' };

const found = <T>(requests: T[]) => some(requests, 'No request was found.');

const requestOf = <T extends { id: number }>(requests: T[], id: string) =>
  byId(requests, id, 'This request was taken back.');

/**
 * Persons are compared by identity, so the book must hold the same object that arrives as the
 * user; a copy with equal fields would match nothing.
 */
const leavesOf = (institute: Institute, person: Person) =>
  institute.records(makeLeaveBook).leaves.filter(({ applicant }) => applicant === person);

/** Each leave type with what an employee has taken of it. */
function balances(institute: Institute, employee: Person) {
  // Only approved leave uses up the balance; pending and rejected requests leave it as it is.
  const approved = leavesOf(institute, employee).filter(({ state }) => state === 'approved');
  return staffLeaveTypes.map((type, index) => ({
    id: index + 1,
    ...type,
    taken: approved
      .filter((leave) => leave.type === type.name)
      .reduce((days, leave) => days + lengthOf(leave), 0),
  }));
}

/**
 * The reverse of the numbering in balances: '1' is the first type. An id outside the list gives
 * undefined, which apply turns into a refusal.
 */
const staffType = (id: string) => staffLeaveTypes[Number(id) - 1]?.name;

/**
 * The checks that students and employees share. Nothing is written until the last line, so a
 * refused request leaves the book unchanged.
 */
function apply(
  institute: Institute,
  applicant: Leave['applicant'],
  { reason, start_date: start, end_date: end, is_half_day }: Fields,
  type: string | undefined,
) {
  if (!type) throw new Refused('Choose a leave type.');
  // Dates are compared as text, year first. A leave that starts and ends on the same day passes.
  if (!start || end < start) throw new Refused('The leave ends before it starts.');
  const isHalfDay = is_half_day === '1';
  // The new request fails if it is for whole days and overlaps anything that between returns, or
  // if it is a half day and overlaps a whole one. A second half on the 3rd goes through; a whole
  // day from the 3rd to the 5th does not when a half day on the 4th is there.
  const book = institute.records(makeLeaveBook);
  // Two halves may make a day.
  if (book.between(applicant, start, end).some((other) => !isHalfDay || !other.isHalfDay)) {
    throw new Refused('You have asked for leave on these days already.');
  }
  return book.ask({ applicant, type, reason, start, end, isHalfDay });
}

/**
 * The news goes out only after apply has accepted the request. The leave is returned for
 * PostSubstitute, which hangs the substitutions on it.
 */
function applyAsEmployee(institute: Institute, user: Person, fields: Fields, type?: string) {
  const applicant = institute.employee(user.uniqueId);
  const leave = apply(institute, applicant, fields, type);
  notify(institute, ...leaveNews(institute, leave));
  return leave;
}

function takeBack(institute: Institute, user: Person, id: string) {
  const leave = requestOf(leavesOf(institute, user), id);
  // The notifications go first, while the leave is still in the book: forgetSubstitutes finds the
  // substitutions by their link to it.
  forget(institute, leave);
  forgetSubstitutes(institute, leave);
  institute.records(makeLeaveBook).takeBack(leave);
  return { message: 'Your request is taken back.' };
}

/** Whoever was asked for a lesson need not answer. */
function forgetSubstitutes(institute: Institute, leave: Leave) {
  const { substitutions } = institute.records(makeLeaveBook);
  // Only the notifications go; the substitutions themselves are not touched here. For a rejected
  // leave, substitutionsOf leaves them out.
  for (const one of substitutions) if (one.leave === leave) forget(institute, one);
}

/**
 * Students' leave is in the same book, so the role is tested before answerersOf is asked. This is
 * also why employeesLeave can treat each applicant as an Employee.
 */
function leavesToAnswer(institute: Institute, user: Person) {
  return institute
    .records(makeLeaveBook)
    .leaves.filter(
      ({ applicant }) =>
        applicant.role === 'Employee' && answerersOf(institute, applicant).includes(user),
    );
}

const permissionsToAnswer = (institute: Institute, user: Person) =>
  institute
    .records(makeLeaveBook)
    .permissions.filter(({ applicant }) => answerersOf(institute, applicant).includes(user));

function employeesLeave(institute: Institute, user: Person, date = '') {
  // Both ends count: a leave from the 3rd to the 5th is listed for the 3rd, the 4th and the 5th.
  // Without a date nothing is filtered out.
  const leaves = leavesToAnswer(institute, user).filter(
    ({ start, end }) => !date || (start <= date && date <= end),
  );
  // A type that is not among staffLeaveTypes has no maximum, and an empty text is sent for it.
  return {
    leave_request_list: found(leaves).map((leave) => ({
      leave_request_id: String(leave.id),
      leave_requested_emp_name: leave.applicant.fullName,
      ...officeOf(leave.applicant as Employee),
      applied_date: leave.appliedAt.slice(0, 10),
      emp_leave_type: leave.type,
      reason: leave.reason,
      start_date: leave.start,
      end_date: leave.end,
      max_leave: String(staffLeaveTypes.find(({ name }) => name === leave.type)?.total ?? ''),
      status: answerWords[leave.state],
      show_button: offered(leave),
    })),
  };
}

const officeOf = ({ department, designation }: Employee) => ({
  department_name: department,
  designation_name: designation,
});

/**
 * The choices vanish once a request is answered, which matches decide: it refuses a second answer.
 */
const offered = ({ state }: Leave | Permission): LeaveAnswer[] =>
  state === 'pending' ? ['Approve', 'Reject'] : [];

/** Nobody need take a lesson when the leave is refused. */
const substitutionsOf = (institute: Institute, user: Person) =>
  institute
    .records(makeLeaveBook)
    .substitutions.filter(
      ({ leave, substitute }) => substitute === user && leave.state !== 'rejected',
    );

/**
 * The role test comes first because only a student has a section here. Where a section has no
 * class teacher, its leave turns up in nobody's list.
 */
const studentsLeave = (institute: Institute, user: Person) =>
  institute
    .records(makeLeaveBook)
    .leaves.filter(
      ({ applicant }) => applicant.role === 'Student' && applicant.section.classTeacher === user,
    );

/**
 * approved_by names whoever answered, also after a rejection, as decide sets answeredBy in both
 * cases. It is a list of one or none.
 */
const describe = ({ type, reason, start, end, answeredBy }: Leave) => ({
  leave_type: type,
  reason,
  start_date: start,
  end_date: end,
  approved_by: answeredBy ? [{ employee_name: answeredBy.fullName }] : [],
});

/** The applicant reads what was `asked`, and by whom it was answered. */
function decide(
  institute: Institute,
  request: { state: LeaveState; answeredBy?: Person },
  user: Person,
  status: string,
  applicant: Leave['applicant'],
  asked: string,
) {
  // Must come before any change, so that the first answer stands and its news is not sent twice.
  if (request.state !== 'pending') throw new Refused('This was answered before.');
  // The request is the book's own object, so setting it here is all the saving there is. Only '1'
  // approves; any other status counts as a rejection.
  request.state = status === '1' ? 'approved' : 'rejected';
  request.answeredBy = user;
  forget(institute, request);
  const message = `${asked}: ${request.state} by ${user.fullName}`;
  const news = { type: 24, title: 'Leave', message };
  // For a student the news goes through notifyFamily; an employee is told alone.
  if (applicant.role === 'Student') notifyFamily(institute, applicant, news);
  else notify(institute, [applicant], news);
  return { message: status === '1' ? 'It is approved.' : 'It is rejected.' };
}
