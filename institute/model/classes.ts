import type { Employee, Student } from './people.ts';
import { nextId } from './records.ts';
import type { Staff } from './staff.ts';

/** A class, such as "Class 8"; many replies call it a course. */
export interface Course {
  id: number;
  name: string;
  sections: Section[];
  subjects: Subject[];
  /** Which quarter of the institute it belongs to; each has teachers of its own. */
  stage: number;
  /** The subjects of one lesson: all at once for electives, else taking turns by day. */
  lessons: Subject[][];
}

/** A class's section, such as "A"; many replies call it a batch. */
export interface Section {
  id: number;
  name: string;
  /** "Class 8 - A" */
  fullName: string;
  course: Course;
  room: string;
  /** A new one may have nobody yet. */
  classTeacher?: Employee;
  /** By roll number. */
  students: Student[];
}

/** What administrators write of a subject. */
export interface SubjectDetails {
  name: string;
  type: 'Academic' | 'Non-academic' | 'Life skills';
  creditHours: string;
  /** Lessons in a week, at most. */
  weeklyClasses: string;
  hasExams: boolean;
}

export interface Subject extends SubjectDetails {
  id: number;
  code: string;
  course: Course;
  teacher: Employee;
  /** A student takes one of the class's electives. */
  isElective: boolean;
  /** The only sections that are taught it; without them, the whole class is. */
  sections?: Section[];
  /** Of the sections that have it otherwise than their class. */
  own: Map<Section, SubjectDetails>;
}

// prettier-ignore
const names = [
  'LKG', 'UKG', 'Class 1',
  'Class 2', 'Class 3', 'Class 4',
  'Class 5', 'Class 6', 'Class 7',
  'Class 8', 'Class 9', 'Class 10',
];
const coursesInStage = 3;
const play = ['Art', 'Music', 'Physical Education'];
const languages = ['Kannada', 'Telugu', 'Hindi'];

export function foundCourses(staff: Staff): Course[] {
  return names.map((name, index) => {
    const stage = Math.floor(index / coursesInStage);
    const course = newCourse(index + 1, name, stage);
    course.lessons = taughtIn(stage).map((together) =>
      together.map((subject) => addSubject(course, subject, staff)),
    );
    for (const letter of ['A', 'B']) addSection(course, letter, staff);
    return course;
  });
}

/** It has no lessons yet. */
export function newCourse(id: number, name: string, stage = 3): Course {
  return { id, name, sections: [], subjects: [], stage, lessons: [] };
}

/** What is taught in a section: the subjects of its class, and its own. */
export function subjectsIn(section: Section) {
  return section.course.subjects.filter(({ sections }) => !sections || sections.includes(section));
}

/** Where a subject is taught. */
export const sectionsWith = ({ sections, course }: Subject) => sections ?? course.sections;

/** A subject as one section has it: its name there, and the rest. */
export const asTaught = ({ section, subject }: { section: Section; subject: Subject }) =>
  subject.own.get(section) ?? subject;

/** The other sections keep theirs. */
export function changeSubject(subject: Subject, section: Section, details: SubjectDetails) {
  subject.own.set(section, details);
  if (sectionsWith(subject).length === 1) Object.assign(subject, details);
}

/** The seven lessons of a day; two subjects in one lesson take turns, languages go side by side. */
function taughtIn(stage: number) {
  return [
    ['Mathematics'],
    ['English'],
    [stage ? 'Science' : 'Environmental Studies'],
    [stage ? 'Social Studies' : 'Stories and Rhymes'],
    stage < 2 ? ['Kannada'] : languages,
    ['Computer Science', 'Art'],
    ['Physical Education', 'Music'],
  ];
}

/** Without a teacher, whoever is needed to teach it is engaged. */
export function addSubject(
  course: Course,
  name: string,
  staff: Staff,
  teacher = staff.teacherOf(name, course.stage),
) {
  const subject: Subject = {
    id: nextId(course.subjects, course.id * 100),
    name,
    code: name.slice(0, 3).toUpperCase() + String(course.id).padStart(2, '0'),
    course,
    teacher,
    isElective: course.stage > 1 && languages.includes(name),
    type: play.includes(name) ? 'Non-academic' : 'Academic',
    creditHours: play.includes(name) ? '2' : '4',
    weeklyClasses: '6',
    hasExams: true,
    own: new Map(),
  };
  course.subjects.push(subject);
  return subject;
}

export function removeSubject(subject: Subject, students: Student[]) {
  const { subjects } = subject.course;
  subjects.splice(subjects.indexOf(subject), 1);
  forget(subject, students);
}

/** They learn it no longer. */
export function forget(subject: Subject, students: Student[]) {
  for (const student of students) {
    student.subjects = student.subjects.filter((other) => other !== subject);
  }
}

function addSection(course: Course, name: string, staff: Staff) {
  const place = placeInStage(course, course.sections.length);
  // Two stages share the teachers who take turns: each stage gets its class teacher from another.
  const inCharge = course.lessons[place].at(course.stage % 2 ? -1 : 0)!;
  course.sections.push({
    id: course.id * 10 + course.sections.length + 1,
    name,
    fullName: `${course.name} - ${name}`,
    course,
    room: `${course.stage + 1}0${place + 1}`,
    classTeacher: staff.teacherOf(inCharge.name, course.stage),
    students: [],
  });
}

/** Sections of a stage are counted from 0 to 5. */
export function placeInStage(course: Course, section: number) {
  return ((course.id - 1) % coursesInStage) * 2 + section;
}
