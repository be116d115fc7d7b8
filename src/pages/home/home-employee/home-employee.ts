import { Component, input } from '@angular/core';
import { RoleHome } from '../../../components/role-home/role-home';
import { employeeMenu } from '../../../core/menus/employee';

@Component({
  selector: 'app-home-employee',
  imports: [RoleHome],
  template: `<app-role-home [menu]="menu" [flag]="flag()" switchesInstitutes />`,
})
export class HomeEmployeePage {
  readonly flag = input<string>();
  protected readonly menu = employeeMenu;
}
