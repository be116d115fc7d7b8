/*
 * Builds the sample conversations of an institute as one flat list. Names are looked up as people
 * first, then each row of a small table becomes a chat between two of them, dated relative to
 * today.
 */
import { timeText } from './dates.ts';
import type { Institute } from './institute.ts';
import type { Person } from './people.ts';

export interface Chat {
  id: number;
  from: Person;
  to: Person;
  text: string;
  at: string;
}

/** What people have told each other, the latest last. */
export function makeChats(institute: Institute): Chat[] {
  // The names must stay in the same order as the variables they are unpacked into.
  const [student, parent, teacher, admin, applicant] = [
    ...['student', 'parent', 'employee', 'admin', 'applicant'],
  ].map((name) => institute.person(name));
  const lines: [from: Person, to: Person, daysAgo: number, time: string, text: string][] = [
    [admin, applicant, 6, '10:05', 'Good morning! Would Tuesday at ten suit you for a visit?'],
    [applicant, admin, 6, '10:20', 'Yes, we are looking forward to it.'],
    [parent, teacher, 3, '18:02', 'How is Ananya doing in mathematics?'],
    [teacher, parent, 3, '18:30', 'Very well. <b>Nine</b> out of ten in the last test.'],
    [parent, teacher, 3, '18:31', 'Thank you!'],
    [teacher, admin, 2, '08:15', 'Is the hall free on Friday afternoon?'],
    [student, teacher, 1, '16:40', 'Do we need the set square tomorrow?'],
    [teacher, student, 1, '16:55', 'Yes, please. And the compass.'],
    [parent, admin, 1, '12:00', 'Where can I pay for the trip?'],
    [admin, parent, 1, '12:10', 'At the office, or under "Fees" in the app.'],
  ];
  // Ids follow the place in the table, so the first row gets 1 and the tenth 10; a row put in
  // between renumbers those after it.
  return lines.map(([from, to, daysAgo, time, text], place) => ({
    id: place + 1,
    from,
    to,
    text,
    at: timeText(daysAgo, time),
  }));
}
