import type {
  DynamicFormField,
  DynamicFormGroup,
  DynamicOption,
} from '../../src/services/dynamic-field-provider.ts';
import type { Call } from '../answers.ts';
import { countryCodes } from './countries.ts';
import { keepFile } from './files.ts';
import type { Institute } from './institute.ts';
import { publishOptions } from './option-lists.ts';

/** What each field code asks for. */
export const codes = {
  note: 1,
  longText: 2,
  choice: 3,
  box: 4,
  switch: 5,
  day: 6,
  text: 7,
  file: 8,
  list: 9,
  name: 10,
  mobile: 11,
  email: 12,
};

/** A field of a form that the app draws as it is told. */
export function field(
  kind: keyof typeof codes,
  name: string,
  title: string,
  more: Partial<DynamicFormField> = {},
): DynamicFormField {
  return { name, title, field_type: codes[kind], required: '', option_url: '', value: '', ...more };
}

export const yesOrNo: DynamicOption[] = [
  { id: '1', name: 'Yes' },
  { id: '0', name: 'No' },
];

/** Choices whose ids are their names. */
export const named = (...names: string[]) => names.map((name) => ({ id: name, name }));

/** The address of the countries with their dialling codes. */
export const countries = (institute: Institute) =>
  publishOptions(institute, 'countries', countryCodes);

/** What came back, by the names of the fields; of a file, its address. */
export async function answersIn({ institute, fields, files }: Call) {
  const answers: Record<string, string> = {};
  for (let place = 0; fields[`dynamic_data[${place}][0]`]; place++) {
    const name = fields[`dynamic_data[${place}][0]`];
    const part = `dynamic_data[${place}][1]`;
    const [, file] = files.find(([field]) => field === name || field === part) ?? [];
    answers[name] = file ? await keepFile(institute, 'stu_docs_folder', file) : fields[part];
  }
  return answers;
}

export interface AnsweredGroup {
  heading: string;
  data: { title: string; value: string }[];
}

/**
 * The answers as people read them: by the titles of their fields, with the names of what was chosen.
 * `lists` has the choices that are not in the form, by the names of their fields.
 */
export function readable(
  groups: readonly DynamicFormGroup[],
  answers: Record<string, string>,
  lists: Record<string, readonly DynamicOption[]> = {},
): AnsweredGroup[] {
  return groups.map(({ tab_heading, fields }) => ({
    heading: tab_heading,
    data: (fields ?? []).flatMap(({ name, title, field_type, options }) => {
      const answer = answers[name];
      if (!answer) return [];
      const choices = lists[name] ?? options ?? [];
      const chosen = choices.find(({ id }) => String(id) === answer);
      const fileName = () => decodeURIComponent(answer.slice(answer.lastIndexOf('/') + 1));
      return [{ title, value: chosen?.name ?? (field_type === codes.file ? fileName() : answer) }];
    }),
  }));
}
