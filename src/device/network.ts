import { Network } from '@capacitor/network';

/** Tells whether the device is connected: now, and whenever that changes. */
export function watchConnection(changed: (connected: boolean) => void) {
  void Network.getStatus().then(({ connected }) => changed(connected));
  void Network.addListener('networkStatusChange', ({ connected }) => changed(connected));
}
