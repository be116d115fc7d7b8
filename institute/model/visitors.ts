/*
 * Makes the sample visits at the gates and the permits for people who may come to a child. Short
 * rows hold what matters of a visit, and the rest is worked out from the row's position. Both
 * kinds of record get their photo from faceOf, which seeds its choice with the visitor's name.
 */
import { day } from './dates.ts';
import { daysToLessons } from './holidays.ts';
import type { Institute } from './institute.ts';
import type { Employee, Person, Student } from './people.ts';
import { Random } from './random.ts';

export const gates = ['Main gate', 'Bus yard gate'].map((name, index) => ({ id: index + 1, name }));
export const categories = ['Family', 'Delivery', 'Repair', 'Guest speaker'].map((name, index) => ({
  id: index + 1,
  name,
}));

export interface Visit {
  id: number;
  date: string;
  name: string;
  photo: string;
  mobile: string;
  from: string;
  purpose: string;
  gate: string;
  category: string | null;
  /** How many come together. */
  party: string;
  vehicle: string;
  host: Student | Employee;
  recordedBy: Person;
  state: 'No' | 'Yes' | 'Disapproved';
  /**
   * Null until the visitor has come in; a time here with none in out means a visitor who has not
   * left, such as the delivery at 08:50.
   */
  in: string | null;
  out: string | null;
}

/** Somebody who may come to a child. */
export interface EntryPermit {
  id: number;
  child: Student;
  name: string;
  mobile: string;
  email: string;
  from: string;
  category: string;
  photo: string;
}

/** Visitors are drawn like some parent. */
function faceOf({ people }: Institute, name: string) {
  // A first word that ends in "a" or "i" counts as a woman's: "Sunita Rao" gets a mother's photo,
  // "Ramesh Gowda" a father's. A name without a space falls to the men.
  const gender = /^\w+[ai] /.test(name) ? 'Female' : 'Male';
  const parents = people.of('Parent').filter((parent) => parent.gender === gender);
  return new Random(name).pick(parents).photo;
}

export function makeVisits(institute: Institute): Visit[] {
  const teacher = institute.employee('employee');
  const colleague = institute.employees.find((employee) => employee !== teacher)!;
  const student = institute.student('student');
  const guard = institute.employee('guard');
  // prettier-ignore
  const visits: [day: number, name: string, category: string | null, purpose: string, host: Visit['host'], state: Visit['state'], inTime?: string, outTime?: string][] = [
    [-1, 'Ramesh Gowda', 'Repair', 'Repair of the water filter', colleague, 'Yes', '10:05', '11:40'],
    [-1, 'Sunita Rao', 'Family', 'Talk about admission', teacher, 'Disapproved'],
    [0, 'Farida Shaikh', 'Family', 'Talk about a report card', teacher, 'No'],
    [0, 'Joseph D\u2019Souza', null, 'Brings a forgotten lunch', student, 'Yes'],
    [0, 'Anil Deshpande', 'Delivery', 'Delivery of books', colleague, 'Yes', '08:50'],
    [0, 'Meera Iyer', 'Guest speaker', 'Guest lesson in music', colleague, 'Yes', '08:15', '09:30'],
    [daysToLessons(), 'Prakash Hegde', 'Family', 'Rehearsal for the annual day', teacher, 'No'],
    [3, 'Latha Kumar', 'Guest speaker', 'Eye test in class 8', colleague, 'Yes'],
  ];
  // The position decides many values, so a row put in between changes those after it. Index 3
  // gives id 4, the second gate, a party of 1 and the vehicle number ending in 4123, while index 4
  // is the one that the teacher records instead of the guard. Times left out of a row become null.
  return visits.map(
    ([from, name, category, purpose, host, state, inTime = null, outTime = null], index) => ({
      id: index + 1,
      date: day(from),
      name,
      photo: faceOf(institute, name),
      mobile: String(9_845_000_100 + index),
      from: ['Jayanagar', 'Mysuru', 'Whitefield'][index % 3],
      purpose,
      gate: gates[index % 2].name,
      category,
      party: String(1 + (index % 3)),
      vehicle: index % 2 ? `KA 05 M ${4120 + index}` : '',
      host,
      recordedBy: index === 4 ? teacher : guard,
      state,
      in: inTime,
      out: outTime,
    }),
  );
}

export function makePermits(institute: Institute): EntryPermit[] {
  // An even index gets an email made from the first word of the name, an odd one an empty string.
  const permit = (child: Student, name: string, index: number) => ({
    id: index + 1,
    child,
    name,
    mobile: String(9_845_000_200 + index),
    email: index % 2 ? '' : `${name.split(' ')[0].toLowerCase()}@example.org`,
    from: 'Jayanagar',
    category: 'Family',
    photo: faceOf(institute, name),
  });
  const { guardians } = institute.student('student');
  // These are the children of the student's first guardian, so the first need not be the student.
  // An only child leaves two permits instead of three.
  const [first, second] = guardians[0].children;
  return [
    permit(first, 'Savitri Amma', 0),
    permit(first, 'Uncle Mohan', 1),
    ...(second ? [permit(second, 'Geetha Nair', 2)] : []),
  ];
}
