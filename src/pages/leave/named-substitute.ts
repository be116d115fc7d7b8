import type { SubstitutionSelection } from '../../services/leave-provider';

/** A colleague who was named for one lesson. */
export interface NamedSubstitute {
  /** The day that was asked for; the server may write its `date` in another way. */
  day: string;
  selection: SubstitutionSelection;
}
