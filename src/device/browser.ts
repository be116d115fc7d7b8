import {
  DefaultAndroidWebViewOptions,
  DefaultWebViewOptions,
  DefaultiOSWebViewOptions,
  InAppBrowser,
  iOSViewStyle,
} from '@capacitor/inappbrowser';
import { phone } from './phone';

/** How pages look within the app: with their address, and a button to close them. */
const options = {
  ...DefaultWebViewOptions,
  android: { ...DefaultAndroidWebViewOptions, allowZoom: true, pauseMedia: false },
  iOS: { ...DefaultiOSWebViewOptions, viewStyle: iOSViewStyle.PAGE_SHEET },
};

/**
 * Opens an address outside the app: in the phone's browser on Android, in a browser within the app
 * on iOS, in a new tab elsewhere. False when the browser refuses the tab: it wants a tap for each.
 */
export function openInBrowser(address: string) {
  switch (phone.platform()) {
    case 'ios':
      void InAppBrowser.openInWebView({ url: address, options });
      return true;
    case 'android':
      window.open(address, '_blank', 'noopener');
      return true;
    default:
      return !!openTab(address);
  }
}

/**
 * Opens an address over the app, elsewhere in a new tab. `closed` ends once the user has closed it.
 * Undefined when the browser refuses the tab.
 */
export function visitInBrowser(address: string) {
  if (phone.platform() !== 'web') return { closed: visitWithinApp(address) };
  const tab = openTab(address);
  return tab ? { closed: closingOf(tab) } : undefined;
}

async function visitWithinApp(address: string) {
  const closed = Promise.withResolvers<void>();
  const listener = await InAppBrowser.addListener('browserClosed', closed.resolve);
  try {
    await InAppBrowser.openInWebView({ url: address, options });
    await closed.promise;
  } finally {
    await listener.remove();
  }
}

function openTab(address: string) {
  const tab = window.open(address, '_blank');
  // The page must not reach back into the app.
  if (tab) tab.opener = null;
  return tab;
}

/** No event tells of it. Some pages also look closed while they are open, until the user is back. */
function closingOf(tab: Window) {
  return new Promise<void>((resolve) => {
    const timer = setInterval(() => {
      if (!tab.closed || document.visibilityState === 'hidden') return;
      clearInterval(timer);
      resolve();
    }, 300);
  });
}
