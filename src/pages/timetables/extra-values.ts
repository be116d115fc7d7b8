import { entriesOf } from '../../core/lists';
import type { FieldValue, LessonPlannerField } from '../../services/planner-provider';

type Control = 'text' | 'choice' | 'radio' | 'box' | 'day' | 'number' | 'file' | 'list' | 'line';

/** What each code asks for; any other is a line of text. */
const controls: Partial<Record<string, Control>> = {
  1: 'text',
  2: 'text',
  3: 'choice',
  4: 'radio',
  5: 'box',
  6: 'day',
  7: 'number',
  8: 'file',
  9: 'list',
};

export const controlOf = ({ type }: LessonPlannerField): Control => controls[type] ?? 'line';

/**
 * What a field starts with. Of a stored entry that is the value it has; of a new one nothing is chosen
 * yet, while a text may be there already.
 */
export function startOf(field: LessonPlannerField, isStored: boolean): FieldValue {
  const control = controlOf(field);
  const values = storedIn(field).filter(Boolean);
  if (control === 'box') return isStored && isYes(values[0]);
  if (control === 'list') return isStored ? values : [];
  const isText = ['text', 'line', 'number', 'day'].includes(control);
  return ((isStored || isText) && values.at(0)) || '';
}

/** As a stored value reads. */
export const textOf = (field: LessonPlannerField) => storedIn(field).join(', ');

/** What is marked as selected. Where nothing is, the first value is the one that is stored. */
function storedIn({ data }: LessonPlannerField) {
  const all = entriesOf(data);
  const selected = all.filter(({ selected }) => isYes(selected));
  return (selected.length ? selected : all.slice(0, 1)).map(({ value }) => String(value ?? ''));
}

const isYes = (text: string | undefined) =>
  !['', '0', 'false', 'no'].includes(String(text ?? '').toLowerCase());
