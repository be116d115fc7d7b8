import { Component } from '@angular/core';
import { RoleHome } from '../../../components/role-home/role-home';
import { applicantMenu } from '../../../core/menus/applicant';

/** An applicant's home; the institute's switches do not apply to it. */
@Component({
  selector: 'app-homeonlineadmission',
  imports: [RoleHome],
  template: `<app-role-home [menu]="menu" placeholder="assets/imgs/logo_dashboard.png" />`,
})
export class HomeonlineadmissionPage {
  protected readonly menu = applicantMenu;
}
