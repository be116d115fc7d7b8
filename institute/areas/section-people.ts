import { type Call, Refused, answers } from '../answers.ts';
import type { Section } from '../model/classes.ts';
import { profilePhoto } from '../model/face-photos.ts';
import type { Institute } from '../model/institute.ts';
import type { Person } from '../model/people.ts';
import { makeFaces } from './faces.ts';

/** The people of a section, for every form that offers them. */
export default answers({
  getEmployeeUserListUrl: () => ({
    user_list: [
      { value: '1', title: 'Students' },
      { value: '2', title: 'Parents' },
      { value: '3', title: 'Teachers' },
    ],
  }),

  getEmployeeStudentList: listPeople,
  getstudentListUrl: listPeople,
});

/** Everybody who has to do with a section. */
export function peopleOf(institute: Institute, section: Section) {
  const { students } = section;
  return {
    students,
    parents: [...new Set(students.flatMap(({ guardians }) => guardians))],
    teachers: institute.employees.filter((one) => institute.sectionsOf(one).includes(section)),
  };
}

function listPeople({ institute, fields }: Pick<Call, 'institute' | 'fields'>) {
  const section = institute.section(fields.batch_id);
  const { students, parents, teachers } = peopleOf(institute, section);
  const kinds: Record<string, Person[] | undefined> = { 1: students, 2: parents, 3: teachers };
  const people = kinds[fields.user];
  if (!people?.length) throw new Refused(`${section.fullName} has nobody of this kind.`);
  return {
    total_users: people.map((person) => ({
      id: person.uniqueId,
      name: person.fullName,
      face_id: institute.records(makeFaces).get(person.uniqueId) ?? '',
      ...(person.role === 'Student'
        ? profilePhoto(institute, person)
        : { file_name: '', file_link: person.photo }),
    })),
  };
}
