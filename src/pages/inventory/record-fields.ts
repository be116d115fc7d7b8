import type { TextKey } from '../../core/texts';

/** The fields of a record that a screen shows, each under its label. */
export type RecordFields = readonly (readonly [label: TextKey, field: string])[];

/** What a record holds there; a field that it lacks shows as empty. */
export const valueOf = (record: object, field: string) =>
  (record as Record<string, string | number | null | undefined>)[field];
