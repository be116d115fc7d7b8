import { inject } from '@angular/core';
import { stateWords } from '../../core/states';
import { type TextKey, Texts } from '../../core/texts';

/** The fields of a record that a screen shows, each under its label. */
export type RecordFields = readonly (readonly [label: TextKey, field: string])[];

/** What a record holds there; a field that it lacks shows as empty. */
export const valueOf = (record: object, field: string) =>
  (record as Record<string, string | number | null | undefined>)[field];

/** Gives a record's fields as rows of `app-details`, a state in the user's words. */
export function recordRows() {
  const texts = inject(Texts);
  const wordFor = stateWords();
  return (record: object, fields: RecordFields) =>
    fields.map(([label, field]) => {
      const value = valueOf(record, field);
      const isState = field.endsWith('status') && typeof value === 'string';
      return [texts.get(label), isState ? wordFor(value) : value] as const;
    });
}
