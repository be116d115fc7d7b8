import type { Tone } from '../../components/status';

/** The employees' own lists. */
export const lowerCaseTones: Record<string, Tone> = {
  approved: 'good',
  rejected: 'bad',
  pending: 'waiting',
};

/** One colour for each state, however a list spells it; "recjected" is the server's own spelling. */
export const tones: Record<string, Tone> = {
  approved: 'good',
  Approved: 'good',
  rejected: 'bad',
  Rejected: 'bad',
  recjected: 'bad',
  pending: 'waiting',
  Pending: 'waiting',
};
