import type { BackgroundGeolocationPlugin } from '@capacitor-community/background-geolocation';
import { Capacitor, registerPlugin } from '@capacitor/core';
import { Geolocation } from '@capacitor/geolocation';

export interface Position {
  latitude: number;
  longitude: number;
}

const inBackground = registerPlugin<BackgroundGeolocationPlugin>('BackgroundGeolocation');

/** Where the device is; undefined when it has not told within ten seconds. */
export async function findPosition(): Promise<Position | undefined> {
  const timeout = 10_000;
  try {
    const asked = Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout });
    // Its own time begins only once the user has allowed it.
    const tooLong = new Promise<undefined>((resolve) => setTimeout(resolve, timeout));
    const found = await Promise.race([asked, tooLong]);
    return found && { latitude: found.coords.latitude, longitude: found.coords.longitude };
  } catch (failure) {
    console.info('No position:', failure);
    return undefined;
  }
}

/**
 * Tells every position of the device, from now until the returned function is called; on phones also
 * while the app is hidden. `notice` is what Android shows meanwhile.
 */
export function watchPosition(moved: (position: Position) => void, notice: string) {
  const tell = (position?: Position | null, failure?: unknown) => {
    if (position) moved({ latitude: position.latitude, longitude: position.longitude });
    else console.info('No position:', failure);
  };
  const [watching, stop] = Capacitor.isPluginAvailable('BackgroundGeolocation')
    ? [
        watchInBackground({ backgroundTitle: 'Velo', backgroundMessage: notice }, tell),
        (id: string) => inBackground.removeWatcher({ id }),
      ]
    : [
        Geolocation.watchPosition({ enableHighAccuracy: true }, (position, failure) =>
          tell(position?.coords, failure),
        ),
        (id: string) => Geolocation.clearWatch({ id }),
      ];
  watching.catch((refusal: unknown) => tell(undefined, refusal));
  return () => void watching.then(stop).catch(() => undefined);
}

/** Android lets only an app that may know the position go on while it is hidden. */
async function watchInBackground(...how: Parameters<typeof inBackground.addWatcher>) {
  await Geolocation.requestPermissions().catch(() => undefined);
  return inBackground.addWatcher(...how);
}
