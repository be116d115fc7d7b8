import { FirebaseCrashlytics } from '@capacitor-firebase/crashlytics';
import { Capacitor } from '@capacitor/core';
import { settings } from '../settings';

/** Sends an error that the user need not see to the crash-report service. */
export async function reportCrash(error: unknown, ...details: string[]) {
  const message = error instanceof Error ? error.message : String(error);
  if (!Capacitor.isNativePlatform()) {
    console.error('Error while loading data', error, ...details);
    return;
  }
  try {
    await FirebaseCrashlytics.log({ message: 'Error while loading data' });
    await FirebaseCrashlytics.recordException({ message });
    await FirebaseCrashlytics.setUserId({ userId: settings.crashReportEmail });
    for (const message of details) await FirebaseCrashlytics.log({ message });
  } catch (refusal) {
    // The app may have been built without a Firebase project.
    console.warn('No crash report:', refusal, error, ...details);
  }
}
