/*
 * Finds the menu that belongs to the type of a user.
 */
import type { UserType } from '../session';
import { administratorMenu } from './administrator';
import { applicantMenu } from './applicant';
import { employeeMenu } from './employee';
import { parentMenu } from './parent';
import type { RoleMenu } from './role-menu';
import { studentMenu } from './student';

/**
 * `Record` demands an entry for each `UserType`: a new type does not compile without its menu.
 */
export const roleMenus: Record<UserType, RoleMenu> = {
  Student: studentMenu,
  Parent: parentMenu,
  Employee: employeeMenu,
  'Online Admission': applicantMenu,
  Admin: administratorMenu,
};
