import { DefaultWebViewOptions, InAppBrowser } from '@capacitor/inappbrowser';
import { phone } from './phone';

/**
 * Opens an address outside the app: in the phone's browser on Android, in a browser within the app
 * on iOS, in a new tab elsewhere. Call it in the tap itself: browsers refuse tabs that open later.
 */
export function openInBrowser(address: string) {
  if (phone.platform() === 'ios') {
    void InAppBrowser.openInWebView({ url: address, options: DefaultWebViewOptions });
  } else {
    window.open(address, '_blank', 'noopener');
  }
}
