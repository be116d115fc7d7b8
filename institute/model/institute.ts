import { randomBytes } from 'node:crypto';
import { Refused } from '../answers.ts';
import type { World } from '../world.ts';
import { type Course, type Section, type Subject, foundCourses, subjectsIn } from './classes.ts';
import { type AcademicYear, academicYears } from './dates.ts';
import { Families } from './families.ts';
import { settleOffice } from './office.ts';
import { type Employee, People, type Person, type Student } from './people.ts';
import { byId } from './records.ts';
import { Staff } from './staff.ts';
import { type Lesson, makeTimetable } from './timetable.ts';

interface Session {
  person: Person;
  /** The phone's push token, if it has one: sign-out names it. */
  device: string;
  until: number;
}

const hours = 60 * 60 * 1000;

/** One institute with all it knows. Every domain has its own, and each starts out alike. */
export class Institute {
  readonly domain: string;
  name: string;
  /** Where its web pages and pictures are. */
  readonly address: string;
  readonly world: World;
  readonly people: People;
  readonly staff: Staff;
  /** The classes, from the youngest to the oldest. */
  readonly courses: Course[];
  readonly years = academicYears();
  /** Addresses of the pictures on the sign-in screen. */
  logo: string;
  headerImage: string;
  /** By session token. Cleared, it ends every session. */
  readonly sessions = new Map<string, Session>();
  private readonly kept = new Map<unknown, unknown>();
  private isSettled = false;

  constructor(domain: string, name: string, world: World) {
    this.domain = domain;
    this.name = name;
    this.world = world;
    this.address = `http://${domain}.localhost:${world.port}`;
    this.people = new People(`${this.address}/pictures`);
    this.logo = `${this.address}/pictures/logo.svg`;
    this.headerImage = `${this.address}/pictures/header.svg`;
    this.staff = new Staff(this.people);
    this.courses = foundCourses(this.staff);
    new Families(this.people).settle(this.courses);
    settleOffice(this.people);
  }

  /** The academic year that we are in. */
  get year(): AcademicYear {
    return this.years.find(({ isCurrent }) => isCurrent)!;
  }

  /** The one that administrators have made current. What goes by the day keeps to `year`. */
  get enabledYear(): AcademicYear {
    return this.years.find(({ isEnabled }) => isEnabled)!;
  }

  get sections(): Section[] {
    return this.courses.flatMap((course) => course.sections);
  }

  get subjects(): Subject[] {
    return this.courses.flatMap((course) => course.subjects);
  }

  get students(): Student[] {
    return this.people.of('Student');
  }

  get employees(): Employee[] {
    return this.people.of('Employee');
  }

  get timetable(): Lesson[] {
    return this.records(makeTimetable);
  }

  /** The sections that an employee teaches, those in their own charge first. */
  sectionsOf(employee: Employee): Section[] {
    const taught = this.sections.filter(
      (section) => this.subjectsOf(employee, section).length || section.classTeacher === employee,
    );
    return taught.sort(
      (one, other) =>
        Number(other.classTeacher === employee) - Number(one.classTeacher === employee),
    );
  }

  /** What an employee teaches in a section; whoever is in charge of it answers for all subjects. */
  subjectsOf(employee: Employee, section: Section): Subject[] {
    return subjectsIn(section).filter(
      ({ teacher }) => section.classTeacher === employee || teacher === employee,
    );
  }

  /** Bucket of its files in the cloud store; a group has one for all its institutes. */
  get bucket() {
    return `velo-${this.world.neighbours(this)[0].domain}`;
  }

  /** A picture in place of a photo; the same words give the same one. */
  photo(words: string) {
    return `${this.address}/pictures/photo-${encodeURIComponent(words)}.svg`;
  }

  /**
   * Records of an area, the same ones ever after. The function is their name: let the file export it,
   * and its name begin with "make". It finds the institute as it was founded: nobody has renamed or
   * deleted anything yet.
   */
  records<T>(make: (institute: this) => T): T {
    if (!this.kept.has(make)) {
      if (this.isSettled) throw new Error(`Export ${make.name}, which is to begin with "make".`);
      this.kept.set(make, make(this));
    }
    return this.kept.get(make) as T;
  }

  /** Makes all records that it starts with, before anything changes. */
  settle(makers: Iterable<(institute: this) => unknown>) {
    for (const make of makers) this.records(make);
    this.isSettled = true;
  }

  /**
   * Somebody by unique id ("S1001"), record number ("1001") or easy name ("student"). As with the
   * five below, the request is refused when there is none.
   */
  person(id: string | undefined): Person {
    return found(this.people.find(id), missing('person', id));
  }

  student(id: string | undefined): Student {
    const person = this.people.find(id);
    return found(person?.role === 'Student' && person, missing('student', id));
  }

  employee(id: string | undefined): Employee {
    const person = this.people.find(id);
    return found(person?.role === 'Employee' && person, missing('employee', id));
  }

  section(id: string | undefined): Section {
    return byId(this.sections, id, missing('section', id));
  }

  course(id: string | undefined): Course {
    return byId(this.courses, id, missing('class', id));
  }

  subject(id: string | undefined): Subject {
    return byId(this.subjects, id, missing('subject', id));
  }

  /** Begins a session and returns its token. */
  signIn(person: Person, device: string) {
    const token = randomBytes(24).toString('base64url');
    this.sessions.set(token, { person, device, until: Date.now() + 8 * hours });
    return token;
  }

  /** Ends somebody's sessions on a device, and those begun before it had a push token. */
  signOut(uniqueId: string, device: string) {
    for (const [token, { person, device: from }] of this.sessions) {
      if (person.uniqueId === uniqueId && [device, ''].includes(from)) this.sessions.delete(token);
    }
  }

  /** Who a token belongs to, while its session lasts. */
  signedIn(token: string | undefined): Person | undefined {
    const session = this.sessions.get(token ?? '');
    return session && session.until > Date.now() ? session.person : undefined;
  }
}

function found<T>(item: T | false | undefined, otherwise: string): T {
  if (!item) throw new Refused(otherwise);
  return item;
}

/** People know no ids. Where none came, nothing was chosen. */
const missing = (kind: string, id = '') =>
  id.trim() ? `There is no such ${kind}.` : `Choose the ${kind} first.`;
