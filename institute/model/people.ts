import type { Section, Subject } from './classes.ts';
import { isoDate } from './dates.ts';
import type { Gender } from './names.ts';

/** What everybody has, whatever the role. */
interface Someone {
  /** "S1001": names the person in nearly every request, and signs in. */
  uniqueId: string;
  /** Number of the role's own record; no two people share one. */
  recordId: number;
  /** An easy name that signs in as well. */
  login?: string;
  password: string;
  firstName: string;
  lastName: string;
  fullName: string;
  gender: Gender;
  birthday: string;
  mobile: string;
  email: string;
  /** Address of the photo. */
  photo: string;
}

export interface Student extends Someone {
  role: 'Student';
  admissionNumber: string;
  rollNumber: number;
  section: Section;
  /** Those of the class, with the one language that the student chose. */
  subjects: Subject[];
  guardians: Guardian[];
  bloodGroup: string;
}

export interface Guardian extends Someone {
  role: 'Parent';
  relation: 'Mother' | 'Father';
  occupation: string;
  children: Student[];
}

export interface Employee extends Someone {
  role: 'Employee';
  department: string;
  designation: string;
  qualification: string;
  joinedOn: string;
}

export interface Administrator extends Someone {
  role: 'Admin';
}

/** Applies for a child's place. */
export interface Applicant extends Someone {
  role: 'Online Admission';
}

export type Person = Student | Guardian | Employee | Administrator | Applicant;
export type Role = Person['role'];

export const firstPassword = 'velo123';

/** Letter of the unique ids, and the first record number. */
const numbering: Record<Role, [letter: string, first: number]> = {
  Student: ['S', 1001],
  Parent: ['P', 2001],
  Employee: ['E', 3001],
  Admin: ['A', 4001],
  'Online Admission': ['N', 5001],
};

/** The institute's people, each found by unique id, easy name or record number. */
export class People {
  readonly all: Person[] = [];
  /** Every full name. */
  readonly names = new Set<string>();
  private readonly photos: string;
  private readonly byName = new Map<string, Person>();
  private readonly counts = new Map<Role, number>();

  /** `photos` is the address under which the photos are. */
  constructor(photos: string) {
    this.photos = photos;
  }

  /** Gives a newcomer the next id of the role, a password, a photo and ways to be reached. */
  add<P extends Person>(newcomer: Newcomer<P>): P {
    const count = this.counts.get(newcomer.role) ?? 0;
    this.counts.set(newcomer.role, count + 1);
    const [letter, first] = numbering[newcomer.role];
    const recordId = first + count;
    const uniqueId = letter + recordId;
    const person = {
      uniqueId,
      recordId,
      password: firstPassword,
      fullName: `${newcomer.firstName} ${newcomer.lastName}`.trim(),
      mobile: String(9_000_000_000 + ((recordId * 7_654_321) % 1_000_000_000)),
      email: `${newcomer.firstName}.${recordId}@example.org`.toLowerCase(),
      photo: `${this.photos}/${uniqueId}.svg`,
      ...newcomer,
    } as unknown as P;
    this.all.push(person);
    this.names.add(person.fullName);
    for (const name of [uniqueId, String(recordId), person.login]) {
      if (name) this.byName.set(name.toLowerCase(), person);
    }
    return person;
  }

  find(name: string | undefined): Person | undefined {
    return this.byName.get(name?.trim().toLowerCase() ?? '');
  }

  /** Everybody of a role, in the order of their ids. */
  of<R extends Role>(role: R) {
    return this.all.filter(
      (person): person is Extract<Person, { role: R }> => person.role === role,
    );
  }
}

/** What `People.add` fills in may be left out. */
type Newcomer<P extends Person> = Omit<P, Given> & Partial<Pick<P, Given>>;
type Given = 'uniqueId' | 'recordId' | 'password' | 'fullName' | 'mobile' | 'email' | 'photo';

/** Some day of the year in which somebody of that age was born. */
export function birthday(age: number, random: { between(low: number, high: number): number }) {
  return isoDate(new Date().getFullYear() - age, random.between(0, 11), random.between(1, 28));
}
