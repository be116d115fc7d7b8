import type { ScreenName } from './navigation';
import type { UserType } from './session';

/** Where each role lands. */
export const homes = {
  Student: 'HomePage',
  Parent: 'HomeparentPage',
  Employee: 'HomeEmployeePage',
  'Online Admission': 'HomeonlineadmissionPage',
  Admin: 'HomeAdminPage',
} as const satisfies Record<UserType, ScreenName>;

/** Replies and old installations may name a role that this app does not know. */
export function isUserType(role: string | null | undefined): role is UserType {
  return role != null && Object.hasOwn(homes, role);
}
