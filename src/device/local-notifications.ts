import { Capacitor } from '@capacitor/core';

const channelId = 'messages';
const sound = 'me_too.wav';

/** Shows a notification of the app's own at once, with its sound. */
export async function notify(title: string, body: string) {
  const { LocalNotifications } = await import('@capacitor/local-notifications');
  await LocalNotifications.requestPermissions();
  if (Capacitor.getPlatform() === 'android') {
    // From Android 8 on, the sound belongs to the channel.
    await LocalNotifications.createChannel({
      id: channelId,
      name: 'Messages',
      importance: 4,
      sound,
    });
  }
  if (!Capacitor.isNativePlatform()) {
    // Browsers show notifications without a sound. They may refuse to play one before the first tap.
    new Audio('assets/me-too.mp3').play().catch(() => undefined);
  }
  const id = Date.now() % 2 ** 31;
  await LocalNotifications.schedule({ notifications: [{ id, title, body, channelId, sound }] });
}
