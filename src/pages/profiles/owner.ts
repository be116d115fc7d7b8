import { type User, studentOf } from '../../core/session';

/**
 * Whose records a screen shows: the user's own, those of a parent's active child, or those of whom an
 * administrator has `opened`. Notifications bring applicants and administrators too, for whom there
 * is nobody.
 */
export function ownerOf(user: User, opened?: string) {
  if (user.user_type === 'Admin') return opened;
  return user.user_type === 'Online Admission' ? undefined : studentOf(user);
}

/** In place of an answer, where there is nobody to ask about. */
export const nobody = Promise.resolve({ status: '400', message: '' });
