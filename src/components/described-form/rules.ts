import { isEmail } from '../../core/email';
import type { Texts } from '../../core/texts';
import type { DynamicFormField, DynamicFormGroup } from '../../services/dynamic-field-provider';

type Control =
  | 'text'
  | 'long text'
  | 'e-mail'
  | 'choice'
  | 'box'
  | 'day'
  | 'file'
  | 'telephone'
  /** A telephone number behind the code of its country, which is chosen. */
  | 'mobile';

/** What each field code asks for, unless a form differs. */
const controls: Partial<Record<string, Control>> = {
  1: 'text',
  2: 'long text',
  3: 'choice',
  4: 'box',
  5: 'box',
  6: 'day',
  7: 'text',
  8: 'file',
  9: 'choice',
  10: 'text',
  11: 'mobile',
  12: 'e-mail',
};

/** Where the forms that the server describes differ. What a form leaves out is as in most. */
export interface FormRules {
  /** Says that a field must be filled in. Any other spelling says nothing. */
  required: 'yes' | 'Yes';
  /** What is no answer to a required field, besides "". */
  blanks?: readonly string[];
  /** Groups follow each other, one screen each, with up to two files. Else all stand on one. */
  inSteps?: true;
  /** What fields start with, by name, in place of the values that the server describes. */
  values?: Partial<Record<string, string>>;
  /** Field codes with another control than in most forms; `undefined`: none. */
  controls?: Partial<Record<string, Control | undefined>>;
  /** What boxes send, ticked and not, in place of the ids of their options. */
  boxes?: readonly [ticked: string, unticked: string];
  /** Sends "2019-07-04", not "2019-7-4". */
  fullDays?: true;
  /** A field whose name has this must hold 11 digits, also where it is not required. */
  elevenDigits?: string;
  /** Required fields with "email" in their name must hold an e-mail address, whatever their code. */
  emailNames?: true;
  /** Names the field that is not filled in, in an alert. */
  namesFaults?: true;
  /** Only fields with a value are sent. */
  onlyFilled?: true;
  /** A file goes under the name of its field, not beside it. */
  filesByName?: true;
}

export const registration: FormRules = {
  required: 'yes',
  blanks: ['-', 'null'],
  inSteps: true,
  elevenDigits: 'stu_enquirer_documents_qatari_id_number',
  filesByName: true,
};

export const detailsEdit: FormRules = {
  required: 'Yes',
  blanks: ['-', 'null'],
  controls: { 9: undefined },
};

/** Its fixed lists are handed to the form as `choices`. */
export const admission: FormRules = {
  required: 'yes',
  values: { stu_master_batch_id: '1' },
  controls: { 11: 'telephone' },
  boxes: ['101', '102'],
  fullDays: true,
  emailNames: true,
  namesFaults: true,
  onlyFilled: true,
};

/** Undefined where the form has none: the field then only tells its title. */
export function controlOf({ field_type }: DynamicFormField, rules: FormRules) {
  return { ...controls, ...rules.controls }[field_type];
}

interface Group {
  tab_heading: string;
  fields: readonly DynamicFormField[];
}

/** The groups of each screen. Without a field there is none. */
export function screensOf(groups: readonly DynamicFormGroup[], rules: FormRules): Group[][] {
  const filled = groups.flatMap(({ tab_heading, fields }) =>
    fields?.length ? [{ tab_heading, fields }] : [],
  );
  if (!rules.inSteps) return filled.length ? [filled] : [];
  return filled.flatMap(({ tab_heading, fields }) =>
    deal(fields).map((fields) => [{ tab_heading, fields }]),
  );
}

/** A third file begins another screen. */
function deal(fields: readonly DynamicFormField[]) {
  const screens: DynamicFormField[][] = [[]];
  let files = 0;
  for (const field of fields) {
    if (Number(field.field_type) === 8 && ++files > 2) {
      screens.push([]);
      files = 1;
    }
    screens.at(-1)!.push(field);
  }
  return screens;
}

/** A field with what it sends. */
export interface Entry {
  field: DynamicFormField;
  value: string | File;
  /** False where the screen has nothing to enter: nobody can be held to it then. */
  canBeFilled: boolean;
  /** What was entered lacks something, whether the field is required or not. */
  isPartial?: boolean;
}

export function isRequired({ field, canBeFilled }: Entry, rules: FormRules) {
  return canBeFilled && field.required === rules.required;
}

/** It must be filled in, and is not or not wholly. */
export function isMissing(entry: Entry, rules: FormRules) {
  const blanks: unknown[] = ['', ...(rules.blanks ?? [])];
  return entry.isPartial || (isRequired(entry, rules) && blanks.includes(entry.value));
}

export function hasElevenDigits({ name }: DynamicFormField, { elevenDigits }: FormRules) {
  return !!elevenDigits && name.includes(elevenDigits);
}

/** What keeps a screen from being sent: the first entry with a fault, and how the user is told. */
export interface Fault {
  entry: Entry;
  message: string | readonly [title: string, message: string, button?: string];
}

export function faultIn(
  entries: readonly Entry[],
  rules: FormRules,
  texts: Pick<Texts, 'get'>,
): Fault | undefined {
  for (const entry of entries) {
    const message = messageFor(entry, rules, texts);
    if (message) return { entry, message };
  }
  return undefined;
}

function messageFor(
  entry: Entry,
  rules: FormRules,
  texts: Pick<Texts, 'get'>,
): Fault['message'] | undefined {
  const { field, value, canBeFilled } = entry;
  const { namesFaults } = rules;
  if (value instanceof File || !canBeFilled) return undefined;
  if (isMissing(entry, rules)) {
    return namesFaults
      ? [texts.get('alerterror.hi_user'), texts.get('admission_details.fill_field', field.title)]
      : texts.get('admission_details.fill_required');
  }
  if (hasElevenDigits(field, rules)) {
    return /^\d{11}$/.test(value) ? undefined : texts.get('admission_details.eleven_digits');
  }
  if (!value || !isForEmail(entry, rules) || isEmail(value)) return undefined;
  return namesFaults
    ? [
        texts.get('alerterror.hi_user'),
        texts.get('admission_details.check_emails'),
        texts.get('alerterror.ok'),
      ]
    : texts.get('admission_details.valid_email');
}

function isForEmail(entry: Entry, rules: FormRules) {
  if (controlOf(entry.field, rules) === 'e-mail') return true;
  return rules.emailNames && isRequired(entry, rules) && entry.field.name.includes('email');
}

/** The parts of the form in which the entries go out, in their order. */
export function partsOf(entries: readonly Entry[], rules: FormRules) {
  const sent = rules.onlyFilled ? entries.filter(({ value }) => value) : entries;
  return Object.fromEntries(
    sent.flatMap(({ field, value }, place) => {
      const isByName = rules.filesByName && controlOf(field, rules) === 'file';
      return [
        [`dynamic_data[${place}][0]`, field.name],
        [isByName ? field.name : `dynamic_data[${place}][1]`, value],
      ];
    }),
  );
}

/** A day of a date field as it is sent. */
export const dayToSend = (day: string, rules: FormRules) =>
  rules.fullDays ? day : day.replace(/-0/g, '-');
