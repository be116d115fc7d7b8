/*
 * Supplies what residents of the hostel deal with from day to day: leave to go out, meals,
 * opinions on the food, and repairs. The makers build lists with dates relative to today and pick
 * their people with livesInHostel, so they need an institute whose students and employees are
 * already there. The menu is not a record: it is worked out for the date asked for from a table
 * that repeats every week, and its food ids lead back to the dishes.
 */
import { day, weekday } from './dates.ts';
import { sampleFile } from './files.ts';
import { livesInHostel } from './hostel.ts';
import type { Institute } from './institute.ts';
import type { Employee, Person, Student } from './people.ts';

export interface OutPass {
  id: number;
  student: Student;
  reason: string;
  /** "2026-07-01T13:30" */
  from: string;
  to: string;
  /** "2026-07-01" */
  back: string;
  state: 'Pending' | 'Approved' | 'Cancelled';
}

/** The latest first. */
export function makeOutPasses(institute: Institute): OutPass[] {
  // This student has passes of their own, so the others leave them out; otherwise the same person
  // could turn up in both roles.
  const student = institute.student('student');
  const others = institute.students.filter((one) => livesInHostel(one) && one !== student);
  // prettier-ignore
  const passes = [
    [3, 1, student, 'My cousin marries', 'Pending'],
    [0, 2, others[0], 'Weekend at home', 'Approved'],
    [-2, 0, others[1], 'Dentist', 'Pending'],
    [-6, 1, student, 'Weekend at home', 'Approved'],
    [-9, 0, others[2], 'Cinema', 'Cancelled'],
  ] as const;
  // Each row gives the first day relative to today and how many days later the student returns.
  // The row with 3 and 1 leaves in three days at nine and is back in four days at six in the
  // evening. Ids count down from 5, so that the latest pass has the highest.
  return passes.map(([start, days, student, reason, state], index) => ({
    id: passes.length - index,
    student,
    reason,
    from: `${day(start)}T09:00`,
    to: `${day(start + days)}T18:00`,
    back: day(start + days),
    state,
  }));
}

/** Dishes of breakfast, lunch and dinner, from Sunday on. */
const dishes = [
  ['Masala dosa, chutney', 'Vegetable biryani, raita', 'Chapati, paneer curry'],
  ['Idli, sambar', 'Rice, sambar, beans palya', 'Chapati, dal'],
  ['Upma, banana', 'Lemon rice, curd', 'Ragi mudde, greens'],
  ['Poori, potato curry', 'Rice, rasam, papad', 'Vegetable pulao'],
  ['Poha, boiled egg', 'Bisi bele bath', 'Chapati, mixed vegetables'],
  ['Set dosa, sagu', 'Rice, dal, fried okra', 'Noodles, soup'],
  ['Bread, jam, milk', 'Curd rice, pickle', 'Parotta, chickpea curry'],
];
/**
 * In the order of the columns of the dishes, as menuOf uses one index for both.
 */
const meals = ['Breakfast', 'Lunch', 'Dinner'];
const weekdays = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

/** The kitchen plans a week ahead. */
export function menuOf(date: string) {
  // The pattern is checked first because dates are compared as text, which gives the right order
  // only in this form. Past dates are answered too; a date more than seven days ahead gets an
  // empty menu.
  if (!/^\d{4}-\d\d-\d\d$/.test(date) || date > day(7)) return [];
  const place = weekday(date);
  // The id holds the weekday in its tens and the meal in its units, counted from 1. Lunch on a
  // Wednesday is 3 * 10 + 1 + 1 = 32.
  return meals.map((type, meal) => ({
    food_id: place * 10 + meal + 1,
    dish_names: dishes[place][meal],
    day: weekdays[place],
    type,
  }));
}

/**
 * Undoes the numbering of menuOf: "32" becomes 31, which gives row 3 and column 1, the Wednesday
 * lunch. Subtracting 1 comes before the split, as the units start at 1. A text that is no number,
 * or an id outside the table, gives undefined.
 */
export const dishesOf = (foodId: string) =>
  dishes[Math.floor((Number(foodId) - 1) / 10)]?.[(Number(foodId) - 1) % 10];

interface Feedback {
  date: string;
  student: Student;
  dishes: string;
  title: string;
  stars: number;
  text: string;
  /** Address of a file; "" without one. */
  file: string;
}

/** The latest first. */
export function makeFeedback(institute: Institute): Feedback[] {
  const [one, other] = institute.students.filter(livesInHostel);
  // This also puts the picture into the store, so that the address in the second entry leads to a
  // file.
  const photo = sampleFile(institute, 'hostel_feedback_folder', 'lunch.jpg');
  // prettier-ignore
  return [
    { date: day(), student: other, dishes: dishes[1][0], title: 'Soft and warm', stars: 5, text: 'The best idli of the week.', file: '' },
    { date: day(-1), student: one, dishes: dishes[3][1], title: 'Too much salt', stars: 2, text: 'Nobody at our table could finish the rasam.', file: photo },
  ];
}

interface Repair {
  id: number;
  subject: string;
  issue: string;
  by: Person;
  date: string;
  state: 'Open' | 'Approved' | 'Disapproved' | 'Closed';
  /**
   * Empty while the request is open; the other states here come with the answer of a warden.
   */
  answers: { by: Person; date: string }[];
  work: { work_details: string; user: string; status: string; feedback: string }[];
}

/** The latest first. */
export function makeRepairs(institute: Institute): Repair[] {
  const student = institute.student('student');
  const other = institute.students.find((one) => livesInHostel(one) && one !== student)!;
  // The first employee of the hostel department answers the requests, so there has to be one.
  const [warden] = institute.employees.filter(({ department }) => department === 'Hostel');
  // An answer is dated one day after its request: the one from eight days ago was answered seven
  // days ago.
  const answered = (daysAgo: number, by: Employee = warden) => [{ by, date: day(-daysAgo) }];
  const done = {
    work_details: 'Replace the tap',
    user: 'Mahesh, plumber',
    status: 'Completed',
    feedback: 'It no longer drips.',
  };
  // prettier-ignore
  return [
    { id: 4, by: student, date: day(), subject: 'Broken window', issue: 'The window of our room does not close.', state: 'Open', answers: [], work: [] },
    { id: 3, by: other, date: day(-2), subject: 'No hot water', issue: 'Since Monday the water is cold.', state: 'Approved', answers: answered(1), work: [] },
    { id: 2, by: other, date: day(-8), subject: 'A second fan', issue: 'One fan is not enough for three beds.', state: 'Disapproved', answers: answered(7), work: [] },
    { id: 1, by: student, date: day(-15), subject: 'The tap drips', issue: 'In the washroom of the ground floor.', state: 'Closed', answers: answered(14), work: [done] },
  ];
}

/** Who was there, by day and session. */
export const makeRollCalls = () => new Map<string, Set<Student>>();
