import type { TextKey } from '../../core/texts';
import type { Audience } from '../../services/admin-notice-provider';

/** Whom a notice is for, in words. */
export const audiences: Record<Audience, TextKey> = {
  S: 'adminnotice.student',
  P: 'adminnotice.parent',
  E: 'adminnotice.employee',
  G: 'adminnotice.genral',
};
