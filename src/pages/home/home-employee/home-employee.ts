/*
 * Hands the employee's menu and the page's `flag` to the shared role home, and looks once, on
 * creation, for a bus trip noted in the session.
 */
import { Component, Injector, inject, input } from '@angular/core';
import { RoleHome } from '../../../components/role-home/role-home';
import { employeeMenu } from '../../../core/menus/employee';
import { Session } from '../../../core/session';

@Component({
  selector: 'app-home-employee',
  imports: [RoleHome],
  template: `<app-role-home [menu]="menu" [flag]="flag()" switchesInstitutes />`,
})
export class HomeEmployeePage {
  private readonly injector = inject(Injector);
  private readonly session = inject(Session);

  readonly flag = input<string>();
  protected readonly menu = employeeMenu;

  constructor() {
    void this.recallTrip();
  }

  /** Whoever closed the app during a bus trip hears that it has ended. */
  private async recallTrip() {
    const { busTrip } = await this.session.read('busTrip');
    if (!busTrip) return;
    // Imported on demand, so the trip's code is loaded only if a trip is stored.
    const { BusTrip } = await import('../../../services/transport/bus-trip');
    // Getting the service creates it if need be; its result is not used.
    this.injector.get(BusTrip);
  }
}
