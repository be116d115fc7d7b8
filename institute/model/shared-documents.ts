/*
 * Builds the sample documents that are shared with people of two sections. A table of rows, each
 * with its age in days, is turned into records: the age becomes a date, and the file name and
 * title go to `sampleFile`, whose result becomes the link. People, sections and categories are
 * fetched from the institute beforehand, and several rows share them.
 */
import type { Section } from './classes.ts';
import { type AcademicYear, day } from './dates.ts';
import { type DocumentCategory, categoriesFor } from './document-categories.ts';
import { sampleFile } from './files.ts';
import type { Institute } from './institute.ts';
import type { Person } from './people.ts';

/** User types that a document can be meant for, in their own words. */
export const readers = ['Students', 'Parents', 'Employees'] as const;
export type Reader = (typeof readers)[number];

/** A document, or a piece of study material, for people of a section. */
export interface SharedDocument {
  id: number;
  by: Person;
  date: string;
  year: AcademicYear;
  title: string;
  category: DocumentCategory;
  section: Section;
  readers: Reader[];
  fileName: string;
  fileLink: string;
  subject?: string;
  lesson?: string;
}

/** The latest first. The class of the easy names has something of every kind, her brother's a song. */
export function makeSharedDocuments(institute: Institute): SharedDocument[] {
  const [office, teacher] = ['admin', 'employee'].map((name) => institute.person(name));
  const [eight, three] = ['student', 'brother'].map((name) => institute.student(name).section);
  // Taken by position: the first three categories for 'E' must stay in this order, or rows get
  // another category than their variable says.
  const [rules, material, health] = categoriesFor(institute, 'E');
  const families: Reader[] = ['Students', 'Parents'];
  const documents = [
    [teacher, eight, 0, 'The water cycle', material, families, 'Water cycle.jpg', 'Science'],
    [teacher, eight, 1, 'Seven notes to sing', material, families, 'Scale.mp3', 'Music'],
    [teacher, eight, 1, 'A pendulum', material, families, 'Pendulum.mp4', 'Science'],
    [office, eight, 3, 'Rules of the house', rules, [...readers], 'Rules.pdf', ''],
    [teacher, eight, 4, 'Slides on water', material, ['Students'], 'Water.pptx', 'Science'],
    [office, three, 5, 'Our morning song', material, families, 'Song.txt', 'Music'],
    [teacher, eight, 6, 'Words for the test', material, ['Students'], 'Words.txt', 'English'],
    [office, eight, 9, 'First aid', health, ['Employees'], 'First aid.pdf', ''],
  ] as const;
  // Ids run against the table: of eight rows the first gets 8 and the last 1, so the latest has
  // the highest, as long as the rows are sorted by age. `readers` is copied because several rows
  // share `families`; a change to one document would otherwise reach the others.
  return documents.map(
    ([by, section, daysAgo, title, category, readers, fileName, subject], index) => ({
      id: documents.length - index,
      by,
      date: day(-daysAgo),
      year: institute.year,
      title,
      category,
      section,
      readers: [...readers],
      fileName,
      fileLink: sampleFile(institute, 'emp_docs_folder', fileName, title),
      subject,
    }),
  );
}
