/*
 * Makes the posts with which an institute's activity feed begins. `makeActivities` looks up a few
 * known people and one section, then builds each post from shared defaults, overriding what
 * differs. The samples cover both cases of `section` and two of the three states, with and without
 * likes and comments.
 */
import type { Section } from './classes.ts';
import { timeText } from './dates.ts';
import { sampleFile } from './files.ts';
import type { Institute } from './institute.ts';
import type { Person } from './people.ts';

/** A post of the activity feed. */
export interface Activity {
  /**
   * Counts up with time in the samples, so it falls from 6 to 1 down the list.
   */
  id: number;
  by: Person;
  at: string;
  caption: string;
  /** Address of its photo or video. */
  media: string;
  /** Without one it is for everybody. */
  section?: Section;
  /** Others see it once it is approved. */
  state: 'Pending' | 'Approved' | 'Rejected';
  likedBy: Person[];
  comments: ActivityComment[];
}

export interface ActivityComment {
  /**
   * Counted through the whole feed, not for each post: the samples have 1 under post 4, and 2 and
   * 3 under post 3.
   */
  id: number;
  by: Person;
  at: string;
  text: string;
}

/** The latest first. */
export function makeActivities(institute: Institute): Activity[] {
  // The names must stay in the order of the variables on the left, as they are matched by place
  // alone.
  const [student, parent, teacher, admin] = ['student', 'parent', 'employee', 'admin'].map((name) =>
    institute.person(name),
  );
  // Posts for one class go to the section of this student.
  const { section } = institute.student('student');
  // The `!` checks nothing: the institute needs an employee with exactly this designation, or two
  // posts would have no author.
  const colleague = institute.employees.find((one) => one.designation === 'Librarian')!;
  // Bound because it is called below without the institute in front, where `this` would be lost.
  const photo = institute.photo.bind(institute);
  // Spread first in each post, so that fields after it win: posts 6 and 5 turn to "Pending" that
  // way. `as const` keeps the state from widening to a mere string, which `Activity` would not
  // accept.
  const approved = { state: 'Approved' as const, likedBy: [] as Person[], comments: [] };
  return [
    {
      ...approved,
      id: 6,
      by: colleague,
      at: timeText(0, '08:10'),
      caption: 'The new reading corner is open.',
      media: photo('reading corner'),
      state: 'Pending',
    },
    {
      ...approved,
      id: 5,
      by: teacher,
      at: timeText(0, '08:00'),
      caption: 'Our model of the solar system is nearly done.',
      media: photo('solar system'),
      section,
      state: 'Pending',
    },
    {
      ...approved,
      id: 4,
      by: teacher,
      at: timeText(1, '15:20'),
      caption: 'How long does a pendulum swing? We have counted.',
      media: sampleFile(institute, 'folder', 'Pendulum.mp4'),
      section,
      likedBy: [student],
      comments: [
        { id: 1, by: parent, at: timeText(1, '18:05'), text: 'She tried it at home too!' },
      ],
    },
    {
      ...approved,
      id: 3,
      by: admin,
      at: timeText(4, '12:00'),
      caption: 'Our kabaddi team has won the district cup. Congratulations!',
      media: photo('kabaddi'),
      likedBy: [student, parent, teacher, colleague],
      comments: [
        { id: 2, by: student, at: timeText(4, '16:30'), text: 'What a final!' },
        { id: 3, by: teacher, at: timeText(3, '08:45'), text: 'Well done, all of you.' },
      ],
    },
    {
      ...approved,
      id: 2,
      by: colleague,
      at: timeText(9, '10:30'),
      caption: 'A hundred trees for the school garden.',
      media: photo('trees'),
      likedBy: [parent],
    },
    {
      ...approved,
      id: 1,
      by: teacher,
      at: timeText(15, '11:15'),
      caption: 'The water cycle on one wall.',
      media: sampleFile(institute, 'folder', 'Wall.jpg'),
      section,
    },
  ];
}
