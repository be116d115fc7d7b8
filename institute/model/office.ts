import { Refused } from '../answers.ts';
import {
  type Administrator,
  type Applicant,
  type People,
  type Person,
  birthday,
} from './people.ts';
import { Random } from './random.ts';

/** How the institute is set up is the administrators' business. */
export function onlyOffice(user: Person) {
  if (user.role !== 'Admin') throw new Refused('Only administrators can change this.');
}

// prettier-ignore
const administrators = [
  ['Roy', 'Kurian', 'Male'], ['Shobha', 'Nair', 'Female'], ['Farhan', 'Syed', 'Male'],
] as const;

// prettier-ignore
const applicants = [
  ['Shabana', 'Ansari', 'Female'], ['Gurdeep', 'Gill', 'Male'], ['Padmaja', 'Chowdary', 'Female'],
  ['Surjo', 'Ghosh', 'Male'], ['Chandana', 'Gowda', 'Female'],
] as const;

/** The administrators, and the parents who apply for a place; the first of each has an easy name. */
export function settleOffice(people: People) {
  const random = new Random('office');
  administrators.forEach(([firstName, lastName, gender], index) =>
    people.add<Administrator>({
      role: 'Admin',
      ...(index === 0 && { login: 'admin' }),
      firstName,
      lastName,
      gender,
      birthday: birthday(random.between(35, 60), random),
    }),
  );
  applicants.forEach(([firstName, lastName, gender], index) =>
    people.add<Applicant>({
      role: 'Online Admission',
      ...(index === 0 && { login: 'applicant' }),
      firstName,
      lastName,
      gender,
      birthday: birthday(random.between(28, 45), random),
    }),
  );
}
