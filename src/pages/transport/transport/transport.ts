import { Component, computed, effect, inject, untracked } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { EndpointConfig } from '../../../core/endpoint-config';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { TextPipe, Texts } from '../../../core/texts';
import { findPosition } from '../../../device/position';
import { Boarding } from '../../../services/transport/boarding';
import { BusTrip } from '../../../services/transport/bus-trip';
import {
  type BusStop,
  TransportProvider,
  type TripStudent,
  type TripType,
} from '../../../services/transport-provider';

/** In milliseconds: so long after a list that did not come the next one is asked for. */
const pause = 5000;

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
    SwitchInstituteComponent,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './transport.html',
  styleUrl: './transport.css',
})
export class TransportPage {
  protected readonly boarding = inject(Boarding);
  private readonly navigation = inject(Navigation);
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
  /** What to do once the list has come that is being asked for. */
  private hasCome?: () => void;
  protected readonly stuList = loaded({
    params: () => (this.hasRoutes ? this.trip.routeId() || undefined : ''),
    ask: (user, routeId) => {
      this.hasCome = this.boarding.lookUp();
      return this.boarding.getStudents(user, routeId);
    },
    answered: () => this.hasCome?.(),
    // The start of a trip changes it.
    onEnter: true,
    waiting: false,
    failure: 'stay',
  });
  protected readonly students = computed(() =>
    entriesOf(this.stuList.value()?.data).map((student) => {
      const { isOn, state } = this.boarding.markOf(student) ?? {
        isOn: this.boarding.isListed() && student.attendance === 'Yes',
        state: 'accepted',
      };
      return { student, isOn, isLocked: state !== 'accepted', isUnknown: state === 'unknown' };
    }),
  );
  protected readonly aboard = computed(() => {
    const students = this.students();
    const aboard = students.filter(({ isOn, isUnknown }) => isOn && !isUnknown).length;
    return this.texts.get('transport.aboard', aboard).replace('{}', String(students.length));
  });

  constructor() {
    // What was chosen earlier and never started is over.
    if (!this.trip.isRunning() && !this.trip.isInterrupted()) this.trip.end();
    effect(() => {
      if (this.boarding.isUnsure()) untracked(() => void this.askWhoIsAboard());
    });
  }

  /** After a lost answer only a list tells: it is asked for until it has come. */
  private readonly askWhoIsAboard = once(async () => {
    while (this.boarding.isUnsure() && this.navigation.isOpen(this.screen!)) {
      const hasCome = await this.stuList.fresh(true);
      if (!hasCome) await new Promise((done) => setTimeout(done, pause));
    }
  });

  protected chooseType(type: string) {
    this.trip.type.set(type as TripType);
    // Until the start, the phone has time to find out where it is.
    void findPosition();
  }

  protected onEnd() {
    this.trip.end();
    return this.navigation.leave(this.screen);
  }

  protected getRoute(pass: BusStop[]) {
    return this.navigation.push('RouteDetailPage', { pass, name: this.route()?.route_name });
  }

  protected remark(data: TripStudent) {
    const bus_id = this.busList.value()?.data?.vehicle_id;
    return this.openPopover('TransportPopoverPage', { data, bus_id });
  }

  protected async addStudent() {
    await this.openPopover('TransportAddStudentPage', {});
    // It may have been one of them.
    this.stuList.reload();
  }

  protected showStudentPop(passData: TripStudent) {
    return this.openPopover('TransportPopupPage', { passData });
  }

  private readonly openPopover: Navigation['openPopover'] = (name, inputs) =>
    this.navigation.openPopover(name, inputs, { cssClass: 'custom-popover' });
}
