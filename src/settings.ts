/** What a build sets for its institute or group of institutes. */
export interface Settings {
  /** Scheme of every server address. */
  scheme: 'https://' | 'http://';
  /** Host of the central registration service. */
  apiHost: string;
  /** Follows the institute's name in the host of its server: NAME-v1.SERVICE-DOMAIN. */
  serviceDomain: string;
  /** Key of the institute group that the build serves; empty for single institutes. */
  school: string;
  /** The app's number in the iOS app store. */
  appleAppId: string;
  /** Host of the public store pages that tell the newest version. */
  storeListingHost: string;
  /** Under this address crash reports are filed. */
  crashReportEmail: string;
  /** Lets a browser play an installed phone app, to try what only phones do. */
  playPhone?: { platform: 'android' | 'ios'; packageName: string; version: string };
}

/**
 * Out of the box the app talks to the server that serves it: the demo institute. For a real
 * institute, write its hosts here.
 */
const build: Settings = {
  scheme: location.protocol === 'https:' ? 'https://' : 'http://',
  apiHost: location.host,
  serviceDomain: location.host,
  school: '',
  appleAppId: '',
  storeListingHost: 'play.google.com',
  crashReportEmail: '',
};

declare global {
  /** Values that the page itself brings along; the demo institute writes them into it. */
  var veloSettings: Partial<Settings> | undefined;
}

export const settings: Settings = { ...build, ...globalThis.veloSettings };
