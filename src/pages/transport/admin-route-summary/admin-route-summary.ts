/*
 * Lists the routes of the vehicle handed in and opens the stops of the one tapped. The seat
 * allotment belongs to the vehicle and not to a route, so it is loaded by vehicle id and handed on
 * with whichever route is tapped. A tap passes the online check first and then needs the allotment
 * before it can navigate.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import type { TransportVehicle, VehicleRoute } from '../../../services/admin-dashboard/transport';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';

/** The routes of a vehicle. */
@Component({
  selector: 'app-admin-route-summary',
  imports: [Details, IonContent, PageHeader, RecordCard, TextPipe],
  template: `
    <app-page-header [title]="'admin_transport.route' | text" [about]="data().vehicle_code" />

    <ion-content>
      @for (route of data().route_details?.route; track $index) {
        <app-record-card [title]="route.route_name" (opened)="stop(route)">
          <app-details
            [rows]="[
              ['admin_transport.area' | text, route.area],
              ['admin_transport.Bus_type' | text, route.student_type],
              ['admin_transport.no_of_stop' | text, route.no_of_stops],
              ['admin_employee_dashboard.employee_count' | text, route.emp_count],
              ['admin_student_dashboard.count' | text, route.student_count],
            ]"
          />
        </app-record-card>
      }
    </ion-content>
  `,
})
export class AdminRouteSummaryPage {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly stuDash = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);

  readonly data = input.required<TransportVehicle>();

  /** Who has a seat in it. */
  private readonly allotment = loaded({
    // Tied to the id, so another vehicle in the input means other params.
    params: () => this.data().id,
    ask: (_, vehicleId) => this.stuDash.getAllotmentDetails(vehicleId),
    waiting: 'showloder.Wait',
    locked: true,
    refused: 'back',
    expired: '',
  });

  protected stop(data: VehicleRoute) {
    return this.server.whenOnline(
      async () => {
        // Without a network it did not come.
        const data1 = this.allotment.value() ?? (await this.allotment.fresh());
        const bus = this.data().vehicle_code;
        // The next page declares data and data1 as required inputs, so without an allotment the
        // tap ends here. The three keys must keep the names of that page's inputs: the route goes
        // in as data, the allotment as data1 and the vehicle's code as bus.
        if (data1) await this.navigation.push('AdminStopSummaryPage', { data, data1, bus });
      },
      () => this.server.showShortOffline(this.texts.get('attendence.Status')),
    );
  }
}
