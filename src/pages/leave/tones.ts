import type { Tone } from '../../components/status';

/** The employees' own lists. */
export const lowerCaseTones: Record<string, Tone> = {
  approved: 'good',
  rejected: 'bad',
  pending: 'waiting',
};

/** One colour for each state, however a list spells it. */
export const tones: Record<string, Tone> = {
  approved: 'good',
  Approved: 'good',
  rejected: 'bad',
  Rejected: 'bad',
  // As students get it.
  recjected: 'bad',
  pending: 'waiting',
  Pending: 'waiting',
};
