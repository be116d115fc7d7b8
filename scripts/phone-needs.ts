// Checks the projects for Android and iOS: both hold every plugin, and what each plugin needs there.
import { existsSync, readFileSync } from 'node:fs';

/**
 * Each entry is text to look for in the project's files, not a setting to apply. A list left out
 * counts as empty.
 */
interface Needs {
  /** Permissions in Android's manifest. */
  permissions?: string[];
  /** What else stands there, in its variables, or in Capacitor's settings. */
  android?: string[];
  /** Texts with which an iPhone asks its user, in each language. */
  reasons?: string[];
  /** What else stands in the project for iOS. */
  ios?: string[];
}

/**
 * Shared by the two plugins that need the location, as are the reasons below.
 */
const place = ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION'];
const placeReasons = [
  'NSLocationWhenInUseUsageDescription',
  'NSLocationAlwaysAndWhenInUseUsageDescription',
];

/** A new plugin goes in here, with what its README asks of the projects. */
const needs: Record<string, Needs> = {
  '@aparajita/capacitor-secure-storage': { android: ['allowBackup="false"', '/data_extraction'] },
  '@capacitor-community/background-geolocation': {
    permissions: [...place, 'FOREGROUND_SERVICE', 'FOREGROUND_SERVICE_LOCATION'],
    android: ['"useLegacyBridge": true'],
    reasons: placeReasons,
    ios: ['<string>location</string>'],
  },
  '@capacitor-community/keep-awake': {},
  '@capacitor-firebase/crashlytics': { ios: ['FirebaseCrashlytics/run'] },
  '@capacitor-firebase/messaging': {
    permissions: ['POST_NOTIFICATIONS'],
    android: ['default_notification_channel_id', 'default_notification_icon'],
    ios: [
      'aps-environment',
      'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;',
      'capacitorDidRegisterForRemoteNotifications',
    ],
  },
  '@capacitor/app': {},
  '@capacitor/camera': {
    permissions: ['CAMERA'],
    android: ['.fileprovider"', 'VIDEO_CAPTURE'],
    reasons: [
      'NSCameraUsageDescription',
      'NSMicrophoneUsageDescription',
      'NSPhotoLibraryAddUsageDescription',
      'NSPhotoLibraryUsageDescription',
    ],
  },
  '@capacitor/device': {},
  '@capacitor/file-transfer': { permissions: ['INTERNET'] },
  '@capacitor/filesystem': { ios: ['C617.1', 'PrivacyInfo.xcprivacy in Resources */,'] },
  '@capacitor/geolocation': { permissions: place, reasons: placeReasons },
  '@capacitor/inappbrowser': { android: ['minSdkVersion = 26'] },
  '@capacitor/keyboard': {},
  '@capacitor/local-notifications': {
    permissions: ['POST_NOTIFICATIONS'],
    ios: ['me_too.wav in Resources */,'],
  },
  '@capacitor/network': { permissions: ['ACCESS_NETWORK_STATE'] },
  '@capacitor/preferences': { ios: ['CA92.1'] },
  '@capacitor/share': { android: ['.fileprovider"'] },
  '@capacitor/splash-screen': { android: ['AppTheme.NoActionBarLaunch'] },
  '@capawesome-team/capacitor-android-foreground-service': {
    permissions: ['FOREGROUND_SERVICE', 'FOREGROUND_SERVICE_DATA_SYNC', 'WAKE_LOCK'],
    android: ['.AndroidForegroundService"', 'foregroundServiceType="dataSync"'],
  },
};

/**
 * Faults are collected and not thrown, so that one run reports them all.
 */
const faults: string[] = [];
/**
 * A missing file reads as empty text, so every word expected in it is reported as missing. `parse`
 * has no such fallback: empty text is not JSON, and it throws.
 */
const read = (file: string) => (existsSync(file) ? readFileSync(file, 'utf8') : '');
const parse = <Content>(file: string) => JSON.parse(read(file)) as Content;

/**
 * Looks for exact text, including case and spaces, anywhere in `text`; each word that is absent
 * adds one fault.
 */
function expect(where: string, text: string, words: string[]) {
  for (const word of words) {
    if (!text.includes(word)) faults.push(`${where}: ${word} is missing`);
  }
}

const app = 'ios/App/App';
/**
 * Comments go first, so that a permission that is commented out does not count as present. The `s`
 * flag lets a comment span lines, and the lazy `.*?` ends it at the first `-->`.
 */
const manifest = read('android/app/src/main/AndroidManifest.xml').replace(/<!--.*?-->/gs, '');
/**
 * The three files are searched as one text, so a need is met whichever of them holds it.
 */
const android = [manifest, read('android/variables.gradle'), read('capacitor.config.json')].join(
  '\n',
);
const info = read(`${app}/Info.plist`);
const project = read('ios/App/App.xcodeproj/project.pbxproj');
const otherFiles = ['App.entitlements', 'AppDelegate.swift', 'PrivacyInfo.xcprivacy'];
const ios = [info, project, ...otherFiles.map((file) => read(`${app}/${file}`))].join('\n');
const gradle = read('android/capacitor.settings.gradle');
const podfile = read('ios/App/Podfile');

const { dependencies, version } = parse<{ dependencies: object; version: string }>('package.json');
// Goes by the installed plugins, not by the table, so an entry in `needs` whose plugin is no
// longer a dependency is not checked.
for (const name of Object.keys(dependencies)) {
  const { capacitor } = parse<{ capacitor?: { android?: object; ios?: object } }>(
    `node_modules/${name}/package.json`,
  );
  // Packages without a `capacitor` field in their package.json are not treated as plugins and need
  // nothing here.
  if (!capacitor) continue;
  // What `npm run phones` writes.
  if (capacitor.android) expect('Android', gradle, [`/node_modules/${name}/android'`]);
  if (capacitor.ios) expect('iOS', podfile, [`/node_modules/${name}'`]);
  const {
    permissions = [],
    android: rest = [],
    reasons = [],
    ios: others = [],
  } = needs[name] ?? {};
  // An empty entry, `{}`, is truthy and says that nothing is needed. Only a plugin without an
  // entry is a fault, which makes whoever adds one look up its needs.
  if (!needs[name]) faults.push(`scripts/phone-needs.ts: nothing is said about ${name}`);
  // CAMERA becomes `"android.permission.CAMERA" />`. The quote after the name matters: without it,
  // FOREGROUND_SERVICE_LOCATION would also satisfy FOREGROUND_SERVICE. The name must be the last
  // attribute of its element, or the text does not match.
  const wanted = permissions.map((permission) => `"android.permission.${permission}" />`);
  expect(`Android, for ${name}`, android, [...wanted, ...rest]);
  expect(`iOS, for ${name}`, ios, others);
  for (const reason of reasons) {
    // `[^<]` asks for at least one character, so an empty `<string></string>` counts as missing.
    // Only white space may stand between the key and its text.
    if (!new RegExp(`<key>${reason}</key>\\s*<string>[^<]`).test(info)) {
      faults.push(`iOS, for ${name}: ${reason} is missing`);
    }
    // The translated files are checked for each reason as well, and a fault there names the
    // language instead of the plugin.
    for (const language of ['ar', 'kn', 'te']) {
      expect(language, read(`${app}/${language}.lproj/InfoPlist.strings`), [`${reason} = "`]);
    }
  }
}

const sound = 'android/app/src/main/res/raw/me_too.wav';
if (!existsSync(sound)) faults.push(`${sound} is missing`);

// `npm run phones` brings id and version over to iOS.
const { appId, appName } = parse<{ appId: string; appName: string }>('capacitor.config.json');
// The brackets around the name make it the whole content of an element, not part of a longer text.
expect('Android', read('android/app/src/main/res/values/strings.xml'), [`>${appName}<`]);
expect('iOS', info, [`<string>${appName}</string>`]);
// Both values must equal those in capacitor.config.json and package.json, so a new version fails
// here until it is brought over.
expect('iOS', project, [
  `PRODUCT_BUNDLE_IDENTIFIER = ${appId};`,
  `MARKETING_VERSION = ${version};`,
]);

for (const fault of faults) console.error(fault);
// The exit code tells `checkAll` whether this check passed, as `execFile` rejects on anything but
// 0.
process.exit(faults.length ? 1 : 0);
