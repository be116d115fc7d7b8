/*
 * Holds the table of material kinds and sorts documents into it by the ending of their file names.
 * The keys of the groups are derived from the table, so a new entry there brings its own group and
 * its own tile. Each document lands in exactly one group.
 */
import { entriesOf } from '../../core/lists';
import type { DocumentRecord } from '../../services/document-provider';

/** The kinds of study material: each with its number and its tile, and the endings of its files. */
export const materialKinds = [
  {
    id: 1,
    list: 'imageFiles',
    label: 'document.pictures',
    icon: 'images',
    endings: ['jpeg', 'jpg', 'png', 'gif', 'tiff', 'eps', 'ai', 'indd', 'raw'],
  },
  { id: 2, list: 'pdfFiles', label: 'document.pdfs', icon: 'document', endings: ['pdf'] },
  { id: 3, list: 'audioFiles', label: 'document.audios', icon: 'musical-notes', endings: ['mp3'] },
  {
    id: 4,
    list: 'docFiles',
    label: 'document.documents',
    icon: 'text',
    endings: ['doc', 'docx', 'txt'],
  },
  {
    id: 5,
    list: 'videoFiles',
    label: 'document.videos',
    icon: 'videocam',
    endings: ['mp4', 'avi', 'wav', 'wmv', 'mov', 'flv', 'webm'],
  },
  { id: 6, list: 'files', label: 'document.files', icon: 'albums', endings: [] as string[] },
] as const;

/** Study material by kind, in the order in which the server sends it. */
export type StudyMaterialFileGroups = Record<
  (typeof materialKinds)[number]['list'],
  DocumentRecord[]
>;

export function groupByKind(documents: readonly DocumentRecord[] | null | undefined) {
  // Every kind gets an array of its own, even if nothing falls into it, so readers of the groups
  // find an empty list and not `undefined`.
  const groups = Object.fromEntries(
    materialKinds.map(({ list }) => [list, [] as DocumentRecord[]]),
  ) as StudyMaterialFileGroups;
  for (const document of entriesOf(documents)) {
    // 'Plan.v2.PDF' gives 'pdf'. A name without a dot gives the whole name, and a missing file
    // gives the word 'null' or 'undefined'; neither is an ending in the table.
    const ending = String(document.file).split('.').at(-1)!.toLowerCase();
    const kind = materialKinds.find(({ endings }) =>
      (endings as readonly string[]).includes(ending),
    );
    // The last kind has no endings and so is not found by the search. It takes what no other kind
    // claims: 'sheet.xlsx' goes to `files`.
    groups[kind?.list ?? 'files'].push(document);
  }
  return groups;
}
