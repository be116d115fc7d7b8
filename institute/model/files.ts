import { readFileSync } from 'node:fs';
import type { Institute } from './institute.ts';

/** Where the app puts its files in the institute's bucket, by the names of the sign-in reply. */
export const folders = {
  folder: 'activity/',
  mail_folder: 'mail/',
  complaints_folder: 'complaints/',
  stu_assignment_folder: 'assignments/students/',
  emp_assignment_folder: 'assignments/teachers/',
  emp_docs_folder: 'documents/employees/',
  stu_docs_folder: 'documents/students/',
  par_profile_folder: 'profiles/',
  hostel_feedback_folder: 'hostel/',
  parent_visitor: 'visitors/',
  face_data: 'faces/',
  capture_image: 'captures/',
  velo_support: 'support/',
};

type Folder = keyof typeof folders;

/** The address of a file that the app has uploaded; its record carries only the name. */
export function fileAddress(institute: Institute, folder: Folder, name: string) {
  return storedAt(institute, folders[folder] + name);
}

/** The address of what a bucket, such as the institute's own, has under a key. */
export function storedAt({ bucket, world }: Pick<Institute, 'bucket' | 'world'>, key: string) {
  const path = `${bucket}/${key}`.split('/').map(encodeURIComponent).join('/');
  return `http://localhost:${world.port}/files/${path}`;
}

/** Keeps a file that came in a form and returns its address. */
export async function keepFile(institute: Institute, folder: Folder, file: File) {
  const content = new Uint8Array(await file.arrayBuffer());
  institute.world.store.put(
    institute.bucket + '/' + folders[folder] + file.name,
    content,
    file.type,
  );
  return fileAddress(institute, folder, file.name);
}

const encode = (text: string) => new TextEncoder().encode(text);
const shipped = (name: string) =>
  new Uint8Array(readFileSync(new URL(`../samples/${name}`, import.meta.url)));

/** What a file is and holds, by the ending of its name. Those that are made here show a text. */
const kinds = {
  pdf: ['application/pdf', (text: string) => encode(pdf(text))],
  txt: ['text/plain; charset=utf-8', encode],
  jpg: ['image/jpeg', () => shipped('water-cycle.jpg')],
  mp3: ['audio/mpeg', () => shipped('scale.mp3')],
  mp4: ['video/mp4', () => shipped('pendulum.mp4')],
  pptx: [
    'application/vnd.openxmlformats-officedocument.presentationml.presentation',
    () => shipped('water-cycle.pptx'),
  ],
} as const;

/**
 * Keeps a small file for a record that comes with one: a document, a photo, a sound, a video or
 * slides, as the ending of its name says. Returns its address.
 */
export function sampleFile(
  institute: Institute,
  folder: Folder,
  name: `${string}.${keyof typeof kinds}`,
  text = name as string,
) {
  const [type, content] = kinds[name.split('.').at(-1) as keyof typeof kinds];
  institute.world.store.put(`${institute.bucket}/${folders[folder]}${name}`, content(text), type);
  return fileAddress(institute, folder, name);
}

function pdf(text: string) {
  const line = text.replace(/[^ -~]/g, '?').replace(/[\\()]/g, '\\$&');
  const content = `BT /F1 20 Tf 60 760 Td (${line}) Tj ET`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${content.length}>>stream\n${content}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj${object}endobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 6\n0000000000 65535 f \n${places.join('')}`;
  return `${file}${table}trailer<</Size 6/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`;
}
