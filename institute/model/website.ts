/*
 * Gives the first course and the last three the same three website entries. The result is a flat
 * list, course by course.
 */
import type { Course } from './classes.ts';
import type { Institute } from './institute.ts';

/** What the website tells of a class, once it is published. */
interface WebsiteEntry {
  id: number;
  course: Course;
  heading: string;
  title: string;
  text: string;
  isPublished: boolean;
}

const entries: Pick<WebsiteEntry, 'heading' | 'title' | 'text' | 'isPublished'>[] = [
  {
    heading: 'Events',
    title: 'A morning in the school garden',
    text: 'Everybody planted a tree.',
    isPublished: true,
  },
  {
    heading: 'Events',
    title: 'Our first film night',
    text: 'With popcorn, and a talk afterwards.',
    isPublished: false,
  },
  {
    heading: 'Achievements',
    title: 'Second in the district quiz',
    text: 'Only one question was missing.',
    isPublished: false,
  },
];

/**
 * The id joins course and entry: course 7 gets 70, 71 and 72, which stays unique up to ten
 * entries. With fewer than four courses the first would come twice, with the same ids. The spread
 * copies an entry, so publishing it for one course leaves the others as they are.
 */
export const makeWebsite = ({ courses }: Institute): WebsiteEntry[] =>
  [courses[0], ...courses.slice(-3)].flatMap((course) =>
    entries.map((entry, index) => ({ id: course.id * 10 + index, course, ...entry })),
  );
