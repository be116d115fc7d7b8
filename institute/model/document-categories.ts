import type { Changes } from '../../src/services/institute-setup-provider.ts';
import { firstNote } from './change-notes.ts';
import type { Institute } from './institute.ts';

/** Under which papers and documents are filed. */
export interface DocumentCategory {
  id: number;
  name: string;
  /** "S": what students send in. "E": what employees upload. "0": both. */
  users: 'S' | 'E' | '0';
  changes: Changes;
}

export function makeDocumentCategories(): DocumentCategory[] {
  const categories: [name: string, users: DocumentCategory['users']][] = [
    ['Birth certificate', 'S'],
    ['Vaccination card', 'S'],
    ['Timetables and rules', 'E'],
    ['Study material', 'E'],
    ['Sports and health', '0'],
  ];
  return categories.map(([name, users], index) => ({
    ...{ id: index + 1, name, users },
    changes: firstNote,
  }));
}

/** What parents can choose from, or employees. */
export function categoriesFor(institute: Institute, users: 'S' | 'E') {
  return institute
    .records(makeDocumentCategories)
    .filter((category) => [users, '0'].includes(category.users));
}
