import { Capacitor } from '@capacitor/core';

const channelId = 'messages';
const sound = 'me_too.wav';

/**
 * On Android the sound belongs to the channel. Its manifest names the same one for messages that come
 * while the app is closed.
 */
export async function createChannel() {
  if (Capacitor.getPlatform() !== 'android') return;
  const { LocalNotifications } = await import('@capacitor/local-notifications');
  await LocalNotifications.createChannel({ id: channelId, name: 'Messages', importance: 4, sound });
}

/** Shows a notification of the app's own at once, with its sound. */
export async function notify(title: string, body: string) {
  const { LocalNotifications } = await import('@capacitor/local-notifications');
  await LocalNotifications.requestPermissions();
  await createChannel();
  if (!Capacitor.isNativePlatform()) {
    // Browsers show notifications without a sound. They may refuse to play one before the first tap.
    new Audio('assets/me-too.mp3').play().catch(() => undefined);
  }
  const id = Date.now() % 2 ** 31;
  // It needs no alarm clock. Android would open its settings to ask for one.
  const isExactNotification = false;
  await LocalNotifications.schedule({
    notifications: [{ id, title, body, channelId, sound, isExactNotification }],
  });
}
