import { sampleFile } from './files.ts';
import type { Institute } from './institute.ts';
import type { Person } from './people.ts';

/** A paper that the institute keeps of somebody. */
export interface PersonDocument {
  owner: Person;
  category: string;
  details: string;
  fileName: string;
  fileLink: string;
  /** In milliseconds since 1970: the office looks at what parents send a while later. */
  approvedAt: number;
}

/** When the office will have approved what is sent now. */
export const approvedSoon = () => Date.now() + 5 * 60_000;

/** What parents have uploaded for their children, and what the staff brought. The latest last. */
export function makePersonDocuments(institute: Institute): PersonDocument[] {
  const document = (owner: string, category: string, approvedAt = 0): PersonDocument => {
    const person = institute.person(owner);
    const folder = person.role === 'Employee' ? 'emp_docs_folder' : 'stu_docs_folder';
    const fileName = `${category.toLowerCase().replaceAll(' ', '-')}.pdf` as const;
    const fileLink = sampleFile(institute, folder, fileName, `${category}, ${person.fullName}`);
    return { owner: person, category, details: '', fileName, fileLink, approvedAt };
  };
  return [
    document('student', 'Birth certificate'),
    document('student', 'Vaccination card', approvedSoon()),
    document('employee', 'Degree certificate'),
    document('employee', 'Identity card'),
  ];
}
