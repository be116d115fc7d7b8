import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { TryAgain } from '../../../components/try-again';
import { Alerts } from '../../../core/alerts';
import { EndpointConfig } from '../../../core/endpoint-config';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { findPosition } from '../../../device/position';
import { BusTrip, nowhere } from '../../../services/transport/bus-trip';
import {
  type BusStop,
  TransportProvider,
  type TripStudent,
  type TripType,
} from '../../../services/transport-provider';

/** An employee rides a school bus: starts the trip, and ticks who gets on and off. */
@Component({
  selector: 'app-transport',
  imports: [
    EmptyNote,
    FloatingButton,
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonIcon,
    PageHeader,
    SelectField,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './transport.html',
  styleUrl: './transport.css',
})
export class TransportPage {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly transport = inject(TransportProvider);
  protected readonly trip = inject(BusTrip);

  private readonly screen = this.navigation.here();
  /** One group of institutes has neither routes nor kinds of trips. */
  protected readonly hasRoutes = EndpointConfig.school !== 'tresk';

  protected readonly busList = loaded({
    params: () => this.hasRoutes || undefined,
    ask: ({ uniqueid, access_token }) => this.transport.getVehicleDetails(uniqueid, access_token),
    // Nothing but its end leads away from a running trip.
    failure: this.trip.isRunning() ? 'stay' : 'back',
  });
  private readonly busRoutes = computed(() => entriesOf(this.busList.value()?.data?.route));
  protected readonly routes = computed(() =>
    this.busRoutes().map(({ rute_id, route_name }) => ({ value: rute_id, label: route_name })),
  );
  private readonly route = computed(() => {
    const id = this.trip.routeId();
    return this.busRoutes().find(({ rute_id }) => String(rute_id) === id);
  });
  protected readonly stops = computed(() => entriesOf(this.route()?.stops));
  protected readonly types = [
    { value: 'S', label: this.texts.get('transport.pick') },
    { value: 'E', label: this.texts.get('transport.drop') },
  ];

  protected readonly canStart = computed(() => !this.hasRoutes || !!this.trip.type());
  protected readonly stuList = loaded({
    params: () => (this.hasRoutes ? this.trip.routeId() || undefined : ''),
    ask: ({ uniqueid, access_token }, route_id) =>
      this.hasRoutes
        ? this.transport.getStudent({ route_id }, uniqueid, access_token)
        : this.transport.getTreskStudent({}, uniqueid, access_token),
    // The start of a trip changes it, and so does a mark whose answer comes late.
    onEnter: true,
    waiting: false,
    failure: 'stay',
  });
  protected readonly students = computed(() =>
    entriesOf(this.stuList.value()?.data).map((student) => ({
      student,
      tick: this.trip.ticks().get(String(student.student_id)) ?? {
        isOn: student.attendance === 'Yes',
        isOut: false,
      },
    })),
  );

  constructor() {
    // What was chosen earlier and never started is over.
    if (!this.trip.isRunning()) this.trip.end();
  }

  protected chooseType(type: string) {
    this.trip.type.set(type as TripType);
    // Until the start, the phone has time to find out where it is.
    void findPosition();
  }

  protected onEnd() {
    this.trip.end();
    return this.navigation.leave(this.screen);
  }

  protected async updateOnCheckBox({ student_id }: TripStudent, isOn: boolean) {
    const id = String(student_id);
    this.trip.setTick(id, { isOn, isOut: true });
    // Only the institute knows what it has: a mark may be lost, or only its answer.
    const takeBack = () => {
      this.trip.setTick(id, undefined);
      this.stuList.reload();
      this.navigation.tellChange(this.screen);
    };
    const position = (await this.trip.position()) ?? nowhere;
    const { uniqueid: user_id, access_token } = await this.session.user();
    const reply = await this.server.call(
      () =>
        this.transport.markAttendance({ user_id, ...position, student_id, db_id: 0 }, access_token),
      {
        offline: 'ask',
        waiting: false,
        failure: () => {
          takeBack();
          return this.server.whenOnline(() => this.server.showFailure());
        },
      },
    );
    if (reply?.status === '200') this.trip.setTick(id, { isOn, isOut: false });
    else if (reply) {
      takeBack();
      await this.alerts.show(this.texts.get('attendence.Status'), reply.message);
    }
  }

  protected getRoute(pass: BusStop[]) {
    return this.navigation.push('RouteDetailPage', { pass, name: this.route()?.route_name });
  }

  protected remark(data: TripStudent) {
    const bus_id = this.busList.value()?.data?.vehicle_id;
    return this.openPopover('TransportPopoverPage', { data, bus_id });
  }

  protected addStudent() {
    return this.openPopover('TransportAddStudentPage', {});
  }

  protected showStudentPop(passData: TripStudent) {
    return this.openPopover('TransportPopupPage', { passData });
  }

  private readonly openPopover: Navigation['openPopover'] = (name, inputs) =>
    this.navigation.openPopover(name, inputs, { cssClass: 'custom-popover' });
}
