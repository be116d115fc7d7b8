import { settings } from '../settings';
import { phone } from './phone';

/** Opens the phone's store at this app. A browser has none. */
export function openStore(packageName: string) {
  if (phone.platform() === 'android') {
    window.open(`market://details?${new URLSearchParams({ id: packageName })}`, '_blank');
  } else if (phone.platform() === 'ios') {
    window.open(`itms-apps://apps.apple.com/app/id${settings.appleAppId}`, '_blank');
  }
}
