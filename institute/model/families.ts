/*
 * Builds the families of the institute around a pool of seats: each section appears in it once per
 * student it is to hold, and handing out a seat enrols a child there. The settle method empties
 * the pool, first for one fixed family and then for random ones. Guardians are added before their
 * children, because enrolling links the two in both directions. Roll numbers come last, since they
 * depend on the complete list of a section.
 */
import type { Course, Section } from './classes.ts';
import { type Gender, Namer } from './names.ts';
import { type Guardian, type People, type Student, birthday } from './people.ts';
import { Random } from './random.ts';

const studentsInSection = 13;
const occupations = ['Farmer', 'Engineer', 'Teacher', 'Shopkeeper', 'Doctor', 'Driver', 'Clerk'];
const bloodGroups = ['A+', 'B+', 'O+', 'AB+', 'O-'];

type Name = Pick<Student, 'firstName' | 'lastName' | 'gender' | 'login'>;

/** Fills the sections with students, each with one or two guardians, some with a brother or sister. */
export class Families {
  /**
   * The namer gets this same generator, so names and the other choices here draw from one source.
   */
  private readonly random = new Random('families');
  private readonly namer: Namer;
  private readonly people: People;

  constructor(people: People) {
    this.people = people;
    this.namer = new Namer(this.random, people.names);
  }

  settle(courses: Course[]) {
    const sections = courses.flatMap((course) => course.sections);
    // Thirteen entries for each section, so two sections give 26 seats. As every seat is used up,
    // each section ends with exactly that many students.
    const seats = sections.flatMap((section) => Array<Section>(studentsInSection).fill(section));
    const free = this.random.shuffle(seats);
    this.settleTheHegdes(free);
    // Siblings take two seats from the front of the shuffled pool, in the same section or in
    // different ones. If only one seat is left, splice returns just that one, and the family has a
    // single child.
    while (free.length) this.settleFamily(free.splice(0, this.random.chance(0.2) ? 2 : 1));
    for (const section of sections) giveRollNumbers(section);
  }

  /** The family whose mother and children have easy names to sign in with. */
  private settleTheHegdes(free: Section[]) {
    const lastName = 'Hegde';
    const guardians = [
      this.guardian('Mother', {
        login: 'parent',
        firstName: 'Vasudha',
        lastName,
        gender: 'Female',
      }),
      this.guardian('Father', { firstName: 'Ananth', lastName, gender: 'Male' }),
    ];
    // Takes one seat out of the pool, so that no other family gets it. The named section must have
    // a seat left: without a match findIndex gives -1, and splice would remove the last seat
    // instead.
    const take = (name: string) =>
      free.splice(
        free.findIndex((section) => section.fullName === name),
        1,
      )[0];
    const daughter: Name = { login: 'student', firstName: 'Ananya', lastName, gender: 'Female' };
    this.enrol(take('Class 8 - A'), guardians, daughter);
    const son: Name = { login: 'brother', firstName: 'Vivaan', lastName, gender: 'Male' };
    this.enrol(take('Class 3 - B'), guardians, son);
  }

  private settleFamily(seats: Section[]) {
    const { random, namer } = this;
    const community = namer.community();
    const lastName = namer.familyName(community);
    // After the shuffle, dropping the first entry leaves a mother or a father alone; otherwise
    // both stay, in random order.
    const relations = random
      .shuffle(['Mother', 'Father'] as const)
      .slice(random.chance(0.4) ? 1 : 0);
    const guardians = relations.map((relation) => {
      const gender = relation === 'Mother' ? 'Female' : 'Male';
      return this.guardian(relation, namer.adult(community, gender, lastName));
    });
    for (const section of seats) {
      const gender = random.pick<Gender>(['Female', 'Male']);
      this.enrol(section, guardians, namer.child(community, gender, lastName));
    }
  }

  private guardian(relation: Guardian['relation'], name: Name) {
    return this.people.add<Guardian>({
      role: 'Parent',
      ...name,
      relation,
      occupation: this.random.pick(occupations),
      birthday: birthday(this.random.between(30, 50), this.random),
      children: [],
    });
  }

  private enrol(section: Section, guardians: Guardian[], name: Name) {
    const { random } = this;
    const { subjects, id } = section.course;
    // Each student learns one elective, and the filter below keeps it beside the compulsory
    // subjects.
    const language = random.pick(subjects.filter((subject) => subject.isElective));
    const student = this.people.add<Student>({
      role: 'Student',
      ...name,
      birthday: birthday(id + 3, random),
      admissionNumber: `ADM${random.between(10_000, 99_999)}`,
      rollNumber: 0,
      section,
      subjects: subjects.filter((subject) => !subject.isElective || subject === language),
      guardians,
      bloodGroup: random.pick(bloodGroups),
    });
    section.students.push(student);
    for (const guardian of guardians) guardian.children.push(student);
  }
}

function giveRollNumbers({ students }: Section) {
  // Sorts the section's own array, so its order and the roll numbers agree: the first name gets 1.
  students.sort((one, other) => (one.fullName < other.fullName ? -1 : 1));
  students.forEach((student, index) => (student.rollNumber = index + 1));
}
