import type { Changes } from '../../src/services/institute-setup-provider.ts';
import { day } from './dates.ts';
import type { Person } from './people.ts';

/** Who created a record and who changed it last; with what was noted before, somebody changes it. */
export function noted({ fullName }: Pick<Person, 'fullName'>, before?: Changes): Changes {
  const now = { updated_at: day(), updated_by: fullName };
  return { created_at: day(), created_by: fullName, ...before, ...now };
}

const first = { created_at: day(-200), created_by: 'Roy Kurian' };
/** Of what was there from the beginning. */
export const firstNote: Changes = { ...first, updated_at: day(-90), updated_by: 'Shobha Nair' };
