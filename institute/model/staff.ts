/*
 * Fills the institute with employees made up by seeded chance. Creating a `Staff` engages the
 * class teacher of Class 8 - A and then everybody who does not teach; other teachers follow when
 * `teacherOf` is first asked for their post. They all draw from one `Random`, so the order of
 * these calls decides who gets which name, age and qualification.
 */
import { isoDate } from './dates.ts';
import { Namer } from './names.ts';
import { type Employee, type People, birthday } from './people.ts';
import { Random } from './random.ts';

const departments: Record<string, string> = {
  English: 'Languages',
  Kannada: 'Languages',
  Telugu: 'Languages',
  Hindi: 'Languages',
  'Computer Science': 'Computer Science',
  'Social Studies': 'Social Studies',
  Mathematics: 'Mathematics',
  Science: 'Science',
  Art: 'Arts and Sports',
  Music: 'Arts and Sports',
  'Physical Education': 'Arts and Sports',
};

/** Everybody who does not teach: designation, department, qualification, and an easy name. */
const others = [
  ['Principal', 'Administration', 'M.Ed.'],
  ['Accountant', 'Administration', 'M.Com.'],
  ['Office Administrator', 'Administration', 'B.A.'],
  ['Librarian', 'Library', 'M.Lib.Sc.'],
  ['Nurse', 'Health Room', 'B.Sc. Nursing'],
  ['Hostel Warden', 'Hostel', 'B.A.'],
  ['Driver', 'Transport', 'Class 10'],
  ['Security Guard', 'Security', 'Class 12', 'guard'],
];

/** Engages the employees: a teacher when a subject first needs one. */
export class Staff {
  private readonly random = new Random('staff');
  private readonly teachers = new Map<string, Employee>();
  private readonly people: People;
  private readonly namer: Namer;

  constructor(people: People) {
    this.people = people;
    this.namer = new Namer(this.random, people.names);
    // The class teacher of Class 8 - A: her class is the one that people try.
    this.teachers.set(
      'Mathematics 3',
      this.engage('Teacher', 'Mathematics', 'M.Sc., B.Ed.', kavitha),
    );
    for (const [designation, department, qualification, login] of others) {
      this.engage(designation, department, qualification, { login });
    }
  }

  /** One teacher for each subject and stage; two stages share those who teach every other day. */
  teacherOf(subject: string, stage: number): Employee {
    // Only these departments halve the stage: Music at stages 2 and 3 is the post `Music 1`, while
    // Mathematics at stage 3 stays `Mathematics 3`, the key under which the constructor has put
    // its teacher. A subject without a department is not shared.
    const isShared = ['Computer Science', 'Arts and Sports'].includes(departments[subject]);
    const post = `${subject} ${isShared ? Math.floor(stage / 2) : stage}`;
    let teacher = this.teachers.get(post);
    if (!teacher) {
      const designation = this.random.chance(0.25) ? 'Senior Teacher' : 'Teacher';
      const qualification = this.random.pick(['M.A., B.Ed.', 'M.Sc., B.Ed.', 'B.A., B.Ed.']);
      teacher = this.engage(designation, departments[subject] ?? 'Primary', qualification);
      this.teachers.set(post, teacher);
    }
    return teacher;
  }

  /**
   * `known` is spread last and so wins over what was drawn. The draws take place all the same, so
   * a fixed name does not shift the chance for whoever is engaged next. Months count from 0: 5 is
   * June.
   */
  private engage(designation: string, department: string, qualification: string, known = {}) {
    const { random, namer } = this;
    const community = namer.community();
    const gender = random.chance(0.6) ? 'Female' : 'Male';
    return this.people.add<Employee>({
      role: 'Employee',
      ...namer.adult(community, gender, namer.familyName(community)),
      birthday: birthday(random.between(26, 58), random),
      designation,
      department,
      qualification,
      joinedOn: isoDate(new Date().getFullYear() - random.between(1, 15), 5, random.between(1, 28)),
      ...known,
    });
  }
}

const kavitha = {
  login: 'employee',
  firstName: 'Kavitha',
  lastName: 'Reddy',
  gender: 'Female',
} as const;
