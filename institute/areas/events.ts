/*
 * Keeps the events of the school and shows them as lists for today and the days to come, as a
 * calendar together with the holidays, and as a filtered list in pages for the office. The
 * personal lists and the calendar go through eventsFor, which picks what concerns one person and
 * sorts it by start. The office's list goes through wantedBy and keeps the order of the records
 * instead. Dates are text, so comparing them compares strings, and the first ten characters are
 * the day. When no events or holidays are found, the answer is a refusal and not an empty list.
 */
import { Refused, answers } from '../answers.ts';
import type { Section } from '../model/classes.ts';
import { day, weekday } from '../model/dates.ts';
import { designationsOf } from '../model/departments.ts';
import { daysToLessons, holidayTypes, makeHolidays } from '../model/holidays.ts';
import type { Institute } from '../model/institute.ts';
import type { Person } from '../model/people.ts';

export interface SchoolEvent {
  id: number;
  title: string;
  detail: string;
  type: string;
  /** "2026-07-01", or with a time "2026-07-01T10:00" */
  start: string;
  /**
   * The last day itself, not the day after, in the same form as the start.
   */
  end: string;
  createdAt: string;
  /** For the students there and their parents, and for the employees with these designations. */
  sections: Section[];
  designations: string[];
}

const colours: Record<string, string> = {
  Celebration: '#d9480f',
  Sports: '#2b8a3e',
  Meeting: '#1864ab',
  Training: '#862e9c',
  Club: '#e8a200',
};

/** The one that was written last comes first. */
export function makeEvents(institute: Institute): SchoolEvent[] {
  // Days until the next Saturday, from 1 to 7: weekday 3 gives 10 % 7 = 3, while 6 gives 7 % 7 =
  // 0, which becomes 7, so on a Saturday the meeting is a week ahead.
  const saturday = (13 - weekday(day())) % 7 || 7;
  const everybody = {
    sections: institute.sections,
    designations: designationsOf(institute).map(({ name }) => name),
  };
  // An empty list leaves that side out: events for families name no designations, and those for
  // staff no sections. Both concerns and the user_type filter rely on this.
  const families = { ...everybody, designations: [] };
  const staff = { ...everybody, sections: [] };
  const teachers = { sections: [], designations: ['Teacher', 'Senior Teacher'] };
  const classes = (...names: string[]) => ({
    sections: institute.sections.filter(({ course }) => names.includes(course.name)),
    designations: [],
  });
  type Row = [
    from: number,
    title: string,
    type: string,
    detail: string,
    whom: typeof everybody,
    more?: { days?: number; hours?: [string, string] },
  ];
  // prettier-ignore
  const plan: Row[] = [
    [0, 'Book week', 'Celebration', 'Bring a book that you love, and take another one home.', everybody, { days: 4, hours: ['08:30', '15:30'] }],
    [0, 'Fire drill', 'Training', 'When the bell rings, everybody walks to the playground.', everybody, { hours: ['11:00', '11:30'] }],
    [saturday, 'Parents\u2019 meeting', 'Meeting', 'In the classrooms of your children.', everybody, { hours: ['10:00', '12:30'] }],
    [9, 'Open day', 'Celebration', 'See our classrooms, and talk to teachers and students.', everybody],
    [12, 'Sports day', 'Sports', 'Running, jumping and a tug of war for teachers.', everybody, { days: 2, hours: ['09:00', '16:00'] }],
    [5, 'Visit to the planetarium', 'Celebration', 'We meet at the gate at eight. Please bring lunch.', classes('Class 8', 'Class 9')],
    [16, 'Science fair', 'Celebration', 'Ninety experiments, and you may touch all of them.', families, { days: 3, hours: ['10:00', '17:00'] }],
    [-6, 'Kabaddi final', 'Sports', 'Our team against the hosts, in the district hall.', classes('Class 8', 'Class 9', 'Class 10')],
    [-2, 'Staff meeting', 'Meeting', 'The plan of the next term.', staff, { hours: ['15:00', '16:30'] }],
    [7, 'First aid', 'Training', 'A morning with the nurse.', teachers, { hours: ['09:00', '12:00'] }],
    [20, 'Marking with a guide', 'Training', 'How to tell students what is missing.', teachers, { days: 2, hours: ['09:00', '16:00'] }],
    [-14, 'Music evening', 'Celebration', 'The choir, and a surprise.', families, { hours: ['18:00', '20:00'] }],
    ...[-21, -14, -7, 1, 8, 15, 22, 29].flatMap((from): Row[] => [
      [daysToLessons(from), 'Chess club', 'Club', 'In the library, for beginners too.', classes('Class 8'), { hours: ['16:00', '17:00'] }],
      [daysToLessons(from + 2), 'Swimming', 'Sports', 'Towel and cap, please.', classes('Class 2', 'Class 3')],
    ]),
  ];
  // Ids fall and creation dates go back with the place in the plan, so of the 28 rows the first
  // gets id 28 and the last id 1. The first day counts, so four days from day 0 end on day 3.
  // Without hours, start and end are plain dates.
  return plan.map(([from, title, type, detail, whom, { days = 1, hours } = {}], place) => ({
    ...{ id: plan.length - place, title, type, detail, ...whom },
    start: day(from) + (hours ? `T${hours[0]}` : ''),
    end: day(from + days - 1) + (hours ? `T${hours[1]}` : ''),
    createdAt: day(-25 - place),
  }));
}

/** One list of events for everybody's calendar, and for the office that looks after them. */
export default answers({
  getTodayEventUrl: ({ institute, ids }) => today(institute, ids.user),
  getParentTodayEvent: ({ institute, ids }) => today(institute, ids.guardian),
  getUpcomingEventUrl: ({ institute, ids }) => upcoming(institute, ids.user),
  getParentUpcommingEvent: ({ institute, ids }) => upcoming(institute, ids.guardian),

  getCalendar: ({ institute, ids }) => calendar(institute, ids.user),
  getEmployeeCalendar: ({ institute, ids }) => calendar(institute, ids.user),
  getParentCalendar: ({ institute, ids }) => calendar(institute, ids.person),

  getEvents({ institute, body }) {
    const { data: filter } = body as { data: Record<string, string> };
    const { from_limit, to_limit } = filter;
    const isWanted = wantedBy(institute, filter);
    const events = institute.records(makeEvents).filter(isWanted);
    // Both limits are included: "0" and "9" take ten events, and the next page starts at "10". A
    // page beyond the end is empty and gets the refusal below.
    const data = events.slice(Number(from_limit), Number(to_limit) + 1).map((event) => ({
      event_id: event.id,
      ...entryOf(event),
      created_at: event.createdAt,
      stu_batch_id: event.sections.map(({ fullName }) => ({ name: fullName })),
      emp_batch_id: event.designations.map((name) => ({ name })),
    }));
    if (!data.length) throw new Refused('There are no more events.');
    return { data };
  },

  getDesigntionwise: ({ institute }) => ({
    data: designationsOf(institute).map(({ id, name }) => ({ id, name })),
  }),

  getDeleteEvents({ institute, fields }) {
    const events = institute.records(makeEvents);
    const place = events.findIndex(({ id }) => String(id) === fields.event_id);
    // Without this check, the -1 for an unknown id would make splice remove the last event.
    if (place < 0) throw new Refused('This event is gone.');
    events.splice(place, 1);
    return { message: 'The event is deleted.' };
  },
});

/** In the order of their days. */
function eventsFor(institute: Institute, id: string) {
  const person = institute.person(id);
  // The filter makes a new list, so sorting it leaves the records as they are, newest first, which
  // getEvents shows. On the same day an event without a time comes first, since "2026-07-01" sorts
  // before "2026-07-01T10:00".
  return institute
    .records(makeEvents)
    .filter((event) => concerns(institute, event, person))
    .sort((one, other) => (one.start < other.start ? -1 : 1));
}

/**
 * Decides by role whether an event is meant for a person. For parents the question is passed on to
 * their children, and one match is enough. Nothing is returned after the switch, so with strict
 * null checks the compiler objects when a role is added without a case here.
 */
function concerns(institute: Institute, event: SchoolEvent, person: Person): boolean {
  switch (person.role) {
    case 'Student':
      return event.sections.includes(person.section);
    case 'Parent':
      return person.children.some((child) => concerns(institute, event, child));
    case 'Employee':
      return event.designations.includes(person.designation);
    case 'Online Admission':
      // This role is not matched by section, so only events for all sections count. One for 4 of
      // 20 sections is left out, as 4 is not 20.
      return event.sections.length === institute.sections.length;
    case 'Admin':
      return true;
  }
}

function today(institute: Institute, id: string) {
  const now = day();
  const events = eventsFor(institute, id);
  // Times are cut off because "2026-07-01T08:30" is greater than "2026-07-01" as text, and an
  // event of this morning would seem not to have begun. One of several days shows on each of them,
  // the first and last included.
  const today_events = events.filter(
    ({ start, end }) => start.slice(0, 10) <= now && now <= end.slice(0, 10),
  );
  return listOf({ today_events: today_events.map(entryOf) });
}

function upcoming(institute: Institute, id: string) {
  // Strictly after today, so an event that has begun or begins today is left to the other list.
  const events = eventsFor(institute, id).filter(({ start }) => start.slice(0, 10) > day());
  return listOf({ upcoming_events: events.map(entryOf) });
}

function listOf<Reply extends Record<string, object[]>>(reply: Reply) {
  // Replies hold one list under its own name, so the first value is the one to check. A second
  // list in the same reply would not be looked at.
  if (Object.values(reply)[0].length) return reply;
  throw new Refused('There are no events.');
}

function calendar(institute: Institute, id: string) {
  const view_events = eventsFor(institute, id).map(({ title, detail, type, start, end }) => ({
    ...{ title, description: detail, event_type: type, start, end, color: colours[type] },
  }));
  // Active holidays are shown whoever asks, each on a single day. They join the events before
  // listOf checks the length, so one holiday is enough for a calendar without events.
  const holidays = institute
    .records(makeHolidays)
    .filter(({ isActive }) => isActive)
    .map(({ name, remarks, date, type }) => ({
      title: name,
      description: remarks,
      event_type: holidayTypes.find(({ id }) => id === type)?.name ?? 'Holiday',
      start: date,
      end: date,
      color: '#b3261e',
    }));
  return listOf({ view_events: [...view_events, ...holidays] });
}

const entryOf = (event: SchoolEvent) => ({
  event_title: event.title,
  event_detail: event.detail,
  event_type: event.type,
  event_start_date: event.start.slice(0, 10),
  event_end_date: event.end.slice(0, 10),
});

function wantedBy(institute: Institute, filter: Record<string, string>) {
  // Events hold designations by name while the filter sends an id, so it is translated once,
  // before any event is tested. An id that matches nothing leaves this undefined and limits
  // nothing.
  const designation = designationsOf(institute).find(({ id }) => id === filter.designation_id);
  // An empty or absent field lets everything pass, and all the others must agree. Dates ask for an
  // overlap: from_date 2026-07-03 still finds an event from 2026-07-01 to 2026-07-04, because it
  // ends later.
  return ({ sections, designations, start, end }: SchoolEvent) =>
    (filter.user_type !== 'S' || sections.length > 0) &&
    (filter.user_type !== 'E' || designations.length > 0) &&
    (!designation || designations.includes(designation.name)) &&
    (!filter.course_id || sections.some(({ course }) => String(course.id) === filter.course_id)) &&
    (!filter.batch_id || sections.some(({ id }) => String(id) === filter.batch_id)) &&
    (!filter.from_date || end.slice(0, 10) >= filter.from_date) &&
    (!filter.to_date || start.slice(0, 10) <= filter.to_date);
}
