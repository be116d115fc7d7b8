/*
 * Hands the student's menu and the `flag` given to the page on to the shared role home, which does
 * the rest.
 */
import { Component, input } from '@angular/core';
import { RoleHome } from '../../../components/role-home/role-home';
import { studentMenu } from '../../../core/menus/student';

@Component({
  selector: 'app-home',
  imports: [RoleHome],
  template: `<app-role-home [menu]="menu" [flag]="flag()" />`,
})
export class HomePage {
  readonly flag = input<string>();
  protected readonly menu = studentMenu;
}
