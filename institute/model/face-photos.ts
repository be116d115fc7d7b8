import { picture } from '../pictures.ts';
import { fileAddress, folders } from './files.ts';
import type { Institute } from './institute.ts';
import type { Person, Student } from './people.ts';

/**
 * A student's profile photo, as lists name it. It lies in the cloud store, where the face service
 * finds it. In each section one student has none, and one is on it with somebody else.
 */
export function profilePhoto(institute: Institute, student: Student) {
  if (student.rollNumber === 5) return { file_name: '', file_link: '' };
  const people = student.rollNumber === 9 ? [student, ...student.guardians] : [student];
  const file_name = `${student.uniqueId}.svg`;
  keepPhoto(institute, institute.bucket, folders.par_profile_folder + file_name, people);
  return { file_name, file_link: fileAddress(institute, 'par_profile_folder', file_name) };
}

/** What a camera in the classroom sees: some of the section's students, and a guest. */
export function cameraPhoto(institute: Institute) {
  const sections = institute.sectionsOf(institute.employee('employee'));
  // A new one has nobody yet.
  const [section, other] = sections.filter(({ students }) => students.length);
  const [bucket, key] = ['velo-face-data', `${institute.domain}/latest.svg`];
  const people = [...section.students.slice(0, 3), other.students[0]];
  keepPhoto(institute, bucket, key, people);
  return { key, Location: `http://localhost:${institute.world.port}/files/${bucket}/${key}` };
}

/** People side by side; at the end of the file the face service reads who they are. */
function keepPhoto(institute: Institute, bucket: string, key: string, people: Person[]) {
  const { files } = institute.world.store;
  if (files.has(`${bucket}/${key}`)) return;
  const portraits = people.map(({ uniqueId }, index) =>
    picture(institute, uniqueId)!.replace('<svg', `<svg x="${index * 300}" width="300"`),
  );
  const photo = `<svg xmlns="http://www.w3.org/2000/svg" width="${people.length * 300}" height="300">${portraits.join('')}</svg><!--faces:${people.map(({ uniqueId }) => uniqueId).join()}-->`;
  institute.world.store.put(`${bucket}/${key}`, new TextEncoder().encode(photo), 'image/svg+xml');
}
