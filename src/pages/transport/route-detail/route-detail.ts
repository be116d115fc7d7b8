/*
 * Shows the stops it is handed as a line of stops, under a header that carries the route's name.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';
import type { BusStop } from '../../../services/transport-provider';
import { StopLine } from '../stop-line';

/** Where the bus of a route stops. */
@Component({
  selector: 'app-route-detail',
  imports: [IonContent, PageHeader, StopLine, TextPipe],
  template: `
    <app-page-header [title]="'transport.Route' | text" [about]="name()" />
    <ion-content><app-stop-line [stops]="pass()" /></ion-content>
  `,
})
export class RouteDetailPage {
  /**
   * The key under which TransportPage pushes the stops, so both must be renamed together. It may
   * stay undefined, which StopLine accepts.
   */
  readonly pass = input<readonly BusStop[]>();
  /** Of the route. */
  readonly name = input<string>();
}
