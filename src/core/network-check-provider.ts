import { Service, signal } from '@angular/core';
import { watchConnection } from '../device/network';

/** Whether the device has a network connection. Screens ask it before they call the server. */
@Service()
export class NetworkCheckProvider {
  private readonly connected = signal(navigator.onLine);
  readonly online = this.connected.asReadonly();

  constructor() {
    watchConnection((connected) => this.connected.set(connected));
  }
}
