/*
 * Tells a parent where the child's bus is, by a chain of lookups. The details of the bus and of
 * the driver are asked for independently; the driver's id then leads to the location, the location
 * to a position, and the position to an address and a map link. Each link of the chain is
 * undefined until the one before has a usable value. The details of the bus alone decide whether
 * the card or the note about no bus appears.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FormCard } from '../../../components/form-card/form-card';
import { PageHeader } from '../../../components/page-header';
import { loaded } from '../../../core/loaded';
import { TextPipe, Texts } from '../../../core/texts';
import { phone } from '../../../device/phone';
import { AddressProvider, addressLine } from '../../../services/address-provider';
import { TransportProvider } from '../../../services/transport-provider';

/** Where the bus of a parent's child is. */
@Component({
  selector: 'app-tranportparent',
  imports: [EmptyNote, FormCard, IonButton, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header ofChild [title]="'app.transport' | text" />

    <ion-content>
      @if (busDetails.value()?.status === '200') {
        <app-form-card
          icon="bus"
          [heading]="'transport.current location' | text"
          [text]="locationDetail() || (isSilent() ? ('transport.silent' | text) : '')"
        >
          @if (mapLink(); as link) {
            <ion-button expand="block" [href]="link">
              {{ 'transport.getloction' | text }}
            </ion-button>
          }
        </app-form-card>
      } @else if (busDetails.value()) {
        <app-empty-note [text]="'transport.noBus' | text" icon="bus" />
      }
    </ion-content>
  `,
  styles: `
    ion-button {
      margin-top: var(--velo-space);
    }
  `,
})
export class TranportparentPage {
  private readonly addresses = inject(AddressProvider);
  private readonly texts = inject(Texts);
  private readonly transport = inject(TransportProvider);

  protected readonly busDetails = loaded({
    ask: ({ uniqueid, active_studentuid, access_token }) =>
      this.transport.getBusDetails(uniqueid, active_studentuid, access_token),
  });
  private readonly driverDetails = loaded({
    ask: ({ uniqueid, active_studentuid, access_token }) =>
      this.transport.getDriverDetails(uniqueid, active_studentuid, access_token),
    waiting: false,
  });
  /**
   * The status and the id must both be right; a failed check gives false, which the last part
   * turns into undefined, so the location gets no params.
   */
  private readonly driverId = computed(() => {
    const driver = this.driverDetails.value();
    return (driver?.status === '200' && driver.data?.id) || undefined;
  });
  private readonly vehicleLocation = loaded({
    params: () => this.driverId(),
    ask: ({ uniqueid, access_token }, driverId) =>
      this.transport.getCurrentLocation(uniqueid, driverId, access_token),
    waiting: false,
    refused: 'tell',
  });

  /** Undefined as long as the bus has told none: it stands at 0, 0 then. */
  private readonly position = computed(() => {
    // The empty object stands in while there is no answer, so both values are undefined then.
    const { latitude, longitude } = this.vehicleLocation.value()?.data ?? {};
    const [north, east] = [Number(latitude), Number(longitude)];
    // Undefined becomes NaN and is no finite number. Of finite pairs only 0 and 0 is refused: 0
    // and 10.5 is still a place, because one of them is not zero.
    const isKnown = Number.isFinite(north) && Number.isFinite(east) && (north || east);
    // The strings keep the digits as they came, for the address lookup and the link.
    return isKnown ? { latitude: String(latitude), longitude: String(longitude) } : undefined;
  });
  /** Nobody has told where the bus is. */
  protected readonly isSilent = computed(() => {
    // With a driver the location's answer counts, without one the driver's. As long as that answer
    // is missing the result is false, so the parent is not told too early that the bus is silent.
    const answer = this.driverId() ? this.vehicleLocation.value() : this.driverDetails.value();
    return !!answer && !this.position();
  });

  private readonly address = loaded({
    // Without a position there is nothing to look up. A failed lookup stays silent, since the map
    // link needs only the position.
    params: () => this.position(),
    ask: (_, position) => this.addresses.find(position, this.texts.language()),
    offline: 'silent',
    waiting: false,
    failure: 'silent',
  });
  protected readonly locationDetail = computed(() => {
    const found = this.address.value();
    // While this is falsy the card falls back to the silent text or, with a known position, to no
    // text beside the link.
    return found && addressLine(found);
  });
  /** Opens the phone's map app. */
  protected readonly mapLink = computed(() => {
    const position = this.position();
    if (!position) return undefined;
    const place = `${position.latitude},${position.longitude}`;
    return phone.isApple() ? `maps://?q=${place}` : `geo:0,0?q=${place}(android)`;
  });
}
