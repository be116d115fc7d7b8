import { Capacitor, registerPlugin } from '@capacitor/core';
import type { ForegroundServicePlugin } from '@capawesome-team/capacitor-android-foreground-service';

const service = registerPlugin<ForegroundServicePlugin>('ForegroundService');
/** It makes no sound. */
const channel = { id: 'hidden', name: 'In the background', importance: 2 };
const notice = {
  id: 1,
  title: 'Velo',
  smallIcon: 'ic_notification',
  notificationChannelId: channel.id,
  silent: true,
};
/** In milliseconds: after six hours, Android would end the app as broken. */
const longest = 5 * 3600_000;

let isOn = false;
let end: ReturnType<typeof setTimeout> | undefined;

/** Lets the app go on while it is not shown. Only Android can; elsewhere it goes on when opened. */
export const backgroundMode = {
  /** Android tells its user why. */
  async enable(reason: string) {
    if (isOn || !Capacitor.isPluginAvailable('ForegroundService')) return;
    try {
      await service.createNotificationChannel(channel);
      await service.startForegroundService({ ...notice, body: reason });
      isOn = true;
      end = setTimeout(() => void backgroundMode.disable(), longest);
    } catch (failure) {
      console.warn('The app stops while it is hidden:', failure);
    }
  },
  async disable() {
    if (!isOn) return;
    isOn = false;
    clearTimeout(end);
    await service.stopForegroundService();
  },
};
