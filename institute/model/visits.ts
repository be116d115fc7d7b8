/*
 * Keeps the list of who has signed in or out, with the latest first. The sample rows are written
 * in that order already, and nothing sorts them, so a new row must go to its right place by hand.
 */
import { timeText } from './dates.ts';
import type { Institute } from './institute.ts';
import type { Person } from './people.ts';

/** Somebody has signed in or out. */
export interface Visit {
  person: Person;
  at: string;
  isSignOut: boolean;
}

/** The latest first. */
export const makeVisits = (institute: Institute): Visit[] =>
  (
    [
      ['student', 1, '17:45', false],
      ['employee', 1, '16:30', true],
      ['parent', 1, '12:10', false],
      ['employee', 1, '08:05', false],
      ['admin', 2, '17:00', true],
      ['admin', 2, '08:30', false],
      ['student', 5, '18:20', true],
      ['student', 5, '18:00', false],
    ] as const
  ).map(([name, daysAgo, time, isSignOut]) => ({
    person: institute.person(name),
    at: timeText(daysAgo, time),
    isSignOut,
  }));

/**
 * Puts the entry at the front to keep the order. This changes the array that institute.records
 * gives for makeVisits, and so relies on getting the same array there the next time.
 */
export function noteVisit(institute: Institute, person: Person, isSignOut: boolean) {
  institute.records(makeVisits).unshift({ person, at: timeText(), isSignOut });
}
