/*
 * Describes the extra fields of the lesson planner and founds its plans for two days: the nearest
 * working day ahead and the nearest one behind. The attendance book supplies each section's
 * lessons on those days, the syllabus the chapter, and the electives the group, if there is one.
 * Whether the day is past then decides how a plan is filled in.
 */
import type { FieldValue, LessonPlannerField } from '../../src/services/planner-provider.ts';
import { attendanceBook } from './attendance.ts';
import type { Section, Subject } from './classes.ts';
import { day } from './dates.ts';
import { type Elective, electivesIn } from './electives.ts';
import type { Institute } from './institute.ts';
import type { Employee } from './people.ts';
import { type Chapter, type Topic, chapterOn } from './syllabus.ts';
import type { Timing } from './timetable.ts';

/** What a section is taught in a period, or is to be taught. */
export interface LessonPlan {
  id: number;
  teacher: Employee;
  section: Section;
  subject: Subject;
  /**
   * The first elective found for the subject and section; undefined when there is none.
   */
  elective?: Elective;
  date: string;
  timing: Timing;
  chapter: Chapter;
  topics: Topic[];
  isDone: boolean;
  /** By the keys of `plannerFields`. */
  values: Partial<Record<string, FieldValue>>;
}

/** What this institute wants to know besides, a field of nearly every kind. */
export const plannerFields: (Omit<LessonPlannerField, 'data'> & { offers?: string[] })[] = [
  { type: 1, title: 'Homework', key: 'homework' },
  { type: 3, title: 'Method', key: 'method', offers: ['Talk', 'Group work', 'Experiment'] },
  { type: 4, title: 'Pace', key: 'pace', offers: ['As planned', 'Behind the plan'] },
  { type: 5, title: 'With the smart board', key: 'board' },
  { type: 6, title: 'Day of the test', key: 'test' },
  { type: 7, title: 'Minutes of revision', key: 'revision' },
  { type: 8, title: 'Hand-out', key: 'handout' },
  { type: 9, title: 'Material', key: 'material', offers: ['Textbook', 'Worksheet', 'Model'] },
  { type: 10, title: 'Remark', key: 'remark' },
];

/** Every teacher has noted the last day of lessons, and planned the next one. */
export function makeLessonPlans(institute: Institute): LessonPlan[] {
  const book = attendanceBook(institute);
  // Takes the first working day in the order given: with tomorrow and the day after free, [1, 2,
  // 3] yields the third day. The `!` rests on one of the three being a working day.
  const near = (days: number[]) =>
    days.map((from) => day(from)).find((date) => book.isWorkingDay(date))!;
  // Two free days may follow each other.
  return [near([1, 2, 3]), near([-1, -2, -3])]
    .flatMap((date) =>
      institute.sections.flatMap((section) =>
        book.lessons(section, date).map((lesson) => ({ date, ...lesson })),
      ),
    )
    .map(({ date, section, subject, teacher, timing }, index) => {
      // The syllabus must have a chapter for each subject on both days, since its topics are read
      // below without a check.
      const chapter = chapterOn(institute, subject, date)!;
      // Dates are compared as text, which works because year, month and day stand in that order.
      // Today itself would not count as done.
      const isDone = date < day();
      // Ids run on across both days, and the day ahead comes first, so its plans have the lower
      // ones. Homework names the chapter's first topic only when the lesson is done. The keys
      // `test`, `handout` and `remark` are left out, so readers of `values` must expect gaps.
      return {
        id: index + 1,
        teacher,
        section,
        subject,
        elective: electivesIn(institute, subject, section)[0],
        date,
        timing,
        chapter,
        topics: chapter.topics.slice(0, 2),
        isDone,
        values: {
          homework: isDone ? `Five exercises on ${chapter.topics[0].name.toLowerCase()}` : '',
          method: isDone ? 'Group work' : 'Talk',
          pace: 'As planned',
          board: true,
          material: ['Textbook', 'Worksheet'],
          revision: '5',
        },
      };
    });
}
