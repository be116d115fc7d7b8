import { attendanceBook } from './attendance.ts';
import type { Section } from './classes.ts';
import { day } from './dates.ts';
import { sampleFile } from './files.ts';
import type { Institute } from './institute.ts';
import { type Chapter, type Topic, chapterOn } from './syllabus.ts';
import type { Lesson } from './timetable.ts';

/** One lesson on one day. */
export interface Period {
  id: string;
  date: string;
  lesson: Lesson;
  planned?: PeriodEntry;
  taught?: PeriodEntry;
  /** Address of the one that waits to be published, or is. */
  video?: string;
}

/** What is planned for a period, or was taught in it. */
export interface PeriodEntry {
  id: number;
  chapter: Chapter;
  topics: Topic[];
  subTopic: string;
  remarks: string;
  category: string;
}

/** The first is an ordinary lesson; the others have no topics. */
export const lessonCategories = ['New lesson', 'Revision', 'Test'];

/**
 * What teachers plan for each period, and what they then taught. Up to yesterday both are told, of
 * today only the plan, and what lies ahead is open.
 */
export class LessonPlans {
  private readonly institute: Institute;
  private readonly periods = new Map<string, Period>();
  private entries = 0;
  /** Addresses of the videos that the sections watch. */
  private readonly streams = new Map<Section, string>();
  readonly comments: { entry: number; section: Section; text: string }[];

  constructor(institute: Institute) {
    this.institute = institute;
    this.comments = institute.sections.map((section) => ({
      entry: 0,
      section,
      text: 'Could you show the second example once more?',
    }));
  }

  /** The periods of a section on a day, by the clock. */
  on(section: Section, date: string): Period[] {
    return attendanceBook(this.institute)
      .lessons(section, date)
      .map((lesson) => this.period(lesson, date));
  }

  /** One that was listed before. */
  find(id: string) {
    return this.periods.get(id);
  }

  findByEntry(id: string) {
    return [...this.periods.values()].find(({ planned, taught }) =>
      [planned, taught].some((entry) => String(entry?.id) === id),
    );
  }

  enter(period: Period, kind: 'planned' | 'taught', entry: Omit<PeriodEntry, 'id'>) {
    period[kind] = { id: ++this.entries, ...entry };
  }

  /** A short clip, until a teacher publishes a video. */
  streamOf(section: Section) {
    const name = `${section.fullName}.mp4` as const;
    return this.streams.get(section) ?? sampleFile(this.institute, 'emp_docs_folder', name);
  }

  publish(section: Section, address: string) {
    this.streams.set(section, address);
  }

  private period(lesson: Lesson, date: string): Period {
    const id = [date, lesson.section.id, lesson.timing.id, lesson.subject.id].join('-');
    const known = this.periods.get(id);
    if (known) return known;
    const period: Period = { id, date, lesson };
    this.periods.set(id, period);
    const chapter = chapterOn(this.institute, lesson.subject, date);
    if (!chapter || date > day()) return period;
    const days = Date.parse(date) / 86_400_000;
    const topics = chapter.topics.slice(days % chapter.topics.length).slice(0, 1);
    const entry = { chapter, topics, subTopic: '', remarks: '', category: lessonCategories[0] };
    this.enter(period, 'planned', entry);
    if (date < day()) this.enter(period, 'taught', entry);
    return period;
  }
}

export const makeLessonPlans = (institute: Institute) => new LessonPlans(institute);
export const lessonPlans = (institute: Institute) => institute.records(makeLessonPlans);
