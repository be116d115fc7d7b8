/** What a build sets for its institute or group of institutes. */
export interface Settings {
  /** Scheme of every server address. */
  scheme: 'https://' | 'http://';
  /** Host of the central registration service. */
  apiHost: string;
  /** Follows the institute's name in the host of its server: NAME-v1.SERVICE-DOMAIN. */
  serviceDomain: string;
  /** What the language setting offers, of "en", "ar", "kn" and "te". */
  languages: string[];
  /** Key of the institute group that the build serves; empty for single institutes. */
  school: string;
  /** Key of the one group that fines students for a single day only; empty for none. */
  schoolWithDailyFines: string;
  /** The app's number in the iOS app store. */
  appleAppId: string;
  /** Host of the public store pages that tell the newest version. */
  storeListingHost: string;
  /** Under this address crash reports are filed. */
  crashReportEmail: string;
  /** Start of a file's address in the cloud store; the file's own bucket takes the place of BUCKET. */
  fileStore: string;
  /** Address of the cloud's face service. */
  faceService: string;
  /** Tells what is at a place on earth: `?format=jsonv2&lat=12.3&lon=76.6`. */
  addressService: string;
  cloudRegion: string;
  /** Bucket of the pictures that the institute's cameras take. */
  cameraBucket: string;
  /** The support organisation's own institute, in lower case; empty for none. */
  supportDomain: string;
  /** Bucket of the pictures that show what a support task is about. */
  supportScreenshotBucket: string;
  /** People whom the app itself can tell in a photo of a class, each with the address of a photo. */
  knownFaces: { name: string; photo: string }[];
  /** Lets a browser play an installed phone app, to try what only phones do. */
  playPhone?: { platform: 'android' | 'ios'; packageName: string; version: string };
  /** Lets tests open screens by name. */
  testDoor?: boolean;
}

/**
 * Out of the box the app talks to the server that serves it: the demo institute. For a real
 * institute, write its hosts here.
 */
const build: Settings = {
  // An installed app has a scheme of its own.
  scheme: location.protocol === 'http:' ? 'http://' : 'https://',
  apiHost: location.host,
  serviceDomain: location.host,
  languages: ['en'],
  school: '',
  schoolWithDailyFines: '',
  appleAppId: '',
  storeListingHost: 'play.google.com',
  crashReportEmail: '',
  // 'https://BUCKET.s3.ap-south-1.amazonaws.com/'
  fileStore: `${location.origin}/files/BUCKET/`,
  // 'https://rekognition.ap-south-1.amazonaws.com/'
  faceService: `${location.origin}/faces`,
  addressService: `${location.origin}/addresses/reverse`,
  cloudRegion: 'ap-south-1',
  cameraBucket: 'velo-face-data',
  supportDomain: '',
  supportScreenshotBucket: 'velo-support',
  knownFaces: [],
};

declare global {
  /** Values that the page itself brings along; the demo institute writes them into it. */
  var veloSettings: Partial<Settings> | undefined;
}

export const settings: Settings = { ...build, ...globalThis.veloSettings };
