import type { Institute } from './institute.ts';
import type { Guardian, Student } from './people.ts';

/** What brothers and sisters share. Parents can change it. */
export interface Household {
  address: string;
  language: string;
  /** Whether news come by e-mail too. */
  getsMail: boolean;
  /** Address of the file that proves the address, if there is one. */
  proof: string;
}

/** By one of the parents. */
export const makeHouseholds = () => new Map<Guardian, Household>();

export function householdOf(institute: Institute, { guardians }: Student): Household {
  const households = institute.records(makeHouseholds);
  let household = households.get(guardians[0]);
  if (!household) {
    const { recordId } = guardians[0];
    const address = `${(recordId % 90) + 1}, Temple Road, Mysuru`;
    household = { address, language: 'Kannada', getsMail: false, proof: '' };
    households.set(guardians[0], household);
  }
  return household;
}
