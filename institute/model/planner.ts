import type { Section, Subject } from './classes.ts';
import { day, isoDate, weekday } from './dates.ts';
import type { Elective } from './electives.ts';
import type { Institute } from './institute.ts';
import type { Employee } from './people.ts';
import { chapterOn } from './syllabus.ts';

/** What a section will do in a subject within a week or a month. */
export interface Plan {
  id: number;
  /** "1" for a week, "2" for a month. */
  type: string;
  section: Section;
  subject: Subject;
  /** For those alone who take it. */
  elective?: Elective;
  teacher: Employee;
  content: string;
  worksheet: string;
  /** These four are "" where nothing of the kind is planned. */
  groupDiscussion: string;
  classTest: string;
  lab: string;
  project: string;
  start: string;
  end: string;
}

const planned = ['Mathematics', 'English', 'Science', 'Environmental Studies'];

/** Every section has plans for this week and this month. New ones come first. */
export function makePlans(institute: Institute): Plan[] {
  const [year, month, date] = day().split('-').map(Number);
  const monday = date - ((weekday(day()) + 6) % 7);
  const spans = [
    {
      type: '1',
      start: isoDate(year, month - 1, monday),
      end: isoDate(year, month - 1, monday + 5),
    },
    { type: '2', start: isoDate(year, month - 1, 1), end: isoDate(year, month, 0) },
  ];
  return institute.sections
    .flatMap((section) =>
      section.course.subjects
        .filter(({ name }) => planned.includes(name))
        .flatMap((subject) => spans.map((span) => ({ section, subject, ...span }))),
    )
    .map((about, index) => {
      const { subject, type } = about;
      const { name, topics } = chapterOn(institute, subject, day())!;
      const isScience = subject.name === 'Science';
      return {
        id: index + 1,
        teacher: subject.teacher,
        content: type === '1' ? `${name}: ${topics[0].name}` : name,
        worksheet: `${topics[0].name}, ${type === '1' ? 'one page' : 'four pages'}`,
        groupDiscussion: isScience ? `Where do we meet ${name.toLowerCase()}?` : '',
        classTest: type === '2' ? `${name}, in the last week` : '',
        lab: isScience && type === '1' ? topics[0].name : '',
        project: type === '2' && subject.name === 'English' ? `A poster about ${name}` : '',
        ...about,
      };
    });
}
